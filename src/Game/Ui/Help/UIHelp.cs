using System.Globalization;
using System.Text;

namespace Cairnwake.Game;

/// <summary>
/// Explains a feature of the game on up to five tabs. Some texts go on with a list: what the store's draws may bring, and
/// the arena's tiers and rewards. What the tables no longer know is left out of these.
/// </summary>
[Screen("ui_help", ScreenPlace.Front, IsWindow = true)]
public sealed class UIHelp : Component
{
    const string NewLine = "\r\n";

    [FromLayout] public TabHelp[] Tabs;
    [FromLayout] TabGroup tabGroup;
    [FromLayout] public Label labelTitle, labelHelpTitle, labelDesc;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public ScrollArea scrollView;

    public UIHelpDialog.eTYPE eType { get; private set; }

    /// <summary>The open tab, from 1 on.</summary>
    public int SubIndex { get; private set; }

    public string Title { get; private set; } = "";

    /// <summary>What stands on each tab.</summary>
    public string[] Desc { get; } = new string[5];

    static string Text(string key) => TextManager.Instance.GetClientText(key);

    protected override void Started() => UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);

    /// <summary>Titles are those of the features themselves: the help's own texts only name their keys.</summary>
    public void Load(UIHelpDialog.eTYPE type, int subIndex)
    {
        eType = type;
        string page = type.ToString()[1..];
        Title = Text(Text($"HELP_{page}"));
        for (int i = 0; i < Tabs.Length; i++)
        {
            Desc[i] = TextManager.Instance.FindClientText($"HELP_DESC_{page}_{i + 1}") ?? "";
            Tabs[i].index_ = i + 1;
            Tabs[i].Object.Active = Desc[i].Length > 0;
            if (Desc[i].Length > 0)
                Tabs[i].labelText.Text = Text(Text($"HELP_{page}_{i + 1}"));
        }
        LoadSub(subIndex);
    }

    public void LoadSub(int index)
    {
        SubIndex = index;
        tabGroup.Choose<TabHelp>(tab => tab.index_ == index);
        labelHelpTitle.Text = $"{Title} > {Tabs[index - 1].labelText.Text}";
        labelDesc.Align = Align.Left;
        labelDesc.Text = Desc[index - 1] + (eType, index) switch
        {
            (UIHelpDialog.eTYPE.eSTORE, 2) => LoadEquipPickName(),
            (UIHelpDialog.eTYPE.eSTORE, 3) => LoadPiecePickName(),
            (UIHelpDialog.eTYPE.eSTORE, 4) => LoadCreaturePickName(),
            (UIHelpDialog.eTYPE.eDUNGEON, 4) => LoadArenaRank(),
            (UIHelpDialog.eTYPE.eDUNGEON, 5) => LoadArenaSeasonReward(),
            _ => "",
        };
        scrollView.Reset();
    }

    /// <summary>Of legendary gear there is a list for each job.</summary>
    public string LoadEquipPickName()
    {
        IReadOnlyList<DrawInfo> any = Draws.Of(Draws.ChosenGear, 1);
        return NewLine + string.Join(NewLine,
        [
            GradeHeader(3) + Things(any[0]),
            GradeHeader(4) + Things(any[1]),
            .. Enumerable.Range(1, Draws.Jobs).Select(job =>
                Header(ColorPalette.ItemColorString(ItemInfo.eGRADE_TYPE.eLEGENDARY), $"{Text("ITEM_GRADE_5")}: {Text($"JOB_NAME_{job}")} PICK UP!") + Things(Draws.Of(Draws.ChosenGear, job)[2])),
        ]);
    }

    public string LoadPiecePickName() => Things(Draws.Of(Draws.Keepsake)[0]);

    public string LoadCreaturePickName() => NewLine + string.Join(NewLine, Draws.Of(Draws.Doll).Select((part, i) => GradeHeader(i + 2) + Things(part)));

    /// <summary>From the highest tier down, with a line below each.</summary>
    public string LoadArenaRank()
    {
        IReadOnlyList<ArenaRankInfo> ranks = ArenaManager.Instance.mListArenaRankInfo;
        StringBuilder list = new(NewLine + Header(ColorPalette.UIBaseColor3_16, Text("CODE_1385")));
        for (int i = ranks.Count - 1; i >= 0; i--)
        {
            list.Append($"{NewLine}{ranks[i].GetTierName()} {ranks[i].GetTierRank()}: {ranks[i].ScoreText}");
            if (i > 0 && i % 5 == 0)
                list.Append(NewLine).Append('─', 13);
        }
        return list.ToString();
    }

    /// <summary>First for the best players by their place, then for all by their tier.</summary>
    public string LoadArenaSeasonReward()
    {
        ArenaManager arena = ArenaManager.Instance;
        TextManager texts = TextManager.Instance;
        StringBuilder list = new();
        foreach (ArenaRewardInfo reward in arena.m_ListRankerReward)
            Add(reward.minRank == reward.maxRank ? texts.GetClientText("CODE_653", $"{reward.minRank}") : texts.GetClientText("CODE_521", $"{reward.minRank}", $"{reward.maxRank}"), reward);
        string line = new('─', 9);
        list.Append(NewLine + line + Text("CODE_1384") + line);
        foreach (ArenaRewardInfo reward in Enumerable.Reverse(arena.m_ListReward))
            if (arena.GetRankInfoForId(reward.arenaRankId) is { } rank)
                Add(rank.ScoreText, reward);
        return list.ToString();

        void Add(string who, ArenaRewardInfo reward) =>
            list.Append($"{NewLine}{who}: {Reward(reward.rewardType1, reward.rewardVal1)}, {Reward(reward.rewardType2, reward.rewardVal2)}");

        string Reward(int type, int amount) => $"{Text($"ITEM_{type}_NAME")} {texts.GetClientText("CODE_587", UtilFunc.CommaNumberString(amount))}";
    }

    static string GradeHeader(int grade) => Header(ColorPalette.ItemColorString((ItemInfo.eGRADE_TYPE)grade), $"{Text($"ITEM_GRADE_{grade}")} {Text("CODE_75")}");

    static string Header(string colour, string text) => $"{NewLine}[{colour}]<{text}>[-]";

    /// <summary>A line for each thing. All of them share the chance of their part.</summary>
    static string Things(DrawInfo part)
    {
        string rate = MathF.Round(part.Chance / part.Things.Length, 4).ToString(CultureInfo.InvariantCulture);
        return string.Concat(part.Things.Select(thing => $"{NewLine}[{thing.Name}] - {rate}%"));
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load(UIHelpDialog.eTYPE.eSTORE, 2);
}

/// <summary>A tab of the help window.</summary>
public sealed class TabHelp : UITabBase
{
    public int index_;

    protected override void Open() => UIManager.Instance.UIHelp.LoadSub(index_);
}
