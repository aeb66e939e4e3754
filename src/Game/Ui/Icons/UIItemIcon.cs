namespace Cairnwake.Game;

/// <summary>
/// A thing of any kind as a picture: in the frame of its grade, with its level or number and its marks. Every way to fill
/// it begins afresh, so lists can use one icon for many things.
/// </summary>
public sealed class UIItemIcon : Component
{
    const float StarStep = 15;

    /// <summary>What the icon looks like for each kind of thing; one of them is seen.</summary>
    [FromLayout] public UIItemIconBGSet DollBGSet, RuneBGSet, EquipmentBGSet, EtcBGSet;
    [FromLayout] public Picture bg;

    /// <summary>A veil over the picture, and the sign of a chosen thing.</summary>
    [FromLayout] public Picture bgSelect, iconSelect;

    /// <summary>The player keeps it; and the face of the hero who wears it, or to whom a rune is bound.</summary>
    [FromLayout] public Picture iconLock, iconRevert;

    /// <summary>For transcended equipment.</summary>
    [FromLayout] public Picture[] imgStar;
    [FromLayout] public Label labelLvl;
    [FromLayout] public Label labelOrder, labelIconText;

    /// <summary>Lists that name their things hang it below the icon.</summary>
    public Label? labelName2 { get; set; }

    /// <summary>Its place in the draw order of the panel; all that belongs to it takes the depths up to 20 above.</summary>
    public int depth { get; set; }

    public ItemInfo? itemInfo { get; set; }

    /// <summary>None for a thing that is only shown.</summary>
    public ItemSlot? itemSlot { get; set; }
    public bool check { get; private set; }

    UIItemIconBGSet[] Sets => sets ??= [DollBGSet, RuneBGSet, EquipmentBGSet, EtcBGSet];
    UIItemIconBGSet[]? sets;

    protected override void Created() => SetDepth(depth);

    /// <summary>Empties it.</summary>
    public void Init()
    {
        foreach (UIItemIconBGSet set in Sets)
            set.SetGray(false);
        SetActiveIconBGSet((int)ItemInfo.eEQUIP_TYPE.eNONE).Init((int)ItemInfo.eEQUIP_TYPE.eNONE);
        (bg.Image, bg.Colour, bg.Grey) = ("FrameItemBack_01", Colour.White, false);
        (itemInfo, itemSlot) = (null, null);
        labelLvl.Text = labelOrder.Text = labelIconText.Text = "";
        LoadEquipStar(0);
        iconRevert.Object.Active = iconLock.Object.Active = false;
        SetCheck(false);
    }

    /// <summary>The empty place for a kind of equipment.</summary>
    public void Init(int equipType)
    {
        Init();
        SetActiveIconBGSet(equipType).Init(equipType);
    }

    public UIItemIconBGSet SetActiveIconBGSet(int equipType)
    {
        bg.Object.Active = true;
        UIItemIconBGSet shown = SetOf(equipType);
        foreach (UIItemIconBGSet set in Sets)
            set.Object.Active = set == shown;
        return shown;
    }

    /// <summary>A thing as such; what is written on boxes tells them apart.</summary>
    public void SetIcon(ItemInfo? itemInfo)
    {
        Init();
        if (itemInfo is null)
            return;
        this.itemInfo = itemInfo;
        bg.Image = $"FrameItemField_0{itemInfo.m_nGrade:D}";
        SetActiveIconBGSet((int)itemInfo.m_eEquipType).Setting(itemInfo);
        if (itemInfo.IsBox())
            labelIconText.Text = itemInfo.IconText;
    }

    /// <summary>So many of a thing, as in a reward. It never shows the level of equipment.</summary>
    public void SetIcon(int itemId, int count)
    {
        ItemInfo? info = ItemManager.Instance.GetItemInfo(itemId);
        if (info is not null)
            SetIcon(info);
        itemInfo = info;
        labelLvl.Text = count > 0 && info is not null && !info.IsGachaBox() && !info.IsEquipmentItem() ? UtilFunc.CommaNumberString(count) : "";
    }

    /// <summary>With its number, or for equipment with its level.</summary>
    public void SetIcon(ItemInfo? itemInfo, int cnt)
    {
        SetIcon(itemInfo);
        if (itemInfo is null || cnt < 1 || itemInfo.IsGachaBox())
            return;
        if (itemInfo.IsEquipmentItem())
            SetLvl(cnt);
        else if (itemInfo.m_eEquipType is ItemInfo.eEQUIP_TYPE.eNONE or ItemInfo.eEQUIP_TYPE.eDOLL)
            labelLvl.Text = UtilFunc.CommaNumberString(cnt);
    }

