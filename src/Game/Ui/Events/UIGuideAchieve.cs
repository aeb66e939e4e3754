using static Cairnwake.Game.GuideAchieveInfo.eSTATE;
using static Cairnwake.Game.UIGuideAchieve.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// The guide in the town, who shows a new player one thing after another and gives something for each. After the last step
/// the guide speaks of what waits, and leads there.
/// </summary>
public sealed class UIGuideAchieve : AccountView
{
    /// <summary>Of what the guide speaks: of the next step, or of something that waits.</summary>
    public enum eTYPE
    {
        eNONE, eGUIDE, eACHIEVEMENT, eDICTIONARY, eQUEST, eFRIEND_REQUEST, eEVENT, eSHOP_BUY_FREE, eSPECIAL_SHOP_RELOAD, eSUPPORT, ePOST, eLEADER_UPGRADE,
    }

    /// <summary>How long the panel slides, and between which places.</summary>
    public const float ANI_TIME = 0.35f, OPEN_POS = 0, CLOSE_POS = -470;

    const string OpenOption = "open_guide_achieve";

    // The guide's eyes.
    const float Awake = 5, Shut = 0.1f;

    // The speech: how it comes and goes, and how long it is read.
    const float Pop = 0.3f, Reading = 5, Small = 0.6f, Margin = 30;

    [FromLayout] public SceneObject dialog;
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Label labelTitle, labelReward, labelGuideAchieve, labelGuideAchieveStep;
    [FromLayout] public Picture bgSpeech, bgEye, iconNew;
    [FromLayout] public Typewriter writer;
    [FromLayout] public BtnGuideAchieve btnGuideAchieve;
    Routine? typeWriteHandle, openAniHandle;
    bool isOverShown;

    static UserInfo User => UserInfo.Instance;

    static bool IsOver => User.guideAchieveStep > GuideAchieveManager.MAX_STEP;

    Pose transDialog => dialog.Pose;

    public GuideAchieveInfo? achieveInfo { get; private set; }

    /// <summary>The panel is out.</summary>
    public bool bOpen { get; private set; }

    /// <summary>What the guide speaks of now.</summary>
    public eTYPE type { get; private set; }

    /// <summary>What waits for the player, each thing once.</summary>
    public List<eTYPE> ListGuide { get; } = [];

    protected override void Enabled()
    {
        base.Enabled();
        GuideAchieveManager.Instance.StepReached += LoadGuideAchievement;
        Run(Blink());
        LoadGuideAchievement();
        StartTypeWrite();
    }

    protected override void Disabled()
    {
        base.Disabled();
        GuideAchieveManager.Instance.StepReached -= LoadGuideAchievement;
    }

    /// <summary>The step may be taken or reached. After the last one the panel is the player's to open and close.</summary>
    protected override void Hear(News news)
    {
        if (!isOverShown)
            LoadGuideAchievement();
    }

    Steps Blink()
    {
        while (true)
        {
            bgEye.Object.Active = false;
            yield return Wait.Game(Awake);
            bgEye.Object.Active = true;
            yield return Wait.Game(Shut);
        }
    }

    /// <summary>Something waits, or not any more.</summary>
    public void AddGuide(eTYPE eType, bool isWaiting = true)
    {
        ListGuide.Remove(eType);
        if (isWaiting)
            ListGuide.Add(eType);
    }

    // ---- the panel with the next step

    public void LoadGuideAchievement()
    {
        bOpen = OptionManager.Instance.GetIntPrefs(OpenOption, 1, true) == 1;
        achieveInfo = GuideAchieveManager.Instance.GetCurrentStep(Math.Min(User.guideAchieveStep, GuideAchieveManager.MAX_STEP));
        isOverShown = IsOver;
        labelGuideAchieve.Text = IsOver ? "" : TextManager.Instance.GetClientText("CODE_860");
        labelGuideAchieveStep.Text = IsOver ? "" : Markup.Literal($"[{User.guideAchieveStep}/{GuideAchieveManager.MAX_STEP}]");
        InitPos();
        LoadNewIcon();
        btnGuideAchieve.Load(achieveInfo);
        labelTitle.Text = achieveInfo?.GetText() ?? "";
        uiItemIcon.SetIcon(achieveInfo?.rewardType ?? 0, 0);
        labelReward.Text = achieveInfo is null ? "" : TextManager.Instance.GetClientText("CODE_650", new RewardBox(achieveInfo.rewardType, achieveInfo.rewardVal).Text);
        if (IsOver && bOpen)
            StartOpenAni();
    }

    public void InitPos()
    {
        transDialog.StopMoves();
        transDialog.X = bOpen ? OPEN_POS : CLOSE_POS;
    }

    /// <summary>A reward waits on the panel that is not seen.</summary>
    public void LoadNewIcon() => iconNew.Object.Active = !bOpen && !IsOver && achieveInfo?.GetState() == eCOMPLETE_ABLE;

    /// <summary>Slides the panel out, or back.</summary>
    public void StartOpenAni()
    {
        if (openAniHandle is { IsOver: false })
            return;
        InitPos();
        bOpen = !bOpen;
        OptionManager.Instance.Save(OpenOption, bOpen ? 1 : 0, true);
        openAniHandle = Run(Slide());
        LoadNewIcon();
    }

