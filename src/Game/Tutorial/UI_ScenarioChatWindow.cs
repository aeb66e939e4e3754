/*
 * Plays a loaded scene step by step over the map. LoadScenario comes first: it resets the window
 * and starts the preloaded actions; StartAnimation_C then runs one action after another, and talks
 * pass through Talk line by line. Touches don't call these loops: they raise m_ScenarioStep and
 * m_CurrentChatStep, which the loops look at each frame. Skipping sets both beyond the end, so the
 * loop leaves by its usual way through Release, which hides the window.
 */
namespace Cairnwake.Game;

/// <summary>
/// Plays a scene of the story over the battle's map: what people say, and what happens around them meanwhile. A touch goes
/// on to the next line; the rest of the scene can be skipped at any time.
/// </summary>
[Screen("Chatwindow")]
public sealed partial class UI_ScenarioChatWindow : Component
{
    // Beyond the last step and the last line of any scene.
    const int AfterAll = 1000;

    const int SpeakerOrder = 7203;

    /// <summary>Up to the neck. Who stands behind a counter is drawn larger than others.</summary>
    const float SpeakerHeight = 312;

    /// <summary>From the lower corner of the screen; the speech box covers the legs.</summary>
    static readonly Vector2 SpeakerPlace = new(250, 10);

    /// <summary>
    /// Flat in height but of full width, so that the speech box unfolds upwards and downwards.
    /// </summary>
    static readonly Vector3 BoxClosed = new(1, 0, 0);

    /// <summary>
    /// Pictures and speakers are kept from scene to scene. Characters belong to one scene, by its
    /// ids, and Init forgets them.
    /// </summary>
    readonly Dictionary<string, Picture> m_DicFloorBG = [];
    readonly Dictionary<string, SkeletonObject> m_CacheDic = [];
    readonly Dictionary<int, BattleObject> m_DicCharacter = [];
    readonly List<ParticleEffect> listParticle = [];

    [FromLayout] public Label NameLabel, LabelNickName, ContentLabel;
    [FromLayout] public Picture Arrow;
    [FromLayout] public Widget layoutChat, btnSkip;

    Picture? m_BG;
    SkeletonObject? m_CurrentSelectedObj;
    SkeletonObject emoticon = null!;
    SoundObject? currentSound;
    Routine? IEChat, IEAction, talking, hidesEmoticon;
    /// <summary>
    /// Started by LoadScenario and not waited for; Release stops those that still run.
    /// </summary>
    readonly List<Routine> preloaded = [];
    Vector3 m_ArrowDefaultPosition;
    string m_ChatContent = "", m_CurrentSelectObjName = "", m_ChatSound = "";
    /// <summary>
    /// Steps and lines count from 1, not from 0.
    /// </summary>
    int m_ScenarioStep = 1, m_CurrentChatStep = 1, m_MaxChatStep;
    int maxChatCnt;
    bool IsTouchAble;
    ScenarioInfo? m_scenarioInfo;
    /// <summary>
    /// Null until StartAnimation_C takes its first action. TouchScenario needs that to tell a
    /// preloaded talk from one that is a step of the scene.
    /// </summary>
    ScenarioActionBase? m_currentActionInfo;

    protected override void Created()
    {
        Pose.Position = new Vector3(0, 0, 1100);
        m_ArrowDefaultPosition = Arrow.Pose.Position;
        // Has no parent, unlike the speakers, and is placed by the world position of a character
        // on the map.
        emoticon = new SceneObject("chatemoticon").Add<SkeletonObject>();
        emoticon.Object.Keep();
        emoticon.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", "chatemoticon"), true, true);
        emoticon.SetSortingLayer(GlobalVariable.Layer5);
        emoticon.Enable = false;
    }

    protected override void Enabled()
    {
        // Both loops have no end of their own and are begun anew whenever the window is shown.
        Run(SwingArrow());
        Run(BackKey());
    }

    protected override void Disabled()
    {
        Arrow.Pose.StopMoves();
        HideSpeaker();
    }

    Steps SwingArrow()
    {
        // Starts from the remembered place; otherwise a swing broken off halfway would become the
        // new middle.
        Arrow.Pose.StopMoves();
        Arrow.Pose.Scale = Vector3.One;
        Arrow.Pose.Position = m_ArrowDefaultPosition;
        while (true)
        {
            Arrow.Pose.MoveYTo(m_ArrowDefaultPosition.Y + 15, 0.5f, Curve.SineOut);
            yield return Wait.Game(0.5f);
            Arrow.Pose.MoveYTo(m_ArrowDefaultPosition.Y, 0.5f, Curve.SineIn);
            yield return Wait.Game(0.5f);
        }
    }

