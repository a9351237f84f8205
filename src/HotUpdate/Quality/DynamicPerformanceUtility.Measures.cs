public enum QualityLevel : byte { None, Low, Medium, High, Super }

public enum UserSettingQualityLevel : byte { None, Low, Medium, High, Super, Auto }

/// <summary>Durations in seconds.</summary>
public struct FrameTiming
{
    public float CurrentFrameTime, AverageFrameTime, CurrentGpuFrameTime, AverageGpuFrameTime, CurrentCpuFrameTime, AverageCpuFrameTime;

    public readonly float AverageFrame => 1 / AverageFrameTime;
}

/// <summary>What the device's performance service tells; only some have one.</summary>
public interface IDevicePerformanceControl
{
    /// <summary>0 to 1.</summary>
    float BatteryLevel { get; }

    /// <summary>MHz.</summary>
    int CpuFrequency { get; }

    int CpuLevel { get; }
    int GpuLevel { get; }
}

public static partial class DynamicPerformanceUtility
{
    public static bool GetIsSupport() => GetCurrentIDevicePerformanceControl() != null;

    public static IDevicePerformanceControl GetCurrentIDevicePerformanceControl() => null;

    public static FrameTiming GetCurrentFrameTimingStatus() => new() { CurrentFrameTime = Time.UnscaledDelta, AverageFrameTime = Time.SmoothDelta };

    /// <summary>Zero where nobody measures it.</summary>
    public static float GetCurrentTemperatureLevel() => 0;

    /// <summary>Megabytes; -1 without a budget.</summary>
    public static int GetCurrentDeviceMaxCacheSizeByCloudConfig() => -1;
}
