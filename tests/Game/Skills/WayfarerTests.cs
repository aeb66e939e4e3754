/*
 * Checks the skills of three heroes one at a time, with rows written into the tests, so the
 * numbers hold whatever the game's tables say. Learn gives a skill to a fighter, Use, Hit or Walk
 * plays it out, and Lost or Changed reads what came of it for the fighters named by their letters.
 * Skills that work by themselves are learned before the event that they answer. Traps and turrets
 * are counted among the living things of the battle, and water is read from the tiles.
 */
namespace Cairnwake.Tests;

/// <summary>What Cosmo, Tove and Naima can do, on small boards. Damage is 100 for everybody, so that it reads as percent.</summary>
public sealed class WayfarerTests : SkillTest
{
    /// <summary>
    /// Numbers of characters: they are written into the rows as VAL1 and serve to find again what
    /// was set up.
    /// </summary>
    const int Turret = 400109, Trap = 320003;

    // ---- Cosmo

    static List<BattleObject> Turrets(BattleObject of) => [.. TurnManager.Instance.GetOursideList(of, false).Where(one => one.CheckSummoner(of, Turret) && one.IsAlive())];

    [Fact]
    public void The_oldest_turret_gives_up_for_a_new_one()
    {
        // VAL3=2 allows two turrets. They are set on 2, 3 and 4, so the third costs the one on
        // tile 2, and the list keeps the order in which they came. The passive skill is learned
        // before the first turret, for each turret is to have its second skill.
        Board("A......./........");
        BattleSkillBase kettle = Learn('A', 21902, $"TYPE=2 SKILL_USAGE=2 TARGET=0 | VAL1={Turret} VAL2=50 VAL3=2 RANGE_TARGET=dist4 SKILL_TARGET=s_dist0");
        Learn('A', 21903, "TYPE=1 | VAL1=100 VAL2=21906");
        foreach (int x in (int[])[2, 3, 4])
        {
            Use(kettle, Tile(x, 0));
            Pass(2);
        }
        Assert.Equal([Tile(3, 0), Tile(4, 0)], Turrets(this['A']).Select(turret => turret.CurrentTile));
        Assert.All(Turrets(this['A']), turret => Assert.Equal((100f, 2), (turret.Status.Damage, turret.m_MyBattleSkills.Count)));
    }

    /// <summary>
    /// A trap that has gone off is no longer alive and isn't counted.
    /// </summary>
    static List<BattleObstacle> Traps() => [.. TurnManager.Instance.ObstacleList.Where(thing => thing.CharacterID == Trap && thing.IsAlive())];

    [Fact]
    public void He_leaves_a_trap_behind_each_turn_and_never_too_many()
    {
        Board("A......./.......a");
        BattleSkillBase step = Learn('A', 21904, $"TYPE=1 | VAL1={Trap} VAL2=70 VAL3=2 SKILL_TARGET=square1");
        // The end of a turn is played by hand: Update lets the skill react, and only then is
        // EndTurnIter read and run. With VAL3=2 the third turn leaves the count at 2.
        foreach (int traps in (int[])[1, 2, 2])
        {
            step.Update(eSITUATION.eEND_TURN, this['A'], null);
            this['A'].Run(this['A'].EndTurnIter!);
            Pass(3);
            Assert.Equal(traps, Traps().Count);
        }
    }

    [Fact]
    public void Whoever_steps_into_a_flower_bed_is_bitten()
    {
        // The bed around 5,0 would cover five tiles. One lies off the board and a stands on
        // another, 4,0, which leaves three traps. One step to the right takes a onto 5,0: that
        // trap bites for 70 percent of 100 and is used up.
        Board("A...a.../B.......");
        Use(Learn('A', 21908, $"TYPE=2 SKILL_USAGE=2 TARGET=0 | VAL1={Trap} VAL2=70 RANGE_TARGET=dist6 SKILL_TARGET=s_dist1"), Tile(5, 0));
        Assert.Equal(3, Traps().Count);
        Walk('a', 1);
        Assert.Equal(70, Lost('a'));
        Assert.Equal(2, Traps().Count);
    }

