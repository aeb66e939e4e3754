/*
 * Builds a help page from text keys and shows one tab of it at a time. Load derives the keys from
 * the name of the page type, prepares the tabs and hands over to LoadSub, which fills the labels
 * and, for some tabs of the store and dungeon pages, appends a list made from the id tables here
 * or from the arena manager's data. A click on a TabHelp comes back to LoadSub through UIManager.
 * Load has to run before that, since it sets the page type, the texts and the tabs' numbers.
 */
using System.Globalization;
using System.Text;

namespace Cairnwake.Game;

/// <summary>
/// Explains a feature of the game on up to five tabs. Some texts go on with a list: what the store's draws may bring, and
/// the arena's tiers and rewards. What the tables no longer know is left out of these.
/// </summary>
public sealed class UIHelp : Component
{
    const string NewLine = "\r\n";

    // What can be drawn, by grade; of the best, each job has a list of its own.
    static readonly int[] RareEquipment = Ids("""
        131001-131003 132001 132002 132004 133001 133003 133004 134001-134004 135001-135003 136002-136004 137002-137004 138001-138003
        231001-231004 232001-232004 233002 234001-234004 235001-235004 331001-331006 332001-332004 333001-333004
        """);

    static readonly int[] HeroicEquipment = Ids("""
        141003-141007 142001-142003 142006 142007 143001 143003 143004 143006 143007 144001 144002 144004 144006 145001-145003 145005 145006
        146002 146003 146006 146007 147001-147005 148002-148005 148007 241001-241005 241007-241012 242001-242010 243002 243005 244001-244010
        245001-245009 341001-341010 342001-342006 342008-342010 343001-343009
        """);

    /// <summary>
    /// One list for each job, in the order of the keys JOB_NAME_1 to JOB_NAME_5, because
    /// LoadEquipPickName numbers the headers by position. All five end with the same nine ids, so a
    /// change to those has to be made in each list.
    /// </summary>
    static readonly int[][] LegendaryEquipment =
    [
        Ids("""
            151001 152004-152001 151005 154005 151002 151004 251004 252001 254004 254003 254005 254001 254006 254007
            351007 351005 351001 353007-353002 352006 351008 353001
            """),
        Ids("""
            155001 156005 156004 156002 156001 155002 155004 155003 155005 155006 255006 255002 254002 255001 255003-255005
            351004 351003 352004 353007-353002 352006 351008 353001
            """),
        Ids("""
            154001 154002 154004 153004 153001 153003 153002 251001 251002 251007 251005 253003 251006 251008
            352005 352002 352001 353007-353002 352006 351008 353001
            """),
        Ids("""
            158005 157005 158001 252009 252002 252007 353011-353009 157004 158002 158004 157001 252003 252005 252006 252008
            353007-353002 352006 351008 353001
            """),
        Ids("""
            157002 157003 158006 252004 253001 252010 353012 353008 352003 157004 158002 158004 157001 252003 252005 252006 252008
            353007-353002 352006 351008 353001
            """),
    ];

    static readonly int[] Pieces = Ids("502001-502022");
    /// <summary>
    /// Grades 2, 3 and 4 in this order; LoadCreaturePickName picks the rows by index.
    /// </summary>
    static readonly int[][] Creatures = [Ids("720001-720004"), Ids("730001-730004"), Ids("740001-740004")];

