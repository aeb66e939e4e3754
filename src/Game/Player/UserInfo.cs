namespace Cairnwake.Game;

/// <summary>The player's account, as the server last told it.</summary>
public sealed partial class UserInfo : Singleton<UserInfo>
{
    public int Level { get; set; } = 1;

    /// <summary>The records of the week-day dungeons, by dungeon.</summary>
    public Dictionary<int, UserWDInfo> DicWDInfo { get; } = [];

    /// <summary>A <see cref="UserPubInfo.eEMPL_STATE"/> for a hero's index.</summary>
    public int AdvEMPLStatus(int charIndex) => (int)UserPubInfo.eEMPL_STATE.eNONE;

    public bool IsOpenFD() => false;

    /// <summary>The heroes with whom the player went through a descent dungeon.</summary>
    public List<int> GetDDClearAdvCharIds(DescentDungeonInfo dungeonInfo) => [];
}
