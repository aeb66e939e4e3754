/*
 * Shows one errand in one of three ways: free to begin, under way with a countdown, or done. Load
 * draws the row from the errand's state and starts the countdown, which calls Load again when the
 * time is up. Edit replaces that view with places for heroes; the faces in btnSupportChar are
 * themselves the record of who was chosen. The buttons hand the errand to the page, which talks to
 * the server, whereas the level changes here on the row. A touch on a chosen hero goes through the
 * page too, so that its start button follows.
 */
using static Cairnwake.Game.UserSupportInfo.eSTATE;

namespace Cairnwake.Game;

/// <summary>An errand: where it leads and what it brings, who is on the way and for how long, or who shall go.</summary>
public sealed class UIAgitSupportRow : Component
{
    const float BetweenSteps = 0.6f, Hop = 10;

    // The picture of each part of the map.
    static readonly string[] Floors = ["QuestForest_01", "QuestDesert_01", "QuestVolcano_01", "QuestIceMountain_01", "QuestSkyCity_01", "QuestFort_01", "QuestValley_01"];

    [FromLayout] public Picture bgFloor, bgSelect, iconRemainTime, iconComplete, btnSupport;
    [FromLayout] public Label labelFloorName, labelFloorLvl, labelRemainTimeTitle, labelRemainTime, labelOptimalLvl, labelSupportTime, labelSupportMinTime, labelText;

    /// <summary>The faces of those who are away, and of those who would be quick.</summary>
    [FromLayout] public Picture[] iconSupportIcon, iconOptimalCharIcon;
    [FromLayout] public UICharFace[] btnSupportChar;
    [FromLayout] public UIItemIcon[] iconReward;
    [FromLayout] public SceneObject layoutBtn, layoutIng, layoutEdit, layoutLvl, layoutLvlLock, layoutTime;

    Routine? countdown;

    public UserSupportInfo? userSupportInfo { get; private set; }
    public SupportInfo? SupportInfo { get; private set; }

    /// <summary>Those who were chosen to go.</summary>
    public IEnumerable<AdvInfo> Heroes => btnSupportChar.Select(face => face.advInfo).OfType<AdvInfo>();

    /// <summary>Heroes go only where the way is free.</summary>
    public bool IsOpen => SupportInfo is { } errand && WorldMapManager.Instance.GetFloor(errand.Id) is { } floor && floor.IsClearFloor();

    static TextManager Texts => TextManager.Instance;

    UIAgitSupport Page => Object.GetAbove<UIAgitSupport>()!;

    protected override void Enabled() => StartTimer();

