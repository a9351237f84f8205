/*
 * Keeps note boards in two tables, one for the notes and one for each owner's settings, and
 * answers the routes that list, write, fold, cover and delete notes. A request names a note by a
 * prefixed id, which IdOf turns back into a number. Add, Fold and Delete change the table first
 * and then call Tell, which hands the note to RoomNews for the owner's rooms. Page and Find select
 * the same columns in the same order, because Note reads them by position.
 */
using System.Linq;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Notes that people leave on each other's boards. A board is named after its owner.</summary>
sealed class NoteArea : IServerArea
{
    const string Notes = "api/proxy/userspace/note_v2/";
    const int PageSize = 30, LongestNote = 1000, Blocked = 11222, NotAFriend = 11223;


    /// <summary>Begins the ids: in a room, notes stand beside furniture, whose ids are plain numbers.</summary>
    const string Sign = "n";

    readonly ServerTools tools;
    readonly RoomStore rooms;
    readonly RoomNews news;

    public NoteArea(ServerTools tools, RoomStore rooms)
    {
        (this.tools, this.rooms, news) = (tools, rooms, new(tools, rooms));
        // "at" is in whole seconds, while the rest of the server counts in NowMs; Add divides by
        // 1000 and Note multiplies again.
        tools.Store.Run($"""
            create table if not exists room_note(
                id integer primary key, board text not null, writer text not null, content text not null, colour text not null,
                anonymous integer not null, folded integer not null default 0, at integer not null)
            """);
        // The columns follow Page's query: board and folded are fixed there, and id gives both the
        // order and the place to go on from.
        tools.Store.Run($"create index if not exists room_note_of on room_note(board, folded, id)");
        // An owner without a row has the defaults. Cover, friends-only and seen are upserted one
        // at a time, so changing one leaves the others as they were.
        tools.Store.Run($"""
            create table if not exists room_board(owner text primary key, cover integer not null default 0,
            only_friends integer not null default 0, seen integer not null default 0) without rowid
            """);
    }

    public void Map(Routes routes)
    {
        // A board hangs in both rooms of its owner, whichever is meant.
        routes.Json(Notes + "list", r =>
        {
            // Either key may name the owner; without both it is the user's own board.
            var owner = r.TextOr("target_userid", r.TextOr("space_id", r.User, 64), 64);
            rooms.Doors.AdmitToEither(r.User, owner);
            return Page(r, owner, 0);
        }, asksItself: true);
        // Folded notes are listed for the user's own board alone, so no owner is read from the
        // request.
        routes.Json(Notes + "packuplist", r => Page(r, r.User, 1));
        routes.Json(Notes + "add", Add, once: true);
        routes.Json(Notes + "cover", Cover);
        routes.Json(Notes + "onlyfriend", r => Set(r, $"""
            insert into room_board(owner, only_friends) values({r.User}, {Flag(r, "set")})
            on conflict do update set only_friends = excluded.only_friends
            """));
        routes.Json(Notes + "delete", Delete, once: true);
        routes.Json(Notes + "update", Fold);
        foreach (var path in new[] { "api/userspace/badge/notedel", "api/userspace/note/reset" })
            routes.Json(path, r => Set(r, $"""
                insert into room_board(owner, seen) values({r.User}, {Newest(r.User)}) on conflict do update set seen = excluded.seen
                """));
    }

    /// <summary>1 when only friends may write there.</summary>
    public static int Permission(Store store, string owner) =>
        (int)(store.First($"select only_friends from room_board where owner = {owner}")?.Number(0) ?? 0);

