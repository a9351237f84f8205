/*
 * Starts a performance loader when the settings object is enabled and lets go of it on quitting or
 * destruction. DynamicPerformanceGeneralSettings drives the sequence: OnEnable initialises, then
 * starts, and DeInitDynamicPerformance ends it. The manager tries its loaders in order and keeps
 * one flag, isInitializationComplete, which its start, stop and deinitialise calls check first.
 */
using System.Collections;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance;

/// <summary>Initialises the first of a list of loaders that works.</summary>
public class DynamicPerformanceManagerSettings : EngineObject
{
    const string TwiceText = "Dynamic Performance Management has already initialized an active loader in this scene."
        + "Please make sure to stop all subsystems and deinitialize the active loader before initializing a new one.";

    /// <summary>
    /// Order is preference: those behind the first that works aren't tried.
    /// </summary>
    public List<DynamicPerformanceLoader> performanceLoaders = [];

    public bool isInitializationComplete { get; private set; }

    /// <summary>Loaders go with this object; their subsystems with its being switched off.</summary>
    public bool automaticLoading { get; set; }
    public bool automaticRunning { get; set; }

    public List<DynamicPerformanceLoader> Loaders => performanceLoaders;

    public void InitializeLoaderSync()
    {
        // Runs the steps to their end within this call. The yields are passed over, so no frame
        // goes by between loaders.
        for (var steps = InitializeLoader(); steps.MoveNext();)
        {
        }
    }

    /// <summary>A frame for each loader that fails.</summary>
    public IEnumerator InitializeLoader()
    {
        if (isInitializationComplete)
        {
            Log.Warning(TwiceText);
            yield break;
        }
        foreach (var loader in performanceLoaders)
        {
            // A null entry counts as a failure and also costs a frame. If none works the flag
            // stays false, and another call begins again with the first.
            if (loader != null && loader.Initialize())
            {
                isInitializationComplete = true;
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>
    /// Only warns and reports; stopping is up to the caller, as DeinitializeLoader does.
    /// </summary>
    bool Check(string call)
    {
        if (!isInitializationComplete)
            Log.Warning($"Call to {call} without an initialized manager.Please make sure to wait for initialization to complete before calling this API.");
        return isInitializationComplete;
    }

    /// <summary>Loaders start their subsystems themselves.</summary>
    public void StartSubsystems() => Check(nameof(StartSubsystems));

    public void StopSubsystems() => Check(nameof(StopSubsystems));

    public void DeinitializeLoader()
    {
        if (!Check(nameof(DeinitializeLoader)))
            return;
        // While the flag is still true: cleared first, the check inside StopSubsystems would warn.
        StopSubsystems();
        isInitializationComplete = false;
    }

    public void OnDisable()
    {
        // Both flags are needed here, whereas destruction asks only for automaticLoading.
        if (automaticLoading && automaticRunning)
            StopSubsystems();
    }

    protected override void OnDestroyed()
    {
        if (automaticLoading)
            DeinitializeLoader();
    }
}

/// <summary>Runs a stored list of loaders from the moment that it is loaded until the program ends.</summary>
public class DynamicPerformanceGeneralSettings : EngineObject
{
    public static readonly string k_SettingsKey = "performance.loaders";

    bool m_ProviderIntialized, m_ProviderStarted;

    public DynamicPerformanceManagerSettings DynamicPerformanceManagerSettings { get; set; }

    public bool IsRunning => m_ProviderIntialized && m_ProviderStarted;

    public void OnEnable()
    {
        Runtime.Quitting += Quit;
        InitDynamicPerformance();
        StartDynamicPerformance();
    }

    public void InitDynamicPerformance()
    {
        if (DynamicPerformanceManagerSettings == null)
        {
            Log.Error("Assigned GameObject for Dynamic Performance Management loading is invalid. No Dynamic Performance Providers will be automatically loaded.");
            return;
        }
        // This object decides when loading ends, so the manager's own OnDisable and OnDestroyed
        // must do nothing; otherwise the loader would be deinitialised from two sides.
        DynamicPerformanceManagerSettings.automaticLoading = DynamicPerformanceManagerSettings.automaticRunning = false;
        DynamicPerformanceManagerSettings.InitializeLoaderSync();
        m_ProviderIntialized = true;
    }

    public void StartDynamicPerformance()
    {
        // Missing settings were already reported by InitDynamicPerformance, so this returns
        // silently.
        if (DynamicPerformanceManagerSettings == null)
            return;
        DynamicPerformanceManagerSettings.StartSubsystems();
        m_ProviderStarted = true;
    }

    public void StopDynamicPerformance()
    {
        if (DynamicPerformanceManagerSettings == null)
            return;
        DynamicPerformanceManagerSettings.StopSubsystems();
        m_ProviderStarted = false;
    }

    public void DeInitDynamicPerformance()
    {
        if (DynamicPerformanceManagerSettings == null)
            return;
        DynamicPerformanceManagerSettings.DeinitializeLoader();
        // Letting go of the manager makes a second call return at once; quitting and destruction
        // may both come here.
        DynamicPerformanceManagerSettings = null;
        m_ProviderIntialized = false;
    }

    void Quit() => DeInitDynamicPerformance();

    protected override void OnDestroyed()
    {
        // Otherwise the event would keep hold of this object and call Quit on it after its end.
        Runtime.Quitting -= Quit;
        DeInitDynamicPerformance();
    }
}
