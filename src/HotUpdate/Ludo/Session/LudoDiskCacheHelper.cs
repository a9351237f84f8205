namespace KivoroGame;

/// <summary>What stays on the device: what the game is made of, and which round one plays, so that its end is found when one was away.</summary>
public static class LudoDiskCacheHelper
{
    const string CacheLudoGameResourcesVersion = "CacheLudoGameResourcesVersion", CacheLudoEnvironmentInfo = "CacheLudoEnvironmentInfo";

    static string Room => DataManager.MyKey("CacheLudoGameRoomId");
    static string Round => DataManager.MyKey("CacheLudoGameRoundId");

    public static void SetGameResourcesVersion(long version) => LocalStorage.SetLong(CacheLudoGameResourcesVersion, version);

    /// <summary>0 for none.</summary>
    public static long GetGameResourcesVersion() => LocalStorage.GetLong(CacheLudoGameResourcesVersion);

    public static void SetLudoEnvironmentInfo(LudoEnvironmentInfo info) => LocalStorage.SetObject(CacheLudoEnvironmentInfo, info);

    /// <summary>Null when there is none that can be read.</summary>
    public static LudoEnvironmentInfo GetLudoEnvironmentInfo() => LocalStorage.GetObject<LudoEnvironmentInfo>(CacheLudoEnvironmentInfo);

    public static void SetGameRoomId(string roomId, string roundId)
    {
        LocalStorage.SetString(Room, roomId);
        LocalStorage.SetString(Round, roundId);
    }

    /// <param name="clear">It is asked once.</param>
    /// <returns>Both null for none.</returns>
    public static (string RoomId, string RoundId) GetGameRoomId(bool clear)
    {
        var kept = (LocalStorage.GetString(Room, null), LocalStorage.GetString(Round, null));
        if (clear)
        {
            LocalStorage.Delete(Room);
            LocalStorage.Delete(Round);
        }
        return kept;
    }
}
