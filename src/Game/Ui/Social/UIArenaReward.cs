/*
 * Lists the rewards of an arena season as ArenaManager holds them. UIArenaReward.Load finds the
 * player's rank from his score, then fills one row of boxes for the tiers and another for the best
 * places. Both kinds of box leave the two things of a reward to ArenaRewardLine.
 */
namespace Cairnwake.Game;

/// <summary>What a season of the arena brings, for each tier and for the best places.</summary>
[Screen("ui_arena_reward", ScreenPlace.Front, IsWindow = true)]
public sealed class UIArenaReward : Component
{
    [FromLayout] public UIArenaRewardBox[] rewardBox;
    [FromLayout] public UIArenaRRBox[] rankerRewardBox;

    public void Load()
    {
        ArenaManager arena = ArenaManager.Instance;
        // Null when the score belongs to no rank, and then no tier is marked.
        ArenaRankInfo? own = arena.GetRankInfoForScore(UserInfo.Instance.ArenaScore);
        rewardBox.Fill(arena.m_ListReward, (box, reward) => box.Load(reward, own));
        rankerRewardBox.Fill(arena.m_ListRankerReward, (box, reward) => box.Load(reward));
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        // Load reads the score from the shared UserInfo, so it has to be set there first.
        UserInfo.Instance.ArenaScore = 1246;
        Load();
    }
}

/// <summary>The two things that a reward is made of.</summary>
public sealed class ArenaRewardLine : Component
{
    [FromLayout] public Picture iconReward1, iconReward2;
    [FromLayout] public Label labelReward1, labelReward2;

    public void Load(ArenaRewardInfo reward)
    {
        (iconReward1.Image, labelReward1.Text) = ($"{reward.rewardType1}", UtilFunc.CommaNumberString(reward.rewardVal1));
        (iconReward2.Image, labelReward2.Text) = ($"{reward.rewardType2}", UtilFunc.CommaNumberString(reward.rewardVal2));
    }
}

/// <summary>A step of a tier. The player's own is marked.</summary>
public sealed class UIArenaRewardBox : Component
{
    [FromLayout] public Label labelTierNameAndScore, labelTier;
    [FromLayout] public Picture iconTier, bgCheck;
    [FromLayout] public ArenaRewardLine reward;

    public void Load(ArenaRewardInfo rewardInfo, ArenaRankInfo? own)
    {
        reward.Load(rewardInfo);
        // The reward needs no rank and is shown before this check; the name, icon and mark below
        // do need one.
        if (ArenaManager.Instance.GetRankInfoForId(rewardInfo.arenaRankId) is not { } rank)
            return;
        labelTierNameAndScore.Text = rank.ScoreText;
        labelTier.Text = rank.GetTierRank();
        iconTier.Image = rank.GetTierIcon();
        // Written for both outcomes, so a box that is filled again loses an old mark.
        bgCheck.Object.Active = rank == own;
    }
}

/// <summary>One of the first places, or some that get the same.</summary>
public sealed class UIArenaRRBox : Component
{
    [FromLayout] public Label labelRanking;
    [FromLayout] public Picture iconRanking;
    [FromLayout] public ArenaRewardLine reward;

    public void Load(ArenaRewardInfo rewardInfo)
    {
        reward.Load(rewardInfo);
        // Places 1 to 3 have a cup of their own, named after minRank: 2 gives trophy_2. From 4 on
        // the text names the span, as with minRank 4 and maxRank 10.
        bool hasCup = rewardInfo.minRank < 4;
        (iconRanking.Object.Active, labelRanking.Object.Active) = (hasCup, !hasCup);
        if (hasCup)
            iconRanking.Image = $"trophy_{rewardInfo.minRank}";
        else
            labelRanking.Text = TextManager.Instance.GetClientText("CODE_521", $"{rewardInfo.minRank}", $"{rewardInfo.maxRank}");
    }
}
