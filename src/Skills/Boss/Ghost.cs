/// <summary>
/// The Unnamed Guest scatters everybody into the corners in every fourth turn. In the others he goes where his four chains
/// reach most, pulls them near, and strikes.
/// </summary>
public class AI_230006() : BossAIBase(new("eff_specter_event", ("BossDirectingSound/se_specter", 0)))
{
    /// <summary>
    /// Each number is the end of the name of a Skill_ class below, and GetBattleSkill and Use find
    /// the skill by it.
    /// </summary>
    const int Scatter = 43031, BlinkStrike = 43032, Chains = 43033, DarkWave = 43035;

    /// <summary>What he has used in this turn.</summary>
    bool m_bUse43031, m_bUse43033;

    public override void SettingTurn()
    {
        base.SettingTurn();
        // A flag left over from the turn before would keep the chains back, or let BlinkStrike
        // follow a skill that he hasn't used now.
        m_bUse43031 = m_bUse43033 = false;
    }

    /// <summary>
    /// In turns 4, 8 and 12 he tries Use, then Force, and walks only if both fail. Once m_bUse43031
    /// is set, the chains are ruled out, and with them the wave of the third step, so only
    /// BlinkStrike can follow there. After chains the wave needs at least two foes in reach; with
    /// fewer, or if its Use fails, BlinkStrike is tried. The wave of the last step waits for turn
    /// 3.
    /// </summary>
    protected override Step[] Plan =>
    [
        () => Turn % 4 == 0 && (m_bUse43031 = Use(Scatter) || Force(Scatter)) || Walk(FindMovePathFor43033()),
        () => !m_bUse43031 && Reaches(Chains, alsoThings: true) > 0 && (m_bUse43033 = Use(Chains)),
        () => Last(m_bUse43033 && Reaches(DarkWave) > 1 && Use(DarkWave) || (m_bUse43031 || m_bUse43033) && Use(BlinkStrike)),
        Approach,
        () => Last(Turn > 2 && !m_bUse43033 && !UsedBefore(Chains, 1) && !UsedBefore(Chains, 2) && Use(DarkWave)),
    ];

    /// <summary>
    /// Counts from the tile on which he stands when a step calls it, and gives 0 if he doesn't have
    /// the skill.
    /// </summary>
    int Reaches(int skill, bool alsoThings = false) =>
        Owner.GetBattleSkill(skill) is { } own ? own.GetEnemyList(own.GetSkillArea(Owner.CurrentTile, 0), alsoThings, alsoThings).Count : 0;

    /// <summary>To where his chains pull most, if they pull anybody at all.</summary>
    List<BattleTile>? FindMovePathFor43033()
    {
        if (Owner.GetBattleSkill(Chains) is not { } chains || !chains.IsUsableActive(true) || BattleMapManager.Instance.BattleMap.Alive() is not { } map)
            return null;
        (List<BattleTile>? best, int most) = (null, 0);
        // Only a higher count replaces the best, so the first of equals stays: with 0, 2, 2, 1 the
        // second tile wins. If all are 0, best stays null. Things don't count here, though they do
        // in the step that uses the chains.
        foreach ((BattleTile tile, List<BattleTile> way) in map.GetMovableTileDic(Owner, Owner.CurrentTile, AP, true, false, true))
            if (chains.GetEnemyList(chains.GetSkillArea(tile, 0), false, false).Count is var pulled && pulled > most)
                (best, most) = (way, pulled);
        return best;
    }
}

public class AI_231006 : AI_230006;

public class AI_232006 : AI_230006;

