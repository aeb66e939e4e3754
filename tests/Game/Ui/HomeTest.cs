using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>Begins in the heroes' base, with the account that has nearly everything.</summary>
public abstract class HomeTest : RequestTest
{
    protected static AgitUISet Home => Hub.AgitUI;

    protected HomeTest() : base(isVeteran: true)
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eAGIT);
        Seconds(2);
    }

    protected void Touch(Component what, float up = 0)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y + up}; up"));
        Seconds(0.2f);
    }

    /// <summary>An impatient player touches twice.</summary>
    protected void Agree()
    {
        Vector3 yes = Dialog!.btnYes.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {yes.X},{yes.Y}; up; down {yes.X},{yes.Y}; up"));
        Seconds(0.3f);
    }
}
