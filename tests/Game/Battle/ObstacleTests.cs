/*
 * Puts one obstacle at a time on a small board, lets a blow or a walk reach it, and then reads
 * health, buffs, tiles and what the fight has told. Thing opens the default board when no fight
 * exists yet, so it or Board has to run before the heroes and tiles are looked up. Blows are
 * applied directly as damage records, and Pass then lets their aftermath play out before the
 * result is read.
 */
namespace Cairnwake.Tests;

/// <summary>Things in a hero's way. He stands at the left, and a monster far away.</summary>
public sealed class ObstacleTests : SkillTest
{
    const int Wall = 310002, Jar = 310003, Spikes = 320001, Slit = 320002, Snare = 320003, Gold = 330007, Chest = 330010, Statue = 400004, Portal = 400028, Gust = 400034;

    BattleObstacle Thing(int id, int x, int y = 0)
    {
        // Only the first call opens this board, with A on 0,0 and b on 7,4. A test that wants
        // another layout calls Board beforehand, and Thing then adds to that one.
        if (Fight == null)
            Board("A......./......../......../......../.......b");
        return ObjectFactory.ActiveTestObstacle(id, x, y, false, -1)!;
    }

    string At(char who) => $"{this[who].CurrentTile!.m_Index.x},{this[who].CurrentTile!.m_Index.y}";

    [Fact]
    public void A_jar_breaks_and_who_broke_it_strikes_weaker_until_his_turn_ends()
    {
        BattleObstacle jar = Thing(Jar, 2);
        // Read before the blow, for comparison: 100 whole and 75 after the jar broke, so a quarter
        // is lost. UpdateStatus comes before the second reading.
        float whole = this['A'].Status.Damage;
        jar.Status.CurrentHP = 1;
        TurnManager.Instance.CurrentTurnObject = this['A'];
        new MoveDamageInfo(this['A'], jar, 1).Apply();
        this['A'].UpdateStatus();
        float then = this['A'].Status.Damage;
        Assert.True(TurnManager.Instance.HasWaitObject());
        Pass(3);
        Assert.Equal((100f, 75f), (whole, then));
        Assert.True(Tile(2, 0).IsEmptyTile());
        Assert.False(TurnManager.Instance.HasWaitObject());
    }

    /// <summary>He is there about when the jar has been seen to fall, and where he ends must not depend on how quickly a window draws.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(75)]
    [InlineData(240)]
    public void Who_is_thrown_back_has_room_where_he_broke_a_jar(int framesPerSecond)
    {
        // A sets out from 0, breaks the jar on 4 and runs into b on 5, who blocks once. He must
        // end on 4,0, where the jar stood, at each frame length.
        Board("A....b..", ('A', eSTATUS.eACCURACY, 100), ('b', eSTATUS.eBLOCK, 100));
        Thing(Jar, 4).Status.CurrentHP = 1;
        Walk('A', 6, 1f / framesPerSecond);
        Assert.Equal((1, "4,0"), (Fight.Blocks, At('A')));
    }

    [Fact]
    public void A_cracked_wall_bears_three_blows()
    {
        BattleObstacle wall = Thing(Wall, 2);
        for (int blow = 1; blow <= 3; blow++)
        {
            // Looked at before each blow, so the wall must outlast the first and the second, and
            // the third has to empty the tile.
            Assert.Same(wall, Tile(2, 0).m_BattleObject);
            new SkillDamageInfo(this['A'], wall, BattleAttribute.eTYPE.eFIRE, 100).Apply();
            Pass(2);
        }
        Assert.True(Tile(2, 0).IsEmptyTile());
    }

    [Fact]
    public void A_hero_who_appears_on_gold_has_it()
    {
        Thing(Gold, 2);
        // C is set down on the tile without walking there, and the gain must still be told exactly
        // once.
        Fight.Place('C', 2, 0);
        Assert.Equal(1, Fight.Told.Count(line => line.StartsWith("eGAINED_OBJECT")));
    }

