/*
 * Plays guild requests from the client's windows to the stored records and compares both sides
 * afterwards. In the two tables, Place sets up the player and Dorrit, Asked turns a few words into
 * a packet, and Do sends it and gives back what was paid or the error. Stands and Line then put
 * the outcome into the same words as the table's rows. The remaining tests follow one guild from
 * its founding to its end, and an account that is given up while its owner is a guild's only
 * member.
 */
using Cairnwake.LocalServices;
using WebMassage;
using static Cairnwake.Game.GuildMemberInfo.eCLASS;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Guilds, from the request to the books of all players whom it concerns, and back.</summary>
public sealed class GuildRequestTests : DeedTest
{
    static GuildUISet Hall => Hub.GuildUISet;

    /// <summary>
    /// Who the player is among the Lanterns, what is done, what it costs, and who the player and Dorrit are afterwards. She
    /// is a member at first, or asks to be one.
    /// </summary>
    [Theory]
    [InlineData("none", "found Harbour", "1 -100000", "master of Harbour, member of Lanterns")]
    [InlineData("none", "found oWLs", "MSG_USER_NAME_TAKEN")]
    [InlineData("none", "found a[b]", "MSG_USER_NAME_LETTERS")]
    [InlineData("none", "found Harbour 11", "ERR_2")]
    [InlineData("member", "found Harbour", "ERR_IN_GUILD")]
    [InlineData("none", "join Lanterns", "", "member of Lanterns, member of Lanterns")]
    [InlineData("none", "join closed", "", "none, member of Lanterns")]
    [InlineData("none asks", "join closed", "ERR_ASKED")]
    [InlineData("none", "join full", "CODE_776")]
    [InlineData("none", "join gone", "ERR_NO_GUILD")]
    [InlineData("member", "join Owls", "ERR_IN_GUILD")]
    [InlineData("master", "let in", "", "master of Lanterns, member of Lanterns", "none asks")]
    [InlineData("master", "let in", "ERR_NOT_ASKED", null, "none")]
    [InlineData("second", "let in", "ERR_NOT_MASTER", null, "none asks")]
    [InlineData("master", "send away", "", "master of Lanterns, none")]
    [InlineData("second", "send away", "ERR_NOT_MASTER")]
    [InlineData("master", "send away", "ERR_NOT_MEMBER", null, "none")]
    [InlineData("master", "send me", "ERR_NOT_MEMBER")]
    [InlineData("master", "name", "", "member of Lanterns, master of Lanterns")]
    [InlineData("member", "name", "ERR_NOT_MASTER")]
    [InlineData("member", "follow", "", "master of Lanterns, member of Lanterns", "master long gone")]
    [InlineData("member", "follow", "ERR_MASTER_STAYS", null, "master")]
    [InlineData("second", "follow", "ERR_MASTER_STAYS", null, "master long gone")]
    [InlineData("member", "leave", "", "none, member of Lanterns")]
    [InlineData("master", "leave", "CODE_783")]
    [InlineData("none", "settings", "ERR_NO_GUILD")]
    [InlineData("member", "settings", "ERR_NOT_MASTER")]
    public void Everybody_has_a_place(string me, string deed, string paid, string? after = null, string dorrit = "member")
    {
        Place(me, dorrit);
        // Taken between Place and the deed, so a row without an outcome demands that nobody's
        // place has changed. When a second tries to let Dorrit in, for instance, it stays "second
        // of Lanterns, none".
        string before = $"{Stands(Me)}, {Stands(Named("Dorrit"))}";
        Assert.Equal(paid, Do(Asked(deed)));
        Assert.Equal(after ?? before, $"{Stands(Me)}, {Stands(Named("Dorrit"))}");

        GuildInfo shown = UserInfo.Instance.guildInfo;
        // The client's copy must agree with the stored player, told in the same words. Id 0 is how
        // the client shows that there is no guild.
        Assert.Equal(Stands(Me), shown.Id == 0 ? "none" : $"{Word(shown.GetMemberInfo(UserInfo.Instance.id)!.Class)} of {shown.Name}");
        Assert.Equal(shown.Id == 0 ? 0 : shown.MemCnt, shown.ListMember.Count);
    }

