using System.Collections;

namespace Cairnwake.Game;

/// <summary>A thing on a battle tile: a wall, a trap, a chest.</summary>
public sealed class BattleObstacle : BattleObject
{
    /// <summary>The treasure chests of the three floor levels.</summary>
    public static readonly int[] TRESURE_CHEST_IDS = [330009, 330010, 330011];

    /// <summary>It stands for some turns only, and for how many more.</summary>
    public bool Turn { get; private set; }
    public int TurnCount { get; set; }

    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, Hashtable? hash)
    {
        (Playable, Summon) = (bPlayable, bSummon);
        Turn = hash?["LimitTurn"] is int turns and >= 0 && (TurnCount = turns) >= 0;
        m_Skel.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", GetSkinName()), true, false);
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
        Object.Parent = HierarchyManager.Instance.GetHierarchy("Characters");
        Status.UpdateStatus(true);
        SettingBattleSkill();
        PlayManager.Instance.AddBattleObject(this);
        if (IsBattleObstacle())
            TurnManager.Instance.AddObstacle(this);
        SetAnimation(DefaultIdleAniName, true);
        return true;
    }

    /// <summary>A new turn has begun.</summary>
    public void SettingPhase() { }

    public BattleSkillBase? GetWallTrapSkill() => m_MyBattleSkills.FirstOrDefault();

    public override void ReleaseObject()
    {
        Marks.DetachAll();
        PlayManager.Instance.RemoveBattleEffect(this);
        TurnManager.Instance.RemoveObstacle(this);
        Kit.Release();
        Walk.LeaveTile(CurrentTile);
        CurrentTile = null;
        BuffMachine.Init();
        Object.Active = false;
    }

    public override void ReturnObject()
    {
        ReleaseObject();
        PlayManager.Instance.RemoveBattleObject(this);
    }
}
