/*
 * Sells a batch of chosen items and plays the gold they brought. ForgeManyPanel works with the
 * choice in dicSelectItem; this class gives it the limit, the grade buttons and the rule for plain
 * items, and redraws price and count in ShowChosen. Sell asks first, Order builds the packet, and
 * its answer empties the panel before StartSellAni shows the gold.
 */
namespace Cairnwake.Game;

/// <summary>Where gear is sold, many pieces at once. The gold for them rises from the price.</summary>
public sealed class UIForgeItemSell : ForgeManyPanel
{
    public const int MAX_MAT_CNT = 50;

    [FromLayout] public Label labelSellPrice, labelSellCnt, labelAddGold;
    [FromLayout] public Widget layoutAddGold;
    [FromLayout] public Picture iconAddGold;
    [FromLayout] public Component btnSellOK;
    [FromLayout] public BtnBatchType[] btnSellBatchType;

    readonly List<Tween> moves = [];
    Vector3 goldStart;

    public override TabInvenType.eTYPE? Tab => null;

    protected override int Most => MAX_MAT_CNT;

    protected override BtnBatchType[] Grades => btnSellBatchType;

    /// <summary>
    /// StartSellAni moves the widget upwards, so its resting place is kept here once and every run
    /// starts from it.
    /// </summary>
    protected override void Created() => goldStart = layoutAddGold.Pose.Position;

    public override void Init(bool IsInvenReload)
    {
        layoutAddGold.Alpha = 0;
        base.Init(IsInvenReload);
    }

    /// <summary>What was transcended is not sold by the way.</summary>
    protected override bool IsPlain(ItemSlot item) => !item.itemInfo.IsStone() && item.transCnt == 0;

    protected override void ShowChosen()
    {
        // Summed afresh from the whole choice, so there is no running total to keep in step; an
        // empty choice gives 0.
        labelSellPrice.Text = UtilFunc.CommaNumberString(dicSelectItem.Values.Sum(item => item.itemInfo.m_nPrice));
        labelSellCnt.Text = $"{TextManager.Instance.GetClientText("CODE_1104")}: {dicSelectItem.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{MAX_MAT_CNT}";
        Forge.RefreshMarks();
    }

    void Sell() => AskToGiveUp(UIDialogBtn.eBTN_TYPE.eSELL, "CODE_341", "CODE_349", nothingChosen: "ERR_32", warning: "CODE_1087", item => item.lvl > 1);

    /// <summary>Where things are sold one after the other, the gold rises without a word.</summary>
    public override PacketBase Order() => new WebMassage.SELL_ITEM([.. dicSelectItem.Values]).Then(this, answer =>
    {
        SoundManager.PlayUi("se_gold_buy");
        // Must come before StartSellAni: Init sets the alpha of layoutAddGold to 0 and would hide
        // the gold again.
        Init(false);
        StartSellAni(answer["updateUserInfo"]["addGold"].Int);
    });

    /// <summary>Begins anew when the player sells again meanwhile.</summary>
    public void StartSellAni(int addGold)
    {
        // The tweens of an earlier sale work on the same widget. They are ended before position,
        // scale and alpha are set, so they have no say in where this run begins.
        foreach (Tween move in moves)
            move.Finish();
        moves.Clear();
        labelAddGold.Text = UtilFunc.CommaNumberString(addGold);
        UtilFunc.CenterText(0, iconAddGold, labelAddGold);
        layoutAddGold.Pose.Position = goldStart;
        layoutAddGold.Pose.Scale = new Vector3(0.5f, 0.5f, 1);
        layoutAddGold.Alpha = 1;
        moves.Add(layoutAddGold.Pose.ScaleTo(1.4f, 0.2f));
        moves.Add(layoutAddGold.Pose.MoveYTo(goldStart.Y + 60, 1));
        // The delay of 1 equals the time of the rise, so the gold starts to fade when it has
        // reached the top.
        moves.Add(layoutAddGold.FadeTo(0, 0.4f, delay: 1));
    }

    [Sample]
    void Sample()
    {
        UIForgeItemSell panel = Sample<UIForgeItemSell>(ForgeUISet.eTYPE.eSELL, null);
        for (int i = 0; i < 5; i++)
            panel.LoadMaterialItem(Forge.comListItemSlot[i]);
    }
}
