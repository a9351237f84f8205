/// <summary>Statuses that features name.</summary>
public static class AvatarStatusConstants
{
    /// <summary>
    /// As constants, these values are compiled into the code that uses them, so another assembly
    /// sees a change only once it is rebuilt.
    /// </summary>
    public const float SquareViewDefaultDegree = 180, DefaultMoveSpeed = .6f;
    public const long UnknownStatusPropertyId = 606030;

    /// <summary>For those who haven't chosen one.</summary>
    public const string cUnknownStatusAssetId = "22092821120901010000015";
    /// <summary>
    /// Asset ids are strings because their 23 or 24 digits don't fit into a long, and the catalogue
    /// is looked up by string.
    /// </summary>
    public const string cUnknownStatusAssetIdHomePage = "240423033735100100012810";
    public const string cWalkdogAssetId = "22100723483801010000015";
    public const string cStrawmanStatusAssetId = "230907105352010100000110";
    public const string cSayHiStatusAssetId = "230907105508010100000110";
    public const string cStrangerBornStatusAssetId = "230908091238010100000110";
    public const string cSuperKivAssetId = "231019031031010100000110";
    public const string cARDanshengAssetId = "230922153626010100000110";
    public const string cARLingqiAssetId = "23091613265601010000015";
}
