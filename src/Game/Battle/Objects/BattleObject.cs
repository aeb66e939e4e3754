using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// Whatever stands on a battle tile: who it is, where, and on whose side. What it owns does the work for its own matter:
/// its way over the map, pushes, wounds, skills and gear, and all that is to be seen on it. Made once, set up for each battle.
/// </summary>
public abstract class BattleObject : DungeonObjectBase
{
    public enum ePARTICLE_ATTACHMENT_TYPE
    {
        eNONE, eSTATUS_EFFECT, eAGGRO_CASTER, eAGGRO_TARGET, eHUNTING_MARK, eAURA_EFFECT, eAURA_EFFECT2, eCHAMPION, eUNIQUE, eSPECIAL1, eSPECIAL2,
        ePUSHED_TRAIL, eBOSS_EYE, eSET_ITEM, eBOSS_EFFECT,
    }

    /// <summary>The sign over somebody whom the chosen skill would reach.</summary>
    public enum eMOVE_MARK { eNONE, eATK, eCHAIN, eHEAL, eDEACTIVE }

    public const int PLAYER_GROUP = 1, DEFAULT_MONSTER_GROUP = 2, ENEMY_GROUP_FOR_PVP = 2;
    public const float CHAIN_COMBO_VAL = 8, SHEILD_LINK_VAL = 10;
    public const string OURSIDE_BG_NAME = "PanelAllies_01", ENEMY_BG_NAME = "PanelEnemy_01";

    public static readonly Vector3 DEFAULT_SCALE = new(0.95f, 0.95f, 1), CHAMPION_SCALE = new(1.3f, 1.3f, 1);

    static readonly PerWorld<int> lastNumber = new();

    int m_Group;

    /// <summary>Counts the objects of a battle as they come out of their pools.</summary>
    public static int LastObjectNumber { get => lastNumber.Value; set => lastNumber.Value = value; }

    /// <summary>Tells one life of a pooled object from the next, and earlier ones from later ones.</summary>
    public int ObjectCreateNum { get; set; }

    // ---- what it owns

    public Walk Walk { get; private set; } = null!;
    public Push Push { get; private set; } = null!;
    public Wounds Wounds { get; private set; } = null!;
    public Kit Kit { get; private set; } = null!;
    public Marks Marks { get; private set; } = null!;
    public StateMachine StateMachine { get; private set; } = null!;
    public BuffMachine BuffMachine { get; private set; } = null!;
    public StatusEffectMachine StatusEffectMachine { get; private set; } = null!;
    public AggroMachine Aggro { get; private set; } = null!;

    // ---- who it is

    public int CharacterID { get; set; }

    /// <summary>None for a number that no row has.</summary>
    public CharInfo? CharacterInfo { get; private set; }
    public int Level { get; set; }
    public int Job { get; set; }
    public BattleStatus Status { get; set; } = new();

    /// <summary>The player commands it.</summary>
    public bool Playable { get; protected set; }
    public bool Summon { get; protected set; }
    public BattleObject? Summoner { get; set; }

    /// <summary>The hero after whose looks a summoned one is made.</summary>
    public AdvInfo? SummonAdvInfo { get; protected set; }
    public ChampionSet? ChampionSet { get; private set; }
    public BattleCoffin? CoffinObject { get; set; }

    // What random battles and their treasure goblin need.
    public eRANDOM_OBJECT_TYPE RandomObjType { get; set; }
    public int AddObjVal { get; set; }

    // ---- what may be done to it

    public bool DamageValueOne { get; set; }
    public bool DamageValueZero { get; set; }
    public bool ExcludeAITarget { get; set; }
    public bool ProhibitionRestore { get; set; }
    public bool ProhibitionChangeTile { get; set; }
    public bool IgnoreFieldEffect { get; set; }

    // ---- where it is

    public BattleTile? CurrentTile
    {
        get;
        set
        {
            if (field != value)
                PlayManager.Instance.Situations.Changed();
            field = value;
        }
    }

