using System;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Base.Protobuf;
using Kivoro.Unity.Im.Base;
using Kivoro.Unity.Im.Ludo;
using Addressee = Com.Kivoro.Quorvel.Proto.Im.Type;

namespace Host.Server.Play.Boards;

// What players let each other see without the referee: whom they think of, how they shake the dice, whom they nudge.
sealed partial class BoardArea
{
    public const string ToPlayers = "pb/IMPbService/sendUnityMessage";
    const int Longest = 2000;

    /// <summary>The server alone says who it is from.</summary>
    void MapPlayers(Routes routes) => routes.Protobuf(ToPlayers, r =>
    {
        var sent = r.Message<IMMessage>();
        if (rooms.Of(r.User) is not { Kind: PlayKind.BoardGame } room || sent.Gid != room.Group) throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "not in that room");
        if (sent.Type != (int)Addressee.ClientToClientGroup || sent.Body.Length > Longest) throw PlayRooms.Refused(Code.ScParameterInvalid, "nothing for players");
        var push = new Push.Protobuf("IMPbService", "receiveMessage", new IMMessage { Type = sent.Type, Sid = r.User, Rid = room.Group, Gid = room.Group, SendTime = tools.NowMs, Body = sent.Body });
        foreach (var member in room.Members) tools.Push(member.User, push);
        Stir(room, r.User);
        return new IMMessage();
    });

    /// <summary>Who slept, and now thinks of something or comes back, has the rest of a whole turn.</summary>
    void Stir(PlayRoom room, string user)
    {
        var table = Table(room);
        if (table.SeatOf(user) is not (>= 0 and var seat) || !records.GoesAlone(room, seat)) return;
        Awake(room, seat);
        if (room.Phase == "turn" && table.Round.Turn == seat) rooms.Go(room, "turn", (room.PhaseEnds - tools.NowMs) / 1000.0 + TurnTime - Drowsy);
    }

    /// <summary>As a phone would send it.</summary>
    public static IMMessage ForPlayers(string room, IMessage message) => new()
    {
        Type = (int)Addressee.ClientToClientGroup, Gid = PlayRoom.GroupOf(room),
        Body = new CTCMessage
        {
            Code = (int)CTCCode.CtcLudoGame,
            Data = new P2pBaseMessage
            {
                MsgType = message switch
                {
                    LudoUsingPropMsg => P2pMessageType.LudoGameingUsingProt,
                    LudoStartKeepRollingDiceMsg => P2pMessageType.LudoGameingKeepDice,
                    LudoPokeMsg => P2pMessageType.LudoGameingPoke,
                    _ => throw new ArgumentException(message.Descriptor.FullName + " is nothing for players", nameof(message)),
                },
                Data = Any.Pack(message),
            }.ToByteString(),
        }.ToByteString(),
    };

    /// <summary>Who is asked to hurry; null for anything else.</summary>
    public static string Nudged(IMMessage message)
    {
        var told = P2pBaseMessage.Parser.ParseFrom(CTCMessage.Parser.ParseFrom(message.Body).Data);
        return told.MsgType == P2pMessageType.LudoGameingPoke ? told.Data.Unpack<LudoPokeMsg>().TargetUid : null;
    }
}
