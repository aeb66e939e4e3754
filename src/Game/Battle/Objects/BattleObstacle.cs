using static Utils.eBATTLE_OBJECT_TYPE;
using static Utils.GlobalVariable;

namespace Cairnwake.Game;

/// <summary>
/// A thing on a battle tile: a wall, a jar, a trap, a chest, gold, a statue, a portal. Its kind tells how it looks and what
/// it is good for; how it answers whoever touches it is in <see cref="ObstacleReactions"/>.
/// </summary>
public sealed class BattleObstacle : BattleObject
{
    /// <summary>The treasure chests of the three floor levels, and what is inside those that are none, by how dangerous it is.</summary>
    public static readonly int[] TRESURE_CHEST_IDS = [330009, 330010, 330011], MIMIC_IDS = [400005, 400006, 400007];

    const int StatueRests = 3; // turns

    /// <summary>How a kind looks: its figure, if it isn't named in its row, and whether the row names a skin of that figure.</summary>
    sealed record Kind(string Figure = "", bool Skin = false, bool Shadow = true, bool Appears = false, bool Bears = false);

    static readonly Dictionary<eBATTLE_OBJECT_TYPE, Kind> Kinds = new()
    {
        [eBATTLE_OBJECT_WALL] = new("obj_wall", Skin: true, Shadow: false),
        [eBATTLE_OBJECT_BOX] = new("obj_jar1", Skin: true, Bears: true),
        [eBATTLE_OBJECT_TRAP] = new("obj_trap1", Skin: true, Shadow: false),
        [eBATTLE_OBJECT_WALL_TRAP] = new("obj_trap2", Skin: true),
        [eBATTLE_OBJECT_COLLECT_ITEM] = new("obj_collection", Skin: true, Shadow: false),
        [eBATTLE_OBJECT_INVESTIGATE] = new("obj_search", Skin: true),
        [eBATTLE_OBJECT_TREASURE] = new(),
        [eBATTLE_OBJECT_STATUE] = new("obj_statue1"),
        [eBATTLE_OBJECT_GOLD] = new("obj_collection", Skin: true, Shadow: false),
        [eBATTLE_OBJECT_POTION] = new("obj_collection", Skin: true, Shadow: false),
        [eBATTLE_OBJECT_SUMMONING_PORTAL] = new(Bears: true),
        [eBATTLE_WEEKDUNGEON_GUST] = new(Appears: true),
        [eBATTLE_WEEKDUNGEON_PORTAL] = new(),
        [eBATTLE_WEEKDUNGEON_STATUE] = new("obj_week_statue", Skin: true, Bears: true),
        [eBATTLE_OBJECT_BREAKED_WALL] = new("obj_wall", Skin: true, Shadow: false),
        [eBATTLE_OBJECT_MOVE_TRAP] = new(Appears: true),
        [eBATTLE_OBJECT_TEMPEST_GUST] = new(Appears: true),
        [eBATTLE_OBJECT_TEMPEST_GUST2] = new(Appears: true),
        [eBATTLE_OBJECT_FLAME_SPHERE] = new(Shadow: false, Bears: true),
    };

    /// <summary>The figure of anybody and anything that can stand on a tile.</summary>
    public static string FigureOf(CharInfo row) => Kinds.GetValueOrDefault(row.Type) is { Figure: { Length: > 0 } figure } ? figure : row.ResourceName;

    /// <summary>What a trap bites with: the stats of who laid it, as they were then.</summary>
    public sealed record ObstacleDamageInfo(BattleStatus Status, BattleAttribute.eTYPE Attribute, float Value)
    {
        public void ApplySkillDamage(BattleObject owner, BattleObject target) => new SkillDamageInfo(owner, target, Attribute, Status, Value).Apply();
    }

    ObstacleReactions reactions = null!;
    ParticleEffect? glow;
    bool toggle, locked;
    int toggledIn;

    /// <summary>It stands for some turns only, and for how many more.</summary>
    public bool Turn { get; private set; }
    public int TurnCount { get; set; }

    /// <summary>A monster that looks like a chest.</summary>
    public bool IsMimic { get; private set; }
    int mimicGrade;

