namespace Cairnwake.Game;

/// <summary>
/// A manager without a place in the scene: made and initialised at its first use, once for each world.
/// <see cref="Init"/> also serves as a reset, and may itself use <see cref="Instance"/>.
/// </summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly PerWorld<T?> m_Instance = new();

    public static T Instance
    {
        get
        {
            ref T? instance = ref m_Instance.Value;
            if (instance is null)
            {
                instance = new T();
                instance.Init();
            }
            return instance;
        }
    }

    public virtual void Init() { }
}
