/*
 * Plays a small fight between the heroes A, B and C and the monster a, and reads the battle's
 * screen around it, from the order of the faces to the pause, the defeat and the statistics. The
 * constructor sets up cameras and screens, begins the fight and waits for A's turn, from which
 * every test starts. The tests then change the fight or call the hud directly, let some time pass,
 * and compare texts, colours and places. Tap and Face touch the screen as a player does, and Faces
 * tells the order as a row of letters.
 */
using static Utils.eSTATUS;

namespace Cairnwake.Tests;

/// <summary>What a battle's screen tells the player, over a real fight that he leads by hand.</summary>
public sealed class BattleScreenTests : ScreenTest
{
    /// <summary>
    /// xUnit makes a new instance for each case, so no test sees the fight or the screen of
    /// another.
    /// </summary>
    readonly Skirmish fight;
    readonly UICamPanel hud;

    public BattleScreenTests()
    {
        Skirmish.Prepare();
        ResourceManager.Instance.CreateBattleObjectPool();
        new SceneObject("battle camera").Add<DungeonCamera>();
        Stage.Add<DungeonUICamera>();
        // The hud exists only after this call, and its list of faces is made ready before the
        // fight begins.
        BattleScreens.Create();
        hud = Hub.UICamPanel!;
        hud.SetActive(true);
        hud.BattleAdvList.Init();
        // The map has five rows of nine tiles, and each letter stands where its soldier begins. By
        // speed the order is A 30, B 20, a 15, C 10, but the monster has no face until it has seen
        // somebody.
        fight = Skirmish.Begin("A......../.B......./..C....../........./......a..", false, false, Soldier('A', 30), Soldier('B', 20), Soldier('C', 10), Soldier('a', 15));
        Seconds(4);
        Assert.Equal(StateBase.eSTATE.eTURN, fight['A'].CurrentStateType);
    }

    /// <summary>
    /// All have the same health and points, so speed alone decides who acts first.
    /// </summary>
    static Skirmish.Soldier Soldier(char letter, int speed) => new(letter, (eSPEED, speed), (eHP, 300), (eAP, 5));

    /// <summary>The faces from above, each in its place, or what is wrong with them.</summary>
    string Faces()
    {
        Seconds(0.5f);
        List<UI_Battle_PVPFace> faces = hud.BattleAdvList.m_PVPFaceList;
        // Faces stand 75 apart, and all but the first are 12 lower still: 185, 98, 23, -52. One in
        // a wrong place spoils the whole answer, so each check of the order is a check of the
        // places too.
        return faces.Where((face, i) => face.Pose.Y != 185 - 75 * i - (i > 0 ? 12 : 0)).Any() ? "out of place" : string.Concat(faces.Select(face => "ABCa".First(letter => fight[letter] == face.BattleObject)));
    }

    void Tap(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up; wait 2"));
    }

    /// <summary>
    /// Null for somebody without a face, such as the monster before it has seen anybody.
    /// </summary>
    UI_Battle_PVPFace Face(char letter) => hud.BattleAdvList.m_PVPFaceList.Find(face => face.IsSameObject(fight[letter]))!;

