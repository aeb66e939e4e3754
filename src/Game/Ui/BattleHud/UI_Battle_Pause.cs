/*
 * Fills the pause menu from the battle's goal and carries out what its buttons stand for. Load
 * writes the headings, shows either the star goals or the plain task, and spreads the buttons that
 * suit the goal. Each BtnBattlePause picks its text from its type when created and acts on that
 * type when clicked: it closes the menu, opens the options, or asks in a dialog before leaving.
 * The position of the star depends on the width of its neighbouring text, so PlaceStar follows
 * each change of those words.
 */
namespace Cairnwake.Game;

/// <summary>The menu of a battle that rests: what is to be done for its stars, and the ways out.</summary>
public sealed class UI_Battle_Pause : Component
{
    const int BesideTitle = 15, BesideStar = 2;
    const float BetweenTwo = 120, Faint = 0.4f;

    [FromLayout] public SceneObject dialog, layoutStage, layoutDungeon, layoutStar;
    [FromLayout] public Label labelTitle, labelStage1, labelStage2, labelStage3, labelQuest, labelQuest2, labelDungeon;
    [FromLayout] public BtnBattlePause btnContinue, btnOption, btnHome, btnGiveUp;
    [FromLayout] public BtnHelp btnScarecrowEvent;
    [FromLayout] public Picture iconStar, iconTitleLeft, iconTitleRight;
    [FromLayout] internal Picture[] iconGoal;

    /// <summary>The menu's own title, the headings of the goals and of the quest, and the words before and behind the star.</summary>
    [FromLayout] public Label[] labelText;

    static TextManager Texts => TextManager.Instance;
    static PlayManager Battle => PlayManager.Instance;

    protected override void Created() => labelQuest2.Text = Texts.GetClientText("CODE_622");

    protected override void Started()
    {
        labelText[0].Text = Texts.GetClientText("CODE_894");
        UtilFunc.SetTitle(labelText[0], iconTitleLeft, iconTitleRight, BesideTitle, true);
        labelText[3].Text = Texts.GetClientText("CODE_893");
        PlaceStar();
    }

    /// <summary>Between its words.</summary>
    void PlaceStar()
    {
        // Set from right to left, with X as the right edge of each part. If the last text is at
        // 100 and 40 wide, the star goes to 58; with a star 20 wide the first text ends at 36.
        iconStar.Pose.X = labelText[4].Pose.X - labelText[4].Width - BesideStar;
        labelText[3].Pose.X = iconStar.Pose.X - iconStar.Width - BesideStar;
    }

    protected override void Enabled() => dialog.Active = true;

    // ---- what this battle asks for

    public void Load()
    {
        labelText[1].Text = Texts.GetClientText("CODE_505");
        labelText[2].Text = Texts.GetClientText("CODE_895");
        btnScarecrowEvent.Object.Active = Battle.Goal is ScarecrowGoal;
        btnScarecrowEvent.LoadAnimator();
        // Without a goal the headings and buttons are still set, while titles and goals keep what
        // they showed before.
        if (Battle.Goal is { } goal)
            Load(goal);
        LayOutButtons();
    }

    void Load(BattleGoal goal)
    {
        // Stars and the dungeon task exclude each other: a goal without stars shows its task
        // instead.
        bool hasStars = goal.Stars.Count > 0;
        labelTitle.Text = goal.Title;
        layoutDungeon.Active = !hasStars;
        layoutStage.Active = layoutStar.Active = labelText[3].Object.Active = labelText[4].Object.Active = iconStar.Object.Active = hasStars;
        labelDungeon.Text = goal.Task;
        int left = 0;
        // Zip ends with the shorter list, so at most three goals are written, and a label without
        // a goal keeps its text. iconGoal needs an entry for each goal shown.
        foreach ((int star, (Label label, string text)) in ((Label[])[labelStage1, labelStage2, labelStage3]).Zip(goal.Stars).Index())
        {
            bool isLost = goal.IsLost(star);
            // Counts the stars that can still be won: with the second of three lost, left is 2 and
            // only that label turns faint.
            left += isLost ? 0 : 1;
            label.Text = text;
            label.Alpha = isLost ? Faint : 1;
            iconGoal[star].Grey = isLost;
        }
        labelText[4].Text = Texts.GetClientText("CODE_342", $"{left}");
        // The number just written may have changed the width of the text, on which the star's
        // place depends.
        PlaceStar();
        // Only a stage can have a quest of the player's; anything else gets the same text that
        // Created gives labelQuest2.
        labelQuest.Text = goal is StageGoal { Stage: { } stage } && UserInfo.Instance.GetMyQuest(stage) is { } quest ? quest.BattleDesc() : Texts.GetClientText("CODE_622");
    }

