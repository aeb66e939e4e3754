namespace Cairnwake.Game;

/// <summary>
/// Lies over the battle's interface: dims it, explains one thing, and points at it with a finger, or with an arrow on the map.
/// </summary>
public sealed class UITutorialPanel : Component
{
    [FromLayout] public Picture m_BGBlack, m_Arrow, m_Finger, m_DescBG;
    [FromLayout] public Label m_LabelDesc;

    Routine? m_ArrowAniHandler, m_FingerAniHandler;

    protected override void Created()
    {
        SetActiveBG(false);
        EndDesc();
        m_Arrow.Object.Active = m_Finger.Object.Active = false;
    }

    public void SetActiveBG(bool bActive) => m_BGBlack.Object.Active = bActive;

    public void SetDesc(string desc)
    {
        if (desc.Length == 0)
            return;
        m_LabelDesc.Text = desc;
        m_DescBG.Object.Active = true;
    }

    public void EndDesc() => m_DescBG.Object.Active = false;

    /// <summary>Over a place on the map.</summary>
    public void PlayArrowAnimation(Vector3 startPos)
    {
        m_Arrow.Object.Active = true;
        m_ArrowAniHandler?.Stop();
        m_ArrowAniHandler = Run(Swing());

        Steps Swing()
        {
            while (true)
            {
                float high = 75 + 25 * MathF.Cos(MathF.PI * (float)World.Clock.Game);
                m_Arrow.Pose.WorldPosition = TutorialExplainBase.DungeonCamPosToUICamPos(startPos + new Vector3(0, high, 0));
                yield return Wait.Frame;
            }
        }
    }

    public void StopArrowAnimation()
    {
        m_ArrowAniHandler?.Stop();
        m_Arrow.Object.Active = false;
    }

    /// <summary>Taps at a place of the interface, or of the map.</summary>
    public void StartFingerAnimation(Vector3 pos, bool IsDungeonCam)
    {
        m_Finger.Object.Active = true;
        m_FingerAniHandler?.Stop();
        m_FingerAniHandler = Run(Tap());

        Steps Tap()
        {
            for (int half = 0; ; half++)
            {
                Pointer.SetFinger(m_Finger, isUp: half % 2 == 0);
                for (float waited = 0; waited < 0.5f; waited += World.Clock.Delta)
                {
                    m_Finger.Pose.WorldPosition = IsDungeonCam ? TutorialExplainBase.DungeonCamPosToUICamPos(pos) : pos;
                    yield return Wait.Frame;
                }
            }
        }
    }

    public void StopFingerAnimation()
    {
        m_FingerAniHandler?.Stop();
        m_Finger.Object.Active = false;
    }
}

/// <summary>Says in short what is to be done now, and shows it again when it is touched.</summary>
public sealed class UI_Tutorial_RepeatButton : Component
{
    [FromLayout] public Label m_Text;

    TutorialExplainBase? m_CurrentExplain;

    /// <summary>Until its explanation has begun, the player can do nothing.</summary>
    public bool Clickable { get; set; }

    public void Init(string text, TutorialExplainBase explainBase)
    {
        m_Text.Text = text;
        Clickable = false;
        m_CurrentExplain = explainBase;
    }

    public Routine StartExplain() => Run(StartExplain_C());

    Steps StartExplain_C()
    {
        yield return Wait.Frame;
        if (m_CurrentExplain == null || m_CurrentExplain.IsPlaying())
            yield break;
        Clickable = false;
        m_CurrentExplain.Object.Active = true;
        m_CurrentExplain.StartExplain();
        Clickable = true;
    }

    public void StopExplainRepeat()
    {
        if (m_CurrentExplain != null)
            m_CurrentExplain.Object.Active = false;
    }

    protected override void Clicked() => StartExplain();
}

/// <summary>Explains one thing of the first battle.</summary>
public abstract class TutorialExplainBase : Component
{
    const float Fade = 0.5f;

    [FromLayout] public Widget[] ExplainWidgets;
    [FromLayout(Optional = true)] public Picture? Finger;

    /// <summary>Shines on what is explained, as long as the panel is open.</summary>
    protected ParticleEffect? EmphasizeEffect;

    Routine? m_ExplainHandler;
    bool m_bPlaying;

    public TutorialMode m_Mode { get; set; } = null!;

    protected abstract Steps StartExplain_C();

