namespace Cairnwake.Game;

/// <summary>All buffs of one battle object. Whoever gives one picks the list.</summary>
public sealed class BuffMachine(BattleObject owner)
{
    public const int DEFAULT_COUNT = 999;

    public BuffList Buffs { get; } = new(BuffList.eTYPE.eBUFF, owner, DEFAULT_COUNT);
    public BuffList Debuffs { get; } = new(BuffList.eTYPE.eDEBUFF, owner, DEFAULT_COUNT);

    /// <summary>Silent ones, such as the armour of a shield link.</summary>
    public BuffList PassiveBuffs { get; } = new(BuffList.eTYPE.eNONE, owner, DEFAULT_COUNT);

    /// <summary>Silent ones that end with the turn in which they came, whoever's it is.</summary>
    public BuffList DisposableBuffs { get; } = new(BuffList.eTYPE.eNONE, owner, DEFAULT_COUNT);

    public void Init() => Release();
    public void Release() { }
    public void NextTurn() { }
    public void UpdateBuff() { }

    public BuffValue[] GetValues(int turn) => new BuffValue[(int)eBUFF.eCOUNT];
    public BuffValue[] GetValues(eBUFF eBuff, int turn) => new BuffValue[(int)eBUFF.eCOUNT];
    public BattleAttribute.eTYPE GetMoveAtkAttr() => BattleAttribute.eTYPE.eNONE;
    public float CalAggroValue(BattleObject? target) => 0;

    public bool HasProhibitSkill() => false;
    public bool HasProhibitRestore(BattleObject? healer) => false;
    public bool HasProhibitChain() => false;
    public bool HasProhibitShieldLink() => false;
    public bool HasMark() => false;
    public bool IsMoveAttackableOurside() => false;
    public bool IsIgnoreTrap() => false;
}
