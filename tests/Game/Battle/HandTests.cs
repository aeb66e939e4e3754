/*
 * Plays a battle through simulated fingers and checks what the hero, the camera and the player's
 * screen make of them. The constructor prepares managers, camera and interface and ends with
 * Begin, which runs the battle up to the hero's turn. Touch turns tile names into finger steps
 * with the help of At, and Way reads the drawn path back. Two records must be kept apart:
 * fight.Told holds the battle's situations, screens.Told what the player was told. The skill tests
 * start with Choose, which lets the hero aim a Bolt that notes its uses.
 */
using System.Globalization;
using System.Xml;
using static Cairnwake.Game.SkillAim;

namespace Cairnwake.Tests;

/// <summary>A hero who is played by hand: a finger on the map, and what comes of it.</summary>
public sealed class HandTests : ScreenTest
{
    /// <summary>
    /// Rows are parted by slashes, and tiles are named column first, both counted from 0. So the
    /// hero A stands on 2,2, his friend B on 5,5, and the foes a and b on 3,3 and 5,2. The touches
    /// in the tests rely on these places.
    /// </summary>
    const string Field = "......../......../..A..b../...a..../......../.....B..";

    readonly DungeonCamera camera;
    readonly Screens screens = new();
    Skirmish fight;
    BattleObject hero;

    /// <summary>Remembers what the player was told. There is one button, on a tile's place.</summary>
    sealed class Screens : BattleHud
    {
        public List<string> Told { get; } = [];
        public Func<Vector2, bool> Button { get; set; } = _ => false;
        public bool Bar { get; private set; }

        public override bool ContainsBattleButton(Vector2 screenPoint) => Button(screenPoint);
        /// <summary>
        /// The strip reaches from the lower edge at -360 up to -240, with 0,0 in the middle of a
        /// screen of 1280 by 720. The test of foes behind the buttons has one row on either side of
        /// that border, 250 and 200.
        /// </summary>
        public override IEnumerable<Area> Covers(BattleObject? led) => [new(-640, -360, 1280, 120)];
        public override void SetActiveBottomBar(bool active) => Bar = active;
        public override void SettingBehaviorBar(BattleCharacter character, bool first) => Bar = true;
        public override void SetNotiText(string text) => Told.Add(text);
        public override void Say(BattleTile over, string textKey) => Told.Add($"{textKey} {Name(over)}");
        /// <summary>
        /// A null is noted as well, so a test that compares the whole list notices a page that
        /// closes unasked.
        /// </summary>
        public override void ShowDetail(BattleObject? whom) => Told.Add(whom == null ? "no page" : $"page {Name(whom.CurrentTile!)}");
    }

    /// <summary>
    /// The test framework makes a new instance for each test case, so no row sees the battle of
    /// another. HUD, camera and panel have to be there before Begin, which already lets four
    /// seconds of battle run with them.
    /// </summary>
    public HandTests()
    {
        Skirmish.Prepare();
        AreaManager.Instance.Parse("Area");
        PlayManager.Instance.Hud = screens;
        camera = new SceneObject("battle camera").Add<DungeonCamera>();
        camera.ResistTouch();
        Hub.UICamPanel = new SceneObject("battle interface").Add<UICamPanel>();
        Stage.Add<DungeonUICamera>();
        Begin(Field);
    }

    /// <summary>
    /// The attribute tells the compiler that both fields are set on return. Without it the
    /// constructor would be warned about for leaving them null.
    /// </summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(fight), nameof(hero))]
    void Begin(string board)
    {
        // Five action points are the budget that the tests count down from, one for a step.
        // Accuracy 200 against no dodge and no block keeps chance out of the stroke that the
        // simple mode's walk deals to a.
        fight = Skirmish.Begin(board, false, false, new Skirmish.Soldier('A', (eSTATUS.eAP, 5), (eSTATUS.eSPEED, 20), (eSTATUS.eACCURACY, 200)), new Skirmish.Soldier('a', (eSTATUS.eBLOCK, 0), (eSTATUS.eDODGE, 0)));
        hero = fight['A'];
        // Time for the opening to pass. If it took longer, or somebody else came first, the
        // assertion stops the test here and not at some puzzling later place. What the opening
        // announced is then forgotten, so that lists of situations start empty.
        Seconds(4);
        Assert.Equal(StateBase.eSTATE.eTURN, hero.CurrentStateType);
        fight.Told.Clear();
    }