    /// <summary>A guild is told as "level experience points: skills", and the player joined it so many days ago.</summary>
    [Theory]
    [InlineData("12 37500 11: 0 0 0 0", "attend", "500008 +20", "12 37510 11: 0 0 0 0")]
    [InlineData("11 37495 0: 0 0 0 10", "attend", "500008 +30", "12 37505 1: 0 0 0 10")]
    [InlineData("30 227900 0: 0 0 0 0", "attend", "500008 +20", "30 227900 0: 0 0 0 0")]
    [InlineData("12 37500 11: 0 0 0 0", "attend", "ERR_TAKEN", null, 0)]
    [InlineData("12 37500 11: 0 0 0 0", "learn 3", "", "12 37500 10: 0 0 1 0")]
    [InlineData("12 37500 2: 5 0 0 0", "learn 1", "", "12 37500 0: 6 0 0 0")]
    [InlineData("12 37500 1: 5 0 0 0", "learn 1", "ERR_NO_SKILL_POINT")]
    [InlineData("12 37500 9: 10 0 0 0", "learn 1", "ERR_HIGHEST")]
    [InlineData("12 37500 9: 0 0 0 0", "learn 5", "ERR_2")]
    [InlineData("12 37500 8: 2 0 1 0", "forget", "2 -200", "12 37500 11: 0 0 0 0")]
    [InlineData("12 37500 11: 0 0 0 0", "forget", "ERR_TAKEN")]
    public void Guilds_grow_by_their_members(string before, string deed, string paid, string? after = null, int days = 5)
    {
        // Place lets the player join five days ago; the next step replaces that date and the
        // guild's numbers with those of the row.
        Place("master", "member");
        Change(player =>
        {
            player.guildRegDate = Host.Data.Now.AddDays(-days);
            // "12 37500 11: 0 0 0 0" becomes [12, 37500, 11] and [0, 0, 0, 0]: level, experience
            // and points first, then the four skills.
            int[][] numbers = [.. before.Split(": ").Select(part => part.Split(' ').Select(int.Parse).ToArray())];
            Guild guild = Host.Data.Find<Guild>(player.guildId)!;
            (guild.lvl, guild.exp, guild.skillPoint, guild.skillLvl) = (numbers[0][0], numbers[0][1], numbers[0][2], numbers[1]);
        });
        // The numbers were changed in the stored records, so the client has to ask for them before
        // the deed; otherwise its two copies, compared below, could still hold the old ones.
        Send(new GUILD_ENTER_LOBBY());
        Send(new GUILD_INFO(0));
        // The rows show the rules. Attending adds 10 experience, so 37495 becomes 37505, which
        // brings level 12 and one point; at level 30 nothing is added. The sixth level of a skill
        // takes two points, the first only one. Forgetting 2 and 1 gives three points back, from 8
        // to 11.
        Assert.Equal(paid, Do(Asked(deed)));
        // The first guild in the store is the Lanterns, as in Place.
        Guild guild = Host.Data.Turn(() => Host.Data.All<Guild>()[0]);
        Assert.Equal(after ?? before, Line(guild.lvl, guild.exp, guild.skillPoint, guild.skillLvl));
        // Two windows hold a guild of their own, and both must have followed the deed.
        Assert.All([Hall.guildInfo, UserInfo.Instance.guildInfo], shown => Assert.Equal(after ?? before, Line(shown.Lvl, shown.Exp, shown.SkillPoint, shown.SkillLvl)));
        // Attending counts once a day, so a second try right after a success is turned away. Rows
        // that were refused already have nothing to repeat.
        if (deed == "attend" && after is not null)
            Assert.Equal(Taken, Do(Asked(deed)));
    }

