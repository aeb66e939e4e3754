namespace Cairnwake.Game;

/// <summary>A heal. It may be drawn out of somebody else.</summary>
public sealed class RestoreInfo : DamageInfo
{
    readonly int m_RestoreVal;

    public RestoreInfo(BattleObject? owner, BattleObject restoredObj, int amount) : this(owner, restoredObj, null, amount) { }

    /// <summary>In percent of the healed one's health.</summary>
    public RestoreInfo(BattleObject? owner, BattleObject restoredObj, float percent)
        : this(owner, restoredObj, null, BattleMath.Round(restoredObj.Status.MaxHP * percent * 0.01f)) { }

    public RestoreInfo(BattleObject? owner, BattleObject restoredObj, BattleObject? drainedObj, int amount) : base(owner, restoredObj)
    {
        (m_RestoreVal, BloodSuckingTarget, BloodSuckable) = (amount, drainedObj, drainedObj != null);
        SetType(eTYPE.eRESTORE);
        Refresh();
    }

    public RestoreInfo(
        BattleObject? owner, BattleObject restoredObj, BattleObject? drainedObj, int amount, string trailEffectName, string hitEffectName, string hitSoundName)
        : this(owner, restoredObj, drainedObj, amount) =>
        (BloodSuckingTrailEffectName, BloodSuckingHitEffectName, BloodSuckingHitSoundName) = (trailEffectName, hitEffectName, hitSoundName);

    public bool BloodSuckable { get; set; }
    public BattleObject? BloodSuckingTarget { get; set; }

    /// <summary>Flies from who is drained to who is healed; the others show when it arrives.</summary>
    public string BloodSuckingTrailEffectName { get; } = "eff_bloodsucking_trail";
    public string BloodSuckingHitEffectName { get; } = "eff_bloodsucking_activate";
    public string BloodSuckingHitSoundName { get; } = "";

    /// <summary>It comes from a whole set of things that suck blood.</summary>
    public bool IsVampItemSetEffect { get; set; }

    protected override void RefreshSub() => m_Value = m_RestoreVal;

    public override void Apply()
    {
        if (Target != null)
            Target.Restore(this, BloodSuckable);
    }

    /// <summary>More healing that follows, in percent of what this came to.</summary>
    public void AddAddedRestoreInfo(int ratio) => AddAddedDamageInfo(BattleAttribute.eTYPE.eNONE, ratio);

    public void ApplyAddedRestoreList()
    {
        if (Type != eTYPE.eRESTORE)
            return;
        int restored = GetValue();
        foreach ((_, int percent) in Added)
        {
            RestoreInfo more = new(Owner, Target, BattleMath.Round(restored * percent * 0.01f));
            more.SetType(eTYPE.eSETTING_RESTORE);
            more.Apply();
        }
    }
}
