/*
 * Shows a band of help pages across the screen and lets the player leaf through them. Load is the
 * way in: it resets the dialog, makes the panel for a type number, lays out the band and starts
 * Open_C, which unfolds it, sets IsEndAnimation and loads page 0. From then on BeforePage and
 * NextPage turn pages through CanTurn and Turn, sharing the panel's step and MaxPage. Hiding the
 * dialog destroys the panel, so it has to be loaded anew each time.
 */
namespace Cairnwake.Game;

/// <summary>Tips on a few pages, in a band across the screen. Whoever opens them waits until the dialog is hidden again.</summary>
[Screen("ui_help_dialog", IsWindow = true)]
public sealed class UIHelpDialog : Component
{
    /// <summary>From 1100 on these are tips.</summary>
    public enum eTYPE
    {
        eNONE, eHOME, eAGIT, eFORGE, ePUB, eSTORE, eTODAY_QUEST, eBATTLE_SETTING, eADVENTURE, eDUNGEON, eDESCENT_DUNGEON, eFISSURE_DUNGEON,
        eMOVE_MODE, eSPECIAL_STORE, eSCARECROW_EVENT, eGUILD,
        /// <summary>
        /// Members of a group must stay consecutive, since MakePanel counts from the first of the
        /// group to find the resource.
        /// </summary>
        eQUEST_1 = 1100, eQUEST_2, eQUEST_3, eQUEST_4, eQUEST_5, eQUEST_6, eQUEST_7,
        eSTAGE_TIP_1 = 1200, eSTAGE_TIP_2, eSTAGE_TIP_3, eSTAGE_TIP_4, eSTAGE_TIP_5,
        eTUTORIAL_TIP_1 = 1300, eTUTORIAL_TIP_2, eTUTORIAL_TIP_3,
    }

    const float ANI_TIME = 0.2f;
    const int BandHeight = 350, PageY = -130, PageX = 586;

    [FromLayout] public Widget bg, widgetBtn;
    [FromLayout] public Picture btnLeft, btnRight, btnOk, bgLine1, bgLine2, bgPanel1, bgPanel2;
    [FromLayout] public Label labelOK, labelPage;

    /// <summary>
    /// Kept so that Init can stop an opening that is still under way when Load is called again.
    /// </summary>
    Routine? opening;

    public BaseHelpPanel? panel { get; private set; }

    /// <summary>Nothing on the page moves any more, so that it can be turned.</summary>
    public bool IsEndAnimation { get; set; }

    public int MaxPage { get; private set; } = 1;

    protected override void Created()
    {
        Pose.Position = new Vector3(0, 0, 1100);
        labelOK.Text = TextManager.Instance.GetClientInternalText("CODE_3");
    }

    protected override void Disabled() => RemovePanel();

    /// <summary>A type without tips leaves the dialog hidden.</summary>
    public void Load(int type, bool IsClick)
    {
        Init();
        panel = MakePanel((eTYPE)type);
        if (panel == null)
        {
            TQLogManager.LogWarning($"There are no tips {type}");
            Object.Active = false;
            return;
        }
        panel.Object.Parent = bg.Object;
        panel.Pose.Position = default;
        panel.Pose.Scale = Vector3.One;
        panel.IsClick = IsClick;
        btnOk.Pose.Position = new Vector3(0, PageY - 4, 0);
        bgLine1.Pose.Position = new Vector3(0, BandHeight / 2, 0);
        bgLine2.Pose.Position = new Vector3(0, -BandHeight / 2, 0);
        foreach (Picture picture in (Picture[])[bgPanel1, bgPanel2])
            (picture.Width, picture.Height) = (ScreenManager.Instance.UIWidth + 2, BandHeight);
        InitPage(panel.MaxPage, PageY);
        opening = Run(Open_C());
    }

    /// <summary>The band lies folded up, and without its tips.</summary>
    public void Init()
    {
        // Stopped before the panel goes, because the routine ends by loading page 0 of whatever
        // panel is there.
        opening?.Stop();
        RemovePanel();
        bg.Pose.StopMoves();
        // Full width and no height, from which Open_C unfolds the band by scaling it to 1.
        bg.Pose.Scale = Vector3.UnitX;
        bg.Alpha = widgetBtn.Alpha = 0;
        MaxPage = 1;
        IsEndAnimation = false;
    }

