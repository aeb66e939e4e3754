using System.Diagnostics;
using System.Reflection;
using System.Text;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>A visit of the game, from its join to the next. Its answers are scrambled with the key.</summary>
sealed class Session : Record
{
    public string key = "";

    /// <summary>Who signed in, or 0.</summary>
    [Indexed]
    public int playerId;

    /// <summary>The player went on in another window.</summary>
    public bool isReplaced;

    /// <summary>Since when nobody plays with it.</summary>
    [Indexed]
    public DateTime idle;

    protected internal override string? Key => key;
}

/// <summary>The last answer of a session, in case that it gets lost and is asked for again. A game asks one thing after the other.</summary>
sealed class Reply : Record
{
    public string session = "", mark = "", body = "";

    /// <summary>The marks of those before it. One of them may come in late, after the game has asked again and gone on.</summary>
    public List<string> earlier = [];

    protected internal override string? Key => session;

    internal void Keep(string mark, string body)
    {
        const int MostLate = 9;
        if (this.mark.Length > 0)
            earlier = [.. earlier.TakeLast(MostLate - 1), this.mark];
        (this.mark, this.body) = (mark, body);
    }
}

/// <summary>
/// With what a new player begins: with the story and the first battle, with the lessons in the town, or free to go anywhere. A
/// veteran may still have a hero of each job to hire.
/// </summary>
public enum Beginning { Story, Lessons, Town, Hiring }

/// <summary>
/// Answers the game's requests, one after the other, each by the script of its path. It has a world of its own with the
/// same tables as the game. A request that comes again gets its first answer, and changes nothing.
/// </summary>
public sealed class GameServer : IDisposable
{
    const string SessionCookie = "session";

    /// <summary>Between two chores others have their turn.</summary>
    static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(20);

    static readonly Lazy<Dictionary<string, (ScriptAttribute Kind, MethodInfo Method)>> Known = new(() =>
        (from part in AppDomain.CurrentDomain.GetAssemblies()
         where part == typeof(Scripts).Assembly || part.GetReferencedAssemblies().Any(name => name.Name == typeof(Scripts).Assembly.GetName().Name)
         from type in part.GetTypes()
         where type.IsSubclassOf(typeof(Scripts))
         from method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
         from kind in method.GetCustomAttributes<ScriptAttribute>()
         select (kind, method)).ToDictionary(script => script.kind.Path));

    /// <summary>A thousandth of it is usual.</summary>
    static readonly TimeSpan LongTurn = TimeSpan.FromSeconds(1);

    readonly LocalHostOptions options;
    readonly World world;
    bool hasTables, hasChores = true;
    volatile bool isOver;
    Task chores = Task.CompletedTask;

    internal GameServer(Database data, AccountServer accounts, LocalHostOptions options)
    {
        (Data, Accounts, this.options) = (data, accounts, options);
        Chat = new ChatServer(this, options.Log);
        (Referee, HasReferee) = (new Referee(options), options.IsOpen);
        world = new World(new WorldOptions { Log = options.Log, Now = options.Now, Seed = options.Seed, Device = new Device { DataFolder = options.ContentFolder } });
    }

    /// <summary>Whoever comes for the first time gets nearly everything that there is, for tests and to look at screens.</summary>
    public bool MakesVeterans { get; set; }

    /// <summary>Nobody is believed who says that he has won a match, as where he could deceive others with it.</summary>
    public bool HasReferee { get; set; }

    /// <summary>Where new players are in the introduction, for tests and roads that are about something else.</summary>
    public Beginning Beginning { get; set; }

    /// <summary>The mark of the tables by which the server goes. Nobody can play with others who has different ones.</summary>
    internal string Content => field ??= $"{SafeFile.Sign(Path.Combine(options.ContentFolder, CustomAssetBundleManager.XML_BUNDLE_NAME))}";

    /// <summary>Something is still to be done that would take too long for one turn. An earlier run may have left it.</summary>
    internal bool HasChores { set => hasChores = value; }

