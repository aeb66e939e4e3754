using System.Globalization;

namespace Cairnwake.Game;

/// <summary>
/// The game's way to every moving figure, on the battle map and on screens. It plays one clip with others queued behind
/// it, keeps the figure's look, and does what the clips of battle figures ask for by their cues.
/// </summary>
public class SkeletonObject : Component
{
    const char SERPARATOR = ';';
    const int AllTracks = -99999;

    static readonly Colour DEFAULT_ADDITIVE_COLOR = Colour.Clear;

    protected readonly LookBlock m_MPB = new();
    Figure? figure;
    ParticleEffect? boneEffect;
    Routine? m_BlinkIter;

    /// <summary>The figure itself, for what is not here. It is there before the object is first shown, too.</summary>
    public Figure Figure => figure == null ? figure = Object.GetOrAdd<Figure>() : figure;

    /// <summary>Shown on a screen: its clips' cues start no effects, sounds or camera moves.</summary>
    public bool IsUI { get; private set; }

    /// <summary>The clip that was set or queued last has come to its end.</summary>
    public bool CompleteAnimation { get; set; }

    /// <summary>What the figure covers when it stands still, in its own units.</summary>
    public Vector2 DefaultSize { get; private set; }

    protected override void Enabled() => AddBoneEffect();

    protected override void Disabled() => DropBoneEffect();

    /// <summary>Shows another figure, at rest and in its plain look. Listeners to the one before are gone.</summary>
    public virtual void Init(FigureData? skelAsset, bool IsclearStateOnDisable, bool IsUI)
    {
        if (Object == null)
        {
            TQLogManager.LogError("Skeleton animation is null");
            return;
        }
        this.IsUI = IsUI;
        Figure.Show(skelAsset);
        Figure.ClearsWhenHidden = IsclearStateOnDisable;
        CompleteAnimation = true;
        Figure.Completed += Complete;
        if (!IsUI)
            Figure.Cued += Event;
        SetGrayScale(false, 0.5f, 0.6f);
        SetColor(Colour.White);
        SetAdditiveColor(DEFAULT_ADDITIVE_COLOR);
        SetDissolveAmount(0);
        TimeScale = 1;
        World.Routines.Run(Measure(), Object);
        AddBoneEffect();
    }

    /// <summary>Plays a clip alone. One that the figure lacks changes nothing and gives false.</summary>
    public bool SetAnimation(string aniName, bool loop, bool bSetupPos)
    {
        if (!IsContainsAnimation(aniName))
            return false;
        CompleteAnimation = false;
        Figure.Clear();
        Figure.Play(aniName, loop);
        if (bSetupPos)
            Figure.TakeRest();
        return true;
    }

    /// <summary>Plays a clip after the one that runs.</summary>
    public bool AddAnimation(string aniName, bool loop)
    {
        if (!IsContainsAnimation(aniName))
            return false;
        CompleteAnimation = false;
        return Figure.PlayNext(aniName, loop);
    }

    public bool IsContainsAnimation(string aniName) => Figure.HasClip(aniName);

    /// <summary>Ends what plays on one track, or on all of them for -99999.</summary>
    public void ClearAnimationTrack(int trackNum)
    {
        if (trackNum == AllTracks)
            Figure.Clear();
        else
            Figure.Clear(trackNum);
    }

    public bool IsCompleteAnimation() => CompleteAnimation;

    public bool AnimationLoop => Figure.Current()?.Loops ?? false;

    /// <summary>
    /// Lets a figure that stands idle show one of the things that it can do. Each is a row of clips, and the figure can do it
    /// if it has the first.
    /// </summary>
    public void ShowOff(string[][] acts)
    {
        string[][] able = CurrentAniName == GlobalVariable.STR_ANI_IDLE1 ? [.. acts.Where(act => IsContainsAnimation(act[0]))] : [];
        if (able.Length == 0)
            return;
        string[] act = able[World.Whim.Int(0, able.Length - 1)];
        SetAnimation(act[0], false, false);
        foreach (string clip in act[1..])
            AddAnimation(clip, false);
        AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
    }

    public string CurrentAniName => Figure.Current()?.Name ?? "";

    public float GetRemainDuration() => Figure.Current() is { } playing ? playing.End - playing.Time : 0;

    public float TrackTime
    {
        get => Figure.Current()?.Time ?? 0;
        set
        {
            if (Figure.Current() is { } playing)
                playing.Time = value;
        }
    }

    public float TimeScale { get => Figure.Speed; set => Figure.Speed = value; }

    public void PauseAnimation() => TimeScale = 0;

