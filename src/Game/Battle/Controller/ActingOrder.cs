using static Cairnwake.Game.TurnManager;

namespace Cairnwake.Game;

/// <summary>
/// Who is still to act in this turn: one side after the other, and the fastest of each first. In a match all heroes are one
/// side, as speed alone counts there.
/// </summary>
sealed class ActingOrder
{
    readonly SortedDictionary<eTURN_GROUP, List<BattleObject>> m_CurrentPhaseDic = [];

    /// <summary>All have acted.</summary>
    public bool IsEmpty => m_CurrentPhaseDic.Count == 0;

    /// <summary>Whose phase it is.</summary>
    public eTURN_GROUP Side => m_CurrentPhaseDic.First().Key;

    static eTURN_GROUP SideOf(BattleObject unit) => PlayManager.Instance.IsPVPMode() ? eTURN_GROUP.ePLAYER : GetGroup(unit);

    public void Clear() => m_CurrentPhaseDic.Clear();

    /// <summary>A side that has acted already, or has nobody yet, begins a phase only with the switch. Without a turn all are ranked later.</summary>
    public void Add(BattleObject unit, bool mayBegin, int? turn = null)
    {
        if (!m_CurrentPhaseDic.TryGetValue(SideOf(unit), out List<BattleObject>? phase))
        {
            if (!mayBegin)
                return;
            m_CurrentPhaseDic.Add(SideOf(unit), phase = []);
        }
        if (phase.Contains(unit))
            return;
        phase.Add(unit);
        if (turn is { } now)
            BySpeed(phase, now);
    }

    public bool Remove(BattleObject unit) => m_CurrentPhaseDic.TryGetValue(SideOf(unit), out List<BattleObject>? phase) && phase.Remove(unit);

    public void Rank(int turn)
    {
        foreach (List<BattleObject> phase in m_CurrentPhaseDic.Values)
            BySpeed(phase, turn);
    }

    static void BySpeed(List<BattleObject> phase, int turn) => phase.StableSort(new Sort.SpeedByTurn(turn, false));

    /// <summary>All of them as they would act if this turn were another one.</summary>
    public List<BattleObject> All(int turn)
    {
        List<BattleObject> all = [];
        foreach (List<BattleObject> phase in m_CurrentPhaseDic.Values)
        {
            List<BattleObject> sorted = [.. phase];
            BySpeed(sorted, turn);
            all.AddRange(sorted);
        }
        return all;
    }

    /// <summary>Leaves the side that acts in front; true when another one was before it. Monsters that have seen nobody yet don't act.</summary>
    public bool DropIdle()
    {
        bool dropped = false;
        while (m_CurrentPhaseDic.Count > 0)
        {
            (eTURN_GROUP side, List<BattleObject> phase) = m_CurrentPhaseDic.First();
            while (side == eTURN_GROUP.eMONSTER && phase.Count > 0 && IsAsleep(phase[0]))
                phase.RemoveAt(0);
            if (phase.Count > 0)
                return dropped;
            m_CurrentPhaseDic.Remove(side);
            dropped = true;
        }
        return dropped;
    }

    /// <summary>The fastest one of the side in front, as speeds may have changed since the turn began; none when all of it have died.</summary>
    public BattleObject? Next(int turn)
    {
        if (IsEmpty)
            return null;
        List<BattleObject> phase = m_CurrentPhaseDic.First().Value;
        BySpeed(phase, turn);
        return phase.Find(unit => !IsAsleep(unit)).Alive() ?? phase.FirstOrDefault();
    }

    static bool IsAsleep(BattleObject unit) => unit is BattleCharacter { AIMachine.IsSearching: true };
}
