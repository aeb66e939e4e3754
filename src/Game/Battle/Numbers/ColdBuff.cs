namespace Cairnwake.Game;

/// <summary>Slows down, more with each touch of it, until its carrier has no point of action left; then it bursts.</summary>
public sealed class ColdBuff : Buffs
{
    public const string RES_NAME = "41096";
    public const int TURN = 2;

    public ColdBuff(BattleObject? caster) : base(eTYPE.eCOLD, 0, TURN) => Caster = caster;
    public ColdBuff(BattleObject? caster, float stdDamage) : this(caster) { }

    public void ExplodeCold(bool bRemove) { }
}
