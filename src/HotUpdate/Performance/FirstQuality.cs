/// <summary>
/// The program begins with a quality of its own choice. Until the person chooses for themselves, it goes down a level whenever the pictures can't keep up.
/// </summary>
public sealed class FirstQuality
{
    const string OnTrialKey = "quality_on_trial";
    const double Window = 5;

    /// <summary>Loading takes its time too; only what stays slow counts.</summary>
    const int SlowWindows = 3;

    double since = -1;
    int drawn, skipped, slow;

    public static bool IsOnTrial
    {
        get => SharePreference.GetBoolean(OnTrialKey, false);
        set => SharePreference.SaveBoolean(OnTrialKey, value);
    }

    /// <param name="drawn">Pictures so far.</param>
    /// <param name="skipped">Those left out so far, since the ones before weren't ready.</param>
    /// <returns>More than a third of the pictures have been missing for a while.</returns>
    public bool Stutters(double now, int drawn, int skipped)
    {
        if (since >= 0 && now - since < Window)
            return false;
        int shown = drawn - this.drawn, missing = skipped - this.skipped;
        slow = since >= 0 && missing * 2 > shown ? slow + 1 : 0;
        (since, this.drawn, this.skipped) = (now, drawn, skipped);
        if (slow < SlowWindows)
            return false;
        slow = 0;
        return true;
    }

    public void Watch()
    {
        if (!Stutters(Time.SinceStart, Drawing.FrameCount, Drawing.SkippedCount) || !IsOnTrial)
            return;
        if (DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel() is > UserSettingQualityLevel.Low and <= UserSettingQualityLevel.Super and var level)
            DynamicPerformanceUtility.SetUserSettingQualityType(level - 1);
    }
}
