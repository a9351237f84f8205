/*
 * Carries short messages between the players of a room through its group conversation. A Sync
 * method wraps its payload in Any, P2pBaseMessage, CTCMessage and IMMessage, one inside the other;
 * HearPlayer opens them from the outside in and invokes the signal for that kind.
 */
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Unity.Im.Base;
using Kivoro.Unity.Im.Ludo;

namespace KivoroGame;

// What the players let each other see, without the referee: whom somebody thinks of, who shakes the dice, who nudges whom.
public partial class LudoGameDataSyncCtrl
{
    /// <param name="propId">-1 takes it back.</param>
    public void SyncUsingPropState(long propId, IEnumerable<int> targetPlayerSeats) =>
        _SendCtcMsg(P2pMessageType.LudoGameingUsingProt, new LudoUsingPropMsg { Uid = DataManager.GetMyUid(), PropId = propId, TargertPlayerSeats = { targetPlayerSeats } });

    public void SyncKeepRollingDiceState() => _SendCtcMsg(P2pMessageType.LudoGameingKeepDice, new LudoStartKeepRollingDiceMsg { Uid = DataManager.GetMyUid() });

    public void SyncPokeEvent(string targetUid) => _SendCtcMsg(P2pMessageType.LudoGameingPoke, new LudoPokeMsg { Uid = DataManager.GetMyUid(), TargetUid = targetUid });

    void _SendCtcMsg(P2pMessageType kind, IMessage message)
    {
        // Without room info there is no group to send to: the message is dropped and the caller
        // isn't told.
        if (Room.RoomInfo is not { Gid: var group })
            return;
        // The kind has to fit the packed payload, because HearPlayer chooses by it what to unpack,
        // and Unpack throws on another type.
        var body = new CTCMessage { Code = (int)CTCCode.CtcLudoGame, Data = new P2pBaseMessage { MsgType = kind, Data = Any.Pack(message) }.ToByteString() };
        UnityPbBridgeService.Instance.CallNaPbService(ServiceName, "sendUnityMessage", new IMMessage
        {
            Type = (int)Com.Kivoro.Quorvel.Proto.Im.Type.ClientToClientGroup, Sid = DataManager.GetMyUid(), Rid = group, Gid = group, Body = body.ToByteString(),
        });
    }

    /// <summary>The server says who has sent it: nobody speaks for somebody else, or out of another room.</summary>
    void HearPlayer(IMMessage envelope)
    {
        var message = CTCMessage.Parser.ParseFrom(envelope.Body);
        // Without a room the group can't match, so nothing gets through then either.
        if (message.Code != (int)CTCCode.CtcLudoGame || envelope.Gid != Room.RoomInfo?.Gid || DataManager.IsMe(envelope.Sid))
            return;
        var told = P2pBaseMessage.Parser.ParseFrom(message.Data);
        switch (told.MsgType)
        {
            // The "is var" part always matches and only names the payload; the comparison decides.
            // A payload with Uid "7" in an envelope from "9" fits no case and is ignored.
            case P2pMessageType.LudoGameingUsingProt when told.Data.Unpack<LudoUsingPropMsg>() is var one && one.Uid == envelope.Sid:
                OnReceivedUsingPropAction.Invoke(one);
                break;
            case P2pMessageType.LudoGameingKeepDice when told.Data.Unpack<LudoStartKeepRollingDiceMsg>() is var one && one.Uid == envelope.Sid:
                OnReceivedStartKeepRollingDiceAction.Invoke(one);
                break;
            case P2pMessageType.LudoGameingPoke when told.Data.Unpack<LudoPokeMsg>() is var one && one.Uid == envelope.Sid:
                OnReceivedPokeEventAction.Invoke(one);
                break;
        }
    }
}