    static string Name(BattleTile tile) => $"{tile.m_Index.x},{tile.m_Index.y}";

    /// <summary>
    /// A name without exactly one comma throws. A place beside the map isn't checked here, so the
    /// tests name such a place "out" and leave it to At.
    /// </summary>
    static BattleTile Tile(string name) => name.Split(',') is [var x, var y] ? BattleMapManager.Instance.GetBattleTile(int.Parse(x), int.Parse(y))! : throw new FormatException(name);

    /// <summary>
    /// The tile he stands on is not part of it: a finger drawn over 2,2 3,2 4,2 gives "3,2 4,2",
    /// and no way gives an empty text.
    /// </summary>
    string Way => string.Join(' ', hero.MovePath.Select(Name));

    /// <summary>The middle of a tile as a finger's step names it; "out" is far beside the map, behind 0,2.</summary>
    string At(string tile)
    {
        // Finger steps count from the middle of the screen, hence the half of 1280 by 720 that is
        // taken off. The camera is asked at the moment of the call, so a step made after the map
        // has moved still meets its tile. The invariant culture keeps a decimal comma from being
        // read as the one between x and y.
        Vector2 at = camera.View.ToScreen(tile == "out" ? Tile("0,2").Pose.WorldPosition + new Vector3(-850, 510, 0) : Tile(tile).Pose.WorldPosition) - new Vector2(640, 360);
        return string.Create(CultureInfo.InvariantCulture, $"{at.X},{at.Y}");
    }

    /// <summary>A finger comes down on the first tile, rests a while on each, and lifts from the last one.</summary>
    void Touch(string tiles, string end = "up", int id = 0)
    {
        // A single tile makes a tap. With an empty end the finger stays down, so a test can look
        // at what happens before it lifts or leave it there for another finger with its own id.
        string[] way = tiles.Split(' ');
        Finger($"down {At(way[0])}; wait 2", id);
        foreach (string tile in way.Skip(1))
            Finger($"move {At(tile)}; wait 2", id);
        if (end.Length > 0)
            Finger(end, id);
    }

    /// <summary>Nobody is lost in a crowd. But who acts is always whole, and everybody is while nobody chooses.</summary>
    [Fact]
    public void Who_hides_a_foe_is_seen_through_while_the_player_chooses()
    {
        BattleObject friend = fight['B'], foe = fight['a'];
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList) // on a bare map they have no size
            unit.Pose.Scale = BattleObject.DEFAULT_SCALE;
        Assert.Equal(1, Seen(friend));
        // The friend stands a little lower and nearer than the foe and so covers him. After the
        // swap below it is the hero who covers the foe, and he stays whole because it is his turn.
        // Then the friend joins him there and fades again, until automatic play leaves nothing to
        // choose.
        friend.Position = foe.Position - new Vector3(0, 20, 1);
        Assert.InRange(Seen(friend), 0.2f, 0.8f);
        (friend.Position, hero.Position) = (hero.Position, friend.Position);
        Assert.Equal((1, 1), (Seen(friend), Seen(hero)));
        friend.Position = hero.Position;
        Assert.InRange(Seen(friend), 0.2f, 0.8f);
        PlayManager.Instance.AutoMode = true;
        Assert.Equal(1, Seen(friend));

