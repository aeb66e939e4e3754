using Microsoft.Data.Sqlite;
using static Cairnwake.LocalServices.Database;

namespace Cairnwake.LocalServices;

/// <summary>Tells whether a database is whole, and reads what can still be read in one that isn't, record by record, and the rest from an older copy.</summary>
static class Salvage
{
    /// <summary>After so many numbers without a record that can be read, there is none to come.</summary>
    const int MostMisses = 10_000;

    /// <summary>No game has so many records: what counts on from there was damaged.</summary>
    const int MostRecords = int.MaxValue / 2;

    /// <summary>Nothing in it differs from what was stored.</summary>
    public static bool IsWhole(SqliteConnection opened)
    {
        try
        {
            return IsSound(opened, "integrity_check(1)") && Tables(opened).TrueForAll(table =>
            {
                long last = 0;
                foreach (Row row in Rows(opened, table))
                    if (!row.IsRight)
                        return false;
                    else
                        last = row.Id;
                return IsDefined(opened, table) && Last(opened, table) is var given && given >= last && given < MostRecords;
            });
        }
        catch (Exception e) when (!IsDisk(e))
        {
            return false;
        }
    }

    /// <summary>Seals the records of a file that an older version has left.</summary>
    public static void Seal(SqliteConnection opened)
    {
        using SqliteTransaction transaction = opened.BeginTransaction();
        foreach (string table in Tables(opened).Where(table => IsDefined(opened, table, Row.OldColumns)))
        {
            Run(opened, $"alter table {table} add column {Row.SealColumn}");
            foreach (Row row in Rows(opened, table).ToArray())
                Run(opened, $"update {table} set seal = $0 where id = $1", row.Sum, row.Id);
        }
        transaction.Commit();
    }

    /// <summary>Opens a damaged file, if that is still possible. Another window's turn in it comes to its end first, and no other begins.</summary>
    public static SqliteConnection? Hold(string file)
    {
        SqliteConnection? opened = Open(file, "pragma writable_schema = on");
        Try(() => opened is not null && Run(opened, "begin immediate") == 0);
        return opened;
    }

    /// <summary>
    /// Makes a new file with each record as it was stored, from the damaged one or else from its copy. One that is right in
    /// neither is taken as it is, if it makes sense. It also says what was damaged, and that this lies aside from then on.
    /// </summary>
    public static Damage Copy(SqliteConnection? file, string copy, string next, string aside)
    {
        using SqliteConnection? older = Open(copy, "pragma query_only = on");
        using SqliteConnection to = Database.Open(next, "pragma journal_mode = off");
        using SqliteTransaction transaction = to.BeginTransaction();
        Damage damage = new() { file = aside };
        foreach (string table in Row.Kinds.Keys)
        {
            Run(to, $"create table {table} ({Row.Columns})");
            Dictionary<long, Row> doubtful = [];
            bool isWhole = Read(file, table, row => damage.saved += Add(row), doubtful);
            if (!isWhole) // what a table that is whole lacks was deleted since
                Read(older, table, Restore, []);
            damage.saved += doubtful.Values.Sum(row => row.Record is { } record ? Add(row with { Key = record.Key }) : 0);
            // Numbers of lost records are not given again, for others may still name them.
            long last = new[] { Last(to, table), Last(file, table), Last(older, table) }.Where(last => last < MostRecords).Max();
            Run(to, "delete from sqlite_sequence where name = $0", table);
            Run(to, "insert into sqlite_sequence (name, seq) values ($0, $1)", table, last);
        }
        damage.isAllLost = damage.saved + damage.restored == 0;
        Add(new Row(nameof(Damage), 1 + Last(to, nameof(Damage)), null, Wire.Store(damage), null));
        transaction.Commit();
        return damage;

        void Restore(Row row)
        {
            if (Add(row) == 0)
                return;
            damage.restored++;
            if (row.Table == nameof(Player))
                damage.players.Add((int)row.Id);
        }

        int Add(Row row) => Run(to, $"insert or ignore into {row.Table} (id, key, data, seal) values ($0, $1, $2, $3)", row.Id, row.Key, row.Data, row.Sum);
    }

