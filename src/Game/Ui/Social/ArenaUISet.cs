/*
 * Fills the arena page from a server answer and keeps two lists behind it, the ranking and the
 * player's matches. Open calls Load, which shows score, tier and record, empties both lists and
 * hands the same answer to LoadRank for the matches. The ranking is asked for when its tab is
 * chosen while its list is empty, and again when the paged list wants more; LoadRank takes those
 * answers too and files them by tabType. BtnArena leads on to other screens, and BtnArenaReady
 * asks for opponents.
 */
using System.Globalization;
using WebMassage;
using static Cairnwake.Game.TabArenaRank;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The arena: where the player stands in this season and what that will bring, all players in their order, and the player's own matches.</summary>
[Screen("ui_arena")]
[Menu(eARENA, "BATTLE_MODE_NAME_ARENA", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 4, Music = "bgm_main", BackTo = eDUNGEON)]
public sealed class ArenaUISet : Component, IMenu
{
    [FromLayout] Greeter skelBG;
    [FromLayout] TabGroup tabs;
    [FromLayout] public ArenaTier tier;
    [FromLayout] public Bar sliderExp;
    [FromLayout] public Label labelScore, labelTierNameAndNum, labelRank, labelRank2, labelRemainTime;
    [FromLayout] public Label labelWin, labelLose, labelRatio, labeltotalCnt, labelWinStreak, labelAttackCnt, labelEmptyList;
    [FromLayout] public UIItemIcon uiItemIcon1, uiItemIcon2;
    [FromLayout] public SceneObject layoutRewardLock, scrollViewTotal, scrollViewMatchInfo;
    [FromLayout] public RowList wrapperTotal, wrapperMatch;
    [FromLayout] public BtnArena btnDefenseSetting;
    PagedList pages = null!;
    ParticleEffect? pe;

    public eTYPE tabType { get; private set; } = eTYPE.eMATCH_RESULT;

    /// <summary>
    /// Rows read these lists by index. LoadRank only appends to them, and Load empties them.
    /// </summary>
    public List<PVPRankUserInfo> listTotalInfo { get; } = [];
    public List<PVPMatchInfo> listMatchInfo { get; } = [];

    /// <summary>The places that were told, and how many there are.</summary>
    public int startRank { get; private set; }
    public int endRank { get; private set; }
    public int totalRank { get; private set; }

    /// <summary>When the season ends.</summary>
    public DateTime arenaInitTime { get; private set; }

    static TextManager Texts => TextManager.Instance;

    protected override void Created()
    {
        // The row's index is the place in the list, so a list has to be filled before its rows are
        // resized.
        wrapperTotal.Fill = (row, index) => row.Get<UIArenaRankBox>()!.LoadRankInfo(listTotalInfo[index]);
        wrapperMatch.Fill = (row, index) => row.Get<UIArenaMatchBox>()!.LoadMatchInfo(listMatchInfo[index]);
        pages = wrapperTotal.Get<PagedList>()!;
        // A further page is asked for with 1, a first one with 0. Both send the range of places
        // that is known so far.
        pages.Wanted += () => AskFor(eTYPE.eTOTAL, 1);
    }

    protected override void Enabled()
    {
        // Kept so that ComeIn can hold the effect back and Disabled can put it away.
        pe = ObjectFactory.PlayOn(Object, "eff_dungeon_duel", 1);
    }

    protected override void Disabled()
    {
        ObjectFactory.DeactiveParticleEffect(pe, true);
        pe = null;
    }

    // ---- where the player stands

