using System;
using System.Numerics;

namespace Engine;

/// <summary>Where the value grows to.</summary>
public enum SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>A handle on a track that shows, and sets, a place in something larger.</summary>
public class Scrollbar : Selectable, IBeginDrag, IDrag
{
    /// <summary>Lies in the track; its anchors are set from value and size.</summary>
    public RectTransform Handle;

    [Authored] float value, size = 0.2f;
    [Authored] SliderDirection direction;

    public Signal<float> OnValueChanged = new();

    float grip;

    public SliderDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            Show();
        }
    }

    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (this.value == value)
                return;
            this.value = value;
            Show();
            OnValueChanged.Invoke(value);
        }
    }

    /// <summary>The handle's part of the track.</summary>
    public float Size
    {
        get => size;
        set
        {
            size = Math.Clamp(value, 0, 1);
            Show();
        }
    }

    int Axis => direction < SliderDirection.BottomToTop ? 0 : 1;

    bool IsReversed => direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    void Show()
    {
        if (Handle == null)
            return;
        Vector2 min = Vector2.Zero, max = Vector2.One;
        float start = (IsReversed ? 1 - value : value) * (1 - size);
        min[Axis] = start;
        max[Axis] = start + size;
        Handle.AnchorMin = min;
        Handle.AnchorMax = max;
    }

    /// <summary>A press beside the handle brings it there.</summary>
    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsInteractable || !Place(e, out float at))
            return;
        float start = (IsReversed ? 1 - value : value) * (1 - size);
        grip = at >= start && at <= start + size ? at - start : size / 2;
        Follow(e);
    }

    public virtual void OnBeginDrag(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (!IsInteractable || size >= 1 || !Place(e, out float at))
            return;
        float to = Math.Clamp((at - grip) / (1 - size), 0, 1);
        Value = IsReversed ? 1 - to : to;
    }

    bool Place(PointerEvent e, out float at)
    {
        at = 0;
        if (Handle == null || Handle.Parent is not RectTransform track || !track.ScreenToLocal(e.Position, out var local) || track.Size[Axis] <= 0)
            return false;
        at = (local[Axis] - track.Rect.Min[Axis]) / track.Size[Axis];
        return true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Show();
    }
}
