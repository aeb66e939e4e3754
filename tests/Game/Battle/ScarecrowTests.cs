/*
 * Checks the scarecrow fight from the blows to the stored best score, its crystals and the rule of
 * one fight a day. Some tests play the fight with AutoMode; others report damage straight to the
 * mode through UpdateSituation, so that the score is known exactly. Others speak to the server
 * alone, with Ask, to see which scores and which days it refuses. Results are compared between the
 * game, the server's answer and the stored player.
 */
using WebMassage;
using static Cairnwake.Game.BattleModeBase;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>The scarecrow is hit once a day, and each step of the best score pays once.</summary>
public sealed class ScarecrowTests : ModeTest
{
    /// <summary>
    /// Can be read only after Enter, since it casts the current mode and takes its boss.
    /// </summary>
    static BattleObject Scarecrow => ((ScarecrowMode)Battle.CurrentBattleMode!).m_BossObject!;

    [Fact]
    public void Five_turns_of_blows_are_counted_kept_and_paid()
    {
        Player before = Stored;
        Enter(eMODE.eSCARECROW, 0);
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.Object.ActiveInScene && Hub.UICamPanel.m_Reward.IsEndAnimation);
        int score = ((ScarecrowMode)Battle.CurrentBattleMode!).TotalScore;
        // The count stands at six when the five turns are over. The game, the answer and the
        // stored player must name the same score.
        Assert.Equal((6, score, score), (Turns.AllTurnCount, Answer["score"].Int, Stored.scarecrowVal));
        Assert.InRange(score, 10_000, ScarecrowEventManager.Instance.MaxScore);
        // Only steps between the former best and the new score are paid, so the sum starts from
        // the stored value of before.
        int crystals = ScarecrowEventManager.Instance.RewardsBetween(before.scarecrowVal, score).Sum(reward => reward.RewardVal[0]);
        Assert.Equal((crystals, crystals), (Stored.cash - before.cash, Answer["rewardCash"].Int));