    /// <summary>The end of the path that is being set; its own tile while there is none.</summary>
    public BattleTile? LastSelectedTile { get; set; }
    public List<BattleTile> MovePath => Walk.Path;

    // ---- its turn

    public bool MyTurn { get; protected set; }
    public bool EndMove { get; set; }
    public int UsableSkillCount { get; set; }
    public int DefaultUsableSkillCount { get; set; }
    public BattleSkillBase? SelectedSkill { get; set; }
    public BattleSkillBase? SelectedStrengthSkill { get; set; }

    /// <summary>The leader's skill, while he is asked for it and steps in.</summary>
    public LeaderSkillButton? SelectedBattleLeaderSkill { get; set; }

    /// <summary>Allies through whom it has walked in this turn.</summary>
    public List<BattleObject> ChainList { get; } = [];
    public int ChainCount => ChainList.Count;

    /// <summary>Something that a skill still does after the turn.</summary>
    public Steps? EndTurnIter { get; set; }
    public bool IsEndTurnIter { get; set; } = true;
    Routine? endTurnRoutine;

    public int TempCompareValue { get; set; }

    // ---- life

    protected override void Init()
    {
        Marks = new(this);
        Walk = new(this);
        Push = new(this);
        Wounds = new(this);
        Kit = new(this);
        Aggro = new(this);
        StateMachine = new(this);
        BuffMachine = new(this);
        StatusEffectMachine = new(this);
    }

    /// <summary>Makes it somebody of this battle, on a tile or none.</summary>
    public bool SettingObject(eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args)
    {
        CharacterMarkEffect.Instance.SettingMark(false, null);
        (ObjectType, CharacterID, CharacterInfo) = (objType, id, CharacterInfoManager.Instance.GetCharacterInfo(id));
        Status = status;
        status.Init();
        status.Owner = this;
        Level = status.Level;
        Group = group; // before it stands anywhere: what lies there is picked up for its side
        SetBattleTile(tile, false);

        StopEndTurnIter(true);
        (MyTurn, RandomObjType, AddObjVal) = (false, eRANDOM_OBJECT_TYPE.eNONE, 0);
        ProhibitionChangeTile = DamageValueOne = DamageValueZero = ExcludeAITarget = ProhibitionRestore = IgnoreFieldEffect = false;
        (ChampionSet, Summoner, SummonAdvInfo, CoffinObject) = (null, null, null, null);
        (SelectedSkill, SelectedStrengthSkill, SelectedBattleLeaderSkill) = (null, null, null);
        DefaultUsableSkillCount = 1;
        Marks.Init();

        bool done = SettingObjectDetail(objType, id, status, tile, group, bPlayable, bSummon, args);
        if (PlayManager.Instance.SimpleInfoMode > PlayManager.eSIMPLE_INFO.eLEVEL1 && this is not BattleObstacle)
            UI_SimpleCharInfo?.SetActive(true);
        if (!PlayManager.Instance.IsPVPMode() && IsPlayerside(false, false))
            TakeGuildBonus();
        return done;
    }

    void TakeGuildBonus()
    {
        int bonus = UserInfo.Instance.guildInfo.GetSkillValue(GuildSkillInfo.eSKILL_TYPE.eATK_UP);
        if (bonus <= 0)
            return;
        Buffs buff = new(BuffBase.eTYPE.eGUILD_SKILL, 0, 1) { Infinity = true, Recoverable = false, SkipBuffEffect = true };
        buff.AddBuff(eBUFF.eDAMAGE, 0, bonus);
        BuffMachine.Buffs.Add(null, buff);
    }

    /// <summary>What each kind adds to being set up.</summary>
    protected abstract bool SettingObjectDetail(eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args);

    /// <summary>Takes it off the field, with all that it brought along.</summary>
    public abstract void ReleaseObject();

