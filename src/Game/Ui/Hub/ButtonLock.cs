/*
 * Switches a button's touch box, picture and label colour together, so that its look matches
 * whether it reacts; the component needs a TouchBox.
 */
namespace Cairnwake.Game;

public static class ButtonLock
{
    /// <summary>Grey and deaf, or as it was.</summary>
    public static void SetLock(this Component button, Picture bg, Label label, bool isLocked)
    {
        button.Get<TouchBox>()!.On = !isLocked;
        bg.Image = isLocked ? "Btn_Grey_h64" : "Btn_Orange_h65";
        label.Colour = isLocked ? ColorPalette.UITabTextOffColor : ColorPalette.UIBaseColor;
        label.Outline = ColorPalette.UIBaseColor2;
        label.OutlineWidth = 2;
    }
}
