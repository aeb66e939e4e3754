namespace Cairnwake.Game;

/// <summary>The buttons of the town.</summary>
public sealed partial class MainUISet : UnbuiltScreen
{
    /// <summary>The mark of an achievement whose reward waits.</summary>
    [FromLayout] public SceneObject iconAchieveComplete = null!;

    public UIGuideAchieve uiGuideAchieve { get; } = new();

    public void Load() { }

    /// <summary>Opens or closes the buttons of the platform's games service.</summary>
    public void ShowGPGS() { }

    /// <summary>Marks the events' button when a reward waits.</summary>
    public void IconEventVisible() { }

    public void Init() { }
}
