namespace Cairnwake.Game;

/// <summary>Poison, sleep, fear and the like, on one battle object.</summary>
public sealed class StatusEffect(eSTATUS_EFFECT type, BattleObject? caster, BattleObject target)
{
    public eSTATUS_EFFECT Type { get; private set; } = type;
    public BattleObject? Caster { get; } = caster;
    public BattleObject Target { get; } = target;
    public int Turn { get; set; }
    public int Probability => 0;

    /// <summary>The caster's damage when it was cast.</summary>
    public float DamageValue { get; set; }

    /// <summary>What it changes while it lasts, by <see cref="eBUFF"/>.</summary>
    public BuffValue[] Values { get; private set; } = new BuffValue[(int)eBUFF.eCOUNT];

    /// <summary>Turns it into another one, or into none before it takes hold.</summary>
    public void SetType(eSTATUS_EFFECT type) => Type = type;
    public int GetDotDamage(int index) => 0;
    public int GetInfoValue(int index) => 0;
    public string GetTitle() => "";
    public string GetDesc() => "";
    public StatusEffect Clone() => (StatusEffect)MemberwiseClone();
    public bool IsPhysical() => false;
    public bool IsMagical() => false;
}
