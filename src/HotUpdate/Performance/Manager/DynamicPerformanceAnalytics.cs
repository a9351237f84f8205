/*
 * Writes developers' lines to the log and offers reporting calls with empty bodies, so code can
 * call them without effect.
 */
namespace Kivoro.DynamicPerformance;

/// <summary>A developer's lines about performance.</summary>
public static class DPLog
{
    public static bool Enabled;

    public static void Debug(string format, params object[] args)
    {
        // The text is put together only when the switch is on, so a silent call skips the
        // formatting.
        if (Enabled)
            Log.Info("[Dynamic Performance] " + string.Format(format, args));
    }
}

/// <summary>Places where performance could be reported. Nobody collects it.</summary>
public static class DynamicPerformanceAnalytics
{
    public static void RegisterFeature(string feature, bool status) { }
    public static void SendDynamicStartupEvent(ISubsystem subsystem) { }
    public static void SendDynamicFeatureUpdateEvent(string feature, bool status) { }
    public static void SendDynamicPerformanceThermalEvent(ThermalMetrics thermalMetrics) { }

    public static class AnalyticsLog
    {
        /// <summary>
        /// Doesn't look at DPLog.Enabled; each call formats and logs.
        /// </summary>
        public static void Debug(string format, params object[] args) => Log.Info("[Analytics] " + string.Format(format, args));
    }
}
