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
