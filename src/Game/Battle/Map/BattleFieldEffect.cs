namespace Cairnwake.Game;

/// <summary>What covers the ground of a tile, and whom it touches.</summary>
public sealed class BattleFieldEffect(BattleTile owner)
{
    public enum eFIELD_EFFECT
    {
        eNONE,
        eSWAMP,
        eARMOR_DOWN,
        eATTR_DOWN,
        eFLAME1,
        eFLAME2,
        eDARK_FLAME,
        eSEAL,
        eRESTORE,
        eSE_FLAME,
        eWATER,
        eBOSS_WATER,
        eBOSS_ICE,
        eSEAT_WATER,
        eBAZAQ_VOLCANO,
        eSMOKE,
    }

    public BattleTile OwnerTile => owner;

    public BattleObject? Caster { get; private set; }

    public float Value { get; private set; }

    public eFIELD_EFFECT FieldType
    {
        get;
        private set
        {
            field = value;
            if (owner.Map != null)
                owner.Map.TellFieldEffect(owner, value != eFIELD_EFFECT.eNONE);
        }
    }

    public void SetFieldEffect(BattleObject? caster, eFIELD_EFFECT fieldType, int turn, int group, float value, bool toEnemy, bool bInfinity) { }

    public void Release(bool deactiveParticle) => FieldType = eFIELD_EFFECT.eNONE;

    /// <summary>Hears of every situation of the battle, and counts its turns by it.</summary>
    public void UpdateSituation(eSITUATION eSituation) { }

    /// <summary>At the start of the turn of whoever stands here; true when something happened.</summary>
    public bool ApplyFieldEffect(BattleObject target) => false;

    /// <summary>When somebody steps onto the tile.</summary>
    public bool ApplyPassedFieldEffect(BattleObject target) => false;

    public bool CheckTarget(BattleObject? obj) => false;

    /// <summary>What it changes for somebody who stands on it.</summary>
    public List<Buff>? GetBuffList(BattleObject target) => null;
}
