using System.Globalization;

namespace Cairnwake.Game;

/// <summary>
/// The game's way to every moving figure, on the battle map and on screens. It keeps one clip running with others queued
/// behind it, the figure's look, and what the clips of battle figures do by their cues.
/// </summary>
public class SkeletonObject : Component
{
    const char SERPARATOR = ';';
    const int AllTracks = -99999;

    static readonly Colour DEFAULT_ADDITIVE_COLOR = Colour.Clear;

    ParticleEffect? boneEffect;
    Routine? m_BlinkIter;

    /// <summary>The figure itself, for what is not here.</summary>
    public Figure Figure { get; private set; } = null!;

    /// <summary>Shown on a screen: its clips' cues start no effects, sounds or camera moves.</summary>
    public bool IsUI { get; private set; }

    /// <summary>The clip that was set or queued last has come to its end.</summary>
    public bool CompleteAnimation { get; set; }

    public Vector2 DefaultSize { get; private set; }

    protected override void Created() => Figure = Object.GetOrAdd<Figure>();

    protected override void Enabled() => AddBoneEffect();

    protected override void Disabled() => DropBoneEffect();

    /// <summary>Shows another figure in its plain look.</summary>
    public virtual void Init(FigureData? skelAsset, bool IsclearStateOnDisable, bool IsUI)
    {
        this.IsUI = IsUI;
        Figure.Show(skelAsset);
        CompleteAnimation = true;
        Figure.Completed += entry => CompleteAnimation = entry.Next is null && entry.IsComplete;
        if (!IsUI)
            Figure.Cued += Event;
        Figure.ClearsWhenHidden = IsclearStateOnDisable;
        SetGrayScale(false, 0.5f, 0.6f);
        SetColor(Colour.White);
        SetAdditiveColor(DEFAULT_ADDITIVE_COLOR);
        SetDissolveAmount(0);
        TimeScale = 1;
        if (skelAsset is not null)
            DefaultSize = new Vector2(Figure.Bounds.Width, Figure.Bounds.Height);
        AddBoneEffect();
    }

    /// <summary>Plays a clip alone; a clip that the figure lacks changes nothing and answers false.</summary>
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

    public void ClearAnimationTrack(int trackNum)
    {
        if (trackNum == AllTracks)
            Figure.Clear();
        else
            Figure.Clear(trackNum);
    }

    public bool IsCompleteAnimation() => CompleteAnimation;

    public bool AnimationLoop => Figure.Current()?.Loops ?? false;

    public string CurrentAniName => Figure.Current()?.Name ?? "";

    public float GetRemainDuration() => Figure.Current() is { } entry ? entry.End - entry.Time : 0;

    public float TrackTime
    {
        get => Figure.Current()?.Time ?? 0;
        set
        {
            if (Figure.Current() is { } entry)
                entry.Time = value;
        }
    }

    public float TimeScale { get => Figure.Speed; set => Figure.Speed = value; }

    public void PauseAnimation() => TimeScale = 0;

    public void ResumeAnimation() => TimeScale = 1;

    public bool IsPauseAnimation() => TimeScale <= 0;

    /// <summary>Hears the clips' cues until the next figure is shown.</summary>
    public void AddEvent(Action<Playback, Cue> listener) => Figure.Cued += listener;

    public void RemoveEvent(Action<Playback, Cue> listener) => Figure.Cued -= listener;

    public bool Release()
    {
        Figure.DropListeners();
        Figure.Wear(Figure.DefaultSkin);
        return true;
    }

    public bool SetSkin(string skinName) => Figure.Wear(skinName);

    public string GetSkinName() => Figure.Skin;

    public string ResName => Figure.Data?.Name ?? "";

    public void SetColor(Colour color) => Figure.Tint = color;

    /// <summary>Changes the tint over some time.</summary>
    public void SetColor(Colour color, float time, eEASE_SETUP eSetup)
    {
        SineEase ease = new();
        ease.SetUp(Figure.Tint, color, time, eSetup);
        Advance(ease, () => SetColor(ease.ValueColour));
    }

