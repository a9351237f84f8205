using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Tells everybody else in a room what happened there.</summary>
sealed class RoomNews(ServerTools tools, RoomStore rooms)
{
    /// <summary>Changes of the room itself, in the order in which they were done.</summary>
    public void Tell(string space, string actor, params RoomChange[] changes)
    {
        if (changes.Length == 0 || Others(space, actor) is not { Count: > 0 } others) return;
        var message = Message(space, actor, changes);
        foreach (var user in others) Send(user, space, actor, message);
    }

    /// <summary>A change that everybody sees with their own eyes: what they call each other differs.</summary>
    public void Tell(string space, string actor, Func<string, RoomChange> change)
    {
        foreach (var user in Others(space, actor)) Send(user, space, actor, Message(space, actor, change(user)));
    }

    /// <summary>Only to one, also to who did it: as if <paramref name="actor"/> had.</summary>
    public void TellOne(string user, string space, string actor, RoomChange change) => Send(user, space, actor, Message(space, actor, change));

    /// <summary>Owners who are at home see what their room has grown by.</summary>
    public void TellOfGrowth(Room room, int points)
    {
        if (points == 0) return;
        foreach (var owner in room.Owners.Intersect(rooms.Inside(room.Id)))
        {
            var result = Result(room, owner);
            result["add_points"] = points;
            TellOne(owner, room.Id, "", new(RoomChange.Result, result));
        }
    }

    /// <summary>How far a room is, and how the flowers of a cube are, as the 3D part takes it over.</summary>
    public JObject Result(Room room, string viewer, int cube = -1)
    {
        var (garden, cubes) = (rooms.Garden.Describe(room, viewer), rooms.CubesOf(room));
        return new()
        {
            ["flower_slot_count"] = garden["flower_slot_count"], ["new_slot_count"] = garden["new_slot_count"],
            ["room_count"] = Math.Max(cubes, room.Cubes.Count), ["new_room_count"] = room.Owns(viewer) ? room.NewCubes(cubes) : 0, ["change_flower"] = rooms.Garden.Details(room, viewer, cube),
            ["get_space_timestamp"] = tools.NowMs, ["space_level_info"] = rooms.LevelOf(room, viewer),
        };
    }

    /// <summary>Something else that the 3D part knows by name.</summary>
    /// <param name="hidesActor">Nobody learns who did it.</param>
    public void Tell(string space, string actor, string name, JObject data, bool hidesActor = false)
    {
        foreach (var user in Others(space, actor))
            Send(user, space, hidesActor ? "" : actor, new() { ["msgName"] = name, ["spaceId"] = space, ["data"] = data });
    }

    List<string> Others(string space, string actor) => [.. rooms.Inside(space).Where(user => user != actor)];

    static JObject Message(string space, string actor, params RoomChange[] changes)
    {
        var told = new JObject { ["space_id"] = space, ["opt_userid"] = actor, ["opt_list"] = new JArray(changes.Select(c => c.Write())) };
        return new() { ["msgName"] = "UserSpaceOnTheFly", ["spaceId"] = space, ["gzip_data"] = Json.Packed(told) };
    }

    /// <summary>The content is an object here, unlike in private messages.</summary>
    void Send(string user, string space, string actor, JObject message) => tools.Push(user, new Push.Call("UnityIM", "AllType", new JObject
    {
        ["messageId"] = "0",
        ["objectName"] = "QV:ServerToUnityStatusIMMessage",
        ["conversationType"] = "system",
        ["targetId"] = space,
        ["senderUserId"] = actor,
        ["sentStatus"] = "SENT",
        ["sentTime"] = tools.NowMs,
        ["content"] = new JObject { ["content"] = Json.Text(message) },
    }));
}
