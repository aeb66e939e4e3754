/*
 * Plays the battle modes from lobby to result and sets up by hand the cases that ordinary play
 * seldom reaches: both sides falling together, a turn limit, a change of rounds, the goals of the
 * tower. Enter, from the base class, returns when the first turn has begun; from there a test
 * changes units or counters directly and steps until the screen it waits for shows. Heroes and
 * Foes are gathered anew at each use, so an array kept from earlier may hold units that are no
 * longer in the battle.
 */
using static Cairnwake.Game.BattleModeBase;
using static Cairnwake.Game.HardShipTowerInfo;
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>Every kind of battle as players have it: from its lobby to the team, into battle, through its result, and back to the lobby.</summary>
public sealed class ModeTests : ModeTest
{
    [Theory]
    [InlineData(eMODE.eFISSURE_DUNGEON, 3, eMAINMENU_STATE.eFISSURE_DUNGEON)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 2, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 10, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 20, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eDESCENT_DUNGEON, 202, eMAINMENU_STATE.eDESCENT_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 102, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 202, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 302, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 402, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 502, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 602, eMAINMENU_STATE.eWEEK_DUNGEON)]
    public void A_strong_company_wins(eMODE mode, int row, eMAINMENU_STATE lobby)
    {
        Enter(mode, row);
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        // How well automatic play does is left open; a win must bring one to three stars.
        Assert.InRange(Answer["clearStarCnt"].Int, 1, 3);
        Press(Hub.UICamPanel!.m_Reward.RewardDetailInfo.btnStage);
        ComeBack(lobby);
        Seconds(0.5f);
        Hub.BackToMenu();
        Seconds(0.5f);
        // One step back from the mode's lobby leads to the menu above it: the floors for a
        // fissure, the main lobby for a descent, the dungeons for tower and week.
        Assert.Equal(mode switch { eMODE.eFISSURE_DUNGEON => eMAINMENU_STATE.eFLOOR, eMODE.eDESCENT_DUNGEON => eMAINMENU_STATE.eLOBBY, _ => eMAINMENU_STATE.eDUNGEON }, Hub.MainMenuState);
    }

    /// <summary>Behind the loading screen of a window a hero comes and goes.</summary>
    [Fact]
    public async Task Nobody_is_left_of_what_is_prepared_for_a_window()
    {
        // An empty handler is enough to have somebody draw, as a window would.
        World.Draw += () => { };
        // Started before the battle and awaited after it, so that the compiling may go on while
        // the battle loads.
        Task compiled = World.Compile(typeof(TurnManager));
        Enter(eMODE.eFISSURE_DUNGEON, 3);
        await compiled;
        // Compares sorted ids, so a hero left over from the preparation shows as well as one who
        // is missing.
        Assert.Equal(Battle.CurrentPlayerInfoList.Select(player => player.CharacterID).Order(), Heroes.Select(hero => hero.CharacterID).Order());
        Assert.All(Heroes, hero => Assert.Equal(hero.Status.MaxHP, hero.Status.CurrentHP));
        // The battle's own units must be numbered from 1; the prepared hero may not have used up a
        // number.
        Assert.Contains(Battle.GetAllObjectList(), first => first.ObjectCreateNum == 1);
        // A tile that still pointed to the removed hero would count as occupied, though nobody
        // stands there.
        Assert.All(BattleMapManager.Instance.GetBattleTileList(), tile => Assert.True(tile.m_BattleObject == null || Battle.GetAllObjectList().Contains(tile.m_BattleObject)));
    }

    [Theory]
    [InlineData(eMODE.eFISSURE_DUNGEON, 13, eMAINMENU_STATE.eFISSURE_DUNGEON)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 26, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eDESCENT_DUNGEON, 305, eMAINMENU_STATE.eDESCENT_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 102, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 202, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 302, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 402, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 502, eMAINMENU_STATE.eWEEK_DUNGEON)]
    [InlineData(eMODE.eWEEK_DUNGEON, 604, eMAINMENU_STATE.eWEEK_DUNGEON)]
    public void Tired_beginners_lose(eMODE mode, int row, eMAINMENU_STATE lobby)
    {
        BeginAnew();
        Enter(mode, row);
        // Can be done only after Enter, when the units of this battle exist. With 1 health left,
        // any hit that does damage fells a hero.
        foreach (BattleObject hero in Heroes)
            hero.Status.CurrentHP = 1;
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.GameOver.Object.ActiveInScene);
        Seconds(2);
        Press(Hub.UICamPanel!.GameOver.ExitButton);
        ComeBack(lobby);
    }

    /// <summary>
    /// The reason follows from the case: turn 99 with nobody fallen is a matter of time, one fallen
    /// hero is enough in row 102, and four in row 502 bring advice on how to grow stronger.
    /// </summary>
    [Theory]
    [InlineData(eMODE.eFISSURE_DUNGEON, 3, 99, 0, "Time is up")]
    [InlineData(eMODE.eWEEK_DUNGEON, 102, 1, 1, "Nobody may fall")]
    [InlineData(eMODE.eWEEK_DUNGEON, 502, 1, 4, "Your bag holds better gear")]
    [InlineData(eMODE.eWEEK_DUNGEON, 502, 1, 4, "Gear, levels and training", true)]
    public void A_defeat_says_who_fell_and_why_it_is_over(eMODE mode, int row, int turn, int fallen, string why, bool isBagEmpty = false)
    {
        // Takes out the items for which IsEquip is false. With no better gear left to point to,
        // the advice turns to gear, levels and training in general.
        if (isBagEmpty)
            UserInfo.Instance.ListInventory.RemoveAll(item => !item.IsEquip());
        Enter(mode, row);
        Turns.AllTurnCount = turn;
        foreach (BattleObject hero in Heroes.Take(fallen))
        {
            hero.Status.CurrentHP = 0;
            hero.ChangeState(StateBase.eSTATE.eDEAD);
        }
        Battle.AutoMode = true;
        UI_Battle_GameOver lost = Hub.UICamPanel!.GameOver;
        StepUntil(() => lost.Object.ActiveInScene);
        Assert.Contains(why, lost.labelWhy.Text);
        // The fallen are shown with grey faces, so the first case expects none.
        Assert.Equal(fallen, lost.Object.AllBelow<UICharFace>().Count(face => face.iconCharFace.Grey));
    }

    [Fact]
    public void Whoever_escorts_a_guest_is_told_when_he_has_fallen()
    {
        UserQuestInfo quest = new();
        quest.Parse(Json.Parse("""{"questId":1014,"progressVal":0}"""));
        // An entry for this quest may be there already. It is removed, so that the list holds the
        // quest once, with no progress.
        UserInfo.Instance.m_listQuestInfo.RemoveAll(mine => mine.questId == 1014);
        UserInfo.Instance.m_listQuestInfo.Add(quest);
        Enter(eMODE.eSTAGE, 10104);
        // The guest is known by the character id that the quest names; Single also makes sure that
        // he has come, and only once.
        BattleObject guest = Turns.TurnObjectList.Single(unit => unit.CharacterID == quest.QuestInfo!.m_nCharID);
        guest.ChangeState(StateBase.eSTATE.eDEAD);
        Assert.Contains("has fallen", Hub.UICamPanel!.UINotiText!.Object.AllBelow<Label>()[0].Text);
    }

    [Fact]
    public void Advice_is_read_first_and_then_a_quest_counts()
    {
        StageInfo stage = WorldMapManager.Instance.GetStageInfo(10108)!;
        stage.grade = 1;
        UserQuestInfo hunt = new();
        hunt.Parse(Json.Parse("""{"questId":1011,"progressVal":0}"""));
        UserInfo.Instance.m_listQuestInfo.Add(hunt);
        // The quest is given to the stored player as well as to the client's list above, so that
        // both sides know of it.
        Change(player => player.todayQuestInfo.Add(new() { questId = 1011 }));
        Enter(eMODE.eSTAGE, stage.Id);
        StepUntil(() => Turns.AllTurnCount == 1);
        UI_Battle_QuestView view = Hub.UICamPanel!.BattleQuestView;
        // In the first turn the view shows the stage's advice; the count of the quest takes its
        // place in the second.
        Assert.Equal((true, stage.Advice), (view.NormalSet.Active, view.NormalSetDesc.Text));
        Battle.AutoMode = true;
        StepUntil(() => Turns.AllTurnCount == 2);
        Assert.Equal((true, hunt.BattleDesc()), (view.CountSet.Active, view.CountSetDesc.Text));
    }

    /// <summary>
    /// True only while a unit of the player's side is in its turn state. With no current unit, or
    /// between turns, the pattern does not match and the result is false.
    /// </summary>
    static bool IsHeroesTurn => Turns.CurrentTurnObject.Alive() is { CurrentStateType: StateBase.eSTATE.eTURN } acting && acting.IsPlayerside(true, true);

    /// <summary>The last foes fall together with the last hero, who rises again: a skill may kill who uses it.</summary>
    [Theory]
    [InlineData(eMODE.eSTAGE, 10105)]
    [InlineData(eMODE.eFISSURE_DUNGEON, 3)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 2)]
    [InlineData(eMODE.eDESCENT_DUNGEON, 202)]
    [InlineData(eMODE.eWEEK_DUNGEON, 502)]
    public void Who_is_to_rise_again_wins(eMODE mode, int row)
    {
        Enter(mode, row);
        UI_Reward result = Hub.UICamPanel!.m_Reward;
        // The condition also acts: at each step in which a hero has the turn and no skill is
        // running, it starts Burst. So it is repeated by itself in modes with several rounds, and
        // never starts a second time while the first still runs.
        StepUntil(() =>
        {
            if (IsHeroesTurn && !Turns.IsPlayingSkillDirecting())
                Turns.UseSkillDirecting(Turns.CurrentTurnObject!, Burst());
            return result.IsEndAnimation;
        });
        Assert.False(Answer.Has("errorCode"), Answer.ToString());

        Steps Burst()
        {
            // Must come before the deaths, or the side would have nobody who is to rise when the
            // battle looks for survivors.
            Battle.Fallen.AddReserveResurrectionInfo(Heroes[0], 30);
            foreach (BattleObject unit in (BattleObject[])[.. Heroes, .. Foes])
                unit.ChangeState(StateBase.eSTATE.eDEAD);
            // Keeps the skill running for half a second after the deaths, so they fall within it.
            yield return Wait.Game(0.5f);
        }
    }

    /// <summary>A monster that runs over the last light into the last hero ends both.</summary>
    [Fact]
    public void Gathered_light_counts_though_nobody_is_left()
    {
        Enter(eMODE.eWEEK_DUNGEON, 302);
        StepUntil(() => IsHeroesTurn);
        BattleObstacle[] lights = [.. Turns.GetObstacleList().Where(thing => thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_COLLECT_ITEM)];
        // A hero gathers all lights but the first, and a foe takes that one below. So the last
        // light is gone before the last hero falls.
        foreach (BattleObstacle light in lights[1..])
            new MoveDamageInfo(Heroes[0], light, 1).Apply();
        new MoveDamageInfo(Foes[0], lights[0], 1).Apply();
        Seconds(2);
        Array.ForEach(Heroes, hero => hero.ChangeState(StateBase.eSTATE.eDEAD));
        // Ends the turn at once, so that the battle goes on to judge a state in which both goal
        // and defeat are reached.
        Turns.CurrentTurnObject!.EndTurn(true);
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        Assert.Equal(1, Answer["clearStarCnt"].Int);
    }

    [Fact]
    public void A_descent_goes_on_with_the_same_party_and_one_limit_for_all_rounds()
    {
        BeginAnew();
        Enter(eMODE.eDESCENT_DUNGEON, 202);
        // Health 30, a cooldown of 9 and one debuff are marks on this hero, to be found again in
        // the next round.
        BattleObject hurt = Heroes[0];
        hurt.Status.CurrentHP = 30;
        hurt.m_MyBattleSkills[0].CooldownTime = 9;
        hurt.BuffMachine.Debuffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 1, eBUFF.eDAMAGE, 20, -9, 0));
        Heroes[1].ChangeState(StateBase.eSTATE.eDEAD);
        Array.ForEach(Foes, foe => foe.ChangeState(StateBase.eSTATE.eDEAD));
        // CurrentTurnCount starts again with each round while AllTurnCount runs on, so this is the
        // first turn of the second round.
        StepUntil(() => Turns.CurrentTurnCount == 1 && Turns.AllTurnCount > 1);
        Assert.Equal(3, Heroes.Length);
        // Looked up by the Status, which is carried over; the unit itself may be another one than
        // before. The hero who fell does not come back, so three are left.
        BattleObject still = Heroes.Single(hero => hero.Status == hurt.Status);
        Assert.Equal((30, 9, 1), (still.Status.CurrentHP, still.m_MyBattleSkills[0].CooldownTime, still.BuffMachine.Debuffs.Origin.Count()));
        // The count goes on over the rounds: from 39 the battle may last through turn 40 and is
        // over at 41. Heroes are still standing then, so it was the limit that ended it and not a
        // defeat.
        Turns.AllTurnCount = 39;
        Battle.AutoMode = true;
        StepUntil(() => Battle.EndBattle);
        Assert.Equal((41, true), (Turns.AllTurnCount, Turns.HasPlayer()));
    }

    /// <summary>As long as the player can still do something about it.</summary>
    [Fact]
    public void Who_is_about_to_end_a_round_is_told_that_ailments_go_on()
    {
        Enter(eMODE.eDESCENT_DUNGEON, 202);
        Heroes[0].AddStatusEffect(null, eSTATUS_EFFECT.eCONFUSE, 100, 5, false, "", "");
        string notice = TextManager.Instance.GetClientText("BATTLE_AILS_ON");
        // With all foes standing the round is not about to end, so there is no notice yet. It
        // comes when only two of them are left.
        Assert.NotEqual(notice, Begun());
        Array.ForEach(Foes[2..], foe => foe.ChangeState(StateBase.eSTATE.eDEAD));
        Assert.Equal(notice, Begun());

        // Runs the start of a turn by itself and returns the text of the notice on the screen, or
        // null if there is none.
        static string? Begun()
        {
            Turns.Run(Battle.CurrentBattleMode!.StartTurn_C(2));
            return Hub.UICamPanel!.UINotiText.Alive()?.labelText.Text;
        }
    }

    [Fact]
    public void Deep_fissures_have_stronger_foes()
    {
        Enter(eMODE.eFISSURE_DUNGEON, 9);
        // Compares the kinds of foes, each once and in order of id; how many there are of a kind
        // does not matter.
        Assert.Equal([201004, 201010, 251003], Foes.Select(foe => foe.CharacterID).Distinct().Order());
    }

    /// <summary>One of them is the master, and calls the others.</summary>
    [Theory]
    [InlineData(20, "1,3 1,6")]
    [InlineData(50, "1,5 2,2 2,7")]
    public void The_towers_fanatics_know_their_places(int floor, string places)
    {
        // Records each floor from 1 to this one as won, so that the way up to it is open.
        Begin(player => player.HTInfo = [.. Enumerable.Range(1, floor).Select(won => new LocalServices.TowerRecord { floorId = won })]);
        OptionManager.Instance.IsBossDirection = true;
        Enter(eMODE.eHARD_SHIP_TOWER, floor);
        HardShipTowerMode rules = (HardShipTowerMode)Battle.CurrentBattleMode!;
        // The master comes first, then those who were called. OfType leaves out a place that is
        // null, so floor 20 gives two positions and floor 50 three.
        Assert.Equal(places, string.Join(' ', new[] { rules.m_BossObject, rules.SummonBossObject1, rules.SummonBossObject2 }.OfType<BattleCharacter>()
            .Select(fanatic => $"{fanatic.CurrentTile!.m_Index.x},{fanatic.CurrentTile.m_Index.y}")));
        Assert.All(Foes, foe => Assert.Equal(foe.DefaultScale, foe.Pose.Scale)); // all have come
    }

    /// <summary>Each goal is met until somebody does what spoils it. What the others do doesn't matter.</summary>
    [Fact]
    public void The_towers_goals_can_be_met_and_missed()
    {
        Enter(eMODE.eHARD_SHIP_TOWER, 1);
        HardShipTowerInfo floor = HardShipTowerManager.Instance.GetTower(1)!;
        BattleObject hero = Heroes[0], foe = Foes[0];
        BattleObject jar = Battle.GetAllObjectList().Find(thing => thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_BOX)!;
        int job = Battle.battleTeamInfo!.ListMemberInfo[0].AdvInfo!.charInfo.JobID;
        // The team stays as it is and the goal's value is changed instead: from a job that the
        // first member has to 99, and below the other way round.
        Spoil(eSTAR_TYPE.eINCLUDE_JOB, job, () => floor.StarVal[1] = 99);
        Spoil(eSTAR_TYPE.eEXCLUDE_JOB, 99, () => floor.StarVal[1] = job);
        Spoil(eSTAR_TYPE.eADV_COUNT, 5, () => floor.StarVal[1] = 4);
        // A limit may be reached but not passed: 8 turns are allowed and the ninth spoils it, just
        // as the 31st move does for 30.
        Spoil(eSTAR_TYPE.eTURN, 8, () => Turns.AllTurnCount = 9);
        Spoil(eSTAR_TYPE.eMOVE_COUNT, 30, () => Battle.TotalMoveCount = 31);
        foreach ((eSTAR_TYPE goal, eSITUATION deed) in new[] { (eSTAR_TYPE.eDONT_USING_SKILL, eSITUATION.eUSING_SKILL_BEFORE), (eSTAR_TYPE.eDONT_USING_LEADER_SKILL, eSITUATION.eUSING_LEADER_SKILL_BEFORE) })
        {
            // A foe does the same first. If that counted, Spoil would find too few stars before
            // the hero's deed.
            Battle.UpdateSituation(deed, foe, null);
            Spoil(goal, 0, () => Battle.UpdateSituation(deed, hero, null));
        }
        // A foe that runs into a hero must not spoil the goal; only the hero's own attack by
        // moving does, in the next line.
        new MoveDamageInfo(foe, hero, 1).Apply();
        Spoil(eSTAR_TYPE.eDONT_MOVE_ATTACK, 0, () => new MoveDamageInfo(hero, foe, 1).Apply());
        // With 1 health left, a single blow is enough to break the jar.
        jar.Status.CurrentHP = 1;
        Spoil(eSTAR_TYPE.eDONT_BREAK_OBJECT, 0, () => new MoveDamageInfo(foe, jar, 1).Apply());
        // Comes last, because the hero is needed alive for the goals above. The wait gives the
        // death time to take effect before the stars are counted.
        Spoil(eSTAR_TYPE.eDONT_DIE, 0, () =>
        {
            hero.ChangeState(StateBase.eSTATE.eDEAD);
            Seconds(3);
        });

        // Puts one goal in the second place and empties the third, so that the count can change
        // only through this goal: 2 stars before the deed and 1 after it. The goal stands on both
        // sides of the comparison just to be named when it fails.
        void Spoil(eSTAR_TYPE goal, int value, Action deed)
        {
            (floor.StarType[1], floor.StarVal[1], floor.StarType[2]) = (goal, value, eSTAR_TYPE.eNONE);
            HardShipTowerMode rules = (HardShipTowerMode)Battle.CurrentBattleMode!;
            int before = rules.GetStarCount();
            deed();
            Assert.Equal((goal, 2, 1), (goal, before, rules.GetStarCount()));
        }
    }
}
