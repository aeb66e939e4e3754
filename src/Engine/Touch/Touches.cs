using System.Runtime.InteropServices;

namespace Cairnwake.Engine;

/// <summary>
/// Turns fingers, the mouse and keys into what widgets hear. For each press: the focus moves, then pressed, released,
/// and a click if the finger lifts over the box that it pressed and neither dragged it nor spent the click.
/// </summary>
public sealed class Touches
{
    // A finger that moves less than this many units still clicks.
    const float DragStart = 8;

    // A hand that only clicks moves so many pixels meanwhile.
    const float Still = 3;

    // Each turn of the wheel makes things so much larger, or two fingers that part so far.
    const float Pinch = 0.1f;

    sealed class Press(TouchBox box, TouchCamera camera, Vector2 start)
    {
        public readonly TouchBox Box = box;
        public readonly TouchCamera Camera = camera;
        public readonly Vector2 Start = start;
        public Vector2 Last = start, Now = start;
        public bool Dragging;
        public bool Spent;
    }

    /// <summary>A key that went down or up, or text from the keyboard.</summary>
    readonly record struct Stroke(Key Key, bool Down, string? Text = null, bool Composed = false);

    readonly World world;
    readonly List<TouchBox> boxes = [];
    readonly List<TouchCamera> cameras = [];
    readonly Queue<Finger> arrived = new();
    readonly List<Finger> now = [];
    readonly Dictionary<int, Press> presses = [];
    readonly HashSet<Key> held = [], pressed = [], released = [];
    readonly Queue<Stroke> strokes = new();
    Press? hearing;
    float wheelArrived;
    Vector2? wheelAt;

    internal Touches(World world)
    {
        this.world = world;
        world.Input += Frame;
    }

    /// <summary>The fingers of this frame, in the order in which they came.</summary>
    public ReadOnlySpan<Finger> Fingers => CollectionsMarshal.AsSpan(now);

    /// <summary>
    /// Turns of the mouse wheel in this frame, or what two fingers say together; positive brings things nearer. Over a
    /// list the wheel scrolls, and nobody else hears it.
    /// </summary>
    public float Wheel { get; private set; }

    /// <summary>The object that was pressed last, or none after a press on nothing.</summary>
    public SceneObject? Focus { get; private set; }

    /// <summary>Tells the object that loses the focus and then the one that gains it.</summary>
    public event Action<SceneObject?, SceneObject?>? FocusMoved;

    /// <summary>
    /// The object on which a finger rests until that opens something, and how much of that time is over, from 0 to 1;
    /// none when the hold has ended, however it did.
    /// </summary>
    public event Action<SceneObject?, float>? Holding;

    /// <summary>Text that was typed, for the field that has the focus.</summary>
    public event Action<string>? Typed;

    /// <summary>Text that is still being put together on the keyboard, as for Japanese; empty when it was typed or dropped.</summary>
    public event Action<string>? Composing;

    /// <summary>A key that was pressed or repeats itself while somebody writes. The game doesn't see it.</summary>
    public event Action<Key>? Struck;

    /// <summary>
    /// Where the player writes, in pixels of the window, or none while no field wants text. The window shows the
    /// device's keyboard and its proposals by it.
    /// </summary>
    public Area? WritingAt => Writer == null ? null : Writer.Place;

    /// <summary>The field that has the focus.</summary>
    internal TextField? Writer { get; set; }

    /// <summary>The list that lies open. The back key closes it, and the game doesn't hear that.</summary>
    internal Choice? OpenList { get; set; }

    public bool IsHeld(Key key) => held.Contains(key);
    public bool WasPressed(Key key) => pressed.Contains(key);
    public bool WasReleased(Key key) => released.Contains(key);

    /// <summary>What the window hears; it takes effect in the next frame.</summary>
    public void Feed(int finger, TouchPhase phase, Vector2 position) => arrived.Enqueue(new Finger(finger, phase, position, default));

    /// <summary>A key that is held down is fed again each time it repeats itself.</summary>
    public void Feed(Key key, bool down) => strokes.Enqueue(new Stroke(key, down));

