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
        painter.Clip(Panel!.ShownClip);
        painter.Sprite(Sprite!, Pose.ToWorld, Area, ShownColour, Grey ? Look.Plain with { Grey = 1 } : Look.Plain);
    }
}
