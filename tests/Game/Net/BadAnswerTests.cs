/*
 * Puts altered answers between the server and the game and checks what the player is told and
 * whether the game goes on. Once replaces a single answer, while Host.Around stands before every
 * request until it is changed. Most tests then send a packet, let 0.3 seconds pass for the answer
 * and look at the dialog through Reads. The body of a login is covered with the session's key, so
 * a test that alters one uncovers it, changes the JSON and covers it again with the same key.
 */
using System.Text.Json.Nodes;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;
using WebMassage;
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Tests;

/// <summary>What the player reads when the server refuses, and what comes of answers that are not as they should be.</summary>
public sealed class BadAnswerTests : ServedTest
{
    /// <summary>
    /// A page of some network, JSON that breaks off, a missing session, a time that is none, a list
    /// instead of an object, and nothing at all: each has to end in the same dialog.
    /// </summary>
    [Theory]
    [InlineData("<html>Sign in to this network</html>")]
    [InlineData("""{"serverTime":"2026-01-01 00:00:00","sessionId":"abc""")]
    [InlineData("""{"serverTime":"2026-01-01 00:00:00"}""")]
    [InlineData("""{"serverTime":"soon","sessionId":"abc"}""")]
    [InlineData("[]")]
    [InlineData("")]
    public void Nobody_comes_in_through_a_broken_join(string body)
    {
        Once((context, _) => context.Response.WriteAsync(body));
        // The complaint in the log is announced before the request is sent, since it is part of
        // what should happen here.
        World.Log.Expect("SERVER_JOIN: ");
        SERVER_JOIN join = new();
        join.Send();
        Seconds(0.3f);
        Assert.False(join.IsEnter);
        Reads(Internal("CODE_1"), eEXIT, Internal("CODE_3"));
    }

    /// <summary>
    /// A null label means that the button's text isn't checked. With ERR_EXIT a key in errorMsg
    /// goes before the plain text, and an unknown code gives an empty dialog that can still be
    /// closed.
    /// </summary>
    [Theory]
    [InlineData("""{"errorCode":"ERR_1","notice":"Back<br>soon"}""", "Back\r\nsoon", eEXIT, "CODE_3")]
    [InlineData("""{"errorCode":"ERR_1"}""", "text ERR_1", eEXIT, "CODE_3")]
    [InlineData("""{"errorCode":"ERR_2"}""", "internal ERR_2", eRESTART_GAME, null)]
    [InlineData("""{"errorCode":"ERR_3","clientDownloadURL":"https://example.org/new"}""", "internal CODE_13", eDOWNLOAD_CLIENT, "CODE_3")]
    [InlineData("""{"errorCode":"ERR_3","clientDownloadURL":"file:///bin/sh"}""", "internal CODE_13", eDOWNLOAD_CLIENT, "CODE_3")]
    [InlineData("""{"errorCode":"ERR_EXIT","errorMsg":"CODE_14","text":"Bye"}""", "internal CODE_14", eEXIT, null)]
    [InlineData("""{"errorCode":"ERR_EXIT","text":"Bye"}""", "Bye", eEXIT, null)]
    [InlineData("""{"errorCode":"ERR_EXIT"}""", "", eEXIT, null)]
    [InlineData("""{"errorCode":"ERR_NONE","text":"Not today"}""", "Not today", eNONE, null)]
    [InlineData("""{"errorCode":"ERR_TAKEN"}""", "text ERR_TAKEN", eNONE, null)]
    [InlineData("""{"errorCode":"ERR_9876"}""", "", eNONE, null)]
    public void A_refusal_is_told_with_a_way_on(string answer, string text, UIDialogBtn.eBTN_TYPE button, string? label)
    {
        Once((context, _) => context.Response.WriteAsync(answer));
        SERVER_JOIN join = new();
        join.Send();
        Seconds(0.3f);
        Assert.False(join.IsEnter);
        // "internal CODE_13" and "text ERR_1" name a key and the table to look it up in; anything
        // else is the text itself. "Not today" has two words too, but its first is neither of
        // these.
        string shown = text.Split(' ') switch { ["internal", var key] => Internal(key), ["text", var key] => TextManager.Instance.GetClientText(key), _ => text };
        Reads(shown, button, label is null ? null : Internal(label));
        // Only the web address is handed to the button. The one that begins with file: leaves it
        // empty.
        if (button == eDOWNLOAD_CLIENT)
            Assert.Equal(answer.Contains("https") ? "https://example.org/new" : "", Dialog!.btnYes.text);
    }

