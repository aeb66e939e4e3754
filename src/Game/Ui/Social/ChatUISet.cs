namespace Cairnwake.Game;

/// <summary>The chat.</summary>
[Screen("ui_chat")]
public sealed class ChatUISet : UnbuiltScreen
{
    public void init() { }

    /// <summary>Shows a channel, by the number of its tab.</summary>
    public void Load(int type, bool IsInit) { }

    /// <summary>Shows or hides what can be done with a line, on all of them.</summary>
    public void SetChatBtnActive(bool isActive) { }

    /// <summary>Fills the list of those whom the player has blocked anew, if it is shown.</summary>
    public void LoadBlockList() { }
}
