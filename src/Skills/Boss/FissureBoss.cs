/// <summary>
/// What the three who wait in the fissures have in common: they are too large to walk, the air about them changes when they
/// come in, and from then on something glows in them.
/// </summary>
public abstract class AI_FissureBoss(string air, string glow, string eyes, bool rages, Entrance entrance) : BossAIBase(entrance)
{
    ParticleEffect? idlePE, eyePE;

    /// <summary>The older ones do, and their eyes glow.</summary>
    protected bool Rages => rages;

    /// <summary>Once it has begun it doesn't end.</summary>
    protected bool m_bRage { get; set; }

    public override void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        base.Init(typeNum, owner, bSearchingMode);
        m_bRage = false;
    }

    public override bool IsMovableAI() => false;

    public override Steps BossDirecting_C()
    {
        DirectingBefore();
        yield return Owner.Run(base.BossDirecting_C());
        DirectingAfter();
    }

    /// <summary>It goes with him.</summary>
    public override void DirectingBefore() => Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eBOSS_EFFECT, SkillLooks.ActivateLoopEffect(air, Vector3.Zero));

    public override void DirectingAfter()
    {
        idlePE = SkillLooks.ActivateLoopEffect(glow, Owner, GlobalVariable.STR_BONE_TEMPEST, true, false);
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE, idlePE);
        if (rages)
            OpenEyes();
    }

    protected void OpenEyes()
    {
        if (eyePE != null)
            return;
        eyePE = SkillLooks.ActivateLoopEffect(eyes, Owner, ParticleEffect.eATTACHMENT_PART.eEYE, true, true);
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eBOSS_EYE, eyePE);
    }

    public override void DirectingActive(bool bActive)
    {
        foreach (ParticleEffect? light in new[] { idlePE, eyePE })
            if (light != null)
                light.Object.Active = bActive;
    }

    /// <summary>Whether a skill of his goes on from turn to turn.</summary>
    protected bool IsUnderWay(int skill) => Owner.GetBattleSkill(skill) is { } own && TurnManager.Instance.HasSettingTurnSkill(Owner, own);
}

/// <summary>Two of them have four things to do, and another four once they rage.</summary>
public abstract class AI_BazaqBoss(string air, string glow, string eyes, string fury, Entrance entrance) : AI_FissureBoss(air, glow, eyes, false, entrance)
{
    protected enum ePATTERN { eNONE, e1, e2, e3, e4, eA, eB, eC, eD }

    protected ePATTERN m_eCurrentPattern { get; private set; }

    public override int[] ChangesAt => [50];

    protected virtual bool IsTimeToRage => Changes > 0;

    public override void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        base.Init(typeNum, owner, bSearchingMode);
        m_eCurrentPattern = ePATTERN.eNONE;
    }

    public override void SettingTurn()
    {
        base.SettingTurn();
        if (!m_bRage && IsTimeToRage)
            Rage();
        else
            m_eCurrentPattern = m_eCurrentPattern switch
            {
                ePATTERN.eD => ePATTERN.eA,
                ePATTERN.e4 => ePATTERN.e1,
                _ => m_eCurrentPattern + 1,
            };
    }

    protected virtual void Rage()
    {
        (m_bRage, m_eCurrentPattern) = (true, ePATTERN.eA);
        Owner.DefaultIdleAniName = GlobalVariable.STR_ANI_IDLE2;
        SkillLooks.ShowTurned(fury, "BattleCharacterSound/se_volcano_rage", Owner);
        OpenEyes();
    }

    /// <summary>It is seen well enough.</summary>
    protected override void ShowChange() { }
}
