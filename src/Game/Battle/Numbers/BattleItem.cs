/*
 * Turns one effect of a piece of gear or a set into battle behaviour, along two separate paths.
 * Events enter through UpdateSituation, which shuts out calls that come back while it is working,
 * and go on to Update, which picks the reaction by situation and by the effect's kind. Stat
 * changes are asked for instead: GetCondtionBuffList and GetAuraBuffList build new buffs from the
 * health, links and distances of that moment and keep nothing. Buffs that must be found again
 * later are looked up by the pair of item id and effect id, so both have to stay the same through
 * the battle.
 */
using static Cairnwake.Game.ItemEffectInfo.eEFFECT;

namespace Cairnwake.Game;

/// <summary>
/// What a piece of gear, or a set of them, does in a battle beside its stats: it answers what happens, and changes stats
/// while something holds. What it does about hits is in BattleItem.Hits.cs.
/// </summary>
public sealed partial class BattleItem : BattleEffectInterface
{
    readonly BattleAttribute.eTYPE lent;

    public BattleItem(BattleObject owner, ItemInfo item, ItemEffectInfo effect) : this(owner, effect) => Item = item;

    public BattleItem(BattleObject owner, SetItemInfo set, ItemEffectInfo effect) : this(owner, effect) => Set = set;

    BattleItem(BattleObject owner, ItemEffectInfo effect) => (Owner, Effect, lent) = (owner, effect, effect.GetAttackAttrValue());

    public BattleObject Owner { get; }
    /// <summary>
    /// The public constructors fill either Item or Set and leave the other null; GetItemID and the
    /// set flag in CreateItemBuff rest on that.
    /// </summary>
    public ItemInfo? Item { get; }
    public SetItemInfo? Set { get; }
    public ItemEffectInfo Effect { get; }

    /// <summary>What it brings about itself doesn't reach it again.</summary>
    public bool PassiveFlag { get; private set; }

    int Value => Effect.Value;
    int Condition => Effect.ConditionValue;
    ItemEffectInfo.eEFFECT Kind => Effect.EffectType;

    static PlayManager Battle => PlayManager.Instance;

    public int GetPriority() => Effect.Priority;

    public int GetItemID() => Item?.m_nID ?? Set?.id ?? 0;

    public int GetEffectID() => Effect.ID;

    public void Release() { }

    // ---- what happens

