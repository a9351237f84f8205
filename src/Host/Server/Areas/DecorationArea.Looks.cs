/*
 * Keeps copies of furnished rooms as JSON text in room_look, and one outside picture for each room
 * in room_cover. The constructor in the other part of the class calls PrepareLooks and its Map
 * calls MapLooks, so the tables exist before a route can run. Looks belong to the user who saved
 * them: reading, changing and deleting all match id and user together, and a look of somebody else
 * is answered like one that doesn't exist. Detail compares a kept room with the furniture the user
 * owns now, to tell the phone which pieces can fill it.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Whole rooms that people keep, to furnish theirs like that again.</summary>
sealed partial class DecorationArea
{
    const string Kept = "api/proxy/economy-go/userspace/";
    /// <summary>
    /// For each user; checked only when a new row would be added.
    /// </summary>
    const int MostLooks = 30;

    void PrepareLooks()
    {
        // The whole room lies in content as text, and Keep compares that text to recognise a room
        // it already has.
        tools.Store.Run($"""
            create table if not exists room_look(id integer primary key, user text not null, picture text not null, content text not null, at integer not null)
            """);
        // The space is the key, so a room has at most one cover, and Cover can replace it with an
        // upsert.
        tools.Store.Run($"create table if not exists room_cover(space text primary key, picture text not null) without rowid");
    }

    void MapLooks(Routes routes)
    {
        routes.Json(Kept + "save", Keep, once: true);
        routes.Json(Kept + "update", Update);
        routes.Json(Kept + "detail", Detail);
        // One deleted row means that the look was there and was the user's own; with none the
        // answer is NoLook.
        routes.Json(Kept + "delete", r => tools.Store.Run($"delete from room_look where id = {r.Number("space_id")} and user = {r.User}") == 1
            ? new JObject { ["space_id"] = r.Number("space_id").ToString() }
            : throw NoLook(), once: true);
        routes.Json("api/proxy/userspace/updatespaceimage", Cover);
    }

    static ServerError NoLook() => new(ServerError.NotFound, "no such look");

    /// <summary>
    /// Refuses a missing user_space and also one that is not an object, so callers always hold a
    /// real room.
    /// </summary>
    static JObject RoomIn(ServerRequest request) =>
        request.Parameters["user_space"] as JObject ?? throw new ServerError(ServerError.Malformed, "user_space is missing");

    /// <summary>
    /// Tries to find the same content first and only then counts. So a user who already has 30
    /// looks can still save one of them again with a new picture, and gets its old id back.
    /// </summary>
    JToken Keep(ServerRequest request)
    {
        // Sameness is that of the serialised text: the same furniture written in another order is
        // another look.
        var (picture, content) = (tools.Files.Relative(request.TextOr("thumb_path", "")), Json.Text(RoomIn(request)));
        // The same room once more is the same look, also in another picture.
        if (tools.Store.First($"update room_look set picture = {picture} where user = {request.User} and content = {content} returning id") is { } kept)
            return new JObject { ["space_id"] = kept.Number(0).ToString(), ["thumb_path"] = picture };
        // With 29 looks the next is stored as the 30th; with 30 it is refused.
        if (tools.Store.First($"select count(*) from room_look where user = {request.User}")!.Value.Number(0) >= MostLooks)
            throw new ServerError(ServerError.Malformed, "room_looks_full");
        // The insert hands back its new id in the same statement, which is why First is used here
        // and not Run.
        var id = tools.Store.First($"""
            insert into room_look(user, picture, content, at) values({request.User}, {picture}, {content}, {tools.NowMs}) returning id
            """)!.Value.Number(0);
        return new JObject { ["space_id"] = id.ToString(), ["thumb_path"] = picture };
    }

    /// <summary>
    /// Replaces picture and content together and leaves "at" as it was. It doesn't search for equal
    /// looks as Keep does, so two ids may end up with the same content.
    /// </summary>
    JToken Update(ServerRequest request)
    {
        var picture = tools.Files.Relative(request.TextOr("thumb_path", ""));
        return tools.Store.Run($"""
            update room_look set picture = {picture}, content = {Json.Text(RoomIn(request))} where id = {request.Number("space_id")} and user = {request.User}
            """) == 1 ? new JObject { ["space_id"] = request.Number("space_id").ToString() } : throw NoLook();
    }

    /// <summary>
    /// Page calls this for the looks menu, since looks are rows of a table and not pieces of the
    /// catalogue. The newest id comes first, and all come at once.
    /// </summary>
    JObject LooksOf(string user)
    {
        var rows = tools.Store.Rows($"select id, picture from room_look where user = {user} order by id desc");
        var page = goods.List(rows.Select(row => new JObject
        {
            ["card_id"] = row.Number(0).ToString(), ["card_type"] = "user_space", ["thumb_path"] = row.Text(1), ["item_list"] = new JArray(), ["tags"] = new JArray(),
        }));
        page["menu_id"] = Looks;
        // The stored pictures are relative paths, so the phone needs this address to go with them.
        page["userspace_domain"] = tools.Files.Address;
        return page;
    }

    /// <summary>With what the user has of it: things that stand elsewhere count as taken.</summary>
    JToken Detail(ServerRequest request)
    {
        // The picture is column 0 and the content column 1 of this row; both are used further
        // down.
        if (tools.Store.First($"select picture, content from room_look where id = {request.Number("space_id")} and user = {request.User}") is not { } row)
            throw NoLook();
        // The kept text becomes JSON again, both to search it for assets and to send it back as
        // space_info.
        var room = Json.Object(row.Text(1));
        var (owned, places) = (goods.OwnedBy(request.User), FurnitureGoods.PlacesOf(tools.Store, request.User));
        // It is used in the room where one is.
        var here = rooms.WhereIs(request.User) is { } seen && rooms.OwnersOf(seen).Contains(request.User) ? seen : request.User;
        var (objects, assets) = (new JObject(), new JObject());
        // A room may hold the same asset many times; each is answered once, with all its free
        // pieces. An asset the user doesn't own still gets an entry, with an empty list.
        foreach (var asset in AssetsIn(room).Distinct())
        {
            // A piece is free when it stands nowhere or already stands in the room that is being
            // furnished. Of three owned sofas, one in no room, one here and one in another room,
            // the first two are listed.
            var free = owned[asset].Select(id => id.ToString()).Where(id => !places.TryGetValue(id, out var space) || space == here).ToArray();
            objects[asset] = new JArray(free);
            assets[asset] = new JObject
            {
                ["type"] = goods.ByAsset(asset)?.Price > 0 ? "sku" : "free",
                ["object_list"] = new JArray(free.Select(id => new JObject { ["object_id"] = id, ["is_used"] = false, ["scene_type"] = 0 })),
            };
        }
        return new JObject
        {
            ["space_id"] = request.Number("space_id").ToString(), ["old_to_new"] = false, ["thumb_path"] = row.Text(0), ["space_info"] = room,
            ["asset_object_map"] = objects, ["asset_info"] = assets, ["need_update"] = false, ["is_suit"] = false, ["user_avatar_infos"] = new JArray(),
        };
    }

    /// <summary>
    /// Looks at every object at any depth, the room itself included, so it doesn't depend on how
    /// the phone nests its furniture. Repeats are kept; Detail removes them.
    /// </summary>
    static IEnumerable<string> AssetsIn(JObject room) =>
        room.DescendantsAndSelf().OfType<JObject>().Select(thing => thing.Get("asset_id", "")).Where(id => id != "");

    /// <summary>How a room looks from outside.</summary>
    JToken Cover(ServerRequest request)
    {
        var (space, picture) = (request.Id("space_id"), tools.Files.Relative(request.Text("user_space_image")));
        // The check must come before the upsert, which would replace the picture of any room it is
        // given.
        if (!rooms.OwnersOf(space).Contains(request.User)) throw new ServerError(ServerError.NotFound, "room_conflict_not_yours");
        tools.Store.Run($"insert into room_cover values({space}, {picture}) on conflict do update set picture = excluded.picture");
        return new JObject { ["space_id"] = space };
    }
}
