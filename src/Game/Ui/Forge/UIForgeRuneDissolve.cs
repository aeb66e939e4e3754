namespace Cairnwake.Game;

/// <summary>Where runes are taken apart, some at once. It shows what they leave.</summary>
public sealed class UIForgeRuneDissolve : ForgePanel
{
    public const int MAX_DISSOLVE_CNT = 10;

    // Powder, and the pieces of each grade.
    static readonly int[] Left = [(int)ePAY_TYPE.eRUNE_POWDER, 503001, 503002, 503003, 503004, 503005];

    const float Step = 84;

    [FromLayout] public Label labelRuneCnt;
    [FromLayout] public BtnBatchType[] btnDissolveBatchType;
    [FromLayout] public UIItemIcon[] uiMaterialIcon;
    [FromLayout] public Component btnDissolveOk;

    /// <summary>What was chosen, by its number in the bag.</summary>
    public OrderedDictionary<int, ItemSlot> dicSelectItem { get; } = [];

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eRUNE;

    public override bool HasSmith => true;

    public override void Init(bool IsInvenReload)
    {
        foreach (BtnBatchType button in btnDissolveBatchType)
            button.Init();
        dicSelectItem.Clear();
        LoadMat();
        if (IsInvenReload)
            Forge.LoadInven(true);
    }

    public override bool Offers(ItemSlot item) => !item.IsEquip() && !item.IsLock;

    public override bool IsMaterial(ItemSlot item) => dicSelectItem.ContainsKey(item.id);

    public override bool Take(ItemSlot item)
    {
        if (dicSelectItem.Remove(item.id) || Add(item))
            LoadMat();
        else
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_455", $"{MAX_DISSOLVE_CNT}"));
        return true;
    }

    bool Add(ItemSlot item) => dicSelectItem.Count < MAX_DISSOLVE_CNT && dicSelectItem.TryAdd(item.id, item);

    /// <summary>Runes that were improved are only chosen by hand.</summary>
    public override void CheckBatch(bool select, ItemInfo.eGRADE_TYPE Grade)
    {
        foreach (ItemSlot item in Forge.comListItemSlot.Where(item => item.itemInfo.m_nGrade == Grade && !item.IsEquip() && item.lvl == 1))
            if (select)
                Add(item);
            else
                dicSelectItem.Remove(item.id);
        LoadMat();
    }

    void LoadMat()
    {
        Dictionary<int, int> sums = [];
        foreach (ItemSlot rune in dicSelectItem.Values)
            if (RuneManager.Instance.GetDissolveInfo(rune.itemInfo.m_nGrade, rune.lvl) is { } row)
                for (int i = 0; i < row.RewardType.Length; i++)
                    sums[row.RewardType[i]] = sums.GetValueOrDefault(row.RewardType[i]) + row.RewardVal[i];
        int[] shown = [.. Left.Where(item => sums.GetValueOrDefault(item) > 0)];
        for (int i = 0; i < uiMaterialIcon.Length; i++)
        {
            uiMaterialIcon[i].Object.Active = i < shown.Length;
            if (i >= shown.Length)
                continue;
            uiMaterialIcon[i].SetIcon(shown[i], sums[shown[i]]);
            uiMaterialIcon[i].Pose.X = (i - (shown.Length - 1) / 2f) * Step;
        }
        labelRuneCnt.Text = $"{TextManager.Instance.GetClientText("CODE_766")}: {dicSelectItem.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{MAX_DISSOLVE_CNT}";
        Forge.RefreshMarks();
    }

    void Dissolve()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (dicSelectItem.Count == 0)
        {
            DialogManager.Notice(texts.GetClientText("ERR_31"));
            return;
        }
        string question = texts.GetClientText("CODE_765");
        if (dicSelectItem.Values.Any(rune => rune.lvl > 1 || rune.SealAIId != 0))
            question += $"\r\n\r\n{texts.GetClientText("CODE_1339")}";
        DialogManager.Ask(question, UIDialogBtn.eBTN_TYPE.eRUNE_DISSOLVE, texts.GetClientText("CODE_350")).btnYes.listItemSlot = [.. dicSelectItem.Values];
    }

    [Sample]
    void Sample()
    {
        UIForgeRuneDissolve panel = Sample<UIForgeRuneDissolve>(ForgeUISet.eTYPE.eRUNE_DISSOLVE, null);
        for (int i = 0; i < 6; i++)
            panel.Take(Forge.comListItemSlot[i]);
    }
}
