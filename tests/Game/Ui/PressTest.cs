namespace Cairnwake.Tests;

/// <summary>A player in the town who touches what the screens offer, with the server behind them.</summary>
public abstract class PressTest : RequestTest
{
    protected PressTest(bool isVeteran = false) : base(isVeteran) => new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title

    protected static UserInfo User => UserInfo.Instance;

    /// <summary>What the popup of rewards shows, as "1;500 2;10", or nothing when it is closed.</summary>
    protected static string Rewards => Hub.IsRewardPopupActive() ? string.Join(' ', Hub.UIRewardPopup.listReward.Select(reward => $"{reward.itemId};{reward.cnt}")) : "";

    /// <summary>The town greets nobody whose touches it can't take.</summary>
    protected static void LetGreet() => new SceneObject("interface camera").Add<Camera>().Object.Add<DungeonUICamera>();
}
