namespace Cairnwake.Engine;

/// <summary>How a picture fills up as its amount rises.</summary>
public enum Fill { Whole, FromLeft, FromRight, FromBottom, FromTop, Ring }

/// <summary>A picture of an atlas, by name. An unknown or empty name draws nothing.</summary>
public sealed class Picture : Widget
{
    string image = "";
    Sprite? sprite;
    bool looked;

    /// <summary>The picture's name in its atlas.</summary>
    public string Image
    {
        get => image;
        set
        {
            image = value ?? "";
            looked = false;
        }
    }

    /// <summary>The picture itself, found at its first use; none when no open bundle has it.</summary>
    public Sprite? Sprite
    {
        get
        {
            if (!looked || sprite is { Atlas.Bundle.IsOpen: false })
            {
                sprite = image.Length == 0 ? null : World.Assets.Sprite(image);
                looked = true;
            }
            return sprite;
        }
    }

    public Fill Fill { get; set; }

    /// <summary>How much of it is drawn, from 0 to 1, in the way that <see cref="Fill"/> says.</summary>
    public float Amount { get; set; } = 1;

    /// <summary>Drawn in shades of grey, under its tint.</summary>
    public bool Grey { get; set; }

    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Takes the picture's own size.</summary>
    public void FitSize()
    {
        if (Sprite is not { } shown)
            return;
        Width = (int)MathF.Round(shown.Width);
        Height = (int)MathF.Round(shown.Height);
    }

    protected override bool IsVisible => Sprite is not null && Amount > 0 && base.IsVisible;

    protected override void Paint(Painter painter)
    {
        Area? clip = Panel!.ShownClip;
        Matrix4x4 place = Pose.ToWorld;
        if (FlipX || FlipY)
        {
            Vector2 centre = Area.Centre;
            place = Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1, new Vector3(centre, 0)) * place;
        }
        Look look = Grey ? Look.Plain with { Grey = 1 } : Look.Plain;
        if (Fill == Fill.Ring && Amount < 1)
        {
            painter.Clip(clip);
            PaintRing(painter, place, look);
            return;
        }
        if (Fill != Fill.Whole && Amount < 1)
            clip = Filled(clip);
        painter.Clip(clip);
        painter.Sprite(Sprite!, place, Area, ShownColour, look);
    }

    /// <summary>The filled part, in the world.</summary>
    Area Filled(Area? within)
    {
        Area area = Area;
        area = Fill switch
        {
            Fill.FromLeft => area with { Width = area.Width * Amount },
            Fill.FromRight => area with { X = area.Right - area.Width * Amount, Width = area.Width * Amount },
            Fill.FromBottom => area with { Height = area.Height * Amount },
            _ => area with { Y = area.Top - area.Height * Amount, Height = area.Height * Amount },
        };
        Area filled = Area.Between(Pose.PointToWorld(new Vector3(area.X, area.Y, 0)), Pose.PointToWorld(new Vector3(area.Right, area.Top, 0)));
        return within is { } outer ? filled.And(outer) : filled;
    }

    /// <summary>The part that a hand has passed which turns clockwise from the top.</summary>
    void PaintRing(Painter painter, in Matrix4x4 place, in Look look)
    {
        if (Sprite!.Atlas.Sheet is not { } sheet)
            return;
        Span<Vector3> corners = stackalloc Vector3[7];
        Span<Vector2> texels = stackalloc Vector2[7];
        Span<ushort> triangles = stackalloc ushort[15];
        int count = 1;
        float end = Amount * 8; // in eighths of a round
        for (float at = 0; ; at = Math.Min(end, at < 1 ? 1 : at + 2))
        {
            // On the edge of a square from -1 to 1.
            float angle = at * MathF.PI / 4, x = MathF.Sin(angle), y = MathF.Cos(angle), reach = Math.Max(MathF.Abs(x), MathF.Abs(y));
            corners[count++] = new Vector3(x / reach, y / reach, 0);
            if (at >= end)
                break;
        }
        Area area = Area, source = Sprite.Source;
        for (int i = 0; i < count; i++)
        {
            float x = (corners[i].X + 1) / 2, y = (corners[i].Y + 1) / 2;
            corners[i] = new Vector3(area.X + x * area.Width, area.Y + y * area.Height, 0);
            texels[i] = new Vector2(source.X + x * source.Width, source.Y + (1 - y) * source.Height);
        }
        for (int i = 0; i < count - 2; i++)
            (triangles[3 * i], triangles[3 * i + 1], triangles[3 * i + 2]) = (0, (ushort)(i + 1), (ushort)(i + 2));
        painter.Triangles(sheet, place, corners[..count], texels[..count], triangles[..(3 * (count - 2))], ShownColour, look);
    }
}
