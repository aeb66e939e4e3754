/*
 * Checks animated figures: the order and timing of clips and their cues, bones and what follows
 * them, hit tests against silhouettes, and messages for faulty rigs. The constructor shows a small
 * rig on one figure and records its cues and endings in Told; tests play clips, step time with
 * Frames, and let Tells compare what has been told since it was last asked. Clip times are exact
 * sums, so what is left of a step after one clip's end must turn up in the next.
 */
using System.Text;
using SkiaSharp;

namespace Cairnwake.Tests;

public sealed class FigureTests : WorldTest
{
    const string Rig = """
        scale 2
        faces left
        bone root - 0 0
        bone arm root 10 0
        bone hand arm 0 -20
        clip still 0
        clip walk 1 loop blend 0
            0 !left
            0.5 arm 90 !right(boots;1.5, 2.5)
        clip hit 0.4 blend 0
            0.4 arm 60 !see01 !eff_end
        clip wave 1 blend 0
            1 even hand 100 arm @0,10
        """;

    readonly Figure figure;

    public FigureTests()
    {
        figure = new SceneObject("hero").Add<Figure>();
        // Showing data drops the listeners and the running clip, so Listen has to come after Show,
        // here and whenever a test shows other data.
        figure.Show(new FigureData(Rig));
        Listen();
    }

    void Listen()
    {
        figure.Cued += (playback, cue) => Told.Add($"{playback.Name}:{cue.Name}");
        // The ending is marked when another clip waits or the time is short of the end, so Next
        // must already be set when Completed is raised.
        figure.Completed += playback => Told.Add($"{playback.Name} ended{(playback.Next is null && playback.Time >= playback.End ? "" : ", more to come")}");
    }

    [Fact]
    public void ClipsFollowEachOtherWithoutLosingTime()
    {
        Assert.True(figure.Play("hit"));
        Assert.True(figure.PlayNext("walk", loops: true));
        Frames(1, 0.3f);
        Tells();
        Frames(1, 0.3f);
        Tells("hit:see01", "hit:eff_end", "hit ended, more to come", "walk:left");
        // 0.3 + 0.3 runs 0.2 past the end of hit, and walk starts with that rest.
        Assert.Equal(0.2f, figure.Current()!.Time, 3);
        Frames(1, 0.9f);
        Tells("walk:right", "walk ended", "walk:left");
        // The time of a looping clip runs on over its rounds and is not set back to 0.1.
        Assert.Equal(1.1f, figure.Current()!.Time, 3);
    }

    [Fact]
    public void ALargeStepGivesEveryCueOfEveryRoundInOrder()
    {
        figure.Play("walk", loops: true);
        Frames(1, 2.6f);
        Tells("walk:left", "walk:right", "walk ended", "walk:left", "walk:right", "walk ended", "walk:left", "walk:right");
    }

    [Fact]
    public void WhatWaitsBehindALoopComesAtTheEndOfItsRound()
    {
        figure.Play("walk", loops: true);
        Frames(1, 1.2f);
        Told.Clear();
        figure.PlayNext("hit");
        Frames(1, 0.7f);
        Assert.Equal("walk", figure.Current()!.Name);
        // Walk stood at 1.9 and its round ends at 2, so 0.1 of this step is left for hit.
        Frames(1, 0.2f);
        Assert.Equal("hit", figure.Current()!.Name);
        Assert.Equal(0.1f, figure.Current()!.Time, 3);
        Frames(1, 1);
        Told.Clear();
        // The last clip has long ended, so the next one starts with the next frame.
        figure.PlayNext("wave");
        Frames(1, 0.25f);
        Assert.Equal(0.25f, figure.Current()!.Time, 3);
    }

    [Fact]
    public void AClipWithoutLengthEndsToo()
    {
        figure.Play("still");
        // A loop without length could go round for ever within one frame; it ends once instead.
        figure.PlayNext("still", loops: true);
        Frames();
        Tells("still ended, more to come", "still ended");
        Assert.True(figure.Current()!.IsComplete);
    }

    [Fact]
    public void AMissingClipChangesNothing()
    {
        Assert.False(figure.Play("fly"));
        Assert.False(figure.PlayNext("fly"));
        Assert.Null(figure.Current());
        figure.Play("hit");
        Frames(1, 0.1f);
        Assert.False(figure.Play("fly"));
        Assert.False(figure.PlayNext("fly"));
        Assert.False(figure.Wear("gold"));
        Assert.Equal("hit", figure.Current()!.Name);
        Frames(1, 0.4f);
        Tells("hit:see01", "hit:eff_end", "hit ended");
    }

