/*
 * Lets the player turn pieces of a hero into another item for cash stones. Both Init methods lead
 * to Load, which sets the icons and the counter; ShowCount then derives the labels, the price and
 * the lock from the counter, and has to run after each change of it. Exchange checks stock and
 * price before it sends.
 */
namespace Cairnwake.Game;

/// <summary>Exchanges pieces of a hero for what heroes of the same job learn from.</summary>
[Screen("ui_piece_change", ScreenPlace.PoppingDialog)]
public sealed class UIPubPieceChange : Component
{
    /// <summary>In cash stones, for each piece.</summary>
    public const int CHANGE_PRICE = 5;

    [FromLayout] public UIItemIcon uiMatItemIcon, uiChangeItemIcon;
    [FromLayout] public Label labelName1, labelCnt1, labelChangeName, labelCnt2;
    [FromLayout] public Counter counter;
    [FromLayout] public Picture btnPieceChange;
    [FromLayout] Cost layoutPay;

    /// <summary>None when the player has no such pieces.</summary>
    public ItemSlot? itemSlot { get; private set; }

    public int changeCnt => counter.Count;

    public void Init(ItemSlot itemSlot) => Load(itemSlot.itemInfo, itemSlot);

    public void Init(CharInfo charInfo)
    {
        int piece = HeroId.KeepsakeOf(charInfo.HeroIndex);
        if (ItemManager.Instance.GetItemInfo(piece) is { } info)
            Load(info, UserInfo.Instance.GetItemSlotByItemId(piece));
    }

    void Load(ItemInfo piece, ItemSlot? owned)
    {
        itemSlot = owned;
        uiMatItemIcon.SetIcon(piece.ID, 0);
        uiChangeItemIcon.SetIcon(piece.ExchangedFor, 0);
        labelName1.Text = piece.Name;
        // Read back from the icon, so SetIcon must have run before.
        labelChangeName.Text = uiChangeItemIcon.itemInfo?.Name ?? "";
        counter.Load(0, owned?.cnt ?? 0, 0);
        ShowCount();
    }

    void ShowCount()
    {
        // With 20 pieces and 12 chosen the labels read 8/20 and 12, and the price is 60. Without a
        // slot all is 0 and the button stays locked.
        int all = itemSlot?.cnt ?? 0, left = all - changeCnt;
        labelCnt1.Text = $"{left}/{all}";
        labelCnt1.Colour = ColorPalette.GetAmountColor(left, 1);
        labelCnt2.Text = $"{changeCnt}";
        layoutPay.Load(ePAY_TYPE.eCASH_STONE, changeCnt * CHANGE_PRICE);
        btnPieceChange.SetLock(changeCnt < 1);
    }

    void Exchange()
    {
        SoundManager.PlayUi("se_button");
        // The stock is compared again because it may have shrunk since the counter got its range;
        // the price is the one ShowCount loaded last.
        if (itemSlot is { } pieces && pieces.cnt >= changeCnt && layoutPay.Check())
            new WebMassage.CHANGE_PIECE(pieces.id, changeCnt).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_556")).Send();
    }

    void Close() => UIManager.Instance.CloseDialog();

    [Sample]
    void Sample()
    {
        Init(UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsKeepsake()));
        counter.Load(0, itemSlot!.cnt, 12);
        ShowCount();
    }
}
