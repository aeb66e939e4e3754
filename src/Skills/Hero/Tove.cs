namespace BattleSkill;

// Whoever is on Tove's rope comes down. What happens to them on the way happens to her.

/// <summary>Blocks better with each thing that is good for her.</summary>
public class Skill_22002 : BattleSkillBase
{
    public override List<Buff> GetAuraBuffList(BattleObject? target) =>
        target == Owner && Owner.BuffMachine.Buffs.Count is > 0 and var many ? [CreateCondtionBuff(eBUFF.eBLOCK, Value1 * many, 0)] : [];
}

/// <summary>Takes the next hit on each friend around. When she falls, the rope is cut.</summary>
[Effects("eff_shield_guardian")]
[Effects("eff_shield", "eff_shield_hit", Count = 5)]
public class Skill_22003 : BattleSkillBase
{
    public override void Init() => ReleaseRelationBuffDebuff = true;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.15f);
        List<BattleObject> friends = Friends(skillArea, withOwner: false);
        yield return During(Show("eff_shield_guardian", "se_valkyrie", Owner), 0.1f);
        foreach (BattleObject friend in friends)
        {
            Guard(friend, 1, (bearer, hit) => hit.IsReflectableDamaged() && TakeOver(bearer, hit), endless: true);
            Show("eff_shield_hit", "se_block_activate", friend);
        }
    }
}

/// <summary>Whomever she hits may come for her.</summary>
public class Skill_22004 : BattleSkillBase
{
    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (!Owner.IsTeam(foe) && foe.IsAlive() && foe.Status.CurrentHP > 0 && UtilFunc.InPercent(Value1))
            Afflict(foe, eSTATUS_EFFECT.ePROVOKE, 100, Duration, announced: true);
        return false;
    }
}

/// <summary>Ties herself to all her friends, wherever they are: for a while, half of each hit on them goes along the rope.</summary>
[Effects("eff_valkyrie_together_host")]
[Effects("eff_valkyrie_together_guest", "eff_valkyrie_together_line", "eff_shield", "eff_defense_allround", Count = 5)]
public class Skill_22005 : BattleSkillBase
{
    const float Shared = 50;

    public override void Init() => ReleaseRelationBuffDebuff = true;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> friends = GetOursideList(false);
        yield return Wait.Game(0.5f);
        Show("eff_valkyrie_together_host", "se_valkyrie_together", Over(Owner, 50));
        float spared = Value1;
        foreach (BattleObject friend in friends)
        {
            Show("eff_valkyrie_together_guest", Over(friend, 50));
            ParticleEffect? rope = Show("eff_valkyrie_together_line", Over(friend, 50));
            if (rope != null)
            {
                rope.SetLineRendererPositions([Over(Owner, 50).Place, Over(friend, 50).Place]);
                rope.Position = rope.Position with { Z = Math.Max(Owner.Position.Z, friend.Position.Z) + 0.01f }; // it leads over nobody's face
            }
            Guard(friend, 0, (bearer, hit) =>
            {
                if (Owner == null || !Owner.IsAlive() || !hit.IsReflectableDamaged())
                    return false;
                hit.AddRatio(-Shared);
                Show("eff_shield", bearer);
                Show("eff_defense_allround", bearer);
                PassOn(hit, Owner, 100 - spared);
                return false;
            });
        }
        yield return Wait.Game(1);
    }
}

/// <summary>Knocks whatever is good for them out of those whom it hurts.</summary>
public class Skill_22006() : StrikingSkill("eff_hammerattack", "se_shieldattack")
{
    protected override void Hurts(BattleObject foe)
    {
        if (foe.IsAlive())
            foe.BuffMachine.Buffs.RecoveryAll(true);
    }
}

/// <summary>Hardens with each part of the health that is missing.</summary>
public class Skill_22007 : BattleSkillBase
{
    public override List<Buff> GetCondtionBuffList()
    {
        int missing = Value2 > 0 ? (int)(100 / Value2) - (int)(BattleStatus.CalCurrentHPRatio(Owner) / Value2) : 0;
        return missing > 0 ? [CreateCondtionBuff(eBUFF.eARMOR, Value1 * missing, 0)] : [];
    }
}

/// <summary>Takes on herself what weakens and ails the friends around her.</summary>
[Effects("eff_valkyrie_sacrifice")]
[Effects("eff_valkyrie_sacrifice_activate", Count = 5)]
public class Skill_22008 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> friends = NearestFirst(Friends(Around(), withOwner: false));
        Show("eff_valkyrie_sacrifice", "se_valkyrie_sacrifice", ((Spot)Owner).InFront());
        yield return Wait.Game(0.8f);
        foreach (BattleObject friend in friends)
            Show("eff_valkyrie_sacrifice_activate", ((Spot)friend).InFront());
        yield return Wait.Game(2);
        foreach (BattleObject friend in friends.FindAll(friend => friend.IsAlive()))
            Relieve(friend);
        yield return Wait.Game(0.8f);
    }

    void Relieve(BattleObject friend)
    {
        foreach (BuffBase burden in friend.BuffMachine.Debuffs.Origin.FindAll(burden => burden.Recoverable))
            Owner.BuffMachine.Debuffs.Add(burden.Caster, burden.Clone());
        friend.BuffMachine.Debuffs.RecoveryAll(true);
        if (friend.StatusEffectMachine.CurrentStatusEffect is not { } ailment)
            return;
        Owner.AddStatusEffect(ailment.Caster, ailment.Type, 100, ailment.Turn, true, "", "");
        Cure(friend);
    }
}
