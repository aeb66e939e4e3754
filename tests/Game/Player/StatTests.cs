/*
 * Compares the stats that CharacterStatInfo works out with sums done by hand. Some tests take a
 * bare hero from the helper Stats, which needs one row of data and no account; others hire heroes
 * and give them items. UpdateStat takes in what raises the hero, and the getters are read after
 * it. Fight puts a duel in place for the tests in which the health correction between players
 * counts.
 */
namespace Cairnwake.Tests;

/// <summary>What raises a hero's stats, and by how much.</summary>
public sealed class StatTests : PlayerTest
{
    sealed class Duel : BattleModeBase
    {
        public override bool IsPVPMode() => true;
    }

    sealed class Champion : FakeUnit
    {
        public override bool IsChampion() => true;
        public override float GetChampionStatusFactor(eSTATUS eStat) => eStat == eSTATUS.eAP ? 1.4f : 1.5f;
    }

    static void Fight(string corrections)
    {
        PlayManager.Instance.CurrentBattleMode = new SceneObject("duel").Add<Duel>();
        PVPManager.Instance.Parse(Json.Parse(corrections));
    }

    /// <summary>A hero with these base values, and passive skills at a level that is what they give in percent.</summary>
    static CharacterStatInfo Stats(int health, int damage, int moreHealth = 0, int moreDamage = 0, int lessDamage = 0)
    {
        CharInfo row = Row<CharInfo>($"<CharacterInfo ID='100001' ADV_TYPE='1' STAT_FACTOR='1'><StatInfo LVL='1' HP='{health}' DAMAGE='{damage}'/></CharacterInfo>");
        AdvInfo hero = new() { charInfo = row };
        foreach ((int skill, int percent) in ((int, int)[])[(MoreHealth, moreHealth), (MoreDamage, moreDamage), (LessDamage, lessDamage)])
            if (percent > 0)
                hero.listAdvSkillInfo.Add(new AdvSkillInfo { SkillId = skill, SkillLvl = percent });
        // The figures belong to the row; the hero is handed over only as the source of what is
        // added to them.
        CharacterStatInfo stats = row.GetCharacterStatInfo(1)!;
        stats.UpdateStat(hero, false);
        return stats;
    }

    /// <summary>Two trainings, ten heroes, fifty levels of friendship, a skin, an armour with an effect, and a skill.</summary>
    [Fact]
    public void Everything_adds_up()
    {
        Login("""
            "addAdvSkin":[1205,99],"pubInfo":[{"advCharIndex":1,"intimacyLvl":15},{"advCharIndex":2,"intimacyLvl":15},{"advCharIndex":3,"intimacyLvl":10},{"advCharIndex":4,"intimacyLvl":4}]
            """);
        for (int id = 1; id <= 10; id++)
            Hire(id);
        Update("""{"pubInfo":[]}""");
        Find(20, 21, ",\"useAdvInvenId\":1");
        AdvInfo ada = User.GetAdvInfo(1)!;
        ada.Update(Json.Parse("""{"training":2,"addSkillInfo":[{"skillId":1,"skillLvl":10}]}"""));
        // The hero's own Update has brought the values up to date, without a call of UpdateStat
        // from here.
        Assert.Equal((1384, 1504, 1730), (Stat(eSTATUS.eHP).Base, Stat(eSTATUS.eHP).Layer, Stat(eSTATUS.eHP).Total));
        Assert.Equal((138, 138, 138), (Stat(eSTATUS.eDAMAGE).Base, Stat(eSTATUS.eDAMAGE).Layer, Stat(eSTATUS.eDAMAGE).Total));
        Assert.Equal(1730 / 2 + 138, ada.statInfo.GetPower());

        Fight("""{"PVPHPCorrect":1.2}""");
        ada.statInfo.UpdateStat(ada, false);
        // The correction leaves the base alone and shows in the two later values: 1504 × 1.2 =
        // 1804.8 becomes 1805, and 1730 × 1.2 = 2076.
        Assert.Equal((1384, 1805, 2076), (Stat(eSTATUS.eHP).Base, Stat(eSTATUS.eHP).Layer, Stat(eSTATUS.eHP).Total));

        (int Base, float Layer, float Total) Stat(eSTATUS stat) =>
            (ada.statInfo.GetBaseValue(stat), ada.statInfo.GetToTotalValueLayer1(stat, null), ada.statInfo.GetTotalValue(stat));
    }

    /// <summary>
    /// Percents are summed before they are applied: 10 more and 10 less leave 100, where one after
    /// the other would give 99. A plain MathF.Round would make 20 of 20.5, as it rounds halves to
    /// the even number.
    /// </summary>
    [Theory]
    [InlineData(10, 45, 0, 14)] // 14.5 is a little less in single precision
    [InlineData(41, 0, 50, 21)] // 20.5 goes up
    [InlineData(100, 10, 10, 100)]
    public void Percents_are_taken_of_what_the_hero_has(int damage, int more, int less, float total) =>
        Assert.Equal(total, Stats(0, damage, moreDamage: more, lessDamage: less).GetTotalValue(eSTATUS.eDAMAGE));

