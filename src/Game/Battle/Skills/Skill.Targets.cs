/*
 * Decides what a skill may be aimed at and which tiles it reaches, reading the skill's target
 * kinds, its group and the state of the map without changing them. The two checks go through the
 * kinds in m_TargetList and are content with one that fits: one check starts from a touched tile,
 * the other from an area alone. SkillLevelInfo turns the same kinds into centre tiles and lays its
 * first area around each. SkillAims takes that result as the area of skills whose usage is
 * eIMMEDIATELY_ALL_TARGET.
 */
namespace Cairnwake.Game;

/// <summary>Whom a skill is for among those who stand on the map.</summary>
public sealed partial class Skill
{
    /// <summary>Whether a touch on the tile aims the skill at something that it is for.</summary>
    public bool CheckTargetConditions(BattleObject caster, BattleTile touchedTile, List<BattleTile> tileList, bool checkBox)
    {
        // Null on a tile where nobody stands, which is what eTILE asks for; the kinds without
        // _IN_AREA, apart from eALL, are judged by this object alone.
        BattleObject? there = touchedTile.m_BattleObject;
        // An empty target list gives false. With eTILE and eENEMY in the list, an empty tile or a
        // foe passes, but a friend does not. ePLAYER leaves the caster out, while ePLAYER_IN_AREA
        // has no such exception.
        return m_TargetList.Any(target => target switch
        {
            eTARGET.eTILE => there == null,
            eTARGET.eOWNER => there == caster,
            eTARGET.ePLAYER => there != null && there != caster && caster.IsTeam(there),
            eTARGET.eENEMY => IsFoe(there),
            eTARGET.eALL or eTARGET.eALL_IN_AREA => true,
            eTARGET.eOWNER_IN_AREA => tileList.Contains(caster.CurrentTile!),
            eTARGET.ePLAYER_IN_AREA => tileList.Any(tile => tile.m_BattleObject != null && caster.IsTeam(tile.m_BattleObject)),
            eTARGET.eENEMY_IN_AREA => tileList.Any(tile => IsFoe(tile.m_BattleObject)),
            _ => false,
        });

        // Only attacks are worth a wall, and nobody who is falling is worth one.
        bool IsFoe(BattleObject? obj) =>
            obj != null && obj.IsAlive() && caster.IsAttackable(obj, checkBox) && (IsAttackSkill() || obj.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER);
    }

    /// <summary>Whether the area holds something that the skill is for.</summary>
    public bool CheckAreaConditions(BattleObject caster, List<BattleTile> tileList, bool bIncludeObstacle, bool bIncludeTreasureGoblin) => m_TargetList.Any(target => target switch
    {
        eTARGET.eTILE => tileList.Any(tile => tile.IsEmptyTile()),
        eTARGET.eOWNER or eTARGET.eOWNER_IN_AREA => tileList.Any(tile => tile.m_BattleObject == caster),
        eTARGET.ePLAYER or eTARGET.ePLAYER_IN_AREA => tileList.Any(tile => tile.m_BattleObject != null && tile.m_BattleObject != caster && caster.IsTeam(tile.m_BattleObject)),
        eTARGET.eENEMY or eTARGET.eENEMY_IN_AREA => TurnManager.Instance.GetEnemyList(tileList, caster, bIncludeObstacle, bIncludeTreasureGoblin).Count > 0,
        eTARGET.eALL or eTARGET.eALL_IN_AREA => true,
        _ => false,
    });

    /// <summary>The effect and the sound of the moment in which the skill is cast.</summary>
    public Pair<string, string> GetCastingEffectNamePair(BattleObject? Owner, BattleAttribute.eTYPE eAttr)
    {
        (string effect, string sound) = (m_SkillGroup, eAttr) switch
        {
            (eSKILL_GROUP.eSTATUS or eSKILL_GROUP.eDEBUFF, _) => ("eff_casting_debuff", "se_casting_heal"),
            (eSKILL_GROUP.eDEFENSE or eSKILL_GROUP.eBUFF, _) => ("eff_casting_buff", "se_casting_heal"),
            (eSKILL_GROUP.eRECOVERY, _) => ("eff_casting_heal", "se_casting_heal"),
            (eSKILL_GROUP.eNONE or eSKILL_GROUP.eETC, _) => ("", ""),
            (_, BattleAttribute.eTYPE.eFIRE) => ("eff_casting_fire", "se_casting_magic"),
            (_, BattleAttribute.eTYPE.eWATER) => ("eff_casting_ice", "se_casting_magic"),
            (_, BattleAttribute.eTYPE.eWIND) => ("eff_casting_wind", "se_casting_magic"),
            (_, BattleAttribute.eTYPE.eALL_ROUND) => ("eff_casting_vision", "se_casting_vision"),
            _ => ("eff_casting_hit", "se_casting_hit"),
        };
        // An empty name has to stay empty, or it would become "_monster". A monster's fire attack
        // gives "eff_casting_fire_monster" with the sound unchanged, but its fire buff gives
        // "eff_casting_buff_monster", because the group is matched before the attribute.
        if (effect.Length > 0 && Owner != null && Owner.IsMonster())
            effect += "_monster";
        return new(effect, sound);
    }
}

public sealed partial class SkillLevelInfo
{
    /// <summary>The tiles that the skill can reach, each once.</summary>
    public List<BattleTile> GetTargetAreaList(BattleObject caster)
    {
        // Only the first area name counts here; without skill info or a name nothing is reached.
        if (m_SkillInfo is null || m_SkillAreaNameList is not [string area, ..])
            return [];
        // Areas around neighbouring centres overlap: two of five tiles that share three give ten
        // tiles, and seven after Distinct.
        return [.. m_SkillInfo.TargetList
            .SelectMany(Centres)
            .SelectMany(centre => AreaManager.Instance.GetBattleArea(area, centre, caster.Status.AddSkillArea))
            .Distinct()];

        // Friends come without the caster, who is a centre only through the owner kinds. For eALL
        // the centres are the empty tiles, not those who stand on the map.
        IEnumerable<BattleTile> Centres(Skill.eTARGET target) => target switch
        {
            Skill.eTARGET.eOWNER or Skill.eTARGET.eOWNER_IN_AREA => [caster.CurrentTile!],
            Skill.eTARGET.ePLAYER or Skill.eTARGET.ePLAYER_IN_AREA => TurnManager.Instance.GetOursideList(caster, false).Select(ally => ally.CurrentTile!),
            Skill.eTARGET.eENEMY or Skill.eTARGET.eENEMY_IN_AREA => TurnManager.Instance.GetEnemyList(caster, false, true).Select(enemy => enemy.CurrentTile!),
            Skill.eTARGET.eTILE or Skill.eTARGET.eALL or Skill.eTARGET.eALL_IN_AREA => EmptyTiles(BattleMapManager.Instance.BattleMap),
            _ => [],
        };

        // Without a map there are no centres, so these kinds add no tiles.
        static List<BattleTile> EmptyTiles(BattleMap? map) => map == null ? [] : map.GetEmptyTileList(false, false);
    }
}
