/*
 * Checks what the cameras put on the screen by drawing frames into memory and reading the pixels.
 * CameraTests covers the bars around the game, the zoom of the interface and pictures of single
 * figures. SoftTownTests covers the blurred town behind the menus: OnUIBlur hides the given
 * objects and shows a dark picture of them, and OffUIBlur takes it away and brings them back. The
 * picture is kept between calls, so some tests compare the Sheet objects themselves.
 */
using SkiaSharp;

namespace Cairnwake.Tests;

public sealed class CameraTests : ScreenTest
{
    static CameraManager Cameras => CameraManager.Instance;

    SKBitmap Draw()
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(World.Screen.Width, World.Screen.Height));
        World.Drawing.Render(surface.Canvas);
        using SKImage image = surface.Snapshot();
        return SKBitmap.FromImage(image);
    }

    /// <summary>
    /// The game keeps at least a 16:9 height: 1024 pixels of width need 576, which leaves (768 -
    /// 576) / 2 = 96 above and below. Likewise 600 need 337.5, which leaves 331. A wider screen
    /// such as 1600 by 720 is filled without bars.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 0)]
    [InlineData(1600, 720, 0)]
    [InlineData(1024, 768, 96)]
    [InlineData(600, 1000, 331)]
    public void Bars_cover_just_what_the_game_leaves(int width, int height, int bar)
    {
        // The engine beside the cameras starts with the first frame, which never comes.
        World.Assets.Find<Layout>("SceneEntrance")!.Make();
        // A white picture larger than each of the screens fills whatever the game may draw on, so
        // a pixel that isn't white belongs to a bar.
        Picture game = new SceneObject("game") { Layer = (int)eOBJECT_LAYER.eUI_CAM }.Add<Panel>().Object.Add<Picture>();
        (game.Image, game.Width, game.Height) = ("white", 4000, 4000);
        World.Screen.Resize(width, height);
        ScreenManager.Instance.Load();
        Cameras.SettingAllCameraResolution();
        using SKBitmap seen = Draw();
        foreach (int x in (int[])[0, width / 2, width - 1])
        {
            SKColor[] column = [.. Enumerable.Range(0, height).Select(y => seen.GetPixel(x, y))];
            // The bars have to be painted; a pixel left empty would have an alpha of 0.
            Assert.All(column, colour => Assert.Equal(255, colour.Alpha));
            Assert.InRange(column.TakeWhile(colour => colour != SKColors.White).Count(), bar - 1, bar + 1);
            Assert.InRange(column.Reverse().TakeWhile(colour => colour != SKColors.White).Count(), bar - 1, bar + 1);
        }
    }

    [Fact]
    public void The_interface_comes_nearer_and_goes_back()
    {
        DungeonUICamera camera = Stage.Add<DungeonUICamera>();
        camera.EaseOrthoSize(200, 10, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        Seconds(1);
        // After one of ten seconds the sine has hardly begun and stands near 356 on its way from
        // 360 to 200.
        Assert.InRange(camera.OrthoSize, 340, 359.9f);
        // A new zoom replaces the one that is still running. Otherwise the old one would pull the
        // size on towards 200.
        camera.EaseOrthoSize(180, 0.5f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_OUT);
        Seconds(1);
        Assert.Equal(180, camera.OrthoSize);
        // A duration of 0 takes effect within the call, without waiting for a frame.
        camera.EaseOrthoSize(DungeonUICamera.DEFAULT_ORTHO_SIZE, 0, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_OUT);
        Assert.Equal(360, camera.OrthoSize);
    }

    [Fact]
    public void A_snapshot_shows_just_the_bounds_whatever_the_zoom()
    {
        SnapshotCamera camera = new SceneObject("camera").Add<SnapshotCamera>();
        Mesh mesh = new SceneObject("figure") { Layer = (int)eOBJECT_LAYER.eSNAPSHOT_CAM }.Add<Mesh>();
        Area bounds = new(-30, 10, 40, 60);
        (mesh.Shape, mesh.Material) = (Shape.Rectangle(bounds), new Material("Custom/SimpleTransparent2"));
        // The first number is half the height of the view. At 360 a unit is one pixel, so the
        // bounds give 40 by 60; at 180 it is two pixels, which gives 80 by 120.
        foreach ((float half, int width, int height) in new[] { (360f, 40, 60), (180f, 80, 120) })
        {
            using Sheet taken = camera.CreateCurrentCharacter(bounds, half);
            using SKBitmap pixels = SKBitmap.FromImage(taken.Image);
            Assert.Equal((width, height), (pixels.Width, pixels.Height));
            // The figure fills its bounds exactly, so a single pixel of another colour would mean
            // that the cut-out is shifted or too large.
            Assert.All(pixels.Pixels, pixel => Assert.Equal(SKColors.White, pixel));
        }
    }
}

