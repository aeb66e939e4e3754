namespace Cairnwake.Game;

/// <summary>The player's own profile, to be changed.</summary>
public sealed partial class UIUserSetting : UnbuiltScreen
{
    public int SelectFaceId, SelectBorderId;
    [FromLayout] public TextField inputComment = null!;

    public void Load() { }
}
