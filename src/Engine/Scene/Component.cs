using System.Collections.Concurrent;
using System.Reflection;

namespace Cairnwake.Engine;

/// <summary>
/// Behaviour of a scene object. Its life: <see cref="Created"/> inside the call that makes it, once the layout's
/// fields are set; <see cref="Enabled"/>; <see cref="Started"/> once, before its first frame; <see cref="EachFrame"/>;
/// <see cref="Disabled"/>; <see cref="Destroyed"/>. An exception in one of them is logged and stops nothing else.
/// </summary>
public abstract class Component : Mortal
{
    static readonly ConcurrentDictionary<Type, bool> ActsEachFrame = new();

    bool on = true;
    bool created;
    bool shown;
    internal bool HasStarted;
    internal int FrameSlot = -1;

    public SceneObject Object { get; private set; } = null!;
    public World World => Object.World;
    public Pose Pose => Object.Pose;

    /// <summary>Switch of this component alone; its object and the object's other components stay as they are.</summary>
    public bool On
    {
        get => on;
        set
        {
            on = value;
            if (created)
                Switch();
        }
    }

    /// <summary>On, and its object active in the scene.</summary>
    public bool IsShown => shown;

    protected virtual void Created() { }
    protected virtual void Enabled() { }
    protected virtual void Started() { }
    protected virtual void EachFrame() { }
    protected virtual void Disabled() { }
    protected virtual void Destroyed() { }

    /// <summary>A finger went down on the object's touch box, and lifted again wherever it was by then.</summary>
    protected internal virtual void Pressed(bool down) { }

    /// <summary>A finger pressed the touch box and lifted over it, without dragging.</summary>
    protected internal virtual void Clicked() { }

    /// <summary>The finger that pressed the touch box moves, in units.</summary>
    protected internal virtual void Dragged(Vector2 by) { }

    protected internal virtual void DragEnded() { }

    /// <summary>The engine's own part of the steps, so that a subclass may forget to call its base.</summary>
    private protected virtual void Enter() { }
    private protected virtual void Leave() { }
    internal virtual void ParentChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Starts a routine that ends when the object is hidden or destroyed. It runs up to its first wait at once.</summary>
    public Routine Run(Steps steps) => World.Routines.Run(steps, Object, this);

    /// <summary>Stops every routine that was started with <see cref="Run"/> on this component.</summary>
    public void StopAll()
    {
        List<Routine> routines = Object.Routines;
        for (int i = routines.Count; i-- > 0;)
            if (i < routines.Count && ReferenceEquals(routines[i].Starter, this))
                routines[i].Stop();
    }

    /// <summary>Takes the component off its object.</summary>
    public void Remove()
    {
        if (Gone)
            return;
        on = false;
        if (created)
            Switch();
        StopAll();
        Bury();
        Object.Forget(this);
    }

    internal void Join(SceneObject to) => Object = to;

    internal void Wake()
    {
        CreateOnce();
        if (Object.ActiveInScene)
            Switch();
    }

    internal void CreateOnce()
    {
        if (created || Gone)
            return;
        created = true;
        Guard(Created);
    }

    internal void Switch()
    {
        bool now = on && Object.ActiveInScene;
        if (now == shown || Gone || !created)
            return;
        shown = now;
        if (now)
        {
            Enter();
            World.Scene.Join(this, ActsEachFrame.GetOrAdd(GetType(), OverridesEachFrame));
            Guard(Enabled);
        }
        else
        {
            World.Scene.Leave(this);
            Guard(Disabled);
            Leave();
        }
    }

    internal void Start()
    {
        HasStarted = true;
        Guard(Started);
    }

    internal void Frame()
    {
        try
        {
            EachFrame();
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    internal void Bury()
    {
        if (Gone)
            return;
        Switch(); // what is above it may just be being hidden, and its own turn still to come
        if (created)
            Guard(Destroyed);
        Gone = true;
    }

    /// <summary>Passes something on to the component; what goes wrong there is logged and ends there.</summary>
    internal void Hear<T>(T what, Action<Component, T> step)
    {
        if (Gone || !created)
            return;
        try
        {
            step(this, what);
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    void Report(Exception e) => World.Log.Error($"{GetType().Name} on {Object}: {e}");

    static bool OverridesEachFrame(Type type) =>
        type.GetMethod(nameof(EachFrame), BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