        Press(Hub.UICamPanel!.m_Reward.RewardDetailInfo.btnStageHome);
        ComeBack(UIManager.eMAINMENU_STATE.eLOBBY);
        (int, int, int) kept = (Stored.scarecrowVal, Stored.cash, UserInfo.Instance.ScarecrowVal);
        Begin(player => { }); // the game starts again
        Assert.Equal(kept, (Stored.scarecrowVal, Stored.cash, UserInfo.Instance.ScarecrowVal));
        // The day's fight is used up, and starting the game again doesn't bring it back.
        Refused(new ENTER_SCARECROW(null), "ERR_SCARECROW");
    }

    /// <summary>One that reaches two steps at once brings the rewards of both; nobody gets them a second time.</summary>
    [Theory]
    [InlineData(0, "3998", 0)]
    [InlineData(0, "3999", 10)]
    [InlineData(0, "7500", 30)]
    [InlineData(0, "3000 4500", 30)]
    [InlineData(5000, "7500", 20)]
    [InlineData(7500, "7500", 0)]
    public void Steps_pay_as_they_are_reached(int best, string blows, int crystals)
    {
        // The first step pays 10 and is reached at 3999, not at 3998; the second pays 20 and lies
        // above 5000, at 7500 at the latest. So 7500 pays 30 from nothing, but only 20 to someone
        // whose best is 5000.
        Begin(player => player.scarecrowVal = best);
        Enter(eMODE.eSCARECROW, 0);
        ShownGold gold = new();
        Battle.Hud = gold;
        Battle.CurrentBattleMode!.ShowGoal(gold);
        Assert.InRange(best, gold.Next!.MinScore, gold.Next.MaxScore);
        // Taken after the entry, so that only what the result pays is in the difference.
        int before = Stored.cash;
        // The blows add up: 3000 alone reaches no step, and with 4500 more both are reached at
        // once.
        foreach (string blow in blows.Split(' '))
            Battle.CurrentBattleMode!.UpdateSituation(eSITUATION.eDAMAGED_AFTER, Scarecrow,
                new SituationArgs { DamageInfo = new(Heroes[0], Scarecrow, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, int.Parse(blow)) });
        Seconds(3);
        new CLEAR_SCARECROW(((ScarecrowMode)Battle.CurrentBattleMode!).TotalScore, IsReward: false).Send();
        Seconds(0.5f);
        // What the battle has shown as gold must be what the server has paid.
        Assert.Equal((crystals, crystals, Math.Max(best, blows.Split(' ').Sum(int.Parse))), (gold.Sum, Stored.cash - before, Stored.scarecrowVal));
    }

    /// <summary>The day's only try is over then, so what it has brought is kept.</summary>
    [Fact]
    public void Who_closes_the_window_keeps_what_he_has_done()
    {
        Enter(eMODE.eSCARECROW, 0);
        Battle.CurrentBattleMode!.UpdateSituation(eSITUATION.eDAMAGED_AFTER, Scarecrow,
            new SituationArgs { DamageInfo = new(Heroes[0], Scarecrow, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 6000) });
        Seconds(3);
        // The test sends no result itself, so the stored 6000 must come from the game on its own.
        World.Close();
        StepUntil(() => World.IsOver);
        Assert.Equal(6000, Stored.scarecrowVal);
    }

    sealed class ShownGold : BattleHud
    {
        public int Sum { get; private set; }
        public ScarecrowReward? Next { get; private set; }

        /// <summary>
        /// Rewards are added up over the calls, while the next step is replaced by the latest one.
        /// </summary>
        public override void ShowScore(ScarecrowReward? next, int score, int reward) => (Next, Sum) = (next, Sum + reward);
    }

    /// <summary>
    /// The first character of the second text is the number of seconds to wait, a single digit;
    /// what follows the space is sent as form fields. So "1 score=100" tells of 100 points after
    /// one second.
    /// </summary>
    [Theory]
    [InlineData("more than there is to win", "9 score=2560000")]
    [InlineData("less than nothing", "9 score=-1")]
    [InlineData("more than these heroes can do", "9 score=2559999")]
    [InlineData("before anybody could strike", "1 score=100")]
    [InlineData("another battle's end", "9 score=100", "/hardship_tower/clear_tower.php")]
    public void Nothing_else_is_believed(string what, string told, string path = "/event/clear_scarecrow.php")
    {
        BeginAnew();
        Player before = Stored;
        Ask("/event/enter_scarecrow.php enterTeamId=1");
        Seconds(told[0] - '0');
        // The description stands on both sides of the comparison only so that a failure names its
        // case.
        Assert.Equal((what, "ERR_2"), (what, Ask($"{path} totalTurnCount=6 {told[2..]}", mayFail: true)["errorCode"].Text));
        Assert.Equal((before.scarecrowVal, before.cash), (Stored.scarecrowVal, Stored.cash));
    }

    /// <summary>In days from the first one on; on each the player tries to get in.</summary>
    [Theory]
    [InlineData("0 0 1 1 2", 3)]
    [InlineData("0 1 0 1 0 -1", 2)]
    [InlineData("3 0 1 2", 3)]
    [InlineData("400 0 1", 2)]
    public void A_clock_that_goes_to_and_fro_brings_no_second_fight(string days, int fights)
    {
        int entered = 0;
        foreach (string day in days.Split(' '))
        {
            // Each number counts from the real day, not from the one before. In "0 1 0 1 0 -1"
            // only the first two get in, as no later day follows. In "3 0 1 2" one try of four is
            // refused, so a clock set back doesn't shut the player out until the late day returns.
            WrongBy = TimeSpan.FromDays(int.Parse(day));
            Begin(player => { });
            if (!Ask("/event/enter_scarecrow.php enterTeamId=1", mayFail: true).Has("errorCode"))
                entered++;
        }
        Assert.Equal(fights, entered);
    }
}
