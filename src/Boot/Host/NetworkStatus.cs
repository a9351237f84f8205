/*
 * Keeps the last network quality that the host reported. It comes in by two ways, the answer to
 * Request and the events that Subscribe listens to, and both pass through Read into Quality. Init
 * uses both, so that a value can arrive without waiting for the first change.
 */
using System;
using System.Collections.Generic;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>The network's quality as the host measures it: 0 is best, above 1 is weak, -1 not yet known.</summary>
public static class NetworkStatus
{
    const string Service = "NetCheckerService", Action = "getNetQuality", Change = "kNetQualityChangeNotification";

    static int quality = -1;

    static NetworkStatus() => TestReset.Register(static () => quality = -1);

    public static int Quality
    {
        get => quality;
        // Logs each assignment, even when the value stays the same.
        set
        {
            YLog.Debug($"NetworkStatus quality changed from {quality} to {value}");
            quality = value;
        }
    }

    /// <summary>
    /// 0 and 1 don't count as weak, 2 does; the initial -1 doesn't either, so an unknown network is
    /// treated like a good one.
    /// </summary>
    public static bool IsWeakNetwork => Quality > 1;

    public static void Init()
    {
        Request();
        Subscribe();
    }

    public static void Request() => NativeManager.SendNativeService(Service, Action)?.AddCallback(
        (JToken result) =>
        {
            YLog.Debug("NetCheckerService getNetQuality returned");
            Read(result, Action);
        },
        _ => YLog.Error("NetCheckerService getNetQuality failed"));

    public static void Subscribe() => NativeManager.AddNativeEvent(Change, body =>
    {
        YLog.Debug("NetCheckerService kNetQualityChangeNotification received");
        Read(body, Change);
    });

    static void Read(JToken body, string what)
    {
        // An unreadable body is logged and leaves Quality at its last value, and the exception
        // doesn't reach the host's callback.
        try
        {
            // Reads the body as a map of numbers and cuts off decimals, so 1.9 becomes 1 and isn't
            // weak. A body without the key gives 0.
            Quality = (int)Json.Read<Dictionary<string, double>>(body).GetValueOrDefault("quality");
        }
        catch (Exception e)
        {
            YLog.Error($"{Service} {what} failed. e is {e}");
        }
    }
}
