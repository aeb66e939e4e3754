using System.Reflection;

namespace Cairnwake.Game;

/// <summary>
/// The rules of one kind of battle: who stands where, how rounds begin and end, when it is over. The road goes
/// <see cref="InitBeforeEnter"/>, <see cref="EnterStage_C"/>, <see cref="EnterRound"/>, the turns, <see cref="EndRound"/>.
/// </summary>
public abstract class BattleModeBase : Component
{
    public enum eMODE
    {
        eNONE,
        eSTAGE,
        eHARD_SHIP_TOWER,
        eWEEK_DUNGEON,
        eARENA,
        eFRIENDSHIP_MATCH,
        eTUTORIAL,
        eDESCENT_DUNGEON,
        eFISSURE_DUNGEON,
        eRUNE_DUNGEON,
        eGUILD_RAID,
        ePREVIEW,
        eSCARECROW,
    }

    /// <summary>The figure of things that are there and not to be seen.</summary>
    public const string BLANK_OBJECT_NAME = "blank";

    const string FigureBundle = "Character";

    public eMODE Mode { get; set; }

    /// <summary>The figures of this battle by the names of their bundles.</summary>
    public Dictionary<string, List<string>> m_CacheDic { get; } = [];

    /// <summary>None for a kind without rules. It lives on while the scene changes.</summary>
    public static BattleModeBase? CreateBattleMode(eMODE eMode)
    {
        if (!Rules.TryGetValue(eMode, out Type? rules))
            return null;
        SceneObject made = new($"{eMode}");
        made.Keep();
        return (BattleModeBase)made.Add(rules);
    }

    public static bool HasRules(eMODE mode) => Rules.ContainsKey(mode);

