namespace Cairnwake.Tests;

/// <summary>Each hit is worked out with the stats of its own moment, whatever has just happened.</summary>
public sealed class MomentTests : SkillTest
{
    /// <summary>Changes a stat of its owner, or of others near him, as long as something holds.</summary>
    sealed class When(eBUFF stat, float points, float percent, Func<BattleObject, bool> holds, bool forOthers = false) : BattleSkillBase
    {
        public override List<Buff> GetCondtionBuffList() => !forOthers && holds(Owner) ? [Given] : [];

        public override List<Buff> GetAuraBuffList(BattleObject? target) => forOthers && Owner.IsTeam(target) && target != Owner && holds(target!) ? [Given] : [];

        Buff Given => new(BuffBase.eTYPE.eSKILL, ID, stat, 1, points, percent);
    }

    void Give(char who, When skill)
    {
        skill.SettingSkill(this[who], new Skill(), 1, 0);
        this[who].Kit.Skills.Add(skill);
        this[who].UpdateStatus();
    }

    int Blow()
    {
        int before = Lost('a');
        new SkillDamageInfo(this['A'], this['a'], BattleAttribute.eTYPE.eFIRE, 100).Apply();
        return Lost('a') - before;
    }

    /// <summary>A strikes a, who has 40 armour and b beside him, who gives him another 40.</summary>
    [Theory]
    [InlineData("", 20, 20)]
    [InlineData("b dies", 60, 60)]
    [InlineData("b leaves", 60, 60)]
    [InlineData("b is pushed away", 60, 60)]
    [InlineData("a is pushed away", 60, 60)]
    [InlineData("a is pushed onto bare ground", 100, 100)]
    [InlineData("the ground under a is laid bare", 60, 60)]
    [InlineData("A is healed", 10, 10)] // who strikes twice as hard as long as he is hurt
    public void A_hit_counts_what_has_just_happened(string what, int first, int second)
    {
        Board("A...ab../......../......../........", ('a', eSTATUS.eARMOR, 40));
        this['A'].Status.CurrentHP = 400;
        Give('A', new When(eBUFF.eDAMAGE, 0, -50, owner => owner.Status.CurrentHP > 500));
        Give('b', new When(eBUFF.eARMOR, 40, 0, near => BattleTile.CalDist(near.CurrentTile, this['b'].CurrentTile) == 1, forOthers: true));
        Assert.Equal(20, Blow());
        BattleObject a = this['a'], b = this['b'];
        switch (what)
        {
            case "b dies":
                new DamageInfo(null, b, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 5000).Apply();
                break;
            case "b leaves":
                b.ReturnObject();
                break;
            case "b is pushed away":
                b.PushedBySkillX(1, 1, "", 0, false);
                Pass(0.2f);
                break;
            case "a is pushed onto bare ground":
                Bare(Tile(4, 2));
                goto case "a is pushed away";
            case "a is pushed away":
                a.PushedBySkillY(1, 2, "", 0, false);
                Pass(0.2f);
                break;
            case "the ground under a is laid bare":
                Bare(a.CurrentTile!);
                break;
            case "A is healed":
                new RestoreInfo(this['A'], this['A'], 500).Apply();
                break;
        }
        Assert.Equal((first, second), (Blow(), Blow()));

        static void Bare(BattleTile tile) => tile.FieldEffect.SetFieldEffect(null, BattleFieldEffect.eFIELD_EFFECT.eARMOR_DOWN, 5, BattleObject.PLAYER_GROUP, -40, true, false);
    }

    /// <summary>Whoever walks strikes with what he has on the tile where he strikes.</summary>
    [Fact]
    public void So_does_a_blow_in_passing()
    {
        Board("A.ab....");
        Give('A', new When(eBUFF.eDAMAGE, 0, 100, owner => owner.CurrentTile == Tile(3, 0)));
        Walk('A', 4);
        Assert.Equal("100 200", Lost("ab"));
    }
}
