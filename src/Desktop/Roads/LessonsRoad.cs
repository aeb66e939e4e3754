using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.LocalServices;
using static Cairnwake.Game.UserInfo.eTUTORIAL_FLAG;

namespace Cairnwake.Desktop;

/// <summary>
/// Once the first battle is won: goes wherever the guide of the town points, to a hire, a team, the first stage and gear. Then a
/// draw in the store, and the forge, whose lesson comes with a later stage.
/// </summary>
public sealed class LessonsRoad : Road
{
    static UIManager Hub => UIManager.Instance;
    static UserInfo User => UserInfo.Instance;

    public override Beginning Beginning => Beginning.Lessons;

    protected override async Task Walk()
    {
        await ComeToTitle();
        await SignIn();
        await FollowGuide(() => User.IsTutorialClear(eTEAM_SETTING), "a team");
        await Picture("the team");
        OptionManager.Instance.Save("AutoMode", true, true);
        await Touch("btnStart");
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town", 30);
        await HearStory(skips: true);
        await FollowGuide(() => User.IsTutorialClear(eEQUIP_ITEM), "gear for a hero");
        await Picture("a hero with gear");
        if (User.m_listAdvInfo.Count != 4 || User.m_listAdvInfo[0].GetItemSlot(0) is null)
            World.Log.Error("The guide has brought no fourth hero, or no gear");

        await BackToTown();
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE);
        await FollowGuide(() => User.IsTutorialClear(eSTORE_PICK), "a draw in the store");
        await Picture("the store");

        // As if these had been won too.
        foreach (int stage in (int[])[10102, 10103, 10107])
            WorldMapManager.Instance.GetStageInfo(stage)!.grade = 1;
        await Touch("btnReturn");
        await FollowGuide(() => User.IsTutorialClear(eEQUIP_UPGRADE), "the forge");
        await Picture("the forge");
        await Touch("btnReturn");
        await FollowGuide(() => User.IsTutorialClear(eQUEST), "the board with quests");
        await Picture("the board with quests");
        await Close();
    }
}
