using static Cairnwake.Game.RandomBattleBase.eRANDOM_BATTLE_TYPE;
using static Utils.eOBJECT_DIR;

namespace Cairnwake.Game;

/// <summary>
/// A round of the journey in which everybody stands otherwise than usual. It hears of everything first, and says in place of
/// the mode when it is over. Each has a feat, for which the stage brings more.
/// </summary>
public abstract class RandomBattleBase(int feat)
{
    public enum eRANDOM_BATTLE_TYPE
    {
        eNONE,
        eFREE_FOR_ALL,
        eDRAK_BATS,
        eMASSIVE_BATTLE_1,
        eMASSIVE_BATTLE_2,
        eMASSIVE_BATTLE_3,
        eMASSIVE_BATTLE_4,
        eTREASURE_CHEST_AND_MIMIC,
    }

    /// <summary>Of the nine parts of the map.</summary>
    protected const int Middle = 4;

    /// <summary>Two rows at an edge of the map, the part across from which foes stand, and which way the heroes look.</summary>
    protected static readonly (Func<int, int, Point2> Place, int Across, eOBJECT_DIR Dir)[] Edges =
    [
        ((row, column) => new(row, column + 3), 5, eDIR_RIGHT),
        ((row, column) => new(column + 3, 9 - row), 1, eDIR_LEFT),
        ((row, column) => new(9 - row, 6 - column), 3, eDIR_LEFT),
        ((row, column) => new(6 - column, row), 7, eDIR_RIGHT),
    ];

    /// <summary>Back to back in the middle.</summary>
    protected static readonly (int X, int Y, eOBJECT_DIR Dir)[] BackToBack = [(4, 4, eDIR_LEFT), (4, 5, eDIR_LEFT), (5, 5, eDIR_RIGHT), (5, 4, eDIR_RIGHT), (4, 6, eDIR_RIGHT)];

    protected static PlayManager Battle => PlayManager.Instance;
    protected static TurnManager Turns => TurnManager.Instance;
    protected static BattleMapManager Map => BattleMapManager.Instance;

    /// <summary>How often the feat was done.</summary>
    public int Reward { get; private set; }

    /// <summary>None for a round in which everybody stands as usual.</summary>
    public static RandomBattleBase? Create(eRANDOM_BATTLE_TYPE type) => type switch
    {
        eDRAK_BATS => new DarkBats(),
        eMASSIVE_BATTLE_1 => new MassiveBattle1(),
        eMASSIVE_BATTLE_2 => new MassiveBattle2(),
        eMASSIVE_BATTLE_3 => new MassiveBattle3(),
        eMASSIVE_BATTLE_4 => new MassiveBattle4(),
        eTREASURE_CHEST_AND_MIMIC => new TreasureChestAndMimic(),
        _ => null,
    };

    /// <summary>The feat that such a battle gives occasion to.</summary>
    public static int? FeatOf(eRANDOM_BATTLE_TYPE type) => Create(type)?.Feat;

    public int Feat => feat;

    // ---- what each says itself

    /// <summary>Stands the heroes and the others of the round on the map.</summary>
    public abstract void SettingBattleObject(Json spawns);

    public virtual void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash) { }

    /// <summary>Where heroes go who play by themselves and have nobody to fight.</summary>
    public virtual IEnumerable<BattleObject> Lures => [];

    /// <summary>Whoever finds that it is over starts what comes then, as in <see cref="BattleModeBase"/>.</summary>
    public virtual bool CheckEndBattle()
    {
        if (!Turns.HasPlayer())
            Map.FailBattleMap(true);
        else if (!Turns.HasEnemy())
            Win();
        else
            return false;
        return true;
    }

    protected virtual void Win() => Map.EndBattleMap();

    protected void Achieve()
    {
        Reward++;
        Feats.Count(feat);
    }

    // ---- who stands where

    /// <summary>Those for whom there is no place stay away.</summary>
    protected static List<BattleObject> PlaceHeroes(IEnumerable<(int X, int Y, eOBJECT_DIR Dir)> places) =>
        [.. Battle.CurrentPlayerInfoList.Zip(places, (hero, place) => Placement.PlaceHero(hero, place.X, place.Y, place.Dir)).OfType<BattleObject>()];

    /// <summary>In their formation, two rows of four, at one edge of the map.</summary>
    protected static void PlaceHeroes((Func<int, int, Point2> Place, int Across, eOBJECT_DIR Dir) edge) => PlaceHeroes(Battle.CurrentPlayerInfoList.Select(hero =>
    {
        (int row, int column) = Math.DivRem(hero.Pos - 1, 4);
        Point2 place = edge.Place(row, column);
        return (place.x, place.y, edge.Dir);
    }));

    protected static List<BattleTile> Area(int number) => Shuffled(Map.GetBattleTileList(number));

    protected static List<T> Shuffled<T>(List<T> all)
    {
        UtilFunc.Shuffle(all);
        return all;
    }

    /// <summary>As many as there is room for.</summary>
    protected static List<BattleObject> PlaceMonsters(Json spawns, IEnumerable<BattleTile> tiles) => [.. spawns.Zip(tiles, (spawn, tile) =>
        ObjectFactory.ActiveTestMonster(spawn["charId"].Int, spawn["lvl"].Int, tile.m_Index.x, tile.m_Index.y, BattleObject.DEFAULT_MONSTER_GROUP, false))
        .Where(monster => monster != null).OfType<BattleObject>()];

    protected static void Turn(IEnumerable<BattleObject> units, eOBJECT_DIR dir)
    {
        foreach (BattleObject unit in units)
            unit.SetDirection(dir, false);
    }

    protected static void TurnToMiddle(IEnumerable<BattleObject> units)
    {
        if (Map.GetBattleTile(4, 4).Alive() is { } middle)
            foreach (BattleObject unit in units)
                unit.LookAt(middle.GetMidPos());
    }

    /// <summary>Each to the nearest of the others.</summary>
    protected static void TurnToNearest(List<BattleObject> units, List<BattleObject> others)
    {
        foreach (BattleObject unit in units)
            if (others.MinBy(other => BattleTile.CalDist(unit.CurrentTile, other.CurrentTile)).Alive() is { } nearest)
                unit.LookAt(nearest.CurrentTile!.GetMidPos());
    }
}
