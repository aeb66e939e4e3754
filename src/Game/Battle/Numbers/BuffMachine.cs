namespace Cairnwake.Game;

/// <summary>All buffs of one battle object. Whoever gives one picks the list.</summary>
public sealed class BuffMachine
{
    public const int DEFAULT_COUNT = 999;

    readonly BattleObject owner;
    readonly BuffList[] lists;

    public BuffMachine(BattleObject owner)
    {
        this.owner = owner;
        Buffs = new BuffList(BuffList.eTYPE.eBUFF, owner, DEFAULT_COUNT);
        Debuffs = new BuffList(BuffList.eTYPE.eDEBUFF, owner, DEFAULT_COUNT);
        PassiveBuffs = new BuffList(BuffList.eTYPE.eNONE, owner, DEFAULT_COUNT);
        DisposableBuffs = new BuffList(BuffList.eTYPE.eNONE, owner, DEFAULT_COUNT);
        lists = [Buffs, Debuffs, PassiveBuffs, DisposableBuffs];
    }

    public BuffList Buffs { get; }
    public BuffList Debuffs { get; }

    /// <summary>Silent ones, such as the armour of a shield link.</summary>
    public BuffList PassiveBuffs { get; }

    /// <summary>Silent ones that end with the turn in which they came, whoever's it is.</summary>
    public BuffList DisposableBuffs { get; }

    public void Init() => Release();

    public void Release()
    {
        foreach (BuffList list in lists)
            list.Release();
    }

    /// <summary>The owner's turn is over.</summary>
    public void NextTurn()
    {
        Buffs.NextTurn();
        Debuffs.NextTurn();
        PassiveBuffs.NextTurn();
        UpdateBuff();
    }

    public void UpdateBuff() => owner.UpdateStatus();

    public void UpdateSituation(eSITUATION eSituation, BattleObject? target, SituationArgs? hash)
    {
        foreach (BuffList list in lists)
            list.UpdateSituation(eSituation, target, hash);
    }

    /// <summary>By <see cref="eBUFF"/>, of those that still last at that turn.</summary>
    public BuffValue[] GetValues(int turn) => Sum(null, turn);

    public BuffValue[] GetValues(eBUFF eBuff, int turn) => Sum(eBuff, turn);

    BuffValue[] Sum(eBUFF? only, int turn)
    {
        BuffValue[] sums = new BuffValue[(int)eBUFF.eCOUNT];
        AddTo(sums, turn, only);
        return sums;
    }

    public void AddTo(Span<BuffValue> sums, int turn, eBUFF? only = null)
    {
        foreach (BuffList list in lists)
            list.AddTo(sums, turn, only);
    }

    /// <summary>With what the owner strikes in passing; the buff of the highest priority decides, and of equal ones the last.</summary>
    public BattleAttribute.eTYPE GetMoveAtkAttr()
    {
        BuffBase? best = null;
        foreach (BuffList list in lists)
            foreach (BuffBase buff in list.Origin)
                if (buff.HasMoveAtkAttrBuff() && (best is null || buff.Priority >= best.Priority))
                    best = buff;
        return best?.GetMoveAtkAttr() ?? BattleAttribute.eTYPE.eNONE;
    }

    public float CalAggroValue(BattleObject? target) => lists.Sum(list => list.CalAggroValue(target));

    public bool HasProhibitSkill() => Array.Exists(lists, list => list.HasProhibitSkill());
    public bool HasProhibitRestore(BattleObject? healer) => Array.Exists(lists, list => list.HasProhibitRestore(healer));
    public bool HasProhibitStatusEffect() => Array.Exists(lists, list => list.HasProhibitStatusEffect());
    public bool HasProhibitChain() => Array.Exists(lists, list => list.HasProhibitChain());
    public bool HasProhibitShieldLink() => Array.Exists(lists, list => list.HasProhibitShieldLink());
    public bool HasMark() => Array.Exists(lists, list => list.HasMark());
    public bool IsMoveAttackableOurside() => Array.Exists(lists, list => list.IsMoveAttackableOurside());
    public bool IsIgnoreTrap() => Array.Exists(lists, list => list.IsIgnoreTrap());
    public bool UndoesHits() => Array.Exists(lists, list => list.UndoesHits());
}