/// <summary>Menus lie over a picture of the town.</summary>
public sealed class SoftTownTests : TownTest
{
    static UIMainBackground Town => Hub.MainBackUI;

    public SoftTownTests() => BlurCamera.Instance.Init();

    /// <summary>The mean brightness of large squares, which softness doesn't change.</summary>
    float[] Squares()
    {
        const int size = 80;
        // The menu and the top bar would be drawn over the town and spoil the comparison, so just
        // the background stays visible.
        Hub.MainUI.Object.Active = Hub.TopbarUI.Object.Active = false;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        World.Drawing.Render(surface.Canvas);
        using SKImage image = surface.Snapshot();
        using SKBitmap pixels = SKBitmap.FromImage(image);
        // There are 16 * 9 = 144 squares, stored row by row. Each pixel adds its mean colour
        // divided by the 6400 pixels of a square, so the sums are means from 0 to 255.
        float[] sums = new float[1280 / size * (720 / size)];
        for (int y = 0; y < 720; y++)
            for (int x = 0; x < 1280; x++)
                sums[y / size * (1280 / size) + x / size] += pixels.GetPixel(x, y) is var colour ? (colour.Red + colour.Green + colour.Blue) / 3f / (size * size) : 0;
        return sums;
    }

    /// <summary>
    /// Single also makes sure that there is just one such mesh, however often the town has been
    /// blurred.
    /// </summary>
    Sheet Picture => World.Scene.All<Mesh>(alsoHidden: true).Single(mesh => mesh.Object.Name == "Blurred town").Material!.Texture!;

    [Fact]
    public void Menus_lie_over_a_dark_picture_of_the_town()
    {
        float[] before = Squares();
        CameraManager.Instance.OnUIBlur([Town.Object]);
        float[] behind = Squares();
        Assert.False(Town.Object.Active);
        // The picture has 60% of the town's brightness. The tolerance of 6 levels leaves room for
        // what the blur carries over the edges of the squares.
        for (int i = 0; i < before.Length; i++)
            Assert.Equal(before[i] * 0.6f, behind[i], 6f);
        CameraManager.Instance.OffUIBlur();
        Assert.True(Town.Object.Active);
        // Hidden parts are checked as well: whatever was done to them for the picture, they have
        // to be on the layer of the interface again.
        Assert.All(Town.Object.AllBelow<Component>(alsoHidden: true), part => Assert.Equal((int)eOBJECT_LAYER.eUI_CAM, part.Object.Layer));
    }

    [Fact]
    public void A_new_picture_is_taken_only_of_another_view()
    {
        Sheet Soften()
        {
            // The animation begins anew and runs for the same two frames each time, so the view
            // differs just by what the test changes in between.
            Town.StartMainAni();
            Frames(2);
            CameraManager.Instance.OnUIBlur([Town.Object]);
            Sheet taken = Picture;
            CameraManager.Instance.OffUIBlur();
            return taken;
        }
        Sheet first = Soften();
        Assert.Same(first, Soften());
        // Scrolling the town changes the view, and so does the new screen size further down.
        // Either one makes the kept picture useless.
        Town.Object.GetBelow<ScrollArea>()!.Move(new Vector2(-200, 0));
        Sheet second = Soften();
        Assert.NotSame(first, second);
        World.Screen.Resize(1600, 720);
        Assert.NotSame(second, Soften());
    }

    [Fact]
    public void The_town_comes_back_with_the_lobby()
    {
        foreach ((UIManager.eMAINMENU_STATE menu, bool isBlurred) in new[]
        {
            (UIManager.eMAINMENU_STATE.eSTORE, true), (UIManager.eMAINMENU_STATE.eFORGE, true), (UIManager.eMAINMENU_STATE.eFLOOR, true),
            (UIManager.eMAINMENU_STATE.eSTORE, true), (UIManager.eMAINMENU_STATE.eLOBBY, false),
        })
        {
            // Going from menu to menu must keep the blur and the town hidden, also when a menu
            // comes up a second time. Only the lobby shows the town again.
            Hub.ChangeMainMenuUI(menu);
            Frames(4);
            Assert.Equal((menu, isBlurred, !isBlurred), (Hub.MainMenuState, BlurCamera.Instance.IsBlur, Town.Object.Active));
        }
    }

    [Fact]
    public void What_is_gone_does_not_come_back()
    {
        // Taking the blur away when there is none must do no harm.
        CameraManager.Instance.OffUIBlur();
        CameraManager.Instance.OnUIBlur([Town.Object]);
        Town.Object.Destroy();
        // The town was destroyed while it was hidden, so there is nothing to show again, but the
        // blur still has to end.
        CameraManager.Instance.OffUIBlur();
        Assert.False(BlurCamera.Instance.IsBlur);
    }
}
