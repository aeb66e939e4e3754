using static Utils.eSITUATION;

namespace Cairnwake.Game;

/// <summary>
/// What a skill does to those whom it reaches, in a word each: it strikes, raises and lowers, afflicts, heals, guards, pushes.
/// Whatever a word gives lasts as many turns as the skill's row says, and comes from its owner.
/// </summary>
public abstract class SkillDeeds : SkillAims
{
    /// <summary>What a guard makes of a hit on who bears it; true when it acted, which uses it up by one.</summary>
    protected delegate bool Ward(BattleObject bearer, DamageInfo hit);

    /// <summary>A change of one stat: points, and a part of it in percent.</summary>
    protected readonly record struct Change(eBUFF Stat, float Points, float Percent);

    protected float Value1 => m_SkillLevelInfo.Value1;
    protected float Value2 => m_SkillLevelInfo.Value2;
    protected float Value3 => m_SkillLevelInfo.Value3;
    protected float Value4 => m_SkillLevelInfo.Value4;
    protected float Value5 => m_SkillLevelInfo.Value5;

    /// <summary>In turns.</summary>
    protected int Duration => m_SkillLevelInfo.Duration;

    /// <summary>As counts, chances and points are rounded.</summary>
    protected static int Round(float value) => BattleMath.Round(value);

    /// <summary>So many percent of the owner's damage, as an amount.</summary>
    protected float OfDamage(float percent) => Owner.Status.Damage * percent * 0.01f;

    // ---- hits

    /// <summary>What it hits with: its own attribute, or that of its owner's walk.</summary>
    public BattleAttribute.eTYPE GetAttackAttr() => HasOwnAttribute ? m_SkillInfo.Attribute : m_Owner != null ? m_Owner.GetMoveAtkAttr() : BattleAttribute.eTYPE.eNONE;

    internal bool HasOwnAttribute => m_SkillInfo.Attribute is not (BattleAttribute.eTYPE.eNONE or BattleAttribute.eTYPE.eCOUNT);

    /// <summary>Hits somebody, in percent of the owner's damage. False when it misses, is warded off, or finds him dead: then nothing follows it.</summary>
    protected bool Strike(BattleObject target, float percent, string effect = "", string sound = "") =>
        Strike(target, percent, hit => (hit.EffectName, hit.SoundEffectName) = (effect, sound));

    /// <summary>The same with something of its own, such as a better chance to be critical.</summary>
    protected bool Strike(BattleObject target, float percent, Action<SkillDamageInfo> prepare)
    {
        if (!target.IsAlive())
            return false;
        SkillDamageInfo hit = new(Owner, target, GetAttackAttr(), percent);
        prepare(hit);
        hit.Apply();
        return hit.IsDamage();
    }

    protected void Strike(List<BattleObject> targets, float percent)
    {
        foreach (BattleObject target in targets)
            Strike(target, percent);
    }

    /// <summary>Shows what is about to hit somebody, and lets it hit him some seconds later. Nobody waits for that.</summary>
    protected void StrikeLater(BattleObject target, float percent, float seconds, string effect, string sound, Action<SkillDamageInfo>? prepare = null)
    {
        Meanwhile(Falls());

        Steps Falls()
        {
            Show(effect, sound, target);
            yield return Wait.Game(seconds);
            Strike(target, percent, prepare ?? (_ => { }));
        }
    }

    /// <summary>Takes an amount that no armour lessens and nobody dodges.</summary>
    protected void Hurt(BattleObject target, float amount, BattleAttribute.eTYPE attribute = BattleAttribute.eTYPE.eNONE) =>
        new DamageInfo(Owner, target, DamageInfo.eTYPE.eSETTING_DAMAGE, attribute, Round(amount)).Apply();

    /// <summary>Answers a hit with one, in percent of the owner's damage.</summary>
    protected void StrikeBack(DamageInfo hit, BattleAttribute.eTYPE attribute, float percent)
    {
        if (hit.Owner != null)
            new CounterAttackDamageInfo(Owner, hit.Owner, attribute, percent).Apply();
    }

    /// <summary>Sends so many percent of a hit back to who dealt it, and takes them off the hit. For one that is about to land.</summary>
    protected static void Reflect(DamageInfo hit, float percent) => new ReflectInfo(hit, percent).Apply();

