using System;
using System.Numerics;

/// <summary>A scroll view that tells when it was pulled down far enough to close.</summary>
public class CustomScrollRectDrawer : ScrollRect
{
    /// <summary>In pixels.</summary>
    public float DragDistance = 200;
    [Runtime] public Action OnDrawerClose;
    [Runtime] public Vector3 startPos;

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        startPos = new(e.Position, 0);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (startPos.Y - e.Position.Y > DragDistance)
            OnDrawerClose?.Invoke();
    }
}
