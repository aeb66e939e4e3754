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
    string textureName = "";

    /// <summary>Throws for a shader that is not known; <see cref="Knows"/> tells.</summary>
    public Material(string shader, Sheet? texture = null)
    {
        Shader = shader;
        shading = Shaders[shader];
        this.texture = texture;
    }

    public static bool Knows(string shader) => Shaders.ContainsKey(shader);

    public string Shader { get; }

    /// <summary>None fills with the plain colour.</summary>
    public Sheet? Texture
    {
        get
        {
            if (texture is null && textureName.Length > 0)
            {
                texture = World.Current.Assets.Find<ImageAsset>(textureName)?.Sheet;
                textureName = "";
            }
            return texture;
        }
        set => texture = value;
    }

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>How often the texture is repeated along a line and across it.</summary>
    public Vector2 TextureScale { get; set; } = Vector2.One;

    public int Queue { get; set; } = DrawPlace.NormalQueue;

    /// <summary>Not seen itself: it shows where masked things are drawn.</summary>
    public bool IsMask => shading.IsMask;

    internal MaskUse Mask => shading.Mask;

    public bool Has(string property) => property == "_MainTex" || property == "_Color" && shading.Coloured;

    public Material Copy() => new(Shader, Texture) { Name = Name, Colour = Colour, TextureScale = TextureScale, Queue = Queue };

    /// <summary>One line: the shader, the texture's name or "-", and the colour.</summary>
    internal static Material Read(byte[] bytes)
    {
        string[] words = Encoding.UTF8.GetString(bytes).Split('\t');
        if (words.Length != 3 || !Knows(words[0]) || !Colour.TryHex(words[2], out Colour colour))
            throw new InvalidDataException("it is not a known shader, a texture and a colour");
        return new Material(words[0]) { textureName = words[1] == "-" ? "" : words[1], Colour = colour };
    }
}
