namespace Cairnwake.Game;

/// <summary>The rules of a random battle, which hold for its round in place of those of the mode.</summary>
public interface IRandomBattle
{
    /// <summary>Hears of everything before all others.</summary>
    void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash);

    /// <summary>Like that of <see cref="BattleModeBase"/>: whoever finds that it is over starts what comes then.</summary>
    bool CheckEndBattle();
}
