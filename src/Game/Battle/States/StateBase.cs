namespace Cairnwake.Game;

/// <summary>
/// One of the things that a character can be doing. While it lasts it hears messages from the screens, and one finger: that
/// which came down on the map while no other was there. A finger that came down on a button is the button's until it lifts.
/// </summary>
public abstract class StateBase
{
    public enum eSTATE { eIDLE, eTURN, eMOVE, eSKILL, eDEAD, eDETAIL, eLEADER_SKILL, eWAIT }

    readonly InputManager.TouchListener begin, move, end;
    int? finger;
    Vector3 downAt;
    BattleTile? downOn;
    bool strayed;

    protected StateBase(eSTATE eState, BattleCharacter owner)
    {
        (State, m_Character) = (eState, owner);
        (begin, move, end) = (Begin, Move, End);
    }

    public eSTATE State { get; }

    protected BattleCharacter m_Character { get; }

    public virtual void OnEnter() { }

    public virtual void OnExit() { }

    public virtual bool Refresh() => true;

    /// <summary>Something that a screen asks for, by its name; true when this state does it.</summary>
    public virtual bool Message(string message, object? value = null) => false;

    // ---- touches

    /// <summary>So far may a finger stray and still tap, in units of the map.</summary>
    const float TapRange = 60;

    /// <summary>A finger comes down on the map, or beside it.</summary>
    protected virtual void OnTouchBegin(BattleTile? tile) { }

    protected virtual void OnTouchMove(TouchArgument touch) { }

    /// <summary>It lifts. It has tapped when it is still where it came down; otherwise it has drawn, or dragged the map.</summary>
    protected virtual void OnTouchEnd(BattleTile? tile, bool tapped) { }

    /// <summary>The tile that a tap is meant for: that of whoever is seen there, even if his body hides another one.</summary>
    protected BattleTile? Meant(BattleTile? tapped)
    {
        BattleCharacter? seen = tapped == null ? null : BattleCamera.UnitAt(downAt);
        bool isBefore = seen != null && (tapped!.m_BattleObject == null || tapped.m_BattleObject.Pose.WorldPosition.Z > seen.Pose.WorldPosition.Z);
        return isBefore ? seen!.CurrentTile : tapped;
    }

    public void RegistTouchPhase()
    {
        finger = null;
        InputManager.Instance.RegistTouchEvent(begin, move, end);
    }

    public void CancelTouchPhase() => InputManager.Instance.CancelTouchEvent(begin, move, end);

    void Begin(List<TouchArgument> touches)
    {
        if (Mine(touches) is { Phase: not TouchPhase.Began })
            return;
        finger = null; // the last one may have gone without a word
        if (touches is not [var touch] || PlayManager.Instance.OnPause || World.Current.Touches.IsTaken(touch.TouchID)
            || PlayManager.Instance.Hud.ContainsBattleButton(new Vector2(touch.Position.X, touch.Position.Y)))
            return;
        (finger, downAt, downOn, strayed) = (touch.TouchID, touch.Position, BattleCamera.TileAt(touch.Position), false);
        OnTouchBegin(downOn);
    }

    void Move(List<TouchArgument> touches)
    {
        if (Mine(touches) is { Phase: TouchPhase.Moved } touch)
            Follow(touch);
    }

    void End(List<TouchArgument> touches)
    {
        if (Mine(touches) is not { Phase: TouchPhase.Ended } touch)
            return;
        Follow(touch); // it may have moved in its last frame
        finger = null;
        if (!PlayManager.Instance.OnPause)
            OnTouchEnd(BattleCamera.TileAt(touch.Position), !strayed && downOn != null && BattleCamera.TileAt(touch.Position) == downOn);
    }

    void Follow(TouchArgument touch)
    {
        if (PlayManager.Instance.OnPause)
            return;
        strayed |= BattleCamera.Distance(downAt, touch.Position) > TapRange;
        OnTouchMove(touch);
    }

    TouchArgument? Mine(List<TouchArgument> touches)
    {
        foreach (TouchArgument touch in touches)
            if (touch.TouchID == finger)
                return touch;
        return null;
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
