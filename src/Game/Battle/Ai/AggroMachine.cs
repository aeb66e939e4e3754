namespace Cairnwake.Game;

/// <summary>
/// Whom its owner would hate most. Nobody: monsters choose their targets by the damage that they would do and by
/// distance.
/// </summary>
public sealed class AggroMachine(BattleObject owner)
{
    public BattleObject Owner => owner;

    public (BattleObject? Target, Aggravation? Record) GetTopAggravation() => (null, null);
}

/// <summary>How much somebody hates an opponent.</summary>
public sealed class Aggravation(BattleObject? owner, BattleObject? target)
{
    public const int ATT_COUNT_VAL = 2, HEAL_COUNT_VAL = 2, BUFF_COUNT_VAL = 2, HP_25PER_VAL = 1;

    int m_Value = target == null ? 0 : target.Alive() is BattleNPC ? 20 : (eCHAR_JOB)target.Job switch
    {
        eCHAR_JOB.eGUARDIAN => 15,
        eCHAR_JOB.eFIGHTER or eCHAR_JOB.eRANGER or eCHAR_JOB.eMAGICIAN or eCHAR_JOB.eSUPPORTER => 10,
        _ => 0,
    };

    public BattleObject? Owner => owner;
    public BattleObject? Target => target;

    public void AddValue(int val) => m_Value += val;

    /// <summary>With what provokes him.</summary>
    public int CalValue() => m_Value + (owner == null || target == null ? 0 : (int)MathF.Floor(owner.BuffMachine.CalAggroValue(target)));
}
