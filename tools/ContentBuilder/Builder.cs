using System.Security.Cryptography;
using System.Text;
using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>What a run of the builder came to.</summary>
public sealed record BuildResult(IReadOnlyList<string> Bundles, IReadOnlyList<string> Written, IReadOnlyList<string> Mistakes);

/// <summary>
/// Turns the sources below <c>content/</c> into one file a bundle and the patch list that names them. What each stage
/// gave for a bundle is kept under a key of all that it was made from, so only changes cost time.
/// </summary>
public sealed class Builder(string sources, string target, IEnumerable<Type> stages)
{
    /// <summary>Lists the bundles that the game fetches: name, hash and size.</summary>
    public const string PatchList = "patchinfo";

    /// <summary>The bundle that comes with the program. It isn't fetched, so the patch list leaves it out.</summary>
    public const string BuiltIn = "internal";

    /// <summary>What one stage has to do for one bundle.</summary>
    sealed class Job(Type stage, string folder, string name, string[] files, string[] shared)
    {
        public string Bundle { get; } = name.ToLowerInvariant();
        public string Folder => folder;
        public Type Stage => stage;
        public string Key { get; private set; } = "";
        public List<BuiltAsset> Assets { get; private set; } = [];
        public List<string> Mistakes { get; } = [];

        /// <summary>Names everything that the result depends on.</summary>
        public void Sign(string sources, string code, Func<string, byte[]> hashOf)
        {
            using IncrementalHash all = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
            all.AppendData(Encoding.UTF8.GetBytes($"{code} {folder}/{name}\n"));
            foreach (string file in shared.Concat(files))
            {
                all.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(sources, file) + "\n"));
                all.AppendData(hashOf(file));
            }
            Key = Convert.ToHexStringLower(all.GetHashAndReset());
        }

        public void Run(string cache, string sources)
        {
            string kept = Path.Combine(cache, Key);
            if (File.Exists(kept))
            {
                // Whoever tidies up deletes by age.
                File.SetLastWriteTimeUtc(kept, DateTime.UtcNow);
                using FileStream file = File.OpenRead(kept);
                foreach (BundleEntry entry in BundleFile.ReadIndex(file))
                {
                    byte[] bytes = new byte[entry.Length];
                    file.Position = entry.Offset;
                    file.ReadExactly(bytes);
                    Assets.Add(new BuiltAsset(entry.Kind, entry.Name, bytes));
                }
                return;
            }
            Stage work = (Stage)Activator.CreateInstance(stage)!;
            work.Home = Path.Combine(sources, folder, name);
            try
            {
                foreach (BuiltAsset asset in work.Build(name, files, shared))
                    Assets.Add(asset);
            }
            catch (Mistake mistake)
            {
                work.Wrong(mistake.File, mistake.Line, mistake.Message);
            }
            catch (Exception e)
            {
                string at = e.StackTrace?.Split('\n')[0].Trim() ?? "";
                work.Wrong(work.Home, 0, $"{e.GetType().Name}: {e.Message.ReplaceLineEndings(" ")} ({at})");
            }
            foreach (Mistake mistake in work.Mistakes)
                Mistakes.Add($"{Path.GetRelativePath(Path.GetDirectoryName(sources)!, mistake.File)}{(mistake.Line > 0 ? $":{mistake.Line}" : "")}: {mistake.Message}");
            if (Mistakes.Count > 0)
                return;
            // Written aside, as another checkout may look for the same result.
            string aside = $"{kept}.{Environment.ProcessId}";
            BundleFile.Write(aside, Assets.Select(asset => (asset.Kind, asset.Name, asset.Bytes)));
            File.Move(aside, kept, overwrite: true);
        }
    }

    /// <summary>A written bundle, as the builder remembers it from its last run.</summary>
    sealed record Written(string Name, string Key, int Hash, long Size);

    readonly string cache = CacheOf(sources, target);
    readonly string memory = Path.Combine(target, ".built");

    /// <summary>Git's further worktrees share the cache of the first, as the keys are the same everywhere.</summary>
    static string CacheOf(string sources, string target)
    {
        string link = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(sources))!, ".git");
        if (File.Exists(link) && File.ReadAllText(link).Split("gitdir: ") is [_, var home] && home.IndexOf("/.git/worktrees/") is > 0 and int end)
            return Path.Combine(home[..end], "build/content/.cache");
        return Path.Combine(target, ".cache");
    }

    /// <summary>Builds what changed. When fresh, everything; the others stay as they are if only one is named.</summary>
    public BuildResult Build(bool fresh = false, string? only = null)
    {
        Directory.CreateDirectory(target);
        using FileStream alone = Lock();
        if (fresh && Directory.Exists(cache))
            Directory.Delete(cache, recursive: true);
        Directory.CreateDirectory(cache);

        List<string> mistakes = [];
        List<Job> jobs = Find(mistakes);
        // A bundle with mistakes has no key in the memory, so that it is built, and they are told, again.
        Dictionary<string, Written> before = fresh ? [] : Remembered();
        List<Written> all = [];
        List<(string Name, string Key, Job[] Jobs)> changed = [];
        foreach (IGrouping<string, Job> bundle in jobs.GroupBy(job => job.Bundle).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            string key = string.Join(' ', bundle.Select(job => job.Key));
            if (only is not null && bundle.Key != only)
                all.AddRange(before.GetValueOrDefault(bundle.Key) is { } old ? [old] : []);
            else if (before.TryGetValue(bundle.Key, out Written? there) && there.Key == key && new FileInfo(PathOf(bundle.Key)) is { Exists: true } file && file.Length == there.Size)
                all.Add(there);
            else
                changed.Add((bundle.Key, key, [.. bundle]));
        }

        Parallel.ForEach(changed.SelectMany(bundle => bundle.Jobs), job => job.Run(cache, sources));
        foreach ((string name, string key, Job[] parts) in changed)
        {
            List<string> wrong = [.. parts.SelectMany(job => job.Mistakes)];
            int hash = Write(name, parts, wrong);
            all.Add(new Written(name, wrong.Count > 0 ? "" : key, hash, new FileInfo(PathOf(name)).Length));
            mistakes.AddRange(wrong);
        }

        all.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        if (changed.Count > 0 || before.Count != all.Count || !File.Exists(PathOf(PatchList)))
        {
            foreach (string gone in before.Keys.Except(all.Select(bundle => bundle.Name)))
                File.Delete(PathOf(gone));
            Replace(PathOf(PatchList), all.Where(bundle => bundle.Name != BuiltIn).Select(bundle => $"{bundle.Name};{bundle.Hash};{bundle.Size}"));
            Replace(memory, all.Select(bundle => $"{bundle.Name};{bundle.Key};{bundle.Hash};{bundle.Size}"));
            Tidy(jobs);
        }
        return new BuildResult([.. all.Select(bundle => bundle.Name)], [.. changed.Select(bundle => bundle.Name)], [.. mistakes.Distinct()]);
    }

    string PathOf(string name) => Path.Combine(target, name);

    /// <summary>Every bundle's folder of every stage, signed.</summary>
    List<Job> Find(List<string> mistakes)
    {
        List<Job> jobs = [];
        foreach (Type type in stages)
        {
            string folder = ((Stage)Activator.CreateInstance(type)!).Folder, home = Path.Combine(sources, folder);
            if (!Directory.Exists(home))
                continue;
            string[] shared = Shared(home);
            foreach (string bundle in Bundles(home))
            {
                string name = Path.GetFileName(bundle);
                if (name.All(char.IsAsciiLetterOrDigit))
                    jobs.Add(new Job(type, folder, name, Files(bundle, SearchOption.AllDirectories), shared));
                else
                    mistakes.Add($"{Path.GetRelativePath(Path.GetDirectoryName(sources)!, bundle)}: a bundle's name has letters and digits only");
            }
        }
        jobs.Sort((a, b) => string.CompareOrdinal(a.Folder, b.Folder) is not 0 and int order ? order : string.CompareOrdinal(a.Bundle, b.Bundle));
        string form = CodeKey.Of(typeof(BundleFile));
        Dictionary<Type, string> code = jobs.Select(job => job.Stage).Distinct().AsParallel().ToDictionary(stage => stage, stage => CodeKey.Of(stage) + form);
        System.Collections.Concurrent.ConcurrentDictionary<string, byte[]> hashes = new();
        Parallel.ForEach(jobs, job => job.Sign(sources, code[job.Stage], file => hashes.GetOrAdd(file, static file => SHA256.HashData(File.ReadAllBytes(file)))));
        return jobs;
    }

    /// <summary>The folders of a stage that become bundles. Those that begin with a small letter only keep shared files in order.</summary>
    internal static IEnumerable<string> Bundles(string home) => Directory.GetDirectories(home).Where(IsBundle).Order(StringComparer.Ordinal);

    /// <summary>What lies beside the bundles, for all of them.</summary>
    internal static string[] Shared(string home) =>
        [.. Files(home, SearchOption.TopDirectoryOnly), .. Directory.GetDirectories(home).Where(folder => !IsBundle(folder)).Order(StringComparer.Ordinal).SelectMany(folder => Files(folder, SearchOption.AllDirectories))];

    static bool IsBundle(string folder) => !char.IsAsciiLetterLower(Path.GetFileName(folder)[0]);

    /// <summary>Without hidden files, which editors leave behind.</summary>
    static string[] Files(string folder, SearchOption depth)
    {
        string[] files = [.. Directory.GetFiles(folder, "*", depth).Where(file => !Path.GetFileName(file).StartsWith('.'))];
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    /// <summary>Puts together what the stages gave; of two assets of one kind and name the first stays.</summary>
    int Write(string name, Job[] parts, List<string> wrong)
    {
        Dictionary<(string, string), string> from = [];
        List<(string, string, byte[])> assets = [];
        foreach (Job job in parts)
            foreach (BuiltAsset asset in job.Assets)
                if (from.TryAdd((asset.Kind, asset.Name), job.Folder))
                    assets.Add((asset.Kind, asset.Name, asset.Bytes));
                else
                    wrong.Add($"{Path.GetFileName(sources)}/{job.Folder}: the bundle {name} has two assets of kind {asset.Kind} named {asset.Name}, the first from {from[(asset.Kind, asset.Name)]}");
        BundleFile.Write(PathOf(name), assets);
        return SafeFile.Sign(PathOf(name));
    }

    Dictionary<string, Written> Remembered()
    {
        Dictionary<string, Written> found = [];
        if (File.Exists(memory))
            foreach (string line in File.ReadLines(memory))
                if (line.Split(';') is [var name, var key, var hash, var size])
                    found[name] = new Written(name, key, int.Parse(hash), long.Parse(size));
        return found;
    }

    static void Replace(string file, IEnumerable<string> lines)
    {
        File.WriteAllText(file + ".new", string.Concat(lines.Select(line => line + "\n")));
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>Forgets results that this build no longer needs, but for those of the last day: branches come and go.</summary>
    void Tidy(List<Job> jobs)
    {
        HashSet<string> needed = [.. jobs.Select(job => job.Key)];
        foreach (FileInfo file in new DirectoryInfo(cache).GetFiles())
            if (!needed.Contains(file.Name) && file.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-1))
                file.Delete();
    }

    /// <summary>Two builders at once would write the same files: the second one waits.</summary>
    FileStream Lock()
    {
        while (true)
            try
            {
                return new FileStream(Path.Combine(target, ".lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (Directory.Exists(target))
            {
                Thread.Sleep(50);
            }
    }
}
