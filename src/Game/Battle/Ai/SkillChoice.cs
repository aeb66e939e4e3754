using static Cairnwake.Game.Skill.eACTIVE_AI_CONDITION;
using static Cairnwake.Game.Skill.eACTIVE_AI_TARGET;

namespace Cairnwake.Game;

/// <summary>
/// A skill's side of automatic play: whether it is worth a thought, where it is aimed best, and where its owner has to go for
/// that. Its row says for whom it is and what counts; a larger score is always the better one.
/// </summary>
public static class SkillChoice
{
    /// <summary>What no aim has: any real score is better.</summary>
    const long Nothing = long.MinValue;

    /// <summary>The score of an aim at nobody but the owner himself.</summary>
    const int OnlyMyself = -100000;

    const int HealthyFrom = 90;

    /// <summary>What is counted of those whom an aim reaches, beside how many they are. Those that are not here never choose a place.</summary>
    static readonly Dictionary<Skill.eACTIVE_AI_CONDITION, Func<BattleSkillBase, List<BattleObject>, long?>> Scores = new()
    {
        [eHIGHER_AGGRO] = (skill, reached) => reached.Sum(target => BattleMath.Round(skill.Owner.Status.CalDamage(target, skill.GetAttackAttr(), skill.Owner.Status.Damage, false))),
        [eHIGHER_HP] = (_, reached) => 100L * reached.Order(new Sort.CurrentHP(false)).First().Status.CurrentHP,
        [eLOWER_HP] = (_, reached) => -100L * reached.Order(new Sort.CurrentHP(true)).First().Status.CurrentHP,
        [eHIGHER_DAMAGE] = (_, reached) => 100 * reached.Max(target => BattleMath.Round(target.Status.Damage)),
        [eHIGHER_ARMOR] = (_, reached) => 100 * reached.Max(target => BattleMath.Round(target.Status.Armor)),
        [Skill.eACTIVE_AI_CONDITION.eSTATUS_EFFECT] = (skill, reached) => reached.Count(target => Suffers(skill, target)) is > 0 and var suffering ? 100 * suffering : null,
        [eMANY_BUFF] = (_, reached) => 100 * reached.Min(target => target.BuffMachine.Buffs.Count),
        [eMANY_DEBUFF] = (_, reached) => 100 * reached.Min(target => target.BuffMachine.Debuffs.Count),
        [eNEAREST] = (skill, reached) => Nearest(skill, reached.Select(target => target.CurrentTile)),
        [eFARTHEST] = (skill, reached) => 100 * reached.Max(target => BattleTile.CalDist(skill.Owner.CurrentTile, target.CurrentTile)),
    };

    extension(BattleSkillBase skill)
    {
        // ---- where to aim

        /// <summary>The best aim from a tile. With a target that has to be hit, only aims at it count.</summary>
        public bool SettingTarget_AI(
            BattleTile? stdTile, out BattleTile? selectedTile, out int selectedAreaIndex, out long score, bool useDistScore, bool distAsc, BattleObject? essentialTarget)
        {
            (selectedTile, selectedAreaIndex, score) = (null, 0, Nothing);
            if (stdTile == null || skill.Info.Type != Skill.eTYPE.eACTIVE || !skill.CheckAICondition())
                return false;
            if (IsImmediate(skill))
            {
                List<BattleTile> area = skill.GetSkillArea(stdTile, 0);
                List<BattleObject> reached = Reached(skill, area, withGoblin: MayTakeGoblin(skill));
                if (!IsWorthIt(skill, area, reached) || essentialTarget != null && skill.Info.Usage == Skill.eUSAGE.eIMMEDIATELY && !reached.Contains(essentialTarget))
                    return false;
                selectedTile = stdTile;
                if (skill.LevelInfo.TouchAreaNameList.Count > 0)
                    score = Score(skill, stdTile, reached, [], useDistScore, distAsc) ?? Nothing;
                return true;
            }
            foreach ((int place, List<BattleTile> touched) in GetTouchableTileDic(skill, stdTile))
                foreach (BattleTile tile in touched)
                {
                    List<BattleTile> area = skill.GetSkillArea(tile, place);
                    if (skill is BattleSkill.ChargeSkillBase rush && skill.Info.AITarget == eENEMY)
                        area = [.. rush.GetMovableSkillAreaDic(area).Keys];
                    List<BattleObject> reached = Reached(skill, area, withGoblin: MayTakeGoblin(skill));
                    if (skill.Info.SkillGroup is Skill.eSKILL_GROUP.eBUFF or Skill.eSKILL_GROUP.eDEBUFF && skill.Info.AITarget != eEMPTY)
                    {
                        reached.RemoveAll(target => !target.IsAddableBuff() || skill.Info.SkillGroup == Skill.eSKILL_GROUP.eDEBUFF && !target.IsAddableStatusEffect());
                        if (reached.Count == 0)
                            continue;
                    }
                    if (essentialTarget != null && !reached.Contains(essentialTarget))
                        continue;
                    List<BattleTile> empty = skill.Info.AITarget == eEMPTY ? SkillAims.GetEmptyTileList(area, false) : [];
                    if (Score(skill, stdTile, reached, empty, useDistScore, distAsc) is { } found && found > score)
                        (selectedTile, selectedAreaIndex, score) = (tile, place, found);
                }
            return selectedTile != null;
        }

