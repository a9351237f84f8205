/*
 * Loads an asset's resource by id and key, and answers whether a feature may show the asset. The
 * loaders share PathOf, which uses the key's position in Keys as the index into Paths, so the two
 * lists must run in parallel. Validity goes another way: LoadJsonUrlInfo passes the id through
 * CheckAssetId and asks AssetConfig for a LocalAssetInfo, whose Error CheckAssetIsValid logs.
 */
using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>Assets by their catalogue id, and their further resources by key.</summary>
public static class LocalAssets
{
    /// <summary>The paths for the quality that this device uses.</summary>
    public static List<string> Paths(this AssetItem item) =>
        (ResourcesMgr.IsUseSuperLowPrefab ? item.SuperLowValues : ResourcesMgr.IsUseLowPrefab ? item.LowValues : item.Values) ?? [];

    /// <summary>"Default_" and a letter before a digit don't count.</summary>
    public static string CheckAssetId(string assetId) => ResourcesMgr.CheckAssetId(assetId);

    /// <summary>An unknown id or key calls nobody.</summary>
    public static void LoadAsset<T>(AssetHandleWrapperPool pool, string assetId, string key, Action<T> onCallBack) where T : EngineObject
    {
        if (PathOf(assetId, key) is { } path)
            pool.LoadAssetAsync(path, onCallBack);
    }

    /// <summary>An unknown id or key calls nobody.</summary>
    public static void LoadAssetInCurrentModule<T>(string assetId, string key, Action<T, object[]> onCallBack, E_ResLoadType loadType, params object[] flag) where T : EngineObject
    {
        // The closure carries flag along and gives it back beside the asset, so a caller can tell
        // its requests apart.
        if (PathOf(assetId, key) is { } path)
            ResourcesMgr.LoadAssetInCurrentModule<T>(path, asset => onCallBack?.Invoke(asset, flag), loadType);
    }

    /// <summary>
    /// An unknown id or key gives null without asking ResourcesMgr.
    /// </summary>
    public static T LoadAssetSyncInCurrentModule<T>(string assetId, string key) where T : EngineObject =>
        PathOf(assetId, key) is { } path ? ResourcesMgr.LoadAssetSyncInCurrentModule<T>(path) : null;

    public static LocalAssetInfo LoadJsonUrlInfo(string assetId, LoadAssetDefine.BusinessType businessType, bool avoidToast = false) =>
        _LoadJsonUrlInfo(CheckAssetId(assetId), businessType, avoidToast);

    /// <summary>
    /// Takes the id as it stands; callers with a raw id go through LoadJsonUrlInfo.
    /// </summary>
    public static LocalAssetInfo _LoadJsonUrlInfo(string assetId, LoadAssetDefine.BusinessType businessType, bool avoidToast = false) =>
        AssetConfig._LoadJsonUrlInfo(assetId, businessType, avoidToast);

    public static bool CheckAssetIsValid(string assetId, LoadAssetDefine.BusinessType businessType)
    {
        var info = LoadJsonUrlInfo(assetId, businessType, true);
        if (!string.IsNullOrEmpty(info.Error?.Msg))
            YLog.Error("CheckAssetIsValid Error:" + info.Error.Msg + " assetId:" + assetId);
        return info.IsValid;
    }

    static string PathOf(string assetId, string key)
    {
        var item = string.IsNullOrEmpty(assetId) ? null : AssetConfig<AssetItem>.Get(CheckAssetId(assetId));
        if (item == null)
            return null;
        int at = item.Keys.IndexOf(key);
        var paths = item.Paths();
        // A list shorter than Keys is allowed: with three keys and two paths, the third key is at
        // 2 and gives null. An unknown key is at -1 and does too.
        return at >= 0 && at < paths.Count ? paths[at] : null;
    }
}
