/*
 * Plays a road's touches, typing, keys and closing as SDL events pushed into the queue, so they
 * reach the world by the path of real input: Listen polls them and Hear sorts them. They take
 * effect only at that poll, not when the method returns. Resize acts on the window itself, and See
 * reads the picture back from the display.
 */
using System.Runtime.InteropServices;
using Cairnwake.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Cairnwake.Desktop;

// A road's hands: what they do arrives as the events that a player's mouse and keyboard make.
public sealed unsafe partial class Window : IHands
{
    /// <summary>
    /// The pushed event carries a bare pointer to this UTF-8 copy, so the copy must outlive the
    /// call until Listen has read it; the next Type frees it.
    /// </summary>
    nint typed;

    void IHands.Touch(TouchPhase phase, Vector2 at)
    {
        float density = SDL_GetWindowPixelDensity(window);
        // Undoes FromWindow: at density 2 and a screen 1440 high, (200, 1040) becomes (100, 200).
        float x = at.X / density, y = (world.Screen.Height - at.Y) / density;
        if (phase == TouchPhase.Moved)
            Happen(new SDL_Event { motion = new SDL_MouseMotionEvent { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = x, y = y } });
        else
            Happen(new SDL_Event
            {
                button = new SDL_MouseButtonEvent
                {
                    type = phase == TouchPhase.Began ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
                    button = (byte)SDLButton.SDL_BUTTON_LEFT,
                    down = phase == TouchPhase.Began,
                    x = x,
                    y = y,
                },
            });
    }

    void IHands.Type(string text)
    {
        Marshal.FreeCoTaskMem(typed);
        typed = Marshal.StringToCoTaskMemUTF8(text);
        Happen(new SDL_Event { text = new SDL_TextInputEvent { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)typed } });
    }

    /// <summary>
    /// Searches Keys backwards for a keycode that gives this key; First throws for a key without an
    /// entry.
    /// </summary>
    void IHands.Press(Key key, bool down) => Happen(new SDL_Event
    {
        key = new SDL_KeyboardEvent
        {
            type = down ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP,
            key = Keys.First(known => known.Value == key).Key,
            down = down,
        },
    });

    void IHands.Resize(int width, int height)
    {
        // The road gives pixels and SDL wants window units: 1600 at density 2 asks for 800.
        float density = SDL_GetWindowPixelDensity(window);
        SDL_SetWindowSize(window, (int)(width / density), (int)(height / density));
    }

    void IHands.Close() => Happen(new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED, windowID = SDL_GetWindowID(window) } });

    SKImage IHands.See()
    {
        // Draw skips an unwatched window, so its frame has to be rendered here first.
        if (!IsWatched)
            Render();
        return display.Surface(world.Screen.Width, world.Screen.Height).Snapshot();
    }

    void Happen(SDL_Event happened)
    {
        if (!SDL_PushEvent(&happened))
            world.Log.Error($"An event of the road was lost: {SDL_GetError()}");
    }
}
