using System.Collections.Concurrent;
using System.Reflection;

namespace Cairnwake.Game;

/// <summary>How a field of a record is read from an answer, where that isn't plain.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromAnswerAttribute(string member = "") : Attribute
{
    /// <summary>The member, unless it has the field's name; # stands for 1, 2 and so on, one for each place of an array.</summary>
    public string Member => member;

    /// <summary>Read it also from an answer that lacks it: a number becomes 0, and a missing date is an error.</summary>
    public bool Always { get; init; }
}

/// <summary>
/// Fills the public fields of the player's records from the objects of an answer, each from the member of its name, which
/// may begin with a small letter. What an answer lacks stays as it was, so that it can tell a new record as well as a
/// change. A flag is set by 1 alone. Properties are the record's own.
/// </summary>
public static class AnswerFields
{
    static readonly ConcurrentDictionary<Type, Field[]> plans = [];

    /// <summary>Returns true, as the record's own reader does.</summary>
    public static bool Fill(this Json json, object record)
    {
        foreach (Field field in plans.GetOrAdd(record.GetType(), static type =>
            [.. type.GetFields(BindingFlags.Instance | BindingFlags.Public).Select(info => new Field(info))]))
            field.Read(json, record);
        return true;
    }

    sealed class Field(FieldInfo info)
    {
        readonly FromAnswerAttribute? from = info.GetCustomAttribute<FromAnswerAttribute>();
        readonly string small = char.ToLowerInvariant(info.Name[0]) + info.Name[1..];

        public void Read(Json json, object record)
        {
            string member = from is { Member.Length: > 0 } ? from.Member : json.Has(info.Name) ? info.Name : small;
            if (info.GetValue(record) is Array places)
            {
                for (int i = 0; i < places.Length; i++)
                    if (member.Replace("#", $"{i + 1}") is var numbered && json.Has(numbered))
                        places.SetValue(Value(json[numbered], places.GetType().GetElementType()!), i);
            }
            else if (json.Has(member) || from is { Always: true })
            {
                info.SetValue(record, Value(json[member], info.FieldType));
            }
        }

        static object Value(Json value, Type type) =>
            type == typeof(int) ? value.Int
            : type == typeof(bool) ? value.Int == 1
            : type == typeof(string) ? value.Text ?? ""
            : type == typeof(DateTime) ? value.Date
            : throw new NotSupportedException($"Answers have no {type.Name}");
    }
}
