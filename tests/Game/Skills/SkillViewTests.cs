namespace Cairnwake.Tests;

/// <summary>What the camera shows of a skill.</summary>
public sealed class SkillViewTests : SkillTest
{
    /// <summary>On each board stand only those whom the skill is about. As it ends all of them are seen from head to foot, wherever it has brought them.</summary>
    [Theory]
    [InlineData(22005, "A.......b/........./........./........./........./........./...c.....", -1, -1)] // all friends, wherever they are
    [InlineData(46025, "........../........../..a......./..Ab....../..c.......", -1, -1)] // as far as they go
    [InlineData(14021, "Aa......../........../........../........../........../........../..........", 1, 0)] // sends somebody anywhere
    [InlineData(21307, "A........./........../........../........../........../........../......a...", 5, 6)] // leaps
    [InlineData(41083, "A........./........../........../........../......a.../.........b", -1, -1)] // strikes everybody
    public void Whoever_uses_it_and_whom_it_meets_are_seen_to_its_end(int id, string board, int x, int y)
    {
        DungeonCamera camera = new SceneObject("battle camera").Add<DungeonCamera>();
        Board(id == 22005 ? board.ToUpperInvariant() : board);
        Begin(Learn('A', id), x < 0 ? null : Tile(x, y));
        List<string> hidden = [];
        while (!Fight.Told.Contains("eUSING_SKILL_AFTER A"))
        {
            hidden = [.. TurnManager.Instance.TurnObjectList.Where(unit => !IsSeen(unit)).Select(unit => $"{unit.Position}")];
            World.Frame(0.05f);
        }
        Assert.Empty(hidden);

        bool IsSeen(BattleObject unit) => Array.TrueForAll([0f, 170], height =>
            camera.View.ToScreen(unit.Position + new Vector3(0, height, 0)) is var at && at.X > 0 && at.Y > 0 && at.X < World.Screen.Width && at.Y < World.Screen.Height);
    }
}
