/*
 * Turns a catalogue id into resource paths and hands one path on to ResourcesMgr to instantiate
 * it, check the local cache or create a bundle downloader. These calls share
 * LoadAssetItemResourcePath, which picks an index out of LoadAssetItemResourcePathList. A failed
 * lookup is logged there and reaches ResourcesMgr as an empty path, not as null.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using AssetCfg;

/// <summary>Objects made from an asset's main resource.</summary>
public static class AssetUtility
{
    /// <summary>The catalogue's own list; null when the asset has nothing at this device's quality.</summary>
    public static List<string> LoadAssetItemResourcePathList(string assetId)
    {
        var item = AssetConfig<AssetItem>.Get(assetId);
        if (item == null)
        {
            YLog.Error("get AssetItem:" + assetId + " failed");
            return null;
        }
        // Paths() gives an empty list where the quality has no values, so the count is what tells
        // a usable asset from one without resources.
        if (item.Paths() is { Count: > 0 } paths)
            return paths;
        YLog.Warning("item.AllLevels.Length == 0  assetId：" + assetId);
        return null;
    }

    /// <summary>
    /// A null list and an index outside the list both end as an empty string: with two paths, index
    /// 2 makes ElementAtOrDefault give null, which becomes "".
    /// </summary>
    public static string LoadAssetItemResourcePath(string assetId, int index = 0) => LoadAssetItemResourcePathList(assetId)?.ElementAtOrDefault(index) ?? "";

    public static void InstanceByAssetId(string assetId, Action<SceneObject> callback, E_ResLoadType loadType = E_ResLoadType.Async) =>
        ResourcesMgr.Instantiate(LoadAssetItemResourcePath(assetId), callback, loadType);

    public static Task<SceneObject> InstantiateUniByAssetId(string assetId, E_ResLoadType loadType = E_ResLoadType.Async) =>
        ResourcesMgr.InstantiateUni(LoadAssetItemResourcePath(assetId), loadType);

    public static SceneObject InstantiateSyncByAssetId(string assetId) => ResourcesMgr.InstantiateSync(LoadAssetItemResourcePath(assetId));

    public static bool HasLocalCache(string assetId) => ResourcesMgr.HasLocalCache(LoadAssetItemResourcePath(assetId));

    public static void CreateBundleDownloader(string assetId, Action<bool> callBack) => ResourcesMgr.CreateBundleDownloader(LoadAssetItemResourcePath(assetId), callBack);

    public static string MakeAssetResPath(List<string> assetResPathList) => string.Join(',', assetResPathList);
}
