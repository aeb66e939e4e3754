namespace Cairnwake.Game;

/// <summary>A guild: the player's own, or one that a list shows.</summary>
public sealed class GuildInfo
{
    /// <summary>The price of taking back all skill points, in cash stones, and that of founding a guild, in gold.</summary>
    public const int SKILL_INIT_NEED_CASH = 200, GUILD_CREATE_NEED_GOLD = 100000;

    /// <summary>0 for no guild.</summary>
    [FromAnswer(Always = true)] public int Id;
    public string Name = "";
    public int Mark, BgColor;
    public DateTime RegDate;
    public string Comment = "", Noti = "";
    public int Lvl, Exp;
    [FromAnswer("memberCnt")] public int MemCnt;
    public int MaxMemCnt;

    /// <summary>So many want to join of whom the player, who is the master, doesn't know yet.</summary>
    public int RequestCnt;

    /// <summary>Whoever wants to join needn't ask.</summary>
    public bool IsAtOnceJoin;
    public int MasterUserId;

    /// <summary>Those that are not spent yet.</summary>
    public int SkillPoint;

    public List<GuildMemberInfo> ListMember { get; } = [];

    /// <summary>The level of each skill; the first place is that of <see cref="GuildSkillInfo.eSKILL_TYPE"/> 1.</summary>
    public int[] SkillLvl { get; } = new int[4];

    /// <summary>Something has changed in it while the player was elsewhere.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>Back to no guild.</summary>
    public void Init()
    {
        Id = RequestCnt = 0;
        IsOutdated = false;
        Mark = BgColor = 1;
        Name = Comment = Noti = "";
        Array.Clear(SkillLvl);
        ListMember.Clear();
    }

    /// <summary>Takes what the answer tells of a guild with its members, in place of all that was known. Without a guild in it nothing changes.</summary>
    public void Replace(Json json)
    {
        if (!json.IsObject)
            return;
        Init();
        Parse(json);
    }

    /// <summary>Takes what the answer tells. Members are added to those that are there.</summary>
    public bool Parse(Json json)
    {
        json.Fill(this);
        Comment = Lines(Comment);
        Noti = Lines(Noti);
        SkillPoint += json["addSkillPoint"].Int;
        if (json.Has("skillLvl"))
            for (int i = 0; i < SkillLvl.Length; i++)
                SkillLvl[i] = json["skillLvl"][i].Int;
        foreach (Json member in json["memberInfo"])
        {
            GuildMemberInfo info = new();
            info.Parse(member);
            ListMember.Add(info);
        }
        foreach (Json member in json["updateMemberInfo"])
            GetMemberInfo(member["userId"].Int)?.Parse(member);
        return true;
    }

    public GuildMemberInfo? GetMemberInfo(int userId) => ListMember.Find(member => member.UserId == userId);

    public GuildMemberInfo? GetMaserInfo() => ListMember.Find(member => member.Class == (int)GuildMemberInfo.eCLASS.eMASTER);

    public bool IsJoinOk() => MemCnt < MaxMemCnt;

    public bool HasGuildSkill(GuildSkillInfo.eSKILL_TYPE eSkillType) => LevelOf(eSkillType) > 0;

    public int GetSkillValue(GuildSkillInfo.eSKILL_TYPE eSkillType) =>
        HasGuildSkill(eSkillType) ? GuildSkillManager.Instance.GetGuildSkillValue(eSkillType, LevelOf(eSkillType)) : 0;

    /// <summary>All that a guild of this level has, spent or not.</summary>
    public int GetMaxSkillPoint() => GuildLevelUpManager.Instance.GetMaxSkillPoint(Lvl);

    int LevelOf(GuildSkillInfo.eSKILL_TYPE eSkillType) => SkillLvl.ElementAtOrDefault((int)eSkillType - 1);

    /// <summary>Players write a line break also as \n.</summary>
    static string Lines(string text) => text.Replace("\\n", "\n");
}

public sealed class GuildMemberInfo
{
    public enum eCLASS { eMASTER = 1, eSUB_MASTER = 2, eBEGINNER = 9 }

    public int UserId, lvl, FaceId, borderId;
    public string Name = "";

    /// <summary>An <see cref="eCLASS"/>.</summary>
    public int Class;
    public DateTime RegDate, lastLoginDate, attendDate;

    /// <summary>Still in the game.</summary>
    public bool isHere;

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>Something that happened in the guild.</summary>
public sealed class GuildHistoryInfo
{
    public enum TYPE { eMEMBER_MANAGE = 1, eNOTI }

    public enum MSG_TYPE { eJOIN = 1, eLEAVE, eDEPORT, eNOTI_CHANGE, eCREATE, eLVLUP, eMASTER_CHANGE, eRAID_CLEAR, eATTEND }

    /// <summary>A <see cref="TYPE"/> and a <see cref="MSG_TYPE"/>.</summary>
    [FromAnswer(Always = true)] public int Type, MsgType;

    /// <summary>Who or what it was about, and the points won against a boss.</summary>
    public string Val1 = "";
    public int Val2;
    [FromAnswer(Always = true)] public DateTime RegDate;

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>Somebody asks to join a guild.</summary>
public sealed class GuildRequestInfo
{
    [FromAnswer(Always = true)] public int RequestUserId, GuildId;
    public string RequestUserName = "";
    public int RequestUserFaceId, RequestUserBorderId;
    public DateTime lastLoginDate, RegDate;

    /// <summary>Still in the game.</summary>
    public bool isHere;

    /// <summary>The server spells it so.</summary>
    [FromAnswer("requestUserdLvl")] public int lvl;

    public bool Parse(Json json) => json.Fill(this);
}
