namespace Cairnwake.Engine;

/// <summary>The objects of a world and the frame calls of their components.</summary>
public sealed class Scene
{
    readonly World world;
    readonly Stack<List<SceneObject>> spare = new();
    readonly List<Component?> framed = [];
    readonly List<Component> starting = [];
    int holes;

    internal Scene(World world) => this.world = world;

    internal List<SceneObject> Roots { get; } = [];

    public string Name { get; private set; } = "";

    /// <summary>
    /// Replaces everything but the kept objects by the content of another scene, which may be none for an empty one.
    /// </summary>
    public void Open(string name, Layout? content)
    {
        foreach (SceneObject root in Roots.ToArray())
            if (!root.Kept)
                root.Destroy();
        Name = name;
        content?.Make();
    }

    /// <summary>An object that stands at the top of the scene, or none.</summary>
    public SceneObject? Find(string name) => Roots.Find(root => root.Name == name);

    /// <summary>The first active component of this kind in the scene, or none.</summary>
    public T? Find<T>() where T : class
    {
        foreach (SceneObject root in Roots)
            if (root.Active && root.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    public List<T> All<T>(bool alsoHidden = false) where T : class
    {
        List<T> found = [];
        foreach (SceneObject root in Roots)
            if (alsoHidden || root.Active)
                found.AddRange(root.AllBelow<T>(alsoHidden));
        return found;
    }

    internal void Join(Component component, bool eachFrame)
    {
        if (!component.HasStarted)
            starting.Add(component);
        if (!eachFrame)
            return;
        component.FrameSlot = framed.Count;
        framed.Add(component);
    }

    internal void Leave(Component component)
    {
        if (component.FrameSlot < 0)
            return;
        framed[component.FrameSlot] = null;
        component.FrameSlot = -1;
        holes++;
    }

    internal void Frame()
    {
        // Those that are shown by a start step have theirs in this frame too.
        for (int i = 0; i < starting.Count; i++)
            if (starting[i].IsShown && !starting[i].HasStarted)
                starting[i].Start();
        starting.Clear();
        int count = framed.Count;
        for (int i = 0; i < count; i++)
            framed[i].Alive()?.Frame();
        if (holes > 32 && holes * 2 > framed.Count)
            CloseHoles();
    }

    void CloseHoles()
    {
        int free = 0;
        for (int i = 0; i < framed.Count; i++)
        {
            Component? component = framed[i];
            if (component == null)
                continue;
            component.FrameSlot = free;
            framed[free++] = component;
        }
        framed.RemoveRange(free, framed.Count - free);
        holes = 0;
    }

    internal List<SceneObject> BorrowList() => spare.TryPop(out List<SceneObject>? list) ? list : [];

    internal void ReturnList(List<SceneObject> list)
    {
        list.Clear();
        spare.Push(list);
    }
}
