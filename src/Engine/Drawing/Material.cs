using System.Text;

namespace Cairnwake.Engine;

/// <summary>
/// How a mesh or line is filled: with a texture, a colour or both. The game asks for the ways to draw by the names below.
/// </summary>
public sealed class Material : Asset
{
    readonly record struct Shading(bool Coloured, MaskUse Mask = MaskUse.None, bool IsMask = false);

    static readonly Dictionary<string, Shading> Shaders = new(StringComparer.Ordinal)
    {
        ["Custom/SimpleTransparent"] = new(Coloured: false),
        ["Custom/SimpleTransparent2"] = new(Coloured: true),
        ["Custom/SimpleTransparent3"] = new(Coloured: true, MaskUse.NotOver),
        ["Custom/MaskedObject"] = new(Coloured: true, MaskUse.OnlyOver),
        ["Custom/Mask"] = new(Coloured: false, IsMask: true),
    };

    readonly Shading shading;
    Sheet? texture;
    Sprite? sprite;
    string spriteName = "";

    /// <summary>Throws for a shader that is not known; <see cref="Knows"/> tells. Without a texture it fills with the plain colour.</summary>
    public Material(string shader, Sheet? texture = null)
    {
        Shader = shader;
        shading = Shaders[shader];
        this.texture = texture;
    }

    /// <summary>With a picture of an atlas as the whole texture.</summary>
    public Material(string shader, Sprite sprite) : this(shader) => this.sprite = sprite;

    public static bool Knows(string shader) => Shaders.ContainsKey(shader);

    public string Shader { get; }

    public Sheet? Texture => texture ?? Sprite?.Atlas.Sheet;

    /// <summary>The part of the sheet that is the texture, in its pixels.</summary>
    public Area TexturePart => Sprite?.Source ?? new Area(0, 0, texture?.Width ?? 0, texture?.Height ?? 0);

    /// <summary>How wide the texture is in units.</summary>
    public float TextureWidth => Sprite?.Width ?? texture?.Width ?? 0;

    Sprite? Sprite
    {
        get
        {
            if (spriteName.Length > 0)
                (sprite, spriteName) = (World.Current.Assets.Sprite(spriteName), "");
            return sprite;
        }
    }

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>How often the texture is repeated along a line and across it.</summary>
    public Vector2 TextureScale { get; set; } = Vector2.One;

    public int Queue { get; set; } = DrawPlace.NormalQueue;

    /// <summary>Not seen itself: it shows where masked things are drawn.</summary>
    public bool IsMask => shading.IsMask;

    internal MaskUse Mask => shading.Mask;

    public bool Has(string property) => property == "_MainTex" || property == "_Color" && shading.Coloured;

    /// <summary>One line: the shader, the name of a picture or "-", and the colour.</summary>
    internal static Material Read(ReadOnlySpan<byte> bytes)
    {
        string[] words = Encoding.UTF8.GetString(bytes).Split('\t');
        if (words.Length != 3 || !Knows(words[0]) || !Colour.TryHex(words[2], out Colour colour))
            throw new InvalidDataException("it is not a known shader, a picture and a colour");
        return new Material(words[0]) { spriteName = words[1] == "-" ? "" : words[1], Colour = colour };
    }
}
