using static Utils.eOBJECT_DIR;

namespace Cairnwake.Game;

/// <summary>Many foes at once. The feat is to win by the second turn.</summary>
public abstract class MassiveBattle() : RandomBattleBase(feat: 218)
{
    const int Quick = 2;

    /// <summary>Some of the floor's walls come as well, turned in whatever way.</summary>
    public sealed override void SettingBattleObject(Json spawns)
    {
        Place(spawns);
        RandomWallManager.Instance.CreateRandomObjectList(Battle.selectStageInfo?.floorId ?? 0, World.Current.Chance.Int(1, 4));
    }

    protected abstract void Place(Json spawns);

    protected override void Win()
    {
        if (Turns.CurrentTurnCount <= Quick)
            Achieve();
        base.Win();
    }
}

/// <summary>Both sides stand across from each other, on whichever edge.</summary>
public sealed class MassiveBattle1 : MassiveBattle
{
    protected override void Place(Json spawns)
    {
        var edge = Edges[World.Current.Chance.Int(0, Edges.Length - 1)];
        PlaceHeroes(edge);
        Turn(PlaceMonsters(spawns, Area(edge.Across)), edge.Dir == eDIR_LEFT ? eDIR_RIGHT : eDIR_LEFT);
    }
}

/// <summary>The heroes are surrounded, from all edges or from all corners.</summary>
public sealed class MassiveBattle2 : MassiveBattle
{
    static readonly int[] Corners = [0, 2, 6, 8], Sides = [1, 3, 5, 7];

    protected override void Place(Json spawns)
    {
        PlaceHeroes(BackToBack);
        // In turn one on each side, until none has room.
        TurnToMiddle(PlaceMonsters(spawns, (World.Current.Chance.Int(0, 1) == 1 ? Sides : Corners).SelectMany(side => Area(side).Index()).OrderBy(tile => tile.Index).Select(tile => tile.Item)));
    }
}

/// <summary>The heroes surround the foes.</summary>
public sealed class MassiveBattle3 : MassiveBattle
{
    static readonly (int, int, eOBJECT_DIR)[][] Rings =
    [
        [(5, 2, eDIR_RIGHT), (2, 4, eDIR_RIGHT), (7, 5, eDIR_LEFT), (4, 7, eDIR_LEFT), (3, 6, eDIR_LEFT)],
        [(2, 2, eDIR_RIGHT), (7, 2, eDIR_LEFT), (2, 7, eDIR_RIGHT), (7, 7, eDIR_LEFT), (2, 8, eDIR_LEFT)],
    ];

    protected override void Place(Json spawns)
    {
        PlaceHeroes(Shuffled([.. Rings[World.Current.Chance.Int(0, Rings.Length - 1)]]));
        foreach (BattleObject monster in PlaceMonsters(spawns, Area(Middle)))
            monster.SetDirection(monster.CurrentTile!.m_Index.x > 4 ? eDIR_RIGHT : eDIR_LEFT, false);
    }
}

/// <summary>All stand mixed up in the middle.</summary>
public sealed class MassiveBattle4 : MassiveBattle
{
    protected override void Place(Json spawns)
    {
        List<BattleTile> tiles = Area(Middle);
        List<BattleObject> heroes = PlaceHeroes(tiles.Select(tile => (tile.m_Index.x, tile.m_Index.y, eDIR_LEFT)));
        List<BattleObject> monsters = PlaceMonsters(spawns, tiles.Skip(Battle.CurrentPlayerInfoList.Count));
        TurnToNearest(monsters, heroes);
        TurnToNearest(heroes, monsters);
    }
}
