using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Dunstan's bell keeps what he suffers, and gives it back when it rings.

/// <summary>The bell keeps a part of each hit that he takes, up to a part of his health.</summary>
public class Skill_21103 : BattleSkillBase
{
    // By its number: in a later round the skill is another one.
    SkillBuff? Bell => Owner.BuffMachine.Buffs.GetSkillBuff(ID);

    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        int most = Round(Value2 * Owner.Status.MaxHP * 0.01f), kept = Kept(Bell), more = Round(Value1 * hit.GetValue() * 0.01f);
        if (kept >= most || more <= 0)
            return false;
        int now = Math.Min(kept + more, most);
        if (Bell?.GetBuff(eBUFF.eSKILL_21103) is { } entry)
        {
            entry.PlusFactor = now;
            return false;
        }
        SkillBuff bell = CreateSkillBuff(true);
        bell.AddBuff(eBUFF.eSKILL_21103, now, 0);
        Bless(Owner, bell);
        return false;
    }

    /// <summary>All that the bell has kept; then it is empty.</summary>
    public int Ring()
    {
        SkillBuff? bell = Bell;
        Owner.BuffMachine.Buffs.Remove(bell);
        return Kept(bell);
    }

    static int Kept(SkillBuff? bell) => Round(bell?.GetBuff(eBUFF.eSKILL_21103)?.PlusFactor ?? 0);
}

/// <summary>Hits with his weight instead of his strength, and with all that the bell has kept.</summary>
public abstract class BellSkill : BattleSkillBase
{
    protected bool Ring(BattleObject foe, int kept)
    {
        SkillDamageInfo hit = new(Owner, foe, GetAttackAttr(), eSTATUS.eHP, Value1);
        if (kept > 0)
            hit.AddDamageValue(kept);
        hit.Apply();
        return hit.IsDamage();
    }

    protected int TakeKept() => GetBattleSkill<Skill_21103>()?.Ring() ?? 0;
}

/// <summary>Rings at everybody around.</summary>
[Effects("eff_soul_cry")]
public class Skill_21104 : BellSkill
{
    public Skill_21104() => (m_CastingEffName, m_CastingSoundName) = ("eff_ioan_crystalfield", "se_ioan_crystalfield");

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        int kept = TakeKept();
        List<BattleObject> foes = Foes(Around());
        Show("eff_soul_cry", Owner);
        yield return Wait.Game(0.4f);
        foreach (BattleObject foe in foes)
            Ring(foe, kept);
        yield return Wait.Frame;
    }
}

/// <summary>One stroke that may stun.</summary>
[Effects("eff_PC_ioan_active01_t1")]
public class Skill_21110 : BellSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        int kept = TakeKept();
        foreach (BattleObject foe in Foes(skillArea))
        {
            Show("eff_PC_ioan_active01_t1", foe);
            if (Ring(foe, kept) && foe.IsAlive() && UtilFunc.InPercent(Value2))
                Afflict(foe, eSTATUS_EFFECT.eSTUN, 100, announced: true);
        }
        yield break;
    }
}

/// <summary>Calls his foes to him, and the bell throws some of their blows back.</summary>
[Effects("eff_soul_cry", "eff_reflection_hit")]
public class Skill_21107 : BattleSkillBase
{
    public Skill_21107() => (m_CastingEffName, m_CastingSoundName) = ("eff_ioan_crystalfield", "se_ioan_crystalfield");

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        (float chance, float part) = (Value1, Value2);
        Guard(Owner, 0, (who, hit) =>
        {
            if (hit.IsReflectableDamaged() && UtilFunc.InPercent(chance))
            {
                Show("eff_reflection_hit", who);
                Reflect(hit, part);
            }
            return false;
        });
        yield return During(Show("eff_soul_cry", Owner), 0.65f);
        foreach (BattleObject foe in Foes(skillArea))
            Afflict(foe, eSTATUS_EFFECT.ePROVOKE, Value3, announced: true);
    }
}

/// <summary>Throws a light to somebody and calls those around there. Nothing happens before it arrives.</summary>
[Effects("eff_soul_blessing_activate", "eff_soul_blessing_arrival")]
[Effects("eff_soul_blessing_trail", Loop = true)]
public abstract class BlessingSkill : BattleSkillBase
{
    protected BlessingSkill() => (m_CastingEffName, m_CastingSoundName) = ("eff_ioan_crystalfield", "se_ioan_crystalfield");

    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

    protected Steps Ani_C(BattleTile there)
    {
        Show("eff_soul_blessing_activate", Owner);
        yield return Wait.Game(0.25f);
        yield return Lob("eff_soul_blessing_trail", Over(Owner, 50), Over(there, 70), 1);
        Show("eff_soul_blessing_arrival", there);
        yield return Wait.Game(0.5f);
    }
}

