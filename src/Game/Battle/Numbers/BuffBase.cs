namespace Cairnwake.Game;

/// <summary>
/// Something that a battle object carries for some of its turns or for good: it changes stats, forbids or allows things,
/// and may react to what happens. Some are never put in a list and only carry values.
/// </summary>
public abstract class BuffBase(BuffBase.eTYPE eType, int id, int turn) : BattleEffectInterface
{
    /// <summary>Answers a situation; true when it reacted.</summary>
    public delegate bool UpdateSituationDelegate(eSITUATION situation, BattleObject? owner, BattleObject? target, SituationArgs? hash);
    public delegate void StartDelegate(BattleObject? owner);
    public delegate void EndDelegate(BattleObject? owner);

    /// <summary>Where it comes from. One that is turned into <see cref="eNONE"/> before it is added is not added.</summary>
    public enum eTYPE
    {
        eNONE, eNORMAL, eCHAIN, eSHIELD_LINK, eSKILL, eITEM_EFFECT, eDISPOSABLE, eDAMAGE_CALCULATOR, eFIELD_EFFECT, eSTATUE, eLEADER_SKILL,
        eTACTICS, eBOX, eCOLD, eGUILD_SKILL, eSILENCE, eINTIMACY, eARENA_WEAK_CHARACTER,
    }

    UpdateSituationDelegate? m_SituationDelegate;
    StartDelegate? m_StartDelegate;
    EndDelegate? m_EndDelegate;
    BattleAttribute.eTYPE m_eMoveAtkAttr;

    // Its reaction is running, and what that brings about doesn't reach it again.
    bool m_bUpdateFlag;

    /// <summary>Names it within its type: a skill, an item, a field.</summary>
    public int ID { get; } = id;
    public eTYPE Type { get; private set; } = eType;

    /// <summary>The kind of list that holds it.</summary>
    public BuffList.eTYPE State { get; private set; }

    /// <summary>How many times it counts.</summary>
    public int OverlapCount { get; private set; } = 1;
    protected int MaxOverlap { get; private set; } = 1;

    /// <summary>Turns that it starts with.</summary>
    public int BuffTurn { get; } = turn;

    /// <summary>Turns that are left.</summary>
    public int Turn { get; set; } = turn;
    public int Priority { get; set; }

    /// <summary>It doesn't count down.</summary>
    public bool Infinity { get; set; }

    public BattleObject? Caster { get; set; }
    public BattleObject? Owner { get; set; }
    public BuffList? OwnerBuffList { get; set; }
    public bool Removing { get; set; }

    /// <summary>How often it may react before it goes.</summary>
    public int RemoveCount { get; set; }

    /// <summary>The same again makes it count more instead of taking its place.</summary>
    public bool AutoOverlap { get; set; }

    /// <summary>It can be cleansed.</summary>
    public bool Recoverable { get; set; } = true;

    public bool Mark { get; set; }
    public bool ProhibitSkill { get; set; }
    public bool ProhibitRestore { get; set; }

    /// <summary>Its carrier may still heal itself.</summary>
    public bool ProhibitRestoreOwnerCheck { get; set; }
    public bool ProhibitChain { get; set; }

    /// <summary>Poison, sleep and the like don't take hold of its carrier.</summary>
    public bool ProhibitStatusEffect { get; set; }
    public bool ProhibitShieldLink { get; set; }
    public bool MoveAttackableOurside { get; set; }
    public bool IgnoreTrap { get; set; }

    /// <summary>Nothing comes of the next hit on its carrier.</summary>
    public bool UndoesHits { get; set; }
    public bool IsPolymorphSkill { get; set; }

    // How it shows that it has landed: not at all, later, or after the hit of the skill that gave it.
    public bool SkipBuffEffect { get; set; }
    public float EffectDelayTime { get; set; }
    public ParticleEffect? HitEffect { get; private set; }

    /// <summary>What it has hung on its owner, and on its caster, for as long as it lasts.</summary>
    public BattleObject.ePARTICLE_ATTACHMENT_TYPE OwnerAttachment { get; set; }
    public BattleObject.ePARTICLE_ATTACHMENT_TYPE CasterAttachment { get; set; }

    public void SettingUpdateEvent(UpdateSituationDelegate? dele) => m_SituationDelegate = dele;
    public void SettingStartEvent(StartDelegate? dele) => m_StartDelegate = dele;
    public void SettingEndEvent(EndDelegate? dele) => m_EndDelegate = dele;
    public void SetHitEffect(ParticleEffect? hitEffect) => HitEffect = hitEffect;
    public void SetMoveAttackAttr(BattleAttribute.eTYPE eAttr) => m_eMoveAtkAttr = eAttr;
    public BattleAttribute.eTYPE GetMoveAtkAttr() => m_eMoveAtkAttr;
    public virtual bool HasMoveAtkAttrBuff() => m_eMoveAtkAttr != BattleAttribute.eTYPE.eNONE;

