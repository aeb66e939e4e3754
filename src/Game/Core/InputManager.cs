namespace Cairnwake.Game;

/// <summary>One touch of a frame, in pixels from the lower left corner.</summary>
public sealed class TouchArgument
{
    public int TouchID { get; set; }
    public TouchPhase Phase { get; set; }
    public Vector3 Position { get; set; }
    public Vector3 DeltaPosition { get; set; }
}

/// <summary>
/// Hands the touches of each frame to those who asked for them: the whole list, once for touches that began, once for
/// those that moved and once for those that ended. The widgets have heard of them by then.
/// </summary>
public sealed class InputManager : MonoSingleton<InputManager>
{
    public delegate void TouchListener(List<TouchArgument> args);

    readonly List<TouchArgument> args = [];

    public event TouchListener? m_Begin, m_Move, m_End;

    protected override void Created()
    {
        Object.Keep();
        Run(Update_C());
    }

    public void RegistTouchEvent(TouchListener? begin, TouchListener? move, TouchListener? end)
    {
        m_Begin += begin;
        m_Move += move;
        m_End += end;
    }

    public void CancelTouchEvent(TouchListener? begin, TouchListener? move, TouchListener? end)
    {
        m_Begin -= begin;
        m_Move -= move;
        m_End -= end;
    }

    Steps Update_C()
    {
        while (true)
        {
            UpdateTest();
            yield return Wait.Frame;
        }
    }

    public void UpdateTest()
    {
        args.Clear();
        bool bBegin = false, bMove = false, bEnd = false;
        foreach (Finger finger in World.Touches.Fingers)
        {
            // A mouse button that is held counts as moving, even when the mouse rests.
            TouchPhase phase = finger is { Id: 0, Phase: TouchPhase.Resting } ? TouchPhase.Moved : finger.Phase;
            args.Add(new TouchArgument { TouchID = finger.Id, Phase = phase, Position = new Vector3(finger.Position, 0), DeltaPosition = new Vector3(finger.Moved, 0) });
            bBegin |= phase == TouchPhase.Began;
            bMove |= phase == TouchPhase.Moved;
            bEnd |= phase == TouchPhase.Ended;
        }
        if (bBegin)
            m_Begin?.Invoke(args);
        if (bMove)
            m_Move?.Invoke(args);
        if (bEnd)
            m_End?.Invoke(args);
    }
}

/// <summary>A small effect where the player touches the screen; during a battle only once it is won or lost.</summary>
public sealed class TouchEffect : Component
{
    protected override void Created()
    {
        Object.Keep();
        InputManager.Instance.RegistTouchEvent(OnTouchBegin, null, null);
    }

    public void OnTouchBegin(List<TouchArgument> list)
    {
        DungeonUICamera? camera = CameraManager.Instance.DungeonUICamera;
        string scene = TQSceneManager.Instance.CurrentScene?.SceneName ?? GlobalVariable.STR_SCENE_ENTRANCE;
        if (camera == null || !camera.UICam.TakesTouches || scene == GlobalVariable.STR_SCENE_ENTRANCE || list.Count == 0
            || scene == GlobalVariable.STR_SCENE_DUNGEON && !UIManager.Instance.IsRewardShown)
            return;
        ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect(ResourceManager.INTERNAL_BUNDLE_NAME, "eff_touch_effect", false);
        if (effect == null)
            return;
        effect.Position = camera.UICam.Camera.ToWorld(new Vector2(list[0].Position.X, list[0].Position.Y));
        effect.Play();
    }
}
