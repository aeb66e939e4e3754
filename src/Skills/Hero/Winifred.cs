/*
 * Carries out weather skills that stand side by side without calling one another. Those that act
 * through UseSkillBase_C are step sequences: they pick targets, yield game-time waits so the
 * effects can play, then strike, while Meanwhile runs movements or further bolts alongside. Two
 * others hook into events instead, one before a skill is used and one around each hit. Both
 * whirlwinds follow the same order: add a character's tile to a pool, set its tile to null, move
 * its pose freely, then draw a tile from the pool and set it down.
 */
using static Utils.eSITUATION;
using static Utils.GlobalVariable;

namespace BattleSkill;

// Winifred stands where she is, and lets the weather do the walking.

/// <summary>Lets the lightning out of its jar, over an area.</summary>
[Effects("eff_visionhit_01")]
public class Skill_20901 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Chosen before the wait, so the strike falls on those who stood here when the skill
        // began.
        List<BattleObject> foes = Foes(skillArea);
        Show("eff_visionhit_01", "BattleCharacterSound/se_visionhit_01", Over(skillArea, 50));
        yield return Wait.Game(1.5f);
        Strike(foes, Value1);
    }
}

/// <summary>A whirlwind takes everybody up, shakes them, and sets them down anywhere.</summary>
[Effects("eff_PC_tania_active03_t1")]
public class Skill_20903 : BattleSkillBase
{
    /// <summary>
    /// Five shakes of 0.5 each make the 2.5 of Seconds, so the pull ends together with the last
    /// strike. Change the wait, the count and Seconds together.
    /// </summary>
    const int Shakes = 5;
    const float Seconds = 2.5f;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = GetEnemyList(skillArea, false, true).FindAll(foe => foe is BattleCharacter);
        List<BattleTile> free = GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false);
        Show("eff_PC_tania_active03_t1", "se_special_tania_01_4", skillArea);
        yield return Wait.Game(0.3f);

        // Whoever covers several tiles is too heavy, and would find no room again.
        List<BattleObject> taken = foes.FindAll(foe => foe.IsAlive() && !foe.ProhibitionChangeTile && !IsLarge(foe) && foe.CurrentTile != null);
        foreach (BattleObject foe in taken)
        {
            // The tile must be noted before it is set to null, and it must be null before
            // Absorbed_C starts, whose loop runs only while the target has no tile.
            free.Add(foe.CurrentTile!);
            foe.SetBattleTile(null, true);
            Meanwhile(Absorbed_C(foe, Over(skillArea, 50), Seconds));
        }
        BattleCamera.Shake(10, Seconds);
        for (int shake = 0; shake < Shakes; shake++)
        {
            yield return Wait.Game(0.5f);
            // The list is filtered anew for each shake, so whoever fell to an earlier one is left
            // out. The damage is shared out evenly: a Value1 of 200 gives five strikes of 40.
            Strike(foes.FindAll(foe => foe.IsAlive() && foe.Status.CurrentHP > 0), Value1 / Shakes);
        }

        foreach (BattleObject foe in taken)
        {
            // Restored before the check below, so that those who died in the air also leave the
            // raised layer.
            foe.m_Skel.SetSortingLayer(Layer0);
            // Time has passed since the tiles were gathered, so each is asked again whether it is
            // empty. The dead get no tile.
            if (!foe.IsAlive() || Shuffled(free.FindAll(tile => tile.IsEmptyTile())) is not [var there, ..])
                continue;
            free.Remove(there);
            foe.SetBattleTile(there, true);
        }
        LookAtAll(0);
        yield return Wait.Game(0.3f);
    }

    /// <summary>Draws somebody to a point in the air.</summary>
    static Steps Absorbed_C(BattleObject target, Spot center, float duration)
    {
        target.m_Skel.SetSortingLayer(Layer6);
        Vector2 from = new(target.Pose.X, target.Pose.Y), to = new(center.Place.X, center.Place.Y);
        // Ends early once the target is gone or has a tile again; otherwise the drift would
        // overwrite the place where it was set down.
        for (float passed = 0; passed < duration && target != null && target.CurrentTile == null; passed += World.Current.Clock.Delta)
        {
            Vector2 now = Vector2.Lerp(from, to, passed / duration);
            target.Pose.Position = new Vector3(now.X, now.Y, 0);
            yield return Wait.Frame;
        }
    }
}

