using System.Runtime.InteropServices;

namespace Cairnwake.Engine;

/// <summary>
/// A named node of the scene with a pose, children and components.
/// Its components are created when it is first active in the scene, not before.
/// </summary>
public sealed class SceneObject : Mortal
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    internal readonly List<Routine> Routines = [];
    SceneObject? parent;
    bool active = true;
    bool dying;

    public SceneObject(string name, SceneObject? parent = null) : this(name, parent, World.Current)
    {
        if (parent == null || parent.ActiveInScene)
            Wake();
    }

    /// <summary>For layouts, which fill the whole tree before any of it wakes.</summary>
    internal SceneObject(string name, SceneObject? parent, World world)
    {
        World = world;
        Name = name;
        Pose = new Pose(this);
        this.parent = parent.Alive();
        Siblings.Add(this);
        Layer = this.parent == null ? 0 : this.parent.Layer;
    }

    public World World { get; }
    public string Name { get; set; }
    public Pose Pose { get; }

    /// <summary>Which cameras see the object. Children take it over when they are made, not later.</summary>
    public int Layer { get; set; }

    /// <summary>The layout node that the object was made from, or none.</summary>
    public LayoutNode? Origin { get; internal set; }

    /// <summary>Survives the change of the scene.</summary>
    public bool Kept { get; private set; }

    List<SceneObject> Siblings => parent == null ? World.Scene.Roots : parent.children;
    public ReadOnlySpan<SceneObject> Children => CollectionsMarshal.AsSpan(children);
    public ReadOnlySpan<Component> Components => CollectionsMarshal.AsSpan(components);
    public int ChildCount => children.Count;
    public SceneObject Child(int index) => children[index];

    /// <summary>Own flag and that of every parent.</summary>
    public bool ActiveInScene { get; private set; }

    /// <summary>The object's own flag; setting the value that it has does nothing.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || Gone)
                return;
            active = value;
            if (!value)
                Sleep();
            else if (parent == null || parent.ActiveInScene)
                Wake();
        }
    }

    /// <summary>For layouts: an object that is saved hidden.</summary>
    internal void HideUnmade() => active = false;

    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepPlace: false);
    }

    /// <summary>Moves the object below another one (or to the root), with its local pose or with its place in the world.</summary>
    public void SetParent(SceneObject? to, bool keepPlace)
    {
        to = to.Alive();
        if (Gone || ReferenceEquals(to, parent))
            return;
        if (to != null && to.IsBelow(this))
        {
            World.Log.Error($"{Name} cannot become a child of {to.Name}, which stands below it");
            return;
        }
        Vector3 place = Pose.WorldPosition;
        Siblings.Remove(this);
        parent = to;
        Siblings.Add(this);
        Pose.ParentChanged();
        if (keepPlace)
            Pose.WorldPosition = place;
        Moved();
        bool shown = active && (to == null || to.ActiveInScene);
        if (shown && !ActiveInScene)
            Wake();
        else if (!shown && ActiveInScene)
            Sleep();
    }

    /// <summary>True for the object itself and for everything above it.</summary>
    public bool IsBelow(SceneObject other)
    {
        for (SceneObject? at = this; at != null; at = at.parent)
            if (ReferenceEquals(at, other))
                return true;
        return false;
    }

    /// <summary>Takes the object out of every scene change from now on.</summary>
    public void Keep()
    {
        if (parent != null)
            Parent = null;
        Kept = true;
    }

    public void SetLayerOfAll(int layer)
    {
        Layer = layer;
        foreach (SceneObject child in Children)
            child.SetLayerOfAll(layer);
    }

    public T Add<T>() where T : Component, new() => Join(new T());

    public Component Add(Type type) => Join((Component)Activator.CreateInstance(type)!);

    T Join<T>(T component) where T : Component
    {
        Attach(component);
        if (ActiveInScene)
            component.Wake();
        if (component is Panel or Widget)
            Moved();
        return component;
    }

    internal void Attach(Component component)
    {
        component.Join(this);
        components.Add(component);
    }

    /// <summary>The first component of this kind on the object itself, or none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in Components)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new()
    {
        T? there = Get<T>();
        return there == null ? Add<T>() : there;
    }

    /// <summary>The first component of this kind on the object or below, depth first.</summary>
    public T? GetBelow<T>(bool alsoHidden = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (SceneObject child in Children)
            if ((alsoHidden || child.active) && child.GetBelow<T>(alsoHidden) is { } found)
                return found;
        return null;
    }

    /// <summary>The first component of this kind on the object or above.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (SceneObject? at = this; at != null; at = at.parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All components of this kind on the object and below, depth first.</summary>
    public List<T> AllBelow<T>(bool alsoHidden = false) where T : class
    {
        List<T> found = [];
        Collect(found, alsoHidden);
        return found;
    }

    /// <summary>The same into a list that can be used again.</summary>
    internal void Collect<T>(List<T> found, bool alsoHidden) where T : class
    {
        foreach (Component component in Components)
            if (component is T wanted)
                found.Add(wanted);
        foreach (SceneObject child in Children)
            if (alsoHidden || child.active)
                child.Collect(found, alsoHidden);
    }

    /// <summary>A direct child by its name, or by a path with "/" between the names; none when there is none.</summary>
    public SceneObject? Find(string path)
    {
        SceneObject? at = this;
        foreach (string name in path.Split('/'))
            at = at == null ? null : at.children.Find(child => child.Name == name);
        return at;
    }

    /// <summary>A new object from the same layout node as this one, with this one's pose: how lists make their rows.</summary>
    public SceneObject MakeAnother(SceneObject? below = null)
    {
        if (Origin is not { } origin)
            throw new InvalidOperationException($"{Name} was not made from a layout, so there is nothing to make another from");
        SceneObject other = origin.Make(below == null ? parent : below, like: this);
        other.Pose.CopyFrom(Pose);
        return other;
    }

    /// <summary>Destroys the object with everything below it; all references to them equal null when this returns.</summary>
    public void Destroy()
    {
        if (Gone || dying)
            return;
        dying = true;
        if (ActiveInScene)
            Sleep();
        Bury();
        Siblings.Remove(this);
    }

    void Bury()
    {
        dying = true;
        foreach (Component component in components.ToArray())
            component.Bury();
        foreach (SceneObject child in children.ToArray())
            child.Bury();
        for (int i = Routines.Count; i-- > 0;)
            Routines[i].Stop();
        Gone = true;
    }

    /// <summary>
    /// Becomes active in the scene with all shown objects below it: first every component that is new is created,
    /// from the top down, then all are told that they are enabled. One that hides the tree while it is created
    /// doesn't keep the others from being created.
    /// </summary>
    internal void Wake()
    {
        List<SceneObject> woken = CreateAll();
        for (int i = 0; i < woken.Count; i++)
            for (int k = 0; k < woken[i].components.Count && woken[i].ActiveInScene; k++)
                woken[i].components[k].Switch();
        World.Scene.ReturnList(woken);
    }

    /// <summary>
    /// Creates what the first showing of a hidden object would create, and leaves it hidden: nothing is enabled. So it can
    /// be filled before anybody sees it.
    /// </summary>
    public void Prepare()
    {
        if (ActiveInScene || Gone)
            return;
        World.Scene.ReturnList(CreateAll());
        Sleep();
    }

    /// <summary>The object and what is shown below it, in a borrowed list. What a component adds meanwhile is created at once.</summary>
    List<SceneObject> CreateAll()
    {
        List<SceneObject> made = World.Scene.BorrowList();
        Gather(made);
        for (int i = 0; i < made.Count; i++)
            for (int k = 0; k < made[i].components.Count; k++)
                made[i].components[k].CreateOnce();
        return made;
    }

    void Gather(List<SceneObject> woken)
    {
        ActiveInScene = true;
        woken.Add(this);
        foreach (SceneObject child in Children)
            if (child.active)
                child.Gather(woken);
    }

    void Sleep()
    {
        List<SceneObject> hidden = World.Scene.BorrowList();
        Scatter(hidden);
        for (int i = 0; i < hidden.Count; i++)
        {
            SceneObject at = hidden[i];
            for (int k = 0; k < at.components.Count; k++)
                at.components[k].Switch();
            if (at.ActiveInScene) // shown again by one of its own components
                continue;
            for (int k = at.Routines.Count; k-- > 0;)
                if (k < at.Routines.Count)
                    at.Routines[k].Stop();
        }
        World.Scene.ReturnList(hidden);
    }

    void Scatter(List<SceneObject> hidden)
    {
        if (!ActiveInScene)
            return;
        ActiveInScene = false;
        hidden.Add(this);
        foreach (SceneObject child in Children)
            child.Scatter(hidden);
    }

    /// <summary>Tells everything drawn below that it may have another panel now.</summary>
    void Moved()
    {
        foreach (Component component in Components)
            component.ParentChanged();
        foreach (SceneObject child in Children)
            child.Moved();
    }

    internal void Forget(Component component)
    {
        components.Remove(component);
        if (component is Panel or Widget)
            Moved();
    }

    public override string ToString() => Gone ? $"{Name} (destroyed)" : parent == null ? Name : $"{parent}/{Name}";
}
