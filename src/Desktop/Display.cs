using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Cairnwake.Desktop;

/// <summary>Where a window's picture is drawn before the player sees it.</summary>
abstract class Display : IDisposable
{
    /// <summary>A surface of the window's size, to be drawn anew in every frame.</summary>
    public abstract SKSurface Surface(int width, int height);

    /// <summary>Puts what was drawn into the window.</summary>
    public abstract void Show();

    public abstract void Dispose();
}

/// <summary>Draws on the graphics card.</summary>
sealed unsafe class GpuDisplay : Display
{
    // Pictures that don't fit are sent to the card again in every frame, which takes a hundred times as long.
    const long PictureMemory = 1L << 30;
    const uint Rgba8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* gl;
    readonly GRContext context;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    GpuDisplay(SDL_Window* window, SDL_GLContextState* gl, GRContext context)
    {
        this.window = window;
        this.gl = gl;
        this.context = context;
        context.SetResourceCacheLimit(PictureMemory);
        SDL_GL_SetSwapInterval(1);
    }

    /// <summary>A display for a window that was made for OpenGL, or none if the machine can't.</summary>
    public static GpuDisplay? Open(SDL_Window* window)
    {
        SDL_GLContextState* gl = SDL_GL_CreateContext(window);
        if (gl == null)
            return null;
        // On X11 these names lead to functions that end the program when they are called.
        using GRGlInterface? functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        if (functions is not null && GRContext.CreateGl(functions) is { } context)
            return new GpuDisplay(window, gl, context);
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public override SKSurface Surface(int width, int height)
    {
        if (surface is not null && target!.Width == width && target.Height == height)
            return surface;
        surface?.Dispose();
        target?.Dispose();
        target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        return surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"The graphics card refuses a picture of {width} x {height}");
    }

    public override void Show()
    {
        context.Flush();
        SDL_GL_SwapWindow(window);
    }

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}

/// <summary>Draws in the machine's own memory.</summary>
sealed unsafe class MemoryDisplay(SDL_Window* window) : Display
{
    SKSurface? surface;
    (nint Pixels, int Width, int Height, int Pitch) shape;

    public override SKSurface Surface(int width, int height)
    {
        SDL_Surface* own = SDL_GetWindowSurface(window);
        if (own == null)
            throw new InvalidOperationException($"The window has no picture: {SDL_GetError()}");
        // A new size may well get the old one's address.
        var now = (own->pixels, own->w, own->h, own->pitch);
        if (surface is not null && now == shape)
            return surface;
        surface?.Dispose();
        shape = now;
        return surface = SKSurface.Create(new SKImageInfo(own->w, own->h, SKColorType.Bgra8888, SKAlphaType.Opaque), own->pixels, own->pitch);
    }

    public override void Show() => SDL_UpdateWindowSurface(window);

    public override void Dispose() => surface?.Dispose();
}
