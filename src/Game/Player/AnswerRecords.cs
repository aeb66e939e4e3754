namespace Cairnwake.Game;

/// <summary>A record of the player's that reads itself from an answer, and tells whether it could.</summary>
public interface IAnswerRecord
{
    bool Parse(Json json);
}

/// <summary>How lists of records in answers reach those that the player holds.</summary>
public static class AnswerRecords
{
    /// <summary>
    /// Each record of the list has its number in the member <paramref name="key"/>. One that is held already reads on, unless
    /// the first of a number shall <paramref name="stay"/> as it is.
    /// </summary>
    public static void Merge<T>(this Dictionary<int, T> held, Json list, string key, bool stay = false) where T : IAnswerRecord, new()
    {
        foreach (Json entry in list)
            if (!held.TryGetValue(entry[key].Int, out T? record))
            {
                record = new();
                if (record.Parse(entry))
                    held.Add(entry[key].Int, record);
            }
            else if (!stay)
            {
                record.Parse(entry);
            }
    }

    /// <summary>Appends a new record for each of the list.</summary>
    public static void Append<T>(this List<T> held, Json list) where T : IAnswerRecord, new()
    {
        foreach (Json entry in list)
        {
            T record = new();
            if (record.Parse(entry))
                held.Add(record);
        }
    }

    /// <summary>Appends the numbers that are not there yet.</summary>
    public static void AppendNew(this List<int> held, Json list)
    {
        foreach (Json entry in list)
            if (!held.Contains(entry.Int))
                held.Add(entry.Int);
    }
}
