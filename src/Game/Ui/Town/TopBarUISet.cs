using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// The strip at the top of the town's menus: who the player is, the money, and how much stamina there is. A menu puts its
/// title in the player's place, with the way back and its page of help; the money stays.
/// </summary>
[Screen("ui_top_bar")]
public sealed partial class TopBarUISet : AccountView
{
    /// <summary>What can be shown beside the money, in the order in which it is offered.</summary>
    static readonly ePAY_TYPE[] eMAT_VIEW_TYPE = [ePAY_TYPE.eSEED, ePAY_TYPE.eFRIEND_TOKEN, ePAY_TYPE.eARENA_TOKEN, ePAY_TYPE.eDARK_TOKEN, ePAY_TYPE.eMILEAGE];

    // The drawer with the other materials: how long it takes to open, and where it is then and before.
    const float ANI_TIME = 0.4f, PANEL_MAT_START_Y = 210, PANEL_MAT_END_Y = -25;

    // The number of a counter that can be filled up leaves room for the button.
    const float CountX = 83, CountAloneX = 99;

    const float Tick = 0.3f;

    [FromLayout] Widget layoutMaster, layoutReturn;
    [FromLayout] Label labelReturn, labelReturn2;
    [FromLayout] public UI_MainMenu_Button btnReturn;
    [FromLayout] UIUserBorderBox currentBorder;
    [FromLayout] public BtnHelp BtnHelp_;
    [FromLayout] Label labelGold, labelCash, labelName, labelLvl, labelExp;
    [FromLayout] Bar sliderExp;
    [FromLayout] Picture iconStamina, iconMat;
    [FromLayout] Label labelStamina, labelStaminaTime, labelMatCnt;
    [FromLayout] SceneObject btnStaminaCharge, layoutStaminaTime, btnStamina, btnGold, btnCash;
    [FromLayout] Pose panelMoneySelect;
    [FromLayout] BtnTopbarMat[] btnMat;

    ePAY_TYPE staminaType = ePAY_TYPE.eSTAMINA;
    ePAY_TYPE loadMatType = ePAY_TYPE.eNONE;
    Routine? StaminaHandle, closing;

    public bool IsOpenMat { get; private set; }

    /// <summary>Without the town there is nobody who could charge anything, and nothing is counted.</summary>
    bool IsInTown => IsShown && UIManager.Instance.MainMenuUI is var town && town != null && town.Object.Active;

    protected override void Created()
    {
        if (TQSceneManager.Instance.CurrentScene is not SceneDungeon && UIManager.Instance.MainMenuUI.Alive() is { } town)
            Object.Parent = town.Object;
        Pose.Position = default;
        layoutStaminaTime.Active = false;
        InitTitle();
        SetSafetyArea();
        CloseMatPanel();
    }

    protected override void Enabled()
    {
        base.Enabled();
        LoadPlayer(); // nothing was heard meanwhile
    }

