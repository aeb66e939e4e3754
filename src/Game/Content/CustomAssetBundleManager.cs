namespace Cairnwake.Game;

/// <summary>
/// Opens the bundles that the patch list names, hands out their assets and lets go of those that a new scene does not
/// need. Bundle names compare without letter case.
/// </summary>
public sealed partial class CustomAssetBundleManager : MonoSingleton<CustomAssetBundleManager>
{
    public const string LOADING_BUNDLE_NAME = "loading", XML_BUNDLE_NAME = "xmldata";

    readonly Dictionary<string, Bundle> m_DicAssetBundle = [];
    readonly Dictionary<string, CustomAssetBundleData> m_DicData = [];

    /// <summary>Opens every bundle of the patch list that is closed.</summary>
    public Steps LoadAssetBundle()
    {
        foreach (string name in m_PatchFileCheckDic.Keys)
            yield return Run(AddAssetBundle(name));
        yield return Wait.Frame;
    }

    /// <summary>Whether all that the patch list promises is open and whole; lets go of what isn't, so that it can be fetched again.</summary>
    public bool CheckOpenBundles()
    {
        string[] damaged = [.. m_PatchFileCheckDic.Keys.Where(name => GetAssetBundle(name) is not { IsWhole: true })];
        foreach (string name in damaged)
        {
            m_DicData.Remove(name);
            if (m_DicAssetBundle.Remove(name, out Bundle? bundle))
                bundle.Close();
        }
        return damaged.Length == 0;
    }

    public Steps AddAssetBundle(string bundleName)
    {
        if (!m_DicAssetBundle.ContainsKey(bundleName) && World.Assets.OpenBundle(bundleName, FileOf(bundleName)) is { } bundle)
            m_DicAssetBundle.Add(bundleName, bundle);
        yield break;
    }

    /// <summary>Also one that somebody else has opened, as for a look at a single screen; but never the built-in one, which stays open.</summary>
    public Bundle? GetAssetBundle(string bundleName) =>
        m_DicAssetBundle.GetValueOrDefault(bundleName) ?? World.Assets.Open.FirstOrDefault(bundle => bundle.Name == bundleName && bundle != World.Assets.BuiltIn);

    /// <summary>False for one that somebody else has opened, who will close it too.</summary>
    public bool RemoveAssetBundle(string bundleName) => m_DicAssetBundle.Remove(bundleName);

    /// <summary>Lets go of every bundle that was used, but for those that the scene being entered names.</summary>
    public void Release()
    {
        List<string> kept = TQSceneManager.Instance.CurrentScene?.GetLoadBundleNames() ?? [];
        foreach ((string name, CustomAssetBundleData data) in m_DicData.ToArray())
        {
            if (name == LOADING_BUNDLE_NAME || kept.Contains(name))
                continue;
            data.ReleaseAssetBundle();
            m_DicData.Remove(name);
        }
    }

    public void LoadAssetBundleFromScene(List<string> bundleNameList)
    {
        foreach (string name in bundleNameList)
            LoadAssetBundleData(name);
    }

    public Routine LoadAssetBundleData(string bundleName) => Run(LoadAssetBundleData_C(bundleName));

    /// <summary>Loads all assets of one bundle; a name that the patch list does not know is passed over.</summary>
    public Steps LoadAssetBundleData_C(string bundleName)
    {
        string name = bundleName.ToLowerInvariant();
        if (m_DicData.ContainsKey(name) || m_PatchFileCheckDic.ContainsKey(name))
            yield return DataOf(name).LoadDataAsyncAll();
    }

    /// <summary>How much is loaded, from 0 to 1; ask <see cref="IsLoadedAssetBundleData"/> whether all is.</summary>
    public float GetProgress() => m_DicData.Count == 0 ? 0 : m_DicData.Values.Average(data => data.GetProgressNow());

    public bool IsLoadedAssetBundleData() => m_DicData.Values.All(data => data.IsDone());

    public T? GetData<T>(string bundleName, string dataName) where T : Asset => DataOf(bundleName.ToLowerInvariant()).GetData<T>(dataName);

    CustomAssetBundleData DataOf(string name)
    {
        if (!m_DicData.TryGetValue(name, out CustomAssetBundleData? data))
            m_DicData.Add(name, data = new CustomAssetBundleData(name));
        return data;
    }
}
