/*
 * Checks the small helpers that the rest leans on: collections, the log, scene groups and a
 * turning picture. The collections refuse bad input with null or false instead of throwing, and
 * often add a log line. Tests therefore compare the whole list of lines, and a new message in
 * these helpers would fail them.
 */
namespace Cairnwake.Tests;

public sealed class BasicsTests : WorldTest
{
    [Fact]
    public void A_full_stack_forgets_the_oldest()
    {
        LimitStack<string> stack = new(3);
        foreach (string item in (string[])["a", "b", "c", "d"])
            stack.Push(item);
        Assert.Equal(["b", "c", "d"], stack);
        Assert.Equal(("d", "d"), (stack.Peek(), stack.Pop()));
        // Two items are left after the pop, so only 0 and 1 are valid here.
        Assert.Equal((null, null), (stack.RemoveItem(-1), stack.RemoveItem(2)));
        Assert.Equal("b", stack.RemoveItem(0));
        Assert.Equal(("c", null, null), (stack.Pop(), stack.Pop(), stack.Peek()));
        // The lines come in the order of the calls: two for the bad indices, then one each for Pop
        // and Peek on the empty stack.
        Assert.Equal([
            "LimitStack - CurrentSize : 2, index : -1", "LimitStack - CurrentSize : 2, index : 2",
            "LimitStack is empty", "LimitStack is empty"], TQLogManager.Instance.Lines);
        stack.Push("e");
        Assert.Equal("e", stack.Peek());
    }

    [Fact]
    public void A_key_has_each_of_its_values_once()
    {
        MultiDictionary<string, int> many = new();
        many.Add("k", 7);
        many.Add("k", 7);
        many.Add("k", 8);
        Assert.Equal(["7 - already exsist"], TQLogManager.Instance.Lines);
        Assert.Equal([7, 8], many.GetValueList("k")!);
        Assert.Equal((true, false, false), (many.Remove("k", 7), many.Remove("k", 7), many.Remove("x", 8)));
        many.Remove("k", 8);
        // A key whose values are all removed stays, with an empty list, while an unknown key gives
        // null. Callers have to expect both.
        Assert.Empty(many.GetValueList("k")!);
        Assert.Null(many.GetValueList("x"));
        Assert.Equal("k", Assert.Single(many).Key);
    }

    [Fact]
    public void Two_keys_count_in_their_order()
    {
        Dictionary<int, int, int> offsets = new() { [1, 2] = 3 };
        offsets.Add(-1, 3, 9);
        Assert.Equal((true, false, true), (offsets.ContainsKey(1, 2), offsets.ContainsKey(2, 1), offsets.ContainsKey(-1, 3)));
        offsets[1, 2] = 4;
        Assert.Equal((4, 9), (offsets[1, 2], offsets[-1, 3]));
    }

    [Fact]
    public void The_log_keeps_its_last_lines()
    {
        // There is room for 500 lines, so the 501st pushes out the first and 2 to 501 remain.
        // Warnings share the same list and keep their place in it.
        for (int i = 1; i <= 501; i++)
            if (i % 100 == 0)
                TQLogManager.LogWarning($"{i}");
            else
                TQLogManager.Log($"{i}");
        Assert.Equal(Enumerable.Range(2, 500).Select(i => $"{i}"), TQLogManager.Instance.Lines);
    }

    [Fact]
    public void A_group_is_made_once_in_each_scene()
    {
        SceneObject units = HierarchyManager.Instance.GetHierarchy("Units"), bars = HierarchyManager.Instance.GetPanelHierarchy("Bars");
        // A group is found by name whichever method asks, so the panel call returns the existing
        // plain group and adds no panel to it.
        Assert.Same(units, HierarchyManager.Instance.GetPanelHierarchy("Units"));
        Assert.Equal((true, false), (units.Get<Panel>() == null, bars.Get<Panel>() == null));
        HierarchyManager.Instance.Init();
        Assert.NotSame(units, HierarchyManager.Instance.GetHierarchy("Units"));
        bars = HierarchyManager.Instance.GetPanelHierarchy("Bars");
        // A group destroyed from outside must not be handed out again; the next call makes a new
        // one.
        bars.Destroy();
        Assert.True(HierarchyManager.Instance.GetPanelHierarchy("Bars") != null);
    }

    [Fact]
    public void Rays_turn_slowly_to_the_right_while_they_are_seen()
    {
        SceneObject rays = new("rays");
        rays.Add<AutoRotate>();
        // The rays turn even while the game's clock stands still. Two seconds of frames make -30
        // degrees, 15 a second, and the two seconds spent inactive add nothing.
        World.Clock.Speed = 0;
        Frames(120);
        rays.Active = false;
        Frames(120);
        Assert.Equal(-30, rays.Pose.Angles.Z, 3);
    }
}
