/*
 * Builds the measuring manager and fills it with providers and scalers. Initialize registers the
 * types first and then makes a spawner, whose constructor creates the scene object, runs the
 * loaders and makes the scalers. The platform's own provider goes a separate way: it waits some
 * frames in a routine and is skipped if it is already there. Later calls to Initialize find the
 * manager and at most ask for the platform again.
 */
using System;
using System.Collections;
using System.Linq;
using Kivoro.DynamicPerformance.Provider;
using Kivoro.DynamicPerformance.Provider.AdaptivePerformance;
using Kivoro.DynamicPerformance.Provider.Business;
using Kivoro.DynamicPerformance.Provider.Cloud;
using Kivoro.DynamicPerformance.Provider.Default;
using Kivoro.DynamicPerformance.Provider.DeviceRating;

namespace Kivoro.DynamicPerformance;

public static class DynamicPerformanceInitializer
{
    static DynamicPerformanceManagerSpawner spawner;

    static DynamicPerformanceInitializer() => TestReset.Register(static () => (spawner, DelayFrameInitAP) = (null, 1));

    /// <summary>Frames before the platform's own measurements start; negative for never.</summary>
    public static int DelayFrameInitAP { get; private set; } = 1;

    /// <summary>Makes the manager and fills it; when there is one, only tries the platform again.</summary>
    public static void Initialize(int delayFrameInitAP)
    {
        if (DynamicPerformanceHolder.Instance == null)
        {
            // Set before the spawner is made, because its constructor reads the delay. The
            // registrations must come first too, since it goes through both lists at once.
            DelayFrameInitAP = delayFrameInitAP;
            RegisterProviders();
            RegisterScalers();
            spawner = new();
        }
        // A delay of 0 is left to the spawner's own start, which accepts 0 and above; a negative
        // one starts nothing in either place.
        if (delayFrameInitAP > 0 && PlatformPerformance.Instance == null)
            spawner.Alive()?.InitAP(delayFrameInitAP);
    }

    static void RegisterScalers()
    {
        DynamicPerformanceScaler.RegisterLoader<DynamicBatching>();
        DynamicPerformanceScaler.RegisterLoader<DynamicDynamicMSAA>();
        DynamicPerformanceScaler.RegisterLoader<DynamicDynamicSorting>();
        DynamicPerformanceScaler.RegisterLoader<DynamicFramerate>();
        DynamicPerformanceScaler.RegisterLoader<DynamicLOD>();
        DynamicPerformanceScaler.RegisterLoader<DynamicLut>();
        DynamicPerformanceScaler.RegisterLoader<DynamicResolution>();
        DynamicPerformanceScaler.RegisterLoader<DynamicShadowCascade>();
        DynamicPerformanceScaler.RegisterLoader<DynamicShadowDistance>();
        DynamicPerformanceScaler.RegisterLoader<DynamicShadowmapResolution>();
        DynamicPerformanceScaler.RegisterLoader<DynamicShadowQuality>();
        DynamicPerformanceScaler.RegisterLoader<DynamicTransparency>();
        DynamicPerformanceScaler.RegisterLoader<DynamicViewDistance>();
    }

    /// <summary>The rating comes first: all that reads the device's level reads what it stored.</summary>
    static void RegisterProviders()
    {
        // Made for what their constructors do; the objects themselves are dropped.
        _ = (new DeviceRatingProviderSettings(), new CloudProviderSettings(), new BusinessProviderSettings(), new DefaultProviderSettings(), new AdaptivePerformanceProviderSettings());
        DeviceRatingDynamicPerformanceSubsystem.RegisterDescriptor();
        CloudDynamicPerformanceSubsystem.RegisterDescriptor();
        BusinessDynamicPerformanceSubsystem.RegisterDescriptor();
        DefaultDynamicPerformanceSubsystem.RegisterDescriptor();
        AdaptivePerformanceDynamicPerformanceSubsystem.RegisterDescriptor();
        DeviceRatingProviderLoader.RegisterLoader();
        CloudProviderLoader.RegisterLoader();
        BusinessProviderLoader.RegisterLoader();
        DefaultProviderLoader.RegisterLoader();
        AdaptivePerformanceProviderLoader.RegisterLoader();
    }
}

