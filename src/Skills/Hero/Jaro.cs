using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Jaro pays for his blows with his health, and the less he has left, the harder they are.

/// <summary>Strikes harder with each percent of his health that is missing. With too little of it, his eyes glow.</summary>
[Effects("eff_angereye", Loop = true)]
public class KaitosCharacteristic : BattleSkillBase
{
    ParticleEffect? attachedEff;

    public override List<Buff> GetCondtionBuffList()
    {
        if (Owner.Status.MaxHP <= 0)
            return [];
        int missing = 100 - BattleStatus.CalCurrentHPRatio(Owner);
        return missing >= 2 && missing * Value1 > 0 ? [CreateCondtionBuff(eBUFF.eDAMAGE, 0, missing * Value1)] : [];
    }

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation is eRESTORE_AFTER or eDAMAGED_AFTER && target == Owner)
            RefreshEffect();
        return false;
    }

    public void RefreshEffect()
    {
        if (Owner.Status.MaxHP < 1)
            return;
        if (100 - Owner.Status.CurrentHP * 100f / Owner.Status.MaxHP <= Value2)
            Release();
        else if (attachedEff == null)
            attachedEff = ActivateLoopEffect("eff_angereye", Owner, eATTACHMENT_PART.eROOT, true, true);
    }

    public override void Release() => End(ref attachedEff);
}

public class Skill_21204 : KaitosCharacteristic;

/// <summary>Costs a part of his health, and never the last of it.</summary>
public abstract class PaidWithHealth : BattleSkillBase
{
    int Price => Round(Value2 * Owner.Status.MaxHP * 0.01f);

    public override bool IsUsableActive(bool bSkipAP) => Price < Owner.Status.CurrentHP && base.IsUsableActive(bSkipAP);

    protected void Pay()
    {
        Owner.Status.CurrentHP = Math.Max(Owner.Status.CurrentHP - Price, 1);
        Owner.UpdateStatus();
        GetBattleSkill<KaitosCharacteristic>()?.RefreshEffect();
    }
}

/// <summary>Drives everybody around away from him.</summary>
[Effects("eff_sacrifice_01")]
public class Skill_21203 : PaidWithHealth
{
    public override bool StartLoopingAnimation()
    {
        Show("eff_sacrifice_01", Owner);
        return base.StartLoopingAnimation();
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Pay();
        foreach (BattleObject foe in Foes(skillArea))
            if (Strike(foe, Value1) && foe.IsAlive())
                Push(foe, Round(Value3));
        yield break;
    }
}

/// <summary>One blow with all that he has.</summary>
[Effects("eff_powerattack", "eff_powerattack_hit")]
public class Skill_21205 : PaidWithHealth
{
    public override void StartEffect()
    {
        base.StartEffect();
        Show("eff_powerattack", "se_powerattack", Owner);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null)
            yield break;
        Pay();
        Show("eff_powerattack_hit", "se_powerattack_hit", TouchedTile);
        Strike(Foes(skillArea), Value1);
    }
}

/// <summary>Mask and straw grow over all of him. Whatever ailed him is gone, and he strikes without a thought for his guard.</summary>
[Effects("eff_berserk")]
[Effects("eff_berserk_aura_body", "eff_berserk_aura_head", Loop = true)]
public class Skill_21206() : PolymorphSkillBase("eff_berserk_deactivate", 1.5f)
{
    bool InLeaf => Wears("kaitos_skin_01");

    protected override string Shape => InLeaf ? "kaitos_skill_skin_01" : "kaitos_skill";

    public override void Polymorph()
    {
        base.Polymorph();
        if (!InLeaf)
            return;
        Glow("eff_berserk_aura_body", eATTACHMENT_PART.eBODY, true);
        Glow("eff_berserk_aura_head", eATTACHMENT_PART.eHEAD, true);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_berserk", Owner);
        Owner.UI_SimpleCharInfo?.SetActive(false);
        yield return Wait.Game(0.5f);
        Polymorph();
        yield return Wait.Game(1.3f);
        Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_MAG_3_1, false);
        Owner.AddAnimation(Owner.DefaultIdleAniName, true);
        SkillBuff rage = CreateShape();
        rage.AddBuff(eBUFF.eDAMAGE, 0, Value1);
        rage.AddBuff(eBUFF.eARMOR, -Value2, 0);
        rage.ProhibitStatusEffect = true;
        Bless(Owner, rage);
        Cure(Owner);
        yield return Wait.Frame;
        Owner.UI_SimpleCharInfo?.SetActive(true);
    }
}

/// <summary>What would fell him doesn't, and for a while neither do the next such blows.</summary>
[Effects("eff_flame")]
public class Skill_21207 : BattleSkillBase
{
    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        if (Owner.Status.CurrentHP >= 1)
            return false;
        Owner.Status.CurrentHP = 1;
        int count = Round(Value2);
        SkillBuff stand = CreateSkillBuff(false);
        stand.AddBuff(eBUFF.eDAMAGE, 0, Value1);
        stand.SettingUpdateEvent((situation, bearer, target, args) =>
        {
            if (situation == eDAMAGED_AFTER && target == bearer && bearer != null && args?.DamageInfo is { } blow && !blow.IsRestore() && bearer.Status.CurrentHP < 1 && count > 0)
            {
                bearer.Status.CurrentHP = 1;
                count--;
            }
            return false;
        });
        Show("eff_flame", Owner);
        Bless(Owner, stand);
        return true;
    }
}
