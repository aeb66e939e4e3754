namespace Cairnwake.Game;

/// <summary>A monster of the collection book.</summary>
public sealed partial class UIDicMonsterInfo : UnbuiltScreen
{
    public void Load(CharInfo charInfo) { }
}
