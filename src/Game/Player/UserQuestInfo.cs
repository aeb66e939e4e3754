namespace Cairnwake.Game;

/// <summary>
/// A quest that the player has today. What a battle adds counts apart, in <see cref="tempProgressVal"/>, until the server
/// has heard of it; a battle that is left without a victory adds nothing.
/// </summary>
public sealed class UserQuestInfo : IAnswerRecord
{
    public int questId;

    /// <summary>As the server knows it.</summary>
    public int progressVal;
    [FromAnswer("complete")] public bool IsComplete;

    /// <summary>How often it was exchanged for another.</summary>
    public int InitCnt;

    /// <summary>With the battle in hand.</summary>
    public int tempProgressVal { get; private set; }

    /// <summary>How many things to collect this battle has.</summary>
    public int tempValue { get; set; }

    public QuestInfo? QuestInfo { get; private set; }

    public bool Parse(Json json) => Update(json);

    public bool Update(Json json)
    {
        json.Fill(this);
        QuestInfo = QuestManager.Instance.GetQuestInfo(questId);
        if (json.Has("progressVal"))
            Init();
        return true;
    }

    /// <summary>Forgets what the battle added.</summary>
    public void Init() => tempProgressVal = progressVal;

    public int InitPrice() => QuestInfo?.PriceAfter(InitCnt) ?? 0;

    public void ProceedHuntQuest() => Proceed(QuestInfo.eQUEST_TYPE.eHUNT, 1);

    public void ProceedWantedQuest(int monsterID)
    {
        if (QuestInfo?.m_nCharID == monsterID)
            Proceed(QuestInfo.eQUEST_TYPE.eWANTED, 1);
    }

    public void ProceedCollectQuest(int itemCount) => Proceed(QuestInfo.eQUEST_TYPE.eCOLLECT, itemCount);

    public void ProceedInvestigateQuest(int value) => Proceed(QuestInfo.eQUEST_TYPE.eINVESTIGATE, Math.Min(value, Goal - tempProgressVal));

    public void ProceedEscortQuest() => Proceed(QuestInfo.eQUEST_TYPE.eESCORT, 1);

    public void ProceedRescueQuest() => Proceed(QuestInfo.eQUEST_TYPE.eRESCUE, 1);

    public void ProceedTurnLimitQuest() => Proceed(QuestInfo.eQUEST_TYPE.eTURN_LIMIT, Goal - tempProgressVal);

    /// <summary>The battle brought progress that the server doesn't know.</summary>
    public bool IsUpdatable() => IsProgressPossible2() && progressVal < tempProgressVal;

    public bool IsProgressPossible() => QuestInfo is not null && !IsComplete && tempProgressVal < Goal;

    /// <summary>As the server sees it.</summary>
    public bool IsProgressPossible2() => QuestInfo is not null && !IsComplete && progressVal < Goal;

    /// <summary>The reward waits.</summary>
    public bool IsCompletePossible() => QuestInfo is not null && !IsComplete && tempProgressVal >= Goal;

    public string Desc() => QuestInfo?.Desc(QuestInfo.m_Type switch
    {
        QuestInfo.eQUEST_TYPE.eHUNT => [Progress],
        QuestInfo.eQUEST_TYPE.eCOLLECT => [Target, Progress],
        QuestInfo.eQUEST_TYPE.eTURN_LIMIT => [$"{Goal}"],
        >= QuestInfo.eQUEST_TYPE.eWANTED and <= QuestInfo.eQUEST_TYPE.eINVESTIGATE => [Target],
        _ => [],
    }) ?? "";

    public string BattleDesc() => QuestInfo?.BattleDesc(QuestInfo.m_Type switch
    {
        QuestInfo.eQUEST_TYPE.eHUNT => [],
        QuestInfo.eQUEST_TYPE.eTURN_LIMIT => [$"{Goal}"],
        _ => [Target],
    }) ?? "";

    public string QuestCompleteString() => TextManager.Instance.GetClientText("CODE_503", QuestInfo?.Name() ?? "");

    int Goal => QuestInfo?.m_nCompleteVal ?? 0;
    string Target => CharacterInfoManager.Instance.GetCharacterName(QuestInfo!.m_nCharID);
    string Progress => $"{tempProgressVal}/{Goal}";

    /// <summary>The last step may lead beyond the goal.</summary>
    void Proceed(QuestInfo.eQUEST_TYPE type, int by)
    {
        if (QuestInfo?.m_Type != type || tempProgressVal >= Goal)
            return;
        tempProgressVal += by;
        UserInfo.Instance.TellProgress(this);
    }
}