    public void InitPage(int count, float pageY)
    {
        MaxPage = count;
        labelPage.Pose.Position = new Vector3(PageX, pageY, 0);
        SetPage(0);
        btnLeft.Object.Active = false;
        btnRight.Object.Active = labelPage.Object.Active = count > 1;
        // With several pages OK stays transparent until Turn reaches the last one; a single page
        // shows it at once.
        btnOk.Colour = Colour.White with { A = count > 1 ? 0 : 1 };
    }

    /// <summary>
    /// Steps count from zero and the text from one: step 0 of 3 pages reads 1/3.
    /// </summary>
    public void SetPage(int step) => labelPage.Text = $"{step + 1}/{MaxPage}";

    Steps Open_C()
    {
        yield return Wait.Frame;
        bg.FadeTo(1, ANI_TIME);
        bg.Pose.ScaleTo(1, ANI_TIME, Curve.SineInOut);
        // Longer than ANI_TIME, so the band has finished unfolding before the buttons fade in.
        yield return Wait.Game(0.3f);
        widgetBtn.FadeTo(1, ANI_TIME);
        yield return Wait.Game(ANI_TIME);
        IsEndAnimation = true;
        panel!.Load(0);
    }

    public void BeforePage()
    {
        if (CanTurn() && panel!.step > 0)
            Turn(-1);
    }

    public void NextPage()
    {
        if (CanTurn() && panel!.step < MaxPage - 1)
            Turn(1);
    }

    /// <summary>
    /// Plays the button sound whenever it answers yes, so ask it once for each press. It also rules
    /// out a missing panel, and so must stand before any test of the panel's step.
    /// </summary>
    bool CanTurn()
    {
        if (panel == null || !IsEndAnimation)
            return false;
        SoundManager.PlayUi("se_button");
        return true;
    }

    void Turn(int by)
    {
        panel!.step += by;
        panel.Load(panel.step);
        SetPage(panel.step);
        btnLeft.Object.Active = panel.step > 0;
        // With 3 pages, step 1 shows both arrows; step 2 hides the right one and fades OK in,
        // which then stays when the player turns back.
        btnRight.Object.Active = panel.step < MaxPage - 1;
        if (!btnRight.Object.Active)
            btnOk.FadeTo(1, ANI_TIME);
    }

    void Close()
    {
        SoundManager.PlayUi("se_button");
        Object.Active = false;
    }

    void RemovePanel()
    {
        if (panel != null)
            panel.Object.Destroy();
        panel = null;
    }

    /// <summary>
    /// The distance from the first of a group gives the resource number: eQUEST_3 is 1102, and 1102
    /// - 1100 + 1 leads to ui_help_quest_3. Types outside the three ranges, such as eHOME, give
    /// null, which Load takes as having no tips.
    /// </summary>
    static BaseHelpPanel? MakePanel(eTYPE type) => type switch
    {
        >= eTYPE.eQUEST_1 and <= eTYPE.eQUEST_7 => UIManager.Make<UIHelpBasicPanel>("HelpQuest", $"ui_help_quest_{type - eTYPE.eQUEST_1 + 1}"),
        >= eTYPE.eSTAGE_TIP_1 and <= eTYPE.eSTAGE_TIP_5 => UIManager.Make<UIHelpBasicPanel>("HelpTutorial", $"ui_stage_tip_{type - eTYPE.eSTAGE_TIP_1 + 1}"),
        >= eTYPE.eTUTORIAL_TIP_1 and <= eTYPE.eTUTORIAL_TIP_3 => UIManager.Make<UIHelpBasicPanel>("HelpTutorial", $"ui_tutorial_tip_{type - eTYPE.eTUTORIAL_TIP_1 + 1}"),
        _ => null,
    };

    [Sample]
    void Sample() => Load((int)eTYPE.eTUTORIAL_TIP_1, true);
}
