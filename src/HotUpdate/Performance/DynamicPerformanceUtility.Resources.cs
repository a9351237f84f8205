// How heavy the downloads may be.
public static partial class DynamicPerformanceUtility
{
    /// <summary>Whether the lighter assets have to do.</summary>
    public static bool GetIsNeedUseLite(out RemoteAssetLevel targetLevel)
    {
        targetLevel = GetCurrentDeviceLevel() == DeviceLevel.Low ? RemoteAssetLevel.LowLevel : RemoteAssetLevel.NormalLevel;
        return targetLevel != RemoteAssetLevel.NormalLevel;
    }

    public static bool GetCurrentDeviceLevelIsUseSuperLite() => false;

    /// <summary>Megabytes; -1 without a budget.</summary>
    public static int GetCurrentDeviceMaxCacheSizeByCloudConfig() => -1;
}
