namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    public int arenaScore;

    /// <summary>The heroes who do less harm in attacks on this player, by their index.</summary>
    public int arenaWeakCharIndex1, arenaWeakCharIndex2;
}
