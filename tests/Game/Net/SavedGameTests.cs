/*
 * Damages the server's data file in many ways and checks that players keep what they had, with the
 * help of the copy that lies beside it. Most tests stop the server through Restart, change the
 * file while nobody has it open, and let the new server find the damage, tell the first client of
 * it and put the damaged file aside. Others open Database directly, to see several windows share
 * one file. Spoil changes a single byte and Sql works on the file past the server. The log must be
 * told to expect the damage beforehand, as logged errors otherwise fail a test.
 */
using System.Text;
using Cairnwake.LocalServices;
using Microsoft.Data.Sqlite;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Disks fail, and files are changed by others. Players find what they had.</summary>
public sealed class SavedGameTests : RequestTest
{
    /// <summary>What can't be read any more comes from the copy, if that is still there.</summary>
    [Theory]
    [InlineData("the first bytes are others", 0, 200)]
    [InlineData("the list of tables is others", 100, 4000)]
    [InlineData("some pages are others", 4096, 8192)]
    [InlineData("the player's record is others", -1, 50)]
    [InlineData("one byte of the player's record is another", -1, 1)]
    [InlineData("nearly all is gone", 300, int.MaxValue)]
    [InlineData("the half is gone", 60_000, int.MaxValue)]
    [InlineData("a part of the last page is gone", -1, int.MaxValue)]
    [InlineData("all but a byte is gone", 1, int.MaxValue)]
    [InlineData("all is gone", 0, int.MaxValue)]
    [InlineData("the copy is gone too", 0, int.MaxValue, false)]
    public void A_damaged_file_is_put_aside_and_read_as_far_as_it_goes(string what, int from, int count, bool isCopyThere = true)
    {
        // Noted before the damage, since the login at the end must find the same player and not
        // create another.
        int player = UserInfo.Instance.id;
        World.Log.Expect("is damaged");
        Restart(() =>
        {
            // The vacuum packs the file, and the long letter then fills several pages at its end.
            // So the case that cuts off the last 1000 bytes loses content and not just free space.
            Sql($$"""vacuum; insert into Letter (data) values ('{"title":"{{new string('x', 10_000)}}"}')"""); // which ends on the last page
            byte[] bytes = File.ReadAllBytes(DataFile);
            // A negative start is found in the file itself: the player's name where bytes are
            // overwritten, or 1000 bytes before the end where the file is cut.
            if (from < 0)
                from = count < int.MaxValue ? bytes.AsSpan().IndexOf("\"Traveller"u8) : bytes.Length - 1000;
            if (count < int.MaxValue)
                bytes.AsSpan(from, count).Fill((byte)'x');
            // Three kinds of damage: bytes overwritten with x, the file cut at the start value
            // (300 leaves the first 300 bytes), or, without a copy, a file of the same length with
            // nothing but zeros.
            File.WriteAllBytes(DataFile, count < int.MaxValue ? bytes : isCopyThere ? bytes[..from] : new byte[bytes.Length]);
            // SQLite would apply a write-ahead log left behind to the file, and so could undo the
            // damage.
            File.Delete(DataFile + "-wal");
            if (!isCopyThere)
                File.Delete(DataFile + ".copy");
        });
        new SESSION_CHECK().Send();
        Seconds(0.3f);
        // Files put aside may have companions whose names only add an ending. The shortest of such
        // names sorts first, and that is the one the dialog tells. The case stands in both tuples
        // so that a failure names it.
        Assert.Equal((what, string.Format(Internal(isCopyThere ? "ERR_DAMAGED" : "ERR_LOST"), Directory.GetFiles(folder, "*.damaged-*").Min(StringComparer.Ordinal))), (what, Dialog!.labelMemo.Text));

        Join();
        // Only a known player is sent on to the town, where the game already is. If all is lost,
        // the login ends in the dialog about the account.
        if (isCopyThere)
            ExpectNoWayOn();
        new LOGIN(false).Send();
        Seconds(0.3f);
        if (isCopyThere)
            Assert.Equal((what, player), (what, UserInfo.Instance.id));
        else
            Assert.Equal(TextManager.Instance.GetClientText("ERR_ACCOUNT"), Dialog!.labelMemo.Text);
    }

