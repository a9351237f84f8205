using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Newtonsoft.Json.Linq;

// How heavy the downloads may be, and how much of them may be kept. The servers have rules for it.
public static partial class DynamicPerformanceUtility
{
    const string RegionKey = "ip_region", NoRegion = " ", DeviceKey = "device_identifier";

    sealed class CacheBudget
    {
        /// <summary>Free gigabytes up to which it holds.</summary>
        public int systemDiskSpace;

        /// <summary>Megabytes.</summary>
        public int maxCacheSize;
    }

    /// <summary>Rules name a computer by its system: "windows", "linux", "osx".</summary>
    static string Platform => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "osx" : "linux";

    /// <summary>Made up at the first start: it says nothing of the device or the person.</summary>
    static string DeviceId
    {
        get
        {
            if (!SharePreference.HasKey(DeviceKey))
                SharePreference.SaveString(DeviceKey, Guid.NewGuid().ToString("N"));
            return SharePreference.GetString(DeviceKey);
        }
    }

    /// <summary>Whether the lighter assets have to do: a rule of the servers, or a weak device.</summary>
    public static bool GetIsNeedUseLite(out RemoteAssetLevel targetLevel)
    {
        string config = string.Concat(GetValueByKey("unity_res_level_config", "[]").Where(static c => !char.IsWhiteSpace(c)));
        string region = SharePreference.GetString(RegionKey, NoRegion);
        LearnRegion();
        if (Read(() => Json.Parse(config) as JArray) is { Count: > 0 } rules)
            return FindRule(rules, region, DataManager.GetLocalUserInfo()?.userid ?? "", out targetLevel);
        targetLevel = GetCurrentDeviceLevel() == DeviceLevel.Low ? RemoteAssetLevel.LowLevel : RemoteAssetLevel.NormalLevel;
        return targetLevel != RemoteAssetLevel.NormalLevel;
    }

    /// <summary>Default for rules that make no sense: the program goes on without them.</summary>
    static T Read<T>(Func<T> rules)
    {
        try
        {
            return rules();
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Warning("rules of the servers: " + e.Message);
            return default;
        }
    }

    /// <summary>The first that fits this person or device. When none does, the last one's level is told, and doesn't hold.</summary>
    public static bool FindRule(JArray rules, string region, string user, out RemoteAssetLevel level)
    {
        level = RemoteAssetLevel.NormalLevel;
        string device = DeviceId;
        foreach (var rule in rules.OfType<JObject>())
        {
            level = (RemoteAssetLevel)((int?)rule["resLevel"] ?? (int)RemoteAssetLevel.NormalLevel);
            bool Names(string key, string what) => what.Length > 0 && ((string)rule[key])?.Contains(what, StringComparison.Ordinal) == true;
            if (Names("platform", Platform)
                && (Names("countrys", region) || Names("deviceIds", device) || Names("deviceIdsSuffix", device[^1..]) || Names("userIds", user) || user.Length > 0 && Names("userIdsSuffix", user[^1..])))
                return true;
        }
        return false;
    }

    /// <summary>It serves the next time.</summary>
    static void LearnRegion() => NativeManager.SendNativeService(BaiscService.ServiceName, BaiscService.ActionOfGetAppInfo)?.AddCallback(
        static (JToken answer) =>
        {
            if (Json.TextOf(answer) is { Length: > 0 } text && (string)Json.Parse(text)[RegionKey] is { Length: > 0 } region)
                SharePreference.SaveString(RegionKey, region);
        },
        static error => YLog.Debug("no region: " + error.msg));

    public static bool GetCurrentDeviceLevelIsUseSuperLite() =>
        GetValueByKey("unity_superLite_level", "").Contains(((int)GetCurrentDeviceLevel()).ToString(CultureInfo.InvariantCulture));

    /// <summary>Megabytes; -1 without a budget.</summary>
    public static int GetCurrentDeviceMaxCacheSizeByCloudConfig()
    {
        string config = GetValueByKey("performance_max_cache_setting", "");
        if (string.IsNullOrEmpty(config) || Read(() => Json.Read<List<CacheBudget>>(config)) is not { Count: > 0 } budgets)
            return -1;
        float free = FreeSpace();
        int budget = BudgetFor(free, [.. budgets.Select(static b => (b.systemDiskSpace, b.maxCacheSize))]);
        YLog.Notice(string.Create(CultureInfo.InvariantCulture, $"availableFreeSpace:{free}GB, maxCacheSize:{budget}MB"));
        return budget;
    }

    /// <summary>Of the smallest step that the free space doesn't go beyond; the largest has no end.</summary>
    public static int BudgetFor(float free, (int Space, int Size)[] steps)
    {
        Array.Sort(steps, static (a, b) => a.Space.CompareTo(b.Space));
        int at = Array.FindIndex(steps, step => free <= step.Space);
        return steps[at < 0 ? ^1 : at].Size;
    }

    /// <summary>Gigabytes; 0 when nobody can tell.</summary>
    static float FreeSpace()
    {
        try
        {
            return new DriveInfo(Runtime.PersistentFolder).AvailableFreeSpace / (float)(1 << 30);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return 0;
        }
    }
}
