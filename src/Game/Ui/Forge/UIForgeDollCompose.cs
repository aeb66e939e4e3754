/*
 * Turns the experience gathered for the chosen doll, plus gold, into a doll of another grade. The
 * compose row for the doll's grade steers the panel: without a row IsAble is false and the prices
 * are zero. Compose asks the player, and Order builds the request whose answer names the new doll
 * for the animation.
 */
namespace Cairnwake.Game;

/// <summary>Where what a doll has learned becomes another doll, of the next grade.</summary>
public sealed class UIForgeDollCompose : ForgeGoodsPanel
{
    [FromLayout] public Component btnForgeComposeDoll;

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eDOLL;

    protected override Component Button => btnForgeComposeDoll;

    /// <summary>None for a doll of the best grade.</summary>
    DollComposeInfo? Row => itemSlot is null ? null : DollManager.Instance.GetDollComposeInfo(itemSlot.itemInfo.m_nGrade);

    protected override bool IsAble => Row is not null;

    /// <summary>
    /// The doll's own item id serves as the first kind of goods. Without a doll, that entry is id 0
    /// with count 0.
    /// </summary>
    protected override (ePAY_TYPE Goods, int Count)[] Price => [((ePAY_TYPE)(itemSlot?.itemInfo.m_nID ?? 0), Row?.NeedExp ?? 0), (ePAY_TYPE.eGOLD, Row?.NeedGold ?? 0)];

    /// <summary>Which doll it will be, nobody knows, only its grade.</summary>
    protected override void ShowItem()
    {
        uiItemIcon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        if (itemSlot is null)
            materials.rows[0].icon.Init((int)ItemInfo.eEQUIP_TYPE.eDOLL);
        if (Row is { } row)
            uiItemIcon.DollBGSet.Border.Image = $"FrameItem_0{row.NextGrade}";
    }

    /// <summary>
    /// The doll is held in a local, so the answer works on the one that was sent even if another is
    /// chosen meanwhile.
    /// </summary>
    public override PacketBase? Order() => itemSlot is not { } doll ? null : new WebMassage.DOLL_COMPOSE(doll).Then(this, answer =>
    {
        Play(Forge.AniDollCompose, show =>
        {
            show.Load(doll, answer["addComposeItemId"].Int);
            show.StartAnimation();
        });
        LoadUpgradeItem(doll);
    });

    void Compose() => Ask("CODE_1303", UIDialogBtn.eBTN_TYPE.eDOLL_COMPOSE, "CODE_149");

    [Sample]
    void Sample() => Sample<UIForgeDollCompose>(ForgeUISet.eTYPE.eDOLL_COMPOSE, UserInfo.Instance.GetDollList()[0]);
}
