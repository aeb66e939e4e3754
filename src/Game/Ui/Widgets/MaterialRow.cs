namespace Cairnwake.Game;

/// <summary>A thing that is used up for something: its icon and name, and how many the player has of how many it takes.</summary>
public sealed class MaterialRow : Component
{
    [FromLayout] public UIItemIcon icon;
    [FromLayout(Optional = true)] public Label? labelName;
    [FromLayout] public Label labelCnt;
    int itemId, needed, shown = -1;

    static int Owned(int itemId) => UtilFunc.Balance((ePAY_TYPE)itemId) ?? UserInfo.Instance.GetItemCountByItemId(itemId);

    public bool IsEnough => Owned(itemId) >= needed;

    public void Load(int itemId, int needed)
    {
        (this.itemId, this.needed) = (itemId, needed);
        icon.SetIcon(itemId, 0);
        if (labelName != null)
            labelName.Text = icon.itemInfo?.Name ?? "";
        ShowCount();
    }

    protected override void EachFrame()
    {
        if (itemId != 0 && Owned(itemId) != shown)
            ShowCount();
    }

    void ShowCount()
    {
        shown = Owned(itemId);
        labelCnt.Text = $"{UtilFunc.CommaNumberString(shown)}/{UtilFunc.CommaNumberString(needed)}";
        labelCnt.Colour = ColorPalette.GetAmountColor(shown, needed);
    }
}
