/*
 * Maps passive types to the situations they listen for and to a function that reacts. Of turns a
 * skill's types into rows, each with the number for its level, and Answer later runs the rows that
 * match a situation. The functions keep no state of their own: they read a Moment and change the
 * objects it leads to, such as the hit, buff or status effect under way. That is how answers to
 * the BEFORE situations can weaken or cancel something, while those to the AFTER ones react to
 * what has happened.
 */
using static Cairnwake.Game.Skill.ePASSIVE_TYPE;
using static Utils.eSITUATION;
using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Game;

/// <summary>
/// What passive skills do that only have numbers: for each kind the situation that it answers, and how. An answer that is
/// true was a use, and starts the skill's cooldown.
/// </summary>
static class PassiveReactions
{
    /// <summary>
    /// Value is read from the level when Of builds the row, so a row keeps that number until Of is
    /// called again.
    /// </summary>
    internal readonly record struct Row(eSITUATION When, float Value, Func<Moment, bool> Answer);

    /// <summary>A situation as one kind of one skill sees it.</summary>
    internal readonly record struct Moment(BattleSkillBase Skill, eSITUATION Situation, BattleObject? Target, SituationArgs? Args, float Value)
    {
        public BattleObject Owner => Skill.Owner;
        /// <summary>
        /// For damage this means that the owner is the one who is hit; the one who strikes is
        /// Hit.Owner.
        /// </summary>
        public bool IsOwn => Target == Owner;
        /// <summary>
        /// Null when the situation came without arguments or without damage, so answers match it
        /// with a pattern before they use it.
        /// </summary>
        public DamageInfo? Hit => Args?.DamageInfo;
        /// <summary>
        /// Tests the percentage anew at each read, so an answer should read it only once.
        /// </summary>
        public bool Rolls => UtilFunc.InPercent(Value);
    }