    public void Load(Json json)
    {
        Json mine = json["rankUserInfo"];
        int score = mine["score"].Int, win = mine["win"].Int, lose = mine["lose"].Int, rank = mine["rank"].Int;
        UserInfo user = UserInfo.Instance;
        // Kept with the player as well, where code outside this page can read it.
        user.ArenaScore = score;
        (user.ArenaWeakCharIndex[0], user.ArenaWeakCharIndex[1]) = (mine["arenaWeakCharIndex1"].Int, mine["arenaWeakCharIndex2"].Int);

        LoadTier(score);
        (labelWin.Text, labelLose.Text, labeltotalCnt.Text) = (Times(win), Times(lose), Times(win + lose));
        (labelWinStreak.Text, labelAttackCnt.Text) = (Times(Math.Max(0, mine["streak"].Int)), Times(mine["playCnt"].Int));
        // Without a win the ratio is a plain 0, which also avoids dividing by zero before the
        // first match. 17 wins and 6 losses give 1700 / 23, shown as 73.91%.
        labelRatio.Text = (win < 1 ? "0" : (100f * win / (win + lose)).ToString("##0.##", CultureInfo.InvariantCulture)) + "%";
        (startRank, endRank, totalRank) = (0, 9, mine["maxRank"].Int);
        labelRank.Text = RankRow.TextOf(rank);
        // The share of the ranking down to the player's place: rank 8 of 25 is 32%. With nobody
        // ranked there is nothing to divide by, and the label stays empty.
        labelRank2.Text = totalRank == 0 ? "" : $"({Math.Round(100f * rank / totalRank, 2).ToString(CultureInfo.InvariantCulture)}%)";

        // The lock goes by the server's count of matches played, not by wins and losses added up.
        layoutRewardLock.Active = mine["playCnt"].Int < ArenaRules.MatchesForReward;
        if (ArenaManager.Instance.GetReward(rank, score) is { } reward)
        {
            uiItemIcon1.SetIcon(reward.rewardType1, reward.rewardVal1);
            uiItemIcon2.SetIcon(reward.rewardType2, reward.rewardVal2);
        }
        // BeginDay compares this moment with the server's clock to see whether the season is over.
        arenaInitTime = UtilFunc.MomentIn(json["arenaInitTime"]);
        labelRemainTime.Text = UtilFunc.TimeLeft(arenaInitTime);

        // Both lists are emptied and the match tab is set before LoadRank runs, because it appends
        // to the list of the current tab. The empty ranking also makes ShowTab ask for it anew.
        listTotalInfo.Clear();
        listMatchInfo.Clear();
        tabType = eTYPE.eMATCH_RESULT;
        LoadRank(json);
    }

    static string Times(int count) => Texts.GetClientText("CODE_897", UtilFunc.CommaNumberString(count));

    /// <summary>The bar fills until the next step. The highest one has no end.</summary>
    void LoadTier(int score)
    {
        labelScore.Text = UtilFunc.ScoreText(score);
        // The score label is already right here; tier, bar and caption need a rank that covers the
        // score.
        if (ArenaManager.Instance.GetRankInfoForScore(score) is not { } rank)
            return;
        tier.Load(rank);
        bool isHighest = rank == ArenaManager.Instance.mListArenaRankInfo[^1];
        // The added 1 counts both ends of the range, so the bar is full only in the highest rank.
        // From 1200 to 1299, a score of 1250 gives 50 / 100, and 1299 gives 0.99.
        sliderExp.Value = isHighest ? 1 : (score - rank.minScroe) / (rank.maxScore - rank.minScroe + 1f);
        labelTierNameAndNum.Text = isHighest
            ? $"{Texts.GetClientText("CODE_522", rank.GetTierName(), $"{rank.tierIndex}")} {UtilFunc.CommaNumberString(score)}~"
            : $"{UtilFunc.CommaNumberString(score)}/{UtilFunc.CommaNumberString(rank.maxScore)}";
    }

    // ---- the lists

    /// <summary>A list that is there already is not asked for again.</summary>
    public void ShowTab(eTYPE type)
    {
        if (type == tabType)
            return;
        // Has to be set before the list is shown or asked for, since ShowList and LoadRank both go
        // by it.
        tabType = type;
        // An empty list counts as not loaded, so a player without matches causes a new request
        // whenever that tab is chosen.
        if (type == eTYPE.eTOTAL ? listTotalInfo.Count > 0 : listMatchInfo.Count > 0)
            ShowList(isAnother: true);
        else
            AskFor(type, 0);
    }

