using System;
using System.Collections.Generic;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Liveroom.Protobuf;

namespace Host.Server.Play;

/// <summary>A game that people play in a voice room. Who is there and who speaks the 3D part hears from here, whatever is played.</summary>
abstract class PartyGame(ServerTools tools, PartyRecords records) : IServerArea, IPlay
{
    public const string ToGuest = "UnityVoiceRoomCommonService";
    const string Photo = "photo_held_up";

    public abstract PlayKind Kind { get; }

    public abstract int Seats { get; }

    public virtual object Begin(ServerRequest wishes) => null;

    public virtual int SeatsIn(object game) => Seats;

    public virtual Type Kept => null;

    public virtual string First(PlayRoom room) => null;

    protected ServerTools Tools => tools;

    protected PartyRecords Records => records;

    public abstract void Map(Routes routes);

    /// <summary>How the room is furnished, where its game has a choice.</summary>
    public virtual IMessage Template(PlayRoom room) => null;

    /// <summary>Somebody's stage has asked whether it is connected, and has its answer now.</summary>
    public void Connected(PlayRoom room, string user) => TellState(room, user);

    /// <summary>All that somebody has to know who comes in, or is back.</summary>
    protected abstract void TellState(PlayRoom room, string user);

    public virtual void Hear(PlayRoom room, RoomEvent what, string user)
    {
        switch (what)
        {
            case RoomEvent.Returned:
                TellState(room, user);
                break;
            case RoomEvent.Owner:
                // By this the stage knows whose room it is.
                foreach (var member in room.Members) tools.Push(member.User, new Push.Protobuf(ToGuest, "groupInSuccess", records.Into(room, member.User, this)));
                break;
            case RoomEvent.Seated or RoomEvent.StoodUp or RoomEvent.Left or RoomEvent.SentAway or RoomEvent.Microphone or RoomEvent.Silenced:
                foreach (var member in room.Members) tools.Push(member.User, new Push.Protobuf(ToGuest, "micInfoUpdate", records.MicInfo(room)));
                break;
        }
    }

    /// <summary>What each shows, by user; null where nobody shows anything.</summary>
    protected virtual Dictionary<string, Showing> Shown(PlayRoom room) => null;

    /// <summary>From now on, for everybody.</summary>
    public void Show(PlayRoom room, string user, Showing showing)
    {
        var member = PlayRooms.Inside(room, user);
        if (member.Seat < 0 || Shown(room) is not { } shown) throw PlayRooms.Refused(Code.ApiRoomSeatNobady, "not on a seat");
        shown[user] = showing;
        var (status, placard) = Write(showing);
        var (player, round) = (new PlayerInfo { PlayerUid = user, PlayerSeat = member.Seat }, new RoomRoundInfo { GameId = (int)room.Kind, RoomId = room.Id, RoundId = room.Show });
        if (status != null) Tell(room, new Kivoro.Base.Protobuf.IMPlayerChoseStatusProp.Message { RoomRound = round, Player = player, StatusProp = status });
        else Tell(room, new Kivoro.Base.Protobuf.IMPlayerUpdatePlacardProp.Message { RoomRound = round, Player = player, PlacardProp = placard, ClearPlacard = placard == null });
    }

    protected (StatusProp Status, PlacardProp Placard) Write(Showing showing) =>
        (showing.Status is { Length: > 0 } asset ? new StatusProp { StatusPropId = asset } : null,
            showing.Picture is { Length: > 0 } picture ? new PlacardProp { PlacardAssetId = Photo, PlacardImgUrl = tools.Files.Absolute(picture) } : null);

    /// <summary>Only from here: others' phones fetch it.</summary>
    protected string Picture(string address) =>
        tools.Files.Relative(address) is var path && tools.Files.Absolute(path).StartsWith(tools.Files.Address, StringComparison.Ordinal) ? path : throw new ServerError(ServerError.Malformed, "no picture of ours");

    public abstract void Next(PlayRoom room, string phase);

    /// <summary>A push of the game itself, or with the room's business type one of the room.</summary>
    protected void Tell(PlayRoom room, IMessage message, string only = null)
    {
        var push = new Push.Protobuf("IMPbService", "receiveMessage", Wire.Pushes.Wrap((Com.Kivoro.Quorvel.Proto.Im.LiveRoomBizType)PartyRecords.BusinessOf(room.Kind), message));
        foreach (var member in room.Members)
            if (only == null || only == member.User) tools.Push(member.User, push);
    }

    protected void TellOfRoom(PlayRoom room, IMessage message)
    {
        var push = new Push.Protobuf("IMPbService", "receiveMessage", Wire.Pushes.Wrap(Com.Kivoro.Quorvel.Proto.Im.LiveRoomBizType.LiveroomBizVoiceRoom, message));
        foreach (var member in room.Members) tools.Push(member.User, push);
    }
}
