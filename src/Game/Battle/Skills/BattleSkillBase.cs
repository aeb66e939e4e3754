using System.Reflection;

namespace Cairnwake.Game;

/// <summary>
/// A skill of one unit for the length of a battle. What a skill does stands in a class that derives from this one and is
/// found by its number; passive skills that only have numbers need none. It hears every situation of the battle.
/// </summary>
public class BattleSkillBase : SkillDeeds, BattleEffectInterface
{
    public static readonly Colour DEFALUT_SKILL_BG_COLOR = new(0, 0, 0, 0.6f);

    const int LastInOrder = 9999;

    /// <summary>The dark over the map while it is used.</summary>
    public Colour m_SkillBgColor = DEFALUT_SKILL_BG_COLOR;

    // Names of effects and sounds that a skill has instead of those of its kind.
    protected string m_CastingEffName = "", m_CastingSoundName = "";
    protected string m_StrengthCastingEffectName = "", m_StrengthStartEffectName = "";
    protected bool m_bStrengthCastingEffectFollowRot, m_bStrengthStartEffectFollowRot;

    ParticleEffect? m_StrengthCastingParticle, m_StrengthStartParticle;
    PassiveReactions.Row[] reactions = [];
    bool m_bStrengthMode;

    public Skill.eANIMATION AnimationType { get; set; }

    /// <summary>When automatic play uses it, the lowest first.</summary>
    public int Order { get; set; }

    /// <summary>Turns until it may act again.</summary>
    public int CooldownTime { get; set; }

    /// <summary>It is answering a situation now, and doesn't hear of those that this brings.</summary>
    public bool PassiveFlag { get; set; }

    /// <summary>The one that makes the hero what he is.</summary>
    public bool Characteristic { get; set; }

    /// <summary>Takes what it gave to others along when its owner dies.</summary>
    public bool ReleaseRelationBuffDebuff { get; set; }

    // ---- life

    public void SettingSkill(BattleObject owner, Skill skillInfo, int level, int skillOrder)
    {
        (m_Owner, m_SkillInfo) = (owner, skillInfo);
        m_SkillLevelInfo = skillInfo.GetSkillLevelInfo(level) ?? Nearest(skillInfo, level);
        reactions = PassiveReactions.Of(skillInfo, m_SkillLevelInfo);
        PassiveFlag = ReleaseRelationBuffDebuff = false;
        AnimationType = skillInfo.AnimationType;
        Order = skillOrder == 0 ? LastInOrder : skillOrder;
        CooldownTime = 0;
        StrengthMode = false;
        Init();
        Preload();
    }

    /// <summary>Rows end at some level; a boss or a very high hero then keeps the highest there is.</summary>
    static SkillLevelInfo Nearest(Skill skill, int level)
    {
        TQLogManager.LogWarning($"Skill {skill.ID} has no level {level}");
        for (int lower = level - 1; lower > 0; lower--)
            if (skill.GetSkillLevelInfo(lower) is { } found)
                return found;
        return skill.GetSkillLevelInfo(1) ?? new SkillLevelInfo();
    }

    /// <summary>Chooses names by the owner's skin, and whatever else holds for the whole battle.</summary>
    public virtual void Init() { }

    /// <summary>Whether the owner has that skin on, for which a skill may look different.</summary>
    protected bool Wears(string skin) => Owner.GetSkinName() == skin;

    /// <summary>Ends what it started and what would outlive it.</summary>
    public virtual void Release() { }

    /// <summary>What it has given may last into the next round, in which its owner is another object.</summary>
    internal void GoOnFor(BattleObject owner) => m_Owner = owner;

    /// <summary>Makes its effects ready: those of casting, and those that the class is marked with.</summary>
    public virtual void Preload()
    {
        foreach (EffectsAttribute own in GetType().GetCustomAttributes<EffectsAttribute>())
            foreach (string effect in own.Names)
                Pool(effect, own.Count, comesBack: !own.Loop);
        Pool(m_CastingEffName);
        Pool(m_StrengthStartEffectName, comesBack: false);
        Pool(m_StrengthCastingEffectName, comesBack: false);
    }

    /// <summary>For names that depend on the owner's skin.</summary>
    protected static void Pool(string effect, int count = 1, bool comesBack = true)
    {
        if (effect.Length > 0)
            ResourceManager.Instance.AddEffectPool(EffectBundle, effect, count, comesBack);
    }

    /// <summary>A shape that it gave its owner has to be taken on again in the next round.</summary>
    public virtual void Polymorph() { }

    public virtual int GetPriority() => m_SkillInfo.Priority;

    public T? GetBattleSkill<T>() where T : BattleSkillBase => Owner.m_MyBattleSkills.OfType<T>().FirstOrDefault();

