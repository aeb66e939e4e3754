/*
 * Plays a hero's rebirth, from the closing gate to the rows of what was gained. StartAnimation
 * resets the scene, shows the old figure, lets Tell write the gains and hands StartAnimation_C to
 * the ResultSequence, through which the steps are paced. Meanwhile events in the gate's clips
 * reach OnEvent, which starts the second door, the particle effects and AniStat. AniStat can be
 * started from the clip or from the main sequence; the shared field gains makes sure that it runs
 * once per rebirth. TransGain is one row with an old and a new value.
 */
namespace Cairnwake.Game;

/// <summary>
/// A hero's rebirth: a gate closes over the hero, opens again on who came of it, and stars and lines tell what it gained.
/// What happens when is said by the gate's clips.
/// </summary>
public sealed class AnimationAdvTrans : Component
{
    /// <summary>
    /// The rows start at RowX and slide 40 to the left, to RowEndX, while the hero and the scenery
    /// move aside to MOVE_X.
    /// </summary>
    const float MOVE_X = -130, HeroX = 3, RowX = 90, RowEndX = 50, SlideTime = 0.5f;
    const string Better = "[" + ColorPalette.STAT_GREEN_COLOR_16 + "]", Effects = "UIEffect";

    // What the gate's clips tell by their numbers.
    const int Shines = 1, IsOpen = 2, Closes = 3, Opens = 4;

    [FromLayout] public UIPubBG PubBG;
    [FromLayout] public Picture BG_Effect, btnOk;
    [FromLayout] Label labelText;
    [FromLayout] public SkeletonObject SkeletonAdv, SkeletonDoor2, SkeletonTransStar;
    [FromLayout] public MaskedSkeletonObject SkeletonDoor;
    [FromLayout] public SceneObject layoutEndUI;
    [FromLayout] public Label[] labelUpgradeStat;
    [FromLayout] public TransGain[] bgTransStat;
    [FromLayout] ResultSequence rebirth;

    /// <summary>
    /// The labels that Tell filled for this rebirth, in the order in which AniStat shows them and
    /// later hides them.
    /// </summary>
    readonly List<Label> lines = [];
    int stars;
    /// <summary>
    /// Null until AniStat has been started in this run. Both places that start it use ??= and so
    /// depend on Init clearing it.
    /// </summary>
    Routine? gains;
    Tween? alpha;

    static TextManager Texts => TextManager.Instance;

    protected override void Created()
    {
        PubBG.Load("bg_l_02", 630, 605);
        PubBG.BG.Width = 1052;
        PubBG.Flag.Pose.Scale = new Vector3(1.76f, 1.76f, 1);
        labelText.Text = Texts.GetClientInternalText("CODE_3");
        SkeletonAdv.SetSortOrder(11);
        Load(SkeletonDoor, "ani_rebirth", 16);
        Load(SkeletonDoor2, "ani_rebirth2", 40);
        Load(SkeletonTransStar, "ani_trans_star", 11);
        // Added once here and not with each rebirth, or a sign would be handled several times
        // over.
        SkeletonDoor.AddEvent(OnEvent);

        static void Load(SkeletonObject figure, string name, int order)
        {
            figure.Init(ResourceManager.Load<FigureData>("MainMenu", name), false, true);
            figure.SetSortOrder(order);
        }
    }

    /// <summary>
    /// Puts back whatever an earlier run moved, faded or left visible, so that the same screen can
    /// play again.
    /// </summary>
    void Init()
    {
        gains?.Stop();
        gains = null;
        // The glow swings without an end of its own here; it has to stop before the alpha is set
        // to 0 below, or it would go on changing it.
        alpha?.Stop();
        PubBG.BG.Pose.X = PubBG.Flag.Pose.X = SkeletonTransStar.Pose.X = 0;
        SkeletonAdv.Pose.X = BG_Effect.Pose.X = HeroX;
        BG_Effect.Alpha = 0;
        layoutEndUI.Active = SkeletonTransStar.Object.Active = SkeletonDoor.Object.Active = SkeletonDoor2.Object.Active = btnOk.Object.Active = false;
        foreach (Label line in labelUpgradeStat)
            line.Object.Active = false;
        foreach (TransGain row in bgTransStat)
            row.Init(RowX);
    }

