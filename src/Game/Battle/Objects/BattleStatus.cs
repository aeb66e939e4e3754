namespace Cairnwake.Game;

/// <summary>The stats of a battle object as they are at the moment.</summary>
public sealed partial class BattleStatus
{
    /// <summary>By how much its skills reach further.</summary>
    public int AddSkillArea { get; set; }
}
