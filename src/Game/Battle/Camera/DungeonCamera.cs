namespace Cairnwake.Game;

/// <summary>
/// Looks at the battle map, and not beyond its edges. Battles and skills move and shake it; the player drags it with one
/// finger, and sees more while two fingers have been drawn together.
/// </summary>
public sealed class DungeonCamera : Component
{
    // How far beside the middle of a map one may see, beyond the size of the interface.
    const float MoreAside = 125, MoreAbove = 99;

    // Units of size in a second, and of way for each unit of the interface that a finger moves, at the usual size.
    const float ZoomSpeed = 1800, DragSpeed = 0.7f;

    const float shakeTime = 0.02f;

    static readonly PerWorld<float> scale = new(() => 1);

    Crowd crowd = new();
    Camera m_Camera = null!;
    SimpleMesh? m_TileMask;
    Vector2 originalCameraPosition;
    bool m_bTouchMovable = true;
    bool m_bZoomChangable;
    Routine? m_OrthoHandle, m_MoveHandle, m_ZoomOutHandle, m_ShakeIter, m_ShakeIter2;

    // Half of the height that the camera shows, in units.
    public static float DEFAULT_ORTHO_SIZE => 320 * scale.Value;
    public static float MIN_ORTHO_SIZE => 100 * scale.Value;
    public static float MAX_ORTHO_SIZE => 675 * scale.Value;
    public static float SKILL_STRENGTH_ORTHO_SIZE => 260 * scale.Value;
    public static float SKILL_MAX_ORTHO_SIZE => 480 * scale.Value;
    public static float WD_DIRECTION_ORTHO_SIZE => 480 * scale.Value;
    public static float BOSS_DIRECTING_ORTHO_SIZE => 310 * scale.Value;
    public static float DETAIL_INFO_ORTHO_SIZE => 280 * scale.Value;
    public static float REWARD_ORTHO_SIZE => 500 * scale.Value;
    public static float INGAME_DIRECTION_ORTHO_SIZE => 240 * scale.Value;

    /// <summary>What the player has chosen with his wheel, if he has: turns are seen like that until he turns it again.</summary>
    float? chosen;

    /// <summary>What a turn is seen with. The first one that shows enough will do.</summary>
    internal float[] SizesOfTurn => chosen is { } size ? [size] : [DEFAULT_ORTHO_SIZE, 1.125f * DEFAULT_ORTHO_SIZE, (DEFAULT_ORTHO_SIZE + SKILL_MAX_ORTHO_SIZE) / 2, SKILL_MAX_ORTHO_SIZE];

    /// <summary>The same for a skill, from the nearest on.</summary>
    internal static float[] SizesOfSkill => [INGAME_DIRECTION_ORTHO_SIZE, DETAIL_INFO_ORTHO_SIZE, DEFAULT_ORTHO_SIZE, (DEFAULT_ORTHO_SIZE + SKILL_MAX_ORTHO_SIZE) / 2, SKILL_MAX_ORTHO_SIZE];

    /// <summary>The player may drag the view.</summary>
    public bool m_bMovable { get; set; }

    /// <summary>The player may zoom.</summary>
    public bool m_bZoomable { get; set; }

    public bool Enable
    {
        get => Object.Active;
        set
        {
            Object.Active = value;
            if (value)
                m_Camera.Viewport = ScreenManager.Instance.ResolutionRect;
        }
    }

    /// <summary>Half of the height that it shows. It stays within the least and the most, and the view on the map.</summary>
    public float OrthoSize
    {
        get => m_Camera.HalfHeight;
        set
        {
            m_Camera.HalfHeight = Math.Clamp(value, MIN_ORTHO_SIZE, MAX_ORTHO_SIZE);
            // A shake has its place to come back to.
            SetCameraPos(Position, false, bDontCorrectTempCamPos: m_ShakeIter2 is { IsOver: false });
            PlayManager.Instance.Hud.Zoomed(OrthoSize);
            if (Map.Alive() is { } map)
            {
                map.ScaleDistantView(Zoom);
                map.ScaleShortView(1 - (OrthoSize - DEFAULT_ORTHO_SIZE) * 0.001f);
            }
        }
    }

    public Camera View => m_Camera;

