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

    // Turns of the wheel that two fingers make when they part by the height of the window.
    const float PinchTurns = 12;

    sealed class Press(TouchBox box, TouchCamera camera, Vector2 start)
    {
        public readonly TouchBox Box = box;
        public readonly TouchCamera Camera = camera;
        public readonly Vector2 Start = start;
        public Vector2 Last = start, Now = start;
        public bool Dragging;
        public bool Spent;
    }

    readonly World world;
    readonly List<TouchBox> boxes = [];
    readonly List<TouchCamera> cameras = [];
    readonly Queue<Finger> arrived = new();
    readonly List<Finger> now = [];
    readonly Dictionary<int, Press> presses = [];
    readonly HashSet<Key> held = [], pressed = [], released = [];
    readonly Queue<(Key Key, bool Down)> keys = new();
    Press? hearing;
    float wheelArrived;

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

    public bool IsHeld(Key key) => held.Contains(key);
    public bool WasPressed(Key key) => pressed.Contains(key);
    public bool WasReleased(Key key) => released.Contains(key);

    /// <summary>What the window hears; it takes effect in the next frame.</summary>
    public void Feed(int finger, TouchPhase phase, Vector2 position) => arrived.Enqueue(new Finger(finger, phase, position, default));

    public void Feed(Key key, bool down) => keys.Enqueue((key, down));
    public void FeedWheel(float turns) => wheelArrived += turns;
    public void FeedText(string text) => world.Post(() => Typed?.Invoke(text));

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
        TakeKeys();
        TakeFingers();
        for (int i = 0; i < now.Count; i++)
            Follow(now[i]);
        if (now.Count == 2 && now[0].Phase == TouchPhase.Moved && now[1].Phase == TouchPhase.Moved)
            Pinch(now[0], now[1]);
    }

    void TakeKeys()
    {
        pressed.Clear();
        released.Clear();
        while (keys.TryDequeue(out (Key Key, bool Down) key))
        {
            // Who may not touch the screen can't leave it with the back key either.
            bool heard = key.Key != Key.Back || !cameras.Exists(static camera => camera.IsHeld);
            if (!key.Down && held.Remove(key.Key) && heard)
                released.Add(key.Key);
            else if (key.Down && heard && held.Add(key.Key))
                pressed.Add(key.Key);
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
        press.Last = press.Now;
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
        if (by != default)
            press.Box.Drag(by);
    }

    void End(Press press, bool lifted)
    {
        bool clicks = lifted && !press.Dragging && press.Box.IsShown && BoxAt(press.Now) == press.Box;
        press.Box.Press(false);
        if (press.Dragging && press.Box != null)
            press.Box.EndDrag();
        if (clicks && !press.Spent && press.Box != null)
            press.Box.Click();
    }

    void Pinch(in Finger one, in Finger other)
    {
        float apart = (one.Position - other.Position).Length(), before = (one.Position - one.Moved - other.Position + other.Moved).Length();
        Wheel += (apart - before) / world.Screen.Height * PinchTurns;
    }
}
