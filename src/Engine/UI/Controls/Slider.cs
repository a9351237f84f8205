using System;
using System.Numerics;

namespace Engine;

/// <summary>Sets a number by dragging a handle.</summary>
public class Slider : Selectable, IBeginDrag, IDrag
{
    /// <summary>Grows with the value; its parent is the track.</summary>
    public RectTransform Fill;

    /// <summary>Its middle moves along its parent.</summary>
    public RectTransform Handle;

    [Authored] float minValue, maxValue = 1, value;
    [Authored] bool wholeNumbers;
    [Authored] SliderDirection direction;

    public Signal<float> OnValueChanged = new();

    Vector2 grip;

    public float MinValue
    {
        get => minValue;
        set
        {
            minValue = value;
            Value = this.value;
            Show();
        }
    }

    public float MaxValue
    {
        get => maxValue;
        set
        {
            maxValue = value;
            Value = this.value;
            Show();
        }
    }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Value = this.value;
        }
    }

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
        set => Set(value, tell: true);
    }

    public float NormalizedValue
    {
        get => maxValue == minValue ? 0 : Math.Clamp((value - minValue) / (maxValue - minValue), 0, 1);
        set => Value = minValue + value * (maxValue - minValue);
    }

    public void SetWithoutNotice(float value) => Set(value, tell: false);

    void Set(float next, bool tell)
    {
        next = Math.Clamp(next, MathF.Min(minValue, maxValue), MathF.Max(minValue, maxValue));
        if (wholeNumbers)
            next = MathF.Round(next);
        if (next == value)
            return;
        value = next;
        Show();
        if (tell)
            OnValueChanged.Invoke(value);
    }

    int Axis => direction < SliderDirection.BottomToTop ? 0 : 1;

    bool IsReversed => direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    protected virtual void Show()
    {
        float at = IsReversed ? 1 - NormalizedValue : NormalizedValue;
        if (Fill != null)
        {
            Vector2 min = Vector2.Zero, max = Vector2.One;
            if (IsReversed)
                min[Axis] = at;
            else
                max[Axis] = at;
            Fill.AnchorMin = min;
            Fill.AnchorMax = max;
        }
        if (Handle != null)
        {
            Vector2 min = Handle.AnchorMin, max = Handle.AnchorMax;
            min[Axis] = max[Axis] = at;
            Handle.AnchorMin = min;
            Handle.AnchorMax = max;
        }
    }

    /// <summary>A press on the handle keeps its distance from the finger; one on the track brings the handle there.</summary>
    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsInteractable)
            return;
        grip = Vector2.Zero;
        if (Handle != null && Handle.ScreenToLocal(e.Position, out var local) && Handle.Rect.Contains(local))
            grip = local - Handle.Rect.Center;
        else
            Follow(e);
    }

    public virtual void OnBeginDrag(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        var track = (Handle != null ? Handle.Parent : Fill != null ? Fill.Parent : null) as RectTransform;
        if (!IsInteractable || track == null || !track.ScreenToLocal(e.Position, out var local) || track.Size[Axis] <= 0)
            return;
        float at = Math.Clamp((local[Axis] - grip[Axis] - track.Rect.Min[Axis]) / track.Size[Axis], 0, 1);
        NormalizedValue = IsReversed ? 1 - at : at;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Show();
    }
}
