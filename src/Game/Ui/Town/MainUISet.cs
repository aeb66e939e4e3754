using static Cairnwake.Game.UserInfo.eTUTORIAL_FLAG;

namespace Cairnwake.Game;

/// <summary>
/// The buttons over the town, with marks where something waits. Whenever they are brought up to date, the guide also begins
/// the lesson that is due.
/// </summary>
[Screen("ui_main", ScreenPlace.Town)]
[Menu(UIManager.eMAINMENU_STATE.eLOBBY, "", Music = "bgm_main")]
public sealed class MainUISet : AccountView, IMenu
{
    /// <summary>The lessons in their order, each with the stage that has to be won before it, if any.</summary>
    static readonly (UserInfo.eTUTORIAL_FLAG Flag, int Stage, Action<MainMenuTutorial> Start)[] Lessons =
    [
        (eFIRST_EMPL, 0, guide => guide.StartStep5()),
        (eTEAM_SETTING, 0, guide => guide.StartStep1()),
        (eEQUIP_ITEM, 10101, guide => guide.StartStep3()),
        (eEQUIP_UPGRADE, 10103, guide => guide.StartStep9()),
        (eQUEST, OpeningStage.Quests, guide => guide.StartStep10()),
        (eENTER_WD, OpeningStage.WeekDungeons, guide => guide.StartStep19()),
        (eSPECIAL_STORE, OpeningStage.SpecialStore, guide => guide.StartStep11()),
        (eENTER_HT, OpeningStage.Tower, guide => guide.StartStep20()),
        (eENTER_DD, OpeningStage.Descents, guide => guide.StartStep21()),
    ];

    /// <summary>Floors whose last stage opens something new.</summary>
    static readonly (UserInfo.eTUTORIAL_FLAG Flag, int Stage, int Floor)[] FloorLessons = [(eSUPPORT, OpeningStage.Errands, 101), (eENTER_ARENA, OpeningStage.Arena, 201)];

    // Where the buttons of the games service stand in their column, below the offer or in its place.
    const float BelowOffer = -145, InPlaceOfOffer = -60;

    [FromLayout] Pose transLeftBtn, transBottomBtn;
    [FromLayout] SceneObject iconEventNew, iconPackageNew, iconQuestComplete, iconCollectNew, iconQuestLock;
    [FromLayout] Picture iconGPGS, bgGPGS;
    [FromLayout] SceneObject layoutGPGS;
    [FromLayout] UI_MainMenu_Button btnGPGSAchievement, btnGPGSLeaderboard, btnAdvPackage;

    [FromLayout] public SceneObject iconAchieveComplete, iconFriendRequestNew;
    [FromLayout] public Picture btnQuest;
    [FromLayout] public UIGuideAchieve uiGuideAchieve;

    static UserInfo User => UserInfo.Instance;

    protected override void Created()
    {
        iconGPGS.Object.Active = !Services.Current.IsLocal;
        iconGPGS.Image = "LpWAnP1";
        SetSafetyArea();
        Object.Active = false;
    }

    protected override void Enabled()
    {
        base.Enabled();
        Run(Watch());
    }

    protected override void Hear(News news) => ShowMarks();

    void MarkFriends() => iconFriendRequestNew.Active = User.IsFriendRequest || User.IsFriendUpdateAble;

    /// <summary>The window may change its width at any time. During a lesson there is no other guide, or two would point to two places.</summary>
    protected override void EachFrame()
    {
        SetSafetyArea();
        uiGuideAchieve.Object.Active = !UIManager.Instance.IsMainTutorialActive();
        MarkFriends(); // who may be heard of at any time
    }

    public void SetSafetyArea()
    {
        ScreenManager screen = ScreenManager.Instance;
        int edge = screen.UIWidth / 2 - screen.GetSafetyWidth();
        transLeftBtn.Position = new Vector3(-edge, transLeftBtn.Y, 0);
        transBottomBtn.Position = new Vector3(edge, transBottomBtn.Y, 0);
    }

    public void Init()
    {
        CloseGPGS();
        uiGuideAchieve.ListGuide.Clear();
    }

    public void Load()
    {
        UIManager hub = UIManager.Instance;
        hub.MainMenuTutorial.Object.Active = false;
        bool isLesson = StartLesson(hub.MainMenuTutorial);
        ShowMarks();
        if (!isLesson)
            hub.CheckFirstAttend();
    }

    /// <summary>Shows where something waits, of which the guide may speak then.</summary>
    void ShowMarks()
    {
        iconAchieveComplete.Active = User.IsAchieveCompletePossible();
        iconCollectNew.Active = User.IsCollectRewardAble();
        iconPackageNew.Active = UIManager.IsWelcomeWaiting;
        LoadQuestBtn();
        LoadAdvPackageBtn();
        MarkFriends();
        IconEventVisible();
        uiGuideAchieve.AddGuide(UIGuideAchieve.eTYPE.eACHIEVEMENT, iconAchieveComplete.Active);
        uiGuideAchieve.AddGuide(UIGuideAchieve.eTYPE.eDICTIONARY, iconCollectNew.Active);
        uiGuideAchieve.AddGuide(UIGuideAchieve.eTYPE.eQUEST, iconQuestComplete.Active);
        uiGuideAchieve.AddGuide(UIGuideAchieve.eTYPE.eFRIEND_REQUEST, User.IsFriendRequest);
    }

