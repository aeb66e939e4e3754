/*
 * Checks the life of objects and components, their places and turns, and what keeps scenes and
 * worlds apart. Teller notes the calls it gets in Steps, a list that each world has for itself.
 * Happened compares the whole list and empties it, so a check covers only what came since the one
 * before. Created, Enabled, Disabled and Destroyed come inside the line that causes them, while
 * Started and EachFrame need a call to Frames.
 */
namespace Cairnwake.Tests;

public sealed class SceneTests : WorldTest
{
    static readonly PerWorld<List<string>> Steps = new(() => []);

    class Teller : Component
    {
        string Who => Object.Name;
        protected override void Created() => Steps.Value.Add($"{Who} created");
        protected override void Enabled() => Steps.Value.Add($"{Who} enabled");
        protected override void Started() => Steps.Value.Add($"{Who} started");
        protected override void EachFrame() => Steps.Value.Add($"{Who} frame");
        protected override void Disabled() => Steps.Value.Add($"{Who} disabled");
        protected override void Destroyed() => Steps.Value.Add($"{Who} destroyed");
    }

    sealed class HidesItself : Teller
    {
        protected override void Created()
        {
            base.Created();
            Object.Active = false;
        }
    }

    void Happened(params string[] expected)
    {
        Assert.Equal(expected, Steps.Value);
        Steps.Value.Clear();
    }

    [Fact]
    public void LifeOfAComponent()
    {
        SceneObject parent = new("parent");
        SceneObject child = new("child", parent);
        child.Add<Teller>();
        Happened("child created", "child enabled");
        Frames(2);
        Happened("child started", "child frame", "child frame");
        child.Active = true;
        parent.Active = false;
        // The child is already out of sight through its parent, so its own flag adds no second
        // "disabled". It does keep the child hidden when the parent is shown again.
        child.Active = false;
        Happened("child disabled");
        parent.Active = true;
        Frames();
        Happened();
        child.Active = true;
        Frames();
        // Started comes once in a life, so it is not told again here.
        Happened("child enabled", "child frame");
        parent.Destroy();
        Happened("child disabled", "child destroyed");
    }

    [Fact]
    public void AHiddenObjectIsCreatedWhenItIsFirstShown()
    {
        SceneObject hidden = new("hidden") { Active = false };
        hidden.Add<Teller>();
        Happened();
        hidden.Active = true;
        Happened("hidden created", "hidden enabled");
    }

    [Fact]
    public void AScreenThatHidesItselfWhileItIsCreatedIsCreatedWhole()
    {
        Layout screen = new("<HidesItself name='screen'><Teller name='row'/><Teller name='later' hidden='true'/></HidesItself>");
        SceneObject made = screen.Make();
        // The row is created although its screen has already hidden itself, but nothing is enabled
        // yet. "later" is hidden by its own flag and is not created even when the screen is shown.
        Happened("screen created", "row created");
        made.Active = true;
        Happened("screen enabled", "row enabled");
    }

    sealed class ClearsUp : Component
    {
        protected override void Disabled() => Object.Child(0).Destroy();
    }

    /// <summary>Otherwise it would be drawn for ever.</summary>
    [Fact]
    public void WhatIsDestroyedWhileAllAboveIsHiddenLeavesTheSceneToo()
    {
        SceneObject screen = new("screen");
        screen.Add<ClearsUp>();
        new SceneObject("page", screen).Add<Teller>();
        // This calls ClearsUp.Disabled, which destroys the page while the hiding is still under
        // way. The page must still be told of both, disabled before destroyed.
        screen.Active = false;
        Frames();
        Happened("page created", "page enabled", "page disabled", "page destroyed");
        Assert.Empty(World.Scene.All<Teller>(alsoHidden: true));
    }

