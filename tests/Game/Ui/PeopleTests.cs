using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>The screens on which players see each other, with the neighbours behind them.</summary>
public sealed class PeopleTests() : PressTest(isVeteran: true)
{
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
        View(Somebody(isFriend, isVisible, heroes));
        int shown = isVisible ? heroes : 0;
        Assert.Equal(open, string.Join(' ', new[] { (Profile.btnFight, "fight"), (Profile.btnAddFriend, "ask") }.Where(button => !button.Item1.IsLock).Select(button => button.Item2)));
        Assert.Equal(Enumerable.Range(0, 6).Select(i => i < shown), Profile.uiAdvFace.Select(card => card.Object.Active));
        Assert.Equal((shown == 0, shown > 0, shown > 0 ? 325 : 0), (Profile.labelEmptyList.Object.Active, Profile.uiAdvInfo.Object.Active, Profile.layoutUserInfo.Pose.X));
        if (shown == 0)
            return;
        Press(Profile.uiAdvFace[2]);
        Assert.Same(Profile.listAdvInfo[2], Profile.uiAdvInfo.advInfo);
        Profile.LoadAdvInfo(2);
        Assert.Equal([2], Profile.uiAdvFace.Index().Where(card => card.Item.bgEffect.Object.Active).Select(card => card.Index));
    }

    [Fact]
    public void Whoever_was_asked_is_not_asked_again()
    {
        Player stranger = Somebody(isFriend: false);
        View(stranger);
        Press(Profile.btnAddFriend);
        Assert.Equal($"/friend/request_friend.php receiveUserId={stranger.id}", Forms[^1]);
        Dialog!.Object.Destroy();
        Assert.True(Profile.btnAddFriend.IsLock);
    }

    /// <summary>And the opponent of a battle that is just prepared stays who it was.</summary>
    [Fact]
    public void Another_profile_fills_the_same_page()
    {
        View(Somebody(isFriend: true));
        PVPManager.Instance.SettingUser(Answer);
        PVPUserInfo opponent = PVPManager.Instance.CurrentUserInfo!;
        Player other = Somebody(isFriend: false);
        View(other);
        Assert.Equal(other.id, Profile.User.m_ID);
        Assert.Same(opponent, PVPManager.Instance.CurrentUserInfo);
        Assert.NotEqual(other.id, opponent.m_ID);
    }

    void View(Player other)
    {
        Send(new VIEW_USER_INFO(other.id, false));
        Seconds(1);
        Assert.Equal((UIManager.eMAINMENU_STATE.eVIEW_USER_INFO, true), (Hub.MainMenuState, Profile.Object.Active));
    }

    /// <summary>A neighbour whose team is changed like this.</summary>
    Player Somebody(bool isFriend, bool isVisible = true, int heroes = 3)
    {
        Player? found = null;
        Change(player =>
        {
            HashSet<int> known = [player.id, .. Host.Data.All<LocalServices.Friendship>().Where(friend => friend.playerId == player.id).Select(friend => friend.friendUserId)];
            HashSet<int> friends = [.. Host.Data.All<LocalServices.Friendship>().Where(friend => friend.playerId == player.id && friend.isAsked == 0).Select(friend => friend.friendUserId)];
            found = Host.Data.All<Player>().First(other => isFriend ? friends.Contains(other.id) : !known.Contains(other.id));
            foreach (LocalServices.TeamRecord team in found.teamInfo)
                (team.visible, team.memberInfo) = (isVisible ? 1 : 0, [.. team.memberInfo.Take(heroes)]);
        });
        return found!;
    }
}
