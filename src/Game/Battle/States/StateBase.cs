namespace Cairnwake.Game;

/// <summary>One of the things that a character can be doing. It hears touches while it lasts, and messages from the screens.</summary>
public abstract class StateBase
{
    public enum eSTATE { eIDLE, eTURN, eMOVE, eSKILL, eDEAD, eDETAIL, eLEADER_SKILL, eWAIT }

    readonly InputManager.TouchListener begin, move, end;
    (InputManager.TouchListener Begin, InputManager.TouchListener Move, InputManager.TouchListener End)? borrowed;

    protected StateBase(eSTATE eState, BattleCharacter owner)
    {
        (State, m_Character) = (eState, owner);
        (begin, move, end) = (OnTouchBegin, OnTouchMove, OnTouchEnd);
    }

    public eSTATE State { get; }

    protected BattleCharacter m_Character { get; }

    public virtual void OnEnter() { }

    public virtual void OnExit() { }

    public virtual bool Refresh() => true;

    /// <summary>Something that a screen asks for, by its name; true when this state does it.</summary>
    public virtual bool Message(string message, object? value = null) => false;

    protected virtual void OnTouchBegin(List<TouchArgument> args) { }

    protected virtual void OnTouchMove(List<TouchArgument> args) { }

    protected virtual void OnTouchEnd(List<TouchArgument> args) { }

    public void RegistTouchPhase() => InputManager.Instance.RegistTouchEvent(begin, move, end);

    /// <summary>Others listen for this state as well, until it ends.</summary>
    public void RegistTouchPhase(InputManager.TouchListener begin, InputManager.TouchListener move, InputManager.TouchListener end)
    {
        borrowed = (begin, move, end);
        InputManager.Instance.RegistTouchEvent(begin, move, end);
    }

    /// <summary>Those who listened for it go first; asked once more, it hears nothing itself.</summary>
    public void CancelTouchPhase()
    {
        if (borrowed is { } others)
        {
            borrowed = null;
            InputManager.Instance.CancelTouchEvent(others.Begin, others.Move, others.End);
        }
        else
        {
            InputManager.Instance.CancelTouchEvent(begin, move, end);
        }
    }
}

/// <summary>A state with a routine of its own. What it began is ended once, when it is left.</summary>
public abstract class StateCharacterBase(StateBase.eSTATE eState, BattleCharacter owner) : StateBase(eState, owner)
{
    Routine? update;
    bool released = true;

    public sealed override void OnEnter()
    {
        update = null;
        released = false;
        Init();
    }

    public sealed override void OnExit()
    {
        if (released)
            return;
        released = true;
        update?.Stop();
        Release();
    }

    protected void StartUpdateCoroutine()
    {
        if (update is null && m_Character.IsAlive())
            update = m_Character.Run(Update_C());
    }

    protected virtual void Init() { }

    protected virtual void Release() { }

    protected virtual Steps Update_C()
    {
        yield return Wait.Frame;
    }
}

/// <summary>Stands about, and breathes again after whatever clip was played.</summary>
public sealed class StateIdle(BattleCharacter owner) : StateCharacterBase(eSTATE.eIDLE, owner)
{
    protected override void Init()
    {
        m_Character.ClearMovePath();
        StartUpdateCoroutine();
    }

    protected override Steps Update_C()
    {
        while (m_Character != null)
        {
            if (!m_Character.m_Skel.AnimationLoop && m_Character.m_Skel.IsCompleteAnimation())
                m_Character.SetAnimation(m_Character.DefaultIdleAniName, true);
            yield return Wait.Frame;
        }
    }
}

/// <summary>Holds the acting unit while something has to be seen first.</summary>
public sealed class StateWait(BattleCharacter owner) : StateCharacterBase(eSTATE.eWAIT, owner);
