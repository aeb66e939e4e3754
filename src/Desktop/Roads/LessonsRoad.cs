using System.Numerics;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

public sealed class LessonsRoad : Road
{
    static UIManager Hub => UIManager.Instance;

    public override bool BeginsWithFirstBattle => true;

    protected override async Task Walk()
    {
        await ComeToTitle();
        await SignIn();
        await Until(() => Hub.IsSynopsisActive() || TQSceneManager.Instance.CurrentScene is SceneDungeon, "the prologue, or who knows it the battle", 60);
        if (Hub.IsSynopsisActive())
        {
            await Frames(180);
            await Press(Key.Back);
            await Touch("btnYes");
        }
        await HearStory(skips: true);
        await Until(() => TurnManager.Instance.TurnObjectList.Count > 0, "somebody on the map", 30);
        await Frames(60);
        PlayManager.Instance.EndBattle = true;
        new WebMassage.CLEAR_TUTORIAL(1).Send();
        await FollowGuide(() => UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eTEAM_SETTING), "a team");
        await Frames(120);
        await Picture("the team");
        OptionManager.Instance.Save("AutoMode", true, true);
        await Touch("btnStart");
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town", 30);
        await HearStory(skips: true);
        await FollowGuide(() => UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eEQUIP_ITEM), "gear for a hero");
        await Frames(120);
        await Picture("after");
        await Close();
    }
}
