using static Utils.eSITUATION;
using static Utils.GlobalVariable;

namespace BattleSkill;

// Pomeroy does what apple trees do: he gives, and he comes again in spring.

/// <summary>Heals whoever near him needs it most, as his turn begins.</summary>
public class Skill_21503 : BattleSkillBase
{
    protected override bool TurnBegins()
    {
        if (Friends(Around()).Order(new Sort.CurrentHP(true)).FirstOrDefault().Alive() is not { } weakest)
            return false;
        Heal(weakest, OfDamage(Value1));
        return true;
    }
}

/// <summary>Heals and cures everybody near him, as his turn begins.</summary>
[Effects("eff_flowerlife")]
public class Skill_21504 : BattleSkillBase
{
    protected override bool TurnBegins()
    {
        Show("eff_flowerlife", "se_flowerlife", Owner);
        foreach (BattleObject ally in Friends(Around()))
        {
            Cure(ally);
            Heal(ally, OfDamage(Value1));
        }
        return true;
    }
}

/// <summary>Rises again where he fell. Who falls in the air does so where he was taken up.</summary>
public class Skill_21505 : BattleSkillBase
{
    protected override bool Dies()
    {
        BattleTile? grave = Owner.CurrentTile != null ? Owner.CurrentTile : Owner.Walk.TakenFrom;
        PlayManager.Instance.Fallen.AddReserveResurrectionInfo(Owner.Group, Owner.CharacterID, Owner.Status, grave, Value1);
        return true;
    }
}

/// <summary>Who shakes an apple tree does his neighbours good: a part of what hurts him heals them.</summary>
[Effects("eff_flowerlife")]
public class Skill_21506 : BattleSkillBase
{
    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        if (Friends(Around(), withOwner: false) is not { Count: > 0 } neighbours)
            return false;
        Show("eff_flowerlife", "se_flowerlife", Owner);
        foreach (BattleObject neighbour in neighbours)
            Heal(neighbour, Value1 * hit.GetValue() / 100);
        return true;
    }
}

/// <summary>Vanishes, and stands beside a friend, wherever that is.</summary>
public abstract class ArrivingSkill(string leaves, string arrives) : BattleSkillBase
{
    const string RANGE_AREA = "square1";

    public override void Preload()
    {
        base.Preload();
        Pool(leaves);
        Pool(arrives);
    }

    protected override BattleTile? Landing(List<BattleTile> skillArea) => TouchedTile;

    public override SortedDictionary<int, List<BattleTile>> GetTouchAreaDic(BattleTile? stdTile)
    {
        List<BattleTile> free = [.. GetOursideList(false).SelectMany(friend => AreaManager.Instance.GetBattleArea(RANGE_AREA, friend.CurrentTile, 0)).Distinct().Where(tile => tile.IsEmptyTile())];
        return free.Count > 0 ? new() { [0] = free } : [];
    }

    public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && GetTouchAreaDic(Owner.CurrentTile).Count > 0;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null || !TouchedTile.IsEmptyTile())
            yield break;
        Show(leaves, "se_summons_start", Owner);
        Owner.m_Skel.PauseAnimation();
        Owner.Pose.Scale = Vector3.Zero;
        yield return Wait.Game(1);

        Owner.Pose.Scale = Owner.DefaultScale;
        if (TouchedTile.IsEmptyTile())
            Owner.SetBattleTile(TouchedTile, true);
        Look(skillArea);
        Show(arrives, "se_summons_arrival_heal", Owner);
        Arrives(skillArea);
        yield return Wait.Frame;
        Owner.m_Skel.ResumeAnimation();
        yield return Wait.Game(0.3f);
    }

    /// <summary>What that does to those around.</summary>
    protected abstract void Arrives(List<BattleTile> skillArea);
}

/// <summary>Takes root beside an ally, and heals those around.</summary>
public class Skill_21507() : ArrivingSkill("eff_summons_start_heal", "eff_summons_arrival_heal")
{
    protected override void Arrives(List<BattleTile> skillArea)
    {
        foreach (BattleObject ally in Friends(skillArea))
            Heal(ally, OfDamage(Value1));
    }
}

/// <summary>Shoves somebody away.</summary>
[Effects("eff_shove")]
public class Skill_21508 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is not [var foe, ..])
            yield break;
        Show("eff_shove", "se_shove", foe);
        bool hurt = Strike(foe, Value1);
        BattleCamera.Shake(5, 0.1f);
        if (hurt && foe.IsAlive())
        {
            yield return Push(foe, Round(Value2));
            Look([foe]);
        }
    }
}

