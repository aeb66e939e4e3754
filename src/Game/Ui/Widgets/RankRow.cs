namespace Cairnwake.Game;

/// <summary>The ground of a row in a ranking. The first three places have a cup and a colour of their own.</summary>
public sealed class RankRow : Component
{
    const int Cups = 3;

    [FromLayout] public Picture iconRank;
    [FromLayout] public Label labelRank;

    /// <summary>Counted from 1; less for somebody without a place.</summary>
    public void Load(int rank)
    {
        bool hasCup = rank is >= 1 and <= Cups;
        Get<Picture>()!.Image = $"Base_Rank_ListItem_{(hasCup ? rank : Cups + 1)}";
        iconRank.Object.Active = hasCup;
        labelRank.Object.Active = !hasCup;
        if (hasCup)
            iconRank.Image = $"trophy_{rank}";
        else
            labelRank.Text = TextOf(rank);
    }

    public static string TextOf(int rank) => TextManager.Instance.GetClientText("CODE_653", rank < 1 ? "-" : UtilFunc.CommaNumberString(rank));
}
