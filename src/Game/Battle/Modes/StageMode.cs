using static Cairnwake.Game.QuestInfo.eQUEST_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// A stage of the journey: its maps are fought one after the other by the same party, and the last one won wins the stage.
/// A story may be told before and after it.
/// </summary>
[RulesOf(eMODE.eSTAGE)]
public sealed class StageMode : RoundMode
{
    /// <summary>A boss waits at the end of the stage with this number.</summary>
    public static int BOSS_STAGE_NUM => 10;

    /// <summary>As much of a treasure goblin's luck counts at the most.</summary>
    public static int MAX_TRESURE_BOX_COUNT => 3;

    // A goblin caught before anybody else was hurt, those whom a quest has brought through by a hair's breadth, and a victory
    // over the heads of fallen friends.
    const int GoblinFirst = 207, BarelyRescued = 215, BarelyEscorted = 216, OverCoffins = 226;

    static readonly string[] Maps = ["BattleMapForest", "BattleMapDesert", "BattleMapVolcano", "BattleMapIce", "BattleMapSky", "BattleMapAncient", "BattleMapValley"];

    Routine? cEndStageScenario;
    int? found;
    int foundBefore, starsBefore, feats;

    /// <summary>The map of this round.</summary>
    public MapInfo? CurrentStageTileInfo => Stage?.GetMapInfoStep(m_CurrentRound);

    static StageInfo? Stage => PlayManager.Instance.selectStageInfo;
    static FloorInfo? Floor => Stage?.GetFloorInfo();

    public override int randomBattleComplete => feats;

    public override int completeAddObjVal => foundBefore;

    public override int GetFloorLevel() => Floor is { lvl: > 1 } floor ? floor.lvl : 1;

    public override int GetStartDir(Json json) => CurrentStageTileInfo?.advSpawnDir ?? base.GetStartDir(json);

    protected override IReadOnlyList<Json> Rounds => Stage is { } stage ? [.. Enumerable.Range(1, stage.mapStep).Select(step => stage.GetMapInfoStep(step)?.jsonData ?? default)] : [];

    protected override bool IsAwake => CurrentStageTileInfo?.realizeType == 1;

    protected override UserQuestInfo? Quest => CurrentStageTileInfo?.MapQuestInfo;

    /// <summary>One without a script is like the others, only bigger.</summary>
    protected override bool IsBossRound => m_BossObject.Alive()?.GetAI<BossAIBase>() is not null;