    /// <summary>Numbers may come as texts or with a fraction, and whatever the game can do without may be missing.</summary>
    [Fact]
    public void A_login_is_read_whatever_form_its_numbers_have()
    {
        SignIn();
        ExpectNoWayOn();
        SignIn(); // the first time is told apart by the server
        string before = State();
        string key = "";
        // Each answer passes through here and is written out again, but only that of the login is
        // changed.
        Host.Around = async (context, answer) =>
        {
            string body = await BodyOf(context, answer);
            if (context.Request.Path.Value == "/user/login.php")
            {
                JsonNode login = JsonNode.Parse(Uncover(body, key = context.Request.Cookies["session"]!))!;
                Loosen(login);
                body = Cover(login.ToJsonString(), key);
            }
            await context.Response.WriteAsync(body);
        };
        ExpectNoWayOn();
        SignIn();
        // Without this the test would also pass if no login had come by and nothing had been
        // loosened.
        Assert.NotEmpty(key);
        Assert.Equal(before, State());

        // One line of the values that the login fills in, so that two logins can be compared at a
        // glance, heroes, bag and teams included.
        static string State()
        {
            UserInfo user = UserInfo.Instance;
            return string.Join(' ', [user.id, user.name, user.Level, user.gold, user.cash, user.Stamina, user.TutorialFlag, .. user.m_listAdvInfo.Select(hero => (object)(hero.charInfo.ID, hero.lvl)),
                .. user.ListInventory.Select(item => (object)(item.itemInfo.m_nID, item.cnt, item.lvl)), .. user.m_listTeamInfo.Select(team => (object)(team.type, team.name))]);
        }
    }

    [Fact]
    public void A_login_without_what_every_account_has_leads_nowhere()
    {
        // Joining and signing in are done step by step here, so that Once is set only when the
        // next request is the login itself.
        Join();
        Services.Current.Accounts.SignInAnonymously();
        Settle();
        Once(async (context, answer) =>
        {
            string key = context.Request.Cookies["session"]!;
            JsonNode login = JsonNode.Parse(Uncover(await BodyOf(context, answer), key))!;
            login["userInfo"]!.AsObject().Remove("staminaTime");
            await context.Response.WriteAsync(Cover(login.ToJsonString(), key));
        });
        World.Log.Expect("LOGIN: ");
        new LOGIN(false).Send();
        Seconds(0.3f);
        // The game must neither set out for the next scene nor leave the player before a waiting
        // sign.
        Assert.False(TQSceneManager.Instance.IsSceneLoading);
        Assert.False(Hub.IsWaitActive());
        SignIn(); // the title is still there to be touched
    }

    [Fact]
    public void A_test_server_takes_over_for_good()
    {
        using LocalHost test = LocalHost.Start(new LocalHostOptions { ContentFolder = TestContent.Folder, Log = World.Log, Now = () => World.Clock.UtcNow });
        Once((context, _) => context.Response.WriteAsync($$"""{"testServerURL":"{{test.Address}}","serverTime":"2026-01-01","sessionId":"x"}"""));
        SERVER_JOIN first = new();
        first.Send();
        Seconds(0.3f);
        Assert.True(first is { IsEnter: true, IsTestServer: true });
        // From here on the first server fails at any request, so signing in can only work if the
        // game really talks to the other one.
        Host.Around = (_, _) => throw new InvalidOperationException("The first server has nothing more to say");
        test.Serve(World);
        SignIn();
        // The player was made in the books of the test server, and only one.
        Assert.Single(test.Data.Turn(() => test.Data.All<Player>()));
    }

    void Reads(string text, UIDialogBtn.eBTN_TYPE button, string? label)
    {
        Assert.Equal((text, button), (Dialog!.labelMemo.Text, Dialog.btnYes.btnType));
        if (label is not null)
            Assert.Equal(label, Dialog.btnYes.Object.AllBelow<Label>().First().Text);
        Assert.False(Hub.IsWaitActive());
    }

    /// <summary>
    /// Changes whole numbers in place through the whole tree. In a list each becomes a text; in an
    /// object 4 becomes "4" and 3 becomes 3.5, which the game has to cut back to 3. An odd negative
    /// number stays, for -1 with a half added would be cut to 0 and so mean something else.
    /// </summary>
    static void Loosen(JsonNode? node)
    {
        if (node is JsonArray list)
            for (int i = 0; i < list.Count; i++)
                if (list[i] is JsonValue number && number.TryGetValue(out int value))
                    list[i] = $"{value}";
                else
                    Loosen(list[i]);
        else if (node is JsonObject members)
            foreach ((string name, JsonNode? member) in members.ToArray())
                if (member is JsonValue number && number.TryGetValue(out int value))
                    members[name] = value % 2 == 0 ? $"{value}" : value > 0 ? value + 0.5 : value;
                else
                    Loosen(member);
    }
}