    /// <summary>The newest first; "last_id" is where the next page goes on, -1 at the end.</summary>
    JToken Page(ServerRequest request, string owner, int folded)
    {
        var last = request.Number("last_id");
        // Zero and below start at the newest note. That includes the -1 that marks the end, so a
        // caller that sends it back gets the first page again.
        var before = last <= 0 ? long.MaxValue : last;
        var rows = tools.Store.Rows($"""
            select n.id, n.writer, n.content, n.colour, n.anonymous, n.folded, n.at, u.nickname
            from room_note n left join user u on u.id = n.writer
            where n.board = {owner} and n.folded = {folded} and n.id < {before} order by n.id desc limit {PageSize}
            """);
        var board = tools.Store.First($"select cover, seen from room_board where owner = {owner}");
        // A full page gives its oldest id as "last_id", a shorter one -1. With exactly 30 notes
        // the first page still gives an id, and the next one is empty with -1. News is reported to
        // the owner only, by comparing the newest note of somebody else with the "seen" mark.
        return new JObject
        {
            ["note_list"] = new JArray(rows.Select(row => Note(row, owner, request.User))),
            ["last_id"] = (rows.Count == PageSize ? rows[^1].Number(0) : -1).ToString(),
            ["cover_id"] = board is { } set && set.Number(0) > 0 ? Sign + set.Number(0) : "",
            ["has_new_note"] = owner == request.User && Newest(owner) > (board?.Number(1) ?? 0),
            ["owner"] = owner,
        };
    }

    /// <summary>Who wrote without a name is known to themselves alone.</summary>
    JObject Note(Row row, string owner, string viewer)
    {
        // Writers still see their own name on an anonymous note, unless the caller passes an empty
        // viewer, as Tell does.
        var isHidden = row.Number(4) == 1 && row.Text(1) != viewer;
        return new()
        {
            // The 3D part reads it under both names.
            ["id"] = Sign + row.Number(0),
            ["note_id"] = Sign + row.Number(0),
            ["content"] = row.Text(2) == RoomStore.WelcomeNote ? tools.Texts.Of(RoomStore.WelcomeNote) : row.Text(2),
            ["color"] = row.Text(3),
            ["anonumous"] = row.Number(4),
            ["nickname"] = isHidden ? "" : row.Text(7) ?? "",
            ["userid"] = isHidden ? "" : row.Text(1),
            ["create_at"] = (row.Number(6) * 1000).ToString(),
            ["object_id"] = "note_" + row.Number(0),
            ["status"] = row.Number(5),
            ["owner"] = owner,
        };
    }

    JToken Add(ServerRequest request)
    {
        // The checks go from the board's existence to blocks, then friendship, then the room's
        // door, and all come before the insert, so a refused note leaves no trace.
        var owner = request.TextOr("target_userid", request.TextOr("personal_space_id", request.User, 64), 64);
        if (tools.Store.First($"select 1 from user where id = {owner}") == null) throw new ServerError(ServerError.NotFound, "no board");
        // On their own board users skip the checks of relation and door.
        if (owner != request.User)
        {
            var relation = Relation.Between(tools.Store, request.User, owner);
            if (relation.Blocks || relation.IsBlocked) throw new ServerError(Blocked, "global_relationship_toast_blacked_operatefailed");
            // Friends here are two people who follow each other; one direction isn't enough on a
            // friends-only board.
            if (Permission(tools.Store, owner) == 1 && !(relation.Follows && relation.IsFollowed))
                throw new ServerError(NotAFriend, "room_note_only_friends");
            rooms.Doors.AdmitToEither(request.User, owner);
        }
        var colour = request.TextOr("color", "#FFFFFF", 9);
        // After the '#' only hex digits pass. The limit of 9 leaves room for eight of them, as in
        // "#FFFFFF" with two more for opacity.
        if (colour[0] != '#' || colour.Skip(1).Any(c => !char.IsAsciiHexDigit(c)))
            throw new ServerError(ServerError.Malformed, "color is none");
        var id = tools.Store.First($"""
            insert into room_note(board, writer, content, colour, anonymous, at)
            values({owner}, {request.User}, {request.Text("content", LongestNote)}, {colour}, {Flag(request, "anonumous")}, {tools.NowMs / 1000})
            returning id
            """)!.Value.Number(0);
        // Read back rather than built from the request, because Note also needs the nickname from
        // the user table and the stored values.
        var row = Find(id);
        Tell(row, owner, request.User, isGone: false);
        // The push carries the writer's id, so it is left out for anonymous notes, and for notes
        // on one's own board.
        if (owner != request.User && row.Number(4) == 0) tools.Push(owner, new Push.Note(request.User, row.Text(2)));
        return Note(row, owner, request.User);
    }

    /// <summary>
    /// The left join keeps a note whose writer has no row in user; Note then gives an empty
    /// nickname. A missing note ends the request with NoNote.
    /// </summary>
    Row Find(long note) => tools.Store.First($"""
        select n.id, n.writer, n.content, n.colour, n.anonymous, n.folded, n.at, u.nickname
        from room_note n left join user u on u.id = n.writer where n.id = {note}
        """) ?? throw NoNote();

