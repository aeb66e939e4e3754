namespace Cairnwake.Game;

/// <summary>Whatever stands on a battle tile.</summary>
public abstract partial class BattleObject : Component
{
    public const int PLAYER_GROUP = 1, DEFAULT_MONSTER_GROUP = 2;

    static readonly PerWorld<int> lastNumber = new();

    /// <summary>Counts the objects of a battle as they come out of their pools.</summary>
    public static int LastObjectNumber { get => lastNumber.Value; set => lastNumber.Value = value; }

    public int ObjectCreateNum { get; set; }

    /// <summary>Its figure.</summary>
    public SkeletonObject m_Skel { get; private set; } = null!;

    public eOBJECT_DIR Direction { get; protected set; }

    public int Group { get; private set; }
    public int Level { get; set; }
    public int Job { get; set; }

    // What random battles and their treasure goblin need.
    public eRANDOM_OBJECT_TYPE RandomObjType { get; set; }
    public int AddObjVal { get; set; }
    public bool DamageValueOne { get; set; }
    public bool ExcludeAITarget { get; set; }
    public bool ProhibitionRestore { get; set; }

    public eBATTLE_OBJECT_TYPE ObjectType { get; protected set; }

    public BattleTile? CurrentTile { get; set; }

    public BattleStatus Status { get; set; } = new();

    public int CharacterID { get; set; }

    protected override void Created() => m_Skel = Object.GetOrAdd<SkeletonObject>();

    /// <summary>Makes it somebody of this battle, on a tile or none.</summary>
    public bool SettingObject(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, System.Collections.Hashtable? hash)
    {
        (ObjectType, CharacterID, Status, CurrentTile, Group) = (objType, id, status, tile, group);
        if (tile != null)
            tile.m_BattleObject = this;
        return true;
    }

    public bool IsAlive() => Object.Active;

    public virtual string GetSkinName() => "";

    public virtual string GetFaceBGName() => "";

    public virtual bool IsMonster() => false;

    /// <summary>A monster that is stronger than its kind.</summary>
    public virtual bool IsChampion() => false;

    /// <summary>By how much a champion's stat is multiplied; points of action are added.</summary>
    public virtual float GetChampionStatusFactor(eSTATUS eStat) => 1;

    public virtual bool IsTeam(BattleObject? obj) => false;

    public virtual bool IsAttackable(BattleObject? obj, bool bIncludeObstacle) => false;

    public virtual void SetDirection(eOBJECT_DIR dir, bool bForced) => Direction = dir;

    /// <summary>None when there is no class for it.</summary>
    public BattleSkillBase? AddBattleSkill(Skill skillInfo, int level, int SkillOrder, bool bMySkill) => null;
}
