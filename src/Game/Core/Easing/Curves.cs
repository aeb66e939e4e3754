/*
 * Eases numbers, vectors and colours over time along a choice of curves. SetUp packs the start and
 * end into Vector4s and hands them, with the curve for the wanted direction, to a new EaseValue,
 * which keeps the time passed and the current value. After that Ease is called with the seconds of
 * each step, or Play does so frame by frame, and the Value properties are read after each step.
 * The subclasses hold no state and only override the curve formulas.
 */
namespace Cairnwake.Game;

/// <summary>
/// Moves one to four numbers from a start to an end: set up, then advanced by whoever uses it. Its own curve is a
/// straight line; subclasses bend it. t is the time passed, b the start, c the way to go and d the whole time.
/// </summary>
public class EaseBase
{
    public const float TWO_PI = 6.2831855f, HALF_PI = 1.5707964f;

    public delegate float EaseDelegate(float t, float b, float c, float d);

    /// <summary>
    /// Null until SetUp, and replaced by each further SetUp. Ease looks it up anew at each call, so
    /// a SetUp during a running Play restarts the time and sends that same loop along the new move.
    /// </summary>
    public EaseValue? EaseValue { get; private set; }

    public virtual float EaseIn(float t, float b, float c, float d) => Linear(t, b, c, d);
    public virtual float EaseOut(float t, float b, float c, float d) => Linear(t, b, c, d);
    public virtual float EaseInOut(float t, float b, float c, float d) => Linear(t, b, c, d);

    public float Linear(float t, float b, float c, float d) => t * c / d + b;

    public bool SetUp(float fromVal, float toVal, float totalTime, eEASE_SETUP eSetupType) =>
        SetUp(new Vector4(fromVal, 0, 0, 0), new Vector4(toVal, 0, 0, 0), 1, totalTime, eSetupType);

    public bool SetUp(Vector2 fromVal, Vector2 toVal, float totalTime, eEASE_SETUP eSetupType) =>
        SetUp(new Vector4(fromVal, 0, 0), new Vector4(toVal, 0, 0), 2, totalTime, eSetupType);

    public bool SetUp(Vector3 fromVal, Vector3 toVal, float totalTime, eEASE_SETUP eSetupType) =>
        SetUp(new Vector4(fromVal, 0), new Vector4(toVal, 0), 3, totalTime, eSetupType);

    public bool SetUp(Vector4 fromVal, Vector4 toVal, float totalTime, eEASE_SETUP eSetupType) => SetUp(fromVal, toVal, 4, totalTime, eSetupType);

    public bool SetUp(Colour fromVal, Colour toVal, float totalTime, eEASE_SETUP eSetupType) =>
        SetUp(new Vector4(fromVal.R, fromVal.G, fromVal.B, fromVal.A), new Vector4(toVal.R, toVal.G, toVal.B, toVal.A), 4, totalTime, eSetupType);

    /// <summary>
    /// Width is how many components are really eased. The overloads fill the rest with 0 at both
    /// ends, so skipping them saves work and they stay 0.
    /// </summary>
    bool SetUp(Vector4 from, Vector4 to, int width, float totalTime, eEASE_SETUP direction)
    {
        EaseValue = new EaseValue(from, to, width, totalTime, GetDelegate(direction));
        return true;
    }

    /// <summary>
    /// The delegates are bound to virtual methods, so a subclass's overrides are the ones that run.
    /// A direction not listed gets the straight line.
    /// </summary>
    public EaseDelegate GetDelegate(eEASE_SETUP eSetupType) => eSetupType switch
    {
        eEASE_SETUP.eEASE_SETUP_IN => EaseIn,
        eEASE_SETUP.eEASE_SETUP_OUT => EaseOut,
        eEASE_SETUP.eEASE_SETUP_IN_OUT => EaseInOut,
        _ => Linear,
    };

    /// <summary>Goes on by some seconds; true when it is at its end.</summary>
    public bool Ease(float deltaTime)
    {
        // Without a SetUp it reports the end, so that a loop waiting for true, such as the one in
        // Play, stops instead of running for ever.
        if (EaseValue is not null)
            return EaseValue.Ease(deltaTime);
        TQLogManager.LogWarning("Wrong easing");
        return true;
    }

    /// <summary>All of the move: a step a frame, the first at once, and after each one what it is for.</summary>
    public Steps Play(Action use)
    {
        for (bool done = false; !done;)
        {
            // The end is checked only after use has run, so use also sees the final value; one
            // more frame passes before the steps are over.
            done = Ease(World.Current.Clock.Delta);
            use();
            yield return Wait.Frame;
        }
    }

    // Before the first step all of them are 0, not the start.
    public float Value1 => Value4.X;
    public Vector2 Value2 => new(Value4.X, Value4.Y);
    public Vector3 Value3 => new(Value4.X, Value4.Y, Value4.Z);
    public Vector4 Value4 => EaseValue?.Value ?? Vector4.Zero;
    /// <summary>
    /// The channels lie in the order in which the Colour overload of SetUp packed them. Curves that
    /// overshoot, such as BackEase, can push a channel beyond both colours.
    /// </summary>
    public Colour ValueColour => new(Value4.X, Value4.Y, Value4.Z, Value4.W);

