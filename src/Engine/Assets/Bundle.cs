using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>An open bundle. Assets are read at their first use and looked up by type and name, never by a path.</summary>
public sealed class Bundle
{
    readonly Assets assets;
    Dictionary<(string Kind, string Name), BundleEntry> entries = [];
    readonly Dictionary<(string Kind, string Name), Asset?> loaded = [];
    List<BundleEntry> order;
    readonly FileStream file;

    Bundle(Assets assets, string name, FileStream file, List<BundleEntry> order)
    {
        this.assets = assets;
        this.file = file;
        this.order = order;
        Name = name;
        foreach (BundleEntry entry in order)
            entries.TryAdd((entry.Kind, entry.Name), entry);
    }

    public string Name { get; }
    public bool IsOpen { get; private set; } = true;

    /// <summary>Its file is still as long as its list says.</summary>
    public bool IsWhole => IsOpen && file.Length >= order.Select(entry => entry.Offset + entry.Length).DefaultIfEmpty().Max();

    /// <summary>Reads the list of a bundle's file; a damaged or missing one gives none and one line in the log.</summary>
    internal static Bundle? Open(Assets assets, string name, string path, Log log)
    {
        FileStream? file = null;
        try
        {
            file = File.OpenRead(path);
            return new Bundle(assets, name, file, BundleFile.ReadIndex(file));
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            file?.Dispose();
            log.Error($"The bundle {path} cannot be opened: {e.Message}");
            return null;
        }
    }

    public bool Has<T>(string name) where T : Asset => entries.ContainsKey((Assets.KindOf<T>(), name));

    /// <summary>The asset of this type and name, or none. One that cannot be read is told once and then is none.</summary>
    public T? Load<T>(string name) where T : Asset
    {
        (string, string) key = (Assets.KindOf<T>(), name);
        if (loaded.TryGetValue(key, out Asset? there))
            return (T?)there;
        return IsOpen && entries.TryGetValue(key, out BundleEntry? entry) ? (T?)Keep(entry) : null;
    }

    /// <summary>Reads an asset anew, for whoever has let go of what was in it. Any thread may do that.</summary>
    internal T? LoadAgain<T>(string name) where T : Asset => entries.TryGetValue((Assets.KindOf<T>(), name), out BundleEntry? entry) ? (T?)Read(entry) : null;

    public IEnumerable<T> All<T>() where T : Asset
    {
        string kind = Assets.KindOf<T>();
        foreach (BundleEntry entry in order)
            if (entry.Kind == kind && Load<T>(entry.Name) is { } asset)
                yield return asset;
    }

    /// <summary>Every asset of the bundle in the order of its file.</summary>
    public List<Asset> LoadAll()
    {
        List<Asset> all = [];
        if (IsOpen)
            foreach (BundleEntry entry in order)
                if ((loaded.TryGetValue((entry.Kind, entry.Name), out Asset? there) ? there : Keep(entry)) is { } asset)
                    all.Add(asset);
        return all;
    }

    Asset? Keep(BundleEntry entry) => loaded[(entry.Kind, entry.Name)] = Read(entry);

    unsafe Asset? Read(BundleEntry entry)
    {
        // Each scene reads many sheets of some megabytes, and arrays of that size would stay for long.
        void* room = NativeMemory.Alloc((nuint)entry.Length);
        try
        {
            Span<byte> bytes = new(room, entry.Length);
            lock (file)
            {
                file.Position = entry.Offset;
                file.ReadExactly(bytes);
            }
            return assets.Decode(this, entry.Kind, entry.Name, bytes);
        }
        finally
        {
            NativeMemory.Free(room);
        }
    }

    /// <summary>Closes the file and frees everything that was loaded from it.</summary>
    public void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        assets.Forget(this);
        foreach (Asset? asset in loaded.Values)
            asset?.Free();
        // The canvas would keep the reduced pictures of sheets that are gone until its memory is full.
        if (loaded.Values.Any(asset => asset is ImageAsset))
            SKGraphics.PurgeResourceCache();
        loaded.Clear();
        (entries, order) = ([], []); // whoever still holds an asset of it shall not hold its list as well
        file.Dispose();
    }
}
