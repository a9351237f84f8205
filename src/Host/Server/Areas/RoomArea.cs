/*
 * Answers the requests about rooms: showing one whole, saving its decoration, coming and going,
 * stepping up and down, and what people change there. Most actions run inside Try, which fetches
 * the room, lets the action change it, keeps it, and turns a RoomConflict into a refusal that
 * carries the room. The others hear of it through news. Whole writes a room for one viewer, and
 * the Describe methods write who came or went. Leave is the exception: it works without Try and
 * keeps the room itself.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Rooms: what is in them, who comes and goes, and what people do there.</summary>
sealed partial class RoomArea(ServerTools tools, RoomStore rooms, Couples couples, FriendArea friends, Haunts haunts) : IServerArea
{
    const string Mile = "api/proxy/userspace/mile/";

    readonly RoomCards cards = new(tools);
    readonly RoomNews news = new(tools, rooms);

    /// <summary>
    /// Whole seconds, for the moments people enter or step up; sticks and the times in answers use
    /// milliseconds.
    /// </summary>
    long Seconds => tools.NowMs / 1000;

    public void Map(Routes routes)
    {
        // Map also ties the rooms to couples and friends. A second call would subscribe again and
        // have each event handled twice.
        couples.Ended += CloseShared;
        friends.Blocked += Separate;
        routes.Json(Mile + "get_space_data", Show);
        routes.Json(Mile + "save_decoration", Save);
        // Whoever may no longer come in still gets out.
        routes.Json(Mile + "enter_out", r => r.Text("event_type") == "enter" ? Enter(r) : Leave(r), asksItself: true);
        // Whoever signs out is in no room any more.
        routes.Json("phone/room/leave", r =>
        {
            // Whoever is in no room gets a null space_id and no error.
            var space = rooms.WhereIs(r.User);
            if (space != null) Leave(r.User, space);
            return new JObject { ["space_id"] = space };
        });
        routes.Json(Mile + "member_change", r => r.Text("event_type") == "enter" ? StepUp(r) : StepDown(r));
        routes.Json(Mile + "change_upload", Change);
        routes.Json(Mile + "stare_at", r => new JObject { ["space_id"] = r.Id("space_id") });
        routes.Json(Mile + "plimmo_save", SaveCreatures);
        routes.Json(Mile + "kickout", ShowOut, once: true);
        routes.Json("api/proxy/userspace/space/updatesubject", Rename);
        routes.Json("api/proxy/userspace/space/place", Place);
        routes.Json("api/proxy/userspace/space/retrieve", TakeBack);
        routes.Json("api/proxy/userspace/mile/get_space_base", Base);
        MapShared(routes);
        MapMates(routes);
        MapProps(routes);
    }

    /// <summary>
    /// Shows the room that was asked for, or the one its owner shows when none was named or the
    /// named one is a room no more. In that last case the code BrokenUp is set in the answer, so
    /// the other side can tell why it got a different room.
    /// </summary>
    JToken Show(ServerRequest request)
    {
        var owner = request.TextOr("target_user_id", request.User, 64);
        var wanted = request.TextOr("from_space_id", "", 64);
        var isGone = wanted != "" && !rooms.Doors.IsRoom(wanted);
        var space = wanted == "" || isGone ? rooms.Shared.Shown(owner) : wanted;
        // Admission is asked before the room is filled and written out.
        rooms.Doors.Admit(request.User, space, isClosedToo: true);
        // For a place this settles who is there now, so it must come before Whole lists the
        // people. For other rooms it does nothing.
        Gather(space);
        var whole = Whole(rooms[space], request.User);
        if (isGone) whole["owned_space_info"]!["space_changed_code"] = BrokenUp;
        return whole;
    }

    /// <summary>The room and everything around it.</summary>
    JObject Whole(Room room, string viewer)
    {
        var failed = rooms.Failed(room.Id);
        // Writing a room out is no pure reading: tending the garden may change it, and then it is
        // kept at once.
        if (rooms.Garden.Tend(room)) rooms.Keep(room);
        // A stick that works no longer has to be gone before the room is written below.
        if (room.Stick(tools.NowMs) == null) room.Looks.Remove("weather_stick");
        // Owners are among the cards even when they are out.
        var people = cards.Of(viewer, [.. room.Owners, .. room.People.Select(p => p.User), .. room.Onlookers.Select(o => o.User)]);
        // Several fields depend on the viewer, so one viewer's answer must not be sent to another.
        // The room count is the larger of the cubes that are due and those that are there: with 3
        // due and 5 there it is 5. The shared room and the couple's level go by the first owner,
        // so Owners may not be empty here.
        var whole = new JObject
        {
            ["space_info"] = room.Write(),
            ["user_list"] = people,
            ["owned_space_info"] = new JObject
            {
                ["current_space_id"] = room.Id, ["current_space_type"] = room.Kind, ["space_changed_code"] = 0,
                ["has_couple_space"] = rooms.Shared.Of(room.Owners[0]) == null ? 0 : 1, ["couple_level"] = couples.Level(room.Owners[0]),
            },
            ["note_permission_map"] = new JObject(room.Owners.Select(o => new JProperty(o, NoteArea.Permission(tools.Store, o)))),
            ["extra"] = rooms.Hints(room.Id),
            ["space_meta"] = Meta(room.Id),
            ["space_level_info"] = rooms.LevelOf(room, viewer),
            ["space_buff_info"] = rooms.Boosts.Describe(room),
            ["flower_info"] = rooms.Garden.Describe(room, viewer),
            ["interaction_guide"] = rooms.BagGifts.Describe(viewer),
            ["interaction_info"] = new JObject
            {
                ["space_growth_points"] = new JObject { ["limit"] = rooms.Growth.LimitOf(room.Id), ["current"] = rooms.Growth.PointsToday(room.Id) },
                ["interaction_data"] = new JObject { ["owner"] = new JArray(), ["guest"] = new JArray() },
            },
            ["put_failed_item_ids"] = new JArray(failed.Select(f => f["id"])),
            ["put_failed_item_name_key"] = failed.FirstOrDefault()?["name"] ?? "",
            ["current_server_time"] = tools.NowMs,
            ["get_space_timestamp"] = tools.NowMs,
            ["room_count"] = Math.Max(rooms.CubesOf(room), room.Cubes.Count),
            ["has_new_room"] = room.Owns(viewer) && room.NewCubes(rooms.CubesOf(room)) > 0 ? 1 : 0,
            ["is_new_flower_version"] = 1,
            ["like_red_point"] = room.Owns(viewer) && tools.Store.First($"select 1 from room_like where space = {room.Id} and seen = 0") != null,
            ["growth_points"] = rooms.Growth.Points(room.Id),
            ["reward_info"] = Rewards(room),
        };
        // Comes last, because it overwrites fields of the finished answer when the room is a
        // place.
        Dress(room, whole);
        return whole;
    }

    /// <summary>A refusal brings the room as it truly is, or what would be left of the wish.</summary>
    T Try<T>(ServerRequest request, string space, Func<Room, T> act, Func<JObject, JObject> within = null)
    {
        // Runs act on the room and keeps the room when act returns. Just a RoomConflict is caught
        // here: other errors pass through, and the room is not kept for them. Code that changes a
        // room outside of Try has to call Keep itself.
        var room = rooms[space];
        try
        {
            var result = act(room);
            rooms.Keep(room);
            return result;
        }
        catch (RoomConflict conflict)
        {
            // The refusal shows conflict.Rest if the conflict brought one, otherwise the room
            // fetched anew. Since Whole reads the store and the garden, it runs for refusals too.
            var whole = Whole(conflict.Rest ?? rooms[space], request.User);
            // A named thing takes the place of the name left from the last failed decoration.
            if (conflict.Thing != "") whole["put_failed_item_name_key"] = conflict.Thing;
            throw new ServerError(conflict.Code, conflict.Message, within == null ? whole : within(whole));
        }
    }

    /// <summary>
    /// Binds user and room into a check that takes a thing and its asset, so that Room can ask
    /// about ownership without knowing the store.
    /// </summary>
    Func<string, string, bool> Owned(string user, string space) => (thing, asset) => rooms.IsTheirs(user, thing, asset, space);

    JToken Save(ServerRequest request)
    {
        var space = request.Id("space_id");
        return Try(request, space, room =>
        {
            var wanted = request.Parameters["space_info"] as JObject
                ?? throw new ServerError(ServerError.Malformed, "space_info is missing");
            // Decorate hands back what could not be placed instead of refusing the whole wish for
            // it.
            var failed = room.Decorate(request.User, wanted, Owned(request.User, space), rooms.CubesOf(room),
                rooms.Garden.Plots(room));
            // Comes before Whole, whose has_new_room asks for cubes the room has not seen yet.
            room.SawCubes(rooms.CubesOf(room));
            // Whole reads these back for put_failed_item_ids, so they must be kept before it runs.
            rooms.KeepFailed(space, failed);
            // Saving also gives back the turn to decorate.
            rooms.Decorating.End(space, request.User);
            // Written anew for each viewer, as cards, level and the marks for owners differ
            // between them.
            news.Tell(space, request.User, viewer => new(RoomChange.WholeRoom, Whole(room, viewer)));
            return Whole(room, request.User);
        });
    }

    JToken SaveCreatures(ServerRequest request)
    {
        var space = request.Id("space_id");
        return Try(request, space, room =>
        {
            // A missing list, or one that is no array, counts as an empty one.
            var creatures = room.Settle(request.User, request.Parameters["all_plimmo_infos"] as JArray ?? [], Owned(request.User, space));
            news.Tell(space, request.User, new RoomChange(RoomChange.Creatures, new() { ["all_plimmo_infos"] = creatures }));
            return new JObject { ["space_id"] = space };
        });
    }

    /// <summary>One is in one room at a time; their own avatar stays at home meanwhile.</summary>
    JToken Enter(ServerRequest request)
    {
        var (user, space) = (request.User, request.Id("space_id"));
        rooms.Doors.Admit(user, space);
        return Try(request, space, room =>
        {
            // The former room is left first, and Leave keeps that room and tells the people in it.
            // Entering the room one is already in skips this, so a repeated request does not throw
            // anybody out.
            if (rooms.WhereIs(user) is { } former && former != space) Leave(user, former);
            var arrival = room.Enter(user, Seconds, request.Number("is_stare") == 1);
            rooms.CameIn(user, room);
            var answer = Describe(user, arrival);
            // Goes ahead of the Enter news, so that the others free the spot before they show who
            // takes it.
            TellOfRoom(space, user, arrival);
            // Who was there already is not announced as entering a second time.
            if (!arrival.WasThere) news.Tell(space, user, viewer => new(RoomChange.Enter, Describe(viewer, arrival)));
            Announce(user, room);
            news.TellOfGrowth(room, rooms.Growth.Earn(room, user, Care.Visit));
            // On this flag the answer carries the whole room as well, so no second request is
            // needed for it.
            if (request.Number("timeout_enter") == 1) answer["space_info"] = Whole(room, user);
            return answer;
        });
    }

    JToken Leave(ServerRequest request) => Describe(Leave(request.User, request.Id("space_id")));

    /// <summary>
    /// Shared by the route, by signing out, by Enter for the former room and by Gather for
    /// simulated people. It tells the others just when the departure had somebody to show, on stage
    /// or as an onlooker.
    /// </summary>
    Departure Leave(string user, string space)
    {
        var room = rooms[space];
        var departure = room.Leave(user);
        rooms.WentOut(user, space);
        rooms.Keep(room);
        if (departure.WasSeen || departure.Onlooker != null)
            news.Tell(space, user, new RoomChange(RoomChange.Leave, DescribeToOthers(departure)));
        return departure;
    }

    JToken StepUp(ServerRequest request)
    {
        var (user, space) = (request.User, request.Id("space_id"));
        return Try(request, space, room =>
        {
            // In room r1 the name r1_55 becomes 55, while a name without that beginning stays as
            // it is. An empty one is passed on as empty.
            var furniture = request.TextOr("furn_id", "", 140);
            // The 3D part names things by room and thing.
            if (furniture.StartsWith(space + "_", StringComparison.Ordinal)) furniture = furniture[(space.Length + 1)..];
            var arrival = room.StepUp(user, furniture, Seconds);
            TellOfRoom(space, user, arrival);
            if (!arrival.WasThere) news.Tell(space, user, viewer => new(RoomChange.StepUp, Describe(viewer, arrival)));
            return Describe(user, arrival);
        });
    }

    JToken StepDown(ServerRequest request)
    {
        var (user, space) = (request.User, request.Id("space_id"));
        return Try(request, space, room =>
        {
            // Stepping down does not mean leaving: WentOut is not called, so the person still
            // counts as being in the room.
            var departure = room.StepDown(user);
            news.Tell(space, user, new RoomChange(RoomChange.StepDown, DescribeToOthers(departure)));
            return Describe(departure);
        });
    }

    JToken Change(ServerRequest request)
    {
        // Places are named by themselves.
        var space = request.Id(request.Parameters.ContainsKey("poi_space_id") ? "poi_space_id" : "space_id");
        rooms.Doors.Admit(request.User, space);
        return Try(request, space, room =>
        {
            // Entries that are no objects are dropped, and a missing list means no changes.
            var wanted = (request.Parameters["opt_list"] as JArray ?? []).OfType<JObject>().Select(RoomChange.Read);
            // Held to find out below which acts are new. This works as long as Do does not alter
            // this very object in place.
            var before = room.Person(request.User)?.Acts;
            var done = room.Do(request.User, wanted, Owned(request.User, space));
            news.Tell(space, request.User, [.. done]);
            // Growth is for owners who brought something, and is earned once per request, however
            // many things they bring.
            if (room.Owns(request.User) && done.Any(change => change.Type == RoomChange.Bring))
                news.TellOfGrowth(room, rooms.Growth.Earn(room, request.User, Care.Toys));
            // An act that went on before is not shown again: with sit before and sit and wave
            // after, just wave is pushed.
            foreach (var motion in room.Person(request.User).Acts.Properties().Where(m => before?.ContainsKey(m.Name) != true)) ShowMotion(room, request.User, motion.Name);
            return new JObject { ["space_id"] = space, ["opt_res"] = new JArray(done.Select(change => change.Write())) };
        }, whole => new() { ["space_data"] = whole });
    }

    /// <summary>Simulated owners are always at home.</summary>
    void ShowMotion(Room room, string user, string asset)
    {
        // Union names an owner who is also inside just once, so nobody gets the motion twice. The
        // time in the last argument tells apart two showings of the same asset.
        foreach (var other in rooms.Inside(room.Id).Union(room.Owners).Where(u => u != user))
            tools.Push(other, new Push.Motion(user, room.Id, asset, $"{asset} {tools.NowMs}"));
    }

    /// <summary>Somebody had to make room for who came: they and all others hear of it first.</summary>
    void TellOfRoom(string space, string actor, Arrival arrival)
    {
        // Without anybody who had to make room there is no news.
        if (arrival.MadeRoom is not { } left) return;
        // Starts from the plain description, then sets out_type from 0 to 1 and names who took the
        // spot.
        var told = DescribeToOthers(left);
        told["out_type"] = 1;
        told["replaced_by"] = actor;
        told["replaced_by_name"] = tools.Store.First($"select nickname from user where id = {actor}")?.Text(0) ?? "";
        news.Tell(space, actor, new RoomChange(RoomChange.StepDown, told));
    }

    /// <summary>
    /// An arrival has a Person on stage or else an Onlooker; with neither, the lookup of the card
    /// would fail.
    /// </summary>
    JObject Describe(string viewer, Arrival arrival) => new()
    {
        ["on_stage"] = arrival.Person != null ? 1 : 0,
        ["user_avatar_info"] = arrival.Person?.Write(),
        ["room_user_info"] = cards.Of(viewer, arrival.Person?.User ?? arrival.Onlooker.User),
        ["off_stage_avatar_info"] = arrival.Onlooker?.Write(),
        ["off_stage_info"] = arrival.MadeRoom == null ? null : Describe(arrival.MadeRoom),
    };

    /// <summary>
    /// on_stage is 0 in one case: the person was not seen and has become or been an onlooker.
    /// Without an onlooker it is 1, even if nobody was seen.
    /// </summary>
    static JObject Describe(Departure departure) => new()
    {
        ["on_stage"] = departure.WasSeen || departure.Onlooker == null ? 1 : 0,
        ["off_stage_avatar_info"] = departure.Onlooker?.Write(),
        ["affect_avatar_infos"] = new JArray(departure.Affected.Select(p => p.Write())),
        ["affect_furn_list"] = new JArray(departure.Freed),
        ["remove_furn_list"] = new JArray(departure.Removed),
    };

    /// <summary>
    /// Adds to the description what others need: who went, and out_type 0 for going of one's own
    /// accord, which TellOfRoom overwrites. The affected avatars stand under two names; the second
    /// is a copy, as a JSON token has a single parent, so a later change to one does not reach the
    /// other.
    /// </summary>
    static JObject DescribeToOthers(Departure departure)
    {
        var told = Describe(departure);
        told["out_userid"] = departure.User;
        told["out_type"] = 0;
        told["user_avatar_infos"] = told["affect_avatar_infos"];
        return told;
    }
}
