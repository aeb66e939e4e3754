using System.Collections;

namespace Cairnwake.Game;

/// <summary>
/// The player's account, as the server last told it: a login brings it whole, every other answer what has changed. Its
/// fields are read from the members of their names; what stands beside them is worked out here. Who wants to know
/// something asks the lookups and rules, and keeps nothing of it across a login, which replaces every record.
/// </summary>
public sealed partial class UserInfo : Singleton<UserInfo>
{
    /// <summary>Each step is a bit of <see cref="TutorialFlag"/>, the first for 1.</summary>
    public enum eTUTORIAL_FLAG
    {
        eFIRST_TUTORIAL = 1,
        eFIRST_EMPL,
        eTEAM_SETTING,
        eEQUIP_ITEM,
        eLEADER_UPGRADE,
        eSECOND_EMPL,
        eEQUIP_UPGRADE,
        eSTORE_PICK,
        eQUEST,
        eSPECIAL_STORE,
        eNEW_ADV_SETTING,
        eEND_TUTORIAL,
        eSUPPORT,
        eENTER_WD,
        eENTER_HT,
        eENTER_ARENA,
        eENTER_DD,
        eENTER_FD,
        eENTER_STAGE_2,
        eENTER_GUILD,
    }

    /// <summary>Each is a bit of <see cref="EasterEggFlag"/>, the first for 1.</summary>
    public enum eEASTER_EGG_FLAG
    {
        eTURN_SORT_10 = 1,
        eAUTO_SKILL_ALL_SETTING,
        eALL_MEMBER_SAME_JOB,
        eCREDIT_SEE_END,
        eTOUCH_FORGE_FIRE_5,
        eMARATHONER,
    }

    /// <summary>Minutes until one more comes back, and how many do so.</summary>
    public const int KEY_REGEN_MIN = 3, ARENA_KEY_REGEN_MIN = 60, HT_KEY_REGEN_MIN = 60, ARENA_KEY_MAX_COUNT = 5, HT_KEY_MAX_COUNT = 5, SPECIAL_SHOP_MAX_COUNT = 8;

    // Who the player is.
    public int id { get => OptionManager.Instance.AccountId; private set => OptionManager.Instance.AccountId = value; }
    public string name = "";
    public string Comment = "";
    public int FaceId = 1, BorderId;
    [FromAnswer("lvl")] public int Level = 1;
    public int Exp;

    /// <summary>The leaders' levels, by job from 1 on.</summary>
    [FromAnswer("leaderLvl#")] public int[] LeaderLvl = new int[5];
    public DateTime LastLoginDate;

    /// <summary>The hero who stands for the player; 0 for none.</summary>
    public int repreAdvInvenId;

    // What the player has to spend.
    public int gold, cash, ChargeCash, seed, friendToken, arenaToken, darkPice, Heart, Mileage, HTKey, ArenaKey, Stamina;

    /// <summary>Since when the next one is on its way.</summary>
    public DateTime StaminaTime, ArenaKeyTime;

    /// <summary>When the next gift of stamina can be had.</summary>
    public DateTime StaminaPushDate;
    public int invenLvl;

    // How far the player is. The flags have a bit for each thing that was done or taken.
    public int TutorialFlag, HelpFlag, EasterEggFlag;
    public int guideAchieveStep = 1;
    public int attendId, attendVal, AttendEventId, AttendEventVal;
    public int marathonVal, marathonFlag;
    public int ScarecrowVal;
    public int ArenaScore, ShopRewardVal, FriendAddCount;

    /// <summary>The heroes who hit less for a while when an attacker brings them, by their index.</summary>
    [FromAnswer("arenaWeakCharIndex#")] public int[] ArenaWeakCharIndex = new int[2];

    /// <summary>The first draw for cash stones is still on offer.</summary>
    public bool IsFirstDiaGachaAble;

    /// <summary>The fissure is open until then.</summary>
    public DateTime FDOpenDate;

