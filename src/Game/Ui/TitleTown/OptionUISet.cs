namespace Cairnwake.Game;

/// <summary>The options.</summary>
public sealed partial class OptionUISet : UnbuiltScreen
{
    public enum eTYPE { eMAIN_MENU, eINBATTLE }

    public void Load(eTYPE type) { }

    /// <summary>Shows which providers the account is linked to.</summary>
    public void LoadLogin() { }
}
