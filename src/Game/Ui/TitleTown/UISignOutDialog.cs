namespace Cairnwake.Game;

/// <summary>Deletes the account after a confirmation.</summary>
public sealed partial class UISignOutDialog : UnbuiltScreen
{
    public void Load() { }
}
