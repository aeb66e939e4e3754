/// <summary>
/// The Lamp Breaker opens doorways from which his followers come, marks them as sacrifices, and lets them burst among his
/// foes. Once he is nearly beaten, whoever comes is marked at once.
/// </summary>
public abstract class AI_Fanatic() : BossAIBase(new("eff_fanatic_event", ("BossDirectingSound/se_fanatic", 0)))
{
    /// <summary>
    /// The ids are those of the skill classes below. The last number is the count of standing
    /// doorways at which he opens no more.
    /// </summary>
    const int OpenDoorways = 43021, Sacrifice = 43022, FireRoad = 43023, EnoughDoorways = 2;

    /// <summary>
    /// Set in the second step of the plan and read by Skill_43024 when a monster arrives. Nothing
    /// here sets it back to false.
    /// </summary>
    public bool m_bRage { get; private set; }

    /// <summary>
    /// A single threshold, 30 percent of health, so the plan only has to ask whether any change has
    /// happened.
    /// </summary>
    public override int[] ChangesAt => [30];

    protected override Step[] Plan =>
    [
        () => !CheckSummoningPortalCount(EnoughDoorways) && Use(OpenDoorways),
        () =>
        {
            // This runs before the skill is tried, so the rage holds even if the sacrifice can't
            // be used. It begins when this step is reached, not at the moment his health falls.
            m_bRage |= Changes > 0;
            return Use(Sacrifice);
        },
        () => Use(FireRoad),
        Approach,
    ];

    /// <summary>
    /// Counts every portal among the obstacles, whoever opened it. With two standing, the first
    /// step of the plan fails without trying the skill.
    /// </summary>
    static bool CheckSummoningPortalCount(int count) =>
        TurnManager.Instance.ObstacleList.Count(thing => thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL) >= count;
}

public class AI_230005 : AI_Fanatic;

public class AI_231005 : AI_Fanatic;

public class AI_232005 : AI_Fanatic;

namespace BattleSkill
{
    /// <summary>Opens doorways at places that its level says.</summary>
    [Effects("eff_summons_gate_open", Count = 4)]
    public class Skill_43021 : BattleSkillBase
    {
        const int SUMMONING_PORTAL_ID = 400028;

        /// <summary>
        /// One row for each skill level, level 1 first. Value1 cuts a row from the front, so the
        /// order of places matters.
        /// </summary>
        static readonly (int X, int Y)[][] SUMMON_INDEX = [[(1, 4), (8, 1), (8, 8)], [(1, 1), (1, 8), (8, 1), (8, 8)]];

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        /// <summary>Not while there is no room for another one.</summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Around().Take(Round(Value1)).Any(tile => tile.IsEmptyTile());

