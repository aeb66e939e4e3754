namespace Cairnwake.Game;

/// <summary>A thing of the collection book.</summary>
public sealed partial class UIDicItemInfo : UnbuiltScreen;
