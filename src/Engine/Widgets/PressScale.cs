namespace Cairnwake.Engine;

/// <summary>A button gives way a little while it is pressed.</summary>
public sealed class PressScale : Component
{
    public const float Seconds = 0.1f;

    [FromLayout(Optional = true)] Pose? scaled;
    Vector3 whole;
    Tween? tween;
    bool small;

    /// <summary>What becomes smaller: the object itself unless another was set.</summary>
    public Pose Scaled
    {
        get => scaled ?? Pose;
        set => scaled = value;
    }

    /// <summary>The scale of a pressed button, of its own one.</summary>
    public float Factor { get; set; } = 0.95f;

    protected internal override void Pressed(bool down)
    {
        if (down == small)
            return;
        if (down && tween is not { IsOver: false })
        {
            if (World.Tweens.IsScaled(Scaled.Object))
                return; // it is still opening, and its own scale is yet to come
            whole = Scaled.Scale;
        }
        small = down;
        tween = Scaled.ScaleTo(down ? whole * Factor : whole, Seconds).OnRealTime();
    }

    protected override void Disabled()
    {
        if (!small && tween is not { IsOver: false })
            return;
        small = false;
        tween!.Stop();
        Scaled.Scale = whole;
    }
}
