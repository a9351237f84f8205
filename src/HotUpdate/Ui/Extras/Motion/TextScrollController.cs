/*
 * Rolls a text vertically between two heights. Up and Down share one method that notes the
 * direction, ends the running tween, jumps to the start and slides to the end. The noted direction
 * later tells SetAnchoredPosition which of its two heights to take.
 */
using System;

/// <summary>A line that rolls up and away, or down and in.</summary>
public class TextScrollController : Behaviour
{
    public Label text;
    public float UpPosition = 50, DownPosition;
    public bool isUp = true;

    public void Init(float up, float down) => (UpPosition, DownPosition) = (up, down);

    public void UpdateText(string value) => text.Text = value;

    public void DOKill() => text.Rect.KillTweens();

    public void SetAnchoredPosition(float up, float down)
    {
        DOKill();
        text.Rect.AnchoredPosition = new(0, isUp ? up : down);
    }

    public void Up(float duration, AnimationCurve curve = null, float delay = 0) => Roll(true, DownPosition, UpPosition, duration, curve, delay);

    public void Down(float duration, AnimationCurve curve = null, float delay = 0) => Roll(false, UpPosition, DownPosition, duration, curve, delay);

    void Roll(bool up, float from, float to, float duration, AnimationCurve curve, float delay)
    {
        isUp = up;
        DOKill();
        // The start height is set at once, even with a delay, so the line waits there and doesn't
        // go on from where the killed tween left it.
        text.Rect.AnchoredPosition = new(0, from);
        var roll = text.Rect.TweenAnchoredPosition(new(0, to), duration).SetDelay(delay);
        if (curve != null)
            roll.SetEase(curve);
    }
}