    /// <summary>It opens away from him, row by row; a row without its middle is left out.</summary>
    [Theory]
    [InlineData(5, 5, 6, 5, "6,5 7,5 7,6 7,4 8,5 8,6 8,4 8,7 8,3")]
    [InlineData(5, 5, 5, 5, "5,5 5,4 6,4 4,4 5,3 6,3 4,3 7,3 3,3")]
    [InlineData(1, 1, 0, 1, "0,1")]
    [InlineData(1, 0, 2, 0, "2,0 3,0 3,1 4,0 4,1 4,2")]
    public void A_wide_berth(int x, int y, int aimX, int aimY, string tiles)
    {
        // Rows of one, three and five tiles are listed, each from its middle outwards. From 1,1
        // towards 0,1 the second row would lie off the map, so a single tile is left. From 1,0
        // only the half that is on the map remains. Aimed at his own tile, the fan begins there
        // and opens towards smaller y.
        Skirmish.BareMap(10, 10);
        Assert.Equal(tiles, string.Join(' ', BattleSkill.Skill_21909.GetFanArea(new Point2(x, y), new Point2(aimX, aimY)).Select(tile => $"{tile.m_Index.x},{tile.m_Index.y}")));
    }

    // ---- Tove

    [Theory]
    [InlineData(1000, 0)]
    [InlineData(990, 2)]
    [InlineData(720, 6)]
    public void She_hardens_with_the_wind(int health, int armour)
    {
        // Each 10 percent of missing health gives 2 armour, and a part that has begun counts as a
        // whole. Of 1000, 990 lacks 1 percent and gives 2; 720 lacks 28 percent, three parts, and
        // gives 6.
        Board("A......a");
        Learn('A', 22007, "TYPE=1 | VAL1=2 VAL2=10");
        this['A'].Status.CurrentHP = health;
        this['A'].UpdateStatus();
        Assert.Equal(armour, this['A'].Status.Armor);
    }

    [Fact]
    public void One_hit_on_each_friend_goes_to_her()
    {
        Board("A.B...../....C..a");
        Use(Learn('A', 22003, "TYPE=2 SKILL_USAGE=1 TARGET=6 | SKILL_TARGET=square4"));
        // It must neither go to A nor use up B's one hit, or the sums below would shift: B pays
        // these 50 himself.
        new DamageInfo(this['a'], this['B'], DamageInfo.eTYPE.eDOT_DAMAGE, BattleAttribute.eTYPE.eNONE, 50).Apply(); // poison is nobody's hit
        Assert.Equal("0 50 0", Lost("ABC"));
        // The first hit goes to A, the second finds B's protection spent: 50 + 100 = 150.
        Hit('a', 'B');
        Hit('a', 'B');
        Assert.Equal("100 150 0", Lost("ABC"));
        // C's hit is still unused, but with her dead nobody can take it for him.
        this['A'].Status.CurrentHP = 0;
        this['A'].ChangeState(StateBase.eSTATE.eDEAD);
        Hit('a', 'C');
        Assert.Equal(100, Lost('C'));
    }

    /// <summary>There they are other objects, and she may have the place of somebody else.</summary>
    [Fact]
    public void She_is_still_there_for_them_in_the_next_round()
    {
        Board("AB....../......../a.......");
        Use(Learn('A', 22003, "TYPE=2 SKILL_USAGE=1 TARGET=6 | SKILL_TARGET=square4"));
        // What B carries over is noted, with the number and the values of both, before the objects
        // are returned. The new friend and the new guardian get the same character number, so the
        // bond has to find her by something other than that number or the old object.
        StagePlayerInfo.RemainPlayerInfo carried = new(this['B'], true, true, true);
        (int id, BattleStatus hers, BattleStatus his) = (this['A'].CharacterID, this['A'].Status, this['B'].Status);
        this['A'].ReturnObject();
        this['B'].ReturnObject();
        BattleCharacter friend = ObjectFactory.ActiveTestPlayer(id, his, 4, 0)!, guardian = ObjectFactory.ActiveTestPlayer(id, hers, 5, 0)!;
        // Both must be on the board by now, since the bond is tied anew between them. The losses
        // are counted from the health that they have after this.
        carried.SettingPlayerInfo(friend);
        (int friendHad, int guardianHad) = (friend.Status.CurrentHP, guardian.Status.CurrentHP);
        new SkillDamageInfo(this['a'], friend, BattleAttribute.eTYPE.eNONE, 100).Apply();
        Assert.Equal((friendHad, guardianHad - 100), (friend.Status.CurrentHP, guardian.Status.CurrentHP));
    }

    [Fact]
    public void Half_of_it_goes_along_the_rope()
    {
        // Of each 100, half stays with B. The other half reaches A less VAL1=20 percent: 40. Two
        // hits make 100 for him and 80 for her.
        Board("A.B...../.......a");
        Use(Learn('A', 22005, "TYPE=2 SKILL_USAGE=1 TARGET=6 | VAL1=20 DURATION=2 SKILL_TARGET=all"));
        Hit('a', 'B');
        Hit('a', 'B');
        Assert.Equal("80 100", Lost("AB"));
    }

