namespace Cairnwake.Game;

/// <summary>All about a hero.</summary>
public sealed class UIAdvInfo : UnbuiltPart
{
    public AdvInfo? advInfo { get; private set; }

    public void Load(AdvInfo advInfo, bool IsVisibleUpdate) => this.advInfo = advInfo;

    public void StartLevelupAnimation() { }
}
