/*
 * Drives the ease curves on their own with seconds given by hand, and then the manager that runs
 * them on scene objects frame by frame. Requests go through Move, which packs them into a hash;
 * Frames then lets time pass, and poses or components are read afterwards. The later tests are
 * about how a move ends: when its time is up, through EndEase or EndAllEase, or together with its
 * object.
 */
namespace Cairnwake.Tests;

public sealed class EaseTests : WorldTest
{
    static EaseManager Manager => EaseManager.Instance;

    /// <summary>
    /// The hash names the sine curve but a linear set-up, so progress equals the share of time that
    /// has passed and the expected values are easy to work out. The target value goes by a
    /// different name from type to type, hence the key.
    /// </summary>
    static void Move(SceneObject target, string type, string key, object to, float time = 1) =>
        Manager.Ease(target, UtilFunc.CreateHash("ease", eEASE.eEASE_SINE, "type", type, "time", time, "setuptype", eEASE_SETUP.eEASE_SETUP_LINEAR, key, to));

    /// <summary>From 0 to 1 within a second, at a half unless it is said.</summary>
    [Theory]
    [InlineData(eEASE.eEASE_SINE, 0.29289323, 0.70710678, 0.5)]
    [InlineData(eEASE.eEASE_CUBIC, 0.125, 0.875, 0.5)]
    [InlineData(eEASE.eEASE_CIRCLE, 0.13397460, 0.86602540, 0.5)]
    [InlineData(eEASE.eEASE_BACK, -0.0876975, 1.0876975, 0.5)]
    [InlineData(eEASE.eEASE_BOUNCE, 0.234375, 0.765625, 0.5)]
    [InlineData(eEASE.eEASE_ELASTIC, -0.015625, 1.015625, 0.5)]
    [InlineData(eEASE.eEASE_SINE, 0.07612047, 0.38268343, 0.14644661, 0.25)]
    [InlineData(eEASE.eEASE_CUBIC, 0.015625, 0.578125, 0.0625, 0.25)]
    [InlineData(eEASE.eEASE_CIRCLE, 0.03175416, 0.66143783, 0.0669873, 0.25)]
    [InlineData(eEASE.eEASE_BACK, -0.06413656, 0.81740969, -0.09968184, 0.25)]
    [InlineData(eEASE.eEASE_BOUNCE, 0.02734375, 0.47265625, 0.1171875, 0.25)]
    public void Curves(eEASE kind, double easeIn, double easeOut, double easeInOut, float at = 0.5f)
    {
        (eEASE_SETUP, double)[] cases = [(eEASE_SETUP.eEASE_SETUP_IN, easeIn), (eEASE_SETUP.eEASE_SETUP_OUT, easeOut), (eEASE_SETUP.eEASE_SETUP_IN_OUT, easeInOut), (eEASE_SETUP.eEASE_SETUP_LINEAR, at)];
        // One ease serves the four directions in turn, so SetUp has to forget the time of the run
        // before.
        EaseBase ease = EaseManager.CreateEase(kind)!;
        foreach ((eEASE_SETUP direction, double expected) in cases)
        {
            ease.SetUp(0, 1, 1, direction);
            Assert.False(ease.Ease(at));
            // In and out mirror each other: at a half the cubic gives 0.125 and 0.875. In-out at a
            // quarter is half of in at a half, 0.125 / 2 = 0.0625, except for the back curve,
            // which dips deeper there.
            Assert.Equal(expected, ease.Value1, 1e-6);
            // The same way from elsewhere, longer and back.
            ease.SetUp(new Vector2(5, 5), new Vector2(5, -15), 4, direction);
            // The same share of four seconds. The cubic's 0.125 gives 5 - 20 * 0.125 = 2.5 for Y,
            // while X starts where it ends and has to stay at 5.
            ease.Ease(at * 4);
            Assert.Equal(5, ease.Value2.X, 4);
            Assert.Equal(5 - 20 * expected, ease.Value2.Y, 4);
            // This step is longer than the time that is left, and the end must still be met
            // exactly.
            Assert.True(ease.Ease(4));
            Assert.Equal(new Vector2(5, -15), ease.Value2);
        }
    }

    [Fact]
    public void A_curve_is_zero_before_its_first_step_and_stays_at_its_end()
    {
        EaseBase ease = new();
        ease.SetUp(10, 20, 2, eEASE_SETUP.eEASE_SETUP_LINEAR);
        List<(float, bool, float)> steps = [(ease.Value1, false, ease.CalCompleteValue())];
        // Four steps of 0.5 fill the two seconds. The fifth must neither overshoot nor take back
        // the true.
        for (int i = 0; i < 5; i++)
        {
            bool done = ease.Ease(0.5f);
            steps.Add((ease.Value1, done, ease.CalCompleteValue()));
        }
        Assert.Equal([(0, false, 0), (12.5f, false, 0.25f), (15, false, 0.5f), (17.5f, false, 0.75f), (20, true, 1), (20, true, 1)], steps);
    }

