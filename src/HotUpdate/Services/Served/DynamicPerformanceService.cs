/*
 * Answers the host's questions about cache size and device level, and keeps track of its low power
 * mode. Init registers the service and the event and asks for the battery state once; the answer
 * and each later event write the same flag, which GetLowPowerModeEnabled returns. Dispose takes
 * both registrations back.
 */
using System.Collections;
using Newtonsoft.Json.Linq;

/// <summary>Tells the host how strong the device is, and hears from it when power is to be saved.</summary>
public class DynamicPerformanceService : Singleton<DynamicPerformanceService>
{
    public const string ServiceName = "dynamicPerformanceService";
    public const string ActionCurrentDeviceMaxCacheSize = "getCurrentDeviceMaxCacheSize";
    public const string ActionGetCurrentDeviceLevel = "getCurrentDeviceLevel";
    public const string BatteryInfoActionName = "getBatteryInfo";
    public const string PowerStateDidChangeXEvent = "PowerStateDidChange";

    const string LowPower = "isLowPowerModeEnabled";

    bool _lowPowerModeEnabled;

    /// <summary>
    /// False until the host has told otherwise; a failed battery query leaves it as it was.
    /// </summary>
    public bool GetLowPowerModeEnabled() => _lowPowerModeEnabled;

    public void Init()
    {
        NativeManager.AddNativeService(ServiceName, OnHandle);
        NativeManager.AddNativeEvent(PowerStateDidChangeXEvent, OnPowerStateDidChange);
        NativeManager.SendNativeService(BaiscService.ServiceName, BatteryInfoActionName)?.AddCallback(
            answer => _lowPowerModeEnabled = (bool?)Json.Parse(Json.TextOf(answer))[LowPower] ?? false,
            error => YLog.Error("OnUnityInitDataFinish GetBatteryInfo Failed =>" + error.msg));
    }

    public void Dispose()
    {
        NativeManager.RemoveNativeService(ServiceName);
        NativeManager.RemoveNativeEvent(PowerStateDidChangeXEvent, OnPowerStateDidChange);
    }

    /// <summary>
    /// An event without the field counts as power saving off, not as unchanged.
    /// </summary>
    void OnPowerStateDidChange(JToken body) => _lowPowerModeEnabled = (bool?)body[LowPower] ?? false;

    IEnumerator OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action == ActionCurrentDeviceMaxCacheSize)
            result.Value = DynamicPerformanceUtility.GetCurrentDeviceMaxCacheSizeByCloudConfig() * 1024;
        else if (request.action == ActionGetCurrentDeviceLevel)
            result.Value = (int)DynamicPerformanceUtility.GetCurrentDeviceLevel();
        // The value is already set here; an unknown action gets none and ends the same way.
        yield return null;
    }
}
