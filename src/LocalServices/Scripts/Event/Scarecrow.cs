namespace Cairnwake.LocalServices;

/// <summary>Once a day the heroes may hit the scarecrow. Their best day counts.</summary>
sealed class ScarecrowScripts() : BattleScripts(BattleModeBase.eMODE.eSCARECROW)
{
    static ScarecrowEventManager Event => ScarecrowEventManager.Instance;

    [Script("/event/enter_scarecrow.php")]
    void Enter()
    {
        if (Player.hasHitScarecrow)
            throw new Refusal("ERR_SCARECROW");
        (Player.scarecrowDate, Player.hasHitScarecrow) = (Player.Today.AddDays(1), true);
        RoundSetup round = Event.SetUp();
        TeamRecord team = Begin(Event.MonId, [round]);
        Player.battle!.power = Player.PowerOf(team);
        Tell("scarecrowInfo", round);
    }

    /// <summary>Each reward comes once, on the day on which its score is reached.</summary>
    [Script("/event/clear_scarecrow.php")]
    void End()
    {
        int score = Scored(Event.MaxScore, Event.MaxTurn).Score;
        ScarecrowReward[] rewards = [.. Event.RewardsBetween(Player.scarecrowVal, score)];
        Reward([.. rewards.SelectMany(reward => reward.RewardType)], [.. rewards.SelectMany(reward => reward.RewardVal)]);
        Player.scarecrowVal = Math.Max(Player.scarecrowVal, score);
    }
}
