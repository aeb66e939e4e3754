using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Makes the paint that gives a sheet a look.</summary>
static class LookPaint
{
    // What dissolves breaks up in flakes like burnt paper: hard edges, a thin line of embers and ink around the holes.
    // The pattern lies on the sheet, so it stays on the picture wherever that moves.
    const string Source = """
        uniform shader sheet;
        uniform float dissolved;

        float spot(float2 cell) {
            cell = fract(cell * float2(0.1031, 0.1030));
            cell += dot(cell, cell.yx + 33.33);
            return fract((cell.x + cell.y) * cell.x);
        }

        float flakes(float2 at) {
            float2 cell = floor(at), part = at - cell;
            part = part * part * (3.0 - 2.0 * part);
            return mix(mix(spot(cell), spot(cell + float2(1, 0)), part.x),
                mix(spot(cell + float2(0, 1)), spot(cell + float2(1, 1)), part.x), part.y);
        }

        half4 main(float2 at) {
            half4 colour = sheet.eval(at);
            float left = 0.8 * flakes(at / 44.0) + 0.2 * flakes(at / 15.0) - 1.1 * dissolved + 0.05;
            if (left < 0)
                return half4(0);
            if (left < 0.03)
                colour.rgb = half3(1.0, 0.71, 0.28) * colour.a;
            else if (left < 0.08)
                colour.rgb = half3(0.17, 0.08, 0.13) * colour.a;
            return colour;
        }
        """;

    static readonly Lazy<SKRuntimeEffect> Dissolving = new(() =>
        SKRuntimeEffect.CreateShader(Source, out string faults) ?? throw new InvalidOperationException(faults));

    /// <summary>The paint takes over the sheet's shader.</summary>
    public static SKPaint Make(in Look look, SKShader sheet)
    {
        SKShader shader = sheet;
        if (look.Grey > 0 || look.Brightness != 1)
        {
            using SKColorFilter filter = SKColorFilter.CreateColorMatrix(Shades(look.Grey, look.Brightness));
            shader = Wrap(shader, shader.WithColorFilter(filter));
        }
        if (look.Dissolved > 0)
        {
            using SKRuntimeEffectUniforms values = new(Dissolving.Value) { ["dissolved"] = look.Dissolved };
            using SKRuntimeEffectChildren children = new(Dissolving.Value) { ["sheet"] = shader };
            shader = Wrap(shader, Dissolving.Value.ToShader(values, children));
        }
        SKPaint paint = new() { Shader = shader };
        // Comes after the tint, which is in the corners' colours.
        if (look.Added != default)
            paint.ColorFilter = SKColorFilter.CreateColorMatrix([1, 0, 0, 0, look.Added.R, 0, 1, 0, 0, look.Added.G, 0, 0, 1, 0, look.Added.B, 0, 0, 0, 1, 0]);
        if (look.Glows)
            paint.BlendMode = SKBlendMode.Plus;
        return paint;
    }

    /// <summary>The outer shader keeps the inner one alive by itself.</summary>
    static SKShader Wrap(SKShader inner, SKShader outer)
    {
        inner.Dispose();
        return outer;
    }

    static float[] Shades(float grey, float brightness)
    {
        float own = (1 - grey) * brightness, r = 0.30f * grey * brightness, g = 0.59f * grey * brightness, b = 0.11f * grey * brightness;
        return [own + r, g, b, 0, 0, r, own + g, b, 0, 0, r, g, own + b, 0, 0, 0, 0, 0, 1, 0];
    }
}