    [Fact]
    public void TheDestroyedIsNone()
    {
        SceneObject parent = new("parent");
        SceneObject child = new("child", parent);
        Teller component = child.Add<Teller>();
        Dictionary<Component, int> known = new() { [component] = 1 };
        parent.Destroy();
        Assert.True(parent == null);
        Assert.True(child == null);
        Assert.True(component == null);
        Assert.False(component != null);
        // Assert.Null looks at the reference and not at the == of the class, so Alive has to
        // return a real null.
        Assert.Null(component.Alive());
        // Hash and equality must outlast the end, or a dictionary could no longer find its own
        // key.
        Assert.Equal(1, known[component!]);
    }

    [Fact]
    public void TheSceneGoesAndTheKeptStay()
    {
        SceneObject kept = new("kept"), gone = new("gone");
        kept.Keep();
        World.Scene.Open("next", new Layout("<Object name='new'/>"));
        Assert.True(gone == null);
        Assert.NotNull(World.Scene.Find("new"));
        Assert.True(World.Scene.Find("kept") == kept);
    }

    /// <summary>
    /// In the last row the turn about z comes first and takes (10, 0, 0) to (0, 10, 0), which the
    /// half turn about y leaves alone. With y first the result would be (0, -10, 0).
    /// </summary>
    [Theory]
    [InlineData(0, 0, 90, 10, 0, 0, 0, 10, 0)]
    [InlineData(0, 180, 0, 10, 0, 5, -10, 0, -5)] // turned round: what was nearer is farther
    [InlineData(53, 0, 0, 0, 10, 0, 0, 6.018f, 7.986f)]
    [InlineData(0, 180, 90, 10, 0, 0, 0, 10, 0)]
    public void TurnsAboutEveryAxis(float x, float y, float z, float px, float py, float pz, float wx, float wy, float wz)
    {
        SceneObject turned = new("turned");
        turned.Pose.Angles = new Vector3(x, y, z);
        Vector3 at = turned.Pose.PointToWorld(new Vector3(px, py, pz));
        Assert.True((at - new Vector3(wx, wy, wz)).Length() < 0.01f, at.ToString());
        Assert.True((turned.Pose.FromWorld(at) - new Vector3(px, py, pz)).Length() < 0.01f);
        // The angles read back may differ from those set, so the place of a point is compared and
        // not the angles.
        turned.Pose.Turn = turned.Pose.Turn;
        Assert.True((turned.Pose.PointToWorld(new Vector3(px, py, pz)) - at).Length() < 0.01f, "angles survive the way back");
    }

    [Fact]
    public void PlacesBelowAnAxisWithoutSize()
    {
        SceneObject flat = new("flat");
        flat.Pose.Position = new Vector3(100, 0, 7);
        flat.Pose.Scale = new Vector3(2, 2, 0);
        SceneObject child = new("child", flat);
        child.Pose.WorldPosition = new Vector3(110, 20, 7);
        // (110 - 100) / 2 is 5 and 20 / 2 is 10. Along z the scale is 0, and 0 / 0 would be NaN,
        // so the place there has to be 0.
        Assert.Equal(new Vector3(5, 10, 0), child.Pose.Position);
        child.SetParent(null, keepPlace: true);
        Assert.Equal(new Vector3(110, 20, 7), child.Pose.Position);
    }

    [Fact]
    public void WorldsDoNotMeet()
    {
        World other = new();
        using (other.Enter())
        {
            new SceneObject("there").Add<Teller>();
            Assert.Equal(["there created", "there enabled"], Steps.Value);
        }
        // Back in the first world, whose own list stayed empty.
        Happened();
        Assert.Null(World.Scene.Find("there"));
    }

    [Fact]
    public void ManyObjectsLeaveAtOnce()
    {
        SceneObject[] all = [.. Enumerable.Range(0, 100).Select(i => new SceneObject($"{i}"))];
        foreach (SceneObject one in all)
            one.Add<Teller>();
        Frames();
        // 99 objects go before the next frame. The one spared is the last, which must be neither
        // skipped nor called twice once the others are taken out.
        foreach (SceneObject one in all[..^1])
            one.Destroy();
        Frames();
        Steps.Value.Clear();
        Frames();
        Happened("99 frame");
    }
}
