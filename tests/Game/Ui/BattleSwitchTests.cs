/*
 * Drives the small battle buttons, the pause menu and the back key by simulated touches, then
 * compares battle state, stored options and button pictures. The base class has already begun a
 * battle in hero A's turn; the constructor here turns it into a stage battle in which automatic
 * play is allowed. A test brings the hero into some state, touches a button, lets frames or
 * seconds pass and reads the result. Battle, HUD and options are shared singletons, so the order
 * of touches and the time between them decide what a check sees.
 */
using static Cairnwake.Game.StateBase.eSTATE;

namespace Cairnwake.Tests;

/// <summary>The small buttons of a battle, its pause, and the back key.</summary>
public sealed class BattleSwitchTests : ButtonTest
{
    /// <summary>
    /// Grade 1 on stage 10105 is what opens automatic play; with grade 0 the button refuses. The
    /// mode has to be set before SetButtonPosition, which places the buttons by it.
    /// </summary>
    public BattleSwitchTests()
    {
        WorldMapManager.Instance.GetStageInfo(10105)!.grade = 1;
        Played.Mode = BattleModeBase.eMODE.eSTAGE;
        Battle.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!);
        Hud.BattleButtonSet1!.SetButtonPosition();
    }

    static UI_Battle_ButtonSet1 Buttons => Hud.BattleButtonSet1!;

    /// <summary>
    /// Reads the stored option and not the live field, so that a check can compare the two.
    /// </summary>
    static bool Kept(string option) => OptionManager.Instance.GetBoolPrefs(option, false, true);

    /// <summary>Whatever was half done is dropped at no cost; what is on its way goes on.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("way", true)]
    [InlineData("charge", true)]
    [InlineData("aim", true)]
    [InlineData("area", true)]
    [InlineData("cast", false)]
    [InlineData("walk", false)]
    public void Automatic_play_takes_over_in_every_state(string doing, bool beginsAnew)
    {
        // Button 1 becomes an aimed skill and button 2 a charge.
        Learn("AC");
        // The empty string matches no case and leaves the hero idle in his turn.
        switch (doing)
        {
            case "way" or "walk":
                // A path alone is still half done and is dropped; with eMOVE he is under way and
                // keeps walking.
                Hero.AddPath(BattleMapManager.Instance.GetBattleTile(3, 1));
                if (doing == "walk")
                    Hero.ChangeState(eMOVE);
                break;
            case "charge":
                Touch(Button('2'));
                break;
            // The three cases are stages of one cast: the button starts aiming, the first touch on
            // tile (4, 1) shows the area, the second confirms. So "cast" takes one button and two
            // tile touches.
            case "aim" or "area" or "cast":
                Touch(Button('1'));
                if (doing != "aim")
                    Touch(4, 1);
                if (doing == "cast")
                    Touch(4, 1);
                break;
        }
        Frames(3);
        // State and points are read before the switch, for a skill or walk that is under way must
        // keep both.
        StateBase.eSTATE before = Hero.CurrentStateType;
        int points = Battle.RemainAP;
        Touch(Buttons.Auto);
        Assert.Equal((true, true, "Btn_Battle_Auto_on", false), (Battle.AutoMode, Kept("AutoMode"), Buttons.Auto.BG!.Image, Hud.IsBottomBarActive()));
        Assert.Equal((beginsAnew ? eTURN : before, points), (Hero.CurrentStateType, Battle.RemainAP));
        if (beginsAnew)
            Assert.True(Hero.SelectedSkill is null && Hero.SelectedStrengthSkill is null);
        // Long enough for the hero to end his turn by himself, which shows when the foe's turn is
        // told.
        Seconds(20);
        Assert.Contains(Played.Told, line => line.StartsWith("eSTART_TURN a"));
        Touch(Buttons.Auto);
        Assert.False(Battle.AutoMode || Kept("AutoMode"));
    }

    /// <summary>Or the player leads him on, if he has changed his mind by then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_waits_for_the_risen_begins_anew_after_that(bool isLed)
    {
        BattleObject other = Played['B'];
        other.ChangeState(eDEAD);
        // The fallen one gets time to finish dying before his return is booked.
        Seconds(3);
        Battle.Fallen.AddReserveResurrectionInfo(other.Group, other.CharacterID, other.Status, BattleMapManager.Instance.GetBattleTile(0, 0), 50);
        // Must stand before the touch: with somebody still waited for, the hero goes to eWAIT and
        // does not begin his turn anew.
        TurnManager.Instance.AddWaitObject(Played['a']); // as if he still slid
        Touch(Buttons.Auto);
        Assert.Equal(eWAIT, Hero.CurrentStateType);
        if (isLed)
            Touch(Buttons.Auto);
        // Now the raising can go on. Left to himself the hero then plays and the foe's turn comes;
        // if he is led again, he is back in eTURN with his buttons and the foe has had no turn.
        TurnManager.Instance.RemoveWaitObject(Played['a']);
        Seconds(10);
        Assert.Equal(!isLed, Played.Told.Exists(line => line.StartsWith("eSTART_TURN a")));
        Assert.Equal(isLed, Hero.CurrentStateType == eTURN && Hud.IsBottomBarActive());
    }

    [Fact]
    public void Switched_off_in_a_hero_s_turn_the_buttons_come_back()
    {
        Learn("A");
        Touch(Buttons.Auto);
        Touch(Buttons.Auto);
        Seconds(1);
        // The 5 points are those the base class gave him, so switching on and off has cost
        // nothing.
        Assert.Equal((eTURN, true, 5), (Hero.CurrentStateType, Hud.IsBottomBarActive(), Battle.RemainAP));
        // Being visible is not enough; the button has to react as well.
        Touch(Button('1'));
        Assert.Equal(eSKILL, Hero.CurrentStateType);
    }

    /// <summary>While he played by himself he could stand where they are now: the view is one for who is led.</summary>
    [Fact]
    public void Switched_off_the_buttons_don_t_come_over_the_hero()
    {
        // ToArray fixes the list before the loop, since moving the hero changes which tiles are
        // empty while the query would still be running.
        foreach (BattleTile tile in BattleMapManager.Instance.GetBattleTileList().Where(tile => tile.IsEmptyTile()).ToArray())
        {
            Hero.SetBattleTile(tile, true);
            Touch(Buttons.Auto);
            // Sets the view as it is during automatic play, so that the next touch has something
            // to correct.
            BattleCamera.ShowTurn(Hero, 0);
            Touch(Buttons.Auto);
            Seconds(0.3f);
            (Vector2, float) seen = (BattleCamera.Place, BattleCamera.OrthoSize);
            // Asks for the view of a led hero outright. If switching off had already brought the
            // camera there, place and size stay as they were.
            BattleCamera.ShowTurn(Hero, 0);
            Assert.Equal((BattleCamera.Place, BattleCamera.OrthoSize), seen);
        }
    }

    [Fact]
    public void Whoever_has_not_come_far_is_told_why_he_plays_by_hand()
    {
        // Takes back the grade that the constructor gave.
        WorldMapManager.Instance.GetStageInfo(10105)!.grade = 0;
        Touch(Buttons.Auto);
        Assert.True(!Battle.AutoMode && Hud.UINotiText != null);
    }

    [Fact]
    public void What_is_switched_holds_at_once_and_is_kept()
    {
        Touch(Buttons.Speed);
        Assert.Equal((PlayManager.DOUBLE_SPEED, true, "Btn_Battle_Speed3"), (World.Clock.Speed, Kept("BattleDoubleMode"), Buttons.Speed.BG2!.Image));
        int before = (int)Battle.SimpleInfoMode;
        for (int touch = 1; touch < 4; touch++)
        {
            Touch(Buttons.Detail);
            // The detail modes go round in threes while the pictures count from 1: starting at 0,
            // the touches give modes 1, 2, 0 and pictures Eye2, Eye3, Eye1.
            int now = (before + touch) % 3;
            Assert.Equal((now, now, $"Btn_Battle_Eye{now + 1}"),
                ((int)Battle.SimpleInfoMode, OptionManager.Instance.GetIntPrefs("BattleSimpleInfoMode", -1, true), Buttons.Detail.BG!.Image));
        }
    }

    [Fact]
    public void A_match_has_no_button_for_automatic_play()
    {
        // The constructor has placed the buttons for a stage, so they must be placed again once
        // the mode has changed.
        Played.Mode = BattleModeBase.eMODE.eARENA;
        Buttons.SetButtonPosition();
        Assert.Equal((false, 70f, 140f), (Buttons.Auto.Object.Active, Buttons.Speed.Pose.X, Buttons.Detail.Pose.X));
    }

    // ---- the pause

    void Back()
    {
        // Press and release fall on different frames, so the key is seen going down and coming up;
        // the frames after that let the screen answer.
        World.Touches.Feed(Key.Back, true);
        Frames();
        World.Touches.Feed(Key.Back, false);
        Frames(2);
    }

    [Fact]
    public void The_back_key_closes_one_thing_at_a_time_and_then_lets_the_battle_rest()
    {
        Back();
        Frames(5);
        Assert.Equal((true, true, 0f), (Battle.OnPause, Hud.IsPauseMenuActive(), World.Clock.Speed));
        Touch(Hud.PauseMenu.btnOption);
        Assert.True(Hub.IsOptionActive());
        // The option window lies over the pause menu and goes first; the menu stays. The dialog
        // for giving up behaves likewise further down.
        Back();
        Assert.True(!Hub.IsOptionActive() && Hud.IsPauseMenuActive());
        Touch(Hud.PauseMenu.btnGiveUp);
        Assert.NotNull(DialogManager.Instance.dialObj.Alive());
        Back();
        Assert.True(DialogManager.Instance.dialObj == null && Hud.IsPauseMenuActive());
        // Nothing lies over the menu any more, so this press closes it and the clock runs at 1
        // again.
        Back();
        Assert.Equal((false, false, 1f), (Battle.OnPause, Hud.IsPauseMenuActive(), World.Clock.Speed));
    }

    /// <summary>A skill may just have ended, and its user goes on at once.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_pause_holds_whenever_it_begins(int frames)
    {
        Learn("A");
        Touch(Button('1'));
        Touch(4, 1);
        Touch(4, 1);
        // With automatic play on, the hero acts again as soon as the skill ends, which is when a
        // pause could slip.
        Touch(Buttons.Auto);
        Frames(frames);
        Assert.Equal(eSKILL, Hero.CurrentStateType);
        // Pauses again and again until the skill is over, so that one pause falls on its end. Six
        // frames later the clock must still stand at 0.
        while (Hero.CurrentStateType == eSKILL)
        {
            Hud.OnPause();
            Frames(6);
            Assert.Equal(0, World.Clock.Speed);
            Hud.ClosePauseMenu();
        }
    }

    /// <summary>The menu would lie over the result that is about to come.</summary>
    [Fact]
    public void A_battle_that_is_over_does_not_rest()
    {
        Battle.EndBattle = true;
        Back();
        Assert.Equal((false, false), (Battle.OnPause, Hud.IsPauseMenuActive()));
    }

    /// <summary>Where the buttons are while they are there, and everywhere while a first lesson is read.</summary>
    [Fact]
    public void Some_places_are_not_the_map_s()
    {
        Learn("A");
        Assert.True(IsTaken(Button('1').Pose.WorldPosition));
        // The default place is the middle of the screen, where no button lies.
        Assert.False(IsTaken(default));
        Hud.SetActiveBottomBar(false);
        Assert.False(IsTaken(Button('1').Pose.WorldPosition));

        Hud.Run(Hud.PhaseAnimation_C(TurnManager.eTURN_GROUP.ePLAYER));
        // Waits for the lesson, but for 600 frames at most, so that a missing one fails the check
        // below and does not hang the test.
        for (int i = 0; i < 600 && !Hub.IsOpen<UIHelpDialog>(); i++)
            Frames();
        Seconds(1);
        Assert.True(IsTaken(default));
        Hub.UIHelpDialog.Object.Active = false;
        Seconds(0.5f);
        Assert.False(IsTaken(default));

        // Places count from the middle of the screen, pixels from its corner: (0, 0) becomes (640,
        // 360). The ray goes through the camera of the battle's UI.
        static bool IsTaken(Vector3 place) => Hud.ContainsBattleButton(CameraManager.Instance.DungeonUICamera!.UICam.Camera.RayThrough(new Vector2(640 + place.X, 360 + place.Y)));
    }

    [Theory]
    [InlineData(1)] // before all stands still
    [InlineData(10)]
    public void A_rest_in_the_midst_of_a_skill_costs_nothing(int frames)
    {
        Learn("A");
        Touch(Button('1'));
        Touch(4, 1);
        Touch(4, 1);
        // Losing the focus and getting it back opens the pause menu.
        World.SetFocus(false);
        World.SetFocus(true);
        Frames(frames);
        Assert.True(Hud.IsPauseMenuActive());
        Touch(Hud.PauseMenu.btnContinue);
        Seconds(8);
        // The skill is paid for once: 5 points less its 2 leave 3, and its cooldown stands at the
        // full 4.
        Assert.Equal((eTURN, 3, 4), (Hero.CurrentStateType, Battle.RemainAP, Hero.m_MyBattleSkills[0].CooldownTime));
    }
}
