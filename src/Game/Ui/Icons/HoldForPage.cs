namespace Cairnwake.Game;

/// <summary>
/// On an icon of a thing or on the face of a foe: the page that tells all about it opens when it is held, and when it is
/// clicked too. A button that has an icon keeps the click for itself.
/// </summary>
public sealed class HoldForPage : Component
{
    UICharFace? face;
    UIItemIcon? icon;

    bool HasPage => face != null ? face.charInfo is not null : icon!.itemInfo is not null;

    protected override void Created()
    {
        face = Get<UICharFace>();
        if (face == null)
            icon = Object.AllBelow<UIItemIcon>(alsoHidden: true)[0];
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        hold.Allowed = () => HasPage;
        hold.Opened += Open;
    }

    protected override void Clicked()
    {
        bool isButton = icon != null && icon.Object != Object;
        if (isButton || !HasPage)
            return;
        SoundManager.PlayUi("se_button");
        Open();
    }

    void Open()
    {
        if (face != null)
            UIManager.Instance.LoadDicMonstet(face.charInfo);
        else
            icon!.OpenPage();
    }
}