    /// <summary>Whoever only tries a hero out is at home already.</summary>
    void LayOutButtons()
    {
        bool isPreview = Battle.Goal is PreviewGoal;
        btnHome.Object.Active = !isPreview;
        BtnBattlePause[] row = isPreview ? [btnContinue, btnOption, btnGiveUp] : [btnContinue, btnOption, btnHome, btnGiveUp];
        // Centres the row around 0: three buttons stand at -120, 0 and 120, four at -180, -60, 60
        // and 180.
        for (int i = 0; i < row.Length; i++)
            row[i].Pose.X = (i - (row.Length - 1) / 2f) * BetweenTwo;
        UtilFunc.WriteAlike([.. row.Select(button => button.labelText).OfType<Label>()]);
    }

    [Sample]
    void Sample()
    {
        Battle.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!);
        Load();
    }
}

/// <summary>A way out of a battle that rests, or back into it.</summary>
public sealed class BtnBattlePause : Component
{
    public enum eBTN_TYPE { eGIVEUP, eCONTINUE, eOPTION, eHOME, eEXIT }

    [FromLayout(Optional = true)] public Picture? bg, icon;
    [FromLayout(Optional = true)] public Label? labelText;

    public eBTN_TYPE type;

    public bool IsLock { get; private set; }

    protected override void Created()
    {
        // The goal may bring its own words for giving up. A type without a key, such as eEXIT,
        // keeps the text of its layout.
        string? key = type switch
        {
            eBTN_TYPE.eGIVEUP => PlayManager.Instance.Goal?.LeaveText ?? "CODE_354",
            eBTN_TYPE.eCONTINUE => "CODE_353",
            eBTN_TYPE.eOPTION => "CODE_356",
            eBTN_TYPE.eHOME => "CODE_355",
            _ => null,
        };
        if (labelText != null && key is not null)
            labelText.Text = TextManager.Instance.GetClientText(key);
        Object.Add<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
    }

    /// <summary>
    /// Needs a button with background, icon and label; the layout may leave them out, but here a
    /// missing one throws.
    /// </summary>
    public void Lock(bool IsLock)
    {
        this.IsLock = IsLock;
        bg!.Image = IsLock ? "InActiveBtn_01" : "ActiveBtn_01";
        bg.Colour = IsLock ? ColorPalette.UITabOffColor : Colour.White;
        icon!.Colour = IsLock ? ColorPalette.UITabOffColor : ColorPalette.UIBaseColor;
        labelText!.Colour = IsLock ? ColorPalette.UITabTextOffColor : ColorPalette.UIBaseColor;
        labelText.Outline = IsLock ? ColorPalette.UITabTextOffEffectColor : ColorPalette.UIBaseColor2;
    }

    protected override void Clicked()
    {
        // A locked button stays silent as well.
        if (IsLock)
            return;
        SoundManager.PlayUi(type == eBTN_TYPE.eCONTINUE ? "se_button_cancel" : "se_button");
        switch (type)
        {
            // A preview has nothing to lose, so it ends without a question. This case has to stand
            // before the general one for giving up.
            case eBTN_TYPE.eGIVEUP when PlayManager.Instance.Goal is PreviewGoal:
                PlayManager.Instance.EndGame();
                break;
            case eBTN_TYPE.eGIVEUP:
                Ask("CODE_171", UIDialogBtn.eBTN_TYPE.eSTAGE_GIVEUP);
                break;
            case eBTN_TYPE.eHOME:
                Ask("CODE_357", UIDialogBtn.eBTN_TYPE.eHOME);
                break;
            case eBTN_TYPE.eOPTION:
                UIManager.Instance.ShowOption();
                break;
            // eCONTINUE and eEXIT both end here and close the menu.
            default:
                UIManager.Instance.UICamPanel.Alive()?.ClosePauseMenu();
                break;
        }
    }

    /// <summary>Without an animation: the clock stands still.</summary>
    static void Ask(string key, UIDialogBtn.eBTN_TYPE yes)
    {
        TextManager texts = TextManager.Instance;
        // What giving up costs goes on a line of its own, and only if the goal names a cost. The
        // question before going home carries it too.
        string cost = PlayManager.Instance.Goal?.CostOfGivingUp is { } lost ? $"\n{texts.GetClientText(lost)}" : "";
        DialogManager.Instance.CreateDialog(texts.GetClientInternalText("CODE_1"), texts.GetClientText(key) + cost, UIDialog.eDIALOG_TYPE.eCONFIRM, yes, false);
    }
}
