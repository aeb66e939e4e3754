using System.Reflection;

namespace Cairnwake.Engine;

/// <summary>One object of a layout that was read, with everything below it, ready to be made any number of times.</summary>
public sealed class LayoutNode
{
    /// <summary>A value of the layout for a member of a component.</summary>
    internal readonly record struct Setting(int Component, MemberInfo Member, object? Value);

    /// <summary>A text by its key: one that comes with the program, as the layout does, or one of the content.</summary>
    internal readonly record struct TextKey(string Name, bool BuiltIn);

    /// <summary>A member that takes an object or a component of the tree, or an array of them.</summary>
    internal readonly record struct Link(int Component, FieldInfo Field, LayoutNode[] Targets, Type Of);

    /// <summary>A method that an event of a component calls, here or above.</summary>
    internal readonly record struct Call(int Component, EventInfo Event, LayoutNode Target, int TargetComponent, MethodInfo Method);

    internal readonly List<Type> Components = [];
    internal readonly List<Setting> Settings = [];
    internal readonly List<Link> Links = [];
    internal readonly List<Call> Calls = [];
    internal readonly List<LayoutNode> Children = [];
    internal LayoutNode? Parent;
    internal int? Layer;
    internal bool Hidden;
    internal Vector3 Position, Angles, Scale = Vector3.One;

    public string Name { get; internal set; } = "";

    // The object made last from this node, while a tree is being made.
    SceneObject? made;

    public SceneObject Make(SceneObject? below = null) => Make(below, like: null);

    internal SceneObject Make(SceneObject? below, SceneObject? like)
    {
        SceneObject root = Build(below, World.Current);
        Connect(this, like);
        Release();
        if (root.Active && (root.Parent == null || root.Parent.ActiveInScene))
            root.Wake();
        return root;
    }

    SceneObject Build(SceneObject? below, World world)
    {
        SceneObject built = new(Name, below, world) { Origin = this };
        if (Layer is { } layer)
            built.Layer = layer;
        if (Hidden)
            built.HideUnmade();
        built.Pose.Position = Position;
        built.Pose.Angles = Angles;
        built.Pose.Scale = Scale;
        foreach (Type type in Components)
            built.Attach((Component)Activator.CreateInstance(type)!);
        foreach (Setting setting in Settings)
        {
            Component component = built.Components[setting.Component];
            object? value = setting.Value is TextKey key ? world.FindText(key.Name, key.BuiltIn) : setting.Value;
            if (setting.Member is PropertyInfo property)
                property.SetValue(component, value);
            else
                ((FieldInfo)setting.Member).SetValue(component, value);
        }
        made = built;
        foreach (LayoutNode child in Children)
            child.Build(built, world);
        return built;
    }

    void Connect(LayoutNode root, SceneObject? like)
    {
        foreach (Link link in Links)
        {
            Component component = made!.Components[link.Component];
            object? value;
            if (link.Field.FieldType.IsArray)
            {
                Array all = Array.CreateInstance(link.Of, link.Targets.Length);
                for (int i = 0; i < all.Length; i++)
                    all.SetValue(link.Targets[i].Give(link.Of), i);
                value = all;
            }
            else
            {
                value = link.Targets[0].Give(link.Of);
            }
            // Outside of what is made now: what the object that serves as the model has.
            if (value is null && ReferenceEquals(this, root) && like != null && link.Component < like.Components.Length)
                value = link.Field.GetValue(like.Components[link.Component]);
            link.Field.SetValue(component, value);
        }
        foreach (Call call in Calls)
            if (call.Target.made.Alive() is { } target)
                call.Event.AddEventHandler(made!.Components[call.Component], call.Method.CreateDelegate<Action>(target.Components[call.TargetComponent]));
        foreach (LayoutNode child in Children)
            child.Connect(root, like);
    }

    object? Give(Type type)
    {
        if (made.Alive() is not { } there)
            return null;
        if (type == typeof(SceneObject))
            return there;
        if (type == typeof(Pose))
            return there.Pose;
        foreach (Component component in there.Components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    void Release()
    {
        made = null;
        foreach (LayoutNode child in Children)
            child.Release();
    }
}
