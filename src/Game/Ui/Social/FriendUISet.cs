using static Cairnwake.Game.TabFriend;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The player's friends, those who want to be one, and those who might: the proposed ones, or whom a search has found.</summary>
[Screen("ui_friend")]
[Menu(eFRIEND, "CODE_366", BackTo = eLOBBY)]
public sealed class FriendUISet : AccountView, IMenu
{
    const int Space = 5;

    [FromLayout] TabGroup tabs;
    [FromLayout] public SceneObject layoutList, layoutRecommend, layoutAccpet;
    [FromLayout] public Picture iconFriendCountTitle, iconRequest;
    [FromLayout] public Label labelFriendCountTitle, labelFriendCount, labelEmptyList;
    [FromLayout] public TextField inputSearchName;
    [FromLayout] public BtnFriend btnSendAll, btnReceiveAll;
    [FromLayout] public RowList wrapper;

    public eTYPE tabType { get; private set; }

    /// <summary>Who is on the tab, in the order of the rows.</summary>
    public List<TQFriendInfo> listFriendInfo => UserInfo.Instance.listFriendInfo;

    static DateTime Now => TimeManager.Instance.GetServerTime();

    protected override void Created() => wrapper.Fill = OnItemRefresh;

    protected override void Started() => UtilFunc.CenterText(Space, iconFriendCountTitle, labelFriendCountTitle);

    protected override void Enabled()
    {
        base.Enabled();
        Run(CountDown());
    }

    /// <summary>Changes to a tab, with those whom the server has for it.</summary>
    public PacketBase AskFor(eTYPE tab) => new WebMassage.FRIEND(tab, IsInit: false).Then(this, _ => Load(tab));

    public void Load(eTYPE tabType)
    {
        this.tabType = tabType;
        tabs.Choose<TabFriend>(tab => tab.type == tabType);
        (layoutList.Active, layoutRecommend.Active, layoutAccpet.Active) = (tabType == eTYPE.eLIST, tabType == eTYPE.eRECOMMEND, tabType == eTYPE.eACCEPT);
        SortList();
        LoadList(true);
    }

    /// <summary>Among friends those whose point waits stand first, and then those who can get one. Then it counts who was here last.</summary>
    public void SortList()
    {
        DateTime now = Now;
        TQFriendInfo[] sorted = [.. listFriendInfo
            .OrderBy(friend => tabType == eTYPE.eLIST && friend.isReceivePoint)
            .ThenBy(friend => tabType == eTYPE.eLIST && friend.nextSendPointDate > now)
            .ThenByDescending(friend => friend.lastLoginDate)];
        listFriendInfo.Clear();
        listFriendInfo.AddRange(sorted);
    }

    /// <summary>What the town's button was lit for has been seen now.</summary>
    public void LoadList(bool IsResetPosition)
    {
        wrapper.Resize(listFriendInfo.Count, IsResetPosition);
        labelEmptyList.Object.Active = listFriendInfo.Count == 0;
        labelEmptyList.Text = TextManager.Instance.GetClientText(tabType switch { eTYPE.eLIST => "FRIENDS_NONE", eTYPE.eACCEPT => "FRIENDS_NO_REQUEST", _ => "CODE_1400" });
        UserInfo.Instance.IsFriendUpdateAble = false;
        if (tabType == eTYPE.eACCEPT && listFriendInfo.Count == 0)
            UserInfo.Instance.IsFriendRequest = false;
        iconRequest.Object.Active = UserInfo.Instance.IsFriendRequest;
        if (tabType != eTYPE.eLIST)
            return;
        labelFriendCount.Text = $"{listFriendInfo.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}] / {FriendRules.MostFriends}";
        RefreshPointSendBtn();
        RefreshPointReceiveBtn();
    }

    void OnItemRefresh(SceneObject row, int index) => row.Get<UIFriendBox>()!.Load(tabType, listFriendInfo[index]);

    public void RefreshPointSendBtn() => btnSendAll.SetLock(!listFriendInfo.Exists(friend => friend.IsPointOpen));

    public void RefreshPointReceiveBtn() => btnReceiveAll.SetLock(!listFriendInfo.Exists(friend => !friend.isReceivePoint));

    /// <summary>Rows keep their places while the player is at them, whatever was sent.</summary>
    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Friends))
            LoadList(false);
    }

    /// <summary>Some friends can get a point again after a while, and whoever asks or agrees meanwhile is to be seen.</summary>
    Steps CountDown()
    {
        while (true)
        {
            yield return Wait.Game(1);
            iconRequest.Object.Active = UserInfo.Instance.IsFriendRequest;
            // A longer list stays as it is under the player's hand.
            if (UserInfo.Instance.IsFriendUpdateAble && (tabType == eTYPE.eACCEPT || tabType == eTYPE.eLIST && listFriendInfo.Count == 0))
            {
                UserInfo.Instance.IsFriendUpdateAble = false;
                PacketBase news = AskFor(tabType);
                news.UseWaiting = false;
                news.Send();
            }
            if (tabType != eTYPE.eLIST)
                continue;
            wrapper.Refill();
            RefreshPointSendBtn();
        }
    }

    // ---- the menu

    /// <summary>The guide leads to those who ask.</summary>
    public void Open(Visit visit)
    {
        Load(visit.Json is { } answer && answer.Has("friendAcceptInfo") ? eTYPE.eACCEPT : eTYPE.eLIST);
        tabs.StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    [Sample]
    void Sample()
    {
        UserInfo.Instance.ReadFriends(Json.Parse($$"""{"friendInfo":[{{SampleOf(UserInfo.Instance)}}]}"""));
        Load(eTYPE.eLIST);
    }

    static string SampleOf(UserInfo user)
    {
        (string Name, int Hours, int Received)[] friends = [("Maren", 2, 0), ("Tobias", 7, 1), ("Isolde", 30, 1), ("Wendel the Unhurried", 200, 1), ("Yarrow", 300, 1)];
        return string.Join(',', friends.Select((friend, i) => FormattableString.Invariant($$"""
            {"id":{{i + 1}},"friendUserId":{{i + 100}},"faceId":{{i + 1}},"borderId":{{i % 4 + 1}},"friendName":"{{friend.Name}}","friendLvl":{{40 - i * 7}},"isReceivePoint":{{friend.Received}},"recommendUserId":{{(i % 3 == 0 ? i + 100 : 0)}},
             "isHere":{{(i == 0 ? 1 : 0)}},"lastLoginDate":"{{Now.AddHours(-friend.Hours):yyyy-MM-dd HH:mm:ss}}","nextSendPointDate":"{{Now.AddMinutes(i > 1 ? 90 * i : -1):yyyy-MM-dd HH:mm:ss}}",
             "guildId":{{i % 3}},"guildName":"Lanterns","guildMark":{{i + 1}},"guildBgColor":{{i + 2}} }
            """)));
    }
}
