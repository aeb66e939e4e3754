/*
 * Fills the rows of the arena's lists. ArenaPlayer draws what both kinds of row share, and
 * UIArenaRankBox and UIArenaMatchBox hand it the values of their own record, then add the place or
 * the outcome of the match. The match row also keeps its record, because ShowStatistics needs it
 * long after the row was filled.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>Another player, as the lists of the arena show them.</summary>
public sealed class ArenaPlayer : Component
{
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelUserName, labelScore, labelTier;
    [FromLayout] public ArenaTier tier;

    public void Load(string userName, int lvl, int faceId, int borderId, int score)
    {
        uiUserBorderBox.Load(faceId, borderId, false, 0);
        labelUserName.Text = $"{UtilFunc.LevelText(lvl)} {Markup.Literal(userName)}";
        labelScore.Text = UtilFunc.ScoreText(score);
        tier.Load(score);
        // The tier follows from the score alone. A score that belongs to no rank empties the
        // label, so no earlier name stays in it.
        labelTier.Text = ArenaManager.Instance.GetRankInfoForScore(score)?.GetTierName() ?? "";
    }
}

/// <summary>A place in the ranking. Without a score there is none.</summary>
public sealed class UIArenaRankBox : Component
{
    [FromLayout] public ArenaPlayer player;

    public void LoadRankInfo(PVPRankUserInfo info)
    {
        player.Load(info.userName, info.lvl, info.faceId, info.borderId, info.score);
        // A score below 1 is passed on as place 0, whatever rank was told.
        Get<RankRow>()!.Load(info.score < 1 ? 0 : info.rank);
    }
}

/// <summary>A match of the player: against whom it was, how it ended, and how it can be avenged if it was a lost defence.</summary>
public sealed class UIArenaMatchBox : Component
{
    [FromLayout] public ArenaPlayer player;
    [FromLayout] public Label labelRank, labelRegDate, labelAddScore;
    [FromLayout] public Picture iconAddScore, btnStatistics;
    [FromLayout] public BtnArena btnRevenge;

    public PVPMatchInfo? matchInfo { get; private set; }

    public void LoadMatchInfo(PVPMatchInfo matchInfo)
    {
        this.matchInfo = matchInfo;
        player.Load(matchInfo.MatchUserName, matchInfo.lvl, matchInfo.FaceId, matchInfo.borderId, matchInfo.score);
        bool isWon = matchInfo.IsWon;
        Get<Picture>()!.Image = $"Base_BattleRecord_ListItem_{(isWon ? "Green01" : "Red01")}";
        iconAddScore.FlipY = !isWon;
        iconAddScore.Colour = labelAddScore.Colour = isWon ? ColorPalette.UICountGreen : ColorPalette.UICountRed;
        // In a defence the player's own change stands in AddEnemyScore. The sign is dropped, as
        // colour and flipped icon tell the direction: -12 reads 12.
        labelAddScore.Text = $"{Math.Abs(matchInfo.IsMyAttack() ? matchInfo.AddMyScore : matchInfo.AddEnemyScore)}";
        labelRank.Text = matchInfo.GetMatchTitle();
        labelRegDate.Text = UtilFunc.GetLastDate(matchInfo.RegDate, "");

        btnStatistics.SetLock(!matchInfo.HasStatistics);
        // Three things must hold: an ordinary eMATCHING match, the player as defender, and a loss.
        btnRevenge.Object.Active = matchInfo.MatchType == (int)PVPMatchInfo.eMATCH_TYPE.eMATCHING && !matchInfo.IsMyAttack() && !isWon;
        btnRevenge.RevengeMatchId = matchInfo.MatchId;
        // Once a revenge has any result the button stays visible but is locked, and its caption
        // below tells a win or a loss; every other value gets CODE_900.
        btnRevenge.SetLock(matchInfo.Revenge != (int)PVPMatchInfo.eREVENGE_RESULT_TYPE.eNONE);
        btnRevenge.labelText.Text = TextManager.Instance.GetClientText((PVPMatchInfo.eREVENGE_RESULT_TYPE)matchInfo.Revenge switch
        {
            PVPMatchInfo.eREVENGE_RESULT_TYPE.eWIN => "CODE_901",
            PVPMatchInfo.eREVENGE_RESULT_TYPE.eLOSE => "CODE_936",
            _ => "CODE_900",
        });
    }

    /// <summary>Who did how much.</summary>
    public void ShowStatistics()
    {
        SoundManager.PlayUi("se_button");
        // A row that was never filled has no match, so it asks for nothing.
        if (matchInfo is not null)
            new VIEW_MATCH_STATISTICS(matchInfo).Then(this, answer => UIManager.Instance.OpenBattleStatistics(VIEW_MATCH_STATISTICS.Read(answer), matchInfo.IsMyAttack())).Send();
    }
}