    /// <summary>
    /// Of passes over a type that has no entry here. Many answers are a chain of conditions with
    /// the change at its end, wrapped in Done or Unused, which decides whether a use is reported.
    /// With eENDURE, an owner left at -12 HP whose roll succeeds is set to 1, and the answer is
    /// true.
    /// </summary>
    static readonly Dictionary<Skill.ePASSIVE_TYPE, (eSITUATION[] When, Func<Moment, bool> Answer)> Kinds = new()
    {
        [eREGEN_HP] = ([eSETTING_PHASE], m => Done(() => new RestoreInfo(m.Owner, m.Owner, m.Value).Apply())),
        [eBLOOD_SUCKING] = ([eDAMAGED_AFTER], m => m.Hit is { } hit && hit.Owner == m.Owner && hit.IsReflectableDamaged()),

        [eRECOVERY_PR] = Recovers(effects => effects.IsPhysical()),
        [eRECOVERY_SE_PHYSICAL] = Recovers(effects => effects.IsPhysical()),
        [eRECOVERY_MR] = Recovers(effects => effects.IsMagical()),
        [eRECOVERY_SE_MAGICAL] = Recovers(effects => effects.IsMagical()),
        [eRECOVERY_POISON] = Recovers(ePOISON),
        [eRECOVERY_PARALYSIS] = Recovers(ePARALYSIS),
        [eRECOVERY_INFLUENZA] = Recovers(eINFLUENZA),
        [eRECOVERY_SLEEP] = Recovers(eSLEEP),
        [eRECOVERY_SILENCE] = Recovers(eSILENCE),
        [eRECOVERY_eCONFUSE] = Recovers(eCONFUSE),
        [eRECOVERY_DARKNESS] = Recovers(eDARKNESS),

        [ePUT_POISON] = Afflicts(ePOISON),
        [ePUT_PARALYSIS] = Afflicts(ePARALYSIS),
        [ePUT_INFLUENZA] = Afflicts(eINFLUENZA),
        [ePUT_SLEEP] = Afflicts(eSLEEP),
        [ePUT_SILENCE] = Afflicts(eSILENCE),
        [ePUT_eCONFUSE] = Afflicts(eCONFUSE),
        [ePUT_DARKNESS] = Afflicts(eDARKNESS),

        [eRESIST_POISON] = Resists(effect => effect.Type == ePOISON),
        [eRESIST_PARALYSIS] = Resists(effect => effect.Type == ePARALYSIS),
        [eRESIST_INFLUENZA] = Resists(effect => effect.Type == eINFLUENZA),
        [eRESIST_SLEEP] = Resists(effect => effect.Type == eSLEEP),
        [eRESIST_SILENCE] = Resists(effect => effect.Type == eSILENCE, sound: ""),
        [eRESIST_eCONFUSE] = Resists(effect => effect.Type == eCONFUSE),
        [eRESIST_DARKNESS] = Resists(effect => effect.Type == eDARKNESS),
        [eRESIST_SE_PHYSICAL] = Resists(effect => effect.IsPhysical()),
        [eRESIST_SE_MAGICAL] = Resists(effect => effect.IsMagical()),

        [eINVALIDATE_AD] = OnOwnHit(BattleAttribute.IsAD, (m, hit) => hit.IsReflectableDamaged() && m.Rolls && Done(() => hit.SetType(DamageInfo.eTYPE.eINVALID))),
        [eINVALIDATE_MD] = OnOwnHit(BattleAttribute.IsMD, (m, hit) => hit.IsReflectableDamaged() && m.Rolls && Done(() => hit.SetType(DamageInfo.eTYPE.eINVALID))),
        [eDECREASE_AD_DAMAGE] = OnOwnHit(BattleAttribute.IsAD, (m, hit) => hit.Owner != null && hit.Target == m.Owner && Done(() => hit.AddRatio(-m.Value))),
        [eDECREASE_MD_DAMAGE] = OnOwnHit(BattleAttribute.IsMD, (m, hit) => hit.Owner != null && hit.Target == m.Owner && Done(() => hit.AddRatio(-m.Value))),
        [eREFLECT_AD] = OnOwnHit(BattleAttribute.IsAD, (m, hit) => hit.IsReflectableDamaged() && m.Rolls && Done(() => new ReflectInfo(hit, 100).Apply())),
        [eREFLECT_MD] = OnOwnHit(BattleAttribute.IsMD, (m, hit) => hit.IsReflectableDamaged() && m.Rolls && Done(() => new ReflectInfo(hit, 100).Apply())),
        [eABSORB_FIRE] = Absorbs(BattleAttribute.eTYPE.eFIRE),
        [eABSORB_WATER] = Absorbs(BattleAttribute.eTYPE.eWATER),
        [eABSORB_WIND] = Absorbs(BattleAttribute.eTYPE.eWIND),
        [eABSORB_STAB] = Absorbs(BattleAttribute.eTYPE.eSTAB),
        [eABSORB_HACK] = Absorbs(BattleAttribute.eTYPE.eHACK),
        [eABSORB_BLOW] = Absorbs(BattleAttribute.eTYPE.eBLOW),

        [eINVALIDATE_DEBUFF] = ([eADD_DEBUFF_BEFORE], m => m.IsOwn && m.Args?.Debuff is { } debuff && m.Rolls && Refuse(m.Owner, debuff)),
        [eINVALIDATE_BUFF] = ([eADD_BUFF_BEFORE], m => m.IsOwn && m.Args?.Buff is { } buff && m.Rolls && Refuse(m.Owner, buff)),
        [eUPGRADE_CHAIN_BUFF] = ([eADD_CHAIN_BEFORE], m => m.IsOwn && m.Args?.ChainBuff is Buff chain && Done(() => chain.MultiplyFactor += m.Value)),
        [eENDURE] = ([eDAMAGED_AFTER], m => m.IsOwn && m.Owner.Status.CurrentHP <= 0 && m.Rolls && Done(() => m.Owner.Status.CurrentHP = 1)),
        [eCOUNTER_ATTACK_SKILL_DAMAGE] = Counters(hit => hit.IsSkillDamage()),
        [eCOUNTER_ATTACK_MOVE_DAMAGE] = Counters(hit => hit.IsMoveDamage()),
        [eDOUBLE_ATTACK_CHANCE] = ([eDAMAGED_BEFORE], StrikeTwice),
        [eBLOCK_STUN] = ([eDAMAGED_BEFORE], StunTheBlocked),
        [eMARKED_DAMAGE_UP] = ([eDAMAGED_BEFORE], m =>
            m.Hit is { } hit && hit.Owner == m.Owner && hit.Target != null && hit.Target.BuffMachine.HasMark() && Unused(() => hit.AddRatio(m.Value))),
        [eINCREASE_SKILL_DAMAGE_RATIO_PER_TILE] = ([eDAMAGED_BEFORE], m =>
            !m.IsOwn && m.Hit is SkillDamageInfo hit && hit.Target != null && hit.Owner == m.Owner
            && Unused(() => hit.AddRatio(m.Value * BattleTile.CalDist(m.Owner.CurrentTile, hit.Target.CurrentTile)))),

        [eSHIELD_LINK_ARMOR_UP] = ([eADD_SHIELD_LINK_AFTER], StrengthenArmourLink),
        [eSHIELD_LINK_RESIST_UP] = GivesLinked(eBUFF.eRESIST_ALL),
        [eSKILL_20403] = GivesLinked(eBUFF.eBLOCK),
        [eSHIELD_LINK_RESIST_SE] = ([eADD_SE_BEFORE], m => m.Args?.StatusEffect is { } effect && ShieldsLinked(m) && Refuse(m.Target!, effect)),
        [eSHIELD_LINK_RESIST_DEBUFF] = ([eADD_DEBUFF_BEFORE], m => m.Args?.Debuff is { } debuff && ShieldsLinked(m) && Refuse(m.Target!, debuff)),

        [eSUPPORT_ENCHANT_STAB] = Supports(eSUPPORT_ENCHANT_STAB),
        [eSUPPORT_ENCHANT_HACK] = Supports(eSUPPORT_ENCHANT_HACK),
        [eSUPPORT_ENCHANT_BLOW] = Supports(eSUPPORT_ENCHANT_BLOW),
        [eSUPPORT_ENCHANT_FIRE] = Supports(eSUPPORT_ENCHANT_FIRE),
        [eSUPPORT_ENCHANT_WATER] = Supports(eSUPPORT_ENCHANT_WATER),
        [eSUPPORT_ENCHANT_WIND] = Supports(eSUPPORT_ENCHANT_WIND),
        [eSUPPORT_ACCURACY] = Supports(eSUPPORT_ACCURACY, eBUFF.eACCURACY),
        [eSUPPORT_CRITICAL] = Supports(eSUPPORT_CRITICAL, eBUFF.eCRITICAL),
        [eSUPPORT_PIERCE] = Supports(eSUPPORT_PIERCE, eBUFF.ePIERCE),
        [eSUPPORT_DAMAGE] = Supports(eSUPPORT_DAMAGE, eBUFF.eDAMAGE, percent: true),
        [eSUPPORT_MOVE] = ([eSTART_SETTING_MOVE_PATH, eSETTING_MOVE_PATH, eEND_SETTING_MOVE_PATH, eCANCEL_MOVE], LengthenPath),
    };

