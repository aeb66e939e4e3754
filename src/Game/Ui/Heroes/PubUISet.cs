namespace Cairnwake.Game;

/// <summary>The tavern, where heroes are hired.</summary>
public sealed partial class PubUISet : UnbuiltScreen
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
}
