/*
 * Turns one buff on one stat into numbers and text. BuffValue is the accumulator: callers hold a
 * span of them indexed by eBUFF, and AddTo adds points and percent to the entry of the buff's
 * stat, so several buffs can pile up in the same span. Both factors are stored for a single count
 * and multiplied by OverlapCount when they are summed or worded. For the text, the stat is looked
 * up in Shown and Change words the rise or fall.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>What buffs add to one stat: some points, and a part of it in percent.</summary>
public struct BuffValue
{
    public float PlusFactor, MultiplyFactor;

    public void Add(float plus, float multiply)
    {
        PlusFactor += plus;
        MultiplyFactor += multiply;
    }
}

/// <summary>Changes one stat.</summary>
public class Buff(BuffBase.eTYPE eType, int id, eBUFF eBuff, int turn, float absVal, float mulVal) : BuffBase(eType, id, turn)
{
    /// <summary>The icon of each stat, the text that names it, and whether its points are percents.</summary>
    static readonly Dictionary<eBUFF, (string Icon, string Text, bool Percent)> Shown = new()
    {
        [eBUFF.eMAX_HP] = ("hp", "STAT_NAME_HP", false),
        [eBUFF.eAP] = ("ap", "STAT_NAME_AP", false),
        [eBUFF.eDAMAGE] = ("ad", "STAT_NAME_DAMAGE", false),
        [eBUFF.eARMOR] = ("armor", "STAT_NAME_ARMOR", true),
        [eBUFF.eACCURACY] = ("accuracy", "STAT_NAME_ACCURACY", true),
        [eBUFF.eCRITICAL] = ("critical", "STAT_NAME_CRITICAL", true),
        [eBUFF.ePIERCE] = ("pierce", "STAT_NAME_PIERCE", true),
        [eBUFF.eDODGE] = ("dodge", "STAT_NAME_DODGE", true),
        [eBUFF.eSPEED] = ("speed", "STAT_NAME_SPEED", false),
        [eBUFF.eBLOCK] = ("block", "STAT_NAME_BLOCK", true),
        [eBUFF.eRESIST_ALL] = ("all_res", "STAT_NAME_ALL_RES", false),
        [eBUFF.eRESIST_STAB] = ("stab", "STAT_NAME_STAB", false),
        [eBUFF.eRESIST_HACK] = ("hack", "STAT_NAME_HACK", false),
        [eBUFF.eRESIST_BLOW] = ("blow", "STAT_NAME_BLOW", false),
        [eBUFF.eRESIST_FIRE] = ("fire", "STAT_NAME_FIRE", false),
        [eBUFF.eRESIST_WATER] = ("water", "STAT_NAME_WATER", false),
        [eBUFF.eRESIST_WIND] = ("wind", "STAT_NAME_WIND", false),
        [eBUFF.eCRITICAL_DAMAGE] = ("critical_damage", "STAT_NAME_CRITICAL_DAMAGE", true),
        [eBUFF.eAGGRO] = ("", "SKILL_DESC_AGGRO", false),
        [eBUFF.eSKILL_AP_CONSUMPTION] = ("", "SKILL_DESC_AP_CONSUMPTION", false),
        [eBUFF.eSKILL_RANGE] = ("", "SKILL_DESC_SKILL_RANGE", false),
        [eBUFF.eCRITICAL_REDUCTION] = ("critical_reduction", "STAT_NAME_CRITICAL_REDUCTION", true),
    };

    /// <summary>
    /// With the type eNONE a BuffList turns it away, unless SetType gives it another type first.
    /// </summary>
    public Buff() : this(eTYPE.eNONE, 0, eBUFF.eATTR, 0, 0, 0) { }

    public eBUFF BuffType { get; set; } = eBuff;
    public float PlusFactor { get; set; } = absVal;
    public float MultiplyFactor { get; set; } = mulVal;

    /// <summary>
    /// PlusFactor stays the amount for one count: 5 points that count 3 times give 15 here, while
    /// PlusFactor still reads 5.
    /// </summary>
    public float CalculatePlusValue() => PlusFactor * OverlapCount;
    public float CalculateMultiplyValue() => MultiplyFactor * OverlapCount;

    public override void AddTo(Span<BuffValue> sums, eBUFF? only = null)
    {
        // The stat itself is the index, so the span must reach past BuffType even when only one
        // stat is asked for.
        if (only is null || only == BuffType)
            sums[(int)BuffType].Add(CalculatePlusValue(), CalculateMultiplyValue());
    }

    public override bool HasBuffType(eBUFF eBuff) => BuffType == eBuff;

    /// <summary>
    /// "and" binds tighter than "or": the range without eDELETE_MD is tested first, and
    /// eCRITICAL_REDUCTION is let in separately.
    /// </summary>
    public override bool HasStatusBuffType() =>
        BuffType is >= eBUFF.eMAX_HP and <= eBUFF.eCRITICAL_DAMAGE and not eBUFF.eDELETE_MD or eBUFF.eCRITICAL_REDUCTION;

    // ---- how it shows

    public override void Display(BattleObject owner) => BuffLanding.Say(owner, BuffType, PlusFactor > 0 || MultiplyFactor > 0);

    public override string GetResourceName() => IconOf(BuffType);

    /// <summary>
    /// A stat that Shown doesn't hold yields a default tuple with a null Icon, which becomes an
    /// empty name here.
    /// </summary>
    public static string IconOf(eBUFF stat) => Shown.GetValueOrDefault(stat).Icon ?? "";

    public override string GetBuffTitle() => Type switch
    {
        eTYPE.eARENA_WEAK_CHARACTER => TextManager.Instance.GetClientText("CODE_1314"),
        eTYPE.eSTATUE => TextManager.Instance.GetClientText("CODE_570"),
        _ => "",
    };

    public override string GetBuffText() => Shown.TryGetValue(BuffType, out var shown)
        ? TextManager.Instance.GetClientText(shown.Text) + Change(CalculateMultiplyValue(), CalculatePlusValue(), shown.Percent)
        : "";

    /// <summary>By how much a stat rises or falls. The part in percent goes before the points.</summary>
    public static string Change(float mulVal, float plusVal, bool bFixedPercent)
    {
        // Only one of the two is worded, and a part in percent hides the points: -12.5 and 3 give
        // "12.5%" with the text for down. The sign shows only in that word, and zero counts as up.
        float value = mulVal != 0 ? mulVal : plusVal;
        string number = MathF.Round(Math.Abs(value), 2).ToString(CultureInfo.InvariantCulture);
        return $" {number}{(mulVal != 0 || bFixedPercent ? "%" : "")} {TextManager.Instance.GetClientText(value < 0 ? "SKILL_DESC_DOWN" : "SKILL_DESC_UP")}";
    }
}
