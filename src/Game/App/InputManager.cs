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

    const int Mouse = 0;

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
        foreach (Finger finger in World.Touches.Fingers)
            args.Add(new TouchArgument
            {
                TouchID = finger.Id,
                Phase = finger.Phase,
                Position = new Vector3(finger.Position, 0),
                DeltaPosition = new Vector3(finger.Moved, 0),
            });
        // A mouse button that is held counts as moving, also while the mouse rests.
        if (!Has(TouchPhase.Began) && !Has(TouchPhase.Moved) && !Has(TouchPhase.Ended))
            foreach (TouchArgument touch in args)
                if (touch is { TouchID: Mouse, Phase: TouchPhase.Resting })
                    touch.Phase = TouchPhase.Moved;
        Tell(TouchPhase.Began, m_Begin);
        Tell(TouchPhase.Moved, m_Move);
        Tell(TouchPhase.Ended, m_End);
    }

    bool Has(TouchPhase phase)
    {
        foreach (TouchArgument touch in args)
            if (touch.Phase == phase)
                return true;
        return false;
    }

    void Tell(TouchPhase phase, TouchListener? listeners)
    {
        if (listeners is null || !Has(phase))
            return;
        try
        {
            listeners(args);
        }
        catch (Exception e) // or no touch would ever be told again
        {
            World.Log.Error($"When touches were told: {e}");
        }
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
        if (camera == null || !camera.UICam.TakesTouches || list.Count == 0 || !ShowsHere(TQSceneManager.Instance.CurrentScene))
            return;
        ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect(ResourceManager.INTERNAL_BUNDLE_NAME, "eff_touch_effect", false);
        if (effect == null)
            return;
        effect.Position = camera.UICam.Camera.ToWorld(new Vector2(list[0].Position.X, list[0].Position.Y));
        effect.Play();
    }

    static bool ShowsHere(SceneBase? scene) => scene switch
    {
        null or SceneEntrance => false,
        SceneDungeon => UIManager.Instance.IsUICamPanelActive() && UIManager.Instance.UICamPanel!.m_Reward.Alive()?.Object.Active == true,
        _ => true,
    };
}
