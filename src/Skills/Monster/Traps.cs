namespace BattleSkill;

// What traps and portals do. The stage decides which of them lies where, and how strong it is.

/// <summary>Hurts whoever steps into it, by a part of his health. Bosses don't notice.</summary>
public class SingleTrapSkill : BattleSkillBase
{
    public override void TrapedObject(BattleObject battleObj)
    {
        if (!battleObj.IsBoss())
            new DamageInfo(Owner, battleObj, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, Round(Value1 * battleObj.Status.MaxHP * 0.01f)) { SoundEffectName = "se_thorntrap" }.Apply();
    }
}

/// <summary>Shoots at all foes before it, and may afflict those whom it hurts.</summary>
[Effects("eff_trap_attack")]
public abstract class AreaTrapSkill(eSTATUS_EFFECT affliction, BattleAttribute.eTYPE attribute = BattleAttribute.eTYPE.eNONE) : BattleSkillBase
{
    public override Steps TrapSkillBase_C(List<BattleTile> skillArea)
    {
        PlayBattleES("se_shot");
        Owner.SetAnimation("shoot1", false);
        Owner.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        ActivateEffect("eff_trap_attack", Owner.Pose.WorldPosition);
        foreach (BattleObject foe in GetEnemyList(skillArea, true, true))
        {
            if (foe.IsBoss())
                continue;
            DamageInfo hit = new(Owner, foe, DamageInfo.eTYPE.eSETTING_DAMAGE, attribute, Round(Value1 * foe.Status.MaxHP * 0.01f));
            hit.Apply();
            if (affliction != eSTATUS_EFFECT.eNONE && hit.IsDamage())
                foe.AddStatusEffect(Owner, affliction, Round(Value2));
        }
        yield break;
    }
}

/// <summary>Lets monsters out. Which ones is for those who derive from it to say.</summary>
public abstract class SummoningPortalSkill : BattleSkillBase
{
    /// <summary>On the free tile that is nearest to the portal, if there is any.</summary>
    protected BattleCharacter? OpenPortal(int id, int level)
    {
        if (BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(Owner.CurrentTile, true) is not [var tile, ..])
            return null;
        BattleCharacter? monster = SummonMonster(id, level, tile.m_Index.x, tile.m_Index.y, Owner.Group);
        if (monster != null)
            monster.Pose.Scale = monster.DefaultScale;
        return monster;
    }
}

public class Skill_50113 : SingleTrapSkill;

public class Skill_50114 : SingleTrapSkill;

public class Skill_50115() : AreaTrapSkill(eSTATUS_EFFECT.ePOISON);

public class Skill_50116 : SingleTrapSkill;

public class Skill_50117() : AreaTrapSkill(eSTATUS_EFFECT.eBURN);

public class Skill_50118 : SingleTrapSkill;

public class Skill_50119() : AreaTrapSkill(eSTATUS_EFFECT.eFROSTBITE);

public class Skill_50120 : SingleTrapSkill;

public class Skill_50121() : AreaTrapSkill(eSTATUS_EFFECT.ePARALYSIS);

public class Skill_50122 : SingleTrapSkill;

public class Skill_50123() : AreaTrapSkill(eSTATUS_EFFECT.eNONE, BattleAttribute.eTYPE.eALL_ROUND);

public class Skill_51001 : SingleTrapSkill;

public class Skill_51002 : SingleTrapSkill;
