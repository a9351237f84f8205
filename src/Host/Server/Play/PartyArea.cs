/*
 * Answers the stage's questions about the voice room in which the asking user is. Requests name no
 * room: each handler that needs one finds it through Mine, which refuses a user who is in none.
 * PartyRecords then builds the answers, while changes go through PlayRooms.
 */
using System;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Bridge;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play;

/// <summary>What the stage of a voice room asks, whatever is played in it.</summary>
sealed class PartyArea(ServerTools tools, PlayRooms rooms, PartyRecords records) : IServerArea
{
    const string Common = "pb/NAVoiceRoomCommonService/";

    public void Map(Routes routes)
    {
        routes.Json("phone/play/party", r => new JObject { ["roomInfo"] = Convert.ToBase64String(records.Base(Mine(r), rooms.GameOf(Mine(r))).ToByteArray()) });
        routes.Json("phone/play/party/in", r =>
        {
            // The room's description travels as a push to this user alone; the reply itself
            // carries just the group.
            tools.Push(r.User, new Push.Protobuf(PartyGame.ToGuest, "groupInSuccess", records.Into(Mine(r), r.User, rooms.GameOf(Mine(r)))));
            return new JObject { ["group"] = Mine(r).Group };
        });
        routes.Protobuf(Common + "queryMicInfo", r => records.MicInfo(Mine(r)));
        routes.Protobuf(Common + "queryOnlineNum", r => new OnlineNumResponse { OnlineNum = Mine(r).Members.Count });
        routes.Protobuf(Common + "queryBlockUids", r => new BlockUidData { BlockUids = { Mine(r).Of(r.User).Deaf } });
        routes.Protobuf(Common + "queryExtraAssets", _ => new QueryExtraAssetsResponse());
        routes.Protobuf(Common + "queryGroupStatus", r =>
        {
            var room = Mine(r);
            // This comes before Into, so that whatever it changes in the room is already in the
            // answer.
            rooms.GoOn(room);
            (rooms.GameOf(room) as PartyGame)?.Connected(room, r.User);
            return new GroupStatusResponse { GroupInStatus = 1, IntoInfo = records.Into(room, r.User, rooms.GameOf(room)).ToByteString() };
        });
        routes.Protobuf(Common + "seatUpdate", r =>
        {
            // The seat comes from the message, the person from the request, so one can only seat
            // oneself here.
            rooms.Sit(Mine(r), r.User, r.Message<SeatUpdateData>().Seat);
            return new OnlineNumResponse();
        });
    }

    PlayRoom Mine(ServerRequest request) => rooms.Of(request.User) ?? throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "in no room");
}
