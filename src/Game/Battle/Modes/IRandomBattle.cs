namespace Cairnwake.Game;

/// <summary>The rules of a random battle, which hears of everything first. In its round it says in place of the mode when it is over.</summary>
public interface IRandomBattle : BattleEffectInterface
{
    /// <summary>Whoever finds that it is over starts what comes then, as in <see cref="BattleModeBase"/>.</summary>
    bool CheckEndBattle();
}