    public List<T> GetBattleSkillList<T>() where T : BattleSkillBase => [.. Owner.m_MyBattleSkills.OfType<T>()];

    // ---- hearing what happens

    public virtual bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (PassiveFlag || m_SkillInfo.Type == Skill.eTYPE.ePASSIVE && !IsUsablePassive())
            return false;
        PassiveFlag = true;
        try
        {
            if (Update(situation, target, hash))
                SettingCooldownTime();
        }
        finally
        {
            PassiveFlag = false;
        }
        return true;
    }

    /// <summary>
    /// Answers a situation; true counts as a use and starts the cooldown. Here, what the row's passive kinds do; a skill with a
    /// class hears of the usual situations by the names below.
    /// </summary>
    public virtual bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash) =>
        reactions.Length > 0 ? PassiveReactions.Answer(this, reactions, situation, target, hash) : situation switch
        {
            eSITUATION.eSTART_TURN => target == Owner && Owner.IsAlive() && Owner.Status.CurrentHP > 0 && TurnBegins(),
            eSITUATION.eDAMAGED_BEFORE when hash?.DamageInfo is { } hit && hit.Target != null =>
                hit.Target == Owner ? AboutToBeStruck(hit.Owner, hit) : hit.Owner == Owner && AboutToHit(hit.Target, hit),
            eSITUATION.eDAMAGED_AFTER when hash?.DamageInfo is { } hit && hit.Target != null && hit.IsDamage() =>
                hit.Target == Owner ? Struck(hit.Owner, hit) : hit.Owner == Owner && Hits(hit.Target, hit),
            eSITUATION.eCHANGE_STATE_AFTER when target != null && hash?.State?.State == StateBase.eSTATE.eDEAD => target == Owner ? Dies() : Owner.IsTeam(target) && FriendDies(target),
            _ => false,
        };

    /// <summary>The owner's turn begins.</summary>
    protected virtual bool TurnBegins() => false;

    /// <summary>The owner is about to hit somebody, or to miss him; the hit may still be changed.</summary>
    protected virtual bool AboutToHit(BattleObject foe, DamageInfo hit) => false;

    /// <summary>The owner has hurt somebody, who may have no health left by it.</summary>
    protected virtual bool Hits(BattleObject foe, DamageInfo hit) => false;

    /// <summary>Somebody is about to hit the owner, or to miss him. Poison and the like have nobody behind them.</summary>
    protected virtual bool AboutToBeStruck(BattleObject? attacker, DamageInfo hit) => false;

    /// <summary>The owner has been hurt, and may have no health left.</summary>
    protected virtual bool Struck(BattleObject? attacker, DamageInfo hit) => false;

    /// <summary>The owner falls. He still stands on his tile.</summary>
    protected virtual bool Dies() => false;

    /// <summary>Somebody else of his side falls.</summary>
    protected virtual bool FriendDies(BattleObject friend) => false;

    // ---- being used: see SkillUse for the order of it all

    public Steps UseSkill_C(List<BattleTile> skillArea) => SkillUse.Active(this, skillArea);

    /// <summary>What the skill does to those in its area.</summary>
    public virtual Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Frame;
    }

    /// <summary>The owner's pose when the skill is chosen.</summary>
    public virtual void ClickAnimation()
    {
        bool posed = AnimationType switch
        {
            Skill.eANIMATION.eSKILL_MAGIC => Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_MAG_1_1, false),
            Skill.eANIMATION.eSKILL_ATTACK => Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_ATT_1_1, false),
            _ => false,
        };
        if (!posed)
            Owner.SetAnimation(m_SkillInfo.Type == Skill.eTYPE.eSTRENGTH ? GlobalVariable.STR_ANI_MOVE1 : GlobalVariable.STR_ANI_BUFF_1_1, false);
    }

    /// <summary>The owner's clips while it is used; false when nobody has to wait for them.</summary>
    public virtual bool StartLoopingAnimation()
    {
        (string first, string next) = AnimationType switch
        {
            Skill.eANIMATION.eSKILL_ATTACK => (GlobalVariable.STR_ANI_SKILL_ATT_2_1, GlobalVariable.STR_ANI_SKILL_ATT_3_1),
            Skill.eANIMATION.eSKILL_MAGIC => (GlobalVariable.STR_ANI_SKILL_MAG_2_1, GlobalVariable.STR_ANI_SKILL_MAG_3_1),
            _ => ("", ""),
        };
        if (first.Length > 0 && Owner.SetAnimation(first, false))
            Owner.AddAnimation(next, false);
        else
            Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false);
        return true;
    }

    /// <summary>The effect and the sound of casting.</summary>
    public virtual void StartEffect()
    {
        Pair<string, string> usual = m_SkillInfo.GetCastingEffectNamePair(Owner, GetAttackAttr());
        ActivateEffect(m_CastingEffName.Length > 0 ? m_CastingEffName : usual.Key, Owner.Pose.WorldPosition);
        PlayBattleES(m_CastingEffName.Length > 0 && m_CastingSoundName.Length > 0 ? m_CastingSoundName : usual.Value);
    }

    /// <summary>What is shown first. The use waits for the routine that comes back, if one does.</summary>
    public virtual Routine? CastingDirecting(List<BattleTile> skillArea)
    {
        StartEffect();
        return null;
    }

    /// <summary>The camera looks at its owner alone while he casts, and not yet at those whom it will meet.</summary>
    public virtual bool IsSeenAlone => false;

    /// <summary>Looks at its owner and whom it meets, also where it takes him.</summary>
    public virtual void UseSkillCameraMove(List<BattleTile> skillArea) =>
        BattleCamera.ShowSkill(Owner, skillArea, DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE, Landing(skillArea));

    /// <summary>Where its owner stands afterwards, if it takes him away.</summary>
    protected virtual BattleTile? Landing(List<BattleTile> skillArea) => null;

    // ---- traps, neutral characters, and skills that act in a later turn

    Routine? trap;

    public void StartTrapSkill(List<BattleTile> skillArea)
    {
        trap = Owner.Run(TrapSkillBase_C(skillArea));
        SettingCooldownTime();
    }

    public virtual Steps TrapSkillBase_C(List<BattleTile> skillArea) => Nothing();

    public bool IsEndTrapSkill() => trap is not { IsOver: false };

    /// <summary>A trap has just hurt somebody.</summary>
    public virtual void TrapedObject(BattleObject battleObj) { }

    public Steps NPCSkill_C() => SkillUse.Neutral(this);

    public virtual Steps StartNPCSkillAnimation_C()
    {
        Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_1_1, false);
        Owner.AddAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false);
        yield break;
    }

    public virtual Steps NPCSkillBase_C() => Nothing();

    /// <summary>A neutral character uses it at the start of each of its turns.</summary>
    public virtual bool IsQuestNPCSkill() => false;

    /// <summary>What is left to do at the start of a later turn, for a skill that <see cref="TurnManager"/> was told of.</summary>
    public virtual Steps SettingTurnSkill_C() => Nothing();

    public virtual bool IsUsableSettingTurnSkill() => true;

    /// <summary>Where a blow that is prepared already will strike, as far as one can tell.</summary>
    public virtual List<BattleTile> Prepared => [];

    protected bool ActsLater => m_Owner != null && TurnManager.Instance.HasSettingTurnSkill(m_Owner, this);

    static Steps Nothing()
    {
        yield break;
    }

    // ---- cost and cooldown

    public virtual int GetNeedAP() => Math.Max(0, m_SkillLevelInfo.Soul + Owner.Status.SkillAPConsumption);

    public void UseAP()
    {
        if (!Owner.IsBoss())
            PlayManager.Instance.RemainAP -= GetNeedAP();
    }

    public void SettingCooldownTime()
    {
        CooldownTime = m_SkillLevelInfo.CooldownTime + Owner.Status.SkillCooldownTimeConsumption;
        if (!UtilFunc.InPercent((int)(Owner.Status.SkillCooldownDecreaseChance * 1000), 110000))
            return;
        CooldownTime--;
        ActivateEffect("eff_PC_time_02", Owner.Pose.WorldPosition);
        Owner.Say("DMG_FONT_COOLTIME_DN");
    }

    public virtual bool CheckCoolDown() => CooldownTime < 1;

    public virtual bool IsUsableActive(bool bSkipAP) =>
        m_Owner != null && !m_Owner.IsProhibitSkill()
        && (m_SkillInfo.Type == Skill.eTYPE.eACTIVE || m_SkillInfo.Type == Skill.eTYPE.eSTRENGTH && m_Owner.IsMovable())
        && CheckCoolDown() && (bSkipAP || PlayManager.Instance.RemainAP >= GetNeedAP());

    public virtual bool IsUsablePassive() => m_SkillInfo.Type == Skill.eTYPE.ePASSIVE && CheckCoolDown() && m_Owner != null && m_Owner.IsSkillUseStatusAble();

    /// <summary>Refuses a tile, or an area, that its row allows.</summary>
    public virtual bool CheckTarget(BattleTile selectedTile) => true;

    public virtual bool CheckArea(List<BattleTile> skillArea) => true;

    // ---- charging: it works through the owner's next walk

    /// <summary>The owner is charged with it.</summary>
    public bool StrengthMode
    {
        get => m_bStrengthMode;
        set
        {
            if (m_SkillInfo.Type != Skill.eTYPE.eSTRENGTH || value == m_bStrengthMode)
                return;
            m_bStrengthMode = value;
            if (value)
            {
                Owner.SelectedStrengthSkill = this;
                CreateStrengthEffect();
            }
            else
            {
                if (Owner.SelectedSkill == this)
                    Owner.SelectedStrengthSkill = null;
                ReleaseStrengthEffect();
            }
            PlayManager.Instance.Hud.GrayScaleRestButton(value);
            PlayManager.Instance.Hud.RefreshLeaderSkill();
            Charged(value);
        }
    }

    /// <summary>The owner is charged with it from now on, or no longer.</summary>
    protected virtual void Charged(bool isOn) { }

    /// <summary>Gives the walk's own buff what the charge brings: an attribute, or an answer to its hits.</summary>
    public virtual void ApplyStrengthSkill(SkillBuff skillBuff) { }

    public virtual void CancelStrengthSkill() { }

    /// <summary>After each hit of the charged walk.</summary>
    public virtual void MoveAttackedInfo(DamageInfo dmgInfo) { }

    /// <summary>After each one that the charged walk ran into.</summary>
    public virtual void PassedObject(BattleObject battleObj) { }

    public virtual bool IsMoveAttackable() => true;

    /// <summary>In percent of the owner's damage.</summary>
    public virtual float CalStrengthDamageRatio() => Value1;

    public virtual string GetStrengthHitEffectName() => "";

    public virtual string GetStrengthHitSoundEffectName() => "";

    public virtual void CreateStrengthEffect()
    {
        ReleaseStrengthEffect();
        m_StrengthCastingParticle = ActivateLoopEffect(m_StrengthCastingEffectName, Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, m_bStrengthCastingEffectFollowRot);
        PlayBattleES("se_casting_charge");
    }

    public void StartStrengthEffect()
    {
        m_StrengthStartParticle = ActivateEffect(m_StrengthStartEffectName, Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, m_bStrengthStartEffectFollowRot);
        PlayBattleES("se_casting_charge_start");
    }

    public void ReleaseStrengthEffect()
    {
        End(ref m_StrengthCastingParticle);
        End(ref m_StrengthStartParticle);
    }

    // ---- what it adds to the numbers of its owner and of others

    /// <summary>What holds for its owner at this moment.</summary>
    public virtual List<Buff> GetCondtionBuffList()
    {
        List<Buff> buffs = [];
        foreach (Skill.ePASSIVE_TYPE type in m_SkillInfo.PassiveTypeList)
            if (type == Skill.ePASSIVE_TYPE.eHAS_SE_DAMAGE_UP && Owner.StatusEffectMachine.HasStatusEffect()
                || type == Skill.ePASSIVE_TYPE.eHAS_DEBUFF_DAMAGE_UP && Owner.BuffMachine.Debuffs.Count > 0)
                buffs.Add(CreateCondtionBuff(eBUFF.eDAMAGE, 0, m_SkillLevelInfo.GetValue(type)));
        return buffs;
    }

    /// <summary>What its owner's nearness gives somebody.</summary>
    public virtual List<Buff> GetAuraBuffList(BattleObject? target)
    {
        List<Buff> buffs = [];
        if (target == null)
            return buffs;
        foreach (Skill.ePASSIVE_TYPE type in m_SkillInfo.PassiveTypeList)
        {
            ReadOnlySpan<eBUFF> resistances = type switch
            {
                Skill.ePASSIVE_TYPE.eNEAREST_RESIST_MD => [eBUFF.eRESIST_FIRE, eBUFF.eRESIST_WATER, eBUFF.eRESIST_WIND],
                Skill.ePASSIVE_TYPE.eNEAREST_RESIST_AD => [eBUFF.eRESIST_STAB, eBUFF.eRESIST_HACK, eBUFF.eRESIST_BLOW],
                _ => [],
            };
            if (resistances.IsEmpty || !Owner.IsTeam(target) || target != m_Owner && !GetOursideList(GetSkillArea(Owner.CurrentTile, 0), true).Contains(target))
                continue;
            foreach (eBUFF resistance in resistances)
                buffs.Add(CreateCondtionBuff(resistance, m_SkillLevelInfo.GetValue(type), 0));
        }
        return buffs;
    }

    public virtual string GetAuraEffectName() => m_SkillInfo.GetAuraEffectName();

    // ---- what it makes of the water and the cold that its owner brings

    /// <summary>In percent: so much more it hurts when the cold on somebody bursts.</summary>
    public virtual float AddsToCold => 0;

    /// <summary>So long the ground stays wet where a water bomb has burst; 0 says nothing about it.</summary>
    public virtual int WetTurns => 0;

    /// <summary>A water bomb has burst, and has made these tiles wet.</summary>
    public virtual void WaterBombBursts(List<BattleTile> area) { }
}
