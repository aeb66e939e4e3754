/*
 * Puts bosses on small boards and checks what they choose, what their skills do and how they enter
 * and leave. Put sets a boss down, Act begins a turn for him, and Wake does both. Chosen makes him
 * decide and hands back the skill, which Use then carries out; Pass lets time go by so that the
 * effects can play out. Cooldowns, health and points are written directly to bring about a
 * situation, and turns, achievements and options live in shared managers.
 */
using static Utils.eCHAR_BEHAVIOR;

namespace Cairnwake.Tests;

/// <summary>The journey's bosses: how they come in, what they decide, and what only they can do.</summary>
public sealed class BossTests : SkillTest
{
    /// <summary>
    /// xUnit builds the class anew for each test case, so the scripts are parsed before any boss is
    /// set down.
    /// </summary>
    public BossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>Puts a boss on the board, awake and about to act.</summary>
    static BattleCharacter Wake(int id, int x, int y)
    {
        BattleCharacter boss = Put(id, x, y);
        Act(boss);
        return boss;
    }

    /// <summary>
    /// May be called again for the same boss to begin his next turn. The turn, the points and the
    /// number of skill uses are in place before the AI is told, so that it begins with them.
    /// </summary>
    static void Act(BattleCharacter boss)
    {
        TurnManager.Instance.CurrentTurnObject = boss;
        PlayManager.Instance.RemainAP = 5;
        boss.UsableSkillCount = 3;
        boss.AIMachine.SettingTurn();
    }

    BattleSkillBase Chosen(BattleCharacter boss, int id)
    {
        // The order inside the pair matters: SettingBehavior makes the choice, and only then is
        // SelectedSkill read. A boss who chooses to move or rest fails here.
        Assert.Equal((eUSE_SKILL, id), (boss.SettingBehavior(), boss.SelectedSkill!.ID));
        return boss.SelectedSkill;
    }

    /// <summary>What he comes into as his turn begins holds for that turn already.</summary>
    [Theory]
    [InlineData(240006, 100, 44013)]
    [InlineData(250001, 100, 45008)]
    [InlineData(250002, 100, 45016)]
    [InlineData(250003, 100, 45021)]
    [InlineData(251001, 50, 45002)]
    [InlineData(260011, 66, 46024)]
    public void The_first_turn_begins_with(int who, int health, int skill)
    {
        Board("........../........../........../...A....../........../........../........../........../........../..........");
        BattleCharacter boss = Put(who, 4, 4);
        // Health is set between Put and Act, because Wake would already have begun the turn at
        // full health. Multiplying comes first, since 66 / 100 in whole numbers would be 0.
        boss.Status.CurrentHP = boss.Status.MaxHP * health / 100;
        Act(boss);
        Chosen(boss, skill);
    }

    [Fact]
    public void The_tusker_calls_two_boars_heals_the_weak_and_charges()
    {
        Board("A......../........./........./........./........./.........");
        BattleCharacter tusker = Wake(210001, 5, 3);
        Use(Chosen(tusker, 42011), tusker.CurrentTile);
        // At a quarter of his health the heal goes before all else he could choose.
        tusker.Status.CurrentHP = tusker.Status.MaxHP / 4;
        BattleSkillBase heal = Chosen(tusker, 15004);
        int before = tusker.Status.CurrentHP;
        Use(heal, tusker.CurrentTile);
        Assert.True(tusker.Status.CurrentHP > before);
        Assert.Equal(eMOVE, tusker.SettingBehavior());

        BattleSkillBase call = tusker.GetBattleSkill(42011)!;
        // With the cooldown cleared by hand, only the number of boars can forbid the call. It is
        // allowed with one boar on the board and refused with two.
        call.CooldownTime = 0;
        Assert.True(call.IsUsableActive(true));
        Use(call, tusker.CurrentTile);
        call.CooldownTime = 0;
        Assert.False(call.IsUsableActive(true));
        Assert.Equal(2, TurnManager.Instance.TurnObjectList.Count(unit => unit.CharacterID == 200005 && unit.Summon));
    }

    /// <summary>Its fifth deed is the one to run from, to its feet.</summary>
    [Fact]
    public void The_patient_stone_tells_when_its_rocks_will_fall()
    {
        Board("........./........./........./..A....../........./.........");
        BattleCharacter stone = Wake(230004, 5, 2);
        List<string> deeds = [];
        for (int turn = 0; turn < 6; turn++)
        {
            // The list is fetched before the turn begins, and a "!" is noted if it holds tiles
            // once the choice is made. Tile 4,2 lies right beside the stone and must not be among
            // them, or there would be no refuge.
            List<BattleTile> prepared = stone.GetBattleSkill(43013)!.Prepared;
            Assert.DoesNotContain(Tile(4, 2), prepared);
            Act(stone);
            Assert.Equal(eUSE_SKILL, stone.SettingBehavior());
            deeds.Add($"{stone.SelectedSkill!.ID}{(prepared.Count > 0 ? "!" : "")}");
            // Nothing is used here, only chosen. With this cooldown cleared after each turn, it
            // can't be what keeps 43012 from coming more than once in the six turns.
            stone.GetBattleSkill(43012)!.CooldownTime = 0;
        }
        Assert.Equal("43011 43011 43012 43011 43013! 43011", string.Join(' ', deeds));
    }