    /// <summary>Lets somebody else feel so many percent of a hit too, as it comes from the same attacker.</summary>
    protected static void PassOn(DamageInfo hit, BattleObject to, float percent = 100) =>
        new DamageInfo(hit.Owner, to, DamageInfo.eTYPE.eSETTING_DAMAGE, hit.DamageType, Round(hit.GetValue() * percent * 0.01f)).Apply();

    protected void Heal(BattleObject target, float amount, bool shown = true)
    {
        RestoreInfo heal = new(Owner, target, Round(amount));
        heal.SetSeeableEffect(shown);
        heal.Apply();
    }

    /// <summary>In percent of the target's own health.</summary>
    protected void HealPart(BattleObject target, float percent) => new RestoreInfo(Owner, target, percent).Apply();

    // ---- what lasts

    protected static Change Points(eBUFF stat, float points) => new(stat, points, 0);

    protected static Change Percent(eBUFF stat, float percent) => new(stat, 0, percent);

    /// <summary>Makes somebody better: Raise(ally, Points(eBUFF.eARMOR, Value1), Percent(eBUFF.eDAMAGE, Value2)).</summary>
    protected void Raise(BattleObject target, params ReadOnlySpan<Change> changes) => Raise(target, 0, changes);

    /// <summary>The same, shown some seconds later so that a hit is seen first.</summary>
    protected void Raise(BattleObject target, float shownAfter, params ReadOnlySpan<Change> changes) => Bless(target, Changed(1, shownAfter, changes));

    /// <summary>Makes somebody worse, by as much as is said.</summary>
    protected void Lower(BattleObject target, params ReadOnlySpan<Change> changes) => Lower(target, 0, changes);

    protected void Lower(BattleObject target, float shownAfter, params ReadOnlySpan<Change> changes) => Curse(target, Changed(-1, shownAfter, changes));

    /// <summary>Each time adds up with those before, so many times at most.</summary>
    protected void RaiseFurther(BattleObject target, int most, float shownAfter, params ReadOnlySpan<Change> changes) =>
        Further(target.BuffMachine.Buffs, most, 1, shownAfter, changes);

    protected void LowerFurther(BattleObject target, int most, float shownAfter, params ReadOnlySpan<Change> changes) =>
        Further(target.BuffMachine.Debuffs, most, -1, shownAfter, changes);

    void Further(BuffList list, int most, int sign, float shownAfter, ReadOnlySpan<Change> changes)
    {
        if (list.GetSkillBuff(Me) is { } there)
        {
            there.IncreaseOverlapCount(true);
            return;
        }
        SkillBuff first = Changed(sign, shownAfter, changes);
        first.InitOverlapCount(1, most);
        list.Add(Owner, first);
    }

    SkillBuff Changed(int sign, float shownAfter, ReadOnlySpan<Change> changes, bool endless = false)
    {
        SkillBuff buff = CreateSkillBuff(endless);
        buff.EffectDelayTime = shownAfter;
        foreach (Change change in changes)
            buff.AddBuff(change.Stat, sign * change.Points, sign * change.Percent);
        return buff;
    }

    /// <summary>Gives somebody what was made with <see cref="CreateSkillBuff"/>, among what is good for him.</summary>
    protected void Bless(BattleObject target, BuffBase buff) => target.BuffMachine.Buffs.Add(Owner, buff);

    protected void Curse(BattleObject target, BuffBase buff) => target.BuffMachine.Debuffs.Add(Owner, buff);

    /// <summary>Poison, sleep and the like, with a chance in percent. For so many turns, or as long as its kind lasts.</summary>
    protected void Afflict(BattleObject target, eSTATUS_EFFECT what, float chance, int turns = 0, bool announced = false)
    {
        if (turns > 0)
            target.AddStatusEffect(Owner, what, Round(chance), turns, announced, "", "");
        else
            target.AddStatusEffect(Owner, what, Round(chance), announced);
    }

    /// <summary>Takes off some of what weakens somebody, the oldest first, and tells how many it were.</summary>
    protected static int Cleanse(BattleObject target, int most, bool shown = false) => target.BuffMachine.Debuffs.Recovery(most, shown);

