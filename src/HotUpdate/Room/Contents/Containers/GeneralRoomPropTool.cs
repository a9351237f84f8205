/*
 * Works out a texture, a width to height ratio and a type for an asset that somebody is about to
 * show. Both public GetPropConf methods first call Take, which sets the fields that the rest
 * reads, and differ only in the texture: one gives the path of a saved PNG, the other the conf's
 * modelTexture as it stands.
 */
using System.Globalization;
using System.IO;
using AssetCfg;

/// <summary>Somebody whose avatar shows things where people play.</summary>
public interface GeneralRoomPropAnimInterface
{
    void PlayProp(string assetId, string nodeId, string url, bool isClear, bool isHideProp, bool isLoop, System.Action loadComplete, System.Action playComplete);

    /// <summary>Shows it, and tells everybody.</summary>
    void PublishPlay(string assetId, string nodeId, string url);

    string GetUserId();
}

/// <summary>Tells the phone app what comes before somebody shows a thing: for one with a photo, its shape and what lies behind the photo.</summary>
public class GeneralRoomPropTool
{
    const string Folder = "Screenshot/ContainerBg";
    const float UsualRatio = 1.5f;

    const int Plain = 0, Lasts = 1, Photo = 2;

    FurnitureConf _assetConf;
    string _assetId;

    public (string Texture, string Ratio, int Type) GetPropConf(string assetId)
    {
        Take(assetId);
        // An asset without a conf gets an empty path, but still a type and the usual ratio.
        return OpenNativeEdit(_assetConf == null ? "" : SaveBgToLocal(LocalAssets.LoadAssetSyncInCurrentModule<Texture2D>(assetId, _assetConf.bgBaseTexture)));
    }

    public (string Texture, string Ratio, int Type) GetPropConfF(string assetId)
    {
        Take(assetId);
        return OpenNativeEdit(_assetConf?.modelTexture);
    }

    void Take(string assetId) => (_assetId, _assetConf) = (assetId, AssetConfig<PrivateRoomItem>.Get(assetId)?.ConvertToFurniture());

    string SaveBgToLocal(Texture2D picture)
    {
        if (picture == null)
            return "";
        string path = SnapshotUtility.GetImgSavePath(Folder, _assetId);
        // Named by the asset's id, a file that is already there is used again and the picture
        // isn't encoded anew.
        if (!File.Exists(path))
            SafeFile.Write(path, picture.EncodePng());
        return path;
    }

    (string, string, int) OpenNativeEdit(string path)
    {
        // IsPhotoProp comes before AnimType. An AnimType of 2 counts as Photo only with a
        // background to put behind it; without one, or without an art item, it is Plain.
        int type = ShowOffAnimHelper.IsPhotoProp(_assetId) ? Photo : AssetConfig<AssetConfArtItem>.Get(_assetId)?.AnimType switch
        {
            1 or 4 or 5 => Lasts,
            2 when !string.IsNullOrEmpty(_assetConf?.bgBaseTexture) => Photo,
            _ => Plain,
        };
        // The invariant culture keeps the point in "1.5", which some languages would write as
        // "1,5".
        return (path, GetPhotoRatio().ToString(CultureInfo.InvariantCulture), type);
    }

    public float GetPhotoRatio() => _assetConf is { contentHeight: not 0 } conf ? conf.contentWidth / (float)conf.contentHeight : UsualRatio;
}
