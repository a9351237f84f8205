/*
 * Keeps two kinds of marks: static flags that last as long as the program runs, and viewed
 * announcements that go to LocalStorage for each user.
 */
using KivoroFramework;

/// <summary>What the device remembers of rooms, and marks of this run.</summary>
public static class RoomDiskCacheHelper
{
    public const string FirstRoomFlowerTipKey = "FirstRoomFlowerTipKey";

    public static bool IsShowSeedHarvestTip, IsShowNoSeedHarvestTip, TempIsShowSeedHarvestTip, TempIsShowNoSeedHarvestTip;

    /// <summary>Creatures exist in the user's region.</summary>
    public static bool PlimmoOpenFlag;

    /// <summary>The panel shows it once.</summary>
    public static bool HasBuffUpdate;

    /// <summary>
    /// Static flags would carry over from one test to the next, so a new flag has to be added to
    /// this reset, too.
    /// </summary>
    static RoomDiskCacheHelper() => TestReset.Register(static () =>
    {
        IsShowSeedHarvestTip = IsShowNoSeedHarvestTip = TempIsShowSeedHarvestTip = TempIsShowNoSeedHarvestTip = false;
        PlimmoOpenFlag = HasBuffUpdate = false;
    });

    /// <summary>
    /// Reading and marking share this key, so they can't drift apart. User 7 and announcement 42
    /// give "RoomAnnouncementViewed_7_42".
    /// </summary>
    static string Key(string userId, string announcementId) => $"RoomAnnouncementViewed_{userId}_{announcementId}";

    public static bool HasViewedRoomAnnouncement(string userId, string announcementId) =>
        LocalStorage.GetBool(Key(userId, announcementId), false);
    public static void MarkRoomAnnouncementViewed(string userId, string announcementId) =>
        LocalStorage.SetBool(Key(userId, announcementId), true);
}
