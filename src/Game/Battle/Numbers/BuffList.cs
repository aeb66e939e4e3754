/*
 * Keeps the buffs of one battle object and runs their whole life: Add announces, places and starts
 * them, NextTurn counts them down, and Remove announces, releases and drops them. Both ends also
 * keep PlayManager's battle effects in step and have the owner work out its status again. While
 * UpdateSituation lets the buffs react, bUpdateFlag makes Remove only queue in m_RemoveList, and
 * the queue is worked off after the loop. The sums and yes-or-no questions at the end read the
 * list as it stands.
 */
namespace Cairnwake.Game;

/// <summary>
/// One list of buffs that a battle object carries, in the order in which they came. Lists of buffs and of debuffs tell the
/// whole battle what comes and goes, and listeners may refuse it; the others are silent.
/// </summary>
public sealed class BuffList(BuffList.eTYPE eType, BattleObject owner, int limit)
{
    public enum eTYPE { eNONE, eBUFF, eDEBUFF }

    readonly List<BuffBase> m_List = [];

    // What was to go while the list itself was reacting.
    readonly List<BuffBase> m_RemoveList = [];
    /// <summary>
    /// While it is set, Remove queues instead of removing, so that the indexes of the running loop
    /// don't shift.
    /// </summary>
    bool bUpdateFlag;

    /// <summary>
    /// This is the live list: changes made through it skip the announcements, Release and the
    /// owner's status update.
    /// </summary>
    public List<BuffBase> Origin => m_List;
    public int Count => m_List.Count;
    public BuffBase this[int index] => m_List[index];

    // ---- what comes

    public void Add(BattleObject? caster, BuffBase? buff)
    {
        // A buff that can't be added is dropped without any event, and its Caster and Owner stay
        // as they were.
        if (buff is null || !IsAddable())
            return;
        if (caster != null && caster.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER)
        {
            buff.Caster = caster;
            owner.Notice(caster);
        }
        buff.Owner = owner;
        if (eType != eTYPE.eNONE)
            buff.SetState(eType);
        // The same args go to the listeners before and after, and they carry the buff itself. A
        // listener refuses it by setting its type to eNONE, which is why the type is checked only
        // after the first Tell.
        SituationArgs? args = ArgsOf(buff);
        Tell(eSITUATION.eADD_BUFF_BEFORE, eSITUATION.eADD_DEBUFF_BEFORE, args);
        if (buff.Type == BuffBase.eTYPE.eNONE)
            return;

        bool stacked = Put(buff, out BuffBase? renewed);
        Tell(eSITUATION.eADD_BUFF_AFTER, eSITUATION.eADD_DEBUFF_AFTER, args);
        if (eType != eTYPE.eNONE)
        {
            HistoryManager.Instance.AddHistory(owner, buff, eType == eTYPE.eBUFF);
            // A stacked buff has already shown its effect in IncreaseOverlapCount, so showing it
            // here would double it.
            if (!stacked)
                buff.CreateEffect(eType == eTYPE.eBUFF);
        }
        // Who acts now feels it in this turn already.
        if (owner == TurnManager.Instance.CurrentTurnObject && PointsOfAction(buff) - PointsOfAction(renewed) is not 0 and var points)
            PlayManager.Instance.RemainAP += points;
        owner.UpdateStatus();
        Show();
    }

