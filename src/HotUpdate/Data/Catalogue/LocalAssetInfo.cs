/*
 * Decides whether this version of the app may show an asset, and carries the id, keys and
 * equipment record along with the verdict. The constructor that takes an AssetItem compares the
 * app's version with the item's minimum and with the one for the asking feature, and keeps the
 * first failure as an Error. IsValid and GetIsSupport then test that Error for null.
 */
using System;
using AssetCfg;

public enum ErrorCode
{
    AssetNotFound = 100001,
    AssetGlobalUnavailable = 100002,
    AssetPartiallyUnavailable = 100003,
    AssetIdIsEmpty = 100004,
}

public class Error(ErrorCode errorCode, string msg)
{
    public ErrorCode Code = errorCode;
    public string Msg = msg;
}

public static class LoadAssetDefine
{
    public enum AssetErrorType { NotFound, GlobalUnavailable, PartiallyUnavailable }

    /// <summary>The feature that wants to show an asset.</summary>
    public enum BusinessType
    {
        Global, DovSpace, AR, Post, PersonalRoom, Floating, PrivateChat, AvatarSetting, Apartment, Discover, Shop, SkinToneScene, EventRoom, ShowOff,
    }
}

public static class ResourcePool
{
    public enum LodLevel { Level1, Level2, Level3, Level4, Level5, Level6, Default }

    public interface InfoResource
    {
        string MinUV { get; }
        AbsEquipmentConfItem Info { get; }
        Error Error { get; }

        bool GetIsSupport() => Error == null;
    }
}

/// <summary>What a feature needs to know before it loads an asset, and whether this version of the app may show it. Complete from the start.</summary>
public class LocalAssetInfo : CallbackWaitBase, ResourcePool.InfoResource
{
    readonly string _minVersion;
    readonly string[] _levels;

    /// <summary>
    /// Takes a ready verdict and compares nothing; Keys, Info and MinUV stay null.
    /// </summary>
    public LocalAssetInfo(string assetId, LoadAssetDefine.BusinessType businessType, Error error)
    {
        AssetId = assetId;
        Error = error;
    }

    public LocalAssetInfo(AssetItem item, AbsEquipmentConfItem conf, LoadAssetDefine.BusinessType businessType)
    {
        // Without an item just Error is set, so a reader must look at it before using AssetId or
        // Keys.
        if (item == null)
        {
            Error = new(ErrorCode.AssetNotFound, "Resource does not exist");
            return;
        }
        AssetId = item.ID;
        PropertyId = item.PropertyId;
        // The spread copies into a new array, so later changes to the item's collection don't show
        // here.
        Keys = [.. item.Keys];
        _levels = [.. item.Paths()];
        Info = conf;
        string business = AssetCompatibility.AssetBusinessCompatibilityVersion(item.ID, businessType);
        // The item's own limit goes first, so an app below both limits reports the global error.
        // With the app at 1.5, an item minimum of 1.2 and a feature minimum of 1.8, the error is
        // the partial one.
        if (IsBelow(item.MinVersion))
            Error = new(ErrorCode.AssetGlobalUnavailable, "The resource is globally unavailable due to compatibility issues");
        else if (IsBelow(business))
            Error = new(ErrorCode.AssetPartiallyUnavailable, "The resource is partially unavailable due to compatibility issues");
        _minVersion = AssetCompatibility.GreaterVersion(business, item.MinVersion);
    }

    /// <summary>
    /// A null or blank version sets no limit.
    /// </summary>
    static bool IsBelow(string version) => !string.IsNullOrWhiteSpace(version) && CacheUtility.AppVersionNumber.LessThan(version);

    public string AssetId { get; set; }
    public long PropertyId { get; set; }
    public string[] Keys { get; }
    public AbsEquipmentConfItem Info { get; set; }
    public Error Error { get; }
    public string MinUV => _minVersion;

    public override bool IsDone => true;
    public override bool IsValid => Error == null;

    public override event Action completed
    {
        // The handler runs inside the subscription and isn't stored, which leaves remove with
        // nothing to do.
        add => value?.Invoke();
        remove { }
    }

    public virtual bool GetIsSupport() => Error == null;
}
