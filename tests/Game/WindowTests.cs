/*
 * Feeds made-up SDL events to a Window and checks what its World has made of them a frame later.
 * The constructor starts SDL without a real screen; each test pushes events with Finger or
 * SDL_PushEvent and then calls Frame, since the window takes them in when Listen runs.
 */
using Cairnwake.Desktop;
using SDL;
using static SDL.SDL3;

namespace Cairnwake.Tests;

/// <summary>What the window makes of the system's events, on a screen that isn't there.</summary>
public sealed unsafe class WindowTests : IDisposable
{
    readonly World world = new();
    readonly Window window;

    public WindowTests()
    {
        // The driver is chosen during SDL_Init, so the hint has to stand before it.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy");
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), SDL_GetError());
        window = new Window(world, "Test");
    }

    [Fact]
    public void Fingers_are_counted_from_0_and_pinch_with_two()
    {
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7001, 0.25f, 0.25f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7002, 0.75f, 0.25f);
        // SDL gives 0 to 1 from the top, the world counts up from the bottom: at 1280 by 720,
        // 0.25, 0.25 becomes 320, 540.
        Assert.Equal([new Finger(0, TouchPhase.Began, new Vector2(320, 540), default), new Finger(1, TouchPhase.Began, new Vector2(960, 540), default)], Frame());

        Finger(SDL_EventType.SDL_EVENT_FINGER_MOTION, 7002, 0.8f, 0.25f);
        Frame();
        // The fingers went from 640 to 704 apart, which counts as one step of the wheel.
        Assert.Equal(1, world.Touches.Wheel, 3);

        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 7001, 0.25f, 0.25f);
        Frame();
        // The first number is free again, and the mouse takes it.
        SDL_Event press = new() { button = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, down = true, x = 10, y = 20 } };
        SDL_PushEvent(&press);
        Assert.Contains(new Finger(0, TouchPhase.Began, new Vector2(10, 700), default), Frame());
    }

    [Fact]
    public void Losing_the_player_or_the_window_reaches_the_world()
    {
        SDL_Event happened = new() { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } };
        SDL_PushEvent(&happened);
        Frame();
        Assert.False(world.HasFocus);
        happened = new SDL_Event { quit = new SDL_QuitEvent { type = SDL_EventType.SDL_EVENT_QUIT } };
        SDL_PushEvent(&happened);
        Frame();
        Assert.True(world.IsOver);
    }

    static void Finger(SDL_EventType type, ulong id, float x, float y)
    {
        SDL_Event touch = new() { tfinger = new SDL_TouchFingerEvent { type = type, fingerID = (SDL_FingerID)id, x = x, y = y } };
        SDL_PushEvent(&touch);
    }

    Finger[] Frame()
    {
        window.Listen();
        world.Frame(1 / 60f);
        window.Show();
        return world.Touches.Fingers.ToArray();
    }

    public void Dispose()
    {
        window.Dispose();
        SDL_Quit();
        // Checked last, so that a surprise in the log can't keep the window or SDL open.
        Assert.Empty(world.Log.Surprises);
    }
}
