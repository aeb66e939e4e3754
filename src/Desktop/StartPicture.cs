/*
 * Builds the start scene and paints it. Make sets up the camera, the lantern object with its touch
 * area, and the title; a click turns IsLit over, which the next drawing reads. Paint hands the
 * object and its bounds to the painter, and Draw lays the picture down from back to front: sky and
 * hills, stones, then the lantern, with one glow behind the stones and one over the lamp while it
 * is lit.
 */
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Desktop;

/// <summary>What the window shows before there is a game to open: a cairn at dusk, with a lantern that a click lights.</summary>
public sealed class StartPicture : Drawn, ISelfDrawn
{
    // The shapes stand in units from the middle of the window, y down.
    const string FarHills = "M-1800,400 V150 Q-1500,60 -1150,150 T-560,120 T-60,150 T480,95 T1000,150 T1800,90 V400 Z";
    const string NearHills = "M-1800,400 V250 C-1000,205 -500,192 0,194 S1000,185 1800,250 V400 Z";
    const string Lamp = "M-31,-118 L-25,-54 H25 L31,-118 Z";
    const string Frame = "M-39,-128 H39 L34,-112 H-34 Z M-34,-58 H34 L39,-42 H-39 Z M-5,-116 H5 V-54 H-5 Z";
    const string Roof = "M-46,-126 Q-18,-140 -12,-164 H12 Q18,-140 46,-126 Z";
    /// <summary>
    /// From the lowest stone to the topmost; each is painted over the upper edge of the one before,
    /// so the order matters. Colours are red, green and blue without alpha, which Ink adds.
    /// </summary>
    static readonly (string Shape, uint Colour)[] Stones =
    [
        ("M-128,236 Q-150,190 -104,176 Q0,158 98,172 Q146,184 130,228 Q110,246 0,248 Q-110,250 -128,236 Z", 0x7d6a80),
        ("M-96,178 Q-116,138 -70,124 Q10,112 78,126 Q112,140 94,170 Q60,184 0,184 Q-80,186 -96,178 Z", 0x9a869c),
        ("M-80,126 Q-92,88 -52,78 Q20,70 62,82 Q88,100 70,122 Q30,134 -10,134 Q-60,136 -80,126 Z", 0x66546c),
        ("M-58,80 Q-72,48 -36,40 Q20,34 46,42 Q70,56 54,78 Q20,88 -10,88 Q-44,88 -58,80 Z", 0x87727d),
        ("M-46,42 Q-56,14 -28,4 Q10,-4 38,4 Q54,18 42,38 Q10,50 -12,48 Q-36,50 -46,42 Z", 0x9a869c),
        ("M-44,6 Q-50,-22 -22,-40 Q10,-48 34,-38 Q52,-18 38,4 Q10,14 -10,12 Q-34,12 -44,6 Z", 0x7d6a80),
    ];

    public bool IsLit { get; private set; } = true;

    protected override DrawPlace Place => new(SortingLayer.Background, 0);

    public static void Make()
    {
        SceneObject root = new("Start");
        MakeCamera(root);
        SceneObject lantern = new("Lantern", root);
        lantern.Add<Panel>().OwnLayer = SortingLayer.UI;
        lantern.Add<StartPicture>();
        // The scene counts y upwards and the shapes count it downwards: the lantern is drawn from
        // -164 to -42, so its touch area has its middle at +100.
        lantern.Add<TouchBox>().Area = Area.Around(new Vector2(0, 100), 110, 140);
        SceneObject title = new("Title", lantern);
        title.Pose.Position = new Vector3(0, -298, 0);
        Label name = title.Add<Label>();
        name.Font = root.World.Fonts.Find("font_myeongjo")!;
        name.Size = 76;
        name.OutlineWidth = 6;
        name.Colour = Colour.Bytes(0xf3, 0xe0, 0xb5);
        name.Text = "Cairnwake";
    }

    public static void MakeCamera(SceneObject? below = null)
    {
        SceneObject camera = new("Camera", below);
        camera.Add<Camera>();
        camera.Add<TouchCamera>();
    }

    protected override void Clicked() => IsLit = !IsLit;

    /// <summary>
    /// The bounds match the hills, which reach from -1800 to 1800 across and down to 400.
    /// </summary>
    protected override void Paint(Painter painter) => painter.Add(this, Matrix4x4.Identity, Area.Around(default, 3600, 800));

