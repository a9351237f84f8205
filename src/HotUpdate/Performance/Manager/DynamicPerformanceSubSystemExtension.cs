/*
 * Extends the manager's interfaces with switches for the platform's automatic mode and scalers,
 * with the collection frequency, and with a relay for the low power state. The first two go
 * straight to the platform and the frequency goes through DynamicPerformanceManager, while the
 * relay needs neither: SetPowerStateDid calls whoever has registered.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Kivoro.DynamicPerformance.Extension;

/// <summary>What features ask of the manager and of the platform behind it. Without a platform nothing happens.</summary>
public static class DynamicPerformanceSubSystemExtension
{
    /// <summary>
    /// One list for all: the control on which a listener is registered or called makes no
    /// difference.
    /// </summary>
    static readonly List<Action<JToken>> powerListeners = [];

    static DynamicPerformanceSubSystemExtension() => TestReset.Register(powerListeners.Clear);

    static IPlatformPerformance Platform => PlatformPerformance.Instance;

    public static void SetIsAutomaticPerformanceMode(this IDynamicPerformance manager, bool isOn)
    {
        // A mode of null means that the platform has no such switch, and then it is left alone.
        if (Platform is { AutomaticPerformanceMode: not null } platform)
            platform.AutomaticPerformanceMode = isOn;
    }

    public static bool GetIsAutomaticPerformanceMode(this IDynamicPerformance manager) => Platform?.AutomaticPerformanceMode ?? false;

    /// <summary>
    /// Null, not an empty list, without a platform.
    /// </summary>
    public static List<string> GetAllRegisteredScalers(this IDynamicPerformance manager) => Platform?.Scalers.Select(s => s.Name).ToList();

    public static void SetScalerIsEnable(this IDynamicPerformance manager, bool isEnable, string scalerName)
    {
        // Does not stop at the first match, so scalers sharing a name are switched together.
        foreach (var (name, switchOn) in Platform?.Scalers ?? [])
            if (name == scalerName)
                switchOn(isEnable);
    }

    public static void SetFrequencyOfDataAcquisition(this IDynamicPerformance manager, uint frequency)
    {
        if (manager is DynamicPerformanceManager own && own != null)
            own.DataCollectionFrequency = frequency;
    }

    /// <summary>
    /// The cast drops the fraction: 2.7 is answered as 2.
    /// </summary>
    public static uint GetFrequencyOfDataAcquisition(this IDynamicPerformance manager) =>
        manager is DynamicPerformanceManager own && own != null ? (uint)own.DataCollectionFrequency : 0;

    public static void RegisterPowerStateDidChange(this IDevicePerformanceControl control, Action<JToken> listener) => powerListeners.Add(listener);

    /// <summary>
    /// Takes out one entry, so a listener registered twice is still called once.
    /// </summary>
    public static void UnRegisterPowerStateDidChange(this IDevicePerformanceControl control, Action<JToken> listener) => powerListeners.Remove(listener);

    public static void SetPowerStateDid(this IDevicePerformanceControl control, bool isLowPowerModeEnabled)
    {
        var body = new JObject { ["isLowPowerModeEnabled"] = isLowPowerModeEnabled };
        // Goes over a copy, because a listener that unregisters itself would otherwise change the
        // list under the loop and make it throw.
        foreach (var listener in powerListeners.ToArray())
            listener(body);
    }
}