    [Fact]
    public void AListenerMayChangeEverything()
    {
        // Both cues of hit fall on 0.4. Changing the clip at the first one drops the second, along
        // with hit's ending and the waiting wave, and walk tells nothing before the next frame.
        // Destroying the figure at right likewise silences the rest of a long step.
        figure.Cued += (_, cue) =>
        {
            if (cue.Name == "see01")
                figure.Play("walk", loops: true);
            if (cue.Name == "right")
                figure.Object.Destroy();
        };
        figure.Play("hit");
        figure.PlayNext("wave");
        Frames(1, 0.5f);
        Tells("hit:see01");
        Frames(1, 5);
        Tells("walk:left", "walk:right");
    }

    [Fact]
    public void PausedJumpedAndHidden()
    {
        figure.Play("hit");
        figure.Speed = 0;
        Seconds(1);
        Tells();
        figure.Speed = 33.3f;
        Frames(1, 0.1f);
        Tells("hit:see01", "hit:eff_end", "hit ended");
        figure.Speed = 1;
        // Setting the time back makes an ended clip run again, so its cues at 0.4 are told a
        // second time. While the object is inactive the clip stands still.
        figure.Current()!.Time = 0.3f;
        Assert.False(figure.Current()!.IsComplete);
        figure.Object.Active = false;
        Seconds(1);
        Tells();
        figure.Object.Active = true;
        Frames(1, 0.1f);
        Tells("hit:see01", "hit:eff_end", "hit ended");
        figure.ClearsWhenHidden = true;
        figure.Object.Active = false;
        Assert.Null(figure.Current());
    }

    [Fact]
    public void AnotherFigureForgetsListenersAndClips()
    {
        figure.Play("walk", loops: true);
        // The text builds on the rig that the function hands back, so clips such as hit are there
        // beside the new one.
        figure.Show(new FigureData("like hero\nclip rise 0.1\n 0.1 root 5 !up", _ => new FigureData(Rig)));
        Listen();
        Assert.Null(figure.Current());
        figure.Play("hit");
        Frames(1, 0.4f);
        Tells("hit:see01", "hit:eff_end", "hit ended");
    }

    [Fact]
    public void BonesAndThoseThatFollowThem()
    {
        SceneObject label = new("label");
        label.Pose.Z = 7;
        BoneFollower follower = label.Add<BoneFollower>();
        follower.BoneName = "hand";
        follower.FollowsTurn = true;
        // The hand rests at (10, 0) + (0, -20); doubled and mirrored that is (-20, -40). Halfway
        // through wave the arm is 5 higher, so the hand is at 50 - 40 + 10 = 20, and its turn of
        // 50 degrees is mirrored to -50.
        follower.Figure = figure;
        // Twice the size, mirrored, and where the object stands.
        Assert.Equal(new Vector3(-20, -40, 7), label.Pose.WorldPosition);
        figure.Object.Pose.Position = new Vector3(100, 50, 3);
        figure.Play("wave");
        Frames(1, 0.5f);
        Near(new Vector3(80, 20, 7), label.Pose.WorldPosition);
        Assert.Equal(-50, label.Pose.WorldAngles.Z, 2);
        follower.FollowsZ = true;
        // An unknown bone leaves the follower where it was, even in z, until a known name is set
        // again.
        follower.BoneName = "no such bone";
        Frames(1, 0.5f);
        Near(new Vector3(80, 20, 7), label.Pose.WorldPosition);
        follower.BoneName = "hand";
        Near(new Vector3(80, 30, 3), label.Pose.WorldPosition);
        // Nobody looked meanwhile, and yet it is left where the bone was.
        figure.Object.Pose.Position = default;
        // Switching off first takes over the bone's latest place, and later moves of the figure no
        // longer reach the label.
        follower.On = false;
        figure.Object.Pose.Position = new Vector3(500, 0, 0);
        Near(new Vector3(-20, -20, 0), label.Pose.WorldPosition);
    }

