/*
 * Lets two games talk through one host and checks what each of them sees, then sets broken servers
 * and forged lines against the chat. Each game has a world of its own, and singletons such as
 * ChattingManager.Instance belong to the world that is entered at the moment. Code passed to
 * other.Do or other.Await therefore reads the other player's state, and after an OtherGame is made
 * World.Enter brings the test back to its own. Answers come over a real line, so the tests wait
 * for a condition with Await instead of counting frames.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;
using WebMassage;
using static Cairnwake.Game.TabChatType.eTYPE;

namespace Cairnwake.Tests;

/// <summary>Players who talk to each other, each in a game of their own, and chat servers that don't do what they should.</summary>
public sealed class ChatTests : PressTest
{
    /// <summary>What the neighbours have said before.</summary>
    readonly int old;

    /// <summary>
    /// The line must be open before the old lines are counted. Seen skips as many boxes, so that it
    /// shows only what was said during the test.
    /// </summary>
    public ChatTests()
    {
        Await(() => Chat.isChat);
        old = Chat.listChatLog.Count;
    }

    /// <summary>
    /// Looked up at each use, and so the chat of whichever game is entered just then.
    /// </summary>
    static ChattingManager Chat => ChattingManager.Instance;

    /// <summary>What the chat shows since then, and what it says itself.</summary>
    string Seen => string.Join("; ", Hub.ChatUI.listChatBox.Skip(old).Select(box => $"{box.chatMsg!.userName}: {box.chatMsg.msg}").Append(Hub.ChatUI.labelState.Text));

    static string Text(string key) => TextManager.Instance.GetClientText(key);

    [Fact]
    public void One_writes_the_other_answers_and_is_blocked()
    {
        using OtherGame other = new(Host);
        using World.Scope back = World.Enter();
        string name = UserInfo.Instance.name;
        OtherGame.Say(this, "Is somebody there?");
        Await(() => Seen == $"{name}: Is somebody there?; ");
        Hub.ChatUI.inputChat.Value = "Hello?";
        Chat.SendChat(eNORMAL, 0); // too soon, so it stays where it is
        Assert.Equal(("Hello?", true), (Hub.ChatUI.inputChat.Value, Hub.ChatUI.btnChatSend.IsLock));
        // After four seconds the pause between two lines is over. The other player waits as long
        // before speaking again.
        Seconds(4);
        Assert.False(Hub.ChatUI.btnChatSend.IsLock);

        // This looks into the other game's log; the name was taken before, since UserInfo there is
        // the other player's.
        other.Await(() => Chat.listChatLog.Exists(line => line.userName == name && line.msg == "Is somebody there?"));
        other.Say("I am, and I talk a lot");
        Await(() => Seen.Contains(other.Name));

        Hub.ChatUI.listChatBox[^1].SetBtnActive(true);
        Press(Hub.ChatUI.listChatBox[^1].btnChatBlock);
        Press(Dialog!.btnYes);
        other.Seconds(4);
        other.Say("Really a lot");
        // The blocked line must have gone through the server before the next one is written. When
        // "Quiet at last" then shows and the blocked line does not, it was left out and isn't
        // merely late.
        other.Await(() => Chat.listChatLog[^1].msg == "Really a lot");
        OtherGame.Say(this, "Quiet at last");
        Await(() => Seen == $"{name}: Is somebody there?; {other.Name}: I am, and I talk a lot; {name}: Quiet at last; ");
    }

    /// <summary>A player in Korean has one room only, but friends there may speak another language. A language that there isn't has no room at all.</summary>
    [Theory]
    [InlineData(OptionManager.eLANGUAGE_INDEX.Korean)]
    [InlineData((OptionManager.eLANGUAGE_INDEX)1000)]
    public void Who_has_no_other_room_is_among_all_languages(OptionManager.eLANGUAGE_INDEX language)
    {
        using OtherGame other = new(Host);
        other.Do(() =>
        {
            // The line is closed before server and language change and opened after it, so that
            // the new one starts with the new settings.
            Chat.Release();
            (OptionManager.Instance.eServerType, OptionManager.Instance.LanguageIndex) = (OptionManager.eSERVER.eKOR, (int)language);
            Chat.Load();
        });
        other.Await(() => Chat.isChat);
        using World.Scope back = World.Enter();
        OtherGame.Say(this, "Hello");
        other.Await(() => Chat.listChatLog.Count(line => line.msg == "Hello") == 1);
        other.Say("안녕하세요");
        Await(() => Chat.listChatLog.Count(line => line.msg == "안녕하세요") == 1);
    }

    /// <summary>Whoever is asked to be a friend, or gets a point from one, sees it in the town at once.</summary>
    [Fact]
    public void Friends_are_heard_of()
    {
        using OtherGame other = new(Host);
        using World.Scope back = World.Enter();
        // Kept in a local, because User means another player once the other world is entered.
        int id = User.id;
        Hears(new REQUEST_FRIEND(new TQFriendInfo { friendUserId = id }));
        // What the request has just left is cleared away and the two are made friends, with one
        // record in each direction. A point can only be sent to a friend, and the other game has
        // to read its list again before it knows of one.
        Change(player =>
        {
            Host.Data.All<Friendship>().ForEach(Host.Data.Delete);
            Host.Data.Add(new Friendship { playerId = other.Id, friendUserId = id });
            Host.Data.Add(new Friendship { playerId = id, friendUserId = other.Id });
        });
        other.Do(() => new FRIEND(TabFriend.eTYPE.eLIST, true).Send());
        other.Seconds(0.3f);
        Hears(new FRIEND_SEND_POINT(null, true));
        int wish = 0;
        Change(player =>
        {
            Host.Data.All<Friendship>().ForEach(Host.Data.Delete);
            // The ID of the wish is needed below, where the other player accepts it.
            wish = Host.Data.Add(new Friendship { playerId = other.Id, friendUserId = id, isAsked = 1 }).id;
        });
        Hears(new FRIEND_ACCEPT(new TQFriendInfo { id = wish }, false));
        Await(() => Hub.UINotiAdminChat.labelText.Text.Contains(other.Name) && Hub.UINotiAdminChat.labelText.Text.Contains("is your friend"));

        // Both flags are put out and the icon is seen to be dark first, so that its lighting up
        // can only come from this packet. The packet is made in this world but sent in the other.
        void Hears(PacketBase from)
        {
            User.IsFriendUpdateAble = User.IsFriendRequest = false;
            Frames(1);
            Assert.False(Hub.MainUI.iconFriendRequestNew.Active);
            other.Do(from.Send);
            other.Seconds(0.3f);
            Await(() => Hub.MainUI.iconFriendRequestNew.Active);
        }
    }

    /// <summary>In the first battle there is no line yet, and later it may break.</summary>
    [Fact]
    public void What_was_missed_is_heard_of_as_soon_as_the_line_is_back()
    {
        int guild = Host.Data.Turn(() => Host.Data.Add(new Guild { name = "Harbour" })).id;
        // The list of wishes is read while it holds none of Edmund's, so that he can only be known
        // through the news.
        Send(new FRIEND(TabFriend.eTYPE.eACCEPT, true));
        Change(player =>
        {
            Host.Data.Add(new Friendship { playerId = player.id, friendUserId = Host.Data.Add(new Player { account = "edmund", name = "Edmund" }).id, isAsked = 1 });
            player.guildId = guild;
        });
        Await(() => User.IsFriendUpdateAble && Chat.listGuildChatLog.Count > 0);
        Seconds(3);
        // The guild and the wish were both made while the line was away, and the game has found
        // them without being told at the time.
        Assert.Equal((guild, 1), (User.guildInfo.Id, Hub.FriendUI.listFriendInfo.Count));
        Send(Hub.FriendUI.AskFor(TabFriend.eTYPE.eLIST));
        Assert.True(Hub.FriendUI.iconRequest.Object.Active);

        int next = Host.Data.Turn(() => Host.Data.Add(new Guild { name = "Lanterns" })).id;
        Change(player => player.guildId = next);
        // The old guild is forgotten as soon as the line is back, and the new one is known only
        // after a further request; hence the three seconds.
        Await(() => User.guildInfo.Id == 0 && Chat.listGuildChatLog.Count > 0);
        Seconds(3);
        Assert.Equal(next, User.guildInfo.Id);
        Change(player =>
        {
            // The wish to join comes from some other player, and the one who is to hear of it is
            // made master of the guild first.
            player.guildClass = (int)GuildMemberInfo.eCLASS.eMASTER;
            Host.Data.Add(new GuildPlea { guildId = next, playerId = Host.Data.Where<Player>("id <> $0", player.id)[0].id });
        });
        Await(() => User.guildInfo.RequestCnt > 0);
        Change(player => player.guildId = 0);
        Await(() => User.guildInfo.Id == 0);

        // Hides the inherited method of this name on purpose: the line is down while the books
        // change, so nothing can be heard live, and all news has to come with the return.
        void Change(Action<Player> meanwhile)
        {
            Chat.Release();
            base.Change(meanwhile);
            Chat.Load();
        }
    }

    /// <summary>The line is there before the town is. The worst of it is told, and once.</summary>
    [Fact]
    public void Who_comes_back_hears_of_the_arena()
    {
        Chat.Release();
        Change(player =>
        {
            // Two lost defences and one that held. The notice must be about a loss, and of the two
            // about Bela's, which came later.
            foreach ((string name, int result) in (ReadOnlySpan<(string, int)>)[("Ada", 1), ("Bela", 1), ("Cleo", 0)])
                Host.Data.Add(new MatchRecord { attackUserId = Host.Data.Add(new Player { account = name, name = name }).id, matchUserId = player.id, result = result, isMissed = true });
        });
        // The loading screen stands for the time before the town. The notice has to arrive behind
        // it and wait until it is gone.
        Hub.OnOffLoadingScreen(true);
        Chat.Load();
        Await(() => Chat.listNotiLog.Exists(notice => notice.IsPersonal));
        Hub.OnOffLoadingScreen(false);
        Seconds(1);
        Assert.Matches("Bela.* has beaten your defence", Hub.UINotiAdminChat.labelText.Text);
        // The marks are cleared once it is told, so the next return doesn't tell it again.
        Assert.DoesNotContain(Host.Data.Turn(() => Host.Data.All<MatchRecord>()), match => match.isMissed);
    }

    /// <summary>A friend who has played for hours is here, and not one who came hours ago.</summary>
    [Fact]
    public void Who_plays_is_told_from_who_has_left()
    {
        // The block ends the other game, and with it its line, before the last check.
        using (OtherGame other = new(Host))
        {
            using World.Scope back = World.Enter();
            Change(player =>
            {
                // An old login alone must not make him absent: while his line is open he is here,
                // and only afterwards does the time of the login count.
                Host.Data.Find<Player>(other.Id)!.lastLoginDate -= TimeSpan.FromHours(5);
                Host.Data.Add(new Friendship { playerId = player.id, friendUserId = other.Id });
            });
            Assert.Equal("Is here", Told());
        }
        using World.Scope own = World.Enter();
        // The server may take a while to notice that he is gone, so the list is asked for again
        // until it says so.
        Await(() => Told() == "Was here 5 h ago");

        string Told()
        {
            Send(new FRIEND(TabFriend.eTYPE.eLIST, true));
            Seconds(1);
            return Hub.FriendUI.wrapper.Rows[0].Get<UIFriendBox>()!.labelLastLogin.Text;
        }
    }

    /// <summary>Whoever is let into a guild, leads it next, or stays alone there sees it at once, also on its open page.</summary>
    [Fact]
    public void What_others_do_in_a_guild_is_heard_of()
    {
        using OtherGame other = new(Host);
        using World.Scope back = World.Enter();
        // Founding a guild costs gold.
        Change(player => player.gold = 100_000);
        int guild = Ask("/guild/create.php guildName=Harbour bgColor=1 mark=1")["updateUserInfo"]["guildInfo"]["id"].Int;
        other.Do(new GUILD_JOIN(new GuildInfo { Id = guild }).Send);
        other.Seconds(0.3f);
        Await(() => Hub.UINotiAdminChat.labelText.Text.Contains(other.Name) && User.guildInfo.RequestCnt > 0);
        Ask($"/guild/request.php requestUserId={other.Id}");
        Sees(() => User.guildInfo.Id == guild && Hub.UINotiAdminChat.labelText.Text.Contains("Harbour"));

        other.Do(new GUILD_INFO(0).Send);
        other.Seconds(1);
        // The other one has its guild page open, so the new notice has to appear there without
        // another request by hand.
        Ask("/guild/edit_setting.php noti=Soup bgColor=1 mark=1");
        Sees(() => Hub.GuildUISet.labelNoti.Text.StartsWith("Soup"));
        // The argument is worked out before the other world is entered, so User.id is still that
        // of this player.
        other.Do(new VIEW_USER_INFO(User.id, false).Send); // he is at somebody's page meanwhile
        other.Seconds(1);
        Ask($"/guild/empower_master.php empowerUserId={other.Id}");
        // With no guild page open the news only marks the guild as outdated; opening the page
        // below then fetches the new master.
        Sees(() => User.guildInfo.IsOutdated);
        other.Do(() => Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eGUILD, bReturn: true));
        Sees(() => Hub.GuildUISet.labelMasterName.Text == other.Name && Hub.GuildUISet.btnMasterChange.Object.Active);
        Post("/guild/sign_out.php"); // the last answer may be the refusal of the news that he asked for as a member
        Sees(() => Hub.GuildUISet.labelMemCnt.Text == $"1/{GuildRules.MostMembers}" && Hub.GuildUISet.listMember.Count == 1);

        // Asks within the other world, so User and Hub in the condition are the other player's.
        // Real time has to pass for the host, and game time for the other game, so each round
        // sleeps a little and then runs half a second of it. It fails when Patience is used up.
        void Sees(Func<bool> condition)
        {
            bool isSo = false;
            for (Stopwatch watch = Stopwatch.StartNew(); !isSo;)
            {
                Assert.True(watch.Elapsed < Patience, "The other one doesn't hear of it");
                Thread.Sleep(20);
                other.Seconds(0.5f);
                other.Do(() => isSo = condition());
            }
        }
    }

    /// <summary>A chat server that does something else wrong each time that the game comes.</summary>
    [Fact]
    public void The_game_goes_on_and_the_chat_comes_back()
    {
        OtherGame.Say(this, "One");
        Await(() => Seen == $"{UserInfo.Instance.name}: One; ");
        // One row for each visit of the game: no word at all, a refusal, packets without sense,
        // events whose values have the wrong kind, one far too long, and a line that breaks off.
        string[][] wrongs =
        [
            [], // it hangs up
            ["404"],
            ["42[]", "42[1,2]", "42nonsense", """42["OnChat"]""", """42["OnChat","[]"]""", """42["OnChat","{"]""", """42["OnSetUserData",7]""", """42["OnWhat","{}"]""", "zzz", "", "4", "99"],
            ["""42["OnChat",{"userId":"x","itemId":-1,"itemData":[],"userRank":{},"type":99,"regDate":[]}]""", """42["OnGuildChatRefresh",{"chat":{"a":1}}]"""],
            [$$"""42["OnChat",{"msg":"{{new string('x', 2_000_000)}}"}]"""],
            ["break off"],
        ];
        int visits = 0;
        // The restart cuts the line that is open, so that the game has to come again and meets the
        // handler below.
        Restart();
        Host.AroundChat = async (context, answer) =>
        {
            string[] wrong = visits < wrongs.Length ? wrongs[visits] : ["wait"];
            visits++;
            // These answers come before the socket is accepted, so there is never a line. "wait"
            // holds the game off in the same way once all rows are used up.
            if (wrong is ["404"] or ["wait"])
            {
                context.Response.StatusCode = StatusCodes.Status404NotFound;
                return;
            }
            using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
            // "0{}" and "40" open a Socket.IO line properly, so the game listens by the time the
            // wrong packets arrive.
            foreach (string packet in (string[])["0{}", "40", .. wrong])
                if (packet == "break off")
                    context.Abort();
                else
                    await socket.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, true, default);
            await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, "", default);
        };
        Await(() => !Chat.isChat && Hub.ChatUI.labelNotiLog.Text.Contains(TextManager.Instance.GetClientText("CHAT_AWAY")));
        Hub.ChatUI.inputChat.Value = "Two";
        // The pause between two lines is over by now, so the button is locked only because there
        // is no line, and the text stays to be sent later.
        Seconds(4);
        Chat.SendChat(eNORMAL, 0);
        Assert.Equal(("Two", true), (Hub.ChatUI.inputChat.Value, Hub.ChatUI.btnChatSend.IsLock));
        // One visit more than there are rows: the game has lived through each of them and still
        // tries again.
        Await(() => visits > wrongs.Length);

        Host.AroundChat = null;
        Await(() => Chat.isChat);
        Seconds(1);
        Chat.SendChat(eNORMAL, 0);
        // Nothing from the broken servers has become a line of chat, and "Two" went out as soon as
        // the real server was back.
        Await(() => Seen == $"{UserInfo.Instance.name}: One; {UserInfo.Instance.name}: Two; ");
    }

    /// <summary>A game that somebody has changed says what it likes; who has said it stands in the server's books.</summary>
    [Fact]
    public void Nobody_speaks_for_another()
    {
        using OtherGame other = new(Host);
        using World.Scope back = World.Enter();
        // Each event is kept as its name, a blank and its text. The listener is set before the
        // line is opened, so that no event is missed.
        List<string> heard = [];
        using EventLine line = new(World, Host.Address);
        line.Heard += (name, text) => heard.Add($"{name} {text}");
        line.Open();
        Await(() => line.IsOpen);
        // An empty session, a wrong one and the right one, each with a foreign userId. The chat
        // line before each must be ignored, for nobody has been recognised by then, and only the
        // right session is answered.
        foreach (string session in (string[])["", "x", PlayManager.SessionId])
        {
            line.Tell("chat", """{"msg":"too early"}""");
            line.Tell("setUserData", $$"""{"userId":{{other.Id}},"channelType":1,"sessionId":"{{session}}"}""");
        }
        foreach (string nonsense in (string[])["", "[]", "7", "{", "{\"msg\":{}}"])
            line.Tell("chat", nonsense);
        line.Tell("guildChat", """{"msg":"I am not in there","guildId":1}""");
        // Everything about the sender is forged here, and the text holds a colour mark, quotes, a
        // line break, a backslash, half of a surrogate pair and far too many characters.
        line.Tell("chat", $$"""{"msg":" [ff0000]\"Hear\"\nme \\o/\ud83d{{new string('!', 2000)}}","type":17,"userId":{{other.Id}},"userName":"{{other.Name}}","userRank":"1"}""");
        // Two events in all, the greeting and this line. Any answer to the earlier attempts would
        // push the line out of second place.
        Await(() => heard.Count == 2);
        Assert.StartsWith("OnSetUserData", heard[0]);
        Json said = Json.Parse(heard[1]["OnChat ".Length..]);
        // Type, ID and name are the server's own, whatever the line claimed, and the text is cut
        // to 100 characters.
        Assert.Equal((0, UserInfo.Instance.id, UserInfo.Instance.name, 100), (said["type"].Int, said["userId"].Int, said["userName"].Text, said["msg"].Text!.Length));
        // The colour mark stays as text, quotes and backslash become signs that look alike, the
        // line break becomes a blank, and the broken half becomes the replacement character.
        Assert.StartsWith("[ff0000]”Hear” me ∖o/�!", said["msg"].Text);
    }
}