    [FromLayout] public TabHelp[] Tabs;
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
        // Drops the leading e of the member's name: eSTORE gives STORE, and so the keys HELP_STORE
        // and HELP_DESC_STORE_1.
        string page = type.ToString()[1..];
        Title = Text(Text($"HELP_{page}"));
        // Desc has room for five texts, so the layout may not hold more than five tabs.
        for (int i = 0; i < Tabs.Length; i++)
        {
            Desc[i] = Text($"HELP_DESC_{page}_{i + 1}");
            Tabs[i].index_ = i + 1;
            Tabs[i].labelText.Text = Text(Text($"HELP_{page}_{i + 1}"));
            // A tab with an empty text is hidden; that is how a page gets by with fewer tabs.
            Tabs[i].Object.Active = Desc[i].Length > 0;
        }
        // Comes last, because LoadSub reads the type, the texts, the tabs' names and which of them
        // are active.
        LoadSub(subIndex);
    }

    /// <summary>
    /// The index runs from 1 to the number of tabs, while Tabs and Desc are read at index - 1.
    /// </summary>
    public void LoadSub(int index)
    {
        SubIndex = index;
        foreach (TabHelp tab in Tabs)
            if (tab.Object.Active)
                tab.Select(tab.index_ == index);
        labelHelpTitle.Text = $"{Title} > {Tabs[index - 1].labelText.Text}";
        labelDesc.Align = Align.Left;
        // The list is built anew at each opening of the tab, so it follows what the managers hold
        // at that moment. The numbers must stay those of the tabs whose texts lead into the lists.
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

    /// <summary>
    /// A header starts with a line break of its own, so joining with another leaves an empty line
    /// between sections. Each job's section gets the full 5, so 70 + 25 + 5 makes 100 for one job
    /// and not for the whole text.
    /// </summary>
    public string LoadEquipPickName() => NewLine + string.Join(NewLine,
    [
        GradeHeader(3) + Things(RareEquipment, 70),
        GradeHeader(4) + Things(HeroicEquipment, 25),
        .. LegendaryEquipment.Select((ids, i) => Header(ColorPalette.ItemColorString(ItemInfo.eGRADE_TYPE.eLEGENDARY), $"{Text("ITEM_GRADE_5")}: {Text($"JOB_NAME_{i + 1}")} PICK UP!") + Things(ids, 5)),
    ]);

    public string LoadPiecePickName() => Things(Pieces, 100);

    /// <summary>
    /// With all four creatures of each grade known, the rates are 17.5%, 6.25% and 1.25%.
    /// </summary>
    public string LoadCreaturePickName() => NewLine + string.Join(NewLine,
        GradeHeader(2) + Things(Creatures[0], 70), GradeHeader(3) + Things(Creatures[1], 25), GradeHeader(4) + Things(Creatures[2], 5));

    /// <summary>From the highest tier down, with a line below each.</summary>
    public string LoadArenaRank()
    {
        IReadOnlyList<ArenaRankInfo> ranks = ArenaManager.Instance.mListArenaRankInfo;
        StringBuilder list = new(NewLine + Header(ColorPalette.UIBaseColor3_16, Text("CODE_1385")));
        // Relies on the manager's list going from the lowest rank to the highest.
        for (int i = ranks.Count - 1; i >= 0; i--)
        {
            list.Append($"{NewLine}{ranks[i].GetTierName()}{ranks[i].GetTierRank()}: {Scores(ranks[i])}");
            // Parts the ranks into fives: with 15 of them, lines follow indexes 10 and 5, and none
            // follows the last entry, index 0.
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
        // A reward for a single place, where both ends are equal, names one number; otherwise the
        // text takes both.
        foreach (ArenaRewardInfo reward in arena.m_ListRankerReward)
            Add(reward.minRank == reward.maxRank ? texts.GetClientText("CODE_653", $"{reward.minRank}") : texts.GetClientText("CODE_521", $"{reward.minRank}", $"{reward.maxRank}"), reward);
        string line = new('─', 9);
        list.Append(NewLine + line + Text("CODE_1384") + line);
        // Enumerable.Reverse yields a reversed sequence and leaves the manager's own list in its
        // order. A reward whose rank id finds no rank is skipped.
        foreach (ArenaRewardInfo reward in Enumerable.Reverse(arena.m_ListReward))
            if (arena.GetRankInfoForId(reward.arenaRankId) is { } rank)
                Add(Scores(rank), reward);
        return list.ToString();

        void Add(string who, ArenaRewardInfo reward) =>
            list.Append($"{NewLine}{who}: {Reward(reward.rewardType1, reward.rewardVal1)}, {Reward(reward.rewardType2, reward.rewardVal2)}");

        string Reward(int type, int amount) => $"{Text($"ITEM_{type}_NAME")} {texts.GetClientText("CODE_587", UtilFunc.CommaNumberString(amount))}";
    }

    /// <summary>The highest rank has no upper end.</summary>
    static string Scores(ArenaRankInfo rank) => rank.maxScore > 9999
        ? TextManager.Instance.GetClientText("CODE_520", $"{rank.minScroe}")
        : TextManager.Instance.GetClientText("CODE_519", $"{rank.minScroe}", $"{rank.maxScore}");

    static string GradeHeader(int grade) => Header(ColorPalette.ItemColorString((ItemInfo.eGRADE_TYPE)grade), $"{Text($"ITEM_GRADE_{grade}")} {Text("CODE_75")}");

    static string Header(string colour, string text) => $"{NewLine}[{colour}]<{text}>[-]";

    /// <summary>A line for each thing that there is. All of them share the chance of their section.</summary>
    static string Things(int[] ids, float share)
    {
        // Unknown ids drop out before the division, so the rest still share the whole: 22 known
        // pieces at 100 show 4.5455% each, 20 would show 5%. With none left, no line is written.
        ItemInfo[] things = [.. ids.Select(ItemManager.Instance.GetItemInfo).OfType<ItemInfo>()];
        // The invariant culture keeps the decimal point the same whatever the device's language.
        string rate = MathF.Round(share / things.Length, 4).ToString(CultureInfo.InvariantCulture);
        return string.Concat(things.Select(thing => $"{NewLine}[{thing.Name}] - {rate}%"));
    }

    /// <summary>Numbers, and runs of them that go up or down.</summary>
    static int[] Ids(string list) =>
    [
        .. list.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).SelectMany(static run =>
        {
            int[] ends = [.. run.Split('-').Select(int.Parse)];
            // The sign gives the direction: 152004-152001 steps by -1 through four ids. A lone
            // number has equal ends, so step 0 and a count of 1 return just itself.
            int step = Math.Sign(ends[^1] - ends[0]);
            return Enumerable.Range(0, Math.Abs(ends[^1] - ends[0]) + 1).Select(i => ends[0] + i * step);
        }),
    ];

    void Close()
    {
        // Only hides the window; the page and its texts stay until the next Load.
        DestroyGameObject.PlaySound("se_button_cancel");
        Object.Active = false;
    }

    [Sample]
    void Sample() => Load(UIHelpDialog.eTYPE.eSTORE, 2);
}

/// <summary>A tab of the help window.</summary>
public sealed class TabHelp : UITabBase
{
    /// <summary>
    /// Counts from 1 and is set by UIHelp.Load, not by the layout.
    /// </summary>
    public int index_;

    protected override void Created()
    {
        AniType = eANI_TYPE.eHELP;
        Init();
    }

    protected override void Clicked()
    {
        SoundManager.Instance.PlayES("Sound", "se_tab", false, 0.05f);
        UIHelp help = UIManager.Instance.UIHelp;
        // The open tab is not loaded again, which would throw the reader back by resetting the
        // scroll area; the sound plays either way.
        if (index_ != help.SubIndex)
            help.LoadSub(index_);
    }
}
