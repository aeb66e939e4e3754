/// <summary>
/// Tempest has six things to do and does them in turn, from one corner of the map or the other. The older ones rage from half of
/// their health on: they gather the wind, wait in it, and give back all that they have taken meanwhile.
/// </summary>
public abstract class AI_Tempest(bool rages, bool storms = false) : AI_FissureBoss(
    "eff_filter_fissure_tempest", "eff_fissure_tempest_idle", "eff_fissure_tempest_eye", rages,
    new("eff_fissure_tempest_event", ("BossDirectingSound/se_tempest", 0)))
{
    /// <summary>
    /// Ids by which the patterns in Plan name the skills. Each stands for the class Skill_ with the
    /// same number, so 45006 here and BattleSkill.Skill_45006 in HaveBoltsTargets have to go
    /// together.
    /// </summary>
    const int Rush = 45001, TwisterRush = 45002, Wall = 45003, Thunder = 45004, Lightning = 45005, Bolts = 45006, Charge = 45007, Balls = 45008,
        Blow = 45009, WindBlow = 45010;

    /// <summary>
    /// The order counts, since SettingTurn goes on by adding one and compares with e6. eNONE must
    /// stand right before e1, and eA to eC and eD to eF must each stay in a row. A new pattern put
    /// in between would be played without anything else being changed.
    /// </summary>
    enum ePATTERN { eNONE, e1, e2, e3, e4, e5, e6, eA, eB, eC, eD, eE, eF, eWAIT }

    ePATTERN m_eCurrentPattern;

    /// <summary>
    /// Asked afresh at each call, so the second step of eC sees whether the first has just begun
    /// the charge.
    /// </summary>
    bool IsCharging => IsUnderWay(Charge);

    public override int[] ChangesAt => Rages ? [50] : [];

    /// <summary>
    /// Back to eNONE, so that the first SettingTurn without rage arrives at e1.
    /// </summary>
    public override void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        base.Init(typeNum, owner, bSearchingMode);
        m_eCurrentPattern = ePATTERN.eNONE;
    }

    /// <summary>
    /// Chooses the pattern that Plan then reads. Without rage it goes from e1 to e6 and round
    /// again. The first call that finds Changes above zero switches to rage and starts at eA,
    /// wherever the round stood. In rage come eA, eB, eC, then eWAIT as long as the charge is under
    /// way. After it the storming ones play eD, eE, eF before eA, the others eA at once. If no
    /// charge came about in eC, eA follows directly, so eD is reached only by way of eWAIT.
    /// </summary>
    public override void SettingTurn()
    {
        base.SettingTurn();
        if (!m_bRage && Changes > 0)
            (m_bRage, m_eCurrentPattern) = (true, ePATTERN.eA);
        else if (!m_bRage)
            m_eCurrentPattern = m_eCurrentPattern >= ePATTERN.e6 ? ePATTERN.e1 : m_eCurrentPattern + 1;
        else if (IsCharging)
            m_eCurrentPattern = ePATTERN.eWAIT;
        else
            m_eCurrentPattern = m_eCurrentPattern switch
            {
                ePATTERN.eA or ePATTERN.eB or ePATTERN.eD or ePATTERN.eE => m_eCurrentPattern + 1,
                ePATTERN.eWAIT when storms => ePATTERN.eD,
                _ => ePATTERN.eA,
            };
    }

    /// <summary>
    /// Within a step, what stands after || is tried only if what stands before it gave false. In eC
    /// the first step charges if the balls were used before, and otherwise sends out the balls; the
    /// second step charges only if the first has not. eNONE and eWAIT fall to the empty plan, so he
    /// does nothing of his own while the charge runs.
    /// </summary>
    protected override Step[] Plan => m_eCurrentPattern switch
    {
        ePATTERN.e1 => [() => Use(Balls), () => Use(Thunder) || Use(WindBlow) || Use(Blow)],
        ePATTERN.e2 => [() => Use(Wall), () => Use(Lightning) || Use(Bolts)],
        ePATTERN.e3 => [() => Force(Rush), () => Use(WindBlow) || Use(Blow)],
        ePATTERN.e4 => [() => Force(Thunder), () => Use(Wall)],
        ePATTERN.e5 => [() => Use(Lightning) || Use(Bolts)],
        ePATTERN.e6 => [() => Force(Rush)],
        ePATTERN.eA => [() => Force(TwisterRush), () => HaveBoltsTargets() && Use(Thunder) || Use(Bolts)],
        ePATTERN.eB => [() => Use(Wall), () => Use(Lightning) || Use(Balls)],
        ePATTERN.eC => [() => UsedBefore(Balls) && Use(Charge) || Use(Balls), () => !IsCharging && Use(Charge)],
        ePATTERN.eD => [() => Force(TwisterRush), () => Use(Thunder)],
        ePATTERN.eE => [() => Use(Bolts), () => Use(Lightning) || Use(WindBlow)],
        ePATTERN.eF => [() => Use(Wall), () => Use(Balls)],
        _ => [],
    };

    /// <summary>
    /// Lets eA choose: if somebody still carries the charge of the bolts, thunder is tried first,
    /// otherwise new bolts are handed out. An owner without skill 45006 has no targets.
    /// </summary>
    bool HaveBoltsTargets() => Owner.GetBattleSkill(Bolts) is BattleSkill.Skill_45006 bolts && bolts.HasDebuff();

    public override void DirectingBefore()
    {
        SkillLooks.Show("eff_fissure_tempest_wall", Vector3.Zero);
        base.DirectingBefore();
    }

    /// <summary>
    /// The pose is set after the base has finished its part, so that the idle animation chosen here
    /// is the last one to be set.
    /// </summary>
    public override void DirectingAfter()
    {
        base.DirectingAfter();
        RestAsUsual();
    }

    /// <summary>The oldest ones are never quite still.</summary>
    public void RestAsUsual()
    {
        // The default name has to be set along with the animation, since the rush goes back to
        // whatever stands in it. Skill_45007 puts its own pose there while it charges and calls
        // this method to undo that.
        Owner.DefaultIdleAniName = storms ? GlobalVariable.STR_ANI_IDLE2 : GlobalVariable.STR_ANI_IDLE1;
        Owner.SetAnimation(Owner.DefaultIdleAniName, true);
    }
}

