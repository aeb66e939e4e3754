/*
 * Shows the weekly raid boss, the state of the player's tries and one of two rankings. An answer
 * goes through Load, which picks the boss and his figure, then reads the time and tries, then
 * shows the level, then the ranking. LoadLvl depends on what LoadTime has stored, so that order
 * matters. A change on the level switch runs LoadLvl alone, with the values of the last answer.
 * The tab type has to be set before Load, because it decides which ranking is read.
 */
using static Cairnwake.Game.TabGuildRaidRank;

namespace Cairnwake.Game;

/// <summary>The guild's raid: the boss of the week at a level of the player's choice, what it brings, and who has done how much.</summary>
[Screen("ui_guild_raid", ScreenPlace.Front, IsWindow = true)]
public sealed class UIGuildRaid : Component
{
    // To either side of the figure.
    const float Room = 150;

    [FromLayout] TabGroup tabs;
    [FromLayout] public UIPubBG PubBG;
    [FromLayout] public SkeletonObject SkeletonObj;
    [FromLayout] public Picture iconClass;
    [FromLayout] public Label labelBossName;
    [FromLayout] LevelSwitch levels;
    [FromLayout] public SceneObject layoutLock;
    [FromLayout] public UIItemIcon iconReward;
    [FromLayout] public Label labelInitTime, labelEmptyList;
    [FromLayout] public SceneObject listMember, listGuild;
    [FromLayout] public RowList wrapperMember, wrapperGuild;
    [FromLayout] public Picture btnReady;
    [FromLayout] Cost layoutPay;

    /// <summary>
    /// The rows of whichever ranking is open. Both row lists read from it by index, so it is
    /// replaced before either is resized.
    /// </summary>
    Json ranks;

    /// <summary>
    /// A ranking tab sets this before it sends its request, and LoadRank reads it when the answer
    /// arrives.
    /// </summary>
    public eTYPE tabType { get; set; }

    /// <summary>The one that is shown; none when the tables don't know the boss of this week.</summary>
    public GuildRaidInfo? guildRaidInfo { get; private set; }

    /// <summary>The highest level that the player may enter.</summary>
    public int EnterHighLvl { get; private set; } = 1;

    /// <summary>How often the player has been there this week.</summary>
    public int RetryCnt { get; private set; }

    /// <summary>When the next boss comes.</summary>
    public DateTime InitTime { get; private set; }

    /// <summary>The heroes who were there this week, by their index.</summary>
    public List<int> listCharIds { get; } = [];

    /// <summary>
    /// Negative once the date has passed.
    /// </summary>
    static TimeSpan Until(DateTime date) => date - TimeManager.Instance.GetServerTime();

    protected override void Created()
    {
        PubBG.Load("bg_m", 320, 336);
        // One above the panel's own order, so that the figure is drawn in front of it.
        SkeletonObj.SetSortOrder(Get<Panel>()!.Order + 1);
        // Keeps the raid's type and changes only the level. Without a boss the type is 0, and
        // LoadLvl copes if nothing is found for it.
        levels.Changed += () => LoadLvl(GuildRaidManager.Instance.GetRaidInfo(guildRaidInfo?.Type ?? 0, levels.Lvl));
        wrapperMember.Fill = (row, index) => row.Get<UIGRMRBox>()!.Load(ranks[index]);
        wrapperGuild.Fill = (row, index) => row.Get<UIGRGRBox>()!.Load(ranks[index]);
    }

    public void Init() => tabType = eTYPE.eMEMBER;

    /// <summary>It begins with the level that the player has reached.</summary>
    public void Load(Json json)
    {
        int type = json["raidType"].Int;
        // The level is remembered under a key of its own for each raid type, so a new boss does
        // not take over the level of another.
        GuildRaidInfo? boss = GuildRaidManager.Instance.GetRaidInfo(type, OptionManager.Instance.GetIntPrefs(GuildRaidManager.LvlOption(type), 1, true));
        CharInfo? character = boss is null ? null : CharacterInfoManager.Instance.GetCharacterInfo(boss.BossCharId);
        SkeletonObj.Object.Active = character is not null;
        // The figure is built again only for another character. A change of tab also ends up here,
        // and would otherwise restart the animation each time.
        if (character is not null && SkeletonObj.ResName != character.ResourceName)
        {
            SkeletonObj.Init(ResourceManager.Load<FigureData>("Character", character.ResourceName), false, true);
            SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
            // Ends a fitting that may still run for the figure before, so that two of them don't
            // work on the same object.
            StopAll();
            Run(SkeletonObj.Fit_C(0.85f, Room));
        }
        LoadTime(json);
        LoadLvl(boss);
        LoadRank(json);
    }

    void LoadRank(Json json)
    {
        tabs.Choose<TabGuildRaidRank>(tab => tab.type == tabType);
        bool isGuild = tabType == eTYPE.eGUILD;
        ranks = json[isGuild ? "GRGRInfo" : "GRMRInfo"];
        listGuild.Active = isGuild;
        listMember.Active = !isGuild;
        (isGuild ? wrapperGuild : wrapperMember).Resize(ranks.Count, 0);
        labelEmptyList.Object.Active = ranks.IsMissing;
    }

