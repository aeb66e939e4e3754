namespace Cairnwake.Game;

/// <summary>The single way to every screen.</summary>
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    public bool IsLoadingScreen { get; private set; }

    public void OnOffLoadingScreen(bool on) => IsLoadingScreen = on;

    public void SetLoadingBar(float value) { }

    public Steps CreateMainMenuUI()
    {
        yield break;
    }
}