/// <summary>A friend takes nothing from the next hits, and the foes around him come for Dunstan.</summary>
[Effects("eff_soul_cry2", "eff_protection", "eff_defense_allround")]
public class Skill_21108 : BlessingSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null || TouchedTile.m_BattleObject == null)
            yield break;
        yield return Meanwhile(Ani_C(TouchedTile));
        Show("eff_soul_cry2", "se_reflection2", TouchedTile);
        if (TouchedTile.m_BattleObject.Alive() is { } friend)
            Undo(friend, Round(Value1), hit => hit.IsDamage());
        foreach (BattleObject foe in Foes(skillArea))
            Afflict(foe, eSTATUS_EFFECT.ePROVOKE, 100, announced: true);
        yield return Wait.Game(0.2f);
    }
}

/// <summary>What weakens or ails his friends goes back to who sent it, with some luck.</summary>
[Effects("eff_reflection", "eff_reflection_hit")]
public class Skill_21109 : BlessingSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null)
            yield break;
        yield return Meanwhile(Ani_C(TouchedTile));
        int chance = Round(Value1);
        foreach (BattleObject friend in Friends(skillArea).Union([Owner]))
        {
            SkillBuff blessing = CreateSkillBuff(false);
            blessing.SettingUpdateEvent((situation, bearer, target, args) =>
            {
                if (bearer != null && target == bearer)
                    SendBack(situation, bearer, args, chance);
                return false;
            });
            Bless(friend, blessing);
            Show("eff_reflection", "se_return", friend);
        }
    }

    static void SendBack(eSITUATION situation, BattleObject bearer, SituationArgs? args, int chance)
    {
        if (situation == eADD_DEBUFF_BEFORE && args?.Debuff is { } debuff && debuff.Type != BuffBase.eTYPE.eNONE && UtilFunc.InPercent(chance))
        {
            if (debuff.Caster.Alive() is { } sender && sender.IsAlive())
                sender.BuffMachine.Debuffs.Add(bearer, debuff.Clone());
            debuff.SetType(BuffBase.eTYPE.eNONE);
        }
        else if (situation == eADD_SE_BEFORE && args?.StatusEffect is { } ailment && ailment.Type != eSTATUS_EFFECT.eNONE && UtilFunc.InPercent(chance))
        {
            if (ailment.Caster.Alive() is { } sender)
                sender.AddStatusEffect(bearer, ailment.Type, 100);
            ailment.SetType(eSTATUS_EFFECT.eNONE);
        }
        else
            return;
        Show("eff_reflection_hit", "se_reflection", bearer);
    }
}

/// <summary>A friend who walks through him stands under the bell for a while: it throws hits back until it has had enough.</summary>
[Effects("eff_reflection", "eff_reflection_hit")]
public class Skill_21111 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eADD_CHAIN_AFTER || hash?.SupportObject != Owner || target == null || target == Owner || !Owner.IsTeam(target))
            return false;
        SkillBuff shield = CreateSkillBuff(false);
        shield.AddBuff(eBUFF.eSKILL_21111, Round(Value1 * Owner.Status.MaxHP * 0.01f), 0);
        shield.SettingUpdateEvent((situation, bearer, _, args) =>
        {
            if (situation == eDAMAGED_BEFORE && args?.DamageInfo is { } hit && hit.Target == bearer && hit.IsDamage() && hit.IsReflectableDamaged())
                ThrowBack(hit, bearer.BuffMachine.Buffs);
            return false;
        });
        Bless(target, shield);
        PlayBattleES("se_return");
        ActivateEffect("eff_reflection", target, eATTACHMENT_PART.eROOT, true, true);
        return true;
    }

    /// <summary>A hit that is too much for what is left of the shield goes back in part, and the rest of it lands.</summary>
    void ThrowBack(DamageInfo hit, BuffList worn)
    {
        SkillBuff? shield = worn.GetSkillBuff(ID);
        Buff? strength = shield?.GetBuff(eBUFF.eSKILL_21111);
        int left = (int)(strength?.PlusFactor ?? 0), much = hit.GetValue();
        if (left >= 1)
            Reflect(hit, much > left ? left * 100f / much : 100);
        if (left >= 1 && much <= left)
            hit.SetType(DamageInfo.eTYPE.eNONE);
        if (strength is null || (strength.PlusFactor -= much) <= 0 || left < 1)
            worn.Remove(shield);
    }
}

/// <summary>Rings for everybody at once. As long as that is in their ears, a part of what they strike comes back to them, with some luck.</summary>
[Effects("eff_soul_fetter", "eff_reflection_hit")]
[Effects("eff_soul_fetter_guest", Count = 5)]
public class Skill_71101 : GreatSkillBase
{
    const float SOUL_FETTER_DURATION = 9.5f;
    const int Tolls = 7;

    public override void UseSkillCameraMove(List<BattleTile> skillArea) => CamMoveToCenter(skillArea);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? ringing = StartShow("eff_soul_fetter", [.. Enumerable.Range(0, Tolls).Select(toll => ("se_soul_fetter", 0.7f + 1.3f * toll))]);
        float lasts = ringing == null ? 0 : ringing.GetDuration();
        yield return Wait.Game(SOUL_FETTER_DURATION);
        foreach (BattleObject foe in Foes(skillArea))
            Fetter(foe, Value1, Value2);
        yield return Wait.Game(Math.Max(0, lasts - SOUL_FETTER_DURATION));
        EndShow();
    }
}
