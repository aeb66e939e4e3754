/*
 * Shows other players to a veteran who has neighbours on the local host: profiles, the friend list
 * with its tabs and points, and the rankings. Befriend and Somebody first change the host's
 * records, then a request is sent and some seconds pass, because a screen only knows what the last
 * answer told it. What the player does is checked on the screen and, where it matters, in the list
 * of requests sent. Rows are fetched anew at each use, since they change with every answer.
 */
using Cairnwake.LocalServices;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>The screens on which players see each other, with the neighbours behind them.</summary>
public sealed class PeopleTests() : PressTest(isVeteran: true)
{
    /// <summary>
    /// Read through the hub at each use, so it is the page that is open now.
    /// </summary>
    static UIViewUserInfo Profile => Hub.UIViewUserInfo;

    /// <summary>Who is looked at has so many heroes in the team of the defence, and lets it be seen or not.</summary>
    [Theory]
    [InlineData(true, true, 3, "fight")]
    [InlineData(true, true, 0, "")]
    [InlineData(true, false, 3, "")]
    [InlineData(false, true, 3, "ask")]
    [InlineData(false, false, 3, "ask")]
    public void A_profile_offers_what_can_be_done(bool isFriend, bool isVisible, int heroes, string open)
    {
        // Hidden teams and empty ones look alike to the visitor: a friend with three hidden heroes
        // offers no fight, just as one with none. A stranger can only be asked, even when the
        // heroes are seen.
        View(Somebody(isFriend, isVisible, heroes));
        int shown = isVisible ? heroes : 0;
        Assert.Equal(open, string.Join(' ', new[] { (Profile.btnFight, "fight"), (Profile.btnAddFriend, "ask") }.Where(button => !button.Item1.IsLock).Select(button => button.Item2)));
        Assert.Equal(Enumerable.Range(0, 6).Select(i => i < shown), Profile.uiAdvFace.Select(card => card.Object.Active));
        // The user's part makes room for the hero's by moving to 325, and stands in the middle at
        // 0 when there is no hero to show.
        Assert.Equal((shown == 0, shown > 0, shown > 0 ? 325 : 0), (Profile.labelEmptyList.Object.Active, Profile.uiAdvInfo.Object.Active, Profile.layoutUserInfo.Pose.X));
        if (shown == 0)
            return;
        Press(Profile.uiAdvFace[2]);
        Assert.Same(Profile.listAdvInfo[2], Profile.uiAdvInfo.advInfo);
        // Loading the hero who is shown already must not take the mark off the card or put a
        // second one on.
        Profile.LoadAdvInfo(2);
        Assert.Equal([2], Profile.uiAdvFace.Index().Where(card => card.Item.bgEffect.Object.Active).Select(card => card.Index));
    }

    [Theory]
    [InlineData("""{"rank":2,"borderId":1,"leaderJobId":5,"lvl":9,"name":"Wren","clearMemIds":"3"}""", "trophy_2 user_face_5 Wren, No guild, adv_face_3")]
    [InlineData("""{"rank":1200,"borderId":1,"leaderJobId":1,"lvl":60,"name":"Ada","guildId":4,"guildLvl":7,"guildName":"Owls","guildBgColor":2,"guildMark":1,"clearMemIds":"3;14;1;2"}""",
        "Place 1,200 user_face_1 Ada, Lv.7 Owls, adv_face_3 adv_face_14 adv_face_1 adv_face_2")]
    public void Who_has_come_far_in_the_fissures_is_shown_with_the_heroes(string record, string shown)
    {
        UIFDRankBox row = new Layout("<Panel><ui_fd_rank_box/></Panel>").Make().GetBelow<UIFDRankBox>()!;
        row.Load(Json.Parse(record));
        RankRow place = row.Get<RankRow>()!;
        // Place, face, name, guild and heroes are put into one text, so a single comparison covers
        // the row. A place with a trophy gives the picture's name, any other its words, and of the
        // name only the last word is taken. Pictures that are not active are left out, so leftover
        // faces would show.
        Assert.Equal(shown, $"{(place.iconRank.Object.Active ? place.iconRank.Image : place.labelRank.Text)} {row.uiUserBorderBox.iconLeader.Image} {row.labelUserName.Text.Split(' ')[^1]}, "
            + $"{row.guild.labelGuildName.Text}, {string.Join(' ', row.iconClearMem.Where(face => face.Object.Active).Select(face => face.Image))}");
    }

