/*
 * Runs the result of a stage from the player's gauge to the buttons. Init lays out cards, buttons,
 * leader and gauge, hidden or as they stood before the battle; StartAnimation then plays them in
 * order through Animation_C, which sets m_bEndAnimation last. Init does not fill RewardItem, which
 * needs its own Init before the animation. LevelUpSign moves the sign for both the player's gauge
 * and the heroes' cards.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>What a stage has brought: experience for the player and the heroes, things and money, and the ways on.</summary>
public sealed class Ui_Reward_DetailInfo : Component
{
    const int TICK_CNT = 20, MOVE_CHAR_X = 40, Cards = 5, FigureOrder = 26;

    [FromLayout] public UI_Reward_Items RewardItem;
    [FromLayout] public Label labelUserName, labelUserExp, labelTitle;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public Picture iconLevelUP;
    [FromLayout] public Bar sliderExp;
    [FromLayout] public Panel layoutBtn;
    [FromLayout] public BtnReward btnNextStage, BtnShop, btnStage, btnStageRestart, btnStageHome, btnAuto, btnStatistics;

    readonly UI_Reward_Character[] RewardCharacter = new UI_Reward_Character[Cards];
    SkeletonObject SkeletonObj = null!;
    ParticleEffect? pe2;
    Routine? ie_LevelUpAni;
    int currentExp, upgradeExp, currentLvl, rewardUserExp;

    public bool m_bEndAnimation { get; private set; }

    /// <summary>The wandering merchant is there.</summary>
    public bool isShopOpen { get; private set; }

    BtnReward[] Buttons => [btnNextStage, BtnShop, btnStage, btnStageRestart, btnStageHome, btnAuto, btnStatistics];

    static PlayManager Battle => PlayManager.Instance;
    static bool IsScore => Battle.Goal is { HasScore: true };

    protected override void Created()
    {
        for (int i = 0; i < Cards; i++)
        {
            UI_Reward_Character card = RewardCharacter[i] = UIManager.Make<UI_Reward_Character>("MainMenu", "CharacterReward");
            card.Object.SetParent(Object, false);
        }
        SkeletonObj = ResourceManager.CreateGameObject<SkeletonObject>("SkeletonObject");
        // Hangs beside this component, under its parent, so the leader does not move when Init
        // sets this Pose.
        SkeletonObj.Object.SetParent(Object.Parent, false);
        (SkeletonObj.Pose.Position, SkeletonObj.Pose.Scale) = (new Vector3(-420, -335, 0), new Vector3(2.1f, 2.1f, 1));
        SkeletonObj.Object.Active = false;
    }

    protected override void Started() => UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);

    protected override void Enabled() => pe2.Alive()?.Play();

    /// <summary>
    /// The looping effect is stopped but kept in pe2, so that Enabled can play it again; the next
    /// Init gives it back.
    /// </summary>
    protected override void Disabled() => pe2.Alive()?.Stop(false, true);

    // ---- before it is shown

    public void Init(BattleReward reward)
    {
        Json rewardData = reward.Answer;
        ObjectFactory.DeactiveParticleEffect(pe2, true);
        pe2 = null;
        (m_bEndAnimation, isShopOpen) = (false, false);
        rewardUserExp = rewardData["rewardUserExp"].Int;
        LoadAdvList(reward);
        ShowButtons(rewardData);
        LoadLeader();
        LoadGauge(reward);
        Pose.Position = new Vector3(0, -350, 0);
        iconLevelUP.Object.Active = false;
    }

    public void LoadAdvList(BattleReward reward)
    {
        Json rewardData = reward.Answer, told = rewardData["updateAdvInfo"];
        List<StagePlayerInfo> party = Battle.CurrentPlayerInfoList;
        // Heroes told in the answer go before the party, both for this count and for the cards
        // below.
        bool isFull = (rewardData.Has("updateAdvInfo") ? told.Count : party.Count) == Cards; // they stand closer together
        (float first, float apart, float scale) = isFull ? (-104, 102, 0.79f) : (-97, 130, 0.9f);
        for (int i = 0; i < Cards; i++)
        {
            UI_Reward_Character card = RewardCharacter[i];
            // Starts 40 to the right of its place, which Animation_C takes back: the third of five
            // starts at 102 * 2 - 104 + 40 = 140 and ends at 100.
            card.Pose.Position = new Vector3(apart * i + first + MOVE_CHAR_X, 15, 0);
            card.Pose.Scale = new Vector3(scale, scale, 1);
            card.Get<Widget>()!.Alpha = 0;
            bool hasFallen = told[i].Has("dead");
            AdvInfo? hero = rewardData.Has("updateAdvInfo") ? UserInfo.Instance.GetAdvInfo(told[i]["id"].Int) : i < party.Count ? party[i].AdvInfo : null;
            card.Object.Active = hero is not null;
            if (hero is null)
                continue;
            // A fallen hero is given no experience, whatever the answer tells. The card counts up
            // from the state that Before returns.
            card.Init(hero, reward.Before(hero), hasFallen ? 0 : told[i]["addExp"].Int, hasFallen ? 0 : told[i]["addMealExp"].Int, hasFallen ? 0 : told[i]["addMaxLvlAdvExp"].Int);
            card.SetFallen(hasFallen);
        }
    }

    void ShowButtons(Json rewardData)
    {
        const float Highest = 162, Apart = 2;
        foreach (BtnReward button in Buttons)
        {
            // The buttons stay disabled until Animation_C enables them at its end. Locks that
            // LeaveOnly has set are lifted here.
            button.Object.Active = false;
            button.SetLock(false);
            button.IsEnabled = false;
        }
        float top = Highest;
        foreach (BtnReward.eBTN_TYPE way in Battle.Goal?.AfterVictory ?? [BtnReward.eBTN_TYPE.eSTAGE])
        {
            // A way needs a button of its type in Buttons, as finding none would fail on the next
            // line. Without a goal the one way is eSTAGE.
            BtnReward button = Array.Find(Buttons, button => button.type == way)!;
            button.Object.Active = true;
            float height = button.Get<Widget>()!.Height;
            // Pose.Y is the middle of a button. With a height of 60 the first stands at 162 - 30 =
            // 132, and the next begins at 162 - 62 = 100.
            button.Pose.Y = top - height / 2;
            top -= height + Apart;
        }
        // The offers are loaded now, but BtnShop is brought in by ShowMerchant, late in the
        // animation.
        isShopOpen = rewardData.Has("wanderShopInfo");
        if (isShopOpen && UIManager.Instance.IsUICamPanelActive())
            UIManager.Instance.UICamPanel!.m_Reward.RewardShop.Init(rewardData["wanderShopInfo"]);
        layoutBtn.Object.Active = true;
        layoutBtn.Alpha = 0;
    }

    /// <summary>All others are grey: the guide wants the player to go that way.</summary>
    public void LeaveOnly(BtnReward way)
    {
        foreach (BtnReward button in Buttons)
            button.SetLock(button != way);
    }

    void LoadLeader()
    {
        // The first battle shows leader 1; later, a party without a leader gets the fighter.
        int job = Battle.IsFirstBattle ? 1 : (int)(Battle.GetCurrentLeaderInfo()?.Job ?? eCHAR_JOB.eFIGHTER);
        SkeletonObj.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Npc", UtilFunc.GetNPCResName($"LEADER_{job}")), true, true);
        SkeletonObj.SetSortOrder(FigureOrder);
        SkeletonObj.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        SkeletonObj.Object.Active = false;
    }

    void LoadGauge(BattleReward reward)
    {
        if (IsScore)
        {
            // With a score the gauge starts from 0, and currentLvl is left alone, as CountScore
            // does not use it.
            labelUserName.Text = TextManager.Instance.GetClientText("CODE_813");
            (currentExp, upgradeExp) = (0, reward.Answer["score"].Int);
            labelUserExp.Text = "0";
            sliderExp.Value = 0;
            return;
        }
        (currentExp, upgradeExp, currentLvl) = (reward.Exp, reward.Exp + rewardUserExp, reward.Level);
        labelUserName.Text = UtilFunc.LevelText(currentLvl);
        labelUserExp.Text = $"{UserInfo.ExpText(currentLvl, currentExp)}{Gain}";
        // A level that is not found, or the highest, shows a full gauge.
        sliderExp.Value = UserLevelUpManager.Instance.GetLevelInfoLvl(currentLvl) is { } level && level.Lvl < UserLevelUpManager.Instance.MaxLvl ? level.GetExpPercent(currentExp, 1) : 1;
    }

    string Gain => rewardUserExp > 0 ? $"[{ColorPalette.COUNT_GREEN_COLOR_16}](+{rewardUserExp})" : "";

    // ---- showing it

    public void StartAnimation()
    {
        m_bEndAnimation = false;
        Run(Animation_C());
    }

    Steps Animation_C()
    {
        yield return Wait.Game(0.3f);
        // Not waited for, unlike the counts below: the leader fades in while the rest goes on.
        Run(StartLeader());
        yield return Wait.Game(0.3f);
        // Experience is not counted when none was gained or the player is at the highest level,
        // where the gauge stands full already.
        if (IsScore)
            yield return Run(CountScore());
        else if (Battle.CurrentBattleMode != null && rewardUserExp > 0 && UserLevelUpManager.Instance.GetLevelInfoLvl(currentLvl) is { } level && level.Lvl < UserLevelUpManager.Instance.MaxLvl)
            yield return Run(CountExperience(level));

        // Chosen once, so that the same cards slide in, count up and are waited for at the end.
        List<UI_Reward_Character> shown = [.. RewardCharacter.Where(card => card.Object.Active)];
        foreach (UI_Reward_Character card in shown)
        {
            card.Pose.MoveXTo(card.Pose.X - MOVE_CHAR_X, 0.3f);
            card.Get<Widget>()!.FadeTo(1, 0.3f);
            yield return Wait.Game(0.1f);
        }
        yield return Wait.Game(0.2f);
        // Started together and not waited for yet; their flags are asked after the buttons have
        // appeared.
        foreach (UI_Reward_Character card in shown)
            card.StartAnimation();
        if (shown.Count > 0)
            yield return Wait.Game(1);

        RewardItem.StartAnimation();
        // StartAnimation has cleared the flag before it is first asked, so a true left by an
        // earlier row cannot end the wait.
        while (!RewardItem.m_bEndAnimation)
            yield return Wait.Frame;
        yield return Wait.Game(0.3f);
        layoutBtn.FadeTo(1, 0.4f);
        yield return Wait.Game(0.4f);
        if (isShopOpen)
            yield return Run(ShowMerchant());
        while (shown.Exists(card => !card.m_bEndAnimation))
            yield return Wait.Frame;
        yield return Wait.Game(0.2f);
        btnStageRestart.Init();
        foreach (BtnReward button in Buttons)
            button.IsEnabled = true;
        m_bEndAnimation = true;
    }

    Steps StartLeader()
    {
        SkeletonObj.Object.Active = true;
        SkeletonObj.SetColor(Colour.White with { A = 0 });
        SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_APPEARANCE1, false, false);
        SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        for (int i = 1; i <= 10; i++)
        {
            SkeletonObj.SetColor(Colour.White with { A = 0.1f * i });
            yield return Wait.Game(0.033f);
        }
    }

    /// <summary>What the gauge has reached in one of its steps, which are as many frames.</summary>
    static int At(int step, int from, int to) => step == TICK_CNT ? to : from + (int)((to - from) / (float)TICK_CNT * step);

    Steps CountScore()
    {
        // Keeps the divisor below from being 0 when the mode's highest score is 0.
        int most = Math.Max(1, Battle.CurrentBattleMode!.MaxScore);
        int from = currentExp;
        for (int step = 1; step <= TICK_CNT; step++)
        {
            currentExp = At(step, from, upgradeExp);
            sliderExp.Value = (float)currentExp / most;
            labelUserExp.Text = UtilFunc.CommaNumberString(currentExp);
            yield return Wait.Frame;
        }
    }

    Steps CountExperience(LevelInfo level)
    {
        SoundManager.PlayUi("se_gauge");
        int from = currentExp;
        for (int step = 1; step <= TICK_CNT; step++)
        {
            currentExp = At(step, from, upgradeExp);
            // Experience equal to MaxExp still belongs to the level. Beyond it the level is looked
            // up by the sum, so one step can pass several, with one sign for them together.
            if (currentExp > level.MaxExp)
                level = UserLevelUpManager.Instance.GetLevelInfo(currentExp) ?? level;
            if (level.Lvl > currentLvl)
            {
                currentLvl = level.Lvl;
                labelUserName.Text = UtilFunc.LevelText(currentLvl);
                StartLevelUpAni();
            }
            // Ends early, as further steps could only repeat the full gauge. Animation_C, which
            // waits for this routine, goes on at once.
            if (level.Lvl >= UserLevelUpManager.Instance.MaxLvl)
            {
                labelUserExp.Text = "100%(Max)";
                currentExp = level.NeedExp;
                sliderExp.Value = 1;
                yield break;
            }
            sliderExp.Value = level.GetExpPercent(currentExp, 1);
            labelUserExp.Text = $"{(int)(sliderExp.Value * 100)}%{Gain}";
            yield return Wait.Frame;
        }
    }

    public void StartLevelUpAni()
    {
        ie_LevelUpAni?.Stop();
        LevelUpSign.Show(iconLevelUP, 0);
        ie_LevelUpAni = Run(StartLevelUpAni_C());
    }

    Steps StartLevelUpAni_C()
    {
        LevelUpSign.Rise(iconLevelUP, 0.3f, 1, 0.5f, 0.8f);
        yield return Wait.Frame;
    }

    Steps ShowMerchant()
    {
        BtnShop.Object.Active = true;
        SoundManager.PlayUi("se_merchant");
        Play(ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_merchant", false), 160);
        BtnShop.Pose.ScaleTo(1.3f, 0.2f);
        // Half of the time that the button takes to swell: the way back is begun before it is
        // over.
        yield return Wait.Game(0.1f);
        pe2 = Play(ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_merchant_idle", false), 25);
        BtnShop.Pose.ScaleTo(1, 0.2f);
    }

    ParticleEffect? Play(ParticleEffect? effect, int order)
    {
        if (effect == null)
            return null;
        effect.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        effect.SetSortOrder(order);
        effect.Pose.WorldPosition = BtnShop.Pose.WorldPosition;
        effect.Play();
        return effect;
    }
}

/// <summary>The sign over a gauge that has come to another level: it springs out, rises and fades.</summary>
static class LevelUpSign
{
    const float Height = 90;

    public static void Show(Picture sign, float height)
    {
        // Moves left from an earlier level would pull the sign away from the place set next, so
        // they end first.
        sign.Pose.StopMoves();
        (sign.Pose.Position, sign.Pose.Scale, sign.Colour) = (new Vector3(0, height, 0), new Vector3(0.5f, 0.5f, 1), Colour.White);
        sign.Object.Active = true;
    }

    public static void Rise(Picture sign, float growing, float rising, float fading, float fadeAfter)
    {
        // The sign must arrive before it is gone: a card's rises for 1.5 seconds and has faded at
        // 1 + 1 = 2, the gauge's rises for 1 and has faded at 0.8 + 0.5 = 1.3.
        sign.Pose.ScaleTo(1, growing, Curve.BackOut);
        sign.Pose.MoveYTo(Height, rising);
        sign.FadeTo(0, fading, delay: fadeAfter);
    }
}
