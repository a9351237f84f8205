/*
 * Samples the device at intervals while a named part of the app is in use and reports each sample
 * as an event. BeginPerformanceTrack opens a track under a key and starts the shared timer if it
 * isn't running; TimeHandle then reports each track whose period has passed. A report goes through
 * SendTrackMessage, which lets SetPerformanceData measure, fill the track's builder and keep the
 * sample. EndPerformanceTrack adds the statistics over the kept samples, sends once more and
 * closes the track. Tracks are looked up by key again after waiting, since they may have been
 * closed or replaced meanwhile.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Tells the statistics how the device does while a part of the app is used.</summary>
public static class PerformanceBusinessTrackHelper
{
    /// <summary>
    /// Seconds between two looks at the tracks, and so the finest step a period can have: a track
    /// with 0.5 seconds still reports only about once a second.
    /// </summary>
    const float MinCheckInterval = 1;
    const int DefaultSeconds = 10;
    const string Event = "opcp_device_performance";

    static readonly Dictionary<string, Track> tracks = [];
    /// <summary>
    /// Zero until the timer is first scheduled. From then on the timer keeps itself going, even
    /// while no track is open.
    /// </summary>
    static int _handle;

    /// <summary>
    /// The handle is cleared along with the tracks, as BeginPerformanceTrack would otherwise take
    /// the timer for running and not schedule it.
    /// </summary>
    static PerformanceBusinessTrackHelper() => TestReset.Register(static () =>
    {
        tracks.Clear();
        _handle = 0;
    });

    /// <summary>
    /// One builder serves all reports of a track, and the samples pile up until its end.
    /// </summary>
    class Track
    {
        public readonly BusinessTrackHelper.Builder Builder = new();
        public readonly ListPerformanceData Samples = [];
        public float Seconds;
        public double LastReport;
    }

    public static void AppUnityStart(DeviceLevel level) =>
        BusinessTrackHelper.SendTrackMessage("AppUnityStart", new BusinessTrackHelper.Builder().SetParam("device_level", (int)level));

    /// <summary>An open one begins anew.</summary>
    public static void BeginPerformanceTrack(string key, float? seconds = null)
    {
        if (_handle == 0)
            Schedule();
        // Replacing the entry drops the builder and samples of an open track with the same key,
        // without a last report for it.
        var track = tracks[key] = new();
        // Null, zero and negative periods all fail this comparison and take the configured one.
        track.Seconds = seconds > 0
            ? seconds.Value
            : DynamicPerformanceUtility.GetValueByKey("track_performance_frequency_second_in_business", DefaultSeconds);
        // Counting starts now, so the first report comes after a full period and not at once.
        track.LastReport = Time.SinceStart;
    }

    /// <summary>One last report with the statistics of all.</summary>
    public static async void EndPerformanceTrack(string key)
    {
        if (!tracks.TryGetValue(key, out var track))
            return;
        // Covers the samples gathered so far; the sending below measures once more and puts those
        // values beside the statistics. A track ended before its first report has no samples yet
        // and gets zeros.
        SetStatistics(track.Builder, track.Samples);
        // Nobody can await an async void method, so an exception has to be caught here or it would
        // surface outside the caller's reach.
        try
        {
            await SendTrackMessage(key);
        }
        catch (Exception e)
        {
            YLog.Error(e, "PerformanceTrack " + key);
        }
        // Removed only after sending, because the sending finds the track by its key. The
        // comparison protects a track that was begun anew under the same key during the wait.
        if (tracks.GetValueOrDefault(key) == track)
            tracks.Remove(key);
    }

    public static void TimeHandle(float _)
    {
        double now = Time.SinceStart;
        // Walks a copy, so a track can be opened or closed during the loop without breaking it.
        foreach (var (key, track) in tracks.ToArray())
        {
            // With a period of 10 and a last report at 100, the ticks before 110 pass by and the
            // first one from 110 on reports.
            if (now - track.LastReport < track.Seconds)
                continue;
            // Set before the report, which isn't awaited: a slow one neither shifts the period nor
            // gets started again by the next tick.
            track.LastReport = now;
            Report(key);
        }
    }

    /// <summary>
    /// Measures and sends one event for an open track; a key that isn't open is ignored.
    /// </summary>
    public static async Task SendTrackMessage(string key)
    {
        if (!tracks.TryGetValue(key, out var track))
            return;
        track.Builder.SetParam("cp_name", key);
        await SetPerformanceData(key, track.Builder);
        // Null means that no host took the event, and then there is nothing to await.
        if (BusinessTrackHelper.SendTrackMessage(Event, track.Builder) is { } call)
            await call;
        // The check spares writing the JSON when nobody reads the debug log.
        if (Log.DebugSink != null)
            YLog.Debug($"PerformanceTrack cpName: {key}\t{Json.Write(track.Builder.Build())}");
    }

    /// <summary>
    /// Fills and returns the builder it was given. What is known locally is set first; the host's
    /// figures follow only if it answers and the key is still open.
    /// </summary>
    public static async Task<BusinessTrackHelper.Builder> SetPerformanceData(string key, BusinessTrackHelper.Builder builder)
    {
        var control = DynamicPerformanceUtility.GetIsSupport() ? DynamicPerformanceUtility.GetCurrentIDevicePerformanceControl() : null;
        // The shift by 20 turns bytes into mebibytes: 8589934592 becomes 8192.
        builder.SetParam("device_level", (int)DynamicPerformanceUtility.GetCurrentDeviceLevel())
            .SetParam("ram_total", (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20))
            .SetParam("support_parameter_collection", control != null ? "1" : "0");
        // Without a control these five are not set at all, and "support_parameter_collection" is
        // "0".
        if (control != null)
            builder.SetParam("battery_percentage", control.BatteryLevel * 100)
                .SetParam("cpu_core_cnt", Environment.ProcessorCount)
                .SetParam("cpu_HZ", DeviceFacts.Current.Clock)
                .SetParam("cpu_level", control.CpuLevel)
                .SetParam("gpu_level", control.GpuLevel);
        // The lookup runs after the wait on purpose: if the track was closed meanwhile, no sample
        // is stored and the builder goes back with the local values only.
        if (await BaiscService.GetPerformanceInfo() is not { } info || !tracks.TryGetValue(key, out var track))
            return builder;
        var sample = new ListPerformanceData.Sample
        {
            Temperature = DynamicPerformanceUtility.GetCurrentThermalStatus().TemperatureLevel,
            FrameRate = DynamicPerformanceUtility.GetCurrentFrameTimingStatus().AverageFrame,
            QualityLevel = (int)DynamicPerformanceUtility.GetCurrentQualityLevel(),
            CPUAppUsed = Number(info, "cpu_app_used"),
            CPUUsed = Number(info, "cpu_used"),
            MemoryPressure = Number(info, "memory_pressure"),
            LowMemory = (bool?)info["low_memory"] ?? false,
            RamAppUsed = Number(info, "ram_app_used"),
            RamAvailable = Number(info, "ram_available"),
        };
        // Temperature, frame rate and quality level go only into the sample and reach the host
        // through the final statistics; the other values are also part of this report.
        track.Samples.Add(sample);
        return builder.SetParam("cpu_app_used", sample.CPUAppUsed)
            .SetParam("cpu_used", sample.CPUUsed)
            .SetParam("memory_pressure", sample.MemoryPressure)
            .SetParam("low_memory", sample.LowMemory)
            .SetParam("ram_app_used", sample.RamAppUsed)
            .SetParam("ram_available", sample.RamAvailable);
    }

    /// <summary>
    /// A missing or null entry counts as 0, and as such enters the statistics too.
    /// </summary>
    static float Number(JObject info, string key) => (float?)info[key] ?? 0;

    /// <summary>
    /// Each timer fires once and orders the next. Ordering comes first, so an exception in
    /// TimeHandle can't end the chain.
    /// </summary>
    static void Schedule() => _handle = Timers.After(MinCheckInterval, static () =>
    {
        Schedule();
        TimeHandle(0);
    }, unscaled: true);

    /// <summary>
    /// Lets the timer go on without waiting. A failure is only noted for debugging, as the next
    /// period tries again.
    /// </summary>
    static async void Report(string key)
    {
        try
        {
            await SendTrackMessage(key);
        }
        catch (Exception e)
        {
            YLog.Debug($"PerformanceTrack {key}: {e.Message}");
        }
    }

    /// <summary>
    /// "is_open_qld" is the user's setting at this moment; the other values are computed from the
    /// samples.
    /// </summary>
    static void SetStatistics(BusinessTrackHelper.Builder builder, ListPerformanceData samples) => builder
        .SetParam("temperature_coefficient_min", samples.GetMinTemperature())
        .SetParam("temperature_coefficient_max", samples.GetMaxTemperature())
        .SetParam("frame_rate_min", samples.GetMinFrameRate())
        .SetParam("frame_rate_avg", samples.GetAverageFrameRate())
        .SetParam("frame_rate_max", samples.GetMaxFrameRate())
        .SetParam("frame_rate_maj", samples.GetModeFrameRate())
        .SetParam("quality_level_min", samples.GetMinQualityLevel())
        .SetParam("quality_level_max", samples.GetMaxQualityLevel())
        .SetParam("is_open_qld", DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel() == UserSettingQualityLevel.Auto ? "1" : "0")
        .SetParam("cpu_app_used_min", samples.GetMinCPUAppUsed())
        .SetParam("cpu_app_used_avg", samples.GetAvgCPUAppUsed())
        .SetParam("cpu_app_used_max", samples.GetMaxCPUAppUsed())
        .SetParam("cpu_used_min", samples.GetMinCpuUsed())
        .SetParam("cpu_used_avg", samples.GetAvgCpuUsed())
        .SetParam("cpu_used_max", samples.GetMaxCpuUsed())
        .SetParam("ram_app_used_min", samples.GetMinRamAppUsed())
        .SetParam("ram_app_used_avg", samples.GetAvgRamAppUsed())
        .SetParam("ram_app_used_max", samples.GetMaxRamAppUsed())
        .SetParam("ram_available_min", samples.GetMinRamAvailable())
        .SetParam("ram_available_avg", samples.GetAvgRamAvailable())
        .SetParam("ram_available_max", samples.GetMaxRamAvailable());
}
