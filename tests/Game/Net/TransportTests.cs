/*
 * Sends packets from the game's client to scripts on the test's own server and disturbs the way
 * between them. Purse holds the server's side, EARN and VAIN the client's; a handler in
 * Host.Around, or one given to Once, sits between and may drop, spoil or hold back an answer. An
 * EARN that is answered adds a line to Told, so Told shows which answers arrived, how often and in
 * what order, while Gold shows what the server did. Errors that a test provokes are announced to
 * World.Log first, and game time has to pass, by Seconds or Frames, before answers come in.
 */
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.Tests;

/// <summary>Requests reach the server once and their answers the game once, whatever happens on the way.</summary>
public sealed class TransportTests : ServedTest
{
    public sealed class Purse : Scripts
    {
        [Script("/test/earn.php")]
        void Earn()
        {
            Give(Utils.ePAY_TYPE.eGOLD, Int("count"));
            Tell("name", Text("name"));
        }

        /// <summary>
        /// Gives first and throws afterwards, so a test that finds the gold unchanged has shown
        /// that a refusal takes back what the script had already done.
        /// </summary>
        [Script("/test/refuse.php")]
        void Refuse()
        {
            Give(Utils.ePAY_TYPE.eGOLD, 1);
            throw new Refusal("ERR_NONE", ("text", "No."));
        }

        [Script("/test/break.php")]
        void Break()
        {
            Give(Utils.ePAY_TYPE.eGOLD, 1);
            throw new InvalidDataException("a mistake in a script");
        }

        [Script("/test/ponder.php")]
        void Ponder()
        {
            Thread.Sleep(1001);
            throw new Refusal("ERR_NONE", ("text", "No."));
        }
    }

    /// <summary>
    /// The name comes back through Tell and the count through the gold that Give reports, so a line
    /// such as "a +5" shows that both went there and back. What is passed as then runs inside Recv,
    /// while the answer is still being handled.
    /// </summary>
    sealed class EARN(List<string> told, string name, int count = 1, Action? then = null) : PacketBase
    {
        public override void Send() => Post("/test/earn.php", new Form { { "name", name }, { "count", count } });

        public override void Recv(WebCall resp, Json json)
        {
            told.Add($"{json["name"].Text} +{json["updateUserInfo"]["addGold"].Int}");
            then?.Invoke();
        }
    }

    sealed class VAIN(string script) : PacketBase
    {
        public override void Send() => Post(script);
        public override void Recv(WebCall resp, Json json) => throw new InvalidOperationException("A refusal is no answer");
    }

    /// <summary>
    /// With LostBefore the script doesn't run on the first try; with the others it has run, and
    /// just its answer is lost or unusable.
    /// </summary>
    public enum Trouble { LostBefore, LostAfter, NoJson, CutOff, OtherKey, NoObject }

    readonly int before;
    readonly List<string> marks = [];

    public TransportTests()
    {
        SignIn();
        before = Gold;
    }

    /// <summary>
    /// Read from the server's own records within a Turn, not from what the client believes. Single
    /// fails unless there is exactly one player, so SignIn has to come first.
    /// </summary>
    int Gold => Host.Data.Turn(() => Host.Data.All<Player>().Single().gold);

    /// <summary>Byte by byte it would be the same for English alone.</summary>
    [Fact]
    public void Answers_are_covered_letter_by_letter()
    {
        // The Korean letter is one char but three bytes in UTF-8, which is what tells counting by
        // letter from counting by byte.
        Assert.Equal("KBU9FWkV6rGTFS4=", Cover("""{"n":"가"}""", "S7"));
        Assert.Equal("""{"n":"가"}""", Uncover("KBU9FWkV6rGTFS4=", "S7"));
    }

    [Theory]
    [InlineData(Trouble.LostBefore, "Request Finished with Error")]
    [InlineData(Trouble.LostAfter, "Request Finished with Error")]
    [InlineData(Trouble.NoJson, "EARN: ")]
    [InlineData(Trouble.CutOff, "EARN: ")]
    [InlineData(Trouble.OtherKey, "EARN: ")]
    [InlineData(Trouble.NoObject, "EARN: ")]
    public void A_deed_is_done_once_when_the_player_tries_again(Trouble trouble, string error)
    {
        // NoObject needs the true key: its answer uncovers well and is valid JSON, but a list
        // where an object is wanted. OtherKey is the reverse, a good object under the wrong key.
        string key = PlayManager.SessionId;
        Once(async (context, answer) =>
        {
            if (trouble == Trouble.LostBefore)
            {
                context.Abort();
                return;
            }
            // Runs the script but keeps its answer back, so from here on the gold is given
            // although the client has heard nothing.
            string body = await BodyOf(context, answer);
            if (trouble == Trouble.LostAfter)
            {
                context.Abort();
                return;
            }
            await context.Response.WriteAsync(trouble switch
            {
                Trouble.CutOff => body[..(body.Length / 2)],
                Trouble.OtherKey => Cover("""{"name":"a"}""", "another key"),
                Trouble.NoObject => Cover("[1]", key),
                _ => "<html>Sign in to this network</html>",
            });
        });
        World.Log.Expect(error);
        new EARN(Told, "a", 5).Send();
        new EARN(Told, "b", 7).Send(); // waits for its turn
        Seconds(0.5f);
        Assert.Empty(Told);
        Assert.Equal(Internal("CODE_14"), Dialog!.labelMemo.Text);
        Assert.False(UIManager.Instance.IsWaitActive());

        Dialog.btnYes.Action();
        Seconds(0.5f);
        Tells("a +5", "b +7");
        // 5 + 7. If the second try were carried out anew after the first had already reached the
        // script, this would be 17.
        Assert.Equal(before + 12, Gold);
        Assert.Null(Dialog);
        Assert.False(UIManager.Instance.IsWaitActive());
    }

