/*
 * Orders new spell stats for one piece of gear while locked lines are kept. A chosen piece goes
 * through LoadSpellGiveItem to LoadInfo, which fills the boxes and drops their locks. A click on
 * BtnSpellGiveLock climbs to the panel's Toggle, which checks the limit and the seals before it
 * changes the box. The locks live in the boxes alone: the seal labels, the price check and the
 * packet read them from there. The answer loads the same piece again, so locks must be set anew
 * for another try.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>Where gear gets other stats. Up to two of its three can be kept, each for a seal.</summary>
public sealed class UIForgeItemSpellgive : ForgePanel
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public UISpellGiveBox[] uiSpellgiveBox;
    [FromLayout] public Component btnForgeSpellGive;

    /// <summary>Seals that are left when those for the locked lines are gone.</summary>
    [FromLayout] public Label labelLockCnt, labelLockCnt2;

    public ItemSlot? itemSlot { get; private set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eEQUIP;

    /// <summary>
    /// Counted from the boxes on each call, so the number can't drift from what they show.
    /// </summary>
    public int GetLockCount() => uiSpellgiveBox.Count(box => box.IsLock);

    protected override void Take(ItemSlot itemSlot) => LoadSpellGiveItem(itemSlot, true);

    public override void Init(bool IsInvenReload)
    {
        itemSlot = null;
        uiItemIcon.Init();
        // Reads the itemSlot field, so that has to be null by now for the lines to go blank and
        // the price to fall to 0.
        LoadInfo();
        Glow(uiItemIcon);
        if (IsInvenReload)
            Forge.LoadInven(false);
    }

    public override void Renew()
    {
        // While the piece is still there, the seal counts alone are refreshed. LoadInfo would
        // serve too, but it would throw away the player's locks.
        if (itemSlot is not null && !IsThere(itemSlot))
            Init(false);
        else
            LoadLockMatCnt();
    }

    public void LoadSpellGiveItem(ItemSlot itemSlot, bool IsInvenLoad)
    {
        // Set before LoadInfo, which takes the piece from the field and not from a parameter.
        this.itemSlot = itemSlot;
        uiItemIcon.SetIcon(itemSlot, true, true);
        LoadInfo();
        StopGlow();
        if (IsInvenLoad)
            Forge.LoadInven(true);
    }

    /// <summary>Nothing is kept any more.</summary>
    void LoadInfo()
    {
        // Loading a box also unlocks it, so the lock count is 0 when LoadLockMatCnt runs at the
        // end.
        for (int i = 0; i < uiSpellgiveBox.Length; i++)
            uiSpellgiveBox[i].Load(itemSlot, i);
        // The gold follows from the grade and not from the locks; what those take is shown by the
        // two seal labels.
        btnForgeSpellGive.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, itemSlot is null ? 0 : SpellGiveManager.Instance.GetSGCost(itemSlot.itemInfo.m_nGrade));
        btnForgeSpellGive.SetLock(itemSlot is null);
        LoadLockMatCnt();
    }

    void LoadLockMatCnt()
    {
        int locks = GetLockCount();
        labelLockCnt.Text = Left(SpellGiveManager.FirstLock, locks >= 1);
        labelLockCnt2.Text = Left(SpellGiveManager.SecondLock, locks >= 2);

        // Shows the stock as if the locks were already paid: with 3 seals of the first kind and
        // one line locked it reads 2. A second lock lowers the other label and leaves this one at
        // 2.
        static string Left(ePAY_TYPE seal, bool isUsed) => UtilFunc.CommaNumberString(UserInfo.Instance.GetItemCountByItemId((int)seal) - (isUsed ? 1 : 0));
    }

    /// <summary>
    /// Other gear is still offered while a piece is loaded, because a click on it swaps the piece.
    /// </summary>
    public override bool Offers(ItemSlot item) => !item.itemInfo.IsStone() && item != itemSlot;

    public override bool LoadMaterialItem(ItemSlot item)
    {
        LoadSpellGiveItem(item, true);
        return true;
    }

    /// <summary>Keeps a line, or gives it free again.</summary>
    internal void Toggle(UISpellGiveBox box)
    {
        SoundManager.PlayUi("se_button");
        // Giving a line free needs no check. The first lock needs a seal of the first kind; with
        // one lock held, the next needs a seal of both kinds, as the price then takes one of each.
        if (!box.IsLock)
        {
            int locks = GetLockCount();
            if (locks >= SpellGiveManager.MAX_LOCK_CNT || !UtilFunc.IsPayCheck(SpellGiveManager.FirstLock, 1, true)
                || locks == 1 && !UtilFunc.IsPayCheck(SpellGiveManager.SecondLock, 1, true))
                return;
        }
        box.Lock(!box.IsLock);
        // Runs after the box has changed, since it counts the new state. At the limit the unlocked
        // boxes are barred, while locked ones stay usable, or no lock could be taken back.
        foreach (UISpellGiveBox other in uiSpellgiveBox)
            other.SetLockable(other.IsLock || GetLockCount() < SpellGiveManager.MAX_LOCK_CNT);
        LoadLockMatCnt();
        SoundManager.PlayUi("se_lock");
    }

    void Enchant()
    {
        SoundManager.PlayUi("se_button");
        if (itemSlot is null)
            return;
        // Goes through the whole price for this grade and number of locks; the first thing that
        // can't be paid ends it before anything is sent.
        foreach ((ePAY_TYPE goods, int count) in SpellGiveManager.Instance.GetPrice(itemSlot.itemInfo.m_nGrade, GetLockCount()))
            if (!UtilFunc.IsPayCheck(goods, count, true))
                return;
        Order()?.Send();
    }

    /// <summary>
    /// The locks are read when the packet is built. The piece is held in gear, so the answer deals
    /// with the piece that was sent even if another was chosen meanwhile. The layout must supply at
    /// least three boxes.
    /// </summary>
    public override PacketBase? Order() => itemSlot is not { } gear ? null
        : new SPELL_GIVE(gear, uiSpellgiveBox[0].IsLock, uiSpellgiveBox[1].IsLock, uiSpellgiveBox[2].IsLock).Then(this, _ =>
        {
            Play(Forge.AniEquipSpellGive, show => show.StartAni(gear));
            LoadSpellGiveItem(gear, false);
        });

    [Sample]
    void Sample()
    {
        UIForgeItemSpellgive panel = Sample<UIForgeItemSpellgive>(ForgeUISet.eTYPE.eEQUIP_SPELLGIVE, UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsGear() && item.statInfo.SGType[0] != eSTATUS.eNONE));
        panel.Toggle(panel.uiSpellgiveBox[0]);
    }
}

/// <summary>One of the stats that gear got from a spell. Where it can be kept, there is a button for that, and the range that it comes from.</summary>
public sealed class UISpellGiveBox : Component
{
    [FromLayout] public Label labelStatName, labelStatVal;
    [FromLayout(Optional = true)] public Label? labelStatDesc;
    [FromLayout(Optional = true)] public BtnSpellGiveLock? btnLock;

    public bool IsLock { get; private set; }

    /// <summary>A line of a piece, which may be empty.</summary>
    public void Load(ItemSlot? itemSlot, int line)
    {
        TextManager texts = TextManager.Instance;
        // No piece and a piece with an empty line both come out as eNONE, so the rest needs a
        // single test.
        eSTATUS status = itemSlot?.statInfo.SGType[line] ?? eSTATUS.eNONE;
        bool isThere = status != eSTATUS.eNONE;
        // The first letter of the enum name is cut off to form the text key: eHP gives
        // STAT_NAME_HP.
        labelStatName.Text = texts.GetClientText(isThere ? $"STAT_NAME_{$"{status}"[1..]}" : "CODE_68");
        labelStatVal.Text = isThere ? $"+{itemSlot!.statInfo.SGValue[line]}{(UtilFunc.IsSGStatPercent(status) ? "%" : "")}" : "";
        if (labelStatDesc != null)
        {
            // The range depends on the kind of equipment, and its arrays are indexed by the number
            // of the status.
            SGStatInfo? range = isThere ? SpellGiveManager.Instance.GetSGStatInfo(itemSlot!.itemInfo.m_eEquipType) : null;
            labelStatDesc.Text = range is null ? "" : texts.GetClientText("CODE_584", $"{range.minVal[(int)status]}", $"{range.maxVal[(int)status]}");
        }
        if (btnLock != null)
            btnLock.Object.Active = isThere;
        SetLockable(true);
        Lock(false);
    }

    /// <summary>
    /// Sets the state and the colours without checking limit or seals; Toggle has to do that before
    /// it calls this.
    /// </summary>
    public void Lock(bool IsLock)
    {
        this.IsLock = IsLock;
        labelStatName.Colour = IsLock ? ColorPalette.UITabTextOffColor : ColorPalette.UIBaseColor3;
        labelStatVal.Colour = IsLock ? ColorPalette.UITabTextOffColor : ColorPalette.STAT_GREEN_COLOR;
        if (labelStatDesc != null)
            labelStatDesc.Colour = IsLock ? ColorPalette.UITabTextOffColor : ColorPalette.UIBaseColor;
        if (btnLock != null)
            btnLock.Select(IsLock);
    }

    /// <summary>Only so many lines can be kept.</summary>
    public void SetLockable(bool isLockable)
    {
        if (btnLock != null)
            btnLock.SetLock(!isLockable);
    }
}

/// <summary>Keeps the line that it stands in, or gives it free again.</summary>
public sealed class BtnSpellGiveLock : Component
{
    [FromLayout] public Picture iconLock;
    [FromLayout] public Label labelText;

    public bool isLock { get; private set; }

    public void Select(bool isLock)
    {
        this.isLock = isLock;
        Get<Picture>()!.Image = isLock ? "Btn_Grey_h60" : "Btn_Orange_h60";
        iconLock.Image = isLock ? "Icon_Lock2_w" : "Icon_UnLock2_w";
        labelText.Text = TextManager.Instance.GetClientText(isLock ? "CODE_1117" : "CODE_1116");
    }

    /// <summary>
    /// Changes nothing itself. If the panel agrees, the new state comes back through Lock and
    /// Select, so a refused click leaves the button as it was.
    /// </summary>
    protected override void Clicked() => Object.GetAbove<UIForgeItemSpellgive>()!.Toggle(Object.GetAbove<UISpellGiveBox>()!);
}
