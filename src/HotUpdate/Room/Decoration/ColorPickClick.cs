using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Tells where a finger presses it or moves over it, from its middle.</summary>
public class ColorPickClick : Behaviour, IPointerDown, IDrag
{
    [Runtime] public Action<Vector2> ClickPoint;

    public void OnPointerDown(PointerEvent e) => Tell(e);
    public void OnDrag(PointerEvent e) => Tell(e);

    void Tell(PointerEvent e)
    {
        var rect = (RectTransform)Transform;
        if (rect.ScreenToLocal(e.Position, out var place))
            ClickPoint?.Invoke(place - rect.Rect.Center);
    }
}
