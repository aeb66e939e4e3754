/// <summary>The Mountain That Woke lets rocks fall round him, and later leaps among the heroes first.</summary>
public class AI_600001() : GuildBossAIBase(AI_StoneGolem.Rises)
{
    const int RockRing = 47011, MoreRocks = 47012, RocksAllOver = 47013, Earthquake = 47014, GreatEarthquake = 47015, Leap = 47016, Protection = 47017;

    const string CHECK_AREA = "square3";

    bool HasCompany => AreaManager.Instance.GetBattleArea(CHECK_AREA, Owner.CurrentTile, 0) is var near
        && Enemies(withGoblin: false).Exists(enemy => near.Exists(tile => tile == enemy.CurrentTile));

    protected override Step[] Phase1 => [() => Use(Protection) || HasCompany && Use(RockRing) || Use(Earthquake), ApproachBest];

    protected override Step[] Phase2 => [() => UseFirst(Leap, Earthquake, Protection), () => FollowUp(Leap, MoreRocks) || ApproachBest()];

    protected override Step[] Phase3 => [() => UseFirst(Leap, GreatEarthquake), () => FollowUp(Leap, RocksAllOver) || ApproachBest()];
}

namespace BattleSkill
{
    /// <summary>Rocks fall in a pattern around its owner, wherever he stands.</summary>
    public abstract class Skill_GuildRaidStoneGolemRock(params (int X, int Y)[] pattern) : Skill_42021
    {
        protected static readonly (int X, int Y)[] Ring =
        [
            (-1, -4), (-2, -4), (-3, -3), (-4, -2), (-4, -1), (1, -4), (2, -4), (3, -3), (4, -2), (4, -1),
            (-1, 4), (-2, 4), (-3, 3), (-4, 2), (-4, 1), (1, 4), (2, 4), (3, 3), (4, 2), (4, 1),
        ];

        /// <summary>They fall farther off than the camera sees when it is near.</summary>
        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        /// <summary>None falls on himself, large as he is.</summary>
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            [.. pattern.Select(way => Owner.CurrentTile!.Away(way.X, way.Y)).OfType<BattleTile>().Where(tile => tile.m_BattleObject != Owner)];
    }

    public class Skill_47011() : Skill_GuildRaidStoneGolemRock(Ring);

    public class Skill_47012() : Skill_GuildRaidStoneGolemRock([.. Ring, (0, -3), (-3, 0), (0, 3), (3, 0)]);

    /// <summary>Like the dark fields of a chessboard.</summary>
    public class Skill_47013() : Skill_GuildRaidStoneGolemRock(
        (-2, -4), (0, -4), (2, -4), (-3, -3), (-1, -3), (1, -3), (3, -3), (-4, -2), (4, -2), (-3, -1), (-1, -1), (1, -1), (3, -1),
        (-2, 4), (0, 4), (2, 4), (-3, 3), (-1, 3), (1, 3), (3, 3), (-4, 2), (4, 2), (-3, 1), (-1, 1), (1, 1), (3, 1), (-4, 0), (4, 0));

    public class Skill_47014 : Skill_42023;

    public class Skill_47015 : Skill_47014;

    public class Skill_47016 : Skill_21307;

    public class Skill_47017 : Skill_12015;
}
