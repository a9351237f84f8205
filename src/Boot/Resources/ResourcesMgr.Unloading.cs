using System;
using System.Diagnostics;
using System.Threading.Tasks;
using Engine;

namespace framework.resourcemgr;

public partial class ResourcesMgr
{
    const float UnLoadThreshold = 3;

    static float _lastUnloadTime;
    static Task _unloadTask;
    static bool _isFirstTimeGc = true;

    /// <summary>Cheap: what no handle holds.</summary>
    public static void YooAssetUnloadUnusedBundle()
    {
        if (_applicationQuitting)
            return;
        AssetSystem.TryGet("ProPackage")?.UnloadUnused();
        AssetSystem.TryGet("ResPackage")?.UnloadUnused();
        AssetSystem.TryGet("HybridCLRPackage")?.UnloadUnused();
    }

    /// <summary>The full clean-up, at most once in three seconds and never twice at a time.</summary>
    public static void UnloadUnusedAndGc(bool isChangeModule)
    {
        if (_unloadTask is { IsCompleted: false })
            return;
        float now = (float)Time.UnscaledNow;
        if (!isChangeModule && _lastUnloadTime > 0 && now - _lastUnloadTime < UnLoadThreshold)
            return;
        _lastUnloadTime = now;
        YooAssetUnloadUnusedBundle();
        _unloadTask = DoUnloadUnusedAndGc();
    }

    public static async Task DoUnloadUnusedAndGc()
    {
        int startFrame = Time.Frame;
        if (_isFirstTimeGc)
        {
            _isFirstTimeGc = false;
            LogAlways($"GC: {System.Runtime.GCSettings.LatencyMode} False 0. {Runtime.TargetFrameRate} 0");
        }
        // The collector works beside the main thread, which only waits for its short pauses.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        await Loop.NextFrame();
        Log($"DoUnloadUnusedAndGc finish. startFrame:{startFrame} endFrame:{Time.Frame}");
    }
}
