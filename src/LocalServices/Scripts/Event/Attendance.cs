namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>The board of the month and that of the event, and how many of their days the player was here.</summary>
    public int attendId, attendVal, attendEventId, attendEventVal;
}

public abstract partial class Scripts
{
    /// <summary>Stamps another day. What it brings comes by mail.</summary>
    protected void Attend()
    {
        (Player.attendId, Player.attendVal) = Stamp(AttendManager.Instance.m_DicAttendInfo, Player.attendId, Player.attendVal, "POST_ATTEND");
        (Player.attendEventId, Player.attendEventVal) = Stamp(AttendManager.Instance.m_DicAttendEventInfo, Player.attendEventId, Player.attendEventVal, "POST_ATTEND_EVENT");
        Tell("attendCnt", Player.attendVal);
    }

    /// <summary>A full board makes way for the next.</summary>
    (int Board, int Days) Stamp(OrderedDictionary<int, AttendInfo> boards, int board, int days, string letter)
    {
        if (boards.Count == 0)
            return (board, days);
        if (days is 0 or AttendInfo.Days)
            (board, days) = (boards.GetAt((boards.IndexOf(board) + 1) % boards.Count).Key, 0);
        AttendInfo info = boards[board];
        if (info.rewardType[days] is not 0 and var item)
            Mail($"{letter}_TITLE", $"{letter}_MEMO", item, info.rewardVal[days]);
        return (board, days + 1);
    }
}
