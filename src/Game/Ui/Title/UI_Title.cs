namespace Cairnwake.Game;

/// <summary>
/// The title screen: shows how the start goes on, then waits for a touch anywhere and signs the player in. On the Korean
/// server it first asks for the terms of use.
/// </summary>
public sealed class UI_Title : Component
{
    [FromLayout] internal Picture BG, bgNoti;
    [FromLayout] internal Label CurrentStatus, Percent, labelClientVersion, labelCopy, labelLogin1, labelLogin2, labelNotiTitle, labelNotiText;
    [FromLayout] internal Bar slider;
    [FromLayout] internal SceneObject layoutLogin, layoutTOU;
    [FromLayout] internal BtnLogin btnLogin;
    [FromLayout] internal BtnTOU btnTOU1, btnTOU2, btnTOU3, btnTOUOK, btnTOUAllOK;
    [FromLayout] internal PopupServer popupServer;
    [FromLayout] internal BtnChangeAccount btnChangeAccount;

    Routine? handleNoti;

    public SkeletonObject skelObj { get; private set; } = null!;

    public bool IsTOUAgree { get; set; }

    protected override void Created()
    {
        TextManager texts = TextManager.Instance;
        SceneObject figure = new("SkeletonObject", Object) { Layer = (int)eOBJECT_LAYER.eUI_CAM };
        figure.Pose.Position = new Vector3(0, -340, 0);
        skelObj = figure.Add<SkeletonObject>();
        skelObj.Init(ResourceManager.LoadInternalObject<FigureData>("title_enter1"), false, true);
        skelObj.SetSortOrder(11);
        labelCopy.Text = texts.GetClientInternalText("CODE_23");
        labelLogin1.Text = texts.GetClientInternalText("CODE_41");
        labelLogin2.Text = texts.GetClientInternalText("CODE_42");
        layoutTOU.Active = false;
        layoutLogin.Active = false;
        InitNoti();
    }

    protected override void Enabled() => Run(BackKey());

    public void Init()
    {
        slider.Object.Active = false;
        Percent.Text = CurrentStatus.Text = "";
        IsTOUAgree = OptionManager.Instance.GetBoolPrefs("isTOUAgree", false, false);
        CloseLoginPanel();
        popupServer.Object.Active = false;
        btnChangeAccount.Object.Active = false;
    }

    public void SetStatus(string status) => CurrentStatus.Text = status;

    public void SetPercent(int percent)
    {
        Percent.Text = percent + "%";
        slider.Value = percent * 0.01f;
    }

    public void ShowLoginPanel()
    {
        if (Services.Current.IsLocal)
        {
            TextManager texts = TextManager.Instance;
            DialogManager.Ask(UtilFunc.Fill(texts.GetClientInternalText("TITLE_LOCAL"), Services.Current.Home), UIDialogBtn.eBTN_TYPE.eGUEST_LOGIN, texts.GetClientInternalText("TITLE_BEGIN"));
            return;
        }
        btnLogin.bg.Image = "sign_google";
        layoutLogin.Active = true;
    }

    public void CloseLoginPanel() => layoutLogin.Active = false;

    /// <summary>Everything is ready for the player.</summary>
    public void LoadPopupServer()
    {
        popupServer.Object.Active = true;
        popupServer.Load();
        btnChangeAccount.Object.Active = !Services.Current.IsLocal; // or there is no other
    }

    /// <summary>Ends once the player has agreed to the terms, now or earlier.</summary>
    public Steps OpenTOU()
    {
        if (!IsTOUAgree)
        {
            layoutTOU.Active = true;
            InitNoti();
            foreach (BtnTOU box in (BtnTOU[])[btnTOU1, btnTOU2, btnTOU3])
                box.SetCheck(false);
            btnTOU3.SetGrayScale(true);
            btnTOUOK.SetLock(true);
        }
        do
            yield return Wait.Frame;
        while (!IsTOUAgree);
    }

