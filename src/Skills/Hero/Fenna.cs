/*
 * Gives a passive bonus to skill range, two hawk attacks, a decoy with a delayed shot, and an
 * arrow along a line. The attacks gather foes from a skill area and pass them to Strike. The decoy
 * skill runs in two stages: UseSkillBase_C places the decoy, marks a tile and calls ActLater, and
 * SettingTurnSkill_C shoots at that tile. Between the stages the tile, the decoy and the looping
 * aim mark live in the skill's fields, which Release clears.
 */
using static Cairnwake.Game.ParticleEffect;
using static Utils.GlobalVariable;

namespace BattleSkill;

// Fenna sees farther than others, and her hawk farther still.

/// <summary>Her skills reach farther.</summary>
public class Skill_20602 : BattleSkillBase
{
    public override List<Buff> GetCondtionBuffList() => [CreateCondtionBuff(eBUFF.eSKILL_RANGE, Value1, 0)];
}

/// <summary>The hawk strikes all at one place, where it hurts most.</summary>
[Effects("eff_hawkattack_fire", "eff_hawkattack_arrow")]
public class Skill_20603 : BattleSkillBase
{
    public override void StartEffect()
    {
        base.StartEffect();
        ActivateEffect("eff_hawkattack_fire", Owner, eATTACHMENT_PART.eROOT, false, true);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        if (foes.Count == 0)
            yield break;
        // Needs the check for an empty list above. The hawks all dive at the first foe's place,
        // one per foe struck, wherever the others stand.
        Spot place = foes[0];
        BattleCamera.Shake(2, 2);
        foreach (BattleObject foe in foes)
        {
            Strike(foe, Value1, hit =>
            {
                hit.AddOwnerBuff(eBUFF.eCRITICAL, Value2, 0);
                hit.SetSeeableEffect(false);
            });
            ParticleEffect? hawk = Show("eff_hawkattack_arrow", "se_hawkattack_arrow", place);
            if (hawk != null)
                hawk.Pose.Angles = Facing(Owner);
        }
    }
}

/// <summary>The hawk hunts everybody in the area.</summary>
[Effects("eff_hawk_hunting")]
public class Skill_20605 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Gathered once, before the wait, so that the foes who are shown a hawk are the same ones
        // struck after it.
        List<BattleObject> foes = Foes(skillArea);
        foreach (BattleObject foe in foes)
            Show("eff_hawk_hunting", "se_firegun", foe);
        yield return Wait.Game(0.5f);
        foreach (BattleObject foe in foes)
            Strike(foe, Value1, hit => hit.AddOwnerBuff(eBUFF.eCRITICAL, Value2, 0));
    }
}

/// <summary>Puts a decoy among her foes, takes aim, and shoots as her side's next turn begins, at whoever stands there then.</summary>
[Effects("eff_snipeattack_aim", "eff_snipeattack_fire", "eff_snipeattack_arrow", "eff_summons_arrival")]
public class Skill_20606 : BattleSkillBase
{
    /// <summary>
    /// Null when no decoy could be placed; the shot still comes then, but nobody is provoked.
    /// </summary>
    BattleObject? m_SummonObject;
    /// <summary>
    /// Also tells whether there is anything to shoot at: null until a cast has aimed, and again
    /// after Release.
    /// </summary>
    BattleTile? m_targetTile;
    ParticleEffect? m_AimEff;

    public override bool StartLoopingAnimation()
    {
        Show("eff_snipeattack_fire", "se_snipeattack_fire", Owner);
        base.StartLoopingAnimation();
        return false;
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(2);
        // Ends a mark left from an earlier cast; the field is overwritten below, and a loop still
        // running would then have nothing left to end it.
        End(ref m_AimEff);
        if (TouchedTile == null)
            yield break;
        PlaceDecoy(TouchedTile);
        Look(skillArea);
        yield return Wait.Game(0.3f);

        m_AimEff = ActivateLoopEffect("eff_snipeattack_aim", m_targetTile!.GetEffectPos());
        // The decoy is passed as the source of the provocation, not the owner, so it needs a decoy
        // that was really summoned.
        if (m_SummonObject != null)
            foreach (BattleObject foe in Foes(skillArea))
                foe.AddStatusEffect(m_SummonObject, eSTATUS_EFFECT.ePROVOKE, 100, 1, true, "", "");
        ActLater(1);
        PlayBattleES("se_huntingmark");
        yield return Wait.Game(0.5f);
    }

