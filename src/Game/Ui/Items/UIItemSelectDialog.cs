namespace Cairnwake.Game;

/// <summary>Chooses one of several things.</summary>
public sealed partial class UIItemSelectDialog : UnbuiltScreen
{
    /// <summary>The letter or the goods that hold the choice, or the place that it is for.</summary>
    public int PostOrGoodsId { get; private set; }
}
