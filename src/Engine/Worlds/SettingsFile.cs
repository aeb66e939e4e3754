using System.Diagnostics;
using System.Text.Json;

namespace Cairnwake.Engine;

/// <summary>
/// The settings on the disk, in two copies that are replaced one after the other. They hold the only keys to guests'
/// accounts: whatever happens to one file, the other still has them.
/// </summary>
sealed class SettingsFile(string file, Log log)
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    string Copy => file + ".copy";

    /// <summary>The last state that is whole, or none.</summary>
    public SortedDictionary<string, string>? Read() => Read(file) ?? Read(Copy);

    SortedDictionary<string, string>? Read(string from)
    {
        try
        {
            if (File.Exists(from))
                return new(JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(from)) ?? throw new JsonException("it is empty"), StringComparer.Ordinal);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            log.Warning($"The settings in {from} cannot be read and are set aside: {e.Message}");
            Try(() => File.Move(from, from + ".damaged", overwrite: true));
        }
        return null;
    }

    public void Write(SortedDictionary<string, string> values) => Try(() =>
    {
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(values);
        foreach (string to in new[] { file, Copy })
        {
            string next = to + ".new";
            using (FileStream stream = File.Create(next))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(next, to, overwrite: true);
        }
    });

    /// <summary>Keeps other windows from writing until it is disposed. One that hangs is not waited for.</summary>
    public IDisposable? Lock()
    {
        for (Stopwatch watch = Stopwatch.StartNew(); watch.Elapsed < Patience; Thread.Sleep(5))
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
                return new FileStream(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (UnauthorizedAccessException)
            {
                return null;
            }
            catch (IOException)
            {
                // Another window writes.
            }
        return null;
    }

    void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Warning($"The settings cannot be stored in {file}: {e.Message}");
        }
    }
}
