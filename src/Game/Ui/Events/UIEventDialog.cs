using static Cairnwake.Game.TabEventType.eTYPE;

namespace Cairnwake.Game;

/// <summary>The events, each on a panel of its own. Their tabs are marked while there is something to take.</summary>
[Screen("ui_event_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed class UIEventDialog : Component
{
    [FromLayout] public Label labelTitle;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] TabGroup tabs;
    [FromLayout] public TabEventType[] tabType;

    /// <summary>In the order of their kinds.</summary>
    [FromLayout] public UIEventBase[] uiEvent;

    /// <summary>The one that was opened last.</summary>
    public TabEventType.eTYPE eType { get; private set; }

    protected override void Started() => UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);

    public bool IsEventActive(TabEventType.eTYPE eType) => GetUIEvent(eType).Object.ActiveInScene;

    public UIEventBase GetUIEvent(TabEventType.eTYPE eType) => uiEvent[(int)eType - 1];

    public void Load(TabEventType.eTYPE eType)
    {
        this.eType = eType;
        tabs.Choose<TabEventType>(tab => tab.type == eType);
        foreach ((int i, UIEventBase panel) in uiEvent.Index())
            panel.Object.Active = i == (int)eType - 1;
        GetUIEvent(eType).Load();
        MarkTabs();
    }

    public void MarkTabs()
    {
        foreach (TabEventType tab in tabType)
            tab.IconUpdate.Object.Active = IsWaiting(tab.type);
    }

    /// <summary>Whether the event has something for the player.</summary>
    public static bool IsWaiting(TabEventType.eTYPE eType)
    {
        UserInfo user = UserInfo.Instance;
        return eType switch
        {
            eCONNECT => user.ConnectEventInfo.UpdatePossibleCnt() > 0,
            eLEVEL_UP => user.IsLevelUpEventClearPossible(),
            eMARATHON => user.IsMarathonAble(),
            eROULETTE => user.IsRouletteAble(),
            eSCARECROW => user.IsScarecrowAble(),
            _ => false,
        };
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load(eCONNECT);
}

public sealed class TabEventType : UITabBase
{
    public enum eTYPE { eNONE, eCONNECT, eLEVEL_UP, eMARATHON, eROULETTE, eSCARECROW }

    public eTYPE type;

    [FromLayout] public Picture IconUpdate;

    public override void Init()
    {
        base.Init();
        labelText.Text = TextManager.Instance.GetClientText($"EVENT_TYPE_{type:D}");
    }

    protected override void Open() => UIManager.Instance.UIEvent.Load(type);
}

/// <summary>An event's panel.</summary>
public abstract class UIEventBase : AccountView
{
    [FromLayout] public Picture bg, iconEventTime;
    [FromLayout] public Label labelEventTime;

    protected override void Started() => UtilFunc.CenterText(5, iconEventTime, labelEventTime);

    /// <summary>Most panels tell by themselves what came of a touch.</summary>
    protected override void Hear(News news) { }

    /// <summary>Shows how far the player is.</summary>
    [Sample]
    public virtual void Load() { }
}

/// <summary>
/// An event that plays something before the player sees what it brought. Whoever doesn't wait for the end sees it at once.
/// </summary>
public abstract class UIRewardingEvent : UIEventBase
{
    /// <summary>The key of the popup's title.</summary>
    protected abstract string Title { get; }

    /// <summary>What is still to be shown. More may come while the first is played.</summary>
    readonly RewardList rewards = [];

    protected void Keep(Json answer) => rewards.AddAll(answer);

    protected override void Disabled()
    {
        base.Disabled();
        if (Object.Active && UIManager.Instance.IsEventDialogActive())
            rewards.Clear(); // nobody has closed it: the player was thrown out of the town
        ShowRewardPopUp();
    }

    public void ShowRewardPopUp()
    {
        if (rewards.Count == 0)
            return;
        List<RewardBox> shown = [.. rewards];
        rewards.Clear();
        UIManager.Instance.ShowRewardPopup(TextManager.Instance.GetClientText(Title), shown);
        SoundManager.PlayUi("se_achievement");
    }
}

/// <summary>Begins something that can be done again after a while, and tells how long that still is.</summary>
public abstract class BtnEventStart : Component
{
    const float Step = 0.5f;

    [FromLayout] public Label labelText;
    Routine? EndDateHandle;

    /// <summary>After this it can be done.</summary>
    protected abstract DateTime Next { get; }

    protected abstract string Ready { get; }

    /// <summary>Between the words and the time that is left.</summary>
    protected abstract string Between { get; }

    public void Load()
    {
        EndDateHandle?.Stop();
        EndDateHandle = Run(StartEndDate());
    }

    Steps StartEndDate()
    {
        while (Next - TimeManager.Instance.GetServerTime() is { Ticks: > 0 } rest)
        {
            Show(isLock: true, TextManager.Instance.GetClientText("CODE_72") + Between + DrawStaminaTime(rest));
            yield return Wait.Real(Step);
        }
        Show(isLock: false, TextManager.Instance.GetClientText(Ready));
    }

    protected virtual void Show(bool isLock, string text)
    {
        this.SetLock(isLock);
        labelText.Text = text;
    }

    /// <summary>As on a clock; whole days are dropped.</summary>
    public static string DrawStaminaTime(TimeSpan ts) =>
        ts < TimeSpan.Zero ? "" : ts.ToString(ts.Hours == 0 ? @"mm\:ss" : @"h\:mm\:ss", System.Globalization.CultureInfo.InvariantCulture);
}

/// <summary>A frame that glows round what can be taken.</summary>
public sealed class Shine : Component
{
    const float Faint = 0.25f, Sway = 0.6f;

    public void Turn(bool isOn) => Object.Active = isOn;

    protected override void Enabled()
    {
        Widget frame = Get<Widget>()!;
        frame.Alpha = 1;
        frame.FadeTo(Faint, Sway, Curve.SineInOut).Swing();
    }
}

/// <summary>Falls on what is taken, with a blow.</summary>
public sealed class Stamp : Component
{
    /// <summary>From the moment when it is seen until it lands.</summary>
    public const float Falling = 0.55f;

    const float Far = 2.4f;

    /// <summary>It lies there already.</summary>
    public void Lie(float scale)
    {
        Pose.StopMoves();
        Object.Active = true;
        Pose.Scale = new Vector3(scale, scale, 1);
        Get<Widget>()!.Alpha = 1;
    }

    public void Fall(float scale)
    {
        Lie(Far * scale);
        Get<Widget>()!.Alpha = 0;
        Get<Widget>()!.FadeTo(1, Falling, Curve.CubicIn);
        Pose.ScaleTo(scale, Falling, Curve.CubicIn);
        Run(Land());
    }

    Steps Land()
    {
        yield return Wait.Game(Falling);
        SoundManager.PlayUi("se_stamp");
    }
}
