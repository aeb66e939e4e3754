namespace Cairnwake.Game;

/// <summary>The shapes of skill areas, by name.</summary>
public sealed partial class AreaManager : Singleton<AreaManager>
{
    public List<BattleTile> GetBattleArea(string areaName, BattleTile? stdTile, int correctionRange) => [];
}
