using System.Text;

namespace Cairnwake.Game;

/// <summary>One thing that happened to somebody. A hit or a heal is kept as it was then.</summary>
public sealed class HistoryInfo(HistoryInfo.eHISTORY type, BattleObject? owner, string text = "", DamageInfo? record = null, Skill? skill = null)
{
    public enum eHISTORY { eNONE, eMOVE, eUSE_SKILL, eDAMAGE, eRESTORE, eBUFF, eDEBUFF, eSTATUS_EFFECT, eALIVE, eDEAD, eAPPEAR }

    readonly DamageInfo? record = record?.Clone();

    public static HistoryInfo Appeared(BattleObject owner) => new(eHISTORY.eAPPEAR, owner, $"[Appear] ID - {owner.CharacterID}, {owner.ObjectCreateNum}");

    public eHISTORY Type => type;
    public BattleObject? Owner => owner;

    /// <summary>Who was hit or healed.</summary>
    public BattleObject? GetTarget() => record?.Target;
    public int GetValue() => record?.GetValue() ?? 0;

    /// <summary>A hit that missed or was blocked hurt nobody.</summary>
    public bool HasHurt => record is not null && record.IsDamage();

    public bool CheckOwner(BattleObject? obj) => obj != null && owner == obj;
    public bool CheckTarget(BattleObject? obj) => obj != null && record is not null && record.Target == obj;
    public bool CheckSkill(int id) => skill is not null && skill.ID == id;

    public override string ToString() => record is null ? text : text + record.GetValue();
}

/// <summary>
/// What has happened in this battle, turn by turn. Turns are counted over all rounds, as in <see cref="TurnManager.AllTurnCount"/>:
/// whoever asks about one has to count likewise.
/// </summary>
public sealed class HistoryManager : Singleton<HistoryManager>
{
    readonly SortedDictionary<int, List<HistoryInfo>> m_HistoryDictionary = [];
    int m_CurrentTurn;

    static BattleStatisticsManager Statistics => BattleStatisticsManager.Instance;

    /// <summary>A battle begins.</summary>
    public override void Init()
    {
        m_HistoryDictionary.Clear();
        m_CurrentTurn = 0;
    }

    public bool SettingTurn(int turn)
    {
        if (turn <= m_CurrentTurn)
            return false;
        m_CurrentTurn = turn;
        m_HistoryDictionary.Add(turn, []);
        return true;
    }

    // ---- writing

    public void AddAppearHistory()
    {
        foreach (BattleObject obj in PlayManager.Instance.GetAllObjectList())
            AddHistory(obj);
    }

    /// <summary>Before the first turn nothing is kept.</summary>
    public void AddHistory(HistoryInfo? record)
    {
        if (record is not null && m_HistoryDictionary.TryGetValue(m_CurrentTurn, out List<HistoryInfo>? turn))
            turn.Add(record);
    }

    /// <summary>Somebody has appeared.</summary>
    public void AddHistory(BattleObject owner)
    {
        AddHistory(HistoryInfo.Appeared(owner));
        Statistics.AddAppear(owner);
    }

    public void AddHistory(BattleObject owner, BattleTile tile) =>
        AddHistory(new HistoryInfo(HistoryInfo.eHISTORY.eMOVE, owner, $"[Move] x - {tile.m_Index.x}, y - {tile.m_Index.y}"));

    public void AddHistory(BattleSkillBase? skill)
    {
        if (skill is not null)
            AddHistory(new HistoryInfo(HistoryInfo.eHISTORY.eUSE_SKILL, skill.Owner, $"[UseSkill] {skill.ID}", skill: skill.Info));
    }

    public void AddHistory(DamageInfo? record)
    {
        if (record is null)
            return;
        HistoryInfo hit = new(HistoryInfo.eHISTORY.eDAMAGE, record.Owner, "[Damage] ", record);
        AddHistory(hit);
        Statistics.AddDamage(hit);
    }

    public void AddHistory(RestoreInfo? record)
    {
        if (record is null)
            return;
        HistoryInfo heal = new(HistoryInfo.eHISTORY.eRESTORE, record.Owner, "[Restore] ", record);
        AddHistory(heal);
        Statistics.AddRestore(heal);
    }

    public void AddHistory(BattleObject owner, BuffBase? buff, bool isBuff)
    {
        if (buff is not null)
            AddHistory(new HistoryInfo(isBuff ? HistoryInfo.eHISTORY.eBUFF : HistoryInfo.eHISTORY.eDEBUFF, owner));
    }

    public void AddHistory(BattleObject owner, StatusEffect? effect)
    {
        if (effect is not null)
            AddHistory(new HistoryInfo(HistoryInfo.eHISTORY.eSTATUS_EFFECT, owner));
    }

    public void AddHistory(BattleObject? owner, bool isAlive)
    {
        if (owner != null)
            AddHistory(isAlive ? new HistoryInfo(HistoryInfo.eHISTORY.eALIVE, owner) : new HistoryInfo(HistoryInfo.eHISTORY.eDEAD, owner, $"[Dead] {owner.CharacterID}"));
    }

    // ---- reading: of certain types, or of all when none is named

    /// <summary>None for a turn that never was.</summary>
    public List<HistoryInfo>? GetHistoryList(int turn, params HistoryInfo.eHISTORY[] types) =>
        m_HistoryDictionary.TryGetValue(turn, out List<HistoryInfo>? records) ? records.FindAll(record => IsOf(record, types)) : null;

    public List<HistoryInfo> GetHistoryList(params HistoryInfo.eHISTORY[] types) => [.. m_HistoryDictionary.Keys.SelectMany(turn => GetHistoryList(turn, types)!)];

    /// <summary>Of what somebody did or had done to it. Without types it is everything that happened in that turn.</summary>
    public List<HistoryInfo> GetMyHistoryList(int turn, BattleObject obj, params HistoryInfo.eHISTORY[] types) =>
        GetHistoryList(turn, types)?.FindAll(record => types.Length == 0 || record.CheckOwner(obj) || record.CheckTarget(obj)) ?? [];

    public List<HistoryInfo> GetMyHistoryList(BattleObject obj, params HistoryInfo.eHISTORY[] types) =>
        [.. m_HistoryDictionary.Keys.SelectMany(turn => GetMyHistoryList(turn, obj, types))];

    /// <summary>From one turn up to another, which doesn't count any more, and neither does the one that is running.</summary>
    public List<HistoryInfo> GetMyHistoryList(int lowerTurn, int higherTurn, BattleObject obj, params HistoryInfo.eHISTORY[] types)
    {
        List<HistoryInfo> found = [];
        int end = Math.Min(Math.Max(lowerTurn, higherTurn), TurnManager.Instance.AllTurnCount);
        for (int turn = Math.Min(lowerTurn, higherTurn); turn < end; turn++)
            found.AddRange(GetMyHistoryList(turn, obj, types));
        return found;
    }

    static bool IsOf(HistoryInfo record, HistoryInfo.eHISTORY[] types) => types.Length == 0 || types.Contains(record.Type);

    /// <summary>As a text for the server, which isn't JSON at all.</summary>
    public string ToJson()
    {
        StringBuilder text = new();
        foreach ((int turn, List<HistoryInfo> records) in m_HistoryDictionary)
        {
            text.Append($"[{turn} turn [");
            for (int i = 0; i < records.Count; i++)
                text.Append($"[{i + 1}-{records[i]}]");
            text.Append("]]");
        }
        return text.ToString();
    }
}
