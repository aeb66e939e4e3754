namespace Cairnwake.Game;

/// <summary>Plays a talk of the story.</summary>
[Screen("Chatwindow")]
public sealed class UI_ScenarioChatWindow : UnbuiltScreen
{
    public void Init() { }

    public void LoadScenario(ScenarioInfo scenarioInfo) { }

    /// <summary>Ends with the talk.</summary>
    public Steps StartAnimation_C(string resourceName, bool bFadeOut)
    {
        yield break;
    }
}
