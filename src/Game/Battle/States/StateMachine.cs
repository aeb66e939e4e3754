namespace Cairnwake.Game;

/// <summary>
/// What a battle object is doing. Who changes state tells of it first, so that skills may turn it away. While a revival or
/// a boss's death is still to be shown, the acting unit waits before it goes on. Whoever has died or left does nothing any
/// more, and nobody takes up a turn that isn't his.
/// </summary>
public sealed class StateMachine(BattleObject owner)
{
    public const int MAX_STACK_SIZE = 10;

    readonly LimitStack<StateBase> m_StackState = new(MAX_STACK_SIZE);
    readonly Dictionary<StateBase.eSTATE, StateBase> m_StateMap = [];

    /// <summary>What it goes on with after a wait. Of several states that it was to take on meanwhile, the last one counts.</summary>
    public StateBase? Next { private get; set; }

    public StateBase? CurrentState { get; private set; }

    /// <summary>The one that was left last.</summary>
    public StateBase? PreviousState => m_StackState.Peek();

    public void Init() => CurrentState = null;

    /// <summary>A second one of its kind is ignored.</summary>
    public void AddState(StateBase state) => m_StateMap.TryAdd(state.State, state);

    public StateBase? GetState(StateBase.eSTATE eState) => m_StateMap.GetValueOrDefault(eState);

    public void RemoveAll()
    {
        m_StateMap.Clear();
        m_StackState.Clear();
    }

    /// <summary>Takes on a state without a word; one that is taken on again begins anew.</summary>
    public StateBase? StartState(StateBase.eSTATE eState)
    {
        if (GetState(eState) is not { } state)
            return null;
        Leave(remember: true);
        return Enter(state);
    }

    /// <summary>Takes on a state if nobody minds; another one, or none, if somebody does.</summary>
    public StateBase? ChangeState(StateBase.eSTATE eState)
    {
        if (GetState(eState) is not { } state || !owner.IsAlive())
            return null;
        SituationArgs args = new() { State = state };
        PlayManager.Instance.UpdateSituation(eSITUATION.eCHANGE_STATE_BEFORE, owner, args);
        if (args.State is not { } wanted)
            return null;
        // Before the switch: the dead hear nothing any more, and some skills answer a death.
        PlayManager.Instance.UpdateSituation(eSITUATION.eCHANGE_STATE_AFTER, owner, args);
        ChangeState(wanted);
        return wanted;
    }

    public StateBase? ChangeState(StateBase? state)
    {
        if (state is null || state == CurrentState || !owner.IsAlive())
            return null;
        StateBase? left = CurrentState;
        Leave(remember: left?.State != StateBase.eSTATE.eWAIT);
        if (CurrentState != left || !owner.IsAlive())
            return CurrentState; // what has happened meanwhile goes before
        if (state.State == StateBase.eSTATE.eTURN && !owner.MyTurn)
            state = GetState(StateBase.eSTATE.eIDLE)!;
        bool waits = owner == TurnManager.Instance.CurrentTurnObject && state.State != StateBase.eSTATE.eDEAD;
        if (waits && PlayManager.Instance.HasReserveResurrectionInfo())
        {
            Enter(GetState(StateBase.eSTATE.eWAIT)!);
            TurnManager.Instance.WaitRevive(owner, state);
        }
        else if (waits && PlayManager.Instance.HasReserveBossDeadInfo())
        {
            Enter(GetState(StateBase.eSTATE.eWAIT)!);
            TurnManager.Instance.WaitBossDead(owner, state);
        }
        else
        {
            Enter(state);
        }
        return CurrentState;
    }

    /// <summary>Whether it waits to take on a state.</summary>
    public bool WaitsFor(StateBase state) => CurrentState?.State == StateBase.eSTATE.eWAIT && state == Next;

    /// <summary>What it waited for is over.</summary>
    public void GoOn(StateBase state)
    {
        if (WaitsFor(state))
            ChangeState(state);
    }

    void Leave(bool remember)
    {
        if (CurrentState is not { } left)
            return;
        left.CancelTouchPhase();
        left.OnExit();
        if (remember)
            m_StackState.Push(left);
    }

    StateBase Enter(StateBase state)
    {
        CurrentState = state;
        state.RegistTouchPhase(); // first, for entering may lead on at once, or out of the battle
        state.OnEnter();
        return state;
    }
}
