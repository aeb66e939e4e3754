namespace Cairnwake.Game;

/// <summary>On an icon of a thing: the page that tells all about it opens when the icon is held. A touch stays free for the screen.</summary>
public sealed class HoldForPage : Component
{
    protected override void Created()
    {
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        UIItemIcon icon = Get<UIItemIcon>()!;
        hold.Allowed = () => icon.itemInfo is not null;
        hold.Opened += icon.OpenPage;
    }
}
