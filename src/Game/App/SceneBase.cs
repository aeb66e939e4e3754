namespace Cairnwake.Game;

/// <summary>One scene of the game: what it loads, what it does when it is entered and left, and how it takes touches.</summary>
public abstract class SceneBase
{
    Routine? loading, handle;

    protected SceneBase() => SceneName = GetType().Name;

    /// <summary>Also the name of the layout with the objects that the scene starts with.</summary>
    public string SceneName { get; }

    /// <summary>What has to be there before the scene is entered.</summary>
    public virtual Steps LoadObject()
    {
        yield break;
    }

    public virtual List<string> GetLoadBundleNames() => [];

    /// <summary>Runs the scene; leaving it stops this where it waits.</summary>
    public virtual Steps OnEnter_C()
    {
        yield break;
    }

    public virtual void OnExit_I() { }
    public virtual void TouchBegin(List<TouchArgument> args) { }
    public virtual void TouchMove(List<TouchArgument> args) { }
    public virtual void TouchEnd(List<TouchArgument> args) { }

    /// <summary>Enters the scene; the routine ends when everything is loaded and the scene runs.</summary>
    public Routine OnEnter()
    {
        RegisterTouchEvent();
        CameraManager.Instance.SettingAllCameraResolution();
        return loading = TQSceneManager.Instance.Run(Load());
    }

    public void OnExit()
    {
        loading?.Stop(); // it may be left before it runs
        handle?.Stop();
        handle = null;
        OnExit_I();
    }

    public void RegisterTouchEvent() => InputManager.Instance.RegistTouchEvent(TouchBegin, TouchMove, TouchEnd);

    public void CancelTouchEvent() => InputManager.Instance.CancelTouchEvent(TouchBegin, TouchMove, TouchEnd);

    Steps Load()
    {
        using Steps steps = LoadObject();
        while (steps.MoveNext())
            yield return steps.Current;
        handle = TQSceneManager.Instance.Run(OnEnter_C());
    }
}
