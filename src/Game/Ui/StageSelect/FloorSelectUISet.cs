using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The map of the journey, a floor at a time.</summary>
[Screen("ui_select_floor")]
[Menu(eFLOOR, "BATTLE_MODE_NAME_STAGE", Help = UIHelpDialog.eTYPE.eADVENTURE, Music = "bgm_world_01")]
public sealed class FloorSelectUISet : UnbuiltScreen, IMenu
{
    public FloorInfo? floorInfo { get; set; }

    public UIStageAchieveBox uiStageAchieveBox { get; } = new();

    public void Init() { }

    /// <summary>True when it first shows how a stage opens.</summary>
    public bool Load(int floorId) => false;

    public void Open(Visit visit)
    {
        floorInfo = null;
        Init();
        if (visit.Has("floorId"))
            Load(visit.Get("floorId", 0));
        else if (visit.Has("stageId") && WorldMapManager.Instance.GetStageInfo(visit.Get("stageId", 0)) is { } stage)
        {
            if (!Load(stage.floorId)) // else it first shows how the stage opens
                UIManager.Instance.LoadStageInfo(stage);
        }
        else
            Load(OptionManager.Instance.GetIntPrefs("lastPlayFloorId", 101, true));
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO or eFISSURE_DUNGEON or eRUNE_DUNGEON;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;
}

/// <summary>The stars of the floor, and what they give.</summary>
public sealed class UIStageAchieveBox : Component
{
    public void Load(int floorId) { }
}
