/*
 * Supplies the ordered behaviours that AIBase works through in one turn. AIBase.SettingTurn takes
 * a fresh list from CreateList and may add to it, and NextBehavior then consumes it from the
 * front. A type without an entry gets an empty list, so its owner rests unless SettingTurn adds
 * something.
 */
using static Cairnwake.Game.AIBase.eAI_BEHAVIOR;
using static Cairnwake.Game.AIBase.eAI_TYPE;

namespace Cairnwake.Game;

/// <summary>What each type of AI tries in a turn, the first that works each time.</summary>
static class AITable
{
    /// <summary>
    /// A walk is dropped once tried, but a skill entry stays until no skill works; the last one
    /// retries leftover skills from the new place.
    /// </summary>
    static readonly AIBase.eAI_BEHAVIOR[] Rushes = [eUSE_SKILL, eMOVE_ATTACK_AGGRO, eMOVE_TO_NEAR_AGGRO, eUSE_SKILL];

    /// <summary>
    /// Each repeat allows one more walk, so four at most, each needing over 1 AP.
    /// </summary>
    static readonly AIBase.eAI_BEHAVIOR[] FightsClose =
        [eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_1, eMOVE_ATTACK_AGGRO_ONLY, eMOVE_ATTACK_AGGRO_ONLY, eUSE_SKILL, eMOVE_ATTACK_AGGRO_ONLY, eMOVE_ATTACK_AGGRO_ONLY];

    /// <summary>
    /// Differs only in its first entry, which reverses the distance order passed to the skill's
    /// path search.
    /// </summary>
    static readonly AIBase.eAI_BEHAVIOR[] FightsFromAfar =
        [eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_2, eMOVE_ATTACK_AGGRO_ONLY, eMOVE_ATTACK_AGGRO_ONLY, eUSE_SKILL, eMOVE_ATTACK_AGGRO_ONLY, eMOVE_ATTACK_AGGRO_ONLY];

    /// <summary>
    /// Must stay below the arrays: static initializers run in textual order, and spreading a null
    /// Rushes would throw.
    /// </summary>
    static readonly Dictionary<AIBase.eAI_TYPE, AIBase.eAI_BEHAVIOR[]> Lists = new()
    {
        [eDEFAULT] = Rushes,
        [eRUSH_DONT_SEARCH] = Rushes,
        [eRUSH] = Rushes,
        [eRANGE] = [eMOVE_TO_SKILL_TARGET, .. Rushes],
        [eDONT_MOVE] = [eUSE_SKILL],
        [eTARGET_ONE] = [eUSE_SKILL, eMOVE_ATTACK_TARGET_ONE, eMOVE_TO_TARGET_ONE, eUSE_SKILL],
        [eRANGE_SIGHT_1] = [eUSE_SKILL, eRUNAWAY_IF_SIGHT, eUSE_SKILL],
        [eRANGE_SIGHT_2] = [eUSE_SKILL, eMOVE_ATTACK_IF_SIGHT, eUSE_SKILL],
        [eNPC] = [eMOVE_TO_NEAR_OURSIDE],
        [eADV_PVP_FIGHTER] = FightsClose,
        [eADV_PVP_GUARDIAN] = FightsClose,
        [eADV_PVE_DEFAULT] = FightsClose,
        [eADV_PVP_RANGER] = FightsFromAfar,
        [eADV_PVP_MAGICIAN] = FightsFromAfar,
        [eADV_PVP_SUPPORTER] = FightsFromAfar,
    };

    /// <summary>A copy, which a turn uses up.</summary>
    public static List<AIBase.eAI_BEHAVIOR> CreateList(int aiType) => [.. Lists.GetValueOrDefault((AIBase.eAI_TYPE)aiType) ?? []];

    /// <summary>These are never asleep.</summary>
    public static bool IsAssaultAI(int aiType) => (AIBase.eAI_TYPE)aiType is eRUSH_DONT_SEARCH or eRANGE_SIGHT_1 or eRANGE_SIGHT_2;
}
