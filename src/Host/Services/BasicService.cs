/*
 * Reports on the device and hands actions such as setPasteboard to the screen. Measures, language
 * and memory are read at each call, so the answers follow changes while the app runs.
 */
using System;
using System.Globalization;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The device: bars, clock form, battery, memory.</summary>
sealed class BasicService : HostService
{
    public BasicService(Account account, PhoneBattery battery, IPhoneUi ui) : base("BasicService")
    {
        // Bars are turned from points into pixels and cut to whole ones. The clock counts as
        // 24-hour when the short time pattern has no "t": "HH:mm" does, "h:mm tt" doesn't.
        On("getAppInfo", _ => new JObject
        {
            ["status_bar_height"] = (int)(PhoneMeasures.StatusBar * ui.PixelsPerPoint),
            ["tabbar_height"] = (int)(PhoneMeasures.TabBar * ui.PixelsPerPoint),
            ["density"] = ui.PixelsPerPoint,
            ["is_24_hour_format"] = !CultureInfo.CurrentCulture.DateTimeFormat.ShortTimePattern.Contains('t'),
            ["text_language"] = account.Language,
            ["ip_region"] = "SG",
        });
        On("getBatteryInfo", _ => battery.Describe());
        On("getPerformanceInfo", _ => Performance());
        On("getDeviceDynamicInfo", p => Json.Object(p["params"]).Get("type", "") switch
        {
            "ssid" => new JObject { ["ssid"] = "" },
            "azimuth" => new JObject { ["azimuth"] = 0 },
            _ => [],
        });
        On("openMarket", p => ui.Widget("openMarket", p));
        On("setPasteboard", p => ui.Widget("setPasteboard", p));
        On("restartApp", p => ui.Widget("restartApp", p));
        Accept("setKeepScreenOn");
    }

    /// <summary>
    /// The memory load is the one noted at the last garbage collection, while the working set is
    /// current. Both pressure fields come from the same comparison. Shifting by 20 turns bytes into
    /// megabytes, 536870912 into 512, and what is available is kept from falling below 0.
    /// </summary>
    static JObject Performance()
    {
        var memory = GC.GetGCMemoryInfo();
        var used = Environment.WorkingSet;
        return new JObject
        {
            ["cpu_app_used"] = 0,
            ["cpu_used"] = 0,
            ["memory_pressure"] = memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes ? 1 : 0,
            ["low_memory"] = memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes,
            ["ram_app_used"] = used >> 20,
            ["ram_available"] = Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes) >> 20,
        };
    }
}
