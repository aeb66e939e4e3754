namespace Cairnwake.Game;

/// <summary>Keeps the map of the running battle.</summary>
public sealed partial class BattleMapManager : MonoSingleton<BattleMapManager>
{
    public BattleMap? BattleMap { get; set; }

    public BattleTile? GetBattleTile(int x, int y) => null;

    public List<BattleTile> GetBattleTileList() => [];
}
