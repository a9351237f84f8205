namespace KivoroFramework;

/// <summary>Fades the element with its children; it needs a canvas group.</summary>
public class AlphaTween : PropertyTween
{
    public float startAlpha, endAlpha;

    [Runtime] public CanvasGroup canvasGroup;

    protected override Tween Make()
    {
        if (canvasGroup == null)
            canvasGroup = Get<CanvasGroup>();
        return Tween.Between(startAlpha, endAlpha, duration, alpha => canvasGroup.Alpha = alpha);
    }

    protected override void ShowStart()
    {
        if (canvasGroup != null)
            canvasGroup.Alpha = startAlpha;
    }
}

/// <summary>Plays by itself as soon as it is there.</summary>
public class AlphaTweenSingle : AlphaTween
{
    void Awake()
    {
        if (delayTime > 0)
            Get<CanvasGroup>().Alpha = startAlpha;
        PlayTween();
    }
}
