using System.Threading.Tasks;
using static KivoroGame.LdGameStateMachine;

namespace KivoroGame;

/// <summary>Builds board and pawns, and shows both before it begins.</summary>
public class LdGameLoadingState(LdCore core) : LdGameWaitState(core)
{
    const int DressLimit = 10000, Opening = 500;

    public override void Enter(params object[] args) => Core.Life.Play(Load);

    async Task Load()
    {
        Core.LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmInGame();
        // The round's panels come in this frame, the board in a later one.
        await Core.Life.Wait(1);
        Core.NetMgr.InitBoard();
        if (!await Core.MapMgr.Init())
        {
            if (!Core.Life.HasEnded)
                Core.Failed();
            return;
        }
        Core.InitDice();
        Core.Map.InitItem();
        Core.CharacterMgr.Init();
        // Who can't be dressed in time comes as they are.
        await Core.Life.Until(() => Core.CharacterMgr.IsLoadFinish, DressLimit);
        Core.Map.InitStartTiles();
        Core.CharacterMgr.Reconnection();
        foreach (var player in Core.LudoGameData.panoramicInfo.listPlayerInfo)
            Messenger.Broadcast(MsgType.LudoUpdatePlayerName, player);
        Messenger.Broadcast(MsgType.LudoHugeAvatarActive, true);
        Messenger.Broadcast(MsgType.LudoGameStartLoadOk);
        Core.Cameras.SetFullScreen(true);
        if (!Core.NeedReconnect && !Core.IsChoosingProps)
            await Core.Life.Wait(Opening);
        if (!Core.IsChoosingProps)
            Core.Cameras.SetFullScreen(false, true);
        if (Core.NeedReconnect)
            Core.GameMachine.Enter(StateType.LdGameReconnectionState);
        else if (Core.IsChoosingProps)
            Core.GameMachine.Enter(StateType.LdGameWaitInputState);
        else
            Core.TurnChange();
    }
}
