namespace Cairnwake.Game;

/// <summary>The player's own profile, to be changed.</summary>
public sealed partial class UIUserSetting : UnbuiltScreen;
