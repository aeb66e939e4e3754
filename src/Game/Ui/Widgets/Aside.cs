namespace Cairnwake.Game;

/// <summary>Tells when a small popup has to close: something was touched that neither opened it nor lies in it, or nothing was.</summary>
readonly struct Aside(SceneObject popup)
{
    readonly SceneObject? opener = World.Current.Touches.Focus;

    public bool IsTouched => World.Current.Touches.Focus is var touched && touched != opener && !(touched != null && touched.IsBelow(popup));
}
