namespace Cairnwake.Game;

/// <summary>Effects that a skill plays. They are made before the battle begins, so that the first use doesn't stutter.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class EffectsAttribute(params string[] names) : Attribute
{
    public string[] Names => names;

    /// <summary>How many of each are seen at once.</summary>
    public int Count { get; init; } = 1;

    /// <summary>They go on until somebody ends them.</summary>
    public bool Loop { get; init; }
}
