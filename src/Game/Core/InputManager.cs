namespace Cairnwake.Game;

/// <summary>One touch of this frame.</summary>
public sealed class TouchArgs
{
}

/// <summary>Passes the touches of each frame to those who asked for them.</summary>
public sealed class InputManager : MonoSingleton<InputManager>
{
    public void RegistTouchEvent(Action<List<TouchArgs>> begin, Action<List<TouchArgs>> move, Action<List<TouchArgs>> end) { }

    public void CancelTouchEvent(Action<List<TouchArgs>> begin, Action<List<TouchArgs>> move, Action<List<TouchArgs>> end) { }
}
