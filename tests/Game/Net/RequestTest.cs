using System.Globalization;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>A player who signed in, with all tables, and a look at each request, at its answer and at the server's books.</summary>
public abstract class RequestTest : ServedTest
{
    protected const string Taken = "ERR_TAKEN";

    protected RequestTest(bool isVeteran = false, LocalHost? host = null) : base(host)
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        Host.Game.MakesVeterans = isVeteran;
        Host.Around = Listen;
        SignIn();
    }

    /// <summary>The path and the fields of each request.</summary>
    protected List<string> Forms { get; } = [];

    /// <summary>The last one.</summary>
    protected Json Answer { get; private set; }

    protected Player Stored => Host.Data.Turn(() => Host.Data.Find<Player>(UserInfo.Instance.id)!);

    protected void Change(Action<Player> change) => Host.Data.Turn(() =>
    {
        change(Host.Data.Find<Player>(UserInfo.Instance.id)!);
        return 0;
    });

    /// <summary>Puts the player into a state, which the game then knows as well.</summary>
    protected void Begin(Action<Player> change)
    {
        Change(change);
        ExpectNoWayOn();
        new WebMassage.LOGIN(false).Send();
        Seconds(0.3f);
    }

    protected void Send(PacketBase packet)
    {
        packet.Send();
        Seconds(0.3f);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
    }

    /// <summary>Asks as a game would that somebody has changed: "/path.php field=value field=value".</summary>
    protected Json Ask(string request, bool mayFail = false)
    {
        Post(request);
        Assert.True(mayFail || !Answer.Has("errorCode"), Answer.ToString());
        if (Dialog != null)
            Dialog.Object.Destroy();
        return Answer;
    }

    /// <summary>Asks, and leaves what comes of it as it is.</summary>
    protected void Post(string request)
    {
        string[] words = request.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Form form = [];
        foreach (string field in words.Skip(1))
            form.Add(field.Split('=')[0], field.Split('=', 2)[1]);
        new Question(words[0], form).Send();
        Seconds(0.3f);
    }

    /// <summary>The player reads why, and nothing has changed.</summary>
    protected void Refused(PacketBase packet, string code)
    {
        (int, int) before = (Stored.gold, Stored.cash);
        packet.Send();
        Seconds(0.3f);
        Assert.Equal(code, Answer["errorCode"].Text);
        Assert.Equal(TextManager.Instance.GetClientText(code), Dialog!.labelMemo.Text);
        Assert.NotEmpty(Dialog.labelMemo.Text);
        Assert.Equal(before, (Stored.gold, Stored.cash));
    }

    /// <summary>The books, the answer and the game all know it.</summary>
    protected void Gives(PacketBase packet, params (ePAY_TYPE Goods, int Count)[] goods)
    {
        Player before = Stored;
        Send(packet);
        Player after = Stored;
        Dictionary<ePAY_TYPE, int> expected = goods.ToDictionary(given => given.Goods, given => given.Count);
        Assert.Equal((expected.GetValueOrDefault(ePAY_TYPE.eGOLD), expected.GetValueOrDefault(ePAY_TYPE.eCASH_STONE)), (after.gold - before.gold, after.cash - before.cash));
        Json told = Answer["updateUserInfo"];
        Assert.Equal(after.gold - before.gold, told["addGold"].Int);
        Assert.Equal(after.cash - before.cash, told["addCash"].Int - told["subCash"].Int);
        Assert.Equal((after.gold, after.cash, after.exp), (UserInfo.Instance.gold, UserInfo.Instance.cash, UserInfo.Instance.Exp));
    }

    protected void Press(Component button, float wait = 0.5f)
    {
        Vector3 at = button.Pose.WorldPosition;
        Finger(string.Create(CultureInfo.InvariantCulture, $"down {at.X},{at.Y}; up"));
        Seconds(wait);
    }

    /// <summary>Lets the game go on, and passes over what is told meanwhile.</summary>
    protected void StepUntil(Func<bool> condition, float frame = 1 / 60f)
    {
        for (float waited = 0; !condition(); waited += frame)
        {
            Assert.True(waited < 600, $"Turn {TurnManager.Instance.AllTurnCount} goes on for ever");
            Frames(1, frame);
            if (Hub.IsScenarioChatWindowActive())
                Hub.ScenarioChat.TouchScenario(ScenarioClick.eTYPE.eSKIP);
        }
    }

    protected async Task Listen(HttpContext context, RequestDelegate serve)
    {
        IFormCollection form = await context.Request.ReadFormAsync();
        Forms.Add(string.Join(' ', [context.Request.Path.Value!, .. form.Where(field => field.Key != "packetSeedVal").Select(field => $"{field.Key}={field.Value}")]));
        string text = await BodyOf(context, serve);
        if (text.Length > 0 && text[0] != '{')
            Answer = Json.Parse(Uncover(text, context.Request.Cookies["session"]!));
        await context.Response.WriteAsync(text);
    }

    sealed class Question(string path, Form form) : PacketBase
    {
        public override void Send() => Post(path, form);

        public override void Recv(WebCall resp, Json json) { }
    }

    /// <summary>A battle is over, and the player is where he came from.</summary>
    protected void ComeBack(UIManager.eMAINMENU_STATE lobby)
    {
        StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading && Hub.PrevMenuObject != null);
        Assert.Equal(lobby, Hub.MainMenuState);
    }
}
