namespace Cairnwake.Game;

/// <summary>A heal. It may be drawn out of somebody else.</summary>
public sealed class RestoreInfo : DamageInfo
{
    public RestoreInfo(BattleObject? owner, BattleObject restoredObj, int amount) : base(owner, restoredObj) { }

    /// <summary>In percent of the healed one's health.</summary>
    public RestoreInfo(BattleObject? owner, BattleObject restoredObj, float percent) : base(owner, restoredObj) { }
    public RestoreInfo(BattleObject? owner, BattleObject restoredObj, BattleObject? drainedObj, int amount) : base(owner, restoredObj) { }
    public RestoreInfo(
        BattleObject? owner, BattleObject restoredObj, BattleObject? drainedObj, int amount, string trailEffectName, string hitEffectName, string hitSoundName)
        : base(owner, restoredObj) { }

    public string BloodSuckingTrailEffectName { get; } = "eff_bloodsucking_trail";
    public string BloodSuckingHitEffectName { get; } = "eff_bloodsucking_activate";
    public string BloodSuckingHitSoundName { get; } = "";
    public bool IsVampItemSetEffect { get; set; }
    public bool BloodSuckable { get; set; }
    public BattleObject? BloodSuckingTarget { get; set; }

    public void AddAddedRestoreInfo(int ratio) { }
    public void ApplyAddedRestoreList() { }
}
