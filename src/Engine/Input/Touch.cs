using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the screen in this frame; places are pixels from the lower left corner.</summary>
public struct Touch
{
    public int FingerId;
    public TouchPhase Phase;
    public Vector2 Position;

    /// <summary>Since the last frame.</summary>
    public Vector2 Delta;
    public Vector2 PressPosition;

    /// <summary>Seconds since it went down.</summary>
    public float Seconds;

    /// <summary>One of the two fingers that the mouse wheel stands for; presses nothing on a canvas.</summary>
    public bool IsFromWheel;
}