        /// <summary>Whether a script's own aim is possible.</summary>
        public bool SelectTarget_AI(BattleTile? stdTile, BattleTile selectedTile, int selectedAreaIndex)
        {
            if (skill.Info.Type != Skill.eTYPE.eACTIVE || !skill.CheckAICondition())
                return false;
            if (IsImmediate(skill))
            {
                List<BattleTile> around = skill.GetSkillArea(stdTile, 0);
                return IsWorthIt(skill, around, Reached(skill, around, withGoblin: false));
            }
            if (!skill.GetTouchAreaDic(stdTile).Values.Any(touched => touched.Contains(selectedTile)))
                return false;
            List<BattleTile> area = skill.GetSkillArea(selectedTile, selectedAreaIndex);
            return skill.Info.CheckTargetConditions(skill.Owner, selectedTile, area, true) && skill.CheckTarget(selectedTile) && skill.CheckArea(area);
        }

        /// <summary>Whether it would find somebody from a tile.</summary>
        public bool HasTargetFrom(BattleTile tile) => skill.SettingTarget_AI(tile, out _, out _, out _, false, false, null);

        // ---- where to go

        /// <summary>Walks to where the skill is aimed best, keeping what it costs.</summary>
        public bool SettingMovePathForActiveSkill(bool useDistScore, bool distAsc)
        {
            BattleObject owner = skill.Owner;
            if (!owner.IsMovable() || BattleMapManager.Instance.BattleMap.Alive() is not { } map)
                return false;
            List<BattleTile>? best = null;
            long bestScore = Nothing;
            foreach ((BattleTile tile, List<BattleTile> way) in map.GetMovableTileDic(owner, owner.CurrentTile, Range(skill), false, false, true))
                if (skill.SettingTarget_AI(tile, out _, out _, out long score, useDistScore, distAsc, null) && score > bestScore)
                    (best, bestScore) = (way, score);
            if (best is null)
                return false;
            foreach (BattleTile step in best)
                owner.AddPath(step);
            return true;
        }

        /// <summary>Plans the walk of a charge, at the fixed target or at those who come first by the row.</summary>
        public bool SettingMove_AI(BattleObject? fixedTarget)
        {
            if (skill.Info.Type != Skill.eTYPE.eSTRENGTH || !skill.CheckAICondition() || !skill.Owner.IsMovable() || BattleMapManager.Instance.BattleMap.Alive() is not { } map)
                return false;
            int range = Range(skill);
            IEnumerable<BattleObject> candidates = fixedTarget != null ? [fixedTarget] : Preferred(skill, map.GetBattleTileListByDist(skill.Owner.CurrentTile, range - 1));
            return candidates.Any(target => skill.Owner.MoveToTarget(target, range, false));
        }

