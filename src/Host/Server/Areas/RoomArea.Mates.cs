/*
 * Handles living together in a room, from the request to move in to moving out, and what an owner
 * may do besides: showing guests out, naming the room, putting it on the map. The table room_mate
 * holds one answer for each user and room, while the Room object holds who is there now, so
 * agreeing and moving out have to change both. Own guards what is for owners only. Each change is
 * told to the room as news, and to the person concerned by a push.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What owners decide: who lives with them, who has to go, what their room is called.</summary>
sealed partial class RoomArea
{
    const string Mates = "api/proxy/userspace/roommate/";
    const long Day = 86_400_000;
    internal const int Agreed = 1;
    /// <summary>
    /// Answers move from Asked to Agreed or Refused, and Apply can set a refused one back to Asked.
    /// Moving out deletes the row.
    /// </summary>
    const int Asked = 0, Refused = 2, ShownOut = 6, PageSize = 30;

    void MapMates(Routes routes)
    {
        routes.Json(Mates + "apply", Apply);
        routes.Json(Mates + "apply_handle", Answer, once: true);
        routes.Json(Mates + "leave", r => MoveOut(r, r.User));
        routes.Json(Mates + "remove", r => MoveOut(r, r.Id("roommate_userid")));
        routes.Json(Mates + "list", Applicants);
        routes.Json(Mates + "new_apply_count", r => new JObject
        {
            ["count"] = tools.Store.First($"""
                select count(*) from room_mate where space = {Own(r).Id} and answer = {Asked}
                """)!.Value.Number(0),
        });
        // Pages run from old to new. A full page gives the time of its last row to go on from, a
        // shorter one gives -1 for the end. That time is when the user asked to move in, since
        // Answer leaves it unchanged.
        routes.Json(Mates + "pin_list_v2", r =>
        {
            var after = r.Number("last_id");
            var rows = tools.Store.Rows($"""
                select space, at from room_mate where user = {r.User} and answer = {Agreed} and at > {after} order by at limit {PageSize}
                """);
            return new JObject
            {
                ["last_id"] = rows.Count == PageSize ? rows[^1].Number(1) : -1,
                ["space_list"] = new JArray(rows.Select(row => Pinned(r.User, rooms[row.Text(0)]))),
            };
        });
    }

    JObject Pinned(string user, Room room)
    {
        var owners = cards.Of(user, room.Owners);
        return new()
        {
            ["space_id"] = room.Id, ["image_url"] = cards.RoomPicture(room.Id, room.Id), ["user_info_list"] = owners,
            ["vip_type"] = owners.FirstOrDefault()?["vip_type"] ?? 0, ["is_bff"] = owners.FirstOrDefault()?["is_bff"] ?? 0,
            ["show_space_type"] = new JObject { [room.Id] = Room.Personal },
            ["has_energy"] = rooms.Garden.HasEnergy(room) ? 1 : 0, ["flowers"] = rooms.Garden.Summary(room),
        };
    }

    /// <summary>The room of who asks; nobody else's.</summary>
    Room Own(ServerRequest request)
    {
        // Without a space_id this is the room whose id is the user's own.
        var room = rooms[request.TextOr("space_id", request.User, 64)];
        return room.Owns(request.User) ? room : throw new ServerError(ServerError.NotFound, "room_conflict_not_yours");
    }

    JToken Apply(ServerRequest request)
    {
        var space = request.Id("space_id");
        var room = rooms[space];
        if (room.Owns(request.User) || room.IsMate(request.User)) throw new ServerError(ServerError.Malformed, "room_conflict_unknown");
        // A request still waiting is left as it is and changes no row, so asking again does not
        // ring at the owners' doors twice. After a refusal the row goes back to Asked with a new
        // time, and they hear of it.
        if (tools.Store.Run($"""
            insert into room_mate values({space}, {request.User}, {Asked}, {tools.NowMs})
            on conflict do update set answer = excluded.answer, at = excluded.at where answer <> {Asked}
            """) == 1)
            foreach (var owner in room.Owners) tools.Push(owner, new Push.Doorbell(request.User, Push.Doorbell.AsksToMoveIn));
        return new JObject { ["space_id"] = space };
    }

    JToken Applicants(ServerRequest request)
    {
        // This list runs from new to old, so the first page, with a last_id of 0 or none, starts
        // from the highest possible time.
        var (room, before) = (Own(request), request.Number("last_id") is > 0 and var last ? last : long.MaxValue);
        var rows = tools.Store.Rows($"""
            select user, answer, at from room_mate where space = {room.Id} and at < {before} order by at desc limit {PageSize}
            """);
        return new JObject
        {
            ["last_id"] = rows.Count == PageSize ? rows[^1].Number(2) : -1,
            ["user_list"] = new JArray(rows.Select(row =>
                new JObject { ["user_info"] = cards.Of(request.User, row.Text(0)), ["apply_result"] = row.Number(1) })),
        };
    }

    JToken Answer(ServerRequest request)
    {
        // Only operation 1 agrees; any other number refuses. Own throws for anybody but an owner
        // before a thing is changed.
        var (user, space, agreed) = (request.Id("apply_userid"), Own(request).Id, request.Number("operation") == 1);
        return Try(request, space, room =>
        {
            // Only a waiting request can be answered. With two owners answering, the second finds
            // no row in Asked and gets the conflict, so the user is not moved in or told twice.
            if (tools.Store.Run($"""
                update room_mate set answer = {(agreed ? Agreed : Refused)} where space = {space} and user = {user} and answer = {Asked}
                """) == 0)
                throw new RoomConflict("room_conflict_gone", RoomConflict.Done);
            tools.Push(user, new Push.Doorbell(request.User, agreed ? Push.Doorbell.MayMoveIn : Push.Doorbell.MayNot));
            // A refusal ends here, with nothing changed in the room itself.
            if (!agreed) return new JObject { ["space_id"] = space };
            var arrival = room.MoveIn(user, Seconds);
            TellOfRoom(space, request.User, arrival);
            // Somebody already in the room does not arrive again, so the others hear only of the
            // new roommate. The arrival is described for each viewer separately.
            if (!arrival.WasThere) news.Tell(space, request.User, viewer => new(RoomChange.StepUp, Describe(viewer, arrival)));
            news.Tell(space, request.User, new RoomChange(RoomChange.Roommate, new() { ["userid"] = user, ["is_roommate"] = 1 }));
            return Describe(request.User, arrival);
        });
    }

    /// <summary>Who lives there may end it, and the owner.</summary>
    JToken MoveOut(ServerRequest request, string user)
    {
        // Who leaves names the room; who sends another away must own it.
        var space = user == request.User ? request.Id("space_id") : Own(request).Id;
        return Try(request, space, room =>
        {
            tools.Store.Run($"delete from room_mate where space = {space} and user = {user}");
            var departure = room.MoveOut(user, rooms.WhereIs(user) == space);
            // The push goes to the other side: to the owner if the mate leaves, where the room's
            // id serves as the owner's user id, and to the mate if the owner ends it.
            tools.Push(user == request.User ? space : user, new Push.Doorbell(request.User, Push.Doorbell.MovedOut));
            news.Tell(space, request.User, new RoomChange(RoomChange.StepDown, DescribeToOthers(departure)));
            return Describe(departure);
        });
    }

    /// <summary>The one who has to go hears it, too. "is_black" keeps them away for a day.</summary>
    JToken ShowOut(ServerRequest request)
    {
        var (user, room) = (request.Id(request.Parameters.ContainsKey("kickout_userid") ? "kickout_userid" : "user_id"), Own(request));
        // Owners cannot be shown out, not even by another owner, nor can somebody who is not in
        // the room.
        if (room.Owns(user) || !room.Has(user)) throw new ServerError(ServerError.NotFound, "room_conflict_gone");
        SeeOut(room, user, request.User, room.Leave(user));
        if (request.Number("is_black") == 1)
            rooms.Doors.Bar(user, room.Id, tools.NowMs + Day);
        return new JObject { ["space_id"] = room.Id };
    }

    /// <summary>
    /// The room must already have let the user go, as the departure is what gets told. Since they
    /// are no longer among those in the room, TellOne brings them the same change.
    /// </summary>
    void SeeOut(Room room, string user, string by, Departure departure)
    {
        var told = DescribeToOthers(departure);
        told["out_type"] = ShownOut;
        var change = new RoomChange(RoomChange.Leave, told);
        news.Tell(room.Id, by, change);
        news.TellOne(by, room.Id, user, change);
        rooms.WentOut(user, room.Id);
        rooms.Keep(room);
        tools.Push(user, new Push.Doorbell(by, Push.Doorbell.SeenOut));
    }

    /// <summary>Who blocks somebody finds them in neither of their rooms any more.</summary>
    public void Separate(string user, string other)
    {
        // Both directions are gone through, as each may be a mate or a guest in the other's room.
        foreach (var (owner, guest) in new[] { (user, other), (other, user) })
        {
            tools.Store.Run($"delete from room_mate where space = {owner} and user = {guest}");
            // The mate row goes in any case. The store is asked for the room first, so that rooms
            // is used only for one that exists, and there is nothing to see if the guest is not in
            // it.
            if (tools.Store.First($"select 1 from room where space = {owner}") == null || rooms[owner] is not { } room || !room.Has(guest)) continue;
            // A mate has to move out altogether, while a mere guest only leaves.
            SeeOut(room, guest, owner, room.IsMate(guest) ? room.MoveOut(guest, looksOn: false) : room.Leave(guest));
        }
    }

    /// <summary>
    /// A room without a name or a place still gets every field: empty text, zeros, and space_status
    /// 0. The status is what tells an unplaced room from one at 0, 0.
    /// </summary>
    JObject Meta(string space)
    {
        var subject = tools.Store.First($"select subject, at from room_subject where space = {space}");
        var place = tools.Store.First($"select lon, lat from room_place where space = {space}");
        return new()
        {
            ["subject"] = subject?.Text(0) ?? "", ["subject_update_at"] = subject?.Number(1) ?? 0,
            ["space_status"] = place == null ? 0 : 1, ["lon"] = place?.Fraction(0) ?? 0, ["lat"] = place?.Fraction(1) ?? 0,
        };
    }

    /// <summary>Onto the map, for whoever looks at it.</summary>
    JToken Place(ServerRequest request)
    {
        // A missing coordinate becomes NaN, for which each comparison is false. That is why the
        // check below is a negated "within range": asking for "out of range" would let NaN
        // through.
        var (room, longitude, latitude) = (Own(request), request.Parameters.Get("lon", double.NaN), request.Parameters.Get("lat", double.NaN));
        if (!(Math.Abs(longitude) <= 180 && Math.Abs(latitude) <= 90)) throw new ServerError(ServerError.Malformed, "that is no place");
        tools.Store.Run($"insert into room_place values({room.Id}, {longitude}, {latitude}) on conflict do update set lon = excluded.lon, lat = excluded.lat");
        return Meta(room.Id);
    }

    /// <summary>
    /// Taking back a room that is not on the map deletes nothing and gives the same reply.
    /// </summary>
    JToken TakeBack(ServerRequest request)
    {
        var room = Own(request);
        tools.Store.Run($"delete from room_place where space = {room.Id}");
        return Meta(room.Id);
    }

    /// <summary>Whose room it is, and what is written over it.</summary>
    JToken Base(ServerRequest request)
    {
        var space = request.Id("space_id");
        // Admission comes before anything about the room is read.
        rooms.Doors.Admit(request.User, space);
        var owner = rooms.OwnersOf(space)[0];
        return new JObject
        {
            ["user_info"] = cards.Of(request.User, owner), ["space_meta"] = new JObject(Meta(space)) { ["user_space_image"] = cards.RoomPicture(space, owner) },
        };
    }

    JToken Rename(ServerRequest request)
    {
        // A missing subject becomes empty text, which clears the name but still renews its time.
        var (room, subject) = (Own(request), request.TextOr("subject", "", 200));
        tools.Store.Run($"""
            insert into room_subject values({room.Id}, {subject}, {tools.NowMs})
            on conflict do update set subject = excluded.subject, at = excluded.at
            """);
        news.Tell(room.Id, request.User, "UpdateSpaceSubject", new() { ["space_id"] = room.Id, ["subject"] = subject });
        return new JObject { ["space_id"] = room.Id, ["subject"] = subject };
    }
}