    /// <summary>For a hero who has just been reborn, and could reach <paramref name="maxLvl"/> before.</summary>
    public void StartAnimation(AdvInfo advInfo, AdvTransInfo step, int maxLvl)
    {
        Object.Active = true;
        Init();
        if (JobLook.Of(advInfo.charInfo.JobID) is { } job)
            PubBG.Flag.Image = job.Flag;
        // The figure from before the rebirth; StartAnimation_C exchanges it for newCharId once the
        // gate has closed.
        Show(step.charId);
        stars = step.trans;
        Tell(step, maxLvl, advInfo);
        rebirth.Play(StartAnimation_C(advInfo, step));
    }

    void Show(int charId)
    {
        SkeletonAdv.Init(ResourceManager.Load<FigureData>("Character", CharacterInfoManager.Instance.GetResourceName(charId)), false, true);
        SkeletonAdv.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
    }

    /// <summary>Writes what the hero gained: in a word while it shows itself, and then with numbers.</summary>
    void Tell(AdvTransInfo step, int maxLvl, AdvInfo hero)
    {
        lines.Clear();
        int rows = 0;
        // The old limit has to come from the caller: the hero is already reborn here, so MaxLvl()
        // gives the new one.
        Gain("CODE_1193", Texts.GetClientText("CODE_1109"), $"{maxLvl}", $"{hero.MaxLvl()}");
        Gain("CODE_1194", Texts.GetClientText("CODE_864"), $"{hero.trans}", $"{hero.trans + 1}");
        if (step.BringsAP)
            Gain("STAT_NAME_AP", Texts.GetClientText("STAT_NAME_AP"), $"{UIAdvTransInfo.APOf(step.charId)}", $"{UIAdvTransInfo.APOf(step.newCharId)}", " +1");
        if (step.LearnedSkill is { } skill)
            Gain("CODE_1229", $"[{skill.Name}] {Texts.GetClientText("CODE_1123")}");
        if (step.trans == 1)
            Gain("CODE_1327", Texts.GetClientText("CODE_1327"));
        // Rows without a gain are hidden, as they may be left from an earlier hero. Up to five
        // gains can come together, so both labelUpgradeStat and bgTransStat need at least five
        // entries.
        for (int i = rows; i < bgTransStat.Length; i++)
            bgTransStat[i].Object.Active = false;

        // Writes one gain twice, at the same index: as a coloured line in the label and as a name
        // with values in the row. The index moves on only in the last statement, so the label has
        // to be done first. Without an old value the row shows no arrow.
        void Gain(string key, string name, string before = "", string next = "", string added = "")
        {
            labelUpgradeStat[rows].Text = Better + Texts.GetClientText(key) + added;
            lines.Add(labelUpgradeStat[rows]);
            bgTransStat[rows++].Load(name, before, next);
        }
    }

    Steps StartAnimation_C(AdvInfo hero, AdvTransInfo step)
    {
        SkeletonDoor.Object.Active = true;
        SoundManager.PlayUi("se_transcend");
        SkeletonDoor.SetAnimation("close1", false, true);
        yield return rebirth.Until(SkeletonDoor.IsCompleteAnimation);
        // Waits for the end of close1, so that the figure changes while the gate is shut.
        Show(step.newCharId);
        Object.GetAbove<AgitUISet>().Alive()?.UIAdvTransInfo.Load(hero); // none in a gallery
        layoutEndUI.Active = true;
        BG_Effect.Alpha = 0.275f;
        alpha = BG_Effect.FadeTo(1, 3, Curve.Linear).Swing();
        yield return rebirth.Pause(1);
        SkeletonDoor.SetAnimation("open1", false, true);
        yield return rebirth.Until(SkeletonDoor.IsCompleteAnimation);
        SkeletonDoor.Object.Active = SkeletonDoor2.Object.Active = false;
        // Waiting for the routine, whoever started it, keeps the OK button away until the last row
        // is in place.
        yield return gains ??= Run(AniStat()); // the player may have passed over the sign for it
        btnOk.Object.Active = true;
    }

