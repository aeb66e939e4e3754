using WebMassage;

namespace Cairnwake.Tests;

/// <summary>The server goes by the machine's clock, which is wrong now and then. Each test begins on a day that has begun.</summary>
public sealed class ClockTests : RequestTest
{
    /// <summary>In days from the first login on, one for each login, and how many of these are new days for the player.</summary>
    [Theory]
    [InlineData("0 0.1", 0)]
    [InlineData("1 2", 2)]
    [InlineData("-1 0 -1 0 -1 0", 0)]
    [InlineData("1 0 1 0 1", 1)]
    [InlineData("1 0 1 2", 2)]
    [InlineData("6 0 1 2 3 4 5 6 7", 7)]
    [InlineData("400 0 1 2", 3)]
    [InlineData("-9000 0 1", 2)]
    public void A_day_begins_once(string logins, int days)
    {
        (int attended, int letters) = (Stored.attendVal, Letters());
        foreach (string day in logins.Split(' '))
            LogIn(double.Parse(day, System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal((days, 2 * days), (Stored.attendVal - attended, Letters() - letters)); // there are two boards
    }

    /// <summary>Nobody waits for the date that a clock had once.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(400)]
    public void What_comes_back_with_time_comes_back(double ahead)
    {
        LogIn(ahead);
        Change(player =>
        {
            (player.stamina, player.staminaTime, player.arenaKey, player.arenaKeyTime) = (0, Host.Data.Now, 0, Host.Data.Now);
            player.pubInfo.Find(guest => guest.advCharIndex == 1)!.mealDate = Host.Data.Now.AddHours(8);
        });
        LogIn(0);
        Frames(1, 60 * 60);
        LogIn(0);
        Assert.Equal(60 / UserInfo.KEY_REGEN_MIN, Stored.stamina);
        Assert.Equal(60 / UserInfo.ARENA_KEY_REGEN_MIN, Stored.arenaKey);
        Assert.InRange((Stored.pubInfo.Find(guest => guest.advCharIndex == 1)!.mealDate - Host.Data.Now).TotalHours, 6, 20);
    }

    int Letters() => Host.Data.Turn(() => Host.Data.All<LocalServices.Letter>().Count(letter => letter.playerId == UserInfo.Instance.id && letter.title.StartsWith("POST_ATTEND")));

    void LogIn(double day)
    {
        WrongBy = TimeSpan.FromDays(day);
        ExpectNoWayOn();
        new LOGIN(false).Send();
        Seconds(0.3f);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
    }
}
