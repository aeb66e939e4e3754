namespace Cairnwake.Game;

/// <summary>The card of a doll: how far the player's own has come, or grey for one that is still to be found.</summary>
public sealed class UIDollIcon : Component
{
    [FromLayout] public Picture bg, iconDoll, borderEff, bgName, iconUpdate;
    [FromLayout] public Label labelName, labelLvl;

    /// <summary>For lists that choose several.</summary>
    [FromLayout] public SceneObject layoutCheck;

    public ItemInfo? itemInfo { get; private set; }

    /// <summary>None for a doll that the player doesn't have.</summary>
    public ItemSlot? itemSlot { get; private set; }

    protected override void Created() => iconUpdate.Object.Active = false;

    public void Load(ItemInfo itemInfo)
    {
        this.itemInfo = itemInfo;
        itemSlot = UserInfo.Instance.GetItemSlotByItemId(itemInfo.m_nID);
        iconDoll.Image = $"{itemInfo.m_nID}";
        if (itemInfo.m_nGrade is not (ItemInfo.eGRADE_TYPE.eUNCOMMON or ItemInfo.eGRADE_TYPE.eRARE or ItemInfo.eGRADE_TYPE.eEPIC))
            return;
        // Dolls have the colours of the jobs of the same number.
        bg.Image = $"face_bg_{itemInfo.m_nGrade:D}";
        JobLook look = JobLook.Of((int)itemInfo.m_nGrade)!;
        (bgName.Image, borderEff.Colour) = (look.NamePlate, look.Glow);
    }

    /// <summary>Looks again at the player's doll.</summary>
    public void Load()
    {
        if (itemInfo is null)
            return;
        itemSlot = UserInfo.Instance.GetItemSlotByItemId(itemInfo.m_nID);
        iconUpdate.Object.Active = false;
        iconDoll.Grey = itemSlot is null;
        iconDoll.Colour = itemSlot is null ? ColorPalette.UITabOffColor : Colour.White;
        labelLvl.Text = itemSlot is null ? "" : UtilFunc.LevelText(itemSlot.lvl);
        labelName.Text = itemSlot is null
            ? TextManager.Instance.GetClientText("CODE_676")
            : $"{itemSlot.exp}/{DollManager.Instance.GetLevelInfo(itemInfo.m_nGrade, itemSlot.lvl)?.NeedExp}";
    }

    /// <summary>What a touch does depends on the screen that the card lies on.</summary>
    protected override void Clicked()
    {
        UIManager hub = UIManager.Instance;
        SoundManager.PlayUi("se_button");
        if (itemInfo is null)
            return;
        if (hub.IsForgeActive())
            hub.ForgeUI.Touch(this);
        else if (hub.IsAgitActive() && hub.AgitUI.tabType == BtnAgitTab.eTYPE.eTEAM_INFO && itemSlot is not null)
            hub.LoadItemInfo(itemSlot, true, false);
        else if (hub.IsItemSelectActive())
            UIManager.Instance.UIItemSelectDialog.Ask(itemInfo);
    }
}
