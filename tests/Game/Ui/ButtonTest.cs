/*
 * Sets up a battle with its HUD for each test and offers helpers that teach the hero skills and
 * touch buttons or tiles. Skills and scripts are loaded first, then cameras, battle and screens
 * are made, and some seconds pass until the hero can act. Learn fills the skill bar, Button finds
 * a part of it, and both Touch methods turn a place into a short script for Finger.
 */
using System.Globalization;

namespace Cairnwake.Tests;

/// <summary>A battle with its screens, in which it is hero A's turn. There is a foe two tiles off, and another hero.</summary>
public abstract class ButtonTest : ScreenTest
{
    const string Aimed = "TYPE=2 SKILL_GROUP=2 TARGET=7 SKILL_USAGE=2 | COOLTIME=4 RANGE_TARGET=dist2 SKILL_TARGET=s_dist1",
        Charge = "TYPE=3 SKILL_GROUP=2 TARGET=7 SKILL_USAGE=0 | COOLTIME=4", Passive = "TYPE=1 PASSIVE_TYPE=1 | COOLTIME=4";

    readonly DungeonCamera camera;

    protected ButtonTest()
    {
        TestContent.LoadSkills();
        CustomAssetBundleManager.Instance.AllScriptParse();
        Skirmish.Prepare();
        camera = new SceneObject("battle camera").Add<DungeonCamera>();
        camera.ResistTouch();
        Stage.Add<DungeonUICamera>();
        // Rows are parted by slashes and count from the top: A stands on (2, 1), the foe a on (4,
        // 1). His 5000 life points let him outlast the skills.
        Played = Skirmish.Begin("......../..A.a.../......../......../.....B../........", false, false,
            new Skirmish.Soldier('A', (eSTATUS.eAP, 5), (eSTATUS.eSPEED, 20)), new Skirmish.Soldier('a', (eSTATUS.eHP, 5000)));
        BattleScreens.Create();
        Hud.SetActive(true);
        Hero = Played['A'];
        Seconds(4);
    }

    protected Skirmish Played { get; }
    protected BattleObject Hero { get; }

    protected static UICamPanel Hud => UIManager.Instance.UICamPanel!;
    protected static UI_Battle_AP Bar => Hud.BattleAPBottomBar;
    protected static PlayManager Battle => PlayManager.Instance;

    /// <summary>Gives the hero skills by their letters: aimed ones, charges, passive ones that cool down and that don't.</summary>
    protected void Learn(string kinds)
    {
        // Skill numbers start at 1, so the first letter answers to Button('1'). A letter other
        // than A or C gives a passive skill, and a small p one that is still cooling down for 2.
        foreach ((int i, char kind) in kinds.Index())
        {
            BattleSkillBase skill = new();
            skill.SettingSkill(Hero, SkillTest.Row(i + 1, kind switch { 'A' => Aimed, 'C' => Charge, _ => Passive }), 1, 0);
            skill.LevelInfo.Soul = 2;
            skill.CooldownTime = kind == 'p' ? 2 : 0;
            Hero.m_MyBattleSkills.Add(skill);
        }
        // Comes after the skills are added, for the bar is filled from them.
        Hud.SettingBehaviorBar((BattleCharacter)Hero, true);
        Seconds(0.5f);
    }

    protected static UI_Behavior_Button Button(char skill) => skill == 'r' ? Bar.BattleBehavior.GetCurrentButton("BattleRestButton")! : Hud.GetCurrentButton($"{skill}")!;

    protected void Touch(Component part, int frames = 1)
    {
        Vector3 at = part.Pose.WorldPosition;
        // The invariant culture keeps a decimal comma from being mixed up with the comma between
        // the coordinates.
        Finger(string.Create(CultureInfo.InvariantCulture, $"down {at.X},{at.Y}; wait {frames}; up; wait 2"));
    }

    protected void Touch(int x, int y)
    {
        // Finger counts from the middle of the screen, so half of 1280 by 720 is taken off.
        Vector2 at = camera.View.ToScreen(BattleMapManager.Instance.GetBattleTile(x, y)!.Pose.WorldPosition) - new Vector2(640, 360);
        Finger(string.Create(CultureInfo.InvariantCulture, $"down {at.X},{at.Y}; wait 1; up; wait 2"));
    }
}
