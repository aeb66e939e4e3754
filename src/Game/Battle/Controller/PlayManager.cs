namespace Cairnwake.Game;

/// <summary>
/// The hub of a battle: what was chosen for it, who takes part, how it is played, and the points of action of the unit whose
/// turn it is. What it owns does the work for its own matter.
/// </summary>
public sealed class PlayManager : Singleton<PlayManager>
{
    /// <summary>A hero goes the drawn way once its end is touched, or as soon as the finger lifts.</summary>
    public enum eMOVE_MODE { eBASIC = 1, eSIMPLE }

    /// <summary>How many units show their bar.</summary>
    public enum eSIMPLE_INFO { eLEVEL1, eLEVEL2, eLEVEL3 }

    public const float DEFAULT_SPEED = 1, DOUBLE_SPEED = 1.3f, TUTORIAL_SPEED = 1.15f;

    const string MoveModeOption = "battle_move_mode", AutoModeOption = "AutoMode", LeaderOption = "current_leader_skill";

    static readonly PerWorld<object?> reward = new();
    static readonly PerWorld<string> session = new(() => "");

    readonly Dictionary<int, List<BattleObject>> m_BattleObjectDic = [];
    readonly Dictionary<int, BattleTile> m_PlayerSpawnDic = [];
    readonly HashSet<Json> m_ChampionList = [];
    readonly List<BattleCharacter> m_LeftList = [];
    eMOVE_MODE m_eMoveMode = eMOVE_MODE.eBASIC;
    eSIMPLE_INFO m_eSimpleInfoMode;
    int m_RemainAP;
    bool m_bEndBattle;

    public PlayManager()
    {
        Situations = new(this);
        Fallen = new(this);
        ShieldLinks = new(this);
        BossDeaths = new(this);
        Investigation = new(this);
        Feats = new(this);
    }

    /// <summary>Names this player's visit to the game server, which scrambles its answers with it.</summary>
    public static string SessionId { get => session.Value; set => session.Value = value; }

    /// <summary>What the last battle gave.</summary>
    public static object? rewardJson { get => reward.Value; set => reward.Value = value; }

    // ---- what it owns

    public SituationBus Situations { get; }
    public Fallen Fallen { get; }
    public ShieldLinks ShieldLinks { get; }
    public BossDeaths BossDeaths { get; }
    public Investigation Investigation { get; }
    public Feats Feats { get; }

    /// <summary>The screens of the battle; without any, one that is silent.</summary>
    public BattleHud Hud { get; set; } = new();

    // ---- what was chosen

    /// <summary>The rules of the battle that is prepared or fought.</summary>
    public BattleModeBase? CurrentBattleMode { get; set; }

    /// <summary>What is fought, or was fought last: by it the town finds the menu again from which the player went.</summary>
    public BattleGoal? Goal { get; set; }

    // The row of its kind; all others are none.
    public StageInfo? selectStageInfo => (Goal as StageGoal)?.Stage;
    public HardShipTowerInfo? selectTowerInfo => (Goal as TowerGoal)?.Floor;
    public WDInfo? selectWDInfo => (Goal as WeekGoal)?.Dungeon;
    public DescentDungeonInfo? selectDDInfo => (Goal as DescentGoal)?.Dungeon;
    public FDInfo? selectFDInfo => (Goal as FissureGoal)?.Fissure;
    public GuildRaidInfo? selectGRInfo => (Goal as GuildRaidGoal)?.Raid;

    /// <summary>The team that fights.</summary>
    public TeamInfo? battleTeamInfo { get; set; }

    /// <summary>What the server has set up: objects and rounds. Champions are known by the very entry, so it is never read anew.</summary>
    public Json? StageBattleInfo { get; set; }

    /// <summary>The quest of the stage, while its battle lasts, and the same again if somebody has to be brought through.</summary>
    public UserQuestInfo? CurrentUserQuestInfo { get; set; }
    public UserQuestInfo? EscortQuestInfo { get; set; }

    /// <summary>The same battle is fought once more.</summary>
    public bool IsRestart { get; set; }

    public AutoSetting autoSetting { get; } = new();

    // ---- who takes part