    [Fact]
    public void AnAfterimageStandsAsItsModelDid()
    {
        figure.Play("wave");
        Frames(1, 0.35f);
        Figure image = new SceneObject("image").Add<Figure>();
        image.Show(figure.Data);
        image.Play(figure.Current()!.Name);
        image.Current()!.Time = figure.Current()!.Time;
        // With speed 0 the copied time stays, and the pose depends on clip and time alone, so the
        // two hands can be compared exactly.
        image.Speed = 0;
        Vector3 hand = figure.FindBone("hand")!.Value.WorldPosition;
        Seconds(1);
        Assert.Equal(hand, image.FindBone("hand")!.Value.WorldPosition);
        Assert.NotEqual(hand, figure.FindBone("hand")!.Value.WorldPosition);
    }

    /// <summary>Its picture is empty on the right, and has a hole in the middle of the left half.</summary>
    [Theory]
    [InlineData("scale 1", 1, 1)]
    [InlineData("scale 2\nfaces left", 1, -2)]
    [InlineData("scale 2", -1.5f, -3)]
    public void ItCoversOnlyWhereItIsDrawn(string size, float scale, float across)
    {
        using SKBitmap sheet = new(new SKImageInfo(48, 32));
        sheet.Erase(SKColors.Transparent);
        sheet.Erase(SKColors.Red, new SKRectI(8, 0, 24, 32));
        sheet.Erase(SKColors.Transparent, new SKRectI(16, 8, 24, 16));
        using SKPixmap pixels = sheet.PeekPixels();
        string file = Path.GetTempFileName();
        // The bundle holds an atlas and a silhouette but no image, so the test for cover must do
        // without the picture.
        BundleFile.Write(file, [("atlas", "bodies", Encoding.UTF8.GetBytes("body\t8\t0\t32\t32\t1\t16\t16\t0\t0\t0\t0\n")), ("silhouette", "bodies", Silhouette.Of(pixels))]);
        Assert.NotNull(World.Assets.OpenBundle("bodies", file));
        figure.Show(new FigureData($"{size}\nbone root - 0 0\nslot torso root\npart torso body"));
        figure.Object.Pose.Position = new Vector3(100, 50, 3);
        figure.Object.Pose.Scale = new Vector3(scale, Math.Abs(scale), 1);
        Vector2[] places = [new(-12, 4), new(-4, 4), new(-4, -4), new(12, 4), new(-20, 4)];
        // Bit i stands for place i, lowest first, so 0b00101 means the first and third. The others
        // fall into the hole, the empty right half and beyond the edge. Across is the figure's
        // scale times the object's, negative when mirrored.
        Assert.Equal(0b00101ul, figure.Covered([.. places.Select(place => new Vector2(100, 50) + place * new Vector2(across, Math.Abs(across)))]));
        // The bundle is closed before its file is deleted.
        World.Assets.Close();
        File.Delete(file);
    }

    [Theory]
    [InlineData("bone a - 0 0\nclip x 1\n 0.5 b 3", 2, "no bone b")]
    [InlineData("bone a - 0 0\nbone b c 0 0", 2, "no bone c")]
    [InlineData("bone a - 0 0\nbone b a 0 0\nbone a b 0 0", 3, "stands on")]
    [InlineData("bone a - 0 0\npart head x", 2, "no slot head")]
    [InlineData("bone a - 0 zero", 1, "zero is no number")]
    [InlineData("bone a - 0 0\nclip x 1 lop", 2, "no lop")]
    public void AMistakeSaysItsLine(string text, int line, string what)
    {
        // The data is built outside the assertion, so the fault must come from Check and not from
        // the constructor. Lines count from 1.
        FigureFault fault = Assert.Throws<FigureFault>(new FigureData(text).Check);
        Assert.Equal(line, fault.Line);
        Assert.Contains(what, fault.Message);
    }

    [Fact]
    public void AQuietFrameOfFiftyFiguresAllocatesNothing()
    {
        for (int i = 0; i < 50; i++)
        {
            Figure one = new SceneObject($"{i}").Add<Figure>();
            one.Show(figure.Data);
            one.Play("walk", loops: true);
        }
        // Half a second of frames goes first, so that what is made only once is not counted.
        Frames(100, 0.005f);
        AllocatesNothing(() => Frames(60, 0.005f));
    }

    /// <summary>
    /// Allows for rounding in turned and scaled bones, where exact equality would be too strict.
    /// </summary>
    static void Near(Vector3 expected, Vector3 found) => Assert.True(Vector3.Distance(expected, found) < 0.01f, $"{found} instead of {expected}");
}