    /// <summary>None but for traps that somebody has laid.</summary>
    public ObstacleDamageInfo? Bite { get; private set; }

    protected override void Init()
    {
        base.Init();
        reactions = new(this);
    }

    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args)
    {
        (Playable, Summon) = (bPlayable, bSummon);
        (toggle, locked, IsMimic, mimicGrade, Bite) = (false, false, false, 1, null);
        ProhibitionChangeTile = objType is eBATTLE_WEEKDUNGEON_STATUE or eBATTLE_OBJECT_SUMMONING_PORTAL;
        Object.Parent = HierarchyManager.Instance.GetHierarchy("Obstacles");
        Status.UpdateStatus(true);
        SettingBattleSkill();
        PlayManager.Instance.AddBattleObject(this);
        TurnManager.Instance.AddObstacle(this);
        TurnCount = args?.TurnLimit ?? -1;
        Turn = TurnCount >= 0;
        Dress(args is { HasOwnFigure: true });
        if (TurnManager.Instance.CurrentTurnCount > 0)
            ApplyAuraEffect();
        return true;
    }

    // ---- how it looks

    /// <summary>Whatever is no common thing of its kind wears the figure that its row names, and nothing else.</summary>
    void Dress(bool bCustom)
    {
        Kind look = Kinds.GetValueOrDefault(ObjectType, new());
        ShowFigure(bCustom || look.Figure.Length == 0 ? GetSkinName() : look.Figure);
        if (bCustom)
            return;
        if (look.Skin)
            m_Skel.SetSkin(GetSkinName());
        Marks.SetActiveShadow(look.Shadow);
        DamageValueOne = look.Bears;
        switch (ObjectType)
        {
            case eBATTLE_OBJECT_STATUE:
                StatueToggle = true;
                return;
            case eBATTLE_OBJECT_TREASURE:
                SetAnimation(STR_ANI_IDLE2, true);
                return;
            case eBATTLE_WEEKDUNGEON_STATUE:
                ShowBar(false);
                SetAnimation("empty1", false);
                return;
            case eBATTLE_OBJECT_SUMMONING_PORTAL:
                Group = DEFAULT_MONSTER_GROUP;
                ShowBar(true);
                break;
            case eBATTLE_WEEKDUNGEON_GUST:
                Pose.Scale = DefaultScale;
                Hang("eff_twister");
                break;
        }
        if (look.Appears && SetAnimation(STR_ANI_APPEARANCE1, false))
            AddAnimation(STR_ANI_IDLE1, true);
        else
            SetAnimation(STR_ANI_IDLE1, true);
    }

    void ShowFigure(string name)
    {
        m_Skel.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", name), true, false);
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
    }

    /// <summary>Things have a bar only when their health matters.</summary>
    internal void ShowBar(bool always)
    {
        Marks.Bar ??= PlayManager.Instance.Hud.CreateCharSimpleInfo(this);
        Marks.DefaultSimpleInfo = ObjectType != eBATTLE_OBJECT_BOX; // a jar's goes when a monster's does
        EnableSimpleInfo = always;
    }

    void Hang(string effect) => AttachEffect(ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT,
        ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", effect, false, this, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));

    /// <summary>Makes another thing of it.</summary>
    public bool SettingCustomObject(eBATTLE_OBJECT_TYPE objType, int id)
    {
        (ObjectType, CharacterID, toggle) = (objType, id, false);
        ShowFigure(CharacterInfoManager.Instance.GetResourceName(id));
        return true;
    }

    public override void ApplyAuraEffect()
    {
        base.ApplyAuraEffect();
        if (ObjectType == eBATTLE_OBJECT_SUMMONING_PORTAL)
            Hang("eff_summons_gate");
        else if (glow == null && ObjectType is eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_GOLD or eBATTLE_OBJECT_POTION)
            glow = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_collection_light", true, this, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
    }

    internal void EndGlow()
    {
        ObjectFactory.DeactiveParticleEffect(glow, true);
        glow = null;
    }

    // ---- statues, and spheres of fire

    /// <summary>A statue has a blessing to give; a sphere is broken.</summary>
    public bool StatueToggle
    {
        get => toggle && ObjectType is eBATTLE_OBJECT_STATUE or eBATTLE_OBJECT_FLAME_SPHERE;
        set
        {
            if (ObjectType != eBATTLE_OBJECT_STATUE || value == toggle)
                return;
            (toggle, toggledIn) = (value, TurnManager.Instance.CurrentTurnCount);
            SetAnimation(value ? "on" : "off", false);
            AddAnimation(value ? STR_ANI_IDLE1 : STR_ANI_IDLE2, true);
        }
    }

    internal void BreakSphere() => toggle = true;

    /// <summary>A new turn has begun.</summary>
    public void SettingPhase()
    {
        if (ObjectType == eBATTLE_OBJECT_STATUE && !toggle && TurnManager.Instance.CurrentTurnCount - toggledIn >= StatueRests)
            StatueToggle = true;
    }

    // ---- chests that bite

    public void SettingMimic(bool bMimic, int grade)
    {
        if (ObjectType == eBATTLE_OBJECT_TREASURE)
            (IsMimic, mimicGrade) = (bMimic, grade);
    }

    /// <summary>The monster comes out, and the chest is gone.</summary>
    public void OpenMimic()
    {
        if (!IsMimic)
            return;
        BattleTile? tile = CurrentTile;
        eOBJECT_DIR direction = Direction;
        SetBattleTile(null, true);
        BattleCharacter? monster = tile == null ? null
            : ObjectFactory.ActiveTestMonster(MIMIC_IDS[Math.Clamp(mimicGrade, 1, MIMIC_IDS.Length) - 1], Level, tile.m_Index.x, tile.m_Index.y, DEFAULT_MONSTER_GROUP, false);
        if (monster != null)
        {
            monster.Pose.Scale = monster.DefaultScale;
            monster.SetDirection(direction, false);
            monster.SetAnimation(STR_ANI_OPEN1, false);
        }
        ReturnObject();
    }

    // ---- traps

    /// <summary>What a wall trap or a portal does when its time has come.</summary>
    public BattleSkillBase? GetWallTrapSkill() => m_MyBattleSkills.FirstOrDefault();

    /// <summary>Somebody has set it off.</summary>
    public void DamagedTrap(BattleObject? target)
    {
        if (target != null)
            foreach (BattleSkillBase skill in m_MyBattleSkills.ToArray())
                skill.TrapedObject(target);
    }

    public void SettingObstacleDamageInfo(BattleStatus status, BattleAttribute.eTYPE eAttr, float value) => Bite = new(status, eAttr, value);

    /// <summary>Snaps shut without anybody in it.</summary>
    public void RemoveMoveTrap() => reactions.SnapShut(null);

    // ---- being touched

    public override bool Damaged(DamageInfo? dmgInfo) => dmgInfo is not null && !locked && reactions.Damaged(dmgInfo);

    /// <summary>Nobody acts, and nothing touches it any more, until what it does has been seen.</summary>
    public void LockObject()
    {
        TurnManager.Instance.AddWaitObject(this);
        locked = true;
    }

    public void UnLockObject()
    {
        locked = false;
        TurnManager.Instance.RemoveWaitObject(this);
    }

    public bool IsLocked() => TurnManager.Instance.HasWaitObject(this);

    // ---- leaving

    public override void ReleaseObject()
    {
        UnLockObject();
        Marks.DetachAll();
        EndGlow();
        PlayManager.Instance.RemoveBattleEffect(this);
        TurnManager.Instance.RemoveObstacle(this);
        Kit.Release();
        RemoveReserveTile();
        Object.Active = false;
        BuffMachine.Init();
        Walk.LeaveTile(CurrentTile);
        CurrentTile = LastSelectedTile = null;
        Marks.ReleaseBar();
        Bite = null;
    }

    public override void ReturnObject()
    {
        ReleaseObject();
        PlayManager.Instance.RemoveBattleObject(this);
        ResourceManager.Instance.m_BattleObstaclePool?.push(this);
    }
}