    /// <summary>Ends poison, sleep and the like.</summary>
    protected static void Cure(BattleObject target, bool shown = true)
    {
        if (target.StatusEffectMachine.HasStatusEffect())
            target.StatusEffectMachine.RecoveryStatusEffects(shown);
    }

    // ---- guards

    /// <summary>
    /// Lets a ward answer the hits on somebody, so many times. An endless one doesn't mind how many turns that takes. What else
    /// the skill changes on him belongs here too, as he bears one buff of each skill.
    /// </summary>
    protected SkillBuff Guard(BattleObject target, int times, Ward ward, bool endless = false, params ReadOnlySpan<Change> changes)
    {
        SkillBuff guard = Changed(1, 0, changes, endless);
        guard.RemoveCount = times;
        guard.SettingUpdateEvent((situation, bearer, _, args) =>
            situation == eDAMAGED_BEFORE && bearer != null && args?.DamageInfo is { } hit && hit.Target == bearer && ward(bearer, hit));
        Bless(target, guard);
        return guard;
    }

    /// <summary>A ward that blocks.</summary>
    protected static bool Block(BattleObject bearer, DamageInfo hit, string sign = "eff_defense_allround")
    {
        hit.SetFixedBlock(true);
        Show("eff_block", "se_block", bearer);
        Show(sign, bearer);
        return true;
    }

    /// <summary>Makes nothing of the next hits of that kind on somebody. Whoever prepares one is told so before.</summary>
    protected void Undo(BattleObject target, int times, Predicate<DamageInfo> kind, bool endless = false) => Guard(target, times, (bearer, hit) =>
    {
        if (!kind(hit))
            return false;
        hit.SetType(DamageInfo.eTYPE.eINVALID);
        Show("eff_protection", "se_protection", bearer);
        Show("eff_defense_allround", bearer);
        return true;
    }, endless).UndoesHits = true;

    /// <summary>A ward through which the owner takes the hit himself, or so many percent of it.</summary>
    protected bool TakeOver(BattleObject bearer, DamageInfo hit, float percent = 100)
    {
        if (Owner == null || !Owner.IsAlive())
            return false;
        PassOn(hit, Owner, percent);
        hit.SetType(DamageInfo.eTYPE.eLINK);
        Show("eff_shield", "se_block", bearer);
        return true;
    }

    /// <summary>Lets a part of what somebody strikes come back to him, with a chance; both are in percent.</summary>
    protected void Fetter(BattleObject foe, float chance, float part)
    {
        SkillBuff fetter = CreateSkillBuff(false);
        fetter.SetHitEffect(Show("eff_soul_fetter_guest", foe));
        fetter.EffectDelayTime = 1;
        fetter.SettingUpdateEvent((situation, bearer, _, args) =>
        {
            if (situation == eDAMAGED_BEFORE && bearer != null && args?.DamageInfo is { } hit && hit.Owner == bearer && hit.IsReflectableDamaged() && UtilFunc.InPercent(chance))
            {
                Show("eff_reflection_hit", bearer);
                Reflect(hit, part);
            }
            return false;
        });
        Curse(foe, fetter);
    }

    // ---- charged walks: what is given to the walk's own buff

    /// <summary>Before each blow of the walk, whether it lands or not.</summary>
    protected static void BeforeEachBlow(SkillBuff charge, Action<MoveDamageInfo> answer) => charge.SettingUpdateEvent((situation, walker, _, args) =>
    {
        if (situation == eDAMAGED_BEFORE && args?.DamageInfo is MoveDamageInfo blow && blow.Owner == walker && blow.Target != null)
            answer(blow);
        return false;
    });

    /// <summary>After each blow that landed.</summary>
    protected static void AfterEachBlow(SkillBuff charge, Action<DamageInfo> answer) => charge.SettingUpdateEvent((situation, walker, _, args) =>
    {
        if (situation == eDAMAGED_AFTER && args?.DamageInfo is { } blow && blow.IsMoveDamage() && blow.Owner == walker && blow.Target != null)
            answer(blow);
        return false;
    });

    // ---- the ground, and who stands where

