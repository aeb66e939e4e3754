/*
 * Throws sudden deeds into running fights and checks that they still come to an end and leave
 * units and tiles in order. Both tests hang a callback on the Meanwhile of a skirmish, which is
 * told of moments as they happen. The first plays whole fights and does one kind of deed, through
 * Deeds or Call, to a unit picked by Victim. The second puts a foe on a fresh board for each skill
 * and kills him as soon as he has hurt a hero.
 */
using static Utils.eSITUATION;

namespace Cairnwake.Tests;

/// <summary>Skills may do anything to anybody at any moment, and still every fight ends because one side has fallen.</summary>
public sealed class InterruptionTests : SkillFight
{
    /// <summary>
    /// Each case plays 14 moments, two kinds of victim and two seeds, 56 fights, with at most three
    /// deeds in each.
    /// </summary>
    const int Times = 3, Seeds = 2;

    static readonly eSITUATION[] Moments =
    [
        eSETTING_PHASE, eSTART_TURN, eSTART_MOVE, eMOVING, eEND_MOVE, eDAMAGED_BEFORE, eDAMAGED_AFTER, eUSING_SKILL_BEFORE, eUSING_SKILL_AFTER,
        eADD_BUFF_AFTER, eCHANGE_STATE_BEFORE, eCHANGE_STATE_AFTER, eDEAD_CHARACTER, eEND_TURN,
    ];

    /// <summary>
    /// Keyed by the words of the test's cases; a word that is missing here throws when its moment
    /// comes. Only "called" is handled apart, since Call needs the fight as well as the victim.
    /// </summary>
    static readonly Dictionary<string, Action<BattleObject>> Deeds = new()
    {
        ["killed"] = Kill,
        ["revived"] = victim =>
        {
            Kill(victim);
            PlayManager.Instance.Fallen.AddReserveResurrectionInfo(victim, 50);
        },
        ["returned"] = victim => victim.ReturnObject(),
        ["pushed"] = victim => victim.PushedBySkillX(victim.Group == BattleObject.PLAYER_GROUP ? 1 : -1, 2, "", 0.1f, false),
        ["pushed to death"] = victim => victim.PushedBySkillY(1, 6, "", 0.1f, true),
        ["pulled"] = victim => victim.StraightPull(Tile(4, 4), false, 0.1f),
        ["carried off"] = victim => SkillSummons.Transportation1(victim, BattleMapManager.Instance.BattleMap!.GetEmptyTileList(true, true)[0], false),
        ["shut in a coffin"] = Imprison,
        ["sent home"] = victim => victim.EndTurn(false),
    };

    static void Kill(BattleObject victim) => new DamageInfo(null, victim, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 10000).Apply();

    /// <summary>It belongs to those who have shut him in, and breaks after two blows.</summary>
    static void Imprison(BattleObject victim)
    {
        CharacterStatInfo stats = new();
        // As many entries as there are statuses, all zero but the second.
        stats.Parse(1, [0, 2, .. new int[(int)eSTATUS.eCOUNT - 2]]);
        int others = victim.Group == BattleObject.PLAYER_GROUP ? BattleObject.DEFAULT_MONSTER_GROUP : BattleObject.PLAYER_GROUP;
        ObjectFactory.ActiveTestCoffin(200004, new BattleStatus(stats), others, victim).Alive()?.Imprison(victim);
    }

    /// <summary>At each moment in turn, the first few times that it comes, to whoever acts or to somebody else.</summary>
    [Theory]
    [InlineData("killed")]
    [InlineData("revived")]
    [InlineData("returned")]
    [InlineData("pushed")]
    [InlineData("pushed to death")]
    [InlineData("pulled")]
    [InlineData("carried off")]
    [InlineData("shut in a coffin")]
    [InlineData("sent home")]
    [InlineData("called")]
    public void A_fight_goes_on_when_somebody_is(string what)
    {
        List<string> stopped = [];
        foreach (eSITUATION moment in Moments)
            foreach (bool acting in (bool[])[true, false])
                for (int seed = 0; seed < Seeds; seed++)
                {
                    Skirmish fight = Begin(seed);
                    int left = Times;
                    fight.Meanwhile = (now, _) =>
                    {
                        // Checked whatever moment is on trial: a living unit and its tile have to
                        // point at each other, or a deed has left one of them behind.
                        if (now == eSTART_TURN)
                            Assert.All(TurnManager.Instance.TurnObjectList.Where(unit => unit.IsAlive()), unit => Assert.Same(unit, unit.CurrentTile!.m_BattleObject));
                        if (now == moment && left > 0 && Victim(acting).Alive() is { } victim)
                        {
                            // Counted down before the deed, since a deed can bring about the same
                            // moment again, as a killing does with damage, and could then nest
                            // beyond the limit.
                            left--;
                            if (what == "called")
                                Call(fight, victim);
                            else
                                Deeds[what](victim);
                        }
                    };
                    if (!fight.Fight())
                        stopped.Add($"{moment}, {(acting ? "who acts" : "another one")}, seed {seed}: turn {TurnManager.Instance.AllTurnCount}, after {string.Join(", ", fight.Told.TakeLast(4))}" + string.Join(" ", TurnManager.Instance.TurnObjectList.Select(u => $"{u.Object.Name}:{u.Group}:{u.Status.CurrentHP}:{u.CurrentStateType}:{(u.CurrentTile == null ? "-" : u.CurrentTile.m_Index.x + "," + u.CurrentTile.m_Index.y)}:{string.Join("+", u.BuffMachine.Buffs.Origin.Select(b => b.ID))}")));
                    // Gives what is still running time to finish before looking for living units
                    // left at scale zero.
                    Pass(2);
                    if (TurnManager.Instance.TurnObjectList.Find(unit => unit.IsAlive() && unit.Pose.Scale == Vector3.Zero).Alive() is { } hidden)
                        stopped.Add($"{moment}, {(acting ? "who acts" : "another one")}, seed {seed}: {hidden.Object.Name} isn't seen any more");
                }
        Assert.True(stopped.Count == 0, string.Join("\n", stopped));
    }

