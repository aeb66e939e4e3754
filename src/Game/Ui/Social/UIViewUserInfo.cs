namespace Cairnwake.Game;

/// <summary>The profile of another player.</summary>
public sealed partial class UIViewUserInfo : UnbuiltScreen
{
    public UIAdvView UIAdvView { get; } = new();

    public void Load(Json json) { }
}
