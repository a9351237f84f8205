/*
 * Makes the device rating available as a provider. The subsystem's data provider adds nothing to
 * DataProvider; what matters is the settings object behind GetSettings. Register the descriptor
 * before the loader is initialized, since the loader finds it by Id.
 */
namespace Kivoro.DynamicPerformance.Provider.DeviceRating;

public class DeviceRatingDynamicPerformanceSubsystem : DynamicPerformanceSubsystem
{
    internal const string Id = "DeviceRatingDynamicPerformanceSubsystem";

    public static void RegisterDescriptor() => DynamicPerformanceSubsystemDescriptor.RegisterDescriptor(
        new() { id = Id, providerType = typeof(DeviceRatingDynamicPerformanceSubsystemProvider), subsystemTypeOverride = typeof(DeviceRatingDynamicPerformanceSubsystem) });

    public class DeviceRatingDynamicPerformanceSubsystemProvider : DataProvider;
}

public class DeviceRatingProviderLoader() : ProviderLoader<DeviceRatingDynamicPerformanceSubsystem>("DeviceRating", DeviceRatingDynamicPerformanceSubsystem.Id)
{
    public static void RegisterLoader() => RegisterLoader<DeviceRatingProviderLoader>();

    public DynamicPerformanceSubsystem Subsystem => Loaded;

    /// <summary>
    /// Null until a DeviceRatingProviderSettings has been constructed, which is also when the
    /// device gets rated.
    /// </summary>
    public override IDynamicPerformanceSettings GetSettings() => DeviceRatingProviderSettings.GetSettings();
}
