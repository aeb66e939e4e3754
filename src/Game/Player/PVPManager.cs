using System.Globalization;

namespace Cairnwake.Game;

/// <summary>The arena of this week, and the player against whom it is fought.</summary>
public sealed class PVPManager : Singleton<PVPManager>
{
    public PVPUserInfo? CurrentUserInfo { get; private set; }

    public int ThisWeekMapId { get; private set; }

    /// <summary>What health and resistances are multiplied by between players.</summary>
    public float PVPHPCorrect { get; private set; }
    public float PVPAttributeCorrect { get; private set; }

    /// <summary>By how many percent less those heroes hit whom the defender has named.</summary>
    public float PVPWeakDamagePer { get; private set; }

    /// <summary>From which the match takes its chance, so that it goes the same way wherever it is fought; 0 if that doesn't matter.</summary>
    public int Seed { get; private set; }

    public override void Init()
    {
        CurrentUserInfo = null;
        ThisWeekMapId = Seed = 0;
        (PVPHPCorrect, PVPAttributeCorrect, PVPWeakDamagePer) = (1, 1, 30);
    }

    public void Parse(Json json)
    {
        if (json.Has("thisWeekMapId"))
            ThisWeekMapId = json["thisWeekMapId"].Int;
        Seed = json["seed"].Int;
        PVPHPCorrect = Factor("PVPHPCorrect") ?? PVPHPCorrect;
        PVPAttributeCorrect = Factor("PVPAttributeCorrect") ?? PVPAttributeCorrect;
        PVPWeakDamagePer = Factor("PVPWeakDamagePer") ?? PVPWeakDamagePer;

        // One that cannot be read must not count as 0: nobody would have any health.
        float? Factor(string member) =>
            json.Has(member) ? float.Parse(json[member].Text ?? "", NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture) : null;
    }

    /// <summary>Reads all that the server tells of a match.</summary>
    public void Meet(Json entered)
    {
        Init();
        if (entered.Has("updatePVPInfo"))
            Parse(entered["updatePVPInfo"]);
        SettingUser(entered);
    }

    /// <summary>Reads the opponent.</summary>
    public void SettingUser(Json userInfo) => (CurrentUserInfo = new()).Parse(userInfo);

    /// <summary>The opponent's.</summary>
    public LeaderInfo? GetLeaderInfo(eCHAR_JOB eJob) => CurrentUserInfo?.Leader(eJob);

    /// <summary>Whose status in the battle this is.</summary>
    public PvPCharacterInfo? GetCharacter(BattleStatus status) => CurrentUserInfo?.ArenaCharacterList.Find(hero => hero.Status == status);
}

/// <summary>Another player, with the team that defends the arena: an opponent, or whose profile is looked at.</summary>
public sealed class PVPUserInfo : ICompany
{
    [FromAnswer("userId", Always = true)] public int m_ID;
    [FromAnswer("userName", Always = true)] public string m_Name = "";
    [FromAnswer("lvl", Always = true)] public int m_Level;

    /// <summary>By job from 1 on.</summary>
    [FromAnswer("leaderLvl#")] public int[] m_LeaderLevel = new int[5];
    [FromAnswer("arenaScore", Always = true)] public int m_ArenaScore;
    [FromAnswer(Always = true)] public int FaceId, BorderId;
    public string Comment = "";

    // All of the owner's heroes, friendships and dolls strengthen each of the heroes.
    [FromAnswer(Always = true)] public int TotalAdvCnt, TotalIntimacy, TotalDollStat;

    /// <summary>The heroes that are weak in attacks on this player, by their index.</summary>
    [FromAnswer("arenaWeakCharIndex#")] public int[] WeakCharIndex = new int[2];

    public List<int> ListAdvSkin { get; } = [];
    public List<PvPCharacterInfo> ArenaCharacterList { get; } = [];

    /// <summary>The team may be shown before the fight.</summary>
    public bool IsTeamVisible { get; private set; }
    public int DollId { get; private set; }
    public int DollLvl { get; private set; }

    /// <summary>0 for none.</summary>
    public int GuildId { get; private set; }
    public string GuildName { get; private set; } = "";
    public int GuildLvl { get; private set; }
    public int GuildMark { get; private set; }
    public int GuildBGColor { get; private set; }

    public void Init()
    {
        DollId = GuildId = 0;
        Comment = "";
        Array.Clear(WeakCharIndex);
        ListAdvSkin.Clear();
        ArenaCharacterList.Clear();
    }