/// <summary>Brings the manager to life, with all providers and scalers that have registered.</summary>
public class DynamicPerformanceManagerSpawner : EngineObject
{
    /// <summary>
    /// Matched against class names, so renaming a class can break the link.
    /// DeviceRatingDynamicPerformanceSubsystem without the suffix gives the group DeviceRating.
    /// </summary>
    const string Platform = "AdaptivePerformance", Suffix = "DynamicPerformanceSubsystem";

    /// <summary>
    /// Shared by all spawners, so a second one finds it and builds nothing.
    /// </summary>
    static SceneObject managerObject;

    static DynamicPerformanceManagerSpawner() => TestReset.Register(static () => managerObject = null);

    public DynamicPerformanceManagerSpawner()
    {
        if (managerObject != null)
            return;
        managerObject = new SceneObject("DynamicPerformanceManager");
        managerObject.KeepAcrossLoads();
        // This manager is the one of this namespace, not the singleton of the same name that
        // follows the user's choice. It must be in the holder before the loaders run, as their
        // rows are pushed through it.
        DynamicPerformanceHolder.Instance = managerObject.Add<DynamicPerformanceManager>();
        InitLoader();
        InstallScalers();
    }

    public void InitLoader()
    {
        // Goes through a copy, so a loader that registers another while starting doesn't disturb
        // the loop.
        foreach (var type in DynamicPerformanceLoader.Loaders.ToArray())
            if (!type.Name.Contains(Platform))
                InitLoaderByType(type);
            else if (DynamicPerformanceInitializer.DelayFrameInitAP >= 0)
                InitAP(DynamicPerformanceInitializer.DelayFrameInitAP);
    }

    public void InstallScalers()
    {
        // Creation needs a constructor without parameters. The objects aren't kept here.
        foreach (var type in DynamicPerformanceScaler.Scalers)
            Activator.CreateInstance(type);
    }

    public void InitAP(int delayFrame)
    {
        if (DynamicPerformanceHolder.Instance is DynamicPerformanceManager manager && manager != null && PlatformPerformance.Instance == null)
            manager.StartRoutine(StartPlatform(delayFrame));
    }

    IEnumerator StartPlatform(int delayFrame)
    {
        // A delay of 2 lets two frames pass; 0 goes straight on.
        for (; delayFrame > 0; delayFrame--)
            yield return null;
        // Checked again after the wait, because several routines may be waiting and an earlier one
        // may have started the platform.
        if (PlatformPerformance.Instance == null && DynamicPerformanceLoader.Loaders.Find(t => t.Name.Contains(Platform)) is { } type)
            InitLoaderByType(type);
    }

    public void InitLoaderByType(Type t)
    {
        if (Activator.CreateInstance(t) is not DynamicPerformanceLoader loader)
            return;
        // The order matters: the provider's rows are in the manager before the loader starts, and
        // the subsystem joins after that. Missing settings or a missing table count as no rows.
        loader.Initialize();
        var settings = loader.GetSettings();
        foreach (var row in settings == null ? [] : settings.TableDatas ?? [])
            DynamicPerformanceHolder.Instance.PushPerformanceData(row);
        loader.Start();
        // Without a default subsystem, or when the shortened class name is no
        // DynamicPerformanceGroup, nothing is added to the manager, though the rows stay.
        if (loader.GetDefaultSubsystem() is { } subsystem && Enum.TryParse<DynamicPerformanceGroup>(subsystem.GetType().Name.Replace(Suffix, ""), out var group))
            managerObject.Get<DynamicPerformanceManager>().AddDynamicPerformanceSystem(group, subsystem);
    }
}
