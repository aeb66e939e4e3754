namespace Cairnwake.Game;

/// <summary>Whatever stands on a battle tile.</summary>
public abstract partial class BattleObject : Component
{
    public eBATTLE_OBJECT_TYPE ObjectType { get; protected set; }

    public BattleTile? CurrentTile { get; set; }

    public BattleStatus Status { get; set; } = new();

    public int CharacterID { get; set; }

    public virtual bool IsMonster() => false;

    /// <summary>A monster that is stronger than its kind.</summary>
    public virtual bool IsChampion() => false;

    /// <summary>By how much a champion's stat is multiplied; points of action are added.</summary>
    public virtual float GetChampionStatusFactor(eSTATUS eStat) => 1;

    public virtual bool IsTeam(BattleObject? obj) => false;

    public virtual bool IsAttackable(BattleObject? obj, bool bIncludeObstacle) => false;

    public virtual void SetDirection(eOBJECT_DIR dir, bool bForced) { }

    /// <summary>None when there is no class for it.</summary>
    public BattleSkillBase? AddBattleSkill(Skill skillInfo, int level, int SkillOrder, bool bMySkill) => null;
}
