using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Cairnwake.LocalServices;

/// <summary>
/// Something that lasts. Its public fields are kept; an identifier is given when it is added. Its key, if it has one,
/// finds it quickly.
/// </summary>
public abstract class Record
{
    public int id;

    protected internal virtual string? Key => null;

    /// <summary>Works out anew what is kept beside its source, to be looked for.</summary>
    protected internal virtual void Settle() { }
}

/// <summary>Records are looked for by this field, and found without reading all of them. An array has an index for each place, and of a text only lower(...) is found so.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IndexedAttribute : Attribute;

/// <summary>The file was damaged once, and nobody has been told yet.</summary>
sealed class Damage : Record
{
    /// <summary>Where it lies now.</summary>
    public string file = "";

    /// <summary>How many records could still be read in it, and how many only in its copy.</summary>
    public int saved, restored;
    public bool isAllLost;

    /// <summary>The players among the latter, who may miss what they did last.</summary>
    public List<int> players = [];
}

/// <summary>
/// The one file with everything that lasts: a table for each kind of record. It is used in turns, and a turn is done
/// wholly or not at all: what changed in the records that it found is stored at its end, and nothing if it failed.
/// Each record bears a seal, which shows whether it still is what was stored. Whenever all of them do, at the file's first
/// use and at the end, it leaves a copy beside it for the day on which one doesn't.
/// </summary>
public sealed partial class Database(string? file, Func<DateTime> now, Log log) : IDisposable
{
    const string Change = "update {0} set key = $1, data = $2, seal = $3 where id = $0";

    readonly Lock turn = new();
    readonly SemaphoreSlim line = new(1);
    readonly HashSet<Type> tables = [];
    readonly Dictionary<(Type, int), (Record Record, string Stored)> found = [];
    SqliteConnection? connection;

    /// <summary>The server's time. It stands still during a turn.</summary>
    public DateTime Now { get; private set; }

    /// <summary>Something was damaged, and what could be read was saved. Whoever tells the player takes it back, here and in the file.</summary>
    internal Damage? Damage { get; set; }

    /// <summary>If the file turns out to be damaged, the work is done again with what could be saved of it.</summary>
    public T Turn<T>(Func<T> work)
    {
        lock (turn)
            try
            {
                return Try(work);
            }
            catch (SqliteException e) when (file is not null && (IsDamage(e) || connection is null && !IsDisk(e)))
            {
                Rescue(file, e.Message);
                return Try(work);
            }
    }

    /// <summary>The same for requests, of which there may be many: they wait in the order in which they came, and no thread waits with them.</summary>
    public async Task<T> TurnInLine<T>(Func<T> work)
    {
        await line.WaitAsync();
        try
        {
            return Turn(work);
        }
        finally
        {
            line.Release();
        }
    }

    T Try<T>(Func<T> work)
    {
        using SqliteTransaction transaction = Begin();
        Now = now();
        try
        {
            T result = work();
            foreach ((Record record, string stored) in found.Values)
            {
                record.Settle();
                if (Wire.Store(record) is var text && text != stored)
                    Write(Change, record, text);
            }
            transaction.Commit();
            return result;
        }
        catch
        {
            tables.Clear(); // some may have been made in this turn
            throw;
        }
        finally
        {
            found.Clear();
        }
    }

    public T? Find<T>(int id) where T : Record => Where<T>("id = $0", id).FirstOrDefault();

    public T? Find<T>(string key) where T : Record => Where<T>("key = $0", key).FirstOrDefault();

    public List<T> All<T>() where T : Record => Where<T>("true");

    /// <summary>
    /// Those for which an SQL condition holds, in which a member is written data->>'name' and a value $0, $1 and so on.
    /// It sees what was stored before this turn, and what was added in it.
    /// </summary>
    public List<T> Where<T>(string condition, params object[] values) where T : Record => Read<T>(condition, values, isKept: true);

    /// <summary>The same to read only: nobody asks afterwards whether they have changed, which saves time with many.</summary>
    public List<T> Look<T>(string condition, params object[] values) where T : Record => Read<T>(condition, values, isKept: false);

    /// <summary>The same as it is now: the condition finds what was stored, and <paramref name="isOne"/> says it of what this turn has changed.</summary>
    public List<T> Current<T>(Func<T, bool> isOne, string condition, params object[] values) where T : Record
    {
        Where<T>(condition, values);
        return [.. found.Values.Select(known => known.Record).OfType<T>().Where(isOne).OrderBy(record => record.id)];
    }

