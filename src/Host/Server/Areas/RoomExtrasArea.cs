/*
 * Answers the smaller requests around a room: its largest size, hints, saved colours, boosts, the
 * link to share, the seed for its creatures, and how its owner stands to the asker. Colours live
 * in the table room_colour, which the constructor creates; hints and boosts come from RoomStore.
 * The rest is worked out afresh for each request. The constructor also lets the creatures in, so
 * building this area already has an effect on the rooms.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What comes with a room: how large it may get, its owner's colours and hints, the creatures' seed.</summary>
sealed class RoomExtrasArea : IServerArea
{
    const string Space = "api/proxy/userspace/";
    /// <summary>
    /// RoomShopArea uses this limit too, to decide whether one more cube can be bought.
    /// </summary>
    internal const int MostCubes = 16;
    /// <summary>
    /// Bounds both the list that is shown and the rows that stay stored for each user.
    /// </summary>
    const int MostColours = 8;

    /// <summary>As long do creatures stay where they are.</summary>
    const long SeedMs = 3_600_000;

    /// <summary>What two should know about their room.</summary>
    static readonly (string Name, string Sign, string Colour)[] guide = [("ours", "home", "#F2776B"), ("shown", "people", "#B79CE8"), ("things", "room", "#7CCDB2")];

    readonly ServerTools tools;
    readonly Signs signs;
    readonly RoomStore rooms;

    public RoomExtrasArea(ServerTools tools, RoomStore rooms)
    {
        (this.tools, this.rooms, signs) = (tools, rooms, new(tools.Files));
        tools.Store.Run($"create table if not exists room_colour(id integer primary key, user text not null, colour text not null)");
        rooms.LetCreaturesIn();
    }

    public void Map(Routes routes)
    {
        routes.Json("common/setting/config/dynamic", _ => new JObject
        {
            ["global"] = new JObject
            {
                ["kivoro_u3d_max_space_count"] = new JObject { ["max_space_count"] = MostCubes },
                ["kivoro_u3d_max_couple_space_count"] = new JObject { ["max_space_count"] = MostCubes },
            },
            ["region"] = new JObject(),
        });
        routes.Json("user/user/info/profile", Profile);
        routes.Json(Space + "mile/plimmo_seed", Seed);
        routes.Json(Space + "mile/get_extra_get", r => rooms.Hints(r.Id("space_id")));
        routes.Json(Space + "mile/extra_data_update", KeepHints);
        routes.Json(Space + "share/link", Link);
        routes.Json(Space + "color/list", r => new JObject { ["list"] = Colours(r.User) });
        routes.Json(Space + "color/add", AddColour, once: true);
        routes.Json(Space + "color/delete", DeleteColour, once: true);
        routes.Json(Space + "buff/get", r => new JObject
        {
            ["space_buff_info"] = rooms.Boosts.Describe(rooms[r.Id("space_id")]), ["get_space_timestamp"] = tools.NowMs,
        });

        routes.Json(Space + "mile/couple_space_guide_config", _ => new JObject
        {
            ["guide_info"] = new JArray(guide.Select(page => new JObject
            {
                ["title_key"] = $"room_for_two_{page.Name}_title", ["content_key"] = "room_for_two_" + page.Name, ["url"] = signs.Of(page.Sign, page.Colour),
            })),
        });
    }

    JToken Link(ServerRequest request)
    {
        // An owner shares the room under their own id, anybody else under that of the first owner.
        // In a room for two each partner so gets a link of their own.
        var owners = rooms[request.Id("space_id")].Owners;
        return new JObject { ["share_url"] = RoomLink.To(owners.Contains(request.User) ? request.User : owners[0]) };
    }

    /// <summary>How the owner of a room stands to who asks.</summary>
    JToken Profile(ServerRequest request)
    {
        var user = request.Id("userid");
        var found = tools.Store.First($"select is_private, nickname from user where id = {user}") ??
            throw new ServerError(ServerError.NotFound, "no user " + user);
        // Seen from the asker: Follows means that the asker follows this user, IsFollowed the
        // other way round.
        var relation = Relation.Between(tools.Store, request.User, user);
        return new JObject
        {
            ["is_private"] = found.Number(0),
            ["audit_nickname"] = found.Text(1),
            ["Relation"] = new JObject
            {
                ["follow_status"] = relation.Follows ? 1 : 0,
                ["followed_status"] = relation.IsFollowed ? 1 : 0,
                ["block_status"] = relation.Blocks ? 1 : 0,
                ["blocked_status"] = relation.IsBlocked ? 1 : 0,
                ["notename"] = relation.Name ?? "",
                ["from"] = 0,
            },
        };
    }

    /// <summary>Everybody who looks within the same hour sees the creatures in the same places.</summary>
    JToken Seed(ServerRequest request)
    {
        // Starts from the number of the hour and mixes in the room's id letter by letter, so that
        // rooms differ within the same hour. At 7,500,000 ms the hour is 2, and a room called a
        // (97) gives 2 * 31 + 97 = 159. Long ids may overflow, which is meant to wrap, and the
        // mask keeps 31 bits so the seed is never negative.
        var seed = request.Id("space_id").Aggregate(tools.NowMs / SeedMs, (sum, letter) => unchecked(sum * 31 + letter)) & int.MaxValue;
        // expire is what is left of the hour: at 7,500,000 ms, 300,000 have passed and 3,300,000
        // remain. On the full hour it is the whole 3,600,000.
        return new JObject { ["seed"] = seed, ["expire"] = SeedMs - tools.NowMs % SeedMs, ["duration"] = SeedMs };
    }

    JToken KeepHints(ServerRequest request)
    {
        var space = request.Id("space_id");
        // Reading hints has no such check in its route, but changing them is for owners.
        if (!rooms[space].Owns(request.User)) throw new ServerError(ServerError.NotFound, "no room of yours");
        var hints = rooms.Hints(space);
        // Just hints that exist already and come as true or false are taken over. Unknown names
        // and other values are passed over without an error, so the answer shows what really
        // holds.
        foreach (var (key, value) in request.Parameters["extra"] as JObject ?? [])
            if (hints.ContainsKey(key) && value.Type == JTokenType.Boolean) hints[key] = value;
        rooms.KeepHints(space, hints);
        return hints;
    }

    /// <summary>
    /// The newest colour comes first.
    /// </summary>
    JArray Colours(string user) => new(tools.Store.Rows($"""
        select id, colour from room_colour where user = {user} order by id desc limit {MostColours}
        """)
        .Select(row => new JObject { ["id"] = row.Number(0), ["color"] = Json.Object(row.Text(1)) }));

    JToken AddColour(ServerRequest request)
    {
        var wanted = request.Parameters["color"] as JObject ?? throw new ServerError(ServerError.Malformed, "color is missing");
        // A part that is missing counts as 0, and the rest are brought into 0 to 255: r 300
        // becomes 255 and g -5 becomes 0. Other fields of the wish are not stored.
        var parts = new[] { "r", "g", "b", "a" }.Select(part => new JProperty(part, System.Math.Clamp(wanted.Get(part, 0L), 0, 255)));
        var colour = Json.Text(new JObject(parts));
        var id = tools.Store.First($"insert into room_colour(user, colour) values({request.User}, {colour}) returning id")!.Value.Number(0);
        // Runs after the insert, so the new colour counts among the eight: adding a ninth drops
        // the oldest.
        tools.Store.Run($"""
            delete from room_colour where user = {request.User}
            and id not in (select id from room_colour where user = {request.User} order by id desc limit {MostColours})
            """);
        return new JObject { ["id"] = id, ["space_id"] = request.TextOr("space_id", request.User, 64) };
    }

    /// <summary>
    /// Run gives the number of rows deleted. As the user is part of the condition, somebody else's
    /// colour is answered like one that does not exist.
    /// </summary>
    JToken DeleteColour(ServerRequest request) =>
        tools.Store.Run($"delete from room_colour where user = {request.User} and id = {request.Number("id")}") == 1
            ? new JObject { ["id"] = request.Number("id"), ["space_id"] = request.TextOr("space_id", request.User, 64) }
            : throw new ServerError(ServerError.NotFound, "no such colour");
}
