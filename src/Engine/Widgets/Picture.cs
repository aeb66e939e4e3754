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

    /// <summary>Drawn in shades of ash, under its tint.</summary>
    public bool Grey { get; set; }

    /// <summary>Repeats what lies between the borders instead of stretching it.</summary>
    public bool Tiled { get; set; }

    /// <summary>The radius of the corners, which are cut off; half the size gives a disc.</summary>
    public float Rounding { get; set; }

    /// <summary>Flipping leaves a straight fill as it is; a ring then goes round the other way.</summary>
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

    // Plain grey looks dead beside all the warm colours.
    static readonly Look Ash = Look.Plain with { Grey = 1, Added = Colour.Bytes(38, 22, 28, 0) };

    protected override bool IsVisible => Sprite is not null && Amount > 0 && base.IsVisible;

    protected override void Paint(Painter painter)
    {
        Area area = Area;
        Look look = Grey ? Ash : Look.Plain;
        Matrix4x4 toWorld = Pose.ToWorld;
        if (FlipX || FlipY)
            toWorld = Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1, new Vector3(area.Centre, 0)) * toWorld;
        if (Fill == Fill.Ring && Amount < 1)
            painter.Ring(Sprite!, toWorld, area, Amount, ShownColour, look);
        else if (Rounding > 0)
            painter.Rounded(Sprite!, toWorld, area, Rounding, ShownColour, look);
        else
            painter.Sprite(Sprite!, toWorld, area, ShownColour, look, Filled(area), Tiled);
    }

    /// <summary>The part that a straight fill leaves to be seen, or none for all of it.</summary>
    Area? Filled(in Area area)
    {
        if (Amount >= 1 || Fill is Fill.Whole or Fill.Ring)
            return null;
        float width = area.Width * Amount, height = area.Height * Amount;
        return Fill switch
        {
            Fill.FromLeft or Fill.FromRight => area with { X = Fill == Fill.FromRight != FlipX ? area.Right - width : area.X, Width = width },
            _ => area with { Y = Fill == Fill.FromTop != FlipY ? area.Top - height : area.Y, Height = height },
        };
    }
}
