/*
 * Checks how timed moves of a pose and fades of a widget run: a test starts them, steps the
 * world's clock by hand and compares the values they have written. xUnit builds the class anew for
 * each case, so the shared object and its world are fresh every time. Callbacks add words to Told,
 * and Tells compares that list and empties it, so a later Tells sees just what came since.
 */
namespace Cairnwake.Tests;

public sealed class TweenTests : WorldTest
{
    readonly SceneObject thing;

    /// <summary>
    /// Made in the constructor's body because a field initialiser would run before WorldTest's
    /// constructor, when the world is not yet entered.
    /// </summary>
    public TweenTests() => thing = new SceneObject("thing");

    Pose Pose => thing.Pose;

    /// <summary>
    /// QuadOut, for one, gives 1 - 0.75 * 0.75 = 0.4375 after a quarter of the time. BackIn first
    /// falls below the start and BackOut passes the target, so values outside 0 to 1 are right. The
    /// end is compared without tolerance.
    /// </summary>
    [Theory]
    [InlineData(Curve.QuadOut, 0.4375f, 0.75f)]
    [InlineData(Curve.Linear, 0.25f, 0.5f)]
    [InlineData(Curve.SineIn, 0.0761f, 0.2929f)]
    [InlineData(Curve.SineOut, 0.3827f, 0.7071f)]
    [InlineData(Curve.SineInOut, 0.1464f, 0.5f)]
    [InlineData(Curve.CubicIn, 0.0156f, 0.125f)]
    [InlineData(Curve.CubicOut, 0.5781f, 0.875f)]
    [InlineData(Curve.BackIn, -0.0641f, -0.0877f)]
    [InlineData(Curve.BackOut, 0.8174f, 1.0877f)]
    public void Curves(Curve curve, float quarter, float half)
    {
        Pose.MoveXTo(1, 0.4f, curve);
        Seconds(0.1f);
        Assert.Equal(quarter, Pose.X, 0.001f);
        Seconds(0.1f);
        Assert.Equal(half, Pose.X, 0.001f);
        Seconds(0.2f);
        Assert.Equal(1, Pose.X);
    }

    /// <summary>What the object's x is after each tenth of a second.</summary>
    void XEachTenth(params float[] expected)
    {
        foreach (float x in expected)
        {
            Seconds(0.1f);
            Assert.Equal(x, Pose.X, 0.01f);
        }
    }

    [Fact]
    public void DelayThenFromWhatIsThere()
    {
        // The start is read when the delay is over, not at the call: from the 10 set afterwards,
        // half of the way is 15.
        Pose.MoveXTo(20, 0.2f, Curve.Linear, delay: 0.1f);
        Pose.X = 10;
        XEachTenth(10, 15, 20, 20);
    }

    [Fact]
    public void RepeatsAndSwings()
    {
        // Where one round meets the next, the new start counts: x reads 0 after 0.2 seconds and 10
        // after the last round. A swing counts each way as one.
        Pose.MoveXTo(10, 0.2f, Curve.Linear).Repeat(2);
        XEachTenth(5, 0, 5, 10, 10);
        Pose.X = 0;
        Pose.MoveXTo(10, 0.2f, Curve.Linear).Swing(2);
        XEachTenth(5, 10, 5, 0, 0);
        Tween endless = Pose.MoveXTo(10, 0.2f, Curve.Linear).Swing();
        XEachTenth(5, 10, 5, 0, 5);
        endless.Finish();
        Assert.Equal(10, Pose.X);
        XEachTenth(10);
    }

    [Fact]
    public void ANewMoveTakesItsAxesOver()
    {
        Pose.MoveTo(new Vector3(10, 10, 0), 0.2f, Curve.Linear);
        Seconds(0.1f);
        // A move in its delay takes nothing over yet, so the older one still brings x from 5 to
        // 10.
        Pose.MoveXTo(0, 0.1f, Curve.Linear, delay: 0.1f);
        Seconds(0.1f);
        Assert.Equal(new Vector3(10, 10, 0), Pose.Position);
        Pose.MoveYTo(0, 1, Curve.Linear);
        Pose.MoveYTo(30, 0.1f, Curve.Linear);
        Seconds(0.5f);
        Assert.Equal(new Vector3(0, 30, 0), Pose.Position);
    }

