namespace KivoroGame;

/// <summary>Finds the end of a round that one has left in the middle.</summary>
public class LudoRecoveryCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    public void SaveGameInfo(Kivoro.Ludogame.Protobuf.GamePanoramic.RoomTurnInfo turn)
    {
        if (turn != null)
            LudoDiskCacheHelper.SetGameRoomId(turn.RoomId, turn.RoundId);
    }

    /// <param name="clear">Whoever has learned how it ended takes care of it: nobody is told twice.</param>
    public (string RoomId, string RoundId) GetCachedGameInfo(bool clear = true) => LudoDiskCacheHelper.GetGameRoomId(clear);
}
