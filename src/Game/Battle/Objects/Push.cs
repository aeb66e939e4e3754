using static Utils.GlobalVariable;

namespace Cairnwake.Game;

/// <summary>
/// Pushes and pulls a unit over the tiles, and whoever stands in its way along with it. The turn waits for all who slide.
/// The routine that comes back ends when the first of them has arrived; there is none when nobody moves.
/// </summary>
public sealed class Push(BattleObject me)
{
    const string EffectBundle = "DungeonEffect";
    const float LandingTime = 0.7f;

    /// <summary>How often it has slid. Whoever is pushed while he still slides forgets where he was going.</summary>
    int slides;

    /// <summary>Where somebody slides to, and whether he then falls off the map.</summary>
    readonly record struct Slide(BattleObject Who, List<BattleTile> Path, bool Falls);

    // ---- by a skill

    /// <summary>Away from somebody, from a neighbour at a corner to the opposite one. A deadly push goes over the edge.</summary>
    public Routine? PushedBySkill(BattleObject pushObj, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable)
    {
        if (me.CurrentTile == null || pushObj.CurrentTile == null || me.CurrentTile == pushObj.CurrentTile)
            return null;
        Point2 away = me.CurrentTile.m_Index - pushObj.CurrentTile.m_Index;
        return PushedStraight(new Point2(Math.Sign(away.x), Math.Sign(away.y)), pushedCount, trailParticleName, pushedDurationPerTile, bDeadable);
    }

    public Routine? PushedBySkillX(int offsetX, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable) =>
        PushedStraight(new Point2(offsetX < 0 ? -1 : 1, 0), pushedCount, trailParticleName, pushedDurationPerTile, bDeadable);

    public Routine? PushedBySkillY(int offsetY, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable) =>
        PushedStraight(new Point2(0, offsetY < 0 ? -1 : 1), pushedCount, trailParticleName, pushedDurationPerTile, bDeadable);

    public Routine? PushedStraight(Point2 offset, int pushedCount, string trailParticleName, float pushedDurationPerTile, bool bDeadable)
    {
        if (me.ProhibitionChangeTile)
        {
            me.StatusEffectMachine.EffectIMMUNITY();
            return null;
        }
        if (me.CurrentTile == null || !IsPushable(me))
            return null;
        List<Slide> slides = [];
        Plan(slides, LineFrom(me.CurrentTile, offset), offset, me, -1, pushedCount, bDeadable);
        Routine? first = null;
        foreach (Slide slide in slides)
        {
            slide.Who.SetBattleTile(null, true);
            Routine routine = TurnManager.Instance.Run(slide.Who.Push.Pushed_C(slide.Path, slide.Falls ? offset : null, false, bDeadable ? trailParticleName : "", pushedDurationPerTile, false));
            first ??= routine;
        }
        return first;
    }

    /// <summary>The tiles that a push from here goes over, up to the edge or to what can't be pushed.</summary>
    static List<BattleTile> LineFrom(BattleTile start, Point2 offset)
    {
        List<BattleTile> line = [];
        for (BattleTile? tile = start.Away(offset.x, offset.y); tile != null && (tile.IsEmptyTile() || IsPushable(tile.m_BattleObject)); tile = tile.Away(offset.x, offset.y))
            line.Add(tile);
        return line;
    }

    static bool IsPushable(BattleObject? obj) => obj != null && obj.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER && !obj.ProhibitionChangeTile;

    /// <summary>
    /// Finds out where somebody at a place in the line ends, after all whom he pushes in turn, each of whom may go one tile
    /// farther. The one pushed first stands before the line, at -1. None when he falls off the map.
    /// </summary>
    static BattleTile? Plan(List<Slide> slides, List<BattleTile> line, Point2 offset, BattleObject who, int place, int pushedCount, bool bDeadable)
    {
        int end = Math.Min(line.Count, pushedCount);
        int last = place;
        while (last + 1 < end && line[last + 1].IsEmptyTile())
            last++;
        bool pushesOn = last + 1 < end; // and has given way by one tile already
        if (pushesOn)
        {
            BattleTile? stop = Plan(slides, line, offset, line[last + 1].m_BattleObject!, last + 1, pushedCount + 1, bDeadable);
            last = Math.Min(end, stop == null ? end : line.IndexOf(stop)) - 1;
        }
        List<BattleTile> path = line.GetRange(place + 1, last - place);
        BattleTile from = place < 0 ? who.CurrentTile! : line[place], to = path.Count > 0 ? path[^1] : from;
        bool falls = bDeadable && path.Count + (pushesOn && place >= 0 ? 1 : 0) < pushedCount && (path.Count > 0 || place < 0) && to.Away(offset.x, offset.y) == null;
        if (path.Count > 0 || falls)
            slides.Add(new Slide(who, path, falls));
        return falls ? null : to;
    }

    // ---- by somebody who doesn't give way, and towards something

