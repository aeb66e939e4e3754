namespace Cairnwake.Game;

/// <summary>A tab of the friends.</summary>
public sealed class TabFriend : Component
{
    public enum eTYPE { eLIST, eRECOMMEND, eACCEPT, eMY_RECOMMEND }
}
