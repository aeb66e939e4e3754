/*
 * Plays the credits by the test's clock, breaks them off once after 29 seconds, and reads in
 * Forms, the requests that were sent, when the reward is asked for.
 */
namespace Cairnwake.Tests;

public sealed class CreditTests : RequestTest
{
    const string Reward = "/user/clear_easter_egg.php easterEggType=4";

    /// <summary>Whoever leaves early begins again from the start. The reward comes once.</summary>
    [Fact]
    public void Who_stays_to_the_end_is_rewarded()
    {
        UICredit credits = Hub.UICredit;
        credits.Object.Active = true;
        Seconds(29);
        Assert.InRange(credits.layoutCredit.Pose.Y, credits.labelCredit.Height, credits.labelCredit.Height + 380);
        credits.Object.Active = false;
        Seconds(5);
        credits.Object.Active = true;
        // The run starts over at -360; the 29 seconds already seen don't count towards the next
        // one.
        Assert.Equal(-360, credits.layoutCredit.Pose.Y);
        Assert.DoesNotContain(Reward, Forms);
        Seconds(30.5f);
        Assert.False(credits.Object.Active);
        Assert.Equal(Reward, Forms[^1]);
        Assert.True(Hub.IsRewardPopupActive());

        Forms.Clear();
        credits.Object.Active = true;
        Seconds(30.5f);
        Assert.False(credits.Object.Active);
        Assert.Empty(Forms);
    }
}
