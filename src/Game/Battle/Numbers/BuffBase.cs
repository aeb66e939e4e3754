namespace Cairnwake.Game;

/// <summary>
/// Something that a battle object carries for some of its turns or for good: it changes stats, forbids or allows things,
/// and may react to what happens. Some are never put in a list and only carry values.
/// </summary>
public abstract class BuffBase(BuffBase.eTYPE eType, int id, int turn) : BattleEffectInterface
{
    /// <summary>Where it comes from. One that is turned into <see cref="eNONE"/> before it is added is not added.</summary>
    public enum eTYPE
    {
        eNONE, eNORMAL, eCHAIN, eSHIELD_LINK, eSKILL, eITEM_EFFECT, eDISPOSABLE, eDAMAGE_CALCULATOR, eFIELD_EFFECT, eSTATUE, eLEADER_SKILL,
        eTACTICS, eBOX, eCOLD, eGUILD_SKILL, eSILENCE, eINTIMACY, eARENA_WEAK_CHARACTER,
    }

    /// <summary>Answers a situation; true when it did something.</summary>
    public delegate bool UpdateSituationDelegate(eSITUATION eSituation, BattleObject? owner, BattleObject? target, SituationArgs? hash);

    public delegate void StartDelegate(BattleObject? owner);
    public delegate void EndDelegate(BattleObject? owner);

    UpdateSituationDelegate? m_SituationDelegate;
    bool m_bUpdateFlag;
    StartDelegate? m_StartDelegate;
    EndDelegate? m_EndDelegate;
    protected BattleAttribute.eTYPE m_eMoveAtkAttr;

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
    public float EffectDelayTime { get; set; }

    /// <summary>It can be cleansed.</summary>
    public bool Recoverable { get; set; } = true;
    public bool SkipBuffEffect { get; set; }

    public bool Mark { get; set; }
    public bool ProhibitSkill { get; set; }
    public bool ProhibitRestore { get; set; }

    /// <summary>Its carrier may still heal itself.</summary>
    public bool ProhibitRestoreOwnerCheck { get; set; }
    public bool ProhibitChain { get; set; }
    public bool ProhibitShieldLink { get; set; }
    public bool MoveAttackableOurside { get; set; }
    public bool IgnoreTrap { get; set; }
    public bool IsPolymorphSkill { get; set; }

    public void SettingUpdateEvent(UpdateSituationDelegate? dele) => m_SituationDelegate = dele;
    public void SettingStartEvent(StartDelegate? dele) => m_StartDelegate = dele;
    public void SettingEndEvent(EndDelegate? dele) => m_EndDelegate = dele;
    public void SetHitEffect(ParticleEffect? hitEffect) { }
    public void SetMoveAttackAttr(BattleAttribute.eTYPE eAttr) => m_eMoveAtkAttr = eAttr;
    public BattleAttribute.eTYPE GetMoveAtkAttr() => m_eMoveAtkAttr;
    public virtual bool HasMoveAtkAttrBuff() => m_eMoveAtkAttr != BattleAttribute.eTYPE.eNONE;

    /// <summary>Doesn't hear of what its own answer brings. Each answer that did something counts, and the last one ends it.</summary>
    public virtual bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (m_SituationDelegate is null || Removing || m_bUpdateFlag)
            return false;
        m_bUpdateFlag = true;
        bool answered = m_SituationDelegate(situation, Owner, target, hash);
        if (answered && OwnerBuffList is { } list && --RemoveCount <= 0)
            list.Remove(this);
        m_bUpdateFlag = false;
        return answered;
    }

    public virtual int GetPriority() => Priority;
    public virtual void SetType(eTYPE eType) => Type = eType;
    public virtual void SetState(BuffList.eTYPE eState) => State = eState;

    public abstract bool HasBuffType(eBUFF eBuff);
    public abstract bool HasStatusBuffType();
    public abstract string GetResourceName();
    public abstract string GetBuffTitle();
    public abstract string GetBuffText();

    public virtual void Init() => m_StartDelegate?.Invoke(Owner);
    public virtual void Release() => m_EndDelegate?.Invoke(Owner);

    public virtual bool IsSameBuff(BuffBase? buff) => buff is not null && buff.ID == ID && buff.Type == Type;

    public virtual void InitOverlapCount(int currentOverlapCount, int maxOverlapCount) => (OverlapCount, MaxOverlap) = (currentOverlapCount, maxOverlapCount);

    public virtual void IncreaseOverlapCount(bool bUpdate) { }

    public virtual void InitTurn() => Turn = BuffTurn;

    public void CreateEffect(bool bBuff) { }
    public void CreateEffect(bool bBuff, eBUFF eBuff, bool bPositive) { }

    public bool IsProhibitRestore(BattleObject? owner) =>
        ProhibitRestore && !(ProhibitRestoreOwnerCheck && owner != null && owner == Owner);

    public virtual BuffBase Clone() => (BuffBase)MemberwiseClone();
}
