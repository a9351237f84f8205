/*
 * Provides a table of device-independent values, empty as constructed here, together with the
 * subsystem and loader that make it a provider. The data provider adds nothing to DataProvider;
 * the loader passes on the current settings. Register the descriptor before the loader is
 * initialized, since the loader finds it by Id.
 */
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance.Provider.Default;

/// <summary>Values that are the same for every device.</summary>
[DynamicPerformanceConfigurationData("Default", "performance.default")]
public class DefaultProviderSettings : ProviderSettings<DefaultProviderSettings>
{
    protected List<DefaultPerformanceData> defaultTables = [];

    public override IEnumerable<PerformanceDataBase> TableDatas => defaultTables;
}

public class DefaultDynamicPerformanceSubsystem : DynamicPerformanceSubsystem
{
    /// <summary>
    /// The text differs from the class name. Descriptor and loader both take it from here, so they
    /// agree.
    /// </summary>
    internal const string Id = "DefaultRatingDynamicPerformanceSubsystem";

    public static void RegisterDescriptor() => DynamicPerformanceSubsystemDescriptor.RegisterDescriptor(
        new() { id = Id, providerType = typeof(DefaultDynamicPerformanceSubsystemProvider), subsystemTypeOverride = typeof(DefaultDynamicPerformanceSubsystem) });

    public class DefaultDynamicPerformanceSubsystemProvider : DataProvider;
}

public class DefaultProviderLoader() : ProviderLoader<DefaultDynamicPerformanceSubsystem>("Default", DefaultDynamicPerformanceSubsystem.Id)
{
    public static void RegisterLoader() => RegisterLoader<DefaultProviderLoader>();

    public DynamicPerformanceSubsystem SimulatorSubsystem => Loaded;

    /// <summary>
    /// Null until a DefaultProviderSettings has been constructed.
    /// </summary>
    public override IDynamicPerformanceSettings GetSettings() => DefaultProviderSettings.GetSettings();
}
