namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    const int QuestsOfDay = 5;

    [Update("updateQuestInfo")]
    public List<QuestRecord> todayQuestInfo = [];

    /// <summary>New quests for a new day. Before the board opens there is only the one that is done when the player first looks at it.</summary>
    internal void RenewQuests(Chance chance)
    {
        todayQuestInfo.Clear();
        FillQuests(chance);
    }

    internal void FillQuests(Chance chance)
    {
        int most = Stars(WorldMapManager.Instance.GetStageInfo(OpeningStage.Quests)!) == 0 ? 1 : QuestsOfDay;
        while (todayQuestInfo.Count < most && NextQuest(chance) is { } quest)
            todayQuestInfo.Add(new QuestRecord { questId = quest.m_nID });
    }

    /// <summary>
    /// One in a stage without a quest, on a floor that the player has reached. Those that can be done at once come first; and
    /// before all, that of the stage which opens the board.
    /// </summary>
    internal QuestInfo? NextQuest(Chance chance)
    {
        HashSet<int> taken = [.. todayQuestInfo.Select(record => QuestManager.Instance.GetQuestInfo(record.questId)?.m_nStageID ?? 0)];
        List<QuestInfo> able = [.. QuestManager.Instance.m_DicQuestInfo.Values.Where(quest =>
            !taken.Contains(quest.m_nStageID) && WorldMapManager.Instance.GetFloor(quest.m_nFloorID) is { } floor && CanEnter(floor.GetStageInfoList()[0]))];
        if (able.Find(quest => quest.m_nStageID == OpeningStage.Quests) is { } first && Stars(WorldMapManager.Instance.GetStageInfo(first.m_nStageID)!) == 0)
            return first;
        List<QuestInfo> open = able.FindAll(quest => WorldMapManager.Instance.GetStageInfo(quest.m_nStageID) is { } stage && CanEnter(stage));
        if (open.Count > 0)
            able = open;
        return able.Count == 0 ? null : able[chance.Int(0, able.Count - 1)];
    }
}

public sealed class QuestRecord
{
    public int questId, progressVal, complete, initCnt;

    /// <summary>It was brought to its goal, and its reward is still to be taken.</summary>
    public bool IsReady(QuestInfo quest) => complete == 0 && progressVal >= quest.m_nCompleteVal;
}

sealed class QuestScripts : Scripts
{
    [Script("/quest/clear.php")]
    void Clear()
    {
        (QuestRecord record, QuestInfo quest) = Asked();
        if (!record.IsReady(quest))
            throw new Refusal("ERR_TAKEN");
        record.complete = 1;
        Player.Did(Deed.ClearQuest);
        Give(quest.m_RewardType, quest.m_RewardVal);
    }

    /// <summary>Another quest takes the place of this one. The game changes the record that it asked about.</summary>
    [Script("/quest/refresh.php")]
    void Refresh()
    {
        (QuestRecord record, QuestInfo quest) = Asked();
        if (Player.NextQuest(Chance) is not { } other)
            throw new Refusal("ERR_NO_QUEST");
        Take(ePAY_TYPE.eCASH_STONE, quest.PriceAfter(record.initCnt));
        (record.questId, record.progressVal) = (other.m_nID, 0);
        record.initCnt++;
        Tell("updateQuestInfo", record);
    }

    (QuestRecord, QuestInfo) Asked() =>
        Player.todayQuestInfo.Find(record => record.questId == Int("questId")) is { complete: 0 } record && QuestManager.Instance.GetQuestInfo(record.questId) is { } quest
            ? (record, quest)
            : throw new Refusal("ERR_TAKEN");
}
