using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.LocalServices;
using static Cairnwake.Game.UserInfo.eTUTORIAL_FLAG;

namespace Cairnwake.Desktop;

/// <summary>
/// Once the first battle is won: goes wherever the guide of the town points, to a hire, a team, the first stage and gear, and to
/// a draw in the store; then to all that later stages open.
/// </summary>
public sealed class LessonsRoad : Road
{
    static readonly (int Stage, UserInfo.eTUTORIAL_FLAG Lesson, string Where)[] Later =
    [
        (10103, eEQUIP_UPGRADE, "the forge"),
        (OpeningStage.Quests, eQUEST, "the board with quests"),
        (OpeningStage.WeekDungeons, eENTER_WD, "the dungeons of the week"),
        (OpeningStage.SpecialStore, eSPECIAL_STORE, "the caravan"),
        (OpeningStage.Tower, eENTER_HT, "the tower"),
        (OpeningStage.Descents, eENTER_DD, "the way down"),
        (OpeningStage.Errands, eSUPPORT, "the errands"),
    ];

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
        await Enter("btnShop", UIManager.eMAINMENU_STATE.eSTORE);
        await FollowGuide(() => User.IsTutorialClear(eSTORE_PICK), "a draw in the store");
        await Picture("the store");

        foreach ((int stage, UserInfo.eTUTORIAL_FLAG lesson, string where) in Later)
        {
            WorldMapManager.Instance.GetStageInfo(stage)!.grade = 1; // as if it had been won
            while (!Hub.IsMainTutorialActive())
            {
                await Touch("btnReturn");
                await Frames(60);
            }
            await FollowGuide(() => User.IsTutorialClear(lesson), where);
            await Picture(where);
        }

        await BackToTown();
        await WalkTo("btnGuild");
        await Touch("btnGuild"); // the only lesson that waits behind a door
        await FollowGuide(() => User.IsTutorialClear(eENTER_GUILD), "the guilds");
        await Picture("the guilds");
        await Close();
    }
}
