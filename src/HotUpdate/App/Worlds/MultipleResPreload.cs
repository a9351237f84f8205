/*
 * Start requests a download for each asset's file and hooks Update into the app's update loop.
 * Each result only moves a counter or a flag in Count; Update polls the two and reports the
 * outcome through End. The first failure decides it without waiting for the other files. An
 * instance serves one run, since End clears both callbacks.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Application.Module;

public enum LoadingStyle { Loading, LoadSuccess, LoadFailed }

/// <summary>Fetches the files of several assets ahead of their use and tells once whether all have come.</summary>
public class MultipleResPreload(List<string> assetIdList, Action success, Action failed)
{
    const int Tries = 5;

    readonly List<string> _assetIdList = assetIdList;
    Action _preloadCompleteCallback = success, _preloadFailedCallback = failed;
    LoadingStyle _flag;
    int _preLoadAssetIdListCount;
    bool _isPreloading;

    public void Start()
    {
        AppEntry.RegisterUpdate(Update);
        _isPreloading = true;
        bool isMissing = false;
        foreach (string id in _assetIdList)
        {
            string path = AssetUtility.LoadAssetItemResourcePath(id);
            // An id without a path fails the whole run, yet the loop still requests the others.
            // With three ids, one of them without a path, two downloads are requested and the next
            // Update calls the failure callback.
            if (path == "")
            {
                YLog.Error($"warning!!!,preloading  assetId {id} LoadAssetItemResourcePath is null!");
                isMissing = true;
                continue;
            }
            ResourcesMgr.PreDownload(path, result => Count(id, path, result), Tries);
        }
        if (!isMissing)
            return;
        YLog.Error("warning!!!,preloading is failed!");
        _flag = LoadingStyle.LoadFailed;
    }

    void Count(string id, string path, ResourcesMgr.DownloadResult result)
    {
        if (result != ResourcesMgr.DownloadResult.Success)
        {
            // Nothing sets the flag back to Loading, so later successes cannot undo a failure.
            _flag = LoadingStyle.LoadFailed;
            return;
        }
        _preLoadAssetIdListCount++;
        YLog.Debug($"----preload asset id:{id} name:{path}");
    }

    public void Update()
    {
        if (!_isPreloading || _assetIdList == null)
            return;
        // An empty list succeeds on the first Update, as 0 equals 0. An id listed twice is
        // requested twice and counts twice on both sides.
        if (_flag == LoadingStyle.Loading && _preLoadAssetIdListCount == _assetIdList.Count)
        {
            YLog.Debug("CheckPreloadComplete");
            End(_preloadCompleteCallback);
            _flag = LoadingStyle.LoadSuccess;
        }
        else if (_flag == LoadingStyle.LoadFailed)
        {
            End(_preloadFailedCallback);
        }
    }

    void End(Action callback)
    {
        AppEntry.UnRegisterUpdate(Update);
        _isPreloading = false;
        _preLoadAssetIdListCount = 0;
        // Both are dropped before the call, so this object no longer holds on to their owners. The
        // parameter still has the one to run.
        _preloadCompleteCallback = _preloadFailedCallback = null;
        callback?.Invoke();
    }
}
