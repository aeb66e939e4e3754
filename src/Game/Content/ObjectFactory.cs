namespace Cairnwake.Game;

/// <summary>Starts effects by name, and stands battle objects on their tiles.</summary>
public static partial class ObjectFactory
{
    public static BattleObstacle? ActiveTestObstacle(int id, int tileX, int tileY, bool bCustom, int nLimitTurn) => null;

    /// <summary>An effect that goes back by itself when it is over.</summary>
    public static ParticleEffect? ActiveAutoParticleEffect(
        string bundleName, string effName, bool bPlayOnAwake, BattleObject? target = null,
        ParticleEffect.eATTACHMENT_PART attachType = ParticleEffect.eATTACHMENT_PART.eNONE, bool bFollowZ = false, bool bFollowRot = false) => null;

    /// <summary>An effect that stays until it is given back.</summary>
    public static ParticleEffect? ActiveLoopParticleEffect(
        string bundleName, string effName, bool bPlayOnAwake, BattleObject? target = null,
        ParticleEffect.eATTACHMENT_PART attachType = ParticleEffect.eATTACHMENT_PART.eNONE, bool bFollowZ = false, bool bFollowRot = false) => null;

    public static bool DeactiveParticleEffect(ParticleEffect? particleEff, bool bIfFalseDestroy) => false;
}
