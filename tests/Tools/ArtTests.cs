/*
 * Builds art sources in a temporary folder with ArtStage alone and looks at what comes out. Build
 * writes a small palette, shared.art and Town/signs.art, and returns the mistakes and the bundle
 * names; a test then opens the built bundle in a World of its own to measure sprites or read
 * pixels from their sheet. Bad sources are judged by their mistakes alone. The last test builds
 * the project's own art and compares it with the layouts.
 */
using System.Text.RegularExpressions;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Tests;

/// <summary>Art of a few lines, as the game finds it in a bundle; and all of the game's own.</summary>
public sealed class ArtTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("art").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    BuildResult Build(string shared, string own)
    {
        string art = Path.Combine(folder, "content", "art");
        Directory.CreateDirectory(Path.Combine(art, "Town"));
        // A name with two tones is used by number, so red2 is ff0000 and blue2 is 0000ff; ink has
        // one tone and needs no number.
        File.WriteAllText(Path.Combine(art, "palette.txt"), "red 400000 ff0000\nblue 000040 0000ff\nink 102030\nshade 102030\nglow aaaaaa ffffff\n");
        File.WriteAllText(Path.Combine(art, "shared.art"), shared);
        File.WriteAllText(Path.Combine(art, "Town", "signs.art"), own);
        return new Builder(Path.Combine(folder, "content"), Path.Combine(folder, "built"), [typeof(ArtStage)]).Build();
    }

    /// <summary>So each hero has a file of his own, whose head stands in one that all use.</summary>
    [Fact]
    public void FilesOfAFolderShareASheet()
    {
        string art = Path.Combine(folder, "content", "art");
        foreach (string file in (string[])["heads/quill.art", "Town/folk/quill.art", "Town/folk/ulla.art"])
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(art, file))!);
        File.WriteAllText(Path.Combine(art, "heads/quill.art"), "quill-head\n  dot ink 5 0,0");
        File.WriteAllText(Path.Combine(art, "Town/folk/quill.art"), "take quill-head");
        File.WriteAllText(Path.Combine(art, "Town/folk/ulla.art"), "ulla-head\n  dot ink 5 0,0");
        Assert.Empty(Build("", "").Mistakes);
        World world = new();
        using World.Scope _ = world.Enter();
        Bundle bundle = world.Assets.OpenBundle("town", Path.Combine(folder, "built", "town"))!;
        // The heads stand in files of different folders, but both belong to pictures of Town/folk,
        // one of them through take, and so have to land on one atlas.
        Assert.Same(world.Assets.Sprite("quill-head")!.Atlas, world.Assets.Sprite("ulla-head")!.Atlas);
        bundle.Close();
    }

    /// <summary>A ground is larger than a sheet; no gap is seen between its parts, and what is strewn stays where it was meant to lie.</summary>
    [Fact]
    public void AGroundIsCutWithoutAGap()
    {
        Assert.Empty(Build("", "yard ground\n  flat blue2 box -2000,-1000 4000,2000\n  dot red2 6 0,0 strew 40 box 900,-100 200,200").Mistakes);
        World world = new();
        using World.Scope _ = world.Enter();
        Bundle bundle = world.Assets.OpenBundle("town", Path.Combine(folder, "built", "town"))!;
        Sprite[] parts = [.. bundle.All<Atlas>().SelectMany(atlas => atlas.Sprites)];
        // Each part's Origin places it against the ground's zero point, so Origin + (x, y) is the
        // point seen from that part's corner. Edges count as inside, as neighbours may meet there.
        // The grid keeps within the drawn box of -2000 to 2000 by -1000 to 1000.
        for (int x = -1800; x <= 1800; x += 8)
            for (int y = -820; y <= 820; y += 8)
                Assert.Contains(parts, part => part.Origin.X + x >= 0 && part.Origin.Y + y >= 0 && part.Origin.X + x <= part.Width && part.Origin.Y + y <= part.Height);
        Sprite east = world.Assets.Sprite("yard-e")!;
        using SKBitmap sheet = SKBitmap.FromImage(east.Atlas.Sheet!.Image);
        int red = 0;
        for (float x = 880; x < 1800; x += 2)
            for (float y = -580; y < 570; y += 2)
                if (sheet.GetPixel((int)(east.Source.X + (east.Origin.X + x) * east.Density), (int)(east.Source.Y + (east.Origin.Y + y) * east.Density)).Red == 255)
                {
                    red++;
                    Assert.True(x is > 890 and < 1110 && y is > -110 and < 110, $"{x},{y}");
                }
        // A dot of radius 6 covers about 113 square units, or 28 samples at one per 4; 40 dots
        // give about 1100, fewer where they overlap.
        Assert.InRange(red, 500, 40 * 60);
        bundle.Close();
    }

    [Fact]
    public void PicturesKnowTheirOriginAndTheirBorder()
    {
        Assert.Empty(Build(
            """
            plate  face=red2 border 1,2,3,4
              flat face box -10,-20 30,40
                flat ink box 0,0 100,100
            """,
            """
            take plate
            blue = plate face=blue2
            small  box 0,0 6,8 density 1
              use plate at -10,-10
            """).Mistakes);
        World world = new();
        using World.Scope _ = world.Enter();
        Bundle bundle = world.Assets.OpenBundle("town", Path.Combine(folder, "built", "town"))!;
        Sprite plate = world.Assets.Sprite("plate")!, blue = world.Assets.Sprite("blue")!, small = world.Assets.Sprite("small")!;

        // A unit of air goes round what is drawn.
        Assert.Equal((32, 42, 2), (plate.Width, plate.Height, plate.Density));
        // The box starts at -10,-20 and the air adds 1 to each. The ink box reaches to 100,100,
        // yet the plate is 32 by 42: a nested shape is cut off at its parent's edge.
        Assert.Equal(new Vector2(11, 21), plate.Origin);
        Assert.Equal(new Border(1, 2, 3, 4), plate.Border);
        Assert.Equal(plate.Border, blue.Border);
        // A box in the head fixes the size: 6 by 8 without air, and the origin at its corner,
        // though the plate reaches past it.
        Assert.Equal((6, 8, 1), (small.Width, small.Height, small.Density));
        Assert.Equal(Vector2.Zero, small.Origin);

        Assert.Equal(new SKColor(0xffff0000), At(plate, -5, -5));
        Assert.Equal(new SKColor(0xff0000ff), At(blue, -5, -5));
        Assert.Equal(new SKColor(0xff102030), At(blue, 5, 5));
        Assert.Equal(new SKColor(0xff102030), At(small, 3, 3));
        bundle.Close();

        // Turns a point in units, counted from the sprite's origin, into a pixel of the sheet. For
        // the plate, -5,-5 is 6,16 from its corner, and at density 2 that is pixel 12,32 of its
        // source.
        static SKColor At(Sprite sprite, float x, float y)
        {
            using SKBitmap sheet = SKBitmap.FromImage(sprite.Atlas.Sheet!.Image);
            return sheet.GetPixel((int)(sprite.Source.X + (sprite.Origin.X + x) * sprite.Density), (int)(sprite.Source.Y + (sprite.Origin.Y + y) * sprite.Density));
        }
    }

    [Theory]
    [InlineData("", "sign\n  flat reed2 oval 0,0 5", "Town/signs.art:2: there is no colour \"reed2\"")]
    [InlineData("", "\nsign\n  flat red2 0,0 10,0", "Town/signs.art:3: 3 points or more are needed here")]
    [InlineData("", "sign\n  flat red2 0,0 10,0\n    5,x", "Town/signs.art:2: \"x\" is no number")]
    [InlineData("", "sign\n  flat red2 oval 0,0 5 trn 10", "Town/signs.art:2: \"trn\" has no meaning here")]
    [InlineData("", "sign\n  use shield", "Town/signs.art:2: there is no shape \"shield\"")]
    [InlineData("shield\n  dot ink 5 0,0", "sign = shield rim=red2", "Town/signs.art:1: shield has no colour \"rim\"")]
    [InlineData("shield\n  dot ink 5 0,0", "shield\n  dot ink 5 0,0", "Town/signs.art:1: shield is already in shared.art:1")]
    [InlineData("shield\n  use shield", "", "shared.art:1: shield is drawn with itself")]
    [InlineData("", "sign\n  dot ink 600 0,0", "Town/signs.art:1: sign is larger than a sheet; give it a smaller density")]
    public void NamesTheLineOfEachMistake(string shared, string own, string expected) =>
        Assert.Equal([$"content/art/{expected}"], Build(shared, own).Mistakes);

    /// <summary>A picture's name belongs to one, and to one that is there: a layout shows nothing where it names another.</summary>
    [Fact]
    public void EachPictureOfTheGameHasItsOwnName()
    {
        BuildResult result = new Builder(Content.OfProject().Sources, Path.Combine(folder, "built"), [typeof(ArtStage)]).Build();
        Assert.Empty(result.Mistakes);
        World world = new();
        using World.Scope _ = world.Enter();
        List<Bundle> bundles = [.. result.Bundles.Select(name => world.Assets.OpenBundle(name, Path.Combine(folder, "built", name))!)];
        ILookup<string, Sprite> pictures = bundles.SelectMany(bundle => bundle.All<Atlas>()).SelectMany(atlas => atlas.Sprites).ToLookup(sprite => sprite.Name);
        Assert.Empty(pictures.Where(same => same.Count() > 1).Select(same => same.Key));
        // The pattern wants white space or a dot before image, so an attribute that merely ends in
        // those letters is passed over, and so is an empty name.
        IEnumerable<string> missing =
            from file in Directory.GetFiles(Path.Combine(Content.OfProject().Sources, "layouts"), "*.xml", SearchOption.AllDirectories)
            from Match named in Regex.Matches(File.ReadAllText(file), @"[\s.]image=""([^""]+)""")
            where !pictures.Contains(named.Groups[1].Value)
            select $"{Path.GetFileName(file)}: {named.Groups[1].Value}";
        Assert.Empty(missing);
        bundles.ForEach(bundle => bundle.Close());
    }
}
