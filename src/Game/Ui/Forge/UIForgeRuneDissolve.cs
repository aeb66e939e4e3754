/*
 * Dissolves a batch of chosen runes and previews what they yield. ForgeManyPanel works with the
 * choice in dicSelectItem; ShowChosen adds up the rewards, lays out their icons and refreshes the
 * marks in the list. Dissolve asks first, and the answer to Order clears the panel before it shows
 * the rewards.
 */
namespace Cairnwake.Game;

/// <summary>Where runes are taken apart, some at once. It shows what they leave.</summary>
public sealed class UIForgeRuneDissolve : ForgeManyPanel
{
    public const int MAX_DISSOLVE_CNT = 10;

    // Powder, and the pieces of each grade.
    static readonly int[] Left = [(int)ePAY_TYPE.eRUNE_POWDER, 503001, 503002, 503003, 503004, 503005];

    const float Step = 84;

    [FromLayout] public Label labelRuneCnt, labelEmpty;
    [FromLayout] public BtnBatchType[] btnDissolveBatchType;
    [FromLayout] public UIItemIcon[] uiMaterialIcon;
    [FromLayout] public Component btnDissolveOk;

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eRUNE;

    protected override int Most => MAX_DISSOLVE_CNT;

    protected override BtnBatchType[] Grades => btnDissolveBatchType;

    /// <summary>
    /// A grade button leaves improved runes alone; they have to be chosen one by one.
    /// </summary>
    protected override bool IsPlain(ItemSlot rune) => rune.lvl == 1;

    protected override void TellFull() => DialogManager.Notice(TextManager.Instance.GetClientText("CODE_455", $"{MAX_DISSOLVE_CNT + 1}"));

    protected override void ShowChosen()
    {
        // Amounts by item id over all chosen runes: two that leave 5 and 8 of the same thing give
        // 13. A rune without a row adds nothing.
        Dictionary<int, int> sums = [];
        foreach (ItemSlot rune in dicSelectItem.Values)
            if (RuneManager.Instance.GetDissolveInfo(rune.itemInfo.m_nGrade, rune.lvl) is { } row)
                for (int i = 0; i < row.RewardType.Length; i++)
                    sums[row.RewardType[i]] = sums.GetValueOrDefault(row.RewardType[i]) + row.RewardVal[i];
        // Left sets both the order and what may appear; things with a sum of 0 are dropped.
        int[] shown = [.. Left.Where(item => sums.GetValueOrDefault(item) > 0)];
        labelEmpty.Object.Active = shown.Length == 0;
        for (int i = 0; i < uiMaterialIcon.Length; i++)
        {
            uiMaterialIcon[i].Object.Active = i < shown.Length;
            if (i >= shown.Length)
                continue;
            uiMaterialIcon[i].SetIcon(shown[i], sums[shown[i]]);
            // Centres the row on 0: three icons stand at -84, 0 and 84, two at -42 and 42. The
            // division must be by 2f, or an even number would sit off centre.
            uiMaterialIcon[i].Pose.X = (i - (shown.Length - 1) / 2f) * Step;
        }
        labelRuneCnt.Text = $"{TextManager.Instance.GetClientText("CODE_766")}: {dicSelectItem.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{MAX_DISSOLVE_CNT}";
        Forge.RefreshMarks();
    }

    /// <summary>
    /// The last argument marks the runes worth a warning: those above level 1 or with a SealAIId.
    /// </summary>
    void Dissolve() => AskToGiveUp(UIDialogBtn.eBTN_TYPE.eRUNE_DISSOLVE, "CODE_350", "CODE_765", nothingChosen: "ERR_31", warning: "CODE_1339",
        rune => rune.lvl > 1 || rune.SealAIId != 0);

    public override PacketBase Order() => new WebMassage.DISSOLVE_RUNE([.. dicSelectItem.Values]).Then(this, answer =>
    {
        Init(true);
        UIManager.Instance.ShowRewards(answer, "CODE_767");
    });

    [Sample]
    void Sample()
    {
        UIForgeRuneDissolve panel = Sample<UIForgeRuneDissolve>(ForgeUISet.eTYPE.eRUNE_DISSOLVE, null);
        for (int i = 0; i < 6; i++)
            panel.LoadMaterialItem(Forge.comListItemSlot[i]);
    }
}
