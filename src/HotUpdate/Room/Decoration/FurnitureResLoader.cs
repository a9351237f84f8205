/*
 * Looks up the configuration of one thing and hands it over within the call to Start. SetData and
 * OnComplete must be set before Start, because Stop clears the handler and the asset id
 * afterwards. Cancel reports nulls only if Start has never run on this loader.
 */
using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>Fetches what must be known of a thing before it can be placed.</summary>
public class FurnitureResLoader
{
    string _assetId, _objectId;
    bool _isVip, _success;

    /// <summary>Asset, object, configuration, whether it is a member's. Once.</summary>
    public Action<string, string, AbsEquipmentConfItem, bool> OnComplete;

    public bool IsDownloading { get; private set; }
    public string ObjectId => _objectId;

    public void SetData(string assetId, string objectId, bool isVip) => (_assetId, _objectId, _isVip) = (assetId, objectId, isVip);

    public void Start()
    {
        (_success, IsDownloading) = (true, true);
        var conf = AssetConfig.GetByAssetId(_assetId);
        // An AnimGraphConf is treated like a missing entry: the room's own table is asked instead,
        // and its answer is passed on even when it is null.
        if (conf is null or AnimGraphConf)
            conf = AssetConfig<PrivateRoomItem>.Get(_assetId);
        // Kept in locals because Stop clears both; stopping first also lets the handler set up the
        // next load.
        var (told, assetId) = (OnComplete, _assetId);
        Stop();
        told?.Invoke(assetId, _objectId, conf, _isVip);
    }

    public void Stop() => (IsDownloading, OnComplete, _assetId) = (false, null, "");

    public void Cancel()
    {
        var told = _success ? null : OnComplete;
        Stop();
        told?.Invoke(null, null, null, false);
    }
}