    public void FeedWheel(float turns, Vector2? mouse = null)
    {
        wheelArrived += turns;
        wheelAt = mouse;
    }

    /// <summary>Two fingers on a pad are so much farther apart than before.</summary>
    public void FeedPinch(float apart)
    {
        if (apart > 0)
            wheelArrived += MathF.Log(apart) / MathF.Log(1 + Pinch);
    }

    public void FeedText(string text) => strokes.Enqueue(new Stroke(default, true, text));
    public void FeedComposing(string text) => strokes.Enqueue(new Stroke(default, true, text, Composed: true));

    /// <summary>The finger on this object will make no click when it lifts. For holds that have done something.</summary>
    public void SpendClick(SceneObject pressed)
    {
        foreach (Press press in presses.Values)
            if (press.Box != null && press.Box.Object == pressed)
                press.Spent = true;
    }

    public void MoveFocus(SceneObject? to)
    {
        if (Focus == to)
            return;
        SceneObject? from = Focus.Alive();
        Focus = to;
        try
        {
            FocusMoved?.Invoke(from, to);
        }
        catch (Exception e)
        {
            world.Log.Error($"When the focus moved to {to}: {e}");
        }
    }

    /// <summary>The finger came down on a box, and is meant for it alone.</summary>
    public bool IsTaken(int finger) => presses.ContainsKey(finger);

    /// <summary>The front-most box under a pixel of the window, or none.</summary>
    public TouchBox? BoxAt(Vector2 position) => Look(position, out _);

    /// <summary>Where in the world the finger is whose press, drag or release is heard right now.</summary>
    public Vector3 Point => hearing is null ? default : hearing.Camera.Camera.ToWorld(hearing.Now);

    TouchBox? Look(Vector2 position, out TouchCamera? through)
    {
        for (int i = cameras.Count; i-- > 0;)
        {
            TouchCamera camera = through = cameras[i];
            if (!camera.TakesTouches || !camera.Camera.IsShown)
                continue;
            Vector3 point = camera.Camera.ToWorld(position);
            TouchBox? front = null;
            foreach (TouchBox box in CollectionsMarshal.AsSpan(boxes))
                if (camera.Camera.Sees(box.Object.Layer) && box.IsUnder(point) && (front == null || box.Key.CompareTo(front.Key) > 0))
                    front = box;
            if (front != null)
                return front;
        }
        through = null;
        return null;
    }

    internal void ShowHold(SceneObject? held, float part) => Holding?.Invoke(held, part);

    internal void Add(TouchBox box) => boxes.Add(box);
    internal void Remove(TouchBox box) => boxes.Remove(box);

    internal void Add(TouchCamera camera)
    {
        int place = cameras.FindIndex(other => other.Camera.Order > camera.Camera.Order);
        cameras.Insert(place < 0 ? cameras.Count : place, camera);
    }

    internal void Remove(TouchCamera camera) => cameras.Remove(camera);

    void Frame()
    {
        TakeKeys();
        TakeFingers();
        for (int i = 0; i < now.Count; i++)
            Follow(now[i]);
        if (now.Count == 2)
            FeedPinch(Vector2.Distance(now[0].Position, now[1].Position) / Math.Max(1, Vector2.Distance(now[0].Position - now[0].Moved, now[1].Position - now[1].Moved)));
        Wheel = wheelArrived != 0 && wheelAt is { } mouse && Scrolls(mouse, wheelArrived) ? 0 : wheelArrived;
        wheelArrived = 0;
        wheelAt = null;
    }

    bool Scrolls(Vector2 mouse, float turns)
    {
        TouchBox? box = BoxAt(mouse);
        ScrollArea? area = box == null ? null : box.Object.GetAbove<ScrollArea>();
        return area != null && area.Turn(turns);
    }

