/*
 * Defines how a source of tuning values or measurements is described, made and driven. A provider
 * type is registered through a descriptor, which lands in SubsystemStore; Create later builds the
 * provider and its subsystem and ties them together with Join. From then on the subsystem is a
 * thin front that passes its calls to the provider, where the state lives. Providers that bring
 * data and measure nothing build on DataProvider, whose Initialized must be true before Start has
 * an effect.
 */
using System;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance.Provider;

/// <summary>Where tuning values and measurements come from. A provider's subsystem is called after its group.</summary>
public enum DynamicPerformanceGroup : byte { Default, Cloud, AdaptivePerformance, DeviceRating, Business, User }

/// <summary>What a provider measures.</summary>
[Flags]
public enum Feature
{
    /// <summary>
    /// Each value is its own bit, so several can be combined in Capabilities and ChangeFlags; a new
    /// one takes the next power of two, 8192.
    /// </summary>
    None = 0, WarningLevel = 1, TemperatureLevel = 2, TemperatureTrend = 4, CpuPerformanceLevel = 8, GpuPerformanceLevel = 16, PerformanceLevelControl = 32,
    GpuFrameTime = 64, CpuFrameTime = 128, OverallFrameTime = 256, CpuPerformanceBoost = 512, GpuPerformanceBoost = 1024, ClusterInfo = 2048, PerformanceMode = 4096,
}

/// <summary>One round of measurements; the flags say which of them changed.</summary>
public struct PerformanceDataRecord
{
    /// <summary>
    /// A default record has None here, which tells the reader that nothing changed, whatever the
    /// zeros in the other fields.
    /// </summary>
    public Feature ChangeFlags;
    public float TemperatureLevel, TemperatureTrend;
    public WarningLevel WarningLevel;
    public int CpuPerformanceLevel, GpuPerformanceLevel;
    public bool PerformanceLevelControlAvailable;
    public float CpuFrameTime, GpuFrameTime, OverallFrameTime;
    public bool CpuPerformanceBoost, GpuPerformanceBoost;
    public (int Big, int Medium, int Little) ClusterInfo;
    public int PerformanceMode;
}

public interface IDevicePerformanceLevelControl
{
    /// <summary>
    /// The upper ends for the levels passed to SetPerformanceLevel, which hands back through its
    /// ref parameters what was granted.
    /// </summary>
    int MaxCpuPerformanceLevel { get; }
    int MaxGpuPerformanceLevel { get; }

    /// <summary>May grant less than asked for; false when refused.</summary>
    bool SetPerformanceLevel(ref int cpu, ref int gpu);
    bool EnableCpuBoost();
    bool EnableGpuBoost();
}

/// <summary>The start and end of the program for a provider that wants to know.</summary>
public interface IApplicationLifecycle
{
    void ApplicationPause();
    void ApplicationResume();
}

/// <summary>
/// The type parameters let the descriptor and provider be used with their own types, without casts.
/// The state forwarded here belongs to the provider, so these members fail with a null reference
/// until Join has run.
/// </summary>
public abstract class DynamicPerformanceSubsystemBase<TSubsystem, TDescriptor, TProvider> : ISubsystem
    where TDescriptor : class, ISubsystemDescriptor where TProvider : DynamicPerformanceSubsystem.APProvider
{
    /// <summary>
    /// Set by Join alone, since a subsystem is made by reflection with no constructor arguments.
    /// </summary>
    protected TProvider provider { get; private set; }

    public TDescriptor subsystemDescriptor { get; private set; }

    /// <summary>
    /// Must run once right after construction and before the subsystem is handed out, as Create
    /// does.
    /// </summary>
    internal void Join(TDescriptor descriptor, TProvider made) => (subsystemDescriptor, provider) = (descriptor, made);

    /// <summary>
    /// Asks the provider instead of keeping a copy, so a provider that stops by itself is reported
    /// correctly.
    /// </summary>
    public bool running => provider.running;
    public void Start() => provider.Start();
    public void Stop() => provider.Stop();
    public void Destroy() => provider.Destroy();

    public abstract Feature Capabilities { get; set; }
    public abstract PerformanceDataRecord Update();
    public abstract IApplicationLifecycle ApplicationLifecycle { get; }
    public abstract IDevicePerformanceLevelControl PerformanceLevelControl { get; }
    public abstract Version Version { get; }
    public abstract string Stats { get; }
    public abstract bool Initialized { get; set; }
}

/// <summary>
/// Passes the remaining members on to the provider. It isn't sealed, so a descriptor can name a
/// derived type in subsystemTypeOverride; such a type needs a public constructor without
/// parameters.
/// </summary>
public class DynamicPerformanceSubsystem : DynamicPerformanceSubsystemBase<DynamicPerformanceSubsystem, DynamicPerformanceSubsystemDescriptor, DynamicPerformanceSubsystem.APProvider>
{
    public override Feature Capabilities { get => provider.Capabilities; set => provider.Capabilities = value; }
    public override PerformanceDataRecord Update() => provider.Update();
    public override IApplicationLifecycle ApplicationLifecycle => provider.ApplicationLifecycle;
    public override IDevicePerformanceLevelControl PerformanceLevelControl => provider.PerformanceLevelControl;
    public override Version Version => provider.Version;
    public override string Stats => provider.Stats;
    public override bool Initialized { get => provider.Initialized; set => provider.Initialized = value; }

