/// <summary>
/// The Master of the Other Shore keeps near his people and turns healing against his foes. One of his lanterns goes out when a
/// third of his health is gone, and another with the second; each time he fights in another way.
/// </summary>
public abstract class AIMasterOfAnotherWorld() : BossAIBase(new("eff_monarch_event", ("BossDirectingSound/se_monarch_event", 0)))
{
    /// <summary>
    /// Each number must match the Skill_ class of that number in the namespace below.
    /// </summary>
    const int WoundsOpen = 46021, ChoiceTime = 46022, Link = 46023, Glory = 46024, Cry = 46026, Visit = 46027, HealingHurts = 46028;

    enum eAI { e1, e2, e3 }

    /// <summary>
    /// Starts as e1, the enum's zero, and chooses the plan. It is set in SettingTurn alone and can
    /// only rise there.
    /// </summary>
    eAI m_AIType;

    /// <summary>He has gone to his people in this turn.</summary>
    bool m_bPattern1Flag;

    public override void SettingTurn()
    {
        base.SettingTurn();
        // Cleared before the plan is run, so that a visit of an earlier turn can't let him cry in
        // this one.
        m_bPattern1Flag = false;
        // Changes of 0, 1 and 2 become e1, e2 and e3. Max keeps the higher form if the count
        // should ever be lower than the form he has reached.
        m_AIType = (eAI)Math.Max((int)m_AIType, Changes);
    }

    /// <summary>
    /// Two thresholds go with the three forms of eAI. A third one would need a new form and plan: a
    /// value of 3 would fall into the last arm of Plan and act like e3.
    /// </summary>
    public override int[] ChangesAt => [66, 33];

    /// <summary>One lantern less burns on his robe.</summary>
    protected override void ShowChange()
    {
        SkillLooks.Show("eff_lamp_out", "se_monarch", Owner);
        // Any count but 1 gives the skin of the night.
        Owner.m_Skel.SetSkin(Changes == 1 ? "evening" : "night");
    }

    /// <summary>
    /// In each step &amp;&amp; binds before ||, and the first choice that succeeds ends the step.
    /// The flag is read when the second step runs, so it sees what the first has done: after a
    /// successful Visit he tries Cry and falls back on WoundsOpen, but after ChoiceTime the flag is
    /// still false and he goes straight to WoundsOpen. While he has friends, e1 and e2 don't let
    /// him walk to his foes; e3 lets him do so whenever a skill fails.
    /// </summary>
    protected override Step[] Plan => m_AIType switch
    {
        eAI.e1 =>
        [
            () => Enemies(false).Exists(enemy => enemy.BuffMachine.Debuffs.HasProhibitRestore(enemy)) && Use(ChoiceTime) || (m_bPattern1Flag = Use(Visit))
                || !HasOurside() && ApproachBest() || CryAtSomebody(),
            () => m_bPattern1Flag && CryAtSomebody() || Use(WoundsOpen),
        ],
        eAI.e2 => [() => Use(Glory), () => Use(Visit) || !HasOurside() && ApproachBest(), () => Use(HealingHurts)],
        _ => [() => Use(Link) || ApproachBest(), () => Use(HealingHurts) || ApproachBest(), () => Use(Visit) || ApproachBest()],
    };

    bool HasOurside() => TurnManager.Instance.GetOursideList(Owner, false).Count > 0;

    /// <summary>
    /// False if he lacks the skill or if no foe is within its area, measured from the tile where he
    /// stands when this is asked.
    /// </summary>
    bool CryAtSomebody() => Owner.GetBattleSkill(Cry) is { } cry && cry.GetEnemyList(cry.GetSkillArea(Owner.CurrentTile, 0), false, false).Count > 0 && Use(Cry);
}

public class AI_260011 : AIMasterOfAnotherWorld;

public class AI_261011 : AIMasterOfAnotherWorld;

public class AI_262011 : AIMasterOfAnotherWorld;

public class AI_263011 : AIMasterOfAnotherWorld;

public class AI_264011 : AIMasterOfAnotherWorld;

namespace BattleSkill
{
    /// <summary>
    /// Skill_46022 looks for this skill's buff by its number.
    /// </summary>
    public class Skill_46021 : Skill_20708;