    /// <summary>How far it is, from 0 to 1.</summary>
    public float CalCompleteValue() => EaseValue?.CalCompleteValue() ?? 0;
}

/// <summary>The numbers of one eased move.</summary>
public sealed class EaseValue(Vector4 from, Vector4 to, int width, float totalTime, EaseBase.EaseDelegate curve)
{
    float m_SumTime;

    public Vector4 Value { get; private set; }
    public float TotalTime => totalTime;

    public bool Ease(float deltaTime)
    {
        m_SumTime += deltaTime;
        // Checked before the curve is called, so a whole time of 0 ends at the first step and is
        // never divided by. The end value is set directly, free of the curve's rounding. With a
        // whole time of 0.5 and steps of 0.2, the third step reaches 0.6, is cut back to 0.5 and
        // returns true; later calls do the same again.
        if (totalTime <= m_SumTime)
        {
            m_SumTime = totalTime;
            Value = to;
            return true;
        }
        Vector4 value = default;
        for (int i = 0; i < width; i++)
            value[i] = curve(m_SumTime, from[i], to[i] - from[i], totalTime);
        Value = value;
        return false;
    }

    /// <summary>
    /// The share of time, not of distance: halfway through a CubicEase.EaseIn this is 0.5, though
    /// only an eighth of the way is done.
    /// </summary>
    public float CalCompleteValue() => m_SumTime <= 0 || totalTime <= 0 ? 0 : Math.Min(1, m_SumTime / totalTime);
}

public sealed class SineEase : EaseBase
{
    public override float EaseIn(float t, float b, float c, float d) => -c * MathF.Cos(t / d * HALF_PI) + c + b;
    public override float EaseOut(float t, float b, float c, float d) => c * MathF.Sin(t / d * HALF_PI) + b;
    public override float EaseInOut(float t, float b, float c, float d) => -c / 2 * (MathF.Cos(t * MathF.PI / d) - 1) + b;
}

public sealed class CubicEase : EaseBase
{
    public override float EaseIn(float t, float b, float c, float d) => c * Cube(t / d) + b;
    public override float EaseOut(float t, float b, float c, float d) => c * (Cube(t / d - 1) + 1) + b;

    /// <summary>
    /// u runs from 0 to 2, one unit for each half, and each half covers c / 2. At a quarter of the
    /// time u is 0.5 and gives c / 16; at three quarters it is 1.5 and gives 15c / 16.
    /// </summary>
    public override float EaseInOut(float t, float b, float c, float d)
    {
        float u = t / (d / 2);
        return u < 1 ? c / 2 * Cube(u) + b : c / 2 * (Cube(u - 2) + 2) + b;
    }

    static float Cube(float u) => u * u * u;
}

public sealed class CircleEase : EaseBase
{
    public override float EaseIn(float t, float b, float c, float d) => -c * (Arc(t / d) - 1) + b;
    public override float EaseOut(float t, float b, float c, float d) => c * Arc(t / d - 1) + b;

    public override float EaseInOut(float t, float b, float c, float d)
    {
        float u = t / (d / 2);
        return u < 1 ? -c / 2 * (Arc(u) - 1) + b : c / 2 * (Arc(u - 2) + 1) + b;
    }

    /// <summary>
    /// Needs u from -1 to 1, as beyond that the root is NaN. Times from 0 to d keep to this, and
    /// EaseValue calls no curve once the whole time is reached.
    /// </summary>
    static float Arc(float u) => MathF.Sqrt(1 - u * u);
}

/// <summary>Goes a little the wrong way first, or too far at the end.</summary>
public class BackEase : EaseBase
{
    /// <summary>
    /// Sets how far it overshoots: with this value EaseIn dips to about a tenth of the way below
    /// the start. A spring of 0 would leave a plain cubic.
    /// </summary>
    const float Spring = 1.70158f;

    /// <summary>
    /// Sealed, and the forms that GetDelegate hands out. A subclass changes the move by overriding
    /// the versions with a spring, to which these lead.
    /// </summary>
    public sealed override float EaseIn(float t, float b, float c, float d) => EaseIn(t, b, c, d, Spring);
    public sealed override float EaseOut(float t, float b, float c, float d) => EaseOut(t, b, c, d, Spring);
    public sealed override float EaseInOut(float t, float b, float c, float d) => EaseInOut(t, b, c, d, Spring);

    public virtual float EaseIn(float t, float b, float c, float d, float spring)
    {
        float u = t / d;
        return c * u * u * ((spring + 1) * u - spring) + b;
    }

    public virtual float EaseOut(float t, float b, float c, float d, float spring)
    {
        float u = t / d - 1;
        return c * (u * u * ((spring + 1) * u + spring) + 1) + b;
    }

