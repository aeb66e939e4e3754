/*
 * Holds up to two pieces of gear and sends them off to be combined for gold. Picks from the list
 * arrive in LoadMaterialItem, which fills the first place, then the second, or takes a placed
 * piece out again. Each change ends in the private Load, which sets both slots and redraws icons,
 * cost, chance, marks and glow from them. Combine checks the pieces once more and asks the player,
 * and Order sends the request.
 */
namespace Cairnwake.Game;

/// <summary>Where two pieces of gear of one grade become another, with some luck of the next grade.</summary>
public sealed class UIForgeItemCombine : ForgePanel
{
    [FromLayout] public UIItemIcon uiMaterialIcon1, uiMaterialIcon2;
    [FromLayout] public Component btnItemCombine;
    [FromLayout] public Label labelNextProb;

    public ItemSlot? materialSlot1 { get; private set; }
    public ItemSlot? materialSlot2 { get; private set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eEQUIP;

    /// <summary>None where there is nothing to combine.</summary>
    ItemCombineInfo? Row => materialSlot1 is { } one && materialSlot2 is { } other
        ? ItemManager.Instance.GetCombineInfo((int)one.itemInfo.m_nGrade, one.lvl + other.lvl) : null;

    /// <summary>
    /// The places are emptied first, so a worn piece that LoadMat1 refuses leaves the panel empty.
    /// </summary>
    public override void Open(ItemSlot? itemSlot)
    {
        Init(true);
        if (itemSlot is not null)
            LoadMat1(itemSlot);
    }

    /// <summary>
    /// Return in the forge passes false because it loads the list itself afterwards.
    /// </summary>
    public override void Init(bool IsInvenReload)
    {
        Load(null, null);
        if (IsInvenReload)
            Forge.LoadInven(false);
    }

    public override void Renew()
    {
        // A placed piece stays only while it is still there, unlocked and not worn.
        ItemSlot[] left = [.. new[] { materialSlot1, materialSlot2 }.OfType<ItemSlot>().Where(item => IsThere(item) && !item.IsLock && !item.IsWorn)];
        // Fewer left than were placed means a piece dropped out. If one of two remains, it takes
        // the first place, whichever place it had; if both remain, nothing is redrawn.
        if (left.Length < (materialSlot2 is not null ? 2 : materialSlot1 is not null ? 1 : 0))
            Load(left.FirstOrDefault(), null);
    }

    /// <summary>What is worn is not used up, even when it is what the player came with.</summary>
    public void LoadMat1(ItemSlot matSlot)
    {
        if (RefuseWorn(matSlot))
            return;
        Load(matSlot, null);
        // What Offers accepts depends on the first piece, so the list must be loaded again here.
        // Placing the second piece doesn't change it.
        Forge.LoadInven(true);
    }

    /// <summary>
    /// The second place is filled only when the first is, and callers must keep to that: Renew
    /// counts the pieces by it.
    /// </summary>
    void Load(ItemSlot? one, ItemSlot? other)
    {
        (materialSlot1, materialSlot2) = (one, other);
        Show(uiMaterialIcon1, one);
        Show(uiMaterialIcon2, other);
        // Read after the slots are set, as it is looked up by the first piece's grade and the sum
        // of both levels: levels 3 and 5 ask for 8. No row means zero gold, a locked button and no
        // chance text.
        ItemCombineInfo? row = Row;
        btnItemCombine.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, row?.needGold ?? 0);
        btnItemCombine.SetLock(row is null);
        labelNextProb.Text = row is null ? "" : Chance(row);
        // The marks come from IsMaterial, which reads the slots set above.
        Forge.RefreshMarks();
        if (other is not null)
            StopGlow();
        else
            Glow(one is null ? uiMaterialIcon1 : uiMaterialIcon2);
    }

    static void Show(UIItemIcon icon, ItemSlot? item)
    {
        if (item is null)
            icon.Init();
        else
            icon.SetIcon(item, true, true);
    }

    /// <summary>How likely the next grade is.</summary>
    static string Chance(ItemCombineInfo row)
    {
        TextManager texts = TextManager.Instance;
        return texts.GetClientText("CODE_818", texts.GetClientText($"ITEM_GRADE_{row.GradeOfResult(true):D}"), $"[{ColorPalette.COUNT_GREEN_COLOR_16}]{row.GetProb()}");
    }

    /// <summary>
    /// While the first place is empty, worn gear is offered too and is refused with a notice when
    /// picked. After that only unworn pieces of the first one's grade are offered.
    /// </summary>
    public override bool Offers(ItemSlot item) => !item.IsLock && !item.itemInfo.IsStone()
        && (materialSlot1 is null || item.itemInfo.m_nGrade == materialSlot1.itemInfo.m_nGrade && !item.IsWorn);

    public override bool IsMaterial(ItemSlot item) => item.id == materialSlot1?.id || item.id == materialSlot2?.id;

    /// <summary>
    /// With both places full, picking a third piece changes nothing, yet the pick still counts as
    /// handled.
    /// </summary>
    public override bool LoadMaterialItem(ItemSlot item)
    {
        if (IsMaterial(item))
            ReleaseEquip(item);
        else if (materialSlot1 is null)
            LoadMat1(item);
        else if (materialSlot2 is null)
            Load(materialSlot1, item);
        return true;
    }

    /// <summary>The other piece moves up.</summary>
    public override void ReleaseEquip(ItemSlot item)
    {
        if (item.id == materialSlot2?.id)
            Load(materialSlot1, null);
        else if (materialSlot2 is { } other)
            LoadMat1(other);
        else
            Init(true);
    }

    static bool RefuseWorn(ItemSlot item)
    {
        if (item.IsWorn)
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_492"));
        return item.IsWorn;
    }

    void Combine()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        // A piece may have been put on since it was placed, so both are tested again. The first
        // worn one ends the check, which gives one notice, not two.
        if (materialSlot1 is not { } one || materialSlot2 is not { } other || RefuseWorn(one) || RefuseWorn(other))
            return;
        if (one.IsLock || other.IsLock)
        {
            DialogManager.Notice(texts.GetClientText("ERR_41")); // it was locked on its page meanwhile
            return;
        }
        if (!btnItemCombine.Object.GetBelow<Cost>()!.Check())
            return;
        DialogManager.Ask(texts.GetClientText("CODE_352", one.ItemNameColorText(), other.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eEQUIP_COMBINE, Order, texts.GetClientText("CODE_149"));
    }

    /// <summary>
    /// Both pieces are kept in locals, because the show still needs them while Init empties the
    /// places.
    /// </summary>
    public override PacketBase? Order() => materialSlot1 is not { } one || materialSlot2 is not { } other ? null : new WebMassage.FORGE_COMBINE(one, other).Then(this, answer =>
    {
        Play(Forge.AniEquipCombine, show =>
        {
            show.Load(answer["updateItemInven"].FirstOrDefault()["insertItemInfo"]["id"].Int, one, other);
            show.StartUpgradeEffect();
        });
        Init(true);
    });

    [Sample]
    void Sample()
    {
        UIForgeItemCombine panel = Sample<UIForgeItemCombine>(ForgeUISet.eTYPE.eEQUIP_COMBINE, null);
        panel.LoadMaterialItem(Forge.comListItemSlot.First(item => item.itemInfo.m_nGrade == ItemInfo.eGRADE_TYPE.eRARE && !item.IsWorn));
        panel.LoadMaterialItem(Forge.comListItemSlot[1]);
    }
}