    void AskFor(eTYPE type, int upOrDown) => new LOAD_ARENA_RANK_INFO(type, startRank, endRank, upOrDown).Then(this, LoadRank).Send();

    /// <summary>Takes over what is told for the list that is shown.</summary>
    public void LoadRank(Json json)
    {
        // Read before anything is appended: an empty ranking means that this is its first page,
        // while later pages continue the list that is shown. Matches always count as another list.
        bool isAnother = tabType == eTYPE.eMATCH_RESULT || listTotalInfo.Count == 0;
        if (tabType == eTYPE.eMATCH_RESULT)
        {
            listMatchInfo.Append(json["matchInfo"]);
        }
        else
        {
            listTotalInfo.Append(json["totalRankingInfo"]);
            // The known range only grows. It starts as 0 to 9, and an answer for 10 to 19 makes it
            // 0 to 19, which the next request then sends.
            startRank = Math.Min(startRank, json["totalRankingStartIndex"].Int);
            endRank = Math.Max(endRank, json["totalRankingEndIndex"].Int);
            totalRank = json["totalRankingTotalIndex"].Int;
        }
        ShowList(isAnother);
    }

    void ShowList(bool isAnother)
    {
        bool isTotal = tabType == eTYPE.eTOTAL;
        tabs.Choose<TabArenaRank>(tab => tab.type == tabType);
        (scrollViewTotal.Active, scrollViewMatchInfo.Active) = (isTotal, !isTotal);
        // The ranking also gets the full number of places, as it may hold only some of them; the
        // matches are sized by what is there.
        if (isTotal)
            pages.Load(listTotalInfo.Count, totalRank, isAnother);
        else
            wrapperMatch.Resize(listMatchInfo.Count, 0);
        labelEmptyList.Object.Active = (isTotal ? listTotalInfo.Count : listMatchInfo.Count) == 0;
    }

    // ---- the menu

    public void Open(Visit visit)
    {
        // A visit that brings no answer leaves the page as it was.
        if (visit.Json is not { } json)
            return;
        Load(json);
        // Ends a ComeIn that is still waiting from an earlier visit, so that two of them don't
        // both start the sparks.
        StopAll();
        Run(ComeIn());
        UIManager.Instance.ShowSeasonRewardPopup(json);
    }

    /// <summary>The sparks rise when the ground is there.</summary>
    Steps ComeIn()
    {
        // Enabled has already started the effect, so it is stopped here until the ground has come
        // in.
        pe.Alive()?.Stop(false, true);
        skelBG.Appear();
        // Looks once a frame until the animation of the entrance has given way to the idle one.
        while (skelBG.SkeletonObj!.CurrentAniName != GlobalVariable.STR_ANI_IDLE1)
            yield return Wait.Frame;
        pe.Alive()?.Play();
    }

