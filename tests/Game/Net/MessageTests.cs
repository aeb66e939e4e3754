/*
 * Checks reminders, analytics, play time and the notices on the screen. The constructor puts local
 * messaging and reminders into Services.Current, sets the clock and gives the player nothing to
 * wait for, so a test adds just the one thing it is about. The reminder tests read what
 * LocalReminders has scheduled, and the analytics test reads what LocalMessaging has counted. The
 * others let time pass and look at MessageManager or the scene.
 */
using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>What the game tells the player's device and those who make it.</summary>
public sealed class MessageTests : ScreenTest
{
    readonly LocalMessaging messaging;
    readonly LocalReminders reminders = new();

    public MessageTests()
    {
        messaging = new LocalMessaging(World);
        (Services.Current.Messaging, Services.Current.Reminders) = (messaging, reminders);
        // Ten in the morning is the first hour at which reminders are allowed, so the cases due
        // within two hours stay clear of the night rule.
        TimeManager.Instance.SetCurrentTime("2026-01-01 10:00:00");
        UserInfo user = UserInfo.Instance;
        // The stamina and the keys are filled up after this, so neither asks for a reminder until
        // a case takes some away.
        user.Parse(Json.Parse("""{"id":7,"staminaTime":"2026-01-01","staminaPushDate":"2026-01-01","FDOpenDate":"2026-01-01"}"""));
        (user.Stamina, user.ArenaKey) = (user.GetMaxStamina(), UserInfo.ARENA_KEY_MAX_COUNT);
        OptionManager.Instance.IsPushNotifictaion = true;
    }

    static DateTime Now => TimeManager.Instance.GetServerTime();

    /// <summary>
    /// Null means that the wait is too short for a reminder. Five missing points of stamina give
    /// one after 15 minutes, four give none.
    /// </summary>
    [Theory]
    [InlineData("stamina", 4, null)]
    [InlineData("stamina", 5, 15)]
    [InlineData("keys", 1, null)]
    [InlineData("keys", 2, 120)]
    [InlineData("roulette", 4, null)]
    [InlineData("roulette", 90, 90)]
    [InlineData("support", 3, null)]
    [InlineData("support", 30, 90)] // the last one counts
    [InlineData("leader", 40, 40)]
    public void Reminds_of_what_is_worth_it(string what, int much, int? minutes)
    {
        UserInfo user = UserInfo.Instance;
        switch (what)
        {
            case "stamina": user.Stamina -= much; break;
            case "keys": user.ArenaKey -= much; break;
            case "roulette": user.rouletteDate = Now.AddMinutes(much); break;
            case "leader": user.DicLeaderUpgradeInfo[1] = new UserLeaderUpgradeInfo { CompleteDate = Now.AddMinutes(much) }; break;
            case "support":
                // A large number starts two supports, 30 and 90 minutes long, and a single
                // reminder at 90 is expected; a small one starts only one.
                foreach (int length in much > 5 ? (int[])[much, much * 3] : [much])
                    user.m_listSupportInfo.Add(new UserSupportInfo { AdvInvenId = [1, 2, 3], CompleteDate = Now.AddMinutes(length) });
                break;
        }
        MessageManager.Instance.SetNotification();
        MessageManager.Instance.SetNotification(); // does not pile them up
        // Comparing the whole list also shows that the second call replaced the first: 15 minutes
        // must give one entry of 900 seconds.
        Assert.Equal(minutes is null ? [] : [minutes.Value * 60], reminders.Scheduled.Select(reminder => reminder.Seconds));
    }

    /// <summary>
    /// The night begins at 21:00:00 sharp and still holds at 09:59:59. With consent the hour
    /// doesn't matter.
    /// </summary>
    [Theory]
    [InlineData("20:59:59", false, 1)]
    [InlineData("21:00:00", false, 0)]
    [InlineData("09:59:59", false, 0)]
    [InlineData("21:00:00", true, 1)]
    public void Reminds_at_night_only_those_who_agreed(string due, bool agreed, int count)
    {
        OptionManager.Instance.Save("push_pm_able", agreed, false);
        TimeManager.Instance.SetCurrentTime("2026-01-01 " + due);
        // A delay of 0 makes the reminder due at the very time set above.
        MessageManager.Instance.ScheduleNotification(0, "", "");
        Assert.Equal(count, reminders.Scheduled.Count);
    }

    [Fact]
    public void Asks_until_the_services_are_there()
    {
        messaging.Mood = Mood.Fails;
        MessageManager.Instance.InitializeServices();
        Frames(3);
        // Sent while the services are missing, so it is dropped and not kept for later; the list
        // at the end doesn't contain it.
        MessageManager.Instance.SendEventAnalytics("lost");
        Assert.False(MessageManager.Instance.IsAvailable);
        messaging.Mood = Mood.Works;
        MessageManager.Instance.InitializeServices();
        // A second question would count the launch twice, but App_Launch may appear only once.
        MessageManager.Instance.InitializeServices(); // one question at a time
        Frames(3);
        Assert.True(MessageManager.Instance.IsAvailable);
        Assert.Equal(["App_Launch"], messaging.Counted);
    }

    [Fact]
    public void Counts_the_seconds_of_each_day()
    {
        MessageManager messages = MessageManager.Instance;
        // Ten seconds before midnight: 5 and 3 seconds fit into the day, the next 5 cross into the
        // new one.
        TimeManager.Instance.SetCurrentTime("2026-01-01 23:59:50");
        World.Clock.Speed = 0; // a battle that rests is played too
        messages.StartPlayTime();
        Seconds(5);
        Assert.Equal(5, messages.PlayTime);
        messages.StopPlayTime();
        // Starting again on the same day goes on from 5 and doesn't begin at 0.
        messages.StartPlayTime();
        Seconds(3);
        Assert.Equal(8, messages.PlayTime);
        Seconds(5);
        // The new day begins its own count, about 3 of the 13 seconds. The range leaves room for
        // how the frames fall around midnight.
        Assert.InRange(messages.PlayTime, 1, 3);
    }

    [Fact]
    public void Notices_come_one_after_the_other()
    {
        TQNotificationManager notices = TQNotificationManager.Instance;
        // Showing an empty list must not block the notices that are added afterwards.
        notices.Show();
        for (int i = 0; i < 3; i++)
            notices.AddEMPL(new UserPubInfo(i + 1));
        notices.Show();
        List<int> shown = [];
        // Looks ten times a second for 3.2 seconds, long enough for all three to come and go.
        for (int tenth = 0; tenth < 32; tenth++)
        {
            shown.Add(World.Scene.All<UINotification>().Count());
            Seconds(0.1f);
        }
        // One notice stands there at once, and at most two overlap while one follows the other.
        // All three together would give a highest count of 3.
        Assert.Equal((1, 2, 0), (shown[0], shown.Max(), shown[^1]));
        Assert.Empty(notices.listNoti);
    }
}
