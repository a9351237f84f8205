/*
 * Downloads the assets behind an outfit or a single item ahead of use and reports the outcome per
 * group. The public methods collect resource paths and hand them to Begin, which registers a
 * group, starts one download per path and returns the group's id. The download callbacks record
 * each result and report failures at once. Success is found by polling: Update looks through the
 * open groups, drops the finished ones and passes the id to the success callback if nothing in the
 * group failed.
 */
using System;
using System.Collections.Generic;

/// <summary>Fetches what something will need, group by group.</summary>
public class PreloadFactory : SingletonBehaviour<PreloadFactory>
{
    public class PreLoadData
    {
        public string assetPath;
        public bool isComplete, Success;
    }

    public class PreLoadDataGroup
    {
        /// <summary>
        /// Runs for each new group, so ids rise by one from 0 and tell the groups of the singleton
        /// apart.
        /// </summary>
        public readonly int id = Instance.CreateGroupId();
        public readonly List<PreLoadData> preLoadDatas = [];
        public Action<int> OnPreloadSuccess;
        public Action<string> OnPreloadFailed;

        public void AddPreloadData(PreLoadData preLoadData) => preLoadDatas.Add(preLoadData);
    }

    const int Retries = 5;

    readonly List<PreLoadDataGroup> allPreLoadGroup = [];
    int groupIdCount;

    public int CreateGroupId() => groupIdCount++;

    /// <summary>Clothes and face shapes; body, head and paint come with the avatar.</summary>
    public int PreLoadDTDress(DT_DressUp dtDressUp, Action<int> onSuccess, Action<string> onFail)
    {
        var paths = new List<string>();
        foreach (var part in dtDressUp.DressProperties)
        {
            if (AssetUtility.LoadAssetItemResourcePathList(part.AssetId) is not { Count: > 0 } all)
                YLog.Error("warning!!! asset path is empty:" + part.AssetId);
            else if (all.Count == 1)
                paths.Add(all[0]);
            else
                foreach (string path in all)
                {
                    if (string.IsNullOrEmpty(path))
                        YLog.Error("string is null or empty!!! in create multi model " + GameUtility.MakeAssetResPath(all));
                    else
                        paths.Add(path);
                }
        }
        foreach (var part in dtDressUp.Facials)
        {
            string path = AssetUtility.LoadAssetItemResourcePath(part.AssetId, 0);
            if (path == "")
                YLog.Error("warning!!! asset path is empty:" + part.AssetId);
            else
                paths.Add(path);
        }
        return Begin(paths, onSuccess, onFail);
    }

    public int PreLoadAssetByAssetId(string assetId, Action<int> onSuccess, Action<string> onFail) =>
        Begin([AssetUtility.LoadAssetItemResourcePath(assetId, 0)], onSuccess, onFail);

    int Begin(List<string> paths, Action<int> onSuccess, Action<string> onFail)
    {
        var group = new PreLoadDataGroup { OnPreloadSuccess = onSuccess, OnPreloadFailed = onFail };
        allPreLoadGroup.Add(group);
        foreach (string path in paths)
            group.AddPreloadData(new() { assetPath = path });
        foreach (var data in group.preLoadDatas.ToArray())
            ResourcesMgr.PreDownload(data.assetPath, result =>
            {
                data.isComplete = true;
                data.Success = result == ResourcesMgr.DownloadResult.Success;
                // Called once per failed asset: of three paths with two failures the caller hears
                // twice of a failure and not of success.
                if (!data.Success)
                    group.OnPreloadFailed?.Invoke(data.assetPath);
            }, Retries);
        return group.id;
    }

    void Update()
    {
        // Backwards, because RemoveAt shifts only entries that were already visited. A callback
        // that starts a new group appends it at the end, where the next Update looks at it.
        for (int i = allPreLoadGroup.Count - 1; i >= 0; i--)
        {
            var group = allPreLoadGroup[i];
            // A group without paths passes both tests, as Exists is false and TrueForAll true on
            // an empty list, so it succeeds at the next Update.
            if (group.preLoadDatas.Exists(static d => !d.isComplete))
                continue;
            allPreLoadGroup.RemoveAt(i);
            if (group.preLoadDatas.TrueForAll(static d => d.Success))
                group.OnPreloadSuccess?.Invoke(group.id);
        }
    }
}