    /// <summary>The first one also starts the routine that serves them all.</summary>
    [Fact]
    public void Two_moves_of_one_frame_run_side_by_side()
    {
        SceneObject one = new("one"), two = new("two");
        Move(one, "moveto", "position", new Vector3(100, 0, 0));
        Move(two, "x_moveto", "position", 100f);
        // Both moves of this object change one axis each, so neither may overwrite what the other
        // has done. This one is over after five frames, when the first checks come.
        Move(two, "y_moveto", "position", -100f, time: 0.5f);
        Frames(5, 0.1f);
        Assert.Equal(50, one.Pose.X, 3);
        Assert.Equal(50, two.Pose.X, 3);
        Assert.Equal(-100, two.Pose.Y);
        // That makes 1.1 seconds, a frame more than needed, so that the rounding of added tenths
        // cannot leave a move unfinished.
        Frames(6, 0.1f);
        Assert.Equal((100, 100), (one.Pose.X, two.Pose.X));
        Assert.False(Manager.IsEase(one));
    }

    [Fact]
    public void Every_kind_reaches_its_end()
    {
        SceneObject target = new("target", new SceneObject("parent"));
        // The turned parent shows that the angles asked for are those in the world: 90 - 30 leaves
        // 60 in the object's own pose.
        target.Parent!.Pose.Angles = new Vector3(0, 0, 30);
        Picture picture = target.Add<Picture>();
        SoundSource source = target.Add<SoundSource>();
        Move(target, "scaleto", "scale", new Vector3(2, 3, 1));
        Move(target, "rotateto", "angles", new Vector3(0, 0, 90));
        Move(target, "colorto", "color", new Colour(0.2f, 0.4f, 0.6f, 0.8f));
        Move(target, "sizeto", "size", new Vector2(99.9f, 40.5f));
        Move(target, "fillAmount", "amount", 0.25f);
        Move(target, "sound", "volume", 0.5f);
        Move(target, "slider", "value", 0.5f); // has none, and that does no harm
        Move(target, "bezier_moveto", "positions", EaseManager.CalCustomBezierPositions(new Vector3(0, 0, 5), new Vector3(10, 0, 5), 10));
        Frames(5, 0.1f);
        // Halfway along a cubic Bezier curve the four points weigh 1/8, 3/8, 3/8 and 1/8. The
        // points here are 0, -2.5, 5 and 10, which makes 2.1875.
        Assert.Equal(0.125f * 0 + 0.375f * -2.5f + 0.375f * 5 + 0.125f * 10, target.Pose.X, 3);
        // Half of the time is still to come. With true the moves jump to their ends instead of
        // stopping where they are.
        Manager.EndEase(target, true);
        Assert.Equal((new Vector3(10, 0, 5), new Vector3(2, 3, 1)), (target.Pose.Position, target.Pose.Scale));
        Assert.Equal(60, target.Pose.Angles.Z, 3);
        // The picture's size is in whole numbers, and 99.9 is cut to 99, not rounded.
        Assert.Equal((new Colour(0.2f, 0.4f, 0.6f, 0.8f), 99, 40), (picture.Colour, picture.Width, picture.Height));
        Assert.Equal((0.25f, 0.5f), (picture.Amount, source.Volume));
        Assert.False(Manager.IsEase(target));
    }

    [Fact]
    public void A_move_ends_with_its_object_or_where_somebody_ends_it()
    {
        SceneObject[] all = [.. "abcde".Select(name => new SceneObject(name.ToString()))];
        foreach (SceneObject one in all)
            Move(one, "x_moveto", "position", 10f);
        Frames(5, 0.1f);
        // One frame switched off is enough to lose the move: the object stays at 5 after it is
        // active again.
        all[0].Active = false;
        Manager.EndEase(all[1], false);
        Manager.EndEase(all[2], "moveto", true); // another kind
        Manager.EndEase(all[2], "x_moveto", true);
        all[3].Destroy();
        Frames(1, 0.1f);
        all[0].Active = true;
        Frames(1, 0.1f);
        // The fourth object is destroyed and cannot be asked. The last one was left alone and has
        // had seven frames of a tenth, so it stands at 7.
        Assert.Equal([5, 5, 10, 7], [.. new[] { 0, 1, 2, 4 }.Select(i => MathF.Round(all[i].Pose.X, 3))]);
        Manager.EndAllEase(true);
        Assert.Equal(10, all[4].Pose.X);
    }

    /// <summary>What cannot be moved is let pass, and the others go on.</summary>
    [Fact]
    public void A_wrong_request_stops_no_other()
    {
        SceneObject target = new("target");
        Manager.Ease(target, UtilFunc.CreateHash("type", "moveto"));
        Manager.Ease(null, UtilFunc.CreateHash("ease", eEASE.eEASE_SINE));
        // This one gets past the check of the arguments and is turned down with another message,
        // still without leaving a move behind.
        Manager.Ease(target, UtilFunc.CreateHash("ease", eEASE.eEASE_QUAD, "type", "moveto", "time", 1f, "setuptype", eEASE_SETUP.eEASE_SETUP_IN));
        Assert.False(Manager.IsEase(target));
        Assert.Equal(["Ease arguments is wrong", "Ease arguments is wrong", "Wrong ease state"], TQLogManager.Instance.Lines);
        Move(target, "jump", "position", 1f);
        Move(target, "bezier_moveto", "positions", new Vector3[2]);
        // The good request comes last and on the same object, so it would suffer if the two before
        // it stopped the common routine.
        Move(target, "x_moveto", "position", 10f);
        World.Log.Expect("An eased move of target broke off");
        Frames(11, 0.1f);
        Assert.Equal(10, target.Pose.X);
    }
}
