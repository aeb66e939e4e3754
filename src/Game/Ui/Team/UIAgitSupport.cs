/*
 * Lists the player's errands and guides one of them from the choice of heroes to the request that
 * begins it. EditRow is the state that the page turns on: Load clears it and shows the plain list,
 * while Edit sets it and opens the hero list beside the rows. Touched heroes pass through AddChar
 * to the edited row, which holds the choice, and the start button is then drawn anew. Starting,
 * cancelling and collecting go out as packets, and news about errands brings the page back through
 * Load.
 */
using WebMassage;
using static Cairnwake.Game.AgitUISet;

namespace Cairnwake.Game;

/// <summary>The errands on which heroes are. One at a time is put together, with the heroes listed beside it.</summary>
public sealed class UIAgitSupport : AccountView
{
    public enum eSTATE { eNONE, eEDIT }

    const float ListX = 0, EditX = -429;

    [FromLayout] public UIAgitSupportRow[] uiSupportRow;
    [FromLayout] public SkeletonObject sObj;
    [FromLayout] public SceneObject layoutUI;
    [FromLayout] public ScrollArea scrollView;
    [FromLayout] public Label labelTitle, labelStart;
    [FromLayout] public Picture btnEditCanel, btnStart;

    /// <summary>The errand that is being put together, or none.</summary>
    public UIAgitSupportRow? EditRow { get; private set; }

    /// <summary>
    /// Derived from EditRow, so there is no second value to keep in step.
    /// </summary>
    public eSTATE state => EditRow == null ? eSTATE.eNONE : eSTATE.eEDIT;

    static TextManager Texts => TextManager.Instance;

    protected override void Created()
    {
        sObj.SetSortOrder(1);
        sObj.Init(ResourceManager.Load<FigureData>("Npc", UtilFunc.GetNPCResName("NPC_6")), false, true);
        sObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
    }

    protected override void Hear(News news)
    {
        // Load also ends an edit in progress, so a choice of heroes that has not been sent is
        // dropped when such news comes in.
        if (news.HasFlag(News.Errands))
            Load();
    }

    /// <summary>Shows all errands: first those that are done, then those that can begin.</summary>
    public void Load()
    {
        // Cleared before anything is drawn, so that BonusOf and IsOnEditedErrand no longer answer
        // for the former errand.
        EditRow = null;
        UserSupportInfo[] errands = [.. UserInfo.Instance.m_listSupportInfo.OrderByDescending(errand => errand.GetSortIndex()).ThenBy(errand => errand.SupportId)];
        uiSupportRow.Fill(errands, (row, errand) => row.Load(errand));
        // Comes after the rows are filled, because the title depends on whether any row is open.
        Arrange(false);
    }

    /// <summary>Lets the player choose who goes on an errand.</summary>
    public void Edit(UserSupportInfo userSupportInfo)
    {
        // Matches by Id. The other rows that hold an errand are loaded again, which takes a row
        // edited before out of its edit layout.
        foreach (UIAgitSupportRow row in uiSupportRow)
            if (row.userSupportInfo is { } errand && errand.Id == userSupportInfo.Id)
                (EditRow = row).Edit();
            else if (row.userSupportInfo is { } other)
                row.Load(other);
        // Makes the hero list active before it is loaded below. LoadStartBtn comes last and relies
        // on the EditRow set above.
        Arrange(true);
        UIAdvList heroes = Home.UIAdvList;
        heroes.LoadLayout(false, true);
        heroes.SetPopupType();
        heroes.InitSelect();
        heroes.LoadAdvList(true);
        LoadStartBtn();
    }

    /// <summary>
    /// Switches everything that differs between listing and editing in one place. The scroll
    /// position is reset only on the way back to the list, so the player keeps their place when an
    /// edit opens.
    /// </summary>
    void Arrange(bool isEdited)
    {
        layoutUI.Pose.X = isEdited ? EditX : ListX;
        Home.UIAdvList.Object.Active = btnEditCanel.Object.Active = btnStart.Object.Active = isEdited;
        sObj.Object.Active = !isEdited;
        labelTitle.Text = Texts.GetClientText(isEdited ? "CODE_1190" : Array.Exists(uiSupportRow, row => row.IsOpen) ? "CODE_1189" : "ERRANDS_ARE_CLOSED");
        if (!isEdited)
            scrollView.Reset();
    }

