/*
 * Shows the fissures as a winding list of buttons with a page for the chosen one, and keeps track
 * of whether the way in is open. Created makes one button for each fissure in the tables. Load
 * then takes the stars from the answer, fills the buttons, scrolls to the furthest playable
 * fissure and chooses it through LoadFD, which a click on a button calls as well. Button and
 * fissure are tied by position: fissure n is btnFD[n - 1]. The way in depends on FDOpenDate, which
 * LoadFDRemainTime compares with the server's time. BtnFissureEnter is the entrance to all this on
 * another map.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The fissures, one behind the other: three stars open the next one, for as long as there is a way in at all.</summary>
[Screen("ui_fissure_dungeon")]
[Menu(eFISSURE_DUNGEON, "BATTLE_MODE_NAME_FISSURE", Help = UIHelpDialog.eTYPE.eFISSURE_DUNGEON, Music = "bgm_world_01", LiesIn = eFLOOR)]
public sealed class FissureDungeonUISet : AccountView, IMenu
{
    /// <summary>
    /// Down is the distance between two buttons and also the step by which the list scrolls, so
    /// both change together. EndOfList is the furthest it scrolls.
    /// </summary>
    const int Background = 6, Down = 100, EndOfList = 3470;

    /// <summary>The path winds to and fro.</summary>
    static readonly int[] SPAWN_X = [0, -150, 0, 150];

    [FromLayout] public BGSelectFloor BG;
    [FromLayout] public ScrollArea scrollViewBtnFD;
    [FromLayout] public DungeonPage page;
    [FromLayout] public BtnDungeonReady btnStart;

    /// <summary>Opens the way in again while it is closed.</summary>
    [FromLayout] public Picture btnInit;
    [FromLayout] public Label labelRemainTime;
    [FromLayout] public SceneObject layoutLock, layoutOpen;

    /// <summary>
    /// Holds fissure n at index n - 1.
    /// </summary>
    readonly List<BtnFDSelect> btnFD = [];
    ParticleEffect? peStageBtn;
    Routine? blinking;

    /// <summary>The fissure that was chosen.</summary>
    public FDInfo? selectFDInfo { get; private set; }

    /// <summary>How far the player has come.</summary>
    public int firstLoadFDId { get; private set; } = 1;

    static FissureDungeonManager Fissures => FissureDungeonManager.Instance;

    protected override void Created()
    {
        BG.SettingBG(Background);
        // Ids must run from 1 without a gap, for the first missing one ends the list.
        for (int i = 0; Fissures.GetFDInfo(i + 1) is not null; i++)
        {
            BtnFDSelect button = UIManager.Make<BtnFDSelect>("MainMenu", "btn_fd");
            button.Object.SetParent(scrollViewBtnFD.Object, false);
            button.Pose.Position = Place(i);
            button.LayPath(Place(i + 1) - Place(i));
            btnFD.Add(button);
        }
    }

    /// <summary>
    /// The sideways offsets repeat after four buttons while the height falls by 100 each time:
    /// button 0 lies at (0, 210), button 1 at (-150, 110), button 5 at (-150, -290).
    /// </summary>
    static Vector3 Place(int i) => new(SPAWN_X[i % SPAWN_X.Length], 210 - Down * i, 0);

    protected override void Enabled()
    {
        base.Enabled();
        // Looks once a second whether the time has run out while the menu is open.
        Run(Closing());
        ShowWayOn();
        if (peStageBtn == null)
            return;
        peStageBtn.Object.Active = true;
        peStageBtn.Play();
    }

    protected override void Disabled()
    {
        base.Disabled();
        peStageBtn.Alive()?.Object.Active = false;
    }

    /// <summary>The way in may be open again.</summary>
    protected override void Hear(News news) => LoadFDRemainTime();

    public void Open(Visit visit)
    {
        // The mark for something new is cleared even when the visit brings no answer.
        Refresh(visit);
        if (visit.Json is not { } json)
            return;
        Load(json);
        UIManager.Instance.ShowSeasonRewardPopup(json);
        if (!UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eENTER_FD) && WorldMapManager.Instance.IsClearStage(OpeningStage.Fissures))
            UIManager.Instance.MainMenuTutorial.StartStep23();
    }

    public bool IsKept(Visit visit) => selectFDInfo is not null && visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    public void Refresh(Visit visit) => UserInfo.Instance.IsNewFissureDungeon = false;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;

    public void Load(Json json)
    {
        // Comes before the buttons are loaded, because it writes the star counts into the rows
        // that they read.
        firstLoadFDId = ParseFDInfo(json);
        foreach (BtnFDSelect button in btnFD)
            button.Load(Fissures.GetFDInfo(btnFD.IndexOf(button) + 1)!);
        scrollViewBtnFD.Reset();
        // The distance counts from the beginning of the list, so Reset comes first. Fissure 3
        // gives 0, fissure 4 gives 100 and fissure 10 gives 700; from fissure 38 on the limit of
        // 3470 holds.
        scrollViewBtnFD.Move(new Vector2(0, TravelTo(firstLoadFDId)));
        scrollViewBtnFD.Move(scrollViewBtnFD.Overshoot);
        LoadFDRemainTime();
        if (Fissures.GetFDInfo(firstLoadFDId) is { } frontier)
            LoadFD(frontier);
        ShowWayOn();
    }

    /// <summary>To where the player has come.</summary>
    void ShowWayOn()
    {
        // Stops the walk that is running, so that two never work on the steps together.
        blinking?.Stop();
        // The steps towards a fissure belong to the button before it. For fissure 4 that is index
        // 2, the button of fissure 3; fissure 1 has none. The pattern asks for exactly two steps.
        if (firstLoadFDId > 1 && btnFD[firstLoadFDId - 2].iconLine is [var first, var second])
            blinking = Run(WayOn.Walk(first, second));
    }

    /// <summary>Takes over the stars, and tells the highest fissure that can be played.</summary>
    public static int ParseFDInfo(Json json)
    {
        int highest = 1;
        foreach (Json record in json["FDInfo"])
        {
            // Records of fissures that the tables don't know are passed over. Fissures without a
            // record keep the stars they had.
            if (Fissures.GetFDInfo(record["FDId"].Int) is not { } row)
                continue;
            row.ClearStarCnt = record["clearStarCnt"].Int;
            highest = Math.Max(highest, row.id);
        }
        // Asked after the loop, when all stars are in place. With records up to 4 the result is 5
        // if that fissure exists and is open, else 4. An empty list starts from 1 in the same way.
        return Fissures.GetFDInfo(highest + 1)?.IsOpenDungen() == true ? highest + 1 : highest;
    }

    /// <summary>So far the list moves up for a fissure to be seen in its middle.</summary>
    public static int TravelTo(int fissure) => fissure < 4 ? 0 : Math.Min(Down * (fissure - 3), EndOfList);

    /// <summary>The way in may close while the player stands before it.</summary>
    Steps Closing()
    {
        while (true)
        {
            yield return Wait.Real(1);
            // Acts only while the menu still shows the way as open, so the closing is handled once
            // and not every second.
            if (layoutOpen.Active && !UserInfo.Instance.IsOpenFD())
                LoadFDRemainTime();
        }
    }

    public void LoadFDRemainTime()
    {
        // Exactly zero counts as closed.
        TimeSpan left = UserInfo.Instance.FDOpenDate - TimeManager.Instance.GetServerTime();
        bool isOpen = left > TimeSpan.Zero;
        labelRemainTime.Text = isOpen ? UtilFunc.TimeText(left, true) : "";
        layoutOpen.Active = btnStart.Object.Active = isOpen;
        layoutLock.Active = !isOpen;
        // On the first Load nothing is chosen yet; LoadFD then fills the button. Later this brings
        // its lock up to date whenever the time is read again.
        if (selectFDInfo is { } shown)
            btnStart.Load(new FissureGoal(shown), Fissures.IsOpenDungen(shown.id));
    }

    public void LoadFD(FDInfo fdinfo)
    {
        selectFDInfo = fdinfo;
        FissureGoal goal = new(fdinfo);
        // All foes share the fissure's MonLvl, and FoeFor turns each number of SpawnInfo into the
        // character to show.
        page.Load(fdinfo.GetTitle(false), goal.Stars, star => star < fdinfo.ClearStarCnt,
            XmlRow.Ints(fdinfo.SpawnInfo).Select(foe => (fdinfo.FoeFor(foe), fdinfo.MonLvl)), XmlRow.Ints(fdinfo.RewardInfo).Select(item => (item, 0)));
        btnStart.Load(goal, Fissures.IsOpenDungen(fdinfo.id));
        Mark(btnFD[fdinfo.id - 1]);
    }

    /// <summary>A fissure that has just been opened bursts its lock first.</summary>
    void Mark(BtnFDSelect button)
    {
        // There is one light for the whole list. The old one is given up before the next is taken,
        // or its reference would be lost.
        if (peStageBtn != null)
            ObjectFactory.DeactiveParticleEffect(peStageBtn, true);
        peStageBtn = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_stage_normal_3", false);
        if (peStageBtn != null)
        {
            peStageBtn.Object.Parent = button.Object;
            peStageBtn.Position = new Vector3(1, 0, 0);
            peStageBtn.SetSortOrder(6);
        }
        OptionManager options = OptionManager.Instance;
        // The setting names the fissure whose lock is still to burst. It must be both the furthest
        // one and the one just chosen. Saving 0, which is no fissure's id, keeps the burst from
        // coming again.
        if (options.GetIntPrefs("open_fd_ani", 1, true) == firstLoadFDId && button.FDInfo?.id == firstLoadFDId)
        {
            options.Save("open_fd_ani", 0, true);
            // The light is handed over unplayed; the button plays it when the lock is gone.
            button.StartUnLockStage(peStageBtn);
        }
        else if (peStageBtn != null)
        {
            peStageBtn.Play();
        }
    }

    public void AskToInit()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        DialogManager.AskToPay(texts.GetClientText("FD_AGAIN", UtilFunc.TimeText(FissureDungeonManager.OpenTime, false)), ePAY_TYPE.eCASH_STONE, FissureDungeonManager.PriceOfOpening,
            UIDialogBtn.eBTN_TYPE.eFD_INIT, () => new WebMassage.FD_INIT(), texts.GetClientText("FD_OPEN"));
    }

    void OpenShop()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.LoadFDShop();
    }

    [Sample]
    void Sample() => Load(Json.Parse("""{ "FDInfo": [{ "FDId": 1, "clearStarCnt": 3 }, { "FDId": 2, "clearStarCnt": 3 }, { "FDId": 3, "clearStarCnt": 3 }, { "FDId": 4, "clearStarCnt": 1 }] }"""));
}

/// <summary>A fissure on the way down, with the steps to the next one.</summary>
public sealed class BtnFDSelect : Component
{
    [FromLayout] public Picture bg, bgLock;
    [FromLayout] public Label labelNum;
    [FromLayout] public Picture[] imgStar, iconLine;

    LockBurst? unlocking;

    public FDInfo? FDInfo { get; private set; }

    internal void LayPath(Vector3 toNext)
    {
        // Places the steps as shares of the way to the next button: the first at 40 percent, the
        // second at 60.
        for (int i = 0; i < iconLine.Length; i++)
            iconLine[i].Pose.Position = toNext * (0.4f + 0.2f * i);
    }

    public void Load(FDInfo fd)
    {
        // A burst that is still running would otherwise end later and show the fissure as open,
        // whatever is loaded now.
        unlocking?.Stop();
        FDInfo = fd;
        imgStar.Show(fd.ClearStarCnt);
        labelNum.Text = $"{fd.id}";
        Show(fd.IsOpenDungen());
        // The last fissure has no next one, so the comparison with null is false and its steps
        // stay hidden.
        bool isNextOpen = FissureDungeonManager.Instance.GetFDInfo(fd.id + 1)?.IsOpenDungen() == true;
        foreach (Picture step in iconLine)
        {
            step.Object.Active = isNextOpen;
            step.Alpha = 1;
        }
    }

    void Show(bool isOpen)
    {
        Get<TouchBox>()!.On = isOpen;
        bgLock.Object.Active = bg.Grey = !isOpen;
        bg.Colour = isOpen ? Colour.White : new Colour(0.5f, 0.5f, 0.5f, 1);
        labelNum.Object.Active = isOpen;
    }

    public void StartUnLockStage(ParticleEffect? peStageBtn)
    {
        // The fissure is in fact open already. It is shown closed once more, and can't be touched,
        // until the burst calls back.
        Show(false);
        unlocking ??= new LockBurst(this, bgLock);
        unlocking.Play(() =>
        {
            Show(true);
            peStageBtn.Alive()?.Play();
        }, () => { });
    }

    /// <summary>Whoever leaves while the lock bursts finds the fissure open.</summary>
    protected override void Disabled()
    {
        // Load stops the burst and shows the state from the table. FDInfo is set by then, because
        // Mark starts a burst only on a button whose fissure has the right id.
        if (unlocking is { IsPlaying: true })
            Load(FDInfo!);
    }

    protected override void Clicked()
    {
        if (FDInfo is not { } fissure)
            return;
        SoundManager.PlayUi("se_button");
        Object.GetAbove<FissureDungeonUISet>()!.LoadFD(fissure);
    }
}

/// <summary>On the journey's map: the way to the fissures, which glows while they are open.</summary>
public sealed class BtnFissureEnter : Component
{
    [FromLayout] public SceneObject layoutLock, IconNew;
    ParticleEffect? effFDEnter;

    static bool IsUnlocked => UtilFunc.IsEnterDungeon(BattleModeBase.eMODE.eFISSURE_DUNGEON, false);

    protected override void Enabled()
    {
        UserInfo user = UserInfo.Instance;
        // Lock, mark and glow are worked out here alone, so a change while the button is visible
        // shows the next time it is enabled.
        layoutLock.Active = !IsUnlocked;
        IconNew.Active = IsUnlocked && user.IsNewFissureDungeon;
        effFDEnter = ObjectFactory.PlayOn(Object, IsUnlocked && user.IsOpenFD() ? "eff_fissure_enter" : "eff_fissure_enter_closed", 1, new Vector3(0, 10, 0));
        effFDEnter.Alive()?.SetScale(0.7f);
    }

    protected override void Disabled()
    {
        if (effFDEnter != null)
            ObjectFactory.DeactiveParticleEffect(effFDEnter, true);
        // Enabled takes a new effect each time, so the old reference must not outlive its return.
        effFDEnter = null;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (UtilFunc.IsEnterDungeon(BattleModeBase.eMODE.eFISSURE_DUNGEON, true))
            new WebMassage.ENTER_FD_LOBBY().Send();
    }
}
