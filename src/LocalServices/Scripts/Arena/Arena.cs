namespace Cairnwake.LocalServices;

public sealed partial class Player
{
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
        List<Player> ranked = [.. Everybody().Where(player => player.arenaScore > 0 || player == Player).OrderByDescending(player => player.arenaScore)];
        Tell("rankUserInfo", new
        {
            score = Player.arenaScore, win = Player.arenaWin, lose = Player.arenaLose, playCnt = Player.arenaWin + Player.arenaLose, streak = Player.arenaStreak,
            rank = ranked.IndexOf(Player) + 1, maxRank = ranked.Count, Player.arenaWeakCharIndex1, Player.arenaWeakCharIndex2,
        });
        Tell("arenaInitTime", Player.NextMonday(Now));
    }
}
