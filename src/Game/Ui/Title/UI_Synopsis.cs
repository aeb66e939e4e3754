namespace Cairnwake.Game;

/// <summary>
/// A page of a storybook: a title card, then pictures that move to music while their text changes. New players see the
/// prologue before their first battle, and a second story in the town; other stories only have their title here.
/// </summary>
[Screen("ui_synopsis", Bundle = ResourceManager.INTERNAL_BUNDLE_NAME)]
public sealed class UI_Synopsis : Component
{
    public enum eTYPE
    {
        eSYNOPSIS,
        eSCENARIO_1,
        eONLY_TITLE,
    }

    sealed record Story(string Title, string Texts, string Clip, string Effect, string Music);

    static readonly Story[] Stories =
    [
        new("SYNOPSIS_TITLE_", "SYNOPSIS_", "synopsis_1", "eff_synopsis_1", "bgm_prologue_01"),
        new("SCENARIO_TITLE_", "SCENARIO_1_", "synopsis_2", "eff_synopsis_2", "bgm_prologue_02"),
    ];

    const string Bundle = "Synopsis";

    // The pictures lie on the page and below its frame, what flies about over all of it.
    const int FigureOrder = 11055, EffectOrder = 11060;

    const int WatchedAchievement = 555;

    [FromLayout] public Label labelSynopsisText, labelTitle1, labelTitle2;
    [FromLayout] public Widget widgetTitle;
    [FromLayout] public Picture bgLeft, bgRight;
    [FromLayout] public Panel panelSkip;

    Tween? alpha;
    Routine? cAni;
    ParticleEffect? effect;

    public eTYPE type { get; private set; }
    public SkeletonObject? SkeletonObj { get; private set; }

    /// <summary>The run is over; whoever has shown the story waits for this.</summary>
    public bool IsEndAni { get; private set; }

    /// <summary>It was not skipped.</summary>
    public bool IsAllSee { get; private set; }

    /// <summary>New players see it on the title; in the town it can be seen again, and nothing begins after it.</summary>
    bool IsPrologueOfGame => type == eTYPE.eSYNOPSIS && TQSceneManager.Instance.CurrentScene is not SceneMainMenu;

    /// <summary>Who sees the second story to its end for the first time has achieved something.</summary>
    bool IsCounted => type == eTYPE.eSCENARIO_1 && UserInfo.Instance.IsProgressableAchieve(WatchedAchievement);

    protected override void Created() => Pose.Position = new Vector3(0, 0, 1100);

    /// <summary>
    /// The story waits for the answer whether to skip it. The bands beside the page fill a wide window, also one that gets
    /// wider meanwhile.
    /// </summary>
    protected override void EachFrame()
    {
        bool isAsked = DialogManager.Instance.dialObj.Alive() is { btnType: UIDialogBtn.eBTN_TYPE.eSYNOPSIS_CLOSE };
        PlayManager.SetInBattleTimeScale(isAsked ? 0 : PlayManager.DEFAULT_SPEED);
        float scale = ScreenManager.Instance.AddWidth * 0.5f / (bgLeft.Height - 1);
        if (bgLeft.Pose.Scale.X != scale)
            bgLeft.Pose.Scale = bgRight.Pose.Scale = new Vector3(scale);
    }

