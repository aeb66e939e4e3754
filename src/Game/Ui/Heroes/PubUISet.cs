using WebMassage;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>Who stands before the wall when the tavern opens.</summary>
public sealed record PubArgs(int HeroIndex) : MenuArgs;

/// <summary>
/// The tavern: whoever can be hired stands in a row, and the one who is chosen before the wall. Beside them a page tells of
/// the hero, of its friendship with the player, or of what it can wear.
/// </summary>
[Screen("ui_pub")]
[Menu(ePUB, "CODE_10", Help = UIHelpDialog.eTYPE.ePUB)]
public sealed class PubUISet : AccountView, IMenu
{
    // Whom the tavern shows first to a player without heroes.
    const int FirstHiredHero = 100016;

    const string Keeper = "marronnier";

    /// <summary>What a hero does when it is touched, begun by the first of these clips.</summary>
    static readonly string[][] Acts =
    [
        ["skill_buff1_1", "skill_buff2_1"],
        ["skill_attack1_1", "skill_attack2_1", "skill_attack3_1"],
        ["skill_magic1_1", "skill_magic2_1", "skill_magic3_1"],
    ];

    /// <summary>Who keeps the tavern.</summary>
    [FromLayout] public SkeletonObject skelIllust;

    [FromLayout] public RowList listPubFace;
    [FromLayout] public Label labelAdvName, labelClass;
    [FromLayout] public Picture iconClass;
    [FromLayout] public BtnPub btnEmpl, btnMeal, btnMealForAll, btnPreview, btnChangePiece, btnAppraisal;

    [FromLayout] public TabGroup tabs;
    [FromLayout] public ScrollArea svDesc;
    [FromLayout] public Label labelBonusTitle, labelBonusText;

    /// <summary>There is a reward for friendship to take.</summary>
    [FromLayout] public Picture iconUpdate;
    [FromLayout] public PubAdvInfo layoutCharInfo;
    [FromLayout] public PubIntimacy layoutIntimacy;
    [FromLayout] public PubIntimacyLvl layoutIntimacyLvl;
    [FromLayout] public PubSkin layoutSkin;

    /// <summary>What players say of the hero; it lies over the page.</summary>
    [FromLayout] public PubAppraisal layoutAppraisal;

    /// <summary>In the order in which they stand.</summary>
    readonly List<PubInfo> listed = [];
    UIAdvView? view;

    /// <summary>The hero who is shown.</summary>
    public CharInfo? charInfo { get; private set; }
    public TabPub.eTYPE tabType { get; private set; }

    /// <summary>The look in which a hero is shown who isn't the player's: its own, that after two rebirths (1), or a skin.</summary>
    public int loadSkinId { get; set; }

    /// <summary>The keeper has greeted the player.</summary>
    public bool IsAniEnd { get; private set; }

    int CharIndex => charInfo is null ? 0 : charInfo.HeroIndex;

    /// <summary>What the tables say of the hero who is shown, and how the player knows it.</summary>
    public PubInfo? pubInfo => PubManager.Instance.GetPubInfo(HeroId.Of(CharIndex));
    public UserPubInfo? userPubInfo => UserInfo.Instance.DicPubInfo.GetValueOrDefault(CharIndex);

    public UIAdvView UIAdvView
    {
        get
        {
            if (view.Alive() is { } there)
                return there;
            view = UIManager.Make<UIAdvView>("MainMenu", "ui_adv_view");
            view.Object.SetParent(Object, false);
            view.Pose.Position = new Vector3(-110, 112, 0);
            view.layoutUI.Active = false;
            view.PubBG.SetDepth(10);
            view.PubBG.Load("bg_pub", 285, 327);
            view.SetSortOrder(3);
            view.SetScale(1.4f); // hats have to fit below the frame
            return view;
        }
    }

    protected override void Created()
    {
        listPubFace.Fill = (row, index) => Fill(row.Get<UIPubFace>()!, listed[index]);
        skelIllust.Init(ResourceManager.Load<FigureData>("Npc", Keeper), true, false);
        skelIllust.SetSortOrder(1);
    }

    /// <summary>The keeper goes on after the screen was away.</summary>
    protected override void Enabled()
    {
        base.Enabled();
        if (skelIllust.Object.Active && skelIllust.CurrentAniName != GlobalVariable.STR_ANI_IDLE1)
            skelIllust.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
    }

    /// <summary>Whoever was hired moves to the front, and hero and player who have come closer are celebrated first.</summary>
    protected override void Hear(News news)
    {
        if ((news & (News.Bag | News.Heroes)) == 0 || charInfo is null)
            return;
        bool isHired = userPubInfo?.advInfo is not null && !btnMeal.Object.Active;
        if (isHired)
            LoadList();
        if (!isHired && layoutIntimacyLvl.IsCloser(userPubInfo))
            StartIntimacyAni();
        else
            LoadAdvInfo(charInfo, isHired, true);
    }

    // ---- opening

