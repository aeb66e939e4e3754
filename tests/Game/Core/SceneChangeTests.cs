/*
 * Sends TQSceneManager from scene to scene and checks the order in which the scenes are called.
 * Two probe scenes write each call into the list Told, and Tells compares it and empties it for
 * the next check. The constructor brings each test into the Wood, fully loaded, so the tests start
 * from a running scene.
 */
namespace Cairnwake.Tests;

public sealed class SceneChangeTests : ScreenTest
{
    /// <summary>Tells what happens to it. It takes half a second to load and then counts for ever.</summary>
    abstract class Probe(List<string> told) : SceneBase
    {
        public override Steps LoadObject()
        {
            told.Add($"{SceneName} loads");
            yield return Wait.Game(0.5f);
        }

        public override Steps OnEnter_C()
        {
            told.Add($"{SceneName} runs");
            // The routine has no end of its own. The finally runs only when the manager disposes
            // of it, so the line it writes shows that the routine was really ended.
            try
            {
                while (true)
                    yield return Wait.Frame;
            }
            finally
            {
                told.Add($"{SceneName} stops");
            }
        }

        public override void OnExit_I() => told.Add($"{SceneName} is left");
        public override void TouchBegin(List<TouchArgument> args) => told.Add($"{SceneName} is touched");
    }

    /// <summary>
    /// The class name is what MoveScene finds the scene by.
    /// </summary>
    sealed class Wood(List<string> told) : Probe(told);

    sealed class Cave(List<string> told) : Probe(told);

    static TQSceneManager Scenes => TQSceneManager.Instance;

    public SceneChangeTests()
    {
        Scenes.AddScene(new Wood(Told));
        Scenes.AddScene(new Cave(Told));
        Scenes.MoveScene("Wood");
        Seconds(2);
        Tells("Wood loads", "Wood runs");
    }

    [Fact]
    public void The_old_scene_ends_before_the_new_one_begins()
    {
        SceneObject left = new("left"), kept = new("kept");
        kept.Keep();
        Finger("down 0,0; up");
        Scenes.MoveScene("Cave");
        // The call itself ends the old scene and makes the new one current; loading takes place in
        // later frames.
        Assert.Equal((true, "Cave", true), (Scenes.IsSceneLoading, Scenes.CurrentScene!.SceneName, Hub.IsLoadingActive()));
        Finger("down 0,0; up"); // nobody hears it
        Tells("Wood is touched", "Wood stops", "Wood is left");
        Seconds(0.5f);
        // A destroyed object compares equal to null though the variable still holds it. Only the
        // one marked with Keep outlives the change.
        Assert.Equal((true, false), (left == null, kept == null));
        Assert.True(Scenes.IsSceneLoading);
        Seconds(2);
        Tells("Cave loads", "Cave runs");
        Assert.Equal((false, false), (Scenes.IsSceneLoading, Hub.IsLoadingActive()));
    }

    [Fact]
    public void Another_change_takes_the_place_of_one_that_runs()
    {
        Scenes.MoveScene("Cave");
        // Long enough for the Cave to begin loading, too short for it to run. So it is left
        // without ever having stopped.
        Seconds(0.6f);
        Scenes.MoveScene("Wood");
        Seconds(3);
        Tells("Wood stops", "Wood is left", "Cave loads", "Cave is left", "Wood loads", "Wood runs");
        Assert.False(Scenes.IsSceneLoading || Hub.IsLoadingActive());
    }

    [Fact]
    public void Nowhere_and_here_are_no_ways()
    {
        // An unknown name is passed over without a word, the current scene with a line in the log.
        Scenes.MoveScene("Nowhere");
        World.Log.Expect("same scene");
        Scenes.MoveScene("Wood");
        Seconds(1);
        Tells();
        Assert.False(Scenes.IsSceneLoading || Hub.IsLoadingActive());
        Assert.Equal("Wood", Scenes.CurrentScene!.SceneName);
    }
}