    /// <summary>Half of all requests or answers are lost or spoilt, and now and then the server starts again.</summary>
    [Fact]
    public void Nothing_is_lost_or_done_twice_on_a_bad_line()
    {
        const int Deeds = 40;
        Random random = new(7);
        for (int i = 1; i <= Deeds; i++)
            new EARN(Told, $"{i}", i).Send();
        for (int tries = 0; Told.Count < Deeds; tries++)
        {
            Assert.True(tries < 1000, "It never ends");
            // Rounds 24, 49, 74 and so on start the server again. Around is set after that, in
            // each round, so that the new server is disturbed as well.
            if (tries % 25 == 24)
                Restart();
            Host.Around = Disturb;
            if (Dialog != null)
                Dialog.btnYes.Action();
            Seconds(0.5f);
        }
        Tells([.. Enumerable.Range(1, Deeds).Select(i => $"{i} +{i}")]);
        Assert.Equal(before + Deeds * (Deeds + 1) / 2, Gold);

        async Task Disturb(HttpContext context, RequestDelegate answer)
        {
            // 0 to 3 are troubles, 4 to 7 let the request through. Which error to expect is known
            // only after the draw, so each case announces its own before causing it.
            switch (random.Next(8))
            {
                case 0:
                    World.Log.Expect("Request Finished with Error");
                    context.Abort();
                    break;
                case 1:
                    World.Log.Expect("Request Finished with Error");
                    await BodyOf(context, answer);
                    context.Abort();
                    break;
                case 2:
                    World.Log.Expect("IsNotSuccess");
                    await BodyOf(context, answer);
                    context.Response.StatusCode = 502;
                    break;
                case 3:
                    World.Log.Expect("EARN: ");
                    await context.Response.WriteAsync((await BodyOf(context, answer))[..^5]);
                    break;
                default:
                    await answer(context);
                    break;
            }
        }
    }

    [Theory]
    [InlineData(14)]
    [InlineData(15)]
    public void Refused_answers_are_asked_for_again_up_to_a_limit(int refusals)
    {
        int asked = 0;
        Host.Around = async (context, answer) =>
        {
            // Each try notes its packetSeedVal. That they are all the same makes them tries of one
            // request and not new ones.
            marks.Add((await context.Request.ReadFormAsync())["packetSeedVal"]!);
            if (++asked <= refusals)
                context.Response.StatusCode = 500;
            else
                await answer(context);
        };
        for (int i = 0; i < refusals; i++)
            World.Log.Expect("IsNotSuccess");
        new EARN(Told, "a").Send();
        Seconds(20);
        Assert.Single(marks.Distinct());
        // Fifteen tries in both rows: after 14 refusals the fifteenth is answered, after 15 the
        // client gives up and shows ERR_2.
        Assert.Equal(15, marks.Count);
        Assert.False(UIManager.Instance.IsWaitActive());
        Assert.Equal(refusals < 15 ? ["a +1"] : [], Told);
        Assert.Equal(refusals == 15, Dialog.Alive()?.labelMemo.Text == Internal("ERR_2"));
    }

    [Fact]
    public void A_silent_server_is_asked_three_times_and_then_the_player()
    {
        TaskCompletionSource over = new();
        Host.Around = (_, _) => over.Task;
        PacketManager.Instance.AnswerLimit = TimeSpan.FromSeconds(0.1);
        for (int i = 0; i < 3; i++)
            World.Log.Expect("Processing the request Timed Out!");
        new EARN(Told, "a").Send();
        Seconds(4);
        Assert.Equal(Internal("CODE_14"), Dialog!.labelMemo.Text);
        // The way has to be clear before the button is pressed: the held requests are let go, the
        // handler is removed and the usual limit is back, or the new try would time out too.
        over.SetResult();
        Host.Around = null;
        PacketManager.Instance.AnswerLimit = Patience;
        Dialog.btnYes.Action();
        Seconds(0.5f);
        Tells("a +1");
    }

