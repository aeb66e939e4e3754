/*
 * Receives the calls of a battle and hands each to the screen panel, the map panel or a window of
 * the hub. Create builds both panels and then sets itself as the battle's Hud, from where calls
 * arrive through the overrides. A round runs from InitRounds and OpenRound, which drive the
 * banner, to BeginRound, which shows the panel and the standing bars. Steps and routines are
 * handed back so that the battle can wait for an animation to end.
 */
namespace Cairnwake.Game;

/// <summary>What a battle tells its screens, where there are some: each thing goes to the part that shows it. What lies over the field is in BattleScreens.Field.cs.</summary>
public sealed partial class BattleScreens : BattleHud
{
    /// <summary>
    /// Both panels are fixed when the object is made, whereas windows are fetched from the hub at
    /// each use. If the hub gets new panels, a new BattleScreens is needed, as Create makes one.
    /// </summary>
    readonly UICamPanel hud;
    readonly DungeonCamPanel map;

    BattleScreens(UICamPanel hud, DungeonCamPanel map) => (this.hud, this.map) = (hud, map);

    /// <summary>Makes the two interfaces of a battle, over the screen and over the map, and lets the battle speak to them.</summary>
    public static void Create()
    {
        UIManager hub = UIManager.Instance;
        hub.CreateSkillBackGround();
        hub.DungeonCamPanel = new SceneObject("DungeonCamPanel").Add<DungeonCamPanel>();
        hub.UICamPanel = new SceneObject("UICamPanel").Add<UICamPanel>();
        // Stays hidden during the way in; BeginRound or SetActive shows it.
        hub.UICamPanel.SetActive(false);
        // Comes last, because the constructor stores the panels made above.
        PlayManager.Instance.Hud = new BattleScreens(hub.UICamPanel, hub.DungeonCamPanel);
    }

    // ---- the way in and out

    public override Routine? EndLoading()
    {
        Hub.FadeUI.Init(2);
        return Hub.LoadingUI.EntryAnimation();
    }

    public override Routine? Uncover() => Hub.FadeUI.FadeIn(UI_Battle_FadeInOut.eTYPE.eCENTER);
    public override Routine? Cover() => Hub.FadeUI.FadeOut(UI_Battle_FadeInOut.eTYPE.eCENTER);

