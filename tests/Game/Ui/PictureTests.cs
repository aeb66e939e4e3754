/*
 * Plays whole battles without a player and measures how often the units that matter lie on the
 * screen and clear of the interface. For each of three screen sizes the theory makes a fresh
 * Watcher, seeds chance, lets Fight pick the kind of battle, and then holds the watcher's two
 * tallies against the thresholds. The Watcher is a component, so its EachFrame runs while the
 * battle does. It needs its Camera before the battle starts, because IsFree projects each body
 * through that camera.
 */
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Tests;

/// <summary>What players see of battles that play themselves: in each turn who matters, and of each skill who uses it and whom it strikes.</summary>
public sealed class PictureTests : ScreenTest
{
    /// <summary>Some skills begin with what is far away, and a chest can lie at the other end of the map.</summary>
    const float Turns = 0.95f, Blows = 0.8f;

    [Theory]
    [InlineData("stage 10103")]
    [InlineData("stage 30107")] // with chests that bite
    [InlineData("stage 70110")]
    [InlineData("day 102")] // ways out
    [InlineData("day 302")] // lights that lie about
    [InlineData("day 402")] // statues
    [InlineData("fissure 3")]
    [InlineData("match 2")]
    [InlineData("scarecrow 20")]
    public void Who_matters_stands_free_of_the_interface(string battle)
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        TestContent.LoadSkills();
        Skirmish.Prepare();
        DungeonCamera camera = new SceneObject("battle camera").Add<DungeonCamera>();
        foreach ((int width, int height) in new[] { (1280, 720), (1024, 768), (1720, 720) })
        {
            World.Screen.Resize(width, height);
            ScreenManager.Instance.Load();
            CameraManager.Instance.SettingAllCameraResolution();
            Watcher watcher = new SceneObject("watcher").Add<Watcher>();
            watcher.Camera = camera;
            // The same seed before each battle lets all three sizes start from the same chances.
            World.Chance.Seed(1);
            Fight(battle);
            // Multiplying instead of dividing keeps an empty tally from dividing by zero. The
            // floor of more than 10 turns stops a battle that ends early from passing; of 40
            // turns, 38 must be seen.
            Assert.True(watcher.Turns.Seen >= Turns * watcher.Turns.All && watcher.Turns.All > 10, $"turns at {width} x {height}: {watcher.Turns}");
            Assert.True(watcher.Blows.Seen >= Blows * watcher.Blows.All, $"skills at {width} x {height}: {watcher.Blows}");
            watcher.Object.Destroy();
        }
    }

    static void Fight(string battle)
    {
        // The second word is a row for most battles, but for the scarecrow it is handed to
        // Newcomers instead.
        int row = int.Parse(battle.Split(' ')[1]);
        switch (battle.Split(' ')[0])
        {
            case "stage":
                // The team follows the strongest foe: if that one has level 12, Newcomers gets 17.
                StageFight.Fight(row, StageFight.Newcomers(StageRules.Foes(WorldMapManager.Instance.GetStageInfo(row)!).Max(foe => foe.Level) + 5));
                break;
            case "scarecrow":
                StageFight.FightScarecrow(StageFight.Newcomers(row));
                break;
            case "match":
                StageFight.FightMatch(row, 30, [1, 4, 5, 16, 12]);
                break;
            case "day":
                StageFight.FightDay(row, StageFight.Newcomers(30));
                break;
            default:
                StageFight.FightFissure(row, StageFight.Newcomers(30));
                break;
        }
    }

    /// <summary>Looks as each turn begins, and whenever a skill has struck or healed somebody.</summary>
    sealed class Watcher : Component
    {
        /// <summary>
        /// Written each frame, also when no skill is playing, so a change is measured against the
        /// frame before.
        /// </summary>
        readonly Dictionary<BattleObject, int> health = [];
        BattleObject? acts = Turn.CurrentTurnObject;

        public DungeonCamera Camera = null!;
        public (int Seen, int All) Turns, Blows;

        static TurnManager Turn => TurnManager.Instance;

        protected override void EachFrame()
        {
            // Null between turns, so a unit that acts twice with a gap is counted twice.
            BattleObject? now = Turn.CurrentTurnObject.Alive() is { MyTurn: true } acting ? acting : null;
            // Counts a turn once, in its first frame. It is seen if the unit, one of the nearest
            // foes in reach and one of the nearest goals are free; where there are no foes or
            // goals, that part passes.
            if (now != null && now != acts)
                Turns = (Turns.Seen + (IsFree(now) && IsNearestFree(now, FoesInReach(now)) && IsNearestFree(now, Turn.ObstacleList.Where(IsGoal)) ? 1 : 0), Turns.All + 1);
            acts = now;
            foreach (BattleObject unit in Turn.TurnObjectList)
            {
                // A unit met for the first time falls back on its present health and so counts no
                // blow. Two units struck in one frame count as two.
                if (now != null && Turn.IsPlayingSkillDirecting() && health.GetValueOrDefault(unit, unit.Status.CurrentHP) != unit.Status.CurrentHP)
                    Blows = (Blows.Seen + (IsFree(now) && IsFree(unit) ? 1 : 0), Blows.All + 1);
                health[unit] = unit.Status.CurrentHP;
            }
        }

        /// <summary>
        /// A foe is in reach when either side's AP covers the distance. With AP 3 against 5,
        /// distance 4 counts; if the foe is still searching, its AP is taken as 0 and 4 is too far.
        /// </summary>
        static IEnumerable<BattleObject> FoesInReach(BattleObject acting) => Turn.GetEnemyList(acting, false, true).Where(foe =>
            BattleTile.CalDist(acting.CurrentTile, foe.CurrentTile) <= Math.Max(acting.Status.AP, foe is BattleCharacter { AIMachine.IsSearching: true } ? 0 : foe.Status.AP));

        static bool IsGoal(BattleObstacle thing) => thing.IsAlive() && thing.CurrentTile != null && (thing.ObjectType == eBATTLE_WEEKDUNGEON_STATUE ? thing.Status.CurrentHP > 0
            : thing.ObjectType is eBATTLE_OBJECT_TREASURE or eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_INVESTIGATE or eBATTLE_WEEKDUNGEON_PORTAL);

        /// <summary>One of those who are nearest is enough.</summary>
        bool IsNearestFree(BattleObject acting, IEnumerable<BattleObject> others) =>
            others.GroupBy(other => BattleTile.CalDist(acting.CurrentTile, other.CurrentTile)).MinBy(group => group.Key)?.Any(IsFree) ?? true;

        bool IsFree(BattleObject unit)
        {
            ScreenManager screen = ScreenManager.Instance;
            // OrthoSize is half the visible height, so a UIHeight of 720 with an OrthoSize of 360
            // gives a scale of 1.
            float scale = screen.UIHeight / (2 * Camera.OrthoSize), halfWidth = screen.UIWidth / 2f, halfHeight = screen.UIHeight / 2f;
            Area body = new((unit.Position.X - 45 - Camera.Pose.X) * scale, (unit.Position.Y - 10 - Camera.Pose.Y) * scale, 90 * scale, 180 * scale);
            // The whole body must be on the screen, while an overlap with the interface of up to 1
            // unit in width or height is let pass.
            return body.X >= -halfWidth && body.Right <= halfWidth && body.Y >= -halfHeight && body.Top <= halfHeight
                && !PlayManager.Instance.Hud.Covers(null).Any(part => part.And(body) is { Width: > 1, Height: > 1 });
        }
    }
}
