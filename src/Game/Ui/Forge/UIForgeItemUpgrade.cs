/*
 * Raises the experience of one piece of gear by using up others. The first item chosen becomes
 * itemSlot, later ones fill the icons in uiMaterialIcon, and those icons are the sole record of
 * the chosen materials. After a change to them CalcExp works out the experience to come, redraws
 * the row, the price and the stats, and starts the routine that moves the bar from currentExp to
 * upgradeExp. Upgrade checks and asks, Order sends, and the answer loads the gear again with an
 * empty row.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>Where gear gets better: it learns from other gear and from stones, which are used up.</summary>
public sealed class UIForgeItemUpgrade : ForgePanel
{
    public const int MAX_MAT_CNT = 15;

    /// <summary>Over so many frames the bar goes to its new place, however far that is.</summary>
    const int TICK_CNT = 20;

    // Few materials stand apart, more are smaller, and many overlap.
    const float FirstMaterial = -186, Line = 372, Apart = 124;
    /// <summary>
    /// Bounds for the scale, which is the distance between icons divided by 100. Four icons at 124
    /// would give 1.24 and are held to 1.05; fifteen stand about 26.6 apart and are raised from
    /// 0.27 to 0.74.
    /// </summary>
    const float Smallest = 0.74f, Largest = 1.05f;
    const int Loose = 4;

    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public UIItemIcon material;
    [FromLayout] public Bar progressExp;
    [FromLayout] public Label labelExp, labelLvl, labelBeforeLvl, labelNextLvl, labelNextStat, labelStatName, labelSelectCnt, labelEmpty;
    [FromLayout] public Component btnForgeUpgradeEquip;
    [FromLayout] public BtnBatchType[] btnUpgradeBatchType;

    /// <summary>The places for materials; one is taken when its icon has a thing.</summary>
    public UIItemIcon[] uiMaterialIcon { get; private set; } = [];

    /// <summary>What is to get better.</summary>
    public ItemSlot? itemSlot { get; private set; }

    /// <summary>The chosen materials don't bring it to its end yet.</summary>
    public bool isUpgrade { get; private set; }

    /// <summary>What the bar shows, and what it goes to.</summary>
    public int currentExp { get; private set; }
    /// <summary>
    /// Never above GetMaxExp of the piece, even when the materials are worth more.
    /// </summary>
    public int upgradeExp { get; private set; }

    Cost cost = null!;
    /// <summary>
    /// The one running bar routine. It is stopped before another starts, or two would write
    /// currentExp in turn.
    /// </summary>
    Routine? moving;

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eEQUIP;

    /// <summary>
    /// A new list on each call, in the order of the places, so icons may be emptied while a caller
    /// walks through it.
    /// </summary>
    public List<ItemSlot> Materials => [.. uiMaterialIcon.Select(icon => icon.itemSlot).OfType<ItemSlot>()];

    /// <summary>So much would it have learned with the materials; all of them cost gold, also those beyond the end.</summary>
    int Learned => itemSlot!.exp + Materials.Sum(item => Worth(item).Exp);

    static (int Exp, int Gold) Worth(ItemSlot item) => ItemLevelUpManager.Instance.GetMaterialValue(item.itemInfo, item.lvl);

    protected override void Created()
    {
        // The layout holds one icon; fourteen copies make up the fifteen places. Their number sets
        // the limit, as Place finds nothing free beyond it.
        uiMaterialIcon = [material, .. Enumerable.Range(1, MAX_MAT_CNT - 1).Select(_ => material.Object.MakeAnother().Get<UIItemIcon>()!)];
        cost = btnForgeUpgradeEquip.Object.GetBelow<Cost>()!;
    }

    // ---- what it works on

    protected override void Take(ItemSlot itemSlot) => LoadUpgradeItem(itemSlot);

    public override void Init(bool IsInvenReload)
    {
        // The routine reads itemSlot in each frame, so it has to end before that becomes null.
        moving?.Stop();
        itemSlot = null;
        isUpgrade = false;
        currentExp = upgradeExp = 0;
        foreach (BtnBatchType button in btnUpgradeBatchType)
            button.Init();
        foreach (UIItemIcon icon in uiMaterialIcon)
            Empty(icon);
        uiItemIcon.Init();
        progressExp.Value = 0;
        labelExp.Text = "0%";
        labelLvl.Text = $"[{ColorPalette.LEVEL_COLOR_16}]Lv.[-]0/0";
        labelBeforeLvl.Text = labelNextLvl.Text = UtilFunc.LevelText(0);
        labelNextStat.Text = "0";
        labelStatName.Text = TextManager.Instance.GetClientText("CODE_911");
        ShowMaterials();
        Glow(uiItemIcon);
        if (IsInvenReload)
            Forge.LoadInven(true);
    }

    public void LoadUpgradeItem(ItemSlot itemSlot)
    {
        // Clears the materials and the bar of the piece before. It passes false so that the list
        // is loaded once, at the end, when the new piece is known.
        Init(false);
        this.itemSlot = itemSlot;
        uiItemIcon.SetIcon(itemSlot, true, true);
        // A piece that is already full can be loaded, but LoadMaterialItem then answers with a
        // notice instead of taking materials.
        isUpgrade = !itemSlot.IsMaxExp();
        currentExp = upgradeExp = itemSlot.exp;
        labelBeforeLvl.Text = UtilFunc.LevelText(itemSlot.lvl);
        // Needs both itemSlot and currentExp. The bar jumps to the present experience here without
        // an animation.
        ShowExp();
        UpdateStatInfo(itemSlot.lvl);
        ShowMaterials();
        StopGlow();
        Forge.LoadInven(true);
    }

    public override void Renew()
    {
        if (itemSlot is null)
            return;
        if (!IsThere(itemSlot))
            Init(false);
        else if (Materials.FindAll(item => !IsUsable(item)) is { Count: > 0 } lost)
        {
            // Materials gave a separate list, so emptying icons doesn't disturb it. CalcExp
            // follows once for all that were lost.
            lost.ForEach(item => Remove(item));
            CalcExp();
        }
    }

    // ---- materials

    public override bool Offers(ItemSlot item) => itemSlot is null
        ? !item.itemInfo.IsStone()
        : item != itemSlot && !item.IsWorn && !item.IsLock && item.itemInfo.IsUpgradeMaterial();

    /// <summary>Stones come first: nothing else can be done with them.</summary>
    public override int Rank(ItemSlot item) => item.IsWorn ? 2 : item.IsLock ? 3 : item.itemInfo.IsStone() ? 0 : 1;

    /// <summary>
    /// Compared by id; an empty place yields null and matches no item.
    /// </summary>
    public override bool IsMaterial(ItemSlot item) => uiMaterialIcon.Any(icon => icon.itemSlot?.id == item.id);

    public override bool LoadMaterialItem(ItemSlot item)
    {
        // The order of the cases matters. A chosen material is tested before isUpgrade, so it can
        // be taken back even when the piece has enough. If all places are taken, Place returns
        // false and nothing is worked out again.
        if (itemSlot is null)
            LoadUpgradeItem(item);
        else if (IsMaterial(item))
            ReleaseEquip(item);
        else if (!isUpgrade)
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_169"));
        else if (Place(item))
            CalcExp();
        return true;
    }

    public override void ReleaseEquip(ItemSlot item)
    {
        // Releasing the piece itself clears the materials too. An item that is neither piece nor
        // material changes nothing.
        if (item.id == itemSlot?.id)
            Init(true);
        else if (Remove(item))
            CalcExp();
    }

    /// <summary>Takes plain gear of a grade from the list until the work has enough of it, or gives all of it back.</summary>
    public override void CheckBatch(bool select, ItemInfo.eGRADE_TYPE Grade)
    {
        // Collects whether anything changed, so that sound, marks and animation come once for the
        // whole batch. The |= still calls Place or Remove when the flag is already true. Learned
        // is read again in each round: with 0 of 100 and pieces worth 30, four are placed, and the
        // total ends at 120. Selecting needs a loaded piece; without one ShowMaterials locks the
        // batch buttons.
        bool isChanged = false;
        foreach (ItemSlot item in Forge.comListItemSlot.Where(item => item.itemInfo.m_nGrade == Grade && item.itemInfo.concept != 98 && !item.IsWorn && item.lvl == 1))
            if (!select)
                isChanged |= Remove(item);
            else if (Learned >= itemSlot!.GetMaxExp())
                break;
            else if (!IsMaterial(item))
                isChanged |= Place(item);
        if (isChanged)
            CalcExp();
    }

    /// <summary>False when all places are taken.</summary>
    bool Place(ItemSlot item)
    {
        // Fills the first gap, so a place that was given back is used again before later ones.
        UIItemIcon? free = uiMaterialIcon.FirstOrDefault(icon => icon.itemSlot is null);
        if (free == null)
            return false;
        free.Object.Active = true;
        free.SetIcon(item, true, true);
        return true;
    }

    bool Remove(ItemSlot item)
    {
        UIItemIcon? taken = uiMaterialIcon.LastOrDefault(icon => icon.itemSlot?.id == item.id);
        if (taken == null)
            return false;
        Empty(taken);
        return true;
    }

    static void Empty(UIItemIcon icon)
    {
        // A place is free when its icon has no item, not when it is hidden, so the icon is cleared
        // as well as switched off.
        icon.Init();
        icon.Object.Active = false;
    }

    // ---- what comes of it

    /// <summary>The materials have changed.</summary>
    void CalcExp()
    {
        SoundManager.PlayUi("se_gauge");
        Forge.RefreshMarks();
        // Compares the uncapped sum, while the line below caps it. With 700 of 1000 and materials
        // worth 400, Learned is 1100: isUpgrade turns false, the bar goes to 1000, and the gold is
        // still charged for the full 400.
        isUpgrade = Learned < itemSlot!.GetMaxExp();
        upgradeExp = Math.Min(Learned, itemSlot.GetMaxExp());
        ShowMaterials();
        // Stats show the final level at once, while the bar and its level climb there over the
        // next frames.
        UpdateStatInfo(LevelAt(upgradeExp));
        moving?.Stop();
        moving = Run(AnimationExp());
    }

    void ShowMaterials()
    {
        foreach (BtnBatchType button in btnUpgradeBatchType)
            button.SetLock(itemSlot is null);
        // Empty places are left out, so one freed in the middle leaves no gap in the row.
        UIItemIcon[] taken = [.. uiMaterialIcon.Where(icon => icon.itemSlot is not null)];
        // Four icons span 3 × 124 = 372, the whole line; five share it at 372 / 4 = 93. From four
        // on the row therefore runs from -186 to 186. The first case also keeps a single icon from
        // dividing by zero.
        float step = taken.Length <= Loose ? Apart : Line / (taken.Length - 1);
        for (int i = 0; i < taken.Length; i++)
        {
            taken[i].Pose.Scale = new Vector3(Math.Clamp(step / 100, Smallest, Largest));
            taken[i].Pose.X = FirstMaterial + step * i;
            taken[i].SetDepth(30 + 10 * i);
            taken[i].labelLvl.Depth = 36 + 10 * i; // or the numbers would lie over the next icon
        }
        labelEmpty.Text = taken.Length > 0 ? "" : TextManager.Instance.GetClientText(itemSlot is null ? "FORGE_UPGRADE_HINT_1" : "FORGE_UPGRADE_HINT_2");
        labelSelectCnt.Text = $"{TextManager.Instance.GetClientText("CODE_1104")}: {taken.Length}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{MAX_MAT_CNT}";
        cost.Load(ePAY_TYPE.eGOLD, Materials.Sum(item => Worth(item).Gold));
        btnForgeUpgradeEquip.SetLock(taken.Length == 0);
    }

    /// <summary>
    /// Where no row is found for the experience, the present level of the piece stands in.
    /// </summary>
    int LevelAt(int exp) => ItemLevelUpManager.Instance.GetLevelInfo(itemSlot!, exp)?.Lvl ?? itemSlot!.lvl;

    /// <summary>The main stat that it would have at a level, if levels raise one.</summary>
    void UpdateStatInfo(int lvl)
    {
        // Leaves the neutral texts that Init has set, as LoadUpgradeItem runs it first.
        if (itemSlot!.itemInfo.m_eEnchantType == ItemInfo.eENCHANT_TYPE.eNONE)
            return;
        (eSTATUS stat, string name) = itemSlot.itemInfo.m_eEnchantType == ItemInfo.eENCHANT_TYPE.eHP ? (eSTATUS.eHP, "CODE_1192") : (eSTATUS.eDAMAGE, "CODE_1191");
        // With 50 from GetStatValue, 35 at the new level and 20 from the overload without a level,
        // the label reads 85(+15).
        int then = itemSlot.GetUpgradeValue(lvl, stat);
        labelStatName.Text = TextManager.Instance.GetClientText(name);
        labelNextStat.Text = $"[{ColorPalette.STAT_GREEN_COLOR_16}]{then + itemSlot.itemInfo.GetStatValue(stat)}(+{then - itemSlot.GetUpgradeValue(stat)})";
    }

    /// <summary>The bar moves on from wherever it is.</summary>
    Steps AnimationExp()
    {
        // Held apart because currentExp changes in the loop; each step is reckoned from this
        // start, so rounding doesn't add up.
        int start = currentExp;
        float tickExp = (upgradeExp - start) / (float)TICK_CNT;
        for (int tick = 1; tick <= TICK_CNT; tick++)
        {
            // The last tick takes the target itself, so rounding can't leave the bar beside it.
            // From 100 to 150 a tick is 2.5: the first gives 102, the third 107, the twentieth
            // 150. It also runs backwards when materials are removed.
            currentExp = tick == TICK_CNT ? upgradeExp : start + (int)MathF.Floor(tickExp * tick);
            ShowExp();
            yield return Wait.Frame;
        }
    }

    void ShowExp()
    {
        int lvl = LevelAt(currentExp);
        // At the end the bar is set to full without looking up a row; before that, a missing row
        // shows as 0.
        bool isAtEnd = currentExp >= itemSlot!.GetMaxExp();
        progressExp.Value = isAtEnd ? 1 : ItemLevelUpManager.Instance.GetLevelInfo(itemSlot, currentExp)?.GetExpPercent(currentExp, 1) ?? 0;
        // The cast cuts off and doesn't round: 0.999 reads 99%, so the bar doesn't claim to be
        // full too early.
        labelExp.Text = isAtEnd ? "100%(Max)" : $"{(int)(progressExp.Value * 100)}%";
        labelLvl.Text = $"{UtilFunc.LevelText(lvl)}/{itemSlot.ItemMaxLvl()}";
        labelNextLvl.Text = UtilFunc.NewLevelText(lvl);
    }

    /// <summary>Gear of the best grade isn't used up without a question.</summary>
    public void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        // Taken once, so the checks below all judge the same list.
        List<ItemSlot> materials = Materials;
        if (itemSlot is null || materials.Count == 0)
        {
            DialogManager.Notice(texts.GetClientText(itemSlot is null ? "ERR_18" : "ERR_19"));
            return;
        }
        if (!cost.Check())
            return;
        // Stones of that grade don't raise the question. Order is passed on uncalled, so it reads
        // piece and materials again when it runs.
        if (materials.Exists(item => item.itemInfo.m_nGrade == ItemInfo.eGRADE_TYPE.eLEGENDARY && !item.itemInfo.IsStone()))
            DialogManager.Ask($"{texts.GetClientText("CODE_351", itemSlot.ItemNameColorText())}\r\n{texts.GetClientText("CODE_836")}",
                UIDialogBtn.eBTN_TYPE.eEQUIP_UPGRADE, Order, texts.GetClientText("CODE_294"));
        else
            Order()!.Send();
    }

    public override PacketBase? Order()
    {
        if (itemSlot is not { } gear || Materials is not { Count: > 0 } materials)
            return null;
        // The level from before the answer, which the show needs beside the changed gear.
        int before = gear.lvl;
        return new FORGE_UPGRADE(gear, materials).Then(this, _ =>
        {
            Play(Forge.AniEquipUpgrade, show =>
            {
                show.Load(gear, before);
                show.StartUpgradeEffect();
            });
            // Empties the places of the used materials and reads the gear's experience afresh;
            // Order held the gear, so a piece chosen meanwhile gives way to it.
            LoadUpgradeItem(gear);
        });
    }

    [Sample]
    void Sample()
    {
        UIForgeItemUpgrade panel = Sample<UIForgeItemUpgrade>(ForgeUISet.eTYPE.eEQUIP_UPGRADE, UserInfo.Instance.ListInventory.Where(item => item.itemInfo.IsGear()).MaxBy(item => item.GetMaxExp() - item.exp));
        for (int i = 1; i < 7; i++)
            panel.LoadMaterialItem(Forge.comListItemSlot[i]);
    }
}
