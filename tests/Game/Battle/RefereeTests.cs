using Cairnwake.LocalServices;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Matches on a server that believes nobody who says that he has won.</summary>
public sealed class RefereeTests : RequestTest
{
    const string Victory = "/arena/win_match.php", Defeat = "/arena/lose_match.php";

    public RefereeTests() : base(isVeteran: true) => Host.Game.HasReferee = true;

    /// <summary>However quickly it is shown, and whatever the player touches meanwhile. Who says otherwise has lost all the same.</summary>
    [Fact]
    public void The_server_knows_how_a_match_ends()
    {
        Send(new ENTER_ARENA_LOBBY());
        HashSet<string> ends = [];
        for (int match = 0; Enter(match) is var end && (end == Victory || match < 8); match++)
        {
            ends.Add(end);
            StepUntil(() =>
            {
                if (match % 2 == 0 && World.Clock.FrameNumber % 50 == 0)
                    Finger($"down {match * 40 - 200},{match * 20 - 100}; up");
                return Forms.Exists(form => form.StartsWith("/arena/"));
            }, 1 / (30f + match * 15));
            Assert.StartsWith(end, Forms.First(form => form.StartsWith("/arena/")));
            StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
            StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading);
        }
        Assert.Equal([Defeat, Victory], ends.Order());
        Seconds(8);
        Assert.Equal(0, Ask($"{Victory} totalTurnCount=5")["arenaResult"].Int);
    }

    /// <summary>Against another neighbour each time, who is about as strong. Gives the end that the game should tell.</summary>
    string Enter(int match)
    {
        Begin(player =>
        {
            Player neighbour = Host.Data.All<Player>().Where(other => other != player).ElementAt(12 + match);
            player.advInfo.ForEach(hero => hero.lvl = neighbour.lvl * 2 / 3);
            (player.arenaKey, player.duelists) = (UserInfo.ARENA_KEY_MAX_COUNT, [neighbour.id]);
        });
        Send(new ARENA_MATCH(UserInfo.Instance.GetTeamList(TeamInfo.eTYPE.eMEMBER_5)[0], new ArenaGoal(Stored.duelists[0])));
        Forms.Clear();
        return Stored.battle!.isLost ? Defeat : Victory;
    }
}
