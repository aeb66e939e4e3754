using static Cairnwake.Game.BattleObject.ePARTICLE_ATTACHMENT_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// A boss of the guild's raid. As the battle goes on he comes into a second and a third phase: each has a plan of its own, and
/// he and all his skills are stronger in it.
/// </summary>
public abstract class GuildBossAIBase(Entrance entrance) : BossAIBase(entrance with { StandsThere = false })
{
    public enum ePHASE { e1, e2, e3 }

    /// <summary>The turns from which on they come.</summary>
    public const int PHASE_2_TURN = 5, PHASE_3_TURN = 10;

    const int LevelsOfPhase = 10;

    bool m_bChanged;

    /// <summary>The skill with which his turn began.</summary>
    int m_PrevUseSkillID;

    public ePHASE m_ePhase { get; private set; }

    protected abstract Step[] Phase1 { get; }
    protected abstract Step[] Phase2 { get; }
    protected abstract Step[] Phase3 { get; }

    protected sealed override Step[] Plan => m_ePhase switch { ePHASE.e1 => Phase1, ePHASE.e2 => Phase2, _ => Phase3 };

    /// <summary>No phase is left out, however late he acts. Elsewhere he stays as he is.</summary>
    public override void SettingTurn()
    {
        bool isDue = m_ePhase switch { ePHASE.e1 => Turn >= PHASE_2_TURN, ePHASE.e2 => Turn >= PHASE_3_TURN, _ => false };
        if (isDue && PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eGUILD_RAID))
            (m_ePhase, m_bChanged) = (m_ePhase + 1, true);
        base.SettingTurn();
    }

    /// <summary>Uses the first of these that can be used, for a later step to follow it up.</summary>
    protected bool UseFirst(params int[] skills) => (m_PrevUseSkillID = Array.Find(skills, skill => Use(skill))) != 0;

    protected bool FollowUp(int first, int then) => m_PrevUseSkillID == first && Use(then);

    public override Routine? PhaseAni()
    {
        if (!m_bChanged)
            return null;
        m_bChanged = false;
        return TurnManager.Instance.Run(PhaseAni_C());
    }

    /// <summary>He has the same health as before, for all of it is what there is to win.</summary>
    protected virtual void Grow()
    {
        int health = Owner.Status.MaxHP;
        Owner.Level = Owner.Status.Level = Owner.Level + LevelsOfPhase;
        Owner.Status.StatInfo = Owner.CharacterInfo?.GetCharacterStatInfo(Owner.Level);
        Owner.Status.SettingForcedValue(eSTATUS.eHP, health);
        foreach (BattleSkillBase skill in Owner.m_MyBattleSkills)
        {
            skill.Release();
            skill.SettingSkill(Owner, skill.Info, (int)m_ePhase + 1, 0);
        }
        Owner.UpdateStatus();
    }

    Steps PhaseAni_C()
    {
        Grow();
        BattleCamera.GlideTo(Owner, 0.5f);
        BattleCamera.Zoom(DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE, 0.5f);
        yield return Wait.Game(0.6f);

        SkillLooks.PlayBattleES("se_phase_1");
        ParticleEffect? gathering = SkillLooks.ActivateLoopEffect("eff_guild_boss_exp_1", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
        Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_1_1, false);
        yield return TurnManager.Instance.Run(SkillUse.ClipOrCue(Owner, ""));
        Owner.SetAnimation(GlobalVariable.STR_ANI_READY1, false);
        yield return Wait.Game(0.5f);

        ObjectFactory.DeactiveParticleEffect(gathering, true);
        SkillLooks.PlayBattleES("se_phase_2");
        SkillLooks.ActivateEffect("eff_guild_boss_exp_2", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
        Owner.AttachEffect(eBOSS_EFFECT, SkillLooks.ActivateLoopEffect($"eff_guild_boss_phase_{(int)m_ePhase + 1}", Owner, GlobalVariable.STR_BONE_ROOT, true, false));
        BattleCamera.Shake(5, 10);
        yield return TurnManager.Instance.Run(SkillUse.ClipOrCue(Owner, ""));
        yield return Wait.Game(0.5f);

        BattleCamera.GlideTo(Owner, 0.4f);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.4f);
        yield return Wait.Game(0.5f);
    }

    /// <summary>What shines round him would hide the heroes too.</summary>
    public override void DirectingActive(bool bActive) => Owner.Marks.GetAttachedEffect(eBOSS_EFFECT).Alive()?.Object.Active = bActive;
}