    /// <summary>Nobody wants to run after a boar when the fight is won. Those who were there before stay.</summary>
    [Fact]
    public void Whom_he_has_called_goes_with_him()
    {
        Board("A......../........./........./........./........./.........");
        // The other boar is of the same kind as the one to be called but isn't marked as summoned,
        // so the test tells apart who goes and who stays.
        BattleCharacter tusker = Wake(210001, 5, 3), other = Put(200005, 7, 5);
        Use(Chosen(tusker, 42011), tusker.CurrentTile);
        BattleObject called = TurnManager.Instance.TurnObjectList.Single(unit => unit.Summon);
        tusker.ChangeState(StateBase.eSTATE.eDEAD);
        Pass(3);
        Assert.Equal((false, true), (called != null && called.IsAlive(), other.IsAlive()));
    }

    [Fact]
    public void Rocks_stun_the_near_and_crumble_in_the_earthquake_of_the_next_turn()
    {
        Board("........./........./........./....A..../........./........./.........");
        BattleCharacter golem = Wake(210002, 5, 3);
        BattleSkillBase first = golem.GetBattleSkill(12015)!;
        // Keeps 12015 out of the choice, so that the rocks come first.
        first.CooldownTime = 9;
        BattleSkillBase rocks = Chosen(golem, 42021);
        Use(rocks, golem.CurrentTile);
        Assert.True(this['A'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN));
        int lying = TurnManager.Instance.GetObstacleList().Count;
        Assert.True(lying > 3);
        // Even without a cooldown the rocks are refused while earlier ones lie about, and the
        // earthquake has to wait for the next turn, so he rests.
        rocks.CooldownTime = 0;
        Assert.False(rocks.IsUsableActive(true));
        Assert.Equal(eREST, golem.SettingBehavior());

        Act(golem);
        Use(Chosen(golem, 42023), golem.CurrentTile);
        Pass(1);
        Assert.True(Lost('A') > 0);
        Assert.Empty(TurnManager.Instance.GetObstacleList());
        // The cooldown is still the 0 set above; what has changed is that the obstacles are gone.
        Assert.True(rocks.IsUsableActive(true));
    }

    /// <summary>Two blows each. Whoever breaks all four has spared himself the burst.</summary>
    [Fact]
    public void The_hounds_rocks_can_be_broken()
    {
        Board("........./........./......A../........./........./........./.........");
        BattleCharacter hound = Wake(210005, 4, 3);
        Use(Chosen(hound, 42051), hound.CurrentTile);
        BattleSkillBase burst = hound.GetBattleSkill(42052)!;
        Assert.Equal((4, true), (Rocks().Length, burst.IsUsableActive(true)));
        for (int blow = 1; blow <= 2; blow++)
        {
            // Checked before each round of blows: after the first, all four rocks still stand and
            // the achievement hasn't moved. Only the second round breaks them and brings it to 1.
            Assert.Equal((4, 0), (Rocks().Length, Progress(227)));
            foreach (BattleObject rock in Rocks())
                new SkillDamageInfo(this['A'], rock, BattleAttribute.eTYPE.eBLOW, 100).Apply();
            Pass(3);
        }
        Assert.Equal((0, 1, false), (Rocks().Length, Progress(227), burst.IsUsableActive(true)));

        // Rocks without health are left out, even if they are still listed as obstacles. The array
        // is a copy, so that breaking rocks doesn't disturb the loop over them.
        static BattleObject[] Rocks() => [.. TurnManager.Instance.GetObstacleList().Where(thing => thing.CharacterID == 400041 && thing.Status.CurrentHP > 0)];
    }

    /// <summary>
    /// The golem 210002 changes to the stronger skill somewhere between 55 and 30 percent, while
    /// 211002 has done so at 55 already.
    /// </summary>
    [Theory]
    [InlineData(30, 210002, 42022)]
    [InlineData(55, 210002, 42021)]
    [InlineData(55, 211002, 42022)]
    public void In_rage_more_rocks_fall(int health, int who, int skill)
    {
        Board("........./........./........./....A..../........./........./.........");
        BattleCharacter golem = Wake(who, 5, 3);
        golem.GetBattleSkill(12015)!.CooldownTime = 9;
        golem.Status.CurrentHP = golem.Status.MaxHP * health / 100;
        Chosen(golem, skill);
    }

