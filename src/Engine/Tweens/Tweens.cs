namespace Cairnwake.Engine;

/// <summary>All tweens of a world. They come up to the frame's time before anything else runs in it.</summary>
public sealed class Tweens
{
    readonly List<Tween> all = [];

    internal Tweens(World world) => World = world;

    internal World World { get; }

    /// <summary>Puts everything at its end without telling anybody, for a change of the scene. What runs for ever goes on.</summary>
    public void FinishAll()
    {
        for (int i = 0; i < all.Count; i++)
            if (!all[i].IsEndless)
                all[i].Finish(tell: false);
    }

    /// <summary>Changes a number over time for as long as its owner lives.</summary>
    public Tween Number(Component owner, float from, float to, float seconds, Action<float> set, Curve curve = Curve.QuadOut, float delay = 0)
    {
        Tween tween = new(this, owner, Tween.Of.Number, Tween.X, new(to), seconds, curve, delay, set);
        tween.StartFrom(new(from));
        return Add(tween, delay);
    }

    internal Tween Add(Tween tween, float delay)
    {
        if (delay <= 0)
            tween.Begin();
        all.Add(tween);
        return tween;
    }

    internal void Frame()
    {
        // Those that are started from here have their first step in the next frame.
        int count = all.Count;
        if (count == 0)
            return;
        float game = World.Clock.Delta, real = World.Clock.RealDelta;
        bool shakes = false;
        for (int i = 0; i < count; i++)
            if (all[i].Value == Tween.Of.Shake)
                shakes = true;
            else
                Step(all[i], game, real);
        // A shake comes on top of whatever else moves its object.
        for (int i = 0; shakes && i < count; i++)
            if (all[i].Value == Tween.Of.Shake)
                Step(all[i], game, real);
        all.RemoveAll(static tween => tween.IsOver);
    }

    void Step(Tween tween, float game, float real)
    {
        if (tween.IsOver)
            return;
        try
        {
            tween.Step(tween.RealTime ? real : game);
        }
        catch (Exception e)
        {
            World.Log.Error($"A move broke off: {e}");
            tween.Stop();
        }
    }

    internal void TakeOver(Tween by, Mortal target)
    {
        if (by.Value is Tween.Of.Number)
            return;
        for (int i = 0; i < all.Count; i++)
        {
            Tween other = all[i];
            if (!ReferenceEquals(other, by) && !other.IsOver && other.HasBegun && other.IsOn(target) && Same(other.Value, by.Value))
                other.GiveUp(by.Axes);
        }
    }

    /// <summary>A widget has one fade at a time: a new one also calls off those that still wait for their start.</summary>
    internal void CallOffWaiting(Mortal target, Tween.Of value)
    {
        for (int i = 0; i < all.Count; i++)
            if (!all[i].IsOver && !all[i].HasBegun && all[i].Value == value && all[i].IsOn(target))
                all[i].Stop();
    }

    internal void StopMoves(SceneObject target)
    {
        for (int i = 0; i < all.Count; i++)
            if (!all[i].IsOver && all[i].IsOn(target))
                all[i].Stop();
    }

    internal bool IsScaled(SceneObject target) =>
        all.Exists(tween => !tween.IsOver && tween.Value == Tween.Of.Scale && tween.IsOn(target));

    static bool Same(Tween.Of a, Tween.Of b) =>
        a == b || a is Tween.Of.Place or Tween.Of.WorldPlace && b is Tween.Of.Place or Tween.Of.WorldPlace;
}
