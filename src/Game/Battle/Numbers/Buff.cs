namespace Cairnwake.Game;

/// <summary>What buffs add to one stat: some points, and a part of it in percent.</summary>
public struct BuffValue
{
    public float PlusFactor, MultiplyFactor;

    public static BuffValue operator +(BuffValue a, BuffValue b) =>
        new() { PlusFactor = a.PlusFactor + b.PlusFactor, MultiplyFactor = a.MultiplyFactor + b.MultiplyFactor };
}

/// <summary>Changes one stat.</summary>
public class Buff(BuffBase.eTYPE eType, int id, eBUFF eBuff, int turn, float absVal, float mulVal) : BuffBase(eType, id, turn)
{
    public Buff() : this(eTYPE.eNONE, 0, eBUFF.eATTR, 0, 0, 0) { }

    public eBUFF BuffType { get; set; } = eBuff;
    public float PlusFactor { get; set; } = absVal;
    public float MultiplyFactor { get; set; } = mulVal;

    public float CalculatePlusValue() => PlusFactor * OverlapCount;
    public float CalculateMultiplyValue() => MultiplyFactor * OverlapCount;

    public override bool HasBuffType(eBUFF eBuff) => BuffType == eBuff;

    public override bool HasStatusBuffType() =>
        BuffType is >= eBUFF.eMAX_HP and <= eBUFF.eCRITICAL_DAMAGE and not eBUFF.eDELETE_MD or eBUFF.eCRITICAL_REDUCTION;

    public override string GetResourceName() => "";
    public override string GetBuffTitle() => "";
    public override string GetBuffText() => "";
}