    /// <summary>
    /// The button has two roles, and its look must match what Start will do: with all places filled
    /// it begins the errand, otherwise it fills the empty ones. Call this after each change to the
    /// chosen heroes.
    /// </summary>
    void LoadStartBtn()
    {
        if (EditRow == null)
            return;
        btnStart.Image = EditRow.IsStartAble() ? "UI_Button_Yellow" : "UI_Button_Green";
        labelStart.Text = Texts.GetClientText(EditRow.IsStartAble() ? "CODE_1179" : "CODE_1256");
        Home.UIAdvList.SelectSupportAdv();
    }

    // ---- who goes

    /// <summary>How well a hero fits the errand that is being put together.</summary>
    public int BonusOf(AdvInfo hero) => EditRow != null && EditRow.SupportInfo is { } errand ? hero.GetSupportBonus(errand) : 0;

    public bool IsOnEditedErrand(AdvInfo hero) => EditRow != null && EditRow.Heroes.Contains(hero);

    /// <summary>A hero was touched: joins the errand, or leaves it again.</summary>
    public void AddChar(AdvInfo hero)
    {
        // A hero who is away on an errand already can't be chosen.
        if (EditRow == null || UserInfo.Instance.IsAdvSupporting(hero.id))
            return;
        EditRow.AddChar(hero);
        LoadStartBtn();
    }

    /// <summary>Fills the empty places with those who fit best, and says so if there are too few.</summary>
    public void AutoSetting()
    {
        if (EditRow == null)
            return;
        // Ranks the listed heroes who aren't chosen yet, before the first of them joins. Those the
        // player picked by hand keep their places. A hero whom AddChar turns down takes no place,
        // so the next best gets it; once the row is full, the rest are passed over.
        foreach (AdvInfo hero in Home.UIAdvList.Listed.Where(hero => !IsOnEditedErrand(hero)).OrderByDescending(BonusOf).ToArray())
            if (!EditRow.IsStartAble())
                AddChar(hero);
        // Still not full means that the list had too few heroes who could go.
        if (!EditRow.IsStartAble())
            DialogManager.Notice(Texts.GetClientText("CODE_1182"));
    }

    // ---- buttons

    void Cancel()
    {
        SoundManager.PlayUi("se_button");
        Load();
    }

    void Start()
    {
        SoundManager.PlayUi("se_button");
        if (EditRow == null)
            return;
        if (EditRow.IsStartAble())
            StartSupport();
        else
            AutoSetting();
    }

    public void StartSupport()
    {
        if (EditRow == null || EditRow.userSupportInfo is not { } errand)
            return;
        // Sends a new UserSupportInfo with the chosen heroes and leaves the row's own untouched.
        // SupportId goes along because the player may have changed the level on the row.
        if (EditRow.IsStartAble())
            new ENTER_SUPPORT(new UserSupportInfo { Id = errand.Id, SupportId = errand.SupportId, AdvInvenId = [.. EditRow.Heroes.Select(hero => hero.id)] })
                .Then(this, _ => TellWhere(errand.Id)).Send();
        else
            DialogManager.Notice(Texts.GetClientText("CODE_1182"));
    }

    /// <summary>
    /// Runs after the answer and looks the errand up again by its id, so the minutes come from what
    /// UserInfo holds by then. If the errand or its floor isn't found, no popup appears.
    /// </summary>
    static void TellWhere(int errandId)
    {
        if (UserInfo.Instance.GetUserSupportInfo(errandId) is { } errand && WorldMapManager.Instance.GetFloor(errand.SupportId) is { } floor)
            UIManager.Instance.ShowLevelUpPopup(Texts.GetClientText("CODE_1178"), Texts.GetClientText("CODE_1186", floor.GetFloorName()),
                Texts.GetClientText("CODE_1187", errand.EditCompleteMinutes()));
    }

    /// <summary>
    /// The packet is handed over as a function, so it is built only when the dialog calls for it.
    /// </summary>
    public void StopSupport(UserSupportInfo userSupportInfo) =>
        DialogManager.Ask(Texts.GetClientText("CODE_1184"), UIDialogBtn.eBTN_TYPE.eSUPPORT_CANCEL, () => new CANCEL_SUPPORT(userSupportInfo));

    public void ClearSupport(UserSupportInfo userSupportInfo) =>
        new CLEAR_SUPPORT(userSupportInfo).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_1185")).Send();

    [Sample]
    void Sample() => Load();
}