    /// <summary>Takes it out of the battle.</summary>
    public abstract void ReturnObject();

    // ---- whose side it is on

    public int Group
    {
        get => m_Group;
        set
        {
            PlayManager.Instance.RemoveBattleObject(this);
            m_Group = value;
            PlayManager.Instance.AddBattleObject(this);
            UI_SimpleCharInfo?.Init(this, true);
        }
    }

    public virtual bool IsTeam(BattleObject? obj) => obj != null && obj.ObjectType == eBATTLE_OBJECT_CHARACTER && obj.Group == m_Group;

    public virtual bool IsPlayerside(bool bSummon, bool bNPC) =>
        m_Group == PLAYER_GROUP && ObjectType == eBATTLE_OBJECT_CHARACTER && (bSummon || !Summon) && (bNPC || !IsNPC());

    public virtual bool IsMonster() => ObjectType == eBATTLE_OBJECT_CHARACTER && m_Group != PLAYER_GROUP;

    public virtual bool IsNPC() => false;

    public bool IsAttackable(BattleObject? obj, bool bIncludeObstacle) => obj != null && obj.IsAttackableType(bIncludeObstacle) && obj.Group != m_Group;

    public bool IsAttackableType(bool bIncludeObstacle) =>
        ObjectType is eBATTLE_OBJECT_CHARACTER or eBATTLE_WEEKDUNGEON_STATUE or eBATTLE_OBJECT_SUMMONING_PORTAL || bIncludeObstacle && ObjectType == eBATTLE_OBJECT_BOX;

    // ---- what it is

    public virtual bool IsBoss() => CheckMonsterType(eBATTLE_MONSTER_TYPE.eMBOSS, eBATTLE_MONSTER_TYPE.eBOSS, eBATTLE_MONSTER_TYPE.eGR_BOSS);

    public bool CheckMonsterType(params ReadOnlySpan<eBATTLE_MONSTER_TYPE> eMonTypes) => IsMonster() && CharacterInfo is { } row && eMonTypes.Contains(row.MonsterType);

    /// <summary>It lies beside whoever stands on its tile.</summary>
    public bool IsOtherObject() =>
        ObjectType is eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_TREASURE or eBATTLE_OBJECT_GOLD or eBATTLE_OBJECT_POTION or eBATTLE_WEEKDUNGEON_PORTAL;

    public bool IsBattleObstacle() =>
        ObjectType is not (eBATTLE_OBJECT_NONE or eBATTLE_OBJECT_CHARACTER or eBATTLE_OBJECT_STATUE) && !IsOtherObject();

    /// <summary>One may walk through it, or into it.</summary>
    public bool IsPassable() => ObjectType is not (eBATTLE_OBJECT_WALL or eBATTLE_OBJECT_WALL_TRAP or eBATTLE_OBJECT_INVESTIGATE or eBATTLE_OBJECT_BREAKED_WALL);

    public bool IsAlive() => Object.Active && CurrentStateType != StateBase.eSTATE.eDEAD;

    /// <summary>Walking into it is a blow.</summary>
    public virtual bool IsMoveAttackable() => RandomObjType != eRANDOM_OBJECT_TYPE.eGOBLIN;

    public virtual bool IsAddableBuff() => true;
    public virtual bool IsAddableStatusEffect() => true;
    public virtual bool IsShowableDetailInfo() => true;

    public bool IsDamagedByTrap() => ObjectType == eBATTLE_OBJECT_CHARACTER && !IsBoss() && !HasIgnoreTrapSkill() && !BuffMachine.IsIgnoreTrap();

    public bool HasIgnoreTrapSkill() => m_MyBattleSkills.Exists(skill => skill.Info.HasPassive(Skill.ePASSIVE_TYPE.eIGNORE_TRAP));

    public bool CheckSummoner(BattleObject summoner, int CharacterId) => Summon && Summoner == summoner && CharacterID == CharacterId;

    public bool IsSameObject(BattleObject? battleObj) => battleObj != null && battleObj == this;

