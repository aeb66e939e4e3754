/*
 * Plays clips of a small rig, written as text, on a SkeletonObject and checks completion, cues,
 * look and tint. Every test gets its own object and must call Init, mostly through Show, before it
 * plays anything. Time passes only through Frames, given a number of frames and mostly the seconds
 * of each, so the expected values follow from the clips' lengths.
 */
namespace Cairnwake.Tests;

public sealed class SkeletonTests : ScreenTest
{
    /// <summary>
    /// The clips "blow" and "faint" have cues at their very start. The values in "faint" are below
    /// zero, too large, not a number or missing, and none of them may dissolve the figure.
    /// </summary>
    const string Rig = """
        bone root - 0 0
        bone weapon1 root 30 40
        slot body root quiver
        skin gold
        part body sword
        clip idle1 1 loop blend 0
        clip damage1 0.4 blend 0
        clip blow 0.1 blend 0
            0 !play_es(Sound/se_button) !dissolve(0.5)
        clip faint 0.1 blend 0
            0 !dissolve(-1) !dissolve(1e1) !dissolve(NaN) !dissolve()
        """;

    readonly SkeletonObject skeleton;

    public SkeletonTests() => skeleton = new SceneObject("hero").Add<SkeletonObject>();

    void Show(bool isUI = false) => skeleton.Init(new FigureData(Rig), false, isUI);

    [Fact]
    public void It_is_complete_with_the_first_round_of_what_was_queued_last()
    {
        Show();
        // Before anything is played, it counts as complete.
        Assert.True(skeleton.IsCompleteAnimation());
        Assert.True(skeleton.SetAnimation("damage1", false, false));
        Assert.True(skeleton.AddAnimation("idle1", true));
        // After half a second damage1, 0.4 long, is over and idle1 has run for 0.1 of its 1
        // second, so it isn't complete yet.
        Frames(1, 0.5f);
        Assert.Equal(("idle1", false), (skeleton.CurrentAniName, skeleton.IsCompleteAnimation()));
        // The rig has no such clip: both calls return false and idle1 plays on undisturbed.
        Assert.False(skeleton.SetAnimation("dance", false, false));
        Assert.False(skeleton.AddAnimation("dance", false));
        // One more second finishes the first round of idle1; it counts as complete although it
        // loops.
        Frames(1, 1f);
        Assert.Equal(("idle1", true), (skeleton.CurrentAniName, skeleton.IsCompleteAnimation()));
    }

    /// <summary>The same clips on a screen only move.</summary>
    [Theory]
    [InlineData("blow", false, true)]
    [InlineData("blow", true, false)]
    [InlineData("faint", false, false)]
    public void Battle_clips_do_what_their_cues_ask_for(string clip, bool isUI, bool acts)
    {
        Show(isUI);
        skeleton.SetAnimation(clip, false, false);
        // Two seconds in all, far longer than the clip, so that a dissolve has time to reach its
        // end at 1.
        Frames(20, 0.1f);
        Assert.Equal(acts, SoundManager.Instance.LastAddedSound != null);
        Assert.Equal(acts ? 1 : 0, skeleton.Figure.Look.Dissolved);
    }

    [Fact]
    public void Another_figure_takes_off_the_look_and_the_listeners_of_the_one_before()
    {
        Show();
        skeleton.AddEvent((_, cue) => Told.Add(cue.Name));
        skeleton.SetGrayScale(true, 0.5f, 0.6f);
        skeleton.SetColor(Colour.Clear);
        skeleton.SetAdditiveColor(Colour.White);
        skeleton.PauseAnimation();
        // A change of skin keeps the grey and the brightness; only the second Init resets them,
        // along with tint, speed and skin.
        Assert.True(skeleton.SetSkin("gold"));
        Assert.Equal((0.5f, 0.6f), (skeleton.Figure.Look.Grey, skeleton.Figure.Look.Brightness));
        Show();
        Assert.Equal((Look.Plain, Colour.White, 1f, "default"), (skeleton.Figure.Look, skeleton.Figure.Tint, skeleton.TimeScale, skeleton.GetSkinName()));
        skeleton.SetAnimation("faint", false, false);
        Frames();
        // Nothing may have been told: the clip has cues, but the listener belonged to the figure
        // before.
        Tells();
    }

    [Fact]
    public void The_tint_fades_and_blinks_until_it_is_stopped()
    {
        Show();
        skeleton.SetColor(new Colour(0, 0, 0, 1), 0.5f, eEASE_SETUP.eEASE_SETUP_LINEAR);
        // After 0.4 of 0.5 seconds a fade from white to black has 0.2 left; the next two frames go
        // past its end, and it must stop at 0.
        Frames(4, 0.1f);
        Assert.InRange(skeleton.Figure.Tint.R, 0.1f, 0.3f);
        Frames(2, 0.1f);
        Assert.Equal(0, skeleton.Figure.Tint.R);
        skeleton.BlinkColor(new Colour(0, 0, 0, 1), Colour.White);
        // Each way between the colours takes 0.3 seconds, so steps of 0.15 show the middle and the
        // ends by turns, starting from black.
        float[] reds = [.. Enumerable.Range(0, 8).Select(_ => { Frames(1, 0.15f); return MathF.Round(skeleton.Figure.Tint.R, 2); })];
        Assert.Equal([0.5f, 1, 0.5f, 0, 0.5f, 1, 0.5f, 0], reds);
        Frames(1, 0.15f);
        // Stopped halfway, the tint stays at 0.5; had it gone on, the next frame would show 1.
        skeleton.StopBlinkColor();
        Frames(1, 0.15f);
        Assert.Equal(0.5f, skeleton.Figure.Tint.R, 2);
    }

    /// <summary>Lists are filled before they are shown.</summary>
    [Fact]
    public void It_can_be_set_up_while_it_is_hidden()
    {
        SceneObject box = new("box") { Active = false };
        SkeletonObject hidden = new SceneObject("hero", box).Add<SkeletonObject>();
        hidden.Init(new FigureData(Rig), false, true);
        // A clip can be chosen while the parent is inactive, and once shown it runs from its
        // start: half a second later the track stands at 0.5.
        Assert.True(hidden.SetAnimation("idle1", true, false));
        box.Active = true;
        Frames(1, 0.5f);
        Assert.Equal(0.5f, hidden.TrackTime, 3);
        Assert.Equal(new Vector3(30, 40, 0), hidden.GetBonePosition("weapon1"));
        // A bone that the rig doesn't have gives the zero position and no error.
        Assert.Equal(Vector3.Zero, hidden.GetBonePosition("eff_jar"));
    }
}
