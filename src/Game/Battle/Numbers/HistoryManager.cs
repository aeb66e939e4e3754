namespace Cairnwake.Game;

/// <summary>What has happened in this battle, turn by turn as <see cref="TurnManager"/> counts them over all rounds.</summary>
public sealed class HistoryManager : Singleton<HistoryManager>
{
    public bool SettingTurn(int turn) => false;
    public void AddAppearHistory() { }
    public void AddHistory(HistoryInfo? record) { }

    /// <summary>Somebody has appeared.</summary>
    public void AddHistory(BattleObject? owner) { }
    public void AddHistory(BattleObject owner, BattleTile tile) { }
    public void AddHistory(BattleSkillBase? skill) { }
    public void AddHistory(DamageInfo? record) { }
    public void AddHistory(RestoreInfo? record) { }
    public void AddHistory(BattleObject owner, BuffBase? buff, bool isBuff) { }
    public void AddHistory(BattleObject owner, StatusEffect? effect) { }
    public void AddHistory(BattleObject? owner, bool isAlive) { }

    public List<HistoryInfo>? GetHistoryList(int turn, params HistoryInfo.eHISTORY[] types) => null;
    public List<HistoryInfo> GetHistoryList(params HistoryInfo.eHISTORY[] types) => [];
    public List<HistoryInfo> GetMyHistoryList(int turn, BattleObject obj, params HistoryInfo.eHISTORY[] types) => [];
    public List<HistoryInfo> GetMyHistoryList(BattleObject obj, params HistoryInfo.eHISTORY[] types) => [];
    public List<HistoryInfo> GetMyHistoryList(int lowerTurn, int higherTurn, BattleObject obj, params HistoryInfo.eHISTORY[] types) => [];

    /// <summary>As one line of text for the server.</summary>
    public string ToJson() => "";
}

/// <summary>One thing that happened to somebody.</summary>
public class HistoryInfo(BattleObject? owner, HistoryInfo.eHISTORY type)
{
    public enum eHISTORY { eNONE, eMOVE, eUSE_SKILL, eDAMAGE, eRESTORE, eBUFF, eDEBUFF, eSTATUS_EFFECT, eALIVE, eDEAD, eAPPEAR }

    public BattleObject? Owner { get; } = owner;
    public eHISTORY Type { get; } = type;
}
