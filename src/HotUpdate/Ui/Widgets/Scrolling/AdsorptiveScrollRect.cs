using System;
using System.Numerics;

/// <summary>A strip of tabs that comes to rest with one of them at the reference point, and tells which.</summary>
public class AdsorptiveScrollRect : ScrollRect
{
    const float GlideSeconds = 0.05f, SlowEnough = 3;

    public float childSize = 80;

    /// <summary>The first one on the strip or below it holds the tabs.</summary>
    [Runtime] public HorizontalLayout horizontalLayoutGroup;
    [Runtime] public RectTransform _rectTransform;
    [Runtime] public bool isCheckAdsorptive;
    [Runtime] public Action<int> onAdsorptiveTarget;

    /// <summary>While it is active, half its width shifts the reference point to the left.</summary>
    public RectTransform offset_rt;

    protected override void Awake()
    {
        base.Awake();
        horizontalLayoutGroup = GetInChildren<HorizontalLayout>(includeInactive: true);
        _rectTransform = horizontalLayoutGroup == null ? Content : (RectTransform)horizontalLayoutGroup.Transform;
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        isCheckAdsorptive = true;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!isCheckAdsorptive || Velocity.X > SlowEnough)
            return;
        isCheckAdsorptive = false;
        int nearest = -1;
        float least = 0;
        for (int i = 0; i < _rectTransform.ChildCount; i++)
        {
            float distance = MathF.Abs(GetMoveDis(i).Distance);
            if (nearest >= 0 && distance >= least)
                continue;
            nearest = i;
            least = distance;
        }
        if (nearest < 0)
            return;
        AdsorptiveToCenter(nearest);
        onAdsorptiveTarget?.Invoke(nearest);
    }

    /// <summary>Without telling.</summary>
    public void AdsorptiveToCenter(int index)
    {
        StopMovement();
        _rectTransform.KillTweens();
        _rectTransform.TweenAnchoredX(GetMoveDis(index).Target, GlideSeconds).OnComplete(StopMovement);
    }

    /// <summary>How far the tab is from the reference point, and where the content lies when it is there.</summary>
    public (float Distance, float Target) GetMoveDis(int index)
    {
        // In the strip's own units, whatever the canvas is scaled by.
        float reference = offset_rt != null && offset_rt.SceneObject.ActiveSelf ? -offset_rt.Size.X / 2 : 0;
        float distance = reference - Transform.ToLocalPoint(_rectTransform.GetChild(index).Position).X;
        float most = MathF.Abs(_rectTransform.Size.X - Rect.Size.X);
        return (distance, Math.Clamp(_rectTransform.AnchoredPosition.X + distance, -most, 0));
    }
}
