/*
 * Keeps what users put on things, one row for each thing in a space, and lists, replaces and
 * removes it. A write first settles whether the user may touch the thing, then changes the row,
 * and only then tells the others in the space. The list and the news are both built by Content, so
 * viewers get the same shape either way. File addresses are stored relative and made absolute on
 * the way out.
 */
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people put into things of a room: texts on boards, pictures in frames.</summary>
sealed class PropArea : IServerArea
{
    const string Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
    const int LongestExtras = 20_000;
    readonly ServerTools tools;
    readonly RoomStore rooms;
    readonly RoomNews news;
    readonly Discs records;

    /// <summary>
    /// The primary key of space and object is what the upsert in Update runs into, so a thing has
    /// one content at a time.
    /// </summary>
    public PropArea(ServerTools tools, RoomStore rooms)
    {
        (this.tools, this.rooms, news, records) = (tools, rooms, new(tools, rooms), new(tools.Catalogue, tools.Files));
        tools.Store.Run($"""
            create table if not exists prop_content(
                space text not null, object text not null, user text not null, content text not null, extra text not null, type integer not null, primary key(space, object)) without rowid
            """);
    }

    public void Map(Routes routes)
    {
        routes.Json(Contents + "list", List);
        routes.Json(Contents + "update", Update);
        routes.Json(Contents + "clean", Clean);
        routes.Json("phone/records", _ => new JObject { ["list"] = records.Describe() });
    }

    /// <summary>Of the things asked for, or of all in the room.</summary>
    JToken List(ServerRequest request)
    {
        // The ids travel as one JSON text so that a single parameter can hold them all; '[]' means
        // that none were named, which lifts the filter in the query.
        var (space, things) = (request.TextOr("space_id", "", 64), Json.Text(new JArray(request.Ids("object_id"))));
        // Whoever may not look gets an empty list here, not an error.
        if (!rooms.Doors.IsRoom(space) && !rooms.Doors.Shows(request.Number("space_id"), request.User)) return new JObject { ["list"] = new JArray() };
        return new JObject
        {
            ["list"] = new JArray(tools.Store.Rows($"""
                    select object, content, extra, client, at, type from prop_content where space = {space} and ({things} = '[]' or object in (select value from json_each({things})))
                    """)
                .Select(row => Content(space, row.Text(0), row.Text(1), row.Text(2), row.Text(3), row.Number(4), row.Number(5)))),
        };
    }

    /// <summary>Pictures and videos: their content is an address, which others must not make name a file of whoever looks at it.</summary>
    static bool IsFile(long type) => type is 3 or 4 or 8 or 11;

    const int Television = 8, RecordPlayer = 20;

    /// <summary>
    /// Expects the content as it is stored, with a relative path for the file types. A television
    /// also gets a still of its video as cover, a record player the description of its record, and
    /// a space without shared owners counts as personal.
    /// </summary>
    JObject Content(string space, string thing, string content, string extra, string client, long at, long type) => new()
    {
        ["object_id"] = thing,
        ["content"] = IsFile(type) ? tools.Files.Absolute(content) : content,
        ["content_extra"] = type == Television ? new JObject(Json.Object(extra)) { ["video_cover_path"] = tools.Files.Absolute(tools.Files.StillOf(content)) } : Json.Object(extra),
        ["content_client"] = Json.Object(client),
        ["content_title"] = "",
        ["audit_business_id"] = "",
        ["scene_type"] = (rooms.Shared.Owners(space) == null ? Room.Personal : Room.Couple).ToString(),
        ["space_id"] = space,
        ["update_at"] = at,
        ["music_info"] = type == RecordPlayer ? records.Describe(content) : [],
    };

    /// <summary>Things belong to who wrote on them, and to whose room it is.</summary>
    JToken Update(ServerRequest request)
    {
        // Without a space_id the user's own id is taken, which is also the id of their room. The
        // time is read once, so the row, the news and the audit id all agree.
        var (space, thing, now) = (request.TextOr("space_id", request.User, 64), request.Id("object_id"), tools.NowMs);
        MayChange(space, thing, request.User);
        var type = request.Number("object_type");
        var content = request.TextOr("content", "");
        // The stored form has to be relative because Content makes it absolute again for each
        // reply.
        if (IsFile(type)) content = tools.Files.Relative(content);
        var extra = Json.Text(Json.Object(request.Parameters["content_extra"]));
        var client = Json.Text(Json.Object(request.Parameters["content_client"]));
        // The limit is on both texts together: 12,000 and 9,000 characters are refused although
        // each would fit alone.
        if (extra.Length + client.Length > LongestExtras) throw new ServerError(ServerError.Malformed, "the content is too long");
        // A new thing is inserted. An existing row is overwritten only if the user wrote it or
        // owns the space; otherwise the where clause leaves it alone, no row counts as changed,
        // and the check below throws before any news goes out.
        var changed = tools.Store.Run($"""
            insert into prop_content(space, object, user, content, extra, type, client, at) values({space}, {thing}, {request.User}, {content}, {extra}, {type}, {client}, {now})
            on conflict do update set user = excluded.user, content = excluded.content, extra = excluded.extra, type = excluded.type, client = excluded.client, at = excluded.at
                where user = excluded.user or {Owns(space, request.User)}
            """);
        if (changed != 1) throw NotYours();
        news.Tell(space, request.User, "PropsImageBoard", Content(space, thing, content, extra, client, now, type));
        return new JObject
        {
            ["code"] = 0, ["status"] = "success", ["reason"] = "", ["result"] = "", ["audit_business_id"] = $"{space}_{thing}_{now}",
        };
    }

    JToken Clean(ServerRequest request)
    {
        var (space, thing) = (request.TextOr("space_id", request.User, 64), request.Id("object_id"));
        // No row is deleted both when the thing is empty and when its content is somebody else's,
        // so both end in the same error.
        if (tools.Store.Run($"""
            delete from prop_content where space = {space} and object = {thing} and (user = {request.User} or {Owns(space, request.User)})
            """) != 1) throw NotYours();
        // The space may also be the id of a post, whose own record then loses the picture if it
        // names this thing. The case keeps json_extract away from empty text, which is not valid
        // JSON and would fail the statement.
        tools.Store.Run($"""
            update post set acted = json_remove(acted, '$.show.props_data.image_url')
            where id = {space} and user = {request.User} and case when acted <> '' then json_extract(acted, '$.show.props_id') end = {thing}
            """);
        news.Tell(space, request.User, "PropsDelImageBoard", Content(space, thing, "", "", "", tools.NowMs, 0));
        return new JObject { ["object_id"] = thing };
    }

    bool Owns(string space, string user) => rooms.OwnersOf(space).Contains(user);

    /// <summary>What stands in a room is for its owner, and for who brought it there.</summary>
    void MayChange(string space, string thing, string user)
    {
        // An owner passes for any thing. Others pass only in a room, and only for a thing that is
        // there and theirs; a missing thing gives null, which matches no user.
        if (!Owns(space, user) && (!rooms.Doors.IsRoom(space) || rooms[space].Thing(thing)?.Owner != user)) throw NotYours();
    }

    static ServerError NotYours() => new(ServerError.NotFound, "nothing of yours there");
}
