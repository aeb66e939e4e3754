using static Cairnwake.Game.LPManager;

namespace Cairnwake.Game;

/// <summary>Rewards for the player's level: one for everybody, and a richer one for who bought the packages.</summary>
public sealed class UILevelUpEvent : UIEventBase
{
    [FromLayout] public RowList scrollViewLevel;
    [FromLayout] public BtnLevelUpEvent btnLevelUpEvent;

    /// <summary>The free event and the package that goes with it, one pair after the other.</summary>
    static readonly (int Free, int Package)[] Pairs = [(ID_LEVEL_UP_EVENT_1, ID_LEVEL_UP_PACKAGE_1), (ID_LEVEL_UP_EVENT_2, ID_LEVEL_UP_PACKAGE_2)];

    readonly List<(LPInfo Free, LPInfo? Package, int Index)> steps = [];

    protected override void Created()
    {
        foreach ((int free, int package) in Pairs)
            if (LPManager.Instance.GetLPInfo(free) is { } row)
                for (int i = 0; i < row.GetSize(); i++)
                    steps.Add((row, LPManager.Instance.GetLPInfo(package), i));
        scrollViewLevel.Fill = (row, index) => row.Get<UILevelUpEventBox>()!.Load(steps[index].Free, steps[index].Package, steps[index].Index);
    }

    protected override void Hear(News news) => Load();

    /// <summary>The list stays where the player has scrolled it.</summary>
    public override void Load()
    {
        scrollViewLevel.Resize(steps.Count);
        btnLevelUpEvent.Load();
    }
}

/// <summary>A level with its two rewards.</summary>
public sealed class UILevelUpEventBox : Component
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public BtnLevelUpEventReward btnReward, btnPackageReward;
    [FromLayout] public Label labelTitle, labelReward;

    public void Load(LPInfo eventLPInfo, LPInfo? PackageLPInfo, int index)
    {
        TextManager texts = TextManager.Instance;
        btnReward.Init(eventLPInfo, index);
        btnPackageReward.Init(PackageLPInfo, index);
        labelTitle.Text = texts.GetClientText("CODE_649", $"{eventLPInfo.lvl[index]}");
        uiItemIcon.SetIcon(eventLPInfo.rewardType[index], 0);
        labelReward.Text = texts.GetClientText("CODE_650", Reward(eventLPInfo)) + "\r\n" + texts.GetClientText("CODE_647", Reward(PackageLPInfo));

        string Reward(LPInfo? row) => row is null ? "" : new RewardBox(row.rewardType[index], row.rewardVal[index]).Text;
    }
}

/// <summary>Takes a reward for a level. The store has the same buttons on its packages.</summary>
public sealed class BtnLevelUpEventReward : Component
{
    public enum eSTATE { eNONE, eCLEAR_POSSIBLE, eCLEAR }

    [FromLayout] public Picture layoutClear;

    /// <summary>Of a frame without a button's look.</summary>
    [FromLayout(Optional = true)] Shine? shine;

    public eSTATE state { get; private set; }

    /// <summary>From 0 on.</summary>
    public int index { get; private set; }

    public LPInfo? LPInfo { get; private set; }

    public void Init(LPInfo? LPInfo, int index)
    {
        (this.LPInfo, this.index) = (LPInfo, index);
        Load();
    }

    public void Load()
    {
        UserLPInfo? mine = LPInfo is null ? null : UserInfo.Instance.dicLPInfo.GetValueOrDefault(LPInfo.productId);
        state = mine is null ? eSTATE.eNONE : mine.IsClear[index] ? eSTATE.eCLEAR : LPInfo!.IsClearAble(index) ? eSTATE.eCLEAR_POSSIBLE : eSTATE.eNONE;
        this.SetLock(state != eSTATE.eCLEAR_POSSIBLE);
        layoutClear.Object.Active = state == eSTATE.eCLEAR;
        layoutClear.Grey = false;
        shine.Alive()?.Turn(state == eSTATE.eCLEAR_POSSIBLE);
    }

    protected override void Clicked()
    {
        if (state != eSTATE.eCLEAR_POSSIBLE || LPInfo is null)
            return;
        SoundManager.PlayUi("se_button");
        new WebMassage.LEVELUP_EVENT_REWARD(index + 1, LPInfo).Then(this, _ => Tell()).Send();
    }

    /// <summary>Whoever takes the rewards for everybody is offered the richer ones.</summary>
    void Tell()
    {
        UIManager hub = UIManager.Instance;
        TextManager texts = TextManager.Instance;
        Load();
        if (LPInfo!.productId is ID_LEVEL_UP_EVENT_1 or ID_LEVEL_UP_EVENT_2)
            hub.OpenLevelUpPackageDialog();
        hub.ShowRewardPopup(texts.GetClientText("CODE_1144"), texts.GetClientText("CODE_744", $"{LPInfo.lvl[index]}"));
        SoundManager.PlayUi("se_achievement");
    }
}

/// <summary>To the store's packages for levels, until both are bought.</summary>
public sealed class BtnLevelUpEvent : Component
{
    [FromLayout] public SceneObject bgSoldout;

    public void Load()
    {
        Dictionary<int, UserLPInfo> mine = UserInfo.Instance.dicLPInfo;
        bool isSoldOut = mine.ContainsKey(ID_LEVEL_UP_PACKAGE_1) && mine.ContainsKey(ID_LEVEL_UP_PACKAGE_2);
        this.SetLock(isSoldOut);
        bgSoldout.Active = isSoldOut;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        hub.UIEvent.Object.Active = false;
        hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE, new StoreArgs(StoreTapButton.eTYPE.ePACKGAE, TabPackage.eTYPE.eLEVEL_UP));
    }
}
