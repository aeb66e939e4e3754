/// <summary>The stone golem lets rocks fall on whoever is near, rests, and shakes the ground in its next turn.</summary>
public abstract class AI_StoneGolem(int rageHPRatio = 30) : BossAIBase(Rises)
{
    internal static readonly Entrance Rises = new("eff_stonegolem_event", ("BossDirectingSound/se_stonegolem", 1))
    {
        Eyes = ["eff_stonegolem_event_eyebright", "eff_stonegolem_event_eye"], Shakes = [(1.3f, 1, 1), (3.3f, 2, 15)],
    };

    const int Protection = 12015, Rocks = 42021, RocksInRage = 42022, Earthquake = 42023;

    /// <summary>The rocks have fallen, and the earthquake is due.</summary>
    public bool m_bFlag { get; private set; }

    /// <summary>At so much health, in percent, it gets angry.</summary>
    protected int RageHPRatio => rageHPRatio;

    public override int[] ChangesAt => [RageHPRatio];

    bool IsAngry => Changes > 0;

    protected override Step[]? Plan =>
    [
        () => Turn == 1 && Use(Protection)
            || ShakeTheGround()
            || DropRocks(IsAngry ? RocksInRage : Rocks)
            || IsAngry && Use(Protection),
        Approach,
    ];

    bool ShakeTheGround()
    {
        bool due = m_bFlag;
        m_bFlag = false;
        return due && Force(Earthquake);
    }

    /// <summary>On those who stand as near as the nearest rock would fall.</summary>
    bool DropRocks(int id) => Owner.GetBattleSkill(id) is { } rocks
        && IsNear(SkillAims.GetDist(rocks.GetSkillArea(Owner.CurrentTile, 0), Owner.CurrentTile, true))
        && Last(m_bFlag = Use(id));
}

public class AI_210002 : AI_StoneGolem;

public class AI_211002() : AI_StoneGolem(60);

public class AI_212002() : AI_StoneGolem(60);

/// <summary>One that only enters like the others.</summary>
public class AI_13702 : AI_StoneGolem
{
    protected override Step[]? Plan => null;

    public override int[] ChangesAt => [];
}

namespace BattleSkill
{
    /// <summary>Rocks fall on the whole area. They stun those whom they hit, friends too, and stay lying where nobody stands.</summary>
    public class Skill_42021 : BattleSkillBase
    {
        const int AllStunned = 224, ManyHeroes = 4;

        readonly Belongings<BattleObstacle> summonObsList = new();

        /// <summary>None fall before those that lie there are cleared away.</summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && summonObsList.Count == 0;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            bool counts = MayAchieve(AllStunned) && TurnManager.Instance.GetPlayerAdvList().Count >= ManyHeroes;
            BattleCamera.Shake(5, 0.1f);
            List<BattleObject> hit = [];
            foreach (BattleTile tile in skillArea)
                if (tile.m_BattleObject == null)
                {
                    summonObsList.Add(DropRock(Round(Value2), tile, Duration));
                }
                else if (tile.m_BattleObject.Alive() is { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER } who && who.IsAlive())
                {
                    hit.Add(who);
                    ShatterRock(Round(Value2), tile);
                }
            PlayBattleES("se_stonedrop", 0.5f);
            yield return Wait.Game(0.5f);

            foreach (BattleObject who in hit)
                Afflict(who, eSTATUS_EFFECT.eSTUN, 100, announced: true);
            if (counts && hit.Count(who => who.IsPlayerside(false, false) && who.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN)) >= ManyHeroes)
                Achieve(AllStunned);
            yield return Wait.Game(0.7f);
        }

        public bool HasRocks => summonObsList.Count > 0;

        /// <summary>The rocks that still lie there crumble.</summary>
        public void ClearSummonObstacleList() => Meanwhile(Crumble(summonObsList));
    }

    /// <summary>The same in rage.</summary>
    public class Skill_42022 : Skill_42021;

    /// <summary>After it the rocks crumble that its owner has let fall.</summary>
    public class Skill_42023 : Skill_12026
    {
        public override List<BattleTile> Prepared => Owner.GetAI<AI_StoneGolem>() is { m_bFlag: true } ? Around() : [];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Meanwhile(base.UseSkillBase_C(skillArea));
            List<Skill_42021> fallen = GetBattleSkillList<Skill_42021>().FindAll(skill => skill.HasRocks);
            fallen.ForEach(skill => skill.ClearSummonObstacleList());
            if (fallen.Count > 0)
                yield return Wait.Game(1);
        }
    }
}
