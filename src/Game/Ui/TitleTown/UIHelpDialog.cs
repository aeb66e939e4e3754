/*
 * Numbers the help pages and tips, and lends its member names to UIHelp, which builds text keys
 * from them.
 */
namespace Cairnwake.Game;

/// <summary>Tips on a few pages.</summary>
public sealed partial class UIHelpDialog : UnbuiltScreen
{
    /// <summary>From 1100 on these are tips.</summary>
    public enum eTYPE
    {
        /// <summary>
        /// Renaming a member changes the keys its page is looked up by: eHOME reads HELP_HOME.
        /// </summary>
        eNONE, eHOME, eAGIT, eFORGE, ePUB, eSTORE, eTODAY_QUEST, eBATTLE_SETTING, eADVENTURE, eDUNGEON, eDESCENT_DUNGEON, eFISSURE_DUNGEON,
        eMOVE_MODE, eSPECIAL_STORE, eSCARECROW_EVENT, eGUILD,
        eQUEST_1 = 1100, eQUEST_2, eQUEST_3, eQUEST_4, eQUEST_5, eQUEST_6, eQUEST_7,
        eSTAGE_TIP_1 = 1200, eSTAGE_TIP_2, eSTAGE_TIP_3, eSTAGE_TIP_4, eSTAGE_TIP_5,
        eTUTORIAL_TIP_1 = 1300, eTUTORIAL_TIP_2, eTUTORIAL_TIP_3,
    }

    public void Load(int type, bool IsClick) { }
}