    /// <summary>Whom one meets in the chat or a ranking belongs to no menu.</summary>
    [Theory]
    [InlineData(false, UIManager.eMAINMENU_STATE.eFRIEND)]
    [InlineData(true, UIManager.eMAINMENU_STATE.eLOBBY)]
    public void From_a_profile_one_comes_back(bool isMetAnywhere, UIManager.eMAINMENU_STATE to)
    {
        Player friend = Somebody(isFriend: true);
        // The friend list has to be open first, or there would be no menu to come back to in the
        // first case.
        Send(new FRIEND(TabFriend.eTYPE.eLIST, true));
        Seconds(1);
        View(friend, isMetAnywhere);
        Hub.BackToMenu();
        Seconds(1);
        Assert.Equal(to, Hub.MainMenuState);
    }

    /// <summary>Unless they have become friends, and parted.</summary>
    [Fact]
    public void Whoever_was_asked_is_not_asked_again()
    {
        Player stranger = Somebody(isFriend: false);
        View(stranger);
        Press(Profile.btnAddFriend);
        Assert.Equal($"/friend/request_friend.php receiveUserId={stranger.id}", Forms[^1]);
        Dialog!.Object.Destroy();
        Assert.True(Profile.btnAddFriend.IsLock);
        // The neighbour has agreed by now, and this request brings the new friend into the
        // client's list. Single would fail here if the friendship had not come about.
        Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
        Send(new FRIEND_DELETE(User.listFriendInfo.Single(friend => friend.friendUserId == stranger.id)));
        Dialog!.Object.Destroy();
        View(stranger);
        Assert.False(Profile.btnAddFriend.IsLock);

        // Others think about it, and may say no.
        Friendship wish = new() { playerId = stranger.id, friendUserId = User.id, isAsked = 1 };
        Change(_ => Host.Data.Add(wish));
        View(stranger);
        Assert.True(Profile.btnAddFriend.IsLock);
        Change(_ => Host.Data.Delete(wish));
        View(stranger);
        Assert.False(Profile.btnAddFriend.IsLock);
    }

    /// <summary>And the opponent of a battle that is just prepared stays who it was.</summary>
    [Fact]
    public void Another_profile_fills_the_same_page()
    {
        View(Somebody(isFriend: true));
        // The opponent is made from the same answer that filled the page, so sharing one object
        // between both would show as soon as the next profile is loaded.
        PVPManager.Instance.SettingUser(Answer);
        PVPUserInfo opponent = PVPManager.Instance.CurrentUserInfo!;
        Player other = Somebody(isFriend: false);
        View(other);
        Assert.Equal(other.id, Profile.User.m_ID);
        Assert.Same(opponent, PVPManager.Instance.CurrentUserInfo);
        Assert.NotEqual(other.id, opponent.m_ID);
    }

    /// <summary>
    /// Minutes until a point can be sent, and whether the friend's waits: each friend's button, in the order of the rows, and
    /// those for all.
    /// </summary>
    [Theory]
    [InlineData("-5 taken", "Send", "send")]
    [InlineData("90 taken", "1h 30m", "")]
    [InlineData("90 waits", "Take", "take")]
    [InlineData("90 taken, -1 taken, 30 waits, -1 waits", "Take, Take, Send, 1h 30m", "take send")]
    public void Points_wait_on_their_buttons(string friends, string buttons, string forAll)
    {
        // Befriend adds half a minute to each number, so 90 still reads 1h 30m after the list has
        // opened, and -1 lies 30 seconds in the past.
        Befriend(friends.Split(", "));
        // A waiting point goes before everything else: it makes the button say Take even when the
        // time to send has not come. Those rows stand first, then the ones that can be sent to,
        // then those that still have to wait.
        Assert.Equal(buttons, string.Join(", ", Rows.Select(row => row.btnPointSend.labelText.Text)));
        Assert.All(Rows, row => Assert.Equal(row.iconArrow.Object.Active, !row.btnPointSend.IsLock));
        Assert.Equal(forAll, string.Join(' ', new[] { (Friends.btnReceiveAll, "take"), (Friends.btnSendAll, "send") }.Where(button => !button.Item1.IsLock).Select(button => button.Item2)));
    }