    /// <summary>
    /// Takes away all that has changed on anybody. Each blessing that goes heals; whose wounds were kept open, those it hurts.
    /// </summary>
    [Effects("eff_choicetime")]
    public class Skill_46022 : BattleSkillBase
    {
        const int WoundsOpen = 46021;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Wait.Game(0.2f);
            Show("eff_choicetime", "se_magicforce", Owner);
            foreach (BattleObject one in GetBattleObjectList(skillArea, true))
            {
                BuffList blessings = one.BuffMachine.Buffs, curses = one.BuffMachine.Debuffs;
                // Asked before the curses are taken away, as the mark may go with them.
                bool wasOpen = curses.GetSkillBuff(WoundsOpen) is not null;
                // Only what really goes is paid for: with 5 blessings before and 2 after, HealPart
                // gets three times Value1. If none goes, nobody is healed.
                int before = blessings.Count;
                blessings.RecoveryAll(true);
                curses.RecoveryAll(false);
                if (before > blessings.Count)
                    HealPart(one, Value1 * (before - blessings.Count));
                // Comes after the healing, so one who lost blessings and had open wounds is first
                // healed and then struck.
                if (wasOpen)
                    Strike(one, Value2);
            }
        }
    }

    /// <summary>Links its owner and his friends: what would hurt one of them hurts all others a little.</summary>
    [Effects("eff_mobius_host")]
    [Effects("eff_mobius_guest", Count = 4)]
    public class Skill_46023 : BattleSkillBase
    {
        /// <summary>
        /// True only while Share deals out its damage. It belongs to the skill and not to one link,
        /// so it silences the links of all the others too; without it, each shared hit would be
        /// shared again, back and forth.
        /// </summary>
        bool isShared;

        public override void Init()
        {
            base.Init();
            ReleaseRelationBuffDebuff = true;
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Spot host = Over(Owner, 200);
            ParticleEffect? knot = Show("eff_mobius_host", "se_monarch", host);
            foreach (BattleObject friend in Friends(skillArea))
            {
                Spot guest = Over(friend, 50);
                Show("eff_mobius_guest", "se_valkyrie_together", guest);
                ActivateEffect("eff_mobius_line", guest.Place).Alive()?.SetLineRendererPositions([host.Place, guest.Place]);
                SkillBuff link = CreateSkillBuff(false);
                link.SettingUpdateEvent(Share);
                // The link has to lie among the curses, even on a friend, because Share looks for
                // the other linked ones in Debuffs.
                Curse(friend, link);
            }
            yield return During(knot);
        }

        /// <summary>What is shared isn't shared again.</summary>
        bool Share(eSITUATION situation, BattleObject? holder, BattleObject? target, SituationArgs? hash)
        {
            // Acts only on a hit against the holder of this link, before the damage is done, while
            // it can still be changed.
            if (isShared || situation != eSITUATION.eDAMAGED_BEFORE || holder == null || hash?.DamageInfo is not { } hit || hit.Target != holder || !hit.IsReflectableDamaged())
                return false;
            List<BattleObject> others = TurnManager.Instance.GetAllTurnObjectList().FindAll(one => one != holder && one.IsAlive() && one.BuffMachine.Debuffs.GetSkillBuff(this) is not null);
            if (others.Count == 0)
                return false;
            // With 4 others, 100 / 4 is 25, so the ratio falls by 75. The divisor counts the
            // others without the holder, and 100f keeps the fraction, as with 3 others.
            hit.AddRatio(-(100 - 100f / others.Count));
            isShared = true;
            // GetValue is read after the ratio has been lowered, so the others get the reduced
            // amount and not the first one. The striker stays the owner of the damage.
            foreach (BattleObject other in others)
                new DamageInfo(hit.Owner, other, DamageInfo.eTYPE.eSETTING_DAMAGE, hit.m_DamageType, hit.GetValue()).Apply();
            isShared = false;
            return false;
        }
    }

    /// <summary>As each turn of his side begins, it hurts all his foes and heals him.</summary>
    [Effects("eff_gloria")]
    public class Skill_46024 : BattleSkillBase
    {
        /// <summary>
        /// Can't be used again while its later turns are still pending.
        /// </summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && !TurnManager.Instance.HasSettingTurnSkill(Owner, this);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return During(Shine());
            // The use itself hurts nobody; it only books SettingTurnSkill_C for the turns to come.
            ActLater(Duration);
        }

        public override Steps SettingTurnSkill_C()
        {
            // Listed anew each time and without regard to the skill's area, so foes who came after
            // the use are struck as well.
            List<BattleObject> foes = GetEnemyList(false, false);
            Look(foes);
            yield return Wait.Game(0.5f);
            ParticleEffect? glory = Shine();
            Strike(foes, Value1);
            // Doesn't depend on how much the strike did.
            HealPart(Owner, Value2);
            yield return During(glory);
            BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f);
            yield return Wait.Game(0.5f);
        }

        /// <summary>
        /// Returns the effect so that both callers can wait for its end.
        /// </summary>
        ParticleEffect? Shine()
        {
            PlayBattleES("se_monster_debuff");
            return Show("eff_gloria", "se_monarch", Owner);
        }
    }

    public class Skill_46026 : Skill_46007;

    /// <summary>Heals all of his friends there, and strikes the others.</summary>
    public class Skill_46027() : ArrivingSkill("eff_summons_start_heal_02", "eff_summons_arrival_heal_02")
    {
        protected override void Arrives(List<BattleTile> skillArea)
        {
            PlayBattleES("se_monarch");
            foreach (BattleObject friend in Friends(skillArea))
                Heal(friend, OfDamage(Value1));
            Strike(Foes(skillArea), Value2);
        }
    }

    /// <summary>What would heal them hurts them.</summary>
    public class Skill_46028 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleObject foe in Foes(skillArea))
            {
                Show("eff_heal_cutoff_02", "se_cutoff", foe);
                SkillBuff mark = CreateSkillBuff(false);
                // Each foe gets a mark of his own, and Turn tells by the holder whose healing it
                // is.
                mark.SettingUpdateEvent(Turn);
                Curse(foe, mark);
            }
            yield break;
        }

        bool Turn(eSITUATION situation, BattleObject? holder, BattleObject? target, SituationArgs? hash)
        {
            if (situation == eSITUATION.eRESTORE_BEFORE && holder != null && hash?.RestoreInfo is { } heal && heal.Target == holder && heal.IsRestore())
            {
                // The amount is read before the type is changed, while this is still a healing. A
                // healing of 300 is thus voided and becomes a damage of 300, dealt in the name of
                // the skill's owner.
                float amount = heal.GetValue();
                heal.SetType(DamageInfo.eTYPE.eNONE);
                new DamageInfo(Owner, holder, DamageInfo.eTYPE.eSETTING_DAMAGE, GetAttackAttr(), amount).Apply();
            }
            return false;
        }
    }
}
