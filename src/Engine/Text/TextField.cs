using System.Globalization;

namespace Cairnwake.Engine;

/// <summary>
/// Lets the player write on the label of its object, or on the first one below it. A press puts the caret there; what is
/// typed goes to the field whose object was pressed last.
/// </summary>
public sealed class TextField : Component
{
    readonly Writing writing = new();
    Label? label;
    string value = "", placeholder = "", composing = "";
    int caret, anchor;
    bool takesTouches = true, telling, submitted;

    /// <summary>What is written. Listeners hear of every change, wherever it comes from, but not of those that they make themselves.</summary>
    public string Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            int before = caret;
            Replace(0, this.value.Length, value);
            if (HasFocus && before < caret)
                MoveCaret(before);
        }
    }

    /// <summary>The hint that an empty field shows.</summary>
    public string Placeholder
    {
        get => placeholder;
        set
        {
            placeholder = value;
            Refresh();
        }
    }

    /// <summary>How many characters the field takes; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>Lines break at the label's width, and the enter key begins a new one. Layouts decide it.</summary>
    public bool ManyLines
    {
        get => writing.ManyLines;
        set => writing.ManyLines = value;
    }

    /// <summary>Also submits when the player presses something else, not only with the enter key.</summary>
    public bool SubmitsWhenLeft { get; set; }

    /// <summary>While off, a press goes to what lies behind the field.</summary>
    public bool TakesTouches
    {
        get => takesTouches;
        set
        {
            takesTouches = value;
            if (label != null)
                Object.GetOrAdd<TouchBox>().On = value;
        }
    }

    public event Action? Changed;
    public event Action? Submitted;

    public bool HasFocus => writing.HasCaret;

    /// <summary>Lets the player write without a press.</summary>
    public void TakeFocus() => World.Touches.MoveFocus(Object);

    /// <summary>The label's place in the window, for the keyboard's proposals.</summary>
    internal Area Place
    {
        get
        {
            if (label == null)
                return default;
            Area area = label.Area;
            Vector3 low = label.Pose.PointToWorld(new Vector3(area.X, area.Y, 0)), high = label.Pose.PointToWorld(new Vector3(area.Right, area.Top, 0));
            foreach (Camera camera in World.Drawing.Cameras)
                if (camera.Sees(label.Object.Layer))
                {
                    Vector2 from = camera.ToScreen(low), to = camera.ToScreen(high);
                    return new Area(from.X, from.Y, to.X - from.X, to.Y - from.Y);
                }
            return default;
        }
    }

    protected override void Created()
    {
        label = Object.GetBelow<Label>(alsoHidden: true);
        if (label == null)
            throw new InvalidOperationException("There is no label to write on");
        label.Writing = writing;
        TakesTouches = takesTouches;
        Refresh();
    }

    protected override void Enabled()
    {
        World.Touches.FocusMoved += FocusMoved;
        if (World.Touches.Focus == Object)
            Begin();
    }

    protected override void Disabled()
    {
        World.Touches.FocusMoved -= FocusMoved;
        if (!HasFocus)
            return;
        composing = "";
        End();
        World.Touches.MoveFocus(null);
    }

    protected internal override void Pressed(bool down)
    {
        if (down && label != null && composing.Length == 0)
            MoveCaret(label.PlaceAt(World.Touches.Point));
    }

    protected internal override void Dragged(Vector2 by)
    {
        if (label != null && composing.Length == 0)
            MoveCaret(label.PlaceAt(World.Touches.Point), selects: true);
    }

    void FocusMoved(SceneObject? from, SceneObject? to)
    {
        if (to == Object)
        {
            Begin();
        }
        else if (HasFocus)
        {
            // The last syllable is often still open when the player presses a button.
            if (composing.Length > 0)
                Type(composing);
            End();
            if (SubmitsWhenLeft && !submitted)
                Tell(Submitted);
        }
    }

    void Begin()
    {
        World.Touches.Writer = this;
        World.Touches.Typed += Type;
        World.Touches.Composing += Compose;
        World.Touches.Struck += Strike;
        writing.HasCaret = true;
        submitted = false;
        MoveCaret(value.Length);
    }

    void End()
    {
        if (World.Touches.Writer == this)
            World.Touches.Writer = null;
        World.Touches.Typed -= Type;
        World.Touches.Composing -= Compose;
        World.Touches.Struck -= Strike;
        writing.HasCaret = false;
        writing.Scroll = default;
        MoveCaret(value.Length);
    }

    void Type(string text)
    {
        composing = "";
        submitted = false;
        Replace(Math.Min(caret, anchor), Math.Max(caret, anchor), text);
    }

    void Compose(string text)
    {
        if (text.Length > 0 && caret != anchor)
            Type("");
        composing = text;
        Refresh();
    }

    void Strike(Key key)
    {
        if (composing.Length > 0) // the keyboard's own helper has it
            return;
        bool selects = World.Touches.IsHeld(Key.Shift);
        switch (key)
        {
            case Key.Back:
                World.Touches.MoveFocus(null);
                break;
            case Key.Enter when ManyLines:
                Type("\n");
                break;
            case Key.Enter:
                submitted = true;
                Tell(Submitted);
                break;
            case Key.Erase or Key.Delete when caret != anchor:
                Type("");
                break;
            case Key.Erase:
                anchor = Before(caret);
                Type("");
                break;
            case Key.Delete:
                anchor = After(caret);
                Type("");
                break;
            case Key.Left:
                MoveCaret(selects || caret == anchor ? Before(caret) : Math.Min(caret, anchor), selects);
                break;
            case Key.Right:
                MoveCaret(selects || caret == anchor ? After(caret) : Math.Max(caret, anchor), selects);
                break;
            case Key.Up or Key.Down when ManyLines && label != null:
                MoveCaret(label.PlaceBelow(caret, key == Key.Up ? -1 : 1), selects);
                break;
            case Key.Home:
                MoveCaret(0, selects);
                break;
            case Key.End:
                MoveCaret(value.Length, selects);
                break;
            case Key.A when World.Touches.IsHeld(Key.Control):
                MoveCaret(0);
                MoveCaret(value.Length, selects: true);
                break;
            case Key.C or Key.X when World.Touches.IsHeld(Key.Control) && caret != anchor:
                World.Device.Clipboard.Text = value[Math.Min(caret, anchor)..Math.Max(caret, anchor)];
                if (key == Key.X)
                    Type("");
                break;
            case Key.V when World.Touches.IsHeld(Key.Control):
                Type(World.Device.Clipboard.Text);
                break;
        }
    }

    /// <summary>Puts text in the place of a part of what is written, as far as the limit allows.</summary>
    void Replace(int from, int to, string text)
    {
        if (!ManyLines)
            text = text.ReplaceLineEndings(" ");
        int room = Limit > 0 ? Math.Max(0, Limit - value.Length + to - from) : int.MaxValue;
        if (text.Length > room)
            text = text[..(room > 0 && char.IsLowSurrogate(text[room]) ? room - 1 : room)];
        string before = value;
        value = string.Concat(value.AsSpan(0, from), text, value.AsSpan(to));
        MoveCaret(from + text.Length);
        if (telling || value == before)
            return;
        telling = true;
        Tell(Changed);
        telling = false;
    }

    void MoveCaret(int to, bool selects = false)
    {
        caret = Math.Clamp(to, 0, value.Length);
        if (!selects)
            anchor = caret;
        Refresh();
    }

    /// <summary>Places move over whole characters, however many parts they have.</summary>
    int Before(int place)
    {
        int before = 0;
        for (int at = 0; at < place; at = After(at))
            before = at;
        return before;
    }

    int After(int place) => place + StringInfo.GetNextTextElementLength(value.AsSpan(place));

    void Refresh()
    {
        if (label == null)
            return;
        bool isHint = value.Length + composing.Length == 0;
        label.Text = isHint ? placeholder : value.Insert(caret, composing);
        writing.Strength = isHint ? 0.6f : 1;
        writing.Caret = caret + composing.Length;
        writing.CaretMoved = World.Clock.Real;
        writing.Composed = (caret, caret + composing.Length);
        writing.Selected = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        if (HasFocus)
            label.ShowCaret();
    }

    void Tell(Action? listeners)
    {
        try
        {
            listeners?.Invoke();
        }
        catch (Exception e)
        {
            World.Log.Error($"{Object}: {e}");
        }
    }
}
