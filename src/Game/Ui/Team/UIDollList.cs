/*
 * Lists the player's dolls in a chosen order and shows the doll that stands with the team. The
 * list sorts what UserInfo holds into its own field, from which the rows are then filled; a change
 * of order loads it afresh from the top. The foothold keeps the inventory id of its doll and
 * dresses a figure to match. It doesn't assign a doll itself but leaves a touch to the UITeamInfo
 * above it.
 */
namespace Cairnwake.Game;

/// <summary>The player's dolls beside a team, of which one can go along.</summary>
public sealed class UIDollList : Component
{
    readonly ItemOrder order = new("UIDollList_sort_type") { IsBestFirstByDefault = false };

    [FromLayout] public Picture btnSortUpDown;
    [FromLayout] public RowList gridList;
    [FromLayout] public Choice popupSort;
    [FromLayout] public Label labelEmptyList;

    List<ItemSlot> dolls = [];

    protected override void Created()
    {
        popupSort.Entries = ItemOrder.Entries;
        labelEmptyList.Text = TextManager.Instance.GetClientText("DOLLS_NONE");
        // Reads the dolls field at each call, so the function set here once also serves the lists
        // that LoadDollList puts there later.
        gridList.Fill = (row, index) =>
        {
            UIDollIcon icon = row.Get<UIDollIcon>()!;
            ItemSlot doll = dolls[index];
            icon.Load(doll.itemInfo);
            icon.labelName.Text = doll.itemInfo.Name;
            icon.labelLvl.Text = UtilFunc.LevelText(doll.lvl);
        };
    }

    public void LoadLayout(bool IsBattleReady) => Get<ShorterList>()!.Load(IsBattleReady);

    public void LoadDollList(bool resetPosition)
    {
        order.Show(popupSort, btnSortUpDown);
        // Has to be replaced before Resize, or rows would be filled from the old list, with
        // indexes that may no longer fit.
        dolls = [.. order.Sort(UserInfo.Instance.GetDollList())];
        labelEmptyList.Object.Active = dolls.Count == 0;
        gridList.Resize(dolls.Count, resetPosition);
    }

    /// <summary>The player chose another order.</summary>
    public void SelectSortType()
    {
        // Loads only if Choose reports true, so other calls leave the list and its scroll position
        // alone.
        if (order.Choose(popupSort.Index))
            LoadDollList(true);
    }

    public void Reverse()
    {
        SoundManager.PlayUi("se_button");
        order.Reverse();
        LoadDollList(true);
    }

    [Sample]
    void Sample() => LoadDollList(true);
}

/// <summary>Where the team's doll stands.</summary>
public sealed class BtnAgitDollFootHold : Component
{
    [FromLayout] public Picture bgEffect;
    [FromLayout] public UIAdvView uiAdvView;

    /// <summary>0 for none.</summary>
    public int DollInvenId { get; private set; }

    public bool IsMarked
    {
        get => bgEffect.Object.Active;
        set => bgEffect.Object.Active = value;
    }

    protected override void Created()
    {
        uiAdvView.PubBG.Object.Active = uiAdvView.layoutUI.Active = false;
        uiAdvView.SetSortOrder(11);
        // Begins with no doll, no mark and a hidden figure.
        Init();
    }

    public void Init()
    {
        DollInvenId = 0;
        IsMarked = uiAdvView.Object.Active = false;
    }

    /// <summary>One that was chosen just now appears; one that the team had stands there.</summary>
    public void Load(int dollInvenId, bool isThere)
    {
        // Kept even if the lookups below fail. In that case the figure stays as it was, so call
        // Init first where an earlier doll must not remain in view.
        DollInvenId = dollInvenId;
        if (UserInfo.Instance.GetItemSlot(dollInvenId) is not { } slot || DollManager.Instance.GetDollInfo(slot.itemInfo.m_nID) is not { } doll)
            return;
        uiAdvView.Object.Active = true;
        UIAdvView.Dress(uiAdvView.SkeletonObj, doll);
        // A doll that was there already goes straight to idling. One just chosen plays its
        // appearance, with idling queued behind it so that it doesn't stop at the end.
        uiAdvView.SkeletonObj.SetAnimation(isThere ? GlobalVariable.STR_ANI_DOLL_IDLE : GlobalVariable.STR_ANI_DOLL_APPEAR, isThere, false);
        if (!isThere)
            uiAdvView.SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_DOLL_IDLE, true);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UITeamInfo>()!.AllocateDoll();
    }
}
