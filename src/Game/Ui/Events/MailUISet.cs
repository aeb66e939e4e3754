namespace Cairnwake.Game;

/// <summary>The mailbox.</summary>
[Screen("ui_mail")]
public sealed class MailUISet : UnbuiltScreen
{
    /// <summary>The window with the letters.</summary>
    public SceneObject dialog => Object;

    public void Clear() { }

    public void Load() { }

    /// <summary>Adds what a letter held to what is shown at the end.</summary>
    public void AddRecvItem(Json json) { }

    public void LoadReciveDialog() { }
}
