/*
 * Raises a doll by one level for its own goods, seed and gold. The level row for its grade and
 * present level gives the prices and decides IsAble, and a doll at full level is turned away with
 * a notice. Upgrade asks the player, and Order sends the request and plays the show when the
 * answer comes.
 */
namespace Cairnwake.Game;

/// <summary>Where a doll gets better by what it has learned from others of its kind.</summary>
public sealed class UIForgeDollUpgrade : ForgeGoodsPanel
{
    [FromLayout] public Label labelUpgradeText;
    [FromLayout] public Component btnForgeUpgradeDoll;

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eDOLL;

    protected override Component Button => btnForgeUpgradeDoll;

    /// <summary>
    /// Null both without a doll and at full level, so the prices then fall to zero.
    /// </summary>
    LevelInfo? Level => itemSlot is null || itemSlot.IsMaxLvl() ? null : DollManager.Instance.GetLevelInfo(itemSlot.itemInfo.m_nGrade, itemSlot.lvl);

    protected override bool IsAble => Level is not null;

    protected override (ePAY_TYPE Goods, int Count)[] Price =>
        [((ePAY_TYPE)(itemSlot?.itemInfo.m_nID ?? 0), Level?.NeedExp ?? 0), (ePAY_TYPE.eSEED, Level?.upgradeNeedSeed ?? 0), (ePAY_TYPE.eGOLD, Level?.needGold ?? 0)];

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
        // Shows what the next level gives: a doll at level 3 shows the gifts of level 4. No doll
        // gives a dash, full level an empty text.
        labelUpgradeText.Text = itemSlot is null ? "-" : Level is null ? "" : DollManager.Instance.GetDollInfo(itemSlot.itemInfo.m_nID)?.GetGifts(itemSlot.lvl + 1) ?? "";
    }

    public override bool LoadMaterialItem(ItemSlot item)
    {
        if (!item.IsMaxLvl())
            return base.LoadMaterialItem(item);
        DialogManager.Notice(TextManager.Instance.GetClientText("CODE_169"));
        return true;
    }

    public override PacketBase? Order()
    {
        if (itemSlot is not { } doll)
            return null;
        // Read before the request goes, because the slot may already hold the new level when the
        // answer runs.
        int before = doll.lvl;
        return new WebMassage.DOLL_UPGRADE(doll).Then(this, _ =>
        {
            Play(Forge.AniDollUpgrade, show =>
            {
                show.Load(doll, before);
                show.StartAnimation();
            });
            GoOn(doll);
        });
    }

    void Upgrade() => Ask("CODE_351", UIDialogBtn.eBTN_TYPE.eDOLL_UPGRADE, "CODE_294");

    [Sample]
    void Sample() => Sample<UIForgeDollUpgrade>(ForgeUISet.eTYPE.eDOLL_UPGRADE, UserInfo.Instance.GetDollList().First(item => !item.IsMaxLvl()));
}
