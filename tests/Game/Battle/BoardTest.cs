namespace Cairnwake.Tests;

/// <summary>A test on a battle map, with units that stand on it. Tiles are named "x,y".</summary>
public abstract class BoardTest : ScreenTest
{
    protected BoardTest() => Board = Make(BattleMap.MAX_TILE_W_COUNT, BattleMap.MAX_TILE_H_COUNT);

    protected BattleMap Board { get; private set; }

    /// <summary>Puts another map in place of the one that is there.</summary>
    protected BattleMap Make(int width, int height) => Board = Skirmish.BareMap(width, height);

    protected BattleTile Tile(string name) => name.Split(',') is [var x, var y] ? Board.GetBattleTile(int.Parse(x), int.Parse(y))! : throw new FormatException(name);

    protected static string Name(BattleTile tile) => $"{tile.m_Index.x},{tile.m_Index.y}";

    protected static string Names(IEnumerable<BattleTile>? tiles) => tiles is null ? "none" : string.Join(' ', tiles.Select(Name));

    protected sealed class Unit : BattleCharacter
    {
        public override string GetSkinName() => "goblin";

        public string At => CurrentTile == null ? "nowhere" : Name(CurrentTile);
    }

    /// <summary>Somebody of average strength, on a tile; 1 is the player's group.</summary>
    protected Unit Stand(string tile, int group = BattleObject.PLAYER_GROUP, AIBase.eAI_TYPE type = AIBase.eAI_TYPE.eDEFAULT)
    {
        int[] stats = new int[(int)eSTATUS.eCOUNT];
        (stats[(int)eSTATUS.eHP], stats[(int)eSTATUS.eAP], stats[(int)eSTATUS.eDAMAGE], stats[(int)eSTATUS.eACCURACY]) = (100, 6, 20, 200);
        CharacterStatInfo row = new();
        row.Parse(1, stats);
        Unit unit = new SceneObject(tile).Add<Unit>();
        unit.ObjectCreateNum = ++BattleObject.LastObjectNumber;
        BattleStatus status = new(row);
        status.UpdateStatus(true);
        unit.SettingObject(eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER, 0, status, Tile(tile), group, false, false, null);
        unit.Status.MaxHP = unit.Status.CurrentHP = 100;
        unit.AIMachine.Init((int)type, unit);
        return unit;
    }

    /// <summary>It is this one's turn, with so many points of action.</summary>
    protected static void Act(Unit unit, int points)
    {
        TurnManager.Instance.CurrentTurnObject = unit;
        PlayManager.Instance.RemainAP = points;
        unit.AIMachine.SettingTurn();
    }
}
