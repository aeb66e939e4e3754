namespace Cairnwake.Game;

/// <summary>The heroes' home.</summary>
public sealed class UserAgitInfo : IAnswerRecord
{
    [FromAnswer("lvl")] public int Level;

    public bool Parse(Json json) => json.Fill(this);

    public void Init() => Level = 1;

    public LevelInfo? GetLevelInfo() => AgitLevelUpManager.Instance.GetLevelInfo(Level);
}

/// <summary>A leader on the way to the next level.</summary>
public sealed class UserLeaderUpgradeInfo : IAnswerRecord
{
    /// <summary>An <see cref="eCHAR_JOB"/>.</summary>
    [FromAnswer("jobId", Always = true)] public int eJob;

    /// <summary>The level that it will have.</summary>
    [FromAnswer(Always = true)] public int Lvl;
    [FromAnswer(Always = true)] public DateTime CompleteDate;

    public bool Parse(Json json) => json.Fill(this);

    public bool IsUpdateAble() => CompleteDate < TimeManager.Instance.GetServerTime();
}

/// <summary>An errand on which up to three heroes are.</summary>
public sealed class UserSupportInfo : IAnswerRecord
{
    public enum eSTATE { eNONE, eING, eCOMPLETE_ABLE }

    public int Id, SupportId;

    /// <summary>The heroes by their inventory numbers; 0 for an empty place.</summary>
    [FromAnswer("advInvenId#")] public int[] AdvInvenId = new int[3];
    public DateTime CompleteDate;

    public bool Parse(Json json) => json.Fill(this);

    /// <summary>An <see cref="eSTATE"/>.</summary>
    public int GetState() => (int)(
        AdvInvenId[0] == 0 ? eSTATE.eNONE
        : TimeManager.Instance.GetServerTime() >= CompleteDate ? eSTATE.eCOMPLETE_ABLE
        : eSTATE.eING);

    /// <summary>In the list those that are done come last.</summary>
    public int GetSortIndex() => (eSTATE)GetState() switch { eSTATE.eCOMPLETE_ABLE => 2, eSTATE.eNONE => 1, _ => 0 };

    /// <summary>How long the errand takes with these heroes; nothing for one that doesn't exist.</summary>
    public string EditCompleteMinutes()
    {
        if (SupportManager.Instance.GetSupportInfo(SupportId) is not { } support)
            return "";
        int minutes = support.MinutesWith(AdvInvenId.Select(UserInfo.Instance.GetAdvInfo).OfType<AdvInfo>().Select(hero => (hero.lvl, hero.charInfo.ID)));
        return $"{minutes / 60:00}:{minutes % 60:00}:00";
    }
}

/// <summary>Which things of one kind the player has found for the collection book.</summary>
public sealed class UserCollectInfo(int collectId, int i1, int i2)
{
    public int CollectId = collectId;

    /// <summary>A bit for each thing that was found, and for each whose reward was taken.</summary>
    public int CollectFlag = i1, RewardFlag = i2;

    /// <summary>The tab of the book on which a collection stands; none for number 1000.</summary>
    public static DictionaryUISet.eTYPE? TabOf(int collectId) => collectId switch
    {
        > 1000 => DictionaryUISet.eTYPE.eSET,
        < 1000 when collectId % 100 is >= 1 and <= 60 => (DictionaryUISet.eTYPE)((collectId % 100 + 19) / 20),
        _ => null,
    };

    /// <summary>The first thing has number 1.</summary>
    public bool IsCollect(int index) => (CollectFlag & 1 << (index - 1)) != 0;
    public bool IsReward(int index) => (RewardFlag & 1 << (index - 1)) != 0;
}
