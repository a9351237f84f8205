namespace KivoroGame;

/// <summary>How everybody learns who is on turn: the seat, and the seconds that are left, below 0 for a whole turn.</summary>
public static class LudoTurnStartManager
{
    public static void BroadcastTurnStart(int seat, int countdown) => Messenger.Broadcast(MsgType.LudoTurnStart, seat, countdown);
}
