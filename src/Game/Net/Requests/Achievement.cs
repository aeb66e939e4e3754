namespace WebMassage;

/// <summary>Takes the reward of an achievement, or those of a whole tab.</summary>
public sealed class ACHIEVE_RECEIVE(int achieveId, AchievementInfo.eTYPE eTabType) : PacketBase
{
    public override void Send() => Post("/achievement/receive.php", new Form
    {
        { "isAll", eTabType != AchievementInfo.eTYPE.eNONE },
        { "tabType", eTabType },
        { "achieveId", achieveId },
    });

    public override void Recv(WebCall resp, Json json)
    {
        int level = User.Level;
        MergeItems(json);
        MergeUserAndShow(json);
        TellLevelUp(level);
    }
}

/// <summary>Counts progress of an achievement that is made outside battles, and reports all that waits.</summary>
public sealed class ADD_ACHIEVEMENT_VAL : PacketBase
{
    public ADD_ACHIEVEMENT_VAL(int achievementId, int updateVal) => User.AddBattleAchieveValue(achievementId, updateVal);

    public override void Send()
    {
        Form form = [];
        AchievementUpdate(form);
        Post("/achievement/add_achieve_value.php", form);
    }

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Takes the reward of the guide's step and goes on to the next.</summary>
public sealed class GUIDE_ACHIEVE_RECEIVE : PacketBase
{
    public override void Send() => Post("/achievement/guide_receive.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        MergeItems(json);
        if (User.guideAchieveStep > GuideAchieveManager.MAX_STEP)
            LoginManager.Instance.SetAchieveVal("guide", 100);
    }
}