    /// <summary>Where she aims, or beside it when somebody stands there.</summary>
    void PlaceDecoy(BattleTile aim)
    {
        (m_SummonObject, m_targetTile) = (null, aim);
        // The pattern matches exactly one tile. If the aimed tile is free, it is the sole
        // candidate; if it is taken, the list is empty and the free tiles of the square around it
        // are tried in random order.
        List<BattleTile> places = GetEmptyTileList([aim], true) is [_] own ? own : Shuffled(GetEmptyTileList(AreaManager.Instance.GetBattleArea("s_square1", aim, 0), true));
        foreach (BattleTile place in places)
        {
            m_SummonObject = SummonCharacter(Owner, CreateStatInfo(), Round(Value3), place.m_Index.x, place.m_Index.y, true, "eff_summons_arrival");
            if (m_SummonObject == null)
                continue;
            // The shot follows the decoy to its tile. If no summon succeeds, the target stays the
            // aimed tile set at the start, so it is not null after this method.
            m_targetTile = place;
            return;
        }
    }

    /// <summary>
    /// Level and health are set on a clone, not on the row from the character table. Null if Value3
    /// names no character with a first stat row.
    /// </summary>
    CharacterStatInfo? CreateStatInfo()
    {
        CharacterStatInfo? decoy = CharacterInfoManager.Instance.GetCharacterInfo(Round(Value3))?.GetCharacterStatInfo(1)?.Clone();
        if (decoy is null)
            return null;
        decoy.m_Level = Owner.Level;
        decoy.SetStat(eSTATUS.eHP, Round(PlayManager.Instance.IsPVPMode() ? Value5 : Value4));
        return decoy;
    }

    public override bool IsUsableSettingTurnSkill() => m_targetTile != null;

    public override Steps SettingTurnSkill_C()
    {
        if (m_targetTile == null)
            yield break;
        // Worked out anew around the stored tile, which may lie beside the one touched. Foes are
        // gathered after the waits, so whoever has left the area escapes and whoever has entered
        // it is hit.
        List<BattleTile> area = GetSkillArea(m_targetTile, 0);
        Look(area);
        yield return Wait.Game(1);
        Show("eff_snipeattack_arrow", "se_snipeattack_arrow", m_targetTile);
        yield return Wait.Game(0.5f);
        foreach (BattleObject foe in Foes(area))
            if (Strike(foe, Value1))
                Afflict(foe, eSTATUS_EFFECT.eSTUN, Value2);
        // A decoy that has already fallen is not sent into the dead state again.
        if (m_SummonObject != null && m_SummonObject.IsAlive() && m_SummonObject.Status.CurrentHP > 0)
            m_SummonObject.ChangeState(StateBase.eSTATE.eDEAD);
        End(ref m_AimEff);
        yield return Wait.Game(1);
    }

    public override void Release()
    {
        (m_SummonObject, m_targetTile) = (null, null);
        End(ref m_AimEff);
    }
}

/// <summary>An arrow that the wind carries along a line. What lengthens her reach lengthens the line.</summary>
[Effects("eff_arrow_shot", "eff_arrow_shot2")]
public class Skill_20607 : BattleSkillBase
{
    Vector3 particleRoation;

    protected override bool MayReachFarther => false;

    /// <summary>
    /// Passes the range bonus in as the size of the area, while MayReachFarther is off.
    /// </summary>
    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => GetSkillArea(stdTile, index, Owner.Status.AddSkillRange);

    public override Routine? CastingDirecting(List<BattleTile> skillArea) => Meanwhile(Draw());

    Steps Draw()
    {
        Follow(Show("eff_arrow_shot", "se_wind_arrow", Owner));
        yield return Wait.Game(0.5f);
        Owner.SetAnimation(STR_ANI_SKILL_ATT_2_1, false);
        yield return Wait.Game(0.6f);
    }

    public override bool StartLoopingAnimation() => false;

    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Turns the step from her tile to the touched one into angles for the arrow. From (3, 4)
        // to (3, 6) the step is (0, 2), which gives (0, 0, 30); to (1, 4) it is (-2, 0), which
        // gives (0, 180, 30). A diagonal step, or none, keeps the angles of the last shot.
        if (TouchedTile != null)
            particleRoation = (TouchedTile.m_Index.x - Owner.CurrentTile!.m_Index.x, TouchedTile.m_Index.y - Owner.CurrentTile.m_Index.y) switch
            {
                (0, > 0) => new(0, 0, 30),
                ( > 0, 0) => new(0, 0, -26),
                (0, < 0) => new(0, 180, -26),
                ( < 0, 0) => new(0, 180, 30),
                _ => particleRoation,
            };
        ParticleEffect? arrow = Show("eff_arrow_shot2", "se_windhit_02", Owner);
        if (arrow != null)
            arrow.Pose.Angles = TouchedTile == null ? Vector3.Zero : particleRoation;
        Follow(arrow);
        BattleCamera.Shake(10, 5);
        yield return Wait.Game(0.1f);
        Strike(Foes(skillArea), Value1);
        yield return Wait.Game(0.5f);
        Owner.SetAnimation(STR_ANI_SKILL_ATT_3_1, false);
    }

    /// <summary>
    /// Accepts null because Show may return no effect.
    /// </summary>
    void Follow(ParticleEffect? effect)
    {
        if (effect != null)
            effect.SetBoneFollower(Owner, STR_BONE_BODY, true, false);
    }
}
