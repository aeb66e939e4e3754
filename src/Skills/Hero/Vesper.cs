namespace BattleSkill;

// Vesper's wings open as he finds out where it hurts. His shots are lights: they go where they like, or straight on.

/// <summary>What his skills show depends on which of his coats he wears.</summary>
public abstract class MothSkill(string usual, string atNewMoon) : BattleSkillBase
{
    /// <summary>So long a light takes from one place to the next.</summary>
    protected const float ANI_TIME = 0.2f;

    protected string strCastingEffectName = "", strActiveEffectName = "";
    protected ParticleEffect? m_BulletEffect;

    protected bool NewMoon => Wears("sirius_skin_01");

    public override void Init() => (strCastingEffectName, strActiveEffectName) = NewMoon
        ? ("eff_PC_sirius_skin_01_casting01_c1", atNewMoon)
        : ("eff_PC_sirius_casting01_c1", usual);

    public override void Preload()
    {
        base.Preload();
        Pool(strCastingEffectName);
        Pool(strActiveEffectName);
    }

    public override Routine? CastingDirecting(List<BattleTile> skillArea)
    {
        return Meanwhile(Casts());

        Steps Casts()
        {
            Show(strCastingEffectName, "BattleCharacterSound/se_sirius_casting_01", Owner.CurrentTile);
            yield return Wait.Game(0.3f);
        }
    }

    /// <summary>A light rises from his bow.</summary>
    protected void Light(string sound) => m_BulletEffect = ActivateLoopEffect(strActiveEffectName, sound, Owner.CurrentTile!.GetEffectPos());

    public override void Release() => End(ref m_BulletEffect);
}

/// <summary>Each critical hit makes him stronger, and with some of them his wings open.</summary>
public class Skill_22201() : MothSkill("eff_PC_sirius_passive01_c1", "eff_PC_sirius_skin_01_passive01_c1")
{
    const int WideOpen = 3;

    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (!hit.m_bCritical)
            return false;
        int most = Round(Value2);
        if (Owner.BuffMachine.Buffs.GetSkillBuff(this) is { } held)
        {
            if (held.OverlapCount >= most)
                return false;
            held.IncreaseOverlapCount(true);
            if (held.OverlapCount >= WideOpen)
                Polymorph();
            return false;
        }
        SkillBuff wings = CreateSkillBuff(false);
        wings.AddBuff(eBUFF.eDAMAGE, 0, Value1);
        wings.InitOverlapCount(1, most);
        wings.IsPolymorphSkill = true;
        wings.SettingEndEvent(Fold);
        Bless(Owner, wings);
        Polymorph();
        return false;
    }

    public override void Polymorph()
    {
        if (Owner.BuffMachine.Buffs.GetSkillBuff(this) is not { } wings)
            return;
        Show(strActiveEffectName, Owner.CurrentTile);
        Owner.m_Skel.SetSkin(wings.OverlapCount >= WideOpen ? "passive01_2" : "passive01_1");
    }

    void Fold(BattleObject? moth)
    {
        if (moth == null || !moth.IsAlive())
            return;
        Show(strActiveEffectName, moth.CurrentTile);
        moth.m_Skel.SetSkin("default");
    }
}

/// <summary>A light that jumps from one to the next, and back.</summary>
public class Skill_22202() : MothSkill("eff_PC_sirius_active01_p1", "eff_PC_sirius_skin_01_active01_p1")
{
    const string CHAIN_AREA = "square1";

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is not [var target, ..])
            yield break;
        Light("BattleCharacterSound/se_sirius_skill_01");
        for (int hits = Round(Value2); hits > 0; hits--)
        {
            BattleTile? there = target.CurrentTile;
            Glide(m_BulletEffect, Over(there, 50), ANI_TIME);
            yield return Wait.Game(ANI_TIME);
            Strike(target, Value1);
            if (there == null || Shuffled(Foes(AreaManager.Instance.GetBattleArea(CHAIN_AREA, there, 0))) is not [var next, ..])
                break;
            target = next;
        }
        yield return Wait.Game(0.1f);
        End(ref m_BulletEffect);
    }
}

