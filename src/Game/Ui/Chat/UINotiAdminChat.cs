namespace Cairnwake.Game;

/// <summary>Something that everybody should know comes up over the screen, stays for a moment and goes on upwards.</summary>
[Screen("ui_noti_adminchat", ScreenPlace.Front)]
public sealed class UINotiAdminChat : Component
{
    const float Below = -250, Rest = -200, Above = -150, MoveTime = 0.3f, Stay = 3;

    /// <summary>Beside the text, on both sides together.</summary>
    const int Margin = 150;

    [FromLayout] public Picture bg;
    [FromLayout] public Label labelText;
    Routine? ActiveHandle;

    public void Load(string text)
    {
        ActiveHandle?.Stop();
        bg.Pose.StopMoves();
        bg.Pose.Position = new Vector3(0, Below, 0);
        bg.Alpha = 0;
        labelText.Text = text;
        bg.Width = labelText.Width + Margin;
        ActiveHandle = Run(Show());
    }

    /// <summary>It goes also while a battle rests: its menu lies below.</summary>
    Steps Show()
    {
        Move(Rest, 1);
        yield return Wait.Real(MoveTime + Stay);
        Move(Above, 0);
        yield return Wait.Real(MoveTime + 0.1f);
        Object.Active = false;
    }

    void Move(float y, float alpha)
    {
        bg.FadeTo(alpha, MoveTime);
        bg.Pose.MoveYTo(y, MoveTime, Curve.SineInOut);
    }

    [Sample]
    void Sample() => Load("Maren would like to be your friend.");
}
