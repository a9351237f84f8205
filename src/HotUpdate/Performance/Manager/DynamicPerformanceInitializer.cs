using System;
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Provider.Business;
using Kivoro.DynamicPerformance.Provider.Cloud;
using Kivoro.DynamicPerformance.Provider.DeviceRating;

namespace Kivoro.DynamicPerformance;

public static class DynamicPerformanceInitializer
{
    /// <summary>The rating comes first: all that reads the device's level reads what it stored.</summary>
    static readonly List<Func<IDynamicPerformanceSettings>> providers =
        [() => new DeviceRatingProviderSettings(), () => new CloudProviderSettings(), () => new BusinessProviderSettings()];

    /// <summary>Makes the manager and fills it; does nothing when there is one.</summary>
    public static void Initialize()
    {
        if (DynamicPerformanceHolder.Instance != null)
            return;
        var o = new SceneObject("DynamicPerformanceManager");
        o.KeepAcrossLoads();
        var manager = o.Add<DynamicPerformanceManager>();
        foreach (var provider in providers)
            foreach (var row in provider().TableDatas)
                manager.PushPerformanceData(row);
        DynamicPerformanceHolder.Instance = manager;
    }
}
