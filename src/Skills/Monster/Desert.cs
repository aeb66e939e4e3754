using static Utils.eBUFF;
using static Utils.eSITUATION;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What lives in the Sea of Dust.

// ---- jar crabs

public class Skill_41039 : Skill_12006;
public class Skill_30044() : StrengtheningSkill(eBLOCK);

public class Skill_41051() : StrengtheningSkill(eARMOR)
{
    protected override int Most => 1;
}

// ---- jackals

/// <summary>The pack mourns each of its own, and grows wilder with each. Those who were only called don't count.</summary>
public class Skill_30091 : BattleSkillBase
{
    protected override bool FriendDies(BattleObject fallen)
    {
        // One who can howls for all, or each of them would count the dead again.
        List<BattleObject> pack = GetOursideList(true);
        if (fallen.Summon || pack.Find(friend => friend != fallen && friend.GetBattleSkill(ID) is { } own && own.IsUsablePassive()) != Owner)
            return false;
        foreach (BattleObject friend in pack)
            if (friend.BuffMachine.Buffs.GetSkillBuff(ID) is { } grief)
            {
                grief.IncreaseOverlapCount(true);
            }
            else
            {
                grief = CreateSkillBuff(false);
                grief.AddBuff(eDAMAGE, 0, Value1);
                grief.AddBuff(eARMOR, Value2, 0);
                grief.InitOverlapCount(1, Round(Value3));
                grief.EffectDelayTime = 0.5f;
                Bless(friend, grief);
            }
        return false;
    }
}

/// <summary>A walk past three friends ends in fury. Only heroes have chains, so it counts whom its owner meets.</summary>
public class Skill_30021 : BattleSkillBase
{
    const int Enough = 3;

    readonly HashSet<BattleObject> met = [];

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation == eEND_MOVE)
            met.Clear();
        else if (situation == eMOVING && target == Owner && Owner.CurrentTile!.m_BattleObject.Alive() is { } friend && friend != Owner && Owner.IsChainable(friend) && met.Add(friend) && met.Count == Enough)
            Owner.BuffMachine.DisposableBuffs.Add(Owner, CreateBuff(eDAMAGE, 0, Value1));
        return false;
    }
}

public class Skill_41053 : SingleStrikeSkill;

// ---- mirages

public class Skill_41093 : Skill_15046;
public class Skill_41057() : AfflictingSkill(eDARKNESS);
public class Skill_41040 : Skill_15034;
public class Skill_41046 : Skill_20705;
