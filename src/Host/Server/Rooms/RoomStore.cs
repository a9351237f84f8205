/*
 * Keeps the rooms in SQLite and hands them out as Room objects. The indexer is the way in: it
 * reads a stored room, or furnishes one and saves it through Begin. A room that is changed
 * afterwards has to go through Keep, or the change is lost. The furniture lives in one JSON text
 * per room, while room_thing repeats which thing stands in which room, so that IsTheirs can ask
 * across rooms without reading them. Guests, visits and hints are written at once by their own
 * methods and need no Keep.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Keeps the rooms, who is in them, and which thing stands where. A room is made when somebody first asks for it.</summary>
public sealed class RoomStore
{
    /// <summary>
    /// The keys that Hints answers with. A name added here is at once false for newcomers and true
    /// for others, until the room's own stored hints say otherwise.
    /// </summary>
    static readonly string[] hintNames =
    [
        "IsOldUser", "NoNeedOperateGuide", "NoNeedSpaceExtendTips", "NoNeedSpaceUnlockTips", "NoNeedNoteTips", "NoNeed492Tips",
        "NoNeedFlowerTips", "NoNeedCoupleSpaceGuide",
        "NoNeedFlowerUpgradeTips510", "NoNeedFlowerTips510", "NoNeedInteraction510", "NoNeedFlowerGuide510Drop", "NoNeedBuffTips510",
    ];

    readonly ServerTools tools;
    readonly Furnisher furnisher;
    readonly GrowthPictures levels;
    /// <summary>
    /// Addresses of pictures promised once at the start. Either may be null, and then Welcome or
    /// PutFilmsOn leaves the frames and screens empty.
    /// </summary>
    readonly string film, welcome;

    public RoomStore(ServerTools tools, Goods goods, SharedRooms shared, Doors doors)
    {
        (this.tools, Shared, Doors) = (tools, shared, doors);
        // The order matters from here on: Pieces goes into the furnisher and BagGifts, Garden into
        // Growth, and Garden, Growth and Boosts into Energy. Made later than its user, one would
        // be passed on as null.
        Pieces = new(tools.Catalogue);
        Decorating = new(tools);
        furnisher = new(tools.Catalogue, Pieces, goods);
        Garden = new(tools, goods);
        Growth = new(tools, goods, Garden);
        Boosts = new(tools);
        BagGifts = new(tools, goods, Pieces);
        Energy = new(tools, Garden, Growth, Boosts);
        levels = new(tools);
        film = FriendsFilm.Promise(tools);
        welcome = WelcomePhoto.Promise(tools);
        // The tables are made only where they are missing, so a changed definition here doesn't
        // reach a store that already has the table; a new column needs Store.AddColumn as well.
        // The defaults of failed and extra matter because Begin inserts neither.
        tools.Store.Run($"""
            create table if not exists room(space text primary key, kind integer not null, content text not null,
            failed text not null default '[]', extra text not null default '') without rowid
            """);
        // The user alone is the key, so a person is in one room at most, and coming in elsewhere
        // moves the row.
        tools.Store.Run($"""
            create table if not exists room_guest(user text primary key, space text not null, since integer not null) without rowid
            """);
        tools.Store.Run($"create index if not exists room_guest_of on room_guest(space)");
        tools.Store.Run($"""
            create table if not exists room_subject(space text primary key, subject text not null, at integer not null) without rowid
            """);
        tools.Store.Run($"""
            create table if not exists room_mate(space text not null, user text not null, answer integer not null, at integer not null,
            primary key(space, user)) without rowid
            """);
        tools.Store.Run($"""
            create table if not exists room_visit(id integer primary key, space text not null, user text not null, at integer not null,
            seen integer not null default 0)
            """);
        // Gives the visits of one room in the order of their ids without sorting.
        tools.Store.Run($"create index if not exists room_visit_of on room_visit(space, id)");
        // The day is part of the key: one person can like the same room once a day, and again on
        // the next.
        tools.Store.Run($"""
            create table if not exists room_like(space text not null, user text not null, day integer not null, seen integer not null,
            primary key(space, user, day)) without rowid
            """);
        tools.Store.Run($"create table if not exists room_place(space text primary key, lon real not null, lat real not null) without rowid");
        // The thing is the key, so it is listed in one room at most.
        tools.Store.Run($"create table if not exists room_thing(object text primary key, space text not null) without rowid");
        tools.Store.Run($"create index if not exists room_thing_of on room_thing(space)");
    }

    public Pieces Pieces { get; }

    public SharedRooms Shared { get; }

    public Doors Doors { get; }

    public Decorating Decorating { get; }

    public Garden Garden { get; }

    public Growth Growth { get; }

    public Energy Energy { get; }

    internal Boosts Boosts { get; }

    internal BagGifts BagGifts { get; }

    /// <summary>How far a room is, and how much energy its owner has. The owner hears once that it has risen.</summary>
    public JObject LevelOf(Room room, string viewer) => new()
    {
        ["space_level"] = Growth.Level(room.Id), ["space_level_icon"] = levels.Badge(Growth.Level(room.Id)),
        ["current_energy_points"] = room.Owners.Count > 0 ? Energy.Of(room.Owners[0]) : 0,
        ["has_upgrade_level"] = room.Owns(viewer) && Growth.TakeNews(room.Id) ? 1 : 0,
    };

    /// <summary>
    /// Without a couple behind the id, the id itself is the only owner. Nothing checks here that
    /// such a room or user exists.
    /// </summary>
    public IReadOnlyList<string> OwnersOf(string space) => Shared.Owners(space) ?? [space];

    /// <summary>A personal room has the id of its owner, one for two the ids of both.</summary>
    public Room this[string space]
    {
        // What is stored comes first, so the later branches run only for a room without readable
        // content. They try the id as that of a couple, then of a place, then of a user, and throw
        // NotFound when none fits. Looking at a room can therefore write to the store.
        get
        {
            // One that can't be read any more is furnished anew.
            if (tools.Store.First($"select kind, content from room where space = {space}") is { } found && Json.Object(found.Text(1)) is { Count: > 0 } content)
                return Read(space, (int)found.Number(0), content);
            if (Shared.Owners(space) is { } two) return Begin(furnisher.FurnishForTwo(space, two));
            if (Spot.OfRoom(space) is { } spot) return Begin(furnisher.FurnishPlace(spot));
            if (tools.Store.First($"select bot from user where id = {space}") is not { } owner)
                throw new ServerError(ServerError.NotFound, "no room " + space);
            var room = Begin(furnisher.Furnish(space, isNewcomer: owner.Number(0) == 0));
            if (owner.Number(0) != 0)
            {
                HangPhotos(room);
                PutFilmsOn(room);
                WriteWords(room);
            }
            else Welcome(room);
            return room;
        }
    }

    /// <summary>Somebody simulated brings home something new. Null for anybody else, and when there is no place for it.</summary>
    public Piece BringHome(string user)
    {
        // An unknown user gives no row either and gets null, before the indexer could throw or
        // furnish a room.
        if (tools.Store.First($"select 1 from user where id = {user} and bot > 0") == null) return null;
        var room = this[user];
        if (furnisher.PutNew(room, user, tools.Random) is not { } piece) return null;
        Keep(room);
        return piece;
    }

    /// <summary>
    /// The conflict arises when a row exists whose content couldn't be read. Only its content is
    /// replaced then: kind, failed things and stored hints stay as they were.
    /// </summary>
    Room Begin(Room room)
    {
        tools.Store.Run($"insert into room(space, kind, content) values({room.Id}, {room.Kind}, {Json.Text(room.Write())}) on conflict do update set content = excluded.content");
        KeepThings(room);
        return room;
    }

    Room Read(string space, int kind, JObject content)
    {
        // Id and owner are set from the key of the row before the content is read, so the stored
        // JSON can't contradict it.
        if (kind is Room.Personal or Room.Place)
        {
            (content["space_id"], content["space_owner_list"]) = (space, new JArray(space));
            var own = Room.Read(content, Pieces, kind);
            // The owner is moved in on the object only. Until somebody calls Keep, it happens anew
            // at each reading.
            if (kind == Room.Personal && !own.Has(space)) Furnisher.MoveIn(own, space);
            return own;
        }
        // The row of a shared room outlives the couple. It is refused here for as long as the two
        // are apart.
        if (Shared.Owners(space) == null) throw new ServerError(ServerError.NotFound, "mine_kzone_toast_nozone");
        var room = Room.Read(content, Pieces, Room.Couple);
        // The local kind is still the stored one, though the room was just read as Couple.
        // SharedRooms.Close deleted the room_thing rows, so things may have been given away or
        // placed elsewhere since; that is why Reopen is handed IsTheirs.
        if (kind != Room.Closed) return room;

        // The two have found each other again.
        room.Reopen(thing => IsTheirs(thing.Owner, thing.Id, thing.Asset, space));
        // Keep writes no kind, so it is set here; otherwise the room would be reopened at each
        // reading. Keep then enters the things in room_thing again.
        tools.Store.Run($"update room set kind = {Room.Couple} where space = {space}");
        Keep(room);
        return room;
    }

    /// <summary>Into rooms that are older than they.</summary>
    public void LetCreaturesIn()
    {
        // The join leaves out rooms whose id is no user's, such as shared ones. The list is
        // complete before the loop starts to write.
        foreach (var row in tools.Store.Rows($"""
            select room.space, user.bot from room join user on user.id = room.space
            where not exists (select 1 from owned where user = room.space and asset like 'creature_%')
            """).ToList())
        {
            var room = this[row.Text(0)];
            furnisher.LetCreaturesIn(room, row.Number(1) == 0);
            Keep(room);
        }
    }

    /// <summary>Its text's key: everybody reads it in their own language.</summary>
    internal const string WelcomeNote = "room_note_welcome";

    /// <summary>A photo in the first frame, and on the board a note of whoever of those simulated came first.</summary>
    void Welcome(Room room)
    {
        // Only the first thing that shows photos gets one; without the picture or such a frame the
        // note is still written.
        if (welcome != null && room.Things.Find(t => Pieces[t.Asset]?.ShowsPhotos == true) is { } frame) Fill(room, frame, welcome);
        // With nobody whose bot is 1, the select is empty and no note is written. The time is in
        // seconds here, but in milliseconds in prop_content: 1700000000123 becomes 1700000000.
        tools.Store.Run($"""
            insert into room_note(board, writer, content, colour, anonymous, at)
            select {room.Id}, id, {WelcomeNote}, {"#FDCDF9"}, 0, {tools.NowMs / 1000} from user where bot = 1 order by id limit 1
            """);
    }

    /// <summary>
    /// Content that a thing already has stays. The asset must be known to Pieces, which the callers
    /// make sure of by filtering. The empty JSON object is passed as a hole because bare braces in
    /// this string would themselves be read as one.
    /// </summary>
    void Fill(Room room, RoomThing thing, string content) => tools.Store.Run($"""
        insert into prop_content(space, object, user, content, extra, type, client, at)
        values({room.Id}, {thing.Id}, {thing.Owner}, {content}, {"{}"}, {Pieces[thing.Asset].Function}, {"{}"}, {tools.NowMs})
        on conflict do nothing
        """);

    /// <summary>In the frames that somebody simulated has from the start.</summary>
    void HangPhotos(Room room)
    {
        var photos = (tools.Catalogue.Read("rooms")["photos"] as JArray ?? []).Select(photo => photo.ToString()).ToArray();
        // Also keeps the remainder below from dividing by zero.
        if (photos.Length == 0) return;
        // The character code of the id's last letter picks the first photo, so the same room gets
        // the same choice. With an id ending in "7" (code 55) and four photos, the frames get
        // numbers 3, 0, 1 and so on.
        var next = room.Id[^1];
        foreach (var thing in room.Things.Where(t => Pieces[t.Asset]?.ShowsPhotos == true)) Fill(room, thing, photos[next++ % photos.Length]);
    }

    void PutFilmsOn(Room room)
    {
        const int television = 8;
        foreach (var thing in room.Things.Where(t => film != null && Pieces[t.Asset]?.Function == television)) Fill(room, thing, film);
    }

    /// <summary>
    /// Doesn't use Fill because the colours go into the client column. The words are stored as
    /// finished text in the language in use at that moment, unlike the welcome note, which is
    /// stored as a key.
    /// </summary>
    void WriteWords(Room room)
    {
        const int wordBoard = 10, lines = 6;
        var next = room.Id[^1];
        foreach (var thing in room.Things.Where(t => Pieces[t.Asset]?.Function == wordBoard))
        {
            // Read before next is raised below, so colour and words come from the same number. For
            // an id ending in "7", 55 is odd and gives "#fffc00" with room_words_2; the next board
            // has 56, "#ffffff" and room_words_3.
            var colours = new JObject { ["contentBgColor"] = next % 2 == 0 ? "#ffffff" : "#fffc00" };
            tools.Store.Run($"""
                insert into prop_content(space, object, user, content, extra, type, client, at)
                values({room.Id}, {thing.Id}, {thing.Owner}, {tools.Texts.Of("room_words_" + (1 + next++ % lines))}, {"{}"}, {wordBoard}, {Json.Text(colours)}, {tools.NowMs})
                on conflict do nothing
                """);
        }
    }

    /// <summary>
    /// Updates only, so the row must exist already, as it does for a room from the indexer. Kind,
    /// failed things and hints are left alone.
    /// </summary>
    public void Keep(Room room)
    {
        tools.Store.Run($"update room set content = {Json.Text(room.Write())} where space = {room.Id}");
        KeepThings(room);
    }

    /// <summary>
    /// Writes just the difference: with a and b listed before and b and c there now, a is deleted
    /// and c inserted.
    /// </summary>
    void KeepThings(Room room)
    {
        var now = room.Things.Select(t => t.Id).ToHashSet();
        var before = tools.Store.Rows($"select object from room_thing where space = {room.Id}").Select(row => row.Text(0)).ToHashSet();
        foreach (var gone in before.Except(now)) tools.Store.Run($"delete from room_thing where object = {gone}");
        // A thing still listed for another room is moved to this one; the content of that other
        // room isn't touched.
        foreach (var added in now.Except(before)) tools.Store.Run($"""
            insert into room_thing values({added}, {room.Id}) on conflict do update set space = excluded.space
            """);
    }

    /// <summary>Whether somebody has this very thing, and it stands in no other room.</summary>
    public bool IsTheirs(string user, string thing, string asset, string space) =>
        long.TryParse(thing, out var id)
        && tools.Store.First($"select 1 from owned where object_id = {id} and user = {user} and asset = {asset}") != null
        && tools.Store.First($"select 1 from room_thing where object = {thing} and space <> {space}") == null;

    /// <summary>The first one is everybody's.</summary>
    public int CubesOf(Room room) => room.Owners.Sum(CubesOf);

    /// <summary>
    /// A count gives a row even when it is 0, so the value is there. For a couple of whom one
    /// bought two cubes, the sum is 3 + 1 = 4.
    /// </summary>
    int CubesOf(string user) => 1 + (int)tools.Store.First($"select count(*) from owned where user = {user} and asset = {Sales.Cube}")!.Value.Number(0);

    /// <summary>Who is in a room just now; its owner only while they look at it.</summary>
    public List<string> Inside(string space) =>
        [.. tools.Store.Rows($"select user from room_guest where space = {space}").Select(row => row.Text(0))];

    public string WhereIs(string user) => tools.Store.First($"select space from room_guest where user = {user}")?.Text(0);

    /// <summary>
    /// The visit has to be written before the guest row: afterwards WhereIs would already name this
    /// room, and no visit would ever be recorded. Coming in again while already inside adds none.
    /// It counts as seen when at least one owner is in the room.
    /// </summary>
    public void CameIn(string user, Room room)
    {
        // Whom one sees come in is no news.
        if (room.Kind != Room.Place && !room.Owns(user) && WhereIs(user) != room.Id) tools.Store.Run($"""
            insert into room_visit(space, user, at, seen) values({room.Id}, {user}, {tools.NowMs}, {(room.Owners.Any(owner => WhereIs(owner) == room.Id) ? 1 : 0)})
            """);
        tools.Store.Run($"""
            insert into room_guest values({user}, {room.Id}, {tools.NowMs})
            on conflict do update set space = excluded.space, since = excluded.since
            """);
    }

    /// <summary>
    /// The room is part of the condition, so leaving late, after having entered another room,
    /// doesn't throw anybody out of the new one. Decorating in the old room ends in either case.
    /// </summary>
    public void WentOut(string user, string space)
    {
        tools.Store.Run($"delete from room_guest where user = {user} and space = {space}");
        Decorating.End(space, user);
    }

    /// <summary>The rooms that somebody lives in, without any that nobody has opened yet.</summary>
    public IEnumerable<Room> RoomsOf(string user) => new[] { user, Shared.Of(user) }
        .Where(space => space != null && tools.Store.First($"select 1 from room where space = {space}") != null).Select(space => this[space]);

    /// <summary>Things that found no place when the room was last saved.</summary>
    public JArray Failed(string space) =>
        Json.Object($$"""{"things":{{tools.Store.First($"select failed from room where space = {space}")?.Text(0) ?? "[]"}}}""")["things"] as JArray ?? [];

    /// <summary>
    /// Replaces the whole list, so an empty one clears what failed before.
    /// </summary>
    public void KeepFailed(string space, IEnumerable<RoomThing> things)
    {
        var failed = new JArray(things.Select(t => new JObject { ["id"] = t.Id, ["name"] = Pieces[t.Asset]?.Name ?? "" }));
        tools.Store.Run($"update room set failed = {Json.Text(failed)} where space = {space}");
    }

    /// <summary>Which hints the owner has seen: a newcomer none, others all.</summary>
    public JObject Hints(string space)
    {
        // The id of a shared room is no user's, so it counts as not new and starts with its hints
        // seen.
        var isNew = tools.Store.First($"select 1 from user where id = {space} and bot = 0") != null && space != Services.Account.DemoUser;
        var hints = new JObject(hintNames.Select(name => new JProperty(name, !isNew)))
        {
            // It says that rooms have a garden now. None here was ever without.
            ["NoNeed492Tips"] = true,
        };
        // What is shared needs a word to each pair.
        if (Shared.Owners(space) != null) hints["NoNeedCoupleSpaceGuide"] = false;
        // Merged last, so what was stored for this room wins over the defaults above, the two
        // special cases included.
        hints.Merge(Json.Object(tools.Store.First($"select extra from room where space = {space}")?.Text(0)));
        return hints;
    }

    /// <summary>
    /// Replaces everything stored: a hint left out falls back to its default in Hints.
    /// </summary>
    public void KeepHints(string space, JObject hints) => tools.Store.Run($"""
        update room set extra = {Json.Text(hints)} where space = {space}
        """);
}
