namespace Cairnwake.Tests;

/// <summary>A battle object that only is what a test makes of it.</summary>
public abstract class FakeUnit : BattleObject
{
    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args) => true;

    public override void ReleaseObject() { }

    public override void ReturnObject() { }
}