/// <summary>All points of action that she has left go into her skill, and she stays where she is.</summary>
[Effects("eff_magicforce")]
public class Skill_20904 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Read before it is zeroed below, because the bonus grows with it: 3 points left and a
        // Value1 of 10 raise damage by 30 percent. With none left nothing happens, and EndMove is
        // not touched either.
        int saved = PlayManager.Instance.RemainAP;
        if (situation != eUSING_SKILL_BEFORE || target != Owner || saved <= 0)
            return false;
        Show("eff_magicforce", "se_magicforce", Owner);
        Raise(Owner, Percent(eBUFF.eDAMAGE, Value1 * saved));
        PlayManager.Instance.RemainAP = 0;
        Owner.EndMove = true;
        return false;
    }
}

/// <summary>Counts the hits of her skills. Every so many, one is stronger and paralyses.</summary>
[Effects("eff_PC_tania_passive02_t1")]
public class Skill_20905 : BattleSkillBase
{
    int m_SkillCount;
    /// <summary>
    /// The foe whose hit was strengthened in AboutToHit, kept until Hits sees that foe struck by a
    /// skill and can paralyse it.
    /// </summary>
    BattleObject? damageTarget;

    protected override bool AboutToHit(BattleObject foe, DamageInfo hit)
    {
        // The count stands last in the condition, so only skill damage raises it. With a Value1 of
        // 3, two hits pass unchanged, and the third is strengthened and starts the count again.
        if (hit is not SkillDamageInfo || !hit.IsSkillDamage() || ++m_SkillCount < Round(Value1))
            return false;
        m_SkillCount = 0;
        damageTarget = foe;
        hit.AddAddedDamageInfo(hit.DamageType, Round(Value3));
        hit.EffectName = "eff_PC_tania_passive02_t1";
        return false;
    }

    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (foe != damageTarget || hit is not SkillDamageInfo)
            return false;
        // Cleared even if the foe is dead, so that one strengthened hit paralyses once at most.
        damageTarget = null;
        if (foe.IsAlive() && foe.Status.CurrentHP > 0)
            Afflict(foe, eSTATUS_EFFECT.ePARALYSIS, 100, Round(Value2), announced: true);
        return false;
    }
}

/// <summary>Hail for anybody on the area, one stone after the other.</summary>
[Effects("eff_PC_ashlesha_active02_t2")]
public class Skill_20906() : VolleySkill("eff_PC_ashlesha_active02_t1", "se_visionmissile")
{
    protected override void Shoot(BattleObject foe, float seconds) => Show("eff_PC_ashlesha_active02_t2", foe);
}

/// <summary>Lightning that jumps on from everybody whom it hurts to all beside him, weaker each time.</summary>
[Effects("eff_chainlightning_hit")]
[Effects("eff_chainlightning", Loop = true)]
public class Skill_20907 : BattleSkillBase
{
    const string CHAIN_AREA = "square1";
    const float Weakest = 30;

    /// <summary>
    /// Shared by all branches of one use, which run at the same time; it keeps the lightning from
    /// striking anybody twice. It has to be emptied at each new use.
    /// </summary>
    readonly List<BattleObject> m_ChainedList = [];

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        m_ChainedList.Clear();
        if (Foes(skillArea) is [var first, ..])
            yield return Meanwhile(AddChainLightning(Owner, first, 0));
    }

    Steps AddChainLightning(BattleObject prevTarget, BattleObject target, int index)
    {
        // Asked again here, since two branches may have chosen the same target before either had
        // entered it.
        if (m_ChainedList.Contains(target))
            yield break;
        m_ChainedList.Add(target);
        ParticleEffect? lightning = ActivateLoopEffect("eff_chainlightning", "se_lightning", Over(prevTarget, 50).Place);
        Glide(lightning, Over(target, 50), 0.1f);
        yield return Wait.Game(0.1f);
        // Only a strike that succeeds jumps on. The index rises for each neighbour, not just for
        // each jump: with Value1 100 and Value2 20 the first target takes 100, its neighbours 80,
        // 60 and 40, and any after that the floor of 30.
        if (target != null && Strike(target, Math.Max(Value1 - Value2 * index, Weakest), "eff_chainlightning_hit", "se_lightning"))
            foreach (BattleObject next in Foes(AreaManager.Instance.GetBattleArea(CHAIN_AREA, target.CurrentTile, 0)))
                if (!m_ChainedList.Contains(next))
                    Meanwhile(AddChainLightning(target, next, ++index));
        yield return Wait.Game(0.3f);
        End(ref lightning);
    }
}

/// <summary>Takes the whole sky in: friends and foes are drawn up to her kite, and come down anywhere, the foes hard.</summary>
[Effects("eff_special_tania_01")]
public class Skill_70901 : GreatSkillBase
{
    /// <summary>
    /// The first two are added once per frame, not by the clock: 120 frames turn the angle by 6
    /// radians, almost a full circle. Gathers and DrawsFor are game time.
    /// </summary>
    const float ROTATE_ANGLE_PER_FRAME = 0.05f, TurnsPerFrame = 7, Gathers = 9.5f, DrawsFor = 2;

