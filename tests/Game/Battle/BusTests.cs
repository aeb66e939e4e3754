/*
 * Checks how PlayManager passes situations on to its registered listeners, and how a listener can
 * change or stop a change of state. The constructor starts a tutorial fight and puts one idle unit
 * in it. Each test registers an Ear, which notes what it hears in Told, and Tells then compares
 * those notes in order.
 */
namespace Cairnwake.Tests;

/// <summary>Who hears of what happens in a battle, in which order, and how they may turn it away.</summary>
public sealed class BusTests : ScreenTest
{
    readonly PlayManager battle;
    readonly BattleCharacter unit;

    public BusTests()
    {
        battle = PlayManager.Instance;
        Fight(BattleModeBase.eMODE.eTUTORIAL);
        unit = new SceneObject("unit").Add<BattleCharacter>();
        unit.StartState(StateBase.eSTATE.eIDLE);
    }

    /// <summary>
    /// Listeners with a lower priority number hear first, so -1 comes before 5.
    /// </summary>
    sealed class Ear(int priority, Action<eSITUATION, SituationArgs?> answer) : BattleEffectInterface
    {
        public int GetPriority() => priority;

        public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            answer(situation, hash);
            return true;
        }
    }

    [Fact]
    public void Nobody_leaves_before_the_outermost_telling_is_over()
    {
        Ear late = new(5, (situation, _) => Told.Add($"late {situation}"));
        Ear early = new(-1, (situation, _) =>
        {
            Told.Add($"early {situation}");
            if (situation != eSITUATION.eEND_TURN)
                return;
            // The removal gives false and is put off, because a telling is under way. The late
            // listener therefore still hears the nested situation and the rest of the outer one,
            // and is missing from the next.
            Assert.False(battle.RemoveBattleEffect(unit, late));
            battle.UpdateSituation(eSITUATION.eSETTING_PHASE, unit, null);
        });
        Assert.True(battle.AddBattleEffect(unit, late) && battle.AddBattleEffect(unit, early));
        Assert.False(battle.AddBattleEffect(unit, late));
        battle.UpdateSituation(eSITUATION.eEND_TURN, unit, null);
        Tells("early eEND_TURN", "early eSETTING_PHASE", "late eSETTING_PHASE", "late eEND_TURN");
        battle.UpdateSituation(eSITUATION.eSETTING_PHASE, unit, null);
        Tells("early eSETTING_PHASE");
    }

    [Fact]
    public void A_new_state_is_told_of_before_it_begins_and_can_be_turned_away()
    {
        StateBase? instead = null;
        battle.AddBattleEffect(unit, new Ear(0, (situation, args) =>
        {
            Told.Add($"{situation} in {unit.CurrentStateType}");
            if (situation == eSITUATION.eCHANGE_STATE_BEFORE)
                args!.State = instead;
        }));
        // With State set to null the change is dropped: the call returns null, the unit stays idle
        // and no eCHANGE_STATE_AFTER follows.
        Assert.Null(unit.StateMachine.ChangeState(StateBase.eSTATE.eWAIT));
        Tells("eCHANGE_STATE_BEFORE in eIDLE");
        instead = unit.StateMachine.GetState(StateBase.eSTATE.eWAIT);
        // Death is asked for, but the listener's waiting state takes its place. Even
        // eCHANGE_STATE_AFTER is told while the unit is still in eIDLE, so listeners can't read
        // the new state from the unit there.
        Assert.Same(instead, unit.StateMachine.ChangeState(StateBase.eSTATE.eDEAD));
        Tells("eCHANGE_STATE_BEFORE in eIDLE", "eCHANGE_STATE_AFTER in eIDLE");
        Assert.Equal(StateBase.eSTATE.eWAIT, unit.CurrentStateType);
        // Waiting is never gone back to.
        unit.StateMachine.ChangeState(unit.StateMachine.GetState(StateBase.eSTATE.eDETAIL));
        Assert.Equal(StateBase.eSTATE.eIDLE, unit.StateMachine.PreviousState!.State);
    }
}
