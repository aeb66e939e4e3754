/*
 * Checks what OptionManager reads from the device and the store at the start, and what it keeps
 * for an account. Save, Delete and the getters take a last argument that says whether a value
 * belongs to the account or to the device. AutoSetting reads its values from the same store.
 */
using static Cairnwake.Game.OptionManager;

namespace Cairnwake.Tests;

public sealed class OptionTests : PlayerTest
{
    static OptionManager Options => OptionManager.Instance;

    [Theory]
    [InlineData("ko-KR", null, "Korean", 1, eSERVER.eKOR)]
    [InlineData("ja", null, "Japanese", 3, eSERVER.eGLOBAL)]
    [InlineData("zh-Hans-CN", null, "ChineseTraditional", 5, eSERVER.eGLOBAL)]
    [InlineData("zh_TW", null, "ChineseTraditional", 5, eSERVER.eGLOBAL)]
    [InlineData("de-AT,fr", null, "English", 2, eSERVER.eGLOBAL)]
    [InlineData("de-AT,ja", null, "Japanese", 3, eSERVER.eGLOBAL)]
    [InlineData("en,ko", null, "English", 2, eSERVER.eGLOBAL)]
    [InlineData("en", "Korean", "Korean", 1, eSERVER.eGLOBAL)] // a choice counts from then on, and leaves the server alone
    [InlineData("ko", "ChineseSimplified", "ChineseSimplified", 5, eSERVER.eGLOBAL)]
    [InlineData("ko", "9", "Korean", 1, eSERVER.eKOR)]
    public void The_system_chooses_the_language_once_and_then_the_player_does(string system, string? chosen, string language, int column, eSERVER server)
    {
        using World.Scope _ = new World(new WorldOptions { Device = new Device { Languages = system.Split(',') } }).Enter();
        // Stored before the first Load, as if chosen earlier. An unknown choice such as 9 counts
        // for nothing, and the system decides.
        if (chosen is not null)
            Options.Save("language", chosen, false);
        // The second start finds the language stored and must come to the same server. Stored
        // Korean alone does not settle it: it goes with eKOR on a Korean system but with eGLOBAL
        // on an English one.
        for (int start = 1; start <= 2; start++)
        {
            Options.Load();
            Assert.Equal((language, column, column, server), (Options.m_CurrentLanguage, Options.LanguageIndex, TextManager.Instance.LanguageIndex, Options.eServerType));
            Assert.Equal(language, Options.GetStringPrefs("language", "", false));
        }
    }

    [Fact]
    public void What_belongs_to_an_account_stays_with_it()
    {
        Options.Save("AutoMode", true, true);
        Options.Save("chat_notification", 2, true);
        Options.LoadUserData();
        Assert.False(Options.IsChatNotifictaion); // on is 1 and nothing else
        // The same 2 that leaves the property off is read as true here.
        Assert.True(Options.GetBoolPrefs("chat_notification", false, true));

        // From here on the keys are those of the account, so nothing saved above is found and the
        // defaults hold: chat notification on, AutoMode off.
        Login();
        Options.LoadUserData();
        Assert.True(Options.IsChatNotifictaion);
        Assert.False(Options.GetBoolPrefs("AutoMode", false, true));
        Options.Save("AutoMode", true, true);
        Options.Delete("AutoMode", true);
        Assert.False(Options.GetBoolPrefs("AutoMode", false, true));
    }

    [Theory]
    [InlineData("Korean", true)]
    [InlineData("English", false)]
    [InlineData("French", false)]
    [InlineData("korean", false)]
    [InlineData("1", false)]
    public void Another_language_that_the_game_speaks_can_be_chosen(string language, bool able)
    {
        // The answer depends on the language in use, which Load settles. English is refused
        // although the game speaks it, and a name must match to the letter.
        Options.Load();
        Assert.Equal(able, Options.IsChangeLanguageAble(language));
    }

    [Fact]
    public void Repeats_end_and_begin_with_what_was_stored()
    {
        AutoSetting repeats = PlayManager.Instance.autoSetting;
        Options.Save("auto_dungeon_count", 3, true);
        Options.Save("auto_exit_fd", false, true);
        (repeats.RepeatStage, repeats.CurrentAgainCount, World.Clock.TargetRate) = (true, 2, 10);
        // The maximum of 3 and the false for ExitFD come from the store, ExitSS falls back to
        // true, and the count of 2 starts again at 0. RepeatStage is left as it was.
        repeats.Load();
        Assert.Equal((true, true, 3, 0, true, false), (repeats.RepeatStage, repeats.Continue, repeats.MaxAgainCount, repeats.CurrentAgainCount, repeats.ExitSS, repeats.ExitFD));
        repeats.Init();
        Assert.Equal((false, 60), (repeats.RepeatStage, World.Clock.TargetRate));
    }
}
