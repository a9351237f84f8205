namespace KivoroFramework;

/// <summary>What the tween components share: settings from the template, and the tween that they made last.</summary>
public abstract class PropertyTween : Behaviour, TweenInterface
{
    public bool enabled = true;
    public float duration, delayTime;
    public UITweenTriggerType triggerType;
    public bool useCurve;
    public Ease EaseType = Ease.Linear;
    public AnimationCurve animationCurve;

    [Runtime] public Tween tween;

    public UITweenTriggerType GetTriggerType() => triggerType;

    public virtual Tween PlayTween()
    {
        if (!enabled)
            return tween;
        tween?.Kill();
        return tween = Shape(Make());
    }

    public void ResetTween()
    {
        if (enabled)
            ShowStart();
    }

    /// <summary>From the start value to the end value, whatever the property is now.</summary>
    protected abstract Tween Make();

    protected abstract void ShowStart();

    protected Tween Shape(Tween made)
    {
        made.SetTarget(this).SetDelay(delayTime);
        return useCurve && animationCurve != null ? made.SetEase(animationCurve) : made.SetEase(EaseType);
    }

    protected virtual void OnDestroy()
    {
        tween?.Kill();
        tween = null;
    }
}
