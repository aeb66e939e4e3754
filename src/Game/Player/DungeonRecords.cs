using System.Globalization;

namespace Cairnwake.Game;

/// <summary>The player's record of a floor of the hardship tower.</summary>
public sealed class UserHTInfo : IAnswerRecord
{
    public int FloorId, ClearStarCnt;

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>The player's record of a week-day dungeon.</summary>
public sealed class UserWDInfo : IAnswerRecord
{
    public int WDId, ClearCnt;

    /// <summary>A bit for each of the three stars.</summary>
    public int ClearStarFlag;

    /// <summary>A star that was won once stays.</summary>
    public bool[] ClearStar { get; } = new bool[3];

    public bool Parse(Json json)
    {
        json.Fill(this);
        for (int i = 0; i < ClearStar.Length; i++)
            ClearStar[i] |= (ClearStarFlag & 1 << i) != 0;
        return true;
    }
}

/// <summary>The player's record of a descent dungeon.</summary>
public sealed class UserDDInfo : IAnswerRecord
{
    public int DDId, ClearStarCnt;
    public bool IsEnter;

    /// <summary>The heroes who went through it, by their index; 0 for an empty place.</summary>
    public int[] ClearAdvCharIds { get; } = new int[4];

    public bool Parse(Json json)
    {
        json.Fill(this);
        if (json["clearAdvCharIds"].Text is { } heroes)
            foreach ((int place, string hero) in heroes.Split(';').Take(ClearAdvCharIds.Length).Index())
                ClearAdvCharIds[place] = int.Parse(hero, CultureInfo.InvariantCulture);
        return true;
    }
}