    /// <summary>The same to read only.</summary>
    public List<T> LookAtCurrent<T>(Func<T, bool> isOne, string condition, params object[] values) where T : Record =>
        [.. Look<T>(condition, values).Union(found.Values.Select(known => known.Record).OfType<T>()).Where(isOne).OrderBy(record => record.id)];

    /// <summary>Numbers that SQL works out of the stored records, row by row.</summary>
    public List<int[]> Numbers<T>(string columns, string rest, params object[] values) where T : Record
    {
        List<int[]> numbers = [];
        using SqliteCommand command = Command($"select {columns} from {Table<T>()} {rest}", values);
        using SqliteDataReader rows = command.ExecuteReader();
        while (rows.Read())
            numbers.Add([.. Enumerable.Range(0, rows.FieldCount).Select(column => rows.IsDBNull(column) ? 0 : rows.GetInt32(column))]);
        return numbers;
    }

    public int Count<T>(string condition, params object[] values) where T : Record => Numbers<T>("count(*)", $"where {condition}", values)[0][0];

    List<T> Read<T>(string condition, object[] values, bool isKept) where T : Record
    {
        List<T> records = [];
        foreach (Row row in Salvage.Rows(connection!, Table<T>(), $"where {condition}", values))
            records.Add(Take<T>(row, isKept));
        return records;
    }

    public T Add<T>(T record) where T : Record
    {
        record.Settle();
        string text = Wire.Store(record);
        record.id = 1 + Number("select coalesce(max(seq), 0) from sqlite_sequence where name = $0", Table<T>());
        Write("insert into {0} (id, key, data, seal) values ($0, $1, $2, $3)", record, text);
        found.Add((typeof(T), record.id), (record, text));
        return record;
    }

    /// <summary>Lets conditions see it in this turn already.</summary>
    public void Save(Record record)
    {
        record.Settle();
        Write(Change, record, Wire.Store(record));
    }

    void Write(string command, Record record, string text)
    {
        Row row = new(record.GetType().Name, record.id, record.Key, text, null);
        Run(string.Format(command, row.Table), row.Id, row.Key, row.Data, row.Sum);
    }

    public void Delete<T>(T record) where T : Record
    {
        Run($"delete from {Table<T>()} where id = $0", record.id);
        found.Remove((typeof(T), record.id));
    }

    /// <summary>How the record stood before this turn.</summary>
    internal string Before(Record record) => found[(record.GetType(), record.id)].Stored;

    /// <summary>One record is one object for the whole turn, however often it is found.</summary>
    T Take<T>(Row row, bool isKept) where T : Record
    {
        int id = (int)row.Id;
        if (found.TryGetValue((typeof(T), id), out (Record Record, string Stored) known))
            return (T)known.Record;
        if (!row.IsRight)
            throw new SqliteException($"{typeof(T).Name} {id} is not what was stored", Damaged);
        T record = (T)Wire.Restore(row.Data, typeof(T));
        record.id = id;
        if (isKept)
            found.Add((typeof(T), id), (record, row.Data));
        return record;
    }

    string Table<T>()
    {
        string name = typeof(T).Name;
        if (tables.Add(typeof(T)))
            Run(string.Join("; ", [$"create table if not exists {name} ({Row.Columns})", $"create index if not exists {name}Key on {name} (key)", .. Indexes(typeof(T))]));
        return name;
    }

    static IEnumerable<string> Indexes(Type table) =>
        from field in table.GetFields()
        where field.GetCustomAttribute<IndexedAttribute>() is not null
        let places = field.FieldType.IsArray ? ((Array)field.GetValue(Activator.CreateInstance(table))!).Length : 0
        from place in places > 0 ? Enumerable.Range(0, places).Select(place => $"[{place}]") : [""]
        let member = $"data->>'{(places > 0 ? "$." : "")}{field.Name}{place}'"
        select $"create index if not exists {table.Name}_{field.Name}{place.Trim('[', ']')} on {table.Name} ({(field.FieldType == typeof(string) ? $"lower({member})" : member)})";

    void Run(string text, params object?[] values)
    {
        using SqliteCommand command = Command(text, values);
        command.ExecuteNonQuery();
    }

    int Number(string text, params object?[] values)
    {
        using SqliteCommand command = Command(text, values); // the connection would remember it for ever
        return Convert.ToInt32(command.ExecuteScalar());
    }

    SqliteCommand Command(string text, object?[] values) => Command(connection!, text, values);

    internal static SqliteCommand Command(SqliteConnection connection, string text, params object?[] values)
    {
        SqliteCommand command = connection.CreateCommand();
        command.CommandText = text;
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i}", values[i] ?? DBNull.Value);
        return command;
    }
}
