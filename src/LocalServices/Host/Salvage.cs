using Microsoft.Data.Sqlite;

namespace Cairnwake.LocalServices;

/// <summary>Reads what can still be read in a damaged database, record by record, and the rest from an older copy.</summary>
static class Salvage
{
    /// <summary>Tells how many records could be saved, and how many came from the copy.</summary>
    public static (int Saved, int Restored) Copy(string damaged, string copy, SqliteConnection to)
    {
        using SqliteTransaction transaction = to.BeginTransaction();
        HashSet<string> whole = [];
        int saved = 0;
        if (File.Exists(damaged))
            Read(damaged, "pragma writable_schema = on", (table, from) => // a file that was cut off is read as far as it goes
            {
                if (IsReadable(table, from))
                    whole.Add(table);
                saved += Copy(table, from, to);
            });
        // What a table that is whole lacks was deleted since.
        int restored = 0;
        if (File.Exists(copy))
            Read(copy, "pragma query_only = on", (table, from) => restored += whole.Contains(table) ? 0 : Copy(table, from, to));
        transaction.Commit();
        return (saved, restored);
    }

    public static List<string> Tables(SqliteConnection from)
    {
        List<string> names = [];
        using SqliteCommand list = Database.Command(from, "select name from sqlite_master where type = 'table' and name not like 'sqlite%'");
        using SqliteDataReader rows = list.ExecuteReader();
        while (rows.Read())
            names.Add(rows.GetString(0));
        return names;
    }

    /// <summary>Each record of it makes sense.</summary>
    public static bool IsReadable(string table, SqliteConnection from)
    {
        try
        {
            using SqliteCommand damaged = Database.Command(from, $"select 1 from {table} where not json_valid(data) limit 1");
            return damaged.ExecuteScalar() is null;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    static void Read(string file, string settings, Action<string, SqliteConnection> take)
    {
        try
        {
            using SqliteConnection from = Database.Open(file, settings);
            foreach (string table in Tables(from))
                take(table, from);
        }
        catch (SqliteException)
        {
            // Nothing more in it makes sense.
        }
    }

    /// <summary>Without those that are there already.</summary>
    static int Copy(string table, SqliteConnection from, SqliteConnection to)
    {
        Run(Database.NewTable(table));
        int copied = 0;
        long last = Convert.ToInt64(Database.Command(from, "select seq from sqlite_sequence where name = $0", table).ExecuteScalar());
        for (long id = 0; id <= last; id++)
            try
            {
                using SqliteCommand next = Database.Command(from, $"select id, key, data from {table} where id >= $0 and json_valid(data) order by id limit 1", id);
                using SqliteDataReader row = next.ExecuteReader();
                if (!row.Read())
                    break;
                id = row.GetInt64(0);
                copied += Run($"insert or ignore into {table} (id, key, data) values ($0, $1, $2)", id, row.GetValue(1), row.GetString(2));
            }
            catch (SqliteException)
            {
                // On to the next one.
            }
        // Numbers of lost records are not given again, for others may still name them.
        last = Math.Max(last, Convert.ToInt64(Database.Command(to, "select seq from sqlite_sequence where name = $0", table).ExecuteScalar()));
        Run("delete from sqlite_sequence where name = $0", table);
        Run("insert into sqlite_sequence (name, seq) values ($0, $1)", table, last);
        return copied;

        int Run(string text, params object[] values)
        {
            using SqliteCommand command = Database.Command(to, text, values);
            return command.ExecuteNonQuery();
        }
    }
}
