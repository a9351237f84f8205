/*
 * Connects the platform's own measuring to the provider system. The loader creates the subsystem
 * by the Id under which its descriptor was registered, so RegisterDescriptor has to come before
 * the loader's Initialize. On Start the provider has the platform instance made if there can be
 * one, starts it if needed and takes one record, which Update then returns each time.
 */
using System;

namespace Kivoro.DynamicPerformance.Provider.AdaptivePerformance;

[DynamicPerformanceConfigurationData("AdaptivePerformance", "performance.adaptiveperformance")]
public class AdaptivePerformanceProviderSettings : ProviderSettings<AdaptivePerformanceProviderSettings>;

public class AdaptivePerformanceDynamicPerformanceSubsystem : DynamicPerformanceSubsystem
{
    internal const string Id = "AdaptivePerformanceDynamicPerformanceSubsystem";

    public static void RegisterDescriptor() => DynamicPerformanceSubsystemDescriptor.RegisterDescriptor(
        new() { id = Id, providerType = typeof(AdaptivePerformanceDynamicPerformanceSubsystemProvider), subsystemTypeOverride = typeof(AdaptivePerformanceDynamicPerformanceSubsystem) });

    /// <summary>Starts what the platform has for measuring heat and load.</summary>
    public class AdaptivePerformanceDynamicPerformanceSubsystemProvider : DataProvider
    {
        PerformanceDataRecord record;

        public AdaptivePerformanceDynamicPerformanceSubsystemProvider()
        {
            // Capabilities are taken over only from a platform that exists by the time this
            // provider is constructed.
            if (PlatformPerformance.Instance is { } platform)
                Capabilities = platform.Capabilities;
        }

        public override Version Version { get; } = new(1, 0, 0);

        public override void Start()
        {
            // This may create the instance, so it has to run before the check below.
            PlatformPerformance.SetUp?.Invoke();
            // Without a platform, neither Initialized nor the record is set, and the base start is
            // skipped.
            if (PlatformPerformance.Instance is not { } platform)
                return;
            if (!platform.StartsItself)
                platform.Initialize();
            // Read after Initialize, because a platform such as ComputerPerformance reports false
            // until then.
            Initialized = platform.Initialized;
            record = platform.Data;
            base.Start();
        }

        /// <summary>As it was at the start.</summary>
        public override PerformanceDataRecord Update() => record;
    }
}

public class AdaptivePerformanceProviderLoader() : ProviderLoader<AdaptivePerformanceDynamicPerformanceSubsystem>("AdaptivePerformance", AdaptivePerformanceDynamicPerformanceSubsystem.Id)
{
    public static void RegisterLoader() => RegisterLoader<AdaptivePerformanceProviderLoader>();

    public DynamicPerformanceSubsystem SimulatorSubsystem => Loaded;

    public override IDynamicPerformanceSettings GetSettings() => AdaptivePerformanceProviderSettings.GetSettings();
}