    Vector2 Position => new(Pose.X, Pose.Y);

    float Zoom => OrthoSize / DEFAULT_ORTHO_SIZE;

    static BattleMap? Map => BattleMapManager.Instance.BattleMap;

    /// <summary>Fits the sizes to the window.</summary>
    public static void SettingOrthoScale() => scale.Value = 1 + ScreenManager.Instance.OrthoSizeInGame;

    protected override void Created()
    {
        Object.Keep();
        Camera? own = Object.GetBelow<Camera>(alsoHidden: true);
        m_Camera = own == null ? Object.Add<Camera>() : own;
        m_Camera.HalfHeight = DEFAULT_ORTHO_SIZE;
        CameraManager.Instance.DungeonCamera = this;
    }

    /// <summary>From now on the player's fingers move it, where the battle allows that.</summary>
    public void ResistTouch()
    {
        InputManager.Instance.RegistTouchEvent(TouchBegin, TouchMove, TouchEnd);
        InputManager.Instance.RegistTouchEvent(ZoomBegin, ZoomMove, ZoomEnd);
    }

    public void CancelTouch()
    {
        InputManager.Instance.CancelTouchEvent(TouchBegin, TouchMove, TouchEnd);
        InputManager.Instance.CancelTouchEvent(ZoomBegin, ZoomMove, ZoomEnd);
    }

    /// <summary>The nearest place from which nothing beyond the map is seen.</summary>
    public Vector2 CorrectPosition(Vector2 pos) => CorrectPosition(pos, Zoom);

    /// <summary>The same for a view that is so much larger than usual.</summary>
    public Vector2 CorrectPosition(Vector2 pos, float zoom)
    {
        ScreenManager screen = ScreenManager.Instance;
        Vector2 half = new Vector2(screen.InGameWidth, screen.InGameHeight) * zoom / 2;
        Vector2 end = new(screen.InGameWidth + MoreAside, screen.InGameHeight + MoreAbove);
        Vector3 map = Map.Alive()?.Pose.WorldPosition ?? default;
        if (pos.X + half.X > end.X + map.X)
            pos.X = end.X + map.X - half.X;
        else if (pos.X - half.X < -end.X)
            pos.X = half.X - end.X;
        if (pos.Y + half.Y > end.Y)
            pos.Y = end.Y - half.Y;
        else if (pos.Y - half.Y < map.Y - end.Y)
            pos.Y = map.Y - end.Y + half.Y;
        return pos;
    }

    /// <summary>Goes there at once, unless told otherwise only as far as the map reaches, and shakes around that place from now on.</summary>
    public void SetCameraPos(Vector2 pos, bool bDontCorrect, bool bDontCorrectTempCamPos)
    {
        if (!bDontCorrect)
            pos = CorrectPosition(pos);
        Pose.Position = new Vector3(pos, Pose.Z);
        Map.Alive()?.MoveView(pos, Zoom, false);
        if (!bDontCorrectTempCamPos)
            originalCameraPosition = pos;
    }

    public void OnMoveToTarget(Vector2 targetPos, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect)
    {
        StopMoveEnumerator();
        m_MoveHandle = Run(MoveToTarget(targetPos, time, eEase, eEaseSetup, bDontCorrect));
    }

    public void StopMoveEnumerator() => m_MoveHandle?.Stop();

    public Steps MoveToTarget(Vector2 targetPos, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect)
    {
        EaseBase ease = EaseManager.CreateEase(eEase) ?? new EaseBase();
        ease.SetUp(Position, targetPos, time, eEaseSetup);
        return ease.Play(() => SetCameraPos(ease.Value2, bDontCorrect, false));
    }

    /// <summary>Shows the whole of a way.</summary>
    public void SuitableCamera(BattleTile startTile, List<BattleTile> movePath)
    {
        if (movePath.Count == 0)
            return;
        Vector2 least = startTile.GetMidPos(), most = least;
        foreach (BattleTile tile in movePath)
            (least, most) = (Vector2.Min(least, tile.GetMidPos()), Vector2.Max(most, tile.GetMidPos()));
        OnMoveToTarget((least + most) / 2 + new Vector2(0, 25), 0.2f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);
    }

