namespace Cairnwake.Game;

/// <summary>The player's record of a hero in the tavern.</summary>
public sealed partial class UserPubInfo
{
    public enum eEMPL_STATE { eNONE, eEMPL_ABLE, eEMPL }
}
