/*
 * Shows one ranking at a time and keeps what was told of each under its kind and number.
 * LoadRanking1 takes over the first popup's choice and sets up the second; LoadRanking2 takes over
 * the second's, then shows the rows it holds or asks the server. The first places come back
 * through Load and further ones through LoadRank, and both merge the answer into Current and
 * redraw with Show. Init empties the store, so it belongs at the start of each opening.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>Who stands where, in one ranking of many. What was told of a ranking is kept until the dialog opens again.</summary>
[Screen("ui_user_ranking", ScreenPlace.Front, IsWindow = true)]
public sealed class UIRankingDialog : Component
{
    /// <summary>
    /// The values start at 1 and the popup's entries at 0, so LoadRanking1 adds 1. The order must
    /// match the entries set in Created.
    /// </summary>
    public enum eTYPE { eBASIC = 1, eEVENT, eCOUNT }

    /// <summary>
    /// These numbers are sent to the server by AskFor, so changing one asks for another ranking.
    /// </summary>
    public enum eBASIC_TYPE { eTOTAL = 1, eADV_LVL, eINTIMACY, eACHIEVEMENT, eSTAGE, eWD, eHT, eFD, eDD, eARENA, eCOUNT }

    public enum eEVENT_TYPE { eSCARECROW = 1 }

    const int Space = 3;

    /// <summary>
    /// The name at index i belongs to the eBASIC_TYPE of value i + 1: "CODE_1326" at index 2 is
    /// eINTIMACY, which is 3. A new type needs its name at the same position.
    /// </summary>
    static readonly string[] BasicNames =
    [
        "CODE_1324", "CODE_1325", "CODE_1326", "CODE_2", "BATTLE_MODE_NAME_STAGE", "BATTLE_MODE_NAME_WD", "BATTLE_MODE_NAME_HT", "BATTLE_MODE_NAME_FISSURE",
        "BATTLE_MODE_NAME_DESCENT", "BATTLE_MODE_NAME_ARENA",
    ];

    [FromLayout] public Choice popupType1, popupType2;
    [FromLayout] public Picture iconTip, iconBeforeRankCompare;
    [FromLayout] public Label labelTip, labelBeforeRankCompare, labelMyName, labelMyScore, labelMyRank;
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public GuildLine guild;
    [FromLayout] public RowList wrapper;
    [FromLayout] PagedList pages;

    /// <summary>
    /// The kind is part of the key because the numbers overlap: eTOTAL and eSCARECROW are both 1.
    /// </summary>
    readonly Dictionary<(eTYPE, int), Ranking> rankings = [];

    public eTYPE eType { get; private set; } = eTYPE.eBASIC;
    public eBASIC_TYPE eBasicType { get; private set; } = eBASIC_TYPE.eTOTAL;
    public eEVENT_TYPE eEventType { get; private set; } = eEVENT_TYPE.eSCARECROW;

    static TextManager Texts => TextManager.Instance;

    /// <summary>
    /// The first look at a ranking stores an empty one, so callers never meet null and can parse
    /// straight into it.
    /// </summary>
    Ranking Current => rankings.TryGetValue(Place, out Ranking? known) ? known : rankings[Place] = new Ranking();

    (eTYPE, int) Place => (eType, eType == eTYPE.eBASIC ? (int)eBasicType : (int)eEventType);

    protected override void Created()
    {
        // Current is looked up whenever a row is filled, so the rows follow the chosen ranking
        // without a new Fill.
        wrapper.Fill = (row, index) => row.Get<UIUserRankingBox>()!.LoadRankInfo(Current.Rows[index]);
        // The 1 asks for places beyond those held, where LoadRanking2 sends 0 for the first ones.
        // The answer goes to LoadRank, which adds to the list instead of starting another.
        pages.Wanted += () => AskFor(1).Then(this, LoadRank).Send();
        popupType1.Entries = [Texts.GetClientText("USER_RANK_TYPE_1"), Texts.GetClientText("USER_RANK_TYPE_3")];
    }

    protected override void Started() => UtilFunc.CenterText(Space, iconTip, labelTip);

    /// <summary>Opens the ranking of all players, with the server's answer.</summary>
    public void Init()
    {
        // With nothing held, LoadRanking2 has to ask the server again. eType is not reset here, as
        // LoadRanking1 derives it from the popup.
        rankings.Clear();
        (eBasicType, eEventType) = (eBASIC_TYPE.eTOTAL, eEVENT_TYPE.eSCARECROW);
        popupType1.Choose(0);
    }

    /// <summary>Another kind of rankings. Each comes back to the one that was chosen last.</summary>
    public void LoadRanking1()
    {
        eType = (eTYPE)(popupType1.Index + 1);
        popupType2.Entries = eType == eTYPE.eBASIC ? [.. BasicNames.Select(key => Texts.GetClientText(key))] : [Texts.GetClientText("BATTLE_MODE_NAME_SCARECROW")];
        // Place already uses the new eType, so this is the number last chosen in that kind, turned
        // back into an index: eARENA, 10, selects entry 9.
        popupType2.Choose(Place.Item2 - 1);
    }

    public void LoadRanking2()
    {
        if (eType == eTYPE.eBASIC)
            eBasicType = (eBASIC_TYPE)(popupType2.Index + 1);
        else
            eEventType = (eEVENT_TYPE)(popupType2.Index + 1);
        // Rows already held are shown at once. An open dialog without rows asks and gets the
        // answer in Load; while it is not active, the answer goes to UIManager.LoadUserRanking
        // instead.
        if (Object.Active && Current.Rows.Count > 0)
            Show(Current, isAnother: true);
        else if (Object.Active)
            AskFor(0).Then(this, Load).Send();
        else
            AskFor(0).Then(UIManager.Instance.MainUI, UIManager.Instance.LoadUserRanking).Send();
    }

    /// <summary>
    /// Tells the server which places are held already; a ranking that was just created sends 0 and
    /// 0.
    /// </summary>
    LOAD_USER_RANK_INFO AskFor(int upOrDown) => new(eType, Place.Item2, GetIndex(0), GetIndex(1), upOrDown);

    /// <summary>The first (0) and the last (1) place of the chosen ranking that were told, and how many there are (2).</summary>
    public int GetIndex(int index) => Current.Window[index];

    /// <summary>The first places of the chosen ranking.</summary>
    public void Load(Json json)
    {
        Current.Parse(json);
        Show(Current, isAnother: true);
    }

    /// <summary>Further places.</summary>
    public void LoadRank(Json json)
    {
        Current.Parse(json);
        Show(Current, isAnother: false);
    }

    /// <summary>
    /// isAnother is true when a list is shown from its start, and false when the one on show has
    /// only grown.
    /// </summary>
    void Show(Ranking ranking, bool isAnother)
    {
        pages.Load(ranking.Rows.Count, ranking.Window[2], isAnother);
        UserInfo user = UserInfo.Instance;
        uiUserBorderBox.Load(user.FaceId, user.BorderId, false, user.Level);
        guild.Load(user.guildInfo.Id, user.guildInfo.Name, user.guildInfo.BgColor, user.guildInfo.Mark);
        labelMyName.Text = Markup.Literal(user.name);
        labelMyScore.Text = UtilFunc.ScoreText(ranking.Own.score);
        labelMyRank.Text = RankRow.TextOf(ranking.Own.rank);

        // A smaller place is better, so before minus now is positive for a climb: from 8 to 5
        // gives 3. From 5 to 8 gives -3, shown as 3 in red with the icon flipped. Without a place
        // now or earlier it is 0, which counts as not fallen.
        int risen = ranking.Own is { rank: >= 1, beforeRank: > 0 } ? ranking.Own.beforeRank - ranking.Own.rank : 0;
        labelBeforeRankCompare.Text = UtilFunc.CommaNumberString(Math.Abs(risen));
        iconBeforeRankCompare.FlipY = risen < 0;
        iconBeforeRankCompare.Colour = labelBeforeRankCompare.Colour = risen < 0 ? ColorPalette.UICountRed : ColorPalette.UICountGreen;
        UtilFunc.CenterText(Space, iconBeforeRankCompare, labelBeforeRankCompare);
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        (string Name, int Score)[] players = [("Maren", 18240), ("Tobias", 17005), ("Isolde", 16990), ("Wendel the Unhurried", 12007), ("Yarrow", 9800)];
        popupType1.Index = 0;
        popupType2.Entries = [Texts.GetClientText(BasicNames[0])];
        popupType2.Index = 0;
        Load(Json.Parse($$"""
            {"myUserRank":5,"myBeforeUserRank":8,"myUserScore":9800,"rankingTotalIndex":5,"rankingInfo":[{{string.Join(',', players.Select((player, i) => $$"""
            {"id":{{i + 90}},"name":"{{player.Name}}","lvl":{{60 - i * 7}},"faceId":{{i + 1}},"borderId":{{i + 1}},"score":{{player.Score}},"rank":{{i + 1}},"guildId":{{i % 3}},"guildName":"Lanterns","guildMark":{{i + 1}},"guildBgColor":{{i + 2}} }
            """))}}]}
            """));
    }

    /// <summary>What the server has told of one.</summary>
    sealed class Ranking
    {
        public readonly List<UserRankInfo> Rows = [];
        public readonly int[] Window = new int[3];
        public readonly UserRankInfo Own = new();

        public void Parse(Json json)
        {
            // New rows join those already held, which is how further places extend the list.
            Rows.Append(json["rankingInfo"]);
            Window[0] = Math.Min(Window[0], json["rankingStartIndex"].Int);
            // The end only moves forward: with 50 held, an answer up to 100 makes it 100, and one
            // up to 30 leaves it at 50.
            Window[1] = Math.Max(Window[1], json["rankingEndIndex"].Int);
            Window[2] = json["rankingTotalIndex"].Int;
            // The player's own values change only if the answer has them, so a page without them
            // keeps what was known.
            if (json.Has("myUserRank"))
                Own.rank = json["myUserRank"].Int;
            if (json.Has("myUserScore"))
                Own.score = json["myUserScore"].Int;
            if (json.Has("myBeforeUserRank"))
                Own.beforeRank = json["myBeforeUserRank"].Int;
        }
    }
}

/// <summary>A player's place in a ranking, and the way to the profile.</summary>
public sealed class UIUserRankingBox : Component
{
    [FromLayout] public Label labelUserName, labelScore;
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public GuildLine guild;
    [FromLayout] public SceneObject btnUserInfo;

    public UserRankInfo? rankInfo { get; private set; }

    public void LoadRankInfo(UserRankInfo rankInfo)
    {
        this.rankInfo = rankInfo;
        Get<RankRow>()!.Load(rankInfo.rank);
        uiUserBorderBox.Load(rankInfo.faceId, rankInfo.borderId, false, rankInfo.lvl);
        labelUserName.Text = Markup.Literal(rankInfo.userName);
        labelScore.Text = UtilFunc.ScoreText(rankInfo.score);
        guild.Load(rankInfo.GuildId, rankInfo.GuildName, rankInfo.GuildBgColor, rankInfo.GuildMark);
        // The player's own row offers no way to a profile.
        btnUserInfo.Active = rankInfo.userId != UserInfo.Instance.id;
    }

    public void ClickUserInfo()
    {
        SoundManager.PlayUi("se_button");
        // A row that was never filled has nobody to ask about.
        if (rankInfo is not null)
            new VIEW_USER_INFO(rankInfo.userId, true).Send();
    }
}
