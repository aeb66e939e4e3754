using System.Globalization;

namespace Cairnwake.Game;

/// <summary>Where a rune gets better, with some luck.</summary>
public sealed class UIForgeRuneUpgrade : ForgePanel
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public MaterialRow powder, seed;
    [FromLayout] public Label labelUpgradeText, labelUpgradeSuccess;
    [FromLayout] public Component btnForgeUpgradeRune;

    public ItemSlot? itemSlot { get; private set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eRUNE;

    static LevelInfo? Level(ItemSlot rune) => RuneLevelUpManager.Instance.GetLevelInfo(rune.itemInfo.m_nGrade, rune.lvl);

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
        uiItemIcon.Init((int)ItemInfo.eEQUIP_TYPE.eRUNE_1);
        labelUpgradeText.Text = "-";
        labelUpgradeSuccess.Text = "";
        ShowPrice(null);
        Glow(uiItemIcon);
        if (IsInvenReload)
            Forge.LoadInven(true);
    }

    public void LoadUpgradeItem(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        uiItemIcon.SetIcon(itemSlot, true, true);
        LevelInfo? level = itemSlot.IsMaxLvl() ? null : Level(itemSlot);
        ShowPrice(level);
        labelUpgradeText.Text = level is null ? "" : Next(itemSlot);
        labelUpgradeSuccess.Text = level is null ? "" : $"{TextManager.Instance.GetClientText("CODE_1261")}: [{ColorPalette.COUNT_GREEN_COLOR_16}]{level.GetProb()}%";
        StopGlow();
        Forge.LoadInven(true);
    }

    void ShowPrice(LevelInfo? level)
    {
        powder.Load((int)ePAY_TYPE.eRUNE_POWDER, level?.upgradeNeedPowder ?? 0);
        seed.Load((int)ePAY_TYPE.eSEED, level?.upgradeNeedSeed ?? 0);
        btnForgeUpgradeRune.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, level?.needGold ?? 0);
        btnForgeUpgradeRune.SetLock(level is null);
    }

    /// <summary>The main stat at the next level, and whether the rune wakes a further gift then.</summary>
    static string Next(ItemSlot rune)
    {
        eSTATUS stat = rune.statInfo.RuneStatType;
        float gain = rune.GetRuneGrowth(rune.lvl), value = MathF.Round(rune.GetRuneValue(stat) + gain, 1);
        string note = GiftAfter(rune.lvl);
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

    public override bool Take(ItemSlot item)
    {
        LoadUpgradeItem(item);
        return true;
    }

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        if (itemSlot is null || Level(itemSlot) is not { } level)
            return;
        if (!UtilFunc.IsPayCheck(ePAY_TYPE.eRUNE_POWDER, level.upgradeNeedPowder, true) || !UtilFunc.IsPayCheck(ePAY_TYPE.eSEED, level.upgradeNeedSeed, true)
            || !UtilFunc.IsPayCheck(ePAY_TYPE.eGOLD, level.needGold, true))
            return;
        TextManager texts = TextManager.Instance;
        UIDialogBtn yes = DialogManager.Ask(texts.GetClientText("CODE_351", itemSlot.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eRUNE_UPGRADE, texts.GetClientText("CODE_294")).btnYes;
        (yes.itemSlot, yes.itemSlot2) = (itemSlot, UserInfo.Instance.GetItemSlotByItemId((int)ePAY_TYPE.eRUNE_POWDER));
    }

    [Sample]
    void Sample() => Sample<UIForgeRuneUpgrade>(ForgeUISet.eTYPE.eRUNE_UPGRADE, UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsRune() && !item.IsMaxLvl()));
}