    [Theory]
    [InlineData(299, false)]
    [InlineData(300, true)]
    public void The_warden_is_angry_once_he_has_lost_a_good_part(int lost, bool isAngry)
    {
        Board("A..a");
        BattleSkillBase anger = Learn('a', 42071);
        new DamageInfo(this['A'], this['a'], DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, lost).Apply();
        // What was lost is given back before the question, so his anger hangs on the damage he has
        // taken and not on the health he has left.
        this['a'].Status.Restore(lost);
        this['a'].UsableSkillCount = 1;
        Assert.Equal(isAngry, anger.IsUsableActive(true));
    }

    /// <summary>Before the skill itself has hit anybody.</summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(4, 1)]
    [InlineData(5, 2)]
    public void The_lady_counts_whom_she_has_frostbitten(int heroes, int counted)
    {
        // All five heroes stand there in every case and only the number of frostbitten ones
        // differs. Three count nothing, and each one more adds 1.
        Board("ABCDE..../........./.........");
        BattleCharacter lady = Wake(210008, 7, 1);
        foreach (char hero in "ABCDE"[..heroes])
            this[hero].AddStatusEffect(lady, eSTATUS_EFFECT.eFROSTBITE, 1000, false);
        Use(lady.GetBattleSkill(42084)!, Tile(2, 0));
        Assert.Equal(counted, Progress(230));
    }

    /// <summary>
    /// An achievement without a record counts as 0.
    /// </summary>
    static int Progress(int achievement) => UserInfo.Instance.GetAchieveInfo(achievement)?.Value.addProgressVal ?? 0;

    [Fact]
    public void The_twins_fetch_each_other_back_and_win_the_player_nothing_by_it()
    {
        Board("A......../........./........./.........");
        BattleCharacter black = Put(210010, 7, 3), white = Wake(210009, 5, 3);
        // Black begins at 40 percent, and white's skill lifts him by 20 points to 60.
        black.Status.CurrentHP = black.Status.MaxHP * 2 / 5;
        Use(Chosen(white, 42091), black.CurrentTile);
        Assert.Equal(60, BattleStatus.CalCurrentHPRatio(black));

        black.Status.CurrentHP = 0;
        black.ChangeState(StateBase.eSTATE.eDEAD);
        Pass(4);
        Act(white);
        // The turn is set in the history before the revival, so that EndRound can find it there.
        // With it the achievement stays at 0; after Init the same call grants it.
        HistoryManager.Instance.SettingTurn(1);
        Use(Chosen(white, 42092), white.CurrentTile);
        Assert.Equal(35, BattleStatus.CalCurrentHPRatio(TurnManager.Instance.TurnObjectList.Single(unit => unit.CharacterID == 210010 && unit.IsAlive())));
        white.GetAI<BossAIBase>()!.EndRound();
        Assert.Equal(0, Progress(231));
        HistoryManager.Instance.Init();
        white.GetAI<BossAIBase>()!.EndRound();
        Assert.Equal(1, Progress(231));
    }

    [Theory]
    [InlineData(60, 42134)]
    [InlineData(61, 42131)]
    public void The_unlit_feeds_on_his_friends_once_he_is_weak(int health, int skill)
    {
        Board("........./........./........./.A..b..../.........");
        BattleCharacter unlit = Wake(210013, 5, 3);
        // Rounded up, so that the share never falls below the wanted percent. Of 1001, 61 percent
        // is 610.61 and becomes 611; cut to 610 it would lie under 61 and could pass for weak.
        unlit.Status.CurrentHP = (unlit.Status.MaxHP * health + 99) / 100;
        Chosen(unlit, skill);
    }

    /// <summary>And not one moment longer, for the next one may be fought on the same map.</summary>
    [Theory]
    [InlineData(210002, "eff_left_stone_golem")]
    [InlineData(210001, "eff_left_old_tusker")]
    public void Something_of_him_stays_until_the_battle_is_over(int who, string what)
    {
        Board("A......../........./.........");
        Wake(who, 5, 1).ChangeState(StateBase.eSTATE.eDEAD);
        Pass(1);
        // The death leaves an animation in reserve, which is played here as a routine of its own.
        // What it leaves behind has to outlast the wait and vanish with Release.
        TurnManager.Instance.Run(PlayManager.Instance.ApplyReserveBossDeadAnimation());
        Pass(8);
        Assert.True(Stays());
        PlayManager.Instance.Release();
        Assert.False(Stays());

        bool Stays() => World.Scene.All<ParticleEffect>().Any(effect => effect.Object.ActiveInScene && effect.EffectName == what);
    }

