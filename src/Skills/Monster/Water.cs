namespace BattleSkill;

// Water and cold. Cold adds up with each touch, until its victim can't take another step.

/// <summary>Water gathers round its owner, and breaks over whoever stands near as the next turn of its side begins.</summary>
[Effects("eff_tornado_water")]
public class Skill_41098 : BattleSkillBase
{
    ParticleEffect? m_AimEffect;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ActLater(1);
        End(ref m_AimEffect);
        m_AimEffect = ActivateLoopEffect("eff_tornado_water_aim", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        PlayBattleES("se_field_water");
        yield break;
    }

    public override bool IsUsableSettingTurnSkill() => Owner != null && Owner.IsAlive();

    public override Steps SettingTurnSkill_C()
    {
        Look(Owner);
        yield return Wait.Game(1);
        End(ref m_AimEffect);
        yield return During(Show("eff_tornado_water", Owner), 0.9f);
        Strike(Foes(Around()), Value1);
    }

    public override void Release()
    {
        base.Release();
        End(ref m_AimEffect);
    }
}

/// <summary>Ice bursts in the midst of them.</summary>
[Effects("eff_iceblow")]
public class Skill_41099 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        Show("eff_iceblow", skillArea);
        yield return Wait.Game(1.4f);
        Strike(foes, Value1);
    }
}

/// <summary>Water runs to the chosen tile, if it can under friends. It heals them, and is cold for others.</summary>
public class Skill_41100 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleTile> way = Way();
        PlayBattleES("se_field_water");
        foreach (BattleTile tile in way)
        {
            tile.FieldEffect.SetFieldEffect(Owner, BattleFieldEffect.eFIELD_EFFECT.eWATER, Duration, Owner.Group, OfDamage(Value1), false, false);
            yield return Wait.Game(0.1f);
        }
    }

    List<BattleTile> Way()
    {
        if (BattleMapManager.Instance.BattleMap.Alive() is not { } map)
            return [];
        foreach (BattleObject friend in GetOursideList(false))
            friend.CurrentTile.Alive()?.CorrectionList.Add(-1);
        List<BattleTile>? way = map.FindPath(Owner.CurrentTile, TouchedTile, null, false);
        map.ClearCorrection();
        return way ?? [];
    }
}

/// <summary>Cold creeps into everybody on the area.</summary>
[Effects("eff_monster_debuff")]
public class Skill_41101 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_monster_debuff", "se_monster_debuff", TouchedTile);
        foreach (BattleObject foe in Foes(skillArea))
            Curse(foe, new ColdBuff(Owner));
        yield break;
    }
}