    protected override void Disabled()
    {
        base.Disabled();
        StopStamina();
    }

    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Money))
            Load(false);
    }

    /// <summary>Brings all up to date, with the material that the player chose or still with the one that is shown.</summary>
    public void Load(bool IsInitMat)
    {
        panelEventSelect.Object.Active = false;
        if (IsInitMat)
            loadMatType = ePAY_TYPE.eNONE;
        LoadPlayer();
        UIManager hub = UIManager.Instance;
        LoadStamina(TQSceneManager.Instance.CurrentScene is SceneDungeon ? ePAY_TYPE.eSTAMINA : CounterOf(hub.MainMenuState, hub.AgitUI.type));
        LoadTimeEvent();
    }

    void LoadPlayer()
    {
        UserInfo user = UserInfo.Instance;
        labelGold.Text = UtilFunc.CommaNumberString(user.gold);
        labelCash.Text = UtilFunc.CommaNumberString(user.cash);
        LoadMat(loadMatType);
        labelName.Text = $"[{ColorPalette.UIBaseColor_16}]{Markup.Literal(user.name)}";
        currentBorder.Load(user.FaceId, user.BorderId, false, 0);
        LoadLevel(user);
    }

    void LoadLevel(UserInfo user)
    {
        LevelInfo? level = UserLevelUpManager.Instance.GetLevelInfoLvl(user.Level);
        labelLvl.Text = UtilFunc.LevelText(user.Level);
        labelExp.Text = user.GetStrExpPer();
        sliderExp.Value = level is not null && level.Lvl < UserLevelUpManager.Instance.MaxLvl ? level.GetExpPercent(user.Exp, 1) : 1;
    }

    /// <summary>What a menu is entered with is what the bar counts.</summary>
    internal static ePAY_TYPE CounterOf(UIManager.eMAINMENU_STATE screen, BattleModeBase.eMODE team)
    {
        bool isForTeam = screen is eBATTLE_SETTING or eARENA_DEFENSE_SETTING or eADV_INFO;
        if (screen == eHARDSHIP_TOWER)
            return ePAY_TYPE.eHT_KEY;
        if (screen == eARENA || team == BattleModeBase.eMODE.eFRIENDSHIP_MATCH && (isForTeam || screen is eFRIEND or eVIEW_USER_INFO))
            return ePAY_TYPE.eARENA_KEY;
        if (isForTeam && team == BattleModeBase.eMODE.eHARD_SHIP_TOWER)
            return ePAY_TYPE.eHT_KEY;
        return isForTeam && team == BattleModeBase.eMODE.eARENA ? ePAY_TYPE.eARENA_KEY : ePAY_TYPE.eSTAMINA;
    }

    public void LoadStamina(ePAY_TYPE matId)
    {
        staminaType = matId;
        iconStamina.Image = UtilFunc.GetPayResName(matId);
        if (matId is ePAY_TYPE.eSTAMINA or ePAY_TYPE.eHT_KEY or ePAY_TYPE.eARENA_KEY)
        {
            bool isStamina = matId == ePAY_TYPE.eSTAMINA;
            ShowCount();
            labelStamina.Pose.Position = new Vector3(isStamina ? CountX : CountAloneX, 0, 0);
            btnStaminaCharge.Active = isStamina;
        }
        StartStamina();
    }

    (int Count, int Max) Counted() => staminaType switch
    {
        ePAY_TYPE.eARENA_KEY => (UserInfo.Instance.ArenaKey, UserInfo.ARENA_KEY_MAX_COUNT),
        ePAY_TYPE.eHT_KEY => (UserInfo.Instance.HTKey, UserInfo.HT_KEY_MAX_COUNT),
        _ => (UserInfo.Instance.Stamina, UserInfo.Instance.GetMaxStamina()),
    };

    void ShowCount()
    {
        (int count, int max) = Counted();
        labelStamina.Text = $"{count}/{max}";
    }

    /// <summary>Counts up what comes back with time, until there is enough of it or the bar is hidden.</summary>
    public void StartStamina()
    {
        StaminaHandle?.Stop();
        if (IsInTown)
            StaminaHandle = Run(StartStamina_C());
    }

    public void StopStamina()
    {
        StaminaHandle?.Stop();
        layoutStaminaTime.Active = false;
    }

    Steps StartStamina_C()
    {
        layoutStaminaTime.Active = staminaType is ePAY_TYPE.eSTAMINA or ePAY_TYPE.eARENA_KEY;
        while (layoutStaminaTime.Active && Counted() is var (count, max) && count < max)
        {
            TimeSpan rest = CatchUp(max);
            if (Counted().Count == max)
                yield return Wait.Game(Tick); // the clock is seen to run out
            else
                DrawStaminaTime(rest);
            ShowCount();
            yield return Wait.Game(Tick);
        }
        layoutStaminaTime.Active = false;
    }

    /// <summary>Takes over what has come back by now, and tells how long the next one takes. The next answer of the server knows better.</summary>
    TimeSpan CatchUp(int max)
    {
        UserInfo user = UserInfo.Instance;
        bool isKey = staminaType == ePAY_TYPE.eARENA_KEY;
        int minutes = isKey ? UserInfo.ARENA_KEY_REGEN_MIN : UserInfo.KEY_REGEN_MIN;
        ref int count = ref isKey ? ref user.ArenaKey : ref user.Stamina;
        ref DateTime since = ref isKey ? ref user.ArenaKeyTime : ref user.StaminaTime;
        DateTime now = TimeManager.Instance.GetServerTime();
        (count, since) = Regeneration.After(count, max, since, minutes, now);
        return since.AddMinutes(minutes) - now;
    }

    public void DrawStaminaTime(TimeSpan ts)
    {
        if (ts >= TimeSpan.Zero)
            labelStaminaTime.Text = Clock(ts);
    }

    /// <summary>Minutes and seconds, and the hours before them if there are any.</summary>
    internal static string Clock(TimeSpan ts) => ts.Hours < 1 ? $"{ts.Minutes:00}:{ts.Seconds:00}" : UtilFunc.TimeText2(ts);

    /// <summary>Shows one of the materials, or the one that the player chose for <see cref="ePAY_TYPE.eNONE"/>.</summary>
    public void LoadMat(ePAY_TYPE payType)
    {
        loadMatType = payType == ePAY_TYPE.eNONE ? (ePAY_TYPE)UserInfo.Instance.GetViewTopBarMatType() : payType;
        ShowMat(loadMatType, iconMat, labelMatCnt);
    }

    /// <summary>Goods of other kinds get their picture only.</summary>
    internal static void ShowMat(ePAY_TYPE payType, Picture icon, Label count)
    {
        icon.Image = UtilFunc.GetPayResName(payType);
        if (eMAT_VIEW_TYPE.Contains(payType))
            count.Text = UtilFunc.CommaNumberString(UtilFunc.Balance(payType) ?? 0);
    }

    /// <summary>Opens the drawer with the other materials, or closes it.</summary>
    public void LoadSelectMatPanel()
    {
        bool wasOpen = IsOpenMat;
        CloseMatPanel();
        if (wasOpen)
            return;
        foreach ((BtnTopbarMat button, ePAY_TYPE type) in btnMat.Zip(eMAT_VIEW_TYPE.Where(type => type != loadMatType)))
            button.Load(type);
        panelMoneySelect.MoveYTo(PANEL_MAT_END_Y, ANI_TIME, Curve.CubicOut);
        closing = Run(CloseWithFocus(ANI_TIME, panelMoneySelect.Object, CloseMatPanel));
        IsOpenMat = true;
    }

    public void CloseMatPanel()
    {
        closing?.Stop();
        panelMoneySelect.StopMoves();
        panelMoneySelect.Position = new Vector3(0, PANEL_MAT_START_Y, 0);
        IsOpenMat = false;
    }

    /// <summary>Closes a popup when something is touched that neither opened it nor lies in it.</summary>
    Steps CloseWithFocus(float after, SceneObject popup, Action close)
    {
        using IDisposable open = UIManager.Instance.HoldList(close);
        Aside aside = new(popup);
        yield return Wait.Game(after);
        while (popup.Active && !aside.IsTouched)
            yield return Wait.Frame;
        close();
    }

    [Sample]
    internal void Sample()
    {
        UserInfo user = UserInfo.Instance;
        (user.name, user.Level, user.Stamina, user.gold, user.cash, user.seed) = ("Rowan", 24, 46, 12480, 365, 1300);
        user.Exp = UserLevelUpManager.Instance.GetLevelInfoLvl(user.Level) is { } level ? (level.NeedExp + level.MaxExp) / 2 : 0;
        user.DicBuffInfo[(int)UserBuffInfo.eBUFF_TYPE.eADV_EXP] = new UserBuffInfo { EndDate = TimeManager.Instance.GetServerTime().AddHours(3) };
        Load(true);
        OffReturnBtn();
    }
}

