/*
 * Holds a group of parts that is handled as one buff: sums, queries, overlap counts and release
 * are passed on to the parts. Parts come in through the AddBuff overloads, which bring them to the
 * group's overlap count. A situation goes to the parts first and then to the group itself, and
 * only the group's own answer is returned.
 */
namespace Cairnwake.Game;

/// <summary>Several changes that come and go together.</summary>
public class Buffs(BuffBase.eTYPE eType, int id, int turn) : BuffBase(eType, id, turn)
{
    public List<Buff> BuffList { get; } = [];

    public void AddBuff(Buff buff)
    {
        // A part that joins late starts with the count the group has now; later changes reach it
        // through the overrides below.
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
        // Both factors are summed into the first part for that stat: -1 and then -2 give one part
        // with -3. That part keeps its own id and turn.
        if (GetBuff(eBuff) is { } buff)
            (buff.PlusFactor, buff.MultiplyFactor) = (buff.PlusFactor + absVal, buff.MultiplyFactor + mulVal);
        else
            AddBuff(new Buff(Type, ID, eBuff, Turn, absVal, mulVal));
    }

    public Buff? GetBuff(eBUFF eBuff) => BuffList.Find(buff => buff.BuffType == eBuff);

    public bool RemoveBuff(eBUFF eBuff, int id) => BuffList.Find(buff => buff.BuffType == eBuff && buff.ID == id) is { } found && BuffList.Remove(found);

    public override void AddTo(Span<BuffValue> sums, eBUFF? only = null)
    {
        foreach (Buff buff in BuffList)
            buff.AddTo(sums, only);
    }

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
        // The parts go first and with false, so that bUpdate is passed on once, by the group, when
        // all parts have the new count.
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

    /// <summary>Its parts react first. One that is used up leaves the group.</summary>
    public override bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // The index moves on only when a part stays, since a removal shifts the next part into its
        // place. A part with a RemoveCount of 2 outlives its first reaction and leaves at the
        // second.
        for (int i = 0; i < BuffList.Count;)
        {
            Buff part = BuffList[i];
            if (part.UpdateSituation(situation, target, hash) && --part.RemoveCount <= 0)
                BuffList.Remove(part);
            else
                i++;
        }
        return base.UpdateSituation(situation, target, hash);
    }

    // ---- how it shows

    public override void Display(BattleObject owner)
    {
        foreach (Buff buff in BuffList)
            buff.Display(owner);
    }

    /// <summary>
    /// The first part with a name speaks for the group; without one the result is empty.
    /// </summary>
    public override string GetResourceName() => BuffList.Select(buff => buff.GetResourceName()).FirstOrDefault(name => name.Length > 0) ?? "";

    public override string GetBuffTitle() => Type switch
    {
        eTYPE.eSHIELD_LINK => TextManager.Instance.GetClientText("CODE_921"),
        eTYPE.eGUILD_SKILL => TextManager.Instance.GetClientText("GUILD_BUFF_TITLE"),
        _ => "",
    };

    public override string GetBuffText() => string.Join("\n", BuffList.Select(buff => buff.GetBuffText()).Where(text => text.Length > 0));
}
