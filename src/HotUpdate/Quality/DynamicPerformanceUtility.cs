public enum DeviceLevel : byte { None, Low, Medium, High, Super }

public enum RemoteAssetLevel : byte { SuperLowLevel, LowLevel, NormalLevel }

/// <summary>What the device can do, for everyone who asks.</summary>
public static partial class DynamicPerformanceUtility
{
    const string StoredLevel = "key_performance_device_level";

    public static DeviceLevel GetCurrentDeviceLevel() => (DeviceLevel)SharePreference.GetInt(StoredLevel);

    /// <summary>Whether the lighter assets have to do.</summary>
    public static bool GetIsNeedUseLite(out RemoteAssetLevel targetLevel)
    {
        targetLevel = GetCurrentDeviceLevel() == DeviceLevel.Low ? RemoteAssetLevel.LowLevel : RemoteAssetLevel.NormalLevel;
        return targetLevel != RemoteAssetLevel.NormalLevel;
    }

    public static bool GetCurrentDeviceLevelIsUseSuperLite() => false;
}
