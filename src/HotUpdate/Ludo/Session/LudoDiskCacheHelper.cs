namespace KivoroGame;

/// <summary>Which round one plays, so that its end is found when one was away.</summary>
public static class LudoDiskCacheHelper
{
    const string Room = "CacheLudoGameRoomId", Round = "CacheLudoGameRoundId";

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