    /// <summary>A thing that somebody owns; on demand with its wearer's face, and with the lock of one that is kept.</summary>
    public void SetIcon(ItemSlot itemSlot, bool IsVisibleEquip, bool IsVisibleLock)
    {
        ItemInfo info = itemSlot.itemInfo;
        SetIcon(info);
        if (info.m_eEquipType == ItemInfo.eEQUIP_TYPE.eNONE)
            labelLvl.Text = UtilFunc.CommaNumberString(itemSlot.cnt);
        else if (!info.IsStone())
            SetLvl(itemSlot.lvl);
        if (info.IsRune())
        {
            RuneBGSet.LoadRuneMark((int)info.m_nGrade, (int)itemSlot.statInfo.RuneStatType);
            ShowFace(UserInfo.Instance.GetAdvInfo(itemSlot.SealAIId));
        }
        else if (info.m_eEquipType != ItemInfo.eEQUIP_TYPE.eNONE)
        {
            LoadEquipStar(itemSlot.transCnt);
        }
        this.itemSlot = itemSlot;
        AdvInfo? wearer = UIManager.Instance.IsForgeActive() ? itemSlot.Wearer : itemSlot.GetUseAdvInfo();
        bool isWorn = IsVisibleEquip && ShowFace(wearer), isKept = IsVisibleLock && itemSlot.IsLock;
        iconLock.Object.Active = isKept;
        bgSelect.Object.Active = isWorn || isKept;
    }

    public void SetLvl(int lvl) => labelLvl.Text = UtilFunc.LevelText(lvl);

    /// <summary>Five stars a tier; those of the second have another colour.</summary>
    public void LoadEquipStar(int transCnt)
    {
        int shown = transCnt < 1 ? 0 : (transCnt - 1) % ItemInfo.MAX_ITEM_TRANS_PER_LVL + 1;
        for (int i = 0; i < imgStar.Length; i++)
        {
            imgStar[i].Object.Active = i < shown;
            imgStar[i].Image = transCnt > ItemInfo.MAX_ITEM_TRANS_PER_LVL ? "icon_star_03" : "icon_star_02";
            imgStar[i].Pose.Position = new Vector3((i - (shown - 1) / 2f) * StarStep, imgStar[0].Pose.Y, 0);
        }
    }

    public void SetCheck(bool check)
    {
        this.check = check;
        bgSelect.Object.Active = iconSelect.Object.Active = check;
    }

    public void SetGray(int equipType, bool isGray)
    {
        SetOf(equipType).SetGray(isGray);
        bg.Grey = isGray;
    }

    public void SetOrder(int order) => labelOrder.Text = $"{order}";

    public void SetDepth(int depth)
    {
        this.depth = depth;
        Get<Widget>()!.Depth = bg.Depth = depth;
        foreach (UIItemIconBGSet set in Sets)
            set.SetDepth(depth);
        bgSelect.Depth = depth + 4;
        for (int i = 0; i < imgStar.Length; i++)
            imgStar[i].Depth = depth + 7 + i;
        iconLock.Depth = depth + 13;
        iconSelect.Depth = depth + 14;
        iconRevert.Depth = depth + 20;
        labelLvl.Depth = labelIconText.Depth = labelOrder.Depth = 200;
    }

    public void SetScale(float scale) => Pose.Scale = new Vector3(scale, scale, 1);

    /// <summary>Opens all about the thing, to read. With <see cref="HoldForPage"/> the icon does so when it is held.</summary>
    public void OpenPage()
    {
        if (itemSlot is not null)
            UIManager.Instance.LoadItemInfo(itemSlot, false, false);
        else if (itemInfo is { m_eEquipType: ItemInfo.eEQUIP_TYPE.eDOLL })
            UIManager.Instance.LoadItemInfo(itemInfo, false, false);
        else
            UIManager.Instance.LoadDicItemInfo(itemInfo, 0, false);
    }

    /// <summary>On the page in town that tells all about a piece of equipment, a touch on the large icon locks it, or unlocks it.</summary>
    public bool IsClickAble() => TQSceneManager.Instance.CurrentScene is SceneMainMenu
        && itemSlot is { } item && item.itemInfo.m_eEquipType != ItemInfo.eEQUIP_TYPE.eNONE && !item.itemInfo.IsStone()
        && Page.Alive() is { bVisibleBtn: true } page && page.itemIcon != null;

    protected override void Clicked()
    {
        if (IsClickAble())
            new WebMassage.LOCK_ITEM(itemSlot!, itemSlot!.IsLock ? 0 : 1).Send();
    }

    UIItemInfo? Page => Object.Parent == null ? null : Object.Parent.Get<UIItemInfo>();

