using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The descent dungeons.</summary>
[Screen("ui_descent_dungeon")]
[Menu(eDESCENT_DUNGEON, "BATTLE_MODE_NAME_DESCENT", Help = UIHelpDialog.eTYPE.eDESCENT_DUNGEON, Music = "bgm_main", BackTo = eLOBBY)]
public sealed class DescentDungeonUISet : UnbuiltScreen, IMenu
{
    public UIDescentDungeonInfo uiDescentDungeonInfo { get; } = new();

    public void InitAni() { }

    public void AnimationDescentDungeon() { }

    /// <summary>Without an answer it shows the same again.</summary>
    public void Load(Json json) { }

    public void StartAni() { }

    public void Open(Visit visit)
    {
        if (visit.Json is not { } json)
            return;
        InitAni();
        AnimationDescentDungeon();
        Load(json);
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();
        UIManager.Instance.ShowSeasonRewardPopup(json);
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;
}

/// <summary>What waits in the chosen dungeon, and the way in.</summary>
public sealed class UIDescentDungeonInfo : Component
{
    public DescentDungeonInfo? dungeonInfo { get; set; }
}
