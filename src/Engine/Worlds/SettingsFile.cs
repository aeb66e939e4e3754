using System.Text.Json;

namespace Cairnwake.Engine;

/// <summary>
/// The settings on the disk, in two copies that are replaced one after the other. They hold the only keys to guests'
/// accounts: whatever happens to one file, the other still has them.
/// </summary>
sealed class SettingsFile(string file, Log log)
{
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

    /// <summary>False when there is no room for them.</summary>
    public bool Write(SortedDictionary<string, string> values) => Try(() =>
    {
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(values);
        SafeFile.Replace(file, bytes);
        SafeFile.Replace(Copy, bytes);
    });

    public IDisposable? Lock()
    {
        Try(() => Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!));
        return SafeFile.Lock(file);
    }

    bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Warning($"The settings cannot be stored in {file}: {e.Message}");
            return false;
        }
    }
}
