using static Utils.eBUFF;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What belongs to no floor: guards, chests, and champions who help their pack.

// ---- ember guards

/// <summary>A charge that may paralyse whom it hits.</summary>
public class Skill_30023() : AfflictingCharge(ePARALYSIS);

/// <summary>A charge with an attribute of its own.</summary>
public class Skill_30026 : BattleSkillBase
{
    public override void ApplyStrengthSkill(SkillBuff skillBuff) => skillBuff.SetMoveAttackAttr(GetAttackAttr());
}

public class Skill_30027 : Skill_30026;

// ---- hungry chests

/// <summary>Bites everybody on the area at each cue of its clip.</summary>
public class Skill_41059 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Owner.m_Skel.AddEvent(Bite);
        try
        {
            yield return Clip("skill_buff2_2");
        }
        finally
        {
            if (Owner != null)
                Owner.m_Skel.RemoveEvent(Bite);
        }
        Owner.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true);

        void Bite(Playback playing, Cue cue) => Strike(Foes(skillArea), Value1);
    }
}

public class Skill_41106 : Skill_41059;

// ---- champions

public class Skill_30040() : StrengtheningSkill(ePIERCE);
public class Skill_30096() : StrengtheningSkill(eRESIST_STAB);
public class Skill_30097() : StrengtheningSkill(eRESIST_HACK);
public class Skill_30098() : StrengtheningSkill(eRESIST_BLOW);
public class Skill_30099() : StrengtheningSkill(eRESIST_FIRE);
public class Skill_30100() : StrengtheningSkill(eRESIST_WATER);
public class Skill_30101() : StrengtheningSkill(eRESIST_WIND);
public class Skill_30102() : CuringSkill(ePOISON);
public class Skill_30103() : CuringSkill(eINFLUENZA);
public class Skill_30104() : CuringSkill(ePARALYSIS);
