namespace Cairnwake.Game;

/// <summary>A tab of the friends. It asks the server whom it shows.</summary>
public sealed class TabFriend : UITabBase
{
    public enum eTYPE { eLIST, eRECOMMEND, eACCEPT, eMY_RECOMMEND }

    public eTYPE type;

    protected override void Open()
    {
        FriendUISet page = Object.GetAbove<FriendUISet>()!;
        if (page.tabType != type)
            page.AskFor(type).Send();
    }
}
