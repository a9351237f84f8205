/*
 * Drives the alpha of one CanvasGroup, which is found on the given transform or added to it at
 * construction. Both directions end in one private method that first kills the group's running
 * tweens, so the latest call wins. The out-and-in variant starts its second half from the
 * completion of the first.
 */
using System;

/// <summary>Fades everything below an element.</summary>
public class FadeInOut(Transform transform)
{
    readonly CanvasGroup _canvasGroup = transform.GetOrAddComponent<CanvasGroup>();

    public void FadeOut(float duration, Action completed = null, AnimationCurve curve = null, float delay = 0) => Fade(0, duration, completed, curve, delay);

    public void FadeIn(float duration, Action completed = null, AnimationCurve curve = null, float delay = 0) => Fade(1, duration, completed, curve, delay);

    /// <summary>The action runs in the dark.</summary>
    public void FadeOutFadeIn(float duration, Action action) => FadeOut(duration / 2, () =>
    {
        action?.Invoke();
        FadeIn(duration / 2);
    });

    void Fade(float to, float duration, Action completed, AnimationCurve curve, float delay)
    {
        _canvasGroup.KillTweens();
        // With no duration the alpha is set and the callback runs before the call returns; the
        // delay and the curve are ignored.
        if (duration == 0)
        {
            _canvasGroup.Alpha = to;
            completed?.Invoke();
            return;
        }
        var fade = _canvasGroup.TweenAlpha(to, duration).SetDelay(delay).OnComplete(() => completed?.Invoke());
        if (curve != null)
            fade.SetEase(curve);
    }
}
