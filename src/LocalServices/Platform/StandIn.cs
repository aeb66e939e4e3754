namespace Cairnwake.LocalServices;

/// <summary>How an outside service answers; a test can choose.</summary>
public enum Mood { Works, Cancels, Fails, Silent }

/// <summary>
/// Takes the place of a service that belongs to a platform. It keeps what its contract promises to keep in the player's
/// settings, and answers in the next frame.
/// </summary>
public abstract class StandIn(World world)
{
    public Mood Mood { get; set; }

    /// <summary>In seconds, how long it takes to answer.</summary>
    public float Delay { get; set; }

    protected World World => world;

    protected async Task<T> Answer<T>(Func<T> work)
    {
        TaskCompletionSource frame = new();
        if (Mood != Mood.Silent && Delay == 0)
            world.Post(frame.SetResult);
        else if (Mood != Mood.Silent)
            world.Routines.Run(Later(frame));
        await frame.Task;
        return Mood switch
        {
            Mood.Cancels => throw new OperationCanceledException(),
            Mood.Fails => throw new IOException($"{GetType().Name} was told to fail"),
            _ => work(),
        };
    }

    Steps Later(TaskCompletionSource frame)
    {
        yield return Wait.Real(Delay);
        frame.SetResult();
    }

    /// <summary>Proves to the account service that it is the same player as last time.</summary>
    protected string PlayerCode(string key) => world.Settings.SetIfStill(key, "", Guid.NewGuid().ToString("n"));
}

/// <summary>The platform's games service. What the game reports is there to look at.</summary>
public sealed class LocalGames(World world) : StandIn(world), IPlatformGames
{
    const string SignedInKey = "platformGames", PlayerKey = "platformGamesPlayer";

    public Dictionary<string, double> Achievements { get; } = [];
    public Dictionary<string, long> Scores { get; } = [];

    public bool IsSignedIn => World.Settings.Int(SignedInKey) == 1;

    public Task SignIn(bool canAskPlayer) => Answer(() =>
    {
        World.Settings.Set(SignedInKey, 1);
        return true;
    });

    public void SignOut() => World.Settings.Delete(SignedInKey);

    public Task<string> GetServerCode() => Answer(() => PlayerCode(PlayerKey));

    // A platform would show a screen of its own.
    public void ShowAchievements() => SayWhyNot();
    public void ShowLeaderboards() => SayWhyNot();

    static void SayWhyNot() => DialogManager.Notice(TextManager.Instance.GetClientText("NO_GAMES_SERVICE"));

    public Task ReportScore(long score, string leaderboardId) => Answer(() => Scores[leaderboardId] = Math.Max(score, Scores.GetValueOrDefault(leaderboardId)));

    public void ReportAchievement(string achievementId, double percent) => Achievements[achievementId] = Math.Max(percent, Achievements.GetValueOrDefault(achievementId));
}

/// <summary>The client of the social network.</summary>
public sealed class LocalSocial(World world) : StandIn(world), ISocialClient
{
    public List<string> Counted { get; } = [];

    public bool IsReady { get; private set; }

    public async void Start(Action<bool> gameShown)
    {
        try
        {
            IsReady = await Answer(() => true);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException)
        {
            World.Log.Info(e.Message);
        }
    }

    public void Activate() { }

    public Task<string> SignIn(params string[] permissions) => Answer(() => PlayerCode("socialPlayer"));

    public void SignOut() { }

    public void Count(string eventName) => Counted.Add(eventName);
}

/// <summary>Push messages and counts. No messages come, and the counts go nowhere but here.</summary>
public sealed class LocalMessaging(World world) : StandIn(world), IMessaging
{
    public HashSet<string> Topics { get; } = [];
    public List<string> Counted { get; } = [];
    public string Player { get; private set; } = "";

    public Task<bool> Check() => Answer(() => true);

    public void Subscribe(string topic, bool isOn) => _ = isOn ? Topics.Add(topic) : Topics.Remove(topic);

    public void Count(string eventName) => Counted.Add(eventName);

    public void KnowPlayer(string id) => Player = id;
}

/// <summary>Reminders. They are kept in a list and never shown, for a desktop game that is closed stays silent.</summary>
public sealed class LocalReminders : IReminders
{
    public List<(int Seconds, string Title, string Text)> Scheduled { get; } = [];

    public void Start() => Scheduled.Clear();

    public void Schedule(int seconds, string title, string text) => Scheduled.Add((seconds, title, text));
}

/// <summary>A purchase as the store keeps it. The game server asks for it before it hands out the goods, which it does once.</summary>
public sealed class Sale : Record
{
    public string productId = "", receipt = "";

    /// <summary>Who bought it, and alone gets the goods.</summary>
    public string account = "";
    public int isDelivered;

    /// <summary>Until the game confirms that the goods have come.</summary>
    public int isOpen;

    protected internal override string? Key => receipt;
}

/// <summary>
/// A store in which everything is free. It writes its sales into the books of the server at home; purchases that the game never
/// confirmed are told again at the next start. Other servers count for themselves what they give away.
/// </summary>
public sealed class LocalStore(World world, Database? books) : StandIn(world), IStore
{
    HashSet<string> products = [];
    IStoreListener? listener;

    public bool IsReady => listener is not null;
    public bool TakesMoney => false;

    static string Buyer => Services.Current.Accounts.User?.Id ?? "";

    public Task Start(IEnumerable<string> productIds, IStoreListener listener) => Answer(() =>
    {
        (products, this.listener) = ([.. productIds], listener);
        foreach (Sale sale in books?.Turn(Open) ?? [])
            listener.Bought(sale.productId, sale.receipt);
        return true;
    });

    public string? PriceOf(string productId) => products.Contains(productId) ? TextManager.Instance.GetClientText("CODE_591") : null;

    /// <summary>What is paid for and still open is not paid for again.</summary>
    public async void Buy(string productId)
    {
        try
        {
            await Answer(() => true);
            Sale sale = new() { productId = productId, receipt = Guid.NewGuid().ToString("n"), account = Buyer, isOpen = 1 };
            listener?.Bought(productId, books?.Turn(() => Open().Find(open => open.productId == productId) ?? books.Add(sale)).receipt ?? sale.receipt);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException)
        {
            listener?.Failed(productId, e.Message);
        }
    }

    public void Confirm(string productId, string receipt) => books?.Turn(() =>
    {
        foreach (Sale sale in Open().Where(sale => sale.productId == productId && sale.receipt == receipt))
            sale.isOpen = 0;
        return true;
    });

    List<Sale> Open() => books!.Where<Sale>("data->>'isOpen' = 1 and data->>'account' = $0", Buyer);
}
