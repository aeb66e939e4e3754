using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Cairnwake.Engine;

/// <summary>
/// A node of a JSON document, read leniently: a chain through members that aren't there ends in a missing node, and a
/// missing or unfit node reads as 0 or as no text. Nodes belong to their document, which may be changed; two values are
/// equal when they are the same node. Written out there are no blanks, and nothing but ASCII.
/// </summary>
public readonly partial struct Json : IEquatable<Json>, IEnumerable<Json>
{
    static readonly JsonDocumentOptions Lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip, AllowDuplicateProperties = false };

    readonly JsonNode? node;

    Json(JsonNode? node) => this.node = node;

    /// <summary>Throws a <see cref="JsonException"/> for a text that is no JSON, or names a member twice.</summary>
    public static Json Parse(string text) => new(JsonNode.Parse(text.Contains(@"\ud", StringComparison.OrdinalIgnoreCase) ? Mend(text) : text, documentOptions: Lenient));

    /// <summary>Some letters are written in two halves. One without the other can't be read, and becomes the sign for a missing letter.</summary>
    static string Mend(string text) => Escaped().Replace(text, letter => letter.Groups["half"].Success ? @"\ufffd" : letter.Value);

    [GeneratedRegex(@"\\(?:u[dD][89abAB]..\\u[dD][c-fC-F]..|(?<half>u[dD][89a-fA-F]..)|.)")]
    private static partial Regex Escaped();

    public Json this[string member] => new((node as JsonObject)?[member]);

    public Json this[int index] => new(node is JsonArray array && (uint)index < (uint)array.Count ? array[index] : null);

    public bool IsObject => node is JsonObject;
    public bool IsArray => node is JsonArray;

    /// <summary>Not there at all, or null.</summary>
    public bool IsMissing => node is null;

    /// <summary>True for a member of any value, null included.</summary>
    public bool Has(string member) => node is JsonObject members && members.ContainsKey(member);

    /// <summary>The elements of an array or the members of an object.</summary>
    public int Count => node switch { JsonArray array => array.Count, JsonObject members => members.Count, _ => 0 };

    /// <summary>The number without its fraction, also when it was sent as a text; else 0.</summary>
    public int Int => (int)Number;

    public long Long => long.TryParse(Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long exact) ? exact : (long)Number;

    public double Number => double.TryParse(Text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number : 0;

    /// <summary>A string as it is and a number or flag as it was sent; none for anything else.</summary>
    public string? Text => node is JsonValue value ? value.ToString() : null;

    /// <summary>A date with its time, as servers write it. Throws a <see cref="FormatException"/> for what is none.</summary>
    public DateTime Date => DateTime.Parse(Text ?? "", CultureInfo.InvariantCulture);

    /// <summary>The text as it stands between the quotes of a JSON string, but with all letters as they are; "null" for none.</summary>
    public string EscapedText
    {
        get
        {
            if (Text is not { } text)
                return "null";
            StringBuilder escaped = new();
            Escape(escaped, text, last: char.MaxValue);
            return escaped.ToString();
        }
    }

    /// <summary>Adds or replaces a member of an object; the value is anything that <see cref="Write"/> takes.</summary>
    public void Set(string member, object? value) =>
        (node as JsonObject ?? throw new InvalidOperationException($"{member} cannot be set on what is no object"))[member] = JsonNode.Parse(Write(value));

    /// <summary>
    /// The JSON text of a number, text, flag, enumeration value (as a number), <see cref="Json"/>, list of these, or
    /// record, whose public fields are its members in the order of their declaration.
    /// </summary>
    public static string Write(object? value)
    {
        StringBuilder text = new();
        Write(text, value);
        return text.ToString();
    }

    public override string ToString() => Write(node);

    public IEnumerator<Json> GetEnumerator()
    {
        if (node is JsonArray array)
            foreach (JsonNode? element in array)
                yield return new Json(element);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Equals(Json other) => ReferenceEquals(node, other.node);
    public override bool Equals(object? other) => other is Json json && Equals(json);
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(node);
    public static bool operator ==(Json a, Json b) => a.Equals(b);
    public static bool operator !=(Json a, Json b) => !a.Equals(b);

    static void Write(StringBuilder to, object? value)
    {
        switch (value)
        {
            case null: to.Append("null"); break;
            case Json json: Write(to, json.node); break;
            case string text: Quote(to, text); break;
            case bool flag: to.Append(flag ? "true" : "false"); break;
            case Enum choice: to.Append(choice.ToString("D")); break;
            case JsonObject members: List(to, '{', members, '}', member => Member(to, member.Key, member.Value)); break;
            case JsonArray array: List(to, '[', array, ']', element => Write(to, element)); break;
            case JsonValue single when single.GetValueKind() == JsonValueKind.String: Quote(to, single.ToString()); break;
            case JsonValue single: to.Append(single.ToJsonString()); break;
            case IFormattable number when value.GetType().IsPrimitive || value is decimal: to.Append(number.ToString(null, CultureInfo.InvariantCulture)); break;
            case IEnumerable list: List(to, '[', list.Cast<object?>(), ']', element => Write(to, element)); break;
            default:
                FieldInfo[] fields = value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);
                Array.Sort(fields, static (a, b) => a.MetadataToken.CompareTo(b.MetadataToken));
                List(to, '{', fields, '}', field => Member(to, field.Name, field.GetValue(value)));
                break;
        }
    }

    static void List<T>(StringBuilder to, char first, IEnumerable<T> parts, char last, Action<T> write)
    {
        to.Append(first);
        bool more = false;
        foreach (T part in parts)
        {
            if (more)
                to.Append(',');
            more = true;
            write(part);
        }
        to.Append(last);
    }

    static void Member(StringBuilder to, string name, object? value)
    {
        Quote(to, name);
        to.Append(':');
        Write(to, value);
    }

    static void Quote(StringBuilder to, string text)
    {
        to.Append('"');
        Escape(to, text, last: '~');
        to.Append('"');
    }

    /// <summary>Characters after the last one are written as numbers too.</summary>
    static void Escape(StringBuilder to, string text, char last)
    {
        foreach (char c in text)
            switch (c)
            {
                case '"': to.Append("\\\""); break;
                case '\\': to.Append("\\\\"); break;
                case '\b': to.Append("\\b"); break;
                case '\t': to.Append("\\t"); break;
                case '\n': to.Append("\\n"); break;
                case '\f': to.Append("\\f"); break;
                case '\r': to.Append("\\r"); break;
                default: _ = c < ' ' || c > last ? to.Append("\\u").Append(((int)c).ToString("X4")) : to.Append(c); break;
            }
    }
}