    [Fact]
    public void A_point_can_be_sent_when_its_time_has_come()
    {
        Befriend("1 taken", "200 taken");
        Assert.True(Friends.btnSendAll.IsLock);
        // The first friend's time comes after 90 seconds and the other's after more than three
        // hours. The list is not asked for again, so the button has to open by itself.
        Seconds(95);
        UIFriendBox open = Rows.Single(row => !row.btnPointSend.IsLock);
        Press(open.btnPointSend);
        Assert.Equal("/friend/friend_send_point.php", Forms[^1].Split(' ')[0]);
        Assert.Equal("9;10", Rewards);
        // The button for all is locked again, because the only friend left without a sent point is
        // the one with 200 minutes to go.
        Assert.Equal(("Take", true), (open.btnPointSend.labelText.Text, Friends.btnSendAll.IsLock)); // neighbours answer at once
    }

    [Fact]
    public void Friends_go_from_the_list_and_its_count()
    {
        Befriend("-1 taken", "90 taken", "90 taken");
        // The first row is the only friend who can be sent a point, so deleting it has to lock the
        // button for all as well as lower the count.
        Press(Rows[0].btnFriendDelete);
        Press(Dialog!.btnYes);
        Dialog!.Object.Destroy();
        Assert.Equal((2, true), (Rows.Length, Friends.btnSendAll.IsLock));
        Assert.StartsWith("2[", Friends.labelFriendCount.Text);
    }

    /// <summary>The player may be among those whom a search finds.</summary>
    [Fact]
    public void People_are_looked_for_on_their_own_tab()
    {
        Befriend("-1 taken");
        Press(Tab(TabFriend.eTYPE.eRECOMMEND));
        string name = Somebody(isFriend: false).name.ToUpperInvariant();
        // The player is given the neighbour's name with an ending, so one search finds both. The
        // search is in capitals, which must make no difference.
        Change(player => player.name = name + "son");
        Friends.inputSearchName.Value = name;
        Press(Friends.layoutRecommend.Find("btnSearch")!.Get<BtnFriend>()!);
        Assert.Equal($"/friend/find_user.php findUserName={name}", Forms[^1]);
        UIFriendBox self = Rows.Single(row => row.friendInfo!.friendUserId == User.id), other = Rows.Single(row => row != self);
        // On the player's own row there is nobody to ask and no profile to open.
        Assert.Equal((true, true, false, false), (self.btnRecommend.IsLock, self.btnUserInfo.IsLock, other.btnRecommend.IsLock, other.btnUserInfo.IsLock));
        Press(other.btnRecommend);
        Dialog!.Object.Destroy();
        // Whoever was asked leaves the results, while the player's own row stays.
        Assert.Equal([self], Rows);
    }

    [Fact]
    public void Nobody_asks_when_all_have_their_answer()
    {
        Befriend("-1 taken");
        // The mark is set by hand and has to outlive the change of tabs, as it may only go with
        // the last of the two who ask.
        User.IsFriendRequest = true;
        Press(Tab(TabFriend.eTYPE.eACCEPT));
        Assert.True(User.IsFriendRequest && Rows.Length == 2);
        Press(Rows[0].btnAccept);
        Assert.True(User.IsFriendRequest);
        Press(Rows[0].btnAcceptDelete);
        // Refusing the last one clears the mark just as accepting would.
        Assert.False(User.IsFriendRequest);
        Assert.True(Friends.labelEmptyList.Object.Active);
    }

