namespace WebMassage;

/// <summary>Takes the reward for something found for the collection book, or those of a whole tab.</summary>
public sealed class COLLECT_REWARD(UIItemIcon? uiItemIcon, bool isAll, int tabType) : PacketBase
{
    public UIItemIcon? uiItemIcon = uiItemIcon;
    public bool isAll = isAll;

    public override void Send()
    {
        Form form = new() { { "isAll", isAll } };
        if (isAll)
        {
            form.Add("tabType", tabType);
        }
        else
        {
            if (uiItemIcon.Alive()?.itemInfo is not { } item)
                return;
            form.Add("collectId", item.CollectId);
            form.Add("index", item.CollectIndex);
        }
        Post("/user/collect_reward.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eCOLLECT);
        MergeUser(json);
        ShowRewards(json, "CODE_1198");
        PlaySound();
        ShowNotices();
    }
}
