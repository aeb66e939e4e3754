using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The player's friends.</summary>
[Screen("ui_friend")]
[Menu(eFRIEND, "CODE_366", BackTo = eLOBBY)]
public sealed class FriendUISet : UnbuiltScreen, IMenu
{
    public TabFriend.eTYPE tabType { get; private set; }

    /// <summary>Who is on the tab.</summary>
    public List<TQFriendInfo> listFriendInfo { get; } = [];

    public void Init() => tabType = TabFriend.eTYPE.eLIST;

    public void Load(TabFriend.eTYPE tabType, Json json)
    {
        this.tabType = tabType;
        listFriendInfo.Clear();
        listFriendInfo.Append(json[tabType switch
        {
            TabFriend.eTYPE.eLIST => "friendInfo",
            TabFriend.eTYPE.eRECOMMEND => "friendRecommendInfo",
            TabFriend.eTYPE.eACCEPT => "friendAcceptInfo",
            _ => "",
        }]);
    }

    public void StartAni() { }

    public void LoadList(bool IsResetPosition) { }

    /// <summary>Takes over what an answer tells of some that are shown.</summary>
    public void UpdateFriendBox(Json json)
    {
        foreach (Json entry in json)
            listFriendInfo.Find(friend => friend.id == entry["id"].Int)?.Parse(entry);
    }

    /// <summary>Drops the one whom an answer names.</summary>
    public void RemoveFriendBox(Json json)
    {
        if (json.Has("deleteFriendInfo") && listFriendInfo.Find(friend => friend.id == json["deleteFriendInfo"]["id"].Int) is { } gone)
            listFriendInfo.Remove(gone);
    }

    public void RemoveFriendBox(TQFriendInfo friendInfo) => listFriendInfo.RemoveAll(friend => friend.friendUserId == friendInfo.friendUserId);

    /// <summary>Whether there is a friend to whom a point can be sent, or one whose point waits.</summary>
    public void RefreshPointSendBtn() { }

    public void RefreshPointReceiveBtn() { }

    public void Open(Visit visit)
    {
        if (visit.Json is not { } json)
            return;
        Init();
        Load(TabFriend.eTYPE.eLIST, json);
        StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;
}
