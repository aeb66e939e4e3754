namespace Cairnwake.Game;

/// <summary>
/// Whom and what skills bring into the battle, call back from the dead, or put elsewhere. Where nobody can stand, nobody
/// comes, and nothing is shown.
/// </summary>
public abstract class SkillSummons : SkillLooks
{
    /// <summary>Whoever is called acts after who called him.</summary>
    const int Later = 10;

    static PlayManager Battle => PlayManager.Instance;

    // ---- the fallen

    /// <summary>Whether somebody of the caster's side, or one in particular, can be called back.</summary>
    public static bool IsResurrectionPossible(BattleObject? caster, int id) =>
        caster != null && (id < 1 ? Battle.GetDeadList(caster.Group).Count > 0 : Battle.IsDead(caster.Group, id));

    public static BattleCharacter? Resurrection(BattleObject caster, BattleTile? tile, int id, float hpRatio)
    {
        BattleCharacter? risen = Battle.Fallen.Resurrection(caster.Group, id, tile, hpRatio, false);
        Fallen.ResurrectionEffect(risen);
        return risen;
    }

    /// <summary>Somebody of the caster's side, by chance.</summary>
    public static BattleCharacter? Resurrection(BattleObject caster, BattleTile? tile, float hpRatio)
    {
        List<DeadInfo> dead = Battle.GetDeadList(caster.Group);
        if (dead.Count == 0)
            return null;
        UtilFunc.Shuffle(dead);
        BattleCharacter? risen = Resurrection(caster, tile, dead[0].CharacterID, hpRatio);
        TurnManager.Instance.RefreshCurrentTurnList();
        return risen;
    }

    // ---- creatures

    /// <summary>A monster that belongs to nobody.</summary>
    public static BattleCharacter? SummonMonster(int id, int level, int x, int y, int group)
    {
        BattleCharacter? summon = ObjectFactory.ActiveTestMonster(id, Math.Max(1, level), x, y, group, true);
        if (summon == null)
            return null;
        summon.AIMachine.StopSearching();
        Appear(summon, true, "");
        return summon;
    }

    /// <summary>The likeness of a hero, with a part of his damage in percent. A single blow ends it.</summary>
    public static BattleCharacter? SummonCharacter(BattleObject caster, BattleStatus status, float statRatio, int x, int y, bool bUseSummonParticleEffect, string summonEffName)
    {
        if (status.Owner.Alive() is not { } original || status.StatInfo is not { } stats)
            return null;
        CharacterStatInfo copy = stats.Clone();
        copy.SetStat(eSTATUS.eDAMAGE, BattleMath.Round(statRatio * 0.01f * stats.GetTotalValue(eSTATUS.eDAMAGE)));
        copy.SetStat(eSTATUS.eHP, 1);
        copy.SetStat(eSTATUS.eSPEED, (int)caster.Status.Speed - Later);
        BattleCharacter? summon = ObjectFactory.ActiveTestMonster(original.CharacterID, HeroOf(status), new BattleStatus(copy), x, y, caster.Group, true);
        if (summon == null)
            return null;
        summon.DamageValueOne = true;
        Join(summon, caster);
        Battle.UpdateSituation(eSITUATION.eSUMMON_CREATURE_AFTER, summon, null);
        summon.Status.Restore(summon.Status.MaxHP);
        caster.UpdateStatus();
        Appear(summon, bUseSummonParticleEffect, summonEffName);
        return summon;
    }

    /// <summary>A monster that fights for the caster's side.</summary>
    public static BattleCharacter? SummonCharacter(BattleObject caster, int id, int level, int x, int y, bool bUseSummonParticleEffect, string summonEffName)
    {
        BattleCharacter? summon = ObjectFactory.ActiveTestMonster(id, Math.Max(1, level), x, y, caster.Group, true);
        if (summon == null)
            return null;
        summon.AIMachine.StopSearching();
        summon.SetDirection(caster.Direction, false);
        Fallen.SummonEffect(summon, bUseSummonParticleEffect, summonEffName);
        TurnManager.Instance.RefreshCurrentTurnList();
        HistoryManager.Instance.AddHistory(HistoryInfo.Appeared(summon)); // it doesn't count among the monsters of the battle
        return summon;
    }

