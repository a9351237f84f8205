/*
 * Holds what the providers have in common: access to their current settings and the life of their
 * subsystem. Constructing settings makes them current for their type. A loader creates its
 * subsystem in Initialize, starts and stops it, and destroys it in Deinitialize.
 */
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance.Provider;

/// <summary>Of each provider's settings the ones that were made last count.</summary>
public abstract class ProviderSettings<TSelf> : IDynamicPerformanceSettings where TSelf : ProviderSettings<TSelf>
{
    /// <summary>
    /// A static field of a generic class exists once per TSelf, so providers don't overwrite each
    /// other's settings.
    /// </summary>
    static TSelf s_RuntimeInstance;

    static ProviderSettings() => TestReset.Register(static () => s_RuntimeInstance = null);

    /// <summary>
    /// Runs before the derived constructor's body, so the instance can already be fetched while
    /// that body is at work.
    /// </summary>
    protected ProviderSettings() => s_RuntimeInstance = (TSelf)this;

    /// <summary>Null until there are any.</summary>
    public static TSelf GetSettings() => s_RuntimeInstance;
}

/// <summary>Loads a provider whose subsystem has its own descriptor.</summary>
public abstract class ProviderLoader<TSubsystem>(string name, string id) : DynamicPerformanceLoaderHelper where TSubsystem : DynamicPerformanceSubsystem
{
    static readonly List<DynamicPerformanceSubsystemDescriptor> descriptors = [];

    protected DynamicPerformanceSubsystem Loaded => GetLoadedSubsystem<TSubsystem>();

    public override bool Initialize()
    {
        CreateSubsystem<DynamicPerformanceSubsystemDescriptor, TSubsystem>(descriptors, id);
        // Creation is judged by whether the subsystem can be found afterwards; a missing one is
        // logged and returned as false.
        if (Loaded == null)
            Log.Error($"Unable to start the {name} subsystem.");
        return Loaded != null;
    }

    public override bool Start()
    {
        StartSubsystem<TSubsystem>();
        return true;
    }

    public override bool Stop()
    {
        StopSubsystem<TSubsystem>();
        return true;
    }

    public override bool Deinitialize()
    {
        DestroySubsystem<TSubsystem>();
        // Removes the entry under the concrete loader type, not this base class.
        Loaders.Remove(GetType());
        return true;
    }

    public override ISubsystem GetDefaultSubsystem() => Loaded;
}
