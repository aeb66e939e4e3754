namespace Cairnwake.Game;

/// <summary>The rules of one kind of battle.</summary>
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

    /// <summary>Two players fight, one of them played by the game.</summary>
    public virtual bool IsPVPMode() => false;
}
