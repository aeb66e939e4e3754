namespace Cairnwake.ContentBuilder;

/// <summary>
/// A piece of music in bars. Every voice plays a recipe, written as if for the note a4:
/// <code>
/// evening
///     tempo 92                          beats a minute
///     beats 3                           beats a bar
///     room .25 2                        share and seconds of the room around it
///     voice harp = lute octave 3 loud .6 side -.4
///     voice song = flute
///     part a                            its chords say how many bars it has
///     chords | Dm - C | Am |
///     harp   | 1 3 4 5 4 3 |            the notes of the chord, from the lowest; a shorter line starts over
///     song   | a4 - g4 | e4,f4 e4 . |
///     part b = a                        the same, but for the voices that are written again
///     song   | . |
///     order a b
/// </code>
/// What stands in a bar shares it evenly, and what a comma joins shares one place. <c>-</c> holds the note, <c>.</c> is a
/// rest, <c>*</c> the whole chord, <c>x</c> and <c>X</c> a soft and a strong beat of a drum. A tune goes round without a
/// seam, unless it is marked <c>once</c>.
/// </summary>
sealed class Tune(string name)
{
    public string Name => name;
    public float Tempo { get; set; } = 90;
    public int Beats { get; set; } = 4;
    public (float Share, float Seconds) Room { get; set; } = (0.2f, 1.8f);
    public float Level { get; set; }
    public bool Once { get; set; }
    public Dictionary<string, Voice> Voices { get; } = new(StringComparer.Ordinal);
    public Dictionary<string, Part> Parts { get; } = new(StringComparer.Ordinal);
    public List<Part> Order { get; } = [];

    public sealed record Voice(Recipe Recipe, int Octave, float Loud, float Side, float Strum);

    /// <summary>One or more notes that begin together, in beats since the part's beginning.</summary>
    public readonly record struct Sound(float Beat, float Length, int[] Notes, bool Strong);

    public sealed class Part
    {
        public int Bars;
        public Dictionary<Voice, List<Sound>> Lines { get; } = [];
    }
}
