using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;

namespace Cairnwake.Tests;

/// <summary>Whole fights, from the first turn to the last blow, and what must not stop them.</summary>
public sealed class SkirmishTests : WorldTest
{
    public SkirmishTests()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        Skirmish.Prepare();
    }

    static Skirmish.Soldier Fast(char letter, int speed) => new(letter, (eSTATUS.eSPEED, speed), (eSTATUS.eDAMAGE, 1), (eSTATUS.eAP, 0));

    static string Order(Skirmish fight) => string.Concat(fight.Told.Where(line => line.StartsWith("eSTART_TURN")).Select(line => line[^1]));

    sealed class Doom : BattleSkillBase
    {
        public override Steps SettingTurnSkill_C()
        {
            Owner.ChangeState(StateBase.eSTATE.eDEAD);
            yield break;
        }
    }

    [Fact]
    public void A_side_that_kills_itself_as_it_begins_is_followed_by_the_next()
    {
        Skirmish fight = Skirmish.Begin("A..1..a", true, false, Fast('A', 9), Fast('1', 8), Fast('a', 7));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        Doom doom = new();
        doom.SettingSkill(fight['1'], new Skill(), 1, 0);
        TurnManager.Instance.AddSettingTurnSkill(fight['1'], 1, doom);
        fight.Fight(limit: 30);
        Assert.StartsWith("AaAa", Order(fight));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.2f)]
    [InlineData(20)]
    public void Who_dies_after_his_own_turn_is_followed_once(float lingers)
    {
        Skirmish fight = Skirmish.Begin("A.B.C..a", true, false, Fast('A', 9), Fast('B', 8), Fast('C', 7), Fast('a', 1));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        BattleObject first = fight['A'];
        first.EndTurnIter = Last();
        fight.Fight(limit: 30);
        Assert.StartsWith("ABCaBCa", Order(fight));

        Steps Last()
        {
            first.ChangeState(StateBase.eSTATE.eDEAD);
            yield return Wait.Game(lingers);
        }
    }
}
