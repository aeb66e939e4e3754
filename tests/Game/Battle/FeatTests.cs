/*
 * Plays short fights on lettered boards and reads from UserInfo how far a feat has come. The
 * scripts are parsed before each test, and a feat without a record counts as 0, so a missed
 * condition and an untouched feat look alike.
 */
namespace Cairnwake.Tests;

/// <summary>What players are remembered for, whoever fights.</summary>
public sealed class FeatTests : SkillTest
{
    public FeatTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    static int Progress(int feat) => UserInfo.Instance.GetAchieveInfo(feat)?.Value.addProgressVal ?? 0;

    [Theory]
    [InlineData("ABCDa....", 1, 1)]
    [InlineData("ABCDa....", 1000, 0)]
    [InlineData("ABC.a....", 1, 0)]
    public void A_blow_that_three_allies_made_strong_fells_somebody(string board, int health, int counted)
    {
        // The foe with 1 health falls on both boards, but feat 250 counts only with D in the row
        // as well.
        Board(board, ('a', eSTATUS.eHP, health));
        Walk('A', 5);
        Assert.Equal((health > 1, counted), (this['a'].IsAlive(), Progress(250)));
    }

    [Theory]
    [InlineData("ABCD...a", 1)]
    [InlineData("ABC.D..a", 0)]
    public void Four_side_by_side_take_a_hit(string board, int counted)
    {
        Board(board);
        Hit('a', 'B');
        Assert.Equal(counted, Progress(251));
    }

    [Theory]
    [InlineData("a", 1)]
    [InlineData("ba", 0)]
    public void The_goblin_is_caught_before_anybody_else_is_hurt(string struck, int counted)
    {
        Board("A.......b/.......a.", ('a', eSTATUS.eHP, 1));
        PlayManager.Instance.CurrentBattleMode!.Mode = BattleModeBase.eMODE.eSTAGE;
        this['a'].RandomObjType = eRANDOM_OBJECT_TYPE.eGOBLIN;
        foreach (char victim in struck)
            Hit('A', victim);
        // The feat is read only after these passes, and hurting b first must have spoiled it by
        // then.
        Pass(4);
        Assert.Equal(counted, Progress(207));
    }
}