    /// <summary>
    /// Half of 101 is 50.5, and with 10 of damage the power is 61. Division in whole numbers would
    /// lose the half and give 60.
    /// </summary>
    [Theory]
    [InlineData(101, 10, 61)]
    [InlineData(99, 0, 50)]
    public void Power_counts_health_half(int health, int damage, int power) => Assert.Equal(power, Stats(health, damage).GetPower());

    /// <summary>
    /// A correction of 2 doubles 11 but leaves 10 as it is, so the limit lies between them. It
    /// comes as text here and as a number in another test; both are read.
    /// </summary>
    [Theory]
    [InlineData(10, 10)]
    [InlineData(11, 22)]
    public void Players_with_next_to_no_health_are_left_alone(int health, float total)
    {
        Fight("""{"PVPHPCorrect":"2"}""");
        Assert.Equal(total, Stats(health, 0).GetTotalValue(eSTATUS.eHP));
    }

    [Fact]
    public void Spells_against_everything_count_twice_and_rare_effects_protect()
    {
        AdvInfo ada = Hire(1);
        Find(10, 11, ",\"useAdvInvenId\":1,\"SPStatType1\":18,\"SPStatVal1\":5");
        Find(11, 21, ",\"useAdvInvenId\":1");
        ada.statInfo.UpdateStat(ada, false);
        // The spell's 5 counts twice and gives 10 to each of the six kinds. The first has 4 more.
        Assert.Equal([14, 10, 10, 10, 10, 10], Resistances());
        Assert.True(ada.statInfo.HasStatusEffectResist(eSTATUS_EFFECT.eSLEEP)); // two pieces of the set
        Find(12, 31, ",\"useAdvInvenId\":1");
        ada.statInfo.UpdateStat(ada, false);
        // A second update must not add anything again: the last three kinds stay at 17 and do not
        // climb to 24.
        ada.statInfo.UpdateStat(ada, false);
        Assert.Equal([14, 10, 10, 17, 17, 17], Resistances());
        Assert.Equal(4, ada.statInfo.GetBaseAttributeValue(BattleAttribute.eTYPE.eSTAB));

        IEnumerable<int> Resistances() => Enumerable.Range(1, 6).Select(type => ada.statInfo.GetAttributeValue((BattleAttribute.eTYPE)type));
    }

    [Fact]
    public void Tactics_and_items_are_rounded_together_and_the_doll_helps_in_battle_alone()
    {
        AdvInfo ranger = Hire(1);
        Find(10, 11, ",\"useAdvInvenId\":1,\"SPStatType1\":6,\"SPStatVal1\":2");
        ItemSlot doll = Find(71, 71, ",\"lvl\":2");
        // The doll is found through the battle team, so the team has to be in place before the
        // update with true.
        PlayManager.Instance.battleTeamInfo = new TeamInfo { DollInvenId = doll.id };
        ranger.statInfo.UpdateStat(ranger, false);
        // Fractions are kept until the sum is made: 15.5 becomes 16 here, and 18.5 becomes 19 in
        // battle.
        Assert.Equal(16, ranger.statInfo.GetTotalValue(eSTATUS.eACCURACY)); // 10 + 5.5
        Assert.Equal(5, ranger.statInfo.GetBaseValue(eSTATUS.eHP) - 1000 - 10); // half a percent for the doll, one for the hero
        ranger.statInfo.UpdateStat(ranger, true);
        Assert.Equal(19, ranger.statInfo.GetTotalValue(eSTATUS.eACCURACY)); // 10 + 6 + 2.5
        Assert.Equal(MathF.Round((100 + 50 + 1 + 1) * 1.1f), ranger.statInfo.GetTotalValue(eSTATUS.eDAMAGE));
    }

    /// <summary>As for the likeness of a hero: what raises him is in its value already.</summary>
    [Fact]
    public void Nothing_is_added_to_a_value_of_its_own()
    {
        CharacterStatInfo stats = Stats(1000, 100, moreHealth: 60, moreDamage: 40);
        stats.SetStat(eSTATUS.eHP, 1);
        stats.SetStat(eSTATUS.eDAMAGE, 70);
        // No buffs are given, so only the passive skills could change the values. Counted once
        // more, they would make 1.6 of 1 and 98 of 70.
        BattleStatus status = new(stats);
        Assert.Equal((1, 70), (status.CalBasicStatus(eSTATUS.eHP, new BuffValue[(int)eBUFF.eCOUNT], null), status.CalBasicStatus(eSTATUS.eDAMAGE, new BuffValue[(int)eBUFF.eCOUNT], null)));
    }

