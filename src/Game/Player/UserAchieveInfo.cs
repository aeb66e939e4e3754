namespace Cairnwake.Game;

/// <summary>
/// How far the player is with an achievement. What happens on this side, mostly in battles, waits in <see cref="Value"/>
/// until a request takes it to the server.
/// </summary>
public sealed class UserAchieveInfo
{
    /// <summary>Progress that the server does not know yet; its fields are sent as they stand.</summary>
    public sealed class AchieveValue
    {
        public int achieveId, step, addProgressVal;

        public void Init(int _achieveId, int _step) => (achieveId, step, addProgressVal) = (_achieveId, _step, 0);
    }

    /// <summary>The events that are reported when an achievement gets this far for the first time.</summary>
    static readonly Dictionary<int, (string Event, int[] Milestones)> Reported = new()
    {
        [205] = ("Dungeon_Clear_", [1, 2, 3, 4, 5, 6, 10, 15, 20, 25, 30, 40, 50]),
        [235] = ("Tower_Clear_", [1, 2, 3, 4, 5, 6, 10, 15, 20]),
        [237] = ("Crevice_", [1, 2, 3, 4, 5, 10]),
        [247] = ("Port_Sea_", [1, 2]),
        [248] = ("Port_Tomb_", [1, 2]),
        [249] = ("Port_Kingdom_", [1, 2]),
        [370] = ("Hero_", [1, 2, 3, 4, 5, 10]),
        [371] = ("Transcendence_", [1, 2, 3, 4]),
    };

    /// <summary>Those with one milestone, whose event has a name of its own.</summary>
    static readonly Dictionary<int, (string Event, int Milestone)> ReportedOnce = new()
    {
        [501] = ("Achievement_1", 1),
        [502] = ("Achievement_2", 1),
        [558] = ("Achievement_3", 1),
        [557] = ("Achievement_4", 1),
        [553] = ("Achievement_5", 1),
        [556] = ("Achievement_6", 100),
    };

    public int step, progressVal;

    public AchievementInfo achieveInfo { get; private set; } = new();

    public bool IsComplete { get; private set; }

    /// <summary>Made on this side, because something was achieved of which the server had told nothing yet.</summary>
    public bool IsBattleAchieve { get; private set; }

    public AchieveValue Value { get; } = new();

    /// <summary>Reads a new record; false for an achievement that doesn't exist. The login brings no news.</summary>
    public bool Parse(Json json, bool bInit)
    {
        if (AchieveManager.Instance.GetAchieveInfo(json["achieveId"].Int) is not { } info)
            return false;
        achieveInfo = info;
        int before = progressVal;
        Read(json);
        if (!bInit)
            Report(info.m_nID, before, progressVal);
        return true;
    }

    /// <summary>Makes a record without the server.</summary>
    public bool Parse(int id, bool bBattleAchieve)
    {
        if (AchieveManager.Instance.GetAchieveInfo(id) is not { } info)
            return false;
        (achieveInfo, step, progressVal, IsComplete, IsBattleAchieve) = (info, 1, 0, false, bBattleAchieve);
        Value.Init(id, step);
        return true;
    }

    /// <summary>From now on the server knows it.</summary>
    public void Update(Json json)
    {
        Read(json);
        IsBattleAchieve = false;
    }

    public void AddProgressValue(int addValue) => Value.addProgressVal += addValue;

    public bool IsUpdatable() => Value.achieveId == achieveInfo.m_nID && Value.addProgressVal > 0;

    public bool IsCompletePossible() => !IsComplete && step <= achieveInfo.endStep && progressVal >= achieveInfo.GetCompleteVal(step);

    public float GetPercent() => (float)progressVal / achieveInfo.GetCompleteVal(step);

    void Read(Json json)
    {
        json.Fill(this);
        if (json.Has("isComplete"))
            IsComplete = json["isComplete"].Int > 0;
        Value.Init(achieveInfo.m_nID, step);
    }

    /// <summary>Only the next milestone counts, however many were passed at once.</summary>
    static void Report(int id, int before, int now)
    {
        (string name, int milestone) = Reported.TryGetValue(id, out var many)
            ? (many.Event, many.Milestones.FirstOrDefault(next => before < next))
            : ReportedOnce.GetValueOrDefault(id, ("", 0));
        if (milestone > before && now >= milestone)
            MessageManager.Instance.SendEventAnalytics(Reported.ContainsKey(id) ? $"{name}{milestone}" : name);
    }
}
