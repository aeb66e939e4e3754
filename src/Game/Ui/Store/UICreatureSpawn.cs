namespace Cairnwake.Game;

/// <summary>Lets bought creatures out of their boxes.</summary>
[Screen("ui_creature_spawn")]
public sealed class UICreatureSpawn : UnbuiltPart
{
    public void Load(int goodsId, Json json) { }
}