    public override Steps ShowTitle_C(string title, string place)
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        Hub.UISynopsis.SetTitle(title, place);
        // Looks again each frame, so the caller goes on only once the title has finished.
        while (!Hub.UISynopsis.IsEndAni)
            yield return Wait.Frame;
    }

    public override Steps TellStory_C(ScenarioInfo story)
    {
        hud.m_Reward.Alive()?.Object.Active = false; // it may come after the victory
        Hub.OpenScenarioWindow(story);
        // The story window opens first and gets a tenth of a second before the screen is
        // uncovered. The talk starts only when Uncover has ended.
        yield return Wait.Game(0.1f);
        yield return Uncover();
        yield return Hub.Run(Hub.ScenarioChat.StartAnimation_C("", true));
    }

    public override void Leave() => Hub.OnOffLoadingScreen(true);

    public override void PrepareLeader(int times) => hud.BattleAPBottomBar.Init(times);

    public override void ShowRepeats()
    {
        hud.BattleAutoSetting.Object.Active = true;
        hud.BattleAutoSetting.Load();
    }

    // ---- rounds

    UI_Battle_Round Banner => hud.BattleStartUI.BattleRound;

    public override void InitRounds(RoundSign sign)
    {
        // A stage sign hands over its stage; other signs give their number of rounds and whether a
        // boss comes.
        if (sign is StageSign { Stage: var stage })
            Banner.Init(stage);
        else
            Banner.Init(sign.Rounds, sign.HasBoss);
    }

    public override void OpenRound(RoundSign sign)
    {
        hud.BattleStartUI.SetActiveRound(true);
        switch (sign.Kind)
        {
            // The guarded case has to stand before the plain story case, which would otherwise
            // take every story sign. A sign with a map starts from the map, one without it from
            // the round number.
            case RoundSign.eKIND.eSTORY when sign is StageSign { Map: var map }: Banner.StartAnimation(map); break;
            case RoundSign.eKIND.eSTORY: Banner.StartAnimation(sign.Round); break;
            case RoundSign.eKIND.eDUNGEON: Banner.StartAnimationForDungeon(sign.Round); break;
            case RoundSign.eKIND.eFISSURE: Banner.StartAnimationForFissure(sign.Round); break;
            case RoundSign.eKIND.eARENA: Banner.StartAnimationForArena(); break;
        }
    }

    /// <summary>
    /// Null when the banner is not showing, as there is then no animation to wait for.
    /// </summary>
    public override Routine? CloseRound() => Banner.Object.Active ? Banner.AfterAnimation() : null;

    public override Steps StartFirstDirecting(BattleModeBase mode)
    {
        yield return hud.BattleStartUI.StartFirstDirecting();
    }

    public override Steps MeetOpponent_C()
    {
        UI_PVPMatch_Start meeting = Hub.PVPMatchStartUI;
        meeting.Object.Active = true;
        meeting.Load();
        yield return Wait.Game(1);
        // Runs on the meeting window itself and is waited for, so the window is switched off only
        // after its animation.
        yield return meeting.Run(meeting.StartAni_C());
        meeting.Object.Active = false;
    }

    public override Steps StartFadeInOut(BattleModeBase mode)
    {
        yield return hud.BattleStartUI.StartFadeInOut();
    }

    /// <summary>
    /// Shows the panel for a new round, with the bottom bar off until SetActiveBottomBar brings it
    /// back, and chooses the standing bar anew for this round's boss.
    /// </summary>
    public override void BeginRound(BattleCharacter? boss, bool isOnlyRound)
    {
        hud.SetActive(true);
        hud.SetActiveBottomBar(false);
        hud.BattleTurnBar.Init();
        // A single round reads 1 of 1 whatever the banner holds. Otherwise the step and total come
        // from the banner, which must be set up before this.
        hud.BattleTurnBar.SettingRoundLabel(isOnlyRound ? 1 : Banner.m_CurrentStep, isOnlyRound ? 1 : Banner.m_MaxStep);
        ShowStanding(boss);
        // Automatic play is kept from the battle before, and somebody may have forgotten that.
        PlayManager battle = PlayManager.Instance;
        // Only before the first turn of the battle, so later rounds do not repeat the notice.
        // Matches, and battles set to repeat, go without it.
        if (battle is { AutoMode: true, autoSetting.RepeatStage: false } && !battle.IsPVPMode() && TurnManager.Instance.AllTurnCount == 0)
            SetNotiText(TextManager.Instance.GetClientText("BATTLE_BY_THEMSELVES"));
    }

    public override void ShowGoal(string text) => hud.BattleQuestView.SetActiveNormalSet(text);
    public override void ShowGoal(string text, int now, int most) => hud.BattleQuestView.SetActiveCountSet(text, now, most);
    public override void ShowGoal(UserQuestInfo quest) => hud.BattleQuestView.Init(quest);
    public override void ShowScore(ScarecrowReward? next, int score, int reward) => hud.BattleQuestView.Refresh(next, score, reward);

    public override void SetActive(bool active)
    {
        hud.SetActive(active);
        // The standing bars belong to the hub and not to the panel, so they are hidden separately.
        // Switching the panel on again does not bring them back; ShowStanding does that in
        // BeginRound.
        if (!active)
            HideStanding();
    }

    public override void OpenGameOver(bool canContinue) => hud.OpenGameOverPanel(canContinue);

    public override bool IsRepeating => hud.IsAutoSettingActive();

    public override void OpenResult(BattleReward reward)
    {
        HideStanding();
        // While the repeat settings are on show they are told to stand aside for the reward panel.
        if (hud.IsAutoSettingActive())
            hud.BattleAutoSetting.StandAside(true);
        hud.m_Reward.SetActive(true);
        hud.m_Reward.Init(reward);
    }

    /// <summary>
    /// The limit goes to the panel only. The match and score bars get the turn as well, but only
    /// while open; the plain boss bar gets none.
    /// </summary>
    public override void SetTurn(int turn, int limit)
    {
        hud.SetTurn(turn, limit);
        if (Hub.IsOpen<UI_Battle_PVPStatusBar>())
            Hub.PVPStatusBarUI.SettingTurn(turn);
        if (Hub.IsOpen<UI_Battle_GuildRaidScoreBar>())
            Hub.GuildScoreBarUI.SettingTurn(turn);
    }

    public override void SettingOrder() => hud.BattleAdvList.Setting();
    public override void RefreshOrder() => hud.BattleAdvList.Refresh();
    public override Steps PhaseAnimation_C(TurnManager.eTURN_GROUP group) => hud.PhaseAnimation_C(group);
    public override Steps PhaseAnimation_C(int turn) => hud.PhaseAnimation_C(turn);

    public override bool IsBottomBarActive => hud.IsBottomBarActive();
    public override void SetActiveBottomBar(bool active) => hud.SetActiveBottomBar(active);
    public override void SettingBehaviorBar(BattleCharacter character, bool first) => hud.SettingBehaviorBar(character, first);
    public override void RefreshBehaviorBar()
    {
        // Skipped while the bar is hidden, so a change made meanwhile needs another refresh once
        // the bar is back.
        if (hud.IsBottomBarActive())
            Buttons.RefreshSkillBtn();
    }

    public override void GrayScaleRestButton(bool gray) => Buttons.GrayScaleRestButton(gray);
    public override void RefreshLeaderSkill() => hud.BattleAPBottomBar.BattleLeaderSkill.Refresh();

    public override void OffEmphasizeEffect() => Buttons.OffEmphasizeEffect();

    UI_Battle_BehaviorBar Buttons => hud.BattleAPBottomBar.BattleBehavior;

    /// <summary>The health of a boss or of two players, or a score, lies below the battle's name.</summary>
    internal static bool HasBarAbove => Hub.IsOpen<UI_Battle_FissureBossStatusBar>() || Hub.IsOpen<UI_Battle_GuildRaidScoreBar>() || Hub.IsOpen<UI_Battle_PVPStatusBar>();

    /// <summary>
    /// The goal and bar flags are read at the call, but the areas are worked out only as the result
    /// is walked through. An ordinary boss battle with its bar, no goal and nobody led gives six:
    /// four fixed ones, the turn and the bar.
    /// </summary>
    public override IEnumerable<Area> Covers(BattleObject? led) => CoveredParts.Of(led, hud.BattleQuestView.HasGoal, HasBarAbove);

    /// <summary>
    /// The point becomes a ray through the camera of the dungeon interface. Without that camera the
    /// answer is false.
    /// </summary>
    public override bool ContainsBattleButton(Vector2 screenPoint) =>
        CameraManager.Instance.DungeonUICamera.Alive() is { } camera && hud.ContainsBattleButton(camera.UICam.Camera.RayThrough(screenPoint));

    /// <summary>
    /// A missing camera gives null instead of a ray, which fails the pattern and yields false.
    /// Either the detail panel or the order panel is enough for a hit.
    /// </summary>
    public override bool ContainsPanel(Vector2 screenPoint) =>
        CameraManager.Instance.DungeonUICamera.Alive()?.UICam.Camera.RayThrough(screenPoint) is { } ray && (hud.ContainsDetailPanel(ray) || hud.ContainsOrderPanel(ray));

    public override bool IsTeaching => hud.IsStageTutorial;

    /// <summary>
    /// Darken, Lighten and Zoomed all work on the hub's skill background, not on the two panels
    /// held here.
    /// </summary>
    public override void Darken(Colour shade) => Hub.OnSkillBG(shade, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_LINEAR, 0.5f);
    public override void Lighten() => Hub.OffSkillBG();
    public override void Zoomed(float orthoSize) => Hub.SettingSkillBGScale(orthoSize);

    public override void SetActiveMoveModeButton(bool active) => hud.SetActiveMoveModeButton(active);
    public override void ShowDetail(BattleObject? whom) => hud.ShowDetail(whom);

    public override void SetNotiText(string text) => hud.SetNotiText(text);
    public override void StartSkillTitleAni(string name) => hud.StartSkillTitleAni(name);
}
