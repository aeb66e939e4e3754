namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Indexed]
    public int arenaScore;

    /// <summary>The heroes who do less harm in attacks on this player, by their index.</summary>
    public int arenaWeakCharIndex1, arenaWeakCharIndex2;

    [Unsent]
    public int arenaWin, arenaLose, arenaStreak;
}

sealed class ArenaScripts : Scripts
{
    /// <summary>The season ends with the week.</summary>
    [Script("/arena/enter_lobby.php")]
    void Enter()
    {
        MeetNeighbours();
        int better = Data.Count<Player>("data->>'arenaScore' > $0 and id <> $1", Player.arenaScore, Player.id);
        int others = Data.Count<Player>("data->>'arenaScore' > 0 and id <> $0", Player.id);
        Tell("rankUserInfo", new
        {
            score = Player.arenaScore, win = Player.arenaWin, lose = Player.arenaLose, playCnt = Player.arenaWin + Player.arenaLose, streak = Player.arenaStreak,
            rank = better + 1, maxRank = others + 1, Player.arenaWeakCharIndex1, Player.arenaWeakCharIndex2,
        });
        Tell("arenaInitTime", Player.NextMonday(Now));
    }
}
