/*
 * Gives RoundMode what is particular to a fissure battle: the map is fixed, while turn limit,
 * starting places and wakefulness are read from the goal's Fissure.
 */
namespace Cairnwake.Game;

/// <summary>One battle behind the fissure, against its master and against time.</summary>
[RulesOf(eMODE.eFISSURE_DUNGEON)]
public sealed class FissureMode : RoundMode
{
    /// <summary>
    /// The battle's goal must already be a FissureGoal, or the members that read this throw.
    /// </summary>
    static FDInfo Fissure => ((FissureGoal)Battle.Goal!).Fissure;

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapDungeon", "valley");

    public override int GetTurnLimit() => Fissure.TurnLimit;

    public override int GetStartDir(Json json) => Fissure.AdvSpawnDir;

    protected override bool IsAwake => Fissure.RealizeType == 1;

    protected override bool IsLeader(BattleCharacter unit) => unit.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS);

    /// <summary>
    /// Copies the base sign and changes only its kind.
    /// </summary>
    protected override RoundSign Sign => base.Sign with { Kind = RoundSign.eKIND.eFISSURE };

    protected override PacketBase Result() => new WebMassage.CLEAR_FISSURE_DUNGEON();
}
