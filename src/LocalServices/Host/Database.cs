using System.Reflection;
using System.Text.Json;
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

/// <summary>The damaged file, where it lies now, and whether anything in it or in its copy could still be read.</summary>
sealed record Damage(string File, bool IsAllLost);

/// <summary>
/// The one file with everything that lasts: a table for each kind of record. It is used in turns, and a turn is done
/// wholly or not at all: what changed in the records that it found is stored at its end, and nothing if it failed.
/// Whenever the file is found to be whole, at its first use and at the end, it leaves a copy beside it for the day on
/// which it isn't.
/// </summary>
public sealed class Database(string? file, Func<DateTime> now, Log log) : IDisposable
{
    const int Busy = 5, ReadOnly = 8, InputOutput = 10, Damaged = 11, Full = 13, CannotOpen = 14, NoDatabase = 26;

    /// <summary>Another program may hold the file for so many seconds.</summary>
    const int Patience = 3;

    readonly Lock turn = new();
    readonly HashSet<Type> tables = [];
    readonly Dictionary<(Type, int), (Record Record, string Stored)> found = [];
    SqliteConnection? connection;

    /// <summary>The server's time. It stands still during a turn.</summary>
    public DateTime Now { get; private set; }

    /// <summary>Something was damaged, and what could be read was saved. Whoever tells the player takes it back.</summary>
    internal Damage? Damage { get; set; }

    /// <summary>If the file turns out to be damaged, the work is done again with what could be saved of it.</summary>
    public T Turn<T>(Func<T> work)
    {
        lock (turn)
            try
            {
                return Try(work);
            }
            catch (SqliteException e) when (file is not null && (e.SqliteErrorCode is Damaged or NoDatabase || e.Message.Contains("malformed JSON")))
            {
                Rescue(file, e.Message);
                return Try(work);
            }
    }

    /// <summary>Nothing can be stored for now, through no fault of the game: the disk is full, or not for us to write on.</summary>
    internal static bool IsDisk(Exception e) =>
        e is UnauthorizedAccessException or IOException or SqliteException { SqliteErrorCode: Busy or ReadOnly or InputOutput or Full or CannotOpen };

