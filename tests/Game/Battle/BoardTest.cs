using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;

namespace Cairnwake.Tests;

/// <summary>A test on a battle map, without content. Tiles are named "x,y".</summary>
public abstract class BoardTest : WorldTest
{
    protected BoardTest() => Board = Make(BattleMap.MAX_TILE_W_COUNT, BattleMap.MAX_TILE_H_COUNT);

    protected BattleMap Board { get; private set; }

    /// <summary>Puts another map in place of the one that is there.</summary>
    protected BattleMap Make(int width, int height)
    {
        BattleMapManager.Instance.CleanUp();
        Board = new Layout("<BattleMap><Object name='distantViewTrans' at='0,0,900'/></BattleMap>").Make().Get<BattleMap>()!;
        (Board.m_TileWCount, Board.m_TileHCount) = (width, height);
        BattleMapManager.Instance.BattleMap = Board;
        Board.CreateBattleMap();
        return Board;
    }

    protected BattleTile Tile(string name) => name.Split(',') is [var x, var y] ? Board.GetBattleTile(int.Parse(x), int.Parse(y))! : throw new FormatException(name);

    protected static string Name(BattleTile tile) => $"{tile.m_Index.x},{tile.m_Index.y}";

    protected static string Names(IEnumerable<BattleTile>? tiles) => tiles is null ? "none" : string.Join(' ', tiles.Select(Name));
}
