using System.Numerics;

namespace Cairnwake.Engine;

/// <summary>
/// A value on its way to another one: a place, scale, turn, colour or number. It starts from the value that is there
/// when its delay is over, and takes the axes that it moves from any older tween of the same value.
/// It ends with its object; a routine can wait for it.
/// </summary>
public class Tween : Course
{
    internal enum Of : byte { Place, WorldPlace, Scale, Angles, Colour, PanelAlpha, Number, Shake }

    internal const int X = 1, Y = 2, Z = 4, W = 8, Space = X | Y | Z;

    // Sums of frame times fall short of the seconds asked for by less than this.
    const double Slack = 1e-5;

    readonly Tweens tweens;
    readonly Mortal target;
    readonly Action<float>? set;
    readonly Vector4 to;
    readonly float seconds;
    readonly Curve curve;
    Vector4 from;
    double elapsed;
    int rounds = 1;
    bool swings;
    bool hasFrom;
    Action? then;

    internal Tween(Tweens tweens, Mortal target, Of value, int axes, Vector4 to, float seconds, Curve curve, float delay, Action<float>? set = null)
    {
        this.tweens = tweens;
        this.target = target;
        this.to = to;
        this.seconds = Math.Max(seconds, 1e-4f);
        this.curve = curve;
        this.set = set;
        Value = value;
        Axes = axes;
        elapsed = -Math.Max(delay, 0);
        RealTime = value is Of.Colour or Of.PanelAlpha;
    }

    internal Of Value { get; }
    internal int Axes { get; private set; }
    internal bool RealTime { get; private set; }
    internal bool HasBegun { get; private set; }
    internal bool IsEndless => rounds == 0;
    private protected World World => tweens.World;

    /// <summary>Goes on while the game stands still, as fades do.</summary>
    public Tween OnRealTime()
    {
        RealTime = true;
        return this;
    }

    /// <summary>Pauses and hurries with the game, as moves do.</summary>
    public Tween OnGameTime()
    {
        RealTime = false;
        return this;
    }

    /// <summary>Runs this many times, each from the start again; for ever when nothing is said.</summary>
    public Tween Repeat(int times = 0)
    {
        rounds = Math.Max(times, 0);
        return this;
    }

    /// <summary>Runs there and back, this many ways in all; for ever when nothing is said.</summary>
    public Tween Swing(int ways = 0)
    {
        swings = true;
        return Repeat(ways);
    }

    /// <summary>Called when it has come to its end, not when it was stopped.</summary>
    public Tween Then(Action action)
    {
        then += action;
        return this;
    }

    /// <summary>Ends it where it stands.</summary>
    public void Stop()
    {
        if (IsOver)
            return;
        IsOver = true;
        Left();
        Release(World.Routines);
    }

    /// <summary>Puts the value at its end now. One that runs for ever ends its present way.</summary>
    public void Finish() => Finish(tell: true);

    internal void Finish(bool tell)
    {
        if (IsOver)
            return;
        if (target != null)
        {
            Begin();
            long way = rounds > 0 ? rounds : 1 + (long)(Math.Max(elapsed, 0) / seconds);
            Reach(swings && way % 2 == 0 ? 0 : 1);
        }
        End(tell && target != null);
    }

    internal bool IsOn(Mortal other) => ReferenceEquals(target, other);

    internal void Step(float by)
    {
        if (target == null)
        {
            Stop();
            return;
        }
        elapsed += by;
        if (elapsed < -Slack)
            return;
        Begin();
        double way = (elapsed + Slack) / seconds;
        if (rounds > 0 && way >= rounds)
        {
            Finish();
            return;
        }
        float part = (float)(Math.Max(elapsed, 0) / seconds - Math.Floor(way));
        Reach(Math.Clamp(swings && (long)way % 2 == 1 ? 1 - part : part, 0, 1));
    }

