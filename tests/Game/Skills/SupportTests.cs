using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Tests;

/// <summary>What allies give each other by passive skills that only have numbers: whom they walk through, and beside whom they stand.</summary>
public sealed class SupportTests : SkillTest
{
    /// <summary>A walks through B and into b.</summary>
    [Theory]
    [InlineData("PASSIVE_TYPE=SUPPORT_DAMAGE | VAL1=50", 158)] // beside the 8 % that every ally is worth
    [InlineData("PASSIVE_TYPE=SUPPORT_PIERCE | VAL1=20", 108)] // as much as there is armour
    [InlineData("PASSIVE_TYPE=SUPPORT_ACCURACY | VAL1=1", 86)]
    [InlineData("PASSIVE_TYPE=SUPPORT_ENCHANT_FIRE ATTR=FIRE | VAL1=1", 86)] // which he lets through, and no blade
    public void An_ally_lends_something_for_the_walk(string row, int lost)
    {
        Board("AB.b.../.......", ('b', eSTATUS.eARMOR, row.Contains("DAMAGE") ? 0 : 20));
        if (row.Contains("FIRE"))
            Learn('b', 2, "TYPE=PASSIVE PASSIVE_TYPE=INVALIDATE_AD | VAL1=100");
        Learn('B', 1, "TYPE=PASSIVE " + row);
        Walk('A', 4);
        Assert.Equal(lost, Lost('b'));
    }

    /// <summary>Each time that the way passes him there is more to go, and each time that it doesn't any more there isn't.</summary>
    [Fact]
    public void A_way_past_a_supporter_is_longer()
    {
        Board("AB....a/.......");
        Learn('B', 1, "TYPE=PASSIVE PASSIVE_TYPE=SUPPORT_MOVE | VAL1=3");
        PlayManager battle = PlayManager.Instance;
        int points = battle.RemainAP;
        for (int i = 0; i < 3; i++)
        {
            battle.UpdateSituation(eSITUATION.eSTART_SETTING_MOVE_PATH, this['A'], null);
            this['A'].AddPath(Tile(1, 0));
            battle.UpdateSituation(eSITUATION.eSETTING_MOVE_PATH, this['A'], null);
            Assert.Equal(points + 3, battle.RemainAP);
            this['A'].ClearMovePath();
            battle.UpdateSituation(eSITUATION.eCANCEL_MOVE, this['A'], null);
            Assert.Equal(points, battle.RemainAP);
        }
    }

    /// <summary>Also between players, where both sides have links.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_link_is_made_stronger_once(bool players)
    {
        Board("AB...ab/.......", players);
        Learn('A', 1, "TYPE=PASSIVE PASSIVE_TYPE=SHIELD_LINK_ARMOR_UP | VAL1=20");
        Learn('A', 2, "TYPE=PASSIVE PASSIVE_TYPE=NONE_106 | VAL1=15");
        PlayManager.Instance.ShieldLinks.Update();
        Assert.Equal((30, 15, 10), (this['A'].Status.Armor, this['B'].Status.GetAttrResist(BattleAttribute.eTYPE.eFIRE), this['B'].Status.Armor));
    }

    [Fact]
    public void Who_runs_into_a_shield_is_stunned_as_long_as_the_skill_says()
    {
        Board("A....a", ('a', eSTATUS.eBLOCK, 0));
        Learn('a', 1, "TYPE=PASSIVE PASSIVE_TYPE=BLOCK_STUN | VAL1=100 DURATION=4");
        MoveDamageInfo blow = new(this['A'], this['a'], 100, false, false);
        blow.SetFixedBlock(true);
        blow.Apply();
        Assert.Equal((eSTUN, 4), (this['A'].StatusEffectMachine.CurrentStatusEffect!.Type, this['A'].StatusEffectMachine.CurrentStatusEffect!.Turn));
        this['A'].AddStatusEffect(this['a'], ePOISON, 0, 9, false, "", "");
        Assert.Equal(4, this['A'].StatusEffectMachine.CurrentStatusEffect!.Turn);
    }

    /// <summary>The dead can't be hurt any more, and whoever dies on his way doesn't arrive.</summary>
    [Fact]
    public void Who_falls_on_a_rush_strikes_nobody_further()
    {
        Board("A.ab..../........", ('A', eSTATUS.eHP, 50));
        Learn('a', 1, "TYPE=PASSIVE PASSIVE_TYPE=REFLECT_AD | VAL1=100");
        Use(Learn('A', 20105), Tile(1, 0));
        Pass(3);
        Assert.Equal((0, null), (Lost('b'), Tile(7, 0).m_BattleObject));
    }
}
