using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>The country whose shape of a character is drawn where they differ. Latin letters are the same in all.</summary>
public enum Region { Korean, Japanese, TraditionalChinese }

/// <summary>A name by which labels ask for their letters. The face behind it may be exchanged while they are shown.</summary>
public sealed class Font
{
    readonly Fonts fonts;
    readonly string family;
    readonly bool bold;
    Region region;
    Face? face;

    internal Font(Fonts fonts, string name, string family, bool bold)
    {
        this.fonts = fonts;
        this.family = family;
        this.bold = bold;
        Name = name;
    }

    public string Name { get; }

    public Region Region
    {
        get => region;
        set
        {
            if (region == value)
                return;
            region = value;
            face = null;
        }
    }

    internal Face Face => face ??= fonts.FaceOf(family, region, bold);

    public override string ToString() => Name;
}

/// <summary>
/// The fonts of a world. All of them come from one family that has every language of the game, so that a label is as
/// wide on every machine.
/// </summary>
public sealed class Fonts
{
    readonly Log log;
    readonly Dictionary<string, Font> named = new(StringComparer.Ordinal);
    readonly Dictionary<(string Family, Region Region, bool Bold), Face> faces = [];
    readonly List<SKTypeface> typefaces = [];
    readonly Dictionary<(int Typeface, int Size), SKFont> sized = [];
    bool complained;

    internal Fonts(Log log)
    {
        this.log = log;
        Main = Name("font_main", "Sans", bold: true);
        Name("font_small", "Sans", bold: false);
        Name("font_gothic", "Sans", bold: false);
        Name("font_myeongjo", "Serif", bold: true);
        Name("font_damage", "Serif", bold: true);
    }

    /// <summary>What a label is written in that asks for nothing else.</summary>
    public Font Main { get; }

    /// <summary>What labels are drawn with; shared, because they are drawn one after the other. A server never asks, and has no graphics.</summary>
    internal SKPaint Fill => field ??= new() { IsAntialias = true };
    internal SKPaint Edge => field ??= new() { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    internal SKPaint Layer => field ??= new();

    /// <summary>The font of this name, or none.</summary>
    public Font? Find(string name) => named.GetValueOrDefault(name);

    internal Face FaceOf(string family, Region region, bool bold)
    {
        ref Face? face = ref CollectionsMarshal.GetValueRefOrAddDefault(faces, (family, region, bold), out _);
        return face ??= new Face(this, Register(Load(family, region, bold)));
    }

    internal SKTypeface Typeface(int index) => typefaces[index];

    /// <summary>A typeface at a size in units. Letters are as wide at every scale, so nothing is fitted to pixels.</summary>
    internal SKFont Sized(int typeface, int size)
    {
        ref SKFont? font = ref CollectionsMarshal.GetValueRefOrAddDefault(sized, (typeface, size), out _);
        return font ??= new SKFont(typefaces[typeface], size) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
    }

    /// <summary>A typeface of the system that has this character, or none.</summary>
    internal int? For(int character, SKTypeface like) =>
        SKFontManager.Default.MatchCharacter(null, like.FontStyle, null, character) is { } found ? Register(found) : null;

    Font Name(string name, string family, bool bold) => named[name] = new Font(this, name, family, bold);

    SKTypeface Load(string family, Region region, bool bold)
    {
        string country = region switch { Region.Japanese => "JP", Region.TraditionalChinese => "TC", _ => "KR" };
        string name = $"Noto {family} CJK {country}";
        SKFontStyle style = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        SKFontManager system = SKFontManager.Default;
        if (system.MatchFamily(name, style) is { } found)
            return found;
        if (!complained)
            log.Error($"The font {name} is missing, so texts may look wrong or not fit. On Debian it comes with the package fonts-noto-cjk.");
        complained = true;
        return system.MatchFamily(family == "Serif" ? "serif" : "sans-serif", style) ?? SKTypeface.Default;
    }

    int Register(SKTypeface typeface)
    {
        int known = typefaces.FindIndex(other => other.Handle == typeface.Handle);
        if (known >= 0)
            return known;
        typefaces.Add(typeface);
        return typefaces.Count - 1;
    }
}
