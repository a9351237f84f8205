using System.Numerics;

namespace KivoroFramework;

/// <summary>Moves the element on a bow.</summary>
public class BezierPathTween : PropertyTween
{
    public enum CurveDirection { Up, Down, Left, Right, Custom }

    const float UsualDuration = 0.3f;

    public Vector2 startPosition, endPosition;

    /// <summary>How far the bow goes aside, as a part of the way.</summary>
    public float curveStrength = 0.5f;

    public CurveDirection curveDirection;
    public Vector2 customCurveOffset = new(0, 100);
    public Color gizmoColor = new(0, 1, 0);

    public void SetCustomCurve(AnimationCurve curve, bool useCurve) => (animationCurve, this.useCurve) = (curve, useCurve);

    public override Tween PlayTween() => enabled ? base.PlayTween() : null;

    protected override Tween Make()
    {
        if (duration == 0)
            duration = UsualDuration;
        return Transform.TweenLocalPath([new(startPosition, 0), new(CalculateControlPoint(), 0), new(endPosition, 0)], duration);
    }

    protected override void ShowStart() => ((RectTransform)Transform).AnchoredPosition = startPosition;

    /// <summary>The middle of the bow.</summary>
    public Vector2 CalculateControlPoint()
    {
        float length = customCurveOffset.Length();
        Vector2 direction = curveDirection switch
        {
            CurveDirection.Up => new(0, 1),
            CurveDirection.Down => new(0, -1),
            CurveDirection.Left => new(-1, 0),
            CurveDirection.Right => new(1, 0),
            _ => length > 0.00001f ? customCurveOffset / length : Vector2.Zero,
        };
        return (startPosition + endPosition) / 2 + direction * Vector2.Distance(startPosition, endPosition) * curveStrength;
    }

    /// <summary>Bends the bow towards a point; how far is still up to <see cref="curveStrength"/>.</summary>
    public void SetControlPoint(float x, float y)
    {
        curveDirection = CurveDirection.Custom;
        customCurveOffset = new Vector2(x, y) - (startPosition + endPosition) / 2;
    }
}
