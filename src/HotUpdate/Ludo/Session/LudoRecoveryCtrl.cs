namespace KivoroGame;

/// <summary>Finds the end of a round that one has left in the middle.</summary>
public class LudoRecoveryCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    public void SaveGameInfo(Kivoro.Ludogame.Protobuf.GamePanoramic.RoomTurnInfo turn)
    {
        if (turn != null)
            LudoDiskCacheHelper.SetGameRoomId(turn.RoomId, turn.RoundId);
    }

    /// <summary>Whoever asks takes care of it: nobody is told twice.</summary>
    public (string RoomId, string RoundId) GetCachedGameInfo() => LudoDiskCacheHelper.GetGameRoomId(true);
}