    [Fact]
    public void A_server_that_starts_again_knows_its_players_and_what_it_answered()
    {
        World.Log.Expect("Request Finished with Error");
        // The gold is given and the answer lost just before the restart, so the second try passes
        // only if both the player and the answer outlive the server.
        Once(async (context, answer) =>
        {
            await BodyOf(context, answer);
            context.Abort();
        });
        new EARN(Told, "a").Send();
        Seconds(0.5f);
        Restart();
        Dialog!.btnYes.Action();
        Seconds(0.5f);
        Tells("a +1");
        Assert.Equal(before + 1, Gold);
    }

    [Fact]
    public void Only_a_long_wait_shows_a_sign()
    {
        for (int i = 0; i < 2; i++)
        {
            UIManager.Instance.SetWaiting(true, BtnWaitCancel.eTYPE.eNONE, "");
            Seconds(1.5f);
            Assert.Equal("", UIManager.Instance.UIWait!.labelText.Text);
            Seconds(1);
            Assert.Equal(Internal("WAITING"), UIManager.Instance.UIWait.labelText.Text);
            UIManager.Instance.SetWaiting(false, BtnWaitCancel.eTYPE.eNONE, "");
            Frames();
        }
    }

    /// <summary>Many quick answers take long as well, also with a refusal among them. A player who does one thing after the other hardly waits.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Requests_that_follow_each_other_are_one_wait(bool isAtOnce)
    {
        const int Deeds = 40, Refused = 25;
        double begun = World.Clock.Real;
        for (int i = 0; i < Deeds; i++)
        {
            (i == Refused ? (PacketBase)new VAIN("/test/refuse.php") : new EARN(Told, "a")).Send();
            // Waiting out each request makes many short waits, and none of them may show the sign,
            // even when together they last longer than two seconds.
            if (!isAtOnce)
                Watch();
        }
        Watch();
        // 39, as the refusal at index 25 tells nothing. The whole must last over three seconds, or
        // Watch would hardly get past its two-second mark.
        Assert.Equal(Deeds - 1, Told.Count);
        Assert.True(World.Clock.Real - begun > 3);

        void Watch()
        {
            for (; Hub.IsWaitActive(); Frames())
                Assert.Equal(isAtOnce && World.Clock.Real - begun >= 2, Hub.UIWait!.labelText.Text == Internal("WAITING"));
            Frames();
        }
    }

    [Fact]
    public void Requests_keep_their_order_also_those_that_an_answer_sends()
    {
        EARN again = new(Told, "d");
        // c is sent from within a's answer, when b and d are already in line, so it comes last.
        new EARN(Told, "a", then: () => new EARN(Told, "c").Send()).Send();
        new EARN(Told, "b").Send();
        again.Send();
        again.Send(); // is under way already
        Assert.True(UIManager.Instance.IsWaitActive());
        Seconds(1);
        Tells("a +1", "b +1", "d +1", "c +1");
        // A packet that has had its answer can't be sent again, whereas a second Send while it is
        // under way adds nothing.
        Assert.Throws<InvalidOperationException>(again.Send);
    }

    [Theory]
    [InlineData("/test/refuse.php", "No.", UIDialogBtn.eBTN_TYPE.eNONE)]
    [InlineData("/test/nowhere.php", "ERR_CLOSED", UIDialogBtn.eBTN_TYPE.eNONE)]
    [InlineData("/test/break.php", "ERR_2", UIDialogBtn.eBTN_TYPE.eRESTART_GAME)]
    public void A_refusal_is_told_and_changes_nothing(string script, string text, UIDialogBtn.eBTN_TYPE button)
    {
        if (text == "ERR_2")
            World.Log.Expect("a mistake in a script");
        new VAIN(script).Send();
        Seconds(0.3f);
        // The three texts come from different places: "No." straight from the script, ERR_CLOSED
        // from the client's text table, and ERR_2 from the internal texts.
        string shown = text == "ERR_2" ? Internal(text) : text == "No." ? text : TextManager.Instance.GetClientText(text);
        Assert.Equal((shown, button), (Dialog!.labelMemo.Text, Dialog.btnYes.btnType));
        Assert.Equal(before, Gold);
    }

    [Fact]
    public void The_log_tells_what_kept_others_waiting()
    {
        string told = "";
        World.Log.Written += (_, line) => told += line;
        new VAIN("/test/ponder.php").Send();
        Seconds(0.3f);
        Assert.Contains("/test/ponder.php kept all others waiting", told);
    }

    [Fact]
    public void Another_join_ends_what_is_under_way()
    {
        new EARN(Told, "a").Send();
        new EARN(Told, "b").Send();
        Join();
        // Leaves time for late answers to a and b; none of them may reach Recv after the join.
        Seconds(1);
        Tells();
    }
}
