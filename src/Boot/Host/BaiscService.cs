/*
 * Asks the host for facts about the app and keeps them in static properties. Init sends the
 * request and subscribes to language changes; the answer comes later through a callback, so until
 * then the properties hold their defaults. RequestGetAppInfo can be called again to refresh them.
 * The sleep setting goes to both the engine and the host, and GetPerformanceInfo hands its answer
 * to the caller without storing it.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using AppBoot.AppBootTasks;
using Engine;
using framework.common;
using KivoroFramework.TaskControl;
using Newtonsoft.Json.Linq;

/// <summary>What the host tells about itself, and the screen's sleep.</summary>
public static class BaiscService
{
    public const string ServiceName = "BasicService";
    public const string ActionOfGetAppInfo = "getAppInfo";
    public const string ActionSetKeepScreenOn = "setKeepScreenOn";
    public const string ActionGetPerformanceInfo = "getPerformanceInfo";
    public const string XEventShowOffLanguageChange = "eventShowOffLanguageChange";

    const string Tag = "BasicService.getAppInfo";
    /// <summary>
    /// Not yet in pixels: TitleHeight multiplies it by ScaleFactor, so at a factor of 2.5 it adds
    /// 150 pixels to the status bar.
    /// </summary>
    const float TitleDp = 60;

    /// <summary>
    /// Covers the properties of this class only; ScaleFactor belongs to GetNaInitDataTask and isn't
    /// reset here.
    /// </summary>
    static BaiscService() => TestReset.Register(static () =>
    {
        StatusBarHeight = TabBarHeight = 0;
        Is24HourFormat = false;
        BoopLanguage = null;
    });

    /// <summary>In pixels.</summary>
    public static float StatusBarHeight { get; private set; }
    public static float TabBarHeight { get; private set; }

    /// <summary>What a title of the phone app covers at the upper edge.</summary>
    public static float TitleHeight => StatusBarHeight + TitleDp * GetNaInitDataTask.ScaleFactor;

    public static bool Is24HourFormat { get; private set; }
    /// <summary>
    /// Written by the answer to getAppInfo and by the language event; whichever arrives last wins.
    /// </summary>
    public static string BoopLanguage { get; private set; }

    public static void Init()
    {
        RequestGetAppInfo();
        NativeManager.AddNativeEvent(XEventShowOffLanguageChange, OnShowOffLanguageChange);
    }

    /// <summary>
    /// Without a host the send gives null, no callback is attached, and the properties stay as they
    /// are.
    /// </summary>
    public static void RequestGetAppInfo() => NativeManager.SendNativeService(ServiceName, ActionOfGetAppInfo)?.AddCallback(
        (JToken result) =>
        {
            // The casts throw on a value of the wrong kind. The properties are set one by one, so
            // those assigned before the failure keep their new values.
            try
            {
                var info = (JObject)result;
                // A missing key reads as null and takes the fallback. For this and the two heights
                // that is a fixed default, not the former value; only the density keeps what it
                // had.
                Is24HourFormat = (bool?)info["is_24_hour_format"] ?? false;
                StatusBarHeight = (float?)info["status_bar_height"] ?? 0;
                TabBarHeight = (float?)info["tabbar_height"] ?? 0;
                // A window may have another size by now.
                GetNaInitDataTask.ScaleFactor = (float?)info["density"] ?? GetNaInitDataTask.ScaleFactor;
                // Has no fallback: an answer without this key sets the language to null.
                BoopLanguage = (string)info["text_language"];
                YLog.Debug($"{Tag}Success, StatusBarHeight: {StatusBarHeight}, TabBarHeight: {TabBarHeight}");
            }
            catch (Exception e)
            {
                YLog.Error($"{Tag}Exception: {e}");
            }
        },
        _ => YLog.Error(Tag + "Request failed"));

    public static void OnShowOffLanguageChange(JToken body) => BoopLanguage = (string)body["text_language"];

    /// <summary>-1 keeps the screen on.</summary>
    public static void SetSleepTimeout(int flag)
    {
        // The engine's own setting is changed first, so it applies even when no host takes the
        // request. The host gets the same number, nested under "params".
        Runtime.SleepTimeout = flag;
        var parameters = new Dictionary<string, object> { ["params"] = new Dictionary<string, object> { ["flag"] = flag } };
        NativeManager.SendNativeService(ServiceName, ActionSetKeepScreenOn, parameters);
    }

    public static int GetSleepTimeout() => Runtime.SleepTimeout;

    public static async Task<JObject> GetPerformanceInfo()
    {
        // Null means that there is no host. As the method is async, the exception shows when the
        // returned task is awaited.
        var call = NativeManager.SendNativeService(ServiceName, ActionGetPerformanceInfo, new JObject()) ?? throw new InvalidOperationException("no host");
        await call;
        // The outcome is checked after the wait: an invalid call becomes an exception with the
        // host's message, and a valid one must hold a JSON object or the cast fails.
        return call.IsValid ? (JObject)call.Result : throw new Exception(call.Error.msg);
    }
}
