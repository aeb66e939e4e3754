namespace Cairnwake.Engine;

/// <summary>
/// Something of a scene that can be destroyed. From then on every reference to it compares equal to null:
/// pools, dialogs and running moves test with <c>== null</c> and never touch a dead object.
/// C# honours this for <c>==</c> and <c>!=</c> only, so <c>?.</c>, <c>??</c> and <c>is null</c> are
/// compile errors on these types; write <c>thing.Alive()?.Name</c> instead.
/// </summary>
public abstract class Mortal
{
    internal bool Gone;

    public static bool operator ==(Mortal? a, Mortal? b) =>
        ReferenceEquals(a, b) || ((object?)a == null || a.Gone) && ((object?)b == null || b.Gone);

    public static bool operator !=(Mortal? a, Mortal? b) => !(a == b);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

public static class MortalExtensions
{
    /// <summary>The thing itself while it lives, else null: for use before <c>?.</c> and <c>??</c>.</summary>
    public static T? Alive<T>(this T? thing) where T : Mortal => (object?)thing == null || thing.Gone ? null : thing;
}
