using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The fissures.</summary>
[Screen("ui_fissure_dungeon")]
[Menu(eFISSURE_DUNGEON, "BATTLE_MODE_NAME_FISSURE", Help = UIHelpDialog.eTYPE.eFISSURE_DUNGEON, Music = "bgm_world_01")]
public sealed class FissureDungeonUISet : UnbuiltScreen, IMenu
{
    /// <summary>The fissure that was chosen.</summary>
    public FDInfo? selectFDInfo { get; private set; }

    public void Load(Json json) { }

    public void Open(Visit visit)
    {
        Refresh(visit);
        if (visit.Json is not { } json)
            return;
        Load(json);
        UIManager.Instance.ShowSeasonRewardPopup(json);
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    public void Refresh(Visit visit) => UserInfo.Instance.IsNewFissureDungeon = false;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;
}
