using System.Collections.Concurrent;
using System.Text;

namespace Cairnwake.Engine;

/// <summary>
/// The open bundles of a world. A layout names the pictures, figures and other layouts that it uses without saying
/// where they are, so these are also found over all open bundles, the one opened first before the others.
/// </summary>
public sealed class Assets
{
    /// <summary>How the bytes of each kind of asset are read; the engine's parts add theirs here.</summary>
    static readonly ConcurrentDictionary<Type, string> Kinds = new();
    readonly Dictionary<string, Func<ReadOnlySpan<byte>, Asset>> readers = [];
    readonly List<Bundle> open = [];
    readonly Dictionary<string, Sprite?> sprites = new(StringComparer.Ordinal);
    readonly Log log;

    internal Assets(Log log)
    {
        this.log = log;
        Reads("text", bytes => new TextAsset(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF')));
        Reads("layout", bytes => new Layout(Encoding.UTF8.GetString(bytes)));
        Reads("styles", bytes => new Styles(Encoding.UTF8.GetString(bytes)));
        Reads("atlas", Atlas.Read);
        Reads("image", ImageAsset.Read);
        Reads("silhouette", Silhouette.Read);
        Reads("sound", SoundFile.Read);
        Reads("material", Material.Read);
        Reads("figure", FigureData.Read);
        Reads("effect", EffectData.Read);
    }

    public IReadOnlyList<Bundle> Open => open;

    /// <summary>The bundle that comes with the program, opened before anything else.</summary>
    public Bundle? BuiltIn => open.Find(bundle => bundle.Name == "internal");

    /// <summary>Tells how assets of this type are read. The bytes are lent: whoever needs them later takes a copy.</summary>
    public void Reads<T>(string kind, Func<ReadOnlySpan<byte>, T> reader) where T : Asset
    {
        Kinds[typeof(T)] = kind;
        readers[kind] = reader;
    }

    internal static string KindOf<T>() => Kinds.GetValueOrDefault(typeof(T), typeof(T).Name);

    public Bundle? OpenBundle(string name, string path)
    {
        Bundle? bundle = Bundle.Open(this, name, path, log);
        if (bundle is null)
            return null;
        open.Add(bundle);
        sprites.Clear();
        return bundle;
    }

    /// <summary>Closes all bundles, at the end of a world that isn't the end of the program.</summary>
    public void Close()
    {
        foreach (Bundle bundle in open.ToArray())
            bundle.Close();
    }

    /// <summary>The asset of this type and name in any open bundle, or none.</summary>
    public T? Find<T>(string name) where T : Asset
    {
        foreach (Bundle bundle in open)
            if (bundle.Load<T>(name) is { } found)
                return found;
        return null;
    }

    /// <summary>The picture of this name on any sheet of an open bundle, or none.</summary>
    public Sprite? Sprite(string name)
    {
        if (sprites.Count == 0)
            foreach (Bundle bundle in open)
                foreach (Atlas atlas in bundle.All<Atlas>())
                    foreach (Sprite sprite in atlas.Sprites)
                        sprites.TryAdd(sprite.Name, sprite);
        return sprites.GetValueOrDefault(name);
    }

    /// <summary>How many bundles were closed.</summary>
    internal int Closed { get; private set; }

    internal void Forget(Bundle bundle)
    {
        Closed++;
        open.Remove(bundle);
        sprites.Clear();
    }

    internal Asset? Decode(Bundle bundle, string kind, string name, ReadOnlySpan<byte> bytes)
    {
        try
        {
            if (!readers.TryGetValue(kind, out Func<ReadOnlySpan<byte>, Asset>? reader))
                throw new InvalidDataException($"nothing here reads a {kind}");
            Asset asset = reader(bytes);
            asset.Name = name;
            asset.Bundle = bundle;
            return asset;
        }
        catch (Exception e)
        {
            log.Error($"The {kind} {name} of bundle {bundle.Name} cannot be read: {e.Message}");
            return null;
        }
    }
}
