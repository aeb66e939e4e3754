namespace Cairnwake.Game;

/// <summary>Several changes that come and go together.</summary>
public class Buffs(BuffBase.eTYPE eType, int id, int turn) : BuffBase(eType, id, turn)
{
    public List<Buff> BuffList { get; } = [];

    public void AddBuff(Buff buff)
    {
        buff.InitOverlapCount(OverlapCount, MaxOverlap);
        BuffList.Add(buff);
    }

    public void AddBuff(IEnumerable<Buff> buffList)
    {
        foreach (Buff buff in buffList)
            AddBuff(buff);
    }

    /// <summary>Adds to what it does to that stat already.</summary>
    public void AddBuff(eBUFF eBuff, float absVal, float mulVal)
    {
        if (GetBuff(eBuff) is { } buff)
            (buff.PlusFactor, buff.MultiplyFactor) = (buff.PlusFactor + absVal, buff.MultiplyFactor + mulVal);
        else
            AddBuff(new Buff(Type, ID, eBuff, Turn, absVal, mulVal));
    }

    public Buff? GetBuff(eBUFF eBuff) => BuffList.Find(buff => buff.BuffType == eBuff);

    public bool RemoveBuff(eBUFF eBuff, int id) => BuffList.Find(buff => buff.BuffType == eBuff && buff.ID == id) is { } found && BuffList.Remove(found);

    public override bool HasBuffType(eBUFF eBuff) => BuffList.Exists(buff => buff.HasBuffType(eBuff));
    public override bool HasStatusBuffType() => BuffList.Exists(buff => buff.HasStatusBuffType());
    public override bool HasMoveAtkAttrBuff() => base.HasMoveAtkAttrBuff() || BuffList.Exists(buff => buff.HasMoveAtkAttrBuff());

    public override void InitOverlapCount(int currentOverlapCount, int maxOverlapCount)
    {
        base.InitOverlapCount(currentOverlapCount, maxOverlapCount);
        foreach (Buff buff in BuffList)
            buff.InitOverlapCount(currentOverlapCount, maxOverlapCount);
    }

    public override void IncreaseOverlapCount(bool bUpdate)
    {
        foreach (Buff buff in BuffList)
            buff.IncreaseOverlapCount(false);
        base.IncreaseOverlapCount(bUpdate);
    }

    public override void Release()
    {
        foreach (Buff buff in BuffList)
            buff.Release();
        base.Release();
    }

    public override string GetResourceName() => "";
    public override string GetBuffTitle() => "";
    public override string GetBuffText() => "";
}
