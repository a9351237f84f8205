/*
 * Stores the pictures and titles of photo walls, each wall known by its room and its own id. Show
 * reads a wall; whatever alters one goes through Change, which checks the owner, runs the given
 * action, tells the room and answers with the wall as it now is. An action that throws stops the
 * rest, so the room hears nothing of it.
 */
using System.Linq;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Pictures on the photo walls of rooms.</summary>
sealed class PhotoWallArea : IServerArea
{
    /// <summary>
    /// Counted for each wall, not for the room.
    /// </summary>
    const int MostPictures = 100;
    readonly ServerTools tools;
    readonly RoomStore rooms;
    readonly RoomNews news;

    public PhotoWallArea(ServerTools tools, RoomStore rooms)
    {
        (this.tools, this.rooms, news) = (tools, rooms, new(tools, rooms));
        // Addresses are stored through Files.Relative and made absolute again when shown.
        tools.Store.Run($"""
            create table if not exists wall_picture(id integer primary key, space text not null, wall text not null, user text not null,
            url text not null, pinned integer not null default 0)
            """);
        tools.Store.Run($"create index if not exists wall_picture_of on wall_picture(space, wall)");
        // A wall without a row has no title yet, and Show gives an empty one.
        tools.Store.Run($"""
            create table if not exists wall_title(space text not null, wall text not null, title text not null,
            primary key(space, wall)) without rowid
            """);
    }

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/userspace/imagewall/carousel", r => Show(r.Id("space_id"), r.Id("wall_id")));
        routes.Json("api/proxy/userspace/imagewall/add", Add, once: true);
        routes.Json("phone/wall/title", r => Change(r, (space, wall) =>
            tools.Store.Run($"""
                insert into wall_title values({space}, {wall}, {r.TextOr("title", "", 60)}) on conflict do update set title = excluded.title
                """)));
        // Room and wall stand in the condition beside the id, so owning one room gives no hold on
        // pictures in another. An id that isn't on this wall changes nothing, and the wall is
        // still returned.
        routes.Json("phone/wall/pin", r => Change(r, (space, wall) =>
            tools.Store.Run($"""
                update wall_picture set pinned = {(r.Number("pinned") == 1 ? 1 : 0)}
                where space = {space} and wall = {wall} and id = {r.Number("image_id")}
                """)));
        routes.Json("phone/wall/delete", r => Change(r, (space, wall) => tools.Store.Run($"""
            delete from wall_picture where space = {space} and wall = {wall} and id = {r.Number("image_id")}
            """)));
    }

    /// <summary>Pinned pictures first, then the newest.</summary>
    JObject Show(string space, string wall)
    {
        // "pinned" is 0 or 1, so descending order puts pinned pictures in front; ids grow, so the
        // higher one is newer.
        var pictures = tools.Store.Rows($"""
            select id, url, pinned from wall_picture where space = {space} and wall = {wall} order by pinned desc, id desc
            """);
        return new()
        {
            ["num"] = pictures.Count,
            ["title"] = tools.Store.First($"select title from wall_title where space = {space} and wall = {wall}")?.Text(0) ?? "",
            ["max"] = MostPictures,
            ["image_list"] = new JArray(pictures.Select(row => new JObject
            {
                ["image_id"] = row.Number(0).ToString(),
                ["image_url"] = tools.Files.Absolute(row.Text(1)),
                ["is_top"] = row.Number(2),
            })),
        };
    }

    JToken Add(ServerRequest request) => Change(request, (space, wall) =>
    {
        // Anything but an array counts as no pictures. Empty paths and those of 2000 characters or
        // more are dropped without an error.
        var paths = (request.Parameters["image_path"] as JArray ?? [])
            .Select(path => path.ToString()).Where(path => path.Length is > 0 and < 2000).ToArray();
        var there = tools.Store.First($"select count(*) from wall_picture where space = {space} and wall = {wall}")!.Value.Number(0);
        // All of them go up or none: with 98 there, two more fit, but three would make 101 and are
        // refused before the first insert.
        if (there + paths.Length > MostPictures) throw new ServerError(ServerError.Malformed, "room_conflict_full");
        foreach (var path in paths) tools.Store.Run($"""
            insert into wall_picture(space, wall, user, url) values({space}, {wall}, {request.User}, {tools.Files.Relative(path)})
            """);
    });

    /// <summary>Only who owns the room hangs pictures there.</summary>
    JToken Change(ServerRequest request, System.Action<string, string> change)
    {
        // Owns is asked before the action runs, since the actions themselves don't look at who is
        // asking.
        var (space, wall) = (request.Id("space_id"), request.Id("wall_id"));
        if (!rooms[space].Owns(request.User)) throw new ServerError(ServerError.NotFound, "room_conflict_not_yours");
        change(space, wall);
        // Comes after the change, so that whoever reads the wall on this news finds it already
        // altered.
        news.Tell(space, request.User, "PropsPhotoWall", new() { ["object_id"] = wall });
        return Show(space, wall);
    }
}
