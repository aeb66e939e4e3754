namespace Cairnwake.Game;

/// <summary>What hears of the situations of a battle. Lower priorities are told first.</summary>
public interface BattleEffectInterface
{
    bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash);

    int GetPriority();
}

/// <summary>
/// What a situation is about. Who listens before something happens may change these things, or put others in their place;
/// who told of it goes on with what stands here then. The same object goes along afterwards.
/// </summary>
public sealed class SituationArgs
{
    public BattleObject? Character { get; init; }
    public BattleTile? Tile { get; init; }
    public BattleSkillBase? BattleSkill { get; init; }
    public DamageInfo? DamageInfo { get; init; }
    public RestoreInfo? RestoreInfo { get; init; }
    public ReflectInfo? ReflectInfo { get; init; }
    public BuffBase? Buff { get; init; }
    public BuffBase? Debuff { get; init; }
    public StatusEffect? StatusEffect { get; init; }

    /// <summary>What an ally gives who walks through him, and that ally.</summary>
    public BuffBase? ChainBuff { get; init; }
    public BattleObject? SupportObject { get; init; }

    /// <summary>The state that somebody is about to take on; none keeps him in his own.</summary>
    public StateBase? State { get; set; }
}
