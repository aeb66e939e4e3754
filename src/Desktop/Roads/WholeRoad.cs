using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.BattleModeBase;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>
/// From the first start of a new player to the last boss of the journey, and into every other kind of battle as soon as it
/// opens. It is played with the mouse alone; the heroes fight by themselves once they may, and grow by nothing but what was
/// won on the way. Each floor takes a day.
/// </summary>
public sealed partial class WholeRoad : NewcomerRoad
{
    const int FirstFloor = 101, LastBoss = 70110;

    readonly HashSet<eMODE> fought = [];

    /// <summary>How far the quests were after the last try, and those which that had not brought any further.</summary>
    readonly Dictionary<UserQuestInfo, int> tried = [];
    readonly HashSet<UserQuestInfo> givenUp = [];

    readonly HashSet<string> seen = [];
    readonly List<string> diary = [];

    // The next stage of the journey, how often the player has lost there, and how often he has gone back to practise for it.
    StageInfo? reached;
    int defeats, repeats;

    int floorOfDay = FirstFloor;

    /// <summary>Since the player was last in town he has fought.</summary>
    bool isBack;

    public override bool IsLong => true;

    protected override async Task Walk()
    {
        await WinFirst();
        fought.Add(eMODE.eTUTORIAL);
        await PlayTo(LastBoss, hours: 20);
        await Touch("btnStageHome");
        await Home();
        await Picture("home from the other shore");
        Expect(fought.SetEquals(All), $"Never fought: {string.Join(", ", All.Except(fought))}");
        Expect(Array.Exists(Team, hero => hero.trans > 0), "Nobody was reborn");
        await Close();
    }

    /// <summary>In so many days everything is seen often; once is enough.</summary>
    protected override Task Picture(string name) => seen.Add(name) ? base.Picture(name) : Task.CompletedTask;

    /// <summary>A battle is over.</summary>
    void Note(string end)
    {
        isBack = true;
        fought.Add(Battle.Goal!.Mode);
        diary.Add($"{World.Clock.UtcNow:dd HH:mm}  {Battle.Goal.Title} is {end}; heroes of level {Team.Average(hero => hero.lvl)}, {User.Stamina} stamina, {User.gold} gold, {User.ListInventory.Count} things");
        Keep("diary", diary);
    }

    // ---- on the journey

    /// <summary>Whoever is asked for something goes there first, and whoever is too weak to where he has won before.</summary>
    protected override StageInfo NextStage => AskedFor ?? (IsTooWeak ? Journey.GetStageInfo(base.NextStage.beforeStageId)! : base.NextStage);

    /// <summary>Where one of today's quests can be done, if heroes can do it by themselves.</summary>
    StageInfo? AskedFor => User.m_listQuestInfo.Where(quest => quest.IsProgressPossible2() && !givenUp.Contains(quest))
        .Select(quest => Journey.GetStageInfo(quest.QuestInfo!.m_nStageID)).FirstOrDefault(stage => stage?.grade > 0);

    /// <summary>The next foes have a higher level, or have just won.</summary>
    bool IsTooWeak
    {
        get
        {
            const int Patience = 3;
            StageInfo next = base.NextStage;
            if (next != reached)
                (reached, defeats, repeats) = (next, 0, 0);
            return next.beforeStageId != 0 && (repeats < 2 * defeats || repeats < Patience && Team.Average(hero => hero.lvl) < StageRules.Foes(next).Max(foe => foe.Level));
        }
    }

    protected override async Task PlayOn()
    {
        if (!Battle.DoubleSpeed && CanTouch("Speed"))
            await Touch("Speed");
        if (Battle.Goal is PreviewGoal && TurnManager.Instance.AllTurnCount > 2)
            await LeaveTrial();
        else
            await base.PlayOn();
    }

    /// <summary>What there is to share out, the town will show.</summary>
    protected override async Task GrowStronger()
    {
        Note("lost");
        defeats += Battle.Goal is StageGoal ? 1 : 0;
        await Frames(120);
        await See("HomeButton", "a defeat");
        await Home();
    }

    /// <summary>To the next stage or the same once more, if that is what comes now; else home.</summary>
    protected override async Task LeaveResult()
    {
        if (CanTouch("btnFDCancel"))
        {
            await See("btnFDCancel", "a fissure has opened");
            return;
        }
        Note("won");
        StageInfo? stage = (Battle.Goal as StageGoal)?.Stage;
        repeats += stage?.Id == base.NextStage.beforeStageId ? 1 : 0;
        foreach (UserQuestInfo quest in User.m_listQuestInfo.Where(quest => quest.QuestInfo?.m_nStageID == stage?.Id))
        {
            if (tried.GetValueOrDefault(quest) == quest.progressVal)
                givenUp.Add(quest);
            tried[quest] = quest.progressVal;
        }
        string[] on = stage is null || IsWantedInTown ? [] : NextStage == stage ? ["btnStageRestart"] : NextStage.beforeStageId == stage.Id ? ["btnNextStage"] : [];
        await See(((string[])[.. on, "btnStageHome", "btnHome"]).First(CanTouch), "a victory");
    }