    Steps BackKey()
    {
        while (true)
        {
            // The back key counts as a plain touch: it goes on by a line and doesn't skip the
            // scene.
            if (World.Touches.WasReleased(Key.Back))
                TouchScenario(ScenarioClick.eTYPE.eNONE);
            yield return Wait.Frame;
        }
    }

    // ---- a scene begins and ends

    public void Init()
    {
        m_scenarioInfo = null;
        m_currentActionInfo = null;
        IsTouchAble = false;
        InitChat();
        btnSkip.Object.Active = true;
        SettingBG("");
        m_ScenarioStep = m_CurrentChatStep = 1;
        maxChatCnt = 0;
        // Ids are used again in other scenes and must not lead to characters of the last one.
        m_DicCharacter.Clear();
    }

    /// <summary>Nobody speaks.</summary>
    public void InitChat()
    {
        // First the stop, then the scale: a move still under way would open the box again.
        layoutChat.Pose.StopMoves();
        layoutChat.Pose.Scale = BoxClosed;
        HideSpeaker();
        NameLabel.Text = LabelNickName.Text = ContentLabel.Text = "";
        emoticon.Enable = false;
    }

    void HideSpeaker()
    {
        m_CurrentSelectedObj.Alive()?.Enable = false;
        m_CurrentSelectedObj = null;
        // The name must go together with the figure. DisplayChat_C sets up a speaker only when the
        // name differs, and with an old name left it would find no figure.
        m_CurrentSelectObjName = "";
    }

    public void LoadScenario(ScenarioInfo info)
    {
        // Comes before the preloading, since it empties the characters that the preloaded actions
        // fill in.
        Init();
        m_scenarioInfo = info;
        // Needs at least two parts, bundle and file. An empty or single name leaves the music as
        // it is.
        if (info.BGM.Split('/') is [var bundle, var file, ..])
            SoundManager.Instance.PlayBGM(bundle, file, true);
        foreach (ScenarioActionBase action in info.GetPreLoadAction())
            preloaded.Add(Run(Action(action)));
        SettingBG(info.BackgroundResName);
    }

    /// <summary>A picture instead of the map; none for an empty name.</summary>
    public void SettingBG(string name)
    {
        // The old picture goes even when the new one can't be found; then the map is seen.
        m_BG.Alive()?.Object.Active = false;
        m_BG = null;
        if (name.Length == 0)
            return;
        // Only a picture that was made is kept, so a missing one is asked for again next time.
        // Kept ones still get their size anew below, for the screen may have changed.
        if (!m_DicFloorBG.TryGetValue(name, out Picture? picture))
        {
            picture = ResourceManager.CreateInstance<Picture>("Floor", name + "_bg");
            if (picture == null)
                return;
            picture.Object.SetParent(Object, false);
            picture.Pose.Position = new Vector3(0, 0, 1);
            picture.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
            m_DicFloorBG.Add(name, picture);
        }
        (picture.Width, picture.Height) = (ScreenManager.Instance.InGameWidth + 2, ScreenManager.Instance.InGameHeight + 6);
        picture.Object.Active = true;
        m_BG = picture;
    }

    /// <summary>Plays the scene that was loaded, and hides the window after it.</summary>
    public Steps StartAnimation_C(string resName, bool IsFadeOut)
    {
        yield return Wait.Game(0.3f);
        // Without a loaded scene this is 0, the loop is passed over, and the window closes.
        int last = m_scenarioInfo?.GetActionCount() ?? 0;
        while (m_ScenarioStep <= last && IsShown)
        {
            ScenarioActionBase action = m_scenarioInfo!.GetAction(m_ScenarioStep)!;
            m_currentActionInfo = action;
            IEAction = Run(Action(action));
            // Looks each frame instead of waiting for the routine, so that hiding the window gets
            // out of it too.
            while (IEAction is { IsOver: false } && IsShown)
                yield return Wait.Frame;
            // The touch that passed its last line has gone on already; one without lines is passed over.
            if (action is ScenarioTalkInfo talk ? talk.GetTalkCount() == 0 : action.IsAutoNext)
                m_ScenarioStep++;
            // An action that doesn't go on by itself holds the scene here until the step changes.
            // Talks are left out, as their touches have moved the step already.
            while (action is not ScenarioTalkInfo && m_ScenarioStep == action.Step && IsShown)
                yield return Wait.Frame;
        }
        if (IsFadeOut)
        {
            yield return UIManager.Instance.FadeUI.FadeOut(UI_Battle_FadeInOut.eTYPE.eCENTER);
        }
        else
        {
            // Without a fade the box folds up, and the wait is as long as the fold, so that
            // Release doesn't cut it off.
            layoutChat.Pose.ScaleTo(BoxClosed, 0.15f);
            yield return Wait.Game(0.15f);
        }
        Release();
    }