    /// <summary>The player's heroes and those who fight along, from round to round.</summary>
    public List<StagePlayerInfo> CurrentPlayerInfoList { get; } = [];
    public List<StageNPCInfo> CurrentNPCInfoList { get; } = [];

    /// <summary>The player whose heroes fight on this side; none for monsters.</summary>
    public ICompany? CompanyOf(int group) => group switch
    {
        BattleObject.PLAYER_GROUP => UserInfo.Instance,
        BattleObject.ENEMY_GROUP_FOR_PVP when IsPVPMode() => PVPManager.Instance.CurrentUserInfo,
        _ => null,
    };

    public BattleObject? TargetBattleObject { get; set; }

    /// <summary>Who walks now. He stands on no tile meanwhile.</summary>
    public BattleObject? MoveObject { get; set; }

    // ---- how it is played

    /// <summary>The battle stands still, and takes no touches.</summary>
    public bool OnPause { get; set; }

    public bool AutoMode { get; set; }
    public bool DoubleSpeed { get; set; }

    /// <summary>The player looks at somebody closely.</summary>
    public bool DetailMode { get; set; }

    /// <summary>The map has ended or failed.</summary>
    public bool EndBattle { get; set; }

    /// <summary>The rules of this round, where it has some of its own.</summary>
    public RandomBattleBase? RandomBattle { get; set; }

    /// <summary>Where heroes go who play by themselves and have nobody to fight.</summary>
    public IEnumerable<BattleObject> Lures => RandomBattle?.Lures ?? CurrentBattleMode.Alive()?.Lures ?? [];

    public int TotalMoveCount { get; set; }
    public int LeaderSkillCount { get; set; }

    /// <summary>The points of action that the acting unit began with, and those it has left.</summary>
    public int MaxAP { get; set; }
    public int RemainAP
    {
        get => m_RemainAP;
        set
        {
            m_RemainAP = Math.Max(0, value);
            Hud.RefreshBehaviorBar();
        }
    }

    public override void Init()
    {
        Situations.Init();
        DetailMode = false;
    }

    // ---- the life of a battle

    /// <summary>A battle for this goal is about to begin.</summary>
    public bool SettingBattleMode(BattleGoal goal)
    {
        ReleaseBattleMode();
        Goal = goal;
        CurrentBattleMode = BattleModeBase.CreateBattleMode(goal.Mode);
        if (CurrentBattleMode == null)
            return false;
        CurrentBattleMode.Mode = goal.Mode;
        CurrentBattleMode.RegistTouchEvent();
        return true;
    }

    public void ReleaseBattleMode()
    {
        if (CurrentBattleMode == null)
            return;
        CurrentBattleMode.CancelTouchEvent();
        CurrentBattleMode.Object.Destroy();
        CurrentBattleMode = null;
    }

    /// <summary>A round begins; the first one of a battle also takes the player's choices up.</summary>
    public void InitEntranceBattle(bool bInit)
    {
        Release();
        if (!IsBattleMode(BattleModeBase.eMODE.eSTAGE))
            autoSetting.Init(); // only stages repeat themselves
        if (bInit)
            GiveBack();
        foreach (StagePlayerInfo player in CurrentPlayerInfoList)
            if (player.Status is { CurrentHP: < 1 })
                Fallen.AddDeadCharacter(BattleObject.PLAYER_GROUP, player.Status, player.CharacterID);
        Situations.Init();
        m_bEndBattle = false;
        OptionManager options = OptionManager.Instance;
        MoveMode = (eMOVE_MODE)options.GetIntPrefs(MoveModeOption, (int)eMOVE_MODE.eBASIC, true);
        if (bInit)
            (AutoMode, DoubleSpeed, m_eSimpleInfoMode) = this switch
            {
                _ when IsFirstBattle => (false, false, eSIMPLE_INFO.eLEVEL1),
                _ when autoSetting.RepeatStage => (true, true, eSIMPLE_INFO.eLEVEL2),
                _ => (StartsByItself(), options.GetIntPrefs(GlobalVariable.PLAYER_PREFS_DOUBLE_MODE, 0, true) == 1,
                    (eSIMPLE_INFO)options.GetIntPrefs(GlobalVariable.PLAYER_PREFS_SIMPLEINFO_MODE, (int)eSIMPLE_INFO.eLEVEL2, true)),
            };
        IsRestart = false;

        bool StartsByItself() => IsPVPMode() || IsBattleMode(BattleModeBase.eMODE.eSTAGE) && options.GetBoolPrefs(AutoModeOption, false, true);
    }