    /// <summary>The wheel and the scarecrow are free again after this.</summary>
    public DateTime rouletteDate, ScarecrowDate;

    /// <summary>The special shop has other goods after this, in so many places, and was exchanged so often.</summary>
    [FromAnswer("specialShopInitDate")] public DateTime specialShopDate;
    public int specialShopSlot, specialShopInitCnt;

    /// <summary>How often dungeons of the week were opened again today.</summary>
    public int WDInitCnt { get; set; }

    /// <summary>Won with purchases since the store last showed it.</summary>
    public int AddMileage { get; set; }

    public int HTHighFloor { get; private set; }
    public int IntimacyTotalLvl { get; private set; }
    public ScarecrowReward? ScarecrowRewardInfo { get; private set; }

    /// <summary>Something waits for the player.</summary>
    public bool IsNewPost
    {
        get;
        set
        {
            field = value;
            Note(News.Post);
        }
    }

    public bool IsFriendRequest { get; set; }
    public bool IsNewFissureDungeon { get; set; }
    public bool IsPubUpdateAble { get; private set; }
    public bool IsFriendUpdateAble { get; set; }

    // The records. Heroes and items are also found by their inventory numbers.
    public List<AdvInfo> m_listAdvInfo { get; } = [];
    public Dictionary<int, AdvInfo> m_DicAdvInfo { get; } = [];
    public List<ItemSlot> ListInventory { get; } = [];
    public Dictionary<int, ItemSlot> m_DicInventory { get; } = [];
    public List<TeamInfo> m_listTeamInfo { get; } = [];
    public List<PostInfo> m_listPostInfo { get; } = [];
    public List<UserSupportInfo> m_listSupportInfo { get; } = [];
    public List<UserAdvPackageInfo> ListAdvPackageInfo { get; } = [];
    public SpecialShopInfo?[] specialShopInfo { get; } = new SpecialShopInfo?[SPECIAL_SHOP_MAX_COUNT];
    public GuildInfo guildInfo { get; } = new();
    public UserAgitInfo AgitInfo { get; } = new();
    public UserConnectEventInfo ConnectEventInfo { get; } = new();

    /// <summary>By the heroes' index.</summary>
    public Dictionary<int, UserPubInfo> DicPubInfo { get; } = [];
    public Dictionary<int, UserLeaderUpgradeInfo> DicLeaderUpgradeInfo { get; } = [];
    public Dictionary<int, UserShopInfo> dicShopBuyTime { get; } = [];
    public Dictionary<int, UserBuffInfo> DicBuffInfo { get; } = [];
    public Dictionary<int, UserLPInfo> dicLPInfo { get; } = [];
    public Dictionary<int, UserCollectInfo> DicCollectInfo { get; } = [];
    public Dictionary<int, UserWDInfo> DicWDInfo { get; } = [];
    public Dictionary<int, UserDDInfo> DicDDInfo { get; } = [];
    public Dictionary<int, UserHTInfo> DicUserHTInfo { get; } = [];

    /// <summary>Skins, faces and borders that the player owns.</summary>
    public List<int> m_listAdvSkinId { get; } = [];
    public List<int> listFace { get; } = [];
    public List<int> listBorder { get; } = [];

    /// <summary>The team on which a team screen works; while it has items of its own, heroes wear those.</summary>
    public TeamInfo? CurrentEditTeamInfo { get; set; }

    /// <summary>A team screen arranges the defence of the arena.</summary>
    public bool IsDefenseSettingMode { get; set; }

    /// <summary>The floor whose last stage was just won for the first time, until the player has been told; else 0.</summary>
    public int FirstClearFloorId
    {
        get => OptionManager.Instance.GetIntPrefs("firstClearFloorId", 0, true);
        set => OptionManager.Instance.Save("firstClearFloorId", value, true);
    }

