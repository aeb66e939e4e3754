/*
 * Lists the level rewards of two free events and their packages, one row per level, and lets the
 * player take them singly or all at once. Created flattens the pairs into steps, which then drives
 * the rows, the opening scroll position and the take-all button. A reward's state is decided in
 * BtnLevelUpEventReward.StateOf from UserInfo's dicLPInfo, and the rows, the scroll and Waiting
 * all ask it, so calling Load again is enough to show a change. BtnLevelUpEvent reads the same
 * dictionary to see whether the store still has a package to sell.
 */
using static Cairnwake.Game.LPManager;

namespace Cairnwake.Game;

/// <summary>Rewards for the player's level: one for everybody, and a richer one for who bought the packages.</summary>
public sealed class UILevelUpEvent : UIEventBase
{
    [FromLayout] public RowList scrollViewLevel;
    [FromLayout] public BtnLevelUpEvent btnLevelUpEvent;
    [FromLayout] public Component btnTakeAll;

    /// <summary>The free event and the package that goes with it, one pair after the other.</summary>
    static readonly (int Free, int Package)[] Pairs = [(ID_LEVEL_UP_EVENT_1, ID_LEVEL_UP_PACKAGE_1), (ID_LEVEL_UP_EVENT_2, ID_LEVEL_UP_PACKAGE_2)];

    /// <summary>
    /// Index counts within one event's arrays, not within this list: if the first event has 10
    /// levels, steps[12] holds Index 2 of the second.
    /// </summary>
    readonly List<(LPInfo Free, LPInfo? Package, int Index)> steps = [];
    bool isOpening;

    /// <summary>
    /// A lazy query, so each use reads the states of that moment. A step can yield two entries, the
    /// free one first; a missing package drops out because StateOf answers eNONE for null.
    /// </summary>
    IEnumerable<(LPInfo Row, int Index)> Waiting =>
        from step in steps
        from row in (LPInfo?[])[step.Free, step.Package]
        where BtnLevelUpEventReward.StateOf(row, step.Index) == BtnLevelUpEventReward.eSTATE.eCLEAR_POSSIBLE
        select (row, step.Index);

    protected override void Created()
    {
        // A pair whose free event has no row is left out, while a missing package still leaves its
        // free steps in the list. The free row sets the number of steps, so a package is read at
        // the same indexes and needs arrays at least as long.
        foreach ((int free, int package) in Pairs)
            if (LPManager.Instance.GetLPInfo(free) is { } row)
                for (int i = 0; i < row.GetSize(); i++)
                    steps.Add((row, LPManager.Instance.GetLPInfo(package), i));
        scrollViewLevel.Fill = (row, index) => row.Get<UILevelUpEventBox>()!.Load(steps[index].Free, steps[index].Package, steps[index].Index);
    }

    protected override void Enabled()
    {
        base.Enabled();
        // Lets one Load choose the scroll position. That Load clears the flag, so later ones
        // caused by news leave the list where the player has it.
        isOpening = true;
    }

    protected override void Hear(News news) => Load();

    /// <summary>The list begins below the rewards that were taken, and then stays where the player has scrolled it.</summary>
    public override void Load()
    {
        scrollViewLevel.Resize(steps.Count);
        // Stops at the first step whose free reward isn't taken or whose package reward can be
        // taken now. With free rewards 0 to 3 taken and no package owned it goes to 4; with
        // package reward 1 waiting it goes to 1. When all is taken FindIndex gives -1, which Max
        // turns into the top of the list.
        if (isOpening)
            scrollViewLevel.GoTo(Math.Max(0, steps.FindIndex(step => BtnLevelUpEventReward.StateOf(step.Free, step.Index) != BtnLevelUpEventReward.eSTATE.eCLEAR
                || BtnLevelUpEventReward.StateOf(step.Package, step.Index) == BtnLevelUpEventReward.eSTATE.eCLEAR_POSSIBLE)));
        isOpening = false;
        btnLevelUpEvent.Load();
        // TakeAll reads its last request by index, so it needs at least one waiting reward; the
        // lock keeps to that.
        btnTakeAll.SetLock(!Waiting.Any());
    }

    void TakeAll()
    {
        SoundManager.PlayUi("se_button");
        // Copied into an array before anything is sent, as Waiting would give other results once
        // rewards are taken. The request counts levels from 1, so Index 0 is sent as 1.
        PacketBase[] requests = [.. Waiting.Select(reward => new WebMassage.LEVELUP_EVENT_REWARD(reward.Index + 1, reward.Row))];
        // Only the last request carries the callback, so a whole batch ends in one popup rather
        // than one per reward.
        requests[^1].Then(this, Tell, Tell);
        foreach (PacketBase request in requests)
            request.Send();

        void Tell(Json last)
        {
            if (requests.Any(request => request.IsDone)) // one that is refused says so itself
                BtnLevelUpEventReward.Tell(TextManager.Instance.GetClientText("LEVEL_REWARDS"));
        }
    }
}

/// <summary>A level with its two rewards.</summary>
public sealed class UILevelUpEventBox : Component
{
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public BtnLevelUpEventReward btnReward, btnPackageReward;
    [FromLayout] public Label labelTitle, labelReward;

    /// <summary>
    /// The same index is used on both rows. Without a package its button ends up locked and its
    /// reward text empty, while the free half works as usual.
    /// </summary>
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
    /// <summary>
    /// eNONE covers a missing row, an event or package the player doesn't have, and a level not
    /// reached yet; eCLEAR means already taken.
    /// </summary>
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

    /// <summary>
    /// Taken is tested before claimable, so a collected reward stays eCLEAR even while its
    /// condition still holds.
    /// </summary>
    internal static eSTATE StateOf(LPInfo? row, int index) => row is null || UserInfo.Instance.dicLPInfo.GetValueOrDefault(row.productId) is not { } mine ? eSTATE.eNONE
        : mine.IsClear[index] ? eSTATE.eCLEAR : row.IsClearAble(index) ? eSTATE.eCLEAR_POSSIBLE : eSTATE.eNONE;

    public void Load()
    {
        // The state is kept from here until the next Load, and Clicked decides by this copy.
        state = StateOf(LPInfo, index);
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
        new WebMassage.LEVELUP_EVENT_REWARD(index + 1, LPInfo).Then(this, _ =>
        {
            Load();
            // The offer of the packages opens only after a reward of the two free events; a
            // package's own reward passes false.
            Tell(TextManager.Instance.GetClientText("CODE_744", $"{LPInfo.lvl[index]}"), LPInfo.productId is ID_LEVEL_UP_EVENT_1 or ID_LEVEL_UP_EVENT_2);
        }).Send();
    }

    /// <summary>Whoever takes the rewards for everybody is offered the richer ones.</summary>
    internal static void Tell(string text, bool isForAll = true)
    {
        UIManager hub = UIManager.Instance;
        if (isForAll)
            hub.OpenLevelUpPackageDialog();
        hub.ShowRewardPopup(TextManager.Instance.GetClientText("CODE_1144"), text);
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
        // Having the key counts as having bought the package, so one missing key keeps the way to
        // the store open.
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
