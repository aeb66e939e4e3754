/*
 * Tests the effect files from two sides. One test builds the whole project, opens what came out in
 * a test world and looks up each picture that an effect names. The other writes a tiny content
 * folder, builds it with the effect stage alone and compares the first mistake, or else the text
 * of the first entry that begins with a, with the expected row.
 */
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;

namespace Cairnwake.Tests;

public sealed class EffectContentTests
{
    /// <summary>An effect names its shapes, which lie on a sheet that another stage draws.</summary>
    [Fact]
    public void EveryShapeIsDrawn()
    {
        Content content = Content.OfProject();
        Assert.Empty(content.Builder.Build().Mistakes);
        World world = new();
        using World.Scope _ = world.Enter();
        content.OpenAll(world.Assets);
        EffectData[] effects = [.. world.Assets.Open.SelectMany(bundle => bundle.All<EffectData>())];
        // Without this an empty list of effects would pass the next check.
        Assert.NotEmpty(effects);
        Assert.Empty(effects.SelectMany(effect => effect.PictureNames.Where(name => world.Assets.Sprite(name) is null).Select(name => $"{effect.Name}: {name}")));
        Assert.Empty(world.Log.Surprises);
    }

    /// <summary>The words that one effect comes to, part by part, or the mistakes of the file.</summary>
    [Theory]
    [InlineData("a: ring red time=1", "shape=x time=2 colour=ff0000 time=1")]
    [InlineData("a: two red", "shape=x time=2 colour=ff0000|shape=y colour=ff0000")]
    [InlineData("a_$: ring $ for red=red big", "shape=x time=2 colour=ff0000")]
    [InlineData("a: ring # told\n  + ring red", "shape=x time=2|shape=x time=2 colour=ff0000")]
    [InlineData("a: b time=1\nb: a", "content/effects/Town/x.effects:1: a is made of itself")]
    [InlineData("a: ring\na b: two", "content/effects/Town/x.effects:2: there is a a already, in line 1 of x.effects")]
    [InlineData("a: ring rde", "content/effects/Town/x.effects:1: a: \"rde\" has no meaning")]
    public void WordsStandForOthers(string text, string expected)
    {
        string root = Directory.CreateTempSubdirectory().FullName, home = Path.Combine(root, "content", "effects"), target = Path.Combine(root, "built");
        Directory.CreateDirectory(Path.Combine(home, "Town"));
        // These kinds lie one folder above Town, whose files may use them. Their words take the
        // place of the name and nothing is merged: ring red time=1 becomes shape=x time=2
        // colour=ff0000 time=1, with both times kept in order.
        File.WriteAllText(Path.Combine(home, "kinds.effects"), "ring: shape=x time=2\ntwo: ring + shape=y\nred: colour=ff0000\nbig: size=90\n");
        File.WriteAllText(Path.Combine(home, "Town", "x.effects"), text);
        BuildResult result = new Builder(Path.Combine(root, "content"), target, [typeof(EffectStage)]).Build();
        using FileStream file = File.OpenRead(Path.Combine(target, "town"));
        BundleEntry? entry = BundleFile.ReadIndex(file).Find(one => one.Name.StartsWith('a'));
        // A build with mistakes may lack the entry; a length and an offset of 0 then read nothing,
        // and the mistake is compared instead.
        byte[] bytes = new byte[entry?.Length ?? 0];
        file.Position = entry?.Offset ?? 0;
        file.ReadExactly(bytes);
        Assert.Equal(expected, result.Mistakes.Count > 0 ? result.Mistakes[0] : System.Text.Encoding.UTF8.GetString(bytes).Replace('\n', '|'));
        Directory.Delete(root, recursive: true);
    }
}
