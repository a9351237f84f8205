/*
 * Keeps the list of loader types and gives loaders a common way to make, find, start and stop
 * their subsystems. Providers register a type; the spawner creates a loader from it, initializes
 * it and starts it. The helper holds what was made in a map, which its other methods search, so a
 * subsystem must be created before it can be started.
 */
using System;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance;

/// <summary>Makes, starts and ends the subsystem of one provider.</summary>
public abstract class DynamicPerformanceLoader : EngineObject
{
    /// <summary>Types of loaders, as they registered themselves.</summary>
    public static List<Type> Loaders { get; } = [];

    static DynamicPerformanceLoader() => TestReset.Register(Loaders.Clear);

    public static void RegisterLoader<TLoader>() where TLoader : DynamicPerformanceLoader
    {
        // A second registration changes nothing. The spawner goes through the list in order, so
        // registering earlier means starting earlier.
        if (!Loaders.Contains(typeof(TLoader)))
            Loaders.Add(typeof(TLoader));
    }

    public static void UnRegisterLoader<TLoader>() where TLoader : DynamicPerformanceLoader => Loaders.Remove(typeof(TLoader));

    public virtual bool Initialize() => true;
    public virtual bool Start() => true;
    public virtual bool Stop() => true;
    public virtual bool Deinitialize() => true;

    public abstract T GetLoadedSubsystem<T>() where T : class, ISubsystem;
    public abstract ISubsystem GetDefaultSubsystem();
    public abstract IDynamicPerformanceSettings GetSettings();
}

public abstract class DynamicPerformanceLoaderHelper : DynamicPerformanceLoader
{
    /// <summary>
    /// Keyed by the type argument given to CreateSubsystem, not by the class of the object made; a
    /// lookup has to use the same type.
    /// </summary>
    protected Dictionary<Type, ISubsystem> m_SubsystemInstanceMap = [];

    public override T GetLoadedSubsystem<T>() => m_SubsystemInstanceMap.GetValueOrDefault(typeof(T)) as T;

    /// <summary>
    /// Does nothing when no subsystem of that type was made, and so do the next two.
    /// </summary>
    protected void StartSubsystem<T>() where T : class, ISubsystem => GetLoadedSubsystem<T>()?.Start();
    protected void StopSubsystem<T>() where T : class, ISubsystem => GetLoadedSubsystem<T>()?.Stop();
    protected void DestroySubsystem<T>() where T : class, ISubsystem => GetLoadedSubsystem<T>()?.Destroy();

    /// <summary>The first of that id, in any case of letters, that can be made.</summary>
    protected void CreateSubsystem<TDescriptor, TSubsystem>(List<TDescriptor> descriptors, string id)
        where TDescriptor : class, ISubsystemDescriptor where TSubsystem : class, ISubsystem
    {
        ArgumentNullException.ThrowIfNull(descriptors);
        // Fills the caller's list. A descriptor whose Create gives null is passed over and the
        // next match is tried; if none works, the map stays as it was.
        SubsystemStore.GetDescriptors(descriptors);
        foreach (var descriptor in descriptors)
            if (string.Equals(descriptor.id, id, StringComparison.OrdinalIgnoreCase) && descriptor.Create() is { } made)
            {
                m_SubsystemInstanceMap[typeof(TSubsystem)] = made;
                return;
            }
    }

    public override bool Deinitialize()
    {
        // Forgets the subsystems without stopping or destroying them. Do that first, because
        // StopSubsystem and DestroySubsystem find them through this map.
        m_SubsystemInstanceMap.Clear();
        return true;
    }
}
