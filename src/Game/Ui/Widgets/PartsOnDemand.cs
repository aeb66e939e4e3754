namespace Cairnwake.Game;

/// <summary>The large parts of a screen, one of each kind. They are made from their layouts when they are first asked for, and hidden at first.</summary>
public sealed class PartsOnDemand
{
    readonly Dictionary<Type, Component> made = [];

    public IEnumerable<Component> Made => made.Values;

    public T Get<T>(string template, SceneObject parent, Vector3 place) where T : Component
    {
        if (made.GetValueOrDefault(typeof(T)).Alive() is T there)
            return there;
        T part = UIManager.Make<T>("MainMenu", template);
        made[typeof(T)] = part;
        part.Object.SetParent(parent, false);
        part.Pose.Position = place;
        part.Object.Active = false;
        return part;
    }

    public bool IsOpen<T>() where T : Component => made.GetValueOrDefault(typeof(T)).Alive() is { } part && part.Object.Active;

    /// <summary>One that was never asked for stays away.</summary>
    public void Show<T>(bool isShown) where T : Component
    {
        if (made.GetValueOrDefault(typeof(T)).Alive() is { } part)
            part.Object.Active = isShown;
    }
}
