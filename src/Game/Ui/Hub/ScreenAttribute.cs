namespace Cairnwake.Game;

/// <summary>Where a new screen goes.</summary>
public enum ScreenPlace
{
    /// <summary>As its layout says.</summary>
    Own,

    /// <summary>In the middle, on the plane of the interface.</summary>
    Front,

    /// <summary>Below the town's interface, and hidden with it.</summary>
    Town,

    /// <summary>On the panel dialog.</summary>
    Dialog,

    /// <summary>There too, and it pops open.</summary>
    PoppingDialog,
}

/// <summary>Makes a component a screen: names the layout from which the hub makes it when it is first asked for.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScreenAttribute(string layout, ScreenPlace place = ScreenPlace.Own) : Attribute
{
    public string Layout => layout;
    public ScreenPlace Place => place;
    public string Bundle { get; init; } = "MainMenu";

    /// <summary>It lies over the menus, and the back key closes it.</summary>
    public bool IsWindow { get; init; }
}
