using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The hardship tower.</summary>
[Screen("ui_hardship_tower")]
[Menu(eHARDSHIP_TOWER, "BATTLE_MODE_NAME_HT", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 3, Music = "bgm_main", BackTo = eDUNGEON)]
public sealed class HardShipTowerUISet : UnbuiltScreen, IMenu
{
    /// <summary>The floor that was chosen.</summary>
    public HardShipTowerInfo? towerInfo { get; private set; }

    public void SetInitTime(Json json) { }

    public void AnimationTower() { }

    public void Open(Visit visit)
    {
        if (visit.Json is { } json)
            SetInitTime(json);
        AnimationTower();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;
}
