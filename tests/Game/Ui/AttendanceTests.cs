namespace Cairnwake.Tests;

/// <summary>The board with a stamp for each day.</summary>
public sealed class AttendanceTests : TownTest
{
    static AttendUISet Board => Hub.AttendUI;

    /// <summary>Earlier days are dark and stamped, the latest shines. No stamp falls for a number that the board doesn't have.</summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 1)]
    [InlineData(8, 7, 8)]
    [InlineData(28, 27, 28)]
    [InlineData(29, 28, 0)]
    public void Days_are_stamped(int days, int earlier, int latest)
    {
        UserInfo.Instance.attendVal = days;
        Hub.ShowAttend(true);
        Frames();
        Assert.Equal((earlier, latest, latest == 0), (Board.arrReward.Count(box => box.bgBlack.Object.Active), Array.FindIndex(Board.arrReward, box => box.bgToday.Object.Active) + 1, Board.isTouchAble));
        Assert.Equal(earlier, Board.arrReward.Count(box => box.iconStamp.Object.Active));
        Seconds(1.2f);
        Assert.Equal((earlier + (latest == 0 ? 0 : 1), true), (Board.arrReward.Count(box => box.iconStamp.Object.Active), Board.isTouchAble));
        Hub.ShowAttend(false);
        Assert.True(Board.isTouchAble);
    }

    /// <summary>A touch beside the board closes it, but not before the stamp has fallen.</summary>
    [Fact]
    public void A_stamp_is_waited_for()
    {
        UserInfo.Instance.attendVal = 8;
        Hub.ShowAttend(true);
        Seconds(0.5f);
        Finger("down -600,0; up");
        Assert.True(Hub.IsAttendActive());
        Seconds(1);
        Finger("down -600,0; up");
        Assert.False(Hub.IsAttendActive());
    }
}
