using System;
using System.Collections.Generic;
using System.Diagnostics;

namespace Engine;

public enum PlayMode { Simulated, Offline, Host, Web }

/// <summary>The packages that assets come from.</summary>
public static class AssetSystem
{
    static readonly Dictionary<string, AssetPackage> packages = [];
    static readonly List<AssetProvider> loading = [];
    static bool initialized;

    public static PlayMode PlayMode { get; set; } = PlayMode.Host;

    public static bool IsInitialized => initialized;

    /// <summary>An asset could not be loaded.</summary>
    public static Action<string> ProviderFailed;

    /// <summary>A package file is damaged or lost, and can't be had anew. Comes from any thread.</summary>
    public static Action<string> FileLost;

    /// <summary>A step of the start-up, with more about it.</summary>
    public static Action<string, string> Mark, SubMark;

    /// <summary>Files in the cache have changed.</summary>
    public static Action<bool> CacheChanged;

    /// <summary>How work comes to the main thread.</summary>
    public static Action<Action> PostToMainThread = MainThread.Post;

    public static void Initialize()
    {
        if (initialized)
            return;
        initialized = true;
        Loop.Add(FramePhase.Routines, Run);
    }

    public static AssetPackage Create(string name)
    {
        var package = new AssetPackage(name);
        packages.Add(name, package);
        return package;
    }

    public static AssetPackage TryGet(string name) => packages.GetValueOrDefault(name);

    public static void Destroy(string name)
    {
        if (packages.Remove(name, out var package))
            package.Close();
    }

    public static void Shutdown()
    {
        if (!initialized)
            return;
        initialized = false;
        Loop.Remove(FramePhase.Routines, Run);
        foreach (var package in packages.Values)
            package.Close();
        packages.Clear();
        loading.Clear();
    }

    /// <summary>The package that holds a path, the earliest made first.</summary>
    public static AssetPackage Locate(string path)
    {
        foreach (var package in packages.Values)
            if (package.Contains(path))
                return package;
        return null;
    }

    internal static void TellFailed(string error)
    {
        Log.Debug("asset failed: " + error);
        ProviderFailed?.Invoke(error);
    }

    internal static void Queue(AssetProvider provider)
    {
        int at = loading.Count;
        while (at > 0 && loading[at - 1].Priority < provider.Priority)
            at--;
        loading.Insert(at, provider);
    }

    /// <summary>Finishes what is ready, within the frame's budget and at least one.</summary>
    static void Run()
    {
        if (loading.Count == 0)
            return;
        double budget = Runtime.LoadingPriority switch { 0 => 2, 1 => 4, 2 => 8, 3 => 12, _ => 50 };
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < loading.Count;)
        {
            var provider = loading[i];
            if (provider.Status == LoadStatus.Waiting)
            {
                if (!provider.IsReady)
                {
                    i++;
                    continue;
                }
                loading.RemoveAt(i);
                provider.Finish();
                if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > budget)
                    return;
                i = 0;
                continue;
            }
            loading.RemoveAt(i);
        }
    }
}