    public virtual float EaseInOut(float t, float b, float c, float d, float spring)
    {
        // Each half covers only c / 2, so the spring is enlarged to keep the dip near a tenth of
        // the whole way; unscaled it would be about half that.
        float s = 1.525f * spring, u = t / (d / 2);
        if (u < 1)
            return c / 2 * u * u * ((s + 1) * u - s) + b;
        u -= 2;
        return c / 2 * (u * u * ((s + 1) * u + s) + 2) + b;
    }
}

public sealed class BounceEase : EaseBase
{
    /// <summary>
    /// EaseOut played backwards and upside down, so the small hops come first.
    /// </summary>
    public override float EaseIn(float t, float b, float c, float d) => c - EaseOut(d - t, 0, c, d) + b;

    public override float EaseOut(float t, float b, float c, float d)
    {
        float u = t / d;
        return u switch
        {
            < 0.36363637f => Hop(0, 0),
            < 0.72727275f => Hop(0.54545456f, 0.75f),
            < 0.90909094f => Hop(0.8181818f, 0.9375f),
            _ => Hop(0.95454544f, 0.984375f),
        };

        // One parabola, with its low point at middle and height. The pairs above are chosen so
        // that neighbouring hops meet at the full way, and changing one number alone makes the
        // value jump. At u = 0.5 the second hop gives 7.5625 * 0.04545² + 0.75, about 0.766 of the
        // way.
        float Hop(float middle, float height) => c * (7.5625f * (u - middle) * (u - middle) + height) + b;
    }

    /// <summary>
    /// Each half runs a whole bounce at double speed and half size. It starts from 0 and adds b
    /// afterwards, since b would otherwise be halved too.
    /// </summary>
    public override float EaseInOut(float t, float b, float c, float d) =>
        t < d / 2 ? EaseIn(2 * t, 0, c, d) / 2 + b : EaseOut(2 * t - d, 0, c, d) / 2 + c / 2 + b;
}

/// <summary>Swings about the end; a is how far and p how long one swing is, 0 for the usual.</summary>
public class ElasticEase : EaseBase
{
    public sealed override float EaseIn(float t, float b, float c, float d) => EaseIn(t, b, c, d, 0, 0.3f * d);
    public sealed override float EaseOut(float t, float b, float c, float d) => EaseOut(t, b, c, d, 0, 0.3f * d);
    public sealed override float EaseInOut(float t, float b, float c, float d) => EaseInOut(t, b, c, d, 0, 0.3f * d * 1.5f);

    public virtual float EaseIn(float t, float b, float c, float d, float a, float p)
    {
        if (Edge(t, b, c, t / d, 1) is { } edge)
            return edge;
        // Settle must come first, as it also fills in a and p, which the next line uses.
        float s = Settle(c, ref a, ref p, 0.3f * d), w = t / d - 1;
        return b - a * MathF.Pow(2, 10 * w) * MathF.Sin((w * d - s) * TWO_PI / p);
    }

    public virtual float EaseOut(float t, float b, float c, float d, float a, float p)
    {
        if (Edge(t, b, c, t / d, 1) is { } edge)
            return edge;
        float s = Settle(c, ref a, ref p, 0.3f * d), u = t / d;
        return b + c + a * MathF.Pow(2, -10 * u) * MathF.Sin((u * d - s) * TWO_PI / p);
    }

    public virtual float EaseInOut(float t, float b, float c, float d, float a, float p)
    {
        float u = t / (d / 2);
        if (Edge(t, b, c, u, 2) is { } edge)
            return edge;
        float s = Settle(c, ref a, ref p, 0.45000002f * d), w = u - 1, swing = MathF.Sin((w * d - s) * TWO_PI / p);
        return u < 1 ? b - 0.5f * a * MathF.Pow(2, 10 * w) * swing : b + c + 0.5f * a * MathF.Pow(2, -10 * w) * swing;
    }

    /// <summary>
    /// Returns the exact start or end, where the formula would leave a remainder of its fading
    /// swing. The end is u = 1, or 2 in EaseInOut, where u counts halves; null means the curve has
    /// to be worked out.
    /// </summary>
    static float? Edge(float t, float b, float c, float u, float end) => t <= 0 ? b : u == end ? b + c : null;

    static float Settle(float c, ref float a, ref float p, float usual)
    {
        if (p == 0)
            p = usual;
        // The swing is kept only if it is at least as wide as the way; a smaller one would put c /
        // a outside the range of Asin and give NaN. Otherwise it becomes c with a shift of a
        // quarter swing. In EaseOut with d = 1 and p = 0.3 the shift is 0.075, so the sine starts
        // at -1 and the value at b; halfway it is c / 64 past the end.
        if (a != 0 && a >= MathF.Abs(c))
            return p / TWO_PI * MathF.Asin(c / a);
        a = c;
        return p / 4;
    }
}
