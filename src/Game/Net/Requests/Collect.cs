namespace WebMassage;

/// <summary>Takes the reward for something found for the collection book, or those of a whole tab.</summary>
public sealed class COLLECT_REWARD(ItemInfo? item, bool isAll, int tabType) : PacketBase
{
    public override void Send()
    {
        if (isAll)
            Post("/user/collect_reward.php", new Form { { "isAll", isAll }, { "tabType", tabType } });
        else if (item is not null)
            Post("/user/collect_reward.php", new Form { { "isAll", isAll }, { "collectId", item.CollectId }, { "index", item.CollectIndex } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eCOLLECT);
        MergeUserAndShow(json);
    }
}
