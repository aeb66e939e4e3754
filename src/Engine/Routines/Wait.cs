namespace Cairnwake.Engine;

/// <summary>What a routine yields to say when it wants to go on. A value without state: it may be kept and shared.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Other, Frame, FrameEnd, Game, Real }

    internal readonly Kind For;
    internal readonly float Seconds;
    internal readonly Course? Until;

    Wait(Kind kind, float seconds = 0, Course? until = null)
    {
        For = kind;
        Seconds = seconds;
        Until = until;
    }

    /// <summary>Goes on in the next frame.</summary>
    public static Wait Frame => new(Kind.Frame);

    /// <summary>Goes on in this frame, after everything is drawn.</summary>
    public static Wait FrameEnd => new(Kind.FrameEnd);

    /// <summary>Seconds of game time, which pauses and can run faster; 0 still costs a frame.</summary>
    public static Wait Game(float seconds) => new(Kind.Game, seconds);

    /// <summary>Seconds of the player's time, whatever the game's speed.</summary>
    public static Wait Real(float seconds) => new(Kind.Real, seconds);

    /// <summary>Waits until the routine or move has ended. None, or one that is over, costs no frame.</summary>
    public static implicit operator Wait(Course? other) => new(Kind.Other, 0, other);
}