    public virtual int GetPriority() => Priority;
    public virtual void SetType(eTYPE eType) => Type = eType;
    public virtual void SetState(BuffList.eTYPE eState) => State = eState;

    // ---- what it changes

    public abstract bool HasBuffType(eBUFF eBuff);

    /// <summary>Whether it changes a stat that a unit shows.</summary>
    public abstract bool HasStatusBuffType();

    /// <summary>Adds what it does, each time that it counts, to the sums by <see cref="eBUFF"/>; of all stats, or of one.</summary>
    public abstract void AddTo(Span<BuffValue> sums, eBUFF? only = null);

    /// <summary>How much more its owner hates its caster.</summary>
    public float CalAggroValue()
    {
        Span<BuffValue> sums = stackalloc BuffValue[(int)eBUFF.eCOUNT];
        AddTo(sums, eBUFF.eAGGRO);
        return sums[(int)eBUFF.eAGGRO].PlusFactor;
    }

    public bool IsProhibitRestore(BattleObject? owner) =>
        ProhibitRestore && !(ProhibitRestoreOwnerCheck && owner != null && owner == Owner);

    // ---- its life, as the list tells it

    /// <summary>It has been added.</summary>
    public virtual void Init() => m_StartDelegate?.Invoke(Owner);

    /// <summary>It is over. It never reacts again.</summary>
    public virtual void Release()
    {
        if (Owner != null && OwnerAttachment != BattleObject.ePARTICLE_ATTACHMENT_TYPE.eNONE)
            Owner.DetachEffect(OwnerAttachment);
        if (Caster != null && Caster.IsAlive() && CasterAttachment != BattleObject.ePARTICLE_ATTACHMENT_TYPE.eNONE)
            Caster.Marks.DetachCountEffect(CasterAttachment, false);
        m_EndDelegate?.Invoke(Owner);
        m_SituationDelegate = null;
    }

    public virtual bool IsSameBuff(BuffBase? buff) => buff is not null && buff.ID == ID && buff.Type == Type;

    public virtual void InitOverlapCount(int currentOverlapCount, int maxOverlapCount) => (OverlapCount, MaxOverlap) = (currentOverlapCount, maxOverlapCount);

    /// <summary>The same has been given again: it lasts as long as a new one, and counts once more if it may.</summary>
    public virtual void IncreaseOverlapCount(bool bUpdate)
    {
        InitTurn();
        OverlapCount = Math.Max(OverlapCount, Math.Min(OverlapCount + 1, MaxOverlap));
        if (!bUpdate || Owner == null)
            return;
        Owner.UpdateStatus();
        if (State != BuffList.eTYPE.eNONE)
            CreateEffect(State == BuffList.eTYPE.eBUFF);
    }

    public void InitTurn() => Turn = BuffTurn;

    public virtual bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (m_SituationDelegate is null || Removing || m_bUpdateFlag)
            return false;
        m_bUpdateFlag = true;
        try
        {
            bool reacted = m_SituationDelegate(situation, Owner, target, hash);
            if (reacted && OwnerBuffList is not null && --RemoveCount <= 0)
                OwnerBuffList.Remove(this);
            return reacted;
        }
        finally
        {
            m_bUpdateFlag = false;
        }
    }

    /// <summary>As it is now, to be given to somebody later.</summary>
    public BuffBase Clone()
    {
        BuffBase copy = (BuffBase)MemberwiseClone();
        copy.Removing = copy.m_bUpdateFlag = false;
        return copy;
    }

    // ---- how it shows

    /// <summary>Shows that it has landed.</summary>
    public void CreateEffect(bool bBuff) => BuffLanding.Show(this, bBuff);

    /// <summary>Shows a change of one stat at once.</summary>
    public void CreateEffect(bool bBuff, eBUFF eBuff, bool bPositive)
    {
        if (Owner != null)
            BuffLanding.ShowChange(Owner, bBuff, eBuff, bPositive);
    }

    /// <summary>Says over somebody which stats it changes.</summary>
    public virtual void Display(BattleObject owner) { }

    /// <summary>The name of its icon, or nothing.</summary>
    public abstract string GetResourceName();
    public abstract string GetBuffTitle();
    public abstract string GetBuffText();

    /// <summary>What it forbids and allows, a line for each.</summary>
    public string GetNotStatusBuffText()
    {
        ReadOnlySpan<(bool, string)> rules =
        [
            (Mark, "MARK"), (ProhibitSkill, "SLIENCE"), (ProhibitRestore, "CNRECOVER"), (ProhibitChain, "CNCHAIN"),
            (ProhibitShieldLink, "CNSHIELD"), (MoveAttackableOurside, "ATTACKABLE"), (IgnoreTrap, "IGNORETRAP"),
        ];
        string text = "";
        foreach ((bool holds, string key) in rules)
            if (holds)
                text += TextManager.Instance.GetClientText("SKILL_DESC_" + key) + "\n";
        return text;
    }
}
