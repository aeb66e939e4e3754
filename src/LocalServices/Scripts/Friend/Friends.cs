namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>How many friends were made.</summary>
    public int friendAddCount;
}
