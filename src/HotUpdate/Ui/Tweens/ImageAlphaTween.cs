/*
 * Tweens an Image's alpha while its color is held at black or white, whatever tint it had before;
 * PropertyTween adds delay and ease and kills the earlier play.
 */
namespace KivoroFramework;

/// <summary>Fades a black or white image.</summary>
public class ImageAlphaTween : PropertyTween
{
    public float startAlpha, endAlpha;
    public bool IsBalckColor = true;

    [Runtime] public Image image;

    /// <summary>
    /// Without an animationCurve, Shape still falls back to EaseType.
    /// </summary>
    public ImageAlphaTween() => useCurve = true;

    public bool UseAnimCurve { get => useCurve; set => useCurve = value; }

    protected override Tween Make()
    {
        if (image == null)
            image = Get<Image>();
        float shade = IsBalckColor ? 0 : 1;
        return Tween.Between(startAlpha, endAlpha, duration, alpha => image.Color = new(shade, shade, shade, alpha));
    }

    protected override void ShowStart()
    {
        if (image != null)
            image.Color = new(0, 0, 0, startAlpha);
    }
}