    [Fact]
    public void She_carries_what_ails_her_friends()
    {
        Board("A.B...../.......a");
        // Only what can be recovered from is taken over: the -10 on armour moves to A, while the
        // -5 on dodge stays with B because its Recoverable is false. The poison moves too and
        // leaves B without any affliction.
        Buffs weak = new(BuffBase.eTYPE.eNORMAL, 1, 2), lasting = new(BuffBase.eTYPE.eNORMAL, 2, 2) { Recoverable = false };
        weak.AddBuff(eBUFF.eARMOR, -10, 0);
        lasting.AddBuff(eBUFF.eDODGE, -5, 0);
        this['B'].BuffMachine.Debuffs.Add(this['a'], weak);
        this['B'].BuffMachine.Debuffs.Add(this['a'], lasting);
        this['B'].AddStatusEffect(this['a'], eSTATUS_EFFECT.ePOISON, 100, 3, false, "", "");
        Use(Learn('A', 22008, "TYPE=2 SKILL_USAGE=1 TARGET=6 | SKILL_TARGET=square2"));
        Assert.Equal((-10f, 0f, -5f), (Changed('A', eBUFF.eARMOR), Changed('B', eBUFF.eARMOR), Changed('B', eBUFF.eDODGE)));
        Assert.Equal((true, false), (this['A'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePOISON), this['B'].StatusEffectMachine.HasStatusEffect()));
    }

    // ---- Naima

    static bool IsWet(int x, int y) => Tile(x, y).FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eSEAT_WATER;

    /// <summary>It rolls to the first one in its way, friend or foe, and hurts only foes around there.</summary>
    [Theory]
    [InlineData("A.B.a.../..b.....", "0 0 100", 2)]
    [InlineData("A...a.B./..b.....", "0 100 0", 4)]
    public void One_big_drop(string board, string lost, int ends)
    {
        // On the first board B stops the drop on tile 2 and is unhurt, b below him loses 100, and
        // a farther on is not reached. On the second a stops it on tile 4, too far from b.
        Board(board);
        Learn('A', 22102, "TYPE=1 | VAL1=100 DURATION=2");
        Use(Learn('A', 22103, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 ATTR=5 | VAL1=100 RANGE_TARGET=x+1 SKILL_TARGET=s_x+5"), Tile(1, 0));
        Assert.Equal(lost, Lost("Bab"));
        // Where somebody stands on the last tile, it needn't be wet.
        Assert.True(IsWet(ends, 0) || Tile(ends, 0).m_BattleObject != null);
        Assert.True(IsWet(1, 0));
    }

    [Fact]
    public void Whoever_is_hit_in_water_freezes()
    {
        Board("A.a...../...b..../........", ('a', eSTATUS.eHP, 5000), ('b', eSTATUS.eHP, 5000));
        // The water lies under a only. Both are hit for the same 100, so b shows that the frost
        // comes from the water and not from the hit.
        Tile(2, 0).FieldEffect.SetFieldEffect(this['A'], BattleFieldEffect.eFIELD_EFFECT.eSEAT_WATER, 3, this['A'].Group, 10, true, false);
        Use(Learn('A', 22106, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 ATTR=5 | VAL1=100 RANGE_TARGET=cross1 SKILL_TARGET=xstraight1;ystraight1"), Tile(1, 0));
        Pass(1);
        Assert.Equal("100 100", Lost("ab"));
        Assert.Equal((true, false), (this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eFROSTBITE), this['b'].StatusEffectMachine.HasStatusEffect()));
    }

    /// <summary>Only her own water answers; without any, she can't call it.</summary>
    [Fact]
    public void The_well_answers()
    {
        // B's water lies under b and is there when the well is used. It neither allows the use nor
        // hurts b; only the water that A has set under a counts, for 200.
        Board("A.a...../B..b....");
        BattleSkillBase well = Learn('A', 72101, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=3 TARGET=7 | VAL1=200 SKILL_TARGET=all");
        Assert.False(well.IsUsableActive(true));
        Tile(3, 1).FieldEffect.SetFieldEffect(this['B'], BattleFieldEffect.eFIELD_EFFECT.eSEAT_WATER, 3, this['B'].Group, 10, true, false);
        Assert.False(well.IsUsableActive(true));
        Tile(2, 0).FieldEffect.SetFieldEffect(this['A'], BattleFieldEffect.eFIELD_EFFECT.eSEAT_WATER, 3, this['A'].Group, 10, true, false);
        Assert.True(well.IsUsableActive(true));
        Use(well);
        Assert.Equal("200 0", Lost("ab"));
    }
}
