namespace Cairnwake.Game;

/// <summary>The player's account, as the server last told it.</summary>
public sealed partial class UserInfo : Singleton<UserInfo>
{
    public enum eTUTORIAL_FLAG
    {
        eFIRST_TUTORIAL = 1,
    }

    /// <summary>Minutes until one more comes back, and how many do so.</summary>
    public const int KEY_REGEN_MIN = 3, ARENA_KEY_REGEN_MIN = 60, HT_KEY_REGEN_MIN = 60, ARENA_KEY_MAX_COUNT = 5, HT_KEY_MAX_COUNT = 5;

    public int id { get; set; }
    public int Level { get; set; } = 1;
    public int TutorialFlag { get; set; }
    public int guideAchieveStep { get; set; } = 1;
    public int marathonVal { get; set; }

    /// <summary>A bit for each reward that was taken.</summary>
    public int marathonFlag { get; set; }

    /// <summary>The leaders' levels, by job from 1 on.</summary>
    public int[] LeaderLvl { get; } = [1, 1, 1, 1, 1];

    public List<AdvInfo> m_listAdvInfo { get; } = [];

    /// <summary>Takes the whole account from the login's answer.</summary>
    public void Parse(Json json)
    {
        id = json["id"].Int;
        TutorialFlag = json["tutorialFlag"].Int;
    }

    public AdvInfo? GetAdvInfo(int advInvenId) => m_listAdvInfo.Find(hero => hero.id == advInvenId);

    /// <summary>The index is what a hero keeps through all rebirths.</summary>
    public AdvInfo? GetAdvInfoForCharIndex(int charIndex) => m_listAdvInfo.Find(hero => hero.charInfo.ID % 100 == charIndex);

    /// <summary>Takes over what an answer tells of the account, the inventory and a new hero.</summary>
    public void UpdateInfo(Json json) { }

    public void UpdateInven(Json json) { }

    public AdvInfo AddAdv(Json json) => new();

    public bool IsNewPost { get; set; }

    public List<PostInfo> m_listPostInfo { get; } = [];

    public void ParsePost(Json json)
    {
        m_listPostInfo.Clear();
        foreach (Json letter in json["postInfo"])
        {
            PostInfo info = new();
            info.parse(letter);
            m_listPostInfo.Add(info);
        }
        IsNewPost = m_listPostInfo.Count > 0;
    }

    public void DeletePostInfo(PostInfo postInfo)
    {
        m_listPostInfo.Remove(postInfo);
        if (m_listPostInfo.Count == 0)
            IsNewPost = false;
    }

    public bool IsTutorialClear(eTUTORIAL_FLAG step) => (TutorialFlag & 1 << ((int)step - 1)) != 0;

    /// <summary>The records of the week-day dungeons, by dungeon.</summary>
    public Dictionary<int, UserWDInfo> DicWDInfo { get; } = [];

    /// <summary>A <see cref="UserPubInfo.eEMPL_STATE"/> for a hero's index.</summary>
    public int AdvEMPLStatus(int charIndex) => (int)UserPubInfo.eEMPL_STATE.eNONE;

    public bool IsOpenFD() => false;

    /// <summary>The heroes with whom the player went through a descent dungeon.</summary>
    public List<int> GetDDClearAdvCharIds(DescentDungeonInfo dungeonInfo) => [];
}
