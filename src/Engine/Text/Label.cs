using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Where lines stand that are shorter than the label.</summary>
public enum Align { ByPivot, Left, Centre, Right }

/// <summary>What a label does with a text that doesn't fit.</summary>
public enum Overflow
{
    /// <summary>The label is as large as its text; long lines break at <see cref="Label.WrapWidth"/>.</summary>
    Free,

    /// <summary>The letters get smaller until the text fits into the label.</summary>
    Shrink,

    /// <summary>What has no room is left out, and dots stand for it.</summary>
    Clamp,

    /// <summary>Lines break at the label's width, and its height follows.</summary>
    Grow,
}

/// <summary>
/// A text, with the marks that <see cref="Markup"/> tells. Its size is known as soon as the text is set: it is worked out
/// when it is first asked for. An outline is ink around the letters, drawn below all of them.
/// </summary>
public sealed class Label : Widget, ISelfDrawn
{
    // Smaller letters can't be read, so a text that still doesn't fit stands over.
    const int SmallestSize = 8;

    /// <summary>The letters of one colour as the canvas takes them.</summary>
    sealed class Ink(Colour? own, SKTextBlob letters) : IDisposable
    {
        SKShader? shader;
        (Colour Top, Colour Bottom, int LineHeight) shaded;

        public Colour? Own => own;
        public SKTextBlob Letters => letters;

        /// <summary>From one colour at the head of each line to another at its foot.</summary>
        public SKShader Shade(Colour top, Colour bottom, TextBlock block)
        {
            if (shader is not null && shaded == (top, bottom, block.LineHeight))
                return shader;
            shader?.Dispose();
            shaded = (top, bottom, block.LineHeight);
            float foot = block.Baseline(0) / block.LineHeight, head = foot - 0.75f * block.Size / block.LineHeight;
            return shader = SKShader.CreateLinearGradient(default, new SKPoint(0, block.LineHeight),
                [top.ToSkia(), bottom.ToSkia()], [head, foot], SKShaderTileMode.Repeat);
        }

        public void Dispose()
        {
            letters.Dispose();
            shader?.Dispose();
        }
    }

    readonly TextBlock block = new();
    readonly List<Ink> inks = [];
    SKTextBlob? whole;
    Face? face;
    float alignedTo;
    bool laid, drawn;

    string text = "";
    Font? font;
    int size = 20, lineSpacing, wrapWidth, shownLetters = int.MaxValue;
    Align align;
    Overflow overflow;
    Writing? writing;

    public string Text
    {
        get => text;
        set => Change(ref text, value ?? "");
    }

    public Font Font
    {
        get => font ?? World.Fonts.Main;
        set => Change(ref font, value);
    }

    /// <summary>The height of the letters in units; a line takes a quarter more.</summary>
    public int Size
    {
        get => size;
        set => Change(ref size, Math.Max(1, value));
    }

    /// <summary>Added to every line, half above and half below.</summary>
    public int LineSpacing
    {
        get => lineSpacing;
        set => Change(ref lineSpacing, value);
    }

    public Align Align
    {
        get => align;
        set => Change(ref align, value);
    }

    public Overflow Overflow
    {
        get => overflow;
        set => Change(ref overflow, value);
    }

    /// <summary>Where the lines of a free label break; 0 for never.</summary>
    public int WrapWidth
    {
        get => wrapWidth;
        set => Change(ref wrapWidth, value);
    }

    public override int Width
    {
        get => writing is null && overflow == Overflow.Free ? TextWidth : base.Width;
        set
        {
            laid &= base.Width == value;
            base.Width = value;
        }
    }

    public override int Height
    {
        get => writing is null && overflow is Overflow.Free or Overflow.Grow ? Laid.Height : base.Height;
        set
        {
            laid &= base.Height == value;
            base.Height = value;
        }
    }

    /// <summary>The colour of the outline and of the shadow.</summary>
    public Colour Outline { get; set; } = Colour.Bytes(0x2B, 0x14, 0x20);

    /// <summary>How far the outline stands out from the letters, in units; 0 for none.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>The colour of a line around the outline, for a text whose own colours are lost on the ground behind it.</summary>
    public Colour Rim { get; set; } = Colour.Bytes(0x2B, 0x14, 0x20);

    /// <summary>How far the rim stands out from the outline, in units; 0 for none.</summary>
    public float RimWidth { get; set; }

    /// <summary>How far the shadow lies from the letters, in units; 0, 0 for none.</summary>
    public Vector2 Shadow { get; set; }

    /// <summary>With <see cref="Bottom"/> the gradient that lies over the text's own colour, from the head of each line to its foot.</summary>
    public Colour Top { get; set; } = Colour.White;

