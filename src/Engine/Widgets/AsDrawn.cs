namespace Cairnwake.Engine;

/// <summary>Gives a picture the size and the origin with which it was drawn, so that a house stands on its foot.</summary>
public sealed class AsDrawn : Component
{
    protected override void Created() => Fit();

    /// <summary>Once more, for a picture that was changed.</summary>
    public void Fit()
    {
        Picture? picture = Get<Picture>();
        if (picture == null || picture.Sprite is not { } sprite)
            return;
        picture.FitSize();
        picture.Pivot = new Vector2(sprite.Origin.X / sprite.Width, 1 - sprite.Origin.Y / sprite.Height);
    }
}
