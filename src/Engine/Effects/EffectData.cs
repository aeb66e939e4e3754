using System.Text;

namespace Cairnwake.Engine;

/// <summary>
/// What an effect is made of: some parts, each a line of words. Its length is known from them alone, without a window.
/// <c>content/effects/README.md</c> tells the words.
/// </summary>
public sealed class EffectData : Asset
{
    /// <summary>How far back what is behind a unit is: effects are played one before it.</summary>
    const float Behind = 1.5f;

    /// <summary>Throws <see cref="InvalidDataException"/> for a word without meaning.</summary>
    public EffectData(string text) =>
        Parts = [.. text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(line => new EffectPart(line))];

    /// <summary>Whether a name alone says something about a part.</summary>
    public static bool Knows(string word) => EffectPart.Knows(word);

    internal EffectPart[] Parts { get; }

    /// <summary>Until its last piece is gone; of what goes on without end, one round.</summary>
    public float Duration => Parts.Max(part => part.Delay + part.Duration);

    /// <summary>Goes on until somebody ends it.</summary>
    public bool Loops => Parts.Any(part => part.Loops);

    /// <summary>The pictures that it shows.</summary>
    public IEnumerable<string> PictureNames => Parts.SelectMany(part => part.Pictures).Select(picture => picture.Body).Distinct();

    /// <summary>Its parts that belong to this state, or to all.</summary>
    internal IEnumerable<EffectPart> In(string state) => Parts.Where(part => part.State.Length == 0 || part.State == state);

    /// <summary>
    /// An object with a child for each part, one before the other, that shows nothing until its parts are played. A line
    /// lies on the object itself, and so do the states, if it has any.
    /// </summary>
    public SceneObject Make(SceneObject? parent = null)
    {
        SceneObject made = new(Name, parent);
        for (int i = 0; i < Parts.Length; i++)
        {
            EffectPart part = Parts[i];
            if (part.Kind == EffectKind.Line)
            {
                Line line = made.Add<Line>();
                line.Material = part.MakeMaterial();
                line.Width = part.Size;
                line.InWorld = true;
                line.Points.AddRange([default, default]);
                continue;
            }
            SceneObject child = new(part.Shapes, made);
            child.Pose.Z = (part.Behind ? Behind : 0) - (i + 1) * 0.01f;
            if (part.Kind == EffectKind.Trail)
            {
                Trail trail = child.Add<Trail>();
                trail.Material = part.MakeMaterial();
                trail.Tint = part.Colour;
                trail.Width = part.Size;
                trail.Seconds = part.Time;
                trail.Emits = false;
            }
            else
            {
                Effect effect = child.Add<Effect>();
                effect.Part = part;
                effect.Layer = part.Layer;
                effect.Order = (int)part.Order;
            }
        }
        string[] states = [.. Parts.Select(part => part.State).Where(state => state.Length > 0).Distinct()];
        if (states.Length > 0)
            made.Add<EffectStates>().Use(this, states);
        return made;
    }

    internal static EffectData Read(ReadOnlySpan<byte> bytes) => new(Encoding.UTF8.GetString(bytes));
}
