namespace Cairnwake.Engine;

/// <summary>Makes a drag on this object scroll the area that it lies in, or another one; without any it does nothing.</summary>
public sealed class DragOn : Component
{
    [FromLayout(Optional = true)] ScrollArea? to;

    public ScrollArea? To
    {
        get => to == null && Object.Parent != null ? Object.Parent.GetAbove<ScrollArea>() : to;
        set => to = value;
    }

    protected internal override void Pressed(bool down) => To.Alive()?.Hold(down);
    protected internal override void Dragged(Vector2 by) => To.Alive()?.Drag(by);
    protected internal override void DragEnded() => To.Alive()?.EndDrag();
}