    /// <summary>Another season may have begun.</summary>
    public void BeginDay()
    {
        // The end of the season itself counts as over. Before it, a new day changes nothing here.
        if (TimeManager.Instance.GetServerTime() >= arenaInitTime)
            new ENTER_ARENA_LOBBY().Renew();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO or eARENA_DEFENSE_SETTING or eBATTLE_SETTING;

    /// <summary>Who was putting a team together for a match is still about to begin it.</summary>
    public void Refresh(Visit visit)
    {
        UIManager hub = UIManager.Instance;
        // A RevengeMatchId of 0 marks a match that is no revenge. A revenge is begun with BtnArena
        // and not from the ready window, so that window stays as it is.
        if (visit.From == eBATTLE_SETTING && hub.AgitUI.Goal is ArenaGoal { RevengeMatchId: 0 })
            hub.UIArenaReady.Object.Active = true;
    }

    public UIManager.Backdrop Behind(Visit visit) => visit.From == eVIEW_USER_INFO ? UIManager.Backdrop.Blurred : UIManager.Backdrop.Hidden;

    [Sample]
    void Sample()
    {
        // The player's id stands as the attacker in the first match and as the one attacked in the
        // other three, so both kinds of row can be seen.
        int mine = UserInfo.Instance.id;
        string now = $"{TimeManager.Instance.GetServerTime().AddHours(-2):yyyy-MM-dd HH:mm:ss}";
        Load(Json.Parse($$"""
            {"rankUserInfo":{"score":1246,"win":17,"lose":6,"playCnt":19,"streak":3,"rank":8,"maxRank":25},"arenaInitTime":"{{TimeManager.Instance.GetServerTime().AddDays(3):yyyy-MM-dd HH:mm:ss}}","matchInfo":[
             {"id":1,"attackUserId":{{mine}},"matchUserId":2,"matchUserName":"Maren","matchUserLvl":31,"arenaScore":1310,"faceId":2,"borderId":2,"addMyScore":23,"addEnemyScore":-12,"result":1,"hasStatistics":1,"regDate":"{{now}}"},
             {"id":2,"attackUserId":3,"matchUserId":{{mine}},"matchUserName":"Tobias","matchUserLvl":28,"arenaScore":1190,"faceId":3,"borderId":1,"addMyScore":21,"addEnemyScore":-11,"result":1,"regDate":"{{now}}"},
             {"id":3,"attackUserId":4,"matchUserId":{{mine}},"matchUserName":"Wendel the Unhurried","matchUserLvl":40,"arenaScore":1480,"faceId":5,"borderId":3,"addMyScore":12,"addEnemyScore":-8,"result":1,"revenge":1,"regDate":"{{now}}"},
             {"id":4,"attackUserId":5,"matchUserId":{{mine}},"matchUserName":"Yarrow","matchUserLvl":22,"arenaScore":905,"faceId":6,"borderId":1,"addMyScore":-14,"addEnemyScore":9,"result":0,"regDate":"{{now}}"}]}
            """));
    }
}

/// <summary>A way on from the arena.</summary>
public sealed class BtnArena : Component
{
    public enum eTYPE { eREWARD_INFO, eSHOP, eREVENGE, eDEFENSE_TEAM_SETTING }

    public eTYPE type;

    /// <summary>
    /// Only eREVENGE reads the id below, so it has to be set on such a button before a click.
    /// </summary>
    [FromLayout] public Label labelText;

    /// <summary>The match that is to be avenged.</summary>
    public int RevengeMatchId { get; set; }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        switch (type)
        {
            case eTYPE.eREWARD_INFO: hub.LoadArenaReward(); break;
            case eTYPE.eSHOP: hub.LoadArenaShop(); break;
            case eTYPE.eDEFENSE_TEAM_SETTING: hub.ChangeMainMenuUI(eARENA_DEFENSE_SETTING); break;
            // The result is not needed here: when the player can't pay, ChooseTeam stops before
            // the screen changes.
            case eTYPE.eREVENGE: ChooseTeam(new ArenaGoal(RevengeMatchId: RevengeMatchId)); break;
        }
    }

    /// <summary>False when the player can't pay for the match.</summary>
    internal static bool ChooseTeam(ArenaGoal goal)
    {
        // The price comes from the goal, so each kind of match brings its own.
        if (!UtilFunc.IsPayCheck(goal.Price.Goods, goal.Price.Count, true))
            return false;
        UIManager.Instance.ChooseTeam(goal);
        return true;
    }
}

/// <summary>Asks whom one could fight.</summary>
public sealed class BtnArenaReady : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // The ready window is loaded with the answer, so nothing opens until the server has
        // replied.
        new LOAD_DUELIST().Then(this, UIManager.Instance.LoadArenaReady).Send();
    }
}
