namespace Cairnwake.Engine;

public enum TouchPhase { Began, Moved, Resting, Ended, Cancelled }

/// <summary>One finger on the screen in this frame, or the mouse's left button as finger 0. Pixels from the lower left corner.</summary>
public readonly record struct Finger(int Id, TouchPhase Phase, Vector2 Position, Vector2 Moved);

/// <summary>The keys that the game asks for; text goes to the field that has the focus instead.</summary>
public enum Key { Back, Enter, Erase, Delete, Left, Right, Up, Down, Home, End, Control, Shift, A, C, D, Q, R, S, U, V, W, X, Y, Z, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6 }
