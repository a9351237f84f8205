namespace KivoroGame;

/// <summary>Whoever has been away, or without a network, comes back into the room's conversation.</summary>
public class LudoOnlineCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string KimReconnectSuccessStr = "kIMReconnectSuccessStr";

    bool _refreshFlag;

    public override void Init()
    {
        Life.Hear(MsgType.ApplicationWillResignActive, () => _refreshFlag = true);
        Life.Hear(MsgType.ApplicationDidBecomeActive, () =>
        {
            // Behind another window the game goes on: a result stays until it has been read.
            if (_refreshFlag && LudoMdu.BusinessNodeManager.GetCurrentNode() is not LudoGameSettlementNode)
                LudoMdu.GameRoomMgr.StartGroupConversation();
            _refreshFlag = false;
        });
        Life.HearHost(KimReconnectSuccessStr, OnIMReconnectSuccess);
    }

    void OnIMReconnectSuccess(Newtonsoft.Json.Linq.JToken body) => LudoMdu.GameRoomMgr.StartGroupConversation();
}
