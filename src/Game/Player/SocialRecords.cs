namespace Cairnwake.Game;

/// <summary>A friend, somebody who wants to be one, or somebody whom the server proposes.</summary>
public sealed class TQFriendInfo : IAnswerRecord
{
    /// <summary>The friendship's own number, and the other player's.</summary>
    public int id, friendUserId;
    public int faceId, borderId;

    /// <summary>From when on the player can send a point again.</summary>
    public DateTime nextSendPointDate;

    /// <summary>The friend's point was taken already.</summary>
    public bool isReceivePoint;
    public DateTime regDate;
    public string friendName = "";
    public int friendLvl;
    public DateTime lastLoginDate;

    /// <summary>Still in the game.</summary>
    public bool isHere;
    public int guildId;
    public string guildName = "";
    public int guildLvl, guildMark, guildBgColor;

    /// <summary>How many rewards the player has taken for having brought <see cref="recommendUserId"/> to the game.</summary>
    public int step, recommendUserId;
    public bool IsFriend;

    public bool Parse(Json json) => json.Fill(this);

    public string GetUserName() => friendName;

    /// <summary>A point can be sent.</summary>
    public bool IsPointOpen => nextSendPointDate <= TimeManager.Instance.GetServerTime();

    public bool IsRewardOpen => recommendUserId != 0 && step < FriendRules.Rewards(friendLvl);
}

/// <summary>What somebody thinks of a hero in the tavern.</summary>
public sealed class PubAppraisalInfo
{
    public int Id;
    public string UserName = "";
    public int UserFaceId, UserBorderId;

    /// <summary>The level of the writer's own.</summary>
    public int AdvLvl;
    public string Comment = "";
    public int StarCnt, Good, Bad;
    [FromAnswer("appLike")] public int Like;
    public DateTime RegDate;

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>A place in a ranking.</summary>
public sealed class UserRankInfo : IAnswerRecord
{
    [FromAnswer("id", Always = true)] public int userId;
    [FromAnswer("name", Always = true)] public string userName = "";
    [FromAnswer(Always = true)] public int lvl, faceId, score, rank, borderId;
    public int GuildId;
    public string GuildName = "";
    public int GuildLvl, GuildMark, GuildBgColor;

    /// <summary>Where it was before; the ranking dialog knows.</summary>
    public int beforeRank { get; set; }

    public bool Parse(Json json) => json.Fill(this);
}