    /// <summary>Starts from what is there now, and takes the axes from older tweens of the same value.</summary>
    internal void Begin()
    {
        if (HasBegun)
            return;
        HasBegun = true;
        tweens.TakeOver(this, target);
        if (!hasFrom)
            from = Read();
    }

    internal void StartFrom(Vector4 value)
    {
        from = value;
        hasFrom = true;
    }

    /// <summary>Another tween moves these axes from now on.</summary>
    internal void GiveUp(int axes)
    {
        Axes &= ~axes;
        if (Axes == 0)
            Stop();
    }

    private protected virtual void Reach(float part) => Write(Vector4.Lerp(from, to, curve.At(part)));

    private protected virtual void Left() { }

    void End(bool tell)
    {
        IsOver = true;
        Left();
        Release(World.Routines);
        if (!tell || then is null)
            return;
        try
        {
            then();
        }
        catch (Exception e)
        {
            World.Log.Error($"After a move of {target}: {e}");
        }
    }

    private protected Pose Pose => ((SceneObject)target).Pose;

    Vector4 Read() => Value switch
    {
        Of.Place => new Vector4(Pose.Position, 0),
        Of.WorldPlace => new Vector4(Pose.WorldPosition, 0),
        Of.Scale => new Vector4(Pose.Scale, 0),
        Of.Angles => new Vector4(Pose.Angles, 0),
        Of.Colour => Numbers(((Widget)target).Colour),
        Of.PanelAlpha => new Vector4(((Panel)target).Alpha),
        _ => default,
    };

    void Write(Vector4 value)
    {
        if (Axes != (X | Y | Z | W) && Value is not (Of.PanelAlpha or Of.Number))
        {
            Vector4 now = Read();
            value = new Vector4((Axes & X) != 0 ? value.X : now.X, (Axes & Y) != 0 ? value.Y : now.Y, (Axes & Z) != 0 ? value.Z : now.Z, (Axes & W) != 0 ? value.W : now.W);
        }
        switch (Value)
        {
            case Of.Place: Pose.Position = value.AsVector3(); break;
            case Of.WorldPlace: Pose.WorldPosition = value.AsVector3(); break;
            case Of.Scale: Pose.Scale = value.AsVector3(); break;
            case Of.Angles: Pose.Angles = value.AsVector3(); break;
            case Of.Colour: ((Widget)target).Colour = new Colour(value.X, value.Y, value.Z, value.W); break;
            case Of.PanelAlpha: ((Panel)target).Alpha = value.X; break;
            default: set!(value.X); break;
        }
    }

    internal static Vector4 Numbers(Colour colour) => new(colour.R, colour.G, colour.B, colour.A);
}

/// <summary>
/// Throws an object about its place and leaves it there. Whoever moves the object meanwhile moves that place.
/// </summary>
sealed class Shake(Tweens tweens, SceneObject target, float seconds, float strength, int vibrato, float randomness, bool fades)
    : Tween(tweens, target, Of.Shake, Space, default, seconds, Curve.Linear, 0)
{
    readonly int throws = Math.Max(2, (int)(vibrato * seconds));
    Vector3 place, put;
    Vector2 last, next;
    float angle;
    int thrown = -1;

    private protected override void Reach(float part)
    {
        if (thrown < 0 || Pose.Position != put)
            place = Pose.Position;
        int now = (int)(part * throws);
        if (thrown < 0)
            angle = World.Whim.Float(0, 360);
        for (; thrown < now; thrown++)
        {
            last = next;
            angle += 180 + World.Whim.Float(-randomness, randomness);
            (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180);
            float left = thrown + 2 >= throws ? 0 : fades ? 1 - (thrown + 2f) / throws : 1;
            next = new Vector2(cos, sin) * strength * left;
        }
        put = place + new Vector3(Vector2.Lerp(last, next, part * throws - now), 0);
        Pose.Position = put;
    }

    private protected override void Left()
    {
        if (thrown >= 0 && Pose.Object != null && Pose.Position == put)
            Pose.Position = place;
    }
}