    static readonly Dictionary<eMODE, Type> Rules = typeof(BattleModeBase).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(RulesOfAttribute))).ToDictionary(type => type.GetCustomAttribute<RulesOfAttribute>()!.Mode);

    // ---- what each kind of battle says itself

    /// <summary>Two players fight, one of them played by the game.</summary>
    public virtual bool IsPVPMode() => false;

    /// <summary>Prepares the battle, and ends with <see cref="InitBeforeEnterDefault"/>.</summary>
    public virtual void InitBeforeEnter(bool bFirstEnter) { }

    public virtual void EnterRound() { }

    /// <summary>The round was won.</summary>
    public virtual void EndRound() { }

    public virtual void CreateBattleMap() { }

    protected virtual RoundSign Sign => new(RoundSign.eKIND.eDUNGEON);

    public void InitBattleRoundUI() => PlayManager.Instance.Hud.InitRounds(Sign);

    public void StartBattleRoundUI() => PlayManager.Instance.Hud.OpenRound(Sign);

    /// <summary>Places whoever takes part in the round.</summary>
    public virtual void SettingRoundObjects() { }

    /// <summary>0 for none.</summary>
    public virtual int GetTurnLimit() => 0;

    /// <summary>The turns may end it, before the next one begins.</summary>
    public bool EndsBetweenTurns => IsPVPMode() || GetTurnLimit() > 0;

    public virtual int GetFloorLevel() => 1;

    /// <summary>For the result: how often the heroes have done the feat of a random battle, and what they have brought home of the things that lay around.</summary>
    public virtual int randomBattleComplete => 0;
    public virtual int completeAddObjVal => 0;

    /// <summary>The most that a score can come to, where there is one.</summary>
    public virtual int MaxScore => 9999999;

    /// <summary>A story goes on when the player leaves the result.</summary>
    public virtual bool HasEndStory => false;

    /// <summary>The player leaves the result, for the town or to choose there what to fight next.</summary>
    public virtual void LeaveResult(bool isHome) => PlayManager.Instance.EndGame(isHome);

    /// <summary>The player gives up, for the town or to choose there again. None where the server needn't know.</summary>
    public virtual PacketBase? Surrender(bool isHome) => null;

    public virtual void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash) { }

    public virtual Steps StartTurn_C(int turn)
    {
        yield break;
    }

    /// <summary>Lost without heroes, won without enemies; whoever finds that out starts what comes then.</summary>
    public virtual bool CheckEndBattle()
    {
        if (!TurnManager.Instance.HasPlayer())
        {
            BattleMapManager.Instance.FailBattleMap(true);
            return true;
        }
        if (!TurnManager.Instance.HasEnemy())
        {
            BattleMapManager.Instance.EndBattleMap();
            return true;
        }
        return false;
    }

    /// <summary>The set of places in which the party begins.</summary>
    public virtual int GetStartDir(Json json) => 3;

    /// <summary>Winds blow in one dungeon only, which remembers where.</summary>
    public virtual void SettingGust(int id, Point2 tile) { }

    public virtual void FirstBGM() => SoundManager.Instance.PlayBGM("BgmBattle", "bgm_battle", true);

    /// <summary>Whether a lesson lets the player do this now.</summary>
    public virtual bool IsAble(eTUTORIAL_SITUATION eSituation, TutorialArgs? about) => true;

    /// <summary>The treasure goblin has fallen.</summary>
    public virtual void GoblinDied(BattleObject goblin) { }

    /// <summary>The heroes have picked something up. True when it counts for the result.</summary>
    public virtual bool Found(BattleObstacle thing) => false;

    /// <summary>Where heroes go who play by themselves and have nobody left to fight: ways out, or what is to be gathered.</summary>
    public virtual IEnumerable<BattleObject> Lures => [];

    /// <summary>What this kind of battle shows itself before the first turn of a round.</summary>
    public virtual Steps? ObjectDirectingAfter() => null;

    /// <summary>Who comes up with the ground when the battle opens.</summary>
    public virtual BattleObject? RisesWithGround => null;

    /// <summary>What has to be done here besides staying alive. It may become impossible.</summary>
    public virtual string TaskInBattle => "";

    /// <summary>Reminds the player through <see cref="BattleHud"/> of what is to be done here, from the first turn of a round on.</summary>
    public virtual void ShowGoal(BattleHud hud) { }

    // ---- the way in

    /// <summary>The bundles that every battle needs have been loaded.</summary>
    public virtual void EnterScene()
    {
        CacheObject();
        FirstBGM();
    }

    /// <summary>Lists who will be seen in this battle, and makes its map.</summary>
    public void CacheObject()
    {
        m_CacheDic.Clear();
        CachePlayerObject();
        CacheOrtherObject();
        CreateBattleMap();
        PrepareSheets();
    }

    /// <summary>A name is listed once for each bundle.</summary>
    public void AddCache(string bundleName, string resName)
    {
        if (!m_CacheDic.TryGetValue(bundleName, out List<string>? names))
            m_CacheDic.Add(bundleName, names = []);
        if (!names.Contains(resName))
            names.Add(resName);
    }

    protected void AddCache(CharInfo? row)
    {
        if (row is not null)
            AddCache(FigureBundle, row.ResourceName);
    }

    protected virtual void CachePlayerObject()
    {
        foreach (TeamMemeberInfo member in PlayManager.Instance.battleTeamInfo?.ListMemberInfo ?? [])
            if (member.AdvInfo is { } hero)
                AddCache(FigureBundle, hero.GetSkeletonResName());
        if (PlayManager.Instance.IsPVPMode())
            foreach (PvPCharacterInfo other in PVPManager.Instance.CurrentUserInfo?.ArenaCharacterList ?? [])
                AddCache(FigureBundle, other.AdvInfo.GetSkeletonResName());
    }

    protected virtual void CacheOrtherObject() { }

    /// <summary>Lists whoever stands in these rounds as the server has set them up.</summary>
    protected void ParseOrtherObject(IEnumerable<Json> rounds)
    {
        foreach (int id in rounds.SelectMany(round => round["charSpawnInfo"]).Select(spawn => spawn["charId"].Int).Distinct())
            if (CharacterInfoManager.Instance.GetCharacterInfo(id) is { } thing)
                AddCache(FigureBundle, BattleObstacle.FigureOf(CharacterInfoManager.Instance.GetCharacterInfo(PlayManager.Instance.Goal?.FoeFor(id) ?? id) ?? thing));
    }

    /// <summary>What is listed, and the map, are drawn without a halt when the loading screen opens.</summary>
    void PrepareSheets()
    {
        IEnumerable<string> pictures = m_CacheDic.SelectMany(bundle => bundle.Value.Select(name => ResourceManager.Load<FigureData>(bundle.Key, name)))
            .SelectMany(figure => figure?.PictureNames ?? []);
        if (BattleMapManager.Instance.BattleMap.Alive() is { } map)
            pictures = pictures.Concat(map.Object.AllBelow<Figure>().SelectMany(figure => figure.PictureNames));
        World.Drawing.Sheets.Prepare(pictures.Distinct());
    }

    /// <summary>Nothing is left of the battle before. The party is made anew, or goes on as it is.</summary>
    public void InitBeforeEnterDefault(bool bInitPlayer)
    {
        PlayManager battle = PlayManager.Instance;
        HierarchyManager.Instance.GetHierarchy("Characters").Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
        BattleObject.LastObjectNumber = TurnManager.Instance.AllTurnCount = battle.TotalMoveCount = 0;
        UserInfo.Instance.InitMyQuests();
        battle.EscortQuestInfo = battle.CurrentUserQuestInfo is { QuestInfo.m_Type: QuestInfo.eQUEST_TYPE.eESCORT } escort ? escort : null;
        if (bInitPlayer)
            GatherParty(battle);
        battle.Init();
        if (CameraManager.Instance.DungeonCamera.Alive() is { } camera)
        {
            camera.Enable = true;
            camera.m_bMovable = false;
            camera.SetCameraPos(default, false, false);
            camera.OrthoSize = DungeonCamera.MAX_ORTHO_SIZE;
        }
        if (World.IsWatched)
            Rehearse(battle);
        Run(EnterStage_C());
    }

    /// <summary>
    /// Lets a hero come and go behind the loading screen. The first unit of all takes twenty times as long as any other, which
    /// would be felt when the ground rises.
    /// </summary>
    static void Rehearse(PlayManager battle)
    {
        int number = BattleObject.LastObjectNumber;
        if (battle.CurrentPlayerInfoList is [{ AdvInfo: { } hero, Status: { } status }, ..] && BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(false, false) is [var tile, ..])
            ObjectFactory.ActiveTestPlayer(hero, status, tile.m_Index.x, tile.m_Index.y).Alive()?.ReturnObject();
        BattleObject.LastObjectNumber = number; // a battle goes the same way whether anybody watches or not
    }

    /// <summary>Who has to be brought through takes a place that no hero has; if there is none left, he stays at home.</summary>
    static void GatherParty(PlayManager battle)
    {
        battle.CurrentPlayerInfoList.Clear();
        battle.CurrentNPCInfoList.Clear();
        if (battle.battleTeamInfo is not { } team)
            return;
        List<int> free = [1, 2, 3, 4, 5, 6, 7, 8];
        foreach (TeamMemeberInfo member in team.ListMemberInfo)
        {
            StagePlayerInfo player = new();
            if (!player.Parse(member))
                continue;
            battle.CurrentPlayerInfoList.Add(player);
            free.Remove(player.Pos);
        }
        if (battle.EscortQuestInfo?.QuestInfo is not { } quest || free.Count == 0)
            return;
        StageNPCInfo guest = new();
        if (!guest.Parse(CharacterInfoManager.Instance.GetCharacterInfo(quest.m_nCharID)?.GetCharacterStatInfo(1), quest.m_nCharID, 0))
            return;
        guest.Pos = free[World.Current.Chance.Int(0, free.Count - 1)];
        battle.CurrentNPCInfoList.Add(guest);
    }

    public virtual Steps EnterStage_C()
    {
        BattleHud hud = PlayManager.Instance.Hud;
        hud.SetTurn(TurnManager.Instance.AllTurnCount, GetTurnLimit());
        hud.EndLoading();
        yield return Wait.Game(0.9f);
        hud.Uncover();
        yield return Run(Opening_C(hud));
        EnterRound();
    }

    /// <summary>What is seen before the first round.</summary>
    protected virtual Steps Opening_C(BattleHud hud) => hud.StartFirstDirecting(this);

    /// <summary>Clears the map, and places whoever takes part in the next round; the first one also begins a new history.</summary>
    public void SettingRound(bool first)
    {
        World.Clock.LongestStep = 1 / 60f; // or on a slow machine the same seed would have another battle
        TurnManager.Instance.Init();
        PlayManager.Instance.EndBattle = false;
        PlayManager.Instance.InitEntranceBattle(first);
        if (first)
        {
            HistoryManager.Instance.Init();
            BattleStatisticsManager.Instance.Init();
        }
        SettingRoundObjects();
    }

    /// <summary>The party rises once more and fights on.</summary>
    public void SettingObjectForContinue() => Run(SettingObjectForContinue_C());

    Steps SettingObjectForContinue_C()
    {
        PlayManager battle = PlayManager.Instance;
        battle.Hud.SetActive(true);
        battle.Hud.SetActiveBottomBar(false);
        BattleCamera.JumpTo(battle.GetPlayerSpawnPos());
        yield return Wait.Game(1);
        bool buried = false;
        foreach (BattleObject unit in battle.GetAllObjectList())
        {
            if (unit.CoffinObject == null || !unit.IsPlayerside(false, true))
                continue;
            unit.ChangeState(StateBase.eSTATE.eDEAD);
            buried = true;
        }
        if (buried)
            yield return Wait.Game(1);
        battle.Fallen.ResurrectionForPlayer(4, 100, true);
        yield return Wait.Game(0.3f);
        TurnManager.Instance.InitTurnList();
        battle.InitEndBattleFlag();
        yield return Wait.Game(2);
        TurnManager.Instance.ExecuteTurnObject(false);
    }

    // ---- whoever stands on the map

    /// <summary>Places a round as the server has set it up. Who is placed is seen once the round begins.</summary>
    protected void SettingObject(Json json, UserQuestInfo? userQuestInfo, bool bFixedAllChampion) => new Placement(this).SettingObject(json, userQuestInfo, bFixedAllChampion);

    protected void SettingBattleObjectForPVP() => new Placement(this).SettingBattleObjectForPVP();

    /// <summary>
    /// Lets everybody appear, and starts the turns. The banner of the round may be left out; monsters may be awake from the
    /// start; things may come all at once.
    /// </summary>
    public Routine ObjectDirecting(bool bSettingTurn, BattleCharacter? bossChar, bool bSkipRound, bool bAlert, bool bSkipObstacleAni) =>
        Run(new Directing(this).ObjectDirecting_C(bSettingTurn, bossChar, bSkipRound, bAlert, bSkipObstacleAni));

    /// <summary>For battles that place everybody themselves.</summary>
    protected static void SettingObjectForTutorial()
    {
        PlayManager.Instance.RandomBattle = null;
        PlayManager.Instance.UpdateSituation(eSITUATION.eEND_SETTING_OBJECTS, null, null);
    }

    // ---- touches

    public virtual void TouchBegin(List<TouchArgument> args) { }

    public virtual void TouchMove(List<TouchArgument> args) { }

    public virtual void TouchEnd(List<TouchArgument> args) { }

    public void RegistTouchEvent() => InputManager.Instance.RegistTouchEvent(TouchBegin, TouchMove, TouchEnd);

    public void CancelTouchEvent() => InputManager.Instance.CancelTouchEvent(TouchBegin, TouchMove, TouchEnd);
}

/// <summary>Marks the rules of a kind of battle, which are found by this.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RulesOfAttribute(BattleModeBase.eMODE mode) : Attribute
{
    public BattleModeBase.eMODE Mode => mode;
}
