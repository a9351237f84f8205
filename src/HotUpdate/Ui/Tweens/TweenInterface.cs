namespace KivoroFramework;

/// <summary>When a tween component plays: with its panel's opening or closing, or when code says so.</summary>
public enum UITweenTriggerType { Enter, Exit, Manual }

/// <summary>A component that animates one property of its element; panels play those below them.</summary>
public interface TweenInterface
{
    /// <summary>Starts from the start value; null when there is nothing to play.</summary>
    Tween PlayTween();

    /// <summary>Back to the start value at once.</summary>
    void ResetTween();

    UITweenTriggerType GetTriggerType();
}