    /// <summary>The game came to its end before it could tell of the damage, or even while the rescued file took its place.</summary>
    [Theory]
    [InlineData("before the first answer")]
    [InlineData("between two names")]
    [InlineData("before anything could be stored")]
    public void What_was_rescued_stays_and_is_told_of(string end)
    {
        World.Log.Expect("is damaged");
        Restart(() => Spoil("\"account\":\"|ID"));
        // The first turn opens the file and rescues it, but no client has asked yet, so nobody has
        // been told.
        Host.Data.Turn(() => true);
        int gold = Stored.gold;
        Restart(() =>
        {
            if (end != "between two names")
                return;
            World.Log.Expect("is damaged");
            // The state between two renames: the rescued file still has its temporary name, and
            // nothing has the proper one. The copy is made useless, so that the data can only come
            // from the rescued file.
            File.Move(DataFile, DataFile + ".new");
            File.WriteAllText(DataFile + ".copy", "nothing of use");
        });
        if (end == "before anything could be stored")
            using (SqliteConnection other = new($"Data Source={DataFile};Pooling=False"))
            {
                // Lets the server finish opening the file before the lock is taken, so that the
                // lock only hinders what comes after.
                Host.Data.Turn(() => true);
                other.Open();
                using SqliteTransaction held = other.BeginTransaction();
                // While the other connection holds the write lock, the server can't store anything
                // and answers with a disk error. That answer must not use up the news of the
                // damage.
                WebCall call = World.Web.Post(Host.Address + "/server_join.php", []);
                StepUntil(() => call.IsOver);
                Assert.Contains("ERR_DISK", call.Text);
            }
        // The first start tells of the damage, the restart after it must not tell again. The gold
        // is there both times.
        for (int start = 1; start <= 2; start++, Restart())
        {
            // Set in each round, because Restart makes a new host.
            Host.Around = Listen;
            Assert.Equal((end, start, start == 1 ? "ERR_DAMAGED" : null), (end, start, Ask("/session_check.php", mayFail: true)["errorCode"].Text));
            Assert.Equal(gold, Stored.gold);
        }
    }

    /// <summary>It would keep the room that the game needs to store anything.</summary>
    [Fact]
    public void A_copy_that_fails_leaves_nothing()
    {
        File.Delete(DataFile + ".copy");
        // A folder in the place of the copy makes the last step, giving the new copy its name,
        // impossible.
        Directory.CreateDirectory(DataFile + ".copy");
        Host.Data.RenewCopy();
        // The half-finished copy under its temporary name must be gone as well.
        Assert.Empty(Directory.GetFiles(folder, "*.new"));
    }

    [Fact]
    public void Windows_that_start_at_once_leave_a_whole_copy()
    {
        Host.Dispose();
        List<string> told = [];
        Log log = new();
        // Any line in the log counts, even a harmless one, as opening together should be no event
        // at all.
        log.Written += (_, text) => told.Add(text);
        // Eight databases open the same file at about the same time, and each may want to make the
        // copy.
        Parallel.For(0, 8, _ =>
        {
            using Database data = new(DataFile, () => default, log);
            Assert.Single(data.Turn(() => data.All<Player>()));
        });
        Assert.Empty(told);
        using Database copy = new(DataFile + ".copy", () => default, log);
        // The copy is opened as a database of its own, which proves that it is whole and not
        // merely present.
        Assert.Single(copy.Turn(() => copy.All<Player>()));
    }

    /// <summary>A server runs for months, and nobody should wait for its copy.</summary>
    [Fact]
    public void The_copy_is_renewed_while_others_play()
    {
        File.Delete(DataFile + ".copy");
        Host.Data.Turn(() =>
        {
            Host.Data.All<Player>()[0].comment = "Not yet";
            // The renewal runs on another thread while this turn is still open. If it waited for
            // the turn, Join would run out of patience.
            Thread beside = new(Host.Data.RenewCopy);
            beside.Start();
            Assert.True(beside.Join(Patience));
            return true;
        });
        using Database copy = new(DataFile + ".copy", () => default, World.Log);
        // The change made in the open turn was not yet stored, so the copy shows the comment as it
        // was before.
        Assert.Equal("", Assert.Single(copy.Turn(() => copy.All<Player>())).comment);
    }

