namespace Cairnwake.Game;

/// <summary>A package for a hero.</summary>
public sealed partial class UIAdvPackageDialog : UnbuiltScreen;
