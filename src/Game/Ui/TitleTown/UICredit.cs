namespace Cairnwake.Game;

/// <summary>Who made the game.</summary>
public sealed partial class UICredit : UnbuiltScreen;
