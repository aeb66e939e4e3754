namespace Cairnwake.Game;

/// <summary>Where what a doll has learned becomes another doll, of the next grade.</summary>
public sealed class UIForgeDollCompose : ForgePanel
{
    [FromLayout] public UIItemIcon uiItemIcon, uiMatIcon;
    [FromLayout] public Label labelMatName, labelMatCnt;
    [FromLayout] public Component btnForgeComposeDoll;

    public ItemSlot? itemSlot { get; private set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eDOLL;

    /// <summary>None for a doll of the best grade.</summary>
    static DollComposeInfo? Row(ItemSlot doll) => DollManager.Instance.GetDollComposeInfo(doll.itemInfo.m_nGrade);

    public override void Open(ItemSlot? itemSlot)
    {
        if (itemSlot is not null)
            LoadUpgradeItem(itemSlot);
        else
            Init(true);
    }

    public override void Init(bool IsInvenReload)
    {
        itemSlot = null;
        Show(null);
        uiMatIcon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        labelMatName.Text = "";
        Glow(uiItemIcon);
        Forge.LoadDollList();
    }

    public void LoadUpgradeItem(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        Show(Row(itemSlot));
        uiMatIcon.SetIcon(itemSlot, false, false);
        labelMatName.Text = itemSlot.itemInfo.Name;
        StopGlow();
        Forge.LoadDollList();
    }

    /// <summary>Which doll it will be, nobody knows, only its grade.</summary>
    void Show(DollComposeInfo? row)
    {
        uiItemIcon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        if (row is not null)
            uiItemIcon.DollBGSet.Border.Image = $"FrameItem_0{row.NextGrade}";
        (int exp, int needed) = (row is null ? 0 : itemSlot!.exp, row?.NeedExp ?? 0);
        labelMatCnt.Text = $"{exp}/{needed}";
        labelMatCnt.Colour = ColorPalette.GetAmountColor(exp, needed);
        btnForgeComposeDoll.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, row?.NeedGold ?? 0);
        btnForgeComposeDoll.SetLock(row is null);
    }

    public override bool Take(ItemSlot item)
    {
        LoadUpgradeItem(item);
        return true;
    }

    void Compose()
    {
        SoundManager.PlayUi("se_button");
        if (itemSlot is null || Row(itemSlot) is not { } row || !UtilFunc.IsPayCheck((ePAY_TYPE)itemSlot.itemInfo.m_nID, row.NeedExp, true) || !UtilFunc.IsPayCheck(ePAY_TYPE.eGOLD, row.NeedGold, true))
            return;
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientText("CODE_1303", itemSlot.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eDOLL_COMPOSE, texts.GetClientText("CODE_149")).btnYes.itemSlot = itemSlot;
    }

    [Sample]
    void Sample() => Sample<UIForgeDollCompose>(ForgeUISet.eTYPE.eDOLL_COMPOSE, UserInfo.Instance.GetDollList()[0]);
}
