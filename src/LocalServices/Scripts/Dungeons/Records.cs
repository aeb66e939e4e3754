namespace Cairnwake.LocalServices;

/// <summary>How far the player has come in the dungeons beside the journey. Their lobbies tell it.</summary>
public sealed partial class Player
{
    [Update("updateWDInfo")]
    public List<WeekDungeonRecord> WDInfo = [];

    [Update("updateDDInfo")]
    public List<DescentRecord> DDInfo = [];

    /// <summary>The game takes this list as a whole, so the scripts tell it.</summary>
    [Update("")]
    public List<TowerRecord> HTInfo = [];
    public int HTHighFloor;
}

/// <summary>A dungeon of the week, with a bit for each of its three stars.</summary>
public sealed class WeekDungeonRecord
{
    public int WDId, clearCnt, clearStarFlag;
}

public sealed class DescentRecord
{
    public int DDId, clearStarCnt, isEnter;

    /// <summary>The heroes who went through it, by their index, as "1;4;5;0".</summary>
    public string clearAdvCharIds = "0;0;0;0";
}

public sealed class TowerRecord
{
    public int floorId, clearStarCnt;
}
