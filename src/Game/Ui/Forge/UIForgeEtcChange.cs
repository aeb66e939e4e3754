/*
 * Lets the player choose how many times to trade one kind of goods and gold for another. Init must
 * come first, since the counts and the exchange itself read the row it stores. ShowCount then
 * works out the remainder, gain and cost from the counter, and Exchange sends that same count.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>Exchanges goods for better ones, as often as the player has enough of them.</summary>
[Screen("ui_etc_change", ScreenPlace.PoppingDialog)]
public sealed class UIForgeEtcChange : Component
{
    [FromLayout] public UIItemIcon uiComposeItemIcon, uiAddItemIcon;
    [FromLayout] public Label labelName1, labelChangeName, labelCnt1, labelCnt2;
    [FromLayout] public Counter counter;
    [FromLayout] public Component btnEtcChange;

    ComposeInfo composeInfo = null!;

    int Owned => UserInfo.Instance.GetItemCountByItemId(composeInfo.ComposeItemId);

    public void Init(ComposeInfo composeInfo)
    {
        this.composeInfo = composeInfo;
        Show(uiComposeItemIcon, labelName1, composeInfo.ComposeItemId);
        Show(uiAddItemIcon, labelChangeName, composeInfo.AddItemId);
        // Whole division gives the upper limit: 25 owned at 10 each allow 2 exchanges. NeedCnt
        // must not be zero.
        counter.Load(0, Owned / composeInfo.NeedCnt, 0);
        ShowCount();

        static void Show(UIItemIcon icon, Label name, int item)
        {
            icon.SetIcon(item, 0);
            name.Text = icon.itemInfo?.NameColor ?? "";
        }
    }

    /// <summary>What would be left, and what comes for it.</summary>
    void ShowCount()
    {
        // With 25 owned, 10 needed and 2 times chosen, 5 are left and the label reads 5/10.
        int times = counter.Count, left = Owned - times * composeInfo.NeedCnt;
        labelCnt1.Text = $"{left}/{composeInfo.NeedCnt}";
        labelCnt1.Colour = ColorPalette.GetAmountColor(left, composeInfo.NeedCnt);
        labelCnt2.Text = $"+{times * composeInfo.AddItemCnt}";
        btnEtcChange.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, times * composeInfo.NeedGold);
        btnEtcChange.SetLock(times == 0);
    }

    void Exchange()
    {
        SoundManager.PlayUi("se_button");
        // The cost is checked first. The request names the slot in the bag, not the item id, so
        // without such a slot nothing is sent.
        if (btnEtcChange.Object.GetBelow<Cost>()!.Check() && UserInfo.Instance.GetItemSlotByItemId(composeInfo.ComposeItemId) is { } goods)
            new CHANGE_ETC(goods.id, counter.Count).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_1308")).Send();
    }

    void Close() => UIManager.Instance.CloseDialog();

    [Sample]
    void Sample()
    {
        Init(ComposeManager.Instance.GetComposeInfo(501101)!);
        counter.Load(0, Owned / composeInfo.NeedCnt, 3);
        ShowCount();
    }
}
