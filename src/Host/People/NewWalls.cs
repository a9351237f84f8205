/*
 * Repaints a friend's room and returns the message that tells of it. Of first checks the time of
 * the last painting, which all friends share, then guests, then the room itself, and null at any
 * of these leaves the walls as they were. Only when there is something to say does it recolour the
 * blocks, save the room through the server and store the new time.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Every few days one of the friends paints their room, and says so.</summary>
static class NewWalls
{
    const string Rooms = "api/proxy/userspace/mile/", Told = "letter about walls";

    /// <summary>Of so many colours, those that are least like the present one.</summary>
    const int Others = 5;

    static readonly TimeSpan between = TimeSpan.FromDays(4);

    /// <summary>Left and right wall.</summary>
    static readonly (int Left, int Right)[] colours =
        [(0xFBDDD0, 0xFFEFD9), (0xE7DDF6, 0xF3EDFB), (0xDCEFD3, 0xEEF6E2), (0xFDEDB9, 0xFFF7DC), (0xCBEAEE, 0xE6F6F5), (0xF1EAE0, 0xFAF6EF), (0xC4CBEA, 0xDAD9F2), (0xF9C9D4, 0xFDE6EA)];

    /// <summary>Null while somebody is in their room, and when one of them has painted lately.</summary>
    public static async Task<Reply> Of(PhoneServer server, ServerTools tools, Mind mind, IReadOnlyList<string> mine, ICollection<string> used)
    {
        if (tools.Store.First($"select value from setting where key = {Told}")?.Text(0) is { } last && tools.NowMs - long.Parse(last) < between.TotalMilliseconds) return null;
        var friend = mind.Who.Id;
        if (tools.Store.First($"select 1 from room_guest where space = {friend}") != null) return null;
        // The whole room is fetched, changed in place and sent back, so whatever isn't a wall
        // colour returns as it came.
        var room = Json.Object(Json.Object(await server.Request(friend, "POST", Rooms + "get_space_data", new JObject { ["target_user_id"] = friend, ["from_space_id"] = friend }))["space_info"]);
        var cubes = (room["block_infos"] as JArray ?? []).OfType<JObject>().ToList();
        // The block check stands first, so no message is opened for a room that has nothing to
        // paint.
        if (cubes.Count == 0 || mind.Open("has new walls", mine, used) is not { } news) return null;
        var now = Json.Object(Json.Object(cubes[0]["wall_left"])["color"]);
        // Sorted by distance from the first block's left wall, the farthest five of eight pairs
        // stay in the draw. A present colour from the list has distance 0 and therefore drops out.
        // Others must not exceed the number of pairs, or ElementAt can fail.
        var (left, right) = colours.OrderByDescending(one => Difference(one.Left, now)).Take(Others).ElementAt(tools.Random.Next(Others));
        // All blocks get the same pair; a wall that a block lacks is skipped, not added.
        foreach (var cube in cubes)
            foreach (var (wall, colour) in new[] { ("wall_left", left), ("wall_right", right) })
                if (cube[wall] is JObject surface) surface["color"] = new JObject { ["r"] = colour >> 16, ["g"] = colour >> 8 & 255, ["b"] = colour & 255, ["a"] = 255 };
        await server.Request(friend, "POST", Rooms + "save_decoration", new JObject { ["space_id"] = friend, ["space_info"] = room });
        tools.Store.Run($"insert into setting values({Told}, {tools.NowMs.ToString()}) on conflict do update set value = excluded.value");
        return news;
    }

    /// <summary>
    /// Sums the distances of red, green and blue, from 0 to 765: 0xFBDDD0 against 231, 221, 246
    /// gives 20 + 0 + 38 = 58.
    /// </summary>
    static int Difference(int colour, JObject from) =>
        Math.Abs((colour >> 16) - from.Get("r", 0)) + Math.Abs((colour >> 8 & 255) - from.Get("g", 0)) + Math.Abs((colour & 255) - from.Get("b", 0));
}
