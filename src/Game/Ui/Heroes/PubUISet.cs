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
}
