namespace Cairnwake.Game;

/// <summary>The chat.</summary>
[Screen("ui_chat")]
public sealed class ChatUISet : UnbuiltScreen
{
    public void init() { }

    /// <summary>Shows a channel, by the number of its tab.</summary>
    public void Load(int type, bool IsInit) { }
}
