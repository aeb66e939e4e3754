namespace Cairnwake.Game;

/// <summary>
/// On an icon of a thing, or on a button that has one: the page that tells all about the thing opens when it is held. A
/// touch stays free for the screen.
/// </summary>
public sealed class HoldForPage : Component
{
    protected override void Created()
    {
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        UIItemIcon icon = Object.AllBelow<UIItemIcon>(alsoHidden: true)[0];
        hold.Allowed = () => icon.itemInfo is not null;
        hold.Opened += icon.OpenPage;
    }
}
