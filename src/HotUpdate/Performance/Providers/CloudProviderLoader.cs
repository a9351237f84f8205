/*
 * Makes the values stored from the servers available as a provider. The subsystem's data provider
 * adds nothing to DataProvider; the values come through GetSettings. Register the descriptor
 * before the loader is initialized, since the loader finds it by Id.
 */
namespace Kivoro.DynamicPerformance.Provider.Cloud;

public class CloudDynamicPerformanceSubsystem : DynamicPerformanceSubsystem
{
    internal const string Id = "CloudDynamicPerformanceSubsystem";

    public static void RegisterDescriptor() => DynamicPerformanceSubsystemDescriptor.RegisterDescriptor(
        new() { id = Id, providerType = typeof(CloudDynamicPerformanceSubsystemProvider), subsystemTypeOverride = typeof(CloudDynamicPerformanceSubsystem) });

    public class CloudDynamicPerformanceSubsystemProvider : DataProvider;
}

public class CloudProviderLoader() : ProviderLoader<CloudDynamicPerformanceSubsystem>("Cloud", CloudDynamicPerformanceSubsystem.Id)
{
    public static void RegisterLoader() => RegisterLoader<CloudProviderLoader>();

    public DynamicPerformanceSubsystem SimulatorSubsystem => Loaded;

    /// <summary>
    /// Null until a CloudProviderSettings has been constructed.
    /// </summary>
    public override IDynamicPerformanceSettings GetSettings() => CloudProviderSettings.GetSettings();
}
