namespace Cairnwake.Game;

/// <summary>The stats of a battle object as they are at the moment.</summary>
public sealed partial class BattleStatus
{
    public BattleStatus(CharacterStatInfo? statInfo = null) => Level = statInfo?.m_Level ?? 0;

    public int Level { get; set; }

    public void UpdateStatus(bool bInit) { }

    /// <summary>By how much its skills reach further.</summary>
    public int AddSkillArea { get; set; }
}