    /// <summary>
    /// Leaves StartAnimation_C running: it sees a step beyond the last, ends its loop and releases
    /// the window. The button goes so that this happens once.
    /// </summary>
    public void SkipScenario()
    {
        SoundManager.PlayUi("se_button");
        StopRoutines();
        m_ScenarioStep = m_CurrentChatStep = AfterAll;
        btnSkip.Object.Active = false;
    }

    /// <summary>
    /// The talk, its typing and the action are separate routines, each of which has to be stopped.
    /// No touch counts until another line begins.
    /// </summary>
    void StopRoutines()
    {
        IEChat?.Stop();
        talking?.Stop();
        IEAction?.Stop();
        IsTouchAble = false;
    }

    public void Release()
    {
        foreach (ParticleEffect effect in listParticle)
            ObjectFactory.DeactiveParticleEffect(effect.Alive(), true);
        listParticle.Clear();
        if (currentSound.Alive() is { IsPlaying: true } sound)
            SoundManager.Instance.StopES(sound);
        currentSound = null;
        // Stopped before the labels are emptied, or a line still being typed could write into them
        // again.
        StopRoutines();
        preloaded.ForEach(routine => routine.Stop());
        preloaded.Clear();
        InitChat();
        // Comes last; hiding also calls Disabled, and whoever waits for the scene can see by it
        // that it is over.
        Object.Active = false;
    }

    // ---- touches

    public void TouchScenario(ScenarioClick.eTYPE type)
    {
        // A plain touch goes on; the other kind skips, but not while the screen is fading.
        if (type == ScenarioClick.eTYPE.eNONE)
            TouchScenario();
        else if (!UIManager.Instance.IsFadeUIActive())
            SkipScenario();
    }

    /// <summary>Shows the whole line, or the next one.</summary>
    public void TouchScenario()
    {
        // Closed from the touch that leaves a line until the next line starts typing, so quick
        // touches can't jump over a line unseen.
        if (!IsTouchAble)
            return;
        SoundManager.PlayUi("se_button");
        IsTouchAble = false;
        // A line still being typed is shown whole, and touches count again at once. Only the next
        // touch leaves it.
        if (IEChat is { IsOver: false })
        {
            IEChat.Stop();
            ContentLabel.Text = m_ChatContent;
            IsTouchAble = true;
        }
        else if (m_currentActionInfo is null or ScenarioTalkInfo)
        {
            // Talk waits for this number to change. With three lines the touch on the third makes
            // it 4, which is beyond the last, so the scene's step rises as well. For a preloaded
            // talk only the line moves on.
            m_CurrentChatStep++;
            if (m_currentActionInfo is not null && m_CurrentChatStep > m_MaxChatStep)
                m_ScenarioStep++;
        }
    }

    // ---- talks

    Steps Talk(ScenarioTalkInfo talk)
    {
        m_MaxChatStep = talk.GetTalkCount();
        m_CurrentChatStep = 1;
        while (m_CurrentChatStep <= m_MaxChatStep)
        {
            ScenarioTalk line = talk.GetTalk(m_CurrentChatStep)!;
            // A -1 in either of the first two places means that the camera stays where it is.
            if (line.CameraMovePos is not ([-1, ..] or [_, -1, ..]))
            {
                MoveCamera(line.CameraMovePos, line.CameraMoveDuration);
                // MoveCamera returns at once, so the wait for the camera's arrival is here.
                yield return Wait.Game(line.CameraMoveDuration);
            }
            // The player's own name goes in as literal text, so that signs in it are not taken for
            // markup.
            string text = TextManager.Instance.GetClientText(line.TextDesc).Replace("{user}", Markup.Literal(UserInfo.Instance.name));
            // Has to be over before the typing starts, for it sets the text and its length.
            yield return Run(DisplayChat_C(line.ResName, text, line.Dir, line.Feeling));
            if (m_DicCharacter.TryGetValue(line.EmoticonCharId, out BattleObject? feeling))
                ShowEmoticon(feeling, line.EmoticonDir, line.EmoticonType);
            if (m_DicCharacter.TryGetValue(line.AniCharId, out BattleObject? acting))
                ShowCharAni(acting, line.AniList);
            // The box opens with the first line and stays open between lines; InitChat closes it
            // after the last.
            if (line.Step == 1)
            {
                layoutChat.Pose.ScaleTo(Vector3.One, 0.15f);
                yield return Wait.Game(0.15f);
            }
            IEChat = Run(StartChatAnimation_C());
            // Waits for a touch, not for the typing. It relies on each line's own step being the
            // number it was fetched by.
            while (m_CurrentChatStep == line.Step)
                yield return Wait.Frame;
            if (line.IsEmoticonEnd)
                emoticon.Enable = false;
        }
        InitChat();
    }

