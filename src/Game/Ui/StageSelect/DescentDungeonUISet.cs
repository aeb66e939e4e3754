/*
 * Lets the player choose a descent dungeon by type and level, see its foes, rewards, stars and
 * price, and pay to begin it anew. Open passes the answer to Load, which keeps the reset time and
 * picks the dungeon to begin with. A card's click, a change of level and news all end in Show,
 * which hands one DescentDungeonInfo to the level switch, the info panel and the cards. The
 * panel's dungeonInfo is the record of what is chosen; it is null until the first Show, and the
 * others test it before they act.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The descent dungeons, three at every level, each of which begins anew once a week.</summary>
[Screen("ui_descent_dungeon")]
[Menu(eDESCENT_DUNGEON, "BATTLE_MODE_NAME_DESCENT", Help = UIHelpDialog.eTYPE.eDESCENT_DUNGEON, Music = "bgm_main", BackTo = eLOBBY)]
public sealed class DescentDungeonUISet : AccountView, IMenu
{
    const int FirstDungeon = 101;

    /// <summary>The ship on which one goes down, and who waits on it.</summary>
    [FromLayout] Greeter skelBG, greeter;
    [FromLayout] public BtnDescentDungeonCard[] BtnCardList;
    [FromLayout] public UIDescentDungeonInfo uiDescentDungeonInfo;
    [FromLayout] public LevelSwitch levels;
    [FromLayout] public Label labelDDInitTime;

    public DateTime DDInitTime { get; private set; }

    public int CurrentLvl => levels.Lvl;

    public void Open(Visit visit)
    {
        if (visit.Json is not { } json)
            return;
        Load(json);
        skelBG.Appear();
        // The greeter is hidden first and comes in with StartAni. While the main tutorial is
        // active she stays hidden until something else calls StartAni.
        greeter.Object.Active = false;
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();
        UIManager.Instance.ShowSeasonRewardPopup(json);
    }

    /// <summary>Who waits on the ship comes to meet the player.</summary>
    public void StartAni() => greeter.Appear();

    /// <summary>It may be a Monday.</summary>
    public void BeginDay()
    {
        // Before the first answer DDInitTime is the default DateTime, the earliest there is, so
        // the test holds then too.
        if (TimeManager.Instance.GetServerTime() >= DDInitTime)
            new WebMassage.ENTER_DD_LOBBY().Renew();
    }

    /// <summary>
    /// The two "or" belong to the pattern after "is", so the null test counts for all three menus.
    /// </summary>
    public bool IsKept(Visit visit) => uiDescentDungeonInfo.dungeonInfo is not null && visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;

    /// <summary>Opens on the dungeon that was entered last. Without an answer the time stays as it was.</summary>
    public void Load(Json json)
    {
        if (json.Has("DDInitTime"))
            DDInitTime = json["DDInitTime"].Date;
        labelDDInitTime.Text = UtilFunc.TimeLeft(DDInitTime);
        DescentDungeonManager dungeons = DescentDungeonManager.Instance;
        // A saved id that the tables don't know falls back to type 1 at level 1. If that is
        // missing too, whatever was shown stays.
        if ((dungeons.GetDungeon(OptionManager.Instance.GetIntPrefs("enterDDId", FirstDungeon, true)) ?? dungeons.GetDungeon(1, 1)) is { } last)
            Show(last);
    }

    protected override void Hear(News news)
    {
        // Showing the same dungeon again reads its stars, heroes and entry state afresh from
        // UserInfo.
        if (uiDescentDungeonInfo.dungeonInfo is { } shown)
            Show(shown);
    }

    public void Show(DescentDungeonInfo dungeon)
    {
        // LevelSwitch.Load sets the level without raising Changed, so a change of level may end
        // here without starting another one.
        levels.Load(dungeon.lvl, DescentDungeonManager.DD_MAX_LVL);
        uiDescentDungeonInfo.Load(dungeon);
        foreach (BtnDescentDungeonCard card in BtnCardList)
            card.Load(dungeon);
    }

    void ChangeLvl()
    {
        // Keeps the type and changes the level. If type 2 has no dungeon at level 4, the one shown
        // at level 3 is loaded again, which also sets the switch back to 3.
        if (uiDescentDungeonInfo.dungeonInfo is { } shown)
            Show(DescentDungeonManager.Instance.GetDungeon(shown.type, levels.Lvl) ?? shown);
    }

    [Sample]
    void Sample() => Load(Json.Parse($$"""{ "DDInitTime": "{{TimeManager.Instance.GetServerTime().AddDays(3):yyyy-MM-dd HH:mm:ss}}" }"""));
}

/// <summary>One of the three, with its master and the heroes who went through it.</summary>
public sealed class BtnDescentDungeonCard : Component
{
    [FromLayout] public Label labelDungeonName, labelEmpty;
    [FromLayout] public Picture bgSelect, iconBoss;
    [FromLayout] public Picture[] iconClearCharIds;

    public int dungeonType;

    /// <summary>At the level of the one that is shown.</summary>
    public void Load(DescentDungeonInfo shown)
    {
        if (DescentDungeonManager.Instance.GetDungeon(dungeonType, shown.lvl) is not { } dungeon)
            return;
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        labelDungeonName.Text = TextManager.Instance.GetClientText($"DESCENT_DUNGEON_NAME_{dungeonType}");
        // spawnInfo holds pairs of character and level, so its first number is the character whose
        // face stands for the dungeon. An empty list gives 0.
        iconBoss.Image = characters.GetResourceName(XmlRow.Ints(dungeon.spawnInfo).FirstOrDefault());
        List<int> heroes = UserInfo.Instance.GetDDClearAdvCharIds(dungeon);
        labelEmpty.Object.Active = heroes.Count == 0;
        iconClearCharIds.Fill(heroes, (face, hero) => face.Image = characters.GetResourceName(HeroId.Of(hero)));
        bgSelect.Object.Active = dungeonType == shown.type;
    }

    protected override void Clicked()
    {
        DescentDungeonUISet lobby = Object.GetAbove<DescentDungeonUISet>()!;
        // The card that is already chosen stays silent. Before anything is shown the type is null
        // and equals no card's number, so the click goes on.
        if (lobby.uiDescentDungeonInfo.dungeonInfo?.type == dungeonType || DescentDungeonManager.Instance.GetDungeon(dungeonType, lobby.CurrentLvl) is not { } dungeon)
            return;
        SoundManager.PlayUi("se_button");
        lobby.Show(dungeon);
    }
}

/// <summary>What waits in the chosen dungeon, and the way in, which is paid once for all attempts.</summary>
public sealed class UIDescentDungeonInfo : Component
{
    const int MostStars = 3;

    [FromLayout] public DungeonPage page;
    [FromLayout] public BtnDungeonReady btnDDungeonReady;

    /// <summary>Begins anew before the week is over.</summary>
    [FromLayout] public Picture btnInit;

    public DescentDungeonInfo? dungeonInfo { get; private set; }

    public void Load(DescentDungeonInfo dungeonInfo)
    {
        this.dungeonInfo = dungeonInfo;
        DescentGoal goal = new(dungeonInfo);
        UserDDInfo? record = UserInfo.Instance.DicDDInfo.GetValueOrDefault(dungeonInfo.id);
        int stars = record?.ClearStarCnt ?? 0;
        // Stars count from 0: with two won, 0 and 1 are lit and 2 is not. The numbers of spawnInfo
        // are taken in twos, so 7, 30, 8, 32 become character 7 at level 30 and character 8 at
        // level 32.
        page.Load(dungeonInfo.GetTitle(), goal.Stars, star => star < stars,
            XmlRow.Ints(dungeonInfo.spawnInfo).Chunk(2).Select(foe => (foe[0], foe[^1])), XmlRow.Ints(dungeonInfo.rewardInfo).Select(item => (item, 0)));
        bool isEntered = record is { IsEnter: true };
        // Closed only when the dungeon has been entered and all three stars are won; then the text
        // stands in place of the price.
        btnDDungeonReady.Load(goal, !isEntered || stars < MostStars, TextManager.Instance.GetClientText("DD_ALL_WON"));
        btnInit.Object.Active = isEntered || stars > 0;
    }

    public void AskToInit()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (dungeonInfo is not { } dungeon)
            return;
        // The dialog's action holds on to this dungeon, so the request and the closing message
        // name the same one even if another is shown meanwhile.
        DialogManager.AskToPay(texts.GetClientText("DD_AGAIN", dungeon.GetTitle()), ePAY_TYPE.eCASH_STONE, DescentDungeonManager.PriceOfReset,
            UIDialogBtn.eBTN_TYPE.eINIT_DD,
            () => new WebMassage.INIT_DD(dungeon).Then(this, _ => UIManager.Instance.ShowDone(texts.GetClientText("CODE_1233", dungeon.GetTitle()))), texts.GetClientText("WD_AGAIN"));
    }
}
