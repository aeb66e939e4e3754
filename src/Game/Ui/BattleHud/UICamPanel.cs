/*
 * Builds the interface of a battle and answers questions about it. Created makes most parts as
 * children of this object and hides those that wait for their moment; a few more are made when a
 * property first asks for them. Callers then switch parts on and off, and the touch tests ask only
 * those that are up. Banners, pause and tips run as steps over several frames: the pause shares
 * PlayManager.OnPause with ClosePauseMenu, the tips share IsStageTutorial with the pause and the
 * touch tests. Release destroys the parts that stand outside this object.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>
/// The interface over a battle. It makes its parts, shows and hides them, and tells whether a touch is meant for one of
/// them. The battle itself speaks to it through <see cref="BattleScreens"/>.
/// </summary>
public sealed class UICamPanel : Component
{
    const string Parts = "MainMenu", BattleParts = "BattleUI";

    /// <summary>Nearer than the map, and behind the windows that a player opens.</summary>
    static readonly Vector3 Beside = new(0, 0, 1100);

    /// <summary>
    /// Behind the properties that make a part on demand. Code that only wants to know whether such
    /// a part is up, or to put it away, reads the field, because the property would make the part
    /// just to answer.
    /// </summary>
    UI_Battle_AP? m_BattleAPBottomBar;
    UI_Battle_AutoSetting? m_BattleAutoSetting;
    UI_Battle_GameOver? m_GameOver;
    UI_Battle_MoveMode? m_BattleMoveMode;
    /// <summary>
    /// The banner now running, kept so that the next one can stop it before it moves the same pose.
    /// </summary>
    Routine? skillTitle;

    // ---- its parts

    public UI_Battle_Start BattleStartUI { get; set; } = null!;
    public UI_Battle_TurnBar BattleTurnBar { get; set; } = null!;
    public UI_Battle_CharacterDetailInfo m_CharacterDetailInfo { get; set; } = null!;

    /// <summary>The result of the battle.</summary>
    public UI_Reward m_Reward { get; set; } = null!;

    public UI_Battle_Pause m_PauseMenu { get; set; } = null!;
    public UI_Battle_SkillTitle BattleSkillTitle { get; set; } = null!;
    public UI_Battle_LeaderSkillTitle BattleLeaderSkillTitle { get; set; } = null!;
    public UI_Battle_SkillDetailInfo BattleSkillDetailInfo { get; set; } = null!;
    public UI_Battle_ComboSet ComboSet { get; set; } = null!;
    public UI_Battle_QuestView BattleQuestView { get; set; } = null!;
    public UI_Battle_AdvList BattleAdvList { get; set; } = null!;
    public UI_Battle_Phase BattlePhase { get; set; } = null!;
    public UI_Battle_MoveModeButton BattleMoveModeButton { get; set; } = null!;
    public UI_Battle_MoveAP BattleMoveAP { get; set; } = null!;

    /// <summary>None in the first battle, in which there is nothing to choose.</summary>
    public UI_Battle_ButtonSet1? BattleButtonSet1 { get; set; }

    /// <summary>The notice that came last.</summary>
    public UINotiText? UINotiText { get; set; }

    public UI_Battle_CharacterDetailInfo CharacterDetailInfo => m_CharacterDetailInfo;
    public UI_Reward BattleReward => m_Reward;
    public UI_Battle_Pause PauseMenu => m_PauseMenu;

    // These are made when they are first asked for.

    public UI_Battle_AP BattleAPBottomBar => m_BattleAPBottomBar.Alive() ?? (m_BattleAPBottomBar = Part<UI_Battle_AP>("APBar"));
    public UI_Battle_AutoSetting BattleAutoSetting => m_BattleAutoSetting.Alive() ?? (m_BattleAutoSetting = Hidden(Part<UI_Battle_AutoSetting>("UI_Battle_AutoSetting")));
    public UI_Battle_GameOver GameOver => m_GameOver.Alive() ?? (m_GameOver = Hidden(Part<UI_Battle_GameOver>("GameOver")));

    /// <summary>Where the player chooses how heroes are moved.</summary>
    public UI_Battle_MoveMode BattleMoveMode => m_BattleMoveMode.Alive() ?? (m_BattleMoveMode = Hidden(StandingBeside<UI_Battle_MoveMode>(BattleParts, "ui_battle_move_mode")));

    /// <summary>Tips for a first battle are shown: the whole screen is theirs, and no button answers.</summary>
    public bool IsStageTutorial { get; set; }

    static bool IsFirstBattle => PlayManager.Instance.IsFirstBattle;

    protected override void Created()
    {
        Object.Add<Panel>().Depth = 1;
        BattleStartUI = Part<UI_Battle_Start>("StartUI");
        BattleTurnBar = Part<UI_Battle_TurnBar>("TurnBar");
        m_CharacterDetailInfo = Part<UI_Battle_CharacterDetailInfo>("CharacterDetailInfo");
        m_Reward = Hidden(Part<UI_Reward>("Reward"));
        if (m_Reward.Get<Panel>().Alive() is { } result)
            (result.Order, result.Depth) = (0, 5);
        m_PauseMenu = Hidden(StandingBeside<UI_Battle_Pause>(Parts, "ui_battle_pause"));
        BattleSkillTitle = Hidden(Part<UI_Battle_SkillTitle>("SkillTitle"));
        BattleLeaderSkillTitle = Hidden(Part<UI_Battle_LeaderSkillTitle>("LeaderSkillTitle"));
        BattleSkillDetailInfo = Hidden(Part<UI_Battle_SkillDetailInfo>("SkillDetailInfo"));
        ScreenManager screen = ScreenManager.Instance;
        // Half the added width to the right and the whole added height down: with 100 and 40 the
        // panel moves by (50, -40) from its place in the layout.
        BattleSkillDetailInfo.Pose.Position += new Vector3(screen.AddWidth / 2, -screen.GetAddHeight(), 0);
        ComboSet = Part<UI_Battle_ComboSet>("ComboSet", BattleParts);
        BattleQuestView = Part<UI_Battle_QuestView>("BattleQuestView");
        BattleAdvList = Hidden(Part<UI_Battle_AdvList>("UI_Battle_AdvList"));
        BattlePhase = Part<UI_Battle_Phase>("BattlePhase");
        BattleMoveModeButton = Hidden(Part<UI_Battle_MoveModeButton>("MoveModeButton"));
        // Only the height is replaced; X and Z stay as the layout has them. With a safety height
        // of 20 and an added height of 40 it becomes 20 - 300 - 40 = -320.
        BattleMoveModeButton.Pose.Position = BattleMoveModeButton.Pose.Position with { Y = screen.SafetyBottomHeight - 300 - screen.GetAddHeight() };
        BattleMoveAP = Part<UI_Battle_MoveAP>("MoveAP");
        CreateButtonSet();
        // Comes after the parts above, so that they are below this object when the layer is handed
        // down.
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        UserInfo.Instance.QuestProceeded += BattleQuestView.Refresh;
    }

    /// <summary>
    /// Takes back what Created subscribed, or UserInfo would go on calling a view that is gone. It
    /// finds the handler only while BattleQuestView is still the object it was then.
    /// </summary>
    protected override void Destroyed() => UserInfo.Instance.QuestProceeded -= BattleQuestView.Refresh;

    /// <summary>
    /// The template comes first here, but the bundle comes first in StandingBeside. Both are
    /// strings, so the compiler won't notice when they are swapped.
    /// </summary>
    T Part<T>(string template, string bundle = Parts) where T : Component
    {
        T part = UIManager.Make<T>(bundle, template);
        part.Object.SetParent(Object, false);
        return part;
    }

    /// <summary>
    /// The part gets no parent and so doesn't go with this object: whatever is made here must also
    /// be listed in Release.
    /// </summary>
    static T StandingBeside<T>(string bundle, string template) where T : Component
    {
        T part = UIManager.Make<T>(bundle, template);
        part.Pose.WorldPosition = Beside;
        return part;
    }

    static T Hidden<T>(T part) where T : Component
    {
        part.Object.Active = false;
        return part;
    }

    /// <summary>
    /// May be called again at any time: a living set is kept, and during the first battle none is
    /// made. A call after that battle can therefore still add the buttons.
    /// </summary>
    public void CreateButtonSet()
    {
        if (BattleButtonSet1 != null || IsFirstBattle)
            return;
        BattleButtonSet1 = Part<UI_Battle_ButtonSet1>("ButtonSet");
        BattleButtonSet1.SetButtonPosition();
    }

    /// <summary>The opening goes at once; all else with this object.</summary>
    public void Release()
    {
        if (BattleStartUI != null)
            BattleStartUI.Object.Destroy();
        // The field of the move mode is read, not its property, which would make the part only to
        // destroy it.
        foreach (Component? beside in (Component?[])[m_PauseMenu, m_BattleMoveMode])
            if (beside != null)
                beside.Object.Destroy();
    }

    // ---- what is shown

    static bool IsUp(Component? part) => part != null && part.Object.Active;

    public bool IsBattleTurnBarActive() => IsUp(BattleTurnBar);
    public bool IsBattleOrderActive() => IsUp(BattleAdvList);
    public bool IsAutoSettingActive() => IsUp(m_BattleAutoSetting);
    public bool IsCharacterDetailInfoActive() => IsUp(m_CharacterDetailInfo);
    public bool IsRewardActive() => IsUp(m_Reward);
    public bool IsPauseMenuActive() => IsUp(m_PauseMenu);
    public bool IsBattleMoveModeActive() => IsUp(m_BattleMoveMode);
    public bool IsBottomBarActive() => IsUp(m_BattleAPBottomBar);

    /// <summary>
    /// True is a wish, not a promise, for the bar below: SetActiveBottomBar keeps it hidden unless
    /// the acting object can be controlled. The buttons are skipped where there is no set.
    /// </summary>
    public void SetActive(bool bActive)
    {
        BattleTurnBar.Object.Active = bActive;
        SetActiveBottomBar(bActive);
        SetActiveBtns(bActive);
        SetActiveAdvList(bActive);
        BattleMoveAP.Object.Active = bActive;
        BattleQuestView.Object.Active = bActive;
    }

    /// <summary>It comes only for somebody whom the player leads.</summary>
    public void SetActiveBottomBar(bool bActive)
    {
        // Hiding always passes, showing needs a living object on turn that is controllable. With
        // an enemy on turn, true changes nothing and false still hides the bar. If nobody is on
        // turn, the comparison with true fails and the bar stays hidden.
        if (bActive != BattleAPBottomBar.Object.Active && (!bActive || TurnManager.Instance.CurrentTurnObject.Alive()?.IsControllable() == true))
            BattleAPBottomBar.Object.Active = bActive;
    }

    public void SetActiveBtns(bool bActive) => BattleButtonSet1.Alive()?.SetActive(bActive);

    public void SetActiveAdvList(bool bActive)
    {
        // Without this, a second call with true would run PosInit again on a list that is already
        // shown.
        if (BattleAdvList.Object.Active == bActive)
            return;
        if (bActive)
            BattleAdvList.PosInit();
        BattleAdvList.Object.Active = bActive;
    }

    public void SetActiveMoveModeButton(bool bOnOff) => BattleMoveModeButton.Object.Active = bOnOff;

    /// <summary>Lays the bar below out for whoever acts.</summary>
    public void SettingBehaviorBar(BattleCharacter? battleCharacter, bool bStartTurn)
    {
        // Only the living character whose turn it is may fill the bar; a late call for somebody
        // else would replace the buttons of the one who acts.
        if (battleCharacter == null || !battleCharacter.IsAlive() || TurnManager.Instance.CurrentTurnObject != battleCharacter)
            return;
        // Must come before StartAni, which slides nothing in while the bar has no owner. The bar
        // is filled even for a character who isn't led, and is then hidden.
        BattleAPBottomBar.SettingBehaviorBar(battleCharacter);
        bool isLed = battleCharacter.IsControllable();
        SetActiveBottomBar(isLed);
        if (isLed)
            BattleAPBottomBar.StartAni(bStartTurn);
    }

    public UI_Behavior_Button? GetCurrentButton(string btnName) => BattleAPBottomBar.BattleBehavior.GetCurrentButton(btnName);

    public void SetTurn(int turnCount, int turnLimit) => BattleTurnBar.SetTurn(turnCount, turnLimit);

    // ---- what is told about somebody, a skill, a buff or a state

    public void ShowDetail(BattleObject? whom)
    {
        // Nobody to tell about: the panel of skills goes too, since it may have been opened from
        // the details.
        if (whom == null)
        {
            m_CharacterDetailInfo.Object.Active = false;
            OnOffSkillDetailInfo(false, null);
            return;
        }
        // The opening is played only when the panel isn't up yet. Going from one character to
        // another just changes what it says.
        if (!IsCharacterDetailInfoActive())
            m_CharacterDetailInfo.StartAni();
        m_CharacterDetailInfo.Setting(whom);
    }

    /// <summary>
    /// One panel serves skills, leader skills, buffs and states. The last call decides what it
    /// says, and a call with false closes it whoever opened it; HoldToExplain relies on that when
    /// the finger lifts.
    /// </summary>
    public void OnOffSkillDetailInfo(bool bOnOff, BattleSkillBase? skill) => Tell(bOnOff ? skill : null, BattleSkillDetailInfo.SettingSkillInfo);

    public void OnOffSkillDetailInfo(bool bOnOff, int SkillId, int SkillLvl)
    {
        BattleSkillDetailInfo.Object.Active = bOnOff;
        if (bOnOff)
            BattleSkillDetailInfo.SettingSkillInfo(SkillId, SkillLvl);
    }

    public void OnOffLeaderSkillDetailInfo(bool bOnOff, int jobId)
    {
        BattleSkillDetailInfo.Object.Active = bOnOff;
        if (bOnOff)
            BattleSkillDetailInfo.SettingLeaderSkillInfo(jobId);
    }

    /// <summary>Until the panel is put away like that of a skill.</summary>
    public void Explain(string title, string text)
    {
        BattleSkillDetailInfo.Object.Active = true;
        BattleSkillDetailInfo.SettingInfo(title, text);
    }

    public void OnOffBuffDetailInfo(bool bOnOff, BuffBase? buff) => Tell(bOnOff ? buff : null, BattleSkillDetailInfo.SettingBuffInfo);

    public void OnOffStatusEffectDetailInfo(bool bOnOff, StatusEffect? se) => Tell(bOnOff ? se : null, BattleSkillDetailInfo.SettingStatusEffectInfo);

    /// <summary>
    /// Null hides the panel, so asking to show something that is null closes it too. Otherwise the
    /// panel is made active first and filled afterwards.
    /// </summary>
    void Tell<T>(T? what, Action<T> tell) where T : class
    {
        BattleSkillDetailInfo.Object.Active = what is not null;
        if (what is not null)
            tell(what);
    }

    // ---- the end, and the next battle without leaving

    public void OpenGameOverPanel(bool bContinue)
    {
        // Keeps a second call from filling the panel anew and playing its opening again.
        if (GameOver.Object.Active)
            return;
        // Read from the field: a setting that was never opened has nothing to move out of the way.
        m_BattleAutoSetting.Alive()?.StandAside(true);
        GameOver.Object.Active = true;
        GameOver.Init(bContinue);
        GameOver.StartAni();
    }

    public void CloseGameOverPanel()
    {
        if (IsUp(m_GameOver))
            m_GameOver!.Object.Active = false;
    }

    public void InitReward()
    {
        m_Reward.SetActive(false);
        UIManager hub = UIManager.Instance;
        hub.CloseStageInfo();
        if (hub.IsOpen<AgitUISet>())
            hub.AgitUI.Object.Active = false;
        if (hub.IsOpen<TopBarUISet>())
            hub.TopbarUI.Object.Active = false;
    }

    // ---- the pause

    public void OnPause()
    {
        PlayManager battle = PlayManager.Instance;
        // The reasons to refuse count only while the battle isn't paused yet. With OnPause already
        // true the first operand is false, so isRefused is false even if EndBattle is true, and
        // the menu is opened. An open chat blocks it in either case.
        bool isRefused = !battle.OnPause && (battle.EndBattle || battle.GetEndBattleNow() || IsFirstBattle || battle.autoSetting.RepeatStage || IsStageTutorial);
        if (!isRefused && !UIManager.Instance.IsChatUISetActive())
            Run(StartPause_C());
    }

    Steps StartPause_C()
    {
        // The menu comes in at its own pace; then all stands still.
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        // Set before the first wait, so that ClosePauseMenu, which does nothing without it, can
        // already end the pause during the frames below.
        PlayManager.Instance.OnPause = true;
        BattleAPBottomBar.BattleBehavior.OffBrightEffect();
        m_PauseMenu.Object.Active = true;
        m_PauseMenu.Load();
        // Counted in frames and not in game time, and the scale is still the default one here.
        for (int frame = 0; frame < 3; frame++)
            yield return Wait.FrameEnd;
        // ClosePauseMenu clears both conditions and restores the pace. A scale of 0 set after that
        // would freeze the battle with no menu left to end it.
        if (PlayManager.Instance.OnPause && IsPauseMenuActive()) // it may have been closed meanwhile
            PlayManager.SetInBattleTimeScale(0);
    }

    public void ClosePauseMenu()
    {
        PlayManager battle = PlayManager.Instance;
        // Needs both the pause and its menu; otherwise the pace of the battle is left alone.
        if (!battle.OnPause || !IsPauseMenuActive())
            return;
        battle.OnPause = false;
        m_PauseMenu.Object.Active = false;
        battle.GoOnAtPace();
    }

    // ---- banners and notices

    /// <summary>Several may be seen at once, the newest above.</summary>
    public void SetNotiText(string text)
    {
        if (IsFirstBattle)
            return;
        // One more than the last notice if that is still up, else 10. Three in quick succession
        // get 10, 11 and 12; once the latest has gone, the next starts at 10 again.
        int order = IsUp(UINotiText) && UINotiText!.Get<Panel>().Alive() is { } above ? above.Order + 1 : 10;
        // Each notice is a new object, so an earlier one finishes its own way undisturbed.
        UINotiText = Part<UINotiText>("ui_noti_text");
        UINotiText.Object.Active = true;
        if (UINotiText.Get<Panel>().Alive() is { } panel)
            panel.Order = order;
        UINotiText.Load(text);
    }

    public void StartSkillTitleAni(string skillName)
    {
        // The old banner must end before the new one starts, as both move and fade the same title.
        // Without a line behind it, no banner is shown.
        skillTitle?.Stop();
        if (BattleSkillTitle.bgLine != null)
            skillTitle = Run(SkillTitleAni_C(skillName));
    }

    Steps SkillTitleAni_C(string skillName)
    {
        // The moves don't hold the steps up, so the two seconds include the slide in: from -100 to
        // 0 in 0.2, at rest for 1.8, then on to 100 in 0.2, which makes 2.2 seconds of game time.
        const float Slide = 0.2f, Stay = 2, Way = 100;
        Pose place = BattleSkillTitle.Pose;
        place.Position = place.Position with { X = -Way };
        BattleSkillTitle.bgLine.Alpha = 0;
        BattleSkillTitle.SetSkillName(skillName);
        BattleSkillTitle.Object.Active = true;
        // The finally block brings the turn bar back and hides the title also when something
        // throws, or when the steps are disposed of before their end.
        try
        {
            BattleTurnBar.GivesWay = true;
            BattleSkillTitle.bgLine.FadeTo(1, Slide);
            place.MoveTo(place.Position with { X = 0 }, Slide, Curve.SineInOut);
            yield return Wait.Game(Stay);
            BattleSkillTitle.bgLine.FadeTo(0, Slide);
            place.MoveTo(place.Position with { X = Way }, Slide, Curve.SineInOut);
            yield return Wait.Game(Slide);
        }
        finally
        {
            BattleTurnBar.GivesWay = false;
            BattleSkillTitle.Object.Active = false;
        }
    }

    /// <summary>A turn between two players.</summary>
    public Steps PhaseAnimation_C(int turn)
    {
        yield return BattlePhase.StartAnimation(turn);
    }

    /// <summary>A side begins; on two early stages a tip follows, as long as they have not been won.</summary>
    public Steps PhaseAnimation_C(TurnManager.eTURN_GROUP eTurnGroup)
    {
        TurnManager turns = TurnManager.Instance;
        StageInfo? stage = PlayManager.Instance.IsBattleMode(eSTAGE) ? PlayManager.Instance.selectStageInfo : null;
        // In other modes stage is null, the pattern fails and the flag is false. It is true for
        // the player's first turn on each stage of grade 0, before the Id is looked at, so touches
        // are held back during the banner even where no tip follows.
        IsStageTutorial = stage is { grade: 0 } && eTurnGroup == TurnManager.eTURN_GROUP.ePLAYER && turns.AllTurnCount == 1 && turns.CurrentTurnCount == 1;
        yield return BattlePhase.StartAnimation(eTurnGroup);
        if (!IsStageTutorial)
            yield break;
        switch (stage!.Id)
        {
            // This stage asks for nothing more. The other needs a quest whose progress is
            // possible, and a missing quest counts as no.
            case 10103:
                yield return Wait.Game(0.3f);
                yield return Run(Help_C(1203));
                break;
            case OpeningStage.Quests when UserInfo.Instance.GetMyQuest(stage)?.IsProgressPossible() == true:
                yield return Wait.Game(0.3f);
                MainMenuTutorial teller = UIManager.Instance.MainMenuTutorial;
                teller.Object.Active = true;
                yield return Run(teller.StartChat_C(10107, 4));
                teller.Object.Active = false;
                yield return Wait.Game(0.5f);
                yield return Run(Help_C(1102));
                break;
        }
        // Each way through the switch has to arrive here: while the flag is set, OnPause refuses
        // and the touch tests answer true for everything.
        IsStageTutorial = false;
    }

    /// <summary>
    /// Ends only when the player has closed the dialog, so the caller keeps IsStageTutorial set for
    /// as long as the page is open, and for a tenth of a second more.
    /// </summary>
    static Steps Help_C(int page)
    {
        UIManager.Instance.ShowHelp(page, true);
        yield return Wait.Game(0.5f);
        while (UIManager.Instance.UIHelpDialog.Object.Active)
            yield return Wait.Frame;
        yield return Wait.Game(0.1f);
    }

    // ---- touches that are not meant for the map

    public bool ContainsBattleButton(Ray ray) =>
        IsStageTutorial
        || IsUp(BattleButtonSet1) && BattleButtonSet1!.ContainsButtons(ray)
        || IsBottomBarActive() && BattleAPBottomBar.ContainsButtons(ray)
        || IsBattleTurnBarActive() && BattleTurnBar.ContainsButtons(ray)
        || ContainsOrderPanel(ray);

    /// <summary>
    /// During the tips the answer is yes wherever the touch falls, so that the map doesn't get it.
    /// </summary>
    public bool ContainsDetailPanel(Ray ray) => IsStageTutorial || IsCharacterDetailInfoActive() && Contains(m_CharacterDetailInfo.m_BoxColider, ray);

    public bool ContainsOrderPanel(Ray ray) => IsStageTutorial || IsBattleOrderActive() && Contains(BattleAdvList.Collider, ray);

    /// <summary>For a part that asks whether one of its own boxes was met.</summary>
    internal static bool Contains(IEnumerable<TouchBox> boxes, Ray ray) => boxes.Any(box => Contains(box, ray));

    /// <summary>
    /// A box that is missing or not shown is never met; Meets gives null when the ray passes it by.
    /// </summary>
    internal static bool Contains(TouchBox? box, Ray ray) => box != null && box.IsShown && ray.Meets(box.Area, box.Pose) is not null;
}
