namespace Cairnwake.Game;

/// <summary>How a battle object is pushed and pulled over the map, and takes others along.</summary>
public sealed class Push(BattleObject owner)
{
    public BattleObject Owner => owner;

    /// <summary>Thrown back by a block, along the way that it came by.</summary>
    public void PushedByBlock(BattleObject pushObj, List<BattleTile> prevPath) { }
}
