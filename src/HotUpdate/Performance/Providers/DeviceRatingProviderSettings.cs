/*
 * Constructing these settings stores a device level in the preferences if none is there yet, and
 * their own table starts empty.
 */
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance.Provider.DeviceRating;

/// <summary>Rates the device at the first start. The level stands from then on.</summary>
[DynamicPerformanceConfigurationData("DeviceRating", "performance.devicerating")]
public class DeviceRatingProviderSettings : ProviderSettings<DeviceRatingProviderSettings>
{
    protected List<DeviceRatingPerformanceData> deviceRatingTables = [];

    public DeviceRatingProviderSettings()
    {
        // Checks for the key, not its value, so a stored level of 0 also counts as rated.
        if (!SharePreference.HasKey(DynamicPerformanceConst.KeyPerformanceDeviceLevel))
            SharePreference.SaveInt(DynamicPerformanceConst.KeyPerformanceDeviceLevel, (int)QualitySample.SampleFromDevice());
    }

    public override IEnumerable<PerformanceDataBase> TableDatas => deviceRatingTables;
}
