namespace Cairnwake.Game;

/// <summary>What a piece of gear, or a set of them, does in a battle beside its stats.</summary>
public sealed class BattleItem : BattleEffectInterface
{
    public BattleItem(BattleObject owner, ItemInfo item, ItemEffectInfo effect) => (Owner, Item, Effect) = (owner, item, effect);

    public BattleItem(BattleObject owner, SetItemInfo set, ItemEffectInfo effect) => (Owner, Set, Effect) = (owner, set, effect);

    public BattleObject Owner { get; }
    public ItemInfo? Item { get; }
    public SetItemInfo? Set { get; }
    public ItemEffectInfo Effect { get; }

    public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash) => false;

    public int GetPriority() => Effect.Priority;

    public List<Buff> GetCondtionBuffList() => [];

    public List<Buff> GetAuraBuffList(BattleObject target) => [];

    public void Release() { }
}

/// <summary>What a rune does in a battle beside its stats.</summary>
public sealed class BattleRune(BattleObject owner, ItemSlot slot) : BattleEffectInterface
{
    public BattleObject Owner => owner;
    public ItemSlot Slot => slot;

    public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash) => false;

    public int GetPriority() => 0;

    public void Release() { }
}