    /// <summary>A creature with stats of its own, which takes one point from each hit and can't be healed.</summary>
    public static BattleCharacter? SummonCharacter(BattleObject caster, CharacterStatInfo? statInfo, int id, int x, int y, bool bUseSummonParticleEffect, string summonEffName)
    {
        BattleCharacter? summon = ObjectFactory.ActiveTestMonster(statInfo, id, x, y, caster.Group, true);
        if (summon == null)
            return null;
        Join(summon, caster);
        summon.Status.SettingForcedValue(eSTATUS.eSPEED, (int)caster.Status.Speed - Later);
        Battle.UpdateSituation(eSITUATION.eSUMMON_CREATURE_AFTER, summon, null);
        summon.Status.Restore(summon.Status.MaxHP);
        summon.ProhibitionRestore = summon.DamageValueOne = true;
        caster.UpdateStatus();
        Appear(summon, bUseSummonParticleEffect, summonEffName);
        return summon;
    }

    /// <summary>A neutral character such as a totem; all its skills have the level of the one that called it.</summary>
    public static BattleNPC? SummonmNPC(BattleObject caster, int id, int skillLvl, int x, int y, string summonEffName)
    {
        if (CharacterInfoManager.Instance.GetCharacterInfo(id) is not { } row)
            return null;
        BattleStatus status = new(row.GetCharacterStatInfo(1));
        status.UpdateStatus(true);
        BattleNPC? summon = ObjectFactory.ActiveTestNPC(id, status, x, y, false, caster.Group);
        if (summon == null)
            return null;
        summon.Kit.SettingBattleSkill(skillLvl);
        Join(summon, caster);
        Fallen.SummonEffect(summon, true, summonEffName);
        TurnManager.Instance.RefreshCurrentTurnList();
        return summon;
    }

    /// <summary>Calls monsters to the caster's side, so many at most, each on the free tile that is nearest to him, before him rather than where he hides it; in an area, or anywhere.</summary>
    protected static List<BattleCharacter> Call(BattleObject caster, int id, int most, int level, List<BattleTile>? area = null)
    {
        List<BattleCharacter> called = [];
        foreach (BattleTile tile in FreeTiles(area).OrderBy(tile => BattleTile.CalDist(tile, caster.CurrentTile)).ThenBy(tile => tile.GetMidPos().Y).Take(most).ToList())
            if (SummonMonster(id, level, tile.m_Index.x, tile.m_Index.y, caster.Group).Alive() is { } monster)
            {
                monster.SetDirection(caster.Direction, false);
                called.Add(monster);
            }
        return called;
    }

    static IEnumerable<BattleTile> FreeTiles(List<BattleTile>? area) => (area ?? BattleMapManager.Instance.GetBattleTileList()).Where(tile => tile.IsEmptyTile());

    static void Join(BattleCharacter summon, BattleObject caster)
    {
        summon.Summoner = caster;
        summon.AIMachine.StopSearching();
        summon.SetDirection(caster.Direction, false);
    }

    static void Appear(BattleCharacter summon, bool withEffect, string effect)
    {
        Fallen.SummonEffect(summon, withEffect, effect);
        HistoryManager.Instance.AddHistory(summon);
        TurnManager.Instance.RefreshCurrentTurnList();
    }

    static AdvInfo? HeroOf(BattleStatus status) =>
        (Battle.IsPVPMode() ? PVPManager.Instance.GetCharacter(status)?.AdvInfo : null)
        ?? Battle.CurrentPlayerInfoList.FindLast(player => player.Status == status)?.AdvInfo;

    // ---- walls and other things; without a turn limit they stay

    public static BattleObstacle? SummonObstacle(int id, int x, int y, bool bCustom, int limitTurn)
    {
        BattleObstacle? obstacle = ObjectFactory.ActiveTestObstacle(id, x, y, bCustom, limitTurn);
        Fallen.SummonEffect(obstacle, true, "");
        return obstacle;
    }

    /// <summary>At once in its full size, without an effect.</summary>
    public static BattleObstacle? SummonObstacleEx(int id, int x, int y, bool bCustom, int limitTurn)
    {
        BattleObstacle? obstacle = ObjectFactory.ActiveTestObstacle(id, x, y, bCustom, limitTurn);
        if (obstacle != null)
            obstacle.Pose.Scale = obstacle.DefaultScale;
        return obstacle;
    }