namespace BattleSkill
{
    /// <summary>Throws up to four foes into the corners, one into each. Whoever was called by magic stays.</summary>
    [Effects("eff_summons_ghost_start", "eff_summons_ghost_arrival", Count = 4)]
    public class Skill_43031 : BattleSkillBase
    {
        static readonly (int X, int Y)[] TELEPORT_TILE_INDEX = [(1, 1), (8, 1), (1, 8), (8, 8)];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Wait.Game(0.2f);
            List<BattleObject> foes = Shuffled(GetEnemyList(false, false).FindAll(foe => !foe.Summon && !foe.ProhibitionChangeTile));
            // Zip ends with the shorter list: of six foes four are moved, and two foes use two
            // corners. Both lists are shuffled, so chance decides who goes and where to. The
            // corners are copied first, which keeps the static array in order.
            foreach ((BattleObject foe, (int x, int y)) in foes.Zip(Shuffled([.. TELEPORT_TILE_INDEX])))
            {
                BattleTile? corner = BattleMapManager.Instance.GetBattleTile(x, y);
                // Tested anew for each foe, because one moved before him may have taken the tile.
                if (corner == null || !corner.IsEmptyTile())
                    corner = BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(Owner.CurrentTile, true).FirstOrDefault();
                // Without any empty tile this foe stays where he is, and the next one still gets
                // his try.
                if (corner == null)
                    continue;
                // Shown before the move, so that it appears at the old place; the arrival follows
                // at the new one.
                Show("eff_summons_ghost_start", "se_monster_debuff", foe);
                foe.SetBattleTile(corner, true);
                Show("eff_summons_ghost_arrival", foe);
            }
            Look(foes);
        }
    }

    /// <summary>Its owner vanishes, stands beside one of his foes, and strikes. It may stun, and what it takes heals him.</summary>
    [Effects("eff_summons_ghost_start", "eff_summons_ghost_arrival", "eff_icestrike")]
    public class Skill_43032 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Takes one foe by chance. With none it ends here, before its owner is made invisible.
            if (Shuffled(Foes(skillArea)) is not [var target, ..])
                yield break;
            BattleTile? beside = BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(target.CurrentTile, true).FirstOrDefault();
            Owner.Pose.Scale = Vector3.Zero;
            Show("eff_summons_ghost_start", Owner);
            yield return Wait.Game(1);
            Owner.Pose.Scale = Owner.DefaultScale;
            // The tile was chosen before the wait and may be taken by now. Then he reappears where
            // he was and strikes from there.
            if (beside != null && beside.IsEmptyTile())
                Owner.SetBattleTile(beside, true);
            Owner.LookAt(target);
            Show("eff_summons_ghost_arrival", Owner);
            Look([target]);
            yield return Wait.Game(0.5f);
            yield return Clip(GlobalVariable.STR_ANI_BUFF_1_1);
            yield return ClipUntil(GlobalVariable.STR_ANI_BUFF_2_1);
            Show("eff_icestrike", target);
            yield return Wait.Game(0.35f);
            DamageInfo? blow = null;
            // The callback keeps the blow for the healing below. A strike that returns false
            // brings neither stun nor healing.
            if (!Strike(target, Value1, hit => blow = hit))
                yield break;
            Afflict(target, eSTATUS_EFFECT.eSTUN, Round(Value3), announced: true);
            // Value2 is a percentage of the blow: 30 of a blow of 200 heals 60.
            Heal(Owner, Round(Value2 * blow!.GetValue() * 0.01f));
        }
    }

    /// <summary>
    /// Four chains fly at once, one in each straight direction, until they meet something. Then each pulls the foe whom it has
    /// caught beside its owner, or comes back without one.
    /// </summary>
    [Effects("eff_ghostchain_activate")]
    public class Skill_43033 : BattleSkillBase
    {
        static readonly Vector3 Chest = new(0, 50, 0);

        /// <summary>A chain from its owner's chest to its hook.</summary>
        sealed class Chain(Vector3 hand, Vector3 end, BattleObject? caught, BattleTile beside)
        {
            /// <summary>
            /// A way of 1000 units takes 0.25 seconds out, and half of that back.
            /// </summary>
            const float SecondsPerUnit = 0.00025f;

            readonly ParticleEffect? links = ActivateLoopEffect("eff_ghostchain", Vector3.Zero);
            ParticleEffect? hook;

            float Seconds => Vector3.Distance(hand, end) * SecondsPerUnit;

            /// <summary>
            /// Not an iterator itself: the hook is made as soon as this is called, and only the
            /// flight runs step by step.
            /// </summary>
            public Steps Out()
            {
                hook = ActivateLoopEffect("eff_ghostchain_hit", hand);
                if (hook != null)
                    hook.Pose.Angles = new Vector3(0, 0, 90 - UtilFunc.CalAngle(hand, end));
                links.Alive()?.OnUpdateLineRendererTextureScaleX();
                return Fly(hand, end, Seconds);
            }

            public Steps Back()
            {
                Vector3 from = end;
                // The foe may have died while the chain flew, or Pull may give nothing; then the
                // hook comes back alone from where it ended.
                if (caught != null && caught.IsAlive() && Pull(caught, beside, 0) is { } pulled)
                {
                    while (!pulled.IsOver)
                    {
                        // Keeps the last place of the foe, so that the way back begins where the
                        // pull left him.
                        Put(from = caught.Pose.WorldPosition + Chest);
                        yield return Wait.Frame;
                    }
                }
                yield return Meanwhile(Fly(from, hand, Vector3.Distance(from, hand) * SecondsPerUnit / 2));
                End(ref hook);
                ObjectFactory.DeactiveParticleEffect(links, true);
            }

            Steps Fly(Vector3 from, Vector3 to, float seconds)
            {
                // With no distance the loop is skipped, so nothing is divided by zero. The Put
                // after it sets the exact end, which the loop stops short of.
                for (float time = 0; time < seconds; time += World.Current.Clock.Delta)
                {
                    Put(Vector3.Lerp(from, to, time / seconds));
                    yield return Wait.Frame;
                }
                Put(to);
            }

            void Put(Vector3 place)
            {
                if (hook != null)
                    hook.Position = place;
                if (links != null)
                    links.SetLineRendererPositions([hand, place]);
            }
        }

        public override bool StartLoopingAnimation() => Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_ATT_2_1, false);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Show("eff_ghostchain_activate", Owner);
            List<Chain> chains = [];
            foreach ((int x, int y) in (ReadOnlySpan<(int, int)>)[(-1, 0), (1, 0), (0, 1), (0, -1)])
                if (Owner.CurrentTile!.Away(x, y).Alive() is { } beside)
                {
                    BattleTile end = EndOfLine(beside, x, y);
                    // EndOfLine asks IsAttackable with true, this with false, so a chain can end
                    // at something that it doesn't catch.
                    BattleObject? caught = Owner.IsAttackable(end.m_BattleObject, false) ? end.m_BattleObject : null;
                    chains.Add(new Chain(Owner.Pose.WorldPosition + Chest, (caught != null ? caught.Pose.WorldPosition : end.GetEffectPos()) + Chest, caught, beside));
                }
            // ConvertAll starts every flight before the first is waited for. A lazy Select would
            // send the chains one after another.
            foreach (Routine flight in chains.ConvertAll(chain => Meanwhile(chain.Out())))
                yield return flight;
            // Waits for the animation begun in StartLoopingAnimation; the death of the owner ends
            // the wait too.
            while (Owner.IsAlive() && !Owner.m_Skel.IsCompleteAnimation())
                yield return Wait.Frame;
            Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_ATT_3_1, false);
            yield return Wait.Game(0.25f);
            foreach (Routine way in chains.ConvertAll(chain => Meanwhile(chain.Back())))
                yield return way;
        }

        /// <summary>The first thing in its way, if that can be attacked; else the last free tile before it.</summary>
        BattleTile EndOfLine(BattleTile first, int x, int y)
        {
            BattleTile end = first;
            // If the third tile holds something attackable, that tile is the end; if not
            // attackable, the second is. An occupied first tile is returned at once, whatever
            // stands there, and the caller decides whether it is caught.
            while (end.m_BattleObject == null && end.Away(x, y).Alive() is { } next)
                if (next.m_BattleObject != null && !Owner.IsAttackable(next.m_BattleObject, true))
                    break;
                else
                    end = next;
            return end;
        }
    }

    /// <summary>A dark wave for everybody around.</summary>
    [Effects("eff_swordspirit_dark_01", "eff_swordspirit_dark_02")]
    public class Skill_43035 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Level 1 has its own effect, and all other levels share the second.
            Show(m_SkillLevelInfo.Level == 1 ? "eff_swordspirit_dark_01" : "eff_swordspirit_dark_02", "se_cannon_02", Owner);
            Strike(Foes(skillArea), Value1);
            yield break;
        }
    }

    /// <summary>The air around its owner hurts.</summary>
    public class Skill_43036 : Skill_20504;
}
