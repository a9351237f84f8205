namespace App.Common.Avatar.Bubble;

static class Fades
{
    const float Seconds = 0.5f;

    /// <summary>Stays away for a moment, then fades in.</summary>
    public static void ShowLater(this CanvasGroup group)
    {
        group.Alpha = 0;
        group.TweenAlpha(1, Seconds).SetDelay(Seconds);
    }
}
