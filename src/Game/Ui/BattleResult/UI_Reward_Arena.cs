/*
 * Fills the panel of an arena match from the server's answer: score, rank, bonuses and tokens.
 * Init must come first, as it sets the texts and hides the buttons; StartAnimation then fades the
 * buttons in and raises m_bEndAnimation, which UI_Reward polls. The two score properties are also
 * read by UI_Reward to work out a change of tier.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>How a match of the arena has changed score and rank, and what it has brought.</summary>
public sealed class UI_Reward_Arena : Component
{
    /// <summary>More than that is worth an achievement of the player's account.</summary>
    const int UsualScore = 4;

    [FromLayout] public Label labelScore, labelAddScore, labelRank, labelAddRank, labelAddReward, labelStreakScore, labelStreakToken;
    [FromLayout] public Picture iconAddScore, iconAddRank, iconReward;
    [FromLayout] public SceneObject layoutArena;
    [FromLayout] public Panel layoutBtn;
    [FromLayout] public BtnReward btnHome;

    public bool m_bEndAnimation { get; private set; }
    public int currentArenaScore { get; private set; }
    public int addArenaScore { get; private set; }

    protected override void Created() => labelStreakScore.Colour = labelStreakToken.Colour = ColorPalette.UICountGreen;

    public void Init(Json rewardData)
    {
        bool isArena = PlayManager.Instance.IsBattleMode(eARENA);
        layoutArena.Active = isArena;
        // A friendly match has its scores hidden, and an answer without this key changes none of
        // the texts.
        if (isArena && rewardData.Has("updateUserInfo"))
            Load(rewardData["updateUserInfo"]);
        btnHome.Object.Active = true;
        layoutBtn.Alpha = 0;
    }

    void Load(Json user)
    {
        TextManager texts = TextManager.Instance;
        int rank = user["currentArenaRank"].Int, streak = user["addStreakToken"].Int, revenge = user["addRevengeToken"].Int;
        (currentArenaScore, addArenaScore) = (user["arenaScore"].Int, user["addArenaScore"].Int);
        // A gain of 5 counts, one of 4 does not.
        if (addArenaScore > UsualScore)
            LoginManager.Instance.SetAchieveVal("arena", 100);

        labelRank.Text = UtilFunc.CommaNumberString(rank);
        // Taken the other way round from a score, because a smaller rank is better: from 120 to
        // 100 gives 20, a gain.
        ShowChange(labelAddRank, iconAddRank, user["beforeArenaRank"].Int - rank);
        labelScore.Text = UtilFunc.CommaNumberString(currentArenaScore);
        ShowChange(labelAddScore, iconAddScore, addArenaScore);
        labelStreakScore.Text = user["addStreakScore"].Int is > 0 and var score ? texts.GetClientText("CODE_1248", $"{score}") : "";
        // Empty lines are left out before joining, so with a streak but no revenge there is one
        // line and no blank one.
        labelStreakToken.Text = string.Join('\n', new[]
        {
            streak > 0 ? texts.GetClientText("CODE_1248", $"{streak}") : "",
            revenge > 0 ? texts.GetClientText("CODE_1249", $"{revenge}") : "",
        }.Where(line => line.Length > 0));
        labelAddReward.Text = $"x{UtilFunc.CommaNumberString(user["addArenaToken"].Int)}";
        // Must follow the texts above, since the width of a row depends on them.
        UtilFunc.CenterText(3, labelScore, iconAddScore, labelAddScore);
        UtilFunc.CenterText(3, labelRank, iconAddRank, labelAddRank);
        UtilFunc.CenterText(3, iconReward, labelAddReward);
    }

    /// <summary>No change at all looks as the match ended.</summary>
    static void ShowChange(Label label, Picture icon, int change)
    {
        // A change of 0 is green after a win and red otherwise, also when the battle panel is gone
        // and the winner can't be asked.
        bool isGood = change > 0 || change == 0 && UIManager.Instance.UICamPanel.Alive()?.m_Reward.RewardClear.IsWin == true;
        label.Text = $"[{(isGood ? ColorPalette.COUNT_GREEN_COLOR_16 : ColorPalette.COUNT_RED_COLOR_16)}]{change}";
        icon.Colour = isGood ? ColorPalette.UICountGreen : ColorPalette.UICountRed;
        icon.FlipY = !isGood;
    }

    public void StartAnimation()
    {
        // Lowered before the steps run, or the waiting caller could still see the flag of the last
        // match.
        m_bEndAnimation = false;
        Run(Animation_C());
    }

    Steps Animation_C()
    {
        layoutBtn.FadeTo(1, 0.4f);
        // As long as the fade, so the end is reported when the buttons are fully visible.
        yield return Wait.Game(0.4f);
        m_bEndAnimation = true;
    }
}