    /// <summary>At the usual speed, whatever it was before the pause.</summary>
    public void ResumeAnimation() => TimeScale = 1;

    public bool IsPauseAnimation() => TimeScale <= 0;

    /// <summary>Hears the clips' cues until the next figure is shown.</summary>
    public void AddEvent(Action<Playback, Cue> listener) => Figure.Cued += listener;

    public void RemoveEvent(Action<Playback, Cue> listener) => Figure.Cued -= listener;

    /// <summary>Lets go of every listener and puts the usual skin on.</summary>
    public bool Release()
    {
        if (Object == null)
            return false;
        Figure.DropListeners();
        Figure.Wear(Figure.DefaultSkin);
        return true;
    }

    /// <summary>A skin that the figure lacks changes nothing and gives false.</summary>
    public bool SetSkin(string skinName) => Figure.Wear(skinName);

    public string GetSkinName() => Figure.Data is null ? "" : Figure.Skin;

    /// <summary>The name of the figure that is shown.</summary>
    public string ResName => Figure.Data?.Name ?? "";

    public void SetColor(Colour color) => Figure.Tint = color;

    public void SetColor(float r, float g, float b, float a) => SetColor(new Colour(r, g, b, a));

    public void SetColor(Vector4 color) => SetColor(color.X, color.Y, color.Z, color.W);

    /// <summary>Changes the tint over some seconds.</summary>
    public void SetColor(Colour color, float time, eEASE_SETUP eSetup)
    {
        SineEase ease = new();
        ease.SetUp(Figure.Tint, color, time, eSetup);
        Advance(ease, () => SetColor(ease.Value4));
    }

    /// <summary>Changes the tint to and fro until it is stopped or the object is hidden.</summary>
    public void BlinkColor(Colour fromColor, Colour toColor)
    {
        StopBlinkColor();
        m_BlinkIter = Run(Blink());

        Steps Blink()
        {
            EaseBase ease = new();
            while (true)
            {
                ease.SetUp(fromColor, toColor, 0.3f, eEASE_SETUP.eEASE_SETUP_LINEAR);
                for (bool done = false; !done;)
                {
                    yield return Wait.Frame;
                    done = ease.Ease(World.Clock.Delta);
                    SetColor(ease.Value4);
                }
                (fromColor, toColor) = (toColor, fromColor);
            }
        }
    }

    public void StopBlinkColor() => m_BlinkIter?.Stop();

    public void SetGrayScale(bool bGrayScale, float grayScale, float intensity)
    {
        m_MPB.Set(ShaderID.EffectAmount, bGrayScale ? grayScale : 0);
        m_MPB.Set(ShaderID.Intensity, bGrayScale ? intensity : 1);
        Figure.Wear(m_MPB);
    }

    public void SetAdditiveColor(Colour color)
    {
        m_MPB.Set(ShaderID.AdditiveColor, color);
        Figure.Wear(m_MPB);
    }

    public void SetDissolveAmount(float amount)
    {
        m_MPB.Set(ShaderID.DissolveAmount, amount);
        Figure.Wear(m_MPB);
    }