/// <summary>One of the buttons of the bar: to the store, or to what it unfolds.</summary>
public sealed class BtnTopBarMenu : Component
{
    public enum eBTN_TYPE { eGOLD_CHARGE = 1, eCASH_CHARGE, eSTAMINA_CHARGE, eMAT_VIEW, eTIME_EVENT_VIEW }

    public eBTN_TYPE btnType;

    protected override void Created()
    {
        if (btnType <= eBTN_TYPE.eSTAMINA_CHARGE)
            Object.GetOrAdd<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        switch (btnType)
        {
            case eBTN_TYPE.eGOLD_CHARGE: hub.PayCharge(ePAY_TYPE.eGOLD); break;
            case eBTN_TYPE.eCASH_CHARGE: hub.PayCharge(ePAY_TYPE.eCASH_STONE); break;
            case eBTN_TYPE.eSTAMINA_CHARGE: hub.PayCharge(ePAY_TYPE.eSTAMINA); break;
            case eBTN_TYPE.eMAT_VIEW: hub.TopbarUI.LoadSelectMatPanel(); break;
            case eBTN_TYPE.eTIME_EVENT_VIEW: hub.TopbarUI.LoadTimeEventPanel(); break;
        }
    }
}

/// <summary>A material to choose for the bar.</summary>
public sealed class BtnTopbarMat : Component
{
    [FromLayout] Picture icon;
    [FromLayout] Label labelKind, labelCnt;

    public ePAY_TYPE type { get; private set; }

    public void Load(ePAY_TYPE ePayType)
    {
        type = ePayType;
        labelKind.Text = ItemManager.Instance.GetItemInfo((int)type)?.Name ?? "";
        TopBarUISet.ShowMat(type, icon, labelCnt);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UserInfo.Instance.SetViewTopBarMatId((int)type);
        TopBarUISet bar = UIManager.Instance.TopbarUI;
        bar.LoadMat(ePAY_TYPE.eNONE);
        bar.CloseMatPanel();
    }
}

/// <summary>A sign that comes when the next gift of stamina can be had, and the time until then in its place.</summary>
public sealed class BtnKeyPush : Component
{
    [FromLayout] SceneObject layoutKeyTime, iconKey;
    [FromLayout] Label labelKeyTime;
    Routine? counting;

    public bool IsRecevie { get; private set; }

    protected override void Enabled() => StartPushTime();

    public void StartPushTime()
    {
        counting?.Stop();
        Show(false);
        counting = Run(Count());
    }

    Steps Count()
    {
        while (UserInfo.Instance.StaminaPushDate - TimeManager.Instance.GetServerTime() is { Ticks: > 0 } rest)
        {
            labelKeyTime.Text = TopBarUISet.Clock(rest);
            yield return Wait.Game(0.5f);
        }
        labelKeyTime.Text = "";
        Show(true);
    }

    void Show(bool isReady) => (IsRecevie, layoutKeyTime.Active, iconKey.Active) = (isReady, !isReady, isReady);
}