    public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // A heal or buff given below can raise a situation that lands here again; false tells the
        // caller that this one was not looked at.
        if (PassiveFlag)
            return false;
        PassiveFlag = true;
        try
        {
            Update(situation, target, hash);
        }
        finally
        {
            // Cleared even when a reaction throws, or the item would stay deaf to all later
            // situations.
            PassiveFlag = false;
        }
        // True says only that the situation was let in, not that a case matched or anything
        // changed.
        return true;
    }

    void Update(eSITUATION situation, BattleObject? target, SituationArgs? args)
    {
        switch (situation)
        {
            case eSITUATION.eSTART_TURN when target == Owner:
                StartTurn();
                break;
            case eSITUATION.eEND_TURN when target == Owner:
                EndTurn();
                break;
            case eSITUATION.eDAMAGED_BEFORE when args?.DamageInfo is { } hit && hit.Target != null:
                BeforeHit(hit);
                break;
            case eSITUATION.eDAMAGED_AFTER when args?.DamageInfo is { } hit && hit.Target != null:
                AfterHit(hit);
                break;
            // The first kind strengthens heals that the owner gives, the second heals that he
            // receives. The second measures his health before this heal is added.
            case eSITUATION.eRESTORE_BEFORE when args?.RestoreInfo is { } heal:
                if (Kind == eINCREASE_HEALING_DAMAGE && heal.Owner == Owner)
                    heal.AddRatio(Value);
                else if (Kind == eINCREASE_HEALING_LOWER_HP && heal.Target == Owner && ForLostHealth() is > 0 and var more)
                    heal.AddRatio(more);
                break;
            // Chance stands last so that the dice are rolled only once owner and kind are right.
            case eSITUATION.eUSING_SKILL_AFTER when target == Owner && Kind == eDECREASE_COOLDOWN_TIME_AFTER_USING_SKILL && Chance():
                HastenSkills();
                break;
            // One kind strengthens the chain itself. The other leaves it alone and gives the
            // supporting friend a damage buff, with Condition as its turns and Value as its
            // percent.
            case eSITUATION.eADD_CHAIN_BEFORE when target == Owner && Value >= 1 && args?.ChainBuff is Buff chain:
                if (Kind == eMOVE_ATTACK_INCREASE_CHAIN_DAMAGE)
                    chain.MultiplyFactor += Value;
                else if (Kind == eCHAIN_ADD_TARGET_DAMAGE_BUFF && args.SupportObject.Alive() is { } friend)
                    Give(friend.BuffMachine.Buffs, Condition, eBUFF.eDAMAGE, percent: Value);
                break;
            // Lengthened before it is added, by one turn whatever Value says. The caster decides,
            // not the bearer, so buffs that the owner casts on others count too.
            case eSITUATION.eADD_BUFF_BEFORE when Kind == eINCREASE_BUFF_DURATION && args?.Buff is { } buff && buff.Caster == Owner:
                buff.Turn++;
                break;
            // The combined debuff and status effect kind is named here and again in the next case,
            // because the two arrive as different situations.
            case eSITUATION.eADD_DEBUFF_BEFORE when Kind is eINCREASE_DEBUFF_DURATION or eINCREASE_DEBUFF_SE_DURATION && args?.Debuff is { } debuff && debuff.Caster == Owner:
                debuff.Turn++;
                break;
            case eSITUATION.eADD_SE_BEFORE when Kind is eINCREASE_SE_DURATION or eINCREASE_DEBUFF_SE_DURATION && args?.StatusEffect is { } effect && effect.Caster == Owner:
                effect.Turn++;
                break;
            // Both labels share one reaction. The owner is known as the victim by finding this
            // very debuff or effect on him, not by the target argument.
            case eSITUATION.eADD_DEBUFF_AFTER when args?.Debuff is { } debuff && Owner.BuffMachine.Debuffs.Contains(debuff):
            case eSITUATION.eADD_SE_AFTER when args?.StatusEffect is { Type: not eSTATUS_EFFECT.eNONE } effect && Owner.StatusEffectMachine.CurrentStatusEffect == effect:
                Suffer();
                break;
        }
    }

    void StartTurn()
    {
        switch (Kind)
        {
            // The first kind heals in any state; the guard on the second label belongs to that
            // label alone.
            case eSTART_TURN_RESTORE_HP:
            case eSTART_TURN_RESTORE_HP_HAS_SLEEP when Owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSLEEP):
                Restore(Value);
                break;
            case eTURN_END_DECREASE_POISON_TURN_DOESNT_MOVE when Owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePOISON) && Chance():
                Owner.StatusEffectMachine.RecoveryStatusEffects(true);
                break;
        }
    }

    void EndTurn()
    {
        // Each point of AP left over is worth Value percent of health: 3 points at a Value of 2
        // heal 6 percent. With none left, Restore gets 0 and does nothing.
        if (Kind == eTURN_END_RESTORE_HP_ZERO_AP)
            Restore(Battle.RemainAP * Value);
        else if (Kind == eTURN_END_INCREASE_BLOCK_DOESNT_MOVE && !Owner.EndMove && Value >= 1)
            Give(Owner.BuffMachine.PassiveBuffs, Condition, eBUFF.eBLOCK, Value);
    }

    /// <summary>Its owner has been weakened or afflicted.</summary>
    void Suffer()
    {
        switch (Kind)
        {
            case eTAKEN_SE_OR_DEBUFF_RESTORE_HP:
                Restore(Value);
                break;
            case eTAKEN_SE_OR_DEBUFF_INCREASE_AP_2_TURN:
                // The 2 turns are fixed by the kind; Condition is not read here.
                Give(Owner.BuffMachine.Buffs, 2, eBUFF.eAP, Value);
                break;
            // The guard does work of its own: PileUp raises the count of a buff already held, and
            // the body runs only when there is none yet to raise.
            case eTAKEN_SE_OR_DEBUFF_INCREASE_DAMAGE_RATIO_5_OVERLAP when !PileUp():
                ItemBuff anger = ForGood();
                anger.SettingUpdateEvent((situation, owner, _, args) =>
                {
                    // Reads the count at each hit, so later pile-ups take effect without a new
                    // handler: a Value of 5 counted 3 times adds 15. Hits that the owner takes are
                    // passed over.
                    if (situation == eSITUATION.eDAMAGED_BEFORE && owner != null && args?.DamageInfo is { } hit && hit.Owner == owner)
                        hit.AddRatio(Value * anger.OverlapCount);
                    return false;
                });
                // Has to go into the list that PileUp searches, or each new affliction would add
                // another buff instead of counting this one up.
                Owner.BuffMachine.Buffs.Add(Owner, anger);
                break;
        }
    }

    void HastenSkills()
    {
        // Collected first, so that the effect and the words over his head are left out when no
        // skill was cooling down.
        List<BattleSkillBase> cooling = Owner.m_MyBattleSkills.FindAll(skill => !skill.CheckCoolDown());
        foreach (BattleSkillBase skill in cooling)
            skill.CooldownTime -= Value;
        if (cooling.Count == 0)
            return;
        SkillLooks.ActivateEffect("eff_PC_time_02", Owner.Pose.WorldPosition);
        Owner.Say("DMG_FONT_COOLTIME_DN");
    }

    // ---- the words in which it is written

    bool Chance() => UtilFunc.InPercent(Condition, 100);

    /// <summary>Heals its owner, in percent of his health.</summary>
    void Restore(float percent)
    {
        if (percent > 0)
            new RestoreInfo(Owner, Owner, percent).Apply();
    }

    /// <summary>Its value for each full part of his health that the owner has lost.</summary>
    int ForLostHealth() => Condition < 1 ? 0 : (100 - BattleStatus.CalCurrentHPRatio(Owner)) / Condition * Value;

    public ItemBuff CreateItemBuff(int turns) => new(BuffBase.eTYPE.eITEM_EFFECT, GetItemID(), GetEffectID(), turns, Set is not null) { Priority = Effect.Priority };

    /// <summary>
    /// The list may be a friend's, but Owner is still handed over with the buff as the one it comes
    /// from.
    /// </summary>
    void Give(BuffList to, int turns, eBUFF stat, int points = 0, int percent = 0)
    {
        ItemBuff buff = CreateItemBuff(turns);
        buff.AddBuff(stat, points, percent);
        to.Add(Owner, buff);
    }

    ItemBuff? MineIn(BuffList list) => list.GetItemBuff(GetItemID(), GetEffectID());

    /// <summary>Lasts the whole battle, and counts more often each time, up to a limit.</summary>
    ItemBuff ForGood()
    {
        // The single turn is only nominal, since Infinity is set right after. The count starts at
        // 1, and Condition is its limit.
        ItemBuff buff = CreateItemBuff(1);
        (buff.Infinity, buff.Recoverable) = (true, false);
        buff.InitOverlapCount(1, Condition);
        return buff;
    }

    /// <summary>Lets the owner's buff count once more; false when there is none yet.</summary>
    bool PileUp()
    {
        if (MineIn(Owner.BuffMachine.Buffs) is not { } held)
            return false;
        // At the limit the count stays put, yet the answer is still true; false would make Suffer
        // add a second buff.
        if (held.OverlapCount < Condition)
            held.IncreaseOverlapCount(true);
        return true;
    }

    // ---- what it adds to stats while something holds

    /// <summary>Kinds that change their owner's stats; all others are not even asked.</summary>
    public bool IsConditional => Kind is eINCREASE_DAMAGE_HP_LOWER or eINCREASE_CRITICAL_LOWER_HP or eINCREASE_CRIDMG_LOWER_HP or eINCREASE_PIERCE_LOWER_HP
        or eINCREASE_ARMOR_LOWER_HP or eSHIELDLINK_INCREASE_RESIST or eSHIELDLINK_INCREASE_DODGE or eSHIELDLINK_INCREASE_ACCURACY or eINCREASE_DAMAGE_OWNER_HP
        or eINCREASE_DAMAGE_HP_LESS_THAN or eINCREASE_CRITICAL_HP_LESS_THAN or eINCREASE_MAX_DAMAGE_HAS_DEBUFF or eINCREASE_MAX_DAMAGE_HAS_SE
        or eSHIELDLINK_INCREASE_BLOCK_TOTAL_NUMBER;

    /// <summary>Kinds that change the stats of friends.</summary>
    public bool IsAura => Kind is eALLY_INCREASE_RESIST or eALLY_INCREASE_SE_RESIST or e140 or e141;

    public List<Buff> GetCondtionBuffList()
    {
        // A kind has to be in IsConditional as well as in the switch below, or its line there is
        // never reached.
        if (Value <= 0 || !IsConditional)
            return [];
        // Whole percent, rounded down, and both comparisons include the limit: at a Condition of
        // 50, a health of 50.9 percent counts as 50 and meets either.
        int health = BattleStatus.CalCurrentHPRatio(Owner);
        // The kinds for lower health grow in steps: at 45 percent health, Condition 10 and Value
        // 3, the 55 lost make 5 full parts and give 15. A kind whose guard fails falls through to
        // the empty list.
        return Kind switch
        {
            eINCREASE_DAMAGE_HP_LOWER => Some(eBUFF.eDAMAGE, 0, ForLostHealth()),
            eINCREASE_CRITICAL_LOWER_HP => Some(eBUFF.eCRITICAL, ForLostHealth()),
            eINCREASE_CRIDMG_LOWER_HP => Some(eBUFF.eCRITICAL_DAMAGE, ForLostHealth()),
            eINCREASE_PIERCE_LOWER_HP => Some(eBUFF.ePIERCE, ForLostHealth()),
            eINCREASE_ARMOR_LOWER_HP => Some(eBUFF.eARMOR, ForLostHealth()),
            eINCREASE_DAMAGE_OWNER_HP when health >= Condition => Some(eBUFF.eDAMAGE, 0, Value),
            eINCREASE_DAMAGE_HP_LESS_THAN when health <= Condition => Some(eBUFF.eDAMAGE, 0, Value),
            eINCREASE_CRITICAL_HP_LESS_THAN when health <= Condition => Some(eBUFF.eCRITICAL, Value),
            eINCREASE_MAX_DAMAGE_HAS_DEBUFF when Owner.BuffMachine.Debuffs.Count > 0 => Some(eBUFF.eDAMAGE, 0, Value),
            eINCREASE_MAX_DAMAGE_HAS_SE when Owner.StatusEffectMachine.HasStatusEffect() => Some(eBUFF.eDAMAGE, 0, Value),
            eSHIELDLINK_INCREASE_RESIST when Battle.IsOnShieldLink(Owner) => Resistances(),
            eSHIELDLINK_INCREASE_DODGE when Battle.IsOnShieldLink(Owner) => Some(eBUFF.eDODGE, Value),
            eSHIELDLINK_INCREASE_ACCURACY when Battle.IsOnShieldLink(Owner) => Some(eBUFF.eACCURACY, Value),
            eSHIELDLINK_INCREASE_BLOCK_TOTAL_NUMBER => Some(eBUFF.eBLOCK, Value * Battle.ShieldLinks.GetShieldLinkCount(Owner)),
            _ => [],
        };
    }

    public List<Buff> GetAuraBuffList(BattleObject? target)
    {
        // A dead owner helps nobody, and only his own team is reached.
        if (target == null || Value <= 0 || !IsAura || !Owner.IsAlive() || !Owner.IsTeam(target))
            return [];
        // Leaves the owner himself out and includes a distance of exactly Condition. The two
        // resistance kinds don't ask for it, so they reach the whole team at any distance, him
        // included.
        bool near = target != Owner && BattleTile.CalDist(Owner.CurrentTile, target.CurrentTile) <= Condition;
        return Kind switch
        {
            eALLY_INCREASE_RESIST => Resistances(),
            eALLY_INCREASE_SE_RESIST => Some(eBUFF.eSE_RES, Value),
            e140 when near => Some(eBUFF.eARMOR, Value),
            e141 when near => Some(eBUFF.eDAMAGE, 0, Value),
            _ => [],
        };
    }

    public Buff CreateCondtionBuff(eBUFF stat, float points, float percent) => new(BuffBase.eTYPE.eITEM_EFFECT, GetItemID(), stat, 0, points, percent);

    /// <summary>
    /// A change of nothing gives no buff at all, as when no full part of health is lost or no
    /// shield link stands.
    /// </summary>
    List<Buff> Some(eBUFF stat, int points, int percent = 0) => points == 0 && percent == 0 ? [] : [CreateCondtionBuff(stat, points, percent)];

    /// <summary>
    /// One buff for each listed attribute that IsAD or IsMD accepts. Attribute number 3 lands on
    /// eRESIST_STAB + 2, and BattleStatus reads its sums by the same formula, so both enums must
    /// keep the same order.
    /// </summary>
    List<Buff> Resistances() =>
        [.. Effect.GetAttributeList().Where(attribute => BattleAttribute.IsAD(attribute) || BattleAttribute.IsMD(attribute))
            .Select(attribute => CreateCondtionBuff(eBUFF.eRESIST_STAB + (int)attribute - 1, Value, 0))];
}