    [Fact]
    public void The_last_one_ends_the_guild_and_its_story()
    {
        Place("none", "none");
        // Harbour comes twice, to show that the button recovers after a name that is taken.
        foreach (string name in (string[])["Harbour", "Owls", "Harbour"])
        {
            Hall.inputGuildName.Value = name;
            Send(Hall.CheckName());
            Assert.Equal((name == "Owls", name != "Owls"), (Hall.btnOverLap.IsOverlapName, Hall.btnOverLap.IsLock));
        }
        // The lantern at the end takes two UTF-16 units, which makes 101 in all. A plain cut after
        // 100 would leave half a character; the length of 99 below shows that it is dropped whole.
        Hall.inputGuildName.Value = "Harbour";
        (Hall.inputNotice.Value, Hall.selectBG, Hall.selectMark) = (new string('x', 99) + "\U0001F3EE", 3, 7);
        Do(Hall.Found());
        GuildInfo own = UserInfo.Instance.guildInfo;
        Assert.Equal((99, 3, 7, false), (own.Noti.Length, own.BgColor, own.Mark, own.IsAtOnceJoin));
        int dorrit = Named("Dorrit").id;
        // Dorrit's plea is put in by hand, so that there is one to list now and one that must
        // vanish with the guild.
        Change(_ => Host.Data.Add(new GuildPlea { playerId = dorrit, guildId = own.Id }));

        Send(new GUILD_MEMBER_LIST());
        Assert.Equal([UserInfo.Instance.name], Answer["GMInfo"]["guildInfo"]["memberInfo"].Select(member => member["name"].Text));
        Send(new GUILD_REQUEST_LIST());
        Assert.Equal("Dorrit", Answer["GUMInfo"][0]["requestUserName"].Text);
        Send(Hall.AskFor(TabGuild.eTYPE.eGUILD_SETTING));
        Assert.Equal((TabGuild.eTYPE.eGUILD_SETTING, 3), (Hall.tabType, Answer["guildInfo"]["bgColor"].Int));
        Hall.inputNotice.Value = "Welcome";
        Hall.btnSignInOnOff.Check(true);
        Send(Hall.KeepSettings());
        // A part from the middle of the name is enough to find the guild, and the row found
        // already carries the new notice.
        Send(new GUILD_LIST("arb"));
        Assert.Equal(("Harbour", "Welcome", 1), (Answer["guildInfo"][0]["name"].Text, Answer["guildInfo"][0]["noti"].Text, Answer["guildInfo"].Count));
        Send(new GUILD_HISTORY());
        // The newest deed comes first. Founding leaves two entries, and keeping the settings adds
        // one, although the way of joining was changed as well.
        Assert.Equal([GuildHistoryInfo.MSG_TYPE.eNOTI_CHANGE, GuildHistoryInfo.MSG_TYPE.eJOIN, GuildHistoryInfo.MSG_TYPE.eCREATE],
            Answer["historyInfo"].Select(row => (GuildHistoryInfo.MSG_TYPE)row["msgType"].Int));

        // A master may leave here because nobody else is in the guild; among the Lanterns the same
        // deed ends in CODE_783.
        Assert.Equal("", Do(Hall.Leave()));
        Assert.DoesNotContain(Answer["guildInfo"], guild => guild["name"].Text == "Harbour");
        // Neither pleas nor history may outlive the guild. Its id comes from the client's copy
        // that was kept before leaving.
        Assert.Equal((0, 0), Host.Data.Turn(() => (Host.Data.All<GuildPlea>().Count, Host.Data.Where<GuildDeed>("data->>'guildId' = $0", own.Id).Count)));
    }

    [Fact]
    public void An_account_that_is_given_up_leaves_nobody_waiting()
    {
        Place("none", "none");
        Hall.inputGuildName.Value = "Harbour";
        Do(Hall.Found());
        // Kept now, because UserInfo.Instance stands for the other account after the next sign-in.
        int gone = UserInfo.Instance.id;
        // The day of parting lies one second in the past, so it is already due when somebody signs
        // in.
        Change(player => (player.signoutDate, player.signoutSeen) = (Host.Data.Now.AddSeconds(-1), Host.Data.Now.AddDays(-1)));
        SignInAsAnother(); // which is enough
        Assert.NotEqual(gone, UserInfo.Instance.id);
        Host.Data.Turn(() =>
        {
            Assert.DoesNotContain(Host.Data.All<Guild>(), guild => guild.name == "Harbour");
            // A friendship names two players, so the one who is gone must be missing from both
            // sides.
            Assert.DoesNotContain(Host.Data.All<Friendship>(), friend => gone == friend.playerId || gone == friend.friendUserId);
            return 0;
        });
    }

