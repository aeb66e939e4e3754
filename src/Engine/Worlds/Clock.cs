namespace Cairnwake.Engine;

/// <summary>
/// The clocks of a world. Game time can stand still or run faster, real time can't, and <see cref="UtcNow"/> is the
/// device's own clock. All of them stand still during a frame.
/// </summary>
public sealed class Clock
{
    static readonly DateTime FirstDay = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly Func<DateTime>? device;
    TimeSpan setBy;
    float speed = 1;

    internal Clock(Func<DateTime>? device)
    {
        this.device = device;
        UtcNow = device?.Invoke() ?? FirstDay;
    }

    /// <summary>Game seconds since the last frame.</summary>
    public float Delta { get; private set; }

    /// <summary>The player's seconds since the last frame.</summary>
    public float RealDelta { get; private set; }

    public double Game { get; private set; }
    public double Real { get; private set; }
    public long FrameNumber { get; private set; }
    public DateTime UtcNow { get; private set; }

    /// <summary>How fast game time runs: 1 is normal, 0 stands still.</summary>
    public float Speed
    {
        get => speed;
        set => speed = Math.Max(0, value);
    }

    /// <summary>How many frames a second the window should show at the most.</summary>
    public int TargetRate { get; set; } = 60;

    /// <summary>How much of the player's time may pass in one frame. There is no limit where nothing depends on it.</summary>
    public float LongestStep { get; set; } = float.PositiveInfinity;

    /// <summary>Sets the device's clock forward or back, as its owner may.</summary>
    public void Set(DateTime now)
    {
        setBy += now - UtcNow;
        UtcNow = now;
    }

    internal void Advance(float seconds)
    {
        RealDelta = seconds;
        Delta = seconds * speed;
        Real += RealDelta;
        Game += Delta;
        FrameNumber++;
        UtcNow = device is null ? UtcNow.AddSeconds(seconds) : device() + setBy;
    }
}
