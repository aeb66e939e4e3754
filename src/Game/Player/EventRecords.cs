namespace Cairnwake.Game;

/// <summary>A buff on the whole account.</summary>
public sealed class UserBuffInfo : IAnswerRecord
{
    public enum eBUFF_TYPE { eADV_EXP = 1 }

    /// <summary>An <see cref="eBUFF_TYPE"/>.</summary>
    public int BuffId;
    public DateTime StartDate, EndDate;

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>Which rewards of a level-up event or package the player has taken.</summary>
public sealed class UserLPInfo : IAnswerRecord
{
    public int productId;
    [FromAnswer("clear_#")] public bool[] IsClear = new bool[10];

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>The event that rewards the time played in a day.</summary>
public sealed class UserConnectEventInfo
{
    public int EventId;

    /// <summary>A bit for each reward that was taken.</summary>
    public int ClearFlag;
    public int RegDate;

    public ConnectEventInfo? EventInfo { get; private set; }

    public bool Parse(Json json)
    {
        TQLogManager.Log($"json: {json}");
        json.Fill(this);
        if (json.Has("eventId"))
            EventInfo = EventManager.Instance.GetConnectEventInfo(EventId);
        return true;
    }

    /// <summary>The rewards that can be taken now.</summary>
    public int UpdatePossibleCnt() =>
        Enumerable.Range(0, EventInfo?.RewardsAfter(MessageManager.Instance.PlayTime) ?? 0).Count(step => (ClearFlag & 1 << step) == 0);

    public void Clear() => EventId = ClearFlag = RegDate = 0;
}
