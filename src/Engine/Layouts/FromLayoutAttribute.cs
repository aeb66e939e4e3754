namespace Cairnwake.Engine;

/// <summary>
/// A field of a component that its layout fills: with the object below that bears the field's name, or with the
/// component of the field's type on it; an array gets all of that name, in order. The search doesn't look below an
/// object whose own component claims the same name. An attribute of the field's name says the path where that is not
/// enough: "." is the object itself, ".." the one above.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromLayoutAttribute : Attribute
{
    /// <summary>The layout may leave it out.</summary>
    public bool Optional { get; init; }
}
