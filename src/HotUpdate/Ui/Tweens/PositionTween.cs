/*
 * Tweens the anchored position from startPosition to endPosition; PropertyTween's PlayTween calls
 * Make for each play and adds delay and ease.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Moves the element within its parent.</summary>
public class PositionTween : PropertyTween
{
    const float UsualDuration = 0.3f, NarrowestScreen = 750;

    public Vector2 startPosition, endPosition;

    /// <summary>Comes from beyond the screen's right edge, or leaves there.</summary>
    public bool IsAdaptScreenWidth;

    public void SetCustomCurve(AnimationCurve curve, bool useCurve) => (animationCurve, this.useCurve) = (curve, useCurve);

    protected override Tween Make()
    {
        if (duration == 0)
            duration = UsualDuration;
        if (IsAdaptScreenWidth)
        {
            // A screen 600 wide gives 750, one of 1080 gives 1080. The edge is written into the
            // field, so a later ShowStart uses it as well; Manual keeps both positions as set.
            float edge = Math.Max(Screen.Width, NarrowestScreen);
            if (triggerType == UITweenTriggerType.Enter)
                startPosition.X = edge;
            else if (triggerType == UITweenTriggerType.Exit)
                endPosition.X = edge;
        }
        var rect = (RectTransform)Transform;
        var size = rect.SizeDelta;
        var text = Get<AutoResizeTextBox>();
        return Tween.Between(startPosition, endPosition, duration, position =>
        {
            // The size from when the tween was made is put back at each step, before
            // UpdateTextBoxSize runs, so what that sets is not overwritten in the same step.
            rect.AnchoredPosition = position;
            rect.SizeDelta = size;
            if (text != null)
                text.UpdateTextBoxSize();
        });
    }

    protected override void ShowStart() => ((RectTransform)Transform).AnchoredPosition = startPosition;
}