    public void Load(UserSupportInfo userSupportInfo)
    {
        this.userSupportInfo = userSupportInfo;
        SupportInfo = SupportManager.Instance.GetSupportInfo(userSupportInfo.SupportId);
        // The errand's fields are set by now, but without its data or its floor the row keeps the
        // look it had.
        if (SupportInfo is not { } errand || WorldMapManager.Instance.GetFloor(errand.Id) is not { } floor)
            return;
        var state = (UserSupportInfo.eSTATE)userSupportInfo.GetState();
        labelSupportMinTime.Text = "";
        labelFloorName.Text = floor.GetFloorName();
        labelFloorLvl.Text = Texts.GetClientText($"LVL_{floor.lvl}");
        // The hundreds of the id choose the picture: 305 / 100 - 1 is 2, the volcano. An id
        // outside the list gives null and leaves the picture as it is.
        if (Floors.ElementAtOrDefault(errand.Id / 100 - 1) is { } picture)
            bgFloor.Image = picture;
        // Must come before StartTimer below, which starts no countdown while the edit layout is
        // active.
        ShowEdited(false);
        layoutLvl.Active = state == eNONE;
        layoutLvlLock.Active = state == eNONE && !IsOpen;
        layoutTime.Active = state != eNONE;
        labelRemainTimeTitle.Text = Texts.GetClientText(state == eNONE ? "CODE_1185" : "CODE_72");
        // One index runs through rewards, travellers' faces and hero ids, so RewardInfo,
        // iconSupportIcon and AdvInvenId each need at least as many entries as iconReward. A
        // reward of 0 means none and hides its icon. Rewards show before the start, faces after
        // it.
        for (int i = 0; i < iconReward.Length; i++)
        {
            iconReward[i].Object.Active = state == eNONE && errand.RewardInfo[i] != 0;
            if (errand.RewardInfo[i] != 0)
                iconReward[i].SetIcon(errand.RewardInfo[i], 0);
            iconSupportIcon[i].Object.Active = state != eNONE;
            if (UserInfo.Instance.GetAdvInfo(userSupportInfo.AdvInvenId[i]) is { } hero)
                iconSupportIcon[i].Image = $"adv_face_{hero.charInfo.HeroIndex}";
        }
        for (int i = 0; i < iconOptimalCharIcon.Length; i++)
        {
            iconOptimalCharIcon[i].Object.Active = i < errand.OptimalCharIds.Length;
            iconOptimalCharIcon[i].Image = $"adv_face_{errand.OptimalCharIds.ElementAtOrDefault(i)}";
        }
        labelOptimalLvl.Text = UtilFunc.LevelText(errand.OptimalLvl);

        // A closed errand has the caption of one that can begin; SetLock below tells them apart.
        labelText.Text = Texts.GetClientText(!IsOpen || state == eNONE ? "CODE_1179" : state == eING ? "CODE_78" : "CODE_480");
        btnSupport.Image = state switch { eCOMPLETE_ABLE => "UI_Button_Yellow", eING => "UI_Button_Brown", _ => "UI_Button_Orange" };
        btnSupport.SetLock(!IsOpen);
        ShowTime();
        StartTimer();
    }

    void ShowEdited(bool isEdited)
    {
        layoutEdit.Active = isEdited;
        layoutIng.Active = layoutBtn.Active = labelFloorName.Object.Active = !isEdited;
        bgFloor.Colour = isEdited ? new Colour(0.4f, 0.4f, 0.4f, 1) : Colour.White;
    }

    // ---- on the way

    public void StopTimer() => countdown?.Stop();

    /// <summary>
    /// Stops the former countdown first, so calling it repeatedly, from Load and from Enabled,
    /// leaves just one. It starts a new one only for an errand that is under way and not shown as
    /// edited.
    /// </summary>
    public void StartTimer()
    {
        StopTimer();
        if (userSupportInfo?.GetState() == (int)eING && !layoutEdit.Active)
            countdown = Run(StartTimer_C(userSupportInfo));
    }

    /// <summary>
    /// Measured against the server's time, not the device's. Without an errand the default date
    /// lies far in the past, so the rest is negative and counts as done.
    /// </summary>
    TimeSpan Rest => (userSupportInfo?.CompleteDate ?? default) - TimeManager.Instance.GetServerTime();

    void ShowTime()
    {
        bool isDone = Rest <= TimeSpan.Zero;
        (iconComplete.Object.Active, iconRemainTime.Object.Active) = (isDone, !isDone);
        labelRemainTime.Text = isDone ? $"[{ColorPalette.STAT_GREEN_COLOR_16}]{Texts.GetClientText("CODE_843")}" : UtilFunc.TimeText2(Rest);
    }

    /// <summary>A hop goes from one hero to the next, until they are back.</summary>
    Steps StartTimer_C(UserSupportInfo errand)
    {
        // Each round lifts one face by Hop and sets the others down, then waits: with three faces
        // the heights go 10, 0, 0, then 0, 10, 0, then 0, 0, 10, and start over.
        for (int step = 0; Rest > TimeSpan.Zero; step = (step + 1) % iconSupportIcon.Length)
        {
            for (int i = 0; i < iconSupportIcon.Length; i++)
                iconSupportIcon[i].Pose.Y = i == step ? Hop : 0;
            ShowTime();
            yield return Wait.Game(BetweenSteps);
        }
        // The last face lifted is still up when the loop ends.
        foreach (Picture face in iconSupportIcon)
            face.Pose.Y = 0;
        // Draws the row by its new state, so that the button offers what comes next.
        Load(errand);
    }

    // ---- who shall go