    /// <summary>They would be taken for friends on the first tab.</summary>
    [Fact]
    public void The_guide_leads_to_those_who_ask()
    {
        // The request names the tab itself, so the screen has to open there and not on its first
        // one.
        Send(new FRIEND(TabFriend.eTYPE.eACCEPT, true));
        Seconds(2);
        Assert.Equal((TabFriend.eTYPE.eACCEPT, 2), (Friends.tabType, Rows.Length));
        Assert.All(Rows, row => Assert.True(row.btnAccept.Object.ActiveInScene && !row.btnFriendDelete.Object.ActiveInScene));
    }

    [Fact]
    public void Rankings_are_asked_for_once_and_page_by_page()
    {
        // Requests are counted from here on, as opening the game has sent some already.
        int sent = Forms.Count;
        Ranking.Init();
        // The dialog stays hidden until the first page has come, so an empty ranking is never
        // seen.
        Assert.False(Ranking.Object.Active);
        Seconds(1);
        Assert.True(Ranking.Object.Active);
        Assert.Equal(["/user/user_ranking.php rankingType1=1 rankingType2=1 startIndex=0 endIndex=0 upOrDoown=0"], Forms[sent..]);
        Assert.Equal((20, 0, 20, 25), (Ranking.wrapper.Count, Ranking.GetIndex(0), Ranking.GetIndex(1), Ranking.GetIndex(2)));
        Assert.Equal((User.id, false), (RankRows[0].rankInfo!.userId, RankRows[0].btnUserInfo.Active)); // the veteran leads

        ScrollArea area = Ranking.wrapper.Object.GetAbove<ScrollArea>()!;
        // Reaching the end asks for the next page, starting at the 20 rows that are there. The
        // second time all 25 are shown, and no further request may follow.
        area.Amount = Vector2.UnitY;
        Seconds(1);
        area.Amount = Vector2.UnitY;
        Seconds(1);
        Assert.Equal(["/user/user_ranking.php rankingType1=1 rankingType2=1 startIndex=0 endIndex=20 upOrDoown=1"], Forms[(sent + 1)..]);
        Assert.Equal((25, 25), (Ranking.wrapper.Count, RankRows[^1].rankInfo!.rank));

        // The entries count from 0 and the request from 1, so entry 9 is sent as 10.
        Ranking.popupType2.Choose(9);
        Seconds(1);
        Assert.EndsWith("rankingType1=1 rankingType2=10 startIndex=0 endIndex=0 upOrDoown=0", Forms[^1]);
        sent = Forms.Count;
        // Pages that have been seen are kept: going back shows all 25 at once, without a second of
        // waiting and without a request.
        Ranking.popupType2.Choose(0);
        Assert.Equal(25, Ranking.wrapper.Count);
        Ranking.popupType2.Choose(9);
        Seconds(1);
        Assert.Equal(sent, Forms.Count);

        Ranking.popupType1.Choose(1);
        Seconds(1);
        Assert.Single(Ranking.popupType2.Entries);
        Ranking.popupType1.Choose(0);
        // The one request more is that of the other ranking. Coming back finds the entry chosen
        // before, 9, and not the first.
        Assert.Equal((UIRankingDialog.eBASIC_TYPE.eARENA, 9, sent + 1), (Ranking.eBasicType, Ranking.popupType2.Index, Forms.Count));

        Press(RankRows[1].btnUserInfo.Get<Picture>()!, 1);
        Assert.Equal((false, RankRows[1].rankInfo!.userId), (Ranking.Object.Active, Profile.User.m_ID));
    }

    [Theory]
    [InlineData(5, 8, "3 up", "Place 5")]
    [InlineData(8, 5, "3 down", "Place 8")]
    [InlineData(2000, 1, "1,999 down", "Place 2,000")]
    [InlineData(5, 0, "0 up", "Place 5")]
    [InlineData(0, 5, "0 up", "Place -")]
    public void A_place_is_compared_with_the_one_before(int rank, int before, string change, string place)
    {
        // Moving from 8 to 5 is a rise, as small numbers are the better ones, and the arrow is
        // turned over only for a fall. A 0 on either side means no place, so nothing is compared:
        // the change is 0 with the arrow up, and a missing place of one's own is shown as a dash.
        Ranking.Load(Json.Parse($$"""{"myUserRank":{{rank}},"myBeforeUserRank":{{before}} }"""));
        Assert.Equal((change, place), ($"{Ranking.labelBeforeRankCompare.Text} {(Ranking.iconBeforeRankCompare.FlipY ? "down" : "up")}", Ranking.labelMyRank.Text));
    }

