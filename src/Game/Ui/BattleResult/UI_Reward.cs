/*
 * Shows the result of a battle in steps, one after the other. Init clears what an earlier result
 * has left, then picks the sequence by battle mode: UpdateStage_C for stages, UpdateArena_C for
 * matches. Each sequence starts a part, such as the banner or the details, and polls that part's
 * end flag before it goes on. Both finish in End, which lets the buttons and the back key answer.
 * The level before the battle and the fissure flags are shared between the methods, so Init must
 * run for each new result.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>
/// The result of a battle: its banner, and then what a stage has brought or how a match has changed the player's rank. What
/// of the town opens over it is in UI_Reward.Town.cs.
/// </summary>
public sealed partial class UI_Reward : Component
{
    /// <summary>
    /// The details slide to this height while their layout fades in, both over the same time.
    /// </summary>
    const float Appearing = 0.3f, DetailHeight = -128;

    /// <summary>Over the texts of its panel.</summary>
    const int FigureOrder = 42, EffectOrder = 45;

    [FromLayout] public UI_Reward_Clear RewardClear;
    [FromLayout] public Ui_Reward_DetailInfo RewardDetailInfo;
    [FromLayout] public UI_Reward_Arena RewardArena;
    [FromLayout] public Widget layoutStage, layoutArena;
    [FromLayout] public BtnRewardFD btnFDShortcut;
    [FromLayout] public Panel panelFD, panelFDUI, panelArenaTierChange;
    [FromLayout] public Label labelFDName, labelArenaRank;
    [FromLayout] public ActiveOffGameObject bgArenaTier;

    SkeletonObject? m_FDStartAni, m_AniArenaTier;
    ParticleEffect? effFDEnter;
    /// <summary>
    /// The level the player had before the battle, taken from the reward. A level-up is found by
    /// comparing it with UserInfo, which must hold the new level by then.
    /// </summary>
    int beforeLvl = 1;

    /// <summary>All has been shown; before that no button answers.</summary>
    public bool IsEndAnimation { get; private set; }

    /// <summary>A fissure has opened, and the player is still to be told.</summary>
    public bool IsFDOpen { get; set; }
    /// <summary>
    /// UpdateStage_C waits for this, and ClickFDBG raises it. Init has to lower it, or a second
    /// fissure would be passed over without a wait.
    /// </summary>
    public bool IsEndFDOpenAni { get; private set; }

    static PlayManager Battle => PlayManager.Instance;
    static UIManager Hub => UIManager.Instance;

    protected override void Created() => Pose.Position = new Vector3(0, 0, 1100);

    /// <summary>Few results need one.</summary>
    static SkeletonObject Figure(ref SkeletonObject? figure, string data, Panel on, float height, Action<Playback, Cue> hears)
    {
        // The caller's field is filled through the ref, so each figure is made once. Later calls
        // return it as it is and do not add the listener again, which would make each cue count
        // twice.
        if (figure != null)
            return figure;
        figure = ResourceManager.CreateGameObject<SkeletonObject>(data);
        figure.Object.SetParent(on.Object, false);
        figure.Pose.Position = new Vector3(0, height, 0);
        figure.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("BattleAni", data), true, true);
        figure.AddEvent(hears);
        figure.SetSortOrder(FigureOrder);
        figure.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        return figure;
    }

    /// <summary>
    /// Takes null, so callers can pass on whatever the factory gave them. The effect lies over the
    /// figure: order 45 against 42.
    /// </summary>
    void Place(ParticleEffect? effect)
    {
        if (effect == null)
            return;
        effect.Object.SetParent(panelFD.Object, false);
        effect.Position = default;
        effect.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        effect.SetSortOrder(EffectOrder);
    }

    public void SetActive(bool bActive) => Object.Active = bActive;

    // ---- an answer

    public bool Init(BattleReward reward)
    {
        Json rewardData = reward.Answer;
        beforeLvl = reward.Level;
        Hub.MainMenuState = UIManager.eMAINMENU_STATE.eBATTLE_REWARD;
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        IsEndAnimation = IsEndFDOpenAni = false;
        // The same object serves one result after another, so all four are hidden first and the
        // mode below opens its own. Otherwise a match after a stage would show both.
        foreach (Component part in (Component[])[layoutStage, layoutArena, panelFD, panelArenaTierChange])
            part.Object.Active = false;
        SoundManager.Instance.StopBGM();
        RewardClear.Object.Active = true;
        RewardClear.Init(reward);
        // Stays invisible until OpenFissure fades it in.
        panelFDUI.Alpha = 0;
        effFDEnter.Alive()?.Stop(false, true);
        // What counts is that the key is there, not its value. While a stage is being repeated,
        // the news is held back unless the player chose to stop for a fissure: repeat on and
        // ExitFD off gives false.
        IsFDOpen = rewardData.Has("isNewFissureDungeon") && (!Battle.autoSetting.RepeatStage || Battle.autoSetting.ExitFD);

        switch (Battle.CurrentBattleMode.Alive()?.Mode)
        {
            case eARENA or eFRIENDSHIP_MATCH:
                layoutArena.Object.Active = true;
                layoutArena.Alpha = 0;
                // Flat at first; UpdateArena_C unfolds it to its full height.
                layoutArena.Pose.Scale = new Vector3(1, 0, 0);
                RewardArena.Init(rewardData);
                Run(UpdateArena_C());
                break;
            // Also taken when there is no living battle mode: the value is then null, and null is
            // neither of the two named.
            case not (eNONE or ePREVIEW):
                layoutStage.Object.Active = true;
                layoutStage.Alpha = 0;
                RewardDetailInfo.Init(reward);
                RewardDetailInfo.RewardItem.Init(rewardData);
                Run(UpdateStage_C());
                break;
        }
        // Done at once and not after the animations, so the level is reported even if the player
        // leaves early.
        UpdateRewardData();
        return true;
    }

    /// <summary>Reports a new level, and tells of all that has become ready.</summary>
    public void UpdateRewardData()
    {
        if (beforeLvl < UserInfo.Instance.Level)
            MessageManager.Instance.ReportLevel(UserInfo.Instance.Level);
        TQNotificationManager.Instance.Show();
    }

    // ---- a stage

    Steps UpdateStage_C()
    {
        AutoSetting repeats = Battle.autoSetting;
        RewardClear.StartAnimation();
        while (!RewardClear.m_bEndAnimation)
            yield return Wait.Frame;

        layoutStage.FadeTo(1, Appearing);
        RewardDetailInfo.Pose.MoveYTo(DetailHeight, Appearing);
        RewardDetailInfo.StartAnimation();
        yield return Wait.Game(0.01f);
        while (!RewardDetailInfo.m_bEndAnimation)
            yield return Wait.Frame;

        if (IsFDOpen)
        {
            // Each reason to stop is checked in turn and resets the settings. RepeatStage is read
            // again further down, so these checks must stay before the popup and before StartAuto.
            if (repeats.ExitFD)
                repeats.Init();
            ShowFissure();
            // Ends one second after OpenFissure, which is called by the figure's cue or, if its
            // clip can't play, by ShowFissure itself.
            while (!IsEndFDOpenAni)
                yield return Wait.Frame;
        }
        if (RewardDetailInfo.isShopOpen && repeats.ExitSS)
            repeats.Init();
        if (beforeLvl < UserInfo.Instance.Level)
        {
            if (repeats.ExitPopup)
                repeats.Init();
            Hub.IsOpenLevelUpPopup = false;
            // No popup while the stage goes on repeating. ExitPopup is looked at first, because
            // its reset decides what RepeatStage says here.
            if (!repeats.RepeatStage)
                ShowLevelUp(UserInfo.Instance.Level);
            yield return Wait.Game(0.2f);
        }
        // Last, when nothing above has ended the repeating.
        if (repeats.RepeatStage && Hub.IsUICamPanelActive())
            Hub.UICamPanel!.BattleAutoSetting.StartAuto();
        yield return Wait.Game(0.5f);
        End();
    }

    void ShowLevelUp(int level)
    {
        TextManager texts = TextManager.Instance;
        UserLevelUpManager levels = UserLevelUpManager.Instance;
        // The gain is counted over all levels won at once: a maximum of 60 at the old level and 64
        // at the new one gives "4", even if two levels lie between. If either level has no entry,
        // the text is shown without a number.
        string stamina = levels.GetLevelInfoLvl(level) is { } now && levels.GetLevelInfoLvl(beforeLvl) is { } before
            ? texts.GetClientText("CODE_924", $"{now.maxStamina - before.maxStamina}")
            : texts.GetClientText("CODE_924");
        Hub.ShowLevelUpPopup(texts.GetClientText("CODE_554"), texts.GetClientText("CODE_807", texts.GetClientText("CODE_557"), $"{level}"), stamina);
    }

    void End()
    {
        IsEndAnimation = true;
        // Started here and not in Init, so the back key does nothing while the result is still
        // being shown.
        Run(Escape_C());
    }

    static Steps Escape_C()
    {
        while (true)
        {
            // While the settings for repeating are open over the battle, the key is not taken as a
            // step back.
            if (World.Current.Touches.WasReleased(Key.Back) && !(Hub.IsUICamPanelActive() && Hub.UICamPanel!.IsAutoSettingActive()))
                Hub.BackKey();
            yield return Wait.Frame;
        }
    }

    // ---- a fissure that has opened

    void ShowFissure()
    {
        panelFD.Object.Active = true;
        // The looping effect is made for the first fissure and kept; Init stops it and OpenFissure
        // plays it again.
        if (effFDEnter == null)
        {
            effFDEnter = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_fissure_enter", false);
            Place(effFDEnter);
            effFDEnter.Alive()?.SetScale(2);
        }
        SoundManager.PlayUi("se_fissure_open");
        if (!Figure(ref m_FDStartAni, "ani_fissure_ui1", panelFD, 0, OnEvent).SetAnimation("start_fissure2", false, true))
            OpenFissure(); // without the figure nothing would ever tell that it is open
    }

    /// <summary>
    /// Any cue of this clip counts, whatever its name, so the clip should carry one, at the moment
    /// the fissure opens.
    /// </summary>
    void OnEvent(Playback trackEntry, Cue e) => OpenFissure();

    void OpenFissure()
    {
        panelFDUI.FadeTo(1, 0.5f);
        effFDEnter.Alive()?.Play();
        // Unlike the effect in front, this one is fetched anew each time and not kept.
        ParticleEffect? behind = ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_fissure_enter_BG", false);
        Place(behind);
        behind.Alive()?.Play();
        Run(ClickFDBG());
    }

    /// <summary>From then on the buttons of its panel answer.</summary>
    Steps ClickFDBG()
    {
        yield return Wait.Game(1);
        IsEndFDOpenAni = true;
    }

    // ---- a match

    Steps UpdateArena_C()
    {
        RewardClear.StartAnimation();
        while (!RewardClear.m_bEndAnimation)
            yield return Wait.Frame;
        layoutArena.FadeTo(1, Appearing);
        layoutArena.Pose.ScaleYTo(1, Appearing);
        // The fade and the unfolding run by themselves, so their time is waited out before the
        // part starts its own animation.
        yield return Wait.Game(Appearing);
        RewardArena.StartAnimation();
        while (!RewardArena.m_bEndAnimation)
            yield return Wait.Frame;
        yield return Wait.Game(0.5f);
        // Not waited for: End follows at once, and the sign of the tier plays while the buttons
        // already answer.
        if (RewardClear.IsWin)
            Run(StartTierAnimation());
        End();
    }

    static readonly string[] Tiers = ["bronze", "silver", "gold", "pla", "dia"];

    /// <summary>How the sign of each tier came from the one below. Bronze is nobody's next.</summary>
    static readonly string[] Changes = ["pla_to_dia", "bronze_to_silver", "silver_to_gold", "gold_to_pla", "pla_to_dia"];

    /// <summary>
    /// Tier 1 gives 0, bronze, and tier 3 gives 2, gold. Anything outside 1 to 5 gives 4, dia, so
    /// the index always fits both arrays.
    /// </summary>
    static int TierIndex(ArenaRankInfo rank) => rank.tier is >= 1 and <= 5 ? rank.tier - 1 : 4;

    Steps StartTierAnimation()
    {
        // The old score is worked out backwards: 1520 after a gain of 20 was 1500. It is held at 0
        // or above, so 10 after a gain of 30 looks up 0. Both numbers come from RewardArena.Init,
        // which must have run.
        ArenaRankInfo? before = ArenaManager.Instance.GetRankInfoForScore(Math.Max(0, RewardArena.currentArenaScore - RewardArena.addArenaScore));
        ArenaRankInfo? after = ArenaManager.Instance.GetRankInfoForScore(RewardArena.currentArenaScore);
        if (before is null || after is null || before.id == after.id)
            yield break;
        panelArenaTierChange.Object.Active = true;
        SkeletonObject sign = Figure(ref m_AniArenaTier, "ani_arena_tier", panelArenaTierChange, 50, OnEventArena);
        // Begins with the old number; OnEventArena puts on the new one in the middle of the clip.
        sign.SetSkin($"num_{before.tierIndex}");
        bgArenaTier.Object.Active = true;
        bgArenaTier.Get<BlackBGSetting>()!.SetAlpha(0.9f);
        // Touches are refused until the whole change has been shown, and allowed again in the last
        // line.
        bgArenaTier.isTouchAble = false;
        labelArenaRank.Alpha = 0;
        sign.SetAnimation("appear_" + Tiers[TierIndex(before)], false, false);
        SoundManager.PlayUi("se_tier_appear");
        while (!sign.IsCompleteAnimation())
            yield return Wait.Frame;
        yield return Wait.Game(1);
        sign.SetAnimation("idle_" + Tiers[TierIndex(before)], false, false);
        // Queued behind the idle clip. From silver to gold the index of the new tier is 2, which
        // gives "silver_to_gold"; from one number to another within silver it gives
        // "number_silver". A new tier goes before a new number, so only one of the two is played.
        if (before.tier != after.tier)
            sign.AddAnimation(Changes[TierIndex(after)], false);
        else if (before.tierIndex != after.tierIndex)
            sign.AddAnimation("number_" + Tiers[TierIndex(after)], false);
        while (!sign.IsCompleteAnimation())
            yield return Wait.Frame;
        labelArenaRank.FadeTo(1, 0.3f);
        yield return Wait.Game(0.5f);
        bgArenaTier.isTouchAble = true;
    }

    void OnEventArena(Playback trackEntry, Cue e)
    {
        // Here the cue is told by its text, not by its name, and line breaks are taken out first,
        // since one left in the text would keep it from matching.
        switch (e.Text.ReplaceLineEndings(""))
        {
            case "idle_sound_01":
                SoundManager.PlayUi("se_tier_change_idle");
                break;
            case "tier_index_change_sound_01":
                SoundManager.PlayUi("se_tier_index_change");
                // The number changes on the cue, together with its sound. The figure can't be
                // null, as it is the one that raised the cue.
                m_AniArenaTier!.SetSkin($"num_{ArenaManager.Instance.GetRankInfoForScore(RewardArena.currentArenaScore)?.tierIndex}");
                break;
            case "tier_change_sound_01":
                SoundManager.PlayUi("se_tier_change_01");
                break;
        }
    }
}
