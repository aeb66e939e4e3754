using System.Globalization;
using static Cairnwake.Game.StateBase.eSTATE;

namespace Cairnwake.Tests;

/// <summary>What the player presses in a battle, with a hero A whose turn it is and a foe two tiles off.</summary>
public sealed class BattleButtonTests : ScreenTest
{
    const string Aimed = "TYPE=2 SKILL_GROUP=2 TARGET=7 SKILL_USAGE=2 | COOLTIME=4 RANGE_TARGET=dist2 SKILL_TARGET=s_dist1",
        Charge = "TYPE=3 SKILL_GROUP=2 TARGET=7 SKILL_USAGE=0 | COOLTIME=4", Passive = "TYPE=1 PASSIVE_TYPE=1 | COOLTIME=4";

    readonly BattleObject hero;

    public BattleButtonTests()
    {
        Skirmish.Prepare();
        AreaManager.Instance.Parse("Area");
        new SceneObject("battle camera").Add<DungeonCamera>().ResistTouch();
        Stage.Add<DungeonUICamera>();
        Skirmish fight = Skirmish.Begin("......../..A...../....a.../......../.....B../........", false, false,
            new Skirmish.Soldier('A', (eSTATUS.eAP, 5), (eSTATUS.eSPEED, 20)));
        BattleScreens.Create();
        Hud.SetActive(true);
        hero = fight['A'];
        Seconds(4);
    }

    static UICamPanel Hud => UIManager.Instance.UICamPanel!;
    static UI_Battle_AP Bar => Hud.BattleAPBottomBar;
    static PlayManager Battle => PlayManager.Instance;

    /// <summary>Gives the hero skills by their letters: aimed ones, charges, passive ones that cool down and that don't.</summary>
    void Learn(string kinds)
    {
        foreach ((int i, char kind) in kinds.Index())
        {
            BattleSkillBase skill = new();
            skill.SettingSkill(hero, SkillTest.Row(i + 1, kind switch { 'A' => Aimed, 'C' => Charge, _ => Passive }), 1, 0);
            skill.LevelInfo.Soul = 2;
            skill.CooldownTime = kind == 'p' ? 2 : 0;
            hero.m_MyBattleSkills.Add(skill);
        }
        Hud.SettingBehaviorBar((BattleCharacter)hero, true);
        Seconds(0.5f);
    }

    static UI_Behavior_Button Button(char skill) => skill == 'r' ? Bar.BattleBehavior.GetCurrentButton("BattleRestButton")! : Hud.GetCurrentButton($"{skill}")!;

    void Touch(Component part, int frames = 1)
    {
        Vector3 at = part.Pose.WorldPosition;
        Finger(string.Create(CultureInfo.InvariantCulture, $"down {at.X},{at.Y}; wait {frames}; up; wait 2"));
    }

    [Theory]
    [InlineData("", "250,0")]
    [InlineData("A", "118,0 250,0")]
    [InlineData("ACA", "-88,0 15,0 118,0 250,0")]
    [InlineData("AAAA", "-191,0 -88,0 15,0 118,0 250,0")]
    [InlineData("pAzpp", "118,0 204,96 132,96 60,96 250,0")]
    public void Each_hero_has_his_own_row_of_buttons(string skills, string places)
    {
        Learn(skills);
        Assert.Equal(places, string.Join(' ', Bar.BattleBehavior.Object.AllBelow<UI_Behavior_Button>()
            .OrderBy(button => button.BehaviorType == UI_Behavior_Button.eBEHAVIOR_BUTTON.eREST).ThenBy(button => button.Pose.Y)
            .ThenBy(button => button.Pose.Y > 0 ? -button.Pose.X : button.Pose.X).Select(button => FormattableString.Invariant($"{button.Pose.X},{button.Pose.Y}"))));
    }

    /// <summary>1 and 2 are aimed, 3 is a charge, r is the rest.</summary>
    [Theory]
    [InlineData("1", "1", eSKILL)]
    [InlineData("12", "2", eSKILL)]
    [InlineData("122", "", eTURN)]
    [InlineData("11", "", eTURN)]
    [InlineData("3", "3", eTURN)]
    [InlineData("33", "", eTURN)]
    [InlineData("13", "3", eTURN)]
    [InlineData("31", "1", eSKILL)]
    [InlineData("3r", "3", eTURN)]
    [InlineData("1r", "1", eSKILL)]
    [InlineData("4", "", eTURN)] // cools down
    [InlineData("r", "", eIDLE)]
    public void One_skill_at_most_is_chosen(string touches, string chosen, StateBase.eSTATE state)
    {
        Learn("AACA");
        hero.m_MyBattleSkills[3].CooldownTime = 2;
        foreach (char touch in touches)
            Touch(Button(touch));
        Assert.Equal((chosen, state), ($"{hero.SelectedSkill?.ID}", hero.CurrentStateType));
        Assert.Equal(chosen, string.Concat("1234".Where(skill => Button(skill).CancelMode)));
        Assert.Equal(chosen == "3" ? "3" : "", $"{hero.SelectedStrengthSkill?.ID}");
        Assert.Equal(chosen.Length, World.Scene.All<ParticleEffect>().Count(effect => effect.EffectName == "eff_skillslot_02"));
        Assert.Equal((5, true), (Battle.RemainAP, hero.m_MyBattleSkills[0].CheckCoolDown()));
    }

    [Theory]
    [InlineData(0, 5, "", 0, false)]
    [InlineData(0, 1, "", 0, true)] // costs two
    [InlineData(2, 5, "2", 0.5f, false)]
    [InlineData(2, 1, "2", 0.5f, false)]
    [InlineData(6, 5, "6", 1, false)] // somebody has made it longer
    public void A_button_tells_whether_its_skill_can_be_used(int cooldown, int points, string shown, float share, bool grey)
    {
        Learn("A");
        hero.m_MyBattleSkills[0].CooldownTime = cooldown;
        Battle.RemainAP = points;
        UI_Behavior_Button button = Button('1');
        Assert.Equal(shown, button.CooldownTimeLabel!.Object.Active ? button.CooldownTimeLabel.Text : "");
        Assert.Equal((share, grey), (button.bgCooldownTime!.Object.Active ? button.bgCooldownTime.Amount : 0, button.BehaviorSprite.Grey));
    }
}
