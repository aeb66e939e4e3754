namespace Cairnwake.Game;

/// <summary>The patching half: compares what is there with the content endpoint's list and downloads the difference.</summary>
public sealed partial class CustomAssetBundleManager
{
    public const int MB = 1048576;

    readonly Dictionary<string, TQPatchInfo> m_PatchFileCheckDic = [];

    string PathOf(string bundleName) => Path.Combine(World.Device.DataFolder, bundleName);

    /// <summary>The player agreed to the download.</summary>
    public bool IsPatchWait;

    /// <summary>The player pressed the retry button.</summary>
    public bool ReDownloadFlag { get; set; }

    /// <summary>What a bundle's file has to be.</summary>
    public sealed record TQPatchInfo(int Hash, long Size);
}
