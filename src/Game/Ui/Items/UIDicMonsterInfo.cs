namespace Cairnwake.Game;

/// <summary>A monster of the collection book.</summary>
[Screen("ui_dictionary_monster", ScreenPlace.Front)]
public sealed class UIDicMonsterInfo : UnbuiltScreen
{
    public void Load(CharInfo charInfo) { }
}
