namespace Cairnwake.Game;

/// <summary>Opens boxes that were bought.</summary>
public sealed partial class UIBuyBoxEvent : UnbuiltScreen;