    /// <summary>What a skill answers, in the order of its row.</summary>
    public static Row[] Of(Skill skill, SkillLevelInfo level) => skill.Type != Skill.eTYPE.ePASSIVE ? [] :
    [
        .. from type in skill.PassiveTypeList
           where Kinds.ContainsKey(type)
           from situation in Kinds[type].When
           select new Row(situation, level.GetValue(type), Kinds[type].Answer),
    ];

    public static bool Answer(BattleSkillBase skill, Row[] rows, eSITUATION situation, BattleObject? target, SituationArgs? args)
    {
        bool used = false;
        // There is no early exit: |= evaluates its right side even when used is already true, so a
        // skill with two kinds for one situation gets both answers. Returning at the first true
        // would drop the second.
        foreach (Row row in rows)
            if (row.When == situation)
                used |= row.Answer(new Moment(skill, situation, target, args, row.Value));
        return used;
    }

    // ---- kinds that come in several colours

    static (eSITUATION[], Func<Moment, bool>) Recovers(eSTATUS_EFFECT type) => Recovers(effects => effects.HasStatusEffect(type));

    /// <summary>
    /// The ailment is checked before the roll, so an owner with nothing to recover from neither
    /// rolls nor reports a use.
    /// </summary>
    static (eSITUATION[], Func<Moment, bool>) Recovers(Func<StatusEffectMachine, bool> suffers) => ([eSETTING_PHASE], m =>
        suffers(m.Owner.StatusEffectMachine) && m.Rolls && Done(() => m.Owner.StatusEffectMachine.RecoveryStatusEffects(true)));

    /// <summary>
    /// Only the owner's move damage afflicts. The value isn't rolled here but rounded and handed to
    /// AddStatusEffect, so a use is reported whatever comes of that call.
    /// </summary>
    static (eSITUATION[], Func<Moment, bool>) Afflicts(eSTATUS_EFFECT type) => ([eDAMAGED_AFTER], m =>
        m.Hit is { } hit && hit.Owner == m.Owner && hit.Target != null && hit.IsMoveDamage()
        && Done(() => hit.Target.StatusEffectMachine.AddStatusEffect(m.Owner, type, BattleMath.Round(m.Value), true, "", "")));

