/*
 * Follows guilds over several days on the local server and checks what the hall shows of them. The
 * tests write classes, pleas and dates straight into the server's records, then send
 * GUILD_ENTER_LOBBY so that the client's hall is filled from them. NextDay moves the clock by a
 * day and enters again, and what the neighbours do meanwhile is seen only after that. Requests
 * that end in a dialog go through Agree, which clears it away for the next step.
 */
using Cairnwake.LocalServices;
using WebMassage;
using static Cairnwake.Game.GuildMemberInfo.eCLASS;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Guilds go on by themselves, whoever looks at them.</summary>
public sealed class GuildLifeTests() : PressTest(isVeteran: true)
{
    static GuildUISet Hall => Hub.GuildUISet;

    /// <summary>A day later, from the town to the hall.</summary>
    void NextDay()
    {
        // Goes back to the town first, so the hall is entered afresh with what the day has
        // changed.
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eLOBBY);
        Frames(1, (float)TimeSpan.FromDays(1).TotalSeconds);
        Send(new GUILD_ENTER_LOBBY());
        Seconds(1);
    }

    /// <summary>Does something of which a dialog then tells.</summary>
    void Agree(PacketBase packet)
    {
        Send(packet);
        // A dialog has to be there, or this fails. It is removed so that the next step doesn't
        // find an old one.
        Dialog!.Object.Destroy();
    }

    /// <summary>
    /// Neighbours without a guild ask to join a new one and come by on most days, until there is something to learn. The founder
    /// leaves it to one of them, who leads it on and lets the founder in again.
    /// </summary>
    [Fact]
    public void A_guild_outlives_its_founder()
    {
        Send(new GUILD_ENTER_LOBBY());
        // The player is in a guild already and has to leave it before founding one.
        Agree(Hall.Leave());
        Hall.inputGuildName.Value = "Cairns";
        Send(Hall.Found());
        Seconds(3);
        Press(Hall.layoutCreateGuild);
        int id = User.guildInfo.Id, attended = 0;
        // Starts the guild with experience enough that the next level is only days away.
        Host.Data.Turn(() => Host.Data.Find<Guild>(id)!.exp = 400);
        Assert.All(Hall.iconRequests, mark => Assert.True(mark.Object.Active));
        // Ends with the first skill point, or after ten days if the guild doesn't get on. Each day
        // lets in who asks, and then the founder attends and collects the reward.
        while (Hall.guildInfo.SkillPoint == 0 && attended < 10)
        {
            Send(Hall.AskFor(TabGuild.eTYPE.eGUILD_REQUEST_LIST));
            Assert.All(Hall.iconRequests, mark => Assert.False(mark.Object.Active)); // whom the master has seen needs no mark, let in or not
            // Goes over a copy, because an answered plea leaves the list while the loop is
            // running.
            foreach (object plea in Hall.listUser.ToArray())
                Agree(Hall.LetIn((GuildRequestInfo)plea));
            NextDay();
            Press(Hall.btnAttend);
            attended++;
            Assert.Equal("500008;20", Rewards);
            Press(Hub.UIRewardPopup);
            Assert.Equal("", Rewards);
        }
        Assert.Equal((2, 5), (Hall.guildInfo.Lvl, Hall.guildInfo.MemCnt));
        Assert.InRange(attended, 3, 8); // alone it would have been 10

        // The founder first hands the guild to a plain member and then leaves, so it still has a
        // master who can lead it.
        Agree(Hall.NameMaster(new GUILD_EMPOWER_MASTER(Hall.guildInfo.ListMember.Find(member => member.Class == (int)eBEGINNER)!.UserId)));
        Agree(Hall.Leave());
        Guild left = Host.Data.Turn(() => Host.Data.Find<Guild>(id)!);
        NextDay();
        // This only asks: the founder is still without a guild in the next line, and the new
        // master gets up to three days to answer.
        Agree(Hall.Join(Hall.listGuild.Find(guild => guild.Id == id)!));
        Assert.Equal(0, User.guildInfo.Id);
        for (int day = 0; day < 3 && User.guildInfo.Id == 0; day++)
            NextDay();
        // Five again, now with the founder back. No point is left and one skill level is there, so
        // the new master has spent the point; the experience has grown as well.
        Assert.Equal((id, 5, 0, 1), (User.guildInfo.Id, User.guildInfo.MemCnt, User.guildInfo.SkillPoint, User.guildInfo.SkillLvl.Sum()));
        Assert.True(User.guildInfo.Exp > left.exp);
    }

    /// <summary>Whoever has asked may join another guild before the master has looked, or while he looks.</summary>
    [Fact]
    public void The_master_sees_only_who_still_waits()
    {
        // The plea comes from the player, which is enough here: it only has to be counted and
        // listed.
        Change(player =>
        {
            player.guildClass = (int)eMASTER;
            Host.Data.Add(new GuildPlea { playerId = player.id, guildId = player.guildId });
        });
        Send(new GUILD_ENTER_LOBBY());
        Assert.All(Hall.iconRequests, mark => Assert.True(mark.Object.Active));
        Send(Hall.AskFor(TabGuild.eTYPE.eGUILD_REQUEST_LIST));
        Assert.All(Hall.iconRequests, mark => Assert.False(mark.Object.Active));
        // Looking at the list is what clears the count; nobody has been let in or refused yet.
        Assert.Equal(0, User.guildInfo.RequestCnt);

        // Takes the pleas away on the server while the window still shows them. The answer then
        // finds none, and the row must go all the same.
        Change(_ => Host.Data.All<GuildPlea>().ForEach(Host.Data.Delete));
        Hall.LetIn((GuildRequestInfo)Hall.listUser[0]).Send();
        Seconds(1);
        Assert.Empty(Hall.listUser);
    }

    [Fact]
    public void Who_is_sent_away_while_looking_at_the_guild_stands_in_the_hall()
    {
        using OtherGame other = new(Host);
        // The other player opens the hall and then the history over it, so there are two things to
        // leave when he is sent away.
        other.Do(() => new GUILD_ENTER_LOBBY().Send());
        other.Seconds(0.3f);
        other.Do(() => new GUILD_HISTORY().Then(Hall, Hub.LoadGuildHistory).Send());
        other.Seconds(0.3f);
        using World.Scope back = World.Enter();
        Change(player =>
        {
            // First everyone becomes a beginner, then the player the master. The other way round
            // the player would lose the place again, being a member too.
            Host.Data.Where<Player>("data->>'guildId' = $0", player.guildId).ForEach(member => member.guildClass = (int)eBEGINNER);
            player.guildClass = (int)eMASTER;
        });
        Send(new GUILD_ENTER_LOBBY());
        other.Do(() => Assert.True(User.guildInfo.Id != 0 && Hub.IsGuildHistoryActive()));

        Send(new GUILD_DEPORT_OK(Hall.guildInfo.GetMemberInfo(other.Id)!));
        // The other game has sent nothing itself, so this waits until it has learned that it has
        // no guild.
        other.Await(() => User.guildInfo.Id == 0);
        other.Seconds(0.5f);
        other.Do(() =>
        {
            Assert.Equal((TabGuild.eTYPE.eGUILD_LIST, false), (Hall.tabType, Hub.IsGuildHistoryActive()));
            Assert.Contains(Hall.listGuild, guild => guild.Name == "Lanterns");
        });
    }

    /// <summary>A founder who has given the account up is followed by a neighbour, who answers who asks; and nobody waits for an answer who is gone.</summary>
    [Fact]
    public void A_guild_outlives_its_founders_account()
    {
        int guild = 0;
        Change(player =>
        {
            guild = player.guildId;
            // Pleas now need an answer, so the player can get in only if somebody takes the
            // founder's place.
            Host.Data.Find<Guild>(guild)!.isAtOnceJoin = 0;
            foreach (Player member in Host.Data.Where<Player>("data->>'guildId' = $0", guild))
                member.guildClass = (int)eBEGINNER;
            (player.guildId, player.guildClass) = (0, 0);
            // Added after the loop that makes the members beginners, so the founder is the only
            // master.
            int founder = Host.Data.Add(new Player { account = "founder", name = "Founder", guildId = guild, guildClass = (int)eMASTER, signoutDate = Host.Data.Now, signoutSeen = Host.Data.Now.AddDays(-2) }).id;
            Host.Data.Add(new GuildPlea { playerId = founder, guildId = guild });
            Host.Data.Add(new GuildPlea { playerId = player.id, guildId = guild });
        });
        Begin(_ => { });
        // Of the two pleas one is left after Begin. It is the player's, as the player is let in
        // below.
        Assert.Equal(1, Host.Data.Turn(() => Host.Data.All<GuildPlea>().Count));
        for (int day = 0; day < 3 && Stored.guildId == 0; day++)
            NextDay();
        // Exactly one master: the successor has taken the place, and not several members at once.
        Assert.Equal((guild, 1), (Stored.guildId, Host.Data.Turn(() => Host.Data.Where<Player>("data->>'guildId' = $0 and data->>'guildClass' = $1", guild, (int)eMASTER).Count)));
    }

    /// <summary>Each question is about what is seen there.</summary>
    [Theory]
    [InlineData("send away", "/guild/deport.php deportUserId=ID")]
    [InlineData("name master", "/guild/empower_master.php empowerUserId=ID")]
    [InlineData("forget", "/guild/skill_init.php")]
    [InlineData("learn", "/guild/skill_learn.php learnSkillId=2")]
    public void The_master_is_asked_before_it_is_done(string deed, string form)
    {
        Change(player =>
        {
            Host.Data.Where<Player>("data->>'guildId' = $0", player.guildId).ForEach(member => member.guildClass = (int)eBEGINNER);
            player.guildClass = (int)eMASTER;
            // Gives each deed what it needs: points to learn with, and two levels in the first
            // skill to forget.
            Guild guild = Host.Data.Find<Guild>(player.guildId)!;
            (guild.lvl, guild.skillPoint, guild.skillLvl) = (12, 9, [2, 0, 0, 0]);
        });
        Send(new GUILD_ENTER_LOBBY());
        Seconds(1);
        // Stays 0 for "forget" and "learn", whose forms have no ID to fill in.
        int other = 0;
        if (deed is "forget" or "learn")
        {
            Hub.LoadGuildSkill(Hall.guildInfo);
            Seconds(0.5f);
            // The second box, counted from 0, belongs to skill 2, which the form then names.
            Press(deed == "forget" ? Hub.UIGuildSkill.btnInit : Hub.UIGuildSkill.uiGuildSkillBox[1].btnSkillLvlUp);
        }
        else
        {
            Send(Hall.AskFor(TabGuild.eTYPE.eGUILD_MEMBER_LIST));
            Seconds(1);
            UIGuildUserBox row = Hall.wrapperUser.Rows[0].Get<UIGuildUserBox>()!;
            other = row.memberInfo!.UserId;
            Press(deed == "send away" ? row.btnDeport : row.btnEmpower);
        }
        // The question about forgetting is answered by another button than the others. Only after
        // that may the form have been sent.
        Press(deed == "forget" ? Dialog!.btnBuyYes : Dialog!.btnYes);
        Assert.Equal(form.Replace("ID", $"{other}"), Forms[^1]);
    }

    /// <summary>Who the player is since how many days, and for how many nobody has seen the master.</summary>
    [Theory]
    [InlineData(eBEGINNER, 0, 0, false, "")]
    [InlineData(eBEGINNER, 5, 6, true, "")]
    [InlineData(eBEGINNER, 2, 8, true, "")]
    [InlineData(eBEGINNER, 5, 8, true, "CODE_1016")]
    [InlineData(eSUB_MASTER, 5, 8, true, "")]
    [InlineData(eMASTER, 0, 0, false, "CODE_1009")]
    public void The_page_offers_what_a_member_may_do(GuildMemberInfo.eCLASS place, int joined, int missed, bool canAttend, string aboutMaster)
    {
        // The cases mark the limits: a beginner of 5 days is offered the master's place after 8
        // days without him, but not after 6, nor when only 2 days in the guild. On the day of
        // joining nobody can attend.
        Change(player =>
        {
            // If the player is to be master, the old one steps down to beginner; otherwise he
            // stays and was last seen the given number of days ago.
            foreach (Player master in Host.Data.Where<Player>("data->>'guildId' = $0 and data->>'guildClass' = $1", player.guildId, (int)eMASTER))
                (master.guildClass, master.lastLoginDate) = ((int)(place == eMASTER ? eBEGINNER : eMASTER), Host.Data.Now.AddDays(-missed));
            (player.guildClass, player.guildRegDate, player.guildAttendDate) = ((int)place, Host.Data.Now.AddDays(-joined), default);
        });
        Send(new GUILD_ENTER_LOBBY());
        // The button for the master's place is there only when it has something to say, so an
        // empty text in the case means that it is hidden.
        Assert.Equal((canAttend, aboutMaster.Length > 0), (Hall.btnAttend.Get<TouchBox>()!.On, Hall.btnMasterChange.Object.Active));
        if (aboutMaster.Length > 0)
            Assert.Equal(TextManager.Instance.GetClientText(aboutMaster), Hall.btnMasterChange.labelText.Text);
    }
}