    /// <summary>So that a tap on his chest means him, and not the tile behind, and whoever stands there can be seen through him.</summary>
    [Theory]
    [InlineData(0, 120, true)]
    [InlineData(0, -40, false)]
    [InlineData(160, 120, false)]
    [InlineData(-160, 120, false)]
    [InlineData(0, 400, false)]
    public void His_body_covers(int x, int y, bool covers)
    {
        Board("A......../........./.........");
        BattleCharacter golem = Wake(210002, 5, 1);
        // Full size and a running clip give him the body that is measured. The points are offsets
        // from where he stands: 120 up is his chest, while 40 below, 160 to either side and 400 up
        // miss him.
        golem.Pose.Scale = golem.DefaultScale;
        golem.SetAnimation("idle1", true);
        Pass(0.5f);
        Assert.Equal(covers, golem.Covers(golem.Pose.WorldPosition + new Vector3(x, y, 0)));
    }

    /// <summary>But not whom the player needn't choose: friends who don't act.</summary>
    [Fact]
    public void Whoever_stands_behind_him_is_seen_through_him()
    {
        Board("A......../........./........./.........");
        BattleCharacter golem = Wake(210002, 5, 1), boar = Put(200005, 8, 0);
        foreach (BattleObject unit in new[] { golem, boar, this['A'] })
            unit.Pose.Scale = unit.DefaultScale;
        // The boar and the hero take the same tile in turn, so only who stands there makes the
        // difference: the golem fades for the boar and stays solid for the hero.
        BattleTile behind = Tile(4, 2);
        Assert.Equal(1, Tint());
        boar.SetBattleTile(behind, true);
        Assert.InRange(Tint(), 0.5f, 0.9f);
        boar.SetBattleTile(Tile(8, 0), true);
        Assert.Equal(1, Tint());
        this['A'].SetBattleTile(behind, true);
        Assert.Equal(1, Tint());

        float Tint()
        {
            // The tint is worked out when the situation changes, so a finished move is reported
            // first and the fading gets time to end.
            PlayManager.Instance.UpdateSituation(eSITUATION.eEND_MOVE, this['A'], null);
            Pass(0.5f);
            return golem.m_Skel.Figure.Tint.A;
        }
    }

    /// <summary>Whatever its clip does, the battle begins, at the speed that the player has chosen.</summary>
    [Theory]
    [InlineData("event1")]
    [InlineData("idle1")]
    public void An_entrance_comes_to_an_end(string clip)
    {
        Board("A......../........./.........");
        BattleCharacter golem = Wake(210002, 5, 1);
        OptionManager.Instance.IsBossDirection = true;
        Assert.True(golem.AIMachine.AI.HasBossDirecting());
        // The player's double speed is set first: the entrance has to run at 1 and give the 2 back
        // when it is over.
        PlayManager.SetInBattleTimeScale(2);
        Engine.Routine entrance = golem.AIMachine.AI.BossDirecting();
        Pass(0.2f);
        Assert.Equal((1, golem.DefaultScale), (World.Clock.Speed, golem.Pose.Scale));
        // Another clip is put over the entrance's own while it runs, so that its end can't depend
        // on that one clip finishing.
        golem.SetAnimation(clip, clip == "idle1");
        Pass(10);
        Assert.Equal((true, 2), (entrance.IsOver, World.Clock.Speed));

        OptionManager.Instance.IsBossDirection = false;
        Assert.False(golem.AIMachine.AI.HasBossDirecting());
        OptionManager.Instance.IsBossDirection = true;
        // The option alone isn't enough: this boss has no entrance even with it switched on.
        Assert.False(Wake(210001, 7, 1).AIMachine.AI.HasBossDirecting());
    }

    /// <summary>He is there with the others, and moves only when it is his turn to come in.</summary>
    [Fact]
    public void Some_bosses_stand_there_like_statues_before_they_come_in()
    {
        Board("A......../........./.........");
        OptionManager.Instance.IsBossDirection = true;
        BattleCharacter keeper = Wake(210004, 5, 1);
        RoundMode.Prepare(keeper);
        Pass(2);
        // After some time the clip is still at its very beginning, and he already has his full
        // size.
        Assert.Equal(("event1", 0, keeper.DefaultScale), (keeper.m_Skel.CurrentAniName, keeper.m_Skel.TrackTime, keeper.Pose.Scale));
        Engine.Routine entrance = keeper.AIMachine.AI.BossDirecting();
        Pass(2);
        // The same clip moves on once the entrance has begun, which is halfway through here and
        // over after the longer wait.
        Assert.Equal((false, true), (entrance.IsOver, keeper.m_Skel.TrackTime > 1));
        Pass(10);
        Assert.True(entrance.IsOver);
    }
}