    /// <summary>
    /// Runs before the effect is added, which is why blanking its type in Refuse is enough here and
    /// nothing has to be removed.
    /// </summary>
    static (eSITUATION[], Func<Moment, bool>) Resists(Func<StatusEffect, bool> resisted, string sound = "se_protection") => ([eADD_SE_BEFORE], m =>
        m.IsOwn && m.Args?.StatusEffect is { } effect && resisted(effect) && m.Rolls && Refuse(m.Owner, effect, sound));

    /// <summary>
    /// Shared gate for hits against the owner: the answer runs only once the hit is known to exist
    /// and its damage type is accepted, so it can use the hit without a null check.
    /// </summary>
    static (eSITUATION[], Func<Moment, bool>) OnOwnHit(Func<BattleAttribute.eTYPE, bool> kind, Func<Moment, DamageInfo, bool> answer) => ([eDAMAGED_BEFORE], m =>
        m.IsOwn && m.Hit is { } hit && kind(hit.DamageType) && answer(m, hit));

    static (eSITUATION[], Func<Moment, bool>) Absorbs(BattleAttribute.eTYPE attribute) => OnOwnHit(kind => kind == attribute, (m, hit) => hit.IsDamage() && Unused(() =>
    {
        // The hit's value is read before its type is blanked below. With a value of 50, a hit of
        // 80 restores 50 * 80 * 0.01 = 40.
        new RestoreInfo(hit.Owner, m.Owner, BattleMath.Round(m.Value * hit.GetValue() * 0.01f)).Apply();
        hit.SetType(DamageInfo.eTYPE.eNONE);
        m.Owner.DisplayDamageUI(DamageInfo.eTYPE.eRESTORE);
    }));

    /// <summary>
    /// Needs somebody to strike back at, so damage without an owner is left unanswered.
    /// </summary>
    static (eSITUATION[], Func<Moment, bool>) Counters(Func<DamageInfo, bool> answered) => ([eDAMAGED_AFTER], m =>
        m.IsOwn && m.Hit is { } hit && answered(hit) && hit.Owner != null && m.Rolls && Done(() => new CounterAttackDamageInfo(m.Owner, hit.Owner, 100).Apply()));

    /// <summary>An ally who walked through the owner takes something along until the turn ends.</summary>
    static (eSITUATION[], Func<Moment, bool>) Supports(Skill.ePASSIVE_TYPE type, eBUFF stat = eBUFF.eATTR, bool percent = false) => ([eADD_CHAIN_AFTER], m =>
    {
        // SupportObject tells which ally was passed, so of several owners with this kind only that
        // one gives something.
        if (m.IsOwn || m.Target == null || !m.Owner.IsTeam(m.Target) || m.Args?.SupportObject != m.Owner)
            return false;
        SkillBuff gift = m.Skill.CreatePassiveSkill(false, type);
        // eATTR is the default and means that no stat was named: the gift then carries the skill's
        // attack attribute. Otherwise the value goes into one of two slots: 15 becomes (15, 0) for
        // eSUPPORT_CRITICAL and (0, 15) for eSUPPORT_DAMAGE.
        if (stat == eBUFF.eATTR)
            gift.SetMoveAttackAttr(m.Skill.GetAttackAttr());
        else
            gift.AddBuff(stat, percent ? 0 : m.Value, percent ? m.Value : 0);
        m.Target.BuffMachine.DisposableBuffs.Add(m.Owner, gift);
        return true;
    }
    );

    static (eSITUATION[], Func<Moment, bool>) GivesLinked(eBUFF stat) => ([eADD_SHIELD_LINK_AFTER], m =>
    {
        if (PlayManager.Instance.IsOnShieldLink(m.Owner))
            foreach (BattleObject linked in PlayManager.Instance.GetShieldLinkPlayerList(m.Owner))
                if (PlayManager.Instance.GetShieldLinkBuff(linked) is { } group)
                {
                    // This skill's earlier share is taken out first, so that repeated link events
                    // replace it instead of piling it up.
                    group.RemoveBuff(stat, m.Skill.ID);
                    group.AddBuff(m.Skill.CreateBuff(stat, m.Value, 0));
                    linked.UpdateStatus();
                }
        return false;
    }
    );

    // ---- kinds of their own

