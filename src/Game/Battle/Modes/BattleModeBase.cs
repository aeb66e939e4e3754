using System.Collections;

namespace Cairnwake.Game;

/// <summary>
/// The rules of one kind of battle: who stands where, how rounds begin and end, when it is over. The road goes
/// <see cref="InitBeforeEnter"/>, <see cref="EnterStage_C"/>, <see cref="EnterRound"/>, the turns, <see cref="EndRound"/>.
/// </summary>
public abstract class BattleModeBase : Component
{
    public enum eMODE
    {
        eNONE,
        eSTAGE,
        eHARD_SHIP_TOWER,
        eWEEK_DUNGEON,
        eARENA,
        eFRIENDSHIP_MATCH,
        eTUTORIAL,
        eDESCENT_DUNGEON,
        eFISSURE_DUNGEON,
        eRUNE_DUNGEON,
        eGUILD_RAID,
        ePREVIEW,
        eSCARECROW,
    }

    public eMODE Mode { get; set; }

    /// <summary>None for a kind that has no rules yet.</summary>
    public static BattleModeBase? CreateBattleMode(eMODE eMode) => null;

    // ---- what each kind of battle says itself

    /// <summary>Two players fight, one of them played by the game.</summary>
    public virtual bool IsPVPMode() => false;

    public virtual void InitBeforeEnter(bool bFirstEnter) { }

    public virtual void EnterRound() { }

    /// <summary>The round was won.</summary>
    public virtual void EndRound() { }

    public virtual void CreateBattleMap() { }

    public virtual void InitBattleRoundUI() { }

    public virtual void StartBattleRoundUI() { }

    /// <summary>Places whoever takes part in the round.</summary>
    public virtual void SettingRoundObjects() { }

    /// <summary>0 for none.</summary>
    public virtual int GetTurnLimit() => 0;

    /// <summary>The turns may end it, before the next one begins.</summary>
    public virtual bool EndsBetweenTurns => IsPVPMode();

    public virtual int GetFloorLevel() => 1;

    public virtual void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash) { }

    public virtual Steps StartTurn_C(int turn)
    {
        yield break;
    }

    /// <summary>Lost without heroes, won without enemies; whoever finds that out starts what comes then.</summary>
    public virtual bool CheckEndBattle()
    {
        if (!TurnManager.Instance.HasPlayer())
        {
            BattleMapManager.Instance.FailBattleMap(true);
            return true;
        }
        if (!TurnManager.Instance.HasEnemy())
        {
            BattleMapManager.Instance.EndBattleMap();
            return true;
        }
        return false;
    }

    internal bool IsBattleOver() => CheckEndBattle();

    /// <summary>Whether a lesson lets the player do this now.</summary>
    public virtual bool IsAble(eTUTORIAL_SITUATION eSituation, Hashtable? hash) => true;

    /// <summary>The treasure goblin has fallen.</summary>
    public virtual void GoblinDied(BattleObject goblin) { }

    // ---- touches

    public virtual void TouchBegin(List<TouchArgument> args) { }

    public virtual void TouchMove(List<TouchArgument> args) { }

    public virtual void TouchEnd(List<TouchArgument> args) { }

    public void RegistTouchEvent() => InputManager.Instance.RegistTouchEvent(TouchBegin, TouchMove, TouchEnd);

    public void CancelTouchEvent() => InputManager.Instance.CancelTouchEvent(TouchBegin, TouchMove, TouchEnd);
}
