/*
 * Checks skills and scripts on boards of ten by ten tiles. The first two tests teach A skills by
 * number, deal damage or healing directly and read what has been lost. The other two parse the
 * scripts first, then place a monster by its number and drive its AI by hand through SettingTurn,
 * without running a fight.
 */
namespace Cairnwake.Tests;

/// <summary>What only those of the other shore do.</summary>
public sealed class OtherShoreTests : SkillTest
{
    [Fact]
    public void Who_is_linked_shares_a_hit_once()
    {
        Board("........../........../........../..ABC...../..DE....../........../........../........../........../........ab");
        Hit();
        int whole = Lost('C');
        Use(Learn('A', 46023));
        Hit();
        // Losses add up over both hits. If the first takes 200, the second takes 50 from each of
        // the five, and C ends at 250. A share passed on again would raise these numbers.
        Assert.Equal([whole / 4, whole / 4, whole + whole / 4, whole / 4, whole / 4], "ABCDE".Select(Lost));

        void Hit() => new SkillDamageInfo(this['a'], this['C'], BattleAttribute.eTYPE.eHACK, 200).Apply();
    }

    [Fact]
    public void Healing_hurts_and_lost_blessings_heal()
    {
        Board("........../........../........../..A......./...a....../........../........../........../........../..........");
        Use(Learn('A', 46028));
        new RestoreInfo(this['a'], this['a'], 300).Apply();
        Assert.Equal(300, Lost('a'));
        Use(Learn('A', 46022)); // and takes that away as well
        new RestoreInfo(this['a'], this['a'], 100).Apply();
        // The 300 lost before, less 100 that heal again.
        Assert.Equal(200, Lost('a'));
    }

    /// <summary>Nobody has to be near for that.</summary>
    [Fact]
    public void The_Gate_draws_breath()
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        Board("A........./........../........../........../........../........../........../........../........../..........");
        BattleCharacter gate = Put(262010, 8, 2);
        gate.AIMachine.SettingTurn();
        // Set after SettingTurn, so that one use is left whatever that call does to the count.
        gate.UsableSkillCount = 1;
        Assert.True(gate.AIMachine.AI.UseActiveSkill(46029, true));
    }

    [Fact]
    public void The_Master_fights_in_another_way_with_each_third_that_he_loses()
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        Board("........../........../........../..A......./........../........../........../........../........../..........");
        BattleCharacter master = Put(260011, 6, 6);
        // The same master goes through all three in this order. Two thirds lie between 67 and 66
        // percent, so the first keeps the default skin and the others don't.
        Assert.Equal([false, true, true], new[] { 67, 66, 33 }.Select(percent =>
        {
            master.Status.CurrentHP = (int)MathF.Ceiling(master.Status.MaxHP * percent / 100f);
            master.AIMachine.SettingTurn();
            return master.m_Skel.Figure.Skin != "default";
        }));
    }
}
