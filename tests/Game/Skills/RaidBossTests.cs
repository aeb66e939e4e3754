/*
 * Puts one boss of the raid on a board of ten by ten tiles and checks what its numbered skills do.
 * Heroes has to draw the board before RaidBoss sets the boss on it. After that a test either calls
 * Use, which plays one skill, or Wait, which runs the world frame by frame through whole turns.
 * What came of it is read from tiles, lost health and skill levels. The turns come from the one
 * TurnManager, which the tests read but don't own.
 */
namespace Cairnwake.Tests;

/// <summary>What only the bosses of the guilds' raid do.</summary>
public sealed class RaidBossTests : SkillTest
{
    /// <summary>
    /// Ten rows of ten tiles; with its slash a row takes eleven characters, which Heroes counts on.
    /// </summary>
    const string Empty = "........../........../........../........../........../........../........../........../........../..........";

    static TurnManager Turns => TurnManager.Instance;

    /// <summary>
    /// The test runner makes a new instance for each test, so the scripts are parsed before a board
    /// is drawn.
    /// </summary>
    public RaidBossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>
    /// Searching is stopped and 99 uses are given, so that a test can name several skills one after
    /// another without running out.
    /// </summary>
    static BattleCharacter RaidBoss(int id, int x, int y)
    {
        BattleCharacter boss = ObjectFactory.ActiveTestGuildRaid(id, 8, x, y, BattleObject.DEFAULT_MONSTER_GROUP)!;
        boss.AIMachine.StopSearching();
        boss.UsableSkillCount = 99;
        return boss;
    }

    /// <summary>
    /// Aims at the boss's own tile, so the skill starts from where he stands. The number has to be
    /// one of his skills.
    /// </summary>
    void Use(BattleCharacter boss, int skill) => Use(boss.GetBattleSkill(skill)!, boss.CurrentTile);

    /// <summary>Draws heroes on the large map, and a monster that keeps the battle going and sees nobody.</summary>
    void Heroes(params (char Who, int X, int Y)[] heroes)
    {
        // Tile (x, y) is character 11 * y + x: (8, 1) is 19, the ninth of the second row.
        char[] board = Empty.ToCharArray();
        foreach ((char who, int x, int y) in heroes)
            board[11 * y + x] = who;
        // Set after the heroes, so (9, 0) is the monster's even if a hero was drawn there.
        board[9] = 'z';
        Board(new string(board), [.. heroes.Select(hero => (hero.Who, eSTATUS.eHP, 100000))]);
    }

    /// <summary>The heroes only wait, until so many turns have passed.</summary>
    void Wait(int turns)
    {
        // Counts the frames of the whole wait, not of one turn, so that a fight that hangs fails
        // instead of running forever. With zero turns the loop is skipped.
        int frames = 0;
        for (int end = Turns.CurrentTurnCount + turns; Turns.CurrentTurnCount < end; World.Frame(0.05f))
        {
            Assert.True(frames++ < 20000, $"Turn {Turns.CurrentTurnCount} doesn't end");
            if (Turns.CurrentTurnObject.Alive() is { MyTurn: true, CurrentStateType: StateBase.eSTATE.eTURN } hero && hero.IsPlayerside(false, false))
                hero.EndTurn(false);
        }
    }

    /// <summary>A phase is told by the level of the skills.</summary>
    [Theory]
    [InlineData(BattleModeBase.eMODE.eGUILD_RAID, 1, "1 1 1 1 2 2 2 2 2 3 3")]
    [InlineData(BattleModeBase.eMODE.eGUILD_RAID, 12, "2 3 3")]
    [InlineData(BattleModeBase.eMODE.eSTAGE, 4, "1 1 1")]
    public void Phases_come_with_the_turns_of_the_raid_and_one_at_a_time(BattleModeBase.eMODE mode, int first, string phases)
    {
        // The boss of the second row enters after eleven turns and still shows 2 before 3, so a
        // late one skips no phase. In a stage the level stays at 1.
        Heroes(('A', 0, 0));
        Fight.Mode = mode;
        Wait(first - 1);
        BattleCharacter boss = RaidBoss(600004, 8, 8);
        (float damage, int health) = (boss.Status.Damage, boss.Status.MaxHP);
        List<int> seen = [];
        foreach (string _ in phases.Split(' '))
        {
            Wait(1);
            seen.Add(boss.GetBattleSkill(47042)!.LevelInfo.Level);
        }
        Assert.Equal(phases, string.Join(' ', seen));
        // Damage must have risen exactly when the last level is above 1, while full health stays
        // the same.
        Assert.Equal((seen[^1] > 1, health), (boss.Status.Damage > damage, boss.Status.MaxHP));
    }