    /// <summary>
    /// Signs come with the clips' own timing, independent of the waits in StartAnimation_C. Numbers
    /// other than the four named above are ignored.
    /// </summary>
    void OnEvent(Playback playback, Cue sign)
    {
        switch ((int)sign.Number)
        {
            case Shines:
                SkeletonDoor2.Object.Active = true;
                SkeletonDoor2.SetAnimation("open1", false, true);
                break;
            case IsOpen:
                gains ??= Run(AniStat());
                break;
            case Closes:
                Play("eff_reborn_close", Vector3.Zero, 1, 50);
                break;
            case Opens:
                Play("eff_reborn_open", Vector3.Zero, 1, 50);
                break;
        }
    }

    void Play(string name, Vector3 at, float scale, int order)
    {
        // Without an effect the rebirth simply goes on; nothing waits for one.
        if (ObjectFactory.ActiveAutoParticleEffect(Effects, name, false).Alive() is not { } effect)
            return;
        effect.Object.SetParent(Object, false);
        effect.Pose.Position = at;
        effect.SetScale(scale);
        effect.SetSortOrder(order);
        effect.Play();
    }

    Steps AniStat()
    {
        SkeletonTransStar.Object.Active = true;
        SkeletonTransStar.SetAnimation("none", true, true);
        yield return rebirth.Pause(0.1f);
        Play("eff_training_complete", new Vector3(HeroX, -144, 0), 1, 14);
        SkeletonAdv.SetAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false, false);
        // Queued behind the buff clip, so that the hero falls back to idling once that has played.
        SkeletonAdv.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        SoundManager.PlayUi("se_intensify");
        // The clip is picked by the number of stars: 3 plays star_3.
        SkeletonTransStar.SetAnimation($"star_{stars}", false, true);
        yield return rebirth.Pause(0.1f);
        // One sound per star, 0.2 apart: three stars sound at 0, 0.2 and 0.4.
        for (int star = 0; star < stars; star++)
            SoundManager.Instance.DelayPlay("Sound", "se_star", star * 0.2f, false);
        yield return rebirth.ShowLines(lines);
        yield return rebirth.Pause(0.5f);

        foreach (Label line in lines)
            line.Object.Active = false; // the rows say the same with numbers
        // Init sets the X of each of these back, so anything added here needs its starting place
        // there too.
        foreach (Component aside in (Component[])[PubBG.BG, PubBG.Flag, SkeletonAdv, SkeletonTransStar, BG_Effect])
            rebirth.Move(aside.Pose.MoveXTo(MOVE_X, SlideTime));
        // Rows that Tell hid are left out, so they cost no pause. Each row starts 0.2 after the
        // one before, while a slide takes 0.5, so the slides overlap.
        foreach (TransGain row in bgTransStat.Where(row => row.Object.Active))
        {
            rebirth.Move(row.Pose.MoveXTo(RowEndX, SlideTime));
            rebirth.Move(row.Get<Widget>()!.FadeTo(1, SlideTime));
            yield return rebirth.Pause(0.2f);
        }
        // With the 0.2 at the end of the loop this makes 0.8 since the last row started, enough
        // for its slide of 0.5.
        yield return rebirth.Pause(0.6f);
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.First(hero => hero.trans == 0);
        // Read before the update below, after which MaxLvl() answers for the reborn hero.
        int maxLvl = hero.MaxLvl();
        AdvTransInfo step = CharacterInfoManager.Instance.GetTransInfo(hero.charInfo.ID)!;
        hero.Update(Json.Parse($$"""{"trans":1,"charId":{{step.newCharId}}}"""));
        StartAnimation(hero, step, maxLvl);
    }
}

/// <summary>Something that a rebirth changed: as it was and as it is, or only what is new.</summary>
public sealed class TransGain : Component
{
    [FromLayout] public Label labelStatName, labelBeforeText, labelNextText;
    [FromLayout] public Picture iconArrow;

    /// <summary>
    /// Puts the row at its start, unseen. It leaves the row's active state alone; that is for Load
    /// and Tell to decide.
    /// </summary>
    public void Init(float x)
    {
        Pose.X = x;
        Get<Widget>()!.Alpha = 0;
    }

    public void Load(string name, string before, string next)
    {
        Object.Active = true;
        (labelStatName.Text, labelBeforeText.Text, labelNextText.Text) = (name, before, next);
        iconArrow.Object.Active = before.Length > 0;
    }
}
