namespace Cairnwake.Engine;

/// <summary>The ring that fills above whatever the player holds. One in a scene serves everything in it.</summary>
public sealed class HoldRing : Component
{
    const float Above = 80;

    [FromLayout] Picture ring = null!;

    protected override void Created()
    {
        ring.Object.Active = false;
        World.Touches.Holding += Show;
    }

    protected override void Destroyed() => World.Touches.Holding -= Show;

    void Show(SceneObject? held, float part)
    {
        ring.Object.Active = held != null;
        if (held == null)
            return;
        ring.Amount = part;
        ring.Pose.WorldPosition = held.Pose.WorldPosition with { Z = ring.Pose.WorldPosition.Z } + new Vector3(0, Above, 0);
    }
}
