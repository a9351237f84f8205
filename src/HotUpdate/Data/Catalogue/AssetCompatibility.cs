/*
 * Answers which app version an asset needs for a feature, and remembers whether an asset was
 * refused as unavailable. The version comes from the asset's row in the compatibility table, one
 * column per feature. The refusal flag is static, so all callers share it until the registered
 * test reset clears it.
 */
using Cfg;
using static LoadAssetDefine;

/// <summary>The lowest app versions that may show an asset.</summary>
public class AssetCompatibility
{
    static bool _isToastShowed;

    static AssetCompatibility() => TestReset.Register(static () => _isToastShowed = false);

    /// <summary>The lowest version for one feature; null when it has no say.</summary>
    public static string AssetBusinessCompatibilityVersion(string assetId, BusinessType businessType)
    {
        if (!Conf.Get<ResourceCompatibilityItemConf>().TryGetDataById(assetId, out var row))
            return null;
        // Null thus means either no row or a feature without a column. PersonalRoom and ShowOff
        // read the same column, so a change there moves both.
        return businessType switch
        {
            BusinessType.DovSpace => row.DovSpace,
            BusinessType.AR => row.AR,
            BusinessType.Post => row.Post,
            BusinessType.PersonalRoom or BusinessType.ShowOff => row.PersonalRoom,
            BusinessType.Floating => row.Floating,
            BusinessType.PrivateChat => row.PrivateChat,
            BusinessType.AvatarSetting => row.AvatarSetting,
            BusinessType.Apartment => row.Apartment,
            BusinessType.Discover => row.Discover,
            BusinessType.Shop => row.Shop,
            BusinessType.SkinToneScene => row.SkinToneScene,
            BusinessType.EventRoom => row.EventRoom,
            _ => null,
        };
    }

    public static string GreaterVersion(string ver1, string ver2)
    {
        // A blank version sets no limit, so the other one wins; with both blank the result is ver2
        // as it came, perhaps null.
        if (string.IsNullOrWhiteSpace(ver1))
            return ver2;
        if (string.IsNullOrWhiteSpace(ver2))
            return ver1;
        // Compared as version numbers, not as text; when they are equal ver2 is returned.
        return VersionNumber.FromString(ver1) > VersionNumber.FromString(ver2) ? ver1 : ver2;
    }

    /// <summary>
    /// Because of |= a later asset without such an error can't clear the flag. An info without an
    /// error counts as false.
    /// </summary>
    public static void CheckAndProcessCompatibility(ResourcePool.InfoResource infoResource) =>
        _isToastShowed |= infoResource.Error?.Code is ErrorCode.AssetGlobalUnavailable or ErrorCode.AssetPartiallyUnavailable;
}