    void TakeKeys()
    {
        pressed.Clear();
        released.Clear();
        while (strokes.TryDequeue(out Stroke stroke))
        {
            // Who may not touch the screen can't leave it with the back key either.
            bool heard = stroke.Key != Key.Back || !cameras.Exists(static camera => camera.IsHeld);
            if (stroke.Text is { } text)
                (stroke.Composed ? Composing : Typed)?.Invoke(text);
            else if (stroke.Down && Writer != null && stroke.Key is not (Key.Control or Key.Shift))
                Struck?.Invoke(stroke.Key);
            else if (stroke.Down && heard && held.Add(stroke.Key))
                pressed.Add(stroke.Key);
            else if (!stroke.Down && held.Remove(stroke.Key) && heard)
            {
                if (stroke.Key == Key.Back && OpenList != null)
                    OpenList.Close();
                else
                    released.Add(stroke.Key);
            }
        }
    }

    /// <summary>
    /// One entry a finger and frame. A finger that went down and up within a frame ends in the next one, so that
    /// everybody sees both.
    /// </summary>
    void TakeFingers()
    {
        int kept = 0;
        for (int i = 0; i < now.Count; i++)
            if (now[i].Phase is not (TouchPhase.Ended or TouchPhase.Cancelled))
                now[kept++] = now[i] with { Phase = TouchPhase.Resting, Moved = default };
        now.RemoveRange(kept, now.Count - kept);
        while (arrived.TryPeek(out Finger next))
        {
            int known = now.Count - 1;
            while (known >= 0 && now[known].Id != next.Id)
                known--;
            if (known < 0)
            {
                if (next.Phase == TouchPhase.Began)
                    now.Add(next);
            }
            else
            {
                Finger before = now[known];
                if (before.Phase is not (TouchPhase.Resting or TouchPhase.Moved))
                    break;
                if (next.Phase == TouchPhase.Began) // the end of the last touch was never told
                {
                    now[known] = before with { Phase = TouchPhase.Cancelled };
                    break;
                }
                now[known] = next with { Moved = before.Moved + next.Position - before.Position };
            }
            arrived.Dequeue();
        }
    }

    void Follow(in Finger finger)
    {
        if (finger.Phase == TouchPhase.Began)
        {
            Begin(finger);
            return;
        }
        if (!presses.TryGetValue(finger.Id, out Press? press))
            return;
        hearing = press;
        press.Now = finger.Position;
        if (press.Box != null && finger.Phase is TouchPhase.Moved or TouchPhase.Ended)
            Drag(press);
        if (finger.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
        {
            presses.Remove(finger.Id);
            if (press.Box != null)
                End(press, finger.Phase == TouchPhase.Ended);
        }
        hearing = null;
    }

    void Begin(in Finger finger)
    {
        TouchBox? box = Look(finger.Position, out TouchCamera? camera);
        MoveFocus(box == null ? null : box.Object);
        if (box == null || !box.IsShown) // gone with the focus of another one
            return;
        Press press = new(box, camera!, finger.Position);
        presses[finger.Id] = press;
        hearing = press;
        box.Press(true);
        hearing = null;
    }

    void Drag(Press press)
    {
        float units = 2 * press.Camera.Camera.HalfHeight / (press.Camera.Camera.Viewport.Height * world.Screen.Height);
        if (!press.Dragging && (press.Now - press.Start).Length() * units < DragStart)
            return;
        press.Dragging = true;
        Vector2 by = (press.Now - press.Last) * units;
        press.Last = press.Now;
        if (by != default)
            press.Box.Drag(by);
    }

    /// <summary>A button that gives way may have left the finger at its edge, above what lies behind it.</summary>
    bool IsOver(Press press)
    {
        TouchBox? under = BoxAt(press.Now);
        return under == press.Box || press.Camera.TakesTouches && Vector2.Distance(press.Now, press.Start) < Still && (under == null || under.Key.CompareTo(press.Box.Key) < 0);
    }

    void End(Press press, bool lifted)
    {
        bool clicks = lifted && !press.Dragging && press.Box.IsShown && IsOver(press);
        press.Box.Press(false);
        if (press.Dragging && press.Box != null)
            press.Box.EndDrag();
        if (clicks && !press.Spent && press.Box != null)
            press.Box.Click();
    }
}
