public static partial class ShowOffConst
{
    /// <summary>Talking animations; a recording counts through them.</summary>
    public static readonly string[] recordingIds = ["240910024103101000001210", "240910030642101000004910", "240910030950101000009810"];

    /// <summary>Seconds of a voice's slice.</summary>
    public const float recordChangeInterval = 4;

    /// <summary>How many cards the user finds again among the last used.</summary>
    public const int MaxRecentlyCacheCount = 35;

    /// <summary>Their ids, for each user.</summary>
    public static string recentlyUsedKey => "ShowOffCardCacheKey_" + DataManager.GetMyUid();
}
