namespace Engine;

public enum WindowEventKind
{
    FingerDown, FingerMove, FingerUp, FingerCancel, PointerMove,
    Wheel, KeyDown, KeyUp, Text, Composition,
    Resized, Exposed, Minimised, Restored, Focused, Unfocused, CloseAsked, LowMemory,
}

/// <summary>
/// What happened to the window. Places are in pixels from the top left. The mouse is finger 0 while its left button is down, else it only moves;
/// fingers of a touch screen count from 1.
/// </summary>
public readonly record struct WindowEvent(WindowEventKind Kind)
{
    public int Finger { get; init; }
    public float X { get; init; }
    public float Y { get; init; }

    /// <summary>When a finger did it, since some time in the past: several may come in one frame.</summary>
    public double Seconds { get; init; }

    /// <summary>Typed or composed text, or the key's name ("Escape", "Return", "A").</summary>
    public string Text { get; init; }

    /// <summary>Control, Shift, Alt and the system key held with it.</summary>
    public KeyModifiers Modifiers { get; init; }

    /// <summary>Steps of the wheel; up is positive.</summary>
    public float Amount { get; init; }
}

[System.Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4, System = 8 }
