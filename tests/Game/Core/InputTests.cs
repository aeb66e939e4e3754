/*
 * Plays fingers from short scripts and checks what the listeners of InputManager are told. Begin,
 * Move and End are the listeners; they write each call through Tell into the list Told, which the
 * tests compare with Tells or by hand. The last test looks at the particle effect that a touch
 * leaves on the screen.
 */
namespace Cairnwake.Tests;

/// <summary>Touches as scenes and battles hear them.</summary>
public sealed class InputTests : ScreenTest
{
    static InputManager Input => InputManager.Instance;

    void Begin(List<TouchArgument> args) => Tell("begin", args);
    void Move(List<TouchArgument> args) => Tell("move", args);
    void End(List<TouchArgument> args) => Tell("end", args);

    /// <summary>
    /// Positions arrive in pixels of a 1280 by 720 screen. Taking off 640 and 360 gives them from
    /// the centre, as the finger scripts write them.
    /// </summary>
    void Tell(string what, List<TouchArgument> args) =>
        Told.Add($"{what}: {string.Join(", ", args.Select(touch => $"{touch.TouchID} {touch.Phase} {touch.Position.X - 640},{touch.Position.Y - 360} by {touch.DeltaPosition.X},{touch.DeltaPosition.Y}"))}");

    /// <summary>Every call brings the whole list. A button that is held down moves in every frame, or nobody would notice how long.</summary>
    [Theory]
    [InlineData("down 5,5; wait 2; move 8,9; up", "begin: 0 Began 5,5 by 0,0 | move: 0 Moved 5,5 by 0,0 | move: 0 Moved 5,5 by 0,0 | move: 0 Moved 8,9 by 3,4 | end: 0 Ended 8,9 by 0,0")]
    [InlineData("down 5,5; cancel; wait 2", "begin: 0 Began 5,5 by 0,0")]
    [InlineData("wait 2", "")]
    public void Touches_are_told_in_order(string steps, string told)
    {
        // Two waits give two moves by 0,0, then the way from 5,5 to 8,9 is told as 3,4. After a
        // cancel no end is told.
        Input.RegistTouchEvent(Begin, Move, End);
        Finger(steps);
        Assert.Equal(told, string.Join(" | ", Told));
    }

    [Fact]
    public void Two_fingers_of_one_frame_are_told_together()
    {
        Input.RegistTouchEvent(Begin, Move, End);
        Finger("down 1,1", id: 1);
        Told.Clear();
        // The plus keeps the frame from passing, so this finger's up and the other's down fall
        // together.
        Finger("+up", id: 1);
        Finger("down 2,2", id: 2);
        Tells("begin: 1 Ended 1,1 by 0,0, 2 Began 2,2 by 0,0", "end: 1 Ended 1,1 by 0,0, 2 Began 2,2 by 0,0");
        Frames(); // a finger that rests says nothing
        Tells();
    }

    [Fact]
    public void Who_listens_twice_hears_twice_until_it_leaves()
    {
        // Leaving without having come does no harm.
        Input.CancelTouchEvent(Begin, Move, End);
        Input.RegistTouchEvent(Begin, null, null);
        Input.RegistTouchEvent(Begin, null, null);
        // Each cancel takes away one registration, not both, so the calls go from 2 to 1 to 0.
        foreach (int times in (int[])[2, 1, 0])
        {
            Finger("down 0,0; up");
            Assert.Equal(times, Told.Count);
            Told.Clear();
            Input.CancelTouchEvent(Begin, null, null);
        }
    }

    /// <summary>It lies where the finger is, and only where no battle is disturbed.</summary>
    [Theory]
    [InlineData(typeof(SceneEntrance), false)]
    [InlineData(typeof(SceneTitle), true)]
    [InlineData(typeof(SceneDungeon), false)]
    public void A_touch_sparkles(Type scene, bool sparkles)
    {
        Stage.Add<DungeonUICamera>();
        new SceneObject("touches").Add<TouchEffect>();
        TQSceneManager scenes = TQSceneManager.Instance;
        // Set by reflection, so that the scene counts as the current one without being loaded or
        // entered.
        typeof(TQSceneManager).GetProperty(nameof(scenes.CurrentScene))!.SetValue(scenes, Activator.CreateInstance(scene));
        Finger("down 100,-50");
        Assert.Equal(sparkles ? ["100,-50"] : [], World.Scene.All<ParticleEffect>().Select(effect => $"{effect.Position.X},{effect.Position.Y}"));
    }
}
