using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// Looks along z at the objects of some layers, without perspective, and draws them into a part of the window.
/// </summary>
public sealed class Camera : Component
{
    int order;

    /// <summary>Half of the height that it shows, in units; the width follows from the viewport.</summary>
    public float HalfHeight { get; set; } = 360;

    /// <summary>The part of the window it draws into, in fractions from the lower left corner.</summary>
    public Area Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>One bit for each layer that it sees; all when nothing is said.</summary>
    public uint Layers { get; set; } = uint.MaxValue;

    /// <summary>Cameras of a higher order draw over the others.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            if (IsShown)
            {
                World.Drawing.Remove(this);
                World.Drawing.Add(this);
            }
        }
    }

    /// <summary>What the camera fills its viewport with before it draws; nothing when clear.</summary>
    public Colour Backdrop { get; set; } = Colour.Clear;

    /// <summary>How soft the picture is, in units; 0 is sharp.</summary>
    public float Blur { get; set; }

    public bool Sees(int layer) => (Layers >> layer & 1) != 0;

    /// <summary>Pixels of the window from its lower left corner.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        (float scale, Vector2 centre) = Frame(World.Screen.Width, World.Screen.Height);
        Vector3 at = Pose.WorldPosition;
        return centre + new Vector2(world.X - at.X, world.Y - at.Y) * scale;
    }

    /// <summary>The point of the scene under a pixel of the window, at the camera's own z.</summary>
    public Vector3 ToWorld(Vector2 screen)
    {
        (float scale, Vector2 centre) = Frame(World.Screen.Width, World.Screen.Height);
        Vector2 away = (screen - centre) / scale;
        return Pose.WorldPosition + new Vector3(away, 0);
    }

    /// <summary>The line of sight through a pixel of the window.</summary>
    public Ray RayThrough(Vector2 screen) => new(ToWorld(screen), Vector3.UnitZ);

    /// <summary>
    /// Draws what the camera sees now into a picture of its own, whether the camera is on or not, and through its whole
    /// view. Whoever asks frees it.
    /// </summary>
    public SKImage Shoot(int width, int height)
    {
        Area before = Viewport;
        Viewport = new Area(0, 0, 1, 1);
        using SKSurface surface = World.Drawing.MakeSurface(Math.Max(1, width), Math.Max(1, height));
        try
        {
            World.Drawing.Sort();
            World.Drawing.Render(surface.Canvas, this, width, height, surface.Context is not null);
            return surface.Snapshot();
        }
        finally
        {
            Viewport = before;
        }
    }

    /// <summary>The same of a part of the world, counted from the camera's own place, with so many pixels for each unit.</summary>
    public SKImage Shoot(Area part, float pixels)
    {
        (Vector3 place, float half) = (Pose.Position, HalfHeight);
        Pose.Position += new Vector3(part.Centre, 0);
        HalfHeight = part.Height / 2;
        try
        {
            return Shoot((int)MathF.Ceiling(part.Width * pixels), (int)MathF.Ceiling(part.Height * pixels));
        }
        finally
        {
            (Pose.Position, HalfHeight) = (place, half);
        }
    }

    /// <summary>Pixels for each unit, and the pixel that shows the camera's own place.</summary>
    internal (float Scale, Vector2 Centre) Frame(int width, int height)
    {
        Area view = new(Viewport.X * width, Viewport.Y * height, Viewport.Width * width, Viewport.Height * height);
        return (view.Height / (2 * HalfHeight), view.Centre);
    }

    private protected override void Enter() => World.Drawing.Add(this);
    private protected override void Leave() => World.Drawing.Remove(this);
}
