using System;

/// <summary>The handle of a bottom sheet: it is pulled down, and its panel decides what happens when it is let go.</summary>
public class UIDraggablePanel : Behaviour, IPointerDown, IPointerUp, IDrag
{
    /// <summary>Pixels at the screen's upper and lower edge where nothing is pulled.</summary>
    const float Edge = 20;

    [Runtime] public Action actionDragEnd;
    [Runtime] public bool isDragging;

    RectTransform parentTrans;

    /// <param name="pulled">Run when the handle somewhere in the sheet is let go.</param>
    public static void Watch(SceneObject sheet, Action pulled)
    {
        if (sheet.GetInChildren<UIDraggablePanel>(true).Alive() is { } handle)
            handle.actionDragEnd = pulled;
    }

    public void OnPointerDown(PointerEvent e)
    {
        parentTrans = Transform.Parent as RectTransform;
        isDragging = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging || parentTrans == null || e.Delta.Y > 0 || e.Position.X < 0 || e.Position.X > Screen.Width
            || e.Position.Y < Edge || e.Position.Y > Screen.Height - Edge)
            return;
        parentTrans.AnchoredPosition += new System.Numerics.Vector2(0, e.Delta.Y / parentTrans.Canvas.RootCanvas.ScaleFactor);
    }

    public void OnPointerUp(PointerEvent e)
    {
        isDragging = false;
        actionDragEnd?.Invoke();
    }
}
