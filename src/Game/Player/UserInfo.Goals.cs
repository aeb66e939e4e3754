namespace Cairnwake.Game;

/// <summary>Today's quests and the achievements.</summary>
public sealed partial class UserInfo
{
    public List<UserQuestInfo> m_listQuestInfo { get; } = [];

    /// <summary>By achievement, in the order in which they came.</summary>
    public OrderedDictionary<int, UserAchieveInfo> dicAchievement { get; } = [];

    /// <summary>Today's quests, or what has changed of them. A quest that is won now is told to the player.</summary>
    public void ParseTodayQuest(Json json)
    {
        if (json.Has("todayQuestInfo"))
        {
            m_listQuestInfo.Clear();
            m_listQuestInfo.Append(json["todayQuestInfo"]);
            return;
        }
        foreach (Json entry in json["updateQuestInfo"])
            foreach (UserQuestInfo quest in m_listQuestInfo.FindAll(quest => quest.questId == entry["questId"].Int))
            {
                bool isRunning = quest.IsProgressPossible2();
                quest.Update(entry);
                if (isRunning && quest.IsCompletePossible())
                    TQNotificationManager.Instance.AddQuest(quest);
            }
    }

    /// <summary>The quest of a stage; of several the last.</summary>
    public UserQuestInfo? GetMyQuest(StageInfo stageInfo) =>
        m_listQuestInfo.FindLast(quest => quest.QuestInfo is { } row && row.CheckFloor(stageInfo.floorId) && row.CheckStage(stageInfo.Id));

    public UserQuestInfo? GetQuestInfo(int questId) => m_listQuestInfo.Find(quest => quest.QuestInfo?.m_nID == questId);

    public bool IsQuestCompletePossible() => m_listQuestInfo.Exists(quest => quest.IsCompletePossible());

    /// <summary>The battle brought a quest further.</summary>
    public bool CheckCompletedQuest() => m_listQuestInfo.Exists(quest => quest.IsUpdatable());

    public void InitMyQuests() => m_listQuestInfo.ForEach(quest => quest.Init());

    /// <summary>Somebody fell in battle, which may be what the quest asks for, or what it tries to prevent.</summary>
    public void CheckDeadObject(BattleObject? battleObj)
    {
        if (battleObj == null || PlayManager.Instance.CurrentUserQuestInfo is not { QuestInfo: { } row } quest)
            return;
        switch (row.m_Type)
        {
            case QuestInfo.eQUEST_TYPE.eESCORT:
                List<StageNPCInfo> friends = PlayManager.Instance.CurrentNPCInfoList;
                if (friends.Find(friend => friend.Status == battleObj.Status && friend.CharacterID == battleObj.CharacterID) is { } fallen)
                    friends.Remove(fallen);
                break;
            case QuestInfo.eQUEST_TYPE.eWANTED:
                quest.ProceedWantedQuest(battleObj.CharacterID);
                break;
            case QuestInfo.eQUEST_TYPE.eHUNT when battleObj.IsMonster():
                quest.ProceedHuntQuest();
                break;
        }
    }

    public UserAchieveInfo? GetAchieveInfo(int achieveId) => dicAchievement.GetValueOrDefault(achieveId);

    /// <summary>Whether it still makes sense to count for it.</summary>
    public bool IsProgressableAchieve(int id) => GetAchieveInfo(id) is not { } achieve || !achieve.IsComplete && !achieve.IsCompletePossible();

    public bool IsAchieveCompletePossible() => dicAchievement.Values.Any(achieve => achieve.IsCompletePossible());

    public bool IsAchieveCompletePossible(AchievementInfo.eTYPE type) =>
        dicAchievement.Values.Any(achieve => achieve.achieveInfo.m_nType == type && achieve.IsCompletePossible());

    /// <summary>Counts progress on this side until a request takes it along.</summary>
    public void AddBattleAchieveValue(int id, int addValue)
    {
        if (GetAchieveInfo(id) is not { } achieve)
        {
            achieve = new UserAchieveInfo();
            if (!achieve.Parse(id, true))
                return;
            dicAchievement.Add(id, achieve);
        }
        if (!achieve.IsComplete)
            achieve.AddProgressValue(addValue);
    }

    public void RemoveBattleAchieve(int id)
    {
        if (GetAchieveInfo(id) is { IsComplete: false, IsBattleAchieve: true })
            dicAchievement.Remove(id);
    }

    /// <summary>A quest has come nearer to its goal in this battle.</summary>
    public event Action<UserQuestInfo>? QuestProceeded;

    internal void TellProgress(UserQuestInfo quest) => QuestProceeded?.Invoke(quest);

    /// <summary>For a new battle, with the achievements of which the server has told nothing.</summary>
    public void InitBattleAchieveValues()
    {
        foreach (UserAchieveInfo achieve in dicAchievement.Values.Where(achieve => achieve.IsBattleAchieve && !achieve.IsComplete))
            achieve.progressVal = 0;
    }

    /// <summary>What the server doesn't know yet. Whoever sends it sets it to 0.</summary>
    public List<UserAchieveInfo.AchieveValue> UpdatableAcieveValueList() =>
        [.. dicAchievement.Values.Where(achieve => !achieve.IsComplete && achieve.IsUpdatable()).Select(achieve => achieve.Value)];

    /// <summary>An achievement that is reached now is told to the player.</summary>
    void UpdateAchieve(Json json)
    {
        foreach (Json entry in json)
        {
            UserAchieveInfo? achieve = GetAchieveInfo(entry["achieveId"].Int);
            bool wasReached = achieve?.IsCompletePossible() ?? false;
            if (achieve is not null)
                achieve.Update(entry);
            else if ((achieve = new()).Parse(entry, false))
                dicAchievement.Add(achieve.achieveInfo.m_nID, achieve);
            else
                continue;
            if (!wasReached && achieve.IsCompletePossible())
                TQNotificationManager.Instance.AddAchieve(achieve);
        }
        if (json.Count > 0)
            Note(News.Achievements);
    }
}
