namespace Cairnwake.Game;

/// <summary>A hero's rebirth.</summary>
public sealed class UIAdvTransInfo : UnbuiltPart
{
    public AdvInfo? advInfo { get; private set; }

    public void Load(AdvInfo advInfo) => this.advInfo = advInfo;
}