    public void Dissolve(float fromVal, float toVal, float time)
    {
        SineEase ease = new();
        ease.SetUp(fromVal, toVal, time, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        Advance(ease, () => SetDissolveAmount(ease.Value1));
    }

    public void SetSortingLayer(string layerName) =>
        Figure.Layer = Enum.TryParse(layerName, out SortingLayer layer) ? layer : SortingLayer.Default;

    public void SetSortOrder(int order) => Figure.Order = order;

    public int GetSortOrder() => Figure.Order;

    public void SetRenderQueue(int renderQ) => Figure.Queue = renderQ;

    public Bone? GetBone(string boneName) => Figure.FindBone(boneName);

    /// <summary>Where a bone is in the world; the world's middle for one that the figure lacks.</summary>
    public Vector3 GetBonePosition(string boneName) => GetBone(boneName)?.WorldPosition ?? Vector3.Zero;

    /// <summary>What the figure covers now, in its own units.</summary>
    public Area SkeletonBounds => Figure.Bounds;

    public bool Enable { get => Object.Active; set => Object.Active = value; }
    public bool MeshEnable { get => Figure.Visible; set => Figure.Visible = value; }
    public Vector3 Position { get => Pose.WorldPosition; set => Pose.WorldPosition = value; }
    public SceneObject? Parent { get => Object.Parent; set => Object.Parent = value; }

    /// <summary>On screens two bosses carry their orb in the hand.</summary>
    public void AddBoneEffect()
    {
        DropBoneEffect();
        if (!IsUI || ResName is not ("serapis" or "naga_boss"))
            return;
        boneEffect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_nagaboss_orb", false);
        if (boneEffect == null)
            return;
        boneEffect.SetSortOrder(GetSortOrder() + 1);
        boneEffect.SetSortLayer(GlobalVariable.Layer0);
        boneEffect.SetBoneFollower(this, GlobalVariable.STR_BONE_WEAPON1, false, false);
        UtilFunc.ChangeLayer(boneEffect.Object, eOBJECT_LAYER.eUI_CAM);
        boneEffect.Play();
    }

    void DropBoneEffect()
    {
        if (boneEffect == null)
            return;
        boneEffect.Stop(false, true);
        ObjectFactory.DeactiveParticleEffect(boneEffect, true);
        boneEffect = null;
    }

    /// <summary>Every round of a loop counts as an end.</summary>
    void Complete(Playback playing) => CompleteAnimation = playing.Next is null && playing.IsComplete;

    /// <summary>What the clips of battle figures ask for. A cue with the wrong words is passed over.</summary>
    void Event(Playback playing, Cue cue)
    {
        switch (cue.Name)
        {
            case GlobalVariable.STR_EVENT_ACTIVATE_EFFECT:
                ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", cue.Text, false);
                if (effect != null)
                {
                    effect.Position = Position;
                    effect.Play();
                }
                break;
            case GlobalVariable.STR_EVENT_ACTIVATE_EFFECT_ATTATCH:
                Attach(cue.Text.Split(SERPARATOR));
                break;
            case GlobalVariable.STR_EVENT_CAMERA_ORTHOSIZE when TryTwoNumbers(cue.Text, out float size, out float seconds):
                CameraManager.Instance.DungeonCamera.Alive()?.EaseOrthoSize(size, seconds, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);
                break;
            case GlobalVariable.STR_EVENT_CAMERA_SHAKE when TryTwoNumbers(cue.Text, out float amount, out float duration):
                CameraManager.Instance.DungeonCamera.Alive()?.OnShakeCamera(amount, duration, true);
                break;
            case GlobalVariable.STR_EVENT_PLAY_EFFECT_SOUND:
                SoundManager.Instance.PlayBattleSoundES(cue.Text, false);
                break;
            case GlobalVariable.STR_EVENT_DISSOLVE when TryNumber(cue.Text, out float time):
                Dissolve(0, 1, time);
                break;
        }
    }

    /// <summary>An effect and the bone that it follows; a third word other than 1 keeps it from turning with the bone.</summary>
    void Attach(string[] words)
    {
        if (words.Length is not (2 or 3) || GetBone(words[1]) is null)
            return;
        ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", words[0], false);
        if (effect == null)
            return;
        effect.SetBoneFollower(this, words[1], true, words.Length == 2 || int.TryParse(words[2], out int turns) && turns == 1);
        effect.Play();
    }

    static bool TryTwoNumbers(string text, out float first, out float second)
    {
        first = second = 0;
        return text.Split(SERPARATOR) is [var one, var two] && TryNumber(one, out first) && TryNumber(two, out second);
    }

    /// <summary>Digits with one point at the most: no sign, no exponent, whatever the device's language.</summary>
    static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>Some figures show nothing yet in their first moment.</summary>
    Steps Measure()
    {
        while (true)
        {
            Area bounds = Figure.Bounds;
            DefaultSize = new Vector2(bounds.Width, bounds.Height);
            if (bounds.Width > 0 && bounds.Height > 0)
                yield break;
            yield return Wait.Frame;
        }
    }

    /// <summary>Takes this scale, or as much less as there is room for to either side of the figure.</summary>
    public Steps Fit_C(float scale, float room)
    {
        Pose.Scale = new Vector3(scale, scale, 1);
        while (DefaultSize.X == 0)
            yield return Wait.Frame;
        Area bounds = Figure.Bounds;
        scale = MathF.Min(scale, room / MathF.Max(-bounds.X, bounds.X + bounds.Width));
        Pose.Scale = new Vector3(scale, scale, 1);
    }

    void Advance(EaseBase ease, Action write) => World.Routines.Run(ease.Play(write), Object);
}

/// <summary>A figure that is seen only over the masks of its screen.</summary>
public sealed class MaskedSkeletonObject : SkeletonObject
{
    protected override void Enabled() { }

    public override void Init(FigureData? skelAsset, bool IsclearStateOnDisable, bool IsUI)
    {
        base.Init(skelAsset, IsclearStateOnDisable, IsUI);
        m_MPB.Look = m_MPB.Look with { Mask = MaskUse.OnlyOver };
        Figure.Wear(m_MPB);
    }
}