    /// <summary>
    /// Turns the words of a row into the packet that the client would send, filling in the window's
    /// fields first where the window reads them. Dorrit's id is looked up for all deeds, so she has
    /// to exist even where she plays no part.
    /// </summary>
    PacketBase Asked(string deed)
    {
        string[] words = deed.Split(' ');
        int dorrit = Named("Dorrit").id;
        switch (words)
        {
            case ["found", var name, .. var colour]:
                Hall.inputGuildName.Value = name;
                // The colour is whatever follows the name: "found Harbour" leaves nothing and
                // takes 1, while "found Harbour 11" asks for 11, which is refused.
                Hall.selectBG = colour is [var number] ? int.Parse(number) : 1;
                return Hall.Found();
            case ["join", var name]:
                int id = 0;
                Change(_ =>
                {
                    // Only "Owls" means that guild. "closed", "full" and "gone" are states of the
                    // Lanterns, arranged here before the request is made.
                    Guild guild = Host.Data.All<Guild>().Find(guild => guild.name == (name == "Owls" ? name : "Lanterns"))!;
                    guild.isAtOnceJoin = name == "closed" ? 0 : 1;
                    // No guild has the id 99, so "gone" asks for one that doesn't exist.
                    id = name == "gone" ? 99 : guild.id;
                    // As many newcomers as a guild may hold are added to those already there, so
                    // no place is left whatever the number was before.
                    for (int i = 0; name == "full" && i < GuildRules.MostMembers; i++)
                        Host.Data.Add(new Player { account = $"member {i}", guildId = id });
                });
                return Hall.Join(new GuildInfo { Id = id });
            case ["let", _]: return Hall.LetIn(new GuildRequestInfo { RequestUserId = dorrit, RequestUserName = "Dorrit" });
            case ["send", var whom]: return Hall.SendAway(new GuildMemberInfo { UserId = whom == "me" ? UserInfo.Instance.id : dorrit, Name = "Dorrit" });
            case ["name"]: return Hall.NameMaster(new GUILD_EMPOWER_MASTER(dorrit));
            case ["follow"]: return Hall.NameMaster(new GUILD_CHANGE_MASTER());
            case ["leave"]: return Hall.Leave();
            case ["settings"]: return Hall.KeepSettings();
            case ["attend"]: return Hall.Attend(UserInfo.Instance.guildInfo.GetMemberInfo(UserInfo.Instance.id)!);
            case ["learn", var skill]: return new GUILD_SKILL_LEARN(int.Parse(skill));
            // Only "forget" gets this far, but a misspelt deed would too.
            default: return new GUILD_SKILL_INIT();
        }
    }

    /// <summary>Among the Lanterns, whose master is Alder if nobody else is.</summary>
    void Place(string me, string dorrit)
    {
        Begin(player =>
        {
            Guild lanterns = Host.Data.All<Guild>()[0];
            Player alder = Host.Data.All<Player>().Find(other => other.name == "Alder")!, other = Host.Data.All<Player>().Find(other => other.name == "Dorrit")!;
            // Alder steps down when the player or Dorrit is to be master, so that the guild
            // doesn't have two.
            alder.guildClass = (int)(me == "master" || dorrit.StartsWith("master") ? eBEGINNER : eMASTER);
            foreach ((Player who, string place) in ((Player, string)[])[(player, me), (other, dorrit)])
            {
                // "none asks" counts as no guild as well; the plea is added further down.
                who.guildId = place.StartsWith("none") ? 0 : lanterns.id;
                who.guildClass = (int)(place.StartsWith("master") ? eMASTER : place == "second" ? eSUB_MASTER : eBEGINNER);
                // Long enough ago to attend: a member who joined today is refused.
                who.guildRegDate = Host.Data.Now.AddDays(-5);
                // Eight days without a sign-in make a master whom a member may follow; one who was
                // here just now stays.
                who.lastLoginDate = Host.Data.Now.AddDays(place.EndsWith("gone") ? -8 : 0);
                if (place.EndsWith("asks"))
                    Host.Data.Add(new GuildPlea { playerId = who.id, guildId = lanterns.id });
            }
        });
        // Lets the client learn its new place before a test asks for anything.
        Send(new GUILD_ENTER_LOBBY());
    }

    Player Me => Stored;

    Player Named(string name) => Host.Data.Turn(() => Host.Data.All<Player>().Find(player => player.name == name)!);

    /// <summary>
    /// The stored player knows only the guild's id, so the name is fetched from the store.
    /// </summary>
    string Stands(Player player) => player.guildId == 0 ? "none" : $"{Word(player.guildClass)} of {Host.Data.Turn(() => Host.Data.Find<Guild>(player.guildId)!.name)}";

    /// <summary>
    /// Whatever is neither master nor second reads as a member, unknown numbers included.
    /// </summary>
    static string Word(int place) => (GuildMemberInfo.eCLASS)place switch { eMASTER => "master", eSUB_MASTER => "second", _ => "member" };

    static string Line(int lvl, int exp, int points, int[] skills) => $"{lvl} {exp} {points}: {string.Join(' ', skills)}";
}