/// <summary>Dust off his wings, and nobody knows where he is.</summary>
public class Skill_22203() : MothSkill("eff_PC_sirius_active02_c1", "eff_PC_sirius_skin_01_active02_c1")
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        Show(strActiveEffectName, "BattleCharacterSound/se_sirius_skill_02", Owner);
        yield return Wait.Game(0.3f);
        BattleCamera.Shake(10, 2);
        foreach (BattleObject foe in foes)
            if (Strike(foe, Value1))
                Afflict(foe, eSTATUS_EFFECT.eSTUN, Round(Value2), Duration);
    }
}

/// <summary>A light that flies straight on, through everybody beside its way, until it has struck so many times or the map ends.</summary>
public class Skill_22204() : MothSkill("eff_PC_sirius_active03_p1", "eff_PC_sirius_skin_01_active03_p1")
{
    const string CHAIN_AREA = "s_square1";

    string strActiveEffectName2 = "";

    public override void Init()
    {
        base.Init();
        strActiveEffectName2 = NewMoon ? "eff_PC_sirius_skin_01_active03_p2" : "eff_PC_sirius_active03_p2";
    }

    public override void Preload()
    {
        base.Preload();
        Pool(strActiveEffectName2);
    }

    /// <summary>He is seen too, not only where it goes.</summary>
    public override void UseSkillCameraMove(List<BattleTile> skillArea) => CamMoveToCenter([.. NearestFirst(skillArea).Take(3)]);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea).Count == 0 || Owner.CurrentTile.Alive() is not { } from || Direction(from.m_Index, TouchedTile) is not { } step)
            yield break;
        Light("BattleCharacterSound/se_sirius_skill_03");
        Spot reached = from;
        int left = Round(Value2);
        for (BattleTile? tile = Next(from); tile != null && left > 0; tile = Next(tile))
        {
            reached = tile;
            Glide(m_BulletEffect, reached, ANI_TIME);
            yield return Wait.Game(ANI_TIME);
            if (Foes(AreaManager.Instance.GetBattleArea(CHAIN_AREA, tile, 0)) is not { Count: > 0 } struck)
                continue;
            Strike(struck, Value1);
            BattleCamera.Shake(6, 2);
            left--;
        }
        yield return Wait.Game(0.1f);
        Show(strActiveEffectName2, reached);
        End(ref m_BulletEffect);

        BattleTile? Next(BattleTile tile) => tile.Away(step.x, step.y);
    }

    /// <summary>Only along his own row or column; upwards when nobody has aimed.</summary>
    static Point2? Direction(Point2 from, BattleTile? to)
    {
        if (to == null)
            return new Point2(0, 1);
        (int x, int y) = (Math.Sign(to.m_Index.x - from.x), Math.Sign(to.m_Index.y - from.y));
        return (x == 0) == (y == 0) ? null : new Point2(x, y);
    }
}

/// <summary>Now and then, as his turn begins, his hits carry more of what they are made of.</summary>
public class Skill_22205() : MothSkill("eff_PC_sirius_passive02_c1", "eff_PC_sirius_skin_01_passive02_c1")
{
    protected override bool TurnBegins()
    {
        Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_1_1, false);
        Owner.AddAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false);
        Owner.AddAnimation(Owner.DefaultIdleAniName, true);
        PlayBattleES("BattleCharacterSound/se_sirius_skill_04");
        Show(strCastingEffectName, "se_rendition", Owner);
        ShowTurned(strActiveEffectName, "", Owner);
        SkillBuff glow = CreateSkillBuff(false);
        glow.SettingUpdateEvent((situation, moth, _, args) =>
        {
            if (situation == eSITUATION.eDAMAGED_BEFORE && args?.DamageInfo is { } hit && hit.Owner == moth && hit.IsDamage())
                hit.AddAddedDamageInfo(hit.DamageType, Round(Value1));
            return false;
        });
        Bless(Owner, glow);
        return true;
    }
}