    public Colour Bottom { get; set; } = Colour.White;

    /// <summary>Colours that are made for dark ground are seen as the inks that the styles name for them.</summary>
    public bool OnPaper { get; set; }

    /// <summary>Only so many letters from the start are drawn; the others keep their place.</summary>
    public int ShownLetters
    {
        get => shownLetters;
        set
        {
            drawn &= shownLetters == value;
            shownLetters = value;
        }
    }

    /// <summary>How wide the letters are, whatever size the label has.</summary>
    public int TextWidth => (int)MathF.Ceiling(Laid.Width - 0.01f);

    /// <summary>How many letters and blanks the text has without its marks.</summary>
    public int LetterCount => Laid.LetterCount;

    /// <summary>The size in which the letters are drawn, after shrinking.</summary>
    public int ShownSize => Laid.Size;

    /// <summary>The target of the link that stands at a point of the world, or none.</summary>
    public string? LinkAt(Vector3 point) => Laid.LinkAt(ToBlock(point));

    /// <summary>Set by the text field that writes on the label. Such a label shows every bracket and keeps its own size.</summary>
    internal Writing? Writing
    {
        get => writing;
        set => Change(ref writing, value);
    }

    /// <summary>The place in the text that is nearest to a point of the world.</summary>
    internal int PlaceAt(Vector3 point) => Laid.PlaceAt(ToBlock(point));

    /// <summary>Moves the text under the label so that the caret is seen.</summary>
    internal void ShowCaret()
    {
        if (writing is null)
            return;
        (float x, int line) = Laid.Find(writing.Caret);
        writing.Scroll = writing.ManyLines
            ? new Vector2(0, Within(writing.Scroll.Y, (line + 1) * block.LineHeight - base.Height, line * block.LineHeight, block.LineCount * block.LineHeight - base.Height))
            : new Vector2(Within(writing.Scroll.X, x + Writing.CaretWidth - base.Width, x, block.Width + Writing.CaretWidth - base.Width), 0);

        static float Within(float now, float least, float most, float end) => Math.Max(0, Math.Min(Math.Max(Math.Min(now, most), least), end));
    }

    /// <summary>The place that stands some lines below another, or above for a negative number.</summary>
    internal int PlaceBelow(int place, int lines)
    {
        (float x, int line) = Laid.Find(place);
        return block.PlaceAt(new Vector2(x, (line + lines + 0.5f) * block.LineHeight));
    }

    protected override bool IsVisible => (text.Length > 0 || writing is not null) && base.IsVisible;

    TextBlock Laid
    {
        get
        {
            if (!laid || face != Font.Face || alignedTo != Pivot.X)
                Lay();
            return block;
        }
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        laid = false;
    }

    void Lay()
    {
        laid = true;
        drawn = false;
        face = Font.Face;
        alignedTo = Pivot.X;
        Break(face);
        block.Align(Width, align switch { Align.Left => 0, Align.Centre => 0.5f, Align.Right => 1, _ => Pivot.X });
    }

    void Break(Face face)
    {
        block.Read(text, face, marked: writing is null);
        int width = base.Width;
        if (writing is not null)
        {
            block.Break(size, lineSpacing, writing.ManyLines ? width : 0);
            return;
        }
        switch (overflow)
        {
            case Overflow.Free:
                block.Break(size, lineSpacing, wrapWidth);
                break;
            case Overflow.Grow:
                block.Break(size, lineSpacing, width);
                break;
            case Overflow.Clamp:
                block.Break(size, lineSpacing, width);
                block.Clamp(Math.Max(1, base.Height / block.LineHeight), width, face);
                break;
            case Overflow.Shrink:
                int fitting = size;
                while ((!block.Break(fitting, lineSpacing, width) || block.LineCount > 1 && block.Height > base.Height) && fitting > SmallestSize)
                    fitting--;
                break;
        }
    }

    protected override void Paint(Painter painter)
    {
        TextBlock lines = Laid;
        if (!drawn)
            Draw();
        // Some letters stand out from their line.
        float room = 2 + ShownSize / 2f + OutlineWidth + RimWidth + Math.Max(Math.Abs(Shadow.X), Math.Abs(Shadow.Y));
        float height = lines.LineCount * lines.LineHeight;
        painter.Add(this, Pose.ToWorld, new Area(Corner.X - room, Corner.Y - height - room, Math.Max(Width, lines.Width) + 2 * room, height + 2 * room));
    }

