namespace Cairnwake.Game;

/// <summary>Where a doll gets better by what it has learned from others of its kind.</summary>
public sealed class UIForgeDollUpgrade : ForgeGoodsPanel
{
    [FromLayout] public Label labelUpgradeText;
    [FromLayout] public Component btnForgeUpgradeDoll;

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eDOLL;

    protected override Component Button => btnForgeUpgradeDoll;

    LevelInfo? Level => itemSlot is null || itemSlot.IsMaxLvl() ? null : DollManager.Instance.GetLevelInfo(itemSlot.itemInfo.m_nGrade, itemSlot.lvl);

    protected override bool IsAble => Level is not null;

    protected override (ePAY_TYPE Goods, int Count)[] Price =>
        [((ePAY_TYPE)(itemSlot?.itemInfo.m_nID ?? 0), Level?.NeedExp ?? 0), (ePAY_TYPE.eSEED, Level?.upgradeNeedSeed ?? 0), (ePAY_TYPE.eGOLD, Level?.needGold ?? 0)];

    /// <summary>What a doll gives at a level: to its owner, and in the next line to the team that takes it along.</summary>
    internal static string GiftsAt(ItemSlot doll, int lvl)
    {
        if (DollManager.Instance.GetDollInfo(doll.itemInfo.m_nID) is not { } info || DollManager.Instance.GetStatInfo(info.Id, lvl) is not { } stats)
            return "";
        IEnumerable<string> uses = Enumerable.Range(1, stats.eUseOptionType.Length).Where(index => stats.eUseOptionType[index - 1] != eDOLL_STATUS.eNONE)
            .Select(index => info.GetDollUseInfo(index, lvl, ColorPalette.TEXT_BROWN_COLOR_16));
        return $"{info.GetDollHaveInfo(lvl, ColorPalette.TEXT_BROWN_COLOR_16)}\r\n{string.Join(" / ", uses)}";
    }

    protected override void ShowItem()
    {
        if (itemSlot is null)
        {
            uiItemIcon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
            materials.rows[0].icon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        }
        else
        {
            uiItemIcon.SetIcon(itemSlot, true, true);
        }
        labelUpgradeText.Text = itemSlot is null ? "-" : Level is null ? "" : GiftsAt(itemSlot, itemSlot.lvl + 1);
    }

    public override bool LoadMaterialItem(ItemSlot item)
    {
        if (!item.IsMaxLvl())
            return base.LoadMaterialItem(item);
        DialogManager.Notice(TextManager.Instance.GetClientText("CODE_169"));
        return true;
    }

    void Upgrade() => Ask("CODE_351", UIDialogBtn.eBTN_TYPE.eDOLL_UPGRADE, "CODE_294");

    [Sample]
    void Sample() => Sample<UIForgeDollUpgrade>(ForgeUISet.eTYPE.eDOLL_UPGRADE, UserInfo.Instance.GetDollList().First(item => !item.IsMaxLvl()));
}