    /// <summary>A battle may have slowed the game down for it.</summary>
    protected override void Disabled() => PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);

    /// <summary>Begins with the title card, also in the midst of another run.</summary>
    public void StartAni(eTYPE type)
    {
        this.type = type;
        SoundManager.Instance.StopBGM();
        panelSkip.Object.Active = false;
        IsAllSee = false;
        if (type != eTYPE.eONLY_TITLE)
            Prepare(Stories[(int)type]);
        HidePictures();
        alpha?.Finish();
        labelSynopsisText.Text = "";
        widgetTitle.Alpha = 0;
        IsEndAni = false;
        cAni?.Stop();
        cAni = Run(Play());
    }

    void HidePictures()
    {
        if (SkeletonObj != null)
            SkeletonObj.MeshEnable = false;
        ObjectFactory.DeactiveParticleEffect(effect, true);
    }

    public void SetTitle(string title1, string title2)
    {
        labelTitle1.Text = title1;
        labelTitle2.Text = title2;
    }

    void Prepare(Story story)
    {
        if (SkeletonObj == null)
        {
            SceneObject figure = new("SkeletonObject", Object) { Layer = (int)eOBJECT_LAYER.eUI_CAM };
            figure.Pose.Position = new Vector3(0, -360, 0);
            SkeletonObj = figure.Add<SkeletonObject>();
        }
        TextManager texts = TextManager.Instance;
        SetTitle(texts.GetClientInternalText(story.Title + 1), texts.GetClientInternalText(story.Title + 2));
        SkeletonObj.Init(ResourceManager.Load<FigureData>(Bundle, story.Clip), true, true);
        SkeletonObj.SetSortOrder(FigureOrder);
        SkeletonObj.AddEvent(ChangeText);
        if (IsCounted)
            MessageManager.Instance.SendEventAnalytics("Scenario_Start");
    }

    Steps Play()
    {
        yield return Wait.Game(1);
        alpha = widgetTitle.FadeTo(1, 1);
        yield return Wait.Game(3);
        alpha = widgetTitle.FadeTo(0, 1);
        yield return Wait.Game(1);
        yield return Wait.Frame;
        yield return Wait.Frame;
        if (type != eTYPE.eONLY_TITLE)
        {
            Begin(Stories[(int)type]);
            while (!SkeletonObj!.IsCompleteAnimation())
                yield return Wait.Frame;
            if (IsPrologueOfGame)
                SoundManager.Instance.PlayBGM(ResourceManager.INTERNAL_BUNDLE_NAME, "bgm_title", true);
            yield return Wait.Game(0.3f);
        }
        Close(true);
    }

    void Begin(Story story)
    {
        panelSkip.Object.Active = true;
        SkeletonObj!.MeshEnable = true;
        SkeletonObj.SetAnimation(story.Clip, false, false);
        effect = ObjectFactory.ActiveAutoParticleEffect(Bundle, story.Effect, false);
        if (effect != null)
        {
            effect.Object.Parent = SkeletonObj.Object;
            effect.Position = Vector3.Zero;
            effect.SetSortOrder(EffectOrder);
            effect.Play();
        }
        SoundManager.Instance.PlayBGM(Bundle, story.Music, false);
    }

    /// <summary>The pictures say when their text comes and goes.</summary>
    void ChangeText(Playback playing, Cue cue)
    {
        if (cue.Name == "start_text")
        {
            labelSynopsisText.Text = TextManager.Instance.GetClientInternalText(Stories[(int)type].Texts + cue.Text);
            labelSynopsisText.Alpha = 0;
            labelSynopsisText.FadeTo(1, 0.5f);
        }
        else if (cue.Name == "end_text")
        {
            labelSynopsisText.FadeTo(0, 0.5f);
        }
    }

    /// <summary>
    /// Ends the run: at its end, or because the player skips the rest. A question about that which is still open goes too,
    /// or its answer would end the run a second time.
    /// </summary>
    public void Close(bool IsComplete)
    {
        if (IsEndAni)
            return;
        IsAllSee = IsComplete;
        IsEndAni = true;
        if (DialogManager.Instance.dialObj.Alive() is { btnType: UIDialogBtn.eBTN_TYPE.eSYNOPSIS_CLOSE } question)
            question.Object.Destroy();
        HidePictures();
        Object.Active = false;
        if (IsPrologueOfGame)
        {
            if (IsComplete)
                OptionManager.Instance.Save("showSynopsis1", true, true);
            PlayManager.Instance.StartTutorialBattle();
        }
        else if (type != eTYPE.eONLY_TITLE && !UIManager.Instance.IsMainTutorialActive())
        {
            SoundManager.Instance.PlayBGM("BgmMainMenu", "bgm_main", true);
            if (IsComplete && IsCounted)
                new WebMassage.ADD_ACHIEVEMENT_VAL(WatchedAchievement, 1).Send();
        }
    }

    /// <summary>For the skip button and for the back key.</summary>
    public static void AskToSkip() => DialogManager.Ask(TextManager.Instance.GetClientInternalText("CODE_9"), UIDialogBtn.eBTN_TYPE.eSYNOPSIS_CLOSE);

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSYNOPSIS_CLOSE)]
    static void Skip(UIDialogBtn asked) => UIManager.Instance.CloseSynopsis();

    [Sample]
    void Sample()
    {
        StartAni(eTYPE.eSYNOPSIS);
    }
}

/// <summary>Asks whether the player wants to skip the rest of the story.</summary>
public sealed class BtnSynopsisSkip : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UI_Synopsis.AskToSkip();
    }
}
