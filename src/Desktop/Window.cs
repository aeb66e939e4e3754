/*
 * Opens an SDL window, renders a world into it and turns SDL's events into the world's input.
 * Listen empties the event queue, then brings the screen size and text input up to date; the
 * world's Draw event renders into the display's surface, and Show presents it. SDL counts window
 * units from the top, while the world counts pixels from the bottom, so positions pass through the
 * pixel density and the screen height on their way.
 */
using Cairnwake.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Cairnwake.Desktop;

/// <summary>The window of a world: shows the player what is drawn, and tells the world what the player does.</summary>
public sealed unsafe partial class Window : IDisposable
{
    /// <summary>
    /// Shares the list of fingers with SDL's own finger ids, so it takes the far end of their
    /// range.
    /// </summary>
    const ulong Mouse = ulong.MaxValue;

    /// <summary>
    /// Hear looks keys up by keycode and drops those not listed; Press searches the other way.
    /// Several keycodes may give one key, as both Enter keys do.
    /// </summary>
    static readonly Dictionary<SDL_Keycode, Key> Keys = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Back, [SDL_Keycode.SDLK_AC_BACK] = Key.Back,
        [SDL_Keycode.SDLK_RETURN] = Key.Enter, [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Erase, [SDL_Keycode.SDLK_DELETE] = Key.Delete, [SDL_Keycode.SDLK_UP] = Key.Up, [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_LEFT] = Key.Left, [SDL_Keycode.SDLK_RIGHT] = Key.Right, [SDL_Keycode.SDLK_HOME] = Key.Home, [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_LCTRL] = Key.Control, [SDL_Keycode.SDLK_RCTRL] = Key.Control,
        [SDL_Keycode.SDLK_LSHIFT] = Key.Shift, [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_A] = Key.A, [SDL_Keycode.SDLK_C] = Key.C, [SDL_Keycode.SDLK_D] = Key.D, [SDL_Keycode.SDLK_Q] = Key.Q, [SDL_Keycode.SDLK_R] = Key.R, [SDL_Keycode.SDLK_S] = Key.S,
        [SDL_Keycode.SDLK_U] = Key.U, [SDL_Keycode.SDLK_V] = Key.V, [SDL_Keycode.SDLK_W] = Key.W, [SDL_Keycode.SDLK_X] = Key.X, [SDL_Keycode.SDLK_Y] = Key.Y, [SDL_Keycode.SDLK_Z] = Key.Z,
        [SDL_Keycode.SDLK_KP_1] = Key.Pad1, [SDL_Keycode.SDLK_KP_2] = Key.Pad2, [SDL_Keycode.SDLK_KP_3] = Key.Pad3,
        [SDL_Keycode.SDLK_KP_4] = Key.Pad4, [SDL_Keycode.SDLK_KP_5] = Key.Pad5, [SDL_Keycode.SDLK_KP_6] = Key.Pad6,
    };

    readonly World world;
    readonly SDL_Window* window;
    readonly Display display;
    /// <summary>
    /// The index is the world's number for a finger, the value its SDL id; null marks a number that
    /// is free again.
    /// </summary>
    readonly List<ulong?> fingers = [];
    /// <summary>
    /// The field last told to SDL, or null while text input is off.
    /// </summary>
    Area? writing;

