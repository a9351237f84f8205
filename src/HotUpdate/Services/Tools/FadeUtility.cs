using System;

/// <summary>Fades of texts and groups. In fades the old away, Out brings the new.</summary>
public static class FadeUtility
{
    public static void FadeIn(Label text, float fadeDuration, Action fadeInComplete = null) => Run(text, text.TweenAlpha, 0, fadeDuration, fadeInComplete);

    public static void FadeIn(CanvasGroup group, float fadeDuration, Action fadeInComplete = null) =>
        Run(group, group.TweenAlpha, 0, fadeDuration, fadeInComplete);

    public static void FadeOut(Label text, float fadeDuration, Action fadeOutComplete = null) => Run(text, text.TweenAlpha, 1, fadeDuration, fadeOutComplete);

    public static void FadeOut(CanvasGroup group, float fadeDuration, Action fadeOutComplete = null) =>
        Run(group, group.TweenAlpha, 1, fadeDuration, fadeOutComplete);

    public static void FadeInFadeOut(Label text, float fadeDuration, Action fadeInComplete = null, Action fadeOutComplete = null) =>
        FadeIn(text, fadeDuration, () =>
        {
            fadeInComplete?.Invoke();
            FadeOut(text, fadeDuration, fadeOutComplete);
        });

    public static void FadeInFadeOut(CanvasGroup group, float fadeDuration, Action fadeInComplete = null, Action fadeOutComplete = null) =>
        FadeIn(group, fadeDuration, () =>
        {
            fadeInComplete?.Invoke();
            FadeOut(group, fadeDuration, fadeOutComplete);
        });

    static void Run(EngineObject target, Func<float, float, Tween> tweenAlpha, float to, float seconds, Action done)
    {
        target.KillTweens(complete: true);
        tweenAlpha(to, seconds).OnComplete(() => done?.Invoke());
    }
}
