namespace Cairnwake.Game;

/// <summary>A single picture that goes through the states of an effect and then back to its pool.</summary>
public sealed class SpriteEffect : Component
{
    const string BundleName = "SpriteEffect", GroupName = "Sprite effect";

    EffectStates m_Animator = null!;
    Mesh m_SpriteRenderer = null!;
    float m_Speed;
    bool m_bEnd;

    /// <summary>Nothing sets it yet.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Goes back when this animation is complete; empty for none.</summary>
    public string AutoReturnAniName { get; set; } = "";

    /// <summary>Goes back when the animation says that it has ended.</summary>
    public bool AutoDestruct { get; set; }

    public Pose Transform => Pose;

    protected override void Created()
    {
        m_Animator = Object.Add<EffectStates>();
        m_SpriteRenderer = Object.Add<Mesh>();
        Object.Parent = HierarchyManager.Instance.GetHierarchy(GroupName);
    }

    public bool Init(string spriteName, string controllerName) =>
        Init(World.Assets.Sprite(spriteName), CustomAssetBundleManager.Instance.GetData<EffectData>(BundleName, controllerName));

    /// <summary>It cannot be seen before it is given a scale.</summary>
    public bool Init(Sprite? sprite, EffectData? controller)
    {
        m_SpriteRenderer.Material = sprite is null ? null : new Material("Custom/SimpleTransparent2", sprite);
        m_SpriteRenderer.Shape = sprite is null ? null : Shape.Rectangle(Area.Around(default, sprite.Width, sprite.Height));
        SetColor(Colour.White);
        m_Animator.Use(controller);
        AutoReturnAniName = "";
        AutoDestruct = false;
        StartEvent();
        Pose.Scale = Vector3.Zero;
        Pose.Position = Vector3.Zero;
        StopAll();
        Run(CheckReturn());
        return true;

        Steps CheckReturn()
        {
            while (!(AutoReturnAniName.Length > 0 && IsCompleteAnimation(AutoReturnAniName)) && !(m_bEnd && AutoDestruct))
            {
                yield return Wait.Frame;
                if (m_Animator.IsOver)
                    EndEvent();
            }
            ResourceManager.Instance.m_SpriteEffectPool?.push(this);
        }
    }

    /// <summary>Always false: only the animation's own end counts.</summary>
    public bool IsCompleteAnimation(string aniName) => false;

    public void StartEvent() => m_bEnd = false;

    public void EndEvent() => m_bEnd = true;

    public void Pause()
    {
        if (m_Animator.Speed > 0)
            (m_Speed, m_Animator.Speed) = (m_Animator.Speed, 0);
    }

    public void Resume()
    {
        if (m_Animator.Speed <= 0)
            m_Animator.Speed = m_Speed;
    }

    public void SetBoolean(string name, bool value) => m_Animator.Set(name, value);

    public void SetFloat(string name, float value) => m_Animator.Set(name, value);

    public void SetInteger(string name, int value) => m_Animator.Set(name, value);

    public void SetColor(Colour color) => m_SpriteRenderer.Tint = color;
}