    [Theory]
    [InlineData('A', 1)]
    [InlineData('b', 0)]
    public void Gold_is_for_heroes(char who, int gained)
    {
        Thing(Gold, 2);
        // Gold lies in m_OtherObject, not in m_BattleObject. It is gone after either of them
        // touches it; only the gain differs.
        new MoveDamageInfo(this[who], Tile(2, 0).m_OtherObject!, 1).Apply();
        Pass(3);
        Assert.Equal(gained, Fight.Told.Count(line => line.StartsWith("eGAINED_OBJECT")));
        Assert.Null(Tile(2, 0).m_OtherObject);
    }

    [Fact]
    public void A_statue_blesses_once_in_three_turns()
    {
        BattleObstacle statue = Thing(Statue, 2);
        int Blessings() => this['A'].BuffMachine.Buffs.Origin.Count(buff => buff.Type == BuffBase.eTYPE.eSTATUE);
        new MoveDamageInfo(this['A'], statue, 1).Apply();
        // The second blow finds the toggle off and adds no blessing, so the count stays at 1.
        new MoveDamageInfo(this['A'], statue, 1).Apply();
        Assert.Equal((1, false), (Blessings(), statue.StatueToggle));
        for (int turn = 0; turn < 3; turn++)
        {
            // Checked ahead of each phase: the toggle is still off after one and two phases and
            // comes back with the third.
            Assert.False(statue.StatueToggle);
            TurnManager.Instance.SettingPhase();
        }
        Assert.True(statue.StatueToggle);
    }

    [Theory]
    [InlineData(Spikes, 100)]
    [InlineData(Snare, 0)] // nobody has told it how hard to bite
    public void Whoever_steps_on_it_is_hurt(int id, int hurt)
    {
        // The monsters' group makes A its foe. Spikes take 100 and let him go on to 3,0, while the
        // snare takes nothing but holds him on 2,0.
        Thing(id, 2).Group = BattleObject.DEFAULT_MONSTER_GROUP;
        Walk('A', 3);
        Assert.Equal(hurt, Lost('A'));
        Assert.Equal(id == Snare ? "2,0" : "3,0", At('A'));
    }

    [Fact]
    public void A_slit_shoots_along_its_tiles()
    {
        BattleObstacle slit = Thing(Slit, 2, 2);
        BattleSkillBase shot = slit.GetWallTrapSkill()!;
        Assert.Equal(0, Lost('A'));
        // The tiles are handed over directly, so the slit at 2,2 need not face A. He stands on
        // 0,0, the first of them, and loses 80.
        slit.Run(shot.TrapSkillBase_C([Tile(0, 0), Tile(1, 0)]));
        Pass(2);
        Assert.Equal(80, Lost('A'));
    }

    [Fact]
    public void A_chest_may_bite()
    {
        BattleObstacle chest = Thing(Chest, 2);
        // With 2 given here, the monster at index 1 of MIMIC_IDS takes the chest's place, and A is
        // left on the tile before it.
        chest.SettingMimic(true, 2);
        Walk('A', 2);
        Pass(1);
        Assert.Equal(BattleObstacle.MIMIC_IDS[1], Tile(2, 0).m_BattleObject!.CharacterID);
        Assert.Equal("1,0", At('A'));
    }

    [Fact]
    public void A_whirlwind_stuns_and_stops()
    {
        Thing(Gust, 2).Group = BattleObject.DEFAULT_MONSTER_GROUP;
        Walk('A', 4);
        Assert.Equal("2,0", At('A'));
        Assert.True(this['A'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN));
    }

    [Fact]
    public void A_portal_falls_to_its_foes_only()
    {
        BattleObstacle portal = Thing(Portal, 2);
        // A blow from b takes nothing, so 4 health is left; four blows from A then clear the tile.
        new SkillDamageInfo(this['b'], portal, BattleAttribute.eTYPE.eFIRE, 100).Apply();
        Assert.Equal(4, portal.Status.CurrentHP);
        for (int blow = 0; blow < 4; blow++)
            new SkillDamageInfo(this['A'], portal, BattleAttribute.eTYPE.eFIRE, 100).Apply();
        Pass(3);
        Assert.True(Tile(2, 0).IsEmptyTile());
    }
}
