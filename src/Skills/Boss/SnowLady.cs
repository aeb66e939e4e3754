/// <summary>The Lady of the Drifts comes near, and then casts her three colds in turn. One for which nobody is in reach is left out.</summary>
public abstract class AI_SnowLady() : BossAIBase(Awakes)
{
    internal static readonly Entrance Awakes = new("eff_snowlady_event", ("BossDirectingSound/se_snowlady", 0.65f)) { EffectUp = 130, StandsThere = true };

    const int Meteor = 42082, Spines = 42083, Icicle = 42084, ManyFrostbitten = 230, NotCounted = 3;

    readonly Queue<int> m_SkillIDs = new([Meteor, Spines]);

    protected override Step[] Plan => [Approach, NextSkill];

    bool NextSkill()
    {
        while (m_SkillIDs.TryDequeue(out int next))
            if (Use(next))
                return true;
        m_SkillIDs.Enqueue(Meteor);
        m_SkillIDs.Enqueue(Spines);
        return Use(Icicle);
    }

    /// <summary>Counts the heroes whom she has frostbitten by then, from the fourth on.</summary>
    public void CheckAchieveAfterUsingSkill()
    {
        int frostbitten = TurnManager.Instance.GetPlayerAdvList().Count(hero => hero.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eFROSTBITE));
        if (frostbitten > NotCounted && Feats.May(ManyFrostbitten))
            Feats.Count(ManyFrostbitten, frostbitten - NotCounted);
    }
}

public class AI_210008 : AI_SnowLady;

public class AI_211008 : AI_SnowLady;

public class AI_212008 : AI_SnowLady;

public class AI_15506 : AI_SnowLady;

namespace BattleSkill
{
    /// <summary>Cold that spares nobody, friends as little as herself. Whom it hurts it may frostbite.</summary>
    public abstract class ColdForAll : BattleSkillBase
    {
        protected void Chill(List<BattleTile> skillArea)
        {
            foreach (BattleObject who in Friends(skillArea).Concat(Foes(skillArea)))
                if (Strike(who, Value1) && who.IsAlive())
                    Afflict(who, eSTATUS_EFFECT.eFROSTBITE, Value2, announced: true);
            Owner.GetAI<AI_SnowLady>()?.CheckAchieveAfterUsingSkill();
        }
    }

    /// <summary>A block of ice falls into the middle.</summary>
    [Effects("eff_icemeteo")]
    public class Skill_42082 : ColdForAll
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Show("eff_icemeteo", "se_icemeteo", skillArea);
            BattleCamera.Shake(10, 0.4f);
            yield return Wait.Game(0.4f);
            Chill(skillArea);
        }
    }

    /// <summary>Spines break through all of the ground.</summary>
    [Effects("eff_icespine", Count = 5)]
    public class Skill_42083 : ColdForAll
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleTile tile in skillArea)
                Show("eff_icespine", "se_icespine", tile);
            Chill(skillArea);
            yield break;
        }
    }

    public class Skill_42084 : Skill_14006
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Owner.GetAI<AI_SnowLady>()?.CheckAchieveAfterUsingSkill();
            return base.UseSkillBase_C(skillArea);
        }
    }
}
