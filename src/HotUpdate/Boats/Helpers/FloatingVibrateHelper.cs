/// <summary>One short shake.</summary>
public static class FloatingVibrateHelper
{
    /// <summary>
    /// Hands the strength on unchanged; the caller decides how hard.
    /// </summary>
    public static void PlayVibrate(VibrateNativeService.VibrateStrength strength) => VibrateNativeService.RequestVibrateService(strength);
}
