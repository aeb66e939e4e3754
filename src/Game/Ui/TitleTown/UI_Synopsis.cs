namespace Cairnwake.Game;

/// <summary>
/// A page of the story: a title that fades in and out, then moving pictures with their words and music. A clip says by
/// its cues when which words are read.
/// </summary>
public sealed class UI_Synopsis : Component
{
    /// <summary>The prologue before the very first battle, the arrival in the town, and a title alone, which whoever shows it sets.</summary>
    public enum eTYPE { eSYNOPSIS, eSCENARIO_1, eONLY_TITLE }

    // Both stories have an achievement of their own; this one is for the second.
    const int ScenarioAchievement = 555;

    [FromLayout] public Label labelSynopsisText = null!;
    [FromLayout] Widget widgetTitle = null!;
    [FromLayout] Label labelTitle1 = null!, labelTitle2 = null!;
    [FromLayout] SceneObject panelSkip = null!;

    eTYPE type;
    SkeletonObject? SkeletonObj;
    Routine? cAni;
    Tween? alpha;

    /// <summary>The page was turned; whoever showed it may go on.</summary>
    public bool IsEndAni { get; private set; }

    /// <summary>It was seen to its end.</summary>
    public bool IsAllSee { get; private set; }

    string Number => type == eTYPE.eSYNOPSIS ? "1" : "2";

    /// <summary>Asks whether to leave the story.</summary>
    public static void AskToSkip()
    {
        TextManager texts = TextManager.Instance;
        UIDialog dialog = DialogManager.Instance.CreateDialog(texts.GetClientInternalText("CODE_1"), texts.GetClientInternalText("CODE_9"),
            UIDialog.eDIALOG_TYPE.eCONFIRM, UIDialogBtn.eBTN_TYPE.eSYNOPSIS_CLOSE, true);
        dialog.SetYesText(texts.GetClientInternalText("CODE_3"));
        dialog.SetNoText(texts.GetClientInternalText("CODE_8"));
    }

    public void StartAni(eTYPE type)
    {
        this.type = type;
        SoundManager.Instance.StopBGM();
        panelSkip.Active = false;
        IsAllSee = IsEndAni = false;
        if (type != eTYPE.eONLY_TITLE)
            Open();
        labelSynopsisText.Text = "";
        alpha?.Stop();
        widgetTitle.Alpha = 0;
        cAni?.Stop();
        cAni = Run(Play());
    }

    public void SetTitle(string title1, string title2) => (labelTitle1.Text, labelTitle2.Text) = (title1, title2);

    /// <summary>Ends the story once, however often it is asked to, and goes where it leads.</summary>
    public void Close(bool IsComplete)
    {
        if (IsEndAni)
            return;
        IsAllSee = IsComplete;
        IsEndAni = true;
        UIDialog? question = DialogManager.Instance.dialObj;
        if (question != null && question.btnType == UIDialogBtn.eBTN_TYPE.eSYNOPSIS_CLOSE)
            question.Object.Destroy();
        Object.Active = false;
        if (type == eTYPE.eSYNOPSIS)
        {
            if (IsComplete)
                OptionManager.Instance.Save("showSynopsis1", 1, true);
            PlayManager.Instance.StartTutorialBattle();
        }
        else if (type == eTYPE.eSCENARIO_1 && !UIManager.Instance.IsMainTutorialActive())
        {
            SoundManager.Instance.PlayBGM("BgmMainMenu", "bgm_main", true);
        }
    }

    protected override void Created() => Pose.Position = new Vector3(0, 0, 1100);

    [Sample]
    void Begin() => StartAni(eTYPE.eSYNOPSIS);

    protected override void Disabled() => PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);

    /// <summary>Lays the story's pictures ready and writes its title.</summary>
    void Open()
    {
        if (SkeletonObj == null)
        {
            SceneObject pictures = new("SkeletonObject", Object) { Layer = (int)eOBJECT_LAYER.eUI_CAM };
            pictures.Pose.Position = new Vector3(0, -360, 0);
            SkeletonObj = pictures.Add<SkeletonObject>();
        }
        string title = type == eTYPE.eSYNOPSIS ? "SYNOPSIS_TITLE_" : "SCENARIO_TITLE_";
        SetTitle(TextManager.Instance.GetClientInternalText(title + "1"), TextManager.Instance.GetClientInternalText(title + "2"));
        SkeletonObj.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Synopsis", "synopsis_" + Number), false, true);
        SkeletonObj.SetSortOrder(55);
        SkeletonObj.AddEvent(Hear);
        if (type == eTYPE.eSCENARIO_1 && UserInfo.Instance.IsProgressableAchieve(ScenarioAchievement))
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
        if (type != eTYPE.eONLY_TITLE && SkeletonObj != null)
        {
            panelSkip.Active = true;
            SkeletonObj.SetAnimation("synopsis_" + Number, false, false);
            ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect("Synopsis", "eff_synopsis_" + Number, false);
            if (effect != null)
            {
                effect.Object.Parent = SkeletonObj.Object;
                effect.Pose.Position = default;
                effect.SetSortOrder(60);
                effect.Play();
            }
            SoundManager.Instance.PlayBGM("Synopsis", "bgm_prologue_0" + Number, false);
            while (!SkeletonObj.IsCompleteAnimation())
                yield return Wait.Frame;
            if (type == eTYPE.eSYNOPSIS)
                SoundManager.Instance.PlayBGM("Internal", "bgm_title", true);
            yield return Wait.Game(0.3f);
        }
        Close(true);
    }

    void Hear(Playback clip, Cue cue)
    {
        if (cue.Name == "start_text")
        {
            labelSynopsisText.Text = TextManager.Instance.GetClientInternalText((type == eTYPE.eSYNOPSIS ? "SYNOPSIS_" : "SCENARIO_1_") + cue.Text);
            labelSynopsisText.Alpha = 0;
            labelSynopsisText.FadeTo(1, 0.5f);
        }
        else if (cue.Name == "end_text")
        {
            labelSynopsisText.FadeTo(0, 0.5f);
        }
    }
}

public sealed class BtnSynopsisSkip : Component
{
    protected override void Clicked()
    {
        SoundManager.Instance.PlayES(TQSceneManager.Instance.CurrentScene is SceneTitle ? "Internal" : "Sound", "se_button", false, 0.05f);
        UI_Synopsis.AskToSkip();
    }
}
