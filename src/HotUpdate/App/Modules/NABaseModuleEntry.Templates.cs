using System.Linq;

namespace HotUpdate.Application.NAModuleManage;

// What a page can't begin without.
public abstract partial class NABaseModuleEntry
{
    bool hasEntered, isAwaited;

    /// <summary>Usually they are there at once. One that can't be read just now is asked for again, and the page begins when it has come.</summary>
    protected virtual string[] Templates => [];

    bool HasTemplates()
    {
        if (isAwaited)
            return false;
        if (Templates.FirstOrDefault(path => !IsThere(path)) is not { } missing)
            return true;
        isAwaited = true;
        ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(missing).Completed += handle =>
        {
            isAwaited = false;
            // Missing for good, the page says so itself.
            hasEntered |= handle.GetAssetObject<SceneObject>() == null;
            if (_moduleEntryState != ModuleEntryState.None && GameNAMgr.RealExcuteFlag)
                UpdateOnEngineReady();
            handle.Release();
        };
        return false;
    }

    static bool IsThere(string path)
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<SceneObject>(path);
        bool isThere = handle.GetAssetObject<SceneObject>() != null;
        handle.Release();
        return isThere;
    }
}
