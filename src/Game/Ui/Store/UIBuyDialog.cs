namespace Cairnwake.Game;

/// <summary>Asks before something is bought.</summary>
public sealed partial class UIBuyDialog : UnbuiltScreen;