    /// <summary>Covers a tile for the skill's turns, against the owner's foes. An effect can take the place of that of the kind.</summary>
    protected void Cover(BattleTile tile, BattleFieldEffect.eFIELD_EFFECT what, float value, string effect = "") =>
        tile.FieldEffect.SetFieldEffect(Owner, what, effect, Duration, Owner.Group, value, true, false);

    /// <summary>Away from the owner; a deadly push goes over the edge. Those who slide are waited for anyway.</summary>
    protected Routine? Push(BattleObject target, int tiles, float secondsPerTile = 0, string trail = "", bool deadly = false) =>
        target.PushedBySkill(Owner, tiles, trail, secondsPerTile, deadly);

    /// <summary>In a straight way towards a tile, as far as that is free.</summary>
    protected static Routine? Pull(BattleObject target, BattleTile to, float secondsPerTile, bool withCamera = false) => target.StraightPull(to, withCamera, secondsPerTile);

    // ---- time

    /// <summary>Gives the owner another figure, until he is given back his own: <c>TakeShape(Owner.GetSkinName())</c>.</summary>
    protected void TakeShape(string figure)
    {
        Owner.m_Skel.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", figure), true, false);
        Owner.SetAnimation(Owner.DefaultIdleAniName, true);
    }

    /// <summary>Plays a clip of the owner, to be waited for; a clip that it doesn't have takes no time.</summary>
    protected Routine? Clip(string name) => Owner.SetAnimation(name, false) ? TurnManager.Instance.Run(SkillUse.ClipOrCue(Owner, "")) : null;

    /// <summary>The same, until the clip gives a cue.</summary>
    protected Routine? ClipUntil(string name, string cue = GlobalVariable.STR_EVENT_EXERCISE_SKILL) =>
        Owner.SetAnimation(name, false) ? TurnManager.Instance.Run(SkillUse.ClipOrCue(Owner, cue)) : null;

    /// <summary>Goes on beside the skill. Nobody waits for it, unless with what comes back.</summary>
    protected static Routine Meanwhile(Steps steps) => TurnManager.Instance.Run(steps);

    /// <summary>Lets it act at the start of the next turns of its side, with <see cref="BattleSkillBase.SettingTurnSkill_C"/>, as long as its owner lives.</summary>
    protected void ActLater(int turns) => TurnManager.Instance.AddSettingTurnSkill(Owner, turns, Me);

    // ---- achievements that are won in a battle

    protected static bool MayAchieve(int id) => Feats.May(id);

    protected static void Achieve(int id) => Feats.Count(id);

    /// <summary>Judges an achievement when the owner has died. For <see cref="BattleSkillBase.Init"/>.</summary>
    protected void AchieveOnceDead(int id, Func<bool> earned) => PlayManager.Instance.Feats.JudgeOnceDead(Owner, id, earned);

    // ---- what it gives: see Numbers

    BattleSkillBase Me => (BattleSkillBase)this;

    public SkillBuff CreateSkillBuff(bool bInfinity) => CreatePassiveSkill(bInfinity, Skill.ePASSIVE_TYPE.eNONE);

    internal SkillBuff CreatePassiveSkill(bool bInfinity, Skill.ePASSIVE_TYPE ePassiveType) =>
        new(BuffBase.eTYPE.eSKILL, ID, ePassiveType, Me, Math.Max(1, Duration)) { Priority = m_SkillInfo.Priority, Infinity = bInfinity, Recoverable = IsRecoverable };

    public Buff CreateBuff(eBUFF eBuff, float plusVal, float mulVal) => new(BuffBase.eTYPE.eSKILL, ID, eBuff, Duration, plusVal, mulVal) { Recoverable = IsRecoverable };

    /// <summary>Carries a value and is never put on anybody.</summary>
    protected Buff CreateCondtionBuff(eBUFF eBuffType, float absVal, float mulVal) => new(BuffBase.eTYPE.eSKILL, ID, eBuffType, 0, absVal, mulVal);

    bool IsRecoverable => m_SkillInfo.BuffType is not (Skill.eSKILL_BUFF_TYPE.eBUFF_NOT_RECOVERABLE or Skill.eSKILL_BUFF_TYPE.eDEBUFF_NOT_RECOVERABLE);
}
