using System.Numerics;
using System.Runtime.InteropServices;

namespace Cairnwake.LocalServices;

/// <summary>A record as it lies in its table. The seal tells whether it is still what was stored; older files have none.</summary>
readonly record struct Row(string Table, long Id, string? Key, string Data, long? Seal)
{
    public const string OldColumns = "id integer primary key autoincrement, key text, data text not null", SealColumn = "seal integer", Columns = $"{OldColumns}, {SealColumn}";

    /// <summary>All kinds of records, by the names of their tables.</summary>
    public static readonly Dictionary<string, Type> Kinds =
        typeof(Record).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Record))).ToDictionary(type => type.Name);

    /// <summary>It is what was stored, as far as anybody can tell.</summary>
    public bool IsRight => Seal is { } seal ? seal == Sum : !Kinds.ContainsKey(Table) || Record is not null;

    /// <summary>None if it makes no sense.</summary>
    public Record? Record
    {
        get
        {
            try
            {
                return Wire.Restore(Data, Kinds[Table]);
            }
            catch (Exception)
            {
                return null; // whatever it was
            }
        }
    }

    /// <summary>The seal that it should have.</summary>
    public long Sum
    {
        get
        {
            uint sum = BitOperations.Crc32C(0, (ulong)Id);
            foreach (string text in (ReadOnlySpan<string>)[Table, Key ?? "", Data])
            {
                ReadOnlySpan<ulong> eights = MemoryMarshal.Cast<char, ulong>(text);
                foreach (ulong eight in eights)
                    sum = BitOperations.Crc32C(sum, eight);
                foreach (char rest in text.AsSpan(eights.Length * sizeof(ulong) / sizeof(char)))
                    sum = BitOperations.Crc32C(sum, rest);
            }
            return sum;
        }
    }
}
