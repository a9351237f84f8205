/*
 * Runs the rooms where people sit and talk, and answers the phone's requests for photos, placards,
 * dice and seat changes. What a room knows is a Topic kept in room.Game, which Of fetches.
 * Requests come in through the routes of Map, while changes in the room arrive at Hear, which
 * compares them with Topic.Told, the seats last announced, and tells the room just the difference.
 * Describe builds the whole state for one person. Placards, statuses and dice also work in rooms
 * of other party games, so Put goes through the game that the room really has.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Kivoro.Base.Protobuf;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Kivchat.Protobuf.GamePanoramic;
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;
using Kivoro.Liveroom.Protobuf.IMRoomLevelUP;
using Kivoro.Liveroom.Protobuf.IMRoomPropResult;
using Newtonsoft.Json.Linq;
using Config = Kivoro.Kivchat.Protobuf.APIGameResourcesConfig;
using Placard = Kivoro.Base.Protobuf.IMPlayerUpdatePlacardProp;
using PlacardRequest = Kivoro.Base.Protobuf.APIPlayerUpdatePlacardProp;
using RoomInfo = Kivoro.Kivchat.Protobuf.IMGameRoomInfo;
using SeatUpdate = Kivoro.Kivchat.Protobuf.IMPlayerSeatUpdate;
using Status = Kivoro.Base.Protobuf.IMPlayerChoseStatusProp;

namespace Host.Server.Play.Topics;

/// <summary>Rooms where people sit in their circles and talk, hold up photos and throw dice.</summary>
sealed class TopicArea : PartyGame
{
    const string Game = "game/kivchat/", Dice = "topic_dice";
    /// <summary>
    /// Sides and Comfortable, the default number of seats, are used in the logic here; the others
    /// are values written into messages.
    /// </summary>
    const int Sides = 6, Comfortable = 6, Dark = 1, Light = 2, Enters = 0, Leaves = 1, Changes = 2, FreeChat = 1;

    const int MostVisions = 6, FirstVisions = 3;

    /// <summary>So many people have to come before the host's frame grows.</summary>
    const int AFrame = 4;

    /// <summary>How people sit there when they do nothing else.</summary>
    static readonly (string Key, string Asset)[] idle =
    [
        ("anim_kivchat_idle01", "22092816275001010000012"), ("anim_kivchat_idle02", "250612024835103100001710"), ("anim_kivchat_idle03", "250612031802103100009210"),
    ];

    /// <summary>
    /// Needed beyond the constructor to find a user's room, to seat and swap people and to keep a
    /// changed room.
    /// </summary>
    readonly PlayRooms rooms;
    readonly PlayCards cards;
    readonly List<JObject> places;
    readonly List<string> frames, photos;

    public TopicArea(ServerTools tools, PartyRecords records, PlayCards cards, PlayRooms rooms) : base(tools, records)
    {
        (this.cards, this.rooms) = (cards, rooms);
        // Missing lists in the catalogue become empty ones, so later code has to cope with no
        // places and no frames at all.
        var catalogue = tools.Catalogue.Read("topics");
        places = [.. (catalogue["places"] as JArray ?? []).OfType<JObject>()];
        frames = [.. (catalogue["frames"] as JArray ?? []).Select(frame => (string)frame)];
        // Without the folder the list is empty, as GetFiles would throw. The paths are kept
        // relative and made absolute when they are sent.
        photos = Directory.Exists(Path.Combine(tools.Catalogue.Folder, "server", "photos"))
            ? [.. Directory.GetFiles(Path.Combine(tools.Catalogue.Folder, "server", "photos"), "*.png").Select(file => "content/server/photos/" + Path.GetFileName(file))] : [];
        // Holds one row for each user, their latest own room; Hear writes it and Mine reads it.
        tools.Store.Run($"create table if not exists topic_room(user text primary key, name text not null, place integer not null, seats integer not null) without rowid");
        rooms.Add(this);
    }

    public override PlayKind Kind => PlayKind.Topics;

    public override int Seats => Seating.Most;

    public override Type Kept => typeof(Topic);

    /// <summary>
    /// A room whose state is not a Topic, or is null, counts as having the full eleven seats.
    /// </summary>
    public override int SeatsIn(object game) => (game as Topic)?.Seats ?? Seats;

    /// <summary>
    /// Wishes are corrected rather than refused: an unknown place becomes the first of the
    /// catalogue, or 0 if there is none, and seats are held between 2 and 11, so 20 becomes 11 and
    /// a missing number 6.
    /// </summary>
    public override object Begin(ServerRequest wishes) => new Topic
    {
        Place = (int)wishes.Number("place") is var place && places.Exists(known => known.Get("id", 0) == place) ? place : places.FirstOrDefault()?.Get("id", 0) ?? 0,
        Seats = Math.Clamp((int)wishes.Number("seats", Comfortable), Seating.Fewest, Seating.Most),
        Subject = wishes.TextOr("subject", "", 60),
    };

    /// <summary>
    /// A room without a state gets one here, and it stays attached to the room. The cast throws for
    /// the state of another game, so call this only for rooms of this kind.
    /// </summary>
    static Topic Of(PlayRoom room) => (Topic)(room.Game ??= new Topic { Seats = room.Seats });

    public override void Map(Routes routes)
    {
        routes.Json("phone/topic/mine", r => Mine(r.User));
        routes.Json("phone/topic/actions", _ => Actions());
        // A Showing is replaced as a whole, so a status takes down the placard and the other way
        // round. An empty asset or address ends what was shown.
        routes.Json("phone/topic/status", r => Show(r, new Showing(Known(r.TextOr("asset", "", 64), "state"), "")));
        routes.Json("phone/topic/placard", r => Show(r, new Showing("", r.TextOr("url", "") is { Length: > 0 } url ? Picture(url) : "")));
        routes.Json("phone/topic/dice", Throw);
        routes.Json("phone/topic/swap", Swap);
        routes.Json("api/proxy/data/personal", r => new JObject { ["image_wall"] = new JObject { ["user_visions"] = Visions(r.Id("target_userid"), r.User) } });
        routes.Json("api/proxy/content-core-server/soulmate/profile", r => new JObject
        {
            ["profiles"] = new JArray(r.Ids("user_ids").Select(user => new JObject { ["user_id"] = user, ["user_visions"] = Visions(user, r.User) })),
        });
        routes.Protobuf(Game + "game/resources/config", r =>
        {
            // Whoever is in no such room still gets a layout, the first place with six seats; this
            // Topic is attached to no room.
            var topic = rooms.Of(r.User) is { Kind: PlayKind.Topics } room ? Of(room) : new Topic { Place = places.FirstOrDefault()?.Get("id", 0) ?? 0, Seats = Comfortable };
            return new Config.Response
            {
                GameResourcesVersion = PartyRecords.ResourcesVersion, LatestGameResourcesVersion = PartyRecords.ResourcesVersion, SystemTimeSecond = (ulong)(Tools.NowMs / 1000),
                TopicTemplates = { Layout(topic) }, TopicTemplateScenes = { Scene(topic) }, GameAssetInfos = { idle.Select(one => new GameAssetInfo { AssetKey = one.Key, AssetId = one.Asset }) },
            };
        });
        routes.Protobuf(Game + "update/placard/prop", r =>
        {
            var shown = r.Message<PlacardRequest.Request>().PlacardProp;
            // Unlike the JSON route for placards, this one insists on a topic room, since Mine
            // throws for any other.
            Put(Mine(r), r.User, new Showing("", shown is { PlacardImgUrl.Length: > 0 } ? Picture(shown.PlacardImgUrl) : ""));
            return new PlacardRequest.Response();
        });
    }

    /// <summary>How somebody's own room was when they last had one, and where it could be.</summary>
    JObject Mine(string user)
    {
        // No row means that the user has opened no room yet, and the defaults below apply: an
        // empty name, the first place and six seats.
        var before = Tools.Store.First($"select name, place, seats from topic_room where user = {user}");
        return new JObject
        {
            ["name"] = before?.Text(0) ?? "", ["place"] = before?.Number(1) ?? places.FirstOrDefault()?.Get("id", 0) ?? 0, ["seats"] = before?.Number(2) ?? Comfortable,
            ["places"] = new JArray(places.Select(place => new JObject
            {
                ["id"] = place["id"], ["name"] = place["name"], ["picture"] = Tools.Files.Absolute("content/" + place.Get("picture", "")),
            })),
        };
    }

    PlayRoom Mine(ServerRequest request) =>
        rooms.Of(request.User) is { Kind: PlayKind.Topics } room ? room : throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "in no such room");

    static TopicTemplate Layout(Topic topic) => new() { TopicTemplateId = topic.Place, TopicTemplateType = FreeChat, Seats = Seating.Of(topic.Seats) };

    TopicTemplateScene Scene(Topic topic)
    {
        // A place that the catalogue no longer has turns into an empty object, so the scene has no
        // asset and no slot picture and counts as dark.
        var place = places.Find(known => known.Get("id", 0) == topic.Place) ?? [];
        return new TopicTemplateScene
        {
            TopicTemplateId = topic.Place, AssetId = place.Get("asset", ""), NameCardType = (uint)(place.Get("dark", true) ? Dark : Light),
            TemplateSlotUrl = place.ContainsKey("slot") ? Tools.Files.Absolute("content/" + place.Get("slot", "")) : "",
        };
    }

    public override IMessage Template(PlayRoom room) => new TopicTemplateInfo { TopicTemplate = Layout(Of(room)), TopicTemplateScene = Scene(Of(room)) };

    /// <summary>What one can do there: gestures that pass, and what lasts until one does something else.</summary>
    JArray Actions()
    {
        // Only things that cost nothing are offered. Known checks against this same list, so what
        // is left out here is refused there too.
        var menus = Tools.Catalogue.Read("menus");
        return new(Things("chat", "emotion").Concat(Things("home_status", "state")));

        IEnumerable<JObject> Things(string menu, string act) => Goods.AllThingsOf(menus[menu] as JObject ?? []).Where(thing => thing.Act == act && thing.Price == 0).Select(thing => new JObject
        {
            ["asset"] = thing.Id, ["name"] = thing.NameKey, ["picture"] = Tools.Files.Absolute("content/" + thing.Picture), ["lasts"] = act == "state", ["mood"] = thing.Mood,
        });
    }

    /// <summary>
    /// Empty passes, because it ends a status. Anything else must be on offer and of the right
    /// sort: with "state" a passing gesture is refused although Actions lists it.
    /// </summary>
    string Known(string asset, string act) => asset == "" || Actions().Any(one => (string)one["asset"] == asset && (bool)one["lasts"] == (act == "state")) ? asset : throw new ServerError(ServerError.Malformed, "nobody can do that");

    /// <summary>The pictures that somebody has posted last, for those who may see them.</summary>
    JArray Visions(string user, string viewer)
    {
        // Only posts that seen_post holds for this viewer count, the newest first. A resident
        // whose posts are all hidden from the viewer therefore gets the photos below as well.
        var posted = Tools.Store.Rows($"""
            select picture from post join seen_post on seen_post.post = post.id and viewer = {viewer} where user = {user} and picture <> '' order by at desc limit {MostVisions}
            """).Select(row => row.Text(0)).ToList();
        // Those who live in town have some photos of their own from the start, the same each time.
        if (posted.Count == 0 && !rooms.IsReal(user)) posted.AddRange(photos.OrderBy(photo => People.Hand.Number(user + photo)).Take(FirstVisions));
        return new(posted.Select(picture => new JObject { ["url"] = Tools.Files.Absolute(picture) }));
    }

    JToken Show(ServerRequest request, Showing showing)
    {
        Put(Playing(request), request.User, showing);
        return new JObject();
    }

    /// <summary>Whatever is played there: people hold up photos and throw dice in every voice room.</summary>
    PlayRoom Playing(ServerRequest request) =>
        rooms.Of(request.User) is { } room && rooms.GameOf(room) is PartyGame ? room : throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "in no such room");

    /// <summary>
    /// The room may belong to another party game, whose own store of showings has to change, hence
    /// the cast instead of a call on this object. Callers have checked that it holds. The room is
    /// kept after the change, so that the new state is what Keep gets.
    /// </summary>
    void Put(PlayRoom room, string user, Showing showing)
    {
        ((PartyGame)rooms.GameOf(room)).Show(room, user, showing);
        rooms.Keep(room);
    }

    /// <summary>
    /// Hands out the dictionary of the Topic itself, the one that Describe reads, so changes made
    /// through it appear in the next description.
    /// </summary>
    protected override Dictionary<string, Showing> Shown(PlayRoom room) => Of(room).Shown;

    /// <summary>Everybody sees the same side.</summary>
    JToken Throw(ServerRequest request)
    {
        var room = Playing(request);
        // A seat below 0 means that somebody is in the room but stands.
        if (PlayRooms.Inside(room, request.User).Seat < 0) throw PlayRooms.Refused(Code.ApiRoomSeatNobady, "not on a seat");
        // Next gives 0 to 5, hence the 1 added. It is drawn once, and both the room and the
        // thrower get that number.
        var side = Tools.Random.Next(Sides) + 1;
        TellOfRoom(room, new IMRoomPropResult { Uid = request.User, AssetId = Dice, Results = side.ToString() });
        return new JObject { ["side"] = side };
    }

    /// <summary>When both want it.</summary>
    JToken Swap(ServerRequest request)
    {
        var (room, other) = (Mine(request), request.Id("user"));
        // Maps who asks to whom they want. A asks B: A is noted with B, and B gets a push. B then
        // names A, both wishes meet, and the seats change.
        var wishes = Of(room).Swaps;
        // Asking oneself has to be refused, as such a wish would match itself at once.
        if (other == request.User || PlayRooms.Inside(room, request.User).Seat < 0 || PlayRooms.Inside(room, other).Seat < 0) throw PlayRooms.Refused(Code.ApiRoomSeatNobady, "both have to sit");
        // Who was asked may come too late.
        if (request.Number("answer") == 1 && wishes.GetValueOrDefault(other) != request.User) return new JObject { ["done"] = false };
        // A newer wish replaces the older one. If A asks B and then C, a late yes from B finds A
        // waiting for C and gets done = false above.
        wishes[request.User] = other;
        if (wishes.GetValueOrDefault(other) != request.User)
        {
            Tools.Push(other, new Push.Play(room.Id, RoomEvent.SwapAsked, request.User));
            return new JObject { ["done"] = false };
        }
        // Both wishes go before the swap; if they stayed, a single new request would change the
        // seats again without consent.
        wishes.Remove(other);
        wishes.Remove(request.User);
        rooms.Swap(room, request.User, other);
        return new JObject { ["done"] = true };
    }

    protected override void TellState(PlayRoom room, string user) => Tell(room, Describe(room), user);

    RoomInfo.Message Describe(PlayRoom room)
    {
        var topic = Of(room);
        var told = new RoomInfo.Message
        {
            PanoramicInfo = new PanoramicInfo
            {
                GameRoundState = 1, RoomRound = new() { GameId = (int)room.Kind, RoomId = room.Id, RoundId = room.Show }, RoomBaseInfo = new() { HostUid = room.Owner },
                RoomTopicInfo = new() { TopicTemplateType = FreeChat, TopicTemplateId = topic.Place },
            },
        };
        // Only seated people are described. PlayerInfos and UserInfo are filled together, so they
        // have the same order.
        foreach (var member in room.Seated)
        {
            // Somebody who shows nothing has no entry, and the default Showing then carries null
            // in both texts, not empty ones.
            var (status, placard) = Write(topic.Shown.GetValueOrDefault(member.User));
            told.PanoramicInfo.PlayerInfos.Add(new Kivoro.Kivchat.Protobuf.GamePanoramic.PlayerInfo { PlayerSeat = member.Seat, PlayerUid = member.User, StatusProp = status, PlacardProp = placard });
            told.UserInfo.Add(Card(room, member.User));
        }
        return told;
    }

    UserInfo Card(PlayRoom room, string user)
    {
        var card = cards.Of(user);
        // Only the owner wears a frame. -1 stands for none, and an index beyond the list is passed
        // over, as a kept room may have reached a frame that the catalogue no longer has.
        if (user == room.Owner && Of(room).Frame is >= 0 and var frame && frame < frames.Count) card.AvatarFrame = new AvatarFrame { Id = frames[frame] };
        return card;
    }

    public override void Hear(PlayRoom room, RoomEvent what, string user)
    {
        var topic = Of(room);
        switch (what)
        {
            case RoomEvent.Opened:
                // Opening again overwrites the row, so Mine offers the latest name, place and
                // seats.
                Tools.Store.Run($"insert into topic_room values({user}, {room.Name}, {topic.Place}, {topic.Seats}) on conflict do update set name = excluded.name, place = excluded.place, seats = excluded.seats");
                // Whoever opens the room is seated if they still stand; -1 from FirstOrDefault
                // means that no seat is free.
                if (room.Of(user) is { Seat: < 0 } && room.FreeSeats.FirstOrDefault(-1) is >= 0 and var seat) rooms.Sit(room, user, seat);
                break;
            case RoomEvent.Came:
                Grow(room, user);
                break;
            case RoomEvent.Owner:
                // Host and roles depend on the owner, so everybody present gets the whole state
                // anew.
                foreach (var member in room.Members) TellState(room, member.User);
                break;
            case RoomEvent.Seated:
                Seat(room, user);
                break;
            // The guard itself takes the user out of Told. When standing up is followed by
            // leaving, the second event finds no entry and announces nothing. The seat comes from
            // Told, as the user may no longer have one in the room.
            case RoomEvent.StoodUp or RoomEvent.Left or RoomEvent.SentAway when topic.Told.Remove(user, out var left):
                topic.Shown.Remove(user);
                topic.Swaps.Remove(user);
                Tell(room, Update(room, Leaves, user, left, left));
                break;
        }
        // Runs for each event, also those without a case above, and after the messages sent here.
        base.Hear(room, what, user);
    }

    /// <summary>
    /// Announces a seat by comparing it with Told, and expects the user to be in the room. A user
    /// not in Told enters, another seat is a change, and the same seat again sends nothing. Say A
    /// has 1 and B has 4, and they swap: hearing A on 4 tells the move from 1 to 4 and notes B on
    /// 1, so hearing B on 1 afterwards sends nothing.
    /// </summary>
    void Seat(PlayRoom room, string user)
    {
        var told = Of(room).Told;
        var seat = room.Of(user).Seat;
        if (!told.TryGetValue(user, out var before)) Tell(room, Update(room, Enters, user, seat, seat));
        else if (before != seat)
        {
            // Whoever sat there is on the other's seat now.
            if (told.FirstOrDefault(one => one.Value == seat).Key is { } other) told[other] = before;
            Tell(room, Update(room, Changes, user, before, seat));
        }
        told[user] = seat;
    }

    /// <summary>
    /// For entering and leaving, callers pass the same seat as from and to; only a change has two
    /// different ones.
    /// </summary>
    SeatUpdate.Message Update(PlayRoom room, int type, string user, int from, int to) => new()
    {
        RoomRound = new() { GameId = (int)room.Kind, RoomId = room.Id, RoundId = room.Show }, PlayerSeatUpdateType = type, PlayerUid = user, PlayerSeat = to, PlayerSeatFrom = from,
        UserInfo = Card(room, user), PlayerRole = user == room.Owner ? 1 : 0,
    };

    /// <summary>The more people have come by, the finer is the host's frame.</summary>
    void Grow(PlayRoom room, string user)
    {
        var topic = Of(room);
        // Somebody who has been here before changes nothing. With three frames, 3 guests give -1,
        // 4 give 0, 8 give 1, and from 12 on it stays 2; an unchanged index ends here, so each
        // step is announced once.
        if (!topic.Guests.Add(user) || Math.Min(topic.Guests.Count / AFrame, frames.Count) - 1 is var frame && frame == topic.Frame) return;
        topic.Frame = frame;
        // When the owner is away only the announcement is left out; the index is already stored,
        // and Card uses it from then on.
        if (room.Of(room.Owner) is { } host) TellOfRoom(room, new IMRoomLevelUP { LevelUP = new(), Anchor = new() { Uid = host.User, FrameAssetId = frames[frame] } });
    }

    /// <summary>
    /// Talking has no phases, so there is nothing to advance.
    /// </summary>
    public override void Next(PlayRoom room, string phase) { }
}
