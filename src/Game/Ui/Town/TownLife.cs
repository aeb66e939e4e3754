namespace Cairnwake.Game;

/// <summary>A figure of the scenery: smoke, a flag, a cat. It does one thing without end.</summary>
public sealed class Busy : Component
{
    public string figure = "", skin = Figure.DefaultSkin, clip = "idle1";

    protected override void Created()
    {
        Figure shown = Object.GetOrAdd<Figure>();
        shown.Show(World.Assets.Find<FigureData>(figure));
        shown.Wear(skin);
        shown.Play(clip, loops: true);
        if (shown.Current() is { } playing)
            playing.Time = World.Whim.Float(0, playing.End); // two flags side by side don't wave alike
    }
}

/// <summary>Somebody who strolls along the street, and stops here and there to look about.</summary>
public sealed class Stroller : Component
{
    // As fast as the figure's feet go over the ground.
    const float Speed = 67;

    /// <summary>Where nobody else stands.</summary>
    public float[] stops = [];

    protected override void Enabled() => Run(Stroll());

    protected override void Disabled() => Pose.StopMoves();

    Steps Stroll()
    {
        Figure figure = Object.GetOrAdd<Figure>();
        while (true)
        {
            float[] others = [.. stops.Where(stop => MathF.Abs(stop - Pose.X) > 1)];
            float goal = others[World.Whim.Int(0, others.Length - 1)], seconds = MathF.Abs(goal - Pose.X) / Speed;
            Pose.Angles = new Vector3(0, goal > Pose.X ? 180 : 0, 0);
            figure.Play("walk", loops: true);
            Pose.MoveXTo(goal, seconds, Curve.Linear);
            yield return Wait.Game(seconds);
            figure.Play("idle1", loops: true);
            yield return Wait.Game(World.Whim.Float(2, 7));
        }
    }
}