    public Window(World world, string title, bool fullScreen = false)
    {
        this.world = world;
        // Otherwise SDL would also report a touch as a mouse and a mouse as a touch, and one tap
        // would reach the world as two fingers.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        // SDL takes these attributes up when it makes an OpenGL window, so this has to come before
        // Make.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        window = Make(title, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        GpuDisplay? gpu = window == null ? null : GpuDisplay.Open(window);
        if (gpu is null)
        {
            // The reason is logged first, because later SDL calls may replace the error text. The
            // window made for OpenGL is then given up for a plain one, which MemoryDisplay draws
            // into.
            world.Log.Warning($"Drawing without a graphics card: {SDL_GetError()}");
            if (window != null)
                SDL_DestroyWindow(window);
            window = Make(title, 0);
            if (window == null)
                throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
        }
        display = gpu is not null ? gpu : new MemoryDisplay(window);
        // Where a window's size counts in pixels, it has to grow with the player's text size.
        float scale = SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window);
        // Display scale 1.5 at density 1 asks for 1920 by 1080; scale 2 at density 2 gives 1, and
        // the size stays as it was made.
        if (scale > 1)
            SDL_SetWindowSize(window, (int)(1280 * scale), (int)(720 * scale));
        SDL_SetWindowMinimumSize(window, 640, 360);
        SDL_SetWindowFullscreen(window, fullScreen);
        // Make leaves the window hidden, so the player doesn't see it being replaced or resized.
        SDL_ShowWindow(window);
        // Gives the world its screen size before the first Draw can ask for a surface.
        Measure();
        world.Draw += Draw;
    }

    static SDL_Window* Make(string title, SDL_WindowFlags kind) =>
        SDL_CreateWindow(title, 1280, 720, kind | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);

    public void Dispose()
    {
        // Stops the drawing before the display goes, and the display goes before the window it was
        // made for.
        world.Draw -= Draw;
        display.Dispose();
        SDL_DestroyWindow(window);
    }

    public bool FullScreen
    {
        // Asks SDL instead of keeping a flag, so it also holds when the system changes the state.
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    /// <summary>While it is not, frames go by unseen.</summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>Takes in what the player did since the last frame.</summary>
    public void Listen()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
            Hear(happened);
        // Follows the events, so that a new size counts for the coming frame, and precedes
        // OfferKeyboard, which needs the screen height.
        Measure();
        OfferKeyboard();
    }

    /// <summary>Puts the frame that was drawn before the player's eyes.</summary>
    public void Show()
    {
        if (IsSeen && IsWatched)
            display.Show();
    }

    /// <summary>
    /// A minimized, hidden or wholly covered window spares the work of rendering and showing.
    /// </summary>
    bool IsSeen => (SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;

    void Draw()
    {
        if (IsSeen && IsWatched)
            Render();
    }

    /// <summary>
    /// Checks no visibility itself, because See needs a frame even while the window is unwatched.
    /// </summary>
    void Render()
    {
        SKCanvas canvas = display.Surface(world.Screen.Width, world.Screen.Height).Canvas;
        canvas.Clear(SKColors.Black);
        world.Drawing.Render(canvas);
    }

    void Measure()
    {
        int width, height;
        SDL_Rect safe;
        // On failure the screen keeps its last size.
        if (!SDL_GetWindowSizeInPixels(window, &width, &height))
            return;
        if (!SDL_GetWindowSafeArea(window, &safe))
        {
            world.Screen.Resize(width, height);
            return;
        }
        float density = SDL_GetWindowPixelDensity(window);
        // SDL gives the safe area from the top in window units. With a height of 1440, density 2,
        // safe.y 20 and safe.h 660, its lower edge lies at 1440 - 680 * 2 = 80 and it is 1320
        // high.
        world.Screen.Resize(width, height, new Area(safe.x * density, height - (safe.y + safe.h) * density, safe.w * density, safe.h * density));
    }

    /// <summary>While a field wants text, the system puts it together, and shows its proposals beside the field.</summary>
    void OfferKeyboard()
    {
        // Runs at every Listen, but SDL hears of it only when the field appears, moves or goes.
        if (world.Touches.WritingAt == writing)
            return;
        writing = world.Touches.WritingAt;
        if (writing is not { } field)
        {
            SDL_StopTextInput(window);
            return;
        }
        float density = SDL_GetWindowPixelDensity(window);
        // SDL wants the upper edge measured from the top of the window, hence Top and not Y.
        SDL_Rect place = new()
        {
            x = (int)(field.X / density),
            y = (int)((world.Screen.Height - field.Top) / density),
            w = (int)(field.Width / density),
            h = (int)(field.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        SDL_StartTextInput(window);
    }

    void Hear(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                world.Close();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                world.SetFocus(happened.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            // Other buttons match no case and are ignored.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Touch(Mouse, happened.button.down ? TouchPhase.Began : TouchPhase.Ended, FromWindow(happened.button.x, happened.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Touch(Mouse, TouchPhase.Moved, FromWindow(happened.motion.x, happened.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                world.Touches.FeedWheel(happened.wheel.y, FromWindow(happened.wheel.mouse_x, happened.wheel.mouse_y));
                break;
            case SDL_EventType.SDL_EVENT_PINCH_UPDATE:
                world.Touches.FeedPinch(happened.pinch.scale);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                TouchScreen(happened.tfinger, TouchPhase.Began);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                TouchScreen(happened.tfinger, TouchPhase.Moved);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                TouchScreen(happened.tfinger, TouchPhase.Ended);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TouchScreen(happened.tfinger, TouchPhase.Cancelled);
                break;
            // Has to stand before the general key case, or Alt with Enter would be fed to the
            // world as Enter. Repeats are left out, so that holding the key doesn't flip the
            // window back and forth.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !happened.key.repeat && IsFullScreenKey(happened.key):
                FullScreen = !FullScreen;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                if (Keys.TryGetValue(happened.key.key, out Key key))
                    world.Touches.Feed(key, happened.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                world.Touches.FeedText(happened.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                world.Touches.FeedComposing(happened.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>
    /// SDL gives fingers as fractions of the window from its upper left: (0.25, 0.25) on a 1280 by
    /// 720 screen becomes (320, 540).
    /// </summary>
    void TouchScreen(in SDL_TouchFingerEvent finger, TouchPhase phase) =>
        Touch((ulong)finger.fingerID, phase, new Vector2(finger.x * world.Screen.Width, (1 - finger.y) * world.Screen.Height));

    /// <summary>The world counts fingers from 0; the mouse is one that touches only while its button is down.</summary>
    void Touch(ulong id, TouchPhase phase, Vector2 at)
    {
        int finger = fingers.IndexOf(id);
        if (finger < 0)
        {
            // A finger becomes known only by touching down, so a mouse that moves with its button
            // up ends here.
            if (phase != TouchPhase.Began)
                return;
            // Takes the lowest free number before adding one: if fingers 0 and 1 are down and 0
            // lifts, the next touch is 0 again while the other stays 1.
            finger = fingers.IndexOf(null);
            if (finger < 0)
            {
                finger = fingers.Count;
                fingers.Add(null);
            }
            fingers[finger] = id;
        }
        // Fed before the number is freed, so the world hears the end under the number it knows.
        world.Touches.Feed(finger, phase, at);
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            fingers[finger] = null;
    }

    /// <summary>
    /// At density 2 and a screen 1440 high, (50, 100) becomes (100, 1240).
    /// </summary>
    Vector2 FromWindow(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(window);
        return new Vector2(x * density, world.Screen.Height - y * density);
    }

    /// <summary>
    /// F11 counts with any modifier, Return only together with Alt; the keypad's Enter doesn't
    /// count.
    /// </summary>
    static bool IsFullScreenKey(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_F11 || key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
}