    public bool Release()
    {
        ReturnAllObject();
        TargetBattleObject = MoveObject = null;
        Fallen.Clear();
        ShieldLinks.Clear();
        BossDeaths.Clear();
        Investigation.Clear();
        Feats.Clear();
        m_PlayerSpawnDic.Clear();
        return true;
    }

    /// <summary>Takes everybody off the map, and stops what the turns were doing.</summary>
    public void ReturnAllObject()
    {
        foreach (BattleObject obj in GetAllObjectList())
            if (obj != null)
                obj.ReturnObject();
        m_BattleObjectDic.Clear();
        Situations.Clear();
        TurnManager.Instance.StopAll();
    }

    /// <summary>The map and all who stood on it go with their scene, so nothing may hold them any longer.</summary>
    public void LeaveScene()
    {
        Release();
        GiveBack();
        HistoryManager.Instance.Init();
        foreach (StagePlayerInfo player in CurrentPlayerInfoList)
            player.Status?.Owner = null;
    }

    /// <summary>Whoever has left the map is kept until the next battle: poison, skills and the history still name him.</summary>
    public void KeepLeft(BattleCharacter character) => m_LeftList.Add(character);

    void GiveBack()
    {
        foreach (BattleCharacter character in m_LeftList)
            ResourceManager.Instance.GiveBack(character);
        m_LeftList.Clear();
    }

    /// <summary>Forgets which battle was chosen, and what its quest had come to.</summary>
    public void InitStageInfo()
    {
        ForgetQuests();
        Goal = null;
    }

    /// <summary>Back to the town: home, or to the menu in which this battle was chosen.</summary>
    public void EndGame(bool isHome = false)
    {
        ForgetQuests();
        if (isHome)
            Goal = null;
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
    }

    void ForgetQuests()
    {
        CurrentUserQuestInfo?.Init();
        EscortQuestInfo?.Init();
        CurrentUserQuestInfo = EscortQuestInfo = null;
        OnPause = false;
    }

    /// <summary>Whether it is over. This is no question to ask in passing: the first true answer starts what comes after the battle.</summary>
    public bool CheckEndBattle() => m_bEndBattle = m_bEndBattle || !HasReserveResurrectionInfo() && CurrentBattleMode.Alive() is { } mode
        && Mishap.Ask(mode, RandomBattle is { } random ? random.CheckEndBattle : mode.CheckEndBattle, false);

    public bool GetEndBattleNow() => m_bEndBattle;

    /// <summary>A lost battle goes on.</summary>
    public void InitEndBattleFlag() => m_bEndBattle = false;

    // ---- which battle it is

    public bool IsBattleMode(BattleModeBase.eMODE eMode) => CurrentBattleMode != null && CurrentBattleMode.Mode == eMode;

    /// <summary>The first battle of every player, which teaches: nothing is left to chance there, and what it doesn't speak of rests.</summary>
    public bool IsFirstBattle => IsBattleMode(BattleModeBase.eMODE.eTUTORIAL);

    public bool IsPVPMode() => CurrentBattleMode != null && CurrentBattleMode.IsPVPMode();

    public bool IsStageTutorial(int stageID) => IsBattleMode(BattleModeBase.eMODE.eSTAGE) && selectStageInfo is { } stage && stage.Id == stageID && stage.grade < 1;

    public string GetBattleName() => Goal?.Name ?? "";

    /// <summary>Whether the lessons of the first battle let the player do this now; every other battle does.</summary>
    public bool UpdateTutorialSituation(eTUTORIAL_SITUATION eSituation, TutorialArgs? about) =>
        CurrentBattleMode.Alive()?.IsAble(eSituation, about) ?? true;

