namespace Cairnwake.Game;

/// <summary>The single way to every screen.</summary>
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    public bool IsLoadingScreen { get; private set; }

    public void OnOffLoadingScreen(bool on) => IsLoadingScreen = on;

    public void SetLoadingBar(float value) { }

    bool isWaiting;

    /// <summary>The overlay that keeps the player from touching anything.</summary>
    public void SetWaiting(bool bOnOff, BtnWaitCancel.eTYPE type, string text) => isWaiting = bOnOff;

    public bool IsWaitActive() => isWaiting;

    public void ShowSynopsis(UI_Synopsis.eTYPE eType) { }

    public Steps CreateMainMenuUI()
    {
        yield break;
    }
}