    /// <summary>Whoever is in one of the owner's rooms sees it come or go. Nobody is told who hides their name.</summary>
    void Tell(Row note, string owner, string actor, bool isGone)
    {
        // The owner's id is also the id of their own room. The shared room may be null and is then
        // passed over. The empty viewer makes Note hide an anonymous writer from everybody in the
        // room, the writer included.
        foreach (var space in new[] { owner, rooms.Shared.Of(owner) })
            if (space != null) news.Tell(space, actor, isGone ? "DelSpaceNote" : "AddSpaceNote", Note(note, owner, ""), note.Number(4) != 0);
    }

    JToken Fold(ServerRequest request)
    {
        // A "show_type" of 1 folds the note away, anything else brings it back.
        var (note, folds) = (IdOf(request), Flag(request, "show_type"));
        // The board in the condition keeps others from folding it: no row changes, and Mine throws
        // before anybody is told.
        var answer = Mine(request, tools.Store.Run($"update room_note set folded = {folds} where id = {note} and board = {request.User}"));
        // Found after the update, so that "status" carries the new state. To those in the room a
        // folded note is gone, and an unfolded one is new.
        Tell(Find(note), request.User, request.User, folds == 1);
        return answer;
    }

    JToken Cover(ServerRequest request)
    {
        var note = IdOf(request);
        if (tools.Store.First($"select 1 from room_note where id = {note} and board = {request.User}") == null) throw NoNote();
        // Without "set" at 1 the cover becomes 0, which Page writes as an empty "cover_id".
        var cover = Flag(request, "set") == 1 ? note : 0;
        tools.Store.Run($"""
            insert into room_board(owner, cover) values({request.User}, {cover}) on conflict do update set cover = excluded.cover
            """);
        return new JObject { ["note_id"] = Sign + note, ["owner"] = request.User };
    }

    /// <summary>The board's owner may, and who wrote it.</summary>
    JToken Delete(ServerRequest request)
    {
        var note = IdOf(request);
        // Both are read before the delete, since Tell needs the note's contents afterwards. The
        // board is looked up because the one deleting may be the writer and not its owner.
        var (row, owner) = (Find(note), tools.Store.First($"select board from room_note where id = {note}")!.Value.Text(0));
        // Permission lies in the condition: for anybody but the board's owner or the writer
        // nothing is deleted, and Mine throws before the cover is cleared or the room told.
        var answer = Mine(request, tools.Store.Run($"delete from room_note where id = {note} and {request.User} in (board, writer)"));
        // Otherwise the board would go on naming a note that no longer exists as its cover.
        tools.Store.Run($"update room_board set cover = 0 where cover = {note}");
        Tell(row, owner, request.User, isGone: true);
        return answer;
    }

    /// <summary>
    /// The owner's own notes don't count, so writing on one's own board never raises the sign for
    /// new notes.
    /// </summary>
    long Newest(string owner) => tools.Store.First($"""
        select max(id) from room_note where board = {owner} and writer <> {owner}
        """)?.Number(0) ?? 0;

    /// <summary>
    /// Runs one of the upserts on the user's own board row and gives the answer they share.
    /// </summary>
    JToken Set(ServerRequest request, Sql statement)
    {
        tools.Store.Run(statement);
        return new JObject { ["owner"] = request.User };
    }

    /// <summary>
    /// The id is the primary key, so a statement changes one row or none; none means that the note
    /// is missing or not theirs to change.
    /// </summary>
    static JToken Mine(ServerRequest request, int changed) => changed == 1
        ? new JObject { ["note_id"] = Sign + IdOf(request) } : throw NoNote();

    /// <summary>
    /// Takes "n12" and "12" alike as 12. An empty or unreadable id is answered like a note that is
    /// gone.
    /// </summary>
    static long IdOf(ServerRequest request) => long.TryParse(request.TextOr("note_id", "", 24).TrimStart(Sign[0]), out var id) ? id : throw NoNote();

    static ServerError NoNote() => new(ServerError.NotFound, "room_conflict_gone");

    static int Flag(ServerRequest request, string key) => request.Number(key) == 1 ? 1 : 0;
}
