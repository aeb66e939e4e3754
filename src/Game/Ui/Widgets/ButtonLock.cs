namespace Cairnwake.Game;

public static class ButtonLock
{
    // Both are read on the button's face without an outline.
    static readonly Colour Ink = Colour.Bytes(43, 20, 32), FaintInk = Colour.Bytes(52, 38, 48);

    /// <summary>Grey and deaf, or as it was.</summary>
    public static void SetLock(this Component button, Picture bg, Label label, bool isLocked)
    {
        button.Get<TouchBox>()!.On = !isLocked;
        bg.Image = isLocked ? "Btn_Grey_h64" : "Btn_Orange_h65";
        label.Colour = isLocked ? FaintInk : Ink;
    }
}
