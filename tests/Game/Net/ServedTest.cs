using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>
/// A test of the game against the local services, which go by the game's clock. What a server logs as an error fails the
/// test like the game's own.
/// </summary>
public abstract class ServedTest : ScreenTest
{
    protected readonly string folder = Directory.CreateTempSubdirectory("cairnwake-").FullName;

    readonly bool isGuest;

    /// <summary>With the host of another test it is another player's game, in a world of its own.</summary>
    protected ServedTest(LocalHost? host = null)
    {
        TextManager.Instance.ParseInternal("ClientText");
        isGuest = host is not null;
        Host = host ?? StartHost(ServeTests.FreePort());
        Host.Serve(World);
        PacketManager.HOST = Host.Address;
        PacketManager.Instance.AnswerLimit = Patience;
    }

    protected LocalHost Host { get; private set; }

    /// <summary>How far the servers' clock is ahead.</summary>
    protected TimeSpan WrongBy { get; set; }

    /// <summary>The system's dialog, or none.</summary>
    protected static UIDialog? Dialog => DialogManager.Instance.dialObj.Alive();

    protected static string Internal(string key) => TextManager.Instance.GetClientInternalText(key);

    protected string DataFile => Path.Combine(folder, "players.db");

    /// <summary>The same servers after a restart, at the same address.</summary>
    protected void Restart(Action? meanwhile = null)
    {
        int port = new Uri(Host.Address).Port;
        Host.Dispose();
        meanwhile?.Invoke();
        Host = StartHost(port);
    }

    protected void Join()
    {
        SERVER_JOIN join = new();
        join.Send();
        Seconds(0.3f);
        Assert.True(join.IsEnter, string.Join("\n", World.Log.Surprises));
    }

    /// <summary>Joins and signs in as a new guest, who comes to town without looking at the story, and knows it all.</summary>
    protected void SignIn()
    {
        Join();
        Task task = Services.Current.Accounts.SignInAnonymously();
        Settle();
        Assert.True(task.IsCompletedSuccessfully, $"{task.Exception}");
        new LOGIN(false).Send();
        Seconds(0.3f);
        Assert.True(UserInfo.Instance.id != 0, string.Join("\n", World.Log.Surprises));
        Host.Data.Turn(() =>
        {
            if (Host.Data.Find<LocalServices.Player>(UserInfo.Instance.id) is { } player) // another server may have answered
                player.tutorialFlag = -1;
            return 0;
        });
        UserInfo.Instance.TutorialFlag = -1; // or a lesson would take all touches
        if (Hub.IsSynopsisActive())
            Hub.UISynopsis.Object.Active = false;
        if (TQSceneManager.Instance.CurrentScene is not SceneMainMenu)
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
        while (TQSceneManager.Instance.IsSceneLoading)
            Frames(1, 0.1f);
        if (Dialog != null) // parts of the town are still to be built
            Dialog.Object.Destroy();
    }

    /// <summary>The same device in the hands of a new guest.</summary>
    protected void SignInAsAnother()
    {
        Services.Current.Accounts.SignOut();
        World.Settings.Delete("guestAccount");
        ExpectNoWayOn();
        SignIn();
    }

    /// <summary>Before a known player logs in. The game does so only from the title; from the town there is nowhere to go.</summary>
    protected void ExpectNoWayOn()
    {
        if (TQSceneManager.Instance.CurrentScene is SceneMainMenu)
            World.Log.Expect("same scene");
    }

    /// <summary>Stands around the next request alone.</summary>
    protected void Once(Func<HttpContext, RequestDelegate, Task> around) => Host.Around = (context, answer) =>
    {
        Host.Around = null;
        return around(context, answer);
    };

    /// <summary>Lets the server answer, and keeps its answer from the game.</summary>
    protected static async Task<string> BodyOf(HttpContext context, RequestDelegate answer)
    {
        Stream wire = context.Response.Body;
        using MemoryStream body = new();
        context.Response.Body = body;
        await answer(context);
        context.Response.Body = wire;
        return Encoding.UTF8.GetString(body.ToArray());
    }

    internal static string Uncover(string body, string key) => PacketBase.ExclusiveOR(Encoding.UTF8.GetString(Convert.FromBase64String(body)), key);

    /// <summary>As the server sends a text to a session.</summary>
    protected static string Cover(string text, string key) => Convert.ToBase64String(Encoding.UTF8.GetBytes(PacketBase.ExclusiveOR(text, key)));

    /// <summary>Lets the clocks stand still until something has come that nobody knows to be on its way, such as a line of the chat.</summary>
    internal void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Do(() =>
    {
        for (Stopwatch watch = Stopwatch.StartNew(); !condition(); World.Frame(0))
        {
            Assert.True(watch.Elapsed < Patience, $"In vain: {what}");
            Thread.Sleep(1);
        }
    });

    /// <summary>In this game, whichever one the test is in otherwise.</summary>
    internal void Do(Action deed)
    {
        using World.Scope _ = World.Enter();
        deed();
    }

    public override void Dispose()
    {
        ChattingManager.Instance.Release();
        if (!isGuest)
            Host.Dispose();
        base.Dispose();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    LocalHost StartHost(int port) => LocalHost.Start(new LocalHostOptions
    {
        ContentFolder = TestContent.Folder,
        DataFile = DataFile,
        Port = port,
        Log = World.Log,
        Now = () => World.Clock.UtcNow + WrongBy,
    });
}