    /// <summary>False when the answer tells of nobody.</summary>
    public bool Parse(Json json)
    {
        Init();
        if (!json.Has("userInfo"))
            return false;
        Json user = json["userInfo"], guild = user["guildInfo"], team = user["teamInfo"];
        user.Fill(this);
        if (user.Has("guildInfo"))
        {
            (GuildId, GuildName, GuildLvl) = (guild["id"].Int, guild["name"].Text ?? "", guild["lvl"].Int);
            (GuildMark, GuildBGColor) = (guild["mark"].Int, guild["bgColor"].Int);
        }
        ListAdvSkin.AddRange(user["skinInfo"].Select(skin => skin.Int));
        IsTeamVisible = !team.Has("visible") || team["visible"].Int == 1;
        if (team.Has("dollId") && team.Has("dollLvl"))
            (DollId, DollLvl) = (team["dollId"].Int, team["dollLvl"].Int);
        foreach (Json member in team["memberInfo"])
        {
            PvPCharacterInfo hero = new(this);
            if (hero.Parse(member))
                ArenaCharacterList.Add(hero);
        }
        return true;
    }

    public LeaderInfo? Leader(eCHAR_JOB job) => LeaderManager.Instance.GetLeaderInfo(job, m_LeaderLevel[(int)job - 1]);
    int ICompany.Heroes => TotalAdvCnt;
    int ICompany.Intimacy => TotalIntimacy;
    IReadOnlyList<int> ICompany.Skins => ListAdvSkin;
    float ICompany.OwnedDolls => TotalDollStat;
    (int Id, int Level) ICompany.Doll => (DollId, DollLvl);
}

/// <summary>A hero that defends the arena.</summary>
public sealed class PvPCharacterInfo(PVPUserInfo owner)
{
    /// <summary>Counted from 1.</summary>
    public int Position { get; private set; }

    /// <summary>Who has more acts earlier.</summary>
    public int Speed { get; private set; }
    public AdvInfo AdvInfo { get; } = new() { MatchUserInfo = owner };
    public BattleStatus Status { get; private set; } = new();
    public int[] SkillOrder { get; } = new int[3];

    /// <summary>False for a hero that can't be read.</summary>
    public bool Parse(Json json)
    {
        if (!json.Has("advInfo") || !AdvInfo.Parse(json["advInfo"], AdvInfo.eADV_TYPE.eENEMY, true))
            return false;
        (Position, Speed) = (json["pos"].Int, json["speed"].Int);
        TeamMemeberInfo.ReadOrder(json["skillOrder"].Text ?? "", SkillOrder);
        Status = new BattleStatus(AdvInfo.statInfo);
        Status.UpdateStatus(true);
        return true;
    }
}

/// <summary>A fight in the arena, attacked or defended.</summary>
public sealed class PVPMatchInfo : IAnswerRecord
{
    public enum eMATCH_TYPE { eMATCHING, eREVENGE }

    /// <summary>As the attacker sees it.</summary>
    public enum eRESULT_TYPE { eLOSE, eWIN }

    public enum eREVENGE_RESULT_TYPE { eNONE, eWIN, eLOSE }

    /// <summary>Heroes on each side.</summary>
    public const int MAX_ADV_COUNT = 5;

    [FromAnswer("id", Always = true)] public int MatchId;
    [FromAnswer(Always = true)] public int AttackUserId, MatchUserId;
    [FromAnswer(Always = true)] public string MatchUserName = "";
    [FromAnswer("matchUserLvl", Always = true)] public int lvl;
    [FromAnswer("arenaScore", Always = true)] public int score;
    [FromAnswer("arenaRank")] public int rank;
    public int FaceId, borderId;
    public int AddMyScore, AddEnemyScore;

    /// <summary>An <see cref="eMATCH_TYPE"/>, an <see cref="eRESULT_TYPE"/> and an <see cref="eREVENGE_RESULT_TYPE"/>.</summary>
    public int MatchType, Result, Revenge;
    public DateTime RegDate;

    /// <summary>Somebody has counted who did how much.</summary>
    public bool HasStatistics;

    public bool Parse(Json json) => json.Fill(this);

    public bool IsMyAttack() => AttackUserId == UserInfo.Instance.id;

    /// <summary>For the player, whichever side that was.</summary>
    public bool IsWon => Result == (int)eRESULT_TYPE.eWIN == IsMyAttack();

    public string GetMatchTitle() => TextManager.Instance.GetClientText($"ARENA_BATTLE_TYPE_{(IsMyAttack() ? 0 : 1)}_{(IsWon ? 1 : 0)}");
}

/// <summary>A place in the arena's ranking.</summary>
public sealed class PVPRankUserInfo : IAnswerRecord
{
    [FromAnswer("id", Always = true)] public int userId;
    [FromAnswer("name", Always = true)] public string userName = "";
    [FromAnswer(Always = true)] public int lvl, faceId;
    [FromAnswer("arenaScore", Always = true)] public int score;
    [FromAnswer("arenaRank")] public int rank;
    public int borderId;

    public bool Parse(Json json) => json.Fill(this);
}