        float Seen(BattleObject unit)
        {
            // Half a second lets the fading end before the value is read.
            Seconds(0.5f);
            return unit.m_Skel.Figure.Alpha;
        }
    }

    /// <summary>
    /// x and y say where on the screen the hero's face is put, counted from the middle, with 360 as
    /// the upper edge. At 0,325 the face is where the name stands, so the name vanishes; at 0,240
    /// it is below it, and at 300,325 beside it.
    /// </summary>
    [Theory]
    [InlineData(0, 325, 0)]
    [InlineData(-200, 340, 0)]
    [InlineData(0, 240, 1)]
    [InlineData(300, 325, 1)]
    public void The_battles_name_goes_where_somebody_has_his_face(int x, int y, float seen)
    {
        SceneObject name = Hub.UICamPanel!.BattleTurnBar.labelDungeonName.Object.Parent!;
        name.Active = true;
        Vector3 face = hero.m_Skel.GetBonePosition(GlobalVariable.STR_BONE_EYE);
        // The camera goes to the face less the wanted offset, scaled from 360 to the present zoom,
        // which puts the face exactly at that offset. The others are moved onto the hero so that
        // no second face decides the result.
        BattleCamera.JumpTo(new Vector2(face.X, face.Y) - new Vector2(x, y) * camera.OrthoSize / 360, anywhere: true);
        foreach (char other in "Bab")
            fight[other].Position = hero.Position;
        Seconds(0.5f);
        Assert.Equal(seen, name.Get<Widget>()!.Alpha);
        // The title of a skill takes the same place. It hides the name whatever the faces do, and
        // three seconds later the name is back to what the row expects.
        Hub.UICamPanel.StartSkillTitleAni("in its place");
        Seconds(1);
        Assert.Equal(0, name.Get<Widget>()!.Alpha);
        Seconds(2);
        Assert.Equal(seen, name.Get<Widget>()!.Alpha);
    }

    /// <summary>
    /// Drawing costs nothing yet: five points are left until the tap, and two tiles then leave
    /// three. The tap may be anywhere harmless, here on the far corner 0,5.
    /// </summary>
    [Fact]
    public void A_way_is_drawn_and_waits_for_a_tap()
    {
        Touch("2,2 3,2 4,2");
        Assert.Equal(("3,2 4,2", StateBase.eSTATE.eTURN, 5), (Way, hero.CurrentStateType, PlayManager.Instance.RemainAP));
        Assert.Contains(World.Scene.All<ParticleEffect>(), effect => effect.EffectName == "eff_tile_line_buff" && effect.Position == Tile("4,2").GetEffectPos());
        fight.Told.Clear();
        Touch("0,5");
        Assert.Equal(StateBase.eSTATE.eMOVE, hero.CurrentStateType);
        Touch("0,5"); // too late for another one
        Seconds(3);
        Assert.Equal((Tile("4,2"), 3, StateBase.eSTATE.eTURN), (hero.CurrentTile, PlayManager.Instance.RemainAP, hero.CurrentStateType));
        // Two state changes frame the walk, into eMOVE and back to eTURN, with one eMOVING for
        // each of the two tiles. eEND_MOVE comes after the second change, so whoever hears it
        // finds the hero in his turn again. The first word of a line is its situation.
        Assert.Equal(
            ["eCHANGE_STATE_BEFORE", "eCHANGE_STATE_AFTER", "eEND_SETTING_MOVE_PATH", "eSTART_MOVE", "eMOVING", "eMOVING", "eCHANGE_STATE_BEFORE", "eCHANGE_STATE_AFTER", "eEND_MOVE"],
            fight.Told.Select(line => line.Split(' ')[0]));
    }

    /// <summary>What it does is settled where it comes down, and it does nothing else.</summary>
    [Theory]
    [InlineData("", "2,2 3,2 3,3 4,3", "way 3,2 3,3 4,3")] // through a foe
    [InlineData("", "2,2 3,2 4,2 3,2", "way 3,2")] // back again
    [InlineData("", "2,2 3,2 2,2", "way")]
    [InlineData("", "2,2 4,2", "way 3,2 4,2")] // a fast finger
    [InlineData("", "2,2 3,2 out", "way 1,2 0,2")]
    [InlineData("", "2,2 out", "way 1,2 0,2")]
    [InlineData("", "3,3", "way, looks at 3,3")]
    [InlineData("", "3,3 6,3", "way, map moves")]
    [InlineData("", "1,4 4,4", "way, map moves")]
    [InlineData("", "1,4", "way")]
    [InlineData("3,3", "1,4", "way")]
    [InlineData("3,3", "3,3", "way, page 3,3")]
    [InlineData("2,2 3,2", "1,4", "walks")]
    [InlineData("2,2 3,2", "3,3", "walks")] // and doesn't look at the foe
    [InlineData("2,2 3,2", "3,2", "walks")]
    [InlineData("2,2 3,2", "out", "way 3,2")]
    [InlineData("2,2 3,2", "1,4 3,4", "way 3,2, map moves")]
    [InlineData("2,2 3,2", "3,2 4,2", "way 3,2 4,2")]
    [InlineData("2,2 3,2", "3,2 2,2", "way")]
    [InlineData("2,2 3,2 3,3", "1,4", "way 3,2 3,3")] // nobody can stay on a foe's tile
    public void A_touch_has_one_meaning(string before, string touch, string meaning)
    {
        // The touch before is part of the row's setting. Its messages are cleared and the camera's
        // place is taken after it, so that only the second touch is judged.
        if (before.Length > 0)
            Touch(before);
        screens.Told.Clear();
        Vector3 view = camera.Pose.Position;
        Touch(touch);
        BattleObject foe = fight['a'];
        // The outcome is put into words so that one text can rule out all other effects: a row
        // that expects "way" fails if a foe is marked, a page opens or the map moves. The foe's
        // mark counts only without a way, and the camera's movement is not held against a walk.
        string happened = hero.CurrentStateType == StateBase.eSTATE.eMOVE ? "walks" : $"way {Way}".Trim();
        if (foe.Marks.MoveMarkEffectType == BattleObject.eMOVE_MARK.eATK && hero.MovePath.Count == 0 && hero.CurrentStateType == StateBase.eSTATE.eTURN)
            happened += ", looks at 3,3";
        if (hero.CurrentStateType == StateBase.eSTATE.eDETAIL)
            happened += $", {string.Join(", ", screens.Told)}";
        else if (Vector3.Distance(camera.Pose.Position, view) > 1 && happened != "walks")
            happened += ", map moves";
        Assert.Equal(meaning, happened);
        // The bar of actions belongs to a turn in which nothing is drawn. A way, a walk or a page
        // has to take it off.
        Assert.Equal(hero.MovePath.Count == 0 && hero.CurrentStateType == StateBase.eSTATE.eTURN, screens.Bar);
    }

    [Fact]
    public void Who_wants_to_stay_on_a_foe_is_told_so()
    {
        // The way ends on the foe a at 3,3. The second assertion is needed because a missing text
        // that came out empty on both sides would satisfy the first.
        Touch("2,2 3,2 3,3");
        Assert.Equal([TextManager.Instance.GetClientText("CODE_1243")], screens.Told);
        Assert.NotEmpty(screens.Told[0]);
    }

    [Theory]
    [InlineData("4,2 5,2", true)]
    [InlineData("4,2", false)]
    [InlineData("2,2 4,2", false)] // only the map
    public void Who_would_lead_a_hero_on_after_his_walk_is_told_so(string touch, bool told)
    {
        // This walk ends on 4,2 and uses up the turn's one walk, though three points are left. The
        // hint needs a finger that starts on him and leaves his tile; a tap on him, or a drag from
        // the tile he came from, asks for nothing.
        Touch("2,2 3,2 4,2");
        Touch("0,5");
        Seconds(3);
        screens.Told.Clear();
        Touch(touch);
        Assert.Equal(told, screens.Told.Contains(TextManager.Instance.GetClientText("BATTLE_NO_STEPS")));
    }

    /// <summary>While he still draws: behind the foe he would need a step more than he has.</summary>
    [Theory]
    [InlineData("2,2 3,2 4,2 5,2", false)]
    [InlineData("2,2 2,1 3,1 4,1 5,1 5,2", true)]
    public void A_way_that_can_not_go_on_behind_a_foe_is_told_so(string way, bool told)
    {
        // The finger stays down, so the hint must come while drawing. Both ways end on the foe b
        // at 5,2. The first takes three of five steps and leaves two to pass him; the second takes
        // all five, and the tile behind him would be a sixth.
        Touch(way, "");
        Assert.Equal(told ? [TextManager.Instance.GetClientText("BATTLE_NO_WAY_ON")] : [], screens.Told);
    }

    /// <summary>Only drawing leads him there. Whoever tries again hasn't read it.</summary>
    [Fact]
    public void Who_taps_a_tile_that_the_hero_could_reach_is_told_to_draw()
    {
        // The first two tiles are next to the hero. 7,5 is eight steps away and he has five, so
        // drawing would not help and nothing is said.
        Touch("2,3");
        Touch("2,1");
        Touch("7,5"); // too far away
        string draw = TextManager.Instance.GetClientText("BATTLE_DRAW_WAY");
        Assert.Equal([draw, draw], screens.Told);
    }

    [Fact]
    public void In_the_simple_mode_the_walk_starts_as_the_finger_lifts()
    {
        // No second tap is needed in this mode, so a way that ends on a foe is dropped at once.
        // The longer one passes him: three steps leave two points, and a is hurt on the way.
        PlayManager.Instance.MoveMode = PlayManager.eMOVE_MODE.eSIMPLE;
        Touch("2,2 3,2 3,3");
        Assert.Equal(("", StateBase.eSTATE.eTURN), (Way, hero.CurrentStateType));
        Touch("2,2 3,2 3,3 3,4");
        Seconds(4);
        Assert.Equal((Tile("3,4"), 2), (hero.CurrentTile, PlayManager.Instance.RemainAP));
        Assert.Contains(fight.Told, line => line.StartsWith("eDAMAGED_AFTER a"));
    }

    /// <summary>
    /// It calls back while the situation is being announced. A test sees the battle as other
    /// listeners see it at that moment, which a look after Seconds could not show.
    /// </summary>
    sealed class Ear(eSITUATION awaited, Action heard) : BattleEffectInterface
    {
        public int GetPriority() => 0;

        public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            if (situation == awaited)
                heard();
            return true;
        }
    }

    /// <summary>Whoever hears that the walk is over finds neighbours who protect each other already.</summary>
    [Fact]
    public void Who_has_come_to_a_friend_is_protected()
    {
        BattleObject friend = fight['B'];
        List<int> together = [];
        // The walk of five steps ends on 5,4, next to the friend on 5,5, and the count of 2 is
        // hero and friend. It is taken inside eEND_MOVE, so a link that is made afterwards would
        // come too late. The list also shows that the end is announced once.
        PlayManager.Instance.AddBattleEffect(hero, new Ear(eSITUATION.eEND_MOVE, () => together.Add(PlayManager.Instance.ShieldLinks.GetShieldLinkCount(friend))));
        Touch("2,2 3,2 4,2 4,3 4,4 5,4");
        Touch("5,4");
        Assert.False(PlayManager.Instance.IsOnShieldLink(friend));
        Seconds(3);
        Assert.Equal([2], together);
    }

    [Fact]
    public void A_revival_is_seen_before_the_turn_goes_on()
    {
        BattleObject fallen = fight['b'];
        (BattleStatus status, BattleTile place) = (fallen.Status, fallen.CurrentTile!);
        fallen.ChangeState(StateBase.eSTATE.eDEAD);
        Seconds(3);
        Assert.Null(place.m_BattleObject);
        // The revival is put in reserve while the hero walks, so it is due when the walk ends. The
        // loop stops at the frame in which he leaves eMOVE, and its limit of 300 makes a walk
        // without end a failure and not a hang.
        Touch("2,2 3,2");
        Touch("3,2");
        PlayManager.Instance.Fallen.AddReserveResurrectionInfo(fallen.Group, fallen.CharacterID, status, place, 50);
        for (int i = 0; i < 300 && hero.CurrentStateType == StateBase.eSTATE.eMOVE; i++)
            Frames();
        Assert.Equal((StateBase.eSTATE.eWAIT, 150), (hero.CurrentStateType, place.m_BattleObject!.Status.CurrentHP));
        // He waits about a second: still at 0.9, no longer at 1.1. The previous state must read
        // eMOVE and not eWAIT, so the turn goes on as it does after any walk.
        Seconds(0.9f);
        Assert.Equal(StateBase.eSTATE.eWAIT, hero.CurrentStateType);
        Seconds(0.2f);
        Assert.Equal((StateBase.eSTATE.eTURN, StateBase.eSTATE.eMOVE), (hero.CurrentStateType, hero.StateMachine.PreviousState!.State));
        Touch("3,2 4,2");
        Assert.Equal("", Way); // he has walked in this turn
    }

    /// <summary>A boss, whose death is shown later, once went on hearing fingers, and held its whole battle with that.</summary>
    [Fact]
    public void Whoever_leaves_at_once_hears_no_finger_any_more()
    {
        Leaving state = new((BattleCharacter)fight['b']);
        fight['b'].StateMachine.ChangeState(state);
        Touch("1,4");
        // HasLeft shows that the state was really entered. Without it, a count of 0 would prove
        // nothing.
        Assert.Equal((true, 0), (state.HasLeft, state.Heard));
    }

    sealed class Leaving(BattleCharacter owner) : StateBase(eSTATE.eDEAD, owner)
    {
        public bool HasLeft { get; private set; }
        public int Heard { get; private set; }

        public override void OnEnter()
        {
            // He is given back while the change of state is still under way, which is the moment
            // the test is about.
            m_Character.ReturnObject();
            HasLeft = true;
        }

        protected override void OnTouchBegin(BattleTile? tile) => Heard++;
    }

    // ---- what fingers do that nobody planned

    [Theory]
    [InlineData("button")]
    [InlineData("screen's button")]
    [InlineData("pause")]
    [InlineData("two fingers")]
    public void Some_touches_are_not_for_the_map(string why)
    {
        Vector2 down = camera.View.ToScreen(Tile("2,2").Pose.WorldPosition);
        // Each case takes the finger away from the map in its own way. The last one leaves finger
        // 1 down on 6,4, so that the drawing finger is the second on the screen. Neither a way nor
        // any situation may come of it.
        switch (why)
        {
            case "button":
                screens.Button = point => Vector2.Distance(point, down) < 20;
                break;
            case "screen's button":
                SceneObject button = new("button") { Parent = Stage };
                // The box lives on the stage, whose points count from the middle, while down
                // counts from the corner.
                button.Add<TouchBox>().Area = Area.Around(down - new Vector2(640, 360), 40, 40);
                break;
            case "pause":
                PlayManager.Instance.OnPause = true;
                break;
            case "two fingers":
                Touch("6,4", "", id: 1);
                break;
        }
        Touch("2,2 3,2 4,2");
        Assert.Equal(("", 0), (Way, fight.Told.Count));
    }

    [Fact]
    public void Whatever_becomes_of_a_finger_the_next_one_goes_on()
    {
        // A cancelled finger leaves its way standing: the next one takes it up at 3,2 and leads it
        // on to 4,2.
        Touch("2,2 3,2", "cancel");
        Touch("3,2 4,2", "");
        Touch("1,1 1,2", id: 1); // another one means nothing, and ends nothing
        Assert.Equal("3,2 4,2", Way);
        World.Screen.Resize(1600, 720);
        ScreenManager.Instance.Load();
        PlayManager.Instance.OnPause = true;
        // This finger lifts while the battle is paused and the screen has another size. The next
        // tap starts no walk yet, but the one after it does, so a lost lift costs the player one
        // tap at most.
        Finger("up");
        PlayManager.Instance.OnPause = false;
        World.Screen.Resize(1280, 720);
        Touch("1,4");
        Assert.Equal(StateBase.eSTATE.eTURN, hero.CurrentStateType);
        Touch("1,4");
        Seconds(3);
        Assert.Equal((Tile("4,2"), 3), (hero.CurrentTile, PlayManager.Instance.RemainAP));
    }

    // ---- skills

    sealed class Bolt : BattleSkillBase
    {
        public List<string> Uses { get; } = [];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Uses.Add(string.Join(' ', skillArea.Select(Name)));
            yield return Wait.Frame;
        }
    }

    /// <summary>Costs two points. It is aimed at a foe two tiles off, or works on the tiles around.</summary>
    Bolt Choose(bool aimed, string around = "s_dist1")
    {
        // The foe on 3,3 is two tiles from the hero and so just within dist2. For an aimed skill
        // SKILL_TARGET is the area around the aim, for the other one it is the reach around the
        // hero.
        XmlDocument row = new();
        row.LoadXml($"<Skill ID='7' TYPE='2' SKILL_GROUP='2' TARGET='7' SKILL_USAGE='{(aimed ? 2 : 1)}'><LevelInfo LVL='1' COOLTIME='3' RANGE_TARGET='dist2' SKILL_TARGET='{(aimed ? around : "dist2")}'/></Skill>");
        Skill skill = new();
        skill.Parse(row.DocumentElement!);
        skill.GetSkillLevelInfo(1)!.Soul = 2;
        Bolt bolt = new();
        bolt.SettingSkill(hero, skill, 1, 0);
        // The skill is selected before the state changes, and two frames let the state set itself
        // up before a finger comes.
        hero.SelectedSkill = bolt;
        hero.ChangeState(StateBase.eSTATE.eSKILL);
        Frames(2);
        return bolt;
    }

    eSELECT_STATE Aiming => ((StateSkill)hero.StateMachine.GetState(StateBase.eSTATE.eSKILL)!).eSelectState;

    [Theory]
    [InlineData(true, eSELECT_STATE.eAREA)]
    [InlineData(false, eSELECT_STATE.eAREA)]
    public void A_skill_that_is_taken_back_has_cost_nothing(bool aimed, eSELECT_STATE reached)
    {
        // An aimed skill reaches eAREA with the first tap on a target; the other one is there from
        // the start. In both cases one more tap on 3,3 would use it, so this is the last moment to
        // take it back.
        Bolt bolt = Choose(aimed);
        if (aimed)
            Touch("3,3");
        Assert.Equal(reached, Aiming);
        Assert.Equal(BattleObject.eMOVE_MARK.eATK, fight['a'].Marks.MoveMarkEffectType);
        hero.SelectedSkill = null;
        hero.ChangeState(StateBase.eSTATE.eTURN);
        // The same tap as would have cast the skill. It must now be a mere look at the foe, with
        // points, cooldown and the tiles' brightness as if nothing had been chosen.
        Touch("3,3");
        Seconds(3);
        Assert.Empty(bolt.Uses);
        Assert.Equal((5, 0, 1, true), (PlayManager.Instance.RemainAP, bolt.CooldownTime, hero.UsableSkillCount, screens.Bar));
        Assert.Equal(0, BattleMapManager.Instance.GetBattleTileList().Count(tile => tile.IsSkillEmphasize()));
    }

    /// <summary>
    /// Written out because arguments of an attribute must be constants, so the rows can't ask
    /// TextManager for it.
    /// </summary>
    const string OutOfReach = "The skill doesn’t reach there. Click one of the bright tiles.";

    /// <summary>
    /// Touches are parted by " | ", and an area of null means that the skill isn't used. The first
    /// tap aims and the second on the same target casts, on 3,3 and its four neighbours. "around"
    /// is only a word for the reader: the area is compared for aimed skills alone.
    /// </summary>
    [Theory]
    [InlineData(true, "3,3 | 3,3", "3,2 2,3 4,3 3,4 3,3")]
    [InlineData(true, "4,2 | 3,3 | 3,3", "3,2 2,3 4,3 3,4 3,3")] // another tile first
    [InlineData(true, "3,3 | 3,3 6,3 | 3,3", "3,2 2,3 4,3 3,4 3,3")] // and a look at the map
    [InlineData(true, "3,3", null)]
    [InlineData(true, "7,5 | 7,5", null, OutOfReach)] // said once
    [InlineData(true, "1,1 | 1,1", null, "DMG_FONT_NO_TARGET 1,1 DMG_FONT_NO_TARGET 1,1")]
    [InlineData(false, "3,2", "around")]
    [InlineData(false, "6,2", null, OutOfReach)]
    public void A_skill_is_used_once_and_where_it_was_aimed(bool aimed, string touches, string? area, string said = "")
    {
        Bolt bolt = Choose(aimed);
        foreach (string touch in touches.Split(" | "))
            Touch(touch);
        Assert.Equal(said, string.Join(' ', screens.Told));
        // More fingers must change nothing. After a cast, 3,3 would be the tap that casts twice.
        // Where the skill was aimed but not cast, the tap during the pause is the one that could
        // set it off.
        Touch(area is null ? "out" : "3,3"); // once more, while it is being cast
        PlayManager.Instance.OnPause = true;
        Touch("3,3");
        PlayManager.Instance.OnPause = false;
        Seconds(8);
        Assert.Equal(area is null ? 0 : 1, bolt.Uses.Count);
        // A use costs two of five points and starts a cooldown of three. Unused, the skill leaves
        // the hero in eSKILL, still aiming.
        Assert.Equal(area is null ? (5, 0) : (3, 3), (PlayManager.Instance.RemainAP, bolt.CooldownTime));
        Assert.Equal(area is null ? StateBase.eSTATE.eSKILL : StateBase.eSTATE.eTURN, hero.CurrentStateType);
        if (aimed && area is not null)
            Assert.Equal(area.Split(' ').Order(), bolt.Uses[0].Split(' ').Order());
    }

    /// <summary>His chest and his face are seen over the tile behind him, where nobody stands.</summary>
    [Theory]
    [InlineData(0.6f)]
    [InlineData(0.8f)]
    public void A_tap_on_somebodys_body_is_meant_for_him(float height)
    {
        BattleObject foe = fight['a'];
        foe.Pose.Scale = foe.DefaultScale; // as an opening leaves him
        foe.SetAnimation(foe.DefaultIdleAniName, true);
        Bolt bolt = Choose(true, "s_dist0");
        Tap();
        Tap();
        Seconds(8);
        Assert.Equal(["3,3"], bolt.Uses);
        Tap();
        Tap();
        Assert.Equal(["page 3,3"], screens.Told);

        void Tap()
        {
            // The height is a part of the skeleton's bounds, measured anew for each tap. The
            // assertion makes sure that the tile under the finger is empty, so looking up the tile
            // alone would miss him. Two taps aim and cast, and the next two look at him and open
            // his page.
            Vector2 body = camera.View.ToScreen(foe.Pose.WorldPosition + new Vector3(0, foe.m_Skel.SkeletonBounds.Height * foe.Pose.Scale.Y * height, 0));
            Assert.True(BattleCamera.TileAt(new Vector3(body, 0))!.IsEmptyTile());
            body -= new Vector2(640, 360);
            Finger(string.Create(CultureInfo.InvariantCulture, $"down {body.X},{body.Y}; wait 2; up"));
        }
    }

    [Theory]
    [InlineData(250, true)]
    [InlineData(200, false)] // he is seen, and somebody may be aiming already
    public void Whom_a_skill_can_be_aimed_at_does_not_stay_behind_the_buttons(float below, bool moves)
    {
        float foe = fight['a'].CurrentTile!.GetMidPos().Y;
        // The camera is put so that the foe lies that far below the middle. If it has to move, he
        // ends up half of the camera's size below it, halfway to the lower edge; otherwise it
        // stays where it was, within one unit.
        camera.SetCameraPos(new Vector2(0, foe + below), true, false);
        Choose(true);
        Seconds(0.5f);
        Assert.Equal(moves ? DungeonCamera.DEFAULT_ORTHO_SIZE / 2 : below, camera.Pose.Y - foe, 1f);
    }

    // ---- looking at somebody

    [Fact]
    public void A_page_tells_of_whoever_is_touched_until_the_player_goes_back()
    {
        // The first tap looks, the second opens the page. From then on a single tap on somebody
        // else turns to him, while an empty tile or a drag from one to another leaves the page as
        // it is.
        Touch("3,3");
        Touch("3,3");
        Assert.True(PlayManager.Instance.DetailMode);
        Touch("5,2");
        Touch("7,5"); // nobody
        Touch("5,2 3,3");
        Assert.Equal(["page 3,3", "page 5,2"], screens.Told);
        hero.ChangeState(StateBase.eSTATE.eTURN);
        Assert.Equal((false, true, DungeonCamera.DEFAULT_ORTHO_SIZE), (PlayManager.Instance.DetailMode, screens.Bar, camera.OrthoSize));
        Touch("2,2 3,2");
        Assert.Equal("3,2", Way);
    }
}
