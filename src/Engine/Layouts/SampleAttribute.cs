namespace Cairnwake.Engine;

/// <summary>
/// Fills a screen for pictures that are made without a game around it. On a method of a component, which takes nothing,
/// it is called when a layout with that component is drawn by <c>tools/shot</c>. On a static method of a static class
/// it is called before any layout is made, to lay out what all screens read.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute : Attribute;
