/*
 * Rolls the credits upwards once per showing and then closes itself. Open hides the screen it came
 * from and shows this one, and Enabled puts the text below the edge and starts the roll. Leave,
 * reached from the roll's end or from Close, brings that screen back, but only the finished roll
 * gets as far as the easter egg.
 */
namespace Cairnwake.Game;

/// <summary>Who and what the game owes its life to, rolling by once. Who stays to the end is rewarded.</summary>
[Screen("ui_credit", ScreenPlace.Front, IsWindow = true)]
public sealed class UICredit : Component
{
    const float RollTime = 30, ScreenEdge = 360, Beyond = 20;

    [FromLayout] public Label labelCredit;
    [FromLayout] public SceneObject layoutCredit;

    Routine? c;
    Component? opener;

    /// <summary>In place of a screen, which comes back afterwards.</summary>
    public void Open(Component from)
    {
        opener = from;
        from.Object.Active = false;
        Object.Active = true;
    }

    internal void Leave()
    {
        Object.Active = false;
        if (opener.Alive() is { } from)
            from.Object.Active = true;
        opener = null;
    }

    protected override void Enabled()
    {
        // A roll left over from an earlier showing would reach its end too soon and close this
        // one.
        c?.Stop();
        layoutCredit.Pose.StopMoves();
        layoutCredit.Pose.Position = new Vector3(0, -ScreenEdge, 0);
        c = Run(Roll_C());
    }

    Steps Roll_C()
    {
        // The time is fixed, so a longer text rolls faster: a label 1000 high goes from -360 to
        // 1380, which is 58 a second.
        layoutCredit.Pose.MoveYTo(labelCredit.Height + ScreenEdge + Beyond, RollTime, Curve.Linear);
        yield return Wait.Game(RollTime);
        if (!UserInfo.Instance.IsEasterEggClear(UserInfo.eEASTER_EGG_FLAG.eCREDIT_SEE_END))
            UIManager.Instance.FindEasterEgg(UserInfo.eEASTER_EGG_FLAG.eCREDIT_SEE_END);
        Leave();
    }

    void Close()
    {
        SoundManager.PlayUi("se_button_cancel");
        Leave();
    }

    [Sample]
    void Sample()
    {
        layoutCredit.Pose.StopMoves();
        layoutCredit.Pose.Y = ScreenEdge;
    }
}
