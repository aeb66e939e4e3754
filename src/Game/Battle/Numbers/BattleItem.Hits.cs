/*
 * Carries out what an item's effect does to a single hit, in two halves that both switch on Kind.
 * BeforeHit changes the hit itself: added damage, buffs for its owner, its attribute or its ratio.
 * AfterHit reads how the hit went, and answers with healing, points of action, buffs or status
 * effects. Value is mostly the strength, while Condition means something else from kind to kind. A
 * kind whose guard fails does nothing for that hit.
 */
using static Cairnwake.Game.ItemEffectInfo.eEFFECT;

namespace Cairnwake.Game;

partial class BattleItem
{
    /// <summary>Changes a hit that its owner deals or takes, before it lands.</summary>
    void BeforeHit(DamageInfo hit)
    {
        if (!Effect.CheckAttrCondition(hit.DamageType))
            return;
        // Both are true when somebody hits himself, so a case that means a foreign hit has to rule
        // the other one out.
        bool deals = hit.Owner == Owner, takes = hit.Target == Owner;
        // The target's status effects are read before the hit lands, so one that this hit brings
        // does not count yet.
        bool walks = deals && hit.IsMoveDamage(), casts = deals && hit.IsSkillDamage(), suffers = hit.Target.StatusEffectMachine.HasStatusEffect();
        switch (Kind)
        {
            case eATTACK_ADDED_DAMAGE when deals && hit.IsReflectableDamaged():
            case eMOVE_ATTACK_ADDED_DAMAGE when walks:
            case eMOVE_ATTACK_ADDED_DAMAGE_TARGET_HAS_SE when walks && suffers:
            case eSKILL_ATTACK_ADDED_DAMAGE when casts:
            case eSKILL_ATTACK_ADDED_DAMAGE_TARGET_HAS_SE when casts && suffers:
            // Chance stands last in the guards, so it is rolled only for a hit that the effect
            // could change at all.
            case eSKILL_ATTACK_ADDED_DAMAGE_CHANCE when casts && Chance():
                AddDamage(hit, Value);
                break;
            case eSKILL_ATTACK_ADDED_DAMAGE_NEAREST_TARGET when casts:
                // Nearer is stronger. With Condition 5 and Value 4, a target 2 steps away gives (5
                // - 2) * 4 = 12 percent. From 5 steps on it is 0, and AddDamage drops it.
                AddDamage(hit, (Condition - StepsTo(hit.Target)) * Value);
                break;
            case eSKILL_ATTACK_ADDED_DAMAGE_DISTANT_TARGET when casts:
                // Farther is stronger, up to Condition. With the same numbers a target 7 steps
                // away counts as 5 and gives 20 percent.
                AddDamage(hit, StepsTo(hit.Target) * Value);
                break;

            case eMOVE_ATTACK_INCREASE_PIERCE when walks:
            case eMOVE_ATTACK_INCREASE_PIERCE_TARGET_HAS_SE when walks && suffers:
            case eSKILL_ATTACK_INCREASE_PIERCE when casts:
            case eSKILL_ATTACK_INCREASE_PIERCE_TARGET_HAS_SE when casts && suffers:
                hit.AddOwnerBuff(eBUFF.ePIERCE, Value, 0);
                break;
            case eMOVE_ATTACK_INCREASE_CRIDMG when walks:
            case eMOVE_ATTACK_INCREASE_CRIDMG_TARGET_HAS_SE when walks && suffers:
            case eSKILL_ATTACK_INCREASE_CRIDMG when casts:
                hit.AddOwnerBuff(eBUFF.eCRITICAL_DAMAGE, Value, 0);
                break;
            case eMOVE_ATTACK_INCREASE_CRI_TARGET_HAS_SE when walks && suffers:
            case eSKILL_ATTACK_INCREASE_CRI when casts:
                hit.AddOwnerBuff(eBUFF.eCRITICAL, Value, 0);
                break;
            case eMOVE_ATTACK_INCREASE_ACCURACY when walks:
            case eSKILL_ATTACK_INCREASE_ACCURACY when casts:
                hit.AddOwnerBuff(eBUFF.eACCURACY, Value, 0);
                break;
            // Each full Condition of dodge gives Value once: dodge 37 with Condition 10 and Value
            // 2 gives 3 * 2 = 6. Condition has to be at least 1, as it divides, and a result of 0
            // adds no buff.
            case eMOVE_ATTACK_INCREASE_CRITICAL_HIGHER_DODGE when walks && Condition >= 1 && (int)(Owner.Status.Dodge / Condition) * Value is > 0 and var nimble:
                hit.AddOwnerBuff(eBUFF.eCRITICAL, nimble, 0);
                break;
            // Condition only switches this on; it does not enter the amounts.
            case eMOVE_ATTACK_INCREASE_PIERCE_AND_CRITICAL when walks && Condition >= 1:
                hit.AddOwnerBuff(eBUFF.ePIERCE, Value, 0);
                hit.AddOwnerBuff(eBUFF.eCRITICAL, Value, 0);
                break;

            case eMOVE_ATTACK_CHANGE_ATTACK_ATTR when walks:
            case eMOVE_ATTACK_CHANGE_ATTACK_ATTR_CHANCE when walks && Chance():
                // With eNONE there is nothing to lend, and the hit keeps its own attribute.
                if (lent != BattleAttribute.eTYPE.eNONE)
                    hit.SetBattleAttr(lent);
                break;
            // Breaks dodge as well as block, though the kind names only the block. It needs a
            // MoveDamageInfo, since the two switches are set on that type.
            case eMOVE_ATTACK_INVALIDITY_BLOCK when deals && hit is MoveDamageInfo blow:
                blow.SetBreakBlock(true);
                blow.SetBreakDodge(true);
                break;

            case eMOVE_ATTACK_CHANGE_ATTACK_DAMAGE_CHANCE when walks && Chance():
            case eSKILL_ATTACK_CHANGE_ATTACK_DAMAGE_CHANCE when casts && Chance():
            case eSKILL_ATTACK_INCREASE_DAMAGE or eATTR_SKILL_ATTACK_INCREASE_DAMAGE when casts:
            case eBACK_ATTACK_INCREASE_DAMAGE when deals && hit.IsDamage() && IsBehind(hit.Target):
            case eINCREASE_DAMAGE_TO_BOSS when deals && hit.Target.IsBoss():
            // The mode of the battle decides here; the target itself is not asked whether it is a
            // boss.
            case eINCREASE_DAMAGE_TO_FISSURE_BOSS when deals && InFissure:
                hit.AddRatio(Value);
                break;
            case eADD_DAMAGE_ENEMY_COUNT when casts:
                // Grows with the crowd: Value 5 against 3 enemies adds 15.
                hit.AddRatio(Value * TurnManager.Instance.GetEnemyList(Owner, false, false).Count);
                break;
            case eDAMAGE_TAKEN_REDUCE when takes && hit.IsDamage():
            case eDAMAGE_TAKEN_REDUCE_HAS_SILENCE when takes && hit.IsDamage() && Owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSILENCE):
            // Unlike its neighbours, this one softens a hit that the owner deals: a confused owner
            // who strikes his own team does less harm.
            case eMOVE_ATTACK_REDUCE_DAMAGE_OURSIDE_HAS_CONFUSE when walks && Owner.IsTeam(hit.Target) && Owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eCONFUSE):
            case eDECREASE_DAMAGE_TAKEN_TO_FISSURE_BOSS when takes && hit.Owner != null && InFissure:
                hit.AddRatio(-Value);
                break;
            // Value only switches this on. The change is drawn anew for each hit, from -50 to 49
            // with both ends included, so it can help or harm the owner.
            case eDAMAGE_TAKEN_50_FROM_150 when takes && hit.IsDamage() && Value >= 1:
                hit.AddRatio(World.Current.Chance.Int(-50, 49));
                break;
            // An attacker is required, as there must be somebody to throw the damage back at.
            case eREFLECT_MAGICAL_DAMAGE when takes && hit.Owner != null && hit.IsReflectableDamaged() && Chance():
                new ReflectInfo(hit, 100).Apply();
                break;
        }
    }

    /// <summary>Answers a hit that its owner has dealt or taken. Whoever has no health left is not dead yet.</summary>
    void AfterHit(DamageInfo hit)
    {
        bool deals = hit.Owner == Owner, takes = hit.Target == Owner, walks = deals && hit.IsMoveDamage(), casts = deals && hit.IsSkillDamage();
        // Asks for the health and not for IsAlive, which can still be true at this point.
        bool felled = deals && hit.Target.Status.CurrentHP <= 0;
        switch (Kind)
        {
            case eMOVE_ATTACK_BLOODSUCKING or e118 when walks:
            case eMOVE_ATTACK_BLOODSUCKING_TARGET_HAS_SE when walks && hit.Target.StatusEffectMachine.HasStatusEffect():
            case eSKILL_ATTACK_BLOODSUCKING or e119 when casts:
                // Value is a percentage of the damage: a hit of 250 with Value 10 heals 25. The
                // flag marks the healing of e118 and e119 apart from the other kinds.
                new RestoreInfo(Owner, Owner, BattleMath.Round(hit.GetValue() * Value * 0.01f)) { IsVampItemSetEffect = Kind is e118 or e119 }.Apply();
                break;
            case eRESTORE_HP_DAMAGE_TAKEN when takes && hit.IsDamage() && Chance():
                // Heals half as much in battles between players: Value 20 gives 10.
                Restore(Battle.IsPVPMode() ? Value * 0.5f : Value);
                break;
            case eOWNER_BLOCKED_RESTORE_HP when takes && hit.IsBlock():
                Restore(Value);
                break;

            case eTARGET_BLOCKED_RESTORE_AP when takes && hit.IsBlock() && Value >= 1:
            // Shares its body with the block above, but not the demand for a Value of at least 1.
            case eKILLED_TARGET_RESTORE_AP when felled:
                Battle.RemainAP += Value;
                break;
            case eOWNER_BLOCKED_INCREASE_BLOCK when takes && hit.IsBlock() && Value >= 1:
                Give(Owner.BuffMachine.PassiveBuffs, Condition, eBUFF.eBLOCK, Value);
                break;
            case eDODGE_INCREASE_DODGE when takes && hit.IsMiss() && Value >= 1:
                Give(Owner.BuffMachine.Buffs, 1, eBUFF.eDODGE, Value);
                break;
            // MineIn looks for a buff that this thing has already given. While there is one,
            // further hits add nothing, so the bonus does not pile up.
            case eGET_HIT_INCREASE_PIERCE when IsHurt() && MineIn(Owner.BuffMachine.Buffs) is null:
                Give(Owner.BuffMachine.Buffs, Condition, eBUFF.ePIERCE, Value);
                break;
            case eGET_HIT_INCREASE_CRITICAL when IsHurt() && MineIn(Owner.BuffMachine.Buffs) is null:
                Give(Owner.BuffMachine.Buffs, Condition, eBUFF.eCRITICAL, Value);
                break;
            // The attacker is weakened, so he has to be there still and have health left. The buff
            // goes into his debuffs with a negative Value, again only one at a time.
            case eGET_HIT_DECREASE_ARMOR when takes && hit.IsDamage() && hit.Owner.Alive() is { Status.CurrentHP: >= 1 } foe && MineIn(foe.BuffMachine.Debuffs) is null:
                Give(foe.BuffMachine.Debuffs, Condition, eBUFF.eARMOR, -Value);
                break;
            case eENEMY_KILL_INCREASE_DAMAGE when felled && hit.IsReflectableDamaged():
                GrowFurther(eBUFF.eDAMAGE);
                break;
            // Hits that the owner deals to himself are left out, or he could harden his own armor
            // with them.
            case eINCREASE_ARMOR_DAMAGE_TAKEN when takes && !deals && Owner.IsAlive():
                GrowFurther(eBUFF.eARMOR);
                break;
            case eATTACK_TARGET_DECREASE_AP when deals && hit.IsDamage() && hit.Target.IsAlive():
                Tire(hit.Target.BuffMachine.Debuffs);
                break;

            // The guards of the status effects ask only for the kind of hit. The roll comes later,
            // inside Inflict, once for each hit.
            case eMOVE_ATTACK_ADD_POISON when walks:
                Inflict(eSTATUS_EFFECT.ePOISON);
                break;
            case eMOVE_ATTACK_ADD_PARALYSIS when walks:
            case eSKILL_ATTACK_ADD_PARALYSIS when casts:
                Inflict(eSTATUS_EFFECT.ePARALYSIS);
                break;
            case eMOVE_ATTACK_ADD_INFLUENZA when walks:
                Inflict(eSTATUS_EFFECT.eINFLUENZA);
                break;
            case eMOVE_ATTACK_ADD_SLEEP when walks:
                Inflict(eSTATUS_EFFECT.eSLEEP);
                break;
            case eMOVE_ATTACK_ADD_SILENCE when walks:
                Inflict(eSTATUS_EFFECT.eSILENCE);
                break;
            case eMOVE_ATTACK_ADD_CONFUSE when walks:
                Inflict(eSTATUS_EFFECT.eCONFUSE);
                break;
            case eMOVE_ATTACK_ADD_DARKNESS when walks:
            case eATTACK_ADD_DARKNESS when deals && hit.IsDamage() && hit.Target.IsAlive():
                Inflict(eSTATUS_EFFECT.eDARKNESS);
                break;
            case eMOVE_ATTACK_ADD_STUN when walks:
                Inflict(eSTATUS_EFFECT.eSTUN);
                break;
            case eATTACK_ADD_BURN when deals && hit.IsReflectableDamaged():
                Inflict(eSTATUS_EFFECT.eBURN);
                break;
        }

        // The owner must have survived with at least 1 health, and the hit must come from
        // somebody.
        bool IsHurt() => takes && hit.Owner != null && hit.IsDamage() && Owner.Status.CurrentHP >= 1;

        void Inflict(eSTATUS_EFFECT effect)
        {
            if (Chance())
                hit.Target.AddStatusEffect(Owner, effect, 100, Value, false, "", "");
        }
    }

    static bool InFissure => Battle.IsBattleMode(BattleModeBase.eMODE.eFISSURE_DUNGEON);

    /// <summary>More damage that follows, with an attribute that this thing lends.</summary>
    void AddDamage(DamageInfo hit, int percent)
    {
        // Drops 0 and negative percentages, which the cases that reckon with distance can produce.
        if (percent >= 1)
            hit.AddAddedDamageInfo(Effect.GetAttackAttrValue(), percent);
    }

    /// <summary>As far as it counts.</summary>
    int StepsTo(BattleObject target) => Math.Min(BattleTile.CalDist(Owner.CurrentTile, target.CurrentTile), Math.Max(0, Condition));

    /// <summary>Whether the owner stands behind somebody, who looks along the rows of the map.</summary>
    bool IsBehind(BattleObject target)
    {
        // Whoever has no tile is not behind anybody, and nobody is behind him.
        if (Owner.CurrentTile == null || target.CurrentTile == null)
            return false;
        int from = Owner.CurrentTile.m_Index.x + Owner.CurrentTile.m_Index.y, to = target.CurrentTile.m_Index.x + target.CurrentTile.m_Index.y;
        // Compares x + y of both tiles. A target on (3, 2) has 5: if it looks left, an owner on
        // (4, 2) with 6 is behind it, otherwise one on (2, 2) with 4. Equal sums, as on (4, 1),
        // never count as behind.
        return target.Direction == eOBJECT_DIR.eDIR_LEFT ? from > to : from < to;
    }

    void GrowFurther(eBUFF stat)
    {
        // When PileUp returns true the growth is already done; a new buff is made only when it
        // returns false.
        if (PileUp())
            return;
        ItemBuff buff = ForGood();
        buff.AddBuff(stat, 0, Value);
        Owner.BuffMachine.Buffs.Add(Owner, buff);
    }

    /// <summary>Takes points of action, at most three times as many.</summary>
    void Tire(BuffList debuffs)
    {
        // The first hit puts in a buff with a count of 1. Later ones find it through MineIn and
        // only raise the count, instead of adding a second buff.
        if (MineIn(debuffs) is { } held)
        {
            held.IncreaseOverlapCount(true);
            return;
        }
        ItemBuff buff = CreateItemBuff(Condition);
        // The limit of 3 belongs to the buff, so with Value 2 the target loses 2, then 4, and at
        // most 6 points.
        buff.InitOverlapCount(1, 3);
        buff.AddBuff(eBUFF.eAP, -Value, 0);
        debuffs.Add(Owner, buff);
    }
}
