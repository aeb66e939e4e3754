namespace Cairnwake.Game;

/// <summary>One list of buffs that a battle object carries, in the order in which they came.</summary>
public sealed class BuffList(BuffList.eTYPE eType, BattleObject owner, int limit)
{
    /// <summary>Lists of buffs and of debuffs tell the whole battle what comes and goes; the others are silent.</summary>
    public enum eTYPE { eNONE, eBUFF, eDEBUFF }

    readonly List<BuffBase> m_List = [];

    public eTYPE Type => eType;
    public BattleObject Owner => owner;
    public int Limit => limit;

    public List<BuffBase> Origin => m_List;
    public int Count => m_List.Count;
    public BuffBase this[int index] => m_List[index];

    public void Add(BattleObject? caster, BuffBase? buff) { }
    public bool Remove(BuffBase? removeItem) => false;
    public bool Remove(int index) => false;
    public bool Remove(BattleSkillBase skill) => Remove(GetSkillBuff(skill));
    public void Release() { }

    /// <summary>Cleanses some, the oldest first, and tells how many it were.</summary>
    public int Recovery(int recoveryCount, bool bApplyEffect) => 0;
    public int RecoveryAll(bool bApplyEffect) => 0;
    public int RecoveryAbleCount() => m_List.Count(buff => buff.Recoverable);

    public void UpdateBuff(bool bAdd) { }
    public void NextTurn() { }

    public BuffBase? GetBuff(BuffBase.eTYPE type, int id) => m_List.Find(buff => buff.Type == type && buff.ID == id);
    public T? GetBuff<T>(BuffBase.eTYPE type, int id) where T : BuffBase => GetBuff(type, id) as T;
    public SkillBuff? GetSkillBuff(BattleSkillBase battleSkill) => m_List.OfType<SkillBuff>().FirstOrDefault(buff => buff.BattleSkill == battleSkill);
    public SkillBuff? GetSkillBuff(int SkillId) => null;
    public ItemBuff? GetItemBuff(int itemID, int effectID) => m_List.OfType<ItemBuff>().FirstOrDefault(buff => buff.IsSameBuff(itemID, effectID));
    public bool Contains(BuffBase buffBase) => m_List.Contains(buffBase);

    /// <summary>By <see cref="eBUFF"/>; of those that still last at that turn.</summary>
    public BuffValue[] GetBuffValues(int turn) => new BuffValue[(int)eBUFF.eCOUNT];
    public BuffValue[] GetBuffValues(eBUFF eBuff, int turn) => new BuffValue[(int)eBUFF.eCOUNT];
    public float CalAggroValue(BattleObject? target) => 0;

    public bool HasMark() => m_List.Exists(buff => buff.Mark);
    public bool HasProhibitSkill() => m_List.Exists(buff => buff.ProhibitSkill);
    public bool HasProhibitRestore(BattleObject? healer) => m_List.Exists(buff => buff.IsProhibitRestore(healer));
    public bool HasProhibitChain() => m_List.Exists(buff => buff.ProhibitChain);
    public bool HasProhibitShieldLink() => m_List.Exists(buff => buff.ProhibitShieldLink);
    public bool IsMoveAttackableOurside() => m_List.Exists(buff => buff.MoveAttackableOurside);
    public bool IsIgnoreTrap() => m_List.Exists(buff => buff.IgnoreTrap);
}
