using static Cairnwake.Game.QuestInfo.eQUEST_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// A stage of the journey: its maps are fought one after the other by the same party, and the last one won wins the stage.
/// A story may be told before and after it.
/// </summary>
public sealed class StageMode : BattleModeBase
{
    /// <summary>A boss waits at the end of the stage with this number.</summary>
    public static int BOSS_STAGE_NUM => 10;

    /// <summary>As much of a treasure goblin's luck counts at the most.</summary>
    public static int MAX_TRESURE_BOX_COUNT => 3;

    // A goblin caught before anybody else was hurt, those whom a quest has brought through by a hair's breadth, and a victory
    // over the heads of fallen friends.
    const int GoblinFirst = 207, BarelyRescued = 215, BarelyEscorted = 216, OverCoffins = 226;

    static readonly string[] Maps = ["BattleMapForest", "BattleMapDesert", "BattleMapVolcano", "BattleMapIce", "BattleMapSky", "BattleMapAncient", "BattleMapValley"];

    BattleCharacter? m_BossObject;
    WebMassage.CLEAR_STAGE? m_ClearStage;
    Routine? cEndStageScenario;
    int? found;
    int foundBefore, starsBefore;

    /// <summary>The map of this round.</summary>
    public MapInfo? CurrentStageTileInfo { get; set; }

    /// <summary>What the player is reminded of during this round. Some quests take place in one of them only.</summary>
    public UserQuestInfo? ShownQuest =>
        (Battle.EscortQuestInfo ?? Battle.CurrentUserQuestInfo) is { QuestInfo: { } row } quest && (row.m_Type is eHUNT or eCOLLECT or eESCORT || CurrentStageTileInfo?.MapQuestInfo == quest) ? quest : null;

    static PlayManager Battle => PlayManager.Instance;
    static StageInfo? Stage => PlayManager.Instance.selectStageInfo;
    static FloorInfo? Floor => Stage?.GetFloorInfo();

    public override int completeAddObjVal => foundBefore;

    public override int GetFloorLevel() => Floor is { lvl: > 1 } floor ? floor.lvl : 1;

    public override int GetStartDir(Json json) => Stage?.GetMapInfo(json["mapId"].Int)?.advSpawnDir ?? base.GetStartDir(json);

    /// <summary>Each round has its own.</summary>
    public override void FirstBGM() { }

    // ---- the way in

    public override void CreateBattleMap()
    {
        int floor = Floor?.FloorNumber ?? 0;
        BattleMapManager.Instance.CreateBattleMap(floor >= 1 && floor <= Maps.Length ? Maps[floor - 1] : "BattleMapAncient", Stage?.MapName ?? "");
    }

    protected override void CacheOrtherObject() => ParseOrtherObject(Stage?.GetMapInfoList().ConvertAll(map => map.jsonData));

    public override void InitBeforeEnter(bool bFirstEnter)
    {
        m_ClearStage = null;
        (found, foundBefore, starsBefore) = (null, 0, Stage?.grade ?? 0);
        if (!bFirstEnter) // else it has just been done
            CacheObject();
        if (BattleMapManager.Instance.BattleMap == null)
            return; // the player is on the way home
        CurrentStageTileInfo = Stage?.startPoint;
        InitBeforeEnterDefault(true);
        if (UIManager.Instance.UICamPanel.Alive() is not { } hud)
            return;
        hud.BattleAPBottomBar.Init(leaderSkillCnt: 1);
        if (Battle.autoSetting is { RepeatStage: true } repeats)
        {
            if (bFirstEnter)
                repeats.Load();
            repeats.CurrentAgainCount++;
            hud.BattleAutoSetting.Object.Active = true;
            hud.BattleAutoSetting.Load();
        }
        else if (!bFirstEnter)
        {
            hud.BattleAutoSetting.InitStageAuto();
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
        (m_BossObject, found) = (null, null);
        if (CurrentStageTileInfo is not { } map)
            return;
        SettingObject(map.jsonData, map.MapQuestInfo, false);
        m_BossObject = TurnManager.Instance.TurnObjectList.OfType<BattleCharacter>().LastOrDefault(unit => unit.IsBoss());
        bool isBossRound = m_BossObject.Alive()?.GetAI<BossAIBase>() is not null;
        if (isBossRound)
            PoseBoss(m_BossObject!);
        SoundManager.Instance.PlayBGM(isBossRound ? "BgmBoss" : "BgmBattle", isBossRound ? "bgm_boss" : "bgm_battle", true);
    }

    /// <summary>Some stand there from the start and wake later.</summary>
    static void PoseBoss(BattleCharacter boss)
    {
        BossAIBase script = boss.GetAI<BossAIBase>()!;
        if (!script.HasBossDirecting())
        {
            boss.SetAnimation(GlobalVariable.STR_ANI_IDLE1, false);
        }
        else if (script.IsPreLoadObject())
        {
            boss.SetAnimation(GlobalVariable.STR_ANI_EVENT1, false);
            boss.m_Skel.PauseAnimation();
            boss.Pose.Scale = boss.DefaultScale;
        }
    }

    public override void InitBattleRoundUI() => RoundBanner.Alive()?.Init(Stage!);

    public override void StartBattleRoundUI()
    {
        if (RoundBanner.Alive() is not { } banner)
            return;
        banner.Object.Active = true;
        banner.StartAnimation(CurrentStageTileInfo!);
    }

    public override void EnterRound()
    {
        Battle.EndBattle = false;
        BattleMapManager.Instance.EntryToBattleMap();
        if (m_BossObject.Alive()?.GetAI<BossAIBase>() is { } script)
            Mishap.Let(script, script.EnterRound);
        ObjectDirecting(true, m_BossObject != null && m_BossObject.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS) ? m_BossObject : null, false, CurrentStageTileInfo?.realizeType == 1, false);
    }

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

    public override void EndRound()
    {
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        if (m_BossObject.Alive()?.GetAI<BossAIBase>() is { } script)
            Mishap.Let(script, script.EndRound);
        List<BattleObject> units = [.. TurnManager.Instance.TurnObjectList];
        if (units.Find(unit => unit.IsAlive() && unit.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN && unit.AddObjVal > 0).Alive() is { } goblin)
            TakeFrom(goblin);
        foundBefore = found ?? foundBefore;
        if (CurrentStageTileInfo?.MapQuestInfo is { QuestInfo: not null } quest)
            EndMapQuest(quest, units);
        if (Battle.IsLastBattle(CurrentStageTileInfo))
        {
            EndStage(units);
            Run(EndBattle_C());
        }
        else if (Stage?.GetMapInfoStep((CurrentStageTileInfo?.step ?? 0) + 1) is { } next)
        {
            CurrentStageTileInfo = next;
            Run(NextStep_C());
        }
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

    /// <summary>The party goes on as it is.</summary>
    Steps NextStep_C()
    {
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
            if (unit.IsAlive() && unit.IsPlayerside(false, true))
                Battle.CurrentPlayerInfoList.Find(player => player.IsOwner(unit))?.AddRemainPlayerInfo(unit, true, true, true);
        yield return Run(Battle.Hud.StartFadeInOut(this));
        EnterRound();
    }

    /// <summary>The stage is won.</summary>
    public Steps EndBattle_C()
    {
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        BattleCamera.GlideTo(Vector2.Zero, 0.6f);
        BattleCamera.Zoom(DungeonCamera.REWARD_ORTHO_SIZE, 0.6f);
        yield return Wait.Game(1);
        if (m_ClearStage is not null)
            yield break;
        m_ClearStage = new WebMassage.CLEAR_STAGE();
        m_ClearStage.Send();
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