    /// <summary>Smaller ones join the battle like everybody else.</summary>
    protected override BattleCharacter? Presented => m_BossObject.Alive() is { } boss && boss.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS) ? boss : null;

    protected override PacketBase Result() => new WebMassage.CLEAR_STAGE();

    /// <summary>Some quests take place in one round only. A random battle has a feat of its own.</summary>
    public override void ShowGoal(BattleHud hud)
    {
        if (Battle.RandomBattle is { } random)
            hud.ShowGoal(TextManager.Instance.GetClientText($"RANDOM_BATTLE_GOAL_{random.Feat}"));
        else
            if ((Battle.EscortQuestInfo ?? Battle.CurrentUserQuestInfo) is { QuestInfo: { } row } quest && (row.m_Type is eHUNT or eCOLLECT or eESCORT || Quest == quest))
                hud.ShowGoal(quest);
    }

    // ---- the way in

    public override void CreateBattleMap()
    {
        int floor = Floor?.FloorNumber ?? 0;
        BattleMapManager.Instance.CreateBattleMap(floor >= 1 && floor <= Maps.Length ? Maps[floor - 1] : "BattleMapAncient", Stage?.MapName ?? "");
    }

    public override void InitBeforeEnter(bool bFirstEnter)
    {
        (found, foundBefore, feats, starsBefore) = (null, 0, 0, Stage?.grade ?? 0);
        base.InitBeforeEnter(bFirstEnter);
        if (BattleMapManager.Instance.BattleMap == null || UIManager.Instance.UICamPanel.Alive() is not { } hud)
            return;
        if (Battle.autoSetting is { RepeatStage: true } repeats)
        {
            if (repeats.CurrentAgainCount == 0)
                repeats.Load();
            repeats.CurrentAgainCount++;
            hud.BattleAutoSetting.Object.Active = true;
            hud.BattleAutoSetting.Load();
        }
    }

    public override Steps EnterStage_C()
    {
        UIManager hub = UIManager.Instance;
        hub.FadeUI.Init(2);
        if (Story(ScenarioInfo.eTYPE.eSTART) is { } story)
        {
            LeaveField();
            yield return hub.LoadingUI.EntryAnimation();
            if (story.StageId % 100 == 1)
                yield return Run(ShowTitle());
            hub.OpenScenarioWindow(story);
            yield return Run(Tell());
            LeaveField(); // those who were in the story go
        }
        else
        {
            yield return hub.LoadingUI.EntryAnimation();
        }
        hub.FadeUI.FadeIn(UI_Battle_FadeInOut.eTYPE.eCENTER);
        yield return Run(Battle.Hud.StartFirstDirecting(this));
        EnterRound();
    }

    // ---- rounds

    public override void SettingRoundObjects()
    {
        found = null;
        base.SettingRoundObjects();
    }

    public override void InitBattleRoundUI() => RoundBanner.Alive()?.Init(Stage!);

    protected override void Open(UI_Battle_Round banner) => banner.StartAnimation(CurrentStageTileInfo!);

    public override void GoblinDied(BattleObject goblin)
    {
        TakeFrom(goblin);
        if (HistoryManager.Instance.GetHistoryList(HistoryInfo.eHISTORY.eDAMAGE).TrueForAll(hit => (object?)hit.Owner is null || hit.CheckTarget(goblin)))
            UserInfo.Instance.AddBattleAchieveValue(GoblinFirst, 1);
    }

    /// <summary>The goblin lets fall what it has taken; a living one is caught with it at the end of the round.</summary>
    void TakeFrom(BattleObject goblin)
    {
        if (goblin.AddObjVal > 0)
            found = Math.Min(MAX_TRESURE_BOX_COUNT, goblin.AddObjVal);
    }

    /// <summary>What the server has hidden on this map.</summary>
    public override bool Found(BattleObstacle thing)
    {
        if (CurrentStageTileInfo is not { jsonData: { } map } || !map.Has("addObjVal") || map["addObjType"].Int == 0)
            return false;
        found = (found ?? 0) + thing.AddObjVal;
        return true;
    }

    protected override void NoteRound(bool isLast)
    {
        List<BattleObject> units = [.. TurnManager.Instance.TurnObjectList];
        if (units.Find(unit => unit.IsAlive() && unit.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN && unit.AddObjVal > 0).Alive() is { } goblin)
            TakeFrom(goblin);
        foundBefore = found ?? foundBefore;
        feats += Battle.RandomBattle?.Reward ?? 0;
        if (Quest is { QuestInfo: not null } quest)
            EndMapQuest(quest, units);
        if (isLast)
            EndStage(units);
    }

    static void EndMapQuest(UserQuestInfo quest, List<BattleObject> units)
    {
        QuestInfo row = quest.QuestInfo!;
        if (row.m_Type == eTURN_LIMIT && TurnManager.Instance.CurrentTurnCount <= row.m_nCompleteVal)
        {
            quest.ProceedTurnLimitQuest();
        }
        else if (row.m_Type == eRESCUE)
        {
            if (Guest(units, row).Alive() is not { } guest || !guest.IsAlive())
                return;
            if (guest.Status.CurrentHP == 1)
                UserInfo.Instance.AddBattleAchieveValue(BarelyRescued, 1);
            quest.ProceedRescueQuest();
        }
    }

    static BattleObject? Guest(List<BattleObject> units, QuestInfo row) => units.Find(unit => unit.IsPlayerside(true, true) && unit.CharacterID == row.m_nCharID);

    void EndStage(List<BattleObject> units)
    {
        if (UserInfo.Instance.IsProgressableAchieve(OverCoffins) && units.Count(unit => unit.CoffinObject != null && unit.IsPlayerside(false, false)) > 1)
            UserInfo.Instance.AddBattleAchieveValue(OverCoffins, 1);
        if (Battle is not { EscortQuestInfo: { QuestInfo: { } row } quest, CurrentNPCInfoList.Count: > 0 } || Guest(units, row).Alive() is not { Status.CurrentHP: > 0 } guest)
            return;
        if (guest.Status.CurrentHP == 1)
            UserInfo.Instance.AddBattleAchieveValue(BarelyEscorted, 1);
        quest.ProceedEscortQuest();
    }

    // ---- what is told before and after

    /// <summary>Whoever has been here before may have chosen not to hear it again. While stages repeat themselves nothing is told.</summary>
    ScenarioInfo? Story(ScenarioInfo.eTYPE moment)
    {
        if (Stage is not { } stage || Battle.autoSetting.RepeatStage)
            return null;
        bool isNew = starsBefore < 1 && Floor?.lvl == 1;
        return isNew || OptionManager.Instance.GetBoolPrefs("visible_scenario", true, true) ? ScenarioManager.Instance.GetScenarioInfo(stage.Id, (int)moment) : null;
    }

    /// <summary>The field is the stage of the story now.</summary>
    static void LeaveField()
    {
        BattleMapManager.Instance.BattleMap.Alive()?.CleanTiles();
        Battle.Release();
    }

    Steps ShowTitle()
    {
        UIManager hub = UIManager.Instance;
        TextManager texts = TextManager.Instance;
        yield return Wait.Game(0.5f);
        hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        hub.UISynopsis.SetTitle(texts.GetClientText("SCENARIO_TITLE_1", $"{Floor?.FloorNumber}"), texts.GetClientText($"MAP_NAME_{Floor?.FloorNumber}"));
        while (!hub.UISynopsis.IsEndAni)
            yield return Wait.Frame;
        yield return Wait.Game(0.2f);
    }

    Steps Tell()
    {
        yield return Wait.Game(0.1f);
        yield return UIManager.Instance.FadeUI.FadeIn(UI_Battle_FadeInOut.eTYPE.eCENTER);
        yield return Run(UIManager.Instance.ScenarioChat.StartAnimation_C("", true));
    }

    public override bool HasEndStory => Story(ScenarioInfo.eTYPE.eEND) is not null || Story(ScenarioInfo.eTYPE.eNEXT_FLOOR) is not null;

    public override void LeaveResult(bool isHome) => EndStageScenario(isHome);

    /// <summary>The player leaves the result, for the town or for the map of stages there, and hears how the story goes on.</summary>
    public void EndStageScenario(bool isHome)
    {
        if (cEndStageScenario is not { IsOver: false })
            cEndStageScenario = Run(EndStageScenario_C(isHome));
    }

    Steps EndStageScenario_C(bool isHome)
    {
        if (Stage is null)
            yield break;
        foreach (ScenarioInfo.eTYPE moment in (ScenarioInfo.eTYPE[])[ScenarioInfo.eTYPE.eEND, ScenarioInfo.eTYPE.eNEXT_FLOOR])
        {
            if (Story(moment) is not { } story)
                continue;
            yield return UIManager.Instance.FadeUI.FadeOut(UI_Battle_FadeInOut.eTYPE.eCENTER);
            LeaveField();
            UIManager.Instance.UICamPanel.Alive()?.m_Reward.Alive()?.Object.Active = false;
            UIManager.Instance.OpenScenarioWindow(story);
            yield return Run(Tell());
        }
        UIManager.Instance.OnOffLoadingScreen(true);
        if (isHome)
            Battle.InitStageInfo();
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
    }
}
