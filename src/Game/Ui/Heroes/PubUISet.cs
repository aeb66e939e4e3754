using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The tavern, where heroes are hired.</summary>
[Screen("ui_pub")]
[Menu(ePUB, "CODE_10", Help = UIHelpDialog.eTYPE.ePUB)]
public sealed class PubUISet : UnbuiltScreen, IMenu
{
    /// <summary>The hero who is shown.</summary>
    public CharInfo? charInfo { get; private set; }

    public UIAdvView UIAdvView { get; } = new();

    public void Init() { }

    public void InitAni() { }

    public void LoadList() { }

    public void LoadFaceList() { }

    public void StartAni() { }

    /// <summary>By the hero's index; 0 for the first one.</summary>
    public void LoadAdvInfo(int charIndex) { }

    public void LoadAdvInfo(CharInfo? charInfo, bool isRefreshDescScroll, bool bVisibleEMPLSpeech) => this.charInfo = charInfo;

    public void LoadSkeleton(AdvInfo? advInfo) { }

    /// <summary>Hero and player have come closer.</summary>
    public void StartIntimacyAni() { }

    /// <summary>How many pages of what players say of the hero are there; more come as the player reads on.</summary>
    public int AppraisalPage { get; private set; } = 1;

    /// <summary>Begins with the first page.</summary>
    public void LoadAppraisal(Json json) => AppraisalPage = 1;

    public void LoadAppraisalList(Json json) => AppraisalPage++;

    /// <summary>How many stars the hero has on average.</summary>
    public void LoadAveRate(string aveRate) { }

    // Whom the tavern shows first to a player without heroes.
    const int FirstHiredHero = 100016;

    public void Open(Visit visit)
    {
        UIManager hub = UIManager.Instance;
        hub.TopbarUI.Load(false);
        Init();
        InitAni();
        LoadList();
        if (UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL))
            LoadAdvInfo(visit.Get("SubState", 0));
        else
            LoadAdvInfo(CharacterInfoManager.Instance.GetCharacterInfo(FirstHiredHero), true, true);
        if (!hub.IsMainTutorialActive())
            StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO;

    public void Refresh(Visit visit)
    {
        UIManager.Instance.TopbarUI.Load(false);
        UIAdvView.ActiveSetEffect();
    }

    /// <summary>Whoever still has to hire a first hero stays.</summary>
    public bool StepBack(UIManager.eMAINMENU_STATE state)
    {
        if (UIManager.IsHiringFirst)
            UIManager.TellToHireFirst();
        return UIManager.IsHiringFirst;
    }
}
