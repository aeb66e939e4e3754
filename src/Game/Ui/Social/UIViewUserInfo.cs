namespace Cairnwake.Game;

/// <summary>The profile of another player.</summary>
public sealed partial class UIViewUserInfo : UnbuiltScreen;
