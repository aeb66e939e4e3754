namespace Cairnwake.Game;

/// <summary>Who did how much in a battle.</summary>
public sealed partial class BattleStatisticsManager : Singleton<BattleStatisticsManager>
{
    /// <summary>The player attacked, in a match that the server kept.</summary>
    public bool IsAttack { get; set; }

    public void SetJson(Json json) { }
}
