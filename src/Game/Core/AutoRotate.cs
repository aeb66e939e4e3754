namespace Cairnwake.Game;

/// <summary>Turns its object slowly to the right, as rays behind a prize, also while the game rests.</summary>
public sealed class AutoRotate : Component
{
    const float DegreesEachFrame = 0.25f;

    protected override void EachFrame() => Pose.Angles -= new Vector3(0, 0, DegreesEachFrame);
}