    [Fact]
    public void Champions_have_more()
    {
        CharacterStatInfo stats = Stats(1000, 101);
        stats.SetStat(eSTATUS.eAP, 3);
        Champion champion = new SceneObject("champion").Add<Champion>();
        // The factor comes from the unit that is passed in. 101 × 1.5 = 151.5 gives 152, and 3 ×
        // 1.4 = 4.2 gives 4.
        Assert.Equal((152, 4), (stats.GetToTotalValueLayer1(eSTATUS.eDAMAGE, champion), stats.GetToTotalValueLayer1(eSTATUS.eAP, champion)));
    }

    [Fact]
    public void A_copy_goes_its_own_way()
    {
        AdvInfo ada = Hire(1);
        CharacterStatInfo copy = ada.statInfo.Clone();
        copy.SetStat(eSTATUS.eHP, 5);
        // Without a hero nothing is added, and the 5 set by hand outlives the update. The original
        // stays at 1000, so the two do not share their values.
        copy.UpdateStat(null, false);
        Assert.Equal((5, 1000), (copy.GetTotalValue(eSTATUS.eHP), ada.statInfo.GetTotalValue(eSTATUS.eHP)));
        Assert.Equal(4, copy.GetAttributeValue(BattleAttribute.eTYPE.eSTAB));
    }

    [Fact]
    public void Opponents_bring_what_their_owner_has()
    {
        // Of the three members one becomes a fighter: character 999 is left out, and so is the
        // last, who brings no hero.
        const string Opponent = """
            {"userInfo":{"userId":9,"userName":"Bo \"B\"","lvl":5,"leaderLvl1":1,"leaderLvl2":2,"leaderLvl3":1,"leaderLvl4":1,"leaderLvl5":1,"totalAdvCnt":20,"totalIntimacy":50,
              "totalDollStat":3,"skinInfo":[1205],"arenaWeakCharIndex2":4,"guildInfo":{"id":6,"name":"Lamps"},
              "teamInfo":{"visible":2,"dollId":71,"dollLvl":2,"memberInfo":[
                {"pos":2,"speed":40,"skillOrder":"3;1;2;9","advInfo":{"id":1,"charId":100001,"lvl":1,"equipItemInfo":[{"id":10,"itemId":11}]}},{"pos":3,"advInfo":{"id":2,"charId":999}},{"pos":1}]}}}
            """;
        // He has the same id as the opponent's hero, so an item given to the wrong one would show
        // below.
        AdvInfo own = Hire(1);
        PVPManager.Instance.SettingUser(Json.Parse(Opponent));
        PVPUserInfo user = PVPManager.Instance.CurrentUserInfo!;
        Assert.Equal(("Bo \"B\"", 20, false, "Lamps", 1), (user.m_Name, user.TotalAdvCnt, user.IsTeamVisible, user.GuildName, user.ArenaCharacterList.Count));
        // The answer holds only the second weak index; the missing first one reads as 0.
        Assert.Equal([0, 4], user.WeakCharIndex);
        PvPCharacterInfo hero = user.ArenaCharacterList[0];
        Assert.Equal((2, 40), (hero.Position, hero.Speed));
        // The 9 at the end of the order is dropped.
        Assert.Equal([3, 1, 2], hero.SkillOrder);
        Assert.Equal((1000 + 200 + 100 + 50 + 30, 17), (hero.Status.MaxHP, hero.Status.Accuracy)); // as the heroes of the player, from the first moment
        Assert.Equal((50, 10), (hero.AdvInfo.GetItemSlot(0)!.GetPower(), hero.AdvInfo.GetItemSlot(0)!.id));
        Assert.Null(own.GetItemSlot(0));
        Assert.Null(User.GetItemSlot(10));

        // An empty answer still makes a user, only one without fighters.
        PVPManager.Instance.SettingUser(Json.Parse("{}"));
        Assert.Empty(PVPManager.Instance.CurrentUserInfo!.ArenaCharacterList);
        // A negative correction throws, and the value reads 1 afterwards, which changes no health.
        Assert.Throws<FormatException>(() => PVPManager.Instance.Parse(Json.Parse("""{"PVPHPCorrect":"-1"}""")));
        Assert.Equal(1, PVPManager.Instance.PVPHPCorrect);
    }

    [Theory]
    [InlineData(7, 1, "attacked and won")]
    [InlineData(7, 0, "attacked and lost")]
    [InlineData(9, 1, "defended and lost")]
    [InlineData(9, 0, "defended and won")]
    public void Matches_are_told_from_the_players_side(int attacker, int result, string text)
    {
        Login();
        PVPMatchInfo match = new();
        // The result is told from the attacker's side, so 1 is a defeat for a player who was
        // attacked. The player is user 7 here, and the attacker's id decides which side he is on.
        match.Parse(Json.Parse($$"""{"id":1,"attackUserId":{{attacker}},"result":{{result}},"regDate":"2026-03-01 12:00:00"}"""));
        Assert.Equal(text, match.GetMatchTitle());
    }
}
