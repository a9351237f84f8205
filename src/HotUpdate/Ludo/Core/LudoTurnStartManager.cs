namespace KivoroGame;

/// <summary>How everybody learns who is on turn.</summary>
public static class LudoTurnStartManager
{
    /// <param name="countdown">Seconds that are left; below 0 a whole turn.</param>
    public static void BroadcastTurnStart(int seat, int countdown) => Messenger.Broadcast(MsgType.LudoTurnStart, seat, countdown);
}