    public Point2? GetSize() => CharacterInfo?.Size;

    public virtual string GetSkinName() => CharacterInfo?.ResourceName ?? "";

    public virtual string GetFaceBGName() => IsPlayerside(true, true) ? OURSIDE_BG_NAME : ENEMY_BG_NAME;

    public virtual int GetJob() => 0;

    public virtual BattleAttribute.eTYPE GetAttackAttr() => BattleAttribute.eTYPE.eNONE;

    /// <summary>The script that plays it, if it is one of that kind.</summary>
    public virtual T? GetAI<T>() where T : AIBase => null;

    /// <summary>So much higher than their feet the camera looks at the largest ones.</summary>
    public const float CHEST_OF_LARGEST = 170;

    /// <summary>Where the camera looks when it looks at this.</summary>
    public Vector2 CameraFocus
    {
        get
        {
            Vector3 place = Pose.WorldPosition;
            return new Vector2(place.X, place.Y + (CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS) ? CHEST_OF_LARGEST : 0));
        }
    }

    // ---- champions

    public virtual bool IsChampion() => ChampionSet is not null;

    /// <summary>By how much a champion's stat is multiplied; points of action are added.</summary>
    public virtual float GetChampionStatusFactor(eSTATUS eStat) => ChampionSet?.GetStatusFactor(eStat) ?? 1;

    public int GetChampionAttribute(BattleAttribute.eTYPE eAttr) => ChampionSet?.GetAttribute(eAttr) ?? 0;

    /// <summary>Makes a monster stronger than its kind, where there are champions.</summary>
    public void SetChampion(bool bChampion)
    {
        if (!IsMonster())
            return;
        int grade = PlayManager.Instance.Goal?.GradeOfChampions ?? 0;
        if (!bChampion || grade < 1 || ChampionManager.Instance.GetChampionSet(grade, (eCHAR_JOB)GetJob()) is not { } set)
        {
            Marks.DefaultScale = DEFAULT_SCALE;
            return;
        }
        ChampionSet = set;
        Marks.DefaultScale = CHAMPION_SCALE;
        UpdateStatus();
        Status.CurrentHP = Status.MaxHP;
        set.SettingSkillList(this);
        UI_SimpleCharInfo?.Refresh();
    }

    // ---- its turn

    /// <summary>Points of action, skills and a walk for a new turn.</summary>
    public virtual void StartTurn()
    {
        BeginTurn();
        ChangeState(StateBase.eSTATE.eTURN);
    }

    private protected void BeginTurn()
    {
        PlayManager battle = PlayManager.Instance;
        if (CurrentStateType != StateBase.eSTATE.eIDLE)
            StartState(StateBase.eSTATE.eIDLE);
        MyTurn = true;
        Walk.ForgetReach();
        UsableSkillCount = DefaultUsableSkillCount;
        battle.MoveObject = null;
        EndMove = false;
        ChainList.Clear();
        battle.MaxAP = battle.RemainAP = Status.AP;
        UpdateStatus();
        Decide();
        battle.UpdateSituation(eSITUATION.eSTART_TURN, this, new SituationArgs { Character = this });
    }

    /// <summary>What is clear about its turn before anybody hears of it.</summary>
    private protected virtual void Decide() { }

    /// <summary>Ends its turn, once; after the last one of a battle nobody follows.</summary>
    public void EndTurn(bool bCheckEnd)
    {
        TurnManager turns = TurnManager.Instance;
        if (turns.CurrentTurnObject != this || !turns.PossibleEndTurn)
            return;
        UpdatePhase();
        turns.PossibleEndTurn = turns.EndedByItself = false;
        turns.Run(EndTurn_C(bCheckEnd));
    }

    Steps EndTurn_C(bool bCheckEnd)
    {
        PlayManager battle = PlayManager.Instance;
        BattleCamera.HoldStill();
        battle.MoveObject = null;
        if (IsPlayerside(true, true) && CurrentTile != null && CurrentTile.InvestigationPoint > 0)
        {
            BattleCamera.JumpTo(CameraFocus);
            battle.Investigation.AddInvestigationValue(this, battle.RemainAP);
            yield return Wait.Game(1);
        }
        if (SelectedSkill is { } chosen)
        {
            chosen.StrengthMode = false;
            SelectedSkill = null;
        }
        ChainList.Clear();
        MyTurn = false;
        ChangeState(StateBase.eSTATE.eIDLE);
        if (CurrentTile != null && CurrentTile.m_BattleObject != this && !TurnManager.Instance.HasWaitObject(this))
            Arrive(CurrentTile); // somebody has ended its turn on its way
        battle.Hud.SetActiveBottomBar(false);
        battle.UpdateSituation(eSITUATION.eEND_TURN, this, null);
        if (IsEndTurnIter && EndTurnIter is { } last)
        {
            // Somebody may put an end to it, which would never wake who waits for the routine itself.
            Routine running = endTurnRoutine = Run(last);
            while (!running.IsOver)
                yield return Wait.Frame;
        }
        (EndTurnIter, endTurnRoutine) = (null, null);
        // After a death in its own turn, the death itself goes on with the next one.
        if (CurrentStateType == StateBase.eSTATE.eDEAD)
            yield break;
        if (IsAlive())
        {
            SkillLooks.ActivateEffect("eff_select_off", Pose.WorldPosition);
            if (!battle.EndBattle && !battle.GetEndBattleNow() && !battle.IsPVPMode())
                SetGrayScale(true);
            UpdateStatus();
            SetActiveSelectMark(false, null);
            UI_SimpleCharInfo?.RefreshMyTurnFX(false);
        }
        if (!bCheckEnd)
            TurnManager.Instance.ExecuteTurnObject(false);
    }

    /// <summary>Somebody put an end to what it was going to do after its turn. Whoever waits for it goes on.</summary>
    public void StopEndTurnIter(bool IsEndTurnIter)
    {
        this.IsEndTurnIter = IsEndTurnIter;
        endTurnRoutine?.Stop();
        (EndTurnIter, endTurnRoutine) = (null, null);
    }

    /// <summary>Whoever is thrown back by a shield has no skill left, and only ends his turn.</summary>
    public void BreakOffTurn()
    {
        UsableSkillCount = 0;
        StopEndTurnIter(true);
    }

    public virtual void Rest() => EndTurn(false);

    /// <summary>A turn has passed for all that lasts some turns.</summary>
    public void UpdatePhase()
    {
        BuffMachine.NextTurn();
        StatusEffectMachine.NextTurn(true);
        m_MyBattleSkills.ForEach(skill => skill.CooldownTime--);
    }

    public void UpdateStatus() => Status.UpdateStatus(BuffMachine);

    /// <summary>What it does without a player: walks to the nearest enemy.</summary>
    public virtual eCHAR_BEHAVIOR SettingBehavior()
    {
        if (!IsMovable())
            return eCHAR_BEHAVIOR.eREST;
        List<BattleObject> enemies = TurnManager.Instance.GetEnemyList(this, false, true);
        enemies.StableSort(new Sort.BattleObjectDist(this, true, false));
        int range = PlayManager.Instance.RemainAP;
        foreach (BattleObject enemy in enemies)
            if (enemy.CurrentTile != null && (MoveToTarget(enemy, range, false) || MoveTo(enemy, false, range)))
            {
                PlayManager.Instance.TargetBattleObject = enemy;
                return eCHAR_BEHAVIOR.eMOVE;
            }
        return eCHAR_BEHAVIOR.eREST;
    }

    public virtual bool IsMovable() => !EndMove && StatusEffectMachine.IsMovable();

    /// <summary>The player may command it now.</summary>
    public bool IsControllable() =>
        StatusEffectMachine.IsControllable() && (TurnManager.Instance.CurrentTurnObject == null || TurnManager.Instance.CurrentTurnObject == this)
        && Playable && !PlayManager.Instance.AutoMode;

    /// <summary>There is still something that it could do in this turn.</summary>
    public bool IsBehaviorable() =>
        TurnManager.Instance.CurrentTurnObject == this
        && (IsBoss() || PlayManager.Instance.RemainAP >= 1 || m_MyBattleSkills.Exists(skill => skill.GetNeedAP() <= PlayManager.Instance.RemainAP && skill.CheckCoolDown()));

    /// <summary>Nothing is left to do, and its turn may end by itself, as the player has chosen.</summary>
    public bool IsRestAble() =>
        !PlayManager.Instance.IsFirstBattle && OptionManager.Instance.IsSimpleTurn
        && Playable && TurnManager.Instance.CurrentTurnObject == this && EndMove
        && (UsableSkillCount < 1 || !m_MyBattleSkills.Exists(skill => skill.IsUsableActive(false)));

    public bool IsMoveAttackableOurside() => BuffMachine.IsMoveAttackableOurside();

    // ---- states

    public StateBase.eSTATE CurrentStateType => StateMachine?.CurrentState?.State ?? StateBase.eSTATE.eIDLE;

    public StateBase? StartState(StateBase.eSTATE eState) => StateMachine.StartState(eState);

    public StateBase? ChangeState(StateBase.eSTATE eState) => StateMachine.ChangeState(eState);

    /// <summary>Whoever casts something on a sleeping foe wakes it.</summary>
    public void Notice(BattleObject caster)
    {
        if (!IsAttackable(caster, true) || GetAI<AIBase>() is not { SearchingMode: true } script)
            return;
        script.SearchedTarget(caster, true);
        PlayManager.Instance.Hud.RefreshOrder();
    }

    public void AddStatusEffect(BattleObject? caster, eSTATUS_EFFECT eType, int percent, bool bUsePreEff = true, string preEffName = "", string preSoundEffName = "")
    {
        if (ObjectType == eBATTLE_OBJECT_CHARACTER && IsAlive())
            StatusEffectMachine.AddStatusEffect(caster, eType, percent, bUsePreEff, preEffName, preSoundEffName);
    }

    /// <summary>For so many turns, whatever its kind says.</summary>
    public void AddStatusEffect(BattleObject? caster, eSTATUS_EFFECT eType, int percent, int turn, bool bUsePreEff, string preEffName, string preSoundEffName)
    {
        StatusEffect? before = StatusEffectMachine.CurrentStatusEffect;
        AddStatusEffect(caster, eType, percent, bUsePreEff, preEffName, preSoundEffName);
        if (IsAlive() && StatusEffectMachine.CurrentStatusEffect is { } effect && effect != before)
            effect.Turn = turn;
    }

    // ---- its way: see Walk

    public virtual bool AddPath(BattleTile? addTile) => Walk.AddNeighbour(addTile);
    public void ClearMovePath() => Walk.ClearMovePath();
    public void ClearMovePathArrow() => Walk.ClearMovePathArrow();
    public bool MoveTo(BattleObject target, bool bNear, int moveRange) => Walk.MoveTo(target, moveRange);
    public bool MoveTo(BattleTile target, int moveRange) => Walk.MoveTo(target, moveRange);
    public virtual bool MoveToTarget(BattleObject target, int moveRange, bool bUseSkillAfterMove) => Walk.MoveToTarget(target, moveRange, bUseSkillAfterMove);
    public virtual bool MoveToTargetNonWinding(BattleObject target, int moveRange, bool bUseSkillAfterMove) => Walk.MoveToTargetNonWinding(target, moveRange);
    public bool Runaway(BattleObject target, int moveRange) => Walk.Runaway([target], moveRange);
    public bool Runaway(List<BattleObject> targetList, int moveRange) => Walk.Runaway(targetList, moveRange);
    public virtual void SetBattleTile(BattleTile? tile, bool bInitPrev) => Walk.SetBattleTile(tile, bInitPrev);
    public void SetReserveTile(BattleTile? reserveTile) => Walk.SetReserveTile(reserveTile);
    public void RemoveReserveTile() => Walk.RemoveReserveTile();
    public void SettingMovableEmphasize() => Walk.SettingMovableEmphasize();

    /// <summary>A walk begins, and ends on a tile.</summary>
    public virtual void SetOff() => Walk.LeaveTile(CurrentTile);
    public virtual void Arrive(BattleTile tile) => Walk.Arrive(tile);

    /// <summary>All that it covers when it stands on a tile.</summary>
    public virtual List<BattleTile> TilesOn(BattleTile tile) => [tile];

    /// <summary>Whether its body with its face, without what sticks out of it, is drawn over a place of the map.</summary>
    public bool Covers(Vector3 place)
    {
        const float Wide = 0.7f, High = 0.85f;
        Area drawn = m_Skel.SkeletonBounds;
        Vector2 from = (new Vector2(place.X, place.Y) - new Vector2(Pose.WorldPosition.X, Pose.WorldPosition.Y)) / Math.Max(0.01f, Pose.Scale.Y);
        if (Direction == eOBJECT_DIR.eDIR_RIGHT)
            from.X = -from.X; // figures are drawn looking to the left
        return drawn.Width > 0 && Math.Abs(from.X - (drawn.X + drawn.Width / 2)) < drawn.Width / 2 * Wide && from.Y > drawn.Y && from.Y < drawn.Y + drawn.Height * High;
    }

    /// <summary>Where it is drawn when it stands on a tile.</summary>
    public virtual Vector3 PlaceOn(BattleTile tile) => tile.TransToObjectPos();

    // ---- pushes and pulls: see Push

    public Routine? PushedBySkill(BattleObject pushObj, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable) =>
        Push.PushedBySkill(pushObj, pushedCount, trailParticleName, pushedDurationPerTile, bDeadable);
    public Routine? PushedBySkillX(int offsetX, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable) =>
        Push.PushedBySkillX(offsetX, pushedCount, trailParticleName, pushedDurationPerTile, bDeadable);
    public Routine? PushedBySkillY(int offsetY, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable) =>
        Push.PushedBySkillY(offsetY, pushedCount, trailParticleName, pushedDurationPerTile, bDeadable);
    public Routine? StraightPull(BattleTile target, bool bCamMove, float pushedDurationPerTile) => Push.StraightPull(target, bCamMove, pushedDurationPerTile);

    // ---- hits and heals: see Wounds

    public virtual bool Damaged(DamageInfo? dmgInfo) => Wounds.Damaged(dmgInfo);
    public virtual bool Restore(RestoreInfo? restoreInfo, bool bBloodSucking) => Wounds.Restore(restoreInfo, bBloodSucking);
    public bool AddChain(BattleObject target) => Wounds.AddChain(target);
    public bool IsChainable(BattleObject? target) => Wounds.IsChainable(target);
    public bool IsShieldLinkable() => Wounds.IsShieldLinkable();
    public bool IsProhibitRestore(BattleObject? owner) => ProhibitionRestore || BuffMachine.HasProhibitRestore(owner);
    public bool IsProhibitChain() => BuffMachine.HasProhibitChain();
    public bool IsProhibitShieldLink() => BuffMachine.HasProhibitShieldLink();

    /// <summary>Shows a word for a kind of hit, without one.</summary>
    public void DisplayDamageUI(DamageInfo.eTYPE eType) => PlayManager.Instance.Hud.Show(this, eType);

    /// <summary>Shows a word over it, by its key.</summary>
    public void Say(string textKey, float delay = 0.5f) => PlayManager.Instance.Hud.Say(this, textKey, delay);

    public static void OnOffAllHPBar(bool bOnOff) => Marks.OnOffAllHPBar(bOnOff);

    // ---- skills and gear: see Kit

    public List<BattleSkillBase> m_MyBattleSkills => Kit.Skills;

    /// <summary>None when there is no class for it.</summary>
    public BattleSkillBase? AddBattleSkill(Skill? skillInfo, int level, int SkillOrder, bool bMySkill) => Kit.AddBattleSkill(skillInfo, level, SkillOrder, bMySkill);
    public void SettingBattleSkillAndItem(AdvInfo advInfo, int[]? SkillOrder) => Kit.SettingBattleSkillAndItem(advInfo, SkillOrder);
    public virtual void SettingBattleSkill() => Kit.SettingBattleSkill();
    public BattleSkillBase? GetBattleSkill(int id) => m_MyBattleSkills.Find(skill => skill.ID == id);
    public T? GetBattleSkill<T>() where T : BattleSkillBase => m_MyBattleSkills.OfType<T>().FirstOrDefault();
    public List<BattleSkillBase> GetBattleSkillAuraList(BattleObject target) => m_MyBattleSkills.FindAll(skill => skill.GetAuraBuffList(target).Count > 0);
    public void ReleaseRelationSkillBuffDebuff() => Kit.ReleaseRelationSkillBuffDebuff();
    public virtual void ApplyAuraEffect() => Kit.ApplyAuraEffect();
    public void CancelStrengthSkill() => Kit.CancelStrengthSkill();
    public BattleAttribute.eTYPE GetMoveAtkAttr() => Kit.GetMoveAtkAttr();
    public bool IsSkillUseStatusAble() => !StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSILENCE) && !StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eUNDEAD);
    public bool IsProhibitSkill() => Kit.IsProhibitSkill();

    // ---- what is to be seen on it: see Marks

    public Vector3 DefaultScale => Marks.DefaultScale;
    public IOverheadBar? UI_SimpleCharInfo => Marks.Bar;
    public bool EnableSimpleInfo { get => Marks.EnableSimpleInfo; set => Marks.EnableSimpleInfo = value; }
    public string DefaultIdleAniName { get => Marks.DefaultIdleAniName; set => Marks.DefaultIdleAniName = value; }
    public bool SetAnimation(string aniName, bool loop) => m_Skel.SetAnimation(aniName, loop, false);
    public bool AddAnimation(string aniName, bool loop) => m_Skel.AddAnimation(aniName, loop);
    public void SetGrayScale(bool bGray) => m_Skel.SetGrayScale(bGray, 0.5f, 0.6f);

    /// <summary>A boss's death that is still to be shown is not disturbed.</summary>
    public static void SetActiveSelectMark(bool bActive, BattleObject? target)
    {
        if (!PlayManager.Instance.HasReserveBossDeadInfo())
            CharacterMarkEffect.Instance.SettingMark(bActive, target);
    }

    public void SetActiveMoveMark(eMOVE_MARK eMoveMarkType, BattleTile? tagetTile, bool bActive) => Marks.SetActiveMoveMark(eMoveMarkType, tagetTile, bActive);
    public void SetMoveMarkColor(eMOVE_MARK eMoveMarkType, BattleTile? targetTile) => Marks.SetMoveMarkColor(eMoveMarkType, targetTile);
    public void AttachEffect(ePARTICLE_ATTACHMENT_TYPE attachmentType, ParticleEffect? particle) => Marks.AttachEffect(attachmentType, particle);
    public bool DetachEffect(ePARTICLE_ATTACHMENT_TYPE detachmentType) => Marks.DetachEffect(detachmentType);

    public override void ToggleDirection()
    {
        base.ToggleDirection();
        bool right = Direction == eOBJECT_DIR.eDIR_RIGHT;
        Pose.Angles = new Vector3(0, right ? 180 : 0, 0); // figures are drawn looking to the left
        Marks.TurnShadow(right);
    }
}
