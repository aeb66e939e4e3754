using System.Globalization;

namespace Cairnwake.Game;

/// <summary>The rewards for the time played today: one after every so many minutes.</summary>
public sealed class UIConnectEvent : UIRewardingEvent
{
    const float Look = 0.3f, BeforeStamp = 0.3f, AfterStamp = 0.7f;

    [FromLayout] public UIConnectEventBox[] arrReward;
    Routine? TimerHandle;

    protected override string Title => "CODE_1238";

    static ConnectEventInfo? Event => UserInfo.Instance.ConnectEventInfo.EventInfo;

    static int Reached => Event?.RewardsAfter(MessageManager.Instance.PlayTime) ?? 0;

    public override void Load()
    {
        ShowRewardPopUp();
        TimerHandle?.Stop();
        foreach ((int i, UIConnectEventBox box) in arrReward.Index())
        {
            box.Object.Active = i < Event?.RewardCnt;
            if (box.Object.Active)
                box.Load(Event!, i + 1, Reached);
        }
        TimerHandle = Run(StartTimer_C(Reached));
    }

    /// <summary>Counts down to the next reward, and looks again when it is there, or when a new day has begun.</summary>
    Steps StartTimer_C(int reached)
    {
        while (Reached == reached)
        {
            if (Event is { } info && reached < info.RewardCnt)
                arrReward[reached].CountDown((reached + 1) * info.RewardNextMin * 60 - MessageManager.Instance.PlayTime);
            yield return Wait.Real(Look);
        }
        Load();
        if (UIManager.Instance.IsMainUIActive())
            UIManager.Instance.MainUI.IconEventVisible();
    }

    /// <summary>Stamps a reward, from 1 on, and then shows what it was.</summary>
    public void StartStampAni(Json json, int index)
    {
        Keep(json);
        Run(StartStampAni_C(arrReward[index - 1]));
    }

    Steps StartStampAni_C(UIConnectEventBox box)
    {
        box.Close();
        yield return Wait.Game(BeforeStamp);
        box.StartAniStamp();
        yield return Wait.Game(AfterStamp);
        ShowRewardPopUp();
    }
}

/// <summary>A reward for some minutes. A touch takes it, and when it is held, its page opens.</summary>
public sealed class UIConnectEventBox : Component
{
    const float StampScale = 0.7f;

    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Label labelText, labelText2, labelRemainTime;
    [FromLayout] public Picture bgStamp, bgEffect;
    [FromLayout] public Stamp iconStamp;
    [FromLayout] Shine shine;

    /// <summary>From 1 on.</summary>
    public int Index { get; private set; }

    /// <summary>It can be taken.</summary>
    public bool IsClick { get; private set; }

    public void Load(ConnectEventInfo eventInfo, int index, int reached)
    {
        Index = index;
        RewardBox reward = new(eventInfo.RewardType[index - 1], eventInfo.RewardVal[index - 1]);
        labelText.Text = TextManager.Instance.GetClientText("CODE_1196", $"{eventInfo.RewardNextMin * index}");
        uiItemIcon.SetIcon(reward.itemId, 0);
        labelText2.Text = reward.Text;
        bool isTaken = (UserInfo.Instance.ConnectEventInfo.ClearFlag & 1 << index - 1) != 0;
        IsClick = !isTaken && reached >= index;
        shine.Turn(IsClick);
        bgEffect.Object.Active = false;
        labelRemainTime.Text = "";
        bgStamp.Object.Active = iconStamp.Object.Active = isTaken;
        if (isTaken)
            iconStamp.Lie(StampScale);
    }

    /// <summary>It is the next one.</summary>
    public void CountDown(int seconds)
    {
        bgEffect.Object.Active = true;
        labelRemainTime.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");
    }

    /// <summary>What was taken can't be taken again while the stamp falls.</summary>
    public void Close()
    {
        IsClick = false;
        shine.Turn(false);
    }

    public void StartAniStamp()
    {
        bgStamp.Object.Active = true;
        iconStamp.Fall(StampScale);
    }

    protected override void Clicked()
    {
        if (!IsClick)
            return;
        SoundManager.PlayUi("se_button");
        UIConnectEvent panel = Object.GetAbove<UIConnectEvent>()!;
        new WebMassage.CONNECT_EVENT_REWARD(Index).Then(panel, answer => panel.StartStampAni(answer, Index)).Send();
    }
}
