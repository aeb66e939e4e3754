namespace Cairnwake.Game;

/// <summary>
/// Tells of everything that happens in a battle, in this order: links between neighbours, a random battle, the fields under
/// the tiles, listeners by priority, the rules of the battle, and who counts feats. Listeners may tell of something themselves while they are
/// told; nobody leaves the list before the outermost telling is over.
/// </summary>
public sealed class SituationBus(PlayManager battle)
{
    readonly SortedDictionary<int, OrderedDictionary<BattleObject, List<BattleEffectInterface>>> listeners = [];
    readonly List<(BattleObject Owner, BattleEffectInterface Listener)> leaving = [];
    readonly Stack<List<BattleEffectInterface>> spare = [];
    int depth;

    /// <summary>
    /// How often something has been told of, or somebody has come to another tile. A battle that stands still is found by it,
    /// and stats that are out of date.
    /// </summary>
    public int Count { get; private set; }

    /// <summary>Something has changed of which nobody is told.</summary>
    public void Changed() => Count++;

    /// <summary>After these, who stands beside whom may have changed.</summary>
    public static bool IsCheckObjCountState(eSITUATION situation) =>
        situation is eSITUATION.eSTART_TURN or eSITUATION.eEND_MOVE or eSITUATION.eUSING_SKILL_AFTER or eSITUATION.eSUMMON_CREATURE_AFTER;

    public void Tell(eSITUATION situation, BattleObject? owner, SituationArgs? args)
    {
        depth++;
        Count++;
        List<BattleEffectInterface> told = spare.Count > 0 ? spare.Pop() : [];
        try
        {
            if (IsCheckObjCountState(situation))
                battle.ShieldLinks.Update();
            if (battle.RandomBattle is { } random)
                Tell(random, situation, owner, args, static (rules, situation, owner, args) => rules.UpdateSituation(situation, owner, args));
            BattleMapManager.Instance.UpdateFieldEffects(situation);
            Gather(told);
            foreach (BattleEffectInterface listener in told)
                Tell(listener, situation, owner, args, static (listener, situation, owner, args) => listener.UpdateSituation(situation, owner, args));
            if (battle.CurrentBattleMode.Alive() is { } mode)
                Tell(mode, situation, owner, args, static (mode, situation, owner, args) => mode.UpdateSituation(situation, owner, args));
            Tell(battle.Feats, situation, owner, args, static (feats, situation, owner, args) => feats.Hear(situation, owner, args));
            if (situation == eSITUATION.eEND_TURN)
                foreach (BattleObject obj in battle.GetAllObjectList())
                    obj.BuffMachine.DisposableBuffs.Release();
        }
        finally
        {
            told.Clear();
            spare.Push(told);
            depth--;
        }
        if (depth > 0)
            return;
        foreach ((BattleObject from, BattleEffectInterface listener) in leaving)
            Remove(from, listener);
        leaving.Clear();
    }

    /// <summary>A mistake of one must not silence all others.</summary>
    static void Tell<T>(T listener, eSITUATION situation, BattleObject? owner, SituationArgs? args, Action<T, eSITUATION, BattleObject?, SituationArgs?> tell) where T : class
    {
        try
        {
            tell(listener, situation, owner, args);
        }
        catch (Exception e)
        {
            Mishap.Log(listener, e);
        }
    }

    /// <summary>The dead hear nothing any more.</summary>
    void Gather(List<BattleEffectInterface> told)
    {
        foreach (OrderedDictionary<BattleObject, List<BattleEffectInterface>> owners in listeners.Values)
            foreach ((BattleObject owner, List<BattleEffectInterface> own) in owners)
            {
                if (own.Count == 0)
                    continue;
                if (owner == null || owner.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER && owner.CurrentStateType == StateBase.eSTATE.eDEAD)
                    own.Clear();
                else
                    told.AddRange(own);
            }
    }

    public bool Add(BattleObject? owner, BattleEffectInterface? listener)
    {
        if (owner == null || listener is null)
            return false;
        int priority = listener.GetPriority();
        if (!listeners.TryGetValue(priority, out OrderedDictionary<BattleObject, List<BattleEffectInterface>>? owners))
            listeners.Add(priority, owners = []);
        if (!owners.TryGetValue(owner, out List<BattleEffectInterface>? own))
            owners.Add(owner, own = []);
        if (own.Contains(listener))
            return false;
        own.Add(listener);
        return true;
    }

    /// <summary>False also when the listener only leaves once all have been told.</summary>
    public bool Remove(BattleObject? owner, BattleEffectInterface? listener)
    {
        if ((object?)owner == null || listener is null || ListOf(owner, listener.GetPriority()) is not { } own)
            return false;
        if (depth == 0)
            return own.Remove(listener);
        leaving.Add((owner, listener));
        return false;
    }

    public bool Remove(BattleObject? owner)
    {
        if ((object?)owner == null)
            return false;
        bool removed = false;
        foreach (OrderedDictionary<BattleObject, List<BattleEffectInterface>> owners in listeners.Values)
            if (owners.TryGetValue(owner, out List<BattleEffectInterface>? own) && own.Count > 0)
            {
                if (depth == 0)
                    removed |= owners.Remove(owner);
                else
                    leaving.AddRange(own.Select(listener => (owner, listener)));
            }
        return removed;
    }

    List<BattleEffectInterface>? ListOf(BattleObject owner, int priority) =>
        listeners.TryGetValue(priority, out OrderedDictionary<BattleObject, List<BattleEffectInterface>>? owners) ? owners.GetValueOrDefault(owner) : null;

    /// <summary>A round begins: whatever was being told is over.</summary>
    public void Init() => depth = 0;

    public void Clear()
    {
        listeners.Clear();
        leaving.Clear();
    }
}