/// <summary>
/// With rages false ChangesAt is empty, and the turns go round from e1 to e6.
/// </summary>
public class AI_250001() : AI_Tempest(rages: false);

/// <summary>
/// Rages without storms, so eWAIT leads back to eA, and eD to eF are not played.
/// </summary>
public class AI_251001() : AI_Tempest(rages: true);

/// <summary>
/// With storms the patterns eD to eF follow each wait, and the idle animation is the second one.
/// </summary>
public class AI_252001() : AI_Tempest(rages: true, storms: true);

public class AI_253001() : AI_Tempest(rages: true, storms: true);

public class AI_254001() : AI_Tempest(rages: true, storms: true);

namespace BattleSkill
{
    /// <summary>Its owner acts out of one corner of the map or the opposite one, and all that it does begins there.</summary>
    public abstract class TempestBazaqSkillBase : BattleSkillBase
    {
        /// <summary>
        /// Named after the way across the map from the corner where the owner stands: left to right
        /// means that he stands at index (0, 0).
        /// </summary>
        public enum eSKILL_DIR { eLEFT_TO_RIGHT, eRIGHT_TO_LEFT }

        protected const string Trail = "eff_fissure_tempest_push";

        protected TempestBazaqSkillBase() => (m_CastingEffName, m_CastingSoundName) = ("eff_casting_tempest", "se_casting_tempest");

        protected static List<BattleTile> Map => BattleMapManager.Instance.GetBattleTileList();

        /// <summary>
        /// Index of the last tile, one less than the size in both directions: (8, 8) on a map of 9
        /// by 9. The pattern with var fits whatever it gets and only gives the size a name.
        /// </summary>
        protected static Point2 Far => BattleMapManager.Instance.BattleTileCount is var size ? new Point2(size.x - 1, size.y - 1) : default;

        /// <summary>
        /// Tells the corner by the owner's tile, which is the one with the lowest index of the four
        /// he covers. At (0, 0) it is left to right; at (7, 7) on a map of 9 by 9 both numbers are
        /// at least 1, so it is right to left. An owner without a tile counts as left to right. The
        /// answer changes as soon as a rush has set him on his new tile.
        /// </summary>
        public eSKILL_DIR GetSkillDirection() => Owner.CurrentTile.Alive()?.m_Index is { x: >= 1, y: >= 1 } ? eSKILL_DIR.eRIGHT_TO_LEFT : eSKILL_DIR.eLEFT_TO_RIGHT;

        /// <summary>How far a tile is from the owner's corner, in either direction.</summary>
        protected (int X, int Y) FromCorner(BattleTile tile) =>
            GetSkillDirection() == eSKILL_DIR.eLEFT_TO_RIGHT ? (tile.m_Index.x, tile.m_Index.y) : (Far.x - tile.m_Index.x, Far.y - tile.m_Index.y);

        /// <summary>
        /// A square of size by size tiles, counted from the owner's corner. Corner(3) has nine
        /// tiles and Corner(2) the four under the owner himself, which leaves the five of Ring.
        /// </summary>
        protected List<BattleTile> Corner(int size) => Map.FindAll(tile => FromCorner(tile) is var (x, y) && x < size && y < size);

        /// <summary>The five tiles around its owner.</summary>
        protected List<BattleTile> Ring() => [.. Corner(3).Except(Corner(2))];

        protected void Face(eSKILL_DIR dir) => Owner.SetDirection(dir == eSKILL_DIR.eLEFT_TO_RIGHT ? eOBJECT_DIR.eDIR_RIGHT : eOBJECT_DIR.eDIR_LEFT, true);

        /// <summary>Something that the wind keeps on a tile, if that is free.</summary>
        protected static BattleObstacle? CreateGust(int id, BattleTile? tile, string swirl)
        {
            // The factory may give nothing, for instance on a tile that is taken. Then null goes
            // back to the caller before any sound or swirl is started.
            BattleObstacle? gust = ObjectFactory.ActiveTestObstacle(id, tile, false, -1);
            if (gust == null)
                return null;
            PlayBattleES("se_twister");
            gust.Pose.Scale = gust.DefaultScale;
            gust.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT, ActivateLoopEffect(swirl, gust, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));
            return gust;
        }

        /// <summary>
        /// Each effect is shown before its gust is returned, while the gust still has its place.
        /// The loop runs over a copy, so the list may change meanwhile. Clearing it at the end is
        /// what makes Skill_45003 and Skill_45007 usable again, as both ask for a count of zero. On
        /// an empty list nothing happens, so it may be called twice.
        /// </summary>
        protected static void Scatter(Belongings<BattleObstacle> gusts, string effect)
        {
            foreach (BattleObstacle gust in gusts.ToArray())
            {
                Show(effect, gust);
                gust.ReturnObject();
            }
            gusts.Clear();
        }