    static bool StrikeTwice(Moment m)
    {
        // Only the first hit of a move counts: with a ComboCount above zero there is no second
        // strike. The extra damage is applied while the first is still in its BEFORE situation.
        if (!m.IsOwn && m.Hit is MoveDamageInfo hit && hit.Owner == m.Owner && hit.ComboCount <= 0 && m.Rolls)
            new DoubleMoveDamageInfo(hit.Owner, hit.Target, 100).Apply();
        return false;
    }

    /// <summary>Whoever runs into the owner's shield loses the rest of his turn.</summary>
    static bool StunTheBlocked(Moment m)
    {
        if (m.Hit is not MoveDamageInfo hit || hit.Target != m.Owner || !hit.IsBlock() || hit.IsBreakBlock() || hit.Owner.Alive() is not { } attacker || !attacker.IsAlive() || !m.Rolls)
            return false;
        // Lasts at least one turn: a Duration of 0 gives 1, one of 3 stays 3.
        attacker.AddStatusEffect(m.Owner, eSTUN, 100, Math.Max(1, m.Skill.LevelInfo.Duration), true, "", "");
        attacker.UsableSkillCount = 0;
        attacker.BreakOffTurn();
        return false;
    }

    static bool StrengthenArmourLink(Moment m)
    {
        // The value goes onto the existing eSHIELD_LINK entry, not into a buff of its own. Without
        // a link buff or such an entry nothing happens.
        if (PlayManager.Instance.GetShieldLinkBuff(m.Owner)?.BuffList.Find(buff => buff.Type == BuffBase.eTYPE.eSHIELD_LINK) is { } armour)
            armour.PlusFactor += m.Value;
        return false;
    }

    /// <summary>
    /// Gives an ally more points of action as long as the path that is being set passes the owner, and takes them back when it
    /// does so no longer. Once he walks, they are spent.
    /// </summary>
    static bool LengthenPath(Moment m)
    {
        if (m.IsOwn || m.Target == null || !m.Owner.IsTeam(m.Target))
            return false;
        // The gift in the ally's list is the only memory of whether he has the points already, so
        // repeated path events don't give them twice.
        BuffList gifts = m.Target.BuffMachine.DisposableBuffs;
        bool has = gifts.GetSkillBuff(m.Skill) is not null, walks = m.Target.CurrentStateType == StateBase.eSTATE.eMOVE;
        bool passes = !walks && m.Target.MovePath.Exists(tile => tile.m_BattleObject == m.Owner);
        // Two cases end the gift. If the path no longer passes the owner, the points are also
        // taken from RemainAP, 2 for a value of 2. If the ally has begun to walk, passes is false
        // as well, but RemainAP is left alone.
        if (has && !passes)
        {
            gifts.Remove(m.Skill);
            if (!walks)
                PlayManager.Instance.RemainAP -= BattleMath.Round(m.Value);
        }
        else if (passes && !has)
        {
            SkillBuff gift = m.Skill.CreatePassiveSkill(false, eSUPPORT_MOVE);
            gift.AddBuff(eBUFF.eAP, m.Value, 0);
            gifts.Add(m.Owner, gift);
        }
        return false;
    }

    /// <summary>
    /// Checks Target for null, so callers must ask this before they use m.Target.
    /// </summary>
    static bool ShieldsLinked(Moment m) => !m.IsOwn && m.Target != null && m.Owner.IsTeam(m.Target) && m.Rolls && PlayManager.Instance.IsOnShieldLink(m.Target);

    // ---- small steps

    static bool Refuse(BattleObject by, BuffBase buff)
    {
        SkillLooks.ActivateEffect("eff_protection", "se_protection", by.Pose.WorldPosition);
        // The buff is the same object that the situation carries, so blanking its type is how the
        // refusal reaches whoever raised it.
        buff.SetType(BuffBase.eTYPE.eNONE);
        return true;
    }

    static bool Refuse(BattleObject by, StatusEffect effect, string sound = "se_protection")
    {
        SkillLooks.ActivateEffect("eff_protection", sound, by.Pose.WorldPosition);
        effect.SetType(eSTATUS_EFFECT.eNONE);
        return true;
    }

    /// <summary>
    /// Lets a step that returns nothing stand at the end of a chain of conditions and report a use.
    /// </summary>
    static bool Done(Action step)
    {
        step();
        return true;
    }

    /// <summary>Something that doesn't start the cooldown.</summary>
    static bool Unused(Action step)
    {
        // The step has run although false comes back, so false from an answer doesn't mean that
        // nothing was changed.
        step();
        return false;
    }
}
