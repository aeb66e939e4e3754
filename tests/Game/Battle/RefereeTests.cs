using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Primitives;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Matches on a server that believes nobody who says that he has won.</summary>
public sealed class RefereeTests : RequestTest
{
    const string Victory = "/arena/win_match.php", Defeat = "/arena/lose_match.php";

    public RefereeTests() : base(isVeteran: true) => Host.Game.HasReferee = true;

    /// <summary>However quickly it is shown, and whatever the player touches meanwhile. This game tells of each match that it was won.</summary>
    [Fact]
    public void The_server_knows_how_a_match_has_ended()
    {
        var listen = Host.Around!;
        Host.Around = (context, serve) => listen(context, inner =>
        {
            if (inner.Request.Path == Defeat)
                (inner.Request.Path, inner.Request.Form) = (Victory, new FormCollection(new(inner.Request.Form.ToDictionary()) { ["totalTurnCount"] = new StringValues("5") }));
            return serve(inner);
        });
        Send(new ENTER_ARENA_LOBBY());
        HashSet<bool> ends = [];
        for (int match = 0; match < 8 || ends.Count < 2; match++)
        {
            Enter(match);
            StepUntil(() =>
            {
                if (match % 2 == 0 && World.Clock.FrameNumber % 50 == 0)
                    Finger($"down {match * 40 - 200},{match * 20 - 100}; up");
                return Forms.Exists(form => form.StartsWith("/arena/"));
            }, 1 / (30f + match * 15));
            bool isWon = Forms.Exists(form => form.StartsWith(Victory));
            ends.Add(isWon);
            StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
            Assert.Equal((match, isWon ? 1 : 0), (match, Answer["arenaResult"].Int));
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
            StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading);
        }
    }

    /// <summary>The player can't help it. The match after it is judged again, though he has not even fought it.</summary>
    [Fact]
    public void Where_the_server_cannot_fight_it_believes()
    {
        Send(new ENTER_ARENA_LOBBY());
        Enter(11, level: 1);
        Change(player => player.battle!.evidence = "{}");
        World.Log.Expect("The referee can't fight a match");
        Assert.Equal(1, Win());
        Enter(11, level: 1);
        Assert.Equal(0, Win());

        int Win()
        {
            Seconds(8);
            return Ask($"{Victory} totalTurnCount=5")["arenaResult"].Int;
        }
    }

    /// <summary>Against another neighbour each time, who is about as strong.</summary>
    void Enter(int match, int level = 0)
    {
        Begin(player =>
        {
            Player neighbour = Host.Data.All<Player>().Where(other => other != player).ElementAt(12 + match);
            player.advInfo.ForEach(hero => hero.lvl = level > 0 ? level : neighbour.lvl * 2 / 3);
            (player.arenaKey, player.duelists) = (UserInfo.ARENA_KEY_MAX_COUNT, [neighbour.id]);
        });
        Send(new ARENA_MATCH(UserInfo.Instance.GetTeamList(TeamInfo.eTYPE.eMEMBER_5)[0], new ArenaGoal(Stored.duelists[0])));
        Forms.Clear();
    }
}
