namespace Cairnwake.Game;

/// <summary>The chat.</summary>
public sealed partial class ChatUISet : UnbuiltScreen;
