namespace Cairnwake.Game;

/// <summary>The way that the player's heroes have gone in all their battles, with a reward at each of its milestones.</summary>
public sealed class UIMarathonEvent : UIEventBase
{
    [FromLayout] public BtnMarathonClear[] btnReward;
    [FromLayout] public Bar sliderM;
    [FromLayout] public Label labelM;
    [FromLayout] public BtnMarathonMetic btnMetic;

    protected override void Hear(News news) => Load();

    public override void Load()
    {
        btnMetic.Init();
        foreach ((int i, BtnMarathonClear step) in btnReward.Index())
            step.Load(EventManager.Instance.GetMarathonInfo(i + 1));
        int gone = UserInfo.Instance.marathonVal, whole = EventManager.Instance.GetMarathonInfo(EventManager.MAX_MARATHON_ID)?.Val ?? 0;
        sliderM.Value = whole > 0 ? Math.Min(1, (float)gone / whole) : 0;
        labelM.Text = $"{UtilFunc.CommaNumberString(gone)}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{UtilFunc.CommaNumberString(whole)} m";
    }
}

/// <summary>A milestone. A touch takes its reward, and when it is held, the reward's page opens.</summary>
public sealed class BtnMarathonClear : Component
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Label labelItemName, labelVal;
    [FromLayout] public SceneObject bgClear;
    [FromLayout] Shine shine;

    public MarathonInfo? eventInfo { get; private set; }

    public void Load(MarathonInfo? eventInfo)
    {
        this.eventInfo = eventInfo;
        Object.Active = eventInfo is not null;
        if (eventInfo is null)
            return;
        uiItemIcon.SetIcon(eventInfo.RewardType, eventInfo.RewardVal);
        labelVal.Text = UtilFunc.CommaNumberString(eventInfo.Val) + " m";
        labelItemName.Text = new RewardBox(eventInfo.RewardType, eventInfo.RewardVal).Text;
        shine.Turn(eventInfo.IsClearAble());
        bgClear.Active = (UserInfo.Instance.marathonFlag & 1 << eventInfo.Id - 1) != 0;
    }

    protected override void Clicked()
    {
        if (eventInfo?.IsClearAble() == true)
            new WebMassage.MARATHON_EVENT_REWARD(eventInfo.Id).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_1239")).Send();
    }
}

/// <summary>The runner beside the road. Whoever cheers long enough finds out what the runner wears at home.</summary>
public sealed class BtnMarathonMetic : Component
{
    const int Enough = 11;

    /// <summary>Since the panel was opened.</summary>
    public int TouchMeticCount { get; private set; }

    public void Init()
    {
        TouchMeticCount = 0;
        Show();
    }

    void Show() => Get<Picture>()!.Image = $"maraton_metic_0{TouchMeticCount % 2 + 1}";

    protected override void Clicked()
    {
        TouchMeticCount++;
        Show();
        if (TouchMeticCount >= Enough && !UserInfo.Instance.IsEasterEggClear(UserInfo.eEASTER_EGG_FLAG.eMARATHONER))
            UIManager.Instance.FindEasterEgg(UserInfo.eEASTER_EGG_FLAG.eMARATHONER);
    }
}
