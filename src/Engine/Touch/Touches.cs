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

    sealed class Press(TouchBox box, Vector2 start)
    {
        public readonly TouchBox Box = box;
        public Vector2 Last = start;
        public readonly Vector2 Start = start;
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
    readonly List<Finger> resting = [];
    readonly Dictionary<int, Press> presses = [];
    readonly HashSet<Key> held = [], pressed = [], released = [];
    readonly Queue<Stroke> strokes = new();
    Press? hearing;

    internal Touches(World world)
    {
        this.world = world;
        world.Input += Frame;
    }

    /// <summary>The fingers of this frame, in the order in which they came.</summary>
    public ReadOnlySpan<Finger> Fingers => CollectionsMarshal.AsSpan(now);

    /// <summary>Turns of the mouse wheel in this frame, or what two fingers say together; positive brings things nearer.</summary>
    public float Wheel { get; private set; }

    /// <summary>The object that was pressed last, or none after a press on nothing.</summary>
    public SceneObject? Focus { get; private set; }

    /// <summary>Tells the object that loses the focus and then the one that gains it.</summary>
    public event Action<SceneObject?, SceneObject?>? FocusMoved;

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
    public Area? WritingAt { get; internal set; }

    float wheelArrived;

    public bool IsHeld(Key key) => held.Contains(key);
    public bool WasPressed(Key key) => pressed.Contains(key);
    public bool WasReleased(Key key) => released.Contains(key);

    /// <summary>What the window hears; it takes effect in the next frame.</summary>
    public void Feed(int finger, TouchPhase phase, Vector2 position) => arrived.Enqueue(new Finger(finger, phase, position, default));

    /// <summary>A key that is held down is fed again each time it repeats itself.</summary>
    public void Feed(Key key, bool down) => strokes.Enqueue(new Stroke(key, down));

    public void FeedWheel(float turns) => wheelArrived += turns;
    public void FeedText(string text) => strokes.Enqueue(new Stroke(default, true, text));
    public void FeedComposing(string text) => strokes.Enqueue(new Stroke(default, true, text, Composed: true));

    /// <summary>Called while a press is heard or held: its end will be no click. For holds that opened something.</summary>
    public void SpendClick()
    {
        if (hearing is not null)
            hearing.Spent = true;
        else
            foreach (Press press in presses.Values)
                press.Spent = true;
    }

    public void MoveFocus(SceneObject? to)
    {
        if (Focus == to)
            return;
        SceneObject? from = Focus.Alive();
        Focus = to;
        FocusMoved?.Invoke(from, to);
    }

    /// <summary>The front-most box under a pixel of the window, or none.</summary>
    public TouchBox? BoxAt(Vector2 position)
    {
        for (int i = cameras.Count; i-- > 0;)
        {
            TouchCamera camera = cameras[i];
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
        return null;
    }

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
        Wheel = wheelArrived;
        wheelArrived = 0;
        pressed.Clear();
        released.Clear();
        while (strokes.TryDequeue(out Stroke stroke))
        {
            if (stroke.Text is { } text)
                (stroke.Composed ? Composing : Typed)?.Invoke(text);
            else if (stroke.Down && WritingAt is not null && stroke.Key is not (Key.Control or Key.Shift))
                Struck?.Invoke(stroke.Key);
            else if (stroke.Down && held.Add(stroke.Key))
                pressed.Add(stroke.Key);
            else if (!stroke.Down && held.Remove(stroke.Key))
                released.Add(stroke.Key);
        }
        TakeFingers();
        for (int i = 0; i < now.Count; i++)
            Follow(now[i]);
    }

    /// <summary>
    /// One entry a finger and frame. A finger that went down and up within a frame ends in the next one, so that
    /// everybody sees both.
    /// </summary>
    void TakeFingers()
    {
        resting.Clear();
        foreach (Finger finger in now)
            if (finger.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled))
                resting.Add(finger with { Phase = TouchPhase.Resting, Moved = default });
        now.Clear();
        now.AddRange(resting);
        while (arrived.TryPeek(out Finger next))
        {
            int known = Known(next.Id);
            if (known >= 0 && now[known].Phase == TouchPhase.Began)
                break;
            if (known < 0)
            {
                if (next.Phase == TouchPhase.Began)
                    now.Add(next);
            }
            else if (now[known].Phase is TouchPhase.Resting or TouchPhase.Moved && next.Phase != TouchPhase.Began)
            {
                Finger before = now[known];
                now[known] = next with { Moved = before.Moved + next.Position - before.Position };
            }
            else if (next.Phase == TouchPhase.Began)
            {
                if (now[known].Phase is TouchPhase.Resting or TouchPhase.Moved) // its end was never told
                    now[known] = now[known] with { Phase = TouchPhase.Cancelled };
                break;
            }
            arrived.Dequeue();
        }
    }

    int Known(int id)
    {
        for (int i = 0; i < now.Count; i++)
            if (now[i].Id == id)
                return i;
        return -1;
    }

    void Follow(Finger finger)
    {
        if (finger.Phase == TouchPhase.Began)
        {
            TouchBox? box = BoxAt(finger.Position);
            MoveFocus(box == null ? null : box.Object);
            if (box == null)
                return;
            Press begun = new(box, finger.Position);
            presses[finger.Id] = begun;
            Tell(begun, () => box.Press(true));
            return;
        }
        if (!presses.TryGetValue(finger.Id, out Press? press))
            return;
        if (press.Box == null)
        {
            presses.Remove(finger.Id);
            return;
        }
        if (finger.Phase is TouchPhase.Moved or TouchPhase.Ended)
            Drag(press, finger);
        if (finger.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled))
            return;
        presses.Remove(finger.Id);
        bool clicks = finger.Phase == TouchPhase.Ended && !press.Dragging && press.Box.IsShown && BoxAt(finger.Position) == press.Box;
        Tell(press, () => press.Box.Press(false));
        if (press.Dragging)
            Tell(press, press.Box.EndDrag);
        if (clicks && !press.Spent && press.Box != null)
            Tell(press, press.Box.Click);
    }

    void Drag(Press press, Finger finger)
    {
        float units = 2 * (cameras.Count == 0 ? 360 : cameras[^1].Camera.HalfHeight) / world.Screen.Height;
        if (!press.Dragging && (finger.Position - press.Start).Length() * units < DragStart)
            return;
        press.Dragging = true;
        Vector2 by = (finger.Position - press.Last) * units;
        press.Last = finger.Position;
        if (by != default)
            Tell(press, () => press.Box.Drag(by));
    }

    void Tell(Press press, Action step)
    {
        hearing = press;
        step();
        hearing = null;
    }
}
