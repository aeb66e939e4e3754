namespace Cairnwake.Game;

/// <summary>Where gear is sold, many pieces at once. The gold for them rises from the price.</summary>
public sealed class UIForgeItemSell : ForgePanel
{
    public const int MAX_MAT_CNT = 50;

    [FromLayout] public Label labelSellPrice, labelSellCnt, labelAddGold;
    [FromLayout] public Widget layoutAddGold;
    [FromLayout] public Picture iconAddGold;
    [FromLayout] public Component btnSellOK;
    [FromLayout] public BtnBatchType[] btnSellBatchType;

    readonly List<Tween> moves = [];
    Vector3 goldStart;

    /// <summary>What was chosen, by its number in the bag.</summary>
    public OrderedDictionary<int, ItemSlot> dicSelectItem { get; } = [];

    public override TabInvenType.eTYPE? Tab => null;

    public override bool HasSmith => true;

    protected override void Created() => goldStart = layoutAddGold.Pose.Position;

    public override void Init(bool IsInvenReload)
    {
        foreach (BtnBatchType button in btnSellBatchType)
            button.Init();
        dicSelectItem.Clear();
        layoutAddGold.Alpha = 0;
        LoadSellPrice();
        if (IsInvenReload)
            Forge.LoadInven(true);
    }

    public override bool Offers(ItemSlot item) => !item.IsEquip() && !item.IsLock;

    public override bool IsMaterial(ItemSlot item) => dicSelectItem.ContainsKey(item.id);

    public override bool Take(ItemSlot item)
    {
        if (dicSelectItem.Remove(item.id) || Add(item))
            LoadSellPrice();
        return true;
    }

    bool Add(ItemSlot item) => dicSelectItem.Count < MAX_MAT_CNT && dicSelectItem.TryAdd(item.id, item);

    /// <summary>What was transcended stays, also when the player chose it by hand.</summary>
    public override void CheckBatch(bool select, ItemInfo.eGRADE_TYPE Grade)
    {
        foreach (ItemSlot item in Forge.comListItemSlot.Where(item => item.itemInfo.m_nGrade == Grade && !item.itemInfo.IsStone() && !item.IsEquip() && item.transCnt == 0))
            if (select)
                Add(item);
            else
                dicSelectItem.Remove(item.id);
        LoadSellPrice();
    }

    void LoadSellPrice()
    {
        labelSellPrice.Text = UtilFunc.CommaNumberString(dicSelectItem.Values.Sum(item => item.itemInfo.m_nPrice));
        labelSellCnt.Text = $"{TextManager.Instance.GetClientText("CODE_1104")}: {dicSelectItem.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{MAX_MAT_CNT}";
        Forge.RefreshMarks();
    }

    void Sell()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (dicSelectItem.Count == 0)
        {
            DialogManager.Notice(texts.GetClientText("ERR_32"));
            return;
        }
        string question = texts.GetClientText("CODE_349");
        if (dicSelectItem.Values.Any(item => item.lvl > 1))
            question += $"\r\n\r\n{texts.GetClientText("CODE_1087")}";
        DialogManager.Ask(question, UIDialogBtn.eBTN_TYPE.eSELL, texts.GetClientText("CODE_341")).btnYes.listItemSlot = [.. dicSelectItem.Values];
    }

    /// <summary>Begins anew when the player sells again meanwhile.</summary>
    public void StartSellAni(int addGold)
    {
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
        moves.Add(layoutAddGold.FadeTo(0, 0.4f, delay: 1));
    }

    [Sample]
    void Sample()
    {
        UIForgeItemSell panel = Sample<UIForgeItemSell>(ForgeUISet.eTYPE.eSELL, null);
        for (int i = 0; i < 5; i++)
            panel.Take(Forge.comListItemSlot[i]);
    }
}
