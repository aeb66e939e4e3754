/*
 * Applies a rune's upgrade options to battle events, from values copied out of its slot when it is
 * built. Before a chain, heal or hit takes effect, UpdateSituation changes the record carried in
 * the arguments; after a hit or a new shield link it heals the owner or adds armour to the link.
 * It answers false in each case, whether or not something was changed.
 */
using static Utils.eRUNE_UPGRADE_STATUS;

namespace Cairnwake.Game;

/// <summary>What a rune does in a battle beside its stats. Its level at the start of the battle counts.</summary>
public sealed class BattleRune : BattleEffectInterface
{
    readonly float[] values = new float[(int)eRUNE_UPGRADE_STATUS.eCOUNT];

    public BattleRune(BattleObject owner, ItemSlot slot)
    {
        Owner = owner;
        for (int i = 0; i < values.Length; i++)
            values[i] = slot.GetRuneUpgradeStatValue((eRUNE_UPGRADE_STATUS)i);
    }

    public BattleObject Owner { get; }

    /// <summary>What its options of this kind come to.</summary>
    public float GetOptionVal(eRUNE_UPGRADE_STATUS kind) => values[(int)kind];

    public int GetPriority() => 0;

    public void Release() { }

    public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        switch (situation)
        {
            case eSITUATION.eADD_CHAIN_BEFORE when target == Owner && hash?.ChainBuff is Buff chain:
                chain.MultiplyFactor += GetOptionVal(eCHAIN_COMBO_DAMAGE);
                break;
            case eSITUATION.eRESTORE_BEFORE when hash?.RestoreInfo is { } heal && heal.Owner == Owner:
                AddRatio(heal, GetOptionVal(eHEAL_DAMAGE));
                break;
            case eSITUATION.eDAMAGED_BEFORE when hash?.DamageInfo is { } hit:
                AddRatio(hit, ChangeOf(hit));
                break;
            case eSITUATION.eDAMAGED_AFTER when hash?.DamageInfo is { } hit && hit.Owner == Owner:
                // Percent of the damage dealt, by the kind of hit: 10 percent of a hit for 250
                // heals 25. Hits of neither kind give 0 and no heal.
                float part = hit.IsMoveDamage() ? GetOptionVal(eMOVE_ATTACK_BLOOD_SUCKING) : hit.IsSkillDamage() ? GetOptionVal(eSKILL_ATTACK_BLOOD_SUCKING) : 0;
                if (part > 0)
                    new RestoreInfo(Owner, Owner, BattleMath.Round(part * hit.GetValue() * 0.01f)).Apply();
                break;
            case eSITUATION.eADD_SHIELD_LINK_AFTER when GetOptionVal(eSHIELD_LINK_ARMOR) is not 0 and var more && PlayManager.Instance.GetShieldLinkBuff(Owner) is { } link:
                link.AddBuff(eBUFF.eARMOR, more, 0);
                // The link's buff was changed in place, so the stats already worked out from it
                // have to be worked out again.
                Owner.UpdateStatus();
                break;
        }
        return false;
    }

    static void AddRatio(DamageInfo record, float percent)
    {
        if (percent != 0)
            record.AddRatio(percent);
    }

    float ChangeOf(DamageInfo hit)
    {
        // The two fissure options count only in that mode, and only for records that are damage.
        bool inFissure = PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eFISSURE_DUNGEON) && hit.IsDamage();
        float change = inFissure && hit.Target == Owner ? -GetOptionVal(eFISSURE_DUNGEON_ARMOR) : 0;
        // Added to what the target side gave: with 8 fissure armour, 10 skill damage and 5 fissure
        // damage, a skill that hits its own caster there comes to -8 + 10 + 5 = 7 percent.
        if (hit.Owner == Owner)
            change += (hit.IsSkillDamage() ? GetOptionVal(eSKILL_DAMAGE) : hit.IsMoveDamage() ? GetOptionVal(eMOVE_DAMAGE) : 0) + (inFissure ? GetOptionVal(eFISSURE_DUNGEON_DAMAGE) : 0);
        return change;
    }
}