    Steps Slide()
    {
        yield return Wait.Frame;
        transDialog.MoveXTo(bOpen ? OPEN_POS : CLOSE_POS, ANI_TIME, bOpen ? Curve.CubicOut : Curve.CubicIn);
        yield return Wait.Game(ANI_TIME);
    }

    // ---- what the guide says

    /// <summary>Begins to speak, of something else each time.</summary>
    public void StartTypeWrite()
    {
        type = !IsOver ? eGUIDE : ListGuide.Count > 0 ? ListGuide[World.Whim.Int(0, ListGuide.Count - 1)] : eTYPE.eNONE;
        bgSpeech.Object.Active = writer.Object.Active = false;
        typeWriteHandle?.Stop();
        typeWriteHandle = Run(Speak());
    }

    string Speech() => type != eGUIDE
        ? TextManager.Instance.GetClientText($"MAIN_GUIDE_SPEECH_{type:D}")
        : TextManager.Instance.GetClientText(achieveInfo?.GetState() == eCOMPLETE_ABLE ? "MAIN_GUIDE_SPEECH_1_2" : "MAIN_GUIDE_SPEECH_1_1");

    Steps Speak()
    {
        while (true)
        {
            yield return Wait.Game(World.Whim.Float(5, 7));
            Label label = writer.Get<Label>()!;
            label.Text = Speech();
            bgSpeech.Width = label.TextWidth + (int)Margin;
            bgSpeech.Object.Active = true;
            bgSpeech.Alpha = 0;
            bgSpeech.Pose.Scale = new Vector3(Small, Small, 1);
            bgSpeech.FadeTo(1, Pop);
            bgSpeech.Pose.ScaleTo(1, Pop, Curve.BackOut);
            yield return Wait.Game(Pop);
            writer.Object.Active = true;
            writer.Restart();
            yield return Wait.Game(Reading);
            bgSpeech.FadeTo(0, Pop);
            bgSpeech.Pose.ScaleTo(Small, Pop, Curve.BackIn);
            yield return Wait.Game(Pop);
            bgSpeech.Object.Active = writer.Object.Active = false;
            yield return Wait.Game(World.Whim.Float(5, 7));
            StartTypeWrite();
        }
    }

    /// <summary>To where the thing is of which the guide speaks.</summary>
    public void EndShortcut()
    {
        UIManager hub = UIManager.Instance;
        switch (type)
        {
            case eACHIEVEMENT: hub.ChangeMainMenuUI(eACHIEVE); break;
            case eTYPE.eDICTIONARY: hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eDICTIONARY); break;
            case eTYPE.eQUEST: hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eQUEST); break;
            case eFRIEND_REQUEST: new WebMassage.FRIEND(TabFriend.eTYPE.eACCEPT, true).Send(); break;
            case eEVENT: hub.OpenNeedEvent(); break;
            case eSHOP_BUY_FREE: hub.ChangeMainMenuUI(eSTORE, new StoreArgs(StoreTapButton.eTYPE.ePICK)); break;
            case eSPECIAL_SHOP_RELOAD: new WebMassage.SPECIAL_SHOP_LOAD(true).Send(); break;
            case eSUPPORT: hub.ChangeMainMenuUI(eAGIT, new HomeArgs(BtnAgitTab.eTYPE.eSUPPORT)); break;
            case ePOST: hub.OpenMailbox(); break;
            case eLEADER_UPGRADE: hub.ChangeMainMenuUI(eAGIT, new HomeArgs(BtnAgitTab.eTYPE.eMASTER_INFO)); break;
        }
    }

    [Sample]
    void Sample()
    {
        LoadGuideAchievement();
        StartTypeWrite();
    }
}

/// <summary>Leads to where the guide's step is done, and then takes what it brings.</summary>
public sealed class BtnGuideAchieve : Component
{
    [FromLayout] public Label labelText;
    [FromLayout] public Picture layoutClear;

    public GuideAchieveInfo? achieveInfo { get; private set; }

    public void Load(GuideAchieveInfo? achieveInfo)
    {
        this.achieveInfo = achieveInfo;
        GuideAchieveInfo.eSTATE state = achieveInfo?.GetState() ?? eCOMPLETE;
        labelText.Text = TextManager.Instance.GetClientText(state == GuideAchieveInfo.eSTATE.eNONE ? "CODE_479" : "CODE_480");
        Get<Picture>()!.Image = state == GuideAchieveInfo.eSTATE.eNONE ? "UI_Button_Orange" : "UI_Button_Yellow";
        this.SetLock(state == eCOMPLETE);
        layoutClear.Object.Active = state == eCOMPLETE;
        layoutClear.Grey = false;
    }

    protected override void Clicked()
    {
        if (achieveInfo is null)
            return;
        SoundManager.PlayUi("se_button");
        if (achieveInfo.GetState() == eCOMPLETE_ABLE)
            new WebMassage.GUIDE_ACHIEVE_RECEIVE().Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_626")).Send();
        else
            UIManager.Instance.GuideShortcut(achieveInfo);
    }
}
