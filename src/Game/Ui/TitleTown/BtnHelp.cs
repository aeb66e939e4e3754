namespace Cairnwake.Game;

/// <summary>Opens a page of help.</summary>
public sealed partial class BtnHelp : Component
{
    /// <summary>Calls for attention while its page was never read.</summary>
    public void LoadAnimator() { }
}
