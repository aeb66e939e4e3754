namespace Cairnwake.Game;

/// <summary>The options.</summary>
public sealed partial class OptionUISet : UnbuiltScreen
{
    public enum eTYPE { eMAIN_MENU, eINBATTLE }

    [FromLayout] public BtnHelp btnMoveMode = null!;

    public void Load(eTYPE type) { }

    /// <summary>Shows which providers the account is linked to.</summary>
    public void LoadLogin() { }
}
