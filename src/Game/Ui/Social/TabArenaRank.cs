namespace Cairnwake.Game;

/// <summary>A list of the arena: the ranking, or the player's own matches. What it shows is asked for once.</summary>
public sealed class TabArenaRank : UITabBase
{
    public enum eTYPE { eMY, eTOTAL, eMATCH_RESULT }

    public eTYPE type;

    protected override void Open() => Object.GetAbove<ArenaUISet>()!.ShowTab(type);
}