    /// <summary>Changes the tint to and fro until it is stopped or the object is hidden.</summary>
    public void BlinkColor(Colour fromColor, Colour toColor)
    {
        StopBlinkColor();
        m_BlinkIter = Run(Blink());

        Steps Blink()
        {
            EaseBase ease = new();
            for (bool back = false; ; back = !back)
            {
                ease.SetUp(back ? toColor : fromColor, back ? fromColor : toColor, 0.3f, eEASE_SETUP.eEASE_SETUP_LINEAR);
                for (bool done = false; !done;)
                {
                    yield return Wait.Frame;
                    done = ease.Ease(World.Clock.Delta);
                    SetColor(ease.ValueColour);
                }
            }
        }
    }

    public void StopBlinkColor() => m_BlinkIter?.Stop();

    public void SetGrayScale(bool bGrayScale, float grayScale, float intensity) =>
        Figure.Look = Figure.Look with { Grey = bGrayScale ? grayScale : 0, Brightness = bGrayScale ? intensity : 1 };

    public void SetAdditiveColor(Colour color) => Figure.Look = Figure.Look with { Added = color };

    public void SetDissolveAmount(float amount) => Figure.Look = Figure.Look with { Dissolved = amount };

    public void Dissolve(float fromVal, float toVal, float time)
    {
        SineEase ease = new();
        ease.SetUp(fromVal, toVal, time, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        Advance(ease, () => SetDissolveAmount(ease.Value1));
    }

    void Advance(EaseBase ease, Action write)
    {
        World.Routines.Run(Frames(), Object);

        Steps Frames()
        {
            for (bool done = false; !done;)
            {
                done = ease.Ease(World.Clock.Delta);
                write();
                yield return Wait.Frame;
            }
        }
    }

    public void SetSortingLayer(string layerName) => Figure.Layer = Enum.Parse<SortingLayer>(layerName);

    public void SetSortOrder(int order) => Figure.Order = order;

    public int GetSortOrder() => Figure.Order;

    public void SetRenderQueue(int renderQ) => Figure.Queue = renderQ;

    public Bone? GetBone(string boneName) => Figure.FindBone(boneName);

    /// <summary>Where a bone is in the world; the middle of the world for one that the figure lacks.</summary>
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

    /// <summary>What the clips of battle figures ask for. A cue with the wrong words is passed over.</summary>
    void Event(Playback entry, Cue cue)
    {
        string[] words = cue.Text.Split(SERPARATOR);
        switch (cue.Name)
        {
            case GlobalVariable.STR_EVENT_ACTIVATE_EFFECT:
                if (TakeEffect(cue.Text) is { } effect)
                {
                    effect.Position = Position;
                    effect.Play();
                }
                break;
            case GlobalVariable.STR_EVENT_ACTIVATE_EFFECT_ATTATCH when words.Length is 2 or 3 && GetBone(words[1]) is not null:
                if (TakeEffect(words[0]) is { } attached)
                {
                    attached.SetBoneFollower(this, words[1], true, words.Length == 2 || words[2] == "1");
                    attached.Play();
                }
                break;
            case GlobalVariable.STR_EVENT_CAMERA_ORTHOSIZE when words.Length == 2 && TryNumber(words[0], out float size) && TryNumber(words[1], out float seconds):
                CameraManager.Instance.DungeonCamera.Alive()?.EaseOrthoSize(size, seconds, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, true);
                break;
            case GlobalVariable.STR_EVENT_CAMERA_SHAKE when words.Length == 2 && TryNumber(words[0], out float amount) && TryNumber(words[1], out float duration):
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

    static ParticleEffect? TakeEffect(string name) => ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", name, false).Alive();

    /// <summary>Digits with at most one point: no sign, no exponent, whatever the device's language.</summary>
    static bool TryNumber(string text, out float number) => float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number);
}

/// <summary>A figure that is seen only over the mask of its screen.</summary>
public sealed class MaskedSkeletonObject : SkeletonObject
{
    protected override void Enabled() { }

    public override void Init(FigureData? skelAsset, bool IsclearStateOnDisable, bool IsUI)
    {
        base.Init(skelAsset, IsclearStateOnDisable, IsUI);
        Figure.Look = Figure.Look with { Mask = true };
    }
}