    public void EaseOrthoSize(float scale, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect)
    {
        StopEaseOrtho();
        m_OrthoHandle = Run(EaseOrthoSize_C(scale, time, eEase, eEaseSetup, bDontCorrect));
    }

    public void StopEaseOrtho() => m_OrthoHandle?.Stop();

    public Steps EaseOrthoSize_C(float scale, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect)
    {
        EaseBase ease = EaseManager.CreateEase(eEase) ?? new EaseBase();
        ease.SetUp(OrthoSize, scale, time, eEaseSetup);
        return ease.Play(() =>
        {
            if (bDontCorrect)
                SetOrthoSizeDontCorrect(ease.Value1);
            else
                OrthoSize = ease.Value1;
        });
    }

    /// <summary>Takes any size, and stays where it is.</summary>
    public void SetOrthoSizeDontCorrect(float orthosize)
    {
        m_Camera.HalfHeight = orthosize;
        PlayManager.Instance.Hud.Zoomed(orthosize);
        if (Map.Alive() is { } map)
        {
            map.MoveView(Position, Zoom, true);
            map.ScaleDistantView(Zoom);
        }
    }

    /// <summary>Goes around its place in a square, so many times. While it does, another call changes nothing.</summary>
    public void OnShakeCamera(float shakeFactor, int shakeCount)
    {
        if (m_ShakeIter is not { IsOver: false })
            m_ShakeIter = Run(Square());

        Steps Square()
        {
            Vector2[] sides = [new(-shakeFactor, -shakeFactor), new(2 * shakeFactor, 0), new(0, 2 * shakeFactor), new(-shakeFactor, -shakeFactor)];
            for (int i = 0; i < shakeCount; i++)
                foreach (Vector2 side in sides)
                {
                    SetCameraPos(Position + side, false, false);
                    yield return Wait.Game(shakeTime);
                }
        }
    }

    public void StopShake() => m_ShakeIter?.Stop();

    /// <summary>Trembles for some seconds of the battle, and then comes back to its place if it is told to.</summary>
    public void OnShakeCamera(float amount, float shakeDuration, bool bOriginalPos)
    {
        StopShaking();
        m_ShakeIter2 = TurnManager.Instance.Run(Tremble());

        Steps Tremble()
        {
            for (float left = shakeDuration; left > 0;)
            {
                if (World.Clock.Speed > 0)
                {
                    left -= World.Clock.Delta;
                    CameraShake(amount);
                }
                yield return Wait.Frame;
            }
            if (bOriginalPos)
                SetCameraPos(originalCameraPosition, false, false);
        }
    }

    /// <summary>Also after a shake that has ended, it goes back to its place.</summary>
    public void StopShaking()
    {
        if (m_ShakeIter2 is null)
            return;
        m_ShakeIter2.Stop();
        m_ShakeIter2 = null;
        SetCameraPos(originalCameraPosition, false, false);
    }

    public void CameraShake(float amount)
    {
        float far = (1 - World.Whim.Float(0, 0.3f)) * amount;
        (float sin, float cos) = MathF.SinCos(World.Whim.Float(0, MathF.Tau));
        SetCameraPos(originalCameraPosition + new Vector2(cos, sin) * far, false, true);
    }

    /// <summary>Darkens the ground, but not who stands on it and what is marked there.</summary>
    public void SetActiveMask(bool bActive)
    {
        if (m_TileMask == null)
            m_TileMask = MakeMask();
        m_TileMask.Object.Active = bActive;
    }

    SimpleMesh MakeMask()
    {
        ScreenManager screen = ScreenManager.Instance;
        SimpleMesh mask = ResourceManager.CreateGameObject<SimpleMesh>("tile mask");
        mask.CreateMesh(new Material("Custom/SimpleTransparent3", World.Assets.Sprite("img_selected_tile")!), Area.Around(default, 1, 1));
        mask.Object.Parent = Object;
        mask.Pose.WorldPosition = Pose.WorldPosition with { Z = BattleMap.MarkDepth + 0.5f };
        // As much as the camera ever shows.
        float most = 2 * MAX_ORTHO_SIZE / screen.UIHeight;
        mask.Pose.Scale = new Vector3(most * screen.UIWidth + 2, most * screen.UIHeight + 2, 1);
        mask.SetColor(0, 0, 0, 0.7f);
        mask.Object.Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
        return mask;
    }

