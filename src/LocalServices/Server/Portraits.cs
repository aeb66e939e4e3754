namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    const int FirstFaceOfJourney = 7;

    /// <summary>From these levels on a player has the next border.</summary>
    static readonly int[] LevelsOfBorders = [1, 5, 10, 15, 20, 30];

    /// <summary>People of the town lend their faces to whoever wins a floor of the journey, and later its hard and its deadly end. Borders come with levels.</summary>
    public void WinPortraits()
    {
        IEnumerable<FloorInfo> ways = WorldMapManager.Instance.GetFloorInfoList().GroupBy(floor => floor.lvl).OrderBy(way => way.Key)
            .SelectMany(way => way.OrderBy(floor => floor.Id).TakeLast(way.Key == 1 ? int.MaxValue : 1));
        foreach ((int index, FloorInfo floor) in ways.Index())
            if (WorldMapManager.Instance.GetStageInfo(floor.EndStageId) is { } end && Stars(end) > 0)
                Win(addFace, FirstFaceOfJourney + index);
        for (int border = 1; border <= BorderAt(lvl); border++)
            Win(addBorder, border);

        static void Win(List<int> won, int id)
        {
            if (!won.Contains(id))
                won.Add(id);
        }
    }

    static int BorderAt(int level) => LevelsOfBorders.Count(needed => needed <= level);
}