    public static BattleObstacle? SummonObstacleEx(BattleObject caster, int id, int x, int y, bool bCustom, int limitTurn)
    {
        BattleObstacle? obstacle = SummonObstacleEx(id, x, y, bCustom, limitTurn);
        if (obstacle != null)
            obstacle.Summoner = caster;
        return obstacle;
    }

    // ---- rocks that fall from above, of two looks

    /// <summary>Lets a rock fall on a tile, where it stays, unless somebody stands there.</summary>
    protected static BattleObstacle? DropRock(int id, BattleTile tile, int limitTurn = -1)
    {
        BattleObstacle? rock = SummonObstacleEx(id, tile.m_Index.x, tile.m_Index.y, true, limitTurn);
        if (rock == null)
            return null;
        rock.m_Skel.SetSkin(AnyLook());
        rock.SetAnimation(GlobalVariable.STR_ANI_APPEARANCE1, false);
        rock.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        return rock;
    }

    /// <summary>Lets a rock shatter on whoever stands on a tile. The pieces are seen for a moment.</summary>
    protected static void ShatterRock(int id, BattleTile tile)
    {
        PlayBattleES("se_rockdrop_break", 0.5f);
        TurnManager.Instance.Run(Shatter());

        Steps Shatter()
        {
            SkeletonObject? pieces = ResourceManager.Instance.m_SpareSkelPool?.pop();
            if (pieces == null)
                yield break;
            pieces.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", CharacterInfoManager.Instance.GetResourceName(id)), true, false);
            pieces.SetSkin(AnyLook());
            pieces.Position = tile.GetEffectPos() + new Vector3(0, 0, -1);
            pieces.SetAnimation(GlobalVariable.STR_ANI_APPEARANCE_BREAK, false, false);
            yield return Wait.Game(1.2f);
            ResourceManager.Instance.m_SpareSkelPool?.push(pieces);
        }
    }

    /// <summary>Lets things fall to pieces, and takes them away a second later.</summary>
    protected static Steps Crumble(Belongings<BattleObstacle> things)
    {
        foreach (BattleObstacle thing in things)
        {
            thing.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false);
            thing.AddAnimation(GlobalVariable.STR_ANI_DEAD2, false);
        }
        yield return Wait.Game(1);
        foreach (BattleObstacle thing in things)
            thing.ReturnObject();
        things.Clear();
    }

    static string AnyLook() => UtilFunc.InPercent(50) ? "1" : "2";

    // ---- to another tile

    /// <summary>Somebody vanishes and stands elsewhere half a second later.</summary>
    public static Routine Transportation1(BattleObject target, BattleTile transportTile, bool bUseCamMove, string colour = "violet") =>
        TurnManager.Instance.Run(Transportation_C(target, transportTile, bUseCamMove, colour));

    public static Steps Transportation_C(BattleObject target, BattleTile transportTile, bool bUseCamMove, string colour = "violet") =>
        target.ProhibitionChangeTile ? Stay(target) : Carry(target, transportTile, bUseCamMove, colour);

    /// <summary>Whoever covers several tiles, and so has no room elsewhere.</summary>
    protected static bool IsLarge(BattleObject target) => target.GetSize() is { } size && (size.x > 1 || size.y > 1);

    /// <summary>Shows that somebody can't be moved.</summary>
    protected static Steps Stay(BattleObject target)
    {
        target.Say("DMG_FONT_IMMUNITY");
        ActivateEffect("eff_immune", target, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
        PlayBattleES("se_firegun");
        yield break;
    }

    /// <summary>Also moves what stands firm.</summary>
    protected static Steps Carry(BattleObject target, BattleTile transportTile, bool bUseCamMove, string colour)
    {
        Show($"eff_summons_start_{colour}", "se_summons_start", target);
        if (target.StateMachine.CurrentState is StateMove walk)
        {
            walk.BreakOff();
            target.Arrive(target.CurrentTile!);
        }
        target.Pose.Scale = Vector3.Zero;
        yield return Wait.Game(0.5f);
        target.Pose.Scale = target.DefaultScale;
        if (!target.IsAlive())
            yield break;
        target.SetBattleTile(transportTile, true);
        target.Push.ThinkAnew();
        Show($"eff_summons_arrival_{colour}", "se_summons_arrival", target);
        if (bUseCamMove)
            BattleCamera.ShowSkill(target, [transportTile], BattleCamera.OrthoSize);
    }
}
