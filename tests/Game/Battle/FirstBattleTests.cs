using static Utils.eTUTORIAL_SITUATION;
using Step = Cairnwake.Game.TutorialBase.eTUTORIAL_BEHAVIOR;

namespace Cairnwake.Tests;

/// <summary>What the script of the first battle lets a player do at each of its steps.</summary>
public sealed class FirstBattleTests : ScreenTest
{
    const string Wanted = "5,3 5,4 4,4";

    readonly TutorialMode mode;
    readonly Script script;

    /// <summary>A step of the test's own, with a hero on 5,2, a friend of his on 7,2 and a foe on 8,8.</summary>
    sealed class Script(TutorialMode mode, UITutorialPanel panel) : TutorialBase(mode, panel)
    {
        public BattleObject Hero { get; private set; } = null!;
        public BattleObject Friend { get; private set; } = null!;
        public BattleSkillBase Skill { get; private set; } = null!;
        public BattleSkillBase OtherSkill { get; private set; } = null!;

        public override void ActiveBattleObjects()
        {
            Hero = ActivePlayerObject(100004, 5, 2, 100);
            Friend = ActivePlayerObject(100001, 7, 2, 90);
            Skill = AddBattleSkill(Hero, 20405, 1)!;
            OtherSkill = AddBattleSkill(Hero, 12008, 1)!;
            ActiveEnemyObject(200004, 8, 8, 100, 0, 1);
        }

        public override bool CheckEndBattle() => false;

        protected override Steps StartTutoral_C()
        {
            yield break;
        }

        /// <summary>The routine ends when the player has done what is wanted.</summary>
        public Routine Want(Step what)
        {
            (m_eTutoBehavior, m_CurrentTurnPlayer, m_TargetTutorialSkill, m_RangeTile) = (what, Hero, Skill, Tile("4,4"));
            m_MovePath.Clear();
            m_MovePath.AddRange(Wanted.Split(' ').Select(Tile));
            return Wait();
        }
    }

