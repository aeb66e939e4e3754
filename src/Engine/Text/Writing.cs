using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>What a label shows beside its text while a text field writes on it. Places are counted in the text.</summary>
sealed class Writing
{
    public const float CaretWidth = 2;

    // The caret is on for this long and off for as long again, in the player's seconds.
    const double Blink = 0.5;

    public bool ManyLines;
    public bool HasCaret;
    public int Caret;

    /// <summary>When the caret moved last; it is seen then.</summary>
    public double CaretMoved;

    public (int From, int To) Selected, Composed;
    public Vector2 Scroll;

    /// <summary>How strongly the text shows; a hint is fainter than what was written.</summary>
    public float Strength = 1;

    public void PaintBelow(SKCanvas canvas, TextBlock block, in Area label, SKPaint paint, Colour colour)
    {
        // Letters may stand over a little, but not into what lies beside the field.
        canvas.ClipRect(SKRect.Create(Scroll.X - CaretWidth, Scroll.Y - (ManyLines ? 0 : block.LineHeight), label.Width + 2 * CaretWidth,
            ManyLines ? label.Height : 3 * block.LineHeight));
        paint.Color = (colour with { A = colour.A * 0.25f }).ToSkia();
        Mark(canvas, block, Selected, 0, 1, paint);
    }

    public void PaintAbove(SKCanvas canvas, TextBlock block, int width, SKPaint paint, Colour colour, double now)
    {
        paint.Color = colour.ToSkia();
        Mark(canvas, block, Composed, 0.9f, 0.96f, paint);
        if (!HasCaret || (now - CaretMoved) % (2 * Blink) >= Blink)
            return;
        (float x, int line) = block.Find(Caret);
        if (ManyLines) // blanks at the end of a line may stand over
            x = Math.Min(x, width - CaretWidth);
        canvas.DrawRect(x, (line + 0.08f) * block.LineHeight, CaretWidth, 0.84f * block.LineHeight, paint);
    }

    /// <summary>Fills a part of the height of the lines between two places.</summary>
    static void Mark(SKCanvas canvas, TextBlock block, (int From, int To) span, float top, float bottom, SKPaint paint)
    {
        if (span.From >= span.To)
            return;
        (float x, int line) = block.Find(span.From);
        (float end, int last) = block.Find(span.To);
        for (; line <= last; line++)
        {
            float right = line == last ? end : block.RightOf(line);
            canvas.DrawRect(x, (line + top) * block.LineHeight, right - x, (bottom - top) * block.LineHeight, paint);
            x = line < last ? block.LeftOf(line + 1) : 0;
        }
    }
}
