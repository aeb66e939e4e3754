namespace Cairnwake.Game;

/// <summary>Leads a new player through the town, a step at a time.</summary>
[Screen("main_tutorial", ScreenPlace.Front)]
public sealed class MainMenuTutorial : UnbuiltPart
{
    /// <summary>The step that was begun last, by its number.</summary>
    public int Step { get; private set; }

    /// <summary>It waits until the player touches what it points at.</summary>
    public bool IsEnableTouch { get; set; }

    /// <summary>Nothing is pointed at, and nobody talks.</summary>
    public void Init() { }

    /// <summary>One of the told scenes, in its own window.</summary>
    public Steps StartChat_C(int scenario, int step)
    {
        UIManager hub = UIManager.Instance;
        if (ScenarioManager.Instance.GetScenarioInfo(scenario, step) is not { } talk)
            yield break;
        hub.OpenScenarioWindow(talk);
        yield return hub.Run(hub.ScenarioChat.StartAnimation_C("", false));
    }

    public void StartStep1() => Step = 1;

    /// <summary>Back in town, something new waits.</summary>
    public void StartStep2() => Step = 2;

    public void StartStep3() => Step = 3;
    public void StartStep5() => Step = 5;

    /// <summary>The first thing bought in the store.</summary>
    public void StartStep7() => Step = 7;

    public void StartStep9() => Step = 9;
    public void StartStep10() => Step = 10;
    public void StartStep11() => Step = 11;

    public void StartStep13() => Step = 13;

    /// <summary>The end of a floor, which the player may still have to be told of.</summary>
    public void StartStep16(bool isFloorClearPopup) => Step = 16;

    public void StartStep18() => Step = 18;
    public void StartStep19() => Step = 19;
    public void StartStep20() => Step = 20;
    public void StartStep21() => Step = 21;

    /// <summary>The first visit of the guilds.</summary>
    public void StartStep22() => Step = 22;

    /// <summary>The first visit of the fissures.</summary>
    public void StartStep23() => Step = 23;
}

/// <summary>Lies over what the guide points at, and lets it go on when it is touched.</summary>
public sealed class BtnMainMenuTurorial : Component
{
    [FromLayout] MainMenuTutorial PanelTutorial;

    protected override void Clicked()
    {
        if (!PanelTutorial.IsEnableTouch)
            return;
        SoundManager.PlayUi("se_button");
        PanelTutorial.IsEnableTouch = false;
    }
}
