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
}

/// <summary>
/// The one file with everything that lasts: a table for each kind of record. It is used in turns, and a turn is done
/// wholly or not at all: what changed in the records that it found is stored at its end, and nothing if it failed.
/// </summary>
public sealed class Database(string? file, Func<DateTime> now, Log log) : IDisposable
{
    const int Damaged = 11, NoDatabase = 26;

    readonly Lock turn = new();
    readonly HashSet<Type> tables = [];
    readonly Dictionary<(Type, int), (Record Record, string Stored)> found = [];
    SqliteConnection? connection;

    /// <summary>The server's time. It stands still during a turn.</summary>
    public DateTime Now { get; private set; }

    public T Turn<T>(Func<T> work)
    {
        lock (turn)
        {
            connection ??= Open();
            Now = now();
            using SqliteTransaction transaction = connection.BeginTransaction();
            try
            {
                T result = work();
                foreach ((Record record, string stored) in found.Values)
                    if (Wire.Store(record) is { } text && text != stored)
                        Run($"update {record.GetType().Name} set key = $0, data = $1 where id = $2", record.Key, text, record.id);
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
    }

    public T? Find<T>(int id) where T : Record => Where<T>("id = $0", id).FirstOrDefault();

    public T? Find<T>(string key) where T : Record => Where<T>("key = $0", key).FirstOrDefault();

    public List<T> All<T>() where T : Record => Where<T>("true");

    /// <summary>
    /// Those for which an SQL condition holds, in which a member is written data->>'name' and a value $0, $1 and so on.
    /// It sees what was stored before this turn.
    /// </summary>
    public List<T> Where<T>(string condition, params object[] values) where T : Record
    {
        List<T> records = [];
        using SqliteCommand command = Command($"select id, data from {Table<T>()} where {condition}", values);
        using SqliteDataReader rows = command.ExecuteReader();
        while (rows.Read())
            records.Add(Take<T>(rows.GetInt32(0), rows.GetString(1)));
        return records;
    }

    public T Add<T>(T record) where T : Record
    {
        Run($"insert into {Table<T>()} (key, data) values ($0, '{{}}')", record.Key);
        record.id = Convert.ToInt32(Command("select last_insert_rowid()", []).ExecuteScalar());
        found.Add((typeof(T), record.id), (record, "{}"));
        return record;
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
            connection?.Dispose();
    }

    /// <summary>One record is one object for the whole turn, however often it is found.</summary>
    T Take<T>(int id, string stored) where T : Record
    {
        if (found.TryGetValue((typeof(T), id), out (Record Record, string Stored) known))
            return (T)known.Record;
        T record = Wire.Restore<T>(stored);
        record.id = id;
        found.Add((typeof(T), id), (record, stored));
        return record;
    }

    string Table<T>()
    {
        string name = typeof(T).Name;
        if (tables.Add(typeof(T)))
            Run($"create table if not exists {name} (id integer primary key autoincrement, key text, data text not null); create index if not exists {name}Key on {name} (key)");
        return name;
    }

    /// <summary>A damaged file is put aside, for the game has to go on.</summary>
    SqliteConnection Open()
    {
        if (file is null)
            return Open(":memory:");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        try
        {
            return Open(file);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Damaged or NoDatabase)
        {
            string aside = $"{file}.damaged-{now():yyyyMMddHHmmss}";
            log.Error($"{file} is damaged and lies in {aside} now; all players begin anew: {e.Message}");
            File.Move(file, aside, overwrite: true);
            return Open(file);
        }
    }

    static SqliteConnection Open(string source)
    {
        SqliteConnection opened = new(new SqliteConnectionStringBuilder { DataSource = source, Pooling = false }.ToString());
        try
        {
            opened.Open();
            using SqliteCommand command = opened.CreateCommand();
            command.CommandText = "pragma journal_mode = wal; pragma synchronous = normal";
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

    SqliteCommand Command(string text, object?[] values)
    {
        SqliteCommand command = connection!.CreateCommand();
        command.CommandText = text;
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i}", values[i] ?? DBNull.Value);
        return command;
    }
}