    UIItemIconBGSet SetOf(int equipType) => (ItemInfo.eEQUIP_TYPE)equipType switch
    {
        ItemInfo.eEQUIP_TYPE.eNONE => EtcBGSet,
        >= ItemInfo.eEQUIP_TYPE.eRUNE_1 and <= ItemInfo.eEQUIP_TYPE.eRUNE_3 => RuneBGSet,
        ItemInfo.eEQUIP_TYPE.eDOLL => DollBGSet,
        _ => EquipmentBGSet,
    };

    bool ShowFace(AdvInfo? hero)
    {
        if (hero is null)
            return false;
        iconRevert.Image = $"adv_face_{hero.charInfo.HeroIndex}";
        return iconRevert.Object.Active = true;
    }
}

/// <summary>The picture of one kind of thing in the frame of its grade, or the empty place for it.</summary>
public sealed class UIItemIconBGSet : Component
{
    static readonly string[] Sockets =
        ["HoleEtc_01", "HoleWeapon_01", "HoleArmor_01", "HoleAccessory_01", "HoleRune_01", "HoleRune_02", "HoleRune_03", "HoleEtc_01"];

    [FromLayout] public Picture Icon, Border;

    /// <summary>Over a rune, the stat that it raises.</summary>
    [FromLayout] public Picture IconRune;

    public void Init(int equipType)
    {
        if (equipType >= Sockets.Length)
            return;
        Icon.Image = Sockets[equipType];
        Border.Image = "FrameItem_01";
        IconRune.Object.Active = false;
    }

    public void Setting(ItemInfo itemInfo)
    {
        Border.Image = $"FrameItem_0{itemInfo.m_nGrade:D}";
        Icon.Image = itemInfo.ResName;
        IconRune.Object.Active = itemInfo.IsRune();
        if (itemInfo.IsRune())
            LoadRuneMark((int)itemInfo.m_nGrade, (int)eSTATUS.eNONE);
    }

    /// <summary>Lays the mark into the stone, which has another shape in each grade.</summary>
    public void LoadRuneMark(int eGrade, int eStatus)
    {
        IconRune.Image = $"rune_mark_{eStatus}";
        IconRune.FitSize();
        eSTATUS status = (eSTATUS)eStatus;
        bool isHigh = status is eSTATUS.eHP or eSTATUS.eARMOR or eSTATUS.eCRITICAL_REDUCTION;
        (float? scale, Vector2? at) = ((ItemInfo.eGRADE_TYPE)eGrade, status) switch
        {
            (ItemInfo.eGRADE_TYPE.eCOMMON, eSTATUS.eNONE) => (null, new(0, 8)),
            (ItemInfo.eGRADE_TYPE.eUNCOMMON, eSTATUS.eNONE) => (null, new(0, -1)),
            (ItemInfo.eGRADE_TYPE.eRARE, eSTATUS.eNONE) => (null, new(0, -5)),
            (ItemInfo.eGRADE_TYPE.eEPIC or ItemInfo.eGRADE_TYPE.eLEGENDARY, eSTATUS.eNONE) => (null, new(0, 0)),
            (ItemInfo.eGRADE_TYPE.eCOMMON, _) => (0.85f, OnCommon(status)),
            (ItemInfo.eGRADE_TYPE.eUNCOMMON, _) => (0.9f, new(0, isHigh ? -3 : -1)),
            (ItemInfo.eGRADE_TYPE.eRARE, _) => (1, new(0, isHigh ? -7 : -5)),
            (ItemInfo.eGRADE_TYPE.eEPIC or ItemInfo.eGRADE_TYPE.eLEGENDARY, _) => (1, new(0, isHigh ? -2 : 0)),
            _ => ((float?)null, (Vector2?)null),
        };
        if (scale is { } factor)
            IconRune.Pose.Scale = new Vector3(factor, factor, 1);
        if (at is { } place)
            IconRune.Pose.Position = new Vector3(place, 0);
    }

    public void SetGray(bool isGray)
    {
        Border.Grey = Icon.Grey = isGray;
        Border.Colour = Icon.Colour = IconRune.Colour = isGray ? ColorPalette.UICostIconLockColor : Colour.White;
    }

    public void SetDepth(int depth)
    {
        Icon.Depth = depth + 1;
        IconRune.Depth = depth + 2;
        Border.Depth = depth + 5;
    }

    static Vector2? OnCommon(eSTATUS status) => status switch
    {
        eSTATUS.eHP or eSTATUS.ePIERCE => new(0, 10),
        eSTATUS.eARMOR or eSTATUS.eDAMAGE or eSTATUS.eCRITICAL_REDUCTION => new(0, 8),
        eSTATUS.eDODGE => new(5, 10),
        eSTATUS.eACCURACY => new(0, 9),
        eSTATUS.eCRITICAL or eSTATUS.eCRITICAL_RES => new(0, 11),
        eSTATUS.eCRITICAL_DAMAGE => new(2, 11),
        _ => null,
    };
}
