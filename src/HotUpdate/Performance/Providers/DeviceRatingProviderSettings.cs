using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance.Provider.DeviceRating;

/// <summary>Rates the device at the first start. The level stands from then on.</summary>
public class DeviceRatingProviderSettings : IDynamicPerformanceSettings
{
    public DeviceRatingProviderSettings()
    {
        if (!SharePreference.HasKey(DynamicPerformanceConst.KeyPerformanceDeviceLevel))
            SharePreference.SaveInt(DynamicPerformanceConst.KeyPerformanceDeviceLevel, (int)QualitySample.SampleFromDevice());
    }

    public IEnumerable<PerformanceDataBase> TableDatas => [];
}
