namespace Cairnwake.Game;

/// <summary>The town's menu: one screen at a time, and the way back.</summary>
public sealed partial class UIManager
{
    public enum eMAINMENU_STATE
    {
        eLOBBY, eAGIT, eADV_INFO, eFLOOR, eSTORE, eDUNGEON, ePUB, eMAIL, eQUEST, eFORGE,
        eACHIEVE, eLOGIN, eFRIEND, eHARDSHIP_TOWER, eWEEK_DUNGEON, eBATTLE_SETTING, eARENA, eSPECIAL_STORE, eDICTIONARY, eSTAGE_STORE,
        eVIEW_USER_INFO, eDESCENT_DUNGEON, eSYNOPSIS, eGUILD, eFISSURE_DUNGEON, eFD_SHOP, eRUNE_DUNGEON, eARENA_DEFENSE_SETTING, eBATTLE_REWARD,
    }

    public eMAINMENU_STATE MainMenuState { get; set; }

    public Steps CreateMainMenuUI()
    {
        yield break;
    }
}
