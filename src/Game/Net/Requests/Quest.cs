namespace WebMassage;

/// <summary>Takes the reward of a quest.</summary>
public sealed class CLEAR_QUEST(UIQuestBox uiQuestBox) : PacketBase
{
    public override void Send()
    {
        if (uiQuestBox.userQuestInfo is { } quest)
            Post("/quest/clear.php", new Form { { "questId", quest.questId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        int level = User.Level;
        Guide(GuideAchieveInfo.eTYPE.eTODAY_QUEST_CLEAR);
        MergeItems(json);
        MergeUserAndShow(json);
        PlaySound();
        ShowRewards(json, "CODE_548");
        TellLevelUp(level);
        if (Screens.IsQuestActive())
            uiQuestBox.SetQuestInfo(uiQuestBox.userQuestInfo);
    }
}

/// <summary>Pays for another quest in place of one.</summary>
public sealed class REFRESH_QUEST(UIQuestBox uiQuestBox) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eREFRESH_QUEST)]
    static PacketBase? Chosen(UIDialogBtn asked) => (asked.obj.Alive()?.Get<UIQuestBox>()).Alive() is { } note ? new REFRESH_QUEST(note) : null;

    public override void Send()
    {
        if (uiQuestBox.userQuestInfo is { } quest)
            Post("/quest/refresh.php", new Form { { "questId", quest.questId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (MergeUser(json))
            ShowNotices();
        if (json.Has("updateQuestInfo"))
            uiQuestBox.userQuestInfo?.Update(json["updateQuestInfo"]);
        if (Screens.IsQuestActive())
            uiQuestBox.RefreshAni(uiQuestBox.userQuestInfo);
        if (json["resultCode"].Text is { } result)
            Notice(Text(result));
    }
}