    T Try<T>(Func<T> work)
    {
        connection ??= OpenWhole();
        Now = now();
        using SqliteTransaction transaction = connection.BeginTransaction();
        try
        {
            T result = work();
            foreach ((Record record, string stored) in found.Values)
            {
                record.Settle();
                if (Wire.Store(record) is { } text && text != stored)
                    Run($"update {record.GetType().Name} set key = $0, data = $1 where id = $2", record.Key, text, record.id);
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
        using SqliteCommand command = Command($"select id, data from {Table<T>()} where {condition}", values);
        using SqliteDataReader rows = command.ExecuteReader();
        while (rows.Read())
            records.Add(Take<T>(rows.GetInt32(0), rows.GetString(1), isKept));
        return records;
    }

    public T Add<T>(T record) where T : Record
    {
        record.Settle();
        string text = Wire.Store(record);
        Run($"insert into {Table<T>()} (key, data) values ($0, $1)", record.Key, text);
        record.id = Number("select last_insert_rowid()");
        found.Add((typeof(T), record.id), (record, text));
        return record;
    }

    /// <summary>Lets conditions see it in this turn already.</summary>
    public void Save(Record record)
    {
        record.Settle();
        Run($"update {record.GetType().Name} set data = $0 where id = $1", Wire.Store(record), record.id);
    }

    public void Delete<T>(T record) where T : Record
    {
        Run($"delete from {Table<T>()} where id = $0", record.id);
        found.Remove((typeof(T), record.id));
    }

    /// <summary>Deletes all but the newest.</summary>
    public void Keep<T>(int count) where T : Record => Run($"delete from {Table<T>()} where id <= (select max(id) from {Table<T>()}) - $0", count);

    /// <summary>How the record stood before this turn.</summary>
    internal string Before(Record record) => found[(record.GetType(), record.id)].Stored;

    public void Dispose()
    {
        lock (turn)
        {
            if (file is not null && connection is not null && IsWhole(connection))
                Copy(connection, file);
            connection?.Dispose();
            connection = null;
        }
    }

    /// <summary>One record is one object for the whole turn, however often it is found.</summary>
    T Take<T>(int id, string stored, bool isKept) where T : Record
    {
        if (found.TryGetValue((typeof(T), id), out (Record Record, string Stored) known))
            return (T)known.Record;
        T record;
        try
        {
            record = Wire.Restore<T>(stored);
        }
        catch (JsonException e) when (Number("select json_valid($0)", stored) == 0)
        {
            throw new SqliteException(e.Message, Damaged);
        }
        record.id = id;
        if (isKept)
            found.Add((typeof(T), id), (record, stored));
        return record;
    }

    string Table<T>()
    {
        string name = typeof(T).Name;
        if (tables.Add(typeof(T)))
            Run(string.Join("; ", Indexes(typeof(T)).Prepend(NewTable(name))));
        return name;
    }

    static IEnumerable<string> Indexes(Type table) =>
        from field in table.GetFields()
        where field.GetCustomAttribute<IndexedAttribute>() is not null
        let places = field.FieldType.IsArray ? ((Array)field.GetValue(Activator.CreateInstance(table))!).Length : 0
        from place in places > 0 ? Enumerable.Range(0, places).Select(place => $"[{place}]") : [""]
        let member = $"data->>'{(places > 0 ? "$." : "")}{field.Name}{place}'"
        select $"create index if not exists {table.Name}_{field.Name}{place.Trim('[', ']')} on {table.Name} ({(field.FieldType == typeof(string) ? $"lower({member})" : member)})";

    internal static string NewTable(string name) =>
        $"create table if not exists {name} (id integer primary key autoincrement, key text, data text not null); create index if not exists {name}Key on {name} (key)";

    SqliteConnection OpenWhole()
    {
        if (file is null)
            return Open(null);
        if (new FileInfo(file) is not { Exists: true, Length: > 0 } && File.Exists(CopyOf(file)))
            throw new SqliteException("it is gone", Damaged);
        SqliteConnection opened = Open(file);
        try
        {
            if (!IsWhole(opened))
                throw new SqliteException("it is not whole", Damaged);
        }
        catch
        {
            opened.Dispose();
            throw;
        }
        Copy(opened, file);
        return opened;
    }

    static string CopyOf(string file) => file + ".copy";

    static bool IsWhole(SqliteConnection opened)
    {
        try
        {
            using SqliteCommand check = Command(opened, "pragma integrity_check(1)");
            return "ok".Equals(check.ExecuteScalar()) && Salvage.Tables(opened).TrueForAll(table => Salvage.IsReadable(table, opened));
        }
        catch (SqliteException e) when (!IsDisk(e))
        {
            return false;
        }
    }

    void Copy(SqliteConnection from, string file)
    {
        string next = CopyOf(file) + ".new";
        using IDisposable? _ = SafeFile.Lock(next); // several windows may start at once
        try
        {
            File.Delete(next);
            using (SqliteConnection to = Open(next, "pragma journal_mode = off"))
                from.BackupDatabase(to);
            File.Move(next, CopyOf(file), overwrite: true);
        }
        catch (Exception e) when (IsDisk(e))
        {
            log.Warning($"No copy of {file} could be made: {e.Message}");
        }
    }

    /// <summary>Puts the damaged file aside and takes over what can be read in it, and the rest from its copy, for the game has to go on.</summary>
    void Rescue(string file, string why)
    {
        connection?.Dispose();
        connection = null;
        string aside = $"{file}.damaged-{now():yyyyMMddHHmmss}";
        foreach (string part in (string[])["-wal", "-shm", ""])
            if (File.Exists(file + part))
                File.Move(file + part, aside + part, overwrite: true);
        connection = Open(file);
        (int saved, int restored) = Salvage.Copy(aside, CopyOf(file), connection);
        Damage = new Damage(aside, saved + restored == 0);
        log.Error($"{file} is damaged and lies in {aside} now; {saved} records could be saved, and {restored} came from its copy: {why}");
    }

    internal static SqliteConnection Open(string? file, string settings = "pragma journal_mode = wal; pragma synchronous = normal")
    {
        if (file is not null)
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        SqliteConnection opened = new(new SqliteConnectionStringBuilder { DataSource = file ?? ":memory:", Pooling = false, DefaultTimeout = Patience }.ToString());
        try
        {
            opened.Open();
            using SqliteCommand command = Command(opened, settings);
            command.ExecuteNonQuery();
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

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
