namespace Cairnwake.Game;

/// <summary>How the number of a hero's character is put together: 100000, the rebirths times 10000, and the hero's index.</summary>
public static class HeroId
{
    public static int Of(int heroIndex, int rebirths = 0) => 100000 + 10000 * rebirths + heroIndex;

    public static int IndexOf(int charId) => charId % 100;

    public static int RebirthsOf(int charId) => charId / 10000 % 10;

    /// <summary>The item that reminds of a hero.</summary>
    public static int KeepsakeOf(int heroIndex) => 502000 + heroIndex;
}
