/*
 * Shows the scarecrow score, the reward step and the sum earned so far, all worked out afresh in
 * Load from UserInfo and ScarecrowEventManager, while the start button opens the team choice and
 * hides the event window.
 */
namespace Cairnwake.Game;

/// <summary>How hard the player's heroes have hit the scarecrow so far, and the way to hit it again.</summary>
public sealed class UIScarecrowEvent : UIEventBase
{
    [FromLayout] public Label labelScore, labelGold;
    [FromLayout] public BtnScarecrowStart btnStart;

    public override void Load()
    {
        const string Brown = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]";
        ScarecrowEventManager rewards = ScarecrowEventManager.Instance;
        UserInfo user = UserInfo.Instance;
        int step = user.ScarecrowRewardInfo?.Id ?? 0;
        // A reward counts only if its id is within the current step and its MaxScore is reached:
        // at step 3 with a score below the third MaxScore, just rewards 1 and 2 are summed.
        int earned = rewards.DicRewardInfo.Values.Where(reward => reward.Id <= step && reward.MaxScore <= user.ScarecrowVal).Sum(reward => reward.RewardVal[0]);
        labelScore.Text = TextManager.Instance.GetClientText("CODE_527", UtilFunc.CommaNumberString(user.ScarecrowVal)) + $" ({step}{Brown}/{rewards.MAX_REWARD_ID}[-])";
        labelGold.Text = $"{UtilFunc.CommaNumberString(earned)}{Brown}/{UtilFunc.CommaNumberString(rewards.TotalRewardVal)}";
        btnStart.Load();
    }
}

public sealed class BtnScarecrowStart : BtnEventStart
{
    protected override DateTime Next => UserInfo.Instance.ScarecrowDate;
    protected override string Ready => "CODE_942";
    protected override string Between => ": ";

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        hub.ChooseTeam(new ScarecrowGoal());
        hub.UIEvent.Object.Active = false;
    }
}
