/*
 * Keeps two kinds of words left in a room: murmurs, which use up a shell that the writer owns and
 * are listed for a day, and lines, which stay until deleted. List reads both. Adding or deleting
 * either changes the table first and then tells the room through RoomNews, with operate_type 1 for
 * added and 2 for removed. The writer or an owner of the room may delete. A murmur keeps the
 * object id of the shell it came from, and that id is its key in the table.
 */
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Murmurs float in a room for a day. Each comes out of a shell, which is gone then.</summary>
sealed class MurmurArea : IServerArea
{
    const string Space = "api/proxy/userspace/";
    const int Longest = 160, Most = 6, MostLines = 50, Largest = 2;
    /// <summary>
    /// In milliseconds, 86,400,000 in all. Age is judged when listing; nothing here deletes a
    /// murmur for being old.
    /// </summary>
    const long Lasts = 24 * 3_600_000;

    readonly ServerTools tools;
    readonly RoomStore rooms;
    readonly RoomNews news;
    readonly RoomCards cards;

    public MurmurArea(ServerTools tools, RoomStore rooms)
    {
        (this.tools, this.rooms, news, cards) = (tools, rooms, new(tools, rooms), new(tools));
        tools.Store.Run($"""
            create table if not exists murmur(object text primary key, space text not null, user text not null, content text not null, at integer not null) without rowid
            """);
        tools.Store.Run($"create index if not exists murmur_of on murmur(space, at)");
        tools.Store.Run($"create table if not exists room_line(id integer primary key, space text not null, user text not null, content text not null)");
    }

    public void Map(Routes routes)
    {
        routes.Json(Space + "content/listv2", List);
        routes.Json(Space + "mutter/add", Add, once: true);
        routes.Json(Space + "mutter/delete", Delete, once: true);
        routes.Json(Space + "bubble/add", AddLine, once: true);
        routes.Json(Space + "bubble/delete", DeleteLine, once: true);
    }

    JToken List(ServerRequest request)
    {
        var space = request.Id("space_id");
        return new JObject
        {
            ["bubble_list"] = new JArray(tools.Store.Rows($"select id, user, content from room_line where space = {space} order by id desc limit {MostLines}")
                .Select(row => Line(space, row.Number(0), row.Text(1), row.Text(2)))),
            ["mutter_list"] = new JArray(tools.Store.Rows($"""
                select object, user, content, scale, asset from murmur where space = {space} and at > {tools.NowMs - Lasts} order by at desc limit {Most}
                """).ToList().Select(row => Describe(space, row.Text(0), row.Text(4), row.Text(1), row.Text(2), row.Fraction(3)))),
        };
    }

    static JObject Line(string space, long id, string writer, string content) =>
        new() { ["bubble_id"] = id.ToString(CultureInfo.InvariantCulture), ["space_id"] = space, ["userid"] = writer, ["content"] = content };

    /// <summary>A line that stays until somebody takes it away.</summary>
    JToken AddLine(ServerRequest request)
    {
        var (user, space, words) = (request.User, request.Id("space_id"), request.Text("content", Longest).Trim());
        // Comes before the insert, so that a refusal by exception leaves nothing behind.
        rooms.Doors.Admit(user, space);
        if (words == "") throw new ServerError(ServerError.Malformed, "nothing to say");
        tools.Store.Run($"insert into room_line(space, user, content) values({space}, {user}, {words})");
        // SQLite gives the id of the last row inserted on this connection, so no other insert may
        // come between.
        var line = Line(space, tools.Store.First($"select last_insert_rowid()")!.Value.Number(0), user, words);
        // The line is copied, so operate_type goes into the news but not into the answer.
        news.Tell(space, user, "BubbleChange", new(line) { ["operate_type"] = 1 });
        return line;
    }

    JToken DeleteLine(ServerRequest request)
    {
        var id = request.Number("bubble_id");
        // The row is read before it is deleted, because the news needs its space and writer. An
        // unknown id and somebody else's line give the same error.
        if (tools.Store.First($"select space, user from room_line where id = {id}") is not { } line || line.Text(1) != request.User && !rooms[line.Text(0)].Owns(request.User))
            throw new ServerError(ServerError.NotFound, "nothing of yours there");
        tools.Store.Run($"delete from room_line where id = {id}");
        news.Tell(line.Text(0), request.User, "BubbleChange", new(Line(line.Text(0), id, line.Text(1), "")) { ["operate_type"] = 2 });
        return new JObject { ["bubble_id"] = id };
    }

    JObject Describe(string space, string thing, string asset, string writer, string content, double scale = 1)
    {
        // The writer's card is asked for as the writer sees it, so the result doesn't depend on
        // who is reading. Without a card the name and picture are null.
        var card = cards.Of(writer, writer);
        return new()
        {
            ["mutter_id"] = thing, ["object_id"] = thing, ["asset_id"] = asset, ["space_id"] = space, ["userid"] = writer, ["content"] = content,
            ["content_client"] = new JObject { ["scale"] = scale.ToString("0.00", CultureInfo.InvariantCulture) }, ["nickname"] = card?["nickname"], ["profile"] = card?["profile"],
            ["content_extra"] = new JObject { ["content_id"] = thing },
        };
    }

    JToken Add(ServerRequest request)
    {
        var (user, space, thing, words) = (request.User, request.Id("space_id"), request.Id("object_id"), request.Text("content", Longest).Trim());
        // An object id that is no number, or a thing the caller doesn't own, gives null and is
        // refused below before anything is used up.
        var asset = long.TryParse(thing, out var shell) ? tools.Store.First($"select asset from owned where object_id = {shell} and user = {user}")?.Text(0) : null;
        if (words == "" || asset == null || rooms.Pieces[asset]?.Kind != "lullen") throw new ServerError(ServerError.Malformed, "nothing to murmur with");
        var held = Json.Object(request.Parameters["content_client"]).Get("scale", "");
        // A scale that can't be read or lies outside 1 to 2 becomes 1 and is not moved to the
        // nearest end: 1.5 stays, 3 gives 1.
        var scale = double.TryParse(held, NumberStyles.Float, CultureInfo.InvariantCulture, out var told) && told is >= 1 and <= Largest ? told : 1;
        tools.Store.Run($"delete from owned where object_id = {shell} and user = {user}");
        tools.Store.Run($"insert into murmur(object, space, user, content, at, scale, asset) values({thing}, {space}, {user}, {words}, {tools.NowMs}, {scale}, {asset})");
        var murmur = Describe(space, thing, asset, user, words, scale);
        Tell(user, murmur, 1);
        return murmur;
    }

    /// <summary>By who wrote it, or whose room it is.</summary>
    JToken Delete(ServerRequest request)
    {
        var (user, space, thing) = (request.User, request.Id("space_id"), request.Id("object_id"));
        // The writer has to be read before the row goes, since the news names them. Matching the
        // space too keeps the owner check on the room the murmur is really in.
        var writer = tools.Store.First($"select user from murmur where object = {thing} and space = {space}")?.Text(0);
        if (writer == null || writer != user && !rooms[space].Owns(user)) throw new ServerError(ServerError.NotFound, "nothing of yours there");
        tools.Store.Run($"delete from murmur where object = {thing}");
        Tell(user, Describe(space, thing, "", writer, ""), 2);
        return new JObject { ["object_id"] = thing };
    }

    void Tell(string user, JObject murmur, int operation) =>
        news.Tell((string)murmur["space_id"], user, "MurmurChange", new(murmur) { ["operate_type"] = operation });
}