    public void Open(Visit visit)
    {
        UIManager hub = UIManager.Instance;
        hub.TopbarUI.Load(false);
        Init();
        InitAni();
        LoadList();
        if (visit.Args is PubArgs || UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL))
            LoadAdvInfo((visit.Args as PubArgs)?.HeroIndex ?? 0);
        else
            LoadAdvInfo(CharacterInfoManager.Instance.GetCharacterInfo(FirstHiredHero), true, true);
        if (!hub.IsMainTutorialActive())
            StartAni();
    }

    public bool IsKept(Visit visit) => charInfo is not null && visit.From is eSTORE or eVIEW_USER_INFO;

    public void Refresh(Visit visit)
    {
        UIManager.Instance.TopbarUI.Load(false);
        UIAdvView.ActiveSetEffect();
    }

    /// <summary>The room is all that is seen.</summary>
    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;

    /// <summary>Back from what players say to the hero. Whoever still has to hire a first hero stays.</summary>
    public bool StepBack(UIManager.eMAINMENU_STATE state)
    {
        if (layoutAppraisal.Object.Active)
        {
            layoutAppraisal.Close();
            return true;
        }
        if (UIManager.IsHiringFirst)
            UIManager.TellToHireFirst();
        return UIManager.IsHiringFirst;
    }

    /// <summary>Forgets whom it showed.</summary>
    public void Init()
    {
        tabType = TabPub.eTYPE.eINFO;
        charInfo = null;
        UIAdvView.VisibleSkel(false);
        layoutAppraisal.Close();
    }

    public void InitAni()
    {
        skelIllust.Object.Active = false;
        IsAniEnd = false;
    }

    /// <summary>The keeper comes.</summary>
    public void StartAni()
    {
        skelIllust.Object.Active = true;
        Run(Greet());
    }

    Steps Greet()
    {
        yield return Wait.Frame;
        skelIllust.SetAnimation("appearance1", false, false);
        skelIllust.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        yield return Wait.Game(0.3f);
        IsAniEnd = true;
    }

    // ---- the row of heroes

    /// <summary>Those first who have something for the player, then the player's own, then whoever can be hired.</summary>
    public void LoadList()
    {
        UserInfo user = UserInfo.Instance;
        listed.Clear();
        listed.AddRange(
            from row in PubManager.Instance.GetPubInfoList(false)
            let hero = user.DicPubInfo.GetValueOrDefault(row.HeroIndex)
            orderby hero is { IsUpdateAble: true } descending, hero?.advInfo is not null descending,
                user.AdvEMPLStatus(row.HeroIndex) == (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE descending, row.advCharId
            select row);
        listPubFace.Resize(listed.Count, 0);
    }

    /// <summary>Looks again who can be hired.</summary>
    public void LoadFaceList() => listPubFace.Refill();

    void Fill(UIPubFace face, PubInfo hero)
    {
        face.Load(hero, true);
        face.iconSelect.Object.Active = hero.HeroIndex == CharIndex;
    }

    /// <summary>The hero's place in the row; the first one for somebody who isn't there.</summary>
    public int GetCharIndex(CharInfo? charInfo) => charInfo is null ? 0 : Math.Max(0, listed.FindIndex(row => row.HeroIndex == charInfo.HeroIndex));

    /// <summary>The card of a hero who is in sight.</summary>
    public UIPubFace? GetFace(int charIndex) => listPubFace.Rows.Select(row => row.Get<UIPubFace>()!).FirstOrDefault(face => face.pubInfo?.HeroIndex == charIndex);

    /// <summary>Goes along the row, and round at its ends.</summary>
    public void Step(int by)
    {
        if (listed.Count > 0)
            LoadAdvInfo(listed[(GetCharIndex(charInfo) + by + listed.Count) % listed.Count].HeroIndex);
    }

    // ---- the hero

    /// <summary>By the hero's index; the first one for 0 and for whoever isn't here.</summary>
    public void LoadAdvInfo(int charIndex)
    {
        if (listed.Count == 0)
            return;
        int id = listed.Exists(row => row.HeroIndex == charIndex) ? HeroId.Of(charIndex) : listed[0].advCharId;
        LoadAdvInfo(CharacterInfoManager.Instance.GetCharacterInfo(id), true, true);
    }

    public void LoadAdvInfo(CharInfo? charInfo, bool isRefreshDescScroll, bool bVisibleEMPLSpeech)
    {
        if (charInfo is null || PubManager.Instance.GetPubInfo(HeroId.Of(charInfo.HeroIndex)) is null)
            return;
        // A hero who was reborn has another row, and is known here by the first one.
        this.charInfo = CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(charInfo.HeroIndex));
        SelectAdv();
        LoadTab(tabType, isRefreshDescScroll);
        if (layoutAppraisal.Object.Active)
            layoutAppraisal.Ask(this);
    }

    void SelectAdv()
    {
        PubInfo row = pubInfo!;
        JobLook? job = JobLook.Of(charInfo!.JobID);
        labelAdvName.Text = charInfo.Name;
        labelClass.Text = TextManager.Instance.GetClientText($"JOB_NAME_{charInfo.JobID}");
        iconClass.Object.Active = job is not null;
        if (job is not null)
            (iconClass.Image, UIAdvView.PubBG.Flag.Image) = (job.Icon, job.Flag);
        LoadAveRate(row.AveRate);

        AdvInfo? own = userPubInfo?.advInfo;
        loadSkinId = 0;
        btnMeal.Object.Active = btnChangePiece.Object.Active = own is not null;
        btnEmpl.Object.Active = btnPreview.Object.Active = own is null;
        if (own is null)
            LoadPrice(row);
        else
            PubIntimacy.LoadMeal(btnMeal, userPubInfo!);
        PubIntimacy.LoadMealForAll(btnMealForAll);
        layoutIntimacyLvl.Load(userPubInfo);
        if (own is not null && UIAdvView.advInfo == own)
            UIAdvView.Load(own); // goes on with what he is doing, however many answers come
        else
            LoadSkeleton(own);
        listPubFace.Refill();
        listPubFace.Uncover(GetCharIndex(charInfo));
        layoutIntimacy.Load(row);
        layoutSkin.Load(row);
    }

    /// <summary>What it costs to hire the hero; one who costs nothing needs a bed.</summary>
    void LoadPrice(PubInfo row)
    {
        UserInfo user = UserInfo.Instance;
        Cost price = btnEmpl.layoutPay!;
        price.ShowsOwned = (int)row.EMPLMatType is >= 502001 and <= 502024;
        if (row.EMPLMatType != ePAY_TYPE.eNONE)
            price.Load(row.EMPLMatType, row.EMPLMatVal);
        else
            price.Load($"{user.m_listAdvInfo.Count}/{user.AgitInfo.GetLevelInfo()?.slotCount}");
    }

    /// <summary>Shows the player's hero, or whoever it is in the look that was chosen.</summary>
    public void LoadSkeleton(AdvInfo? advInfo)
    {
        UIAdvView.VisibleSkel(true);
        if (advInfo is not null)
            UIAdvView.Load(advInfo);
        else if (charInfo is not null)
            UIAdvView.Load(PubSkin.FigureOf(charInfo, loadSkinId), userPubInfo?.advInfo);
        UIAdvView.SkeletonObj.SetAnimation("ready1", false, false);
        UIAdvView.SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
    }

    /// <summary>Shows what the hero can do, if it isn't at it already.</summary>
    public void StartSkelAni()
    {
        if (charInfo is not null && UIAdvView.SkeletonObj.Object.Active)
            UIAdvView.SkeletonObj.ShowOff(Acts);
    }

    // ---- the page

    public void LoadTab(TabPub.eTYPE tabType, bool isRefreshDescScroll)
    {
        this.tabType = tabType;
        tabs.Choose<TabPub>(tab => tab.type == tabType);
        layoutCharInfo.Object.Active = tabType == TabPub.eTYPE.eINFO;
        layoutIntimacy.Object.Active = tabType == TabPub.eTYPE.eINTIMACY;
        layoutSkin.Object.Active = tabType == TabPub.eTYPE.eSKIN;
        if (tabType == TabPub.eTYPE.eINFO && charInfo is not null)
            layoutCharInfo.Load(charInfo, userPubInfo?.advInfo);
        (string title, string bonus) = tabType switch
        {
            TabPub.eTYPE.eINFO => ("CODE_1246", PubAdvInfo.Bonus),
            TabPub.eTYPE.eINTIMACY => ("CODE_1151", PubIntimacy.Bonus),
            _ => ("CODE_1210", PubSkin.Bonus),
        };
        labelBonusTitle.Text = TextManager.Instance.GetClientText(title);
        labelBonusText.Text = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{bonus}";
        iconUpdate.Object.Active = userPubInfo is { IsUpdateAble: true };
        svDesc.Refresh();
        if (isRefreshDescScroll)
            svDesc.Reset();
    }

    /// <summary>Hero and player have come closer.</summary>
    public void StartIntimacyAni() => layoutIntimacyLvl.StartAni(this);

    // ---- what is done with the hero

    public PacketBase Hire() => new EMPL_ADV(charInfo?.ID ?? 0).Then(this, _ =>
    {
        if (UserInfo.Instance.GetAdvInfoForCharIndex(CharIndex) is { } hired)
            UIManager.Instance.ShowEMPLPopup(hired.charInfo);
    });

    /// <summary>How many stars the hero has on average.</summary>
    public void LoadAveRate(string aveRate) => btnAppraisal.labelCost!.Text = aveRate.Length == 0 ? "-" : aveRate;

    [Sample]
    void Sample()
    {
        Init();
        LoadList();
        LoadAdvInfo(0);
        StartAni();
    }
}

public sealed class TabPub : UITabBase
{
    public enum eTYPE { eINFO, eINTIMACY, eSKIN }

    public eTYPE type;

    protected override void Open() => Object.GetAbove<PubUISet>()!.LoadTab(type, true);
}
