/*
 * Transcends a piece of gear by using up a material. The first item chosen becomes itemSlot, the
 * next materialSlot; LoadTransItem shows the piece beside a preview of its next step, and
 * SetMaterial refreshes price, button, marks and glow. Transcend checks and asks, then Order sends
 * the pair. The answer loads the gear again for a further step, or empties the panel when the gear
 * is at its end. SetMaterial reads itemSlot, so that field must be set first.
 */
namespace Cairnwake.Game;

/// <summary>Where gear grows beyond its last level. It takes another piece of the same, or a stone for the best grades.</summary>
public sealed class UIForgeItemTrans : ForgePanel
{
    [FromLayout] public UIItemIcon uiItemIcon, uiMaterialIcon, uiTransItemIcon;
    [FromLayout] public Component btnItemTrans;

    public ItemSlot? itemSlot { get; private set; }
    public ItemSlot? materialSlot { get; private set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eEQUIP;

    /// <summary>
    /// The limit is looked up by the number of the grade, so the table needs an entry for every
    /// grade that can come here.
    /// </summary>
    static bool IsAtEnd(ItemSlot item) => item.transCnt >= ItemInfo.MAX_ITEM_TRANS_LVL[(int)item.itemInfo.m_nGrade];

    /// <summary>
    /// The row for the present count, or for one that lies further on. It may be null, which
    /// callers take as no such step.
    /// </summary>
    static LevelInfo? Step(ItemSlot item, int further = 0) => ItemLevelUpManager.Instance.GetTransInfo(item.itemInfo.m_nGrade, item.transCnt + further);

    protected override void Take(ItemSlot itemSlot) => LoadTransItem(itemSlot);

    public override void Init(bool IsInvenReload)
    {
        itemSlot = null;
        uiItemIcon.Init();
        uiTransItemIcon.Init();
        SetMaterial(null);
        if (IsInvenReload)
            Forge.LoadInven(false);
    }

    public override void Renew()
    {
        // Losing the piece empties the whole panel; losing the material clears just that place and
        // keeps the piece.
        if (itemSlot is not null && !IsThere(itemSlot))
            Init(false);
        else if (materialSlot is not null && !IsUsable(materialSlot))
            SetMaterial(null);
    }

    public void LoadTransItem(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        Show(uiItemIcon, itemSlot, Step(itemSlot));
        uiTransItemIcon.Init();
        // Without a row for the next step the preview stays empty.
        if (Step(itemSlot, 1) is { } next)
        {
            Show(uiTransItemIcon, itemSlot, next);
            uiTransItemIcon.LoadEquipStar(next.transCnt);
            uiTransItemIcon.itemSlot = null; // it is only what would be
        }
        // Drops the material chosen for an earlier piece, which may not suit this one.
        SetMaterial(null);
        Forge.LoadInven(true);
    }

    /// <summary>With the level up to which it can be improved.</summary>
    static void Show(UIItemIcon icon, ItemSlot item, LevelInfo? step)
    {
        icon.SetIcon(item, true, true);
        icon.labelLvl.Text += $"/{step?.maxLvl}";
    }

    void SetMaterial(ItemSlot? material)
    {
        // A material needs a piece already loaded, because price and lock are worked out from
        // itemSlot. With null it may be called at any time.
        materialSlot = material;
        if (material is not null)
            uiMaterialIcon.SetIcon(material, true, true);
        else
            uiMaterialIcon.Init((int)(itemSlot?.itemInfo.m_eEquipType ?? ItemInfo.eEQUIP_TYPE.eNONE));
        btnItemTrans.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, material is null ? 0 : Step(itemSlot!)?.needGold ?? 0);
        btnItemTrans.SetLock(material is null || IsAtEnd(itemSlot!));
        Forge.RefreshMarks();
        if (material is not null)
            StopGlow();
        else
            Glow(itemSlot is null ? uiItemIcon : uiMaterialIcon);
    }

    /// <summary>
    /// Asks two different things. Without a piece it offers gear that can still grow; with one it
    /// offers what can be used up for it, so worn items and the piece itself drop out. Locked items
    /// are out in both cases.
    /// </summary>
    public override bool Offers(ItemSlot item) => !item.IsLock && (itemSlot is null
        ? !item.itemInfo.IsStone() && !IsAtEnd(item)
        : item != itemSlot && !item.IsWorn && itemSlot.itemInfo.IsTransMaterial(item.itemInfo));

    /// <summary>
    /// Without a material the id on the right is null, which equals no item's id.
    /// </summary>
    public override bool IsMaterial(ItemSlot item) => item.id == materialSlot?.id;

    /// <summary>Another material takes the place of the one before.</summary>
    public override bool LoadMaterialItem(ItemSlot item)
    {
        // The first click picks the piece and the second a material; a click on that same material
        // takes it out again.
        if (itemSlot is null)
            LoadTransItem(item);
        else
            SetMaterial(IsMaterial(item) ? null : item);
        return true;
    }

    public override void ReleaseEquip(ItemSlot item)
    {
        if (item.id == itemSlot?.id)
            Init(true);
        else
            SetMaterial(null);
    }

    void Transcend()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (itemSlot is null || materialSlot is null)
            return;
        if (materialSlot.IsLock || Step(itemSlot) is null)
        {
            DialogManager.Notice(texts.GetClientText(materialSlot.IsLock ? "ERR_41" : "CODE_163")); // it was locked on its page meanwhile
            return;
        }
        if (!btnItemTrans.Object.GetBelow<Cost>()!.Check())
            return;
        // Order is handed over as a method and not called here, so piece and material are read
        // when it runs, not when the question appears.
        DialogManager.Ask(texts.GetClientText("CODE_323", itemSlot.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eEQUIP_TRANS, Order, texts.GetClientText("CODE_146"));
    }

    public override PacketBase? Order()
    {
        if (itemSlot is not { } gear || materialSlot is not { } material)
            return null;
        // Kept before sending, because the show needs the old count beside the gear as it is after
        // the answer.
        int before = gear.transCnt;
        return new WebMassage.ITEM_TRANS(gear, material).Then(this, _ =>
        {
            Play(Forge.AniEquipTrans, show =>
            {
                show.Load(gear, before);
                show.StartUpgradeEffect();
            });
            // Gear at its limit can't be worked on further, so the panel is cleared for another
            // piece.
            if (IsAtEnd(gear))
                Init(true);
            else
                LoadTransItem(gear);
        });
    }

    [Sample]
    void Sample()
    {
        List<ItemSlot> bag = UserInfo.Instance.ListInventory;
        UIForgeItemTrans panel = Sample<UIForgeItemTrans>(ForgeUISet.eTYPE.eEQUIP_TRANS, bag.First(item => item.itemInfo.IsGear() && item.itemInfo.m_nGrade == ItemInfo.eGRADE_TYPE.eLEGENDARY && !IsAtEnd(item)));
        if (Forge.comListItemSlot.Count > 0)
            panel.LoadMaterialItem(Forge.comListItemSlot[0]);
    }
}
