namespace Cairnwake.Game;

/// <summary>The assets that were asked of one bundle.</summary>
public sealed class CustomAssetBundleData(string bundleName)
{
    readonly Dictionary<string, Asset?> m_dataDic = new(StringComparer.Ordinal);
    Bundle? m_AssetBundle;

    public string m_BundleName { get; } = bundleName;

    bool m_bLoadAsyncWaiting;
    float m_fLoadAsyncProgress;

    /// <summary>A record may be made before its bundle is open, so it looks again until it has it.</summary>
    Bundle? AssetBundle => m_AssetBundle ??= CustomAssetBundleManager.Instance.GetAssetBundle(m_BundleName);

    public bool IsDone() => !m_bLoadAsyncWaiting;

    public float GetProgressNow() => m_fLoadAsyncProgress;

    public Routine LoadDataAsyncAll() => CustomAssetBundleManager.Instance.Run(LoadDataAsyncAll_C());

    public Steps LoadDataAsyncAll_C()
    {
        m_bLoadAsyncWaiting = true;
        m_fLoadAsyncProgress = 0;
        if (AssetBundle is { } bundle)
        {
            List<Asset> all = bundle.LoadAll();
            foreach (Asset asset in all)
                m_dataDic.TryAdd(asset.Name, asset);
            CardSheets card = World.Current.Drawing.Sheets;
            Task sheets = card.Prepare(all.OfType<ImageAsset>().Select(image => image.Sheet));
            Task pictures = card.Prepare(all.OfType<EffectData>().SelectMany(effect => effect.PictureNames).Distinct());
            while (!sheets.IsCompleted || !pictures.IsCompleted)
                yield return Wait.Frame;
            m_fLoadAsyncProgress = 1;
        }
        else
        {
            TQLogManager.LogError("Failed to load - " + m_BundleName);
        }
        m_bLoadAsyncWaiting = false;
        yield break;
    }

    /// <summary>The asset of that name if it is of that type, else none; the first one asked for keeps the name.</summary>
    public T? GetData<T>(string name) where T : Asset
    {
        if (m_dataDic.TryGetValue(name, out Asset? known))
            return known as T;
        if (AssetBundle is not { } bundle)
            return null;
        T? asset = bundle.Load<T>(name);
        m_dataDic[name] = asset;
        return asset;
    }

    public void Unload() => m_dataDic.Clear();

    public void ReleaseAssetBundle()
    {
        Unload();
        if (CustomAssetBundleManager.Instance.RemoveAssetBundle(m_BundleName))
            m_AssetBundle?.Close();
        m_AssetBundle = null;
    }
}
