namespace Cairnwake.Game;

/// <summary>Where a doll gets better by what it has learned from others of its kind.</summary>
public sealed class UIForgeDollUpgrade : ForgePanel
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public UIItemIcon uiMatIcon;
    [FromLayout] public MaterialRow seed;
    [FromLayout] public Label labelMatCnt, labelUpgradeText;
    [FromLayout] public Component btnForgeUpgradeDoll;

    public ItemSlot? itemSlot { get; private set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eDOLL;

    static LevelInfo? Level(ItemSlot doll) => doll.IsMaxLvl() ? null : DollManager.Instance.GetLevelInfo(doll.itemInfo.m_nGrade, doll.lvl);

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
        uiItemIcon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        uiMatIcon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        labelUpgradeText.Text = "-";
        ShowPrice(null);
        Glow(uiItemIcon);
        Forge.LoadDollList();
    }

    public void LoadUpgradeItem(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        uiItemIcon.SetIcon(itemSlot, true, true);
        uiMatIcon.SetIcon(itemSlot.itemInfo);
        LevelInfo? level = Level(itemSlot);
        ShowPrice(level);
        labelUpgradeText.Text = level is null ? "" : DollManager.Instance.GetDollInfo(itemSlot.itemInfo.m_nID)?.GetGifts(itemSlot.lvl + 1) ?? "";
        StopGlow();
        Forge.LoadDollList();
    }

    void ShowPrice(LevelInfo? level)
    {
        (int exp, int needed) = (level is null ? 0 : itemSlot!.exp, level?.NeedExp ?? 0);
        labelMatCnt.Text = $"{exp}/{needed}";
        labelMatCnt.Colour = ColorPalette.GetAmountColor(exp, needed);
        seed.Load((int)ePAY_TYPE.eSEED, level?.upgradeNeedSeed ?? 0);
        btnForgeUpgradeDoll.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, level?.needGold ?? 0);
        btnForgeUpgradeDoll.SetLock(level is null);
    }

    public override bool Take(ItemSlot item)
    {
        if (item.IsMaxLvl())
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_169"));
        else
            LoadUpgradeItem(item);
        return true;
    }

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        if (itemSlot is null || Level(itemSlot) is not { } level)
            return;
        if (!UtilFunc.IsPayCheck((ePAY_TYPE)itemSlot.itemInfo.m_nID, level.NeedExp, true) || !UtilFunc.IsPayCheck(ePAY_TYPE.eSEED, level.upgradeNeedSeed, true)
            || !UtilFunc.IsPayCheck(ePAY_TYPE.eGOLD, level.needGold, true))
            return;
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientText("CODE_351", itemSlot.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eDOLL_UPGRADE, texts.GetClientText("CODE_294")).btnYes.itemSlot = itemSlot;
    }

    [Sample]
    void Sample() => Sample<UIForgeDollUpgrade>(ForgeUISet.eTYPE.eDOLL_UPGRADE, UserInfo.Instance.GetDollList().First(item => !item.IsMaxLvl()));
}