    /// <summary>The first battle of every player.</summary>
    public void StartTutorialBattle()
    {
        SettingBattleMode(new FirstBattleGoal());
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_DUNGEON);
    }

    // ---- everybody on the map, by side

    public bool AddBattleObject(BattleObject? battleObj)
    {
        if (battleObj == null)
            return false;
        if (!m_BattleObjectDic.TryGetValue(battleObj.Group, out List<BattleObject>? group))
            m_BattleObjectDic.Add(battleObj.Group, group = []);
        if (group.Contains(battleObj))
            return false;
        group.Add(battleObj);
        return true;
    }

    public bool RemoveBattleObject(BattleObject? battleObj) =>
        battleObj != null && m_BattleObjectDic.TryGetValue(battleObj.Group, out List<BattleObject>? group) && group.Remove(battleObj);

    public List<BattleObject> GetAllObjectList()
    {
        List<BattleObject> all = [];
        foreach (List<BattleObject> group in m_BattleObjectDic.Values)
            all.AddRange(group);
        return all;
    }

    /// <summary>What two bosses carry in the hand.</summary>
    public static ParticleEffect? OrbEffect(BattleObject obj)
    {
        ParticleEffect? orb = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_nagaboss_orb", false);
        if (orb == null)
            return null;
        orb.SetBoneFollower(obj.m_Skel, GlobalVariable.STR_BONE_WEAPON1, true, false);
        orb.SetScale(0.7f);
        obj.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE, orb);
        orb.SetSortLayer(GlobalVariable.Layer0);
        orb.Play();
        return orb;
    }

    /// <summary>All who sleep wake, and go for somebody if he is named.</summary>
    public void SearchedAllTarget(BattleObject? target)
    {
        foreach (BattleObject unit in TurnManager.Instance.GetAllTurnObjectList())
            if (unit.GetAI<AIBase>() is { SearchingMode: true } sleeper)
                sleeper.SearchedTarget(target, true);
        TurnManager.Instance.RefreshCurrentTurnList();
    }

    /// <summary>Whether somebody has called such a creature already. One that falls is none any more.</summary>
    public bool CheckCreature(BattleObject? summoner, int CharacterId) =>
        summoner != null && m_BattleObjectDic.TryGetValue(summoner.Group, out List<BattleObject>? group) && group.Exists(obj => obj.CheckSummoner(summoner, CharacterId) && obj.IsAlive());

    public List<Buff> GetAuraBuffList(BattleObject target)
    {
        List<Buff> auras = [];
        foreach (List<BattleObject> group in m_BattleObjectDic.Values)
            foreach (BattleObject obj in group)
                if (obj.IsAlive())
                    obj.Kit.AddAuras(target, auras);
        return auras;
    }

    public List<BattleSkillBase> GetAuraSkillList(BattleObject target) => [.. GetAllObjectList().SelectMany(obj => obj.GetBattleSkillAuraList(target))];

    public void InitChampionList() => m_ChampionList.Clear();

    public void AddChampionData(Json json) => m_ChampionList.Add(json);

    public bool HasChampionData(Json json) => m_ChampionList.Contains(json);

    /// <summary>Where a hero first stood; later places don't count.</summary>
    public void AddPlayerSpawnTile(int id, int x, int y)
    {
        if (BattleMapManager.Instance.GetBattleTile(x, y).Alive() is { } tile)
            m_PlayerSpawnDic.TryAdd(id, tile);
    }

    public BattleTile? GetPlayerSpawnTile(int id) => m_PlayerSpawnDic.GetValueOrDefault(id);

    /// <summary>In the middle of where the heroes began.</summary>
    public Vector2 GetPlayerSpawnPos()
    {
        Vector2 sum = default;
        foreach (BattleTile tile in m_PlayerSpawnDic.Values)
            sum += tile.GetMidPos();
        return m_PlayerSpawnDic.Count == 0 ? sum : sum / m_PlayerSpawnDic.Count;
    }

    // ---- ways to play

    /// <summary>How the player moves heroes. One whose path is being drawn begins anew.</summary>
    public eMOVE_MODE MoveMode
    {
        get => m_eMoveMode;
        set
        {
            if (value == m_eMoveMode)
                return;
            m_eMoveMode = value;
            if (TQSceneManager.Instance.CurrentScene is SceneDungeon
                && TurnManager.Instance.CurrentTurnObject.Alive() is { CurrentStateType: StateBase.eSTATE.eTURN } acting && acting.IsControllable())
                acting.StateMachine.CurrentState!.Message(GlobalVariable.STR_MSG_REFRESH_MOVE_MODE, true);
        }
    }

    public eSIMPLE_INFO SimpleInfoMode
    {
        get => m_eSimpleInfoMode;
        set
        {
            m_eSimpleInfoMode = value;
            foreach (BattleObject obj in TurnManager.Instance.TurnObjectList.Concat(TurnManager.Instance.ObstacleList))
                if (obj != null)
                    obj.UI_SimpleCharInfo?.SetActive(value != eSIMPLE_INFO.eLEVEL1 || obj.EnableSimpleInfo);
        }
    }

    public static void SetInBattleTimeScale(float scale) => World.Current.Clock.Speed = scale;

    /// <summary>As fast as the player likes it.</summary>
    float Pace => IsFirstBattle ? TUTORIAL_SPEED : DoubleSpeed ? DOUBLE_SPEED : DEFAULT_SPEED;

    /// <summary>The battle goes on as fast as the player likes it, and faster where there is nothing to see.</summary>
    public void GoOnAtPace(bool hurries = false)
    {
        const float Hurry = 2;
        GoOnAt(Pace * (hurries && !IsFirstBattle ? Hurry : 1));
    }

    /// <summary>
    /// For whatever is shown at a speed of its own, and goes back to the one before. While the player lets the battle rest, it
    /// rests; a speed that was noted then is none to go back to.
    /// </summary>
    public void GoOnAt(float speed)
    {
        if (!OnPause || World.Current.Clock.Speed > 0)
            SetInBattleTimeScale(speed > 0 ? speed : Pace);
    }

    public LeaderInfo? GetCurrentLeaderInfo() =>
        UserInfo.Instance.GetLeaderInfo((eCHAR_JOB)OptionManager.Instance.GetIntPrefs(LeaderOption, (int)eCHAR_JOB.eFIGHTER, true));

    public void SetCurrentLeaderInfo(eCHAR_JOB eJob) => OptionManager.Instance.Save(LeaderOption, (int)eJob, true);

    // ---- what others call here

    public void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash) => Situations.Tell(eSituation, ownerObj, hash);

    public bool AddBattleEffect(BattleObject? owner, BattleEffectInterface? effect) => Situations.Add(owner, effect);

    public bool RemoveBattleEffect(BattleObject? owner, BattleEffectInterface? effect) => Situations.Remove(owner, effect);

    public bool RemoveBattleEffect(BattleObject? owner) => Situations.Remove(owner);

    public List<DeadInfo> GetDeadList(int group) => Fallen.GetDeadList(group);

    public bool IsDead(int group, int id) => Fallen.IsDead(group, id);

    public void AddReserveResurrectionInfo(BattleObject? target, float hpRatio) => Fallen.AddReserveResurrectionInfo(target, hpRatio);

    public bool HasReserveResurrectionInfo() => Fallen.HasReserveResurrectionInfo();

    public bool HasReserveResurrectionInfo(int group) => Fallen.HasReserveResurrectionInfo(group);

    public bool HasReserveBossDeadInfo() => BossDeaths.HasReserveBossDeadInfo();

    public Steps ApplyReserveBossDeadAnimation() => BossDeaths.ApplyReserveBossDeadAnimation_C();

    /// <summary>The first battle shows only what it teaches.</summary>
    public bool MayShowReach => CurrentBattleMode.Alive() is not TutorialMode lesson || lesson.CurrentTutoBehavior() == TutorialBase.eTUTORIAL_BEHAVIOR.eFREE_MODE;

    public bool IsOnShieldLink(BattleObject? battleObj) => ShieldLinks.IsOnShieldLink(battleObj);

    public List<BattleObject> GetShieldLinkPlayerList(BattleObject? battleObj) => ShieldLinks.GetShieldLinkPlayerList(battleObj);

    public Buffs? GetShieldLinkBuff(BattleObject? shieldLinkObj) => ShieldLinks.GetShieldLinkBuff(shieldLinkObj);
}
