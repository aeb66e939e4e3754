/*
 * Claims the reward for a friend's entry, and moves that entry's step on by one once the answer is
 * merged.
 */
namespace WebMassage;

/// <summary>Takes the reward for having recommended the game to somebody.</summary>
public sealed class RECOMMEND_REWARD(TQFriendInfo friendInfo) : FriendRequest
{
    protected override TQFriendInfo? Other => friendInfo;

    public override void Send()
    {
        // Nothing is sent when recommendUserId is the player's own id.
        if (friendInfo.recommendUserId != User.id)
            Post("/friend/recommend_reward.php", new Form { { "rewardUserId", friendInfo.recommendUserId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        friendInfo.step++;
        User.Note(News.Friends);
    }
}
