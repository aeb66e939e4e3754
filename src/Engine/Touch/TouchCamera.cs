namespace Cairnwake.Engine;

/// <summary>
/// Lets the widgets that this object's camera sees take touches. While it is off or held, none of them does.
/// </summary>
public sealed class TouchCamera : Component
{
    int holds;

    public Camera Camera { get; private set; } = null!;

    /// <summary>Shown, switched on, and held by nobody.</summary>
    public bool TakesTouches => IsShown && !IsHeld;

    internal bool IsHeld => holds > 0;

    /// <summary>
    /// Refuses touches, and the back key with them, until the hold is given back. Held in a routine's <c>using</c>, it ends with the routine, however that ends.
    /// </summary>
    public IDisposable Hold()
    {
        holds++;
        return new Held(this);
    }

    private protected override void Enter()
    {
        Camera = Object.GetBelow<Camera>(alsoHidden: true)!;
        World.Touches.Add(this);
    }

    private protected override void Leave() => World.Touches.Remove(this);

    sealed class Held(TouchCamera camera) : IDisposable
    {
        bool over;

        public void Dispose()
        {
            if (over)
                return;
            over = true;
            camera.holds--;
        }
    }
}
