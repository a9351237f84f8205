/*
 * Finds an asset's row in two steps: the general AssetItem row tells its kind, and the kind picks
 * the typed table to search with the same id. _LoadJsonUrlInfo wraps both rows in one info and may
 * pass it on to AssetCompatibility. The tables are held by the generic AssetConfig and read on
 * first use.
 */
namespace AssetCfg;

/// <summary>What an asset is, by its id alone.</summary>
public static class AssetConfig
{
    /// <summary>The row of the asset's own kind; null when it has none.</summary>
    public static AbsEquipmentConfItem GetByAssetId(string id)
    {
        id = ResourcesMgr.CheckAssetId(id);
        var item = AssetConfig<AssetItem>.Get(id);
        if (item == null)
            return null;
        var type = (EquipmentConfType)item.EType;
        switch (type)
        {
            case EquipmentConfType.Clothing: return AssetConfig<ClothArtItem>.Get(id);
            case EquipmentConfType.Sticker: return AssetConfig<FacePasteArtItem>.Get(id);
            case EquipmentConfType.Facial: return AssetConfig<BlendShapeArtItem>.Get(id);
            case EquipmentConfType.FaceOrnament: return AssetConfig<MultiMountArtItem>.Get(id);
            case EquipmentConfType.PrivateRoom: return AssetConfig<PrivateRoomItem>.Get(id);
            // Sounds and climates share one table.
            case EquipmentConfType.Audio or EquipmentConfType.Climate: return AssetConfig<PrivateClimateItem>.Get(id);
            // Graphs are built from the general row alone, so each call gives a new object, while
            // the other kinds return the shared row.
            case EquipmentConfType.AnimGraphConf: return new AnimGraphConf { PropertyId = item.PropertyId };
            // Kinds without a row of their own, hence null without an error. The range goes by the
            // enum's numeric values, both ends included, so renumbering the enum changes what
            // falls in it.
            case >= EquipmentConfType.Animation and <= EquipmentConfType.Unknown or EquipmentConfType.Light or EquipmentConfType.PartColor: return null;
            default:
                YLog.Error("UnKnow EquipmentConfType, type : " + type);
                return null;
        }
    }

    public static LocalAssetInfo _LoadJsonUrlInfo(string assetId, LoadAssetDefine.BusinessType businessType, bool avoidToast)
    {
        // A blank id comes back as an info with an error, before the compatibility check and
        // whatever avoidToast says.
        if (string.IsNullOrWhiteSpace(assetId))
            return new LocalAssetInfo(assetId, businessType, new Error(ErrorCode.AssetIdIsEmpty, "asset id is empty"));
        var item = AssetConfig<AssetItem>.Get(assetId);
        // An unknown id still yields an info, with both rows null.
        var info = new LocalAssetInfo(item, item == null ? null : GetByAssetId(assetId), businessType);
        if (!avoidToast)
            AssetCompatibility.CheckAndProcessCompatibility(info);
        return info;
    }
}

/// <summary>An animation graph as an asset.</summary>
public class AnimGraphConf : AbsEquipmentConfItem
{
    public long PropertyId;

    /// <summary>
    /// Copies field by field, so a new field must be added here too.
    /// </summary>
    public AnimGraphConf Clone() => new() { PropertyId = PropertyId };
}
