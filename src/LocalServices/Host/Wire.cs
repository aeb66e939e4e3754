using System.Globalization;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Cairnwake.LocalServices;

/// <summary>
/// How records are written, in the database and to the game: public fields under their own names, dates as the game
/// reads them, and a flag as 1 or not at all, for the game often asks only whether it is there.
/// </summary>
static class Wire
{
    static readonly JsonSerializerOptions Stored = Options(alsoZeros: false), Sent = Options(alsoZeros: true);

    /// <summary>The shortest text that restores the record.</summary>
    public static string Store(Record record) => JsonSerializer.Serialize(record, record.GetType(), Stored);

    public static Record Restore(string text, Type kind) => (Record)JsonSerializer.Deserialize(text, kind, Stored)!;

    public static JsonObject Node(string stored) => (JsonObject)JsonNode.Parse(stored)!;

    /// <summary>The value for an answer, in which a zero means one.</summary>
    public static JsonNode? Send(object? value) => value is JsonNode node ? node.DeepClone() : JsonSerializer.SerializeToNode(value, Sent);

    static JsonSerializerOptions Options(bool alsoZeros) => new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = alsoZeros ? JsonIgnoreCondition.WhenWritingNull : JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new Dates(), new Flags() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOut } },
    };

    static void LeaveOut(JsonTypeInfo type)
    {
        object? fresh = type.CreateObject?.Invoke();
        foreach (JsonPropertyInfo member in type.Properties.ToArray())
            if (type.Type.GetFields().Length > 0 && member.AttributeProvider is PropertyInfo)
                type.Properties.Remove(member); // computed from the fields
            else if (member.PropertyType == typeof(bool))
                member.ShouldSerialize = static (_, value) => value is true;
            else if (member.PropertyType == typeof(DateTime))
                member.ShouldSerialize = static (_, value) => value is DateTime date && date != default;
            else if (fresh is not null && member.Get?.Invoke(fresh) is int and not 0)
                member.ShouldSerialize = static (_, _) => true; // a zero that is left out would come back as what a new record has
    }

    sealed class Dates : JsonConverter<DateTime>
    {
        const string Form = "yyyy-MM-dd HH:mm:ss";

        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            DateTime.ParseExact(reader.GetString()!, Form, CultureInfo.InvariantCulture);

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString(Form, CultureInfo.InvariantCulture));
    }

    sealed class Flags : JsonConverter<bool>
    {
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetInt32() != 0;
        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) => writer.WriteNumberValue(value ? 1 : 0);
    }
}
