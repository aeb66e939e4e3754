using System.Collections;
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>The fields of a request, in the order in which they were added: numbers in decimal, flags as 1 or 0.</summary>
public sealed class Form : IEnumerable<KeyValuePair<string, string>>
{
    readonly OrderedDictionary<string, string> fields = [];

    public void Add(string name, string value) => fields.Add(name, value);
    public void Add(string name, int value) => Add(name, value.ToString(CultureInfo.InvariantCulture));
    public void Add(string name, bool value) => Add(name, value ? "1" : "0");

    /// <summary>The fields of something that several requests tell.</summary>
    public void Add(Form part)
    {
        foreach ((string name, string value) in part)
            Add(name, value);
    }

    public void Add(string name, Enum value) => Add(name, value.ToString("D"));

    public IEnumerator<KeyValuePair<string, string>> GetEnumerator() => fields.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