        /// <summary>Whether automatic play may think of it at all.</summary>
        public bool CheckAICondition() => (skill.Info.Type, skill.Info.AITarget) switch
        {
            (Skill.eTYPE.eNONE or Skill.eTYPE.ePASSIVE, _) or (_, Skill.eACTIVE_AI_TARGET.eNONE) => false,
            (_, eEMPTY) => true,
            (Skill.eTYPE.eSTRENGTH, eOWNER) => false,
            (Skill.eTYPE.eACTIVE, eOWNER or eOURSIDE_INCLUDE_OWNER) => true,
            (_, var target) => skill.Info.AICondition switch
            {
                Skill.eACTIVE_AI_CONDITION.eNONE => skill.Info.Usage == Skill.eUSAGE.eIMMEDIATELY_ALL_TARGET,
                eHIGHER_AGGRO or eLOWER_AGGRO => target == eENEMY,
                eNEAREST or eFARTHEST or eHP_LESS_THAN_90 => true,
                <= eHAS_MAGICAL_SE => target is eENEMY or eOURSIDE,
                _ => false,
            },
        };
    }

    static bool IsImmediate(BattleSkillBase skill) => skill.Info.Usage is Skill.eUSAGE.eIMMEDIATELY or Skill.eUSAGE.eIMMEDIATELY_ALL_TARGET;

    /// <summary>What its owner may walk with; a boss pays nothing for skills.</summary>
    static int Range(BattleSkillBase skill) => PlayManager.Instance.RemainAP - (skill.Owner.IsBoss() ? 0 : skill.GetNeedAP());

    /// <summary>Those of the row's kind in an area.</summary>
    static List<BattleObject> Reached(BattleSkillBase skill, List<BattleTile> area, bool withGoblin) => skill.Info.AITarget switch
    {
        eOWNER => [skill.Owner],
        eOURSIDE => skill.GetOursideList(area, IsImmediate(skill)),
        eOURSIDE_INCLUDE_OWNER => skill.GetOursideList(area, true),
        eENEMY => skill.GetEnemyList(area, false, withGoblin),
        _ => [],
    };

    /// <summary>Only what a player's hero has summoned goes for the treasure goblin.</summary>
    static bool MayTakeGoblin(BattleSkillBase skill) => skill.Owner.Summon && skill.Owner.Summoner != null && skill.Owner.Summoner.IsPlayerside(true, true);

    /// <summary>Whether an immediate skill finds whom it is for, and somebody in need if it is for those.</summary>
    static bool IsWorthIt(BattleSkillBase skill, List<BattleTile> area, List<BattleObject> reached) =>
        (skill.Info.AICondition != eHP_LESS_THAN_90 || Hurt(reached) is not null)
        && (!skill.Info.IsStatusEffectAICondition() || reached.Exists(target => Suffers(skill, target)))
        && skill.Info.CheckAreaConditions(skill.Owner, area, false, false);

    /// <summary>Each tile that can be touched, under the first area that has it.</summary>
    static IEnumerable<(int Place, List<BattleTile> Tiles)> GetTouchableTileDic(BattleSkillBase skill, BattleTile stdTile)
    {
        HashSet<BattleTile> seen = [];
        foreach ((int place, List<BattleTile> touched) in skill.GetTouchAreaDic(stdTile))
            yield return (place, touched.FindAll(tile =>
                seen.Add(tile) && skill.GetSkillArea(tile, place) is var area
                && skill.Info.CheckTargetConditions(skill.Owner, tile, area, false) && skill.CheckTarget(tile) && skill.CheckArea(area)));
    }

    /// <summary>How good an aim is; none when it is no better than nothing.</summary>
    static long? Score(BattleSkillBase skill, BattleTile from, List<BattleObject> reached, List<BattleTile> empty, bool useDistScore, bool distAsc)
    {
        if (reached.Count == 0)
            return empty.Count == 0 ? null : empty.Count + skill.Info.AICondition switch
            {
                eNEAREST => Nearest(skill, empty),
                eFARTHEST => 100 * empty.Max(tile => BattleTile.CalDist(skill.Owner.CurrentTile, tile)),
                eHIGHER_AGGRO when skill.Owner.IsMovable() => empty.Max(tile => Harm(skill.Owner, tile)) is var there && there > Harm(skill.Owner, skill.Owner.CurrentTile) ? there : null,
                _ => null,
            };
        List<BattleObject> takers = skill.Info.AITarget switch
        {
            eENEMY => skill.GetEnemyList(reached, null),
            eOURSIDE or eOURSIDE_INCLUDE_OWNER => skill.GetOursideList(reached),
            _ => [],
        };
        if (skill.Info.AITarget == eENEMY && skill.Owner.GetAI<AIBase>()?.TargetOne is var only && only != null && !takers.Contains(only))
            return null;
        if (skill.Info.AICondition == eHP_LESS_THAN_90)
            return Hurt(reached);
        int count = takers.Sum(taker => 1 + (useDistScore ? Weight(BattleTile.CalDist(from, taker.CurrentTile)) : 0));
        return count + Scores.GetValueOrDefault(skill.Info.AICondition)?.Invoke(skill, reached);

        // Whoever fights close wants many nearby, the others want them far away.
        int Weight(int dist) => distAsc ? BattleMapManager.Instance.BattleTileCount.x + BattleMapManager.Instance.BattleTileCount.y - 2 - dist : dist;
    }

