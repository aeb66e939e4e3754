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

    /// <summary>Some quests take place in one round only.</summary>
    UserQuestInfo? QuestOfRound =>
        (Battle.EscortQuestInfo ?? Battle.CurrentUserQuestInfo) is { QuestInfo: { } row } quest && (row.m_Type is eHUNT or eCOLLECT or eESCORT || Quest == quest) ? quest : null;

    /// <summary>What is worth a thought here, for whoever lacks a star.</summary>
    string? Advice => starsBefore < 3 ? Stage?.Advice : null;

    /// <summary>A random battle has a feat of its own. Otherwise the advice comes first, and a quest takes its place after the first turn.</summary>
    public override void ShowGoal(BattleHud hud)
    {
        UserQuestInfo? quest = QuestOfRound;
        if (Battle.RandomBattle is { } random)
            hud.ShowGoal(TextManager.Instance.GetClientText($"RANDOM_BATTLE_GOAL_{random.Feat}"));
        else if (Advice is { } advice && (quest is null || TurnManager.Instance.AllTurnCount == 0))
            hud.ShowGoal(advice);
        else if (quest is { QuestInfo.m_Type: eCOLLECT } && quest != Quest && quest.IsProgressPossible())
            hud.ShowGoal(TextManager.Instance.GetClientText("BATTLE_REST_LATER"));
        else if (quest is not null)
            hud.ShowGoal(quest);
    }

    public override Steps StartTurn_C(int turn)
    {
        if (turn == 2 && m_CurrentRound == 1 && Advice is not null)
            ShowGoal(Battle.Hud);
        if (TurnManager.Instance.TurnObjectList.Exists(unit => unit.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN))
            Battle.Hud.TellOnce("BATTLE_SACK");
        return base.StartTurn_C(turn);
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
        if (BattleMapManager.Instance.BattleMap == null || Battle.autoSetting is not { RepeatStage: true } repeats)
            return;
        if (repeats.CurrentAgainCount == 0)
            repeats.Load();
        repeats.CurrentAgainCount++;
        Battle.Hud.ShowRepeats();
    }

    public override Steps EnterStage_C()
    {
        BattleHud hud = Battle.Hud;
        ScenarioInfo? story = Story(ScenarioInfo.eTYPE.eSTART);
        if (story is not null)
            LeaveField();
        yield return hud.EndLoading();
        if (story is not null)
        {
            if (story.StageId % 100 == 1)
                yield return Run(ShowTitle());
            yield return Run(hud.TellStory_C(story));
            LeaveField(); // those who were in the story go
        }
        hud.Uncover();
        yield return Run(hud.StartFirstDirecting(this));
        EnterRound();
    }

    // ---- rounds

    public override void SettingRoundObjects()
    {
        found = null;
        base.SettingRoundObjects();
    }

    protected override RoundSign Sign => new StageSign(Stage!, CurrentStageTileInfo!);

    public override void GoblinDied(BattleObject goblin) => TakeFrom(goblin);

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
        if (TurnManager.Instance.TurnObjectList.Find(unit => unit.IsAlive() && unit.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN && unit.AddObjVal > 0).Alive() is { } goblin)
            TakeFrom(goblin);
        foundBefore = found ?? foundBefore;
        feats += Battle.RandomBattle?.Reward ?? 0;
        Battle.Feats.RoundWon(Quest?.QuestInfo, isLast);
        if (Quest is { QuestInfo: { } row } quest)
            EndMapQuest(quest, row);
        if (isLast && Battle is { EscortQuestInfo: { QuestInfo: { } escorted } escort, CurrentNPCInfoList.Count: > 0 } && GuestOf(escorted).Alive() is { Status.CurrentHP: > 0 })
            escort.ProceedEscortQuest();
    }

    static void EndMapQuest(UserQuestInfo quest, QuestInfo row)
    {
        if (row.m_Type == eTURN_LIMIT && TurnManager.Instance.CurrentTurnCount <= row.m_nCompleteVal)
            quest.ProceedTurnLimitQuest();
        else if (row.m_Type == eRESCUE && GuestOf(row).Alive() is { } guest && guest.IsAlive())
            quest.ProceedRescueQuest();
    }

    /// <summary>Says at once that a quest is lost with its guest.</summary>
    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        if (eSituation == eSITUATION.eCHANGE_STATE_AFTER && hash?.State?.State == StateBase.eSTATE.eDEAD && ownerObj != null && ownerObj.IsPlayerside(true, true)
            && (Battle.EscortQuestInfo ?? Quest)?.QuestInfo is { m_Type: eESCORT or eRESCUE } quest && ownerObj.CharacterID == quest.m_nCharID)
            Battle.Hud.SetNotiText(TextManager.Instance.GetClientText("QUEST_GUEST_FELL", CharacterInfoManager.Instance.GetCharacterName(ownerObj.CharacterID)));
    }

    /// <summary>Whom a quest wants to be brought through.</summary>
    internal static BattleObject? GuestOf(QuestInfo quest) => TurnManager.Instance.TurnObjectList.Find(unit => unit.IsPlayerside(true, true) && unit.CharacterID == quest.m_nCharID);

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

    static Steps ShowTitle()
    {
        TextManager texts = TextManager.Instance;
        yield return Wait.Game(0.5f);
        yield return TurnManager.Instance.Run(Battle.Hud.ShowTitle_C(texts.GetClientText("SCENARIO_TITLE_1", $"{Floor?.FloorNumber}"), texts.GetClientText($"MAP_NAME_{Floor?.FloorNumber}")));
        yield return Wait.Game(0.2f);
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
            yield return Battle.Hud.Cover();
            LeaveField();
            yield return Run(Battle.Hud.TellStory_C(story));
        }
        Battle.Hud.Leave();
        Battle.EndGame(isHome);
    }
}