    /// <summary>Nobody asks for most records for months, and their copy must not wait for that.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void Damage_is_found_when_the_copy_is_renewed(int from)
    {
        Restart();
        Host.Data.Turn(() => Host.Data.Add(new Letter { title = "lantern" }));
        // Moves what lies in the write-ahead log into the file itself. Otherwise the letter might
        // not be found there, or the changed byte might never be read.
        Sql("pragma wal_checkpoint(truncate)");
        // This copy is made while all is well and is where the letter must come from later.
        Host.Data.RenewCopy();
        World.Log.Expect("is damaged");
        // Shared access is needed, as the server keeps the file open and goes on running.
        using (FileStream open = File.Open(DataFile, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite))
        {
            byte[] bytes = new byte[open.Length];
            open.ReadExactly(bytes);
            // Either the very first byte, which SQLite needs to know the file at all, or a letter
            // in a record that nobody asks for.
            open.Position = from < 0 ? bytes.AsSpan().IndexOf("lantern"u8) : from;
            open.WriteByte((byte)'~');
        }
        Host.Data.RenewCopy();
        Assert.Single(Host.Data.Turn(() => Host.Data.All<Player>()));
        // Only names that end in a digit are counted, which leaves out companions with a further
        // ending.
        Assert.Single(Directory.GetFiles(folder, "*.damaged-*"), file => char.IsDigit(file[^1]));
        Assert.Equal(["lantern"], Titles(Host.Data));
    }

    /// <summary>
    /// The mark stands before the byte that is changed. The cases go from values and names in a
    /// record to its key, the tables' definitions and the header of the file.
    /// </summary>
    [Theory]
    [InlineData("a date", "\"lastLoginDate\":\"|2")]
    [InlineData("a number", "\"gold\":400|0", '9')]
    [InlineData("the name of the heroes", "\"ad|vInfo\"")]
    [InlineData("the name of the things", "\"inv|enInfo\"")]
    [InlineData("the account of the player", "\"account\":\"|ID")]
    [InlineData("the key of the player", "|ID{\"achievementInfo")]
    [InlineData("the account", "\"userId\":\"|ID")]
    [InlineData("the key of the account", "|ID{\"userId\"")]
    [InlineData("the name of a table", "CREATE TABLE |Player (")]
    [InlineData("the name of a column", "CREATE TABLE Player (id integer primary key autoincrement, |key")]
    [InlineData("the name of another column", "CREATE TABLE Account (id integer primary key autoincrement, key text, |data")]
    [InlineData("who may write the file", "SQLite format 3\0\u0010\0|\u0002")]
    [InlineData("who may read the file", "SQLite format 3\0\u0010\0\u0002|\u0002")]
    [InlineData("how the tables are described", "\0\0\0|\u0004\0\0\0\0\0\0\0\0\0\0\0\u0001")]
    public void One_wrong_byte_costs_nothing(string what, string place, char wrong = '~')
    {
        // The player's id, the gold and the number of heroes and things, compared after the
        // rescue.
        var before = Known();
        World.Log.Expect("is damaged");
        Restart(() => Spoil(place, wrong));
        new SESSION_CHECK().Send();
        Seconds(0.3f);
        Assert.Equal((what, Internal("ERR_DAMAGED")), (what, Dialog!.labelMemo.Text));
        // The second round reads the restored file after another start, so the rescue must have
        // been stored and not only held in memory.
        for (int start = 1; start <= 2; start++, Restart())
        {
            Join();
            ExpectNoWayOn();
            new LOGIN(false).Send();
            Seconds(0.3f);
            Assert.Equal((what, start, before), (what, start, Known()));
        }

        static (int, int, int, int) Known() => (UserInfo.Instance.id, UserInfo.Instance.gold, UserInfo.Instance.m_listAdvInfo.Count, UserInfo.Instance.ListInventory.Count);
    }

    /// <summary>What a damaged file lacks comes from its copy, which may be older than what was taken since.</summary>
    [Fact]
    public void A_letter_that_was_opened_does_not_come_back_with_the_copy()
    {
        Restart();
        Host.Around = Listen;
        int[] letters = [.. Letters()];
        Ask($"/post/receive.php postId={letters[0]}");
        // Kept from before the stop and put back after it, so that whatever the server does to its
        // copy while stopping has no effect.
        byte[] copy = File.ReadAllBytes(DataFile + ".copy");
        World.Log.Expect("is damaged");
        Restart(() =>
        {
            File.WriteAllBytes(DataFile + ".copy", copy); // as if the machine had gone out
            // Damages another record, so that the server has to turn to the older copy, in which
            // the opened letter may still lie.
            Spoil("POST_ATTEND_EVENT|_TITLE");
        });
        Host.Around = Listen;
        Assert.Equal("ERR_DAMAGED", Ask("/session_check.php", mayFail: true)["errorCode"].Text);
        // The spoiled letter is back, and the opened one stays away.
        Assert.Equal(letters[1..], Letters());

        IEnumerable<int> Letters() => Ask("/post/list.php")["postInfo"].Select(letter => letter["id"].Int);
    }

