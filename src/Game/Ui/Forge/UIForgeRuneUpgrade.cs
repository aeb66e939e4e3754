/*
 * Raises the level of a chosen rune for powder, seed and gold, and shows beforehand what that
 * would bring and how likely it is. Level, found from the rune's grade and present level, feeds
 * the odds, the price and IsAble, so without it no odds are shown and the prices are 0. Upgrade
 * puts the question to the player, while Order builds the request, whose answer starts the
 * animation and passes the rune to GoOn.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>Where a rune gets better, with some luck.</summary>
public sealed class UIForgeRuneUpgrade : ForgeGoodsPanel
{
    [FromLayout] public Label labelUpgradeText, labelUpgradeSuccess;
    [FromLayout] public Component btnForgeUpgradeRune;

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eRUNE;

    protected override Component Button => btnForgeUpgradeRune;

    /// <summary>
    /// Null both for an empty slot and for a rune at its top level; ShowItem tells them apart by
    /// itemSlot. It is looked up at each read, so it follows the rune as it rises.
    /// </summary>
    LevelInfo? Level => itemSlot is null || itemSlot.IsMaxLvl() ? null : RuneLevelUpManager.Instance.GetLevelInfo(itemSlot.itemInfo.m_nGrade, itemSlot.lvl);

    static ItemSlot? Powder => UserInfo.Instance.GetItemSlotByItemId((int)ePAY_TYPE.eRUNE_POWDER);

    /// <summary>Without any powder there is nothing to begin with.</summary>
    protected override bool IsAble => Level is not null && Powder is not null;

    protected override (ePAY_TYPE Goods, int Count)[] Price =>
        [(ePAY_TYPE.eRUNE_POWDER, Level?.upgradeNeedPowder ?? 0), (ePAY_TYPE.eSEED, Level?.upgradeNeedSeed ?? 0), (ePAY_TYPE.eGOLD, Level?.needGold ?? 0)];

    protected override void ShowItem()
    {
        if (itemSlot is null)
            uiItemIcon.Init((int)ItemInfo.eEQUIP_TYPE.eRUNE_1);
        else
            uiItemIcon.SetIcon(itemSlot, true, true);
        labelUpgradeText.Text = itemSlot is null ? "-" : Level is null ? "" : Next(itemSlot);
        labelUpgradeSuccess.Text = Level is { } level ? $"{TextManager.Instance.GetClientText("CODE_1261")}: [{ColorPalette.COUNT_GREEN_COLOR_16}]{level.GetProb()}%" : "";
    }

    /// <summary>The main stat at the next level, and whether the rune wakes a further gift then.</summary>
    static string Next(ItemSlot rune)
    {
        eSTATUS stat = rune.statInfo.RuneStatType;
        // Only the sum is rounded: 12.34 with a gain of 1.5 is shown as 13.8(+1.5).
        float gain = rune.GetRuneGrowth(rune.lvl), value = MathF.Round(rune.GetRuneValue(stat) + gain, 1);
        string note = GiftAfter(rune.lvl);
        // A note brings its own line break, so the value then follows the name after a space;
        // without a note the value takes the second line.
        return string.Create(CultureInfo.InvariantCulture,
            $"{rune.GetRuneStatName()}{(note.Length > 0 ? " " : "\r\n")}[{ColorPalette.STAT_GREEN_COLOR_16}]{value}(+{gain}){(UtilFunc.IsStatPercent(stat) ? "%" : "")}[-]{note}");
    }

    /// <summary>A further line for a level after which the rune wakes one of its gifts, or nothing.</summary>
    internal static string GiftAfter(int lvl) => lvl switch
    {
        2 => Line("CODE_1226"),
        5 => Line("CODE_1227"),
        8 => Line("CODE_1228"),
        11 => Line("CODE_1240"),
        _ => "",
    };

    static string Line(string key) => $"\r\n[{ColorPalette.TEXT_BROWN_COLOR_16}]{TextManager.Instance.GetClientText(key)}";

    public override bool Offers(ItemSlot item) => item != itemSlot && item.lvl < ItemInfo.MAX_RUNE_UPGRADE_LVL;

    public override PacketBase? Order()
    {
        if (itemSlot is not { } rune)
            return null;
        // Noted before the request goes, because the rune's level may have risen by the time the
        // answer is handled.
        int before = rune.lvl;
        return new WebMassage.RUNE_UPGRADE(rune, Powder).Then(this, answer =>
        {
            Play(Forge.AniRuneUpgrade, show =>
            {
                // Only a result of 1 counts as success.
                show.Load(rune, before, answer["runeUpgradeResult"].Int == 1);
                show.StartAnimation();
            });
            GoOn(rune);
        });
    }

    void Upgrade() => Ask("CODE_351", UIDialogBtn.eBTN_TYPE.eRUNE_UPGRADE, "CODE_294");

    [Sample]
    void Sample() => Sample<UIForgeRuneUpgrade>(ForgeUISet.eTYPE.eRUNE_UPGRADE, UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsRune() && !item.IsMaxLvl()));
}
