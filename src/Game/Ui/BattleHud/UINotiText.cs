/*
 * Shows one notice in a box as wide as its text, and switches its object off at the end without
 * destroying it.
 */
namespace Cairnwake.Game;

/// <summary>A short notice over the battle. It rises from below, stays for two seconds, and goes.</summary>
public sealed class UINotiText : Component
{
    const float Fade = 0.3f, Stay = 2, Below = -250, Height = -200, Above = -150;

    [FromLayout] public Picture bg;
    [FromLayout] public Label labelText;
    Routine? handleActiveOff_id;

    public void Load(string text)
    {
        handleActiveOff_id?.Stop();
        bg.Pose.StopMoves();
        labelText.Text = text;
        // Only after the text is set: a label 300 wide gives a box of 400.
        bg.Width = labelText.Width + 100;
        bg.Alpha = 0;
        bg.Pose.Position = new Vector3(0, Below, 0);
        handleActiveOff_id = Run(ComeAndGo());
    }

    Steps ComeAndGo()
    {
        bg.FadeTo(1, Fade);
        bg.Pose.MoveYTo(Height, Fade, Curve.SineInOut);
        // Counts from the start of the fade, so the notice is fully seen for 1.7 seconds. The 0.4
        // below outlasts the fade of 0.3.
        yield return Wait.Game(Stay);
        bg.FadeTo(0, Fade);
        bg.Pose.MoveYTo(Above, Fade, Curve.SineInOut);
        yield return Wait.Game(0.4f);
        Object.Active = false;
    }

    [Sample]
    void Sample()
    {
        Load("Win stage 5 of the Whispering Wood to let your heroes fight by themselves.");
        handleActiveOff_id?.Stop();
    }
}