    public FirstBattleTests()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        ResourceManager.Instance.CreateBattleObjectPool();
        new SceneObject("battle camera").Add<DungeonCamera>();
        Stage.Add<DungeonUICamera>();
        BattleScreens.Create();
        mode = new SceneObject("first battle").Add<TutorialMode>();
        PlayManager.Instance.CurrentBattleMode = mode;
        mode.EnterScene();
        script = new Script(mode, ResourceManager.CreateInstance<UITutorialPanel>("MainMenu", "TutorialPanel")!);
        script.ActiveBattleObjects();
        PlayManager.Instance.RemainAP = 5;
        Frames(2);
    }

    static BattleTile Tile(string name) => BattleMapManager.Instance.GetBattleTile(name[0] - '0', name[2] - '0')!;

    /// <summary>
    /// What each touch comes to when it says nothing, when it is about something else, and when it is about what the step
    /// is about: y is allowed, and a capital ends the step. What is not named is refused in all three cases.
    /// </summary>
    [Theory]
    [InlineData(Step.eNONE, "")]
    [InlineData(Step.eEXPLAIN, "")]
    [InlineData(Step.eREST, "eTOUCH_REST_BUTTON YYY")]
    [InlineData(Step.eDETAIL, "eTOUCH_CHARACTER_DETAIL_CANCEL yyy, eTOUCH_CHARACTER_DETAIL_CLOSE YYY, eTOUCH_CHARACTER_DETAIL_OPEN YYY, eTOUCH_CHARACTER_DETAIL_WAIT nny")]
    [InlineData(Step.eWAIT_NEXT_PLAYER, "eSTART_TURN nNN")] // any hero
    [InlineData(Step.eTOUCH_SKILL_BUTTON, "eTOUCH_SKILL_BUTTON nnY")]
    [InlineData(Step.eTOUCH_SKILL_RANGE, "eTOUCH_SKILL_TILE nnY")]
    [InlineData(Step.eTOUCH_SKILL_AREA, "eEND_SKILL NNN, eTOUCH_SKILL_AREA nnY")]
    public void A_step_lets_only_that_happen_which_it_wants(Step step, string allowed)
    {
        TutorialArgs other = new() { Character = script.Friend, Skill = script.OtherSkill, Tile = Tile("1,1") };
        TutorialArgs right = new() { Character = script.Hero, Skill = script.Skill, Tile = Tile("4,4") };
        List<string> found = [];
        foreach (eTUTORIAL_SITUATION touch in Enum.GetValues<eTUTORIAL_SITUATION>())
        {
            string answers = "";
            foreach (TutorialArgs? about in new[] { null, other, right })
            {
                Routine wait = script.Want(step);
                char answer = script.UpdateTutorialSituation(touch, about) ? 'y' : 'n';
                Frames(2);
                answers += wait.IsOver ? char.ToUpperInvariant(answer) : answer;
                wait.Stop();
            }
            if (answers != "nnn")
                found.Add($"{touch} {answers}");
        }
        Assert.Equal(allowed, string.Join(", ", found.Order()));
    }

    [Fact]
    public void A_foe_does_not_begin_the_next_heros_turn()
    {
        Routine wait = script.Want(Step.eWAIT_NEXT_PLAYER);
        BattleObject foe = Tile("8,8").m_BattleObject!;
        Assert.False(script.UpdateTutorialSituation(eSTART_TURN, new() { Character = foe }));
        Frames(2);
        Assert.False(wait.IsOver);
    }

    /// <summary>With a part of the way drawn, the finger comes onto a tile.</summary>
    [Theory]
    [InlineData("", "5,3", true)]
    [InlineData("", "6,2", false)] // aside
    [InlineData("", "5,4", false)] // too far
    [InlineData("5,3", "5,4", true)]
    [InlineData("5,3", "5,2", true)] // back
    [InlineData("5,3 5,4", "5,3", true)]
    [InlineData("5,3 5,4", "6,4", false)]
    [InlineData("5,3 5,4 6,4", "5,4", true)] // back from where nobody should be
    public void A_way_is_drawn_over_the_bright_tiles_only(string drawn, string next, bool isAllowed)
    {
        script.Want(Step.eMOVE);
        Draw(drawn);
        Assert.Equal(isAllowed, script.UpdateTutorialSituation(eMOVE_CHARACTER_TOUCH_MOVE, new() { Tile = Tile(next) }));
    }

    /// <summary>The finger lifts from a way that was drawn, or taps to confirm it.</summary>
    [Theory]
    [InlineData(PlayManager.eMOVE_MODE.eSIMPLE, "", Wanted, true, false)]
    [InlineData(PlayManager.eMOVE_MODE.eSIMPLE, "", "5,3 5,4", false, true)]
    [InlineData(PlayManager.eMOVE_MODE.eBASIC, "tap", Wanted, true, false)]
    [InlineData(PlayManager.eMOVE_MODE.eBASIC, "tap", "5,3 5,4", false, true)]
    [InlineData(PlayManager.eMOVE_MODE.eBASIC, "tap", "5,3 5,4 6,4", false, false)]
    [InlineData(PlayManager.eMOVE_MODE.eBASIC, "drawn", Wanted, false, true)]
    [InlineData(PlayManager.eMOVE_MODE.eBASIC, "drawn", "5,3", false, true)]
    public void Only_the_whole_way_is_walked_and_otherwise_it_is_shown_again(PlayManager.eMOVE_MODE how, string touch, string drawn, bool walks, bool isShownAgain)
    {
        PlayManager.Instance.MoveMode = how;
        TurnManager.Instance.CurrentTurnObject = script.Hero;
        script.Want(Step.eMOVE);
        mode.StartExplainRepeat("Follow the bright tiles");
        Assert.True(mode.IsRepeat()); // nothing may be touched before it is explained
        Frames(2);
        Assert.False(mode.IsRepeat());
        mode.StopExplainRepeat();
        Draw(drawn);
        Assert.Equal(walks, script.UpdateTutorialSituation(eMOVE_CHARACTER_TOUCH_END, new() { Confirms = touch == "tap" }));
        Frames(3);
        Assert.Equal(walks ? 0 : 3, script.MovePath.Count);
        Assert.Equal(isShownAgain, World.Scene.All<TutorialExplainBase>().Any(panel => panel.IsPlaying()));
        Assert.Equal(!walks, mode.m_RepeatButton.Object.Active);
    }

    /// <summary>He can only go on from where he lifted the button. The hand once began at the hero, where nothing answers any more.</summary>
    [Fact]
    public void Who_has_drawn_a_part_of_the_way_is_shown_the_rest()
    {
        TurnManager.Instance.CurrentTurnObject = script.Hero;
        mode.CurrentTutorial!.MovePath.AddRange(Wanted.Split(' ').Select(Tile));
        TutorialExplainBase shown = mode.GetExplain();
        while (shown is not TutorialExplainMove)
            shown = mode.GetExplain();
        shown.Object.Active = true;
        Vector3 hero = Start();
        Assert.Equal(hero, Start());
        Draw("5,3");
        Assert.NotEqual(hero, Start());

        Vector3 Start()
        {
            shown.StartExplain();
            Frames(40); // its text comes first
            return shown.Finger!.Pose.WorldPosition;
        }
    }

    void Draw(string way)
    {
        foreach (string tile in way.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Assert.True(script.Hero.AddPath(Tile(tile)));
    }
}