    /// <summary>A strip that comes up below, stays two seconds and goes.</summary>
    public void StartNotiText(string title, string text)
    {
        InitNoti();
        bgNoti.Object.Active = true;
        labelNotiTitle.Text = title;
        labelNotiText.Text = text;
        handleNoti = World.Routines.Run(Show(), Object);

        Steps Show()
        {
            bgNoti.FadeTo(1, 0.3f);
            bgNoti.Pose.MoveYTo(-200, 0.3f, Curve.SineInOut);
            yield return Wait.Game(2);
            bgNoti.FadeTo(0, 0.3f);
            bgNoti.Pose.MoveYTo(-150, 0.3f, Curve.SineInOut);
            yield return Wait.Game(0.4f);
        }
    }

    public void InitNoti()
    {
        handleNoti?.Stop();
        bgNoti.Pose.StopMoves();
        bgNoti.Object.Active = false;
        bgNoti.Alpha = 0;
        bgNoti.Pose.Position = new Vector3(0, -250, 0);
    }

    [Sample]
    void Sample()
    {
        Init();
        LoadPopupServer();
        SetStatus(TextManager.Instance.GetClientInternalText("TITLE_TOUCH"));
    }

    /// <summary>Closes a dialog or the list of servers, or asks whether to skip the story or to quit the game.</summary>
    Steps BackKey()
    {
        TextManager texts = TextManager.Instance;
        while (true)
        {
            yield return Wait.Frame;
            if (!World.Touches.WasReleased(Key.Back) || UIManager.Instance.IsWaitActive())
                continue;
            if (DialogManager.Instance.BackKey())
                continue;
            if (UIManager.Instance.IsSynopsisActive())
            {
                UI_Synopsis.AskToSkip();
                continue;
            }
            if (UIManager.Instance.CloseTopmost())
                continue;
            DialogManager.Ask(texts.GetClientInternalText("CODE_11"), UIDialogBtn.eBTN_TYPE.eEXIT, texts.GetClientInternalText("CODE_40"));
        }
    }
}

/// <summary>The whole title screen as one button: the first touch after the start signs the player in.</summary>
public sealed class BtnTitleMenu : Component
{
    protected override void Clicked()
    {
        if (TQSceneManager.Instance.CurrentScene is not SceneTitle { bTouchable: true } title || UIManager.Instance.IsSynopsisActive())
            return;
        title.bTouchable = false;
        HierarchyManager.Instance.GetPanelHierarchy(GlobalVariable.UI2000).Pose.Position = new Vector3(0, 0, 1100);
        LoginManager.Instance.LoginKV();
    }
}

/// <summary>A way to sign in, by the account of another service or as a guest.</summary>
public sealed class BtnLogin : Component
{
    const int Platform = 0, Social = 1, Guest = 2;

    [FromLayout] internal Picture bg;

    public int type;

    protected override void Clicked()
    {
        if (TQSceneManager.Instance.CurrentScene is not SceneTitle)
            return;
        SoundManager.PlayUi("se_button");
        switch (type)
        {
            case Platform: LoginManager.Instance.Login(LoginManager.eLOGIN_TYPE.eGOOGLE, true); break;
            case Social: LoginManager.Instance.Login(LoginManager.eLOGIN_TYPE.eSOCIAL, true); break;
            case Guest: DialogManager.Ask(TextManager.Instance.GetClientText("CODE_645"), UIDialogBtn.eBTN_TYPE.eGUEST_LOGIN); break;
        }
    }
}

/// <summary>Signs out, after a question, so that another account can sign in.</summary>
public sealed class BtnChangeAccount : Component
{
    [FromLayout] internal Label labelText;
    [FromLayout] internal Picture icon;

    protected override void Created()
    {
        labelText.Text = TextManager.Instance.GetClientInternalText("CODE_49");
        UtilFunc.CenterText(3, icon, labelText);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        BtnOptionMenu.AskToLogOut();
    }
}
