namespace Cairnwake.Game;

/// <summary>The options.</summary>
public sealed partial class OptionUISet : UnbuiltScreen
{
    /// <summary>Shows which providers the account is linked to.</summary>
    public void LoadLogin() { }
}
