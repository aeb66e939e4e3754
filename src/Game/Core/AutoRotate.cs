namespace Cairnwake.Game;

/// <summary>Turns its object slowly to the right, as rays behind a prize.</summary>
public sealed class AutoRotate : Component
{
    const float DegreesEachSecond = 15;

    protected override void EachFrame() => Pose.Angles -= new Vector3(0, 0, DegreesEachSecond * World.Clock.Delta);
}
