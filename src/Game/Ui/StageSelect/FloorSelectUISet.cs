/*
 * Shows one floor of the journey at one level, with ten stage buttons on one of three paths, and
 * leads to other floors and levels. Created makes the paths and buttons once; Load then moves and
 * refills them for each floor. Arrows, index and tabs find the map above them and come to Load
 * through ChangeLvl or StartFloorAni. A floor's id is its number times 100 plus its level, and
 * several methods count on that. The light, the current path pieces and the pulse belong to the
 * floor shown, so Load clears them before it sets them anew.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The map opens on this floor, or with the page of this stage.</summary>
public sealed record FloorArgs(int FloorId = 0, int StageId = 0) : MenuArgs;

/// <summary>The map of the journey, a floor at a time: ten stages along a path, and the ways to other floors and levels.</summary>
[Screen("ui_select_floor")]
[Menu(eFLOOR, "BATTLE_MODE_NAME_STAGE", Help = UIHelpDialog.eTYPE.eADVENTURE, Music = "bgm_world_01")]
public sealed class FloorSelectUISet : Component, IMenu
{
    /// <summary>
    /// Ten stages have nine gaps of two pieces each, which makes 18. A change to one number needs
    /// the other, and the tables of places below too.
    /// </summary>
    const int Stages = 10, PathPieces = 18;

    /// <summary>Where the stages lie, in one of three ways: ten of each after the other.</summary>
    public static readonly int[] STAGE_BTN_POS_X =
    [
        -281, -76, -263, -193, 43, 197, 125, 358, 524, 374,
        -182, -292, -253, -94, 120, 25, 245, 457, 532, 313,
        4, -235, -306, -190, -54, 184, 166, 362, 542, 367,
    ];

    public static readonly int[] STAGE_BTN_POS_Y =
    [
        149, 45, -93, -266, -169, -15, 165, 163, 16, -160,
        -245, -69, 154, 2, 96, -130, -136, -159, 18, 85,
        152, 146, -60, -265, -80, -175, 52, 155, 8, -130,
    ];

    [FromLayout] public BGSelectFloor bgFloor;
    [FromLayout] public Label labelFloorName, labelFloorIndex, labelLvl;
    [FromLayout] public Picture iconFloorIndexLeft, iconFloorIndexRight, bgBlack;
    [FromLayout] public Picture[] iconFloorDeco;
    [FromLayout] public SceneObject layoutLock, layoutLevelSelect, btnUp, btnDown;
    [FromLayout] public BtnFloorLvl btnBeforeLvl, btnNextLvl;
    [FromLayout] public TabFloorLvl[] tabFloorLvl;
    [FromLayout] public UIStageAchieveBox uiStageAchieveBox;

    /// <summary>The parts of the paths; each of the three hangs on an object of its own.</summary>
    readonly Picture[][] lines = new Picture[3][];

    readonly SceneObject[] lineBG = new SceneObject[3];
    ParticleEffect? peStageBtn;
    /// <summary>
    /// The two pieces that lead to the stage to be played next. Both are null when that stage isn't
    /// on this floor or is its first.
    /// </summary>
    Picture? currentLine1, currentLine2;
    Routine? pulse;

    /// <summary>
    /// Index i holds stage number i + 1.
    /// </summary>
    public UI_StageSelect_Button[] btnStage { get; } = new UI_StageSelect_Button[Stages];
    public FloorInfo? floorInfo { get; set; }

    protected override void Created()
    {
        // All three paths are drawn once; Load only switches between them.
        for (int way = 0; way < 3; way++)
            DrawPath(way);
        for (int i = 0; i < Stages; i++)
        {
            UI_StageSelect_Button button = btnStage[i] = UIManager.Make<UI_StageSelect_Button>("MainMenu", "btn_stage");
            button.Object.SetParent(Object, false);
            button.Init(i + 1);
        }
        layoutLevelSelect.Pose.Position = new Vector3(ScreenManager.Instance.AddWidth < 14 ? -521 : -526, layoutLevelSelect.Pose.Y, 0);
    }

    protected override void Enabled()
    {
        // Starts the walk along the path again for the floor that is already loaded. Before the
        // first Load there are no pieces and nothing happens.
        ShowWayOn();
        if (peStageBtn == null)
            return;
        peStageBtn.Object.Active = true;
        peStageBtn.Play();
    }

    protected override void Disabled()
    {
        bgBlack.Object.Active = false; // a change of floor may have been cut short
        if (peStageBtn != null)
            peStageBtn.Object.Active = false;
    }

    /// <summary>From each stage to the next: two pieces, which bend a little.</summary>
    void DrawPath(int way)
    {
        // Bend is how far the middle is pushed aside, Around the space left free about each stage.
        const float Bend = 16, Around = 46;
        lineBG[way] = new SceneObject($"path {way + 1}", Object);
        lines[way] = new Picture[PathPieces];
        for (int i = 0; i < Stages - 1; i++)
        {
            Vector2 from = PlaceOf(way, i), to = PlaceOf(way, i + 1), along = Vector2.Normalize(to - from);
            // The direction turned by a quarter gives the side to which the middle moves, and even
            // and odd gaps bend opposite ways. On the first path, from (-281, 149) to (-76, 45),
            // the middle (-178.5, 97) moves to about (-171, 111).
            Vector2 middle = (from + to) / 2 + (i % 2 == 0 ? Bend : -Bend) * new Vector2(-along.Y, along.X);
            // The gap after stage index i owns pieces 2i and 2i + 1, so index 3 to index 4 has
            // pieces 6 and 7. Load finds them by the same rule.
            lines[way][2 * i] = Piece(from + along * Around, middle);
            lines[way][2 * i + 1] = Piece(middle, to - along * Around);
        }

        // The width is cut down to whole tiles of 22, so a stretch of 100 gives 88. The piece lies
        // centred between its ends, which shares the rest out on both sides.
        Picture Piece(Vector2 from, Vector2 to)
        {
            Vector2 step = to - from;
            Picture piece = new SceneObject("step", lineBG[way]).Add<Picture>();
            (piece.Image, piece.Tiled, piece.Depth) = ("journey-path", true, 5);
            (piece.Width, piece.Height) = ((int)(step.Length() / 22) * 22, 16);
            piece.Pose.Position = new Vector3((from + to) / 2, 0);
            piece.Pose.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(step.Y, step.X));
            return piece;
        }
    }

    /// <summary>
    /// The tables hold the three paths one after the other. Way 1, stage index 2 is entry 12, which
    /// is (-253, 154).
    /// </summary>
    static Vector2 PlaceOf(int way, int stage) => new(STAGE_BTN_POS_X[way * Stages + stage], STAGE_BTN_POS_Y[way * Stages + stage]);

    // ---- the menu

    public void Open(Visit visit)
    {
        floorInfo = null;
        Init();
        FloorArgs? args = visit.Args as FloorArgs;
        // A floor id goes before a stage id. Without usable arguments the floor saved as last
        // played is shown.
        if (args is { FloorId: not 0 })
            Load(args.FloorId);
        else if (args is not null && WorldMapManager.Instance.GetStageInfo(args.StageId) is { } stage)
        {
            if (!Load(stage.floorId)) // else it first shows how the stage opens
                UIManager.Instance.LoadStageInfo(stage);
        }
        else
            Load(OptionManager.Instance.GetIntPrefs("lastPlayFloorId", 101, true));
    }

    /// <summary>
    /// The map may be kept although it has never loaded a floor; Refresh catches that case.
    /// </summary>
    public bool IsKept(Visit visit) => visit.From is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO or eFISSURE_DUNGEON or eRUNE_DUNGEON;

    /// <summary>Whoever comes back from a battle in a fissure hasn't seen the map yet.</summary>
    public void Refresh(Visit visit)
    {
        if (floorInfo is null)
            Open(visit);
    }

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;

    public void Init() => bgBlack.Object.Active = false;

    // ---- a floor

    /// <summary>Shows a floor; a number that the journey doesn't know any more leads to its beginning. True when a stage is shown opening.</summary>
    public bool Load(int floorId)
    {
        WorldMapManager journey = WorldMapManager.Instance;
        // The light of the floor before must go first, since ShowNext may put another into the
        // same field.
        DropEffect();
        FloorInfo floor = floorInfo = journey.GetFloor(floorId) ?? journey.GetFloor(journey.startFloorId)!;
        // The three paths take turns: floors 1, 4 and 7 use way 0, floors 2, 5 and 8 use way 1.
        int number = floor.FloorNumber, way = (number - 1) % 3;
        TextManager texts = TextManager.Instance;
        labelFloorName.Text = texts.GetClientText($"FLOOR_SELECT_NAME_{number}");
        labelFloorIndex.Text = $"{number}{texts.GetClientText("CODE_1377")}";
        UtilFunc.SetTitle(labelFloorIndex, iconFloorIndexLeft, iconFloorIndexRight, 5, false);
        for (int i = 0; i < iconFloorDeco.Length; i++)
            iconFloorDeco[i].Alpha = i + 1 == number ? 1 : 0.01f;
        bgFloor.Load(floor);
        labelLvl.Text = texts.GetClientText($"LVL_{floor.lvl}");
        foreach (TabFloorLvl tab in tabFloorLvl)
            tab.Load(floor.lvl);
        layoutLock.Active = !journey.IsOpenLvl(floor.lvl);
        btnUp.Active = number != 1;
        // Dividing the id by 100 drops the level and leaves the floor's number, as 402 gives 4.
        btnDown.Active = number != journey.endFloorId / 100;
        for (int i = 0; i < lineBG.Length; i++)
            lineBG[i].Active = i == way;

        OptionManager options = OptionManager.Instance;
        int opening = options.GetIntPrefs("open_stage_ani", journey.GetFloor(journey.startFloorId)!.startStageId, true);
        // The stage whose lock is to burst is read and cleared at once, so a later Load finds 0
        // and doesn't repeat it.
        options.Save("open_stage_ani", 0, true);
        bool opens = false;
        // The walk is stopped while its pieces are forgotten. ShowWayOn starts a new one after the
        // loop has found the pieces of this floor.
        pulse?.Stop();
        (currentLine1, currentLine2) = (null, null);
        // The floor must have at least ten stages in the order of the path, for the loop reads
        // indexes 0 to 9 without asking.
        List<StageInfo> stages = floor.GetStageInfoList();
        for (int i = 0; i < Stages; i++)
        {
            btnStage[i].Pose.Position = new Vector3(PlaceOf(way, i), 0);
            btnStage[i].Load(stages[i]);
            // ShowNext is called for its light as well as for its answer, and a true answer stays
            // true for the rest of the loop.
            if (stages[i].IsNowStage())
                opens |= ShowNext(btnStage[i], stages[i], floor.lvl, stages[i].Id == opening);
            // The first stage has no path to it. For index 4 the pieces are 6 and 7.
            if (i > 0)
                ShowPathTo(stages[i], lines[way][2 * i - 2], lines[way][2 * i - 1]);
        }
        uiStageAchieveBox.Load(floor.Id);
        ShowWayOn();
        if (UserInfo.Instance.FirstClearFloorId != 0)
            UIManager.Instance.MainMenuTutorial.StartStep16(true);
        return opens;
    }

    /// <summary>A light on the stage that comes next. Where a boss waits, and at the very first, its lock bursts before.</summary>
    bool ShowNext(UI_StageSelect_Button button, StageInfo stage, int lvl, bool isNew)
    {
        int number = stage.GetStageNumber();
        (string kind, Vector2 shift) = number switch
        {
            5 => ("mboss", new Vector2(2, 2)),
            10 => ("boss", new Vector2(1, 15)),
            _ => ("normal", new Vector2(1, 0)),
        };
        // The name is put together from kind and level: stage 5 at level 2 asks for
        // eff_stage_mboss_2. The result may be null, and then the stage goes without a light.
        peStageBtn = ObjectFactory.ActiveLoopParticleEffect("UIEffect", $"eff_stage_{kind}_{lvl}", false);
        if (peStageBtn != null)
            peStageBtn.Pose.WorldPosition = new Vector3(button.Pose.WorldPosition.X + shift.X, button.Pose.WorldPosition.Y + shift.Y, 1100);
        // The numbers form one pattern, so isNew counts for all three. Any other stage gets its
        // light at once and the answer is false.
        if (isNew && number is 1 or 5 or 10)
        {
            // The light is handed to the button unplayed. The answer true keeps Open from laying
            // the stage's page over the burst.
            button.StartUnLockStage(peStageBtn);
            return true;
        }
        if (peStageBtn != null)
            peStageBtn.Play();
        return false;
    }

    void ShowPathTo(StageInfo stage, Picture first, Picture second)
    {
        const float StillToCome = 0.3f; // and yet it tells which stage comes when
        first.Alpha = second.Alpha = stage.IsOpenStage() ? 1 : StillToCome;
        // Remembers the pieces for ShowWayOn, which runs after all stages are loaded.
        if (stage.IsNowStage())
            (currentLine1, currentLine2) = (first, second);
    }

    void DropEffect()
    {
        ObjectFactory.DeactiveParticleEffect(peStageBtn, false);
        peStageBtn = null;
    }

    void ShowWayOn()
    {
        if (currentLine1 != null && currentLine2 != null)
            pulse = Run(WayOn.Walk(currentLine1, currentLine2));
    }

    // ---- other floors and levels

    /// <summary>The same floor, easier or harder. A level that is still closed is shown behind its lock.</summary>
    public void ChangeLvl(int lvl)
    {
        // Puts the id together from number and level: floor 4 at level 2 is 402. If there is no
        // such floor, the map stays as it is.
        if (floorInfo is { } shown && WorldMapManager.Instance.GetFloor(shown.FloorNumber * 100 + lvl) is { } floor)
            Load(floor.Id);
    }

    public void StartFloorAni(int floorId)
    {
        // The black picture covers everything before Load changes the floor, so the change itself
        // isn't seen; then it fades away.
        bgBlack.Object.Active = true;
        bgBlack.Alpha = 1;
        Load(floorId);
        Run(StartFloorAni_C());
    }

    Steps StartFloorAni_C()
    {
        const float Fade = 0.4f;
        bgBlack.FadeTo(0, Fade);
        // Waits as long as the fade lasts, so the picture is switched off only when it is clear.
        yield return Wait.Game(Fade);
        bgBlack.Object.Active = false;
    }

    [Sample]
    void Sample()
    {
        foreach ((int id, int stars) in (ReadOnlySpan<(int, int)>)[(10101, 3), (10102, 3), (10103, 2), (10104, 3), (10105, 1), (10106, 3)])
            WorldMapManager.Instance.GetStageInfo(id)!.grade = stars;
        Load(101);
    }
}

/// <summary>The land of a floor, behind its path.</summary>
public sealed class BGSelectFloor : Component
{
    /// <summary>
    /// Lands that were made once are kept by number and only hidden, so coming back to a floor
    /// doesn't create its land again.
    /// </summary>
    readonly Dictionary<int, Widget> m_DicFloorBG = [];

    public FloorInfo? floorInfo { get; private set; }
    Widget? shown;

    public void Load(FloorInfo floorInfo)
    {
        this.floorInfo = floorInfo;
        SettingBG(floorInfo.FloorNumber);
    }

    public void SettingBG(int mapIdx)
    {
        if (shown != null)
            shown.Object.Active = false;
        // A number not found here sets shown to null. If the land can't be created either, it
        // stays null, nothing is kept, and the next call with that number tries again.
        if (!m_DicFloorBG.TryGetValue(mapIdx, out shown))
        {
            SceneObject? land = ResourceManager.CreateInstance("Floor", $"floor_{mapIdx}_bg");
            if (land == null)
                return;
            land.SetParent(Object, false);
            land.SetLayerOfAll(Object.Layer);
            m_DicFloorBG[mapIdx] = shown = land.Get<Widget>()!;
        }
        shown.Object.Active = true;
    }
}

/// <summary>One floor up or down.</summary>
public sealed class BtnFloorBeforeNext : Component
{
    public enum eTYPE { eBEFORE, eNEXT }

    public eTYPE type;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        FloorSelectUISet map = Object.GetAbove<FloorSelectUISet>()!;
        if (map.floorInfo is not { } floor)
            return;
        // Both must agree, the neighbour's id and the number's place among the floors of this
        // level. The sound comes even at the end of the journey.
        bool isThere = type == eTYPE.eNEXT
            ? floor.NextFloorId != 0 && floor.FloorNumber < WorldMapManager.Instance.GetFloorInfoList(floor.lvl).Count
            : floor.beforeFloorId != 0 && floor.FloorNumber > 1;
        if (isThere)
            map.StartFloorAni(type == eTYPE.eNEXT ? floor.NextFloorId : floor.beforeFloorId);
    }
}

/// <summary>A floor in the index of all floors.</summary>
public sealed class BtnFloorDeco : Component
{
    /// <summary>
    /// The floor's number without a level; Clicked adds the level that is shown, so the index stays
    /// within it.
    /// </summary>
    public int FloorIndex = 1;

    protected override void Clicked()
    {
        FloorSelectUISet map = Object.GetAbove<FloorSelectUISet>()!;
        if (map.floorInfo is not { } shown || shown.FloorNumber == FloorIndex || WorldMapManager.Instance.GetFloor(FloorIndex * 100 + shown.lvl) is not { } floor)
            return;
        SoundManager.PlayUi("se_button");
        map.StartFloorAni(floor.Id);
    }
}

/// <summary>The next level, or the one before; after the last comes the first.</summary>
public sealed class BtnFloorLvl : Component
{
    public enum eTYPE { eBEFORE, eNEXT }

    public eTYPE type;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        FloorSelectUISet map = Object.GetAbove<FloorSelectUISet>()!;
        int lvl = (map.floorInfo?.lvl ?? 1) + (type == eTYPE.eNEXT ? 1 : -1);
        // Runs round in a circle: one past MAX_LVL becomes 1, and 0 becomes MAX_LVL. A closed
        // level isn't passed over, since ChangeLvl shows it with its lock.
        map.ChangeLvl(lvl > FloorInfo.MAX_LVL ? 1 : lvl < 1 ? FloorInfo.MAX_LVL : lvl);
    }
}

/// <summary>One of the levels. Unlike the arrows beside them, these lead only to levels that are open.</summary>
public sealed class TabFloorLvl : UITabBase
{
    public int lvl = 1;

    [FromLayout] public SceneObject IconLock;

    bool IsOpen => WorldMapManager.Instance.IsOpenLvl(lvl);

    public override void Init()
    {
        base.Init();
        labelText.Text = TextManager.Instance.GetClientText($"LVL_{lvl}");
    }

    public void Load(int currentLvl)
    {
        // Called by the map at each Load, so the marked tab follows the level however it was
        // changed, by arrow or by tab.
        Select(lvl == currentLvl);
        IconLock.Active = !IsOpen;
    }

    protected override void Clicked()
    {
        // A closed level never reaches the base class, so the tab isn't chosen and the map keeps
        // its level.
        if (IsOpen)
            base.Clicked();
        else
            DialogManager.Notice(TextManager.Instance.GetClientText("FLOOR_LEVEL_CLOSED"));
    }

    protected override void Open() => Object.GetAbove<FloorSelectUISet>()!.ChangeLvl(lvl);
}
