/*
 * Checks the record of a battle, its text, the questions it answers and the sums made from it.
 * HistoryManager and BattleStatisticsManager are shared instances that the tests fill and read
 * directly. SettingTurn opens a turn, and AddHistory then puts its records there. Damage and
 * healing reach the statistics by being applied.
 */
using static Cairnwake.Game.HistoryInfo.eHISTORY;

namespace Cairnwake.Tests;

/// <summary>What a battle remembers, and what is counted from it.</summary>
public sealed class HistoryTests : FightTest
{
    static HistoryManager History => HistoryManager.Instance;
    static BattleStatisticsManager Statistics => BattleStatisticsManager.Instance;

    [Fact]
    public void The_text_tells_each_turn_once()
    {
        Fighter hero = Unit();
        hero.ObjectCreateNum = 1;
        BattleTile tile = new SceneObject("tile").Add<BattleTile>();
        tile.m_Index = new Point2(3, 4);
        Assert.Equal("", History.ToJson());
        // No turn is open yet, so this record is in no part of the text. Setting turn 1 again
        // returns false and starts no second block. A turn without records is still told, with
        // empty brackets.
        History.AddHistory(hero); // before the first turn
        Assert.True(History.SettingTurn(1));
        History.AddHistory(hero);
        History.AddHistory(hero, tile);
        Assert.False(History.SettingTurn(1));
        Assert.True(History.SettingTurn(2));
        History.AddHistory(hero, new Buff(), true);
        History.SettingTurn(3);
        Assert.Equal("[1 turn [[1-[Appear] ID - 0, 1][2-[Move] x - 3, y - 4]]][2 turn [[1-]]][3 turn []]", History.ToJson());
    }

    [Fact]
    public void It_can_be_asked_by_turn_type_and_who()
    {
        Fighter hero = Unit(), foe = Unit(Foes), other = Unit(Foes);
        // For a turn that doesn't exist, one question answers null and the other an empty list, so
        // callers of the first must check.
        Assert.Null(History.GetHistoryList(1));
        Assert.Empty(History.GetMyHistoryList(1, hero));
        for (int turn = 1; turn <= 3; turn++)
        {
            TurnManager.Instance.AllTurnCount = turn;
            History.SettingTurn(turn);
            History.AddHistory(new DamageInfo(hero, foe, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, turn));
            History.AddHistory(foe, false);
        }
        // Each turn's damage has the turn's number as its value, which shows where a record came
        // from. It is found by who took it and by who dealt it. With 9 and 1 the third turn drops
        // out.
        Assert.Equal([1, 2, 3], History.GetMyHistoryList(foe, eDAMAGE).Select(record => record.GetValue()));
        Assert.Equal([1, 2], History.GetMyHistoryList(9, 1, hero, eDAMAGE).Select(record => record.GetValue()));
        Assert.Empty(History.GetMyHistoryList(other, eDAMAGE, eDEAD));
        Assert.Equal((3, 2), (History.GetHistoryList(eDEAD).Count, History.GetHistoryList(2)!.Count));
    }

    [Fact]
    public void Each_side_has_its_sums()
    {
        Fighter hero = Unit(Heroes, (eSTATUS.eDAMAGE, 100)), foe = Unit(Foes, (eSTATUS.eDAMAGE, 40));
        // Both are added twice and still have one entry each. The missed hit adds nothing, so 100
        // is dealt once.
        foreach (Fighter unit in (Fighter[])[hero, foe, hero, foe])
            History.AddHistory(unit);
        DamageInfo missed = Hit(hero, foe);
        missed.SetFixedDodge(true);
        missed.Apply();
        Hit(hero, foe).Apply();
        Hit(foe, hero).Apply();
        new RestoreInfo(hero, hero, 15).Apply();
        string kept = """{"MyList":[{"v1":0,"v2":1,"v3":100,"v4":40,"v5":15}],"EnemyList":[{"v1":0,"v2":2,"v3":40,"v4":100,"v5":0}]}""";
        Assert.Equal(kept, Statistics.GetJson());

        Statistics.Init();
        Assert.Equal("""{"MyList":[],"EnemyList":[]}""", Statistics.GetJson());
        // A second entry is slipped into MyList with v1 and v3 alone. Absent values must do no
        // harm, and the highest stays 100, not 9 or a sum.
        Statistics.SetJson(Json.Parse(kept.Replace("}],\"E", "},{\"v1\":0,\"v3\":9}],\"E")));
        Assert.Equal((100, 40, 15, 100), (Statistics.MyMaxDamageValue, Statistics.MyMaxReceiveDamageValue, Statistics.MyMaxRestoreValue, Statistics.EnemyMaxReceiveDamageValue));

        static DamageInfo Hit(BattleObject from, BattleObject to) => new SkillDamageInfo(from, to, BattleAttribute.eTYPE.eFIRE, 100);
    }
}