    void LoadTime(Json json)
    {
        InitTime = json["GRInitTime"].Date;
        // When the date has passed, a fixed zero is shown instead of a negative time.
        labelInitTime.Text = Until(InitTime) is var left && left > TimeSpan.Zero ? UtilFunc.TimeText(left, true) : "00:00:00";
        // The answer names a level one below the highest that may be entered: the sample's 4 opens
        // level 5. An answer without this key keeps the value known so far, and so does the count
        // of tries below.
        if (json.Has("enterHighLvl"))
            EnterHighLvl = json["enterHighLvl"].Int + 1;
        if (json.Has("retryCnt"))
            RetryCnt = json["retryCnt"].Int;
        // Unlike the two values above, the heroes are emptied by an answer that doesn't name them.
        // Zeros and repeated numbers are dropped, so 2, 5, 5, 0 leaves 2 and 5.
        listCharIds.Clear();
        listCharIds.AddRange(XmlRow.Ints(json["enterCharIds"].Text ?? "").Where(hero => hero > 0).Distinct());
    }

    public void LoadLvl(GuildRaidInfo? info)
    {
        guildRaidInfo = info;
        // Without a boss the switch shows level 1, and the lock below is closed.
        levels.Load(info?.Lvl ?? 1, GuildRaidManager.MaxLvl);
        bool isOpen = info is not null && info.Lvl <= EnterHighLvl;
        layoutLock.Active = !isOpen;
        // Never below 0, even if more visits were counted than a week allows.
        int tries = Math.Max(0, GuildRaidManager.TriesOfWeek - RetryCnt);
        layoutPay.Load($"{tries}/{GuildRaidManager.TriesOfWeek}");
        // Closed by a level that is too high, by having no tries left, or by a week that is over.
        // The time is compared when this runs, so a window left open does not lock the button by
        // itself.
        btnReady.SetLock(!isOpen || tries == 0 || Until(InitTime) <= TimeSpan.Zero);
        iconReward.Object.Active = info is not null;
        if (info is not null)
            iconReward.SetIcon(info.RewardType, info.RewardVal);
        SetBossName();
    }

    void SetBossName()
    {
        CharInfo? boss = guildRaidInfo is null ? null : CharacterInfoManager.Instance.GetCharacterInfo(guildRaidInfo.BossCharId);
        // A boss was found only by way of guildRaidInfo, so it cannot be null in the second case.
        labelBossName.Text = boss is null ? TextManager.Instance.GetClientText("CODE_497") : $"{UtilFunc.LevelText(guildRaidInfo!.MonLvl)} {boss.Name}";
        // Job 0 stands in when there is no boss. If no look is found for the job, icon and flag
        // are hidden together.
        JobLook? job = JobLook.Of(boss?.JobID ?? 0);
        iconClass.Object.Active = PubBG.Flag.Object.Active = job is not null;
        if (job is not null)
            (iconClass.Image, PubBG.Flag.Image) = (job.Icon, job.Flag);
    }

    /// <summary>
    /// Hides the window instead of closing it, then passes on the shown raid. The heroes are
    /// copied, because listCharIds is cleared and filled again by the next answer.
    /// </summary>
    void ChooseTeam()
    {
        SoundManager.PlayUi("se_button");
        Object.Active = false;
        if (guildRaidInfo is not null)
            UIManager.Instance.ChooseTeam(new GuildRaidGoal(guildRaidInfo) { Raiders = [.. listCharIds] });
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        (string Name, int Score, string Heroes)[] members =
            [("Maren", 214_300, "1;2;3;4;5;6;7;8;9;10;11;12"), ("Tobias", 88_120, "2;5;7;9"), ("Isolde", 61_004, "1;4;6;8"), ("Wendel the Unhurried", 9_310, "3;10;11;12")];
        Init();
        Load(Json.Parse($$"""
            {"raidType":1,"GRInitTime":"{{TimeManager.Instance.GetServerTime().AddHours(75):yyyy-MM-dd HH:mm:ss}}","enterHighLvl":4,"enterCharIds":"2;5;7;9","retryCnt":1,
             "GRMRInfo":[{{string.Join(',', members.Select((member, i) => $$"""
            {"rank":{{i + 1}},"faceId":{{i + 1}},"borderId":{{i + 1}},"lvl":{{60 - i * 7}},"name":"{{member.Name}}","score":{{member.Score}},"charIds":"{{member.Heroes}}"}
            """))}}]}
            """));
    }
}

/// <summary>A guild in the raid's ranking.</summary>
public sealed class UIGRGRBox : Component
{
    [FromLayout] public UIGuildMark uiGuildMark;
    [FromLayout] public Label labelName, labelScore;

    /// <summary>
    /// The place goes to the RankRow on the same object, which the row needs to have. The members'
    /// rows work the same way.
    /// </summary>
    public void Load(Json guild)
    {
        Get<RankRow>()!.Load(guild["rank"].Int);
        uiGuildMark.SetIcon(guild["bgColorType"].Int, guild["markType"].Int);
        labelName.Text = $"{UtilFunc.LevelText(guild["lvl"].Int)} {Markup.Literal(guild["name"].Text ?? "")}";
        labelScore.Text = UtilFunc.ScoreText(guild["score"].Int);
    }
}

/// <summary>A member of the guild in the raid's ranking, with the heroes who were there.</summary>
public sealed class UIGRMRBox : Component
{
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelName, labelScore;
    [FromLayout] public Picture[] iconClearMem;

    public void Load(Json member)
    {
        Get<RankRow>()!.Load(member["rank"].Int);
        uiUserBorderBox.Load(member["faceId"].Int, member["borderId"].Int, false, 0);
        labelName.Text = $"{UtilFunc.LevelText(member["lvl"].Int)} {Markup.Literal(member["name"].Text ?? "")}";
        labelScore.Text = UtilFunc.ScoreText(member["score"].Int);
        // The heroes come as one text of numbers, such as 2;5;7;9 in the sample, and each number
        // completes the name of a face's picture.
        int[] heroes = XmlRow.Ints(member["charIds"].Text ?? "");
        iconClearMem.Fill(heroes, (face, hero) => face.Image = $"adv_face_{hero}");
    }
}
