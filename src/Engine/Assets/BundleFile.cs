/*
 * Writes many named byte blocks into one file and reads back the list of where each one lies. An
 * index comes first and the blocks follow without gaps, in the order of the index. Write can't
 * know where the blocks begin until the index is complete, so it stores places counted from the
 * index's end. ReadIndex adds that position, so the offsets it returns count from the start of the
 * stream.
 */
using System.Text;

namespace Cairnwake.Engine;

/// <summary>Where one asset lies in a bundle's file.</summary>
public sealed record BundleEntry(string Kind, string Name, long Offset, int Length);

/// <summary>
/// The file form of a bundle: "CWB1", the number of entries, for each its kind, name, place and length, then their bytes.
/// </summary>
public static class BundleFile
{
    static readonly byte[] Magic = "CWB1"u8.ToArray();

    /// <summary>
    /// The index is built in memory first. The old file keeps its content until the finished one
    /// takes its name.
    /// </summary>
    public static void Write(string file, IEnumerable<(string Kind, string Name, byte[] Bytes)> assets)
    {
        (string Kind, string Name, byte[] Bytes)[] all = [.. assets];
        using MemoryStream head = new();
        using (BinaryWriter writer = new(head, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(Magic);
            writer.Write(all.Length);
            // Blocks of 5 and 7 bytes get the places 0 and 5.
            long place = 0;
            foreach ((string kind, string name, byte[] bytes) in all)
            {
                writer.Write(kind);
                writer.Write(name);
                writer.Write(place);
                writer.Write(bytes.Length);
                place += bytes.Length;
            }
        }
        string next = file + ".new";
        using (FileStream stream = File.Create(next))
        {
            head.WriteTo(stream);
            foreach ((_, _, byte[] bytes) in all)
                stream.Write(bytes);
        }
        File.Move(next, file, overwrite: true);
    }

    /// <summary>The entries with places in the file. Throws <see cref="InvalidDataException"/> for a damaged one.</summary>
    public static List<BundleEntry> ReadIndex(Stream stream)
    {
        try
        {
            using BinaryReader reader = new(stream, Encoding.UTF8, leaveOpen: true);
            // A stream that is too short gives fewer bytes here rather than an exception, and
            // those don't match either.
            if (!reader.ReadBytes(Magic.Length).AsSpan().SequenceEqual(Magic))
                throw new InvalidDataException("it does not begin as a bundle does");
            int count = reader.ReadInt32();
            // An entry takes at least 14 bytes: one for the length of each string, eight for the
            // place, four for the length. Checking before the list is made keeps a damaged count
            // from reserving huge memory.
            if (count < 0 || count > stream.Length / 14)
                throw new InvalidDataException($"it claims to hold {count} assets");
            List<BundleEntry> entries = new(count);
            for (int i = 0; i < count; i++)
                entries.Add(new BundleEntry(reader.ReadString(), reader.ReadString(), reader.ReadInt64(), reader.ReadInt32()));
            long start = stream.Position;
            for (int i = 0; i < count; i++)
            {
                // An offset below the start means that the stored place was negative.
                BundleEntry entry = entries[i] = entries[i] with { Offset = entries[i].Offset + start };
                if (entry.Length < 0 || entry.Offset < start || entry.Offset + entry.Length > stream.Length)
                    throw new InvalidDataException($"{entry.Kind} {entry.Name} reaches past its end");
            }
            return entries;
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException or ArgumentException)
        {
            throw new InvalidDataException("it is cut off in its list of assets", e);
        }
    }
}
