using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The hardship tower, floor by floor. Each one opens the next, and it begins anew once a month.</summary>
[Screen("ui_hardship_tower")]
[Menu(eHARDSHIP_TOWER, "BATTLE_MODE_NAME_HT", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 3, Music = "bgm_main", BackTo = eDUNGEON)]
public sealed class HardShipTowerUISet : Component, IMenu
{
    const int Levels = 2;

    [FromLayout] public HardShipTowerBG HBG;
    [FromLayout] public DungeonPage page;
    [FromLayout] public BtnDungeonReady btnHSReady;
    [FromLayout] public Label labelHTInitTime, labelLvl;

    /// <summary>To the second level, for who has been on top of the first, and back.</summary>
    [FromLayout] public Picture btnTowerUp, btnTowerDown;

    /// <summary>The floor that was chosen.</summary>
    public HardShipTowerInfo? towerInfo { get; private set; }

    /// <summary>Where the player stands.</summary>
    public int LoadFloorId { get; private set; } = 1;
    public int CurrentLvl { get; private set; } = 1;
    public DateTime HTInitTime { get; private set; }

    static bool IsSecondOpen => UserInfo.Instance.HTHighFloor >= HardShipTowerManager.LVL_MAX_FLOOR;

    static bool IsCleared(int floor) => UserInfo.Instance.DicUserHTInfo.ContainsKey(floor);

    public void Open(Visit visit)
    {
        if (visit.Json is { } json)
            SetInitTime(json);
        AnimationTower();
    }

    /// <summary>It may be the first of a month.</summary>
    public void BeginDay()
    {
        if (TimeManager.Instance.GetServerTime() >= HTInitTime)
            new WebMassage.ENTER_HT_LOBBY().Renew();
    }

    public bool IsKept(Visit visit) => towerInfo is not null && visit.From is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;

    public void SetInitTime(Json json) => HTInitTime = json["HTInitTime"].Date;

    /// <summary>Climbs to where the player stands.</summary>
    public void AnimationTower()
    {
        CurrentLvl = IsSecondOpen ? Math.Clamp(OptionManager.Instance.GetIntPrefs("HTEnterLvl", 1, true), 1, Levels) : 1;
        LoadFloorId = NextFloor(CurrentLvl);
        if (HardShipTowerManager.Instance.GetTower(LoadFloorId) is { } next)
            LoadFloorInfo(next);
        labelLvl.Text = TextManager.Instance.GetClientText("CODE_1158", $"{CurrentLvl}");
        btnTowerUp.Object.Active = CurrentLvl == 1;
        btnTowerUp.SetLock(!IsSecondOpen);
        btnTowerDown.Object.Active = CurrentLvl > 1;
        HBG.AnimationTower(CurrentLvl, LoadFloorId);
    }

    /// <summary>The lowest floor of a level that wasn't won yet; its top for who has been there.</summary>
    public static int NextFloor(int lvl)
    {
        int top = lvl * HardShipTowerManager.LVL_MAX_FLOOR, floor = top;
        if (!IsCleared(top))
            for (floor = top - HardShipTowerManager.LVL_MAX_FLOOR + 1; IsCleared(floor);)
                floor++;
        return Math.Min(floor, HardShipTowerManager.MAX_FLOOR);
    }

    /// <summary>The first floor of a level needs none below it.</summary>
    public static bool IsOpen(int floor) => (floor - 1) % HardShipTowerManager.LVL_MAX_FLOOR == 0 || IsCleared(floor - 1);

    public void LoadFloorInfo(HardShipTowerInfo info)
    {
        towerInfo = info;
        TowerGoal goal = new(info);
        int stars = UserInfo.Instance.DicUserHTInfo.GetValueOrDefault(info.id)?.ClearStarCnt ?? 0;
        page.Load(info.GetTitle(), goal.Stars, star => star < stars,
            XmlRow.Ints(info.spawnInfo).Where((_, i) => i % 2 == 0).Select(foe => (foe, info.MonLvl)), info.rewardType.Zip(info.rewardVal));
        page.spoils.TickRewards(IsCleared(info.id));
        labelHTInitTime.Text = UtilFunc.TimeLeft(HTInitTime);
        btnHSReady.Load(goal, IsOpen(info.id));
    }

    void Up() => ChangeLvl(Levels);

    void Down() => ChangeLvl(1);

    void ChangeLvl(int lvl)
    {
        SoundManager.PlayUi("se_button");
        OptionManager.Instance.Save("HTEnterLvl", lvl, true);
        AnimationTower();
    }

    [Sample]
    void Sample()
    {
        HTInitTime = TimeManager.Instance.GetServerTime().AddDays(9);
        AnimationTower();
    }
}