        protected static void LookAgain() => BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f);
    }

    /// <summary>Its owner rushes into the opposite corner, strikes whoever is near his way, and throws them off it.</summary>
    [Effects("eff_fissure_tempest_rush_casting")]
    [Effects("eff_fissure_tempest_rush", Count = 4)]
    public abstract class SkillTempestRush : TempestBazaqSkillBase
    {
        const int PUSHED_COUNT = 3;
        const float MOVE_DURATION = 0.1f;

        /// <summary>
        /// Kept from StartEffect on, because the rush itself changes the corner. Skill_45002 needs
        /// the old direction after the rush, when GetSkillDirection already gives the opposite one.
        /// </summary>
        protected eSKILL_DIR m_eSkillDirection { get; private set; }

        /// <summary>
        /// A band along the diagonal between the two corners, five tiles wide: (5, 3) belongs to
        /// it, (5, 2) does not. The tile that is passed in plays no part, as the way is the same
        /// from either corner.
        /// </summary>
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => Map.FindAll(tile => Math.Abs(tile.m_Index.x - tile.m_Index.y) <= 2);

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        /// <summary>
        /// Has to run before UseSkillBase_C, which takes the direction from the field and does not
        /// work it out again.
        /// </summary>
        public override void StartEffect()
        {
            m_eSkillDirection = GetSkillDirection();
            Face(m_eSkillDirection);
            base.StartEffect();
            Show("eff_fissure_tempest_rush_casting", "se_typhoon", Vector3.Zero);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Clip(GlobalVariable.STR_ANI_MOVE1);
            yield return Clip(GlobalVariable.STR_ANI_MOVE2);
            // The gusts were placed around the corner that he is about to leave, so they go before
            // he moves.
            GetBattleSkill<Skill_45003>()?.EndWall();
            bool right = m_eSkillDirection == eSKILL_DIR.eLEFT_TO_RIGHT;
            // The tile with the lowest index of the four that he will cover. On a map of 9 by 9
            // that is (7, 7) on the way out and (0, 0) on the way back. Without such a tile he
            // stays where he is and strikes nobody.
            if (BattleMapManager.Instance.GetBattleTile(right ? Far.x - 1 : 0, right ? Far.y - 1 : 0).Alive() is not { } end)
                yield break;
            Owner.SetAnimation(GlobalVariable.STR_ANI_MOVE3_1, true);
            // He covers two by two tiles, so he glides to the centre of all four and not to that
            // of the end tile.
            Vector3 middle = GetCenterVector3(Map.FindAll(tile => tile.m_Index.x - end.m_Index.x is 0 or 1 && tile.m_Index.y - end.m_Index.y is 0 or 1));
            EaseManager.Instance.MoveEase(Owner.Object, middle with { Z = 0 }, MOVE_DURATION, eEASE_SETUP.eEASE_SETUP_LINEAR, eEASE.eEASE_SINE);
            // Four times 0.025 makes 0.1, just as long as the move, so the trail is laid while he
            // is under way. Only the first piece has a sound. Whoever changes MOVE_DURATION should
            // change this too.
            for (int i = 0; i < 4; i++)
            {
                ShowTurned("eff_fissure_tempest_rush", i == 0 ? "se_fissure_tempest_rush" : "", Owner);
                yield return Wait.Game(0.025f);
            }
            // The tiles nearest to the goal come first: on the way right (5, 5) with the sum 10
            // before (3, 3) with 6, on the way back the other way round. Foes are pushed in the
            // direction of the rush, so those in front have to be gone before those behind them
            // are pushed, and each push is waited for.
            foreach (BattleObject foe in Foes([.. skillArea.OrderBy(tile => (tile.m_Index.x + tile.m_Index.y) * (right ? -1 : 1))]))
            {
                Strike(foe, Value1);
                // The blow may have killed the foe or left him without a tile; then there is
                // nothing to push.
                if (foe.IsAlive() && foe.CurrentTile.Alive() is { } tile)
                    yield return Aside(foe, tile.m_Index, right);
            }
            if (!Owner.IsAlive()) // of an answer to his own blow
                yield break;
            Owner.SetAnimation(GlobalVariable.STR_ANI_MOVE4, false);
            Face(right ? eSKILL_DIR.eRIGHT_TO_LEFT : eSKILL_DIR.eLEFT_TO_RIGHT);
            // The landing is played to its end before he gets his new tile, but a death during it
            // ends the wait as well.
            while (Owner.IsAlive() && !Owner.m_Skel.IsCompleteAnimation())
                yield return Wait.Frame;
            // Until here he counted as standing in the old corner. From now on GetSkillDirection
            // and all areas reckoned from the corner turn round.
            Owner.SetBattleTile(end, true);
            Owner.SetAnimation(Owner.DefaultIdleAniName, true);
        }

        /// <summary>Away from the way of the storm, and on with it.</summary>
        static Routine? Aside(BattleObject foe, Point2 at, bool right)
        {
            // Pushes to the side of the diagonal on which the foe already stands. On the way right
            // (4, 3) has x above y and goes along x towards (7, 3); on the way back the same foe
            // goes along y towards (4, 0). Either way he gets farther from the diagonal. On the
            // diagonal itself chance decides.
            bool alongX = at.x == at.y ? UtilFunc.InPercent(50) : right == at.x > at.y;
            int by = right ? 1 : -1;
            return alongX ? foe.PushedBySkillX(by, PUSHED_COUNT, Trail, 0, true) : foe.PushedBySkillY(by, PUSHED_COUNT, Trail, 0, true);
        }
    }

    public class Skill_45001 : SkillTempestRush;

    /// <summary>After it a line of twisters crosses the map, a few tiles a turn, and pushes whatever it meets.</summary>
    [Effects("eff_fissure_twister_disappear", Count = 10)]
    public class Skill_45002 : SkillTempestRush
    {
        const float MOVE_TILE_DURATION = 0.1f;

        sealed class Twister(BattleObstacle thing, Point2 next, bool right)
        {
            /// <summary>
            /// The creation number as it was when the twister was made. If the obstacle is returned
            /// and later handed out under another number, IsThere gives false, and a stranger isn't
            /// moved as a twister.
            /// </summary>
            readonly int life = thing.ObjectCreateNum;

            /// <summary>
            /// Index of the tile that it enters with its next step. It may lie outside the map, and
            /// that is how MoveTwister_C learns that the twister has crossed it.
            /// </summary>
            public Point2 Next { get; set; } = next;
            public BattleObstacle Thing => thing;
            public bool Right => right;
            public bool IsThere => thing != null && thing.Object.Active && thing.ObjectCreateNum == life;
        }

        /// <summary>The lines that are on their way, the oldest first.</summary>
        readonly List<List<Twister>> m_TwisterInfoList = [];

        /// <summary>
        /// Half a step in the direction in which the twisters travel. Taken off at the start it
        /// puts them just before the edge, and added at the end it lets them leave just beyond it.
        /// </summary>
        static Vector3 HalfTile(bool right) => new(BattleMap.TileSize.X / 2 * (right ? 1 : -1), -BattleMap.TileSize.Y / 2, -0.1f);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Meanwhile(base.UseSkillBase_C(skillArea));
            // The owner may have died during the rush, and then no line is sent out.
            if (!Owner.IsAlive())
                yield break;
            bool right = m_eSkillDirection == eSKILL_DIR.eLEFT_TO_RIGHT;
            List<Twister> line = [];
            // On the way right the line starts at the edge with x 0 and travels towards higher x,
            // on the way back at the edge with the highest y and towards lower y. The twisters are
            // made without a tile, and Next is the edge tile itself, so their first step only
            // brings them onto the map.
            foreach (BattleTile tile in Map.FindAll(tile => right ? tile.m_Index.x == 0 : tile.m_Index.y == Far.y))
                if (ObjectFactory.ActiveTestObstacleDontCheckTile(Round(Value3), null, false, -1).Alive() is { } twister)
                {
                    PlayBattleES("se_twister");
                    (twister.Pose.Scale, twister.Position) = (twister.DefaultScale, tile.GetEffectPos() - HalfTile(right));
                    twister.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT,
                        ActivateLoopEffect("eff_fissure_twister", twister, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));
                    line.Add(new Twister(twister, tile.m_Index, right));
                }
            m_TwisterInfoList.Add(line);
            // All lines share one entry for acting later, so a second rush adds its line without a
            // second entry; otherwise each line would move twice a turn. UpdateTwisterList takes
            // the entry away when no twister is left.
            if (!TurnManager.Instance.HasSettingTurnSkill(Owner, this))
                ActLater(999999);
        }

        public override Steps SettingTurnSkill_C()
        {
            LookAtAll(0.2f);
            yield return Wait.Game(0.5f);
            // Lines move one after another, the twisters of one line side by side. The list is
            // copied, since the loop waits in between and the list could change.
            foreach (List<Twister> line in m_TwisterInfoList.ToArray())
            {
                foreach (Twister twister in line)
                    if (twister.IsThere)
                        Meanwhile(MoveTwister_C(twister, Round(Value2)));
                // At 0.1 for a tile, a wait of 1 is enough for about ten tiles. With a much higher
                // Value2 the next line would set out, and the list be tidied, while this one is
                // still moving.
                yield return Wait.Game(1);
            }
            UpdateTwisterList();
            LookAgain();
            yield return Wait.Game(0.5f);
        }

        /// <summary>
        /// The number of steps is also the number of tiles by which others are pushed. With 3 and
        /// Next at (0, 4), a twister on its way right enters (0, 4), (1, 4) and (2, 4), and Next is
        /// left at (3, 4) for the coming turn.
        /// </summary>
        static Steps MoveTwister_C(Twister twister, int pushedCount)
        {
            PlayBattleES("se_fissure_twister");
            for (int step = 0; step < pushedCount && twister.IsThere; step++)
            {
                BattleTile? next = BattleMapManager.Instance.GetBattleTile(twister.Next.x, twister.Next.y);
                twister.Next = twister.Right ? new(twister.Next.x + 1, twister.Next.y) : new(twister.Next.x, twister.Next.y - 1);
                yield return twister.Thing.Pose.MoveTo(next == null ? twister.Thing.Position + HalfTile(twister.Right) : next.GetEffectPos(), MOVE_TILE_DURATION, Curve.Linear);
                // It may have been taken away while it was moving, so this has to be asked again
                // before it touches anybody.
                if (!twister.IsThere)
                    yield break;
                // It ends beyond the edge of the map or before somebody who doesn't give way. Only
                // if neither is so does it take the tile, after the push has been started.
                if (next == null || !MakesWay(next.m_BattleObject, twister.Right, pushedCount))
                {
                    Show("eff_fissure_twister_disappear", twister.Thing);
                    twister.Thing.ReturnObject();
                    yield break;
                }
                twister.Thing.SetBattleTile(next, true);
            }
        }

        /// <summary>
        /// True if the twister may go on. Bosses and two kinds of gust stop it without being
        /// pushed. Others are pushed, and one for whom no push comes about stops it too, except a
        /// gust of the kind eBATTLE_OBJECT_TEMPEST_GUST, over which it passes.
        /// </summary>
        static bool MakesWay(BattleObject? there, bool right, int tiles)
        {
            if (there == null)
                return true;
            if (there.IsBoss() || there.ObjectType is eBATTLE_OBJECT_TYPE.eBATTLE_WEEKDUNGEON_GUST or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TEMPEST_GUST2)
                return false;
            Routine? pushed = right ? there.PushedBySkillX(1, tiles, Trail, 0, true) : there.PushedBySkillY(-1, tiles, Trail, 0, true);
            return pushed is not null || there.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TEMPEST_GUST;
        }

        /// <summary>
        /// Twisters that are gone are taken out first, then the lines that this leaves empty. Only
        /// when no line remains does the entry for acting later go, and the next rush can make a
        /// new one.
        /// </summary>
        void UpdateTwisterList()
        {
            foreach (List<Twister> line in m_TwisterInfoList)
                line.RemoveAll(twister => !twister.IsThere);
            m_TwisterInfoList.RemoveAll(line => line.Count == 0);
            if (m_TwisterInfoList.Count == 0)
                TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
        }
    }

    /// <summary>Two gusts bar the way to its owner, where the fewest stand.</summary>
    public class Skill_45003 : TempestBazaqSkillBase
    {
        /// <summary>The pairs of tiles on which they may stand, as seen from the corner.</summary>
        static readonly (int X, int Y)[][] Pairs = [[(2, 0), (2, 1)], [(0, 2), (1, 2)], [(1, 2), (2, 1)]];

        readonly Belongings<BattleObstacle> m_GustList = new();

        /// <summary>
        /// No second wall while gusts of the first are still listed. They leave the list when the
        /// buff ends, when the owner rushes off, or on Release.
        /// </summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && m_GustList.Count == 0;

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => Ring();

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // FromCorner makes the same pairs fit both corners: (2, 0) is the tile (2, 0) in the
            // one, and (6, 8) in the other on a map of 9 by 9. Of the three pairs the one with the
            // fewest objects on it is taken, at a tie the first.
            List<BattleTile> places = Pairs.Select(pair => skillArea.FindAll(tile => pair.Contains(FromCorner(tile)))).MinBy(pair => GetObjectList(pair, null).Count) ?? [];
            foreach (BattleTile tile in places)
                m_GustList.Add(CreateGust(Round(Value1), tile, "eff_fissure_twister"));
            // The buff serves as the clock of the wall: it sits on the owner, and when it ends,
            // its end event removes the gusts.
            SkillBuff wall = CreateSkillBuff(false);
            wall.SettingEndEvent(_ => ReleaseGust());
            Bless(Owner, wall);
            yield break;
        }

        /// <summary>Its owner leaves the corner.</summary>
        public void EndWall()
        {
            // The gusts are released here as well and do not depend on whether removing the buff
            // raises its end event. If it does, the second call finds an empty list.
            Owner.BuffMachine.Buffs.Remove(this);
            ReleaseGust();
        }

        void ReleaseGust() => Scatter(m_GustList, "eff_fissure_twister_disappear");

        public override void Release()
        {
            base.Release();
            ReleaseGust();
        }
    }

    /// <summary>Thunder gathers over the middle of the map, and strikes all who stand there as the next turn of its side begins.</summary>
    [Effects("eff_fissure_tempest_thunder")]
    public class Skill_45004 : TempestBazaqSkillBase
    {
        ParticleEffect? m_AimEffect;

        public override List<BattleTile> Prepared => ActsLater ? GetSkillArea(null, 0) : [];

        /// <summary>
        /// Leaves out two rows at each edge: on a map of 9 by 9 x and y run from 2 to 6, which
        /// makes 25 tiles. A map less than five tiles wide has no such tile.
        /// </summary>
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            Map.FindAll(tile => tile.m_Index.x >= 2 && tile.m_Index.y >= 2 && tile.m_Index.x <= Far.x - 2 && tile.m_Index.y <= Far.y - 2);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // The old entry and the old mark go first, so thunder that is called again while it is
            // still gathering is put off and does not strike twice.
            TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
            ActLater(1);
            End(ref m_AimEffect);
            m_AimEffect = ActivateLoopEffect("eff_fissure_tempest_thunder_range", "se_fissure_tempest_thunder_range", new Vector3(GetCenterVector2(skillArea), BattleMap.MarkDepth - 2)); // under everybody's feet
            yield break;
        }

        public override Steps SettingTurnSkill_C()
        {
            // The tiles are worked out again and the foes looked up only at the strike, so whoever
            // has left the middle by now gets off, and whoever has come into it is hit.
            List<BattleTile> area = GetSkillArea(null, 0);
            Look(area);
            yield return Wait.Game(1);
            End(ref m_AimEffect);
            ParticleEffect? thunder = Show("eff_fissure_tempest_thunder", "se_fissure_tempest_thunder", new Vector3(GetCenterVector2(area), 0));
            BattleCamera.Shake(5, 2);
            // A foe is stunned only if the blow succeeds and a roll against Value2 does too. The
            // roll is made here, which is why Afflict is given 100.
            foreach (BattleObject foe in Foes(area))
                if (Strike(foe, Value1) && UtilFunc.InPercent(Value2))
                    Afflict(foe, eSTATUS_EFFECT.eSTUN, 100, Duration, announced: true);
            yield return During(thunder);
        }

        public override void Release()
        {
            base.Release();
            End(ref m_AimEffect);
        }
    }

    /// <summary>Lightning runs along one of the two edges at its owner's corner, where more foes stand. It may stun.</summary>
    [Effects("eff_fissure_tempest_lightning", Count = 4)]
    public class Skill_45005 : TempestBazaqSkillBase
    {
        /// <summary>
        /// Left empty because the edge is chosen only when the skill is used; UseSkillBase_C then
        /// looks at that strip.
        /// </summary>
        public override void UseSkillCameraMove(List<BattleTile> skillArea) { }

        /// <summary>
        /// Both strips together are where somebody may be reached, though only one of them is
        /// struck.
        /// </summary>
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => [.. Strip(true).Union(Strip(false))];

        /// <summary>
        /// Three tiles wide and as long as the map. Along y means that the distance in x is below
        /// 3.
        /// </summary>
        List<BattleTile> Strip(bool alongY) => Map.FindAll(tile => FromCorner(tile) is var (x, y) && (alongY ? x : y) < 3);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // If both edges hold equally many foes, the one along y is taken.
            bool alongY = Foes(Strip(true)).Count >= Foes(Strip(false)).Count;
            List<BattleTile> strip = Strip(alongY);
            Look(strip);
            // Cuts the strip into blocks of three by three by dividing the distance from the
            // corner: 0 to 2 gives block 0, 3 to 5 block 1, 6 to 8 block 2. The sorting makes the
            // lightning run away from the owner, with a wait of 0.1 after each block.
            foreach (IGrouping<int, BattleTile> block in strip.GroupBy(tile => (alongY ? FromCorner(tile).Y : FromCorner(tile).X) / 3).OrderBy(block => block.Key))
            {
                List<BattleTile> tiles = [.. block];
                Show("eff_fissure_tempest_lightning", "se_rush_shock", new Vector3(GetCenterVector2(tiles), 0));
                foreach (BattleObject foe in Foes(tiles))
                    if (Strike(foe, Value1))
                        Afflict(foe, eSTATUS_EFFECT.eSTUN, Round(Value2), announced: true);
                yield return Wait.Game(0.1f);
            }
        }
    }

    /// <summary>
    /// Charges foes with lightning. As each turn of its side begins, bolts fly from them to everybody around, the more the worse,
    /// and whose friend somebody is doesn't matter.
    /// </summary>
    [Effects("eff_fissure_tempest_bolt_guest", Count = 8)]
    public class Skill_45006 : TempestBazaqSkillBase
    {
        const float BOLT_DURATION = 0.1f;
        const string DAMAGE_AREA = "s_square2";
        const int StruckHimself = 238, HighLevel = 100;

        /// <summary>
        /// One glowing mark for each holder of the charge, put in and taken out by the start and
        /// end events of the buff.
        /// </summary>
        readonly Dictionary<BattleObject, ParticleEffect?> m_DebuffEffectDic = [];

        /// <summary>
        /// Whether the feat can still be won: only with an owner of level 100 or more, and only
        /// once after each Init, since Bolt_C clears it.
        /// </summary>
        bool bProgressableAchieve;

        public override void Init()
        {
            base.Init();
            bProgressableAchieve = Owner.Status.Level >= HighLevel && MayAchieve(StruckHimself);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            PlayBattleES("se_fissure_tempest_bolt_host");
            foreach (BattleObject foe in Foes(skillArea))
            {
                SkillBuff charge = CreateSkillBuff(false);
                // Both events are hung on the buff before Curse hands it over, so that its start
                // isn't missed and the mark appears.
                charge.SettingStartEvent(AddSkillEffect);
                charge.SettingEndEvent(RemoveSkillEffect);
                Curse(foe, charge);
            }
            yield return Wait.Game(1);
        }

        /// <summary>
        /// At the end of a turn it brings the entry for acting later into line with the charges. If
        /// somebody carries one and there is no entry, it is made; if nobody does and there is one,
        /// it goes. So charges that ended in some other way are noticed as well.
        /// </summary>
        public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            if (situation == eSITUATION.eEND_TURN && HasDebuff() != TurnManager.Instance.HasSettingTurnSkill(Owner, this))
                if (HasDebuff())
                    ActLater(1);
                else
                    TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
            return false;
        }

        public bool HasDebuff() => GetDebuffObjectList().Count > 0;

        /// <summary>
        /// Looks for the buff of this very skill, so charges from another owner's skill are not
        /// counted.
        /// </summary>
        List<BattleObject> GetDebuffObjectList() => TurnManager.Instance.TurnObjectList.FindAll(unit => unit != null && unit.BuffMachine.Debuffs.GetSkillBuff(this) is not null);

        public override Steps SettingTurnSkill_C()
        {
            List<BattleObject> hosts = GetDebuffObjectList();
            Look(hosts);
            yield return Wait.Game(0.5f);
            foreach (BattleObject host in hosts)
            {
                List<BattleObject> around = GetObjectList(AreaManager.Instance.GetBattleArea(DAMAGE_AREA, host.CurrentTile, 0), null);
                // One of those found is left out of the count, so somebody who stands alone takes
                // only Value1. If Value1 were 100 and Value2 50, three standing together would
                // each take 200 from this host, and as much again from another charged one among
                // them.
                float percent = Value1 + Value2 * Math.Max(0, around.Count - 1);
                PlayBattleES("se_lightning");
                foreach (BattleObject guest in around)
                    Meanwhile(Bolt_C(Over(host, 170), guest, percent));
                yield return Wait.Game(0.2f);
            }
            yield return Wait.Game(1);
            LookAgain();
            yield return Wait.Game(0.5f);
        }

        /// <summary>
        /// The blow falls when the line of light has arrived, as the glide and the wait last
        /// equally long. Bolts run side by side, so others may still be on their way when this one
        /// strikes.
        /// </summary>
        Steps Bolt_C(Spot from, BattleObject target, float ratio)
        {
            ParticleEffect? bolt = ActivateLoopEffect("eff_fissure_tempest_bolt_line", from.Place);
            Glide(bolt, Over(target, 50), BOLT_DURATION);
            yield return Wait.Game(BOLT_DURATION);
            Strike(target, ratio, "eff_fissure_tempest_bolt_guest");
            // Won when a bolt strikes the owner and he is dead afterwards. The flag is cleared
            // first, so further bolts that reach him don't count again.
            if (bProgressableAchieve && target == Owner && !target.IsAlive())
            {
                bProgressableAchieve = false;
                Achieve(StruckHimself);
            }
            End(ref bolt);
        }

        void AddSkillEffect(BattleObject? holder)
        {
            // A foe who is charged again while he still has a mark keeps the old one; adding the
            // same key twice would throw.
            if (holder != null && !m_DebuffEffectDic.ContainsKey(holder))
                m_DebuffEffectDic.Add(holder, ActivateLoopEffect("eff_fissure_tempest_bolt_host", holder, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));
        }

        void RemoveSkillEffect(BattleObject? holder)
        {
            if (holder != null && m_DebuffEffectDic.Remove(holder, out ParticleEffect? mark))
                ObjectFactory.DeactiveParticleEffect(mark, true);
        }

        /// <summary>
        /// Takes down marks that are left over, whose buffs have not ended by themselves.
        /// </summary>
        public override void Release()
        {
            base.Release();
            foreach (ParticleEffect? mark in m_DebuffEffectDic.Values)
                ObjectFactory.DeactiveParticleEffect(mark, true);
            m_DebuffEffectDic.Clear();
        }
    }

    /// <summary>Its owner stands in the wind and heals for some turns. Then all that he took meanwhile hits whoever is near.</summary>
    [Effects("eff_fissure_tempest_charge_hit", "eff_fissure_tempest_discharge")]
    public class Skill_45007 : TempestBazaqSkillBase
    {
        readonly Belongings<BattleObstacle> m_GustList = new();
        ParticleEffect? m_LoopEffect;
        /// <summary>
        /// The turns that the charge still has to run, and the sum of the damage that the owner has
        /// taken since it began.
        /// </summary>
        int m_Duration, m_DamageTaken;

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && m_GustList.Count == 0;

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => Ring();

        public int GetRemainTurn() => m_Duration;

        List<BattleTile> Near => Corner(5);

        public override List<BattleTile> Prepared => ActsLater ? Near : [];

        /// <summary>
        /// The charging pose also becomes the default idle, so that whatever returns him to idle
        /// meanwhile leaves him in it. ReleaseGust gives him his usual one back.
        /// </summary>
        public override bool StartLoopingAnimation()
        {
            Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_1_1, false);
            Owner.AddAnimation(GlobalVariable.STR_ANI_BUFF_1_2, false);
            Owner.DefaultIdleAniName = GlobalVariable.STR_ANI_BUFF_1_2;
            return true;
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleTile tile in skillArea)
                m_GustList.Add(CreateGust(Round(Value2), tile, "eff_fissure_twister"));
            // The turns are counted in m_Duration, and SettingTurnSkill_C removes the entry
            // itself. As long as it is there, Struck knows that the charge is running.
            ActLater(999999);
            (m_Duration, m_DamageTaken) = (Duration, 0);
            m_LoopEffect = ActivateLoopEffect("eff_fissure_tempest_charge", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
            PlayBattleES("se_fissure_tempest_thunder_range");
            yield break;
        }

        /// <summary>
        /// Only adds up the hits while the charge runs; those before and after it are not counted.
        /// </summary>
        protected override bool Struck(BattleObject? attacker, DamageInfo hit)
        {
            if (TurnManager.Instance.HasSettingTurnSkill(Owner, this))
            {
                m_DamageTaken += hit.GetValue();
                Show("eff_fissure_tempest_charge_hit", "se_fissure_tempest_charge_hit", Owner);
            }
            return false;
        }

        public override Steps SettingTurnSkill_C()
        {
            LookAtOwner();
            yield return Wait.Game(0.5f);
            HealPart(Owner, Value1);
            yield return Wait.Game(0.5f);
            // The heal comes before the count, so it also happens in the last turn. With a
            // Duration of 3 he heals in three turns, the count going to 2, 1 and 0, and in the
            // third he strikes back as well.
            if (--m_Duration > 0)
                yield break;

            Face(GetSkillDirection());
            Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false);
            yield return Wait.Game(0.5f);
            ShowOn("eff_fissure_tempest_discharge", Owner, ParticleEffect.eATTACHMENT_PART.eROOT);
            PlayBattleES("se_fissure_tempest_thunder");
            Look(Near);
            // Each foe is dealt the whole sum and not a share of it: 500 gathered means a damage
            // of 500 for each of two foes who stand near.
            foreach (BattleObject foe in Foes(Near))
                new DamageInfo(Owner, foe, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eWIND, m_DamageTaken).Apply();
            // With the entry Struck stops counting, and with the gusts goes what kept the skill
            // from being used again.
            TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
            ReleaseGust();
            yield return Wait.Game(2);
        }

        void ReleaseGust()
        {
            Scatter(m_GustList, "eff_fissure_twister_disappear");
            End(ref m_LoopEffect);
            // Also reached from Release, when the owner may be missing or dead; a dead one isn't
            // put back into his idle pose.
            if (Owner != null && Owner.IsAlive())
                Owner.GetAI<AI_Tempest>()?.RestAsUsual();
        }

        public override void Release()
        {
            base.Release();
            ReleaseGust();
        }
    }

    /// <summary>Balls of lightning roll about for some turns. Whomever they meet they strike, stun, and leave behind.</summary>
    [Effects("eff_fissure_tempest_thunderball_disappear", Count = 5)]
    public class Skill_45008 : TempestBazaqSkillBase
    {
        readonly Belongings<BattleObstacle> m_GustList = new();
        int m_RemainGustTurn;

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        /// <summary>Not near the corners, where their owner stands.</summary>
        static bool IsExcluded(BattleTile tile) => tile.m_Index is { x: < 3, y: < 3 } || tile.m_Index.x > Far.x - 3 && tile.m_Index.y > Far.y - 3;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Balls from an earlier use go first, and the entry is made anew below, so there is
            // one set of balls with one count of turns.
            ReleaseGustList();
            PlayBattleES("se_fissure_thunderball");
            // Takes Value1 empty tiles at random, or fewer if there are not so many.
            foreach (BattleTile tile in Shuffled(GetEmptyTileList(Map.FindAll(tile => !IsExcluded(tile)), true)).Take(Round(Value1)))
                m_GustList.Add(CreateGust(Round(Value4), tile, "eff_fissure_tempest_thunderball"));
            TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
            ActLater(99999);
            m_RemainGustTurn = Duration;
            yield return Wait.Game(1);
        }

        public override Steps SettingTurnSkill_C()
        {
            LookAtAll(0.2f);
            yield return Wait.Game(1);
            // Tiles already chosen in this turn, so that two balls don't roll onto the same one. A
            // ball with no tile to go to stays where it is.
            HashSet<BattleTile> taken = [];
            foreach (BattleObstacle ball in m_GustList)
                if (Shuffled(BattleMapManager.Instance.Get4SideTileList(ball.CurrentTile).FindAll(side => CanRollTo(side) && !taken.Contains(side))) is [var side, ..])
                {
                    taken.Add(side);
                    Meanwhile(MoveGust_C(ball, side));
                }
            yield return Wait.Game(1);
            // Counted after the rolling: with a Duration of 2 the balls roll in two turns and
            // vanish at the end of the second.
            if (--m_RemainGustTurn <= 0)
            {
                TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
                ReleaseGustList();
                yield return Wait.Game(0.5f);
            }
            LookAgain();
            yield return Wait.Game(0.5f);
        }

        /// <summary>
        /// A ball may roll onto an empty tile, onto one with a character who is no boss, or onto
        /// another ball, but not into the corners nor where m_OtherObject is set.
        /// </summary>
        static bool CanRollTo(BattleTile side) => side.m_OtherObject == null && !IsExcluded(side)
            && (side.m_BattleObject == null || !side.m_BattleObject.IsBoss() && side.m_BattleObject.ObjectType is eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TEMPEST_GUST);

        /// <summary>It changes places with whoever is in its way.</summary>
        Steps MoveGust_C(BattleObstacle ball, BattleTile targetTile)
        {
            const float Roll = 0.12f;
            EaseManager.Instance.MoveEase(ball.Object, targetTile.GetEffectPos(), Roll, eEASE_SETUP.eEASE_SETUP_IN_OUT, eEASE.eEASE_SINE);
            // Shorter than the roll, so whoever is on the tile is looked up just before the ball
            // arrives, and not when the tile was chosen.
            yield return Wait.Game(0.1f);
            BattleTile? from = ball.CurrentTile;
            BattleObject? met = targetTile.m_BattleObject;
            // Another ball in the way is taken off the map; anybody else is struck by this one.
            if (met != null && met.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TEMPEST_GUST)
                met.ReturnObject();
            else if (met != null)
                ball.DamagedTrap(met);
            // With nobody left to change places with, or no tile to send him to, the ball simply
            // takes the tile.
            if (met == null || !met.IsAlive() || from == null)
            {
                ball.SetBattleTile(targetTile, true);
                yield break;
            }
            EaseManager.Instance.MoveEase(met.Object, from.GetEffectPos(), Roll, eEASE_SETUP.eEASE_SETUP_IN_OUT, eEASE.eEASE_SINE);
            met.AddStatusEffect(ball, eSTATUS_EFFECT.eSTUN, 100, Round(Value3), true, "", "");
            // The ball takes its new tile first, which leaves its old one free for the other, who
            // gets it only when he has nearly slid there.
            ball.SetBattleTile(targetTile, true);
            yield return Wait.Game(0.1f);
            met.SetBattleTile(from, false);
        }

        void ReleaseGustList() => Scatter(m_GustList, "eff_fissure_tempest_thunderball_disappear");

        public override void Release()
        {
            base.Release();
            ReleaseGustList();
        }
    }

    public class Skill_45009 : Skill_14017
    {
        /// <summary>
        /// The name of the casting effect and its sound are set here because this class doesn't
        /// inherit from TempestBazaqSkillBase, which does it for the others. If they change there,
        /// they must change here and in Skill_45010.
        /// </summary>
        public Skill_45009() => (m_CastingEffName, m_CastingSoundName) = ("eff_casting_tempest", "se_casting_tempest");
    }

    public class Skill_45010 : Skill_21805
    {
        public Skill_45010() => (m_CastingEffName, m_CastingSoundName) = ("eff_casting_tempest", "se_casting_tempest");
    }
}