    /// <summary>
    /// The undead state keeps out buffs and debuffs alike, but not what goes into a silent list.
    /// </summary>
    bool IsAddable() =>
        owner.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER && owner.IsAddableBuff() && owner.IsAlive()
        && !(eType != eTYPE.eNONE && owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eUNDEAD));

    /// <summary>True when it only makes the same one count more. Else it may take the place of the same one.</summary>
    bool Put(BuffBase buff, out BuffBase? renewed)
    {
        renewed = null;
        int same = m_List.FindIndex(held => held.IsSameBuff(buff));
        if (same >= 0 && m_List[same].AutoOverlap)
        {
            // The newcomer is discarded here: the held buff gets its full turns back and counts
            // once more, up to its maximum.
            m_List[same].IncreaseOverlapCount(true);
            return true;
        }
        if (same >= 0)
        {
            // The old one ends before the new one starts, and the new one takes over its place in
            // the order. No removal is announced. The caller needs the old one to work out the
            // difference in action points.
            BuffBase old = renewed = m_List[same];
            old.Release();
            m_List[same] = buff;
            PlayManager.Instance.RemoveBattleEffect(owner, old);
        }
        else
        {
            // Room is made only by a buff that can be cleansed. If none can, the list grows past
            // its limit.
            if (m_List.Count >= limit && m_List.Find(held => held.Recoverable) is { } oldest)
                Remove(oldest);
            m_List.Add(buff);
        }
        // Set before Init, so that the list is known when the start delegate runs.
        buff.OwnerBuffList = this;
        PlayManager.Instance.AddBattleEffect(owner, buff);
        buff.Init();
        return false;
    }

    /// <summary>
    /// Null gives 0, so a buff that replaces nothing brings all its points. One with 3 points that
    /// replaces one with 1 adds 2 to RemainAP.
    /// </summary>
    static int PointsOfAction(BuffBase? buff) => (buff switch { Buffs group => group.BuffList, Buff single => [single], _ => (IEnumerable<Buff>)[] })
        .Where(part => part.BuffType == eBUFF.eAP).Sum(part => BattleMath.Round(part.PlusFactor));

    // ---- what goes

    public bool Remove(BuffBase? removeItem)
    {
        // Removing is set while a removal runs, so a listener or end delegate that asks for the
        // same removal again gets false instead of a second Release.
        if (removeItem is null || removeItem.Removing)
            return false;
        if (bUpdateFlag)
        {
            if (!m_RemoveList.Contains(removeItem))
                m_RemoveList.Add(removeItem);
            // False means that it is still in the list, and loops such as those in NextTurn and
            // Recovery then step past it.
            return false;
        }
        removeItem.Removing = true;
        SituationArgs? args = ArgsOf(removeItem);
        Tell(eSITUATION.eREMOVE_BUFF_BEFORE, eSITUATION.eREMOVE_DEBUFF_BEFORE, args);
        removeItem.Release();
        // Something that wasn't in this list is released all the same, but no removal is announced
        // afterwards.
        bool held = m_List.Remove(removeItem);
        PlayManager.Instance.RemoveBattleEffect(owner, removeItem);
        removeItem.Removing = false;
        if (held)
            Tell(eSITUATION.eREMOVE_BUFF_AFTER, eSITUATION.eREMOVE_DEBUFF_AFTER, args);
        owner.UpdateStatus();
        Show();
        return held;
    }

    /// <summary>What units show over their heads are the lists that everybody hears of.</summary>
    void Show()
    {
        if (eType != eTYPE.eNONE)
            owner.UI_SimpleCharInfo?.Refresh();
        PlayManager.Instance.Hud.RefreshOrder();
    }

    /// <summary>
    /// Only the upper bound is checked, so the index must not be negative.
    /// </summary>
    public bool Remove(int index) => index < Count && Remove(m_List[index]);

    public bool Remove(BattleSkillBase skill) => Remove(GetSkillBuff(skill));

    public void Release()
    {
        if (m_List.Count == 0)
            return;
        // Backwards, so that a removal doesn't shift those still to be visited.
        for (int i = m_List.Count - 1; i >= 0; i--)
            Remove(i);
        // Whatever Remove left behind, for instance because it only queued it, is released
        // directly, without announcements.
        foreach (BuffBase left in m_List)
            left.Release();
        m_List.Clear();
        m_RemoveList.Clear();
        owner.UpdateStatus();
    }

    /// <summary>Cleanses some, the oldest first, and tells how many it were.</summary>
    public int Recovery(int recoveryCount, bool bApplyEffect)
    {
        if (bApplyEffect)
            BuffLanding.ShowCleansed(owner);
        int removed = 0;
        // The index moves on only past what stays, as a removal pulls the next one into its place.
        // With A, B and C, of which B can't be cleansed, and a count of 2, A goes, B is passed
        // over, C goes, and 2 is returned.
        for (int i = 0; i < m_List.Count && removed < recoveryCount;)
            if (m_List[i].Recoverable && Remove(i))
                removed++;
            else
                i++;
        return removed;
    }

    public int RecoveryAll(bool bApplyEffect)
    {
        if (bApplyEffect)
        {
            BuffLanding.ShowCleansed(owner);
            owner.Say(eType == eTYPE.eBUFF ? "DMG_FONT_RECOVERY_BUFF" : "DMG_FONT_RECOVERY_DEBUFF");
        }
        // The effect was shown above, so false keeps it from showing twice.
        return Recovery(Count, false);
    }

    public int RecoveryAbleCount() => m_List.Count(buff => buff.Recoverable);

    /// <summary>One turn less is left of each.</summary>
    public void NextTurn()
    {
        // What comes while others go is too new to count down.
        int count = m_List.Count;
        // Example: of three buffs the first expires, and its end adds a fourth. The count falls to
        // 2 while the list holds 3, so the loop stops before the new one.
        for (int i = 0; i < count && i < m_List.Count;)
        {
            BuffBase buff = m_List[i];
            if (!buff.Infinity && --buff.Turn <= 0 && Remove(buff))
                count--;
            else
                i++;
        }
    }

    /// <summary>Lets a group count while one hit is worked out. Nobody hears of it.</summary>
    public bool Lend(Buffs group)
    {
        // Skips Put, so there is no limit, no Init and no search for the same one. When this
        // returns true, TakeBack must follow, or the group goes on counting.
        if (!IsAddable())
            return false;
        m_List.Add(group);
        owner.UpdateStatus();
        return true;
    }

    public void TakeBack(Buffs group)
    {
        m_List.Remove(group);
        owner.UpdateStatus();
    }

    // ---- what follows from it

    /// <summary>Lets every buff react, and removes those that are used up once all have.</summary>
    public void UpdateSituation(eSITUATION eSituation, BattleObject? target, SituationArgs? hash)
    {
        bUpdateFlag = true;
        for (int i = 0; i < m_List.Count; i++)
            if (m_List[i] is { Removing: false } buff && buff.UpdateSituation(eSituation, target, hash))
                Remove(buff);
        bUpdateFlag = false;
        if (m_RemoveList.Count == 0)
            return;
        // Copied and cleared first, because a removal can set off reactions that queue more, and a
        // list must not change while it is enumerated.
        BuffBase[] leaving = [.. m_RemoveList];
        m_RemoveList.Clear();
        foreach (BuffBase buff in leaving)
            Remove(buff);
    }

    SituationArgs? ArgsOf(BuffBase buff) => eType switch
    {
        eTYPE.eBUFF => new SituationArgs { Buff = buff },
        eTYPE.eDEBUFF => new SituationArgs { Debuff = buff },
        _ => null,
    };

    void Tell(eSITUATION ofBuffs, eSITUATION ofDebuffs, SituationArgs? args)
    {
        if (eType != eTYPE.eNONE)
            PlayManager.Instance.UpdateSituation(eType == eTYPE.eBUFF ? ofBuffs : ofDebuffs, owner, args);
    }

    // ---- questions

    public BuffBase? GetBuff(BuffBase.eTYPE type, int id) => m_List.Find(buff => buff.Type == type && buff.ID == id);
    public T? GetBuff<T>(BuffBase.eTYPE type, int id) where T : BuffBase => GetBuff(type, id) as T;
    /// <summary>
    /// Compares the skill object itself, so after GoOnFor has swapped the skill only the new one
    /// finds the buff. The overload with a number compares IDs.
    /// </summary>
    public SkillBuff? GetSkillBuff(BattleSkillBase battleSkill) => m_List.OfType<SkillBuff>().FirstOrDefault(buff => buff.BattleSkill == battleSkill);
    public SkillBuff? GetSkillBuff(int SkillId) => m_List.OfType<SkillBuff>().FirstOrDefault(buff => buff.BattleSkill?.ID == SkillId);
    public ItemBuff? GetItemBuff(int itemID, int effectID) => m_List.OfType<ItemBuff>().FirstOrDefault(buff => buff.IsSameBuff(itemID, effectID));
    public bool Contains(BuffBase buffBase) => m_List.Contains(buffBase);

    /// <summary>By <see cref="eBUFF"/>, of those that still last at that turn.</summary>
    public BuffValue[] GetBuffValues(int turn) => Sum(null, turn);

    public BuffValue[] GetBuffValues(eBUFF eBuff, int turn) => Sum(eBuff, turn);

    /// <summary>
    /// The array has its full length even when one stat is asked for; the other entries stay zero.
    /// </summary>
    BuffValue[] Sum(eBUFF? only, int turn)
    {
        BuffValue[] sums = new BuffValue[(int)eBUFF.eCOUNT];
        AddTo(sums, turn, only);
        return sums;
    }

    public void AddTo(Span<BuffValue> sums, int turn, eBUFF? only = null)
    {
        // Turns from now until the one asked about: for turn 7 in turn 5, buffs with at least 2
        // left count. A turn already past is treated as now.
        int left = Math.Max(0, turn - TurnManager.Instance.CurrentTurnCount);
        foreach (BuffBase buff in m_List)
            if (buff.Turn >= left)
                buff.AddTo(sums, only);
    }

    /// <summary>How much more the owner hates somebody for what he has cast.</summary>
    public float CalAggroValue(BattleObject? target)
    {
        float sum = 0;
        // Without this check, null would match the buffs that have no caster.
        if (target != null)
            foreach (BuffBase buff in m_List)
                if (buff.Caster == target)
                    sum += buff.CalAggroValue();
        return sum;
    }

    public bool HasMark() => m_List.Exists(buff => buff.Mark);
    public bool HasProhibitSkill() => m_List.Exists(buff => buff.ProhibitSkill);
    /// <summary>
    /// The healer matters because a buff with ProhibitRestoreOwnerCheck lets its own carrier
    /// through.
    /// </summary>
    public bool HasProhibitRestore(BattleObject? healer) => m_List.Exists(buff => buff.IsProhibitRestore(healer));
    public bool HasProhibitStatusEffect() => m_List.Exists(buff => buff.ProhibitStatusEffect);
    public bool HasProhibitChain() => m_List.Exists(buff => buff.ProhibitChain);
    public bool HasProhibitShieldLink() => m_List.Exists(buff => buff.ProhibitShieldLink);
    public bool IsMoveAttackableOurside() => m_List.Exists(buff => buff.MoveAttackableOurside);
    public bool IsIgnoreTrap() => m_List.Exists(buff => buff.IgnoreTrap);
    public bool UndoesHits() => m_List.Exists(buff => buff.UndoesHits);
}
