namespace Cairnwake.Game;

/// <summary>The board with a reward for each day of coming back.</summary>
[Screen("ui_attend")]
public sealed class AttendUISet : UnbuiltScreen
{
    /// <summary>The dark behind the board.</summary>
    [FromLayout] public BlackBGSetting bg;

    protected override void Created() => Init(UserInfo.Instance.AttendEventId);

    public void Init(int AttendEventId) { }

    public void Load(bool bStampAni) { }
}
