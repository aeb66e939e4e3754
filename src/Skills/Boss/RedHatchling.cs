using static Cairnwake.Game.ParticleEffect;

/// <summary>The Red Hatchling howls for help, draws breath, and breathes fire as soon as he has been hurt often enough.</summary>
public abstract class AI_RedHatchling : BossAIBase
{
    const int Breath = 42061, Howl = 42062;

    /// <summary>He has left the nest, and trails dust from then on.</summary>
    bool m_bOtherTrail;

    /// <summary>He draws breath in the turn after a howl, and lets it out once his patience is at its end.</summary>
    bool BreathIsDue => Owner.GetBattleSkill<BattleSkill.Skill_42061>() is { } breath && (breath.IsCharged ? breath.TurnCount <= 0 : UsedBefore(Howl));

    protected override Step[] Plan =>
    [
        () => Turn == 1 && IsReady(Howl) && Force(Howl)
            || BreathIsDue && Last(Force(Breath))
            || IsReady(Howl) && Force(Howl),
        Approach,
    ];

    public override Steps BossDirecting_C()
    {
        SkillLooks.PlayBattleES("BossDirectingSound/se_hatchling");
        Vector3 nest = Owner.Pose.WorldPosition;
        ParticleEffect? burning = SkillLooks.ActivateLoopEffect("eff_hatchling_event", nest);
        Owner.Pose.WorldPosition = nest with { Z = 0 };
        yield return Wait.Frame;
        LookUp(50);
        BattleCamera.Zoom(DungeonCamera.BOSS_DIRECTING_ORTHO_SIZE);
        m_bOtherTrail = false;
        ParticleEffect? trail = Trail("eff_hatchlingmove_01");
        foreach ((float after, float factor, int times) in ((float, float, int)[])[(0.2f, 1, 3), (0.8f, 1, 3), (2, 1.5f, 5)])
        {
            yield return Wait.Game(after);
            BattleCamera.Shake(factor, times);
        }
        while (!m_bOtherTrail && !IsShown)
            yield return Wait.Frame;
        ObjectFactory.DeactiveParticleEffect(trail, true);
        trail = Trail("eff_hatchlingmove_02");
        yield return Wait.Game(1);
        Owner.Pose.WorldPosition = nest;
        yield return Owner.Run(UntilShown_C());
        ObjectFactory.DeactiveParticleEffect(trail, true);
        ObjectFactory.DeactiveParticleEffect(burning, true);
    }

    ParticleEffect? Trail(string effect) => SkillLooks.ActivateLoopEffect(effect, Owner, GlobalVariable.STR_BONE_EVENT_BODY, true, false);

    public override void BossNameEvent() => LookUp(150);

    public override void BossEvent(Playback trackEntry, Cue e)
    {
        base.BossEvent(trackEntry, e);
        m_bOtherTrail |= e.Name == GlobalVariable.STR_EVENT_TRAIL;
    }
}

public class AI_210006 : AI_RedHatchling;

public class AI_211006 : AI_RedHatchling;

public class AI_212006 : AI_RedHatchling;

public class AI_11505 : AI_RedHatchling;

public class AI_15503 : AI_RedHatchling;

namespace BattleSkill
{
    /// <summary>Draws breath at its first use, and breathes fire on its area at the next. Each hit that hurts him meanwhile counts down over his head.</summary>
    public class Skill_42061 : BattleSkillBase
    {
        const int MAX_TURN = 2, OutOfBreath = 228;

        ParticleEffect? m_EffTurnCount;
        int m_UseBreathCount;

        /// <summary>How many hits he still bears.</summary>
        public int TurnCount { get; private set; }

        public bool IsCharged => Owner.BuffMachine.Buffs.GetSkillBuff(this) is not null;

        public override void Init()
        {
            TurnCount = Patience;
            AchieveOnceDead(OutOfBreath, () => m_UseBreathCount < 2);
        }

        int Patience => Math.Clamp(Round(Value1), 0, MAX_TURN);

        public override void Release() => End(ref m_EffTurnCount);

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => IsCharged ? base.GetSkillArea(stdTile, index) : [Owner.CurrentTile!];

        public override void UseSkillCameraMove(List<BattleTile> skillArea)
        {
            if (IsCharged)
                LookAtAll(0);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea) => IsCharged ? Breathe(skillArea) : DrawBreath();

        Steps DrawBreath()
        {
            Show("eff_dragon", "se_dragon", Owner);
            End(ref m_EffTurnCount);
            m_EffTurnCount = ActivateLoopEffect("eff_dragon_count", Owner, ParticleEffect.eATTACHMENT_PART.eHEAD, false, false);
            SetTurnCount(Patience);
            SkillBuff breath = CreateSkillBuff(true);
            breath.SettingEndEvent(_ => End(ref m_EffTurnCount));
            Bless(Owner, breath);
            yield break;
        }

        protected override bool Struck(BattleObject? attacker, DamageInfo hit)
        {
            if (IsCharged && TurnCount > 0)
            {
                Show("eff_dragon", "se_dragon", Owner);
                SetTurnCount(TurnCount - 1);
            }
            return false;
        }

        void SetTurnCount(int left)
        {
            TurnCount = left;
            m_EffTurnCount.Alive()?.SetInteger("Turn", left);
        }

        Steps Breathe(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(10, 0.5f);
            Show("eff_dragon_flame", "se_dragon_flame", ((Spot)Owner).InFront());
            yield return Wait.Game(0.8f);
            Strike(Foes(skillArea), Value2);
            Owner.BuffMachine.Buffs.Remove(this);
            m_UseBreathCount++;
        }
    }

    /// <summary>Calls two monsters, makes his side strike harder, and confuses everybody who hears it.</summary>
    [Effects("eff_boss_howl")]
    public class Skill_42062 : BattleSkillBase
    {
        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(10, 0.5f);
            Show("eff_boss_howl", "se_boss_howl", Owner);
            yield return Wait.Game(0.5f);
            Call(Owner, Round(Value4), 2, Owner.Status.Level - Round(Value5));
            List<BattleObject> friends = Friends(skillArea);
            foreach (BattleObject friend in friends)
                Raise(friend, Percent(eBUFF.eDAMAGE, Value1));
            foreach (BattleObject who in friends.Concat(Foes(skillArea)))
                Afflict(who, eSTATUS_EFFECT.eCONFUSE, Value3, announced: true);
        }
    }
}
