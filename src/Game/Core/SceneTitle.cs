namespace Cairnwake.Game;

/// <summary>The title, behind which the game is brought up.</summary>
public sealed class SceneTitle : SceneBase
{
    public SceneTitle() => GlobalVariable.STR_SCENE_TITLE = SceneName;

    /// <summary>Asks the player with which account to go on.</summary>
    public void ShowLoginPanel() { }
}
