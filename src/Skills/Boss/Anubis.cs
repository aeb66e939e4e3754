/// <summary>The Keeper of Jars burns those around his jars, seals a hero into one, charges, and runs.</summary>
public abstract class AI_Anubis() : BossAIBase(Awakes)
{
    internal static readonly Entrance Awakes = new("eff_anubis_event", ("BossDirectingSound/se_anubis", 0.6f), ("BattleCharacterSound/se_anubis2", 4.2f))
    {
        Shakes = [(0.8f, 1.5f, 20)], StandsThere = true,
    };

    /// <summary>
    /// The flames stand before the sealing and also burn around jars. Until a hero has been sealed
    /// there is no jar, and they cover only their own area.
    /// </summary>
    protected override Step[] Plan => [() => Last(Use(42042)), () => Use(42041), () => ChargeWith(11011), Approach];
}

/// <summary>
/// This class and the next two add nothing, so a change to the plan above reaches all three.
/// </summary>
public class AI_210004 : AI_Anubis;

public class AI_211004 : AI_Anubis;

public class AI_212004 : AI_Anubis;

namespace BattleSkill
{
    /// <summary>Seals one of the heroes into a jar, who loses all that he carries with him. It breaks after Value1 blows.</summary>
    [Effects("eff_anubis_appearance")]
    public class Skill_42041 : BattleSkillBase
    {
        const int COFFIN_ID = 400008;

        /// <summary>
        /// Does nothing, as nobody knows yet who will be sealed. The camera turns to him once he is
        /// drawn.
        /// </summary>
        public override void UseSkillCameraMove(List<BattleTile> skillArea) { }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Draws from all the player's heroes, wherever they stand; the area isn't looked at.
            // With nobody there the skill ends without a jar.
            if (Shuffled(TurnManager.Instance.GetPlayerAdvList()) is not [var prisoner, ..])
                yield break;
            prisoner.BuffMachine.Release();
            prisoner.StatusEffectMachine.Release();
            prisoner.Marks.DetachAll();
            Look([prisoner]);
            // All stats stay 0 but the health, which is Value1 rounded.
            int[] stats = new int[(int)eSTATUS.eCOUNT];
            stats[(int)eSTATUS.eHP] = Round(Value1);
            CharacterStatInfo row = new();
            row.Parse(1, stats);
            // The jar joins its owner's group, which is how the flames of Skill_42042 find it
            // later.
            ObjectFactory.ActiveTestCoffin(COFFIN_ID, new BattleStatus(row), Owner.Group, prisoner).Alive()?.Imprison(prisoner);
            Show("eff_anubis_appearance", prisoner);
        }
    }

    /// <summary>Dark flames on its area, and around each jar of its owner.</summary>
    [Effects("eff_soulflame", Count = 5)]
    public class Skill_42042 : BattleSkillBase
    {
        /// <summary>
        /// Looked up anew with each use, so it follows the jars as they come and break.
        /// </summary>
        IEnumerable<BattleObject> Jars => GetOursideList(false).Where(friend => friend is BattleCoffin);

        /// <summary>
        /// Union drops tiles that several areas share, so each is covered only once.
        /// </summary>
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            [.. base.GetSkillArea(stdTile, index).Union(Jars.SelectMany(jar => base.GetSkillArea(jar.CurrentTile, 0)))];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleObject burning in GetEnemyList(skillArea, false, false).Concat(Jars.Where(jar => skillArea.Contains(jar.CurrentTile!))))
                Show("eff_soulflame", "se_fireroad", burning);
            yield return Wait.Game(1.5f);
            PlayBattleES("se_soulflame_hit");
            // Covers empty tiles as well, and only after the wait, when the flames have been seen.
            foreach (BattleTile tile in skillArea)
                Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eDARK_FLAME, Value1);
        }
    }
}
