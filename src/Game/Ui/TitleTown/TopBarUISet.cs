namespace Cairnwake.Game;

/// <summary>The bar with name, money and stamina.</summary>
public sealed partial class TopBarUISet : UnbuiltScreen
{
    /// <summary>With the material that the player chose for it, or still with the one that it shows.</summary>
    public void Load(bool IsInitMat) { }
}
