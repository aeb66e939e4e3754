namespace Cairnwake.Game;

/// <summary>Buys more room for heroes or things.</summary>
[Screen("ui_upgrade_dialog", ScreenPlace.Dialog)]
public sealed class UIUpgradeDialog : UnbuiltScreen
{
    public enum eTYPE
    {
        eLEADER_UPGRADE, eINVENTORY_UPGRADE, eINBATTLE_INVENTORY_UPGRADE, eGUILD_SKILL_UPGRADE, eADD_TEAM, eADD_SS_SLOT, eAGIT_UPGRADE, eAGIT_UPGRADE2,
    }

    public void Load(eTYPE type) { }
}
