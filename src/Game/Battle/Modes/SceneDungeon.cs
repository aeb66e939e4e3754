namespace Cairnwake.Game;

/// <summary>The battle.</summary>
public sealed class SceneDungeon : SceneBase
{
    public SceneDungeon() => GlobalVariable.STR_SCENE_DUNGEON = SceneName;
}