    /// <summary>
    /// The part a provider writes. Create makes it by reflection, so a concrete provider needs a
    /// public constructor without parameters.
    /// </summary>
    public abstract class APProvider
    {
        /// <summary>
        /// Kept by the derived class: Start and Stop have to set it, or running tells nothing true.
        /// </summary>
        protected bool m_Running;

        public bool running => m_Running;

        public abstract void Start();
        public abstract void Stop();
        public abstract void Destroy();
        public abstract Feature Capabilities { get; set; }
        public abstract PerformanceDataRecord Update();
        public abstract IApplicationLifecycle ApplicationLifecycle { get; }
        public abstract IDevicePerformanceLevelControl PerformanceLevelControl { get; }
        public abstract Version Version { get; }
        public virtual string Stats => "";
        public abstract bool Initialized { get; set; }
    }

    /// <summary>Brings tuning values and measures nothing.</summary>
    public abstract class DataProvider : APProvider
    {
        public override Feature Capabilities { get; set; }
        public override bool Initialized { get; set; }
        /// <summary>
        /// Null here means that the provider has no interest in pause and resume; callers must
        /// check before use. The same goes for PerformanceLevelControl and Version below.
        /// </summary>
        public override IApplicationLifecycle ApplicationLifecycle => null;
        public override IDevicePerformanceLevelControl PerformanceLevelControl => null;
        public override Version Version => null;

        /// <summary>
        /// Starts when Initialized is true. With Initialized false it leaves the state alone: a
        /// stopped provider stays stopped, a running one keeps running.
        /// </summary>
        public override void Start() => m_Running |= Initialized;

        public override void Stop() => m_Running = false;

        public override void Destroy()
        {
            // Stopping comes first, then Initialized is cleared, so a later Start does nothing
            // until the provider is initialized again.
            Stop();
            Initialized = false;
        }

        /// <summary>
        /// An empty record, whose ChangeFlags are None, so a caller that looks at the flags takes
        /// over nothing.
        /// </summary>
        public override PerformanceDataRecord Update() => default;
    }
}

/// <summary>Says how to make a provider's subsystem.</summary>
public sealed class DynamicPerformanceSubsystemDescriptor : ISubsystemDescriptor
{
    public struct Cinfo
    {
        public string id { get; set; }
        public Type providerType { get; set; }
        public Type subsystemTypeOverride { get; set; }

        [Obsolete("It has no effect.")]
        public Type subsystemImplementationType { get; set; }
    }

    /// <summary>
    /// Copies the values, so changing the Cinfo afterwards doesn't alter the descriptor. The
    /// obsolete subsystemImplementationType is not copied, which is why it has no effect.
    /// </summary>
    DynamicPerformanceSubsystemDescriptor(Cinfo info) => (id, providerType, subsystemTypeOverride) = (info.id, info.providerType, info.subsystemTypeOverride);

    public string id { get; }
    public Type providerType { get; }
    public Type subsystemTypeOverride { get; }

    public static DynamicPerformanceSubsystemDescriptor RegisterDescriptor(Cinfo info)
    {
        var descriptor = new DynamicPerformanceSubsystemDescriptor(info);
        // The store doesn't look for duplicates: registering the same info twice gives two
        // descriptors with one id.
        SubsystemStore.Register(descriptor);
        return descriptor;
    }

    /// <summary>
    /// Makes a new provider and a new subsystem on each call and remembers neither; the caller owns
    /// the result and has to start and destroy it.
    /// </summary>
    public ISubsystem Create()
    {
        // Null when there is no provider type or when it isn't an APProvider. A type that can't be
        // constructed, such as an abstract one, throws instead.
        if (providerType == null || Activator.CreateInstance(providerType) is not DynamicPerformanceSubsystem.APProvider provider)
            return null;
        // The override must derive from DynamicPerformanceSubsystem, otherwise the cast throws.
        var made = (DynamicPerformanceSubsystem)Activator.CreateInstance(subsystemTypeOverride ?? typeof(DynamicPerformanceSubsystem));
        made.Join(this, provider);
        return made;
    }
}

public static class DynamicPerformanceSubsystemRegistry
{
    public static DynamicPerformanceSubsystemDescriptor RegisterDescriptor(DynamicPerformanceSubsystemDescriptor.Cinfo info) => DynamicPerformanceSubsystemDescriptor.RegisterDescriptor(info);

    /// <summary>
    /// Gives a new list in order of registration, which the caller may sort or change without
    /// touching the store.
    /// </summary>
    public static List<DynamicPerformanceSubsystemDescriptor> GetRegisteredDescriptors()
    {
        var all = new List<DynamicPerformanceSubsystemDescriptor>();
        SubsystemStore.GetDescriptors(all);
        return all;
    }
}
