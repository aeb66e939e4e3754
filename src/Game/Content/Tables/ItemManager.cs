namespace Cairnwake.Game;

/// <summary>All items.</summary>
public sealed partial class ItemManager : Singleton<ItemManager>
{
    public ItemInfo? GetItemInfo(int id) => null;
}