    Steps DisplayChat_C(string resId, string content, int dir, string feeling)
    {
        TextManager texts = TextManager.Instance;
        string figure = UtilFunc.GetNPCResName(resId);
        m_ChatSound = UtilFunc.GetNPCChatSound(resId) == "2" ? "se_talk_woman" : "se_talk_man";
        // Must come before the look-up below, which expects the figure to be there.
        CacheObjects([figure]);
        // A speaker who goes on talking stays as he stands, without appearing anew; only the skin
        // follows the feeling.
        if (figure != m_CurrentSelectObjName)
        {
            HideSpeaker();
            m_CurrentSelectObjName = figure;
            m_CurrentSelectedObj = m_CacheDic[figure];
            StandAt(m_CurrentSelectedObj, isLeft: dir == 1);
        }
        m_CurrentSelectedObj!.SetSkin(feeling.Length > 0 ? feeling : "default");
        m_ChatContent = content;
        maxChatCnt = content.Length;
        NameLabel.Text = texts.GetClientText(resId + "_NAME");
        LabelNickName.Text = texts.GetClientText(resId + "_NICK_NAME");
        ContentLabel.Text = "";
        // Follows the name by its width, so the name has to be set before. A name at x -300 that
        // is 80 wide puts the nickname at -215.
        LabelNickName.Pose.Position = new Vector3(NameLabel.Pose.X + NameLabel.Width + 5, LabelNickName.Pose.Y, 0);
        yield return Wait.Game(0.1f);
    }

    /// <summary>
    /// Figures are drawn looking to the left, and speakers look into the screen. They stand behind the speech box, in windows of
    /// every width.
    /// </summary>
    static void StandAt(SkeletonObject speaker, bool isLeft)
    {
        // 641 less 250 is 391: a speaker on the left stands at x -391, one on the right at 391,
        // both at y -351. The one on the left is turned by 180 degrees to look inwards.
        float edge = 641 - SpeakerPlace.X;
        speaker.Enable = true;
        speaker.Pose.Angles = new Vector3(0, isLeft ? 180 : 0, 0);
        speaker.Pose.Position = new Vector3(isLeft ? -edge : edge, -361 + SpeakerPlace.Y, 1);
        speaker.SetAnimation("appearance1", false, false);
        speaker.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
    }

    /// <summary>Each speaker's figure is made once.</summary>
    public void CacheObjects(IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            // Empty names and figures already made are passed over, so it may be called for every
            // line.
            if (name.Length == 0 || m_CacheDic.ContainsKey(name))
                continue;
            SkeletonObject speaker = new SceneObject(name, Object).Add<SkeletonObject>();
            speaker.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Npc", name), true, true);
            speaker.SetSortOrder(SpeakerOrder);
            // Brings the head bone to the wanted height: with the head at 156 the scale is 312 /
            // 156, which is 2. A figure without such a bone keeps scale 1.
            speaker.Pose.Scale = new Vector3(SpeakerHeight / (speaker.Figure.FindBone("head")?.Place.Y ?? SpeakerHeight));
            speaker.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
            speaker.Enable = false;
            m_CacheDic.Add(name, speaker);
        }
    }

    /// <summary>By the clock, for a frame may be longer or shorter than a letter takes.</summary>
    Steps StartChatAnimation_C()
    {
        const int Rate = 60;
        // Set even for an empty line, which the loop passes over, so that a touch can leave it.
        IsTouchAble = true;
        double begun = World.Clock.Real;
        for (int letters = 0; letters < maxChatCnt;)
        {
            // Sixty letters a second and one at the start: after half a second 31 are shown. The
            // limit keeps a long frame from reaching past the end of the text.
            letters = Math.Min(maxChatCnt, 1 + (int)Math.Round((World.Clock.Real - begun) * Rate));
            ContentLabel.Text = m_ChatContent[..letters];
            SoundManager.Instance.PlayES("Sound", m_ChatSound, false, 0.08f);
            yield return Wait.Frame;
        }
    }

    [Sample]
    void Sample()
    {
        // Loading comes first here too, since the animation plays whatever scene is set.
        LoadScenario(ScenarioManager.Instance.GetScenarioInfo(10101, (int)ScenarioInfo.eTYPE.eSTART)!);
        Run(StartAnimation_C("", false));
    }
}

/// <summary>Where the player touches to go on, or to skip the scene.</summary>
public sealed class ScenarioClick : Component
{
    public enum eTYPE { eNONE, eSKIP }

    public eTYPE type;

    /// <summary>
    /// Goes to the window that UIManager holds, with the kind set for this place.
    /// </summary>
    protected override void Clicked() => UIManager.Instance.ScenarioChat.TouchScenario(type);
}
