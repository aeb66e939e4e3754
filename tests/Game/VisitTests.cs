/*
 * Plays whole visits to the game and checks what the next visit finds. Visit starts the program in
 * a fresh World on the test's temporary folder, lets FreeHands walk a Road, and hands the road
 * back so that the test can read its Found. What one visit leaves for the next lies in that
 * folder, so the order of visits within a test matters. The last test goes without roads: it joins
 * two worlds to one LocalHost and drives their frames by hand.
 */
using Cairnwake.Desktop;
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>Players come, change something, go, and find it again.</summary>
public sealed class VisitTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees another's saved files; Dispose
    /// removes the folder again.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("cairnwake-").FullName;

    [Fact]
    public void A_new_name_is_there_after_the_next_start()
    {
        // Found is read before the road sends the new name, so the first visit reports the name
        // the game gave, and the second, which sends none, reports what was kept.
        Assert.StartsWith("Traveller", Visit(new NamingRoad("Ada")).Found);
        Assert.Equal("Ada", Visit(new NamingRoad(null)).Found);
    }

    /// <summary>Those of the program and those of the account, and they hold from the first moment on.</summary>
    [Fact]
    public void Options_stay_as_the_player_left_them()
    {
        // The road notes the screen before it changes anything, so this line checks the defaults
        // and the next one the changes.
        Assert.Equal("Options 100% 100% push chat", Visit(new OptionsRoad(isChanging: true)).Found);
        Assert.Equal("設定 50% 50%", Visit(new OptionsRoad(isChanging: false)).Found);
    }

    /// <summary>The Korean server asks for them, and never again on this device.</summary>
    [Fact]
    public void Terms_are_agreed_to_once()
    {
        Assert.Equal("asked", Visit(new TermsRoad(), "ko").Found);
        Assert.Equal("known", Visit(new TermsRoad(), "ko").Found);
    }

    /// <summary>The title once stayed deaf after a refused login, and after a "no" to a new game.</summary>
    [Fact]
    public void Who_is_refused_or_refuses_can_try_again() => Visit(new RefusedRoad());

    /// <summary>Settings, downloads and their record; the server keeps its own file.</summary>
    [Fact]
    public void Harm_to_any_file_costs_no_account()
    {
        string account = Visit(new AccountRoad()).Found;
        Assert.NotEmpty(account);
        Action<string>[] harms = [File.Delete, file => File.WriteAllBytes(file, []), file => File.WriteAllBytes(file, [.. File.ReadAllBytes(file).SkipLast(9)])];
        for (int start = 0; start < harms.Length; start++)
        {
            // Listed anew in each round, because the round before deleted files and its visit may
            // have written others. The copy of the settings is spared, and so is any path with
            // "players" in it.
            string[] files = [.. Directory.GetFiles(home).Where(file => Path.GetFileName(file) is not ("settings.json" or "settings.json.copy") && !file.Contains("players")).Order()];
            harms[start](Path.Combine(home, "settings.json"));
            // The kind of harm (gone, empty, nine bytes short) moves on by one from file to file
            // and from round to round. With start = 1, settings.json and files[0] are emptied,
            // files[1] is cut short and files[2] is deleted.
            for (int i = 0; i < files.Length; i++)
                harms[(start + i) % harms.Length](files[i]);
            Assert.Equal(account, Visit(new AccountRoad()).Found);
        }
    }

    /// <summary>One start of the program, up to its end.</summary>
    T Visit<T>(T road, string language = "en") where T : Road
    {
        World world = new(new WorldOptions { SettingsFile = Path.Combine(home, "settings.json"), Device = new Device { DataFolder = home, Languages = [language] } });
        using (world.Enter())
            GameStart.Begin(world, TestContent.Folder, world.Log, beginning: LocalServices.Beginning.Town);
        Assert.True(new FreeHands(world).Walk(road), string.Join('\n', world.Log.Surprises));
        return road;
    }

    sealed class NamingRoad(string? name) : Road
    {
        public string Found { get; private set; } = "";

        protected override async Task Walk()
        {
            await ComeToTown();
            Found = UserInfo.Instance.name;
            if (name is not null)
            {
                new CHANGE_USER_NAME(name).Send();
                await Until(() => UserInfo.Instance.name == name, "the new name");
            }
            await Close();
        }
    }

    sealed class AccountRoad : Road
    {
        public string Found { get; private set; } = "";

        protected override async Task Walk()
        {
            await ComeToTown();
            Found = Services.Current.Accounts.User!.Id;
            await Close();
        }
    }

    sealed class OptionsRoad(bool isChanging) : Road
    {
        /// <summary>What the screen shows when it is opened.</summary>
        public string Found { get; private set; } = "";

        protected override async Task Walk()
        {
            await ComeToTown();
            UIManager.Instance.ShowOption();
            await Frames(60);
            OptionUISet screen = UIManager.Instance.OptionUISet;
            // A switch that is off adds an empty array and so leaves no gap in the text: with both
            // off, just the title and the two volumes remain.
            Found = string.Join(' ', [screen.labelTitle.Text, screen.labelBGMVolume.Text, screen.labelEffectVolume.Text,
                .. screen.btnPushNoti.bgOn.IsShown ? ["push"] : Array.Empty<string>(), .. screen.btnChatNoti.bgOn.IsShown ? ["chat"] : Array.Empty<string>()]);
            if (isChanging)
                await Change();
            await Close();
        }

        async Task Change()
        {
            await Touch("sliderBGM");
            await Touch("sliderEffectSound");
            await Touch("btnChatNoti");
            await Touch("btnPushNoti");
            await Touch("btnYes");
            await Touch("popupLanguage");
            await Touch("Japanese");
            await Touch("btnYes");
            await Until(() => !UIManager.Instance.IsMainUIActive(), "to leave the town");
            await ComeToTitle();
        }
    }

    sealed class TermsRoad : Road
    {
        public string Found { get; private set; } = "known";

        protected override async Task Walk()
        {
            // Any of three things may come first: the terms, the choice of a server or a dialog.
            // Waiting for the terms alone would fail on the second visit, which does not show
            // them.
            await Until(() => CanTouch("btnTOU1") || CanTouch("popupServer") || DialogManager.Instance.dialObj != null, "the terms, or what comes after them", 30);
            if (CanTouch("btnTOU1"))
                await Agree();
            await ComeToTitle();
            await Close();
        }

        async Task Agree()
        {
            Found = "asked";
            await Picture("terms");
            await Touch("btnTOU1");
            await Touch("btnTOU3");
            Assert.True(IsWokenAtNight);
            Assert.False(CanTouch("btnTOUOK"));
            await Touch("btnTOU1"); // takes the notices at night along
            Assert.False(IsWokenAtNight || CanTouch("btnTOU3"));
            // Agreed to again, this time without btnTOU3: together with btnTOU2 that is enough to
            // unlock btnTOUOK, so the notices at night are optional.
            await Touch("btnTOU1");
            await Touch("btnTOU2");
            await Picture("agreed");
            foreach (Picture picture in World.Scene.All<Picture>()) // nothing is downloaded yet
                Assert.True(picture.Image.Length == 0 || World.Assets.Sprite(picture.Image) is not null, picture.Image);
            await Touch("btnTOUOK");
        }

        static bool IsWokenAtNight => OptionManager.Instance.GetBoolPrefs("push_pm_able", false, false);
    }

    sealed class RefusedRoad : Road
    {
        protected override async Task Walk()
        {
            await ComeToTitle();
            await Touch("touch");
            await Touch("btnNo");
            IAccounts accounts = Services.Current.Accounts;
            // From here a login is tried with an account that gets refused. The earlier accounts
            // are kept aside and put back before SignIn, which has to succeed from the same title.
            Services.Current.Accounts = new LoginTests.Thief(new AccountUser("somebody", "guessed", true, []));
            await Touch("touch");
            await Touch("btnYes");
            Services.Current.Accounts = accounts;
            await SignIn();
            await Close();
        }
    }

    /// <summary>Two players on one server, whose requests meet there.</summary>
    [Fact]
    public void Two_players_at_once_never_get_what_is_the_others()
    {
        using LocalHost host = LocalHost.Start(new LocalHostOptions { ContentFolder = TestContent.Folder, DataFile = Path.Combine(home, "players.db") });
        World[] worlds = [new(), new()];
        Both(() =>
        {
            // Both enters a world before it calls the deed, so World.Current and UserInfo.Instance
            // mean that player's own.
            World world = World.Current;
            foreach ((string name, string file) in TestContent.Bundles)
                world.Assets.OpenBundle(name, file);
            ScreenManager.Instance.Load();
            TextManager.Instance.ParseInternal("ClientText");
            CustomAssetBundleManager.Instance.AllScriptParse();
            host.Serve(world);
            PacketManager.HOST = host.Address;
            new SERVER_JOIN().Send();
        });
        Both(() => Services.Current.Accounts.SignInAnonymously());
        Both(() => new LOGIN(false).Send());
        Assert.Equal([1, 2], Each(user => user.id).Order());
        Assert.Equal(2, Each(_ => PlayManager.SessionId).Distinct().Count());

        Both(() => new CHANGE_USER_NAME("Ada").Send()); // one is faster
        // One player gets the name, the other keeps a Traveller name; trimming the 1 or 2 at its
        // end makes the result the same whoever was faster.
        Assert.Equal(["Ada", "Traveller"], Each(user => user.name.TrimEnd('1', '2')).Order());
        Both(() => new VIEW_HELP(UIHelpDialog.eTYPE.eFORGE).Send());
        Both(() => new CLEAR_EASTER_EGG(UserInfo.eEASTER_EGG_FLAG.eCREDIT_SEE_END).Send());
        Assert.Equal([335, 335], Each(user => user.cash));
        Assert.Equal([335, 335], host.Data.Turn(() => host.Data.All<Player>().ConvertAll(player => player.cash)));
        Assert.All(worlds, world => Assert.Empty(world.Log.Surprises));

        void Both(Action deed)
        {
            foreach (World world in worlds)
                using (world.Enter())
                    deed();
            for (int frame = 0; frame < 8; frame++)
                foreach (World world in worlds)
                    using (world.Enter())
                    {
                        // Frames of length 0 let pending work finish without game time passing,
                        // with a millisecond of sleep between them. Then the world takes its step
                        // of 0.1, eight times in all, in turns with the other.
                        for (; world.Busy > 0; Thread.Sleep(1))
                            world.Frame(0);
                        world.Frame(0.1f);
                    }
        }

        // Lazy: tell runs while its world is entered, and that world stays entered until the
        // caller asks for the next value or stops.
        IEnumerable<T> Each<T>(Func<UserInfo, T> tell)
        {
            foreach (World world in worlds)
                using (world.Enter())
                    yield return tell(UserInfo.Instance);
        }
    }

    public void Dispose() => Directory.Delete(home, recursive: true);
}
