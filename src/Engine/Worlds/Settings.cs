using System.Globalization;

namespace Cairnwake.Engine;

/// <summary>
/// Named values that last. Every change is on the disk when the call returns. Several windows may share one file: each
/// change is made to what the others have written meanwhile.
/// </summary>
public sealed class Settings
{
    readonly SettingsFile? file;
    readonly Dictionary<string, string?> unwritten = [];
    SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    internal Settings(string? file, Log log)
    {
        if (file is null)
            return;
        this.file = new SettingsFile(file, log);
        Refresh();
    }

    /// <summary>They outlive the world.</summary>
    public bool IsLasting => file is not null;

    /// <summary>Takes over what other windows have written. What could not be written here, as the disk was full, stays.</summary>
    public void Refresh()
    {
        values = file?.Read() ?? values;
        foreach ((string name, string? value) in unwritten)
            Put(name, value);
    }

    public bool Has(string name) => values.ContainsKey(name);

    public string Text(string name, string otherwise = "") => values.GetValueOrDefault(name, otherwise);

    public int Int(string name, int otherwise = 0) =>
        int.TryParse(values.GetValueOrDefault(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public float Float(string name, float otherwise = 0) =>
        float.TryParse(values.GetValueOrDefault(name), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public void Set(string name, string value)
    {
        if (values.GetValueOrDefault(name) != value)
            Change(() => Put(name, value));
    }

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));
    public void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Sets a value unless another window has changed it from the one it had before, and gives the one that counts.</summary>
    public string SetIfStill(string name, string before, string value)
    {
        Change(() =>
        {
            if (Text(name) == before)
                Put(name, value);
        });
        return Text(name);
    }

    public void Delete(string name)
    {
        Refresh(); // another window may have set it
        if (values.ContainsKey(name))
            Change(() => Put(name, null));
    }

    void Change(Action change)
    {
        using IDisposable? _ = file?.Lock();
        Refresh();
        change();
        if (file?.Write(values) != false)
            unwritten.Clear();
    }

    void Put(string name, string? value)
    {
        if (value is null)
            values.Remove(name);
        else
            values[name] = value;
        unwritten[name] = value;
    }
}
