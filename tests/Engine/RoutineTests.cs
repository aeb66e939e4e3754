/*
 * Checks when the steps of a routine run, in what order, and what ends them. Say builds a routine
 * that notes in Told its start, the waits it got past and its end. A test starts such routines
 * through host or World.Routines, lets frames or seconds pass and compares the notes with Tells,
 * which sees only what came since the last call, so the passing of time between two calls decides
 * what belongs in the second.
 */
namespace Cairnwake.Tests;

public sealed class RoutineTests : WorldTest
{
    sealed class Host : Component;

    readonly Host host;

    public RoutineTests() => host = new SceneObject("host").Add<Host>();

    Steps Say(string name, params Wait[] waits)
    {
        try
        {
            Told.Add($"{name} 0");
            for (int i = 0; i < waits.Length; i++)
            {
                yield return waits[i];
                Told.Add($"{name} {i + 1}");
            }
        }
        finally
        {
            // Also runs when the routine is stopped halfway, so "over" without the last number
            // before it means that it was cut short.
            Told.Add($"{name} over");
        }
    }

    [Fact]
    public void RunsUpToItsFirstWaitInsideTheStart()
    {
        host.Run(Say("a", Wait.Frame, Wait.Frame));
        host.Run(Say("b", Wait.FrameEnd, Wait.FrameEnd));
        Tells("a 0", "b 0");
        Frames();
        Tells("a 1", "b 1");
        Frames();
        Tells("a 2", "a over", "b 2", "b over");
    }

    [Fact]
    public void WaitsOfBothClocks()
    {
        host.Run(Say("game", Wait.Game(0.5f), Wait.Game(0)));
        host.Run(Say("real", Wait.Real(0.5f)));
        Told.Clear();
        // At half speed the game wait of 0.5 takes one real second: 0.4 + 0.1 + 0.5 below.
        // Wait.Game(0) after it still costs a frame.
        World.Clock.Speed = 0.5f;
        Seconds(0.4f);
        Tells();
        Seconds(0.1f);
        Tells("real 1", "real over");
        Seconds(0.5f);
        Tells("game 1");
        Frames();
        Tells("game 2", "game over");
    }

    [Fact]
    public void WaitingForAnotherCostsAFrameOnlyWhileItRuns()
    {
        Routine over = host.Run(Say("over"));
        Routine running = host.Run(Say("running", Wait.Frame));
        // null and a routine that is already over are passed at once, hence "after 2" inside the
        // start. The wait for "running" ends only in the frame after that routine did.
        host.Run(Say("after", null, over, running));
        Tells("over 0", "over over", "running 0", "after 0", "after 1", "after 2");
        Frames();
        Tells("running 1", "running over");
        Frames();
        Tells("after 3", "after over");
    }

    [Fact]
    public void StoppingNeverReleasesAWaiter()
    {
        Routine stopped = host.Run(Say("stopped", Wait.Frame));
        host.Run(Say("waiter", stopped));
        Told.Clear();
        stopped.Stop();
        stopped.Stop();
        Frames(5);
        Tells("stopped over");
    }

    [Fact]
    public void EndsWithItsHostButFinishesTheStepThatHidesIt()
    {
        host.Run(Hide());
        host.Run(Say("other", Wait.Frame, Wait.Frame));
        World.Routines.Run(Say("free", Wait.Frame, Wait.Frame));
        Told.Clear();
        Frames(3);
        Tells("hidden", "other over", "free 1", "free 2", "free over");
        Assert.True(host.Run(Say("never")).IsOver);
        Tells();

        Steps Hide()
        {
            yield return Wait.Frame;
            host.Object.Active = false;
            // Put at the front, so that the list is the same whether "other" ends inside the line
            // above or after this step.
            Told.Insert(0, "hidden");
            yield return Wait.Frame;
            Told.Add("after its host was hidden");
        }
    }

    [Fact]
    public void AnExceptionEndsOneRoutineAndReleasesWhoWaits()
    {
        World.Log.Expect("broken on purpose");
        Routine broken = host.Run(Break());
        host.Run(Say("waiter", broken));
        Told.Clear();
        Frames(2);
        Tells("waiter 1", "waiter over");

        static Steps Break()
        {
            // Without this wait the routine would break before "waiter" could wait for it.
            yield return Wait.Frame;
            throw new InvalidOperationException("broken on purpose");
        }
    }

    [Fact]
    public void StopAllSparesRoutinesOfOthersOnTheSameObject()
    {
        Host second = host.Object.Add<Host>();
        host.Run(Say("mine", Wait.Frame));
        second.Run(Say("other", Wait.Frame));
        World.Routines.Run(Say("bound", Wait.Frame), host.Object);
        Told.Clear();
        host.StopAll();
        Frames();
        Tells("mine over", "other 1", "other over", "bound 1", "bound over");
    }

    [Fact]
    public void AwaitedWorkGoesOnInsideTheFrame()
    {
        TaskCompletionSource answer = new();
        Work();
        Thread other = new(answer.SetResult);
        other.Start();
        // Join makes sure the answer is given before the check, which shows that Work is not
        // resumed on the other thread but in the next frame.
        other.Join();
        Tells("asked");
        Frames();
        Tells("answered in frame 1");

        async void Work()
        {
            Told.Add("asked");
            await answer.Task;
            Told.Add($"answered in frame {World.Current.Clock.FrameNumber}");
        }
    }
}
