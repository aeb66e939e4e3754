namespace Cairnwake.Engine;

/// <summary>
/// A drop-down list: a touch opens it below itself, or above where there is no room, and it closes with a choice or
/// when the player presses something else or the back key. The layout gives the label of the present value, the frame that opens and
/// the model of its entries.
/// </summary>
public sealed class Choice : Component
{
    // The list lies over whatever stands on the choice's panel, and that may be figures with orders of their own.
    const int Above = 20;

    [FromLayout] Label value;
    [FromLayout] Widget list;
    [FromLayout] Widget entry;
    readonly List<SceneObject> rows = [];
    string[] entries = [];
    int index = -1;
    bool telling;

    /// <summary>The player chose another entry, or code did with <see cref="Choose(int)"/>.</summary>
    public event Action? Changed;

    /// <summary>What can be chosen. The present value stays if it is among them.</summary>
    public string[] Entries
    {
        get => entries;
        set
        {
            string before = Value;
            Close();
            entries = value;
            Value = before;
        }
    }

    /// <summary>The place of the chosen entry, or -1 for none. Setting it tells nobody.</summary>
    public int Index
    {
        get => index;
        set
        {
            index = value >= 0 && value < entries.Length ? value : -1;
            this.value.Text = Value;
        }
    }

    /// <summary>The text of the chosen entry, or an empty one. Setting it tells nobody.</summary>
    public string Value
    {
        get => index < 0 ? "" : entries[index];
        set => Index = Array.IndexOf(entries, value);
    }

    public Font Font
    {
        get => value.Font;
        set
        {
            this.value.Font = value;
            foreach (Label label in list.Object.AllBelow<Label>(alsoHidden: true))
                label.Font = value;
        }
    }

    /// <summary>Space between the frame and its entries.</summary>
    public int Padding { get; set; } = 8;

    public bool IsOpen => list.Object.Active;

    /// <summary>Sets the value and tells who listens, even if it had that value before.</summary>
    public void Choose(int index)
    {
        Index = index;
        if (telling)
            return;
        telling = true;
        try
        {
            Changed?.Invoke();
        }
        finally
        {
            telling = false;
        }
    }

    public void Choose(string value) => Choose(Array.IndexOf(entries, value));

    public void Open()
    {
        if (IsOpen || entries.Length == 0)
            return;
        MakeRows();
        Place();
        list.Object.Active = true;
        World.Touches.OpenList = this;
    }

    public void Close()
    {
        list.Object.Active = false;
        if (World.Touches.OpenList == this)
            World.Touches.OpenList = null;
    }

    protected override void Created()
    {
        list.Object.Active = entry.Object.Active = false;
        list.Object.GetOrAdd<Panel>();
        Index = index;
    }

    protected override void Enabled() => World.Touches.FocusMoved += FocusMoved;

    protected override void Disabled()
    {
        World.Touches.FocusMoved -= FocusMoved;
        Close();
    }

    protected internal override void Clicked()
    {
        if (IsOpen)
            Close();
        else
            Open();
    }

    void FocusMoved(SceneObject? from, SceneObject? to)
    {
        if (to == null || !to.IsBelow(Object))
            Close();
    }

    void Pick(int row)
    {
        Close();
        if (row != index)
            Choose(row);
    }

    void MakeRows()
    {
        while (rows.Count < entries.Length)
        {
            int row = rows.Count;
            SceneObject made = entry.Object.MakeAnother();
            made.GetOrAdd<TouchBox>().WhenClicked += () => Pick(row);
            rows.Add(made);
        }
        for (int i = 0; i < rows.Count; i++)
        {
            rows[i].Active = i < entries.Length;
            if (i < entries.Length)
                rows[i].GetBelow<Label>(alsoHidden: true)!.Text = entries[i];
            SceneObject? chosen = rows[i].Find("chosen");
            if (chosen != null)
                chosen.Active = i == index;
        }
    }

    /// <summary>Stacks the entries and puts the frame under the choice, or over it near the lower end of the window.</summary>
    void Place()
    {
        Widget own = Get<Widget>()!;
        list.Width = own.Width;
        list.Height = entries.Length * entry.Height + 2 * Padding;
        for (int i = 0; i < entries.Length; i++)
        {
            rows[i].Get<Widget>()!.Width = own.Width - 2 * Padding;
            rows[i].Pose.Y = list.Height / 2f - Padding - (i + 0.5f) * entry.Height;
        }
        float away = own.Height / 2f + list.Height / 2f;
        list.Pose.Y = own.Area.Centre.Y - away;
        if (list.Pose.WorldPosition.Y - list.Height / 2f < -360)
            list.Pose.Y += 2 * away;
        list.Get<Panel>()!.Order = own.Panel!.Order + Above;
    }
}
