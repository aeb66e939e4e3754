using Microsoft.Data.Sqlite;

namespace Cairnwake.LocalServices;

/// <summary>Reads what can still be read in a damaged database, record by record.</summary>
static class Salvage
{
    /// <summary>Tells how many records could be copied.</summary>
    public static int Copy(string file, SqliteConnection to)
    {
        using SqliteTransaction transaction = to.BeginTransaction();
        int saved = 0;
        try
        {
            using SqliteConnection from = Database.Open(file, "pragma writable_schema = on"); // a file that was cut off is read as far as it goes
            foreach (string table in Tables(from))
                saved += Copy(table, from, to);
        }
        catch (SqliteException)
        {
            // Nothing more in it makes sense.
        }
        transaction.Commit();
        return saved;
    }

    static List<string> Tables(SqliteConnection from)
    {
        List<string> names = [];
        using SqliteCommand list = Database.Command(from, "select name from sqlite_master where type = 'table' and name not like 'sqlite%'");
        using SqliteDataReader rows = list.ExecuteReader();
        while (rows.Read())
            names.Add(rows.GetString(0));
        return names;
    }

    static int Copy(string table, SqliteConnection from, SqliteConnection to)
    {
        Run(Database.NewTable(table));
        int saved = 0;
        long last = Convert.ToInt64(Database.Command(from, "select seq from sqlite_sequence where name = $0", table).ExecuteScalar());
        for (long id = 0; id <= last; id++)
            try
            {
                using SqliteCommand next = Database.Command(from, $"select id, key, data from {table} where id >= $0 and json_valid(data) order by id limit 1", id);
                using SqliteDataReader row = next.ExecuteReader();
                if (!row.Read())
                    break;
                id = row.GetInt64(0);
                Run($"insert into {table} (id, key, data) values ($0, $1, $2)", id, row.GetValue(1), row.GetString(2));
                saved++;
            }
            catch (SqliteException)
            {
                // On to the next one.
            }
        // Numbers of lost records are not given again, for others may still name them.
        Run("delete from sqlite_sequence where name = $0", table);
        Run("insert into sqlite_sequence (name, seq) values ($0, $1)", table, last);
        return saved;

        void Run(string text, params object[] values)
        {
            using SqliteCommand command = Database.Command(to, text, values);
            command.ExecuteNonQuery();
        }
    }
}
