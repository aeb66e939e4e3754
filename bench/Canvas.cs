/*
 * Gives the benchmarks one way to draw a picture, whether to an OpenGL window or to a bitmap in
 * memory. The two factories decide which: InWindow sets window and display, InMemory leaves both
 * null and the constructor makes a surface instead. Draw and Dispose go by which of them is there.
 */
using Cairnwake.Desktop;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Cairnwake.Bench;

/// <summary>A picture of the window's size: in a window, on whatever draws there, or in memory.</summary>
sealed unsafe class Canvas : IDisposable
{
    public const int Width = 1280, Height = 720;

    readonly SDL_Window* window;
    readonly Display? display;
    /// <summary>
    /// Set exactly when display is null, which Draw relies on.
    /// </summary>
    readonly SKSurface? memory;

    Canvas(SDL_Window* window, Display? display)
    {
        this.window = window;
        this.display = display;
        memory = display is null ? SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul)) : null;
    }

    public static Canvas InMemory() => new(null, null);

    public static Canvas InWindow()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new InvalidOperationException($"there is no display: {SDL_GetError()}");
        SDL_Window* window = SDL_CreateWindow("bench", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        GpuDisplay display = GpuDisplay.Open(window) ?? throw new InvalidOperationException($"no picture can be drawn with OpenGL: {SDL_GetError()}");
        // Without this, showing a picture could wait for the screen's refresh, and the time would
        // be the screen's. It acts on the current OpenGL context, so it comes after the display is
        // open.
        SDL_GL_SetSwapInterval(0);
        return new Canvas(window, display);
    }

    /// <summary>Milliseconds for a whole picture, until it is seen.</summary>
    public double Time(Action<SKCanvas> draw) => Measure.Time(() => Draw(draw));

    public void Draw(Action<SKCanvas> draw)
    {
        SKSurface surface = memory ?? display!.Surface(Width, Height);
        surface.Canvas.Clear(SKColors.Black);
        draw(surface.Canvas);
        display?.Show();
    }

    /// <summary>
    /// The display goes before the window that it draws in.
    /// </summary>
    public void Dispose()
    {
        memory?.Dispose();
        display?.Dispose();
        if (window != null)
            SDL_DestroyWindow(window);
    }
}
