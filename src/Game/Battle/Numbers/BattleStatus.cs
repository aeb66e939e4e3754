namespace Cairnwake.Game;

/// <summary>The stats of a battle object as they are at the moment.</summary>
public sealed partial class BattleStatus(CharacterStatInfo? statInfo = null)
{
    /// <summary>The stats of the character itself.</summary>
    public CharacterStatInfo? StatInfo { get; set; } = statInfo;

    public int Level => StatInfo?.m_Level ?? 0;

    /// <summary>By how much its skills reach further.</summary>
    public int AddSkillArea { get; set; }

    /// <summary>Takes the character's stats over as they are; a fresh status has all its health.</summary>
    public void UpdateStatus(bool bInit) { }
}
