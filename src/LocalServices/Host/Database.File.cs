using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;

namespace Cairnwake.LocalServices;

/// <summary>Where it lies, what has become of that meanwhile, and how it comes back from its copy.</summary>
public sealed partial class Database
{
    const int Busy = 5, ReadOnly = 8, InputOutput = 10, Damaged = 11, Full = 13, CannotOpen = 14, NoDatabase = 26;

    /// <summary>The disk has lost a part of the file, or all behind it: kinds of <see cref="InputOutput"/> that no room on the disk would mend.</summary>
    const int Unreadable = InputOutput | 33 << 8, CutOff = InputOutput | 2 << 8;

    /// <summary>Where a database tells who may write it.</summary>
    const int WriteVersion = 18;

    /// <summary>Asks whether an open file was moved or deleted.</summary>
    const int HasMoved = 20;

    /// <summary>Another program may hold the file for so many seconds.</summary>
    const int Patience = 3;

    /// <summary>Nothing can be stored for now, through no fault of the game: the disk is full, or not for us to write on.</summary>
    internal static bool IsDisk(Exception e) =>
        e is UnauthorizedAccessException or IOException or SqliteException { SqliteErrorCode: Busy or ReadOnly or InputOutput or Full or CannotOpen, SqliteExtendedErrorCode: not (Unreadable or CutOff) };

    static bool IsDamage(SqliteException e) =>
        e.SqliteErrorCode is Damaged or NoDatabase || e.SqliteExtendedErrorCode is Unreadable or CutOff || e.Message.Contains("malformed JSON");

    /// <summary>Another window may have found the file damaged meanwhile, and put another one in its place.</summary>
    SqliteTransaction Begin()
    {
        while (true)
        {
            connection ??= OpenWhole();
            SqliteTransaction transaction = connection.BeginTransaction();
            if (!IsReplaced)
                return transaction;
            transaction.Dispose();
            Close();
            if (file is not null && LastAside(file) is { } aside)
                Damage = new Damage { file = aside };
        }
    }

    SqliteConnection OpenWhole()
    {
        if (file is null)
            return Open(null);
        bool isThere = new FileInfo(file) is { Exists: true, Length: > 1 }; // one byte is taken for nothing, too
        if (!isThere && (File.Exists(CopyOf(file)) || File.Exists(NextOf(file))))
            throw new SqliteException("it is gone", Damaged);
        if (isThere && IsForLaterVersions(file))
            throw new SqliteException("it could only be read", Damaged);
        SqliteConnection opened = Open(file);
        try
        {
            if (!Salvage.IsWhole(opened))
                throw new SqliteException("it is not whole", Damaged);
            Salvage.Seal(opened);
        }
        catch
        {
            opened.Dispose();
            throw;
        }
        Copy(opened, file);
        Damage ??= Salvage.Untold(opened);
        return opened;
    }

    /// <summary>Its header says so, though there are none: nothing could be stored, as if the disk were at fault.</summary>
    static bool IsForLaterVersions(string file)
    {
        using FileStream header = new(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        header.Position = WriteVersion;
        try
        {
            return header.ReadByte() > 2;
        }
        catch (IOException)
        {
            return false; // nobody can read it, which shows when it is opened
        }
    }

    static string CopyOf(string file) => file + ".copy";

    /// <summary>What is to take its place, or that of its copy.</summary>
    static string NextOf(string file) => file + ".new";

    /// <summary>Renews the copy while others go on with their turns: a server runs for months, and its copy is what can be taken away.</summary>
    public void RenewCopy()
    {
        if (file is null)
            return;
        try
        {
            using SqliteConnection beside = Open(file);
            if (Salvage.IsWhole(beside))
            {
                Copy(beside, file);
                return;
            }
        }
        catch (Exception e) when (IsDisk(e))
        {
            log.Warning($"No copy of {file} could be made: {e.Message}");
            return;
        }
        catch (SqliteException)
        {
            // It isn't even a database any more.
        }
        lock (turn)
            Close(); // the next turn opens it anew, and restores it
    }

    void Copy(SqliteConnection from, string file)
    {
        string next = NextOf(CopyOf(file));
        using IDisposable? _ = SafeFile.Lock(next); // several windows may start at once
        try
        {
            Make(next, () =>
            {
                using (SqliteConnection to = Open(next, "pragma journal_mode = off"))
                    from.BackupDatabase(to);
                File.Move(next, CopyOf(file), overwrite: true);
                return true;
            });
        }
        catch (Exception e) when (IsDisk(e))
        {
            log.Warning($"No copy of {file} could be made: {e.Message}");
        }
    }

    /// <summary>Puts the damaged file aside and another one in its place, with all that can be read in it, and the rest from its copy, for the game has to go on.</summary>
    void Rescue(string file, string why)
    {
        Close();
        using IDisposable? _ = SafeFile.Lock(file);
        if (IsRescued(file))
            return;
        string next = NextOf(file);
        using SqliteConnection? damaged = Salvage.Hold(file); // until another one is there, for other windows may be about to store something
        Damage damage = (File.Exists(file) ? null : Salvage.Finished(next)) // an earlier run has ended while it put the damaged one aside
            ?? Make(next, () => Salvage.Copy(damaged, CopyOf(file), next, $"{file}.damaged-{now():yyyyMMddHHmmss}"));
        foreach (string part in (string[])["", "-wal", "-shm"])
            if (File.Exists(file + part))
                File.Move(file + part, damage.file + part, overwrite: true);
        File.Move(next, file);
        log.Error($"{file} is damaged and lies in {damage.file} now; {damage.saved} records could be saved, and {damage.restored} came from its copy: {why}");
    }

    /// <summary>Half a file would take the room that the game needs.</summary>
    static T Make<T>(string next, Func<T> work)
    {
        File.Delete(next);
        try
        {
            return work();
        }
        catch
        {
            File.Delete(next);
            throw;
        }
    }

    /// <summary>Another window was first.</summary>
    bool IsRescued(string file)
    {
        if (LastAside(file) is not { } aside)
            return false;
        try
        {
            connection = OpenWhole();
            Damage ??= new Damage { file = aside };
            return true;
        }
        catch (SqliteException e) when (!IsDisk(e))
        {
            return false;
        }
    }

    /// <summary>The damaged file that was put aside last.</summary>
    static string? LastAside(string file) => Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder && Directory.Exists(folder)
        ? Directory.GetFiles(folder, $"{Path.GetFileName(file)}.damaged-*").Where(aside => char.IsDigit(aside[^1])).Max(StringComparer.Ordinal)
        : null;

    /// <summary>The open file is not the one any more that lies in its place.</summary>
    bool IsReplaced => file is not null && sqlite3_file_control(connection!.Handle!.DangerousGetHandle(), "main", HasMoved, out int hasMoved) == 0 && hasMoved != 0;

    [DllImport("e_sqlite3")]
    static extern int sqlite3_file_control(nint database, string name, int question, out int answer);

    void Close()
    {
        connection?.Dispose();
        connection = null;
        tables.Clear();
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

    public void Dispose()
    {
        lock (turn)
        {
            if (file is not null && connection is not null && !IsReplaced && Salvage.IsWhole(connection))
                Copy(connection, file);
            Close();
        }
    }
}
