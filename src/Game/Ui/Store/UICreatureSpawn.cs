namespace Cairnwake.Game;

/// <summary>Lets bought creatures out of their boxes.</summary>
public sealed partial class UICreatureSpawn : UnbuiltPart
{
    public void Load(int goodsId, Json json) { }
}