    /// <summary>There is something new or nothing to go on with. Before a boss everybody is looked after.</summary>
    bool IsWantedInTown => OpenMode is not null || User.Stamina < NextStage.NeedStamina || NextStage == base.NextStage && NextStage.GetStageNumber() is 1 or 5 or 10;

    // ---- in town

    /// <summary>One thing after the other, until nothing is left but the journey.</summary>
    protected override async Task Travel()
    {
        if (Hub.MainMenuState == eFLOOR)
            await TakeStars();
        if (Hub.MainMenuState != eLOBBY || !CanTouch("btnAdventure"))
            await base.Travel();
        else if (isBack)
            await TakeAndShareOut();
        else if (Applicant is > 0 and var hero)
            await Hire(hero);
        else if (User.Stamina < NextStage.NeedStamina || base.NextStage.floorId > floorOfDay)
            await Sleep();
        else if (OpenMode is { } mode)
            await GoTo(mode);
        else
            await base.Travel();
    }

    /// <summary>Somebody who would come along for what the player has.</summary>
    static int Applicant => PubManager.Instance.GetPubInfoList(true).Select(row => row.HeroIndex).FirstOrDefault(hero => User.AdvEMPLStatus(hero) == (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE);

    /// <summary>Whatever the last battles have brought.</summary>
    async Task TakeAndShareOut()
    {
        isBack = false;
        if (User.IsAchieveCompletePossible())
            await TakeAchievements();
        if (User.IsCollectRewardAble())
            await TakeCollection();
        if (User.IsQuestCompletePossible())
        {
            await Touch("btnQuest");
            await Frames(60);
            await TakeFromBoard();
            await BackToTown();
        }
        if (User.m_listPostInfo.Count > 0 || User.IsNewPost)
            await TakeLetters();
        await LookAfterHeroes();
        while (WorstGear is var (hero, place) && Spare > UIForgeItemUpgrade.MAX_MAT_CNT && await Improve(hero, place))
            await BackToTown();
        await BackToTown();
    }

    /// <summary>Plain gear and stones that nobody uses.</summary>
    static int Spare => User.ListInventory.Count(item => item.itemInfo.IsUpgradeMaterial() && item is { IsWorn: false, IsLock: false, lvl: 1, itemInfo.m_nGrade: <= ItemInfo.eGRADE_TYPE.eUNCOMMON });

    /// <summary>Weapons before all else.</summary>
    static (AdvInfo Hero, int Place)? WorstGear =>
    (
        from place in Enumerable.Range(0, 3)
        from hero in Team
        where hero.GetItemSlot(place)?.IsMaxExp() == false
        orderby place, hero.GetItemSlot(place)!.lvl
        select ((AdvInfo, int)?)(hero, place)
    ).FirstOrDefault();

    /// <summary>From a hero's page to the forge, where plain gear is used up. False if there isn't the gold for it.</summary>
    async Task<bool> Improve(AdvInfo hero, int place)
    {
        await Enter("btnAgit", eAGIT);
        await Touch(Hub.AgitUI.UIAgitAdvList.GetFace(hero)!);
        await Frames(60);
        await Touch(Hub.AgitUI.UIAdvInfo.equipSlot[place]);
        await Frames(30);
        await Touch(Hub.AgitUI.UIAgitEquipInven.equipSlot[place]);
        await Frames(30);
        await Picture("what the hero wears");
        await Touch("btnUpgrade");
        await Until(() => Hub.IsForgeActive() && IsQuiet, "the forge");
        await Frames(60);
        UIForgeItemUpgrade work = Hub.ForgeUI.UIForgeEquipUpgrade;
        foreach (BtnBatchType grade in work.btnUpgradeBatchType.Where(grade => grade.type <= ItemInfo.eGRADE_TYPE.eUNCOMMON))
            await Touch(grade);
        await Frames(30);
        await Picture("what is used up");
        if (work.Materials.Count == 0 || User.gold < work.Materials.Sum(item => ItemLevelUpManager.Instance.GetMaterialValue(item.itemInfo, item.lvl).Gold))
            return false;
        await Touch(work.btnForgeUpgradeEquip);
        await See(() => Hub.ForgeUI.AniEquipUpgrade, "better gear");
        return true;
    }

    /// <summary>On the map, for the stars of the floor that it shows.</summary>
    async Task TakeStars()
    {
        UIStageAchieveBox stars = Hub.FloorSelectUI.uiStageAchieveBox;
        foreach (BtnStageAchieve reward in stars.Object.AllBelow<BtnStageAchieve>())
            if (stars.stageAchieveInfo!.IsPossibleComplete(reward.Step))
                await TakeReward(() => Touch(reward));
    }

    /// <summary>Until the next morning. Three heroes run an errand meanwhile.</summary>
    async Task Sleep()
    {
        floorOfDay = base.NextStage.floorId;
        await Enter("btnAgit", eAGIT);
        await SendOut();
        await BackToTown();
        await Touch("btnOption");
        await Touch("btnLogOut");
        await Touch("btnYes");
        await Until(() => !Hub.IsMainUIActive(), "to leave the town");
        World.Clock.Set(World.Clock.UtcNow.Date.AddDays(1).AddHours(9));
        await ComeToTown();
        await Enter("btnAgit", eAGIT);
        await Touch("tabSupport");
        await Frames(60);
        await WelcomeBack();
        await BackToTown();
    }
}
