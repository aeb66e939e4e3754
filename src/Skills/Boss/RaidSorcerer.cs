/// <summary>The Weaver of Storms changes what hurts him or breaks what protects the heroes, and strikes at once after it.</summary>
public class AI_600005() : GuildBossAIBase(AI_210011.Awakes)
{
    const int ChangeOfGuard = 47051, Blows = 47053, MagicBreak = 47054, Thunder = 47055, SoulFetter = 47056;

    protected override Step[] Phase1 => [Begin, () => FollowUp(ChangeOfGuard, Blows) || FollowUp(MagicBreak, Blows)];

    protected override Step[] Phase2 => [Begin, () => FollowUp(ChangeOfGuard, Thunder) || FollowUp(MagicBreak, Blows), ApproachBest];

    protected override Step[] Phase3 =>
        [() => UseFirst(ChangeOfGuard, SoulFetter) || ApproachBest(), () => FollowUp(ChangeOfGuard, Thunder) || FollowUp(SoulFetter, Blows), ApproachBest];

    bool Begin() => UseFirst(ChangeOfGuard, MagicBreak) || ApproachBest();
}