    /// <summary>Who comes with a note from the board is told what to do with it, and then has the battle back.</summary>
    [Fact]
    public void The_first_quest_is_explained_before_the_first_turn()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        Fight(BattleModeBase.eMODE.eSTAGE);
        // The stage and the unfinished quest are both in place before the phase runs, as it is the
        // phase that opens the explanation.
        PlayManager.Instance.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(10107)!);
        UserQuestInfo quest = new();
        quest.Parse(Json.Parse("""{"questId":1013,"progressVal":0}"""));
        UserInfo.Instance.m_listQuestInfo.Add(quest);
        hud.Run(hud.PhaseAnimation_C(TurnManager.eTURN_GROUP.ePLAYER));
        Seconds(4);
        Assert.True(Hub.IsMainTutorialActive() && Hub.IsScenarioChatWindowActive());
        // Skipping the talk leads on to the help window, and only closing that gives the battle
        // back.
        Hub.ScenarioChat.SkipScenario();
        Seconds(3);
        Assert.True(Hub.UIHelpDialog.Object.Active && !Hub.IsMainTutorialActive() && !Hub.IsScenarioChatWindowActive());
        Hub.UIHelpDialog.Object.Active = false;
        Seconds(1);
        Assert.False(hud.IsStageTutorial);
    }

    /// <summary>In the middle of a turn, and still when the bar comes in again.</summary>
    [Fact]
    public void What_stands_at_the_edges_goes_there_when_the_window_is_resized()
    {
        (float Buttons, float Bar) Places() => (hud.BattleButtonSet1!.Pose.X, hud.BattleAPBottomBar.Pose.X);
        (float buttons, float bar) = Places();
        // The window grows from 1280 to 1600, which is 160 on each side. The buttons move that far
        // to the left and the bar to the right.
        World.Screen.Resize(1600, 720);
        Frames(3);
        Assert.Equal((buttons - 160, bar + 160), Places());
        // The bar slides in again and has to stop at its new place, not at the one it had in the
        // narrow window.
        hud.BattleAPBottomBar.StartAni(true);
        Seconds(1);
        Assert.Equal((buttons - 160, bar + 160), Places());
        World.Screen.Resize(1280, 720);
        Frames(3);
        Assert.Equal((buttons, bar), Places());
    }

    [Fact]
    public void The_way_to_the_next_round_is_hidden_in_a_resized_window_too()
    {
        (float left, float right) = Covered();
        World.Screen.Resize(1600, 720);
        Frames(3);
        (float Left, float Right) wide = Covered();
        Assert.Equal(left - 160, wide.Left, 1f);
        Assert.Equal(right + 160, wide.Right, 1f);

        (float Left, float Right) Covered()
        {
            // The fade is set up at each call, after the window has changed, and its outermost
            // tiles tell how far it reaches.
            Hub.FadeUI.Init(2);
            float[] tiles = [.. Hub.FadeUI.Object.AllBelow<Picture>().Select(tile => tile.Pose.WorldPosition.X)];
            return (tiles.Min(), tiles.Max());
        }
    }

    [Fact]
    public void The_faces_follow_whoever_is_still_to_act()
    {
        Assert.Equal("ABC", Faces()); // the monster has seen nobody yet
        // C is the slowest with 10. The buff brings him before B, but not before A, whose turn it
        // is.
        fight['C'].BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 1, eBUFF.eSPEED, 9, 100, 0));
        Assert.Equal("ACB", Faces());
        // Now that it has seen A the monster gets a face, behind B because 15 is less than 20.
        fight['a'].GetAI<AIBase>()!.UpdateSight(fight['A']);
        Assert.Equal("ACBa", Faces());
        ((BattleCharacter)fight['A']).Rest();
        Seconds(2);
        Assert.Equal((fight['C'], "CBa"), (TurnManager.Instance.CurrentTurnObject, Faces()));
        // Whoever dies loses his face at once, without waiting for his turn.
        fight['B'].ChangeState(StateBase.eSTATE.eDEAD);
        Seconds(4);
        Assert.Equal("Ca", Faces());
    }

    /// <summary>Each step tells what is left after it, or who stands there. Dark ones are left over, and the last one of the way is larger.</summary>
    [Fact]
    public void A_row_of_steps_follows_the_drawn_way()
    {
        UI_Battle_Move row = new Layout("<UI_Battle_Move/>").Make(Stage).Get<UI_Battle_Move>()!;
        BattleObject hero = fight['A'];
        row.SettingIcons(hero);
        Assert.Equal("- - - - -", Steps());
        Assert.Equal((-160, 300), (row.Pose.X, row.Pose.Y));
        BattleTile free = BattleMapManager.Instance.GetBattleTile(5, 0)!;
        // A has five points and each step takes one, so the free tiles show 4 and 2. The tiles
        // between and after them show who stands there instead. The fifth icon has no step and
        // stays dark.
        hero.MovePath.AddRange([free, fight['B'].CurrentTile!, free, fight['a'].CurrentTile!]);
        Assert.Equal("4 img_player 2 IMG_ENEMY -", Steps());
        // One step is left, which is now the last of the way and therefore larger.
        hero.MovePath.RemoveRange(1, 3);
        Assert.Equal("4! - - - -", Steps());
        // Eight steps for five icons. The last of the way is not among those shown, so none is
        // larger.
        hero.MovePath.AddRange(Enumerable.Repeat(free, 7));
        Assert.Equal("4 3 2 1 0", Steps());
        hero.MovePath.Clear();
        Assert.Equal("- - - - -", Steps());
        row.SettingIcons(null);
        Assert.Equal("", Steps());

        string Steps()
        {
            row.UpdateIcons();
            return string.Join(' ', row.Object.AllBelow<UI_Battle_Move_Icon>().OrderBy(icon => icon.Pose.X).Select(icon =>
            {
                // An icon with one label shows a number. One with exactly two pictures shows
                // somebody, by the second of them, and anything else is dark.
                string shown = icon.Object.AllBelow<Label>() is [var number] ? number.Text : icon.Object.AllBelow<Picture>() is [_, var who] ? who.Image : "-";
                // A larger icon is marked in the text: capitals for the name of a picture, an
                // exclamation mark behind a number.
                return icon.Pose.Scale.X == 1 ? shown : shown.StartsWith("img") ? shown.ToUpperInvariant() : shown + "!";
            }));
        }
    }

    [Fact]
    public void Below_the_last_face_touches_are_meant_for_the_map()
    {
        Seconds(1);
        Vector3 last = Face('C').Pose.WorldPosition;
        Assert.True(hud.ContainsOrderPanel(RayAt(last)));
        // One face is 75 high, so this point lies where the next face would be. It must not be
        // taken for part of the list, or the map there couldn't be touched.
        Assert.False(hud.ContainsOrderPanel(RayAt(last - new Vector3(0, 75, 0))));

        // Places are counted from the middle of the window, but a ray from its corner. Half of
        // 1280 by 720 is added for that.
        static Ray RayAt(Vector3 place) => CameraManager.Instance.DungeonUICamera!.UICam.Camera.RayThrough(new Vector2(640 + place.X, 360 + place.Y));
    }

    [Fact]
    public void A_face_tells_who_that_is()
    {
        Seconds(1);
        Tap(Face('A'));
        Assert.Equal((true, fight['A']), (hud.IsCharacterDetailInfoActive(), hud.CharacterDetailInfo.Owner));
        // A touch on another face changes the page without closing it. Only a second touch on the
        // same face does that, and A is still in his turn afterwards.
        Tap(Face('B'));
        Assert.Equal(fight['B'], hud.CharacterDetailInfo.Owner);
        Tap(Face('B'));
        Assert.Equal((false, StateBase.eSTATE.eTURN), (hud.IsCharacterDetailInfoActive(), fight['A'].CurrentStateType));
    }

    /// <summary>
    /// The turn shows no more than 99, and a limit of 0 means that there is none to show.
    /// </summary>
    [Theory]
    [InlineData(3, 30, "3/30")]
    [InlineData(150, 0, "99")]
    [InlineData(12, 30, "12/30")]
    public void The_limit_stands_right_behind_the_turn(int turn, int limit, string seen)
    {
        hud.SetTurn(turn, limit);
        UI_Battle_TurnBar bar = hud.BattleTurnBar;
        Assert.Equal(seen, bar.CurrentTurn.Text + bar.labelTrunLimit.Text);
        // The place depends on the width of the turn's text, so the limit moves along when the
        // turn gets another digit.
        Assert.Equal(bar.CurrentTurn.Pose.X + bar.CurrentTurn.Width + 1, bar.labelTrunLimit.Pose.X);
    }

    [Fact]
    public void A_message_stays_for_as_long_as_the_last_one_takes()
    {
        UI_Battle_TurnBar bar = hud.BattleTurnBar;
        bar.StartAlarm("one");
        Seconds(3);
        bar.StartAlarm("two");
        // This is 7.5 seconds after the first message and 4.5 after the second. If the first one's
        // time still ran, it would have closed the second by now; a second later the second has
        // had its own time.
        Seconds(4.5f);
        Assert.Equal((true, "two"), (bar.layoutAlarm.Active, bar.labelChat.Text));
        Seconds(1);
        Assert.False(bar.layoutAlarm.Active);
    }

    // ---- somebody is looked at closely

    [Theory]
    [InlineData(0, "0/1,000(0%)", 243, 77)]
    [InlineData(1, "1/1,000(0%)", 243, 77)]
    [InlineData(339, "339/1,000(33%)", 243, 77)]
    [InlineData(340, "340/1,000(34%)", 255, 255)]
    [InlineData(669, "669/1,000(66%)", 255, 255)]
    [InlineData(670, "670/1,000(67%)", 82, 255)]
    public void Health_tells_by_its_colour_how_bad_it_is(int left, string text, int red, int green)
    {
        // The share is cut and not rounded: 339 of 1,000 is 33 and 669 is 66. The colour changes
        // at 34 and at 67, which is why the cases stand right below and right on these limits.
        hud.ShowDetail(fight['B']);
        (fight['B'].Status.MaxHP, fight['B'].Status.CurrentHP) = (1000, left);
        UI_Battle_CharacterDetailInfo page = hud.CharacterDetailInfo;
        // Health is changed while the page is open, so the page has to be told to read it again.
        page.SettingStatus();
        Colour seen = page.HPFill.Colour;
        Assert.Equal((text, red, green), (page.StatusCurrentHP.Text, (int)MathF.Round(seen.R * 255), (int)MathF.Round(seen.G * 255)));
    }

    [Fact]
    public void What_has_changed_a_stat_is_seen_on_it_and_explained_by_a_touch()
    {
        fight['B'].BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 1, eBUFF.eDAMAGE, 3, 10, 0));
        // It lasts for ever, so its row shows a dash and not the 2 given here.
        fight['B'].BuffMachine.Debuffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 2, eBUFF.eACCURACY, 2, -10, 0) { Infinity = true, Recoverable = false });
        hud.ShowDetail(fight['B']);
        UI_Battle_CharacterDetailInfo page = hud.CharacterDetailInfo;
        // The last label of the page is there only for somebody with effects. C has none, so it
        // goes when he is shown and comes back with B.
        Label effects = page.labelText[^1];
        Assert.True(effects.Object.Active);
        hud.ShowDetail(fight['C']);
        Assert.False(effects.Object.Active);
        hud.ShowDetail(fight['B']);
        Seconds(0.5f);
        Assert.Equal((ColorPalette.STAT_GREEN_COLOR, ColorPalette.STAT_RED_COLOR), (page.StatusCurrentDamage.Colour, page.StatusCurrentACC.Colour));
        // Dodge has no buff, which shows that the green is not given to all stats alike.
        Assert.NotEqual(ColorPalette.STAT_GREEN_COLOR, page.StatusCurrentDodge.Colour);
        UI_Battle_CharacterDetailBuffInfo[] rows = [.. page.BuffDebuffScroll.Object.AllBelow<UI_Battle_CharacterDetailBuffInfo>().OrderBy(row => row.Pose.X)];
        Assert.Equal(["3", "-"], rows.Select(row => row.labelTurn.Text)); // what helps comes first
        (UI_Battle_CharacterDetailBuffInfo buff, UI_Battle_CharacterDetailBuffInfo debuff) = (rows[0], rows[1]);

        UI_Battle_SkillDetailInfo box = hud.BattleSkillDetailInfo;
        Tap(buff);
        Assert.Equal((true, $"[-][{ColorPalette.UIBaseColor3_16}][Turns left: 3] [-][{ColorPalette.UIBaseColor3_16}][Stacks: 1] "), (box.Object.Active, box.SkillSubDescription.Text));
        // Kept to compare, because the same box is filled again for the debuff.
        int height = box.BG.Height;
        hud.SetActiveBottomBar(false);
        Tap(debuff);
        Assert.True(box.Object.Active && box.BG.Height > height); // it can't be taken off, which takes a line
        // Pose.Y less the height is the lower edge. It has to stay at -348 while the bar is away,
        // so a taller box grows upwards.
        Assert.Equal(-348, box.Pose.Y - box.BG.Height);
        Tap(debuff);
        Assert.False(box.Object.Active);
    }

    [Fact]
    public void What_ails_somebody_is_put_away_by_a_second_touch_too()
    {
        // The poison is kept in the StatusEffectMachine and not among the buffs, yet its row has
        // to open and close the same box.
        fight['B'].AddStatusEffect(fight['a'], eSTATUS_EFFECT.ePOISON, 1000);
        Seconds(1);
        hud.ShowDetail(fight['B']);
        Seconds(0.5f);
        UI_Battle_CharacterDetailBuffInfo row = hud.CharacterDetailInfo.BuffDebuffScroll.Object.GetBelow<UI_Battle_CharacterDetailBuffInfo>()!;
        Tap(row);
        Assert.Equal((true, fight['B'].StatusEffectMachine.CurrentStatusEffect!.GetTitle()), (hud.BattleSkillDetailInfo.Object.Active, hud.BattleSkillDetailInfo.SkillName.Text));
        Tap(row);
        Assert.False(hud.BattleSkillDetailInfo.Object.Active);
    }

    [Fact]
    public void Whoever_is_looked_at_shows_all_his_buffs()
    {
        // The five differ in their second argument, so that they don't end as one buff with five
        // stacks.
        for (int i = 0; i < 5; i++)
            fight['B'].BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, i, eBUFF.eARMOR, 9, 1, 0));
        UI_Battle_SimpleCharInfo bar = (UI_Battle_SimpleCharInfo)fight['B'].UI_SimpleCharInfo!;
        Seconds(1);
        Tap(Face('A'));
        // A is looked at, so B's bar keeps to three icons. It shows all five only while B's own
        // page is open.
        Assert.Equal(3, Icons());
        Tap(Face('B'));
        Assert.Equal(5, Icons());
        Tap(Face('B'));
        Assert.Equal((StateBase.eSTATE.eTURN, 3), (fight['A'].CurrentStateType, Icons()));

        // Icons that are not in use stay in the tree, so only the active ones count.
        int Icons() => bar.BuffDebuffParent.Children.ToArray().Count(icon => icon.Active);
    }

    [Fact]
    public void A_skill_is_explained_until_it_is_touched_again()
    {
        // The skills have to be read before one can be looked up by its id.
        SkillManager.Instance.Parse("SkillData");
        BattleSkillBase skill = fight['B'].AddBattleSkill(SkillManager.Instance.GetSkillInfoById(20101), 1, 0, true)!;
        hud.ShowDetail(fight['B']);
        Seconds(0.5f);
        UI_Battle_CharacterDetailInfo_SkillButton button = hud.CharacterDetailInfo.OtherSkillInfoScroll.Object.GetBelow<UI_Battle_CharacterDetailInfo_SkillButton>()!;
        UI_Battle_SkillDetailInfo box = hud.BattleSkillDetailInfo;
        Tap(button);
        Assert.True(box.Object.Active && box.IsSelectedSkill(skill));
        Assert.Equal((skill.Info.Name, box.layoutSkillType.bgCoolDownTime.Pose.X - 85), (box.SkillName.Text, box.layoutSkillType.bgSkillType.Pose.X));
        Tap(button);
        // The box must also forget the skill, or it would still be taken for the selected one.
        Assert.False(box.Object.Active || box.IsSelectedSkill(skill));
    }

    // ---- what the battle asks for

    [Theory]
    [InlineData(3, 5, "3", "/5")]
    [InlineData(1200, 0, "1,200", "")]
    public void A_count_stands_left_of_its_goal(int count, int goal, string now, string all)
    {
        UI_Battle_QuestView view = hud.BattleQuestView;
        view.SetActiveCountSet("Boars", count, goal);
        Assert.Equal((now, all), (view.CurrentCount.Text, view.MaxCount.Text));
        // With a goal the count ends one point before it. Without one the width is left out, and
        // the count moves into the goal's place.
        Assert.Equal(view.MaxCount.Pose.X - (goal == 0 ? 0 : view.MaxCount.Width + 1), view.CurrentCount.Pose.X);
    }

    [Fact]
    public void Gold_of_the_scarecrow_rises_once_for_each_reward()
    {
        UI_Battle_QuestView view = hud.BattleQuestView;
        view.Refresh(null, 100, 500);
        Seconds(0.3f);
        Assert.Equal((1, "500"), (view.layoutAddGold.Alpha, view.labelAddGold.Text));
        // The second reward comes while the first still shows. The text changes at once and the
        // sign begins again from nothing, rather than going on from where it was.
        view.Refresh(null, 300, 1500);
        Assert.Equal((0, "1,500"), (view.layoutAddGold.Alpha, view.labelAddGold.Text));
        Seconds(0.6f);
        Assert.Equal(1, view.layoutAddGold.Alpha);
        Seconds(1.5f);
        Assert.Equal(0, view.layoutAddGold.Alpha);
    }

    // ---- the pause

    /// <summary>Somebody who leaves a battle hears what that costs him.</summary>
    [Theory]
    [InlineData(BattleModeBase.eMODE.eSTAGE, "What it has cost does not come back.")]
    [InlineData(BattleModeBase.eMODE.eARENA, "It counts as a defeat, and costs points.")]
    [InlineData(BattleModeBase.eMODE.eFRIENDSHIP_MATCH, "")]
    [InlineData(BattleModeBase.eMODE.eFISSURE_DUNGEON, "")]
    [InlineData(BattleModeBase.eMODE.eGUILD_RAID, "This try is over. The damage dealt so far counts.")]
    public void Giving_up_says_what_it_costs(BattleModeBase.eMODE mode, string cost)
    {
        Fight(mode);
        hud.OnPause();
        Seconds(1);
        Tap(hud.PauseMenu.btnGiveUp);
        // Trim takes away the line break that is left where giving up costs nothing.
        Assert.Equal($"Give this battle up?\n{cost}".Trim(), DialogManager.Instance.dialObj!.labelMemo.Text);
    }

    [Fact]
    public void A_star_that_is_lost_is_grey()
    {
        Fight(BattleModeBase.eMODE.eSTAGE);
        // So many turns lose the third star but not the first, and the pause has to tell them
        // apart.
        TurnManager.Instance.AllTurnCount = 28;
        hud.OnPause();
        Seconds(1);
        UI_Battle_Pause pause = hud.PauseMenu;
        Assert.True(pause.labelStage1.Alpha == 1 && pause.labelStage3.Alpha < 1);
        Assert.NotEqual("× 3", pause.labelText[4].Text);
    }

    /// <summary>The clock would stand still under what tells of the defeat.</summary>
    [Fact]
    public void Nobody_pauses_a_battle_that_is_lost()
    {
        // The battle is lost only when all three are dead. After that OnPause must do nothing.
        foreach (char hero in "ABC")
            fight[hero].ChangeState(StateBase.eSTATE.eDEAD);
        Seconds(3);
        Assert.True(PlayManager.Instance.GetEndBattleNow());
        hud.OnPause();
        Seconds(1);
        Assert.False(hud.IsPauseMenuActive());
    }

    // ---- after the battle

    [Theory]
    [InlineData(BattleModeBase.eMODE.eSTAGE, "To town -180, To the map -60, Battle record 60, Again 180")]
    [InlineData(BattleModeBase.eMODE.eWEEK_DUNGEON, "To town -120, Leave 0, Battle record 120")]
    [InlineData(BattleModeBase.eMODE.eARENA, "")]
    public void What_can_be_done_after_a_defeat_depends_on_the_battle(BattleModeBase.eMODE mode, string buttons)
    {
        // The goal decides which buttons are offered. They stand 120 apart around the middle: four
        // from -180 to 180, three from -120 to 120, and none for the arena.
        PlayManager.Instance.Goal = GoalOf(mode);
        hud.OpenGameOverPanel(false);
        Seconds(1);
        Assert.Equal(buttons, string.Join(", ", hud.GameOver.Object.AllBelow<UI_Battle_GameOver_Button>().OrderBy(button => button.Pose.X).Select(button => $"{button.labelText.Text} {button.Pose.X}")));
    }

    [Fact]
    public void Nobody_fights_again_without_a_team()
    {
        PlayManager.Instance.Goal = GoalOf(BattleModeBase.eMODE.eSTAGE);
        hud.OpenGameOverPanel(false);
        Seconds(1);
        Tap(hud.GameOver.RestartButton);
        Assert.Contains("nobody", DialogManager.Instance.dialObj!.labelMemo.Text, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Halves are rounded to the even number: 7 of 8 is 87.5 and gives 88, while 1 of 8 is 12.5 and
    /// gives 12. In the same way 5 and 3 of 8 give 62 and 38, so both columns add up to 100.
    /// </summary>
    [Theory]
    [InlineData(true, "Bram 7 88%, Rowan 1 12%", "Bramble Boar 5 62%, Ember Guard 3 38%")]
    [InlineData(false, "Bramble Boar 5 62%, Ember Guard 3 38%", "Bram 7 88%, Rowan 1 12%")]
    public void Statistics_rank_both_sides(bool isAttack, string left, string right)
    {
        BattleStatisticsManager statistics = BattleStatisticsManager.Instance;
        statistics.Init();
        // Decides on which side the player's own team stands: left for the attacker, right for the
        // defender.
        statistics.IsAttack = isAttack;
        statistics.dicMy.Add(100004, new(100004) { DamageValue = 7, RestoreValue = 2 });
        statistics.dicMy.Add(100001, new(100001) { DamageValue = 1, RestoreValue = 2 });
        statistics.dicEnemy.Add(200051, new(200051) { DamageValue = 3 });
        statistics.dicEnemy.Add(200005, new(200005) { DamageValue = 5, Cnt = 2 });
        Hub.OpenBattleStatistics();
        Seconds(1);
        UI_Battle_Statistics screen = Hub.UIBattleStatistics;
        Assert.Equal((left, right), (Rows(screen.scrollViewMy), Rows(screen.scrollViewEnemy)));
        Tap(screen.Object.AllBelow<TabBattleStatisticsType>().Last());
        // Both have restored 2. Rowan with the lower id comes first, though Bram was added before
        // him.
        Assert.Equal("Rowan 2 50%, Bram 2 50%", Rows(isAttack ? screen.scrollViewMy : screen.scrollViewEnemy));
        // Nobody on this side has restored anything, so the whole is 0 and each share must come
        // out as 0 too.
        Assert.Equal("Bramble Boar 0 0%, Ember Guard 0 0%", Rows(isAttack ? screen.scrollViewEnemy : screen.scrollViewMy));
        Tap(screen.Object.AllBelow<TouchBox>().First(box => box.Object.Name == "btnClose"));
        Assert.False(Hub.IsBattleStatisticsActive() || Hub.IsDialogPanelActive());

        // Rows are read from top to bottom by their place, so this checks the ranking as the
        // player sees it.
        static string Rows(ScrollArea column) => string.Join(", ", column.Object.AllBelow<UI_Battle_Statistics_Box>().OrderByDescending(row => row.Pose.Y)
            .Select(row => $"{row.labelAdvName.Text} {row.labelVal.Text} {row.labelPer.Text}"));
    }
}
