/*
 * Opens the desktop program's test scenes and works them with touches as a player would. Open
 * loads a scene by name and Click presses a place in it; after that the tests run frames and look
 * at the figures and effects in the world. Content has to be built before a scene is opened, which
 * Open sees to.
 */
using Cairnwake.Desktop;

namespace Cairnwake.Tests;

/// <summary>The scenes in which figures are tried out.</summary>
public sealed class TestSceneTests : WorldTest
{
    void Open(string scene)
    {
        // Asking for the folder is what sets off the build, so it must come before Program.Open.
        Assert.NotEmpty(TestContent.Folder); // it is built by now
        Program.Open(World, new Options { Scene = scene });
        Frames(2);
    }

    /// <summary>
    /// The place is counted from the point 640, 360. Frames run between the two phases, so that the
    /// press and the release are seen apart.
    /// </summary>
    void Click(Vector2 place)
    {
        World.Touches.Feed(0, TouchPhase.Began, new Vector2(640, 360) + place);
        Frames();
        World.Touches.Feed(0, TouchPhase.Ended, new Vector2(640, 360) + place);
        Frames();
    }

    /// <summary>Clips that a figure lacks are passed over, as the fighter's second halves of blows.</summary>
    [Theory]
    [InlineData(210, "skill_attack2_1 skill_attack3_1 idle1")]
    [InlineData(110, "skill_magic2_1 skill_magic3_1 idle1")]
    [InlineData(10, "move2 move3_1 move3_1 move3_1 move3_1 move4 idle1")]
    [InlineData(-90, "skill_buff2_1 idle1")]
    [InlineData(-190, "damage2 idle1")]
    public void A_button_plays_its_clips_and_the_effects(int button, string clips)
    {
        Open("test_character");
        Figure figure = World.Scene.Find<TestCharacterController>()!.GetSkeletonObject()!;
        // The clip that runs before the click is remembered so that it is not told.
        Playback? last = figure.Current();
        List<int> effects = [];
        Click(new Vector2(540, button));
        for (int i = 0; i < 600; i++)
        {
            // The second click goes to a different button than the first, so a clip of its own
            // would show up in the list if it were obeyed.
            if (i == 10)
                Click(new Vector2(540, button > 0 ? -190 : 210)); // too early for another one
            // Playbacks are compared, not names, so a clip that starts again is told again, as
            // move3_1 is four times.
            if (figure.Current() != last)
                Told.Add((last = figure.Current())!.Name);
            effects.Add(World.Scene.All<ParticleEffect>().Count());
            Frames();
        }
        Tells(clips.Split(' '));
        // Distinct keeps the order of appearance: one effect at first, then two, and never another
        // number.
        Assert.Equal([1, 2], effects.Distinct());
        // The index counts turns of this loop, and the clicks run frames too, hence a range.
        Assert.InRange(effects.IndexOf(2), 27, 31); // half a second later
    }

    [Fact]
    public void One_figure_dissolves_into_the_other()
    {
        Open("test_dissolve");
        // Rounding to one decimal keeps float noise out of the comparison.
        float[] Gone() => [.. World.Scene.All<Figure>().Select(figure => MathF.Round(figure.Look.Dissolved, 1))];
        Assert.Equal([0.3f, 0.7f], Gone());
        Click(new Vector2(0, -250));
        // The two shares add up to 1 before and after: what one figure regains, the other loses.
        Assert.Equal([0.5f, 0.5f], Gone());
    }
}