    /// <summary>What a file says of its own damage, until somebody has been told.</summary>
    public static Damage? Untold(SqliteConnection opened) =>
        Tables(opened).Contains(nameof(Damage)) ? Rows(opened, nameof(Damage)).Select(row => row.Record as Damage).LastOrDefault() : null;

    /// <summary>The same of one that <see cref="Copy"/> has made; none if that didn't come to its end.</summary>
    public static Damage? Finished(string next)
    {
        using SqliteConnection? opened = Open(next, "pragma query_only = on");
        return opened is not null && IsWhole(opened) ? Untold(opened) : null;
    }

    /// <summary>Reads a table as far as it goes, and tells whether that was all of it.</summary>
    static bool Read(SqliteConnection? from, string table, Action<Row> take, Dictionary<long, Row> doubtful)
    {
        if (from is null || !Try(() => Rows(from, table, "limit 0").Any() || true))
            return false;
        bool isAll = Try(() => IsDefined(from, table) && IsSound(from, $"quick_check({table})"));
        for (long id = 0, misses = 0; misses < MostMisses; id++)
        {
            Row[] next = [];
            if (Try(() => (next = [.. Rows(from, table, "where rowid >= $0 order by rowid limit 1", id)]).Length == 0))
                return isAll;
            if (next is [{ IsRight: true } row])
            {
                take(row);
                (id, misses) = (row.Id, 0);
                continue;
            }
            (isAll, misses) = (false, misses + 1);
            if (next is [{ Id: < MostRecords } other])
                doubtful[other.Id] = other; // what comes next is found by counting, for its number may be wrong
        }
        return false;
    }

    /// <summary>By their places, for the names of the columns may be damaged.</summary>
    public static IEnumerable<Row> Rows(SqliteConnection from, string table, string rest = "", params object[] values)
    {
        using SqliteCommand command = Command(from, $"select rowid, * from {table} {rest}", values);
        using SqliteDataReader rows = command.ExecuteReader();
        while (rows.Read())
            yield return new Row(table, rows.GetInt64(0), rows.IsDBNull(2) ? null : rows.GetString(2), rows.IsDBNull(3) ? "" : rows.GetString(3), rows.FieldCount < 5 || rows.IsDBNull(4) ? null : rows.GetInt64(4));
    }

    static List<string> Tables(SqliteConnection from)
    {
        List<string> names = [];
        using SqliteCommand list = Command(from, "select name from sqlite_master where type <> 'index' and name not like 'sqlite%'");
        using SqliteDataReader rows = list.ExecuteReader();
        while (rows.Read())
            names.Add(rows.GetString(0));
        return names;
    }

    static bool IsDefined(SqliteConnection from, string table) => IsDefined(from, table, Row.Columns) || IsDefined(from, table, Row.OldColumns);

    static bool IsDefined(SqliteConnection from, string table, string columns) =>
        $"CREATE TABLE {table} ({columns})".Equals(Value(from, "select sql from sqlite_master where name = $0", table));

    static bool IsSound(SqliteConnection opened, string check) => "ok".Equals(Value(opened, $"pragma {check}"));

    /// <summary>The last number that was given in a table.</summary>
    static long Last(SqliteConnection? from, string table)
    {
        long last = 0;
        Try(() => from is not null && (last = Convert.ToInt64(Value(from, "select seq from sqlite_sequence where name = $0", table))) > 0);
        return last;
    }

    static SqliteConnection? Open(string file, string settings)
    {
        SqliteConnection? opened = null;
        Try(() => File.Exists(file) && (opened = Database.Open(file, settings)) is not null);
        return opened;
    }

    /// <summary>False as well for what makes no sense.</summary>
    static bool Try(Func<bool> work)
    {
        try
        {
            return work();
        }
        catch (Exception e) when (e is SqliteException or InvalidCastException or OverflowException or FormatException)
        {
            return false;
        }
    }

    static object? Value(SqliteConnection connection, string text, params object[] values)
    {
        using SqliteCommand command = Command(connection, text, values);
        return command.ExecuteScalar();
    }

    static int Run(SqliteConnection connection, string text, params object?[] values)
    {
        using SqliteCommand command = Command(connection, text, values);
        return command.ExecuteNonQuery();
    }
}
