namespace Cairnwake.Game;

/// <summary>
/// On an icon of a thing, on a button that has one, or on the face of a foe: the page that tells all about it opens when it
/// is held. A touch stays free for the screen.
/// </summary>
public sealed class HoldForPage : Component
{
    protected override void Created()
    {
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        UICharFace? face = Get<UICharFace>();
        if (face != null)
        {
            hold.Allowed = () => face.charInfo is not null;
            hold.Opened += () => UIManager.Instance.LoadDicMonstet(face.charInfo);
            return;
        }
        UIItemIcon icon = Object.AllBelow<UIItemIcon>(alsoHidden: true)[0];
        hold.Allowed = () => icon.itemInfo is not null;
        hold.Opened += icon.OpenPage;
    }
}
