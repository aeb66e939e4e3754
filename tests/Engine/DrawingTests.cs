/*
 * Checks what the renderer puts on the screen, along with the colours, ray hits and decoded sheets
 * behind it. The usual path is to build a small scene in the World that comes with Painted, call
 * Draw, and compare Seen at a point with a lower-case rrggbb string. After a change the scene must
 * be drawn again before it is looked at. Points count from the middle of a 128 by 72 window with y
 * upwards, and black means that nothing was drawn there.
 */
namespace Cairnwake.Tests;

public sealed class DrawingTests : Painted
{
    /// <summary>
    /// Reads words such as "widget depth=1 z=50" into a dictionary; a bare word such as "mesh"
    /// stands under itself, and a name given twice throws. Without the word mesh the result is a
    /// picture on a new panel of its own, so two pictures can differ in panel, queue, order and
    /// layer too.
    /// </summary>
    Drawn Place(string what, string colour)
    {
        Dictionary<string, string> said = what.Split(' ').Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => pair[^1]);
        int Say(string name, int otherwise = 0) => said.TryGetValue(name, out string? value) ? int.Parse(value) : otherwise;
        SortingLayer layer = said.TryGetValue("layer", out string? named) ? Enum.Parse<SortingLayer>(named) : SortingLayer.Default;
        if (said.ContainsKey("mesh"))
        {
            Mesh mesh = new SceneObject(colour).Add<Mesh>();
            mesh.Shape = Shape.Rectangle(new Area(-10, -10, 20, 20));
            mesh.Material = new Material("Custom/SimpleTransparent2");
            Colour.TryHex(colour == "red" ? "ff0000" : "0000ff", out Colour tint);
            (mesh.Tint, mesh.Layer, mesh.Order, mesh.Queue) = (tint, layer, Say("order"), Say("queue", 3000));
            mesh.Pose.Z = Say("z");
            return mesh;
        }
        Panel panel = NewPanel();
        (panel.Layer, panel.Order, panel.Queue, panel.Depth) = (layer, Say("order"), Say("queue", 3000), Say("panel"));
        Picture picture = NewPicture(panel.Object, colour);
        picture.Depth = Say("depth");
        picture.Pose.Z = Say("z");
        return picture;
    }

    /// <summary>
    /// The first is red, the second blue, and both cover the middle. The rows set a strong key
    /// against a large value of a weaker one: layer beats order, order beats queue, queue beats
    /// panel depth, and panel depth beats widget depth, so panel=1 lies over depth=2000. Between
    /// meshes of equal queue the smaller z is nearer, whichever was placed first; of two equal
    /// widgets the later one is on top.
    /// </summary>
    [Theory]
    [InlineData("widget", "widget", "blue")]
    [InlineData("widget depth=1", "widget depth=0", "red")]
    [InlineData("widget depth=-100", "widget depth=-99 z=50", "blue")]
    [InlineData("widget panel=1", "widget depth=2000", "red")]
    [InlineData("widget queue=3001", "widget panel=21000", "red")]
    [InlineData("widget order=10000", "widget queue=4000", "red")]
    [InlineData("widget order=-1", "widget panel=-5", "blue")]
    [InlineData("widget layer=UI", "widget order=6000 layer=Foreground", "red")]
    [InlineData("mesh order=41", "widget order=40 depth=9", "red")]
    [InlineData("mesh z=1", "mesh z=2", "red")]
    [InlineData("mesh z=-1", "mesh", "red")]
    [InlineData("mesh z=-2", "mesh z=-1 queue=2990", "red")]
    public void WhatLiesInFront(string first, string second, string expected)
    {
        Place(first, "red");
        Place(second, "blue");
        Draw();
        Assert.Equal(expected == "red" ? "ff0000" : "0000ff", Seen(0, 0));
    }

    /// <summary>Pictures join runs that began earlier, and nobody may see it.</summary>
    [Fact]
    public void FewCallsGiveTheSamePictureAsMany()
    {
        string[] names = [.. Colours.Split(' '), .. Colours.Split(' ').Select(name => "other " + name)];
        Panel[] panels = [NewPanel(), NewPanel(), NewPanel()];
        panels[1].Clip = new Area(-50, -30, 40, 35);
        panels[2].Clip = new Area(-10, -20, 60, 50);
        for (int i = 0; i < 400; i++)
        {
            // Places are whole and sizes even, so edges fall on whole numbers, even after a turn
            // by 90 degrees. The points looked at below lie at halves, so none falls on an edge.
            Picture picture = NewPicture(panels[i % 3].Object, names[World.Chance.Int(0, 9)], World.Chance.Int(-64, 64), World.Chance.Int(-36, 36), 2 * World.Chance.Int(1, 10), 2 * World.Chance.Int(1, 10));
            picture.Depth = World.Chance.Int(0, 30);
            picture.Grey = World.Chance.Int(0, 5) == 0;
            if (i % 7 == 0)
                picture.Pose.Angles = new Vector3(0, 0, 90);
        }
        Draw();
        int looked = 0;
        for (int x = -63; x < 64; x += 3)
            for (int y = -35; y < 36; y += 3)
            {
                Vector3 at = new(x + 0.5f, y + 0.5f, 0);
                // Finds by plain geometry what should be on top: the order runs from back to
                // front, so the last picture that holds the point wins. Its area is tested in the
                // picture's own space, the clip in the world's.
                Picture? top = null;
                foreach (Drawn drawn in World.Drawing.Order)
                {
                    Picture picture = (Picture)drawn;
                    Vector3 own = picture.Pose.FromWorld(at);
                    if (picture.Area.Holds(new Vector2(own.X, own.Y)) && picture.Panel!.ShownClip is not { } clip || picture.Area.Holds(new Vector2(own.X, own.Y)) && picture.Panel!.ShownClip!.Value.Holds(new Vector2(at.X, at.Y)))
                        top = picture;
                }
                if (top == null || top.Grey)
                    continue;
                SkiaSharp.SKColor colour = ColourOf(top.Image.Replace("other ", ""));
                Assert.Equal($"{colour.Red:x2}{colour.Green:x2}{colour.Blue:x2}", Seen(at.X, at.Y));
                looked++;
            }
        // The grid has 43 by 24 points; were nearly all of them skipped, the comparison would
        // prove little.
        Assert.True(looked > 300, $"only {looked} points had a picture");
    }

    /// <summary>
    /// Half-transparent white tinted (1, 0.5, 0) over black gives 255 * 0.5 = 80 hex and 255 * 0.25
    /// = 40 hex. Full grey turns red into 0.299 * 255 = 4c hex, and half grey lies midway between
    /// ff0000 and 4c4c4c. Added comes after the tint, so the halved red keeps its 80 and gains
    /// green and blue.
    /// </summary>
    public static TheoryData<string, Colour, Look, string> Looks => new()
    {
        { "red", Colour.White, Look.Plain, "ff0000" },
        { "white", new Colour(1, 0.5f, 0, 0.5f), Look.Plain, "804000" },
        { "red", Colour.White, Look.Plain with { Grey = 1 }, "4c4c4c" },
        { "red", new Colour(0, 1, 0), Look.Plain with { Grey = 1 }, "004c00" }, // grey first, then the tint
        { "red", Colour.White, Look.Plain with { Grey = 0.5f }, "a62626" },
        { "grey", Colour.White, Look.Plain with { Grey = 1, Brightness = 0.5f }, "323232" },
        { "red", new Colour(0.5f, 1, 1), Look.Plain with { Added = new Colour(0, 1, 0.5f, 0) }, "80ff80" },
        { "red", Colour.White, Look.Plain with { Dissolved = 1 }, "000000" },
        { "red", Colour.White, Look.Plain with { Glows = true }, "ff0064" }, // over blue 100
    };

    [Theory]
    [MemberData(nameof(Looks))]
    public void WhatALookDoes(string name, Colour tint, Look look, string expected)
    {
        Panel panel = NewPanel();
        // On black a glow would look the same as plain paint, so this case gets a dark blue
        // ground, and order 1 below keeps the sprite above it.
        if (look.Glows)
            NewPicture(panel.Object, "white").Colour = Colour.Bytes(0, 0, 100);
        Dressed dressed = new SceneObject("dressed", panel.Object).Add<Dressed>();
        (dressed.Name, dressed.Tint, dressed.Look, dressed.Order) = (name, tint, look, 1);
        Draw();
        Assert.Equal(expected, Seen(5, 5));
    }

    /// <summary>
    /// Paints one sprite, 32 by 32 round its own place, with a tint and look set by the test. Name
    /// must be a known sprite before the first Draw, for Paint counts on finding it.
    /// </summary>
    sealed class Dressed : Placed
    {
        public string Name = "";
        protected override void Paint(Painter painter) =>
            painter.Sprite(World.Assets.Sprite(Name)!, Pose.ToWorld, new Area(-16, -16, 32, 32), Tint, Look);
    }

    [Fact]
    public void WhatDissolvesHasHardEdges()
    {
        Dressed dressed = new SceneObject("dressed").Add<Dressed>();
        dressed.Name = "green";
        // Gathers the colours over all amounts and points. The set must match exactly: black
        // ground, green sprite and two fixed colours besides. A soft edge would mix in further
        // values and fail.
        HashSet<string> seen = [];
        for (float amount = 0.3f; amount < 1; amount += 0.1f)
        {
            dressed.Look = Look.Plain with { Dissolved = amount };
            Draw();
            for (int x = -15; x < 15; x++)
                for (int y = -15; y < 15; y++)
                    seen.Add(Seen(x, y));
        }
        Assert.Equal(["000000", "00ff00", "2b1421", "ffb547"], seen.Order());
    }

    // The picture is red on its left and blue on its right. Looked at: upper left, upper right, lower right, lower left.
    [Theory]
    [InlineData("", "red blue blue red")]
    [InlineData("flip", "blue red red blue")]
    [InlineData("FromLeft 0.5", "red - - red")]
    [InlineData("FromLeft 0.5 flip", "blue - - blue")]
    [InlineData("FromRight 0.5", "- blue blue -")]
    [InlineData("FromBottom 0.5", "- - blue red")]
    [InlineData("FromTop 0.5 flip", "blue red - -")]
    [InlineData("Ring 0.25", "- blue - -")]
    [InlineData("Ring 0.75", "- blue blue red")]
    [InlineData("Ring 1", "red blue blue red")]
    [InlineData("tiled", "blue red red blue")]
    [InlineData("round", "red blue blue red")]
    public void WhatAPictureShows(string how, string expected)
    {
        // A fill must be the first word and its amount the second; with other first words TryParse
        // fails and the fill is left alone.
        string[] words = how.Split(' ');
        Picture picture = NewPicture(NewPanel().Object, "half", 4, 4, 60, 40);
        picture.FlipX = words.Contains("flip");
        picture.Tiled = words.Contains("tiled");
        picture.Rounding = words.Contains("round") ? 10 : 0;
        if (Enum.TryParse(words[0], out Fill fill))
            (picture.Fill, picture.Amount) = (fill, float.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture));
        Draw();
        string Name(float x, float y) => Seen(4 + x, 4 + y) switch { "ff0000" => "red", "0000ff" => "blue", "000000" => "-", string other => other };
        // A ring fills clockwise from the top: 0.25 shows the upper right alone, and 0.75 leaves
        // out only the upper left.
        Assert.Equal(expected, $"{Name(-10, 6)} {Name(10, 6)} {Name(10, -6)} {Name(-10, -6)}");
        // Half a unit inside the upper left corner, which a rounding of 10 cuts off. Tiled, this
        // corner is red although the point some 20 further right is blue, because the first tile
        // starts at the left edge and is narrower than the picture.
        Assert.Equal(words.Contains("round") || expected[0] == '-' ? "-" : words.Contains("flip") ? "blue" : "red", Name(-29.5f, 19.5f));
    }

    [Fact]
    public void PanelsClipWhatIsBelow()
    {
        Panel outer = NewPanel(), inner = NewPanel(outer.Object);
        // Nested clips leave what they have in common: x from -10 to 10 and y from -10 to 5. The
        // points below lie half a unit inside and outside these edges.
        outer.Clip = new Area(-20, -20, 30, 40);
        inner.Clip = new Area(-10, -10, 40, 15);
        Picture upright = NewPicture(inner.Object, "red", 0, 0, 100, 60);
        for (int turn = 0; turn < 2; turn++)
        {
            Draw();
            Assert.Equal(("ff0000", "ff0000"), (Seen(-9.5f, -9.5f), Seen(9.5f, 4.5f)));
            Assert.Equal(("000000", "000000", "000000", "000000"), (Seen(-10.5f, 0), Seen(10.5f, 0), Seen(0, 5.5f), Seen(0, -10.5f)));
            upright.Pose.Angles = new Vector3(0, 0, 10); // no longer cut by the painter itself
        }
        // The offset lifts the inner clip to y 0 to 15, and the outer panel takes both clips along
        // by 5, so the common part now starts at x = -5.
        inner.ClipOffset = new Vector2(0, 10);
        outer.Pose.X = 5;
        Draw();
        Assert.Equal(("000000", "ff0000"), (Seen(-5.5f, 5.5f), Seen(-4.5f, 14.5f)));
        // An area without size hides what is below it; it does not count as having no clip.
        outer.Clip = new Area(0, 0, 0, 0);
        Draw();
        Assert.Equal("000000", Seen(0, 0));
    }

    [Fact]
    public void APanelClipsOnlyWhatIsBelowIt()
    {
        Panel panel = NewPanel();
        // The clip ends at x = 0 while both meshes reach from -10 to 10, so at x = 5 the one below
        // the panel is cut and the free one shows.
        panel.Clip = new Area(-20, -20, 20, 40);
        NewPicture(panel.Object, "red", 0, 0, 60, 10);
        // Drawn after the picture, in other layers.
        Square("listed", panel.Object, SortingLayer.Foreground, 20);
        Square("free", null, SortingLayer.UI, -20);
        Draw();
        Assert.Equal(("ffffff", "000000", "ffffff"), (Seen(-5, 20), Seen(5, 20), Seen(5, -20)));

        static void Square(string name, SceneObject? below, SortingLayer layer, float y)
        {
            Mesh mesh = new SceneObject(name, below).Add<Mesh>();
            mesh.Shape = Shape.Rectangle(new Area(-10, -2, 20, 4));
            mesh.Material = new Material("Custom/SimpleTransparent2");
            mesh.Layer = layer;
            mesh.Pose.Y = y;
        }
    }

    [Theory]
    [InlineData(MaskUse.None, "ff0000", "ff0000")]
    [InlineData(MaskUse.OnlyOver, "ff0000", "000000")]
    [InlineData(MaskUse.NotOver, "000000", "ff0000")]
    public void MasksShowAndSpare(MaskUse use, string onMask, string beside)
    {
        Panel panel = NewPanel();
        // The sprite stands below no panel and reaches from -16 to 16, so 12 is still on it but
        // beside the mask, which is 20 wide and ends at 10.
        Dressed dressed = new SceneObject("dressed").Add<Dressed>();
        (dressed.Name, dressed.Look) = ("red", Look.Plain with { Mask = use });
        Draw();
        Assert.Equal("ff0000", Seen(10, 0)); // there is no mask yet
        Mask mask = new SceneObject("mask", panel.Object).Add<Mask>();
        mask.Width = 20;
        Mesh hole = new SceneObject("hole").Add<Mesh>();
        hole.Material = new Material("Custom/Mask");
        hole.Shape = Shape.Rectangle(new Area(-10, -10, 5, 20)); // on the other mask, which changes nothing
        Draw();
        Assert.Equal((onMask, onMask, beside), (Seen(-8, 0), Seen(8, 0), Seen(12, 0)));
    }

    [Fact]
    public void CamerasSeeTheirLayersInTheirPartOfTheWindow()
    {
        Panel panel = NewPanel();
        NewPicture(panel.Object, "red", 0, 0, 200, 200).Object.Layer = 8;
        NewPicture(panel.Object, "green", 0, 0, 20, 20).Object.Layer = 9;
        Camera.Layers = 1 << 8;
        // The viewport is the right half of the window, with its middle at window x 96, which is
        // 32 from the centre. A half height of 18 on 72 pixels makes 2 pixels a unit, so the green
        // square reaches 20 pixels up: 19 is green, 21 is not. Likewise window x 106 is (106 - 96)
        // / 2 = 5 in the world.
        Camera other = new SceneObject("other").Add<Camera>();
        (other.Layers, other.HalfHeight, other.Viewport, other.Order) = (1 << 9, 18, new Area(0.5f, 0, 0.5f, 1), 1);
        Draw();
        Assert.Equal(("ff0000", "00ff00", "ff0000"), (Seen(0, 0), Seen(32, 19), Seen(32, 21)));
        Assert.Equal(new Vector3(5, 0, 0), other.ToWorld(new Vector2(106, 36)));
        // With the lower order it is drawn first, and the main camera's red then covers it,
        // backdrop included.
        other.Order = -1;
        other.Backdrop = Colour.White;
        Draw();
        Assert.Equal("ff0000", Seen(32, 19));
    }

    [Fact]
    public void ACameraTakesAPictureOfOneThing()
    {
        Panel panel = NewPanel();
        NewPicture(panel.Object, "red", 0, 0, 200, 200);
        NewPicture(panel.Object, "green", 10, 5, 20, 10).Object.Layer = 13;
        // Shoot has to work although the camera's object is inactive, and the small viewport must
        // not shrink the result.
        Camera shooting = new SceneObject("shooting") { Active = false }.Add<Camera>();
        (shooting.Layers, shooting.HalfHeight, shooting.Viewport) = (1 << 13, 36, new Area(0, 0, 0.1f, 0.1f));
        using SkiaSharp.SKImage part = shooting.Shoot(new Area(0, 0, 20, 10), 1);
        using SkiaSharp.SKBitmap pixels = SkiaSharp.SKBitmap.FromImage(part);
        Assert.Equal((20, 10), (pixels.Width, pixels.Height));
        Assert.All(pixels.Pixels, pixel => Assert.Equal(ColourOf("green"), pixel));
        shooting.Blur = 4;
        using SkiaSharp.SKImage whole = shooting.Shoot(128, 72);
        using SkiaSharp.SKBitmap soft = SkiaSharp.SKBitmap.FromImage(whole);
        // The green picture takes rows 26 to 35, so alpha in row 25 comes from the blur alone.
        Assert.InRange(soft.GetPixel(74, 25).Alpha, 60, 200);
        Assert.Equal(0, soft.GetPixel(10, 10).Alpha);
    }

    [Fact]
    public void MeshesAreSeenFromBothSidesAndChangeInPlace()
    {
        Mesh mesh = new SceneObject("mesh").Add<Mesh>();
        mesh.Shape = Shape.Rectangle(new Area(0, 0, 20, 20));
        mesh.Material = new Material("Custom/SimpleTransparent2", World.Assets.Sprite("half")!);
        Draw();
        Assert.Equal(("ff0000", "0000ff", "000000"), (Seen(4, 10), Seen(16, 10), Seen(-4, 10)));
        // Turned about y, the square lies on negative x and shows its back, with the red half
        // still next to the axis.
        mesh.Pose.Angles = new Vector3(0, 180, 0);
        Draw();
        Assert.Equal(("ff0000", "0000ff", "000000"), (Seen(-4, 10), Seen(-16, 10), Seen(4, 10)));
        mesh.Pose.Angles = new Vector3(60, 0, 0); // half as high
        // The shape's arrays are written directly, without assigning a new Shape. Corners 2 and 3
        // are the right ones; texels 0 and 1 are the left ones and now start at the middle of the
        // picture, so only its blue half is left. The height is 20 * cos 60 = 10, so y = 12 is
        // empty.
        mesh.Shape.Corners[2].X = mesh.Shape.Corners[3].X = 40;
        mesh.Shape.Texels[0].X = mesh.Shape.Texels[1].X = 0.5f;
        Draw();
        Assert.Equal(("0000ff", "0000ff", "000000"), (Seen(4, 4), Seen(36, 9), Seen(4, 12)));
    }

    [Fact]
    public void ABlockLeavesTheTintThatNobodyWrote()
    {
        Mesh mesh = new SceneObject("mesh").Add<Mesh>();
        mesh.Shape = Shape.Rectangle(new Area(-10, -10, 20, 20));
        mesh.Material = new Material("Custom/SimpleTransparent2") { Colour = new Colour(0.2f, 0, 0) };
        LookBlock block = new();
        // The block sets an added colour but no tint, so the material's 0.2 red, 33 hex, stays.
        // Once the block has a tint too, that replaces the material's and the red is gone.
        block.Set(LookBlock.IdOf("_AdditiveColor"), new Colour(0, 0, 1, 0));
        block.Set(LookBlock.IdOf("_GrayCoordV"), 1); // nothing listens to it
        mesh.Wear(block);
        Draw();
        Assert.Equal("3300ff", Seen(0, 0));
        block.Set(LookBlock.IdOf("_Color"), new Colour(0, 1, 0));
        mesh.Wear(block);
        Draw();
        Assert.Equal("00ffff", Seen(0, 0));
    }

    [Fact]
    public void ALineRepeatsItsTexture()
    {
        Line line = new SceneObject("line").Add<Line>();
        line.Points.AddRange([new Vector3(-40, 0, 0), new Vector3(20, 0, 0), new Vector3(20, 20, 0)]);
        line.Material = new Material("Custom/SimpleTransparent2", World.Assets.Sprite("half")!) { TextureScale = new Vector2(2, 1) };
        Draw(); // 80 long, so each half of the picture takes 20
        // Along the line these points lie at 10, 30, 50 and 70, one in each half of the two
        // repeats, the last one round the corner.
        Assert.Equal(("ff0000", "0000ff", "ff0000", "0000ff"), (Seen(-30, 0), Seen(-10, 0), Seen(10, 0), Seen(20, 10)));
        Assert.Equal(("000000", "000000"), (Seen(-10, 7), Seen(20, 24)));
    }

    [Fact]
    public void ATrailFollowsFadesAndClears()
    {
        Trail trail = new SceneObject("trail").Add<Trail>();
        trail.Seconds = 0.5f;
        // Runs from -25 to 25 at 0.02 seconds a step, so at the end the trail at 24 is nearly new
        // and at -10 about 0.15 seconds old.
        for (int i = 0; i <= 10; i++)
        {
            trail.Pose.X = i * 5 - 25;
            Frames(1, 0.02f);
        }
        Draw();
        string fresh = Seen(24, 0), older = Seen(-10, 0);
        // Hex strings of equal length sort ordinally like their numbers, so the greater grey is
        // the brighter.
        Assert.True(string.CompareOrdinal(fresh, older) > 0 && older != "000000", $"{fresh} is fresher than {older}");
        trail.Emits = false;
        // Another 0.4 seconds bring the piece at -10 to about 0.55, past the 0.5 it lives, while
        // the one at 24 is still younger than that.
        Frames(10, 0.04f);
        Draw();
        Assert.Equal("000000", Seen(-10, 0));
        Assert.NotEqual("000000", Seen(24, 0));
        trail.Clear();
        Draw();
        Assert.Equal("000000", Seen(24, 0));
    }

    [Fact]
    public void AQuietFrameTakesNoMemory()
    {
        Panel panel = NewPanel();
        for (int i = 0; i < 20; i++)
            NewPicture(panel.Object, i % 2 == 0 ? "red" : "other blue", i, i, 20, 20).Grey = i % 5 == 0;
        new SceneObject("label", panel.Object).Add<Label>().Text = "Some text";
        using SkiaSharp.SKSurface surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(128, 72));
        SkiaSharp.SKCanvas canvas = surface.Canvas;
        World.Draw += () => World.Drawing.Render(canvas);
        AllocatesNothing(() => Frames(5));
    }

    /// <summary>A stepped clock would run on meanwhile, so the world is busy until they are ready.</summary>
    [Fact]
    public void SheetsAreDecodedAheadWhereSomebodyLooks()
    {
        // While nothing listens to World.Draw, Prepare is done at once. The empty handler below is
        // enough to count as somebody looking.
        Assert.True(World.Drawing.Sheets.Prepare(["red", "other red"]).IsCompleted);
        Assert.Equal(0, World.Busy);
        World.Draw += () => { };
        Task ready = World.Drawing.Sheets.Prepare(["red", "other red", "no such picture"]);
        Assert.True(World.Busy > 0 || ready.IsCompleted); // in this order, for they may be ready between the two
        Assert.True(SpinWait.SpinUntil(() => ready.IsCompleted, Patience));
        Assert.Equal(0, World.Busy);
        NewPicture(NewPanel().Object, "red", 0, 0, 20, 20);
        Draw();
        Assert.Equal("ff0000", Seen(0, 0));
        Assert.True(World.Drawing.Sheets.Prepare(["red"]).IsCompleted);
    }

    [Fact]
    public void ColoursComeFromAbove()
    {
        Panel panel = NewPanel(), other = NewPanel();
        other.Alpha = 0.5f;
        Widget group = new SceneObject("group", panel.Object).Add<Widget>();
        Picture frame = NewPicture(group.Object, "white"), icon = NewPicture(frame.Object, "white");
        Assert.Equal(Colour.White, icon.ShownColour);
        group.Colour = new Colour(1, 0, 0.5f, 0.5f);
        frame.Colour = new Colour(0, 0, 0, 0.5f); // a picture fades what is below, but does not tint it
        // Alpha multiplies down the chain: 0.5 of the group times 0.5 of the frame, and later the
        // panel's 0.5 makes 0.125.
        Assert.Equal(new Colour(1, 0, 0.5f, 0.25f), icon.ShownColour);
        panel.Alpha = 0.5f;
        Assert.Equal(new Colour(1, 0, 0.5f, 0.125f), icon.ShownColour);
        // The tree is rebuilt while parts of it are hidden, which would bring out a stale colour.
        // In the end icon is directly below group and group below other, so alpha is 0.5 * 0.5;
        // the frame and the old panel with its 0 no longer count.
        frame.Object.Active = false;
        group.Object.Parent = other.Object;
        other.Object.Active = false;
        icon.Object.Parent = group.Object;
        panel.Alpha = 0;
        other.Object.Active = true;
        Assert.Equal(new Colour(1, 0, 0.5f, 0.25f), icon.ShownColour);
        Assert.True(icon.Panel == other);
        // A panel on the group's own object is one more factor of 0.5, and removing it takes that
        // factor out again.
        group.Object.Add<Panel>().Alpha = 0.5f;
        Assert.Equal(new Colour(1, 0, 0.5f, 0.125f), icon.ShownColour);
        group.Object.Get<Panel>()!.Remove();
        Assert.Equal(new Colour(1, 0, 0.5f, 0.25f), icon.ShownColour);
    }

    [Fact]
    public void TheNearestIsHit()
    {
        Target NewTarget(float z, Shape shape)
        {
            SceneObject thing = new($"at {z}");
            thing.Pose.Position = new Vector3(0, 0, z);
            Target target = thing.Add<Target>();
            target.Shape = shape;
            return target;
        }

        // Scaled by 40 and 20, the diamond reaches 20 sideways and 10 up. At (12, 2) the shares
        // 12/20 + 2/10 = 0.8 stay below 1, a hit; at (12, 6) they make 1.2, so the ray goes on to
        // the far target.
        Shape diamond = Shape.Quad(new Vector3(-0.5f, 0, 0), new Vector3(0, 0.5f, 0), new Vector3(0, -0.5f, 0), new Vector3(0.5f, 0, 0));
        Target far = NewTarget(100_000, Shape.Rectangle(new Area(-50, -50, 100, 100)));
        Target near = NewTarget(300, diamond), behind = NewTarget(-10, Shape.Rectangle(new Area(-50, -50, 100, 100)));
        // A depth scale of 0 must not keep the flat shape from being hit.
        near.Pose.Scale = new Vector3(40, 20, 0);
        Ray At(float x, float y) => Camera.RayThrough(new Vector2(64 + x, 36 + y));
        Assert.True(At(12, 2).Nearest(World) == near);
        Assert.True(At(12, 6).Nearest(World) == far); // beside the diamond
        Assert.Null(At(60, 0).Nearest(World));
        // The ray runs one way only, so a target behind its start is not met, though it lies on
        // the same straight line.
        Assert.Null(behind.Meets(At(0, 0)));
        near.Pose.Angles = new Vector3(0, 180, 0); // turned round it is hit all the same
        Assert.True(At(12, 2).Nearest(World) == near);
        near.Object.Active = false;
        Assert.True(At(0, 0).Nearest(World) == far);
        far.Object.Layer = 3;
        Assert.Null(At(0, 0).Nearest(World, 1 << 2));
        far.Object.Destroy();
        Assert.Null(At(0, 0).Nearest(World));
    }
}
