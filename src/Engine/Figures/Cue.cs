namespace Cairnwake.Engine;

/// <summary>A sign that a clip gives at one of its moments, with a text and a number for those who listen.</summary>
public sealed record Cue(float Time, string Name, string Text, float Number);
