using System.Collections.Generic;
using System.Linq;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>What lets the flowers of a room give more just now: good weather, fertilizer, and company.</summary>
sealed class Boosts(ServerTools tools)
{
    /// <summary>Of the energy, for each of them.</summary>
    const int Percent = 10;

    /// <summary>The first ones are had out of the bag.</summary>
    const int Used = 2;

    readonly Signs signs = new(tools.Files);

    (string Name, int Count, string Sign, string Colour)[] Of(Room room) =>
    [
        ("weather_stick", room.Stick(tools.NowMs) == null ? 0 : 1, "sun", "#FFC94D"),
        ("fertilizer", room.IsFertilized(tools.NowMs) ? 1 : 0, "leaf", "#7CCDB2"),
        ("visitor", room.People.Count(p => !room.Owns(p.User) && !p.LivesHere), "people", "#F2776B"),
        ("roommate", room.People.Count(p => !room.Owns(p.User) && p.LivesHere), "home", "#B79CE8"),
    ];

    public long More(Room room, long energy) => energy + (energy * Percent * Of(room).Count(boost => boost.Count > 0) + 99) / 100;

    /// <summary>As the 3D part lists them: what one can use, and what comes by itself.</summary>
    public JObject Describe(Room room)
    {
        var all = Of(room);
        return new()
        {
            ["buff_expire_time"] = room.Stick(tools.NowMs) is { } stick ? ((long)stick["expire_time"] - tools.NowMs) / 1000 : 0,
            ["prop_list"] = new JArray(all.Take(Used).Select(Describe)),
            ["extra_list"] = new JArray(all.Skip(Used).Where(boost => boost.Count > 0).Select(Describe)),
        };
    }

    JObject Describe((string Name, int Count, string Sign, string Colour) boost) => new()
    {
        ["icon"] = signs.Of(boost.Sign, boost.Colour), ["name"] = boost.Name, ["prop_num"] = boost.Count, ["coefficient"] = $"{Percent}",
        ["text"] = "room_boost_more", ["title"] = "room_boost_" + boost.Name, ["filter"] = 0,
    };
}
