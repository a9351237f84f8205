/*
 * Makes the program's own tuning values available as a provider. The subsystem's data provider
 * adds nothing to DataProvider; the values come through GetSettings. Register the descriptor
 * before the loader is initialized, since the loader finds it by Id.
 */
namespace Kivoro.DynamicPerformance.Provider.Business;

public class BusinessDynamicPerformanceSubsystem : DynamicPerformanceSubsystem
{
    internal const string Id = "BusinessDynamicPerformanceSubsystem";

    public static void RegisterDescriptor() => DynamicPerformanceSubsystemDescriptor.RegisterDescriptor(
        new() { id = Id, providerType = typeof(BusinessDynamicPerformanceSubsystemProvider), subsystemTypeOverride = typeof(BusinessDynamicPerformanceSubsystem) });

    public class BusinessDynamicPerformanceSubsystemProvider : DataProvider;
}

public class BusinessProviderLoader() : ProviderLoader<BusinessDynamicPerformanceSubsystem>("Business", BusinessDynamicPerformanceSubsystem.Id)
{
    public static void RegisterLoader() => RegisterLoader<BusinessProviderLoader>();

    public DynamicPerformanceSubsystem Subsystem => Loaded;

    /// <summary>
    /// Null until a BusinessProviderSettings has been constructed, as the constructor is what sets
    /// the instance.
    /// </summary>
    public override IDynamicPerformanceSettings GetSettings() => BusinessProviderSettings.GetSettings();
}
