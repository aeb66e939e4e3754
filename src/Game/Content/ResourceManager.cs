namespace Cairnwake.Game;

/// <summary>
/// Where game code gets assets and makes objects from templates. "Internal" names the resources that come with the
/// program; every other name a bundle that was downloaded.
/// </summary>
public sealed partial class ResourceManager : Singleton<ResourceManager>
{
    public const string INTERNAL_BUNDLE_NAME = "Internal", INTERNAL_PATH = "Internal/";

    public static T? Load<T>(string bundleName, string assetName) where T : Asset =>
        bundleName == INTERNAL_BUNDLE_NAME
            ? LoadInternalObject<T>(assetName)
            : CustomAssetBundleManager.Instance.GetData<T>(bundleName, assetName);

    public static T? LoadInternalObject<T>(string name) where T : Asset => World.Current.Assets.BuiltIn?.Load<T>(name);

    /// <summary>A new object from a template; a template that is missing is told in the log and gives none.</summary>
    public static SceneObject? CreateInstance(string bundleName, string assetName)
    {
        if (Load<Layout>(bundleName, assetName) is { } template)
            return template.Make();
        TQLogManager.LogError($"There is no template {assetName} in {bundleName}");
        return null;
    }

    public static SceneObject? CreateInternalObject(string name) => CreateInstance(INTERNAL_BUNDLE_NAME, name);

    public static T? CreateInstance<T>(string bundleName, string assetName) where T : Component
    {
        SceneObject? made = CreateInstance(bundleName, assetName);
        return made == null ? null : made.Get<T>();
    }

    public static T CreateGameObject<T>(string objName) where T : Component, new() => new SceneObject(objName).Add<T>();

    public void ReleaseResources() { }

    public void PreloadMainEffect() { }

    public void PreloadTitleEffect() { }
}