    void ISelfDrawn.Draw(SKCanvas canvas, in Matrix4x4 view)
    {
        canvas.Save();
        canvas.Translate(view.M41, view.M42);
        // One factor serves both directions, so the shapes keep their y down whatever the sign of
        // the view's own vertical scale.
        canvas.Scale(view.M11);
        Sky(canvas);
        // The sine lets the strength waver between 0.47 and 0.53, once in about 2.7 units of the
        // game clock.
        if (IsLit)
            Glow(canvas, 420, 0.5f + 0.03f * MathF.Sin((float)World.Clock.Game * 2.3f));
        foreach ((string shape, uint colour) in Stones)
            Piece(canvas, shape, colour);
        Piece(canvas, Lamp, IsLit ? 0xffe08a : 0x3b3548u);
        Piece(canvas, Frame, 0x59586c);
        Piece(canvas, Roof, 0x35588e);
        if (IsLit)
            Glow(canvas, 130, 0.4f);
        canvas.Restore();
    }

    static void Sky(SKCanvas canvas)
    {
        using SKShader dusk = SKShader.CreateLinearGradient(new SKPoint(0, -360), new SKPoint(0, 200),
            [Ink(0x1c1030), Ink(0x2e2152), Ink(0x5c3560), Ink(0xb0567a), Ink(0xf59a7c)], [0, 0.3f, 0.6f, 0.82f, 1], SKShaderTileMode.Clamp);
        using SKPaint sky = new() { Shader = dusk };
        // Fills all that the canvas's clip allows, beyond the hills too; past the ends of the
        // gradient, Clamp goes on with its last colours.
        canvas.DrawPaint(sky);
        using SKPaint star = new() { Color = Ink(0xfff0b8).WithAlpha(150), IsAntialias = true };
        // Remainders scatter the stars without a random source, so they stand still from frame to
        // frame. For i = 10, x is 3790 % 2600 - 1300 = -110, y is 9700 % 330 - 355 = -225 and the
        // radius 1.3.
        for (int i = 0; i < 90; i++)
            canvas.DrawCircle(i * 379 % 2600 - 1300, i * i * 97 % 330 - 355, 0.8f + i % 3 * 0.5f, star);
        Fill(canvas, FarHills, 0x7e427a);
        Fill(canvas, NearHills, 0x2e2152);
    }

    /// <summary>
    /// The middle, y -86, is that of the lamp. Strength has to stay within 0 and 1, since it scales
    /// alphas that must fit a byte: 0.5 gives 127 in the middle and 45 at 0.45 of the radius.
    /// Screen blending can only brighten what lies below.
    /// </summary>
    static void Glow(SKCanvas canvas, float radius, float strength)
    {
        using SKShader light = SKShader.CreateRadialGradient(new SKPoint(0, -86), radius,
            [Ink(0xe8843c).WithAlpha((byte)(255 * strength)), Ink(0xe8843c).WithAlpha((byte)(90 * strength)), Ink(0xe8843c).WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using SKPaint paint = new() { Shader = light, BlendMode = SKBlendMode.Screen };
        canvas.DrawCircle(0, -86, radius, paint);
    }

    /// <summary>One shape with its outline, the shade on the side away from the light, and a thin rim towards it.</summary>
    static void Piece(SKCanvas canvas, string shape, uint colour)
    {
        using SKPath path = SKPath.ParseSvgPathData(shape);
        using SKPaint paint = new() { Color = Ink(0x2b1420), IsStroke = true, StrokeWidth = 7, StrokeJoin = SKStrokeJoin.Round, IsAntialias = true };
        canvas.Save();
        // The stroke goes first and the filling then covers its inner half; the shift leaves the
        // outline thicker at the lower left.
        canvas.Translate(-1.6f, 1.8f);
        canvas.DrawPath(path, paint);
        canvas.Restore();
        paint.IsStroke = false;
        paint.Color = Ink(colour);
        canvas.DrawPath(path, paint);
        canvas.Save();
        // Keeps both tints inside the shape, off the outline.
        canvas.ClipPath(path, antialias: true);
        Outside(6, -5, Ink(0x34104a).WithAlpha(102));
        Outside(-2.4f, 2.2f, Ink(0xffe08a).WithAlpha(158));
        canvas.Restore();

        // Tints the strip of the shape that a copy moved by x and y leaves uncovered: (6, -5)
        // moves the copy right and up, so the left and lower edges darken. The outer clip stays
        // where it was set, as Translate moves only what comes after it. Restore brings the full
        // shape back for the next tint.
        void Outside(float x, float y, SKColor tint)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.ClipPath(path, SKClipOperation.Difference, antialias: true);
            canvas.DrawColor(tint, SKBlendMode.SrcOver);
            canvas.Restore();
        }
    }

    static void Fill(SKCanvas canvas, string shape, uint colour)
    {
        using SKPath path = SKPath.ParseSvgPathData(shape);
        using SKPaint paint = new() { Color = Ink(colour), IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Without the added alpha the colour would be fully transparent: 0x1c1030 becomes 0xff1c1030.
    /// </summary>
    static SKColor Ink(uint colour) => new(colour | 0xff000000);
}
