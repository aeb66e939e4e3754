namespace Cairnwake.Game;

/// <summary>The one status effect that a battle object can suffer at a time: whether it takes hold, what it does, and when it ends.</summary>
public sealed class StatusEffectMachine(BattleObject owner)
{
    public StatusEffect? CurrentStatusEffect { get; private set; }

    public BattleObject Owner => owner;
    public bool HasStatusEffect() => CurrentStatusEffect is not null;
    public bool HasStatusEffect(eSTATUS_EFFECT type) => CurrentStatusEffect?.Type == type;
    public bool IsPhysical() => CurrentStatusEffect?.IsPhysical() ?? false;
    public bool IsMagical() => CurrentStatusEffect?.IsMagical() ?? false;

    public void AddStatusEffect(BattleObject? caster, eSTATUS_EFFECT type, int percent, bool usePreEffect = true, string preEffectName = "", string preSoundName = "") { }

    /// <summary>Puts one in place as it was in the round before.</summary>
    public void ForcedSettingStatusEffect(eSTATUS_EFFECT type, int turns, float damageValue) { }

    /// <summary>Drops it without a word.</summary>
    public void Release() => CurrentStatusEffect = null;
    public void ReleaseStatusEffect() => CurrentStatusEffect = null;

    public void RecoveryStatusEffects(bool withEffect) { }
    public void RecoveryStatusEffects(string effectName, string soundName) { }

    /// <summary>Its owner's turn is over.</summary>
    public void NextTurn(bool refreshUI) { }

    /// <summary>Its owner's turn begins: true when it hurt.</summary>
    public bool ApplyStatusEffect() => false;
    public bool WillDie() => false;

    /// <summary>The turn is lost.</summary>
    public bool IsEnd() => false;
    public bool Damaged() => false;
    public void BlowWaterBomb() { }
    public bool IsControllable() => true;
    public bool IsMovable() => true;
    public bool HasResist(eSTATUS_EFFECT type) => false;
    public string GetIconName() => "ConditionNormal_01";
    public void EffectIMMUNITY() { }
}
