namespace Cairnwake.Game;

/// <summary>What hears of the situations of a battle and may change them.</summary>
public interface BattleEffectInterface;

/// <summary>A skill at work in a battle.</summary>
public abstract partial class BattleSkillBase : BattleEffectInterface;
