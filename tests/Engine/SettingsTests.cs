/*
 * Checks that several worlds can share one settings file and that a damaged file loses nothing
 * already stored. Open builds a new world on the same path in a temporary folder, so a later Open
 * stands for a fresh start of the program. Dispose deletes the folder with whatever the test left
 * in it.
 */
namespace Cairnwake.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("cairnwake-").FullName;

    string Source => Path.Combine(folder, "settings.json");

    Settings Open() => new World(new WorldOptions { SettingsFile = Source }).Settings;

    [Fact]
    public void Windows_keep_what_the_others_have_written()
    {
        Settings[] windows = [Open(), Open(), Open()];
        Parallel.For(0, windows.Length, window =>
        {
            for (int i = 0; i < 20; i++)
                windows[window].Set($"{window} {i}", i);
        });
        // The first call finds nothing under the key and writes; the second expects "" but finds
        // "first", so it returns that and changes nothing.
        Assert.Equal(["first", "first"], new[] { windows[0].SetIfStill("key", "", "first"), windows[1].SetIfStill("key", "", "second") });
        windows[2].Delete("0 0");
        Settings next = Open();
        Assert.Equal("first", next.Text("key"));
        Assert.False(next.Has("0 0"));
        // 60 keys were written and one deleted. The fallback of -1 equals no remainder, so a lost
        // key is not counted.
        Assert.Equal(59, Enumerable.Range(0, 60).Count(i => next.Int($"{i / 20} {i % 20}", -1) == i % 20));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"key\":\"val")]
    [InlineData(null)]
    public void A_damaged_file_gives_its_last_good_state(string? content)
    {
        Open().Set("key", "value");
        File.Delete(Source);
        if (content is not null)
            File.WriteAllText(Source, content);
        Settings next = Open();
        Assert.Equal("value", next.Text("key"));
        next.Set("other", 1);
        // Without the copy, the value can only come from the settings file that Set has written
        // anew.
        File.Delete(Source + ".copy");
        Assert.Equal("value", Open().Text("key"));
        Assert.Equal(content, File.Exists(Source + ".damaged") ? File.ReadAllText(Source + ".damaged") : null);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
