using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The arena.</summary>
[Screen("ui_arena")]
[Menu(eARENA, "BATTLE_MODE_NAME_ARENA", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 4, Music = "bgm_main", BackTo = eDUNGEON)]
public sealed class ArenaUISet : UnbuiltScreen, IMenu
{
    public void Load(Json json) { }

    public void StartAni() { }

    public void Open(Visit visit)
    {
        if (visit.Json is not { } json)
            return;
        Load(json);
        StartAni();
        UIManager.Instance.ShowSeasonRewardPopup(json);
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO or eARENA_DEFENSE_SETTING or eBATTLE_SETTING;

    /// <summary>Who was putting a team together for a match is still about to begin it.</summary>
    public void Refresh(Visit visit)
    {
        UIManager hub = UIManager.Instance;
        if (visit.From == eBATTLE_SETTING && hub.AgitUI.Goal is ArenaGoal { RevengeMatchId: 0 })
            hub.UIArenaReady.Object.Active = true;
    }

    public UIManager.Backdrop Behind(Visit visit) => visit.From == eVIEW_USER_INFO ? UIManager.Backdrop.Blurred : UIManager.Backdrop.Hidden;
}
