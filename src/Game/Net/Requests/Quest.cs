/*
 * Sends a quest's id to claim its reward or replace it, then merges the answer into the player's
 * state; a replacement is written into the same quest object, so whoever holds it sees the new
 * quest.
 */
namespace WebMassage;

/// <summary>Takes the reward of a quest.</summary>
public sealed class CLEAR_QUEST(UserQuestInfo quest) : PacketBase
{
    public override void Send() => Post("/quest/clear.php", new Form { { "questId", quest.questId } });

    public override void Recv(WebCall resp, Json json)
    {
        // Read before the merges, which may raise it, so that TellLevelUp gets the old level.
        int level = User.Level;
        Guide(GuideAchieveInfo.eTYPE.eTODAY_QUEST_CLEAR);
        MergeItems(json);
        MergeUserAndShow(json);
        TellLevelUp(level);
    }
}

/// <summary>Pays for another quest in place of one.</summary>
public sealed class REFRESH_QUEST(UserQuestInfo quest) : PacketBase
{
    public override void Send() => Post("/quest/refresh.php", new Form { { "questId", quest.questId } });

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("updateQuestInfo"))
            quest.Update(json["updateQuestInfo"]);
        MergeUserAndShow(json);
        TellResult(json);
    }
}