    [Fact]
    public void StopsWhereItStandsOrFinishes()
    {
        Widget faded = thing.Add<Widget>();
        Pose.MoveXTo(10, 0.2f, Curve.Linear).Then(() => Told.Add("moved"));
        Pose.ScaleTo(3, 0.2f, Curve.Linear).Then(() => Told.Add("scaled"));
        faded.FadeTo(0, 0.2f, Curve.Linear).Then(() => Told.Add("faded"));
        Seconds(0.1f);
        // Leaves x at 5 and the scale at 2, halfway, and calls no Then. The widget's fade is not a
        // move of the pose and runs on.
        Pose.StopMoves();
        Seconds(0.3f);
        Assert.Equal((5, 2, 0), (Pose.X, Pose.Scale.X, faded.Alpha));
        Tells("faded");
        Pose.MoveXTo(10, 1).Then(() => Told.Add("moved")).Finish();
        Tells("moved");
        Pose.MoveXTo(20, 1).Then(() => Told.Add("never"));
        Pose.ScaleXTo(20, 1, delay: 1).Then(() => Told.Add("never"));
        // Sets the end values, even of the move still in its delay, but unlike Finish calls no
        // Then.
        World.Tweens.FinishAll();
        Seconds(3);
        Assert.Equal((20, 20), (Pose.X, Pose.Scale.X));
        Tells();
    }

    [Fact]
    public void MovesWaitForTheGameAndFadesDoNot()
    {
        Widget widget = thing.Add<Widget>();
        World.Clock.Speed = 0;
        Pose.MoveXTo(10, 0.1f);
        Pose.ScaleTo(2, 0.1f).OnRealTime();
        widget.ColourTo(new Colour(1, 0, 0, 0.5f), 0.1f);
        Seconds(0.2f);
        Assert.Equal((0, 2), (Pose.X, Pose.Scale.X));
        Assert.Equal(new Colour(1, 0, 0, 0.5f), widget.Colour);
    }

    [Fact]
    public void AWidgetHasOneFadeThatWaits()
    {
        Widget widget = thing.Add<Widget>();
        widget.FadeTo(0, 0.1f, delay: 0.3f); // shown anew before it went
        Seconds(0.2f);
        // Replaces the first fade, which would have ended at 0.4 seconds, and counts its own delay
        // from 0.2: alpha is 1 at 0.4 and 0 at 0.6.
        widget.FadeTo(0, 0.1f, delay: 0.3f);
        Seconds(0.2f);
        Assert.Equal(1, widget.Alpha);
        Seconds(0.2f);
        Assert.Equal(0, widget.Alpha);
    }

    [Fact]
    public void TurnsPastARound()
    {
        Pose.TurnTo(720, 0.4f, Curve.Linear);
        Seconds(0.3f);
        Assert.Equal(540, Pose.Angles.Z, 0.01f);
        Seconds(0.1f);
        // A round takes 0.4 seconds, so half a second is a round and a quarter. The full round
        // drops out again, hence 720 + 90.
        Pose.Spin(0.4f);
        Seconds(0.5f);
        Assert.Equal(720 + 90, Pose.Angles.Z, 0.01f);
    }

    [Fact]
    public void AShakeComesOnTopOfAMoveAndLeavesNoTrace()
    {
        Pose.Shake(1, 6);
        Pose.MoveXTo(100, 0.5f, Curve.Linear);
        float farthest = 0;
        for (int i = 0; i < 30; i++)
        {
            Frames();
            farthest = Math.Max(farthest, MathF.Abs(Pose.X - (i + 1) / 30f * 100));
        }
        Assert.InRange(farthest, 1, 6);
        Pose.Y = 7; // set by somebody else meanwhile
        Pose.X = 50;
        // Time for the shake to run out. It must take back its own offset alone, for restoring a
        // remembered place would undo the 50 and the 7.
        Frames(60);
        Assert.Equal(new Vector3(50, 7, 0), Pose.Position);
    }

    /// <summary>A routine that waits as long as a move takes finds it finished, and what it then sets stays.</summary>
    [Fact]
    public void RoutinesWaitForMoves()
    {
        World.Routines.Run(Walk());
        Seconds(1);
        Assert.Equal(-1, Pose.X);
        Tells("10", "20", "stopped at 20");

        Steps Walk()
        {
            Pose.MoveXTo(10, 0.3f);
            yield return Wait.Game(0.3f);
            Told.Add($"{Pose.X}");
            yield return Pose.MoveXTo(20, 0.2f);
            Told.Add($"{Pose.X}");
            Tween stopped = Pose.MoveXTo(30, 0.2f);
            stopped.Stop();
            // A wait for a tween that is already over must end, or the routine would stay here and
            // the third word be missing.
            yield return stopped;
            Told.Add($"stopped at {Pose.X}");
            Pose.MoveXTo(30, 0.1f);
            yield return Wait.Game(0.1f);
            Pose.X = -1;
        }
    }

    [Fact]
    public void EndsWithItsObject()
    {
        Widget widget = thing.Add<Widget>();
        // One frame covers this whole tween, so its callback hears the end value 1 and not the
        // start value 0.
        World.Tweens.Number(widget, 0, 1, 0.1f, value => Told.Add($"{value:0}"));
        widget.FadeTo(0, 1).Then(() => Told.Add("never"));
        Tween moves = Pose.MoveXTo(1, 1).Then(() => Told.Add("never"));
        Seconds(0.1f);
        thing.Destroy();
        Seconds(2);
        Tells("1");
        Assert.True(moves.IsOver);
    }
}
