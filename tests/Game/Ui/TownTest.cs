namespace Cairnwake.Tests;

/// <summary>A test in the town's lobby, with nothing left to learn and no stage won. Screens that are still to be built count as there.</summary>
public abstract class TownTest : ScreenTest
{
    protected TownTest()
    {
        new SceneObject("interface camera").Add<Camera>().Object.Add<DungeonUICamera>();
        UserInfo.Instance.TutorialFlag = -1;
        UserInfo.Instance.specialShopDate = DateTime.MaxValue; // or the special store would ask for new goods, and nobody answers here
        UserInfo.Instance.LastLoginDate = TimeManager.Instance.GetServerTime();
        WorldMapManager.Instance.Parse("Map");
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
        Frames(20, 0.1f);
        Assert.True(Hub.IsMainUIActive() && Hub.MainBackUI.Object.Active);
    }

    /// <summary>The system's dialog, or none.</summary>
    protected static UIDialog? Dialog => DialogManager.Instance.dialObj.Alive();

    protected static void Win(params ReadOnlySpan<int> stages)
    {
        foreach (int stage in stages)
            WorldMapManager.Instance.GetStageInfo(stage)!.grade = 1;
    }

    protected static void Unlearn(params ReadOnlySpan<UserInfo.eTUTORIAL_FLAG> lessons)
    {
        foreach (UserInfo.eTUTORIAL_FLAG lesson in lessons)
            UserInfo.Instance.TutorialFlag &= ~(1 << (int)lesson - 1);
    }
}
