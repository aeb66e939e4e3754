namespace Cairnwake.Game;

/// <summary>Lets a popup pop open each time it is shown, also while the game stands still.</summary>
public sealed class UIScaleAnimation : Component
{
    public enum eANI_TYPE { eSLIDE_DOWN, eSLIDE_RIGHT }

    public const float ANI_TIME = 0.35f;
    const float Small = 0.7f;

    public Curve ease = Curve.BackOut;

    public bool IsAniEnd { get; private set; }

    protected override void Enabled()
    {
        IsAniEnd = false;
        Pose.StopMoves();
        Pose.Scale = new Vector3(Small, Small, 1);
        Run(Open());
    }

    Steps Open()
    {
        Pose.ScaleTo(1, ANI_TIME, ease).OnRealTime();
        if (World.Clock.Speed > 0)
            yield return Wait.Real(ANI_TIME);
        IsAniEnd = true;
    }
}
