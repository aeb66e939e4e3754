using static Cairnwake.Game.TabFriend;

namespace Cairnwake.Game;

/// <summary>Somebody in a list of friends, with what can be done there.</summary>
public sealed class UIFriendBox : Component
{
    // Where the profile's button stands beside two others, and beside one. The caption makes room for a clover.
    const float BesideTwo = 112, BesideOne = 258, BelowClover = -15, Alone = 2;

    /// <summary>A name gives way to the reward for having brought that friend.</summary>
    const int NameAlone = 420, NameBesideReward = 272;

    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelFriendName, labelLastLogin;
    [FromLayout] public GuildLine guild;
    [FromLayout] public BtnFriend btnFriendDelete, btnPointSend, btnRecommend, btnAccept, btnAcceptDelete, btnUserInfo, btnReward;
    [FromLayout] public Picture iconArrow;

    public TQFriendInfo? friendInfo { get; private set; }

    public void Load(eTYPE eType, TQFriendInfo friendInfo)
    {
        this.friendInfo = friendInfo;
        labelFriendName.Text = $"{UtilFunc.LevelText(friendInfo.friendLvl)} {Markup.Literal(friendInfo.friendName)}";
        labelLastLogin.Text = UtilFunc.LastSeen(friendInfo.lastLoginDate, friendInfo.isHere);
        uiUserBorderBox.Load(friendInfo.faceId, friendInfo.borderId, false, 0);
        guild.Load(friendInfo.guildId, friendInfo.guildName, friendInfo.guildBgColor, friendInfo.guildMark);

        btnPointSend.Object.Active = eType == eTYPE.eLIST;
        btnReward.Object.Active = eType == eTYPE.eLIST && friendInfo.IsRewardOpen;
        btnFriendDelete.Object.Active = eType == eTYPE.eLIST;
        labelFriendName.Width = btnReward.Object.Active ? NameBesideReward : NameAlone;
        btnAccept.Object.Active = btnAcceptDelete.Object.Active = eType == eTYPE.eACCEPT;
        btnRecommend.Object.Active = eType == eTYPE.eRECOMMEND;
        btnUserInfo.Object.Active = eType != eTYPE.eMY_RECOMMEND;
        btnUserInfo.Pose.X = eType == eTYPE.eRECOMMEND ? BesideOne : BesideTwo;
        bool isPlayer = friendInfo.friendUserId == UserInfo.Instance.id;
        btnUserInfo.SetLock(isPlayer);
        btnRecommend.SetLock(isPlayer || friendInfo.IsFriend);
        if (eType == eTYPE.eLIST)
            LoadPoint(friendInfo);
    }

    /// <summary>A point that waits is taken first; then one can be sent, as soon as the last one is long enough ago.</summary>
    void LoadPoint(TQFriendInfo friend)
    {
        TimeSpan left = friend.nextSendPointDate - TimeManager.Instance.GetServerTime();
        bool isOpen = !friend.isReceivePoint || friend.IsPointOpen;
        iconArrow.Object.Active = isOpen;
        iconArrow.Image = friend.isReceivePoint ? "Clover_01" : "Clover_02";
        btnPointSend.labelText.Text = isOpen ? TextManager.Instance.GetClientText(friend.isReceivePoint ? "CODE_372" : "CODE_70") : UtilFunc.TimeText(left, true);
        btnPointSend.labelText.Pose.Y = isOpen ? BelowClover : Alone;
        btnPointSend.SetLock(!isOpen);
    }
}