    /// <summary>Not only the player of this machine comes here.</summary>
    internal bool IsOpen => options.IsOpen;

    internal Database Data { get; }
    internal AccountServer Accounts { get; }
    internal ChatServer Chat { get; }

    internal Referee Referee { get; }

    internal async Task Answer(HttpContext context)
    {
        if (await context.ReadForm() is not { } form)
            return;
        string path = context.Request.Path.Value!, key = context.Request.Cookies[SessionCookie] ?? "";
        Known.Value.TryGetValue(path, out (ScriptAttribute Kind, MethodInfo Method) script);
        string body;
        try
        {
            body = await Work();
        }
        catch (Exception e)
        {
            body = Cover(script.Kind, RefusalFor(e, path).Answer, key);
        }
        if (await TellNews() is { } harm)
            body = Cover(script.Kind, harm.Answer, key);
        await context.Response.WriteAsync(body);
        if (chores.IsCompleted && Interlocked.Exchange(ref hasChores, false))
            chores = Task.Run(DoChores);

        async Task<string> Work()
        {
            try
            {
                return await Try(isNewDay: false);
            }
            catch (Refusal refusal) when (refusal.IsOfOldDay)
            {
                return await Try(isNewDay: true);
            }
            catch (Refusal refusal) when (refusal.Errand is { } errand)
            {
                await errand();
                return await Try(isNewDay: false);
            }
        }

        Task<string> Try(bool isNewDay) => Turn(path, () => Answer(script.Kind, script.Method, form, key, context, isNewDay));
    }

    /// <summary>What the game is told of a script that did not do its work.</summary>
    Refusal RefusalFor(Exception e, string path)
    {
        if (e is Refusal refusal)
            return refusal;
        if (Database.IsDisk(e))
        {
            options.Log.Warning($"{path}: {e.Message}");
            return new Refusal("ERR_DISK");
        }
        // It would fail the same way each time. The game starts anew, with what was stored before.
        options.Log.Error($"{path}: {e}");
        return new Refusal("ERR_2");
    }

    /// <summary>What has been stored is told in the chat. If the file was damaged, the player at home has to know that before all else, for the game may know more than could be saved.</summary>
    async Task<Refusal?> TellNews()
    {
        Refusal? harm = null;
        try
        {
            if (Data.Damage is { } damage)
            {
                await Data.TurnInLine(TellOfDamage);
                Data.Damage = null;
                if (!IsOpen)
                    harm = new Refusal(damage.isAllLost ? "ERR_LOST" : "ERR_DAMAGED", ("file", damage.file));
            }
            await Chat.Deliver();
        }
        catch (Exception e) when (Database.IsDisk(e))
        {
            options.Log.Warning($"Some news wait for the next answer: {e.Message}");
        }
        return harm;
    }

    public void Dispose()
    {
        isOver = true;
        chores.Wait();
        Chat.Dispose();
        Referee.Dispose();
        world.Quit();
    }

    /// <summary>What a player does in the chat is done by scripts too, named after its events. None for an event without one.</summary>
    internal async Task<JsonObject?> Answer(string name, IFormCollection told, ChatVisitor visitor)
    {
        if (!Known.Value.TryGetValue($"/chat/{name}.php", out (ScriptAttribute Kind, MethodInfo Method) script))
            return null;
        return await Turn($"chat, {name}", () =>
        {
            using World.Scope _ = world.Enter();
            return Run(script.Kind, script.Method, told, Data.Find<Session>(visitor.Session), visitor).Answer;
        });
    }

    /// <summary>All others wait for its end, so whoever looks after the server has to know what took long.</summary>
    async Task<T> Turn<T>(string what, Func<T> work)
    {
        long begin = 0;
        try
        {
            return await Data.TurnInLine(() =>
            {
                begin = Stopwatch.GetTimestamp();
                return work();
            });
        }
        finally
        {
            if (begin != 0 && Stopwatch.GetElapsedTime(begin) is var time && time > LongTurn)
                options.Log.Warning($"{what} kept all others waiting for {time.TotalSeconds:0.0} s");
        }
    }