    protected override bool RidesAnywhere => false;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = GetEnemyList(skillArea, false, true);
        // Made an array at once, because the filter asks for a tile: evaluated again after Leave,
        // it would find nobody.
        BattleObject[] drawn = [.. foes.Concat(Friends(skillArea, withOwner: false)).Where(one => !one.ProhibitionChangeTile && !IsLarge(one) && one.CurrentTile != null)];
        List<BattleTile> places = GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false);
        Owner.SetDirection(eOBJECT_DIR.eDIR_LEFT, false);
        StartShow("eff_special_tania_01",
            [("se_typhoon", 0.4f), ("se_lightning", 1.3f), ("se_typhoon", 3), ("se_lightning", 4.1f), ("se_typhoon", 5.6f), ("se_lightning", 6.9f), ("se_twister", 9.2f), ("se_twister", 10.6f), ("se_boom", 13.2f)],
            followsDepth: true);
        yield return Wait.Game(Gathers);

        // Remembered, so that she lands exactly if she left.
        bool flies = !Owner.ProhibitionChangeTile;
        if (flies)
            Leave(Owner);
        Vector3 middle = Owner.Pose.WorldPosition;
        foreach (BattleObject one in drawn)
        {
            Leave(one);
            Meanwhile(Absorbed_C(one, middle, DrawsFor));
        }
        // Must outlast DrawsFor, or Absorbed_C would still be writing scale and place while the
        // loop below restores them.
        yield return Wait.Game(4.2f);

        Owner.m_Skel.SetSortingLayer(GlobalVariable.Layer0);
        Owner.SetAnimation(Owner.DefaultIdleAniName, true);
        yield return Wait.Game(0.7f);
        if (flies)
            Land(Owner);
        yield return Wait.Frame;
        // Absorbed_C leaves everybody at scale zero and turned, so without this they would land
        // unseen.
        foreach (BattleObject one in drawn)
        {
            one.m_Skel.SetSortingLayer(GlobalVariable.Layer0);
            (one.Pose.Scale, one.Pose.Angles) = (one.DefaultScale, Vector3.Zero);
            one.SetAnimation(one.DefaultIdleAniName, true);
            Land(one);
        }
        EndShow();
        LookAtAll(0);
        yield return Wait.Game(1.5f);
        // Strikes all the foes gathered at the start, including those too large or too fixed to be
        // drawn up.
        Strike(foes, Value1);

        void Leave(BattleObject who)
        {
            places.Add(who.CurrentTile!);
            who.SetBattleTile(null, true);
        }

        // Needs no check for an empty pool: each Leave adds one tile and each Land takes one. Ten
        // free tiles and five who leave make fifteen, and ten remain after the last landing.
        void Land(BattleObject who)
        {
            BattleTile place = Shuffled(places)[0];
            places.Remove(place);
            who.SetBattleTile(place, true);
        }
    }

    /// <summary>Round and round her, ever nearer and smaller, until nothing is to be seen of him.</summary>
    Steps Absorbed_C(BattleObject target, Vector3 centerPos, float duration)
    {
        // The circle starts at half the UI width and 100 more, for instance 740 at a width of
        // 1280, and shrinks to nothing over the duration.
        float angle = target.World.Chance.Float(0, 360), turned = 0, far = 100 + ScreenManager.Instance.UIWidth / 2f;
        target.m_Skel.SetSortingLayer(GlobalVariable.Layer6);
        target.SetAnimation(GlobalVariable.STR_ANI_DAMAGE1, false);
        SineEase radius = new(), size = new();
        radius.SetUp(far, 0, duration, eEASE_SETUP.eEASE_SETUP_LINEAR);
        size.SetUp(target.Pose.Scale, new Vector3(0.3f, 0.3f, 0.5f), duration, eEASE_SETUP.eEASE_SETUP_LINEAR);
        for (float left = duration; left > 0; left -= target.World.Clock.Delta)
        {
            radius.Ease(target.World.Clock.Delta);
            size.Ease(target.World.Clock.Delta);
            target.Pose.WorldPosition = centerPos + radius.Value1 * new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            (target.Pose.Scale, target.Pose.Angles) = (size.Value3, new Vector3(0, 0, turned));
            angle += ROTATE_ANGLE_PER_FRAME;
            turned += TurnsPerFrame;
            yield return Wait.Frame;
        }
        // The easing stops at 0.3, so the last step to invisible is made here; the caller has to
        // give the scale back.
        target.Pose.Scale = Vector3.Zero;
    }
}
