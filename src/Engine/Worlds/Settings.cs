using System.Globalization;
using System.Text.Json;

namespace Cairnwake.Engine;

/// <summary>
/// Named values that last. Every change is on the disk when the call returns, and the file is replaced in one step,
/// so that a power cut leaves the old values or the new ones.
/// </summary>
public sealed class Settings
{
    readonly string? file;
    readonly Log log;
    readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    internal Settings(string? file, Log log)
    {
        this.file = file;
        this.log = log;
        if (file is null || !File.Exists(file))
            return;
        try
        {
            foreach ((string name, string value) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file))!)
                values[name] = value;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException or NullReferenceException)
        {
            log.Warning($"The settings in {file} cannot be read and start afresh: {e.Message}");
        }
    }

    public bool Has(string name) => values.ContainsKey(name);

    public string Text(string name, string otherwise = "") => values.GetValueOrDefault(name, otherwise);

    public int Int(string name, int otherwise = 0) =>
        int.TryParse(values.GetValueOrDefault(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public float Float(string name, float otherwise = 0) =>
        float.TryParse(values.GetValueOrDefault(name), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public void Set(string name, string value)
    {
        if (values.TryGetValue(name, out string? old) && old == value)
            return;
        values[name] = value;
        Store();
    }

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));
    public void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string name)
    {
        if (values.Remove(name))
            Store();
    }

    void Store()
    {
        if (file is null)
            return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            string next = file + ".new";
            File.WriteAllText(next, JsonSerializer.Serialize(values));
            File.Move(next, file, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Warning($"The settings cannot be stored in {file}: {e.Message}");
        }
    }
}
