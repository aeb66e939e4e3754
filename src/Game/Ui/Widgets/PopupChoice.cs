namespace Cairnwake.Game;

/// <summary>
/// A short list that opens on a touch, with a mark on the current entry. It closes when an entry is chosen or anything
/// else is touched.
/// </summary>
public abstract class PopupChoice<TEntry> : Component where TEntry : Component
{
    [FromLayout] internal Label labelText;
    [FromLayout] internal SceneObject layoutPopup;
    [FromLayout] internal Picture bgSelect;

    Routine? watch;

    /// <summary>The entry that is chosen now, or none.</summary>
    protected abstract TEntry? Current { get; }

    protected abstract string Caption { get; }

    /// <summary>The touch that closes the list does nothing else: whatever it meets lies behind it.</summary>
    protected override void Created()
    {
        Widget behind = new SceneObject("behind", layoutPopup).Add<Widget>();
        (behind.Width, behind.Height, behind.Depth) = (6000, 4000, -1);
        behind.Object.Add<TouchBox>().WhenClicked += ClosePopup;
        layoutPopup.Active = false;
    }

    public void Load() => labelText.Text = Caption;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        layoutPopup.Active = true;
        TEntry? current = Current;
        if (current != null)
            bgSelect.Pose.Position = current.Pose.Position;
        watch?.Stop();
        watch = Run(CloseOnOther(new Aside(layoutPopup)));
    }

    Steps CloseOnOther(Aside aside)
    {
        using IDisposable open = UIManager.Instance.HoldList(ClosePopup);
        yield return Wait.Game(0.1f);
        while (!aside.IsTouched)
            yield return Wait.Frame;
        ClosePopup();
    }

    public void ClosePopup()
    {
        watch?.Stop();
        layoutPopup.Active = false;
    }
}
