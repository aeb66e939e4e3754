using static Cairnwake.Game.ParticleEffect.eATTACHMENT_PART;
using static Utils.GlobalVariable;

/// <summary>
/// A boss of the guilds' raid. In the fifth turn of the battle he gets stronger, and again in the tenth, and does other things
/// from then on.
/// </summary>
public abstract class GuildBossAIBase(Entrance? entrance = null) : BossAIBase(entrance is null ? null : entrance with { StandsThere = false })
{
    enum ePHASE { e1, e2, e3 }

    const int PHASE_2_TURN = 5, PHASE_3_TURN = 10;

    /// <summary>In levels, each time.</summary>
    const int Growth = 5;

    ePHASE m_ePhase;
    bool m_bChanged;

    /// <summary>The skill with which he began this turn, for the next step to follow it up.</summary>
    int m_PrevUseSkillID;

    protected abstract Step[] Phase1 { get; }
    protected abstract Step[] Phase2 { get; }
    protected abstract Step[] Phase3 { get; }

    protected sealed override Step[] Plan => m_ePhase switch { ePHASE.e3 => Phase3, ePHASE.e2 => Phase2, _ => Phase1 };

    protected bool BeginWith(int skill)
    {
        bool done = Use(skill);
        if (done)
            m_PrevUseSkillID = skill;
        return done;
    }

    protected bool HasBegunWith(int skill) => m_PrevUseSkillID == skill;

    /// <summary>One phase at a time, even if he slept through the turn of the next one.</summary>
    public override void SettingTurn()
    {
        if (PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eGUILD_RAID) && m_ePhase < ePHASE.e3 && Turn >= (m_ePhase == ePHASE.e1 ? PHASE_2_TURN : PHASE_3_TURN))
            (m_ePhase, m_bChanged) = (m_ePhase + 1, true);
        m_PrevUseSkillID = 0;
        base.SettingTurn();
    }

    public override Routine? PhaseAni()
    {
        if (!m_bChanged)
            return null;
        m_bChanged = false;
        return TurnManager.Instance.Run(PhaseAni_C());
    }

    Steps PhaseAni_C()
    {
        Grow();
        BattleCamera.GlideTo(Owner, 0.5f);
        BattleCamera.Zoom(DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE, 0.5f);
        yield return Wait.Game(0.6f);

        SkillLooks.PlayBattleES("se_phase_1");
        ParticleEffect? gathering = SkillLooks.ActivateLoopEffect("eff_guild_boss_exp_1", Owner, eROOT, true, false);
        Owner.SetAnimation(STR_ANI_BUFF_1_1, false);
        yield return Owner.Run(UntilStill_C());
        Owner.SetAnimation(STR_ANI_READY1, false);
        yield return Wait.Game(0.5f);

        ObjectFactory.DeactiveParticleEffect(gathering, true);
        SkillLooks.PlayBattleES("se_phase_2");
        SkillLooks.ActivateEffect("eff_guild_boss_exp_2", Owner, eROOT, true, false);
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE,
            SkillLooks.ActivateLoopEffect(m_ePhase == ePHASE.e2 ? "eff_guild_boss_phase_2" : "eff_guild_boss_phase_3", Owner, eROOT, true, false));
        BattleCamera.Shake(5, 10);
        yield return Owner.Run(UntilStill_C());
        yield return Wait.Game(0.5f);

        BattleCamera.GlideTo(Owner, 0.4f);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.4f);
        yield return Wait.Game(0.5f);
    }

    Steps UntilStill_C()
    {
        while (!Owner.m_Skel.IsCompleteAnimation() && !Owner.m_Skel.AnimationLoop)
            yield return Wait.Frame;
    }

    /// <summary>
    /// He strikes harder, and his skills reach their next level and wait for nothing. His health stays what it was, as the raid
    /// counts what is taken from it.
    /// </summary>
    void Grow()
    {
        Owner.GetBattleSkill<BattleSkill.BreathSkill>()?.LetGo();
        BattleStatus status = Owner.Status;
        if (status.StatInfo is { } before && Owner.CharacterInfo?.GetCharacterStatInfo(status.Level + Growth) is { } stats)
        {
            stats.SetStat(eSTATUS.eHP, before.GetBaseValue(eSTATUS.eHP));
            (status.StatInfo, status.Level, Owner.Level) = (stats, stats.m_Level, stats.m_Level);
        }
        foreach (BattleSkillBase skill in Owner.m_MyBattleSkills)
            skill.SettingSkill(Owner, skill.Info, (int)m_ePhase + 1, 0);
        Owner.UpdateStatus();
    }
}