    string Answer(ScriptAttribute? kind, MethodInfo? method, IFormCollection form, string key, HttpContext context, bool isNewDay)
    {
        Session? session = kind is { IsFirst: true } ? null : Data.Find<Session>(key) ?? throw new Refusal("ERR_2");
        string mark = form["packetSeedVal"].ToString();
        Reply? last = session is null ? null : Data.Find<Reply>(key);
        if (last is not null && last.mark == mark)
            return last.body;
        if (last is not null && last.earlier.Contains(mark))
            throw new Refusal("ERR_2"); // which nobody reads
        if (kind is null || method is null)
            throw new Refusal("ERR_CLOSED");

        using World.Scope _ = world.Enter();
        Scripts scripts = Run(kind, method, form, session, isNewDay: isNewDay);
        if (kind.IsFirst)
        {
            context.Response.Cookies.Append(SessionCookie, (string)scripts.Answer["sessionId"]!);
            scripts.Answer["chattingServerURL"] = $"{context.Request.Scheme}://{context.Request.Host}"; // as the game has found the way here
        }
        string body = Cover(kind, scripts.Answer, key);
        if (session is not null)
            (last ?? Data.Add(new Reply { session = key })).Keep(mark, body);
        return body;
    }

    Scripts Run(ScriptAttribute kind, MethodInfo method, IFormCollection form, Session? session, ChatVisitor? visitor = null, bool isNewDay = false)
    {
        world.Frame(0); // its clock comes up to now
        if (!kind.IsFirst)
            ReadTables();
        Scripts scripts = (Scripts)Activator.CreateInstance(method.DeclaringType!, nonPublic: true)!;
        (scripts.Server, scripts.Form, scripts.Session, scripts.Visitor) = (this, form, session, visitor);
        if (kind.BeginsDay || isNewDay)
            scripts.BeginDay();
        try
        {
            method.CreateDelegate<Action>(scripts)();
        }
        catch (Refusal refusal)
        {
            refusal.IsOfOldDay = scripts.IsDayOver;
            throw;
        }
        scripts.Finish(kind);
        return scripts;
    }

    /// <summary>The game undoes this with its session's key.</summary>
    static string Cover(ScriptAttribute? kind, JsonObject answer, string key)
    {
        string text = answer.ToJsonString();
        return kind is { IsPlain: true } || key.Length == 0 ? text : Convert.ToBase64String(Encoding.UTF8.GetBytes(PacketBase.ExclusiveOR(text, key)));
    }

    /// <summary>Nobody has to hear of it again. Where others play, those whose heroes came from an older copy get a letter.</summary>
    int TellOfDamage()
    {
        List<Damage> told = Data.All<Damage>();
        if (IsOpen)
            foreach (Player player in told.SelectMany(damage => damage.players).Select(Data.Find<Player>).OfType<Player>().Where(player => !player.IsNeighbour))
                new Letter { title = Letter.OfOlderCopy, memo = "POST_OLDER_MEMO", attach = $"{(int)ePAY_TYPE.eGOLD};500" }.Send(Data, player);
        told.ForEach(Data.Delete);
        return told.Count;
    }

    async Task DoChores()
    {
        try
        {
            while (!isOver && await Turn("chores", () => SeasonEnd.GoOn(Data)))
                await Task.Delay(Breath);
        }
        catch (Exception e) when (Database.IsDisk(e))
        {
            hasChores = true;
        }
        catch (Exception e)
        {
            options.Log.Error($"chores: {e}");
        }
    }

    void ReadTables()
    {
        if (hasTables || options.ContentFolder.Length == 0)
            return;
        hasTables = true;
        CustomAssetBundleManager content = CustomAssetBundleManager.Instance;
        content.Run(content.AddAssetBundle(CustomAssetBundleManager.XML_BUNDLE_NAME));
        content.AllScriptParse();
    }
}
