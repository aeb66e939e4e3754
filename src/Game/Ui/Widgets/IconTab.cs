namespace Cairnwake.Game;

/// <summary>A tab with a sign in place of a word, for a kind of what is listed below it.</summary>
public abstract class IconTab : Component
{
    [FromLayout] public Picture icon;

    public bool select { get; private set; }

    public void Select(bool select)
    {
        this.select = select;
        Get<Picture>()!.Image = select ? "tab-on" : "tab-off";
        icon.Colour = select ? Colour.White : ColorPalette.UITabOffColor;
        Object.GetOrAdd<TouchBox>().On = !select; // the chosen one can't be chosen again
    }
}