        /// <summary>
        /// Level 2 reads row 1 and gives four corners. A level without a row gives an empty area,
        /// and places that aren't on the map drop out.
        /// </summary>
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            [.. (SUMMON_INDEX.ElementAtOrDefault(m_SkillLevelInfo.Level - 1) ?? []).Select(place => BattleMapManager.Instance.GetBattleTile(place.X, place.Y)).OfType<BattleTile>()];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Wait.Game(0.3f);
            // The limit counts places, not portals: with Value1 at 2, a failure on the first place
            // isn't made up for on the third.
            foreach (BattleTile tile in skillArea.Take(Round(Value1)))
            {
                if (SummonObstacleEx(Owner, SUMMONING_PORTAL_ID, tile.m_Index.x, tile.m_Index.y, false, -1).Alive() is not { } portal)
                    continue;
                Show("eff_summons_gate_open", "se_summons_gate", tile);
                (portal.Pose.Scale, portal.Group, portal.Level) = (portal.DefaultScale, Owner.Group, Owner.Level);
                // The appearance plays once, and the idle loop is queued behind it.
                portal.SetAnimation(GlobalVariable.STR_ANI_APPEARANCE1, false);
                portal.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
            }
        }
    }

    /// <summary>Those of its owner's side who are marked burst where foes stand around them.</summary>
    [Effects("eff_summons_sacrifice_02", Count = 3)]
    [Effects("eff_ghoul_devotee", Count = 3)]
    public class Skill_43022 : BattleSkillBase
    {
        const string EXPLOSION_AREA = "s_square1", Mark = "eff_fire";

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Friends(Around(), withOwner: false).Exists(Explosionable);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Wait.Game(0.3f);
            // Each friend is checked again at his turn, because an earlier burst may have killed
            // him or the last foe beside him.
            foreach (BattleObject friend in Friends(skillArea, withOwner: false))
                if (Explosionable(friend))
                {
                    Explosion(friend, Value1);
                    yield return Wait.Game(0.8f);
                }
        }

        /// <summary>He bears the mark until he dies. Bosses can't be marked.</summary>
        public void AddSacrifice(BattleObject target)
        {
            // Only a mark from this very skill counts here, so a second one isn't laid on top of
            // it.
            if (IsMarked(target) || target.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS))
                return;
            SkillBuff mark = CreateSkillBuff(true);
            mark.Recoverable = false;
            Curse(target, mark);
            // Only the sign depends on the bone. A target whose skeleton lacks it is marked all
            // the same.
            if (target.m_Skel.GetBone(Mark) is not null && ActivateEffect("eff_ghoul_devotee", target.Pose.WorldPosition).Alive() is { } sign)
            {
                sign.SetBoneFollower(target.m_Skel, Mark, true, false);
                target.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE, sign);
            }
        }

        /// <summary>It costs him his life, also when nobody stands around him.</summary>
        public void Explosion(BattleObject target, float mdFactor)
        {
            // Skill_43023 also sends friends who bear another boss's mark. They stop here and
            // neither burst nor get a second mark.
            if (!IsMarked(target))
                return;
            Show("eff_summons_sacrifice_02", target);
            // The area is taken from the target's tile, so the blow comes before his death.
            Strike(FoesAround(target), mdFactor);
            target.ChangeState(StateBase.eSTATE.eDEAD);
        }

        public bool Explosionable(BattleObject? target) => target != null && target.IsAlive() && IsMarked(target) && FoesAround(target).Count > 0;

        /// <summary>Marked by another Lamp Breaker too. To him it belongs to let it burst.</summary>
        public bool IsSacrifice(BattleObject target) => target.BuffMachine.Debuffs.GetSkillBuff(ID) is not null;

        /// <summary>
        /// Looks for the mark of this skill object, while IsSacrifice goes by the id and so finds
        /// those of other owners too.
        /// </summary>
        public bool IsMarked(BattleObject target) => target.BuffMachine.Debuffs.GetSkillBuff(this) is not null;

        List<BattleObject> FoesAround(BattleObject target) => Foes(AreaManager.Instance.GetBattleArea(EXPLOSION_AREA, target.CurrentTile, 0));
    }

    /// <summary>Fire runs over three rows or columns. It burns foes, marks friends, and lets those burst who are marked already.</summary>
    [Effects("eff_fireroad_move_tile", Count = 12)]
    public class Skill_43023 : BandSkill
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea) => Sweep(skillArea, "eff_fireroad_move", "se_fireroad_move", line =>
        {
            Strike(Foes(line), Value1);
            // Without the sacrifice skill the fire only burns foes. A friend marked here isn't
            // burst in the same step, as each gets one or the other.
            if (GetBattleSkill<Skill_43022>() is { } sacrifice)
                foreach (BattleObject friend in Friends(line, withOwner: false))
                    if (sacrifice.IsSacrifice(friend))
                        sacrifice.Explosion(friend, OfDamage(Value1));
                    else
                        sacrifice.AddSacrifice(friend);
            foreach (BattleTile tile in line)
                Show("eff_fireroad_move_tile", tile);
        });
    }

    /// <summary>One of three monsters comes through the doorway.</summary>
    public class Skill_43024 : SummoningPortalSkill
    {
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => [];

        public override Steps TrapSkillBase_C(List<BattleTile> skillArea)
        {
            // Each of the three values has an equal chance, so an id entered twice comes twice as
            // often.
            if (OpenPortal(Shuffled([Round(Value1), Round(Value2), Round(Value3)])[0], Owner.Level).Alive() is { } monster)
                CheckSacrifice(monster);
            yield break;
        }

        static void CheckSacrifice(BattleObject battleObj)
        {
            // The first raging boss in the list lays the mark with his own skill, which lets him
            // burst it later. If none rages, the monster stays unmarked.
            BattleObject? raging = TurnManager.Instance.TurnObjectList.Find(unit => unit.IsBoss() && unit.GetAI<AI_Fanatic>() is { m_bRage: true });
            if (raging != null && raging.GetBattleSkill(43022) is Skill_43022 sacrifice)
                sacrifice.AddSacrifice(battleObj);
        }
    }
}
