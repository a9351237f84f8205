using System.Numerics;

namespace Engine;

/// <summary>One finger's or the mouse's doings, from press to release; handlers get the same object all the way. Places in pixels.</summary>
public sealed class PointerEvent
{
    /// <summary>The finger; 0 is the mouse.</summary>
    public int PointerId;
    public Vector2 Position;
    public Vector2 PressPosition;

    /// <summary>Since the last event of this pointer.</summary>
    public Vector2 Delta;

    /// <summary>Wheel notches.</summary>
    public Vector2 ScrollDelta;

    /// <summary>What lies under the pointer now, and what lay there when it went down.</summary>
    public PointerHit Hit, PressHit;

    /// <summary>The object that took the press; null once a drag has taken it away.</summary>
    public SceneObject PressObject;

    /// <summary>The object that takes the drag. A handler may name another one.</summary>
    public SceneObject DragObject;

    /// <summary>The object that the pointer is over.</summary>
    public SceneObject EnterObject;

    public bool IsDragging;

    /// <summary>False once the press can't become a click any more.</summary>
    public bool CanClick;

    /// <summary>Cleared by a handler that wants drags from the first pixel on.</summary>
    public bool UseDragThreshold;

    /// <summary>Clicks on the same object in quick succession.</summary>
    public int ClickCount;
    public double PressTime;

    internal double LastClickTime;
    internal SceneObject LastClicked;
}
