namespace Cairnwake.Game;

/// <summary>Work on one thing, which takes goods and gold instead of other things.</summary>
public abstract class ForgeGoodsPanel : ForgePanel
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public MaterialRows materials;

    public ItemSlot? itemSlot { get; private set; }

    /// <summary>The one that orders the work.</summary>
    protected abstract Component Button { get; }

    /// <summary>
    /// What the work takes now, the gold last; a lack of it is told in this order. When there is no thing, or it can't go on,
    /// these are the kinds of goods, and none of them.
    /// </summary>
    protected abstract (ePAY_TYPE Goods, int Count)[] Price { get; }

    /// <summary>There is a thing, and something can still become of it.</summary>
    protected abstract bool IsAble { get; }

    /// <summary>Shows the thing or its empty place, and what would come of the work.</summary>
    protected abstract void ShowItem();

    protected override void Take(ItemSlot itemSlot) => LoadUpgradeItem(itemSlot);

    public override void Init(bool IsInvenReload)
    {
        itemSlot = null;
        LoadInfo();
        Glow(uiItemIcon);
        if (IsInvenReload)
            ReloadList();
    }

    public override void Renew()
    {
        if (itemSlot is not null && !IsThere(itemSlot))
            Init(false);
        else
            LoadInfo();
    }

    public void LoadUpgradeItem(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        LoadInfo();
        StopGlow();
        ReloadList();
    }

    public void LoadInfo()
    {
        materials.Load(Price);
        ShowItem();
        Button.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, IsAble ? Price[^1].Count : 0);
        Button.SetLock(!IsAble);
    }

    void ReloadList()
    {
        if (Tab == TabInvenType.eTYPE.eDOLL)
            Forge.LoadDollList();
        else
            Forge.LoadInven(true);
    }

    public override bool LoadMaterialItem(ItemSlot item)
    {
        LoadUpgradeItem(item);
        return true;
    }

    /// <summary>Asks before it is paid, if the player has enough; the question names the thing.</summary>
    protected void Ask(string question, UIDialogBtn.eBTN_TYPE type, string yes)
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (itemSlot is not null && IsAble && UtilFunc.IsPayCheck(Price, true))
            DialogManager.Ask(texts.GetClientText(question, itemSlot.ItemNameColorText()), type, Order, texts.GetClientText(yes));
    }

    /// <summary>The panel goes on with the same thing as long as more can become of it.</summary>
    protected void GoOn(ItemSlot item)
    {
        if (item.IsMaxLvl())
            Init(true);
        else
            LoadUpgradeItem(item);
    }
}
