/*
 * Puts board, pawns, dice and names where the round's data has them, then takes up the running
 * turn, or shows the whole board while props are still being chosen.
 */
namespace KivoroGame;

/// <summary>All stands as the state has it, without a show.</summary>
public class LdGameReconnectionState(LdCore core) : LdGameWaitState(core)
{
    public override void Enter(params object[] args)
    {
        Core.Map.Reconnection();
        Core.CharacterMgr.Reconnection();
        Core.diceController.Clear();
        // Only after the pawns are back, since CharacterMgr gives the answer.
        Core.SetFinalLane(Core.CharacterMgr.HasInLine());
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, true);
        foreach (var player in Core.LudoGameData.panoramicInfo.listPlayerInfo)
            Messenger.Broadcast(MsgType.LudoUpdatePlayerName, player);
        Core.BroadcastPropGet(-1, -1);
        Core.ReconnectionOk();
        if (Core.IsChoosingProps)
            Core.Cameras.SetFullScreen(true);
        else
            Core.TurnChange(Core.LudoGameData.CountdownSeconds);
    }
}
