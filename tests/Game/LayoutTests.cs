/*
 * Checks the layouts as a whole, without playing any scene. The first test builds the layouts,
 * styles and texts from their sources into a temporary folder, opens the bundles in a fresh world
 * and looks for gaps. The second takes the bundles of the test content, makes an object from each
 * layout and looks for pictures without a sprite.
 */
using System.Reflection;
using Cairnwake.ContentBuilder;

namespace Cairnwake.Tests;

public sealed class LayoutTests
{
    /// <summary>Every name in a layout means something, its components find all that they count on, and its texts are there.</summary>
    [Fact]
    public void LayoutsAreWhole()
    {
        Assembly.Load("Cairnwake.Game"); // its components are found once it is there
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            BuildResult built = new Builder(Content.OfProject().Sources, folder, [typeof(Layouts), typeof(StyleLists), typeof(Texts)]).Build();
            Assert.Empty(built.Mistakes);
            World world = new();
            using World.Scope _ = world.Enter();
            // The first ToArray opens every bundle before any is loaded, so what a layout needs
            // may lie in another one.
            Layout[] all = [.. built.Bundles.Select(name => world.Assets.OpenBundle(name, Path.Combine(folder, name))!).ToArray().SelectMany(bundle => bundle.LoadAll()).OfType<Layout>()];
            Assert.NotEmpty(all);
            // Preparing resolves the names and notes what is missing, so it has to come before the
            // log and the gaps are read.
            foreach (Layout layout in all)
                layout.Prepare();
            Assert.Empty(world.Log.Surprises);
            Assert.Empty(all.SelectMany(layout => layout.Gaps.Select(gap => $"{layout.Name}: {gap} is empty")));
            // The texts must be loaded before the keys are looked up, or each would seem to be
            // missing.
            Samples.Texts();
            Assert.Empty(all.SelectMany(layout => layout.TextKeys.Where(text => world.FindText(text.Key, text.BuiltIn).Length == 0).Select(text => $"{layout.Name}: {text} has no text")));
        }
        finally
        {
            // Runs after a failed check too, so no folder is left behind.
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void EveryPictureInALayoutIsThere()
    {
        World world = new();
        using World.Scope _ = world.Enter();
        foreach ((string name, string file) in TestContent.Bundles)
            world.Assets.OpenBundle(name, file);
        // What is made below an inactive object stays inactive itself.
        SceneObject shelf = new("shelf") { Active = false };
        List<string> missing = [];
        foreach (Layout layout in world.Assets.Open.ToArray().SelectMany(bundle => bundle.LoadAll()).OfType<Layout>())
        {
            SceneObject made = layout.Make(shelf);
            // A picture that names no image is meant to be empty and is passed over.
            missing.AddRange(made.AllBelow<Picture>().Where(picture => picture.Image.Length > 0 && picture.Sprite is null).Select(picture => $"{layout.Name}: {picture.Image}"));
            made.Destroy();
        }
        // A picture missing several times in one layout is told once.
        Assert.Empty(missing.Distinct());
    }
}
