/*
 * Maps the phone's requests to PlayRooms and GroupTalk, and answers those that change a room with
 * the room as it is afterwards. Such a request goes through In, which finds the room, runs the one
 * action and calls Describe for the asking user. The rules of seats, ownership and phases aren't
 * checked here but left to PlayRooms; this class checks the form of the input, who may speak, and
 * which message kinds a client may send.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Voices;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play;

/// <summary>The way into rooms where people play, and what one does in them whatever is played. The phone's pages and simulated people come through here alike.</summary>
sealed class PlayArea(ServerTools tools, PlayRooms rooms, GroupTalk talk, Robots robots) : IServerArea
{
    const int LongestName = 40, LongestData = 2000;

    public void Map(Routes routes)
    {
        routes.Json("phone/play/rooms", r => new JArray(rooms.All.OrderByDescending(room => room.Members.Count).Select(room => Describe(room, r.User))));
        // Without a room in the request it is the user's own, and for somebody who is in none the
        // answer is null, not an error.
        routes.Json("phone/play/room", r => Describe(r.Parameters.ContainsKey("room") ? rooms[r.Id("room")] : rooms.Of(r.User), r.User));
        routes.Json("phone/play/unfinished", Unfinished);
        // Kind and Begin are evaluated before Open is called, so an unknown game or wishes that
        // Begin refuses by throwing leave no room behind.
        routes.Json("phone/play/open", r => Describe(rooms.Open(Kind(r), r.User, r.TextOr("name", "", LongestName), rooms[Kind(r)].Begin(r)), r.User));
        // Join and return name their room, because the user needn't be in it yet and Mine would
        // refuse them. The requests below leave the room out and act on the one the user is in.
        routes.Json("phone/play/join", r => In(r, room => rooms.Join(room, r.User), rooms[r.Id("room")]));
        routes.Json("phone/play/return", r => In(r, room => rooms.Return(room, r.User), rooms[r.Id("room")]));
        routes.Json("phone/play/leave", r => In(r, room => rooms.Leave(room, r.User)));
        // A request without a seat passes -1 on to Sit.
        routes.Json("phone/play/sit", r => In(r, room => rooms.Sit(room, r.User, (int)r.Number("seat", -1))));
        routes.Json("phone/play/stand", r => In(r, room => rooms.StandUp(room, r.User)));
        routes.Json("phone/play/ready", r => In(r, room => rooms.SetReady(room, r.User, r.Number("ready", 1) == 1)));
        routes.Json("phone/play/microphone", r => In(r, room => rooms.SetMicrophone(room, r.User, r.Number("open", 1) == 1)));
        routes.Json("phone/play/data", r => In(r, room => rooms.SetData(room, r.User, r.TextOr("data", "", LongestData))));
        routes.Json("phone/play/deaf", r => In(r, room => rooms.SetDeaf(room, r.User, r.Id("user"), r.Number("deaf", 1) == 1)));
        routes.Json("phone/play/silence", r => In(r, room => rooms.Silence(room, r.User, r.Id("user"), r.Number("silent", 1) == 1)));
        routes.Json("phone/play/send_away", r => In(r, room => rooms.SendAway(room, r.User, r.Id("user"))));
        routes.Json("phone/play/invite", r => In(r, room => rooms.Invite(room, r.User, r.Id("user"))));
        routes.Json("phone/play/rename", r => In(r, room => rooms.Rename(room, r.User, r.Text("name", LongestName))));
        routes.Json("phone/play/say", Say);
        // Both group requests name the group themselves and never ask for the user's room, so they
        // work outside of one too. KindOf throws before Send is reached.
        routes.Json("phone/group/send", r => talk.Send(r.Id("group"), r.User, KindOf(r), Json.Object(r.Parameters["content"])));
        routes.Json("phone/group/missed", r => talk.Missed(r.Id("group"), r.User, r.Number("version")));
    }

    PlayRoom Mine(ServerRequest request) => rooms.Of(request.User) ?? throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "in no room");

    JToken In(ServerRequest request, Action<PlayRoom> what, PlayRoom room = null)
    {
        // The room is looked up before the action runs: after Leave the user may be in none, and
        // it could no longer be found for the answer.
        room ??= Mine(request);
        what(room);
        // In the answer "left" is in seconds: an end 2500 ms ahead gives 2.5. It is 0 both for a
        // phase without an end and for one whose end has passed.
        return Describe(room, request.User);
    }

    /// <summary>What the program was closed in the middle of: a room where the others wait, or what became of it. Null for nothing.</summary>
    JToken Unfinished(ServerRequest request)
    {
        // Whoever is in a room gets an answer from this line in either case, so TakeOver is only
        // asked for somebody who is in none.
        if (rooms.Of(request.User) is { } room) return rooms.IsWaiting(room) ? Describe(room, request.User) : JValue.CreateNull();
        if (rooms.TakeOver(request.User) is not { } over) return JValue.CreateNull();
        // "name" is the nickname of the user in "first", or empty where the store has no such row.
        return new JObject { ["kind"] = (int)over.Kind, ["first"] = over.First, ["name"] = tools.Store.First($"select nickname from user where id = {over.First}")?.Text(0) ?? "" };
    }

    /// <summary>
    /// A cast to an enum accepts any number, so IsDefined has to turn away those that name no game.
    /// </summary>
    static PlayKind Kind(ServerRequest request) =>
        (PlayKind)request.Number("kind") is var kind && Enum.IsDefined(kind) ? kind : throw new ServerError(ServerError.Malformed, "no such game");

    /// <summary>Who has an open microphone is heard as well.</summary>
    JToken Say(ServerRequest request)
    {
        var room = Mine(request);
        // Not null here, since Mine found the room by this same user.
        var member = room.Of(request.User);
        if (member.IsSilenced) throw PlayRooms.Refused(Code.ApiRoomNoPermission, "may not speak");
        // The voice's id goes along only with an open microphone; otherwise null is passed and the
        // words are merely read.
        return talk.Say(room.Group, request.User, request.Text("content"), member.HasMicrophone ? new JObject { ["voice"] = Timbre.OfPerson(request.User).Id } : null);
    }

    /// <summary>What only the server says nobody else says.</summary>
    static string KindOf(ServerRequest request) =>
        request.Text("kind", 64) is var kind && !MessageKind.IsOfTheServer(kind) ? kind : throw new ServerError(ServerError.Malformed, "only the server says that");

    /// <summary>As the phone's pages read it; null for no room.</summary>
    JToken Describe(PlayRoom room, string viewer) => room == null ? JValue.CreateNull() : new JObject
    {
        ["room"] = room.Id,
        ["kind"] = (int)room.Kind,
        ["name"] = room.Name,
        ["owner"] = room.Owner,
        ["group"] = room.Group,
        ["seats"] = room.Seats,
        ["phase"] = room.Phase,
        ["left"] = room.PhaseEnds == 0 ? 0 : Math.Max(0, (room.PhaseEnds - tools.NowMs) / 1000.0),
        ["invited"] = room.Invited.Contains(viewer),
        ["members"] = new JArray(room.Members.Select(member => new JObject
        {
            ["user"] = member.User,
            ["name"] = tools.Store.First($"select nickname from user where id = {member.User}")?.Text(0) ?? "",
            ["avatar"] = tools.Files.Absolute(tools.Store.First($"select avatar from user where id = {member.User}")?.Text(0)),
            ["robot"] = robots.Has(member.User), ["seat"] = member.Seat, ["ready"] = member.IsReady, ["microphone"] = member.HasMicrophone, ["silenced"] = member.IsSilenced, ["data"] = member.Data,
        })),
    };
}
