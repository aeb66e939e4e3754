namespace Cairnwake.Game;

/// <summary>How far somebody has come in the arena: the sign of the tier with the step on it.</summary>
public sealed class ArenaTier : Component
{
    [FromLayout] public Picture iconTier, iconTierIndex;

    /// <summary>For a score outside of all tiers it stays as it is.</summary>
    public void Load(int score)
    {
        if (ArenaManager.Instance.GetRankInfoForScore(score) is { } rank)
            Load(rank);
    }

    public void Load(ArenaRankInfo rank)
    {
        iconTier.Image = rank.GetTierIcon();
        iconTierIndex.Image = $"fontatlas_{rank.tierIndex}";
    }
}
