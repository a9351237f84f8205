using System;
using System.Numerics;

/// <summary>The handle of a bottom sheet: it can be drawn down, and its owner decides what happens when it is let go.</summary>
public class UIDraggablePanel : Behaviour, IPointerDown, IPointerUp, IDrag
{
    const float Edge = 20;

    [Runtime] public bool isDragging;
    [Runtime] public Action actionDragEnd;

    RectTransform parentTrans, canvasRectTransform;

    void Start() => canvasRectTransform = GetInParents<Canvas>(true).Alive()?.Transform as RectTransform;

    public void OnPointerDown(PointerEvent e)
    {
        parentTrans = Transform.Parent as RectTransform;
        isDragging = parentTrans != null;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!isDragging)
            return;
        isDragging = false;
        actionDragEnd?.Invoke();
    }

    public void OnDrag(PointerEvent e)
    {
        var at = e.Position;
        if (!isDragging || at.X < 0 || at.X > Screen.Width || at.Y < Edge || at.Y > Screen.Height - Edge || e.Delta.Y > 0)
            return;
        parentTrans.AnchoredPosition += new Vector2(0, e.Delta.Y / (canvasRectTransform == null ? 1 : canvasRectTransform.LocalScale.X));
    }
}
