namespace Cairnwake.Game;

/// <summary>
/// A manager that stands in the scene, because it has routines or frame steps; its object survives every scene change.
/// A manager that overrides <see cref="Component.Created"/> replaces this one, and then whoever needs it calls
/// <see cref="Init"/>.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static readonly PerWorld<T?> m_Instance = new();
    bool m_bEndInit;

    public static T Instance
    {
        get
        {
            ref T? instance = ref m_Instance.Value;
            if (instance != null)
                return instance;
            instance = World.Current.Scene.Find<T>();
            if (instance == null)
                instance = new SceneObject("Temp Instance of " + typeof(T).FullName).Add<T>();
            instance.Register();
            return instance;
        }
    }

    public virtual void Init() { }

    protected override void Created()
    {
        ref T? instance = ref m_Instance.Value;
        if (instance == null)
        {
            instance = (T)this;
            Init();
            Register();
        }
        else if (!m_bEndInit)
        {
            // A second one stays idle beside the first, which starts afresh.
            instance.Init();
            m_bEndInit = true;
        }
    }

    void Register()
    {
        if (!Object.Kept)
            Object.Keep();
        if (!m_bEndInit)
            World.HasQuit += Forget;
        m_bEndInit = true;
    }

    static void Forget() => m_Instance.Value = null;
}

/// <summary>Keeps its object when the scene changes.</summary>
public sealed class TQDontDestroyObject : Component
{
    protected override void Created() => Object.Keep();
}