    /// <summary>Which numbers were given stands in the file, too.</summary>
    [Fact]
    public void A_letter_comes_though_its_number_was_opened_before()
    {
        // A fresh file gives low numbers, so the next letter gets one that is already on this
        // list. It must be shown all the same.
        Change(player => player.openedLetters = [.. Enumerable.Range(1, 300)]);
        World.Clock.Set(World.Clock.UtcNow.AddDays(1));
        Begin(_ => { });
        Assert.NotEmpty(Ask("/post/list.php")["postInfo"]);
    }

    /// <summary>Without a copy a record is taken as it is, if it still makes sense.</summary>
    [Fact]
    public void A_window_goes_on_in_the_file_that_another_one_has_restored()
    {
        Host.Dispose();
        Log log = new();
        log.Expect("is damaged");
        using Database first = new(DataFile, () => default, log), second = new(DataFile, () => default, log);
        first.Turn(() => first.Add(new Letter { title = "lantern" }));
        Sql("pragma wal_checkpoint(truncate)");
        using (FileStream file = File.Open(DataFile, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite))
        {
            byte[] bytes = new byte[file.Length];
            file.ReadExactly(bytes);
            file.Position = bytes.AsSpan().IndexOf("lantern"u8);
            // The record stays readable with a capital L, so only a check of its content can tell
            // that it was changed.
            file.WriteByte((byte)'L');
        }
        // The second window finds the damage and puts a restored file in its place.
        Assert.Equal(["Lantern"], Titles(second));
        // The first window still had the former file open. If it wrote there, the next letter
        // would be missing for the second.
        first.Turn(() => first.Add(new Letter { title = "next" }));
        Assert.Equal(["Lantern", "next"], Titles(second));
    }

    [Fact]
    public void A_file_of_an_older_version_is_sealed()
    {
        Host.Dispose();
        // Makes the table anew with nothing but id, key and data, and a record that carries no
        // seal.
        Sql("""drop table Letter; create table Letter (id integer primary key autoincrement, key text, data text not null); insert into Letter (data) values ('{"title":"old"}')""");
        Log log = new();
        // The first opening has to accept and seal the old record, the second has to find the seal
        // in order. Neither may log anything.
        for (int start = 1; start <= 2; start++)
        {
            using Database data = new(DataFile, () => default, log);
            Assert.Equal(["old"], Titles(data));
        }
        Assert.Empty(log.Surprises);
        // A valid change by plain SQL, which SQLite itself has no reason to reject. Only the seal
        // shows it, and the old text comes from the copy.
        Sql("update Letter set data = replace(data, 'old', 'odd')");
        log.Expect("is damaged");
        using Database restored = new(DataFile, () => default, log);
        Assert.Equal(["old"], Titles(restored));
    }

    /// <summary>Of letters to nobody.</summary>
    static IEnumerable<string> Titles(Database data) => data.Turn(() => data.Where<Letter>("data->>'playerId' is null")).Select(letter => letter.title);

    /// <summary>Makes the byte behind the mark another one. ID is the player's account.</summary>
    void Spoil(string place, char wrong = '~')
    {
        Sql("vacuum"); // what was stored before lies there no more
        byte[] bytes = File.ReadAllBytes(DataFile);
        string text = place.Replace("ID", Services.Current.Accounts.User!.Id);
        // The text is searched without its mark, and the last place counts if there are several.
        int at = bytes.AsSpan().LastIndexOf(Encoding.UTF8.GetBytes(text.Replace("|", "")));
        Assert.True(at >= 0, place);
        // The position of the mark is the distance to the byte. In "gold":400|0 it is 10, so a 9
        // turns 4000 into 4009. Characters and bytes count alike here only as long as the text
        // before the mark is ASCII.
        bytes[at + text.IndexOf('|')] = (byte)wrong;
        File.WriteAllBytes(DataFile, bytes);
    }

    /// <summary>
    /// Runs on a connection of its own. Without pooling the file is let go on return, so that it
    /// can be overwritten or moved right after.
    /// </summary>
    void Sql(string command)
    {
        using SqliteConnection file = new($"Data Source={DataFile};Pooling=False");
        file.Open();
        using SqliteCommand asked = file.CreateCommand();
        asked.CommandText = command;
        asked.ExecuteNonQuery();
    }
}
