/*
 * Answers the phone's routes about visits: visitor lists and counts, likes, friends' rooms, rooms
 * visited lately, and whether energy waits in them. Map ties each route to a method that reads or
 * writes the store and builds JSON, with cards describing people and rooms.Garden the plants.
 * Visits are read backwards by id: Before turns the request's last_id into an upper bound, and
 * Next or Last gives the id where the following page goes on. Reading one's own record marks its
 * visits as seen, which is what has_new_visitor looks at.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Who was in whose room, and which rooms there are to go to. Lists go from the newest back.</summary>
sealed class VisitArea(ServerTools tools, RoomStore rooms) : IServerArea
{
    const string Space = "api/proxy/userspace/", Mile = Space + "mile/";
    const int PageSize = 30;
    /// <summary>
    /// In milliseconds, like tools.NowMs and the stored visit times they are set against.
    /// </summary>
    const long Minute = 60_000, Day = 86_400_000;

    readonly RoomCards cards = new(tools);
    /// <summary>
    /// The last answer of WhereEnergyWaits for each user, with the time it was worked out. Entries
    /// are overwritten and not removed, so the map keeps one for each user who has asked.
    /// </summary>
    readonly ConcurrentDictionary<string, (long At, bool Friends, bool Mates)> waiting = new();

    public void Map(Routes routes)
    {
        // An empty space or guest switches off that filter in Visits: this route lists the guests
        // of one room, the next one the rooms of one guest.
        routes.Json(Mile + "my_visitor_list", r => Visits(r, "user_list", r.TextOr("space_id", r.User, 64), ""));
        routes.Json(Mile + "visit_space_list", r => Visits(r, "space_list", "", r.User));
        routes.Json(Mile + "visit_stats", Count);
        routes.Json(Space + "visitor/record", Record);
        routes.Json(Space + "friend/space_v2", Friends);
        routes.Json(Space + "like/publish", Like);
        routes.Json(Space + "recent_visit/space_v2", Recent);
        routes.Json(Space + "has_new_visitor", r =>
        {
            var space = r.TextOr("space_id", r.User, 64);
            // Unseen visits are news only to those who live in the room; to anyone else the answer
            // is 0.
            var isNews = Owns(space, r.User) && tools.Store.First($"select 1 from room_visit where space = {space} and seen = 0") != null;
            return new JObject { ["has_visitor"] = isNews ? 1 : 0 };
        });

        // The other side of a visit is known from entering.
        routes.Json("api/userspace/visitor/addrecord", r => new JObject { ["friend_userid"] = r.Id("friend_userid") });

        routes.Json(Space + "has_energy", r =>
        {
            var (friends, mates) = WhereEnergyWaits(r.User);
            return new JObject { ["friend_has_energy"] = friends ? 1 : 0, ["pin_has_energy"] = mates ? 1 : 0 };
        });
    }

    bool Owns(string space, string user) => rooms.OwnersOf(space).Contains(user);

    /// <summary>Once a day and room. Whoever lives there hears of it.</summary>
    JToken Like(ServerRequest request)
    {
        var (user, space) = (request.User, request.Id("target_userid"));
        rooms.Doors.Admit(user, space);
        var owners = rooms.OwnersOf(space);
        if (owners.Contains(user)) throw new ServerError(ServerError.Malformed, "room_conflict_unknown");
        // NowMs / Day is a whole day number, so a second like of the same room on the same day
        // hits the stored row, changes nothing and returns 0. Only a first like rings at the
        // owners.
        var isNew = tools.Store.Run($"insert into room_like values({space}, {user}, {tools.NowMs / Day}, 0) on conflict do nothing") == 1;
        foreach (var owner in isNew ? owners : []) tools.Push(owner, new Push.Doorbell(user, Push.Doorbell.LikesRoom));
        return new JObject { ["msg_key"] = isNew ? "room_liked" : "room_liked_today" };
    }

    /// <summary>Remembered for a minute: every opening of a room asks, and an answer reads many rooms.</summary>
    (bool Friends, bool Mates) WhereEnergyWaits(string user)
    {
        // Abs matters when the clock is set back: without it the difference would be negative, and
        // an old answer would count as fresh until the clock had caught up.
        if (waiting.TryGetValue(user, out var known) && Math.Abs(tools.NowMs - known.At) < Minute) return (known.Friends, known.Mates);
        // Only the first 30 friends by id are looked at, so energy at a later friend's does not
        // show here.
        var friends = FriendsOf(user, "", PageSize).Any(HasEnergy);
        var mates = tools.Store.Rows($"select space from room_mate where user = {user} and answer = {RoomArea.Agreed}").Any(row => HasEnergy(row.Text(0)));
        waiting[user] = (tools.NowMs, friends, mates);
        return (friends, mates);
    }

    /// <summary>The last visits, each person or room once a page.</summary>
    JToken Visits(ServerRequest request, string list, string space, string guest)
    {
        var before = Before(request);
        // The second column is whoever the list is about: the guest when a space is given,
        // otherwise the room.
        var rows = tools.Store.Rows($"""
            select id, case when {space} = '' then space else user end, at from room_visit
            where id < {before} and ({space} = '' or space = {space}) and ({guest} = '' or user = {guest}) order by id desc limit {PageSize}
            """);
        // Newest rows come first, so DistinctBy keeps the latest visit of each person or room.
        // Entries without a card are dropped, so a page may be shorter than 30; last_id is taken
        // from the unfiltered rows, so that paging still moves past them.
        return new JObject
        {
            [list] = new JArray(rows.DistinctBy(row => row.Text(1))
                .Select(row => (row, card: cards.Of(request.User, row.Text(1)))).Where(v => v.card != null).Select(v => new JObject
            {
                ["userid"] = v.row.Text(1),
                ["nickname"] = v.card.Get("notename", "") is { Length: > 0 } name ? name : v.card["nickname"],
                ["profile"] = v.card["profile"],
                ["status"] = v.card["user_status"],
                ["IsVip"] = v.card.Get("vip_type", 0) == 1,
                ["IsBff"] = v.card.Get("is_bff", 0) == 1,
                ["online_status"] = v.card["online_status"],
                ["create_at"] = v.row.Number(2),
            })),
            ["last_id"] = Last(request, rows.Select(row => row.Number(0))),
        };
    }

    JToken Count(ServerRequest request)
    {
        var space = request.TextOr("space_id", request.User, 64);
        // Whole-number division cuts off the time of day: 200,000,000 / 86,400,000 is 2, and times
        // Day gives 172,800,000, the start of that day.
        var today = tools.NowMs / Day * Day;
        var (all, now) = (Visitors(0), Visitors(today));
        return new JObject { ["total_visitor"] = all, ["day_visitor"] = now, ["new_visitor"] = now };

        // Counts rows, not people: a guest with three stored visits adds three.
        long Visitors(long since) => tools.Store.First($"""
            select count(*) from room_visit where space = {space} and at >= {since}
            """)!.Value.Number(0);
    }

    JToken Record(ServerRequest request)
    {
        var (space, before) = (request.TextOr("space_id", request.User, 64), Before(request));
        var rows = tools.Store.Rows($"""
            select id, user, at from room_visit where space = {space} and id < {before} order by id desc limit {PageSize}
            """);
        // Marks every unseen visit of the room, not just those on this page. A stranger reading
        // the list leaves them unseen for the owners.
        if (Owns(space, request.User)) tools.Store.Run($"update room_visit set seen = 1 where space = {space} and seen = 0");
        return new JObject
        {
            ["last_id"] = Next(rows),
            ["visitor_list"] = new JArray(rows.Select(row => new JObject
            {
                ["space_id"] = space, ["user_info"] = cards.Of(request.User, row.Text(1)), ["get_energy"] = 0,
                ["get_pollen"] = new JArray(), ["visit_time"] = row.Number(2),
            })),
        };
    }

    JToken Friends(ServerRequest request)
    {
        var after = request.TextOr("last_userid", "", 64);
        var friends = FriendsOf(request.User, after, PageSize);
        // The real cursor is last_userid, as friends are sorted by id. last_ts only counts up, 0,
        // 30, 60, and turns -1 on a page that is not full. An empty page hands back the cursor it
        // was given.
        return new JObject
        {
            ["last_ts"] = friends.Length == PageSize ? request.Number("last_ts") + PageSize : -1, ["last_userid"] = friends.LastOrDefault() ?? after, ["last_id"] = 0,
            ["space_list"] = new JArray(friends.Select(friend => Room(request.User, friend))),
        };
    }

    JToken Recent(ServerRequest request)
    {
        var before = Before(request);
        // The bound stands on max(id), not on each row, so that a room shows up once over all
        // pages. With visits 50 and 10 to one room and a bound of 40, filtering rows would list it
        // again for visit 10.
        var rows = tools.Store.Rows($"""
            select max(id), space from room_visit where user = {request.User} and space <> {request.User}
            group by space having max(id) < {before} order by 1 desc limit {PageSize}
            """);
        return new JObject
        {
            ["last_id"] = Next(rows),
            ["space_list"] = new JArray(rows.Select(row => Room(request.User, row.Text(1)))),
        };
    }

    /// <summary>
    /// A block on either side hides the friend. The sorting and the strict "friend &gt; after"
    /// belong together: they let a page go on right behind the last id without repeating it.
    /// </summary>
    string[] FriendsOf(string user, string after, int most) => [.. tools.Store.Rows($"""
        select friend from friend where user = {user} and blocked = 0 and friend > {after}
        and not exists (select 1 from friend b where b.user = friend.friend and b.friend = {user} and b.blocked = 1)
        order by friend limit {most}
        """).Select(row => row.Text(0))];

    /// <summary>Null where nobody has looked yet: a list shall not furnish rooms.</summary>
    Rooms.Room Standing(string owner) => tools.Store.First($"select 1 from room where space = {owner}") == null ? null : rooms[owner];

    bool HasEnergy(string owner) => Standing(owner) is { } room && rooms.Garden.HasEnergy(room);

    JObject Room(string viewer, string owner)
    {
        var card = Describe(viewer, owner);
        // The card already holds zeros and an empty flower list, so a room that does not stand yet
        // still gets a complete entry.
        if (Standing(owner) is not { } room) return card;
        card["has_mature_flower"] = rooms.Garden.HasMature(room) ? 1 : 0;
        card["has_energy"] = rooms.Garden.HasEnergy(room) ? 1 : 0;
        card["flowers"] = rooms.Garden.Summary(room);
        return card;
    }

    /// <summary>
    /// The picture is asked for with the first owner, so OwnersOf must give at least one.
    /// </summary>
    JObject Describe(string viewer, string owner) => new()
    {
        ["space_id"] = owner, ["user_info_list"] = cards.Of(viewer, rooms.OwnersOf(owner)), ["space_img"] = cards.RoomPicture(owner, rooms.OwnersOf(owner)[0]),
        ["has_mature_flower"] = 0, ["has_energy"] = 0,
        ["flowers"] = new JObject { ["flower_types"] = 0, ["flower_icons"] = new JArray() },
    };

    /// <summary>Where the next page begins; -1 when there is none.</summary>
    static long Next(List<Row> rows) => rows.Count == PageSize ? rows[^1].Number(0) : -1;

    /// <summary>
    /// A last_id of zero or less asks for the first page, and MaxValue then lets all ids below it
    /// through.
    /// </summary>
    static long Before(ServerRequest request) => request.Number("last_id") is > 0 and var last ? last : long.MaxValue;

    /// <summary>An empty page ends where it began.</summary>
    static long Last(ServerRequest request, IEnumerable<long> ids) =>
        ids.DefaultIfEmpty(Math.Max(0, request.Number("last_id"))).Last();
}
