/*
 * Shows a viewer who is around in the quarters of the town. Everybody is the common source: one
 * query that decides whom the viewer may see and which post of theirs. Look deals these people out
 * page by page from a queue kept for each viewer, and notes whom it has shown; Around and Greeter
 * use those notes to bring up others next time. Town and Streets give the phone's map an overview
 * and a single quarter, without changing the notes. The queues and notes live in memory only.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Who is around a place, and what they last said there.</summary>
sealed partial class SquareArea(ServerTools tools, ShowOffs showOffs, Haunts haunts, Invitations invitations) : IServerArea
{
    /// <summary>
    /// Everybody leaves out users whose status is Suspended or higher, except the viewer.
    /// </summary>
    const int AtOnce = 30, Faces = 3, NoOtherPlace = 20021, OfActivity = 1, Suspended = 400;
    /// <summary>
    /// Ten minutes, in milliseconds like tools.NowMs.
    /// </summary>
    const long JustMet = 600_000;
    const string Country = "SG", City = "Singapore";

    /// <summary>Where somebody looks around, and whom they haven't met there yet.</summary>
    sealed record Stroll(Quarter Quarter, string Filter)
    {
        /// <summary>
        /// The record is fixed but its queue isn't: Look takes people out of it, so the next page
        /// goes on where the last one stopped.
        /// </summary>
        public Queue<Passer> Left { get; init; }
    }

    /// <summary>
    /// Post is the last post acted out that this viewer may see, and 0 when there is none. A Passer
    /// is made for one viewer and doesn't hold for another.
    /// </summary>
    sealed record Passer(string Id, long Post)
    {
        /// <summary>
        /// The name the viewer has noted for this friend, or the nickname when the note is empty.
        /// </summary>
        public string Name { get; init; }
        public string Face { get; init; }
        /// <summary>
        /// JSON as stored; Write passes it on unparsed.
        /// </summary>
        public string Outfit { get; init; }
        public string Brief { get; init; }
        public bool IsMember { get; init; }
        /// <summary>
        /// True when this person has the viewer among their friends. IsBest looks the other way, at
        /// the viewer's own entry for them.
        /// </summary>
        public bool IsFriend { get; init; }
        public bool IsBest { get; init; }
        /// <summary>
        /// Worked out from the time and the person's id at each query, so it can change between two
        /// requests. Write takes null for home.
        /// </summary>
        public Quarter Quarter { get; init; }
        public string Pictures { get; init; }
    }

    /// <summary>
    /// One stroll per viewer. Another quarter or filter replaces it, and the place in the old one
    /// is lost.
    /// </summary>
    readonly Dictionary<string, Stroll> strolls = [];
    /// <summary>
    /// When the viewer was last shown somebody, in milliseconds. Whoever has no entry counts as 0,
    /// longer ago than anybody else.
    /// </summary>
    readonly Dictionary<(string Viewer, string User), long> met = [];

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/data/map_data_new", Look);
        routes.Json("phone/town", Town);
        routes.Json("phone/map", Streets);
    }

    JToken Look(ServerRequest request)
    {
        var (here, isGuess) = Present(request);
        // The place named comes first, then the coordinates, then where the phone is. A longitude
        // of 0 means that none was sent.
        var from = Quarter.Of(request.TextOr("place_id", "")) ?? (request.Parameters.Get("place_lon", 0d) is var longitude && longitude != 0 ? Quarter.Nearest(longitude, request.Parameters.Get("place_lat", 0d)) : here);
        // Next answers null where the town ends in that direction, and the phone gets a message of
        // its own for that.
        var quarter = from.Next(request.Number("direction")) ?? throw new ServerError(NoOtherPlace, "map_square_toast_no_other_place");
        var filter = request.Number("screen_type") == OfActivity ? request.TextOr("screen_value", "") : "";
        var isFirst = request.Number("page_num", 1) <= 1;
        // The queue is used again only for a later page of the same quarter and filter with
        // somebody left in it. After the last page, asking on begins anew, with those longest
        // unseen first.
        if (isFirst || !strolls.TryGetValue(request.User, out var stroll) || stroll.Quarter != quarter || stroll.Filter != filter || stroll.Left.Count == 0)
            strolls[request.User] = stroll = new(quarter, filter) { Left = new(Around(request.User, quarter, filter)) };

        var people = new List<Passer>();
        // Viewers see themselves only where they really are, on the first page and without a
        // filter. Around leaves them out, so they can't appear twice. First finds them because the
        // query lets the viewer's own row past its other conditions.
        if (isFirst && quarter == here && filter == "") people.Add(Everybody(request.User).First(one => one.Id == request.User));
        // Counted before anybody is taken out: all who were left for this page and later ones,
        // without the viewer.
        var all = stroll.Left.Count;
        while (people.Count <= AtOnce && stroll.Left.TryDequeue(out var next))
        {
            people.Add(next);
            // Being dealt out counts as having met, which sends this person to the back of the
            // next queue.
            met[(request.User, next.Id)] = tools.NowMs;
        }
        // The index runs through everybody before they are split into those with a post and those
        // without, so no two cards of a page share a place on the square.
        var items = people.Select((one, index) => (one.Post, Card: Write(one, index))).ToList();
        var others = people.Where(one => one.Id != request.User).ToList();
        return new JObject
        {
            ["showoff_list"] = new JArray(items.Where(item => item.Post != 0).Select(item => item.Card)),
            ["user_infos"] = new JArray(items.Where(item => item.Post == 0).Select(item => item.Card)),
            ["place_info"] = new JObject
            {
                ["place_id"] = quarter.Key,
                ["place_name"] = quarter.Name(tools.Texts),
                ["place_type"] = "quarter",
                ["lon"] = quarter.Longitude,
                ["lat"] = quarter.Latitude,
                ["country_code"] = Country,
                ["city"] = quarter.Name(tools.Texts),
                ["state"] = City,
                ["present_place"] = quarter == here,
                ["relation_id"] = "",
                ["screen_type"] = request.Number("screen_type"),
                ["screen_value"] = request.TextOr("screen_value", ""),
                ["is_ip"] = isGuess,
            },
            ["last_page"] = stroll.Left.Count == 0,
            ["hint_info"] = new JObject { ["profiles"] = new JArray(others.Take(Faces).Select(one => one.Face)), ["num"] = all },
            ["recommend_info"] = others is [var first, ..] ? new JObject { ["userid"] = first.Id, ["nickname"] = first.Name, ["profile"] = first.Face } : null,
        };
    }

    /// <summary>A phone that doesn't say where it is counts as at home.</summary>
    static (Quarter Quarter, bool IsGuess) Present(ServerRequest request)
    {
        var (longitude, latitude) = (request.Parameters.Get("current_lon", 0d), request.Parameters.Get("current_lat", 0d));
        return longitude == 0 && latitude == 0 ? (Quarter.Home, true) : (Quarter.Nearest(longitude, latitude), false);
    }

    /// <summary>Those whom the viewer hasn't met for the longest time come first. When nobody here joins in, others from town do.</summary>
    List<Passer> Around(string viewer, Quarter quarter, string filter)
    {
        // Posts without a record have an empty "acted", which isn't JSON and would make
        // json_extract fail; iif keeps them away from it. Later only a person's last visible post
        // is looked up here, so having joined with an older one doesn't count.
        var joined = filter == "" ? null : tools.Store.Rows($"select id from post where iif(acted = '', null, json_extract(acted, '$.activity')) = {filter}").Select(row => row.Number(0)).ToHashSet();
        var wanted = Everybody(viewer).Where(one => one.Id != viewer && (joined == null || joined.Contains(one.Post))).ToList();
        // Only a filter that finds nobody in this quarter widens the search to the town. Without a
        // filter, an empty quarter stays empty.
        var around = (wanted.Exists(one => one.Quarter == quarter) || joined == null ? wanted.Where(one => one.Quarter == quarter) : wanted)
            .Select(one => (One: one, Met: met.GetValueOrDefault((viewer, one.Id)), Chance: tools.Random.Next()))
            .OrderBy(one => one.Met).ThenBy(one => one.Chance).Select(one => one.One).ToList();
        // Greeter needs at least one person, hence the count first. It sorts those met within
        // JustMet behind the rest, then goes by best friend, friend and id; the winner moves to
        // the front, whatever their place in the order was.
        if (around.Count > 0 && Greeter(viewer, around) is var greeter && around.Remove(greeter)) around.Insert(0, greeter);
        return around;
    }

    /// <summary>Whom the viewer knows best, unless they have just met.</summary>
    Passer Greeter(string viewer, IEnumerable<Passer> around) => around
        .OrderBy(one => tools.NowMs - met.GetValueOrDefault((viewer, one.Id)) < JustMet).ThenByDescending(one => one.IsBest).ThenByDescending(one => one.IsFriend).ThenBy(one => one.Id)
        .First();

    /// <summary>Whom the viewer may see, themselves among them and without their guests at home, each with the last post that is for their eyes.</summary>
    IEnumerable<Passer> Everybody(string viewer) => tools.Store.Rows($"""
            select u.id, case when mine.notename <> '' then mine.notename else u.nickname end, u.avatar, u.outfit, u.brief, u.vip, u.bot, theirs.user is not null, coalesce(mine.is_bff, 0),
                (select max(p.id) from post p where p.user = u.id and p.acted <> ''
                    and exists(select 1 from seen_post s where s.post = p.id and s.viewer = {viewer})), u.pictures
            from user u left join friend mine on mine.user = {viewer} and mine.friend = u.id left join friend theirs on theirs.user = u.id and theirs.friend = {viewer}
            where u.id = {viewer} or u.status < {Suspended} and coalesce(mine.blocked, 0) = 0 and coalesce(theirs.blocked, 0) = 0 and (theirs.user is not null or u.is_private = 0)
                and not exists(select 1 from room_guest g where g.user = u.id and g.space = {viewer})
            """)
        .Select(row => new Passer(row.Text(0), row.Number(9))
        {
            Name = row.Text(1),
            Face = tools.Files.Absolute(row.Text(2)),
            Outfit = row.Text(3),
            Brief = row.Text(4),
            IsMember = row.Number(5) == 1,
            IsFriend = row.Number(7) == 1,
            IsBest = row.Number(8) == 1,
            Quarter = Whereabouts.Of(row.Text(0), row.Number(6) == 1, tools.NowMs),
            Pictures = row.Text(10),
        });

    /// <param name="index">Its place on the square, from the middle outwards.</param>
    JObject Write(Passer one, int index)
    {
        // Without a post there is nothing to act out, so the card holds just the person and their
        // outfit.
        var card = one.Post != 0 ? showOffs.Write(one.Post) : new JObject { ["userid"] = one.Id, ["dress_data"] = Json.Packed(new JRaw(one.Outfit)) };
        // A post without coordinates still needs a spot on the map, so the person's whereabouts
        // stand in.
        if (one.Post == 0 || card.Get("lon", 0d) == 0) (card["lon"], card["lat"]) = Whereabouts.At(one.Id, one.Quarter ?? Quarter.Home, tools.NowMs);
        // Set after the post's card was written, so the name the viewer has noted wins over what
        // the card may hold.
        card["nick_name"] = one.Name;
        card["profile"] = one.Face;
        card["index"] = index;
        card["five_flag"] = false;
        card["follow_status"] = one.IsFriend ? 1 : 0;
        card["is_bff"] = one.IsBest ? 1 : 0;
        card["is_vip"] = one.IsMember;
        card["online_status"] = Presence.Of(tools, one.Id);
        card["privacy_area_status"] = 0;
        card["tag_names"] = Tags.Of(tools, one.Brief);
        card["user_type"] = 0;
        card["effect_stack"] = new JArray();
        return card;
    }

    /// <summary>The quarters for the phone's map, each with a few of who is there.</summary>
    JToken Town(ServerRequest request)
    {
        // A lookup answers an empty sequence for a quarter where nobody is, so the counts below
        // work without a check. Only Greeter has to be kept from an empty one.
        var people = Everybody(request.User).Where(one => one.Id != request.User).ToLookup(one => one.Quarter);
        return new JArray(Quarter.All.Select(quarter => new JObject
        {
            ["id"] = quarter.Key,
            ["name"] = quarter.Name(tools.Texts),
            ["lon"] = quarter.Longitude,
            ["lat"] = quarter.Latitude,
            ["column"] = quarter.Column,
            ["row"] = quarter.Row,
            ["people"] = people[quarter].Count(),
            ["somebody"] = people[quarter].Any() ? Greeter(request.User, people[quarter]).Name : "",
            ["faces"] = new JArray(people[quarter].Where(one => one.Face != "").OrderByDescending(one => one.IsFriend).Take(Faces).Select(one => one.Face)),
            ["figures"] = new JArray(people[quarter].OrderByDescending(one => one.IsFriend).Select(one => tools.Files.Absolute(Json.Object(one.Pictures).Get("apose", ""))).Where(figure => figure != "").Take(Faces)),
            ["weather"] = PlaceArea.Weather(quarter, tools.Clock.GetLocalNow()),
        }));
    }
}