    /// <summary>What it sees now. Whoever asks frees it.</summary>
    public Sheet CreateCurrentRenderTexture(int width, int height) => new(m_Camera.Shoot(width, height));

    public void TouchBegin(List<TouchArgument> args)
    {
        if (m_bZoomChangable || !m_bMovable || !PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eMOVE_CAMERA_TOUCH_DOWN, null))
            return;
        if (World.Touches.IsTaken(args[0].TouchID) || PlayManager.Instance.Hud.ContainsPanel(new Vector2(args[0].Position.X, args[0].Position.Y)))
            m_bTouchMovable = false;
    }

    public void TouchMove(List<TouchArgument> args)
    {
        if (m_bZoomChangable || !m_bMovable || !m_bTouchMovable || PlayManager.Instance.OnPause
            || !PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eMOVE_CAMERA_TOUCH_MOVE, null))
            return;
        ScreenManager screen = ScreenManager.Instance;
        float unitsPerPixel = screen.UIHeight / (screen.ScreenHeight * screen.ResolutionRect.Height);
        SetCameraPos(Position - DragSpeed * Zoom * unitsPerPixel * new Vector2(args[0].DeltaPosition.X, args[0].DeltaPosition.Y), false, false);
    }

    public void TouchEnd(List<TouchArgument> args) => m_bTouchMovable = true;

    public void ZoomBegin(List<TouchArgument> args)
    {
        m_ZoomOutHandle?.Stop();
        m_bZoomChangable = false;
    }

    /// <summary>Two fingers that come nearer to each other show more of the map, once.</summary>
    public void ZoomMove(List<TouchArgument> args)
    {
        if (m_bZoomChangable || !CanZoom || args is not [{ Phase: TouchPhase.Moved } one, { Phase: TouchPhase.Moved } other])
            return;
        Vector3 apart = one.Position - other.Position;
        if (apart.Length() <= (apart - one.DeltaPosition + other.DeltaPosition).Length())
            m_ZoomOutHandle = Run(ZoomOut());

        Steps ZoomOut()
        {
            m_bZoomChangable = true;
            yield return Wait.Frame;
            ZoomTo(SKILL_MAX_ORTHO_SIZE, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        }
    }

    public void ZoomEnd(List<TouchArgument> args)
    {
        if (!CanZoom || !m_bZoomChangable)
            return;
        m_ZoomOutHandle?.Stop();
        m_bZoomChangable = false;
        ZoomTo(DEFAULT_ORTHO_SIZE, eEASE_SETUP.eEASE_SETUP_LINEAR);
    }

    bool CanZoom => m_bZoomable && !PlayManager.Instance.IsFirstBattle;

    void ZoomTo(float size, eEASE_SETUP way)
    {
        float time = Math.Abs(size - OrthoSize) / ZoomSpeed;
        OnMoveToTarget(Vector2.Zero, time, eEASE.eEASE_SINE, way, false);
        EaseOrthoSize(size, time, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);
    }

    /// <summary>Whoever was in the crowd goes with his battle.</summary>
    protected override void Disabled() => crowd = new();

    protected override void EachFrame()
    {
        crowd.Thin(TurnManager.Instance, World.Clock.RealDelta);
        TurnWheel();
    }

    /// <summary>Who has a mouse zooms with its wheel.</summary>
    void TurnWheel()
    {
        float turned = World.Touches.Wheel;
        if (turned == 0 || !World.Touches.Fingers.IsEmpty || !CanZoom || PlayManager.Instance.OnPause || m_OrthoHandle is { IsOver: false })
            return;
        chosen = turned < 0 ? SKILL_MAX_ORTHO_SIZE : DEFAULT_ORTHO_SIZE;
        if (turned < 0 && OrthoSize < SKILL_MAX_ORTHO_SIZE)
            ZoomTo(SKILL_MAX_ORTHO_SIZE, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        else if (turned > 0 && OrthoSize > DEFAULT_ORTHO_SIZE)
            ZoomTo(DEFAULT_ORTHO_SIZE, eEASE_SETUP.eEASE_SETUP_LINEAR);
    }
}
