/// <summary>The Red Hatchling howls for help, draws breath, and breathes fire as soon as she has been hurt often enough.</summary>
public abstract class AI_RedHatchling() : BossAIBase(new NestEntrance())
{
    const int Breath = 42061, Howl = 42062;

    /// <summary>She draws breath in the turn after a howl, and lets it out once her patience is at its end.</summary>
    bool BreathIsDue => Owner.GetBattleSkill<BattleSkill.Skill_42061>() is { } breath && (breath.IsCharged ? breath.TurnCount <= 0 : UsedBefore(Howl));

    /// <summary>
    /// In turn 1 she howls if she can. In the next turn UsedBefore(Howl) makes the breath due, and
    /// she draws it. While it is charged and TurnCount is above 0, it isn't due, so she may howl
    /// again; at 0 it is due once more and is let out.
    /// </summary>
    protected override Step[] Plan =>
    [
        () => Turn == 1 && IsReady(Howl) && Force(Howl)
            || BreathIsDue && Last(Force(Breath))
            || IsReady(Howl) && Force(Howl),
        Approach,
    ];
}

/// <summary>Out of the burning nest, trailing fire, and dust once she has left it.</summary>
sealed record NestEntrance : Entrance
{
    /// <summary>
    /// Each wait counts from the shake before it, so they come at 0.2, 1 and 3 in game time after
    /// the loop begins.
    /// </summary>
    public NestEntrance() : base("eff_hatchling_event", ("BossDirectingSound/se_hatchling", 0)) => Shakes = [(0.2f, 1, 3), (0.8f, 1, 3), (2, 1.5f, 5)];

    public override Steps Play_C(BossAIBase boss)
    {
        SkillLooks.PlayBattleES(Sounds[0].Sound);
        // Kept before Z is set to 0, as she is put back exactly here once the trail is over.
        Vector3 nest = boss.Owner.Pose.WorldPosition;
        ParticleEffect? burning = SkillLooks.ActivateLoopEffect(Effect, nest);
        boss.Owner.Pose.WorldPosition = nest with { Z = 0 };
        yield return Wait.Frame;
        boss.FillPicture();
        ParticleEffect? trail = Trail("eff_hatchlingmove_01");
        foreach ((float after, float factor, int times) in Shakes)
        {
            yield return Wait.Game(after);
            BattleCamera.Shake(factor, times);
        }
        // IsShown ends the wait too, so it doesn't hang if the event of the trail doesn't come.
        while (!boss.HasCome(GlobalVariable.STR_EVENT_TRAIL) && !boss.IsShown)
            yield return Wait.Frame;
        // The first trail loops until it is stopped, and has to be stopped before the variable
        // takes the second one, or nothing could reach it any more.
        ObjectFactory.DeactiveParticleEffect(trail, true);
        trail = Trail("eff_hatchlingmove_02");
        yield return Wait.Game(1);
        boss.Owner.Pose.WorldPosition = nest;
        yield return boss.Owner.Run(boss.UntilShown_C());
        ObjectFactory.DeactiveParticleEffect(trail, true);
        ObjectFactory.DeactiveParticleEffect(burning, true);

        // Tied to a bone of her body, so it follows her as she moves.
        ParticleEffect? Trail(string effect) => SkillLooks.ActivateLoopEffect(effect, boss.Owner, GlobalVariable.STR_BONE_EVENT_BODY, true, false);
    }
}

public class AI_210006 : AI_RedHatchling;

public class AI_211006 : AI_RedHatchling;

public class AI_212006 : AI_RedHatchling;

public class AI_11505 : AI_RedHatchling;

public class AI_15503 : AI_RedHatchling;

namespace BattleSkill
{
    [Effects("eff_dragon", "eff_dragon_flame")]
    public class Skill_42061() : BreathSkill("eff_dragon", "eff_dragon_count", "eff_dragon_flame")
    {
        const int OutOfBreath = 228;

        int m_UseBreathCount;

        public override void Init()
        {
            base.Init();
            // The condition reads the count when it is asked, not now: it holds with 0 or 1
            // breaths and fails from the second on.
            AchieveOnceDead(OutOfBreath, () => m_UseBreathCount < 2);
        }

        protected override Steps Breathe(List<BattleTile> skillArea)
        {
            // This method has no yield of its own, so the breath is counted as soon as it is
            // called, before the first step of the base runs.
            m_UseBreathCount++;
            return base.Breathe(skillArea);
        }
    }

    /// <summary>Calls two monsters, makes his side strike harder, and confuses everybody who hears it.</summary>
    [Effects("eff_boss_howl")]
    public class Skill_42062 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(10, 0.5f);
            Show("eff_boss_howl", "se_boss_howl", Owner);
            yield return Wait.Game(0.5f);
            // The level is hers less Value5: at level 40 with a Value5 of 3, they come at 37.
            Call(Owner, Round(Value4), 2, Owner.Status.Level - Round(Value5));
            // Listed once, so that those who are made stronger are the same friends who are
            // confused below.
            List<BattleObject> friends = Friends(skillArea);
            foreach (BattleObject friend in friends)
                Raise(friend, Percent(eBUFF.eDAMAGE, Value1));
            // Her friends in the area pay for their strength: the confusion strikes them along
            // with the foes.
            foreach (BattleObject who in friends.Concat(Foes(skillArea)))
                Afflict(who, eSTATUS_EFFECT.eCONFUSE, Value3, announced: true);
        }
    }
}
