/*
 * Strings the visits together in a fixed order, from the town through chat, guild, friends and
 * arena to the rankings, and then closes the program. Each visit steps back at its end, so that
 * the next one finds its button in the town. Friends and Arena both leave their fight to Match and
 * tell it which page it has to come back to. A wait that runs out throws, and all later visits are
 * left out.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>
/// Among other players: talks to them, founds a guild, asks somebody to be a friend, looks at a profile, fights a friend and then in the arena,
/// and looks at the rankings.
/// </summary>
public sealed partial class PeopleRoad : FightingRoad
{
    /// <summary>
    /// The proportions are 1.33, 2.22 and 1.78. The window keeps the last size after each round of
    /// pictures, so the road goes on in 1280 x 720.
    /// </summary>
    static readonly (int Width, int Height)[] Sizes = [(1024, 768), (1600, 720), (1280, 720)];

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        await Talk();
        await Guild();
        await Friends();
        await Arena();
        await Touch("btnRanking");
        await Until(() => Hub.IsUserRankingActive() && IsQuiet, "the rankings");
        await PictureInAllSizes("rankings");
        await StepBack();
        await Close();
    }

    /// <summary>
    /// Asks the first of those recommended, then fights the first in the list of friends. One
    /// wrapper holds the rows of both tabs, so Rows[0] is read anew after each change of tab, and
    /// either list needs at least one row.
    /// </summary>
    async Task Friends()
    {
        await Enter("btnFriend", eFRIEND);
        await PictureInAllSizes("friends");
        await Touch("tabs/tabRecommend");
        await Until(() => Hub.FriendUI.tabType == TabFriend.eTYPE.eRECOMMEND, "somebody to ask");
        await Frames(60);
        await Picture("somebody to ask");
        await Touch(Hub.FriendUI.wrapper.Rows[0].Get<UIFriendBox>()!.btnRecommend);
        await Until(() => CanTouch("btnYes"), "the answer");
        await Touch("btnYes");
        await Touch("tabs/tabList");
        await Until(() => Hub.FriendUI.tabType == TabFriend.eTYPE.eLIST, "the friends again");
        await Touch(Hub.FriendUI.wrapper.Rows[0].Get<UIFriendBox>()!.btnUserInfo);
        await Until(() => Hub.MainMenuState == eVIEW_USER_INFO && IsQuiet, "the profile");
        await PictureInAllSizes("a profile");
        await Touch("btnFight");
        await Match("a friend", eFRIEND);
        await BackToTown();
    }

    async Task Arena()
    {
        await Pass("btnArena");
        await Until(() => Hub.MainMenuState == eARENA && IsQuiet, "the arena");
        await PictureInAllSizes("the arena");
        await Touch("btnArenaReady");
        await Until(() => Hub.UIArenaReady.Object.Active && IsQuiet, "the opponents");
        await PictureInAllSizes("opponents");
        // Looked up below the first opponent's box, so that a button of the same name in another
        // box can't be hit. The Picture only leads to the object, whose TouchBox is what gets
        // touched.
        await Touch(Hub.UIArenaReady.uiArenaMatchUserBox[0].Object.Find("btnArenaMatch")!.Get<Picture>()!);
        await Match("the arena", eARENA);
        await Touch("btnStatistics");
        await Until(() => Hub.IsBattleStatisticsActive(), "who did how much");
        await Frames(40);
        await Picture("the arena, statistics");
        await StepBack();
        await Touch("tabs/tabTotal");
        await Frames(60);
        await Picture("the arena, ranking");
        await BackToTown();
    }

    /// <summary>From the choice of the team through a match, whoever wins it, and back.</summary>
    async Task Match(string with, UIManager.eMAINMENU_STATE lobby)
    {
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING && IsQuiet, "the team");
        await Frames(60);
        await Picture($"{with}, the team");
        await Touch("btnStart");
        await Until(() => Hub.IsPVPMatchStartUIActive(), "the opponent", 60);
        await Frames(80);
        await Picture($"{with}, the opponent");
        // The panel may not be there yet. Then the whole chain gives null, which isn't true, and
        // the wait goes on instead of throwing.
        await Until(() => Hub.UICamPanel.Alive()?.BattleStartUI.BattleRound.Object.ActiveInScene == true, "the opening", 60);
        await Frames(70);
        await Picture($"{with}, the opening");
        await Until(() => TurnManager.Instance.AllTurnCount == 1 && Hub.IsOpen<UI_Battle_PVPStatusBar>(), "the first turn", 60);
        await Frames(90);
        await Picture($"{with}, the first turn");
        // The lobby also tells which fight this is, so the chat is tried only against the friend.
        if (lobby == eFRIEND)
            await TalkInBattle();
        Battle.AutoMode = true;
        // The whole rest of the battle passes within this one wait, hence 900 seconds instead of
        // the usual 30.
        await Until(() => IsWon, "the end of the match", 900);
        await Frames(60);
        await Picture($"{with}, the result");
        await Touch("btnStage");
        // The scene, the page, the answers and the loading screen are asked together, because the
        // callers go on touching things on the lobby's page at once.
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && Hub.MainMenuState == lobby && IsQuiet && !Hub.IsLoadingActive(), "the way back", 60);
        await Frames(120);
        await Picture($"{with}, again");
    }

    /// <summary>
    /// Lets the page settle for 90 frames, then takes one picture for each of Sizes, such as
    /// "friends 1024x768". Resize returns once the screen has the new size, and 20 more frames let
    /// the page follow.
    /// </summary>
    async Task PictureInAllSizes(string name)
    {
        await Frames(90);
        foreach ((int width, int height) in Sizes)
        {
            await Resize(width, height);
            await Frames(20);
            await Picture($"{name} {width}x{height}");
        }
    }
}
