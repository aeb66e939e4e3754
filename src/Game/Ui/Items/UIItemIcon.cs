namespace Cairnwake.Game;

/// <summary>An item as a picture.</summary>
public sealed partial class UIItemIcon : Component
{
    public ItemInfo? itemInfo { get; set; }

    /// <summary>The mark of a chosen icon.</summary>
    public Picture? iconSelect { get; set; }

    public void HideSelect()
    {
        if (iconSelect != null)
            iconSelect.Object.Active = false;
    }
}