    /// <summary>The first whom it hurts answers deadly, at once or in the turn for which it was prepared. What the skill still had in mind is left out, and nobody waits for it.</summary>
    [Theory]
    [InlineData(false, 60)]
    [InlineData(true, 60)]
    public void A_foe_may_die_of_the_answer_to_his_own_blow(bool later, int least)
    {
        // Each active skill is tried once, with the first foe in the table who has it; TryAdd
        // keeps that one.
        Dictionary<int, int> bearers = [];
        foreach (CharInfo row in CharacterInfoManager.Instance.m_DicCharacterInfo.Values.Where(row => row.ID is > 200000 and < 300000 or > 600000))
            foreach (int id in row.SkillIDs.Where(id => SkillManager.Instance.GetSkillInfoById(id)?.Type == Skill.eTYPE.eACTIVE))
                bearers.TryAdd(id, row.ID);
        int fallen = 0;
        foreach ((int id, int bearer) in bearers)
        {
            Board("........../........../..A......./.......B../..C......./....D...../........../........../........../..........");
            BattleCharacter foe = Enter(bearer, 4, 3);
            BattleSkillBase skill = foe.GetBattleSkill(id)!;
            // Prepared before the callback is set, so that harm done already at this use doesn't
            // kill the foe.
            if (later)
                Use(skill, this['D'].CurrentTile);
            Fight.Meanwhile = (now, victim) =>
            {
                // Only the first hit on the players' side brings the answer: afterwards the foe is
                // dead, and later hits return here. So one skill adds at most one to fallen.
                if (now != eDAMAGED_AFTER || victim == null || victim.Group != BattleObject.PLAYER_GROUP || !foe.IsAlive())
                    return;
                Kill(foe);
                fallen++;
            };
            if (later && TurnManager.Instance.HasSettingTurnSkill(foe, skill))
                TurnManager.Instance.Run(skill.SettingTurnSkill_C());
            else
                Use(skill, this['D'].CurrentTile); // some do only now what they have prepared
            Pass(later ? 8 : 3);
            Assert.True(World.Log.Surprises.Count == 0, $"{id} of {bearer}");
        }
        // The lower bound keeps the test from passing when hardly any skill reaches a hero; the
        // upper one holds because a foe falls at most once per skill.
        Assert.InRange(fallen, least, bearers.Count);
    }

    /// <summary>
    /// Null when nobody fits. While somebody acts, the other one is the first living unit of the
    /// opposing side; while nobody does, the first living unit of either.
    /// </summary>
    static BattleObject? Victim(bool acting)
    {
        TurnManager turns = TurnManager.Instance;
        return acting ? turns.CurrentTurnObject.Alive() is { } one && one.IsAlive() ? one : null
            : turns.TurnObjectList.Find(unit => unit.IsAlive() && unit != turns.CurrentTurnObject && (turns.CurrentTurnObject == null || !unit.IsTeam(turns.CurrentTurnObject)));
    }

    /// <summary>Somebody comes, and stands where this one was about to go, if he was.</summary>
    static void Call(Skirmish fight, BattleObject victim)
    {
        // The last tile of his path that is still empty, or else the first empty one of the map;
        // if there is none, nobody comes.
        BattleTile? tile = victim.MovePath.LastOrDefault(tile => tile.IsEmptyTile()).Alive() ?? BattleMapManager.Instance.BattleMap!.GetEmptyTileList(true, true).FirstOrDefault();
        if (tile != null)
            fight.Place('x', tile.m_Index.x, tile.m_Index.y);
    }
}
