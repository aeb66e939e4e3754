/*
 * Shows the leader of one job, with either the price of the next level or a countdown while that
 * leader learns. A touch on a BtnClassSelect calls Open, which stores the job; LoadMasterInfo then
 * draws tabs, figures and names and hands over to Load for what changes with the level. Load stops
 * the running countdown and starts a new one only if the job has an upgrade entry. The countdown
 * itself sends the completion message once the entry allows it. Leader, Next and Learning are
 * looked up on each read, so they follow jobId and UserInfo.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>The leaders of the jobs: what each does for its heroes, and how long it still learns.</summary>
public sealed class UIMasterInfo : AccountView
{
    const float BetweenLooks = 0.3f, AfterRefusal = 10;

    [FromLayout] public BtnClassSelect[] btnClassSelect;
    [FromLayout] public SkeletonObject sObj, sObj2;
    [FromLayout] SimpleMesh m_Shadow;
    [FromLayout] public Label labelLvl, labelClassName, labelName, labelTacticsTitle, labelTacticsDesc, labelBattleSkillTitle, labelBattleSkillDesc, labelRemainTime;
    [FromLayout] public Picture iconBattleSkill, btnLeaderUpgrade, btnUpgradeAtOnce;
    [FromLayout] Cost costOfUpgrade, costAtOnce;

    /// <summary>Only while the leader learns.</summary>
    [FromLayout] public SceneObject layoutRemainTime;

    /// <summary>
    /// The running countdown, or null after StopTimer. StartTimer stops the old one before it
    /// stores a new one, so two never run side by side.
    /// </summary>
    Routine? c;

    /// <summary>An <see cref="eCHAR_JOB"/>.</summary>
    public int jobId { get; private set; } = 1;

    static TextManager Texts => TextManager.Instance;

    LeaderInfo? Leader => UserInfo.Instance.GetLeaderInfo((eCHAR_JOB)jobId);

    LeaderInfo? Next => Leader is { } now ? LeaderManager.Instance.GetLeaderInfo(now.Job, now.Lvl + 1) : null;

    /// <summary>
    /// Null when this job has no upgrade entry, and that alone decides between the upgrade button
    /// and the countdown.
    /// </summary>
    UserLeaderUpgradeInfo? Learning => UserInfo.Instance.DicLeaderUpgradeInfo.GetValueOrDefault(jobId);

    protected override void Created()
    {
        sObj.SetSortOrder(2);
        sObj2.SetSortOrder(5);
        m_Shadow.CreateMesh(ResourceManager.LoadInternalObject<Material>("UI_Shadow")!, BattleTile.TILE_VERTICES, true, false);
        m_Shadow.Get<Mesh>()!.Order = 4;
    }

    protected override void Disabled()
    {
        base.Disabled();
        // A disabled page neither counts nor sends the completion message, until Load or
        // StartTimer is called again.
        StopTimer();
    }

    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Leaders))
            Load();
    }

    public void Open(int jobId)
    {
        this.jobId = jobId;
        LoadMasterInfo();
    }

    public void LoadMasterInfo()
    {
        foreach (BtnClassSelect button in btnClassSelect)
        {
            button.Select((int)button.eJob == jobId);
            // A job without an upgrade entry gets no mark; one with an entry gets it when the
            // entry can be completed.
            button.IconUpdate.Object.Active = UserInfo.Instance.DicLeaderUpgradeInfo.GetValueOrDefault((int)button.eJob)?.IsUpdateAble() ?? false;
        }
        string figure = UtilFunc.GetNPCResName($"LEADER_{jobId}");
        sObj.Init(ResourceManager.Load<FigureData>("Npc", figure), false, true);
        sObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
        sObj2.Init(ResourceManager.Load<FigureData>("Character", figure), false, true);
        // If this returns false, the queued moves are skipped and the figure goes straight to its
        // idle animation.
        if (sObj2.SetAnimation("idle4", false, false))
        {
            sObj2.AddAnimation("ready1", false);
            sObj2.AddAnimation("ready1_2", false);
            sObj2.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        }
        else
        {
            sObj2.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
        }
        labelClassName.Text = Texts.GetClientText($"LEADER_{jobId}_NICK_NAME");
        labelName.Text = Texts.GetClientText($"LEADER_{jobId}_NAME");
        Load();
    }

    public void Load()
    {
        if (Leader is not { } leader)
            return;
        labelLvl.Text = $"{UtilFunc.LevelText(leader.Lvl)}/{UserInfo.Instance.Level}";
        labelTacticsTitle.Text = leader.GetTacticsName();
        labelTacticsDesc.Text = leader.GetTacticsDesc(ColorPalette.BASE_TEXT_COLOR_16);
        labelBattleSkillTitle.Text = leader.GetLeaderSkillName();
        labelBattleSkillDesc.Text = leader.GetLeaderSkillDesc(ColorPalette.BASE_TEXT_COLOR_16);
        iconBattleSkill.Image = $"leader_skill_{jobId}";
        // Comes before the choice below, so the countdown also ends when the leader now shown
        // isn't learning.
        StopTimer();
        ShowLearning(Learning is not null);
        if (Learning is not null)
        {
            StartTimer();
            return;
        }
        // At the last level Next is null: the price is 0 and the button is locked.
        costOfUpgrade.Load(ePAY_TYPE.eGOLD, Next?.UpgradePrice ?? 0);
        btnLeaderUpgrade.SetLock(Next is null);
        // Jobs count from 1 and the array from 0, so job 3 uses button 2; the array must keep the
        // order of the jobs. A leader who isn't learning has nothing to complete, and Load can run
        // without the tabs being redrawn, so the mark is cleared here.
        btnClassSelect[jobId - 1].IconUpdate.Object.Active = false;
    }

    void ShowLearning(bool isLearning)
    {
        btnUpgradeAtOnce.Object.Active = layoutRemainTime.Active = isLearning;
        btnLeaderUpgrade.Object.Active = !isLearning;
    }

    void StopTimer()
    {
        c?.Stop();
        c = null;
    }

    /// <summary>Counts down to when the leader has learned. While it learns nothing, this does nothing.</summary>
    public void StartTimer()
    {
        if (Learning is null)
            return;
        StopTimer();
        ShowLearning(true);
        c = Run(StartTimer_C());
    }

    Steps StartTimer_C()
    {
        // The entry is read anew in each round, so the loop follows a changed completion date and
        // ends by itself once the entry is gone.
        while (Learning is { } learning)
        {
            TimeSpan rest = learning.CompleteDate - TimeManager.Instance.GetServerTime();
            // The entry decides whether it is done, not the rest worked out above. If the rest is
            // zero or less but the entry still says no, neither branch runs and the last text
            // stays until the next look.
            if (learning.IsUpdateAble())
            {
                LEADER_UPGRADE_COMPLETE due = new(jobId, false);
                due.Then(this, _ => Praise()).Send();
                // Holding here keeps the message from being sent again in each round while the
                // answer is awaited.
                while (!due.HasFailed) // else the answer shows the leader anew
                    yield return Wait.Frame;
                // After a failure both waits apply, 10 and then 0.3, before the loop looks again
                // and may send a new message.
                yield return Wait.Game(AfterRefusal); // the server's clock may be behind
            }
            else if (rest > TimeSpan.Zero)
            {
                labelRemainTime.Text = UtilFunc.TimeText(rest, true);
                // The price is worked out from the time left at each look, and UpgradeAtOnce asks
                // for the amount last loaded here.
                costAtOnce.Load(ePAY_TYPE.eCASH_STONE, LeaderInfo.PriceAtOnce(rest));
            }
            yield return Wait.Game(BetweenLooks);
        }
    }

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        if (Leader is not { } leader || Next is not { } next)
            return;
        // The next level's demand is held against the player's level: if it needs 20, a player at
        // 19 gets the notice and one at 20 goes on to the price. Nothing is sent here; the dialog
        // does that.
        if (next.needLvl > UserInfo.Instance.Level)
            DialogManager.Notice(Texts.GetClientText("CODE_1162", $"{next.needLvl}"));
        else if (costOfUpgrade.Check())
            UIManager.Instance.OpenLeaderUpgradeDialog(leader);
    }

    void UpgradeAtOnce()
    {
        SoundManager.PlayUi("se_button");
        // The callback passes true where the countdown passes false, and it returns the message
        // without calling Send itself.
        if (costAtOnce.Check())
            DialogManager.AskToPay(Texts.GetClientText("CODE_1211", Texts.GetClientText($"LEADER_{jobId}_NAME")), ePAY_TYPE.eCASH_STONE, costAtOnce.Price,
                UIDialogBtn.eBTN_TYPE.eLEADER_UPGRADE_AT_ONCE, () => new LEADER_UPGRADE_COMPLETE(jobId, true).Then(this, _ => Praise()), Texts.GetClientText("CODE_821"));
    }

    /// <summary>The leader has learned.</summary>
    void Praise()
    {
        // Read when the answer arrives, so the popup names the level UserInfo holds by then.
        if (Leader is { } leader)
            UIManager.Instance.ShowLevelUpPopup(Texts.GetClientText("CODE_554"), Texts.GetClientText("CODE_807", Texts.GetClientText($"LEADER_{leader.Job:D}_NAME"), $"{leader.Lvl}"),
                $"{leader.GetTacticsDesc(ColorPalette.UIBaseColor_16)} / {leader.GetLeaderSkillDesc(ColorPalette.UIBaseColor_16)}");
    }

    [Sample]
    void Sample() => Open(1);
}

/// <summary>Shows the leader of a job.</summary>
public sealed class BtnClassSelect : Component
{
    public eCHAR_JOB eJob;

    [FromLayout] public Picture icon, IconUpdate;

    public void Select(bool select)
    {
        Get<Picture>()!.Image = select ? "tab-on" : "tab-off";
        icon.Colour = select ? Colour.White : ColorPalette.UITabOffColor;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_leader_wear");
        UIMasterInfo page = Object.GetAbove<UIMasterInfo>()!;
        // A touch on the job already shown only plays the sound, so its figures don't start over.
        if (page.jobId != (int)eJob)
            page.Open((int)eJob);
    }
}