    /// <summary>Back along the way that it came, to the nearest tile where nobody stands.</summary>
    public void PushedByBlock(BattleObject? pushObj, List<BattleTile> prevPath)
    {
        List<BattleTile> back = [];
        for (int i = Math.Max(0, prevPath.Count - 2); i >= 0 && (back.Count == 0 || !back[^1].IsEmptyTile()); i--)
            back.Add(prevPath[i]);
        if (pushObj != null)
        {
            ObjectFactory.ActiveAutoParticleEffect(EffectBundle, "eff_block", true, pushObj, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
            pushObj.SetDirection(me.Direction == eOBJECT_DIR.eDIR_LEFT ? eOBJECT_DIR.eDIR_RIGHT : eOBJECT_DIR.eDIR_LEFT, false);
            pushObj.SetAnimation(STR_ANI_SKILL_DEF1, false);
        }
        me.Run(Pushed_C(back, null, true, "", 0, true));
    }

    /// <summary>Towards a tile, as far as the way is free.</summary>
    public Routine? StraightPull(BattleTile target, bool bCamMove, float pushedDurationPerTile)
    {
        if (me.ProhibitionChangeTile)
        {
            me.StatusEffectMachine.EffectIMMUNITY();
            return null;
        }
        if (BattleMapManager.Instance.BattleMap.Alive()?.FindPath(me.CurrentTile, target, null, false) is not { } way)
            return null;
        List<BattleTile> path = [.. way.TakeWhile(tile => tile.IsEmptyTile() && !tile.HasReserveObject())];
        if (path.Count == 0)
            return null;
        me.SetReserveTile(path[^1]);
        me.SetBattleTile(null, true);
        return me.Run(Pushed_C(path, null, bCamMove, "", pushedDurationPerTile, false));
    }

    // ---- sliding

    /// <summary>Slides over the tiles, and then falls off the map if there is a direction to fall in.</summary>
    Steps Pushed_C(List<BattleTile> pushedPath, Point2? fall, bool bCamMove, string trailParticleName, float pushedDurationPerTile, bool bUseDelay)
    {
        if (pushedPath.Count == 0 && fall is null)
            yield break;
        int slide = ++slides;
        me.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.ePUSHED_TRAIL);
        TurnManager.Instance.AddWaitObject(me);
        (me.StateMachine.CurrentState as StateMove)?.BreakOff();
        me.SetAnimation(STR_ANI_PUSH1, false);
        if (trailParticleName.Length > 0 && pushedPath.Count > 0)
            me.AttachEffect(
                BattleObject.ePARTICLE_ATTACHMENT_TYPE.ePUSHED_TRAIL,
                ObjectFactory.ActiveLoopParticleEffect(EffectBundle, trailParticleName, false, me, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));
        foreach (BattleTile tile in pushedPath)
        {
            EaseBase ease = new();
            Vector3 to = me.PlaceOn(tile);
            ease.SetUp(new Vector2(me.Position.X, me.Position.Y), new Vector2(to.X, to.Y), pushedDurationPerTile, eEASE_SETUP.eEASE_SETUP_LINEAR);
            for (bool there = false; !there;)
            {
                if (!me.IsPause)
                {
                    me.CurrentTile = tile;
                    there = ease.Ease(me.World.Clock.Delta);
                    me.Position = new Vector3(ease.Value2, tile.GetZValue() - 0.02f);
                    if (bCamMove)
                        CameraManager.Instance.DungeonCamera.Alive()?.SetCameraPos(ease.Value2, false, false);
                }
                yield return Wait.Frame;
                if (slide != slides)
                    yield break;
            }
            if (tile.m_OtherObject != null)
                new MoveDamageInfo(me, tile.m_OtherObject, 1).Apply(); // picks it up
        }
        me.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.ePUSHED_TRAIL);

        if (fall is not null)
        {
            me.RemoveReserveTile();
            if (pushedPath.Count > 0)
            {
                Vector3 below = me.Position + new Vector3(Tile.TILE_WIDTH * (fall.x + fall.y), Tile.TILE_HEIGHT * (fall.y - fall.x), 0) / 2;
                EaseManager.Instance.MoveEase(me.Object, below, pushedDurationPerTile, eEASE_SETUP.eEASE_SETUP_LINEAR, eEASE.eEASE_SINE);
                yield return Wait.Game(pushedDurationPerTile);
                if (slide != slides)
                    yield break;
            }
            me.SetBattleTile(null, true);
            if (IsDead)
                yield break;
            TurnManager.Instance.RemoveWaitObject(me);
            me.ChangeState(StateBase.eSTATE.eDEAD);
            yield break;
        }
        if (IsDead)
            yield break;
        me.SetAnimation(STR_ANI_PUSH2, false);
        if (bUseDelay)
            yield return Wait.Game(LandingTime);
        if (!IsDead && slide == slides)
            Arrive(pushedPath[^1]);
    }

    /// <summary>Struck down while it slid. It takes no tile any more, and the turn waits for its death as it is.</summary>
    bool IsDead => !me.IsAlive();

    void Arrive(BattleTile tile)
    {
        me.Position = me.PlaceOn(tile);
        me.Arrive(tile);
        me.RemoveReserveTile();
        TurnManager.Instance.RemoveWaitObject(me);
        ThinkAnew();
    }

    /// <summary>If it is its turn, that goes on from here: it was thrown off its way, or stood about. A skill that it uses goes on by itself.</summary>
    internal void ThinkAnew()
    {
        if (TurnManager.Instance.CurrentTurnObject != me || !me.MyTurn)
            return;
        if (me.CurrentStateType == StateBase.eSTATE.eTURN)
        {
            me.ClearMovePath();
            me.StateMachine.CurrentState!.Refresh();
        }
        if (me.CurrentStateType != StateBase.eSTATE.eMOVE)
            return;
        if (me is BattleCharacter character && me.IsControllable())
            PlayManager.Instance.Hud.SettingBehaviorBar(character, false);
        me.SetAnimation(me.DefaultIdleAniName, true);
        me.ChangeState(StateBase.eSTATE.eTURN);
    }
}
