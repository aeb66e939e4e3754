using System.Globalization;

namespace Cairnwake.Engine;

enum EffectKind : byte { Pieces, Trail, Line }

/// <summary>
/// Some pieces of one kind, how they look and how they go: in units, seconds and degrees. Courses are values at even
/// steps of a piece's life.
/// </summary>
sealed class EffectPart
{
    const string ElementsOwn = "bits";

    // How many there are, and when.
    public float Count = 1, Delay, Time = 0.4f, Over, Every;
    public bool Loops, Ready;

    // Where they begin and which way they go. Quick ones start fast and come to rest, as the number rises from 1.
    public Vector2 At, Shift, Area, Move;
    public float Round, Out, From = 90, Fan = 360, Loose, Drop, Sway, Orbit, Quick = 1;

    // How they look.
    public float Size = 64, Wide = 1, Tall = 1, Mixed, Turn, Tumble, Spin;
    public float[] Grow = [], Widen = [], Heighten = [], Fade = [];
    public Colour Colour = Colour.White, Light = Colour.White;

    /// <summary>
    /// They start and fly over the ground and not upright; lie on it themselves; point where they fly; stay where they
    /// appeared while the effect moves on; are behind what the effect stands on; fit a tile or the screen, however large
    /// the units are.
    /// </summary>
    public bool OnGround, Lies, Along, Stays, Behind, Fitted;

    /// <summary>Where it is in the draw order, unless the game says otherwise.</summary>
    public SortingLayer Layer;
    public float Order;

    /// <summary>Seen in this state only, or in all.</summary>
    public string State = "";

    string bits = "spark";
    bool coloured;

    public EffectPart(string line)
    {
        foreach (string word in line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (!Take(word))
                throw new InvalidDataException($"\"{word}\" has no meaning");
        if (Shapes == ElementsOwn)
            Shapes = bits;
        Pictures = [.. Shapes.Split(',').Select(shape => ($"fx-{shape}", $"fx-{shape}-lit"))];
        if (Every <= 0)
            Every = Math.Max(Time, Over);
        if (Loops && Over <= 0)
            Over = Every;
        if (Count < 1 || Time <= 0)
            throw new InvalidDataException("it has no pieces, or they have no time");
        Count = MathF.Round(Count);
    }

    public static bool Knows(string word) => new EffectPart("").TakeFlag(word);

    public EffectKind Kind { get; private set; }

    /// <summary>One or more, of which each piece takes the next.</summary>
    public string Shapes { get; private set; } = ElementsOwn;

    /// <summary>For each shape the picture that takes the colour, and what lies over it in the light colour, if there is such a picture.</summary>
    public (string Body, string Lit)[] Pictures { get; }

    /// <summary>From its first piece on.</summary>
    public float Duration => Kind != EffectKind.Pieces ? 0 : Loops ? Every : Over + Time;

    public Material MakeMaterial()
    {
        const string shader = "Custom/SimpleTransparent2";
        Sprite? texture = World.Current.Assets.Sprite(Pictures[0].Body);
        Material material = texture is null ? new Material(shader) : new Material(shader, texture);
        material.Colour = Colour;
        return material;
    }

    /// <summary>A word is a name alone, "name=value", or "name*factor" for as much more than it was.</summary>
    bool Take(string word)
    {
        int sign = word.IndexOfAny(['=', '*']);
        if (sign < 0)
            return TakeFlag(word);
        string name = word[..sign], value = word[(sign + 1)..];
        if (word[sign] == '*')
            return TryNumber(value, out float factor) && Multiply(name, factor);
        switch (name)
        {
            case "shape": Shapes = value; return true;
            case "bits": bits = value; return true;
            case "in": State = value; return true;
            case "layer": return Enum.TryParse(value, out Layer);
            case "colour" when coloured: return true;
            case "colour":
                string[] colours = value.Split(',');
                coloured = true;
                return Colour.TryHex(colours[0], out Colour) && Colour.TryHex(colours[^1], out Light);
        }
        float[] numbers = new float[value.AsSpan().Count(',') + 1];
        string[] texts = value.Split(',');
        for (int i = 0; i < numbers.Length; i++)
            if (!TryNumber(texts[i], out numbers[i]))
                return false;
        switch (name)
        {
            case "grow": Grow = numbers; return true;
            case "widen": Widen = numbers; return true;
            case "heighten": Heighten = numbers; return true;
            case "fade": Fade = numbers; return true;
            case "at" when numbers.Length == 2: At = new Vector2(numbers[0], numbers[1]); return true;
            case "move" when numbers.Length == 2: Move = new Vector2(numbers[0], numbers[1]); return true;
            case "area" when numbers.Length == 2: Area = new Vector2(numbers[0], numbers[1]); return true;
            case "shift" when numbers.Length == 2: Shift += new Vector2(numbers[0], numbers[1]); return true;
            case "after" when numbers.Length == 1: Delay += numbers[0]; return true;
        }
        Number(name) = numbers[0];
        return numbers.Length == 1;
    }

    bool TakeFlag(string name)
    {
        switch (name)
        {
            case "loop": Loops = true; break;
            case "once": Loops = false; break;
            case "ready": Ready = true; break;
            case "ground": OnGround = true; break;
            case "lies": Lies = true; break;
            case "along": Along = true; break;
            case "stays": Stays = true; break;
            case "behind": Behind = true; break;
            case "fitted": Fitted = true; break;
            case "trail": Kind = EffectKind.Trail; break;
            case "line": Kind = EffectKind.Line; break;
            default: return false;
        }
        return true;
    }

    bool Multiply(string name, float factor)
    {
        switch (name)
        {
            case "all": // as if the whole part were nearer
                At *= factor;
                Area *= factor;
                Move *= factor;
                foreach (string length in (string[])["round", "out", "drop", "sway", "size"])
                    Number(length) *= factor;
                return true;
            case "whole" when Fitted: return true;
            case "whole": // and its place on what it stands on, too
                Shift *= factor;
                return Multiply("all", factor);
            case "pace": // everything in less time
                foreach (string seconds in (string[])["delay", "time", "over", "every"])
                    Number(seconds) /= factor;
                return factor > 0;
            case "move": Move *= factor; return true;
            case "area": Area *= factor; return true;
        }
        Number(name) *= factor;
        return true;
    }

    ref float Number(string name)
    {
        switch (name)
        {
            case "count": return ref Count;
            case "delay": return ref Delay;
            case "time": return ref Time;
            case "over": return ref Over;
            case "every": return ref Every;
            case "round": return ref Round;
            case "out": return ref Out;
            case "from": return ref From;
            case "fan": return ref Fan;
            case "loose": return ref Loose;
            case "drop": return ref Drop;
            case "sway": return ref Sway;
            case "orbit": return ref Orbit;
            case "quick": return ref Quick;
            case "size": return ref Size;
            case "wide": return ref Wide;
            case "tall": return ref Tall;
            case "mixed": return ref Mixed;
            case "turn": return ref Turn;
            case "tumble": return ref Tumble;
            case "spin": return ref Spin;
            case "order": return ref Order;
            default: throw new InvalidDataException($"\"{name}\" has no meaning");
        }
    }

    static bool TryNumber(string text, out float number) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
