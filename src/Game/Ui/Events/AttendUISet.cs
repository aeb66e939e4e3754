namespace Cairnwake.Game;

/// <summary>The board with a reward for each day of coming back, which the server has sent by mail already.</summary>
[Screen("ui_attend", ScreenPlace.Front, IsWindow = true)]
public sealed class AttendUISet : Component
{
    // Four weeks, a row for each.
    const int Week = 7;

    static readonly Vector2 Corner = new(-306, 191), Cell = new(102, 127);

    /// <summary>The dark behind the board.</summary>
    [FromLayout] public BlackBGSetting bg;
    [FromLayout] Label labelTitle, labelTip;
    [FromLayout] Picture iconTitleLeft, iconTitleRight, iconTip;
    [FromLayout] SceneObject board;

    public UIAttendBox[] arrReward { get; } = new UIAttendBox[AttendInfo.Days];

    /// <summary>A touch beside the board closes it, but not while a stamp falls.</summary>
    public bool isTouchAble { get => Back.isTouchAble; internal set => Back.isTouchAble = value; }

    ActiveOffGameObject Back => bg.Get<ActiveOffGameObject>()!;

    protected override void Created()
    {
        for (int i = 0; i < arrReward.Length; i++)
        {
            arrReward[i] = UIManager.Make<UIAttendBox>("MainMenu", "ui_attend_reward");
            arrReward[i].Object.SetParent(board, false);
            arrReward[i].Pose.Position = new Vector3(Corner.X + Cell.X * (i % Week), Corner.Y - Cell.Y * (i / Week), 0);
        }
    }

    protected override void Started()
    {
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
        UtilFunc.CenterText(3, iconTip, labelTip);
    }

    /// <summary>With the stamp of the latest day falling on its place, or with all as it is.</summary>
    public void Load(bool bStampAni)
    {
        UserInfo user = UserInfo.Instance;
        AttendInfo? info = AttendManager.Instance.m_DicAttendInfo.GetValueOrDefault(user.attendId);
        isTouchAble = true;
        foreach ((int day, UIAttendBox box) in arrReward.Index())
            box.Load(info, day, user.attendVal, bStampAni);
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        (UserInfo.Instance.attendId, UserInfo.Instance.attendVal) = (1, 9);
        Load(false);
    }
}

/// <summary>A day on the board.</summary>
public sealed class UIAttendBox : Component
{
    const float BeforeStamp = 0.4f, AfterStamp = 0.1f, LatestScale = 0.75f;

    // The latest day's stamp leaves the reward to be seen, and all of its amount, which may be long.
    static readonly Vector3 OnLatest = new(24, 10, 0), OnEarlier = new(0, -12, 0);

    [FromLayout] public Picture bgToday, bgBlack;
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Label labelText;
    [FromLayout] public Stamp iconStamp;

    /// <summary>The day counts from 0 on, and how many were attended.</summary>
    public void Load(AttendInfo? info, int attendVal, int userAttendVal, bool isStamped)
    {
        labelText.Text = TextManager.Instance.GetClientText("ATTEND_DAY", $"{attendVal + 1}");
        uiItemIcon.SetIcon(info?.rewardType[attendVal] ?? 0, info?.rewardVal[attendVal] ?? 0);
        bool isLatest = attendVal + 1 == userAttendVal, isEarlier = attendVal + 1 < userAttendVal;
        bgToday.Object.Active = isLatest;
        bgBlack.Object.Active = isEarlier;
        iconStamp.Object.Active = false;
        iconStamp.Pose.Position = isLatest ? OnLatest : OnEarlier;
        if (isLatest && isStamped)
            Run(Stamp_C());
        else if (isLatest || isEarlier)
            iconStamp.Lie(isLatest ? LatestScale : 1);
    }

    Steps Stamp_C()
    {
        AttendUISet screen = Object.GetAbove<AttendUISet>()!;
        screen.isTouchAble = false;
        yield return Wait.Game(BeforeStamp);
        iconStamp.Fall(LatestScale);
        yield return Wait.Game(Stamp.Falling + AfterStamp);
        screen.isTouchAble = true;
    }
}
