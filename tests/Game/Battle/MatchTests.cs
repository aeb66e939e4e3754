using Cairnwake.LocalServices;
using WebMassage;
using static Cairnwake.Game.UIManager;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Matches against other players, from the arena to its result and the records of both sides.</summary>
public sealed class MatchTests() : RequestTest(isVeteran: true)
{
    static PlayManager Battle => PlayManager.Instance;
    static TurnManager Turns => TurnManager.Instance;
    static ArenaUISet Arena => Hub.ArenaUI;
    static UserInfo User => UserInfo.Instance;

    void EnterArena()
    {
        new Layout("<Camera is='TouchCamera'/>").Make().Keep(); // the stage is gone with the title
        Send(new ENTER_ARENA_LOBBY());
        Seconds(1);
    }

    void Begin()
    {
        Press(Hub.AgitUI.btnStart);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
        StepUntil(() => Turns.AllTurnCount == 1);
    }

    void ComeBack(eMAINMENU_STATE lobby)
    {
        StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading && Hub.PrevMenuObject != null);
        Assert.Equal(lobby, Hub.MainMenuState);
    }

    static string Worn() => string.Join(' ', User.m_listAdvInfo.Select(hero => $"{hero.statInfo.GetPower()} {string.Join(',', hero.itemSlot.Select(item => item?.id))}"));

    [Fact]
    public void A_match_is_chosen_fought_and_remembered()
    {
        EnterArena();
        string worn = Worn();
        int score = User.ArenaScore, matches = Arena.listMatchInfo.Count;
        Press(Arena.Object.Find("lists/btnArenaReady")!.Get<BtnArenaReady>()!, 1);
        Assert.Equal(3, Hub.UIArenaReady.listMatchUserInfo.Count);
        Press(Hub.UIArenaReady.uiArenaMatchUserBox[0].Object.Find("btnArenaMatch")!.Get<Picture>()!, 2);
        Assert.Equal((eMAINMENU_STATE.eBATTLE_SETTING, false), (Hub.MainMenuState, Hub.UIArenaReady.Object.Active));
        Begin();
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        bool isWon = Answer["arenaResult"].Int == 1;
        Assert.Equal(isWon, User.ArenaScore > score);
        Assert.Equal(Stored.arenaScore, User.ArenaScore);
        Press(Hub.UICamPanel!.m_Reward.RewardArena.Object.Find("layoutBtn/btnStage")!.Get<BtnReward>()!);
        ComeBack(eMAINMENU_STATE.eARENA);
        Assert.Equal((matches + 1, isWon), (Arena.listMatchInfo.Count, Arena.listMatchInfo[0].IsWon));
        Assert.Equal(worn, Worn());
    }
}
