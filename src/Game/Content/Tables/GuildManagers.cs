using System.Xml;

namespace Cairnwake.Game;

/// <summary>The levels of guilds, which give them points for skills.</summary>
public sealed class GuildLevelUpManager : LevelTable<GuildLevelUpManager>
{
    public LevelInfo? GetLevelInfoLvl(int lvl) => Level(lvl);

    public int GetMaxSkillPoint(int lvl) => Level(lvl)?.maxSkillPoint ?? 0;
}

/// <summary>A level of a guild's skill.</summary>
public class GuildSkillLvlInfo : ITableRow
{
    public int Lvl { get; private set; }
    public int NeedSkillPoint { get; private set; }
    public int Val { get; private set; }

    public virtual bool Parse(XmlNode node)
    {
        Lvl = node.Int("LVL");
        NeedSkillPoint = node.Int("NEED_SKILL_POINT");
        Val = node.Int("SKILL_VALUE");
        return true;
    }
}

/// <summary>What a guild can do for its members.</summary>
public class GuildSkillInfo : ITableRow
{
    public enum eSKILL_TYPE { eNONE, eADV_EXP_UP, eGOLD_UP, eATK_UP, eATTEND_UP }

    readonly Dictionary<int, GuildSkillLvlInfo> m_DicLvlInfo = [];

    public eSKILL_TYPE eSkillType { get; private set; }
    public int MaxLvl { get; private set; }

    public virtual bool Parse(XmlNode node)
    {
        eSkillType = node.Kind<eSKILL_TYPE>("ID");
        MaxLvl = node.SelectNodes("LevelInfo")!.Count;
        m_DicLvlInfo.Fill(node, "LevelInfo", level => level.Lvl);
        return true;
    }

    public GuildSkillLvlInfo? GetLvlInfo(int lvl) => m_DicLvlInfo.GetValueOrDefault(lvl);
}

public sealed class GuildSkillManager : Singleton<GuildSkillManager>
{
    readonly Dictionary<GuildSkillInfo.eSKILL_TYPE, GuildSkillInfo> m_DicLvlInfo = [];

    public bool Parse(string fileName) => m_DicLvlInfo.Fill(
        fileName, "GuildSkill/SkillInfo", info => info.eSkillType, repeated: "levelInfo data already exist - ", wrong: "NextlevelInfoId data is wrong");

    public GuildSkillInfo? GetSkillInfo(GuildSkillInfo.eSKILL_TYPE eSkillType) => m_DicLvlInfo.GetValueOrDefault(eSkillType);

    /// <summary>0 for a skill that the guild hasn't learned.</summary>
    public int GetGuildSkillValue(GuildSkillInfo.eSKILL_TYPE eSkillType, int level) => GetSkillInfo(eSkillType)?.GetLvlInfo(level)?.Val ?? 0;
}

/// <summary>A boss that a guild fights together, at one of its difficulties.</summary>
public sealed class GuildRaidInfo : ITableRow
{
    public int ID { get; private set; }

    /// <summary>Which boss it is, counted from 1.</summary>
    public int Type { get; private set; }
    public int Lvl { get; private set; }
    public int BossCharId { get; private set; }
    public int MonLvl { get; private set; }
    public string mapName { get; private set; } = "";
    public string bundleName { get; private set; } = "";
    public int TurnLimit { get; private set; }

    /// <summary>The set of places in which the heroes begin.</summary>
    public int advSpawnDir { get; private set; }
    public int RewardType { get; private set; }
    public int RewardVal { get; private set; }
    public int SeasonRewardType { get; private set; }
    public int SeasonRewardVal { get; private set; }

    public bool Parse(XmlNode node)
    {
        ID = node.Int("ID");
        Type = node.Int("TYPE");
        Lvl = node.Int("LVL");
        BossCharId = node.Int("CHAR_ID");
        MonLvl = node.Int("MON_LVL");
        mapName = node.Text("MAP_NAME");
        TurnLimit = node.Int("TURN_LIMIT");
        advSpawnDir = node.Int("ADV_SPAWN_DIR");
        bundleName = node.Text("BUNDLE_NAME");
        RewardType = node.Int("REWARD_TYPE");
        RewardVal = node.Int("REWARD_VAL");
        SeasonRewardType = node.Int("SEASON_REWARD_TYPE");
        SeasonRewardVal = node.Int("SEASON_REWARD_VAL");
        return true;
    }

    public string GetTitle() => TextManager.Instance.GetClientText("BATTLE_NAME_GR", CharacterInfoManager.Instance.GetCharacterName(BossCharId));

    /// <summary>All harm that can be done to the boss.</summary>
    public int Health
    {
        get
        {
            BattleStatus boss = new(CharacterInfoManager.Instance.GetCharacterInfo(BossCharId)?.GetCharacterStatInfo(MonLvl));
            boss.UpdateStatus(bInit: true);
            return boss.MaxHP;
        }
    }

    /// <summary>All of it for the boss's last bit of health.</summary>
    public int RewardFor(int score) => (int)((long)RewardVal * score / Math.Max(1, Health));

    public RoundSetup SetUp() => RoundManager.Instance.SetUp(BattleModeBase.eMODE.eGUILD_RAID, 1, advSpawnDir, [(BossCharId, MonLvl)]);
}

public sealed class GuildRaidManager : Singleton<GuildRaidManager>
{
    /// <summary>How often a player may go in a week, and how high the levels go.</summary>
    public const int TriesOfWeek = 3, MaxLvl = 30;

    /// <summary>The account's option that holds the level with which the lobby begins.</summary>
    public static string LvlOption(int type) => $"guild_raid_enter_lvl{type}";

    readonly OrderedDictionary<int, GuildRaidInfo> m_DicRaidInfo = [];

    public bool Parse(string fileName) => m_DicRaidInfo.Fill(fileName, "GR/GRInfo", info => info.ID);

    /// <summary>The bosses take turns, each for a week from Monday on.</summary>
    public int GetTypeOfWeek(DateTime day) =>
        m_DicRaidInfo.Count == 0 ? 0 : (day - DateTime.MinValue).Days / 7 % m_DicRaidInfo.Values.Max(info => info.Type) + 1;

    public GuildRaidInfo? GetRaidInfo(int id) => m_DicRaidInfo.GetValueOrDefault(id);

    public GuildRaidInfo? GetRaidInfo(int type, int lvl) => m_DicRaidInfo.Values.FirstOrDefault(info => info.Type == type && info.Lvl == lvl);
}