    public void Edit()
    {
        // The countdown has to end here, since its closing Load would switch the row out of the
        // edit layout.
        StopTimer();
        ShowEdited(true);
        layoutLvl.Active = false;
        // Empties the places, which may still hold the choice from an earlier edit.
        foreach (UICharFace place in btnSupportChar)
            place.Init();
        ShowChosen();
    }

    /// <summary>
    /// An errand needs a hero in each place; a partly filled row can't begin.
    /// </summary>
    public bool IsStartAble() => Heroes.Count() == btnSupportChar.Length;

    /// <summary>Takes the first empty place, or leaves the one that is taken already.</summary>
    public void AddChar(AdvInfo hero)
    {
        bool isAdd = !Heroes.Contains(hero);
        // Looks for an empty place when the hero joins, or for the hero's own when they leave. If
        // the row is full, a new hero finds none and nothing happens.
        UICharFace? place = Array.Find(btnSupportChar, face => face.advInfo == (isAdd ? null : hero));
        if (place == null || SupportInfo is not { } errand)
            return;
        if (isAdd)
            place.Load(hero);
        else
            place.Init();
        SoundManager.PlayUi("se_equip_wear");
        // What this hero saves when counted alone: if the errand takes 120 minutes and 100 with
        // them, 20 floats up. A hero who saves nothing shows no number.
        int minutes = errand.CompleteMin - errand.MinutesWith([(hero.lvl, hero.charInfo.ID)]);
        if (minutes > 0)
            UITeamInfo.Rise(labelSupportMinTime, new Vector3(-62, -24, 0), !isAdd, UtilFunc.TimeText(minutes, true), 0);
        ShowChosen();
    }

    void ShowChosen()
    {
        // The marker moves to the first empty place, the same one that AddChar fills next.
        // FindIndex gives -1 when all are taken, which hides it.
        int empty = Array.FindIndex(btnSupportChar, face => face.advInfo is null);
        bgSelect.Object.Active = empty >= 0;
        if (empty >= 0)
            bgSelect.Pose.Position = btnSupportChar[empty].Pose.Position;
        int minutes = SupportInfo?.MinutesWith(Heroes.Select(hero => (hero.lvl, hero.charInfo.ID))) ?? 0;
        // Whole hours, then the minutes left over: 135 gives "02:15:00".
        labelSupportTime.Text = $"{minutes / 60:00}:{minutes % 60:00}:00";
    }

    // ---- buttons

    void Act()
    {
        SoundManager.PlayUi("se_button");
        if (userSupportInfo is not { } errand)
            return;
        // The state is read anew at the press rather than remembered from the last Load.
        switch ((UserSupportInfo.eSTATE)errand.GetState())
        {
            case eNONE: Page.Edit(errand); break;
            case eING: Page.StopSupport(errand); break;
            case eCOMPLETE_ABLE: Page.ClearSupport(errand); break;
        }
    }

    void Easier() => ChangeLevel(-1);

    void Harder() => ChangeLevel(1);

    /// <summary>Goes round from the hardest to the easiest. The server hears of it when the errand begins.</summary>
    void ChangeLevel(int by)
    {
        SoundManager.PlayUi("se_button");
        if (userSupportInfo is not { } errand)
            return;
        // The last two digits of SupportId are the level, from 1 to MAX_LVL. It is counted from 0
        // here, and MAX_LVL is added because the remainder of a negative number would be negative
        // in C#.
        int level = errand.SupportId % 100 - 1 + by + FloorInfo.MAX_LVL;
        // Keeps the hundreds and puts the new level behind them: one step down from 301 gives 300
        // + MAX_LVL, one step up from there gives 301 again.
        errand.SupportId = errand.SupportId / 100 * 100 + level % FloorInfo.MAX_LVL + 1;
        Load(errand);
    }
}

/// <summary>A place on an errand. A touch sends whoever is on it back.</summary>
public sealed class BtnSupportChar : Component
{
    protected override void Clicked()
    {
        // AddChar takes out a hero who is on the errand already, so the same call serves for
        // sending them back. An empty place does nothing.
        if (Get<UICharFace>()!.advInfo is { } hero)
            Object.GetAbove<UIAgitSupport>()!.AddChar(hero);
    }
}
