namespace Cairnwake.LocalServices;

/// <summary>Battles in the descent dungeons. Each is paid once in a week, for as many attempts as it takes.</summary>
sealed class DescentScripts() : BattleScripts(BattleModeBase.eMODE.eDESCENT_DUNGEON)
{
    static readonly Deed[] Victories = [Deed.ClearDrownedCastle, Deed.ClearStayingShip, Deed.ClearStillWater];

    [Script("/descent_dungeon/enter_dungeon.php")]
    void Enter()
    {
        DescentDungeonInfo dungeon = Dungeon(Int("enterDungeonId"));
        DescentRecord record = Record(dungeon);
        if (record.isEnter == 0)
            Take(ePAY_TYPE.eSTAMINA, dungeon.NeedStamina);
        record.isEnter = 1;
        RoundSetup[] rounds = dungeon.SetUp();
        Begin(dungeon.id, rounds);
        if (!MayGo(dungeon, record, HeroesOf(Player.battle!)))
            throw new Refusal("ERR_2");
        Tell("DDInfo", new { dungeon.id, mapInfo = rounds });
    }

    /// <summary>The dungeon's rewards come with the first victory of a week, and one of its finds with each star that is new.</summary>
    [Script("/descent_dungeon/clear_dungeon.php", Things = "gachaBox")]
    void Win()
    {
        BattleRecord battle = Won();
        DescentDungeonInfo dungeon = Dungeon(battle.row);
        DescentRecord record = Record(dungeon);
        int before = record.clearStarCnt, stars = dungeon.Stars(battle.turns);
        if (stars == 0)
            throw new Refusal("ERR_2");
        if (before == 0)
        {
            record.clearAdvCharIds = string.Join(';', HeroesOf(battle));
            Announce(ChattingMsg.eCHAT_TYPE.eDD_CLEAR, Player, new { dungeonId = dungeon.id });
            foreach ((int goods, int count) in dungeon.rewardType.Zip(dungeon.rewardVal))
                GiveMoney("reward", (ePAY_TYPE)goods, count);
        }
        Give(XmlRow.Ints(dungeon.rewardInfo).Except(dungeon.rewardType).FirstOrDefault(), Math.Max(0, stars - before));
        record.clearStarCnt = Math.Max(before, stars);
        Tell("clearStarCnt", stars);
        Teach(battle, BattleRules.Experience(dungeon.GetMapInfoRound(dungeon.maxRound)?.MonLvl ?? 0));
        Player.Did(Victories[dungeon.type - 1]);
    }

    static DescentDungeonInfo Dungeon(int id) => DescentDungeonManager.Instance.GetDungeon(id) ?? throw new Refusal("ERR_2");

    DescentRecord Record(DescentDungeonInfo dungeon)
    {
        if (Player.DDInfo.Find(record => record.DDId == dungeon.id) is { } known)
            return known;
        Player.DDInfo.Add(new DescentRecord { DDId = dungeon.id });
        return Player.DDInfo[^1];
    }

    /// <summary>By their index.</summary>
    int[] HeroesOf(BattleRecord battle) => [.. battle.heroes.Select(id => Hero(id).HeroIndex)];

    /// <summary>Who has been there once goes again; for a new one all must be fresh.</summary>
    bool MayGo(DescentDungeonInfo dungeon, DescentRecord record, int[] heroes) => record.clearStarCnt > 0
        ? !XmlRow.Ints(record.clearAdvCharIds).Except(heroes).Any(hero => hero != 0)
        : !Player.DDInfo.Exists(other => other.clearStarCnt > 0 && Dungeon(other.DDId).lvl == dungeon.lvl && XmlRow.Ints(other.clearAdvCharIds).Intersect(heroes).Any());
}