    static UIRankingDialog Ranking => Hub.UIUserRanking;

    static UIUserRankingBox[] RankRows => [.. Ranking.wrapper.Rows.Select(row => row.Get<UIUserRankingBox>()!)];

    static FriendUISet Friends => Hub.FriendUI;

    /// <summary>
    /// Made from the wrapper at each use, so a row kept from before an answer may no longer be
    /// among them.
    /// </summary>
    static UIFriendBox[] Rows => [.. Friends.wrapper.Rows.Select(row => row.Get<UIFriendBox>()!)];

    static TabFriend Tab(TabFriend.eTYPE type) => Friends.Object.AllBelow<TabFriend>().Single(tab => tab.type == type);

    /// <summary>Opens the list of these friends, the first of whom was here last.</summary>
    void Befriend(params string[] friends)
    {
        Change(player =>
        {
            // Only settled friendships count, those with isAsked at 0. Naming more friends than
            // the player has would silently drop the rest, as Zip stops at the shorter list.
            List<Friendship> all = Host.Data.All<Friendship>(), had = all.FindAll(friend => friend.playerId == player.id && friend.isAsked == 0);
            // Friends beyond the number asked for go on both sides: the player's record and all
            // that are kept under the neighbour's id.
            foreach (Friendship friend in had.Skip(friends.Length))
                all.FindAll(side => side == friend || side.playerId == friend.friendUserId).ForEach(Host.Data.Delete);
            // Each text is minutes and a word. The half minute on top gives the screen time to
            // open before the number changes: 1 becomes 90 seconds from now.
            foreach ((string told, Friendship friend) in friends.Zip(had))
                (friend.nextSendPointDate, friend.isReceivePoint) = (Host.Data.Now.AddSeconds(int.Parse(told.Split(' ')[0]) * 60 + 30), told.EndsWith("taken") ? 1 : 0);
        });
        Send(new FRIEND(TabFriend.eTYPE.eLIST, true));
        Seconds(1.5f);
    }

    void View(Player other, bool isMetAnywhere = false)
    {
        // Asking by id is what the game does as well, and the check after the wait means that
        // callers can rely on the page being open.
        Send(new VIEW_USER_INFO(other.id, isMetAnywhere));
        Seconds(1);
        Assert.Equal((UIManager.eMAINMENU_STATE.eVIEW_USER_INFO, true), (Hub.MainMenuState, Profile.Object.Active));
    }

    /// <summary>A neighbour whose team is changed like this.</summary>
    Player Somebody(bool isFriend, bool isVisible = true, int heroes = 3)
    {
        Player? found = null;
        Change(player =>
        {
            // Open requests count as known too, so a stranger is somebody with whom the player has
            // no record at all; the player's own id is put in for the same reason.
            HashSet<int> known = [player.id, .. Host.Data.All<Friendship>().Where(friend => friend.playerId == player.id).Select(friend => friend.friendUserId)];
            HashSet<int> friends = [.. Host.Data.All<Friendship>().Where(friend => friend.playerId == player.id && friend.isAsked == 0).Select(friend => friend.friendUserId)];
            found = Host.Data.All<Player>().First(other => isFriend ? friends.Contains(other.id) : !known.Contains(other.id));
            // All teams of the neighbour are changed and stay so on the host. Taking cuts a team
            // down to the number but cannot fill it up, so tests with three heroes need a
            // neighbour who has them.
            foreach (TeamRecord team in found.teamInfo)
                (team.visible, team.memberInfo) = (isVisible ? 1 : 0, [.. team.memberInfo.Take(heroes)]);
        });
        return found!;
    }
}