    [Fact]
    public void A_new_phase_lets_the_dragon_lose_her_breath()
    {
        Heroes(('A', 0, 0));
        Fight.Mode = BattleModeBase.eMODE.eGUILD_RAID;
        BattleCharacter dragon = RaidBoss(600003, 8, 8);
        BattleSkill.BreathSkill breath = dragon.GetBattleSkill<BattleSkill.BreathSkill>()!;
        // Four turns belong to phase 1, as in the first row above; the fifth brings phase 2 and
        // takes the charge.
        Wait(4);
        Assert.True(breath.IsCharged);
        Wait(1);
        Assert.False(breath.IsCharged);
    }

    [Fact]
    public void The_widow_goes_from_corner_to_corner()
    {
        Heroes(('A', 8, 1));
        BattleCharacter widow = RaidBoss(600004, 4, 4);
        List<Point2> corners = [];
        // The fifth use ends where the first did, so four corners make a round. The third stop
        // would be (8, 1), but A stands there and she ends one tile beside it.
        for (int i = 0; i < 5; i++)
        {
            Use(widow, 47043);
            corners.Add(widow.CurrentTile!.m_Index);
        }
        Assert.Equal([(1, 8), (1, 1), (1, 8)], ((Point2[])[corners[0], corners[1], corners[4]]).Select(corner => (corner.x, corner.y)));
        Assert.Equal(1, BattleTile.CalDist(Tile(corners[2].x, corners[2].y), Tile(8, 1))); // where somebody stands
        Assert.Equal(10, Turns.TurnObjectList.Count(unit => unit.CharacterID == 200068));
    }

    [Fact]
    public void Rocks_fall_in_their_pattern_as_far_as_there_is_ground()
    {
        Heroes(('A', 9, 9));
        BattleCharacter golem = RaidBoss(600001, 1, 1);
        // From (1, 1) the edge of the board leaves seven tiles of the pattern; from (4, 4) the
        // same skill covers twenty.
        Assert.Equal("5,0 0,5 2,5 3,5 4,4 5,3 5,2", string.Join(' ', golem.GetBattleSkill(47011)!.GetSkillArea(null, 0).Select(tile => $"{tile.m_Index.x},{tile.m_Index.y}")));
        golem.SetBattleTile(Tile(4, 4), true);
        Assert.Equal([20, 24, 27], ((int[])[47011, 47012, 47013]).Select(rocks => golem.GetBattleSkill(rocks)!.GetSkillArea(null, 0).Count)); // none on himself
        Use(golem, 47012);
        Assert.False(golem.GetBattleSkill(47012)!.IsUsableActive(true));
        Use(golem, 47014);
        Pass(2);
        Assert.True(Tile(4, 1).IsEmptyTile());
    }

    [Fact]
    public void Jars_change_places_with_whom_they_hold()
    {
        Heroes(('A', 2, 2), ('B', 9, 9));
        BattleCharacter judge = RaidBoss(600002, 5, 5);
        Assert.False(judge.GetBattleSkill(47025)!.IsUsableActive(true));
        Use(judge, 47021);
        // Single also demands that 47021 made just one jar. Its tile is kept now, because
        // CurrentTile is another one after 47025.
        BattleObject jar = Turns.TurnObjectList.Single(unit => unit is BattleCoffin);
        BattleTile before = jar.CurrentTile!;
        Use(judge, 47025);
        Pass(1);
        Assert.True(before.IsEmptyTile());
        Assert.Same(jar, jar.CurrentTile!.m_BattleObject);
    }

    [Fact]
    public void A_breath_that_was_announced_finds_those_who_are_near_when_it_comes()
    {
        Heroes(('A', 0, 0), ('B', 5, 4));
        BattleCharacter dragon = RaidBoss(600003, 5, 5);
        Use(dragon, 47034);
        Assert.Equal("0 0", Lost("AB"));
        // B has to leave (5, 4) first, since A takes that tile next.
        this['B'].SetBattleTile(Tile(0, 9), true);
        this['A'].SetBattleTile(Tile(5, 4), true);
        // Starts the announced part by hand. Targets are those near at this moment, so A is hurt
        // and B, who was near at the announcement, isn't.
        Turns.Run(dragon.GetBattleSkill(47034)!.SettingTurnSkill_C());
        Pass(3);
        Assert.Equal((true, 0), (Lost('A') > 0, Lost('B')));
    }

    [Fact]
    public void Whoever_strikes_the_weaver_is_answered()
    {
        Heroes(('A', 2, 5));
        BattleCharacter weaver = RaidBoss(600005, 5, 5);
        // Damage is applied directly, without a skill. This hit costs A health; the next two must
        // add nothing, so the loss stays at its first amount.
        new SkillDamageInfo(this['A'], weaver, BattleAttribute.eTYPE.eWIND, 100).Apply();
        int once = Lost('A');
        new SkillDamageInfo(this['A'], weaver, BattleAttribute.eTYPE.eALL_ROUND, 100).Apply();
        new SkillDamageInfo(this['A'], weaver, BattleAttribute.eTYPE.eBLOW, 100).Apply(); // to which he is weak
        Assert.Equal((true, once), (once > 0, Lost('A')));
    }
}
