namespace Cairnwake.Game;

/// <summary>The help pages.</summary>
public sealed partial class UIHelp : UnbuiltScreen
{
    public void Load(UIHelpDialog.eTYPE eHelpType, int subIndex) { }
}