    void ISelfDrawn.Draw(SKCanvas canvas, in Matrix4x4 view)
    {
        TextBlock lines = block;
        Fonts fonts = World.Fonts;
        int before = canvas.Save();
        canvas.Concat(ToPixels(view));
        Colour over = Seen(Colour.White with { A = Alpha });
        if (writing is not null)
        {
            over = over with { A = over.A * writing.Strength };
            writing.PaintBelow(canvas, lines, Area, fonts.Fill, over * Colour with { A = 1 });
        }
        if (whole is not null && (OutlineWidth > 0 || Shadow != default))
        {
            if (over.A < 1)
            {
                // Faded as one, or the ink would show through the letters.
                fonts.Layer.Color = new SKColor(255, 255, 255, (byte)(over.A * 255 + 0.5f));
                float room = 2 + OutlineWidth + RimWidth + Math.Max(Math.Abs(Shadow.X), Math.Abs(Shadow.Y));
                canvas.SaveLayer(new SKRect(-room, -room, Math.Max(Width, lines.Width) + room, lines.LineCount * lines.LineHeight + room), fonts.Layer);
                over = over with { A = 1 };
            }
            if (RimWidth > 0)
            {
                fonts.Edge.Color = (Rim * over).ToSkia();
                fonts.Edge.StrokeWidth = 2 * (OutlineWidth + RimWidth);
                canvas.DrawText(whole, 0, 0, fonts.Edge);
            }
            fonts.Edge.Color = (Outline * over).ToSkia();
            fonts.Edge.StrokeWidth = 2 * OutlineWidth;
            if (Shadow != default)
                canvas.DrawText(whole, Shadow.X, -Shadow.Y, fonts.Edge);
            if (OutlineWidth > 0)
                canvas.DrawText(whole, 0, 0, fonts.Edge);
        }
        Styles? paper = OnPaper ? World.Assets.Find<Styles>("styles") : null;
        foreach (Ink ink in inks)
        {
            Colour own = ink.Own ?? Colour with { A = 1 };
            PaintLetters(canvas, ink, (paper?.OnPaper(own) ?? own) * over, fonts.Fill);
        }
        if (writing is not null)
            writing.PaintAbove(canvas, lines, base.Width, fonts.Fill, over * Colour with { A = 1 }, World.Clock.Real);
        canvas.RestoreToCount(before);
    }

    void PaintLetters(SKCanvas canvas, Ink ink, Colour colour, SKPaint paint)
    {
        if (Top == Colour.White && Bottom == Colour.White)
        {
            paint.Color = colour.ToSkia();
            canvas.DrawText(ink.Letters, 0, 0, paint);
            return;
        }
        Colour solid = colour with { A = 1 };
        paint.Shader = ink.Shade(Top * solid, Bottom * solid, block);
        paint.Color = (Colour.White with { A = colour.A }).ToSkia();
        canvas.DrawText(ink.Letters, 0, 0, paint);
        paint.Shader = null;
    }

    /// <summary>Makes what the canvas draws: the letters of each colour, and all of them for the ink below.</summary>
    void Draw()
    {
        drawn = true;
        if (inks.Count != 1)
            whole?.Dispose();
        foreach (Ink ink in inks)
            ink.Dispose();
        inks.Clear();
        Fonts fonts = World.Fonts;
        for (int i = 0; i <= block.Colours.Length; i++)
            if (block.Draw(fonts, i, shownLetters) is { } letters)
                inks.Add(new Ink(i == 0 ? null : block.Colours[i - 1], letters));
        whole = inks.Count == 1 ? inks[0].Letters : block.Draw(fonts, null, shownLetters);
    }

    /// <summary>The upper left corner of the text in the object's own space.</summary>
    Vector2 Corner
    {
        get
        {
            // A line that was shrunk keeps its middle where it was.
            float lower = (TextBlock.HeightAt(size, lineSpacing) - block.LineHeight) / 2f;
            float room = Height - block.LineCount * block.LineHeight - 2 * lower;
            if (writing is { ManyLines: true })
                room = Math.Max(0, room);
            Vector2 corner = new(-Pivot.X * Width, (1 - Pivot.Y) * (Height - room) - lower);
            return writing is null ? corner : corner + new Vector2(-writing.Scroll.X, writing.Scroll.Y);
        }
    }

    SKMatrix ToPixels(in Matrix4x4 view)
    {
        Matrix4x4 whole = Pose.ToWorld * view;
        Vector2 corner = Corner;
        return new SKMatrix(
            whole.M11, -whole.M21, corner.X * whole.M11 + corner.Y * whole.M21 + whole.M41,
            whole.M12, -whole.M22, corner.X * whole.M12 + corner.Y * whole.M22 + whole.M42,
            0, 0, 1);
    }

    Vector2 ToBlock(Vector3 point)
    {
        Vector3 own = Pose.FromWorld(point with { Z = Pose.WorldPosition.Z });
        return new Vector2(own.X - Corner.X, Corner.Y - own.Y);
    }
}
