using static Cairnwake.Game.ParticleEffect;
using static Utils.GlobalVariable;

namespace BattleSkill;

// People whom the heroes escort or have found. Left alone, with none of their own beside them as their turn begins, they get into trouble.

/// <summary>What somebody does who finds himself alone.</summary>
[Effects("eff_detection")]
public abstract class AloneSkill : BattleSkillBase
{
    protected virtual float StandsStill => 1;

    public override bool IsQuestNPCSkill() => true;

    public override bool IsUsableActive(bool bSkipAP) => false;

    public override Steps StartNPCSkillAnimation_C()
    {
        ShowOn("eff_detection", Owner, eATTACHMENT_PART.eHEAD);
        PlayBattleES("se_detection");
        if (StandsStill > 0)
            yield return Wait.Game(StandsStill);
        Owner.SetAnimation(STR_ANI_BUFF_1_1, false);
        Owner.AddAnimation(STR_ANI_BUFF_2_1, false);
    }
}

/// <summary>Stands there and stares.</summary>
public class Skill_60001 : AloneSkill
{
    public override Steps NPCSkillBase_C()
    {
        Afflict(Owner, eSTATUS_EFFECT.eSTUN, Value1, Duration, announced: true);
        yield break;
    }
}

/// <summary>No longer knows where it goes on.</summary>
public class Skill_60002 : AloneSkill
{
    public override Steps NPCSkillBase_C()
    {
        Afflict(Owner, eSTATUS_EFFECT.eCONFUSE, Value1, Duration, announced: true);
        yield break;
    }
}

/// <summary>Is ambushed by those whom the escort's row names.</summary>
public class Skill_60003 : AloneSkill
{
    protected override float StandsStill => 0;

    public override Steps NPCSkillBase_C()
    {
        if (PlayManager.Instance.EscortQuestInfo?.QuestInfo?.Val is not [> 0 and var kind, var level, ..] || BattleMapManager.Instance.BattleMap.Alive() is not { } map)
            yield break;
        foreach (BattleTile place in map.GetEmptyTileList(Owner.CurrentTile, true).Take(Round(Value1)))
        {
            BattleCharacter? foe = SummonMonster(kind, level, place.m_Index.x, place.m_Index.y, BattleObject.DEFAULT_MONSTER_GROUP);
            if (foe != null)
                foe.LookAt(Owner);
        }
    }
}

/// <summary>Heals those around by a fixed amount.</summary>
public class Skill_60005 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject ally in Friends(skillArea))
            Heal(ally, Value1);
        yield break;
    }
}
