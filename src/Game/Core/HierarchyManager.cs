namespace Cairnwake.Game;

/// <summary>Grouping objects at the top of the scene, by name. A scene change takes the objects; here it only forgets them.</summary>
public sealed class HierarchyManager : Singleton<HierarchyManager>
{
    readonly Dictionary<string, SceneObject> m_DicHierarchy = [];

    public override void Init() => m_DicHierarchy.Clear();

    public SceneObject GetHierarchy(string keyName) => Get(keyName, withPanel: false);

    /// <summary>The same, but an object that is made here also draws the widgets below it.</summary>
    public SceneObject GetPanelHierarchy(string keyName) => Get(keyName, withPanel: true);

    SceneObject Get(string keyName, bool withPanel)
    {
        if (m_DicHierarchy.TryGetValue(keyName, out SceneObject? group) && group != null)
            return group;
        group = new SceneObject(keyName);
        if (withPanel)
            group.Add<Panel>();
        return m_DicHierarchy[keyName] = group;
    }
}
