namespace WebMassage;

/// <summary>Takes the reward for having been recommended by a friend.</summary>
public sealed class RECOMMEND_REWARD(UIFriendBox uiFriendBox) : PacketBase
{
    public override void Send()
    {
        if (uiFriendBox.friendInfo.recommendUserId != User.id)
            Post("/friend/recommend_reward.php", new Form { { "rewardUserId", uiFriendBox.friendInfo.recommendUserId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        PlaySound("se_item_buy");
        ShowRewards(json, "CODE_695");
        uiFriendBox.friendInfo.step++;
        uiFriendBox.Load(TabFriend.eTYPE.eMY_RECOMMEND, uiFriendBox.friendInfo);
    }
}