    /// <summary>How many of all players have come through it.</summary>
    public string FloorClearPerAllUser
    {
        get => OptionManager.Instance.GetStringPrefs("floorClearPerAllUser", "", true);
        set => OptionManager.Instance.Save("floorClearPerAllUser", value, true);
    }

    public int InvenMaxCount => InvenLevelUpManager.Instance.GetLevelInfo()?.slotCount ?? 0;

    /// <summary>Forgets the account. Level, experience and most dates stay until the next login tells others.</summary>
    public override void Init()
    {
        (id, name, Comment, FaceId, BorderId) = (0, "", "", 1, 0);
        gold = cash = ChargeCash = seed = friendToken = arenaToken = darkPice = Heart = Mileage = HTKey = ArenaKey = Stamina = 0;
        invenLvl = TutorialFlag = HelpFlag = EasterEggFlag = 0;
        attendId = attendVal = AttendEventId = AttendEventVal = marathonVal = marathonFlag = 0;
        ScarecrowVal = ShopRewardVal = FriendAddCount = AddMileage = IntimacyTotalLvl = 0;
        guideAchieveStep = HTHighFloor = 1;
        Array.Fill(LeaderLvl, 1);
        Array.Clear(ArenaWeakCharIndex);
        ScarecrowRewardInfo = null;
        specialShopDate = new DateTime(2000, 12, 2);
        IsFirstDiaGachaAble = IsNewPost = IsFriendRequest = IsNewFissureDungeon = IsPubUpdateAble = IsFriendUpdateAble = false;

        foreach (IList list in (IList[])
        [
            m_listAdvInfo, ListInventory, m_listTeamInfo, m_listPostInfo, m_listQuestInfo, m_listSupportInfo, ListAdvPackageInfo, m_listAdvSkinId, listFace, listBorder, listFriendInfo,
        ])
            list.Clear();
        foreach (IDictionary records in (IDictionary[])
        [
            m_DicAdvInfo, m_DicInventory, DicPubInfo, DicLeaderUpgradeInfo, dicShopBuyTime, DicBuffInfo, dicLPInfo, DicCollectInfo, DicWDInfo, DicDDInfo, DicUserHTInfo,
            dicAchievement, StageStars, FissureStars, TakenFloorRewards, QuestsOfRounds,
        ])
            records.Clear();
        Array.Clear(specialShopInfo);
        guildInfo.Init();
        ShownGuild.Init();
        AskedToBeFriends.Clear();
        AgitInfo.Init();
        ConnectEventInfo.Clear();
        foreach (PubInfo hero in PubManager.Instance.GetPubInfoList(true))
            DicPubInfo.TryAdd(hero.HeroIndex, new UserPubInfo(hero.HeroIndex));
    }

    public AdvInfo? GetAdvInfo(int advInvenId) => m_DicAdvInfo.GetValueOrDefault(advInvenId);

    public AdvInfo? GetAdvInfoForCharId(int charId) => m_listAdvInfo.Find(hero => hero.charInfo.ID == charId);

    /// <summary>The index is what a hero keeps through all rebirths.</summary>
    public AdvInfo? GetAdvInfoForCharIndex(int charIndex) => m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == charIndex);

    /// <summary>Those for the journey.</summary>
    public int GetTeamCount() => m_listTeamInfo.Count(team => team.type == TeamInfo.eTYPE.eMEMBER_4);

    public int GetMaxStamina() => UserLevelUpManager.Instance.GetLevelInfoLvl(Level)?.maxStamina ?? 0;

    /// <summary>How far the player is through the level.</summary>
    public string GetStrExpPer() => ExpText(Level, Exp);

    public static string ExpText(int level, int exp)
    {
        if (UserLevelUpManager.Instance.GetLevelInfoLvl(level) is not { } info)
            return "";
        return info.Lvl >= UserLevelUpManager.Instance.MaxLvl ? "100%(Max)" : $"{(int)(info.GetExpPercent(exp, 1) * 100)}%";
    }
}