    public Routine StartExplain()
    {
        if (Finger != null)
            Finger.Object.Active = false;
        m_ExplainHandler?.Stop();
        m_bPlaying = true;
        return m_ExplainHandler = Run(StartExplain_C());
    }

    public bool IsPlaying() => Object.Active && m_bPlaying;

    protected override void Disabled()
    {
        m_bPlaying = false;
        ObjectFactory.DeactiveParticleEffect(EmphasizeEffect, true);
        EmphasizeEffect = null;
    }

    protected Steps ShowTexts()
    {
        foreach (Widget text in ExplainWidgets)
            text.Alpha = 0;
        foreach (Widget text in ExplainWidgets)
        {
            text.FadeTo(1, Fade);
            yield return Wait.Game(Fade);
        }
    }

    /// <summary>Where the interface has what stands there on the map.</summary>
    internal static Vector3 DungeonCamPosToUICamPos(Vector3 pos)
    {
        if (CameraManager.Instance.DungeonCamera.Alive() is not { } map || CameraManager.Instance.DungeonUICamera.Alive() is not { } screen)
            return pos;
        Vector3 place = screen.UICam.Camera.ToWorld(map.View.ToScreen(pos));
        return place with { Z = 1100 };
    }
}

/// <summary>In words only.</summary>
public sealed class TutorialExplainNormal : TutorialExplainBase
{
    protected override Steps StartExplain_C() => ShowTexts();
}

/// <summary>In words, and with a finger that taps on who acts next.</summary>
public sealed class TutorialExplainDetail : TutorialExplainBase
{
    protected override Steps StartExplain_C()
    {
        if (UIManager.Instance.UICamPanel!.BattleAdvList.GetFace(1).Alive() is not { } face || Finger == null)
            yield break;
        EmphasizeEffect = EmphasizeEffect.Alive() ?? Pointer.Shine(face.Pose.WorldPosition, Object.Get<Panel>()!.Order - 1);
        Finger.Pose.WorldPosition = face.Pose.WorldPosition with { Z = Finger.Pose.WorldPosition.Z };
        Run(Pointer.Tap(Finger));
        yield return Run(ShowTexts());
    }
}

/// <summary>A finger draws the way that is to be walked, and once it is drawn, taps on its end.</summary>
public sealed class TutorialExplainMove : TutorialExplainBase
{
    protected override Steps StartExplain_C()
    {
        List<BattleTile> way = [.. m_Mode.CurrentTutorial!.MovePath];
        if (TurnManager.Instance.CurrentTurnObject.Alive() is not { } hero || way.Count == 0 || Finger == null)
            yield break;
        bool isDrawn = PlayManager.Instance.MoveMode != PlayManager.eMOVE_MODE.eSIMPLE && hero.MovePath.Count == way.Count;
        EmphasizeEffect = EmphasizeEffect.Alive() ?? ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_tutorial_tile_01", false);
        if (EmphasizeEffect != null)
        {
            EmphasizeEffect.Position = (isDrawn ? way[^1] : hero.CurrentTile!).GetEffectPos() + new Vector3(0, 0, 0.5f);
            EmphasizeEffect.Play();
        }
        if (!isDrawn)
            yield return Run(ShowTexts());
        else
            foreach (Widget text in ExplainWidgets)
                text.FadeTo(0, 0); // also when it is still coming in
        while (hero != null && hero.CurrentTile != null)
        {
            // Who lifted the button too early can only go on from there.
            BattleTile from = isDrawn ? way[^1] : hero.MovePath.LastOrDefault().Alive() ?? hero.CurrentTile;
            Finger.Pose.WorldPosition = At(from);
            Pointer.SetFinger(Finger, isUp: true);
            yield return Wait.Game(isDrawn ? 0.5f : 0.3f);
            Pointer.SetFinger(Finger, isUp: false);
            yield return Wait.Game(isDrawn ? 0.5f : 0.2f);
            if (isDrawn)
                continue;
            foreach (BattleTile tile in way.Skip(way.IndexOf(from) + 1))
            {
                Finger.Pose.WorldMoveTo(At(tile), 0.3f, Curve.Linear);
                yield return Wait.Game(0.3f);
            }
            yield return Wait.Game(0.3f);
            Pointer.SetFinger(Finger, isUp: true);
            yield return Wait.Game(0.3f);
        }

        static Vector3 At(BattleTile tile) => DungeonCamPosToUICamPos(new Vector3(tile.GetMidPos(), 0));
    }
}
