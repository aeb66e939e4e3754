/*
 * Checks the row of buttons of the hero who acts: where they stand, what a series of touches
 * leaves chosen, how a cooldown or a lack of points shows, and when a touch must not count. Learn
 * gives the hero one skill for each letter. Button then finds them by number, counted from 1, or
 * the rest by r. What follows is read from the hero's state, his chosen skill and the points of
 * the battle.
 */
using static Cairnwake.Game.StateBase.eSTATE;

namespace Cairnwake.Tests;

/// <summary>The skills and the rest of the hero who acts.</summary>
public sealed class BattleButtonTests : ButtonTest
{
    /// <summary>
    /// The rest stays at 250. Skills in capitals fill the row from 118 to the left, 103 apart: 118,
    /// 15, -88, -191. The small letters of the last case fill three places in a second row at
    /// height 96, 72 apart.
    /// </summary>
    [Theory]
    [InlineData("", "250,0")]
    [InlineData("A", "118,0 250,0")]
    [InlineData("ACA", "-88,0 15,0 118,0 250,0")]
    [InlineData("AAAA", "-191,0 -88,0 15,0 118,0 250,0")]
    [InlineData("pAzpp", "118,0 204,96 132,96 60,96 250,0")]
    public void Each_hero_has_his_own_row_of_buttons(string skills, string places)
    {
        Learn(skills);
        // Sorted so that the order in the tree doesn't matter: the rest comes last, the lower row
        // goes from left to right and the upper one from right to left.
        Assert.Equal(places, string.Join(' ', Bar.BattleBehavior.Object.AllBelow<UI_Behavior_Button>()
            .OrderBy(button => button.BehaviorType == UI_Behavior_Button.eBEHAVIOR_BUTTON.eREST).ThenBy(button => button.Pose.Y)
            .ThenBy(button => button.Pose.Y > 0 ? -button.Pose.X : button.Pose.X).Select(button => FormattableString.Invariant($"{button.Pose.X},{button.Pose.Y}"))));
    }

    /// <summary>It takes the last place in the row, and can only be read about.</summary>
    [Fact]
    public void What_a_newcomer_will_learn_is_seen_behind_a_lock()
    {
        Hero.SettingObject(eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER, 100001, Hero.Status, Hero.CurrentTile, BattleObject.PLAYER_GROUP, true, false, null);
        Hero.StartTurn();
        Seconds(1);
        Learn("A");
        UI_Behavior_Button ready = Button('1'), locked = Bar.BattleBehavior.Object.AllBelow<UI_Behavior_Button>().Single(button => button.layoutLock != null && button.layoutLock.Active);
        // A single skill would stand at 118, as in the second case above. Here the locked one has
        // that place, and the ready one moves on to 15.
        Assert.Equal((15, 118), (ready.Pose.X, locked.Pose.X));
        Touch(locked);
        Assert.Equal((null, eTURN), (Hero.SelectedSkill, Hero.CurrentStateType));
        Touch(ready);
        Assert.Equal(eSKILL, Hero.CurrentStateType);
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
        // The C in third place is the charge, and the fourth skill gets a cooldown so that a touch
        // on it does nothing.
        Learn("AACA");
        Hero.m_MyBattleSkills[3].CooldownTime = 2;
        foreach (char touch in touches)
            Touch(Button(touch));
        Assert.Equal((chosen, state), ($"{Hero.SelectedSkill?.ID}", Hero.CurrentStateType));
        // The chosen button, and no other, offers to cancel.
        Assert.Equal(chosen, string.Concat("1234".Where(skill => Button(skill).CancelMode)));
        Assert.Equal(chosen == "3" ? "3" : "", $"{Hero.SelectedStrengthSkill?.ID}");
        // One glow for the chosen skill and none without, as the chosen text is one letter long or
        // empty.
        Assert.Equal(chosen.Length, World.Scene.All<ParticleEffect>().Count(effect => effect.EffectName == "eff_skillslot_02"));
        // Choosing alone costs no points and starts no cooldown.
        Assert.Equal((5, true), (Battle.RemainAP, Hero.m_MyBattleSkills[0].CheckCoolDown()));
    }

    /// <summary>
    /// A running cooldown hides the lack of points: with 2 turns left and 1 point the button is not
    /// grey. The shade covers half of it at 2, and never more than the whole, even at 6.
    /// </summary>
    [Theory]
    [InlineData(0, 5, "", 0, false)]
    [InlineData(0, 1, "", 0, true)] // costs two
    [InlineData(2, 5, "2", 0.5f, false)]
    [InlineData(2, 1, "2", 0.5f, false)]
    [InlineData(6, 5, "6", 1, false)] // somebody has made it longer
    public void A_button_tells_whether_its_skill_can_be_used(int cooldown, int points, string shown, float share, bool grey)
    {
        Learn("A");
        Hero.m_MyBattleSkills[0].CooldownTime = cooldown;
        Battle.RemainAP = points;
        UI_Behavior_Button button = Button('1');
        Assert.Equal(shown, button.CooldownTimeLabel!.Object.Active ? button.CooldownTimeLabel.Text : "");
        Assert.Equal((share, grey), (button.bgCooldownTime!.Object.Active ? button.bgCooldownTime.Amount : 0, button.BehaviorSprite.Grey));
    }

    /// <summary>The touch was meant for the hero before him, whose buttons are gone as soon as he has nothing left to do.</summary>
    [Fact]
    public void The_next_hero_does_not_rest_because_a_turn_has_ended_by_itself()
    {
        BattleObject next = Played['B'];
        // With both set, the hero's turn ends by itself as soon as he enters it again.
        OptionManager.Instance.IsSimpleTurn = Hero.EndMove = true;
        Hero.ChangeState(eIDLE);
        Hero.ChangeState(eTURN);
        Seconds(0.1f);
        Assert.False(Bar.Object.Active);
        // Waits up to ten seconds for the next hero and his bar. If they don't come, the loop just
        // ends and the checks below have to fail.
        for (int i = 0; i < 100 && !(TurnManager.Instance.CurrentTurnObject == next && Bar.Object.Active && next.CurrentStateType == eTURN); i++)
            Seconds(0.1f);
        // The bar has only just come in, so this touch is ignored. The same touch a second later
        // makes him rest.
        Touch(Button('r'));
        Assert.Equal(eTURN, next.CurrentStateType);
        Seconds(1);
        Touch(Button('r'));
        Assert.Equal(eIDLE, next.CurrentStateType);
    }

    [Fact]
    public void A_button_that_is_held_tells_of_its_skill_and_chooses_nothing()
    {
        Learn("A");
        Vector3 at = Button('1').Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; wait 60"));
        Assert.True(Hud.BattleSkillDetailInfo.Object.Active);
        Finger("up; wait 2");
        // Letting go closes the text, and must not count as a touch that chooses the skill.
        Assert.True(!Hud.BattleSkillDetailInfo.Object.Active && Hero.SelectedSkill is null);
    }
}