    /// <summary>What a blow would do to all who stand beside a tile, for whoever can go there and still strike them.</summary>
    static int Harm(BattleObject owner, BattleTile? tile) => TurnManager.Instance.GetEnemyList(owner, false, false)
        .Where(foe => BattleTile.CalDist(foe.CurrentTile, tile) == 1)
        .Sum(foe => BattleMath.Round(owner.Status.CalDamage(foe, owner.GetMoveAtkAttr(), owner.Status.Damage, false)));

    /// <summary>The owner's own tile counts only when there is no other.</summary>
    static int Nearest(BattleSkillBase skill, IEnumerable<BattleTile?> tiles)
    {
        BattleTile? own = skill.Owner.CurrentTile;
        return tiles.Where(tile => tile != own).Select(tile => BattleTile.CalDist(own, tile)).DefaultIfEmpty(-1).Min() is >= 0 and var dist ? -100 * dist : OnlyMyself;
    }

    /// <summary>The one who has lost most counts a hundred times, all others once; nothing when everybody is well.</summary>
    static int? Hurt(List<BattleObject> reached)
    {
        int[] lost = [.. reached.Select(target => 100 - BattleStatus.CalCurrentHPRatio(target)).Where(lost => lost >= 100 - HealthyFrom)];
        return lost.Length == 0 ? null : 99 * lost.Max() + lost.Sum();
    }

    /// <summary>Whether somebody has the status effect that the row is about.</summary>
    static bool Suffers(BattleSkillBase skill, BattleObject target) => skill.Info.AICondition switch
    {
        Skill.eACTIVE_AI_CONDITION.eSTATUS_EFFECT => target.StatusEffectMachine.HasStatusEffect(),
        eHAS_PHYSICAL_SE => target.StatusEffectMachine.IsPhysical(),
        eHAS_MAGICAL_SE => target.StatusEffectMachine.IsMagical(),
        _ => target.StatusEffectMachine.HasStatusEffect(skill.Info.GetSETypeByAICondition()),
    };

    /// <summary>Those whom a charge may go for, the best first.</summary>
    static IEnumerable<BattleObject> Preferred(BattleSkillBase skill, List<BattleTile> area)
    {
        List<BattleObject> found = skill.Info.AITarget switch
        {
            eENEMY => skill.GetEnemyList(area, false, false),
            eOURSIDE or eOURSIDE_INCLUDE_OWNER => skill.GetOursideList(area, true),
            _ => [],
        };
        return skill.Info.AICondition switch
        {
            eHIGHER_AGGRO or eLOWER_AGGRO => skill.Info.AITarget == eENEMY ? found.Take(1) : [],
            eHIGHER_HP => found.Order(new Sort.CurrentHP(false)),
            eLOWER_HP => found.Order(new Sort.CurrentHP(true)),
            eHIGHER_DAMAGE => found.Order(new Sort.Status(eSTATUS.eDAMAGE, false)),
            eHIGHER_ARMOR => found.Order(new Sort.Status(eSTATUS.eARMOR, false)),
            eMANY_BUFF => found.Order(new Sort.Buff(false)),
            eMANY_DEBUFF => found.Order(new Sort.Buff(true)),
            eNEAREST => found.Order(new Sort.BattleObjectDist(skill.Owner, true, false)),
            eFARTHEST => found.Order(new Sort.BattleObjectDist(skill.Owner, false, false)),
            eHP_LESS_THAN_90 => found.Where(target => BattleStatus.CalCurrentHPRatio(target) <= HealthyFrom),
            _ when skill.Info.IsStatusEffectAICondition() => found.Where(target => !target.StatusEffectMachine.HasStatusEffect() || Suffers(skill, target)),
            _ => found,
        };
    }
}
