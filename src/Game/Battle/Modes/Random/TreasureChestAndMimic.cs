/*
 * Sets up a row of chests opposite the heroes, one of them real and the others mimics, and decides
 * how the battle ends. SettingBattleObject places them and keeps the mimics in a list.
 * UpdateSituation then turns what is opened into two flags, which CheckEndBattle reads: the real
 * chest wins at once while the mimics sleep, but once they are awake the usual rules of the base
 * class decide.
 */
using static Utils.eOBJECT_DIR;

namespace Cairnwake.Game;

/// <summary>A row of chests of which all but one bite. The feat is to find that one before the others wake.</summary>
public sealed class TreasureChestAndMimic() : RandomBattleBase(feat: 209)
{
    const int MostChests = 5;

    /// <summary>For the first of the edges where heroes begin: where chests stand across from them, in a row of every other tile.</summary>
    static readonly Func<int, Point2>[] Rows = [number => new(3, 2 * number), number => new(2 * number, 6), number => new(6, 2 * number)];

    readonly Belongings<BattleObstacle> m_MimicObstacleList = [];

    /// <summary>The mimics are awake.</summary>
    public bool IsBattleMode { get; private set; }

    public bool IsGainedTreasureChest { get; private set; }

    public override IEnumerable<BattleObject> Lures => Turns.GetObstacleList().Where(thing => thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TREASURE);

    public override void SettingBattleObject(Json spawns)
    {
        int side = World.Current.Chance.Int(0, Rows.Length - 1);
        PlaceHeroes(Edges[side]);
        // One more than the spawns, for the real chest: three spawns make four chests, numbers 0
        // to 2 mimics with spawns 0 to 2, and number 3 real. Without spawns there would be one
        // chest only, so none is placed.
        int count = Math.Min(MostChests, spawns.Count + 1);
        if (count < 2)
            return;
        // The floor's level picks the kind of chest, from 1; levels beyond the table take its last
        // entry.
        int chest = BattleObstacle.TRESURE_CHEST_IDS[Math.Clamp(Battle.selectStageInfo?.GetFloorInfo()?.lvl ?? 1, 1, BattleObstacle.TRESURE_CHEST_IDS.Length) - 1];
        List<Point2> places = Shuffled([.. Enumerable.Range(0, MostChests).Select(Rows[side])]);
        foreach ((int number, Point2 place) in places.Take(count).Index())
        {
            if (ObjectFactory.ActiveTestObstacle(chest, place.x, place.y, false, -1).Alive() is not { } placed)
                continue;
            placed.SetDirection(Edges[side].Dir == eDIR_LEFT ? eDIR_RIGHT : eDIR_LEFT, false);
            if (number == count - 1)
                continue; // the real one
            placed.SettingMimic(true, 1);
            placed.Level = spawns[number]["lvl"].Int;
            m_MimicObstacleList.Add(placed);
        }
    }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        switch (eSituation)
        {
            case eSITUATION.eRANDOM_BATTLE_OPEN_TREASURE_CHEST:
                IsGainedTreasureChest = true;
                // Whoever opened it while walking has to be stopped in his move.
                if (Turns.CurrentTurnObject.Alive() is { CurrentStateType: StateBase.eSTATE.eMOVE } finder)
                    finder.StateMachine.CurrentState!.Message("MoveBreak");
                break;
            case eSITUATION.eRANDOM_BATTLE_OPEN_MIMIC:
                IsBattleMode = true;
                // Goes through a copy, so that the list may change while mimics open.
                foreach (BattleObstacle chest in m_MimicObstacleList.ToList())
                    chest.OpenMimic();
                Turns.RefreshCurrentTurnList();
                break;
        }
    }

    public override bool CheckEndBattle()
    {
        // This comes first, so a chest gained after the mimics woke no longer wins by itself.
        if (IsBattleMode || !Turns.HasPlayer())
            return base.CheckEndBattle();
        if (!IsGainedTreasureChest)
            return false;
        foreach (BattleObstacle chest in m_MimicObstacleList)
        {
            chest.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false);
            chest.AddAnimation(GlobalVariable.STR_ANI_DEAD2, false);
        }
        Achieve();
        Win();
        return true;
    }
}
