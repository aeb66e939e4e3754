/*
 * Sets a leader's present level beside the next one and asks for the upgrade. Load stores the
 * leader, looks up the record one level higher and fills both columns, the time and the price;
 * Upgrade later sends the job of that stored leader, so Load has to come first.
 */
namespace Cairnwake.Game;

/// <summary>Sends a leader to learn: what it does now and will do then, how long that takes, and what it costs.</summary>
[Screen("ui_leader_upgrade_dialog", ScreenPlace.PoppingDialog)]
public sealed class UILeaderUpgradeDialog : Component
{
    const int BesideTime = 6;

    [FromLayout] public Label labelBeforeLvl, labelNextLvl, labelBeforeTactics, labelNextTactics, labelBeforeSkill, labelNextSkill, labelUpgradeTime;
    [FromLayout] public Picture iconTime;
    [FromLayout] Cost layoutPay;

    public LeaderInfo? leaderInfo { get; private set; }

    /// <summary>The leader as it is now.</summary>
    public void Load(LeaderInfo leaderInfo)
    {
        this.leaderInfo = leaderInfo;
        // Without a record one level higher nothing is drawn, though leaderInfo is already set by
        // then.
        if (LeaderManager.Instance.GetLeaderInfo(leaderInfo.Job, leaderInfo.Lvl + 1) is not { } next)
            return;
        Show(leaderInfo, labelBeforeLvl, labelBeforeTactics, labelBeforeSkill);
        Show(next, labelNextLvl, labelNextTactics, labelNextSkill);
        TextManager texts = TextManager.Instance;
        // Time and price come from the record being reached: from level 4 to 5, level 5's values
        // count. Below one minute a fixed text replaces the time.
        string time = next.UpgradeTimeMin < 1 ? texts.GetClientText("CODE_821") : UtilFunc.TimeText(next.UpgradeTimeMin, true);
        labelUpgradeTime.Text = $"[{ColorPalette.REMAIN_TIME_COLOR_16}]{texts.GetClientText("CODE_1213")}:[-] {time}";
        UtilFunc.CenterText(BesideTime, iconTime, labelUpgradeTime);
        layoutPay.Load(ePAY_TYPE.eGOLD, next.UpgradePrice);

        static void Show(LeaderInfo leader, Label level, Label tactics, Label skill)
        {
            level.Text = UtilFunc.LevelText(leader.Lvl);
            tactics.Text = leader.GetTacticsDesc(ColorPalette.BASE_TEXT_COLOR_16);
            skill.Text = leader.GetLeaderSkillDesc(ColorPalette.BASE_TEXT_COLOR_16);
        }
    }

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.CloseDialog();
        // With no leader loaded, the dialog closes and nothing is sent.
        if (leaderInfo is { } leader)
            new WebMassage.MASTER_UPGRADE((int)leader.Job).Send();
    }

    void Close() => UIManager.Instance.CloseDialog();

    [Sample]
    void Sample() => Load(UserInfo.Instance.GetLeaderInfo(eCHAR_JOB.eFIGHTER)!);
}
