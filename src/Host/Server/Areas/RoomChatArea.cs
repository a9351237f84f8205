/*
 * Carries what is said in a room to those who should hear it. A room's talk group is no stored
 * thing but a name made from the room's id. Inside decides who may log in or speak, Say opens the
 * group with its current listeners and passes the line to GroupTalk, and the mutes are rows in
 * room_mute.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Play;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What is said aloud in a room. Only who is inside hears it, and it is nowhere kept.</summary>
sealed class RoomChatArea : IServerArea
{
    const string Group = "api/proxy/group/scene_group/";
    const int LongestLine = 500;

    readonly ServerTools tools;
    readonly RoomStore rooms;
    readonly GroupTalk talk;

    public RoomChatArea(ServerTools tools, RoomStore rooms, GroupTalk talk)
    {
        (this.tools, this.rooms, this.talk) = (tools, rooms, talk);
        // A row means muted and no row means heard, so there is one row at most for each person
        // and room.
        tools.Store.Run($"create table if not exists room_mute(space text not null, user text not null, primary key(space, user)) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json(Group + "login", r => Inside(r, r.Id("biz_id")));
        // Nothing is undone here, since who listens follows from who is in the room.
        routes.Json(Group + "logout", r => new JObject { ["group_id"] = GroupOf(r.Id("biz_id")) });
        routes.Json(Group + "member_change", r => new JObject { ["group_id"] = GroupOf(r.Id("biz_id")) });
        routes.Json(Group + "mute", Mute);
        routes.Json("phone/room/say", Say);
    }

    static string GroupOf(string space) => "room-" + space;

    /// <summary>
    /// Passes who is inside, and also an owner who is out. Say calls it for this check alone and
    /// ignores the answer.
    /// </summary>
    JObject Inside(ServerRequest request, string space)
    {
        if (rooms.WhereIs(request.User) != space && !rooms[space].Owns(request.User)) throw new ServerError(ServerError.NotFound, "room_conflict_outside");
        return new() { ["group_id"] = GroupOf(space), ["gid"] = GroupOf(space), ["mute"] = HasMuted(request.User, space) ? 1 : 0, ["forbidden_time"] = 0 };
    }

    bool HasMuted(string user, string space) => tools.Store.First($"select 1 from room_mute where space = {space} and user = {user}") != null;

    /// <summary>From then on this person hears nobody in the room but themselves, until they want to again.</summary>
    JToken Mute(ServerRequest request)
    {
        var space = request.Id("biz_id");
        // Asking twice for the same does no harm: a second row is not inserted, and deleting none
        // is no error.
        if (request.Number("mute") == 1) tools.Store.Run($"insert into room_mute values({space}, {request.User}) on conflict do nothing");
        else tools.Store.Run($"delete from room_mute where space = {space} and user = {request.User}");
        return new JObject { ["group_id"] = GroupOf(space), ["mute"] = request.Number("mute") == 1 ? 1 : 0 };
    }

    /// <summary>Whoever is inside; simulated owners are always at home.</summary>
    IEnumerable<string> Listeners(string space) =>
        rooms.Inside(space).Union(rooms[space].Owners.Where(owner => tools.Store.First($"select 1 from user where id = {owner} and bot = 1") != null));

    JToken Say(ServerRequest request)
    {
        var (space, words) = (request.Id("space_id"), request.Text("content", LongestLine));
        Inside(request, space);
        // Has to come before talk.Say. The speaker is appended because an owner may speak from
        // outside and would be missing among the listeners; Distinct drops them again if they are
        // inside. Mutes are looked up per listener when the check runs.
        talk.Open(GroupOf(space), () => Listeners(space).Append(request.User).Distinct(), (listener, _) => !HasMuted(listener, space));
        return talk.Say(GroupOf(space), request.User, words, new JObject { ["spaceId"] = space });
    }
}
