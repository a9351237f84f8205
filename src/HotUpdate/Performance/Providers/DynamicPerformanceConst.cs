namespace Kivoro.DynamicPerformance;

public static class DynamicPerformanceConst
{
    /// <summary>Where the remote configuration lies, and its member with whole records.</summary>
    public const string PerformanceConfigKeys = "u3d_performance_config", PerformanceConfigKey = "key_u3d_performance_config";

    public const string KeyPerformanceDeviceLevel = "key_performance_device_level";
}