    /// <summary>
    /// Only the first lesson that is due begins; its end brings the town up to date again, and so the next one. The guide may
    /// pass over one that can't be given.
    /// </summary>
    static bool StartLesson(MainMenuTutorial guide)
    {
        foreach (var lesson in Lessons)
            if (IsDue(lesson.Flag, lesson.Stage))
            {
                lesson.Start(guide);
                if (guide.Object.Active)
                    return true;
            }
        if (User.FirstClearFloorId != 0)
        {
            guide.StartStep16(true);
            return true;
        }
        foreach (var lesson in FloorLessons)
            if (IsDue(lesson.Flag, lesson.Stage))
            {
                User.FirstClearFloorId = lesson.Floor;
                guide.StartStep16(false);
                return guide.Object.Active;
            }
        return false;
    }

    static bool IsDue(UserInfo.eTUTORIAL_FLAG flag, int stage) =>
        !User.IsTutorialClear(flag) && (stage == 0 || WorldMapManager.Instance.IsClearStage(stage));

    /// <summary>The lock on the quests was touched.</summary>
    void TellQuestLock()
    {
        SoundManager.PlayUi("se_button");
        UIManager.TellWhatOpens(OpeningStage.Quests);
    }

    void LoadQuestBtn()
    {
        bool isOpen = WorldMapManager.Instance.IsClearStage(OpeningStage.Quests);
        btnQuest.Grey = btnQuest.Object.Find("icon")!.Get<Picture>()!.Grey = !isOpen;
        btnQuest.Colour = isOpen ? Colour.White : new Colour(0.75f, 0.75f, 0.75f);
        btnQuest.Get<TouchBox>()!.On = isOpen;
        iconQuestLock.Active = !isOpen;
        iconQuestComplete.Active = isOpen && User.IsQuestCompletePossible();
    }

    /// <summary>Shows the first offer for a hero that is still to be had.</summary>
    public void LoadAdvPackageBtn()
    {
        User.ResetAdvPackageInfo();
        UserAdvPackageInfo? offer = User.GetAdvPackageInfo();
        btnAdvPackage.Object.Active = offer is not null;
        if (offer is not null)
            btnAdvPackage.LoadAdvPackage(offer);
        foreach (Pose games in (ReadOnlySpan<Pose>)[iconGPGS.Pose, layoutGPGS.Pose])
            games.Position = new Vector3(games.X, offer is null ? InPlaceOfOffer : BelowOffer, 0);
    }

    /// <summary>Marks the events' button while one of them has something for the player, and tells whether it is so.</summary>
    public bool IconEventVisible()
    {
        iconEventNew.Active = Enum.GetValues<TabEventType.eTYPE>().Any(UIEventDialog.IsWaiting);
        if (UIManager.Instance.IsEventDialogActive())
            UIManager.Instance.UIEvent.MarkTabs();
        uiGuideAchieve.AddGuide(UIGuideAchieve.eTYPE.eEVENT, iconEventNew.Active);
        return iconEventNew.Active;
    }

    /// <summary>Events become ready by themselves while the player looks at the town.</summary>
    Steps Watch()
    {
        while (true)
        {
            yield return Wait.Real(1);
            IconEventVisible();
        }
    }

    /// <summary>Opens the buttons of the platform's games service, or closes them.</summary>
    public void ShowGPGS()
    {
        if (layoutGPGS.Active)
        {
            CloseGPGS();
            return;
        }
        bgGPGS.Pose.StopMoves();
        bgGPGS.Pose.Scale = new Vector3(0, 1, 1);
        btnGPGSAchievement.Object.Active = btnGPGSLeaderboard.Object.Active = false;
        Run(ShowGPGS_C());
    }

    Steps ShowGPGS_C()
    {
        layoutGPGS.Active = true;
        bgGPGS.Pose.ScaleXTo(1, 0.3f, Curve.CubicOut);
        yield return Wait.Game(0.1f);
        btnGPGSAchievement.Object.Active = true;
        yield return Wait.Game(0.1f);
        btnGPGSLeaderboard.Object.Active = true;
    }

    public void CloseGPGS() => layoutGPGS.Active = false;

    [Sample]
    void Sample()
    {
        UIManager.Make<UIMainBackground>("MainMenuBG", "ui_main_bg").StartMainAni();
        Load();
        TopBarUISet bar = UIManager.Instance.TopbarUI;
        bar.Object.Active = true;
        bar.Sample();
    }

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Shown;

    public void Open(Visit visit)
    {
        ChattingManager.Instance.IsReconnect = true;
        ChattingManager.Instance.Load();
        Init();
        if (UIManager.IsNewDay)
        {
            UIManager.Instance.AskForDay();
            return;
        }
        Load();
    }
}