/// <summary>Spreads his roots: for some turns he blocks better, and heals everybody over them as his own turns begin.</summary>
[Effects("eff_21509")]
[Effects("eff_special_tabit_01_range", Loop = true)]
public class Skill_21509 : BattleSkillBase
{
    internal const string STR_HEAL_AREA = "s_dist4";

    public override bool StartLoopingAnimation() => false;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Clip(STR_ANI_SKILL_MAG_1_1);
        Show("eff_21509", "se_special_tabit_01_2", Owner);
        yield return Clip(STR_ANI_SKILL_MAG_2_1);
        PlayBattleES("se_special_tabit_01_3");
        yield return Wait.Game(0.3f);
        Owner.SetAnimation(STR_ANI_SKILL_MAG_3_1, false);
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT, ActivateLoopEffect("eff_special_tabit_01_range", Owner, STR_BONE_ROOT, true, false));
        HealOverRoots(this);

        SkillBuff rooted = CreateSkillBuff(false);
        rooted.AddBuff(eBUFF.eBLOCK, Value2, 0);
        rooted.OwnerAttachment = BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT;
        rooted.SettingUpdateEvent((situation, _, acting, _) =>
        {
            if (situation != eSTART_TURN || acting != Owner)
                return false;
            Owner.SetAnimation(STR_ANI_BUFF_1_1, false);
            Owner.AddAnimation(STR_ANI_BUFF_2_1, false);
            Owner.AddAnimation(Owner.DefaultIdleAniName, true);
            HealOverRoots(this);
            return false;
        });
        Bless(Owner, rooted);
    }

    /// <summary>Heals all of the owner's side who stand over the roots.</summary>
    internal static void HealOverRoots(BattleSkillBase skill)
    {
        BattleObject tree = skill.Owner;
        foreach (BattleObject ally in skill.GetOursideList(AreaManager.Instance.GetBattleArea(STR_HEAL_AREA, tree.CurrentTile, tree.Status.AddSkillArea), true))
            new RestoreInfo(tree, ally, BattleMath.Round(tree.Status.Damage * skill.LevelInfo.Value1 / 100)).Apply();
    }
}

/// <summary>All the years at once: a garden grows round him. As long as it stands he rests in it, and it heals whoever is in it.</summary>
[Effects("eff_special_tabit_01")]
[Effects("eff_special_tabit_01_loop", "eff_special_tabit_01_range", Loop = true)]
public class Skill_71501 : GreatSkillBase
{
    const float GrowsFor = 5;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? garden = StartShow("eff_special_tabit_01", [("se_special_tabit_01_2", 0.5f), ("se_special_tabit_01_3", 1.7f), ("se_petal", 3.4f)], followsDepth: true, turns: true);
        float lasts = garden == null ? 0 : garden.GetDuration();
        yield return Wait.Game(GrowsFor);
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSPECIAL1, ActivateLoopEffect("eff_special_tabit_01_loop", Owner, STR_BONE_RING, true, true));
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSPECIAL2, ActivateLoopEffect("eff_special_tabit_01_range", Owner, STR_BONE_ROOT, true, false));
        yield return Wait.Game(lasts - GrowsFor);
        EndShow();
        Skill_21509.HealOverRoots(this);

        SkillBuff stands = CreateSkillBuff(false);
        stands.SettingUpdateEvent((situation, _, acting, _) =>
        {
            if (acting != Owner)
                return false;
            if (situation == eEND_TURN)
                Rest();
            else if (situation == eSTART_TURN)
            {
                Owner.DefaultIdleAniName = "";
                Skill_21509.HealOverRoots(this);
            }
            return false;
        });
        stands.SettingEndEvent(tree =>
        {
            if (tree == null)
                return;
            tree.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSPECIAL1);
            tree.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSPECIAL2);
            tree.DefaultIdleAniName = "";
        });
        Bless(Owner, stands);
    }

    /// <summary>Until his next turn he leans back and blocks better.</summary>
    void Rest()
    {
        Bless(Owner, new Buff(BuffBase.eTYPE.eNORMAL, ID, eBUFF.eBLOCK, 1, Value2, 0));
        Owner.SetAnimation(STR_ANI_SPECIAL_LOOP1_1, false);
        Owner.AddAnimation(STR_ANI_SPECIAL_LOOP1_2, true);
        Owner.DefaultIdleAniName = STR_ANI_SPECIAL_LOOP1_2;
    }
}
