using Cairnwake.Game;
using Utils;

namespace Cairnwake.Tests;

/// <summary>What the game knows of somebody who has just begun, with all tables and from the real server.</summary>
public sealed class NewAccountTests : ServedTest
{
    [Fact]
    public void Arrives_whole()
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        SignIn();
        UserInfo user = UserInfo.Instance;
        Assert.Equal([4, 1, 5], user.m_listAdvInfo.Select(hero => hero.charInfo.ID % 100));
        Assert.All(user.m_listAdvInfo, hero => Assert.InRange(hero.statInfo.GetPower(), 10, 10000));
        Assert.All(user.m_listAdvInfo, hero => Assert.Same(hero, user.DicPubInfo[hero.charInfo.ID % 100].advInfo));
        Assert.Equal(1, user.Level);
        Assert.Equal([1, 1, 1, 1, 1], user.LeaderLvl);
        Assert.True(user is { gold: > 0, InvenMaxCount: > 0 } && user.Stamina == user.GetMaxStamina());
        Assert.Equal([3, 1, 1], Enum.GetValues<TeamInfo.eTYPE>().Select(type => user.GetTeamList(type).Count));

        // The town asks for a new day when the last login was on another one than today.
        DateTime now = TimeManager.Instance.GetServerTime();
        Assert.All([user.LastLoginDate, user.StaminaTime, user.StaminaPushDate, user.FDOpenDate], date => Assert.Equal(now.Date, date.Date));
    }
}
