namespace Cairnwake.Game;

/// <summary>Short notes at the top of the screen that something is ready for the player. They wait until they are asked for.</summary>
public sealed partial class TQNotificationManager : MonoSingleton<TQNotificationManager>
{
    public void AddGuide(GuideAchieveInfo guideAchieveInfo) { }

    public void AddEMPL(UserPubInfo userPubInfo) { }

    public void Show() { }
}
