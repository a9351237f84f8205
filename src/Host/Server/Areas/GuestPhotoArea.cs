/*
 * Keeps photos that guests take of a room and shows them to who lives there, grouped by the visit
 * they were taken on. Take draws the room on the server, saves the picture, ties a room_photo row
 * to the guest's latest visit and tells the room's owners. List then pages through the visits that
 * have photos, See marks those of one visit as seen, and Delete removes one; these three pass
 * through Own first. Delete and the trimming in Take share Forget. Look stands apart: it draws the
 * caller's own room and stores no row.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Photos that guests took in somebody's room. Only who lives there sees them.</summary>
sealed class GuestPhotoArea : IServerArea
{
    const string Moment = "api/proxy/userspace/moment/";
    const int Most = 120, LargestPage = 50;

    readonly ServerTools tools;
    readonly RoomStore rooms;
    readonly RoomCards cards;
    readonly FormerPictures former;

    public GuestPhotoArea(ServerTools tools, RoomStore rooms)
    {
        (this.tools, this.rooms, cards, former) = (tools, rooms, new(tools), new(tools));
        tools.Store.Run($"""
            create table if not exists room_photo(id integer primary key, visit integer not null, space text not null, picture text not null, at integer not null, seen integer not null default 0)
            """);
        tools.Store.Run($"create index if not exists room_photo_of on room_photo(space, visit)");
    }

    public void Map(Routes routes)
    {
        routes.Json(Moment + "list", List);
        routes.Json(Moment + "delete", Delete, once: true);
        routes.Json(Moment + "resetnum", See);
        routes.Json("phone/room/photo", Take);
        routes.Json("phone/room/picture", Look);
    }

    JToken List(ServerRequest request)
    {
        var space = request.TextOr("space_id", request.User, 64);
        Own(request, space);
        var count = (int)Math.Clamp(request.Number("num", 10), 1, LargestPage);
        // Without a last_id above zero the page starts at the newest visit. Sending back the -1
        // that marks the end would therefore start over.
        var before = request.Number("last_id") is > 0 and var last ? last : long.MaxValue;
        // Visits without photos are left out before the limit, so they take no room on the page.
        var visits = tools.Store.Rows($"""
            select v.id, v.user, v.at from room_visit v where v.space = {space} and v.id < {before}
            and exists (select 1 from room_photo p where p.visit = v.id) order by v.id desc limit {count}
            """);
        // A full page gives the id of its oldest visit to go on from; a shorter one gives -1. If
        // exactly count visits were left, one more page follows, empty.
        return new JObject
        {
            ["last_id"] = visits.Count == count ? visits[^1].Number(0) : -1,
            ["cdn_domain"] = tools.Files.Address,
            ["list"] = new JArray(visits.Select(visit => Describe(request.User, visit))),
        };
    }

    JObject Describe(string viewer, Row visit)
    {
        // The visit's columns are read by position: id, user, time. The visit_time is how long ago
        // it was, in whole seconds: 90,500 ms gives 90, and a time ahead of the clock gives 0.
        var photos = tools.Store.Rows($"select id, picture, at, seen from room_photo where visit = {visit.Number(0)} order by id");
        var card = cards.Of(viewer, visit.Text(1)) ?? [];
        return new()
        {
            ["visit_id"] = visit.Number(0),
            ["userid"] = visit.Text(1),
            ["nickname"] = card["nickname"],
            ["profile"] = card["profile"],
            ["visit_time"] = Math.Max(0, tools.NowMs - visit.Number(2)) / 1000,
            ["unread_num"] = photos.Count(photo => photo.Number(3) == 0),
            ["moments_num"] = photos.Count,
            ["moment"] = new JObject
            {
                ["last_id"] = -1,
                ["list"] = new JArray(photos.Select(photo => new JObject
                {
                    ["moment_id"] = photo.Number(0), ["pic"] = photo.Text(1), ["action_type"] = 0, ["asset_name"] = "", ["create_at"] = photo.Number(2),
                })),
            },
        };
    }

    /// <summary>Only who lives there may say anything about them.</summary>
    void Own(ServerRequest request, string space)
    {
        // A null space means that the photo asked for doesn't exist. It gets the same error as
        // somebody else's room and has to be tested before the room is looked up.
        if (space == null || !rooms[space].Owns(request.User)) throw new ServerError(ServerError.NotFound, "room_conflict_not_yours");
    }

    JToken See(ServerRequest request)
    {
        var visit = request.Number("visit_id");
        Own(request, tools.Store.First($"select space from room_photo where visit = {visit}")?.Text(0));
        tools.Store.Run($"update room_photo set seen = 1 where visit = {visit}");
        return new JObject { ["visit_id"] = visit };
    }

    JToken Delete(ServerRequest request)
    {
        var id = request.Number("moment_id");
        var photo = tools.Store.Rows($"select id, picture, space from room_photo where id = {id}");
        Own(request, photo.Count > 0 ? photo[0].Text(2) : null);
        Forget(photo);
        return new JObject { ["moment_id"] = id };
    }

    /// <summary>
    /// Rows must have the id first and the picture second. The pictures are handed to former before
    /// the rows that name them go.
    /// </summary>
    void Forget(List<Row> photos)
    {
        former.Add(photos.Select(photo => photo.Text(1)));
        foreach (var photo in photos) tools.Store.Run($"delete from room_photo where id = {photo.Number(0)}");
    }

    /// <summary>A guest takes one of the room as it is just now, for whoever lives there.</summary>
    async Task<JToken> Take(ServerRequest request)
    {
        var (user, space) = (request.User, request.Id("space_id"));
        var room = rooms[space];
        // The guest has to be in the room and must not be one of its owners.
        if (room.Owns(user) || room.Person(user) == null) throw new ServerError(ServerError.NotFound, "room_conflict_outside");
        var visit = tools.Store.First($"select max(id) from room_visit where space = {space} and user = {user}")?.Number(0) ?? 0;
        var drawing = new RoomDrawing(room, rooms.Pieces, tools.Files, Standing);
        var photo = await Task.Run(drawing.Draw);
        var picture = tools.Files.Save(photo, "jpg");
        tools.Store.Run($"insert into room_photo(visit, space, picture, at) values({visit}, {space}, {picture}, {tools.NowMs})");
        // In SQLite a limit of -1 means none, so this skips the newest 120 and forgets the rest.
        // The new photo is already in: the 121st pushes out the oldest.
        Forget(tools.Store.Rows($"select id, picture from room_photo where space = {space} order by id desc limit -1 offset {Most}"));
        foreach (var owner in room.Owners) TellNew(owner, user);
        return new JObject { ["space_id"] = space };
    }

    /// <summary>One's own room as it is just now, drawn when somebody looks.</summary>
    JToken Look(ServerRequest request)
    {
        const int wide = 520, high = 330;
        // The caller's id serves as the room's. The name below holds the drawing's key but not the
        // size.
        var drawing = new RoomDrawing(rooms[request.User], rooms.Pieces, tools.Files, Standing);
        return new JObject { ["picture"] = tools.Files.Absolute(tools.Files.Promise($"room {drawing.Key}", "png", () => drawing.Whole(wide, high))) };
    }

    string Standing(string user) =>
        Json.Object(tools.Store.First($"select pictures from user where id = {user}")?.Text(0)).Get("entirety", "") is { Length: > 0 } path ? path : null;

    void TellNew(string owner, string guest) => tools.Push(owner, new Push.Call("UnityIM", "AllType", new JObject
    {
        ["messageId"] = "0", ["objectName"] = "QV:ServerToUnityBusinessIMMessage", ["conversationType"] = "system", ["targetId"] = owner,
        ["senderUserId"] = guest, ["sentStatus"] = "SENT", ["sentTime"] = tools.NowMs,
        ["content"] = new JObject { ["content"] = Json.Text(new JObject { ["msgName"] = "GetSpaceNewVisitor" }) },
    }));
}
