/*
 * Keeps everybody's own list of friends in the table friend and answers questions about names,
 * pictures and presence. A row belongs to one side, so a note, a best friend mark or a block set
 * by one person leaves the other's row alone. A row with since = 0 is a stranger, there only
 * because of a block. Routes that change a row hand the number of rows touched to Change, which
 * answers with the id or throws.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Who is whose friend, and what they call each other.</summary>
sealed class FriendArea : IServerArea
{
    const int NormalAccount = 100;
    readonly ServerTools tools;
    readonly Couples couples;

    public FriendArea(ServerTools tools, Couples couples)
    {
        (this.tools, this.couples) = (tools, couples);
        tools.Store.Run($"""
            create table if not exists friend(
                user text not null, friend text not null, notename text not null default '', is_bff integer not null default 0,
                blocked integer not null default 0, since integer not null, primary key(user, friend)) without rowid
            """);
    }

    /// <summary>Who has blocked whom.</summary>
    public event System.Action<string, string> Blocked;

    public void Map(Routes routes)
    {
        routes.Json("friends/friends/friends/showfriendsstatus", AccountStates);
        routes.Json("phone/friends", List);
        routes.Json("phone/online", Online);
        // The update runs while the arguments are evaluated, so Change gets its row count. SQLite
        // counts matched rows, so setting the same name again still gives 1 and succeeds.
        routes.Json("phone/friends/rename", r => Change(r, tools.Store.Run($"update friend set notename = {Names.Clean(r.TextOr("notename", "", 60))} where user = {r.User} and friend = {r.Id("user_id")}")));
        routes.Json("phone/friends/bff", r => Change(r, tools.Store.Run($"update friend set is_bff = {(r.Number("is_bff") == 1 ? 1 : 0)} where user = {r.User} and friend = {r.Id("user_id")}")));
        routes.Json("phone/friends/block", Block);
    }

    /// <summary>Nobody belongs together with whom they have blocked.</summary>
    JToken Block(ServerRequest request)
    {
        // Selecting from user yields no row for an unknown id or for oneself, and Change then
        // throws before a couple is ended or Blocked is raised. On unblocking, a stranger's row is
        // deleted (1 + 0) and a friend's is updated (0 + 1), so both sums are 1; without a row the
        // sum is 0 and the request fails.
        var (me, other, isBlocked) = (request.User, request.Id("user_id"), request.Number("block") == 1);
        // A stranger stands among the friends only as long as they are blocked.
        var changed = Change(request, isBlocked
            ? tools.Store.Run($"insert into friend(user, friend, blocked, since) select {me}, id, 1, 0 from user where id = {other} and id <> {me} on conflict(user, friend) do update set blocked = 1")
            : tools.Store.Run($"delete from friend where user = {me} and friend = {other} and since = 0") + tools.Store.Run($"update friend set blocked = 0 where user = {me} and friend = {other}"));
        if (!isBlocked) return changed;
        if (couples.Of(me) == other) couples.End(me, other);
        Blocked?.Invoke(me, other);
        return changed;
    }

    /// <summary>
    /// Ids without a row in user are left out, so the answer can be shorter than the request. A
    /// stored status of 0 goes out as 100, any other as it is.
    /// </summary>
    JToken AccountStates(ServerRequest request) => new JObject
    {
        ["data"] = new JArray(request.Ids("friends_userids")
            .Select(id => (Id: id, Row: tools.Store.First($"select nickname, avatar, status from user where id = {id}")))
            .Where(user => user.Row != null)
            .Select(user => new JObject
            {
                ["userid"] = request.User,
                ["friends_userid"] = user.Id,
                ["nickname"] = user.Row!.Value.Text(0),
                ["profile"] = tools.Files.Absolute(user.Row.Value.Text(1)),
                ["friends_status"] = user.Row.Value.Number(2) is 0 ? NormalAccount : user.Row.Value.Number(2),
            })),
    };

    /// <summary>The friends' records, all or those with the ids.</summary>
    JToken List(ServerRequest request)
    {
        // Without the parameter wanted stays null and every row passes. The filter runs after the
        // query and keeps its order: best friends first, then by note or, where that is empty, by
        // nickname. Blocked strangers are listed too, marked by IsBlocked.
        var wanted = request.Parameters.ContainsKey("userIds") ? request.Ids("userIds").ToHashSet() : null;
        return new JArray(tools.Store.Rows($"""
                select f.friend, u.nickname, f.notename, u.avatar, f.is_bff, f.since, f.blocked, u.brief, u.pictures from friend f join user u on u.id = f.friend
                where f.user = {request.User} order by f.is_bff desc, coalesce(nullif(f.notename, ''), u.nickname) collate nocase
                """)
            .Where(row => wanted == null || wanted.Contains(row.Text(0)))
            .Select(row => new Friend(row.Text(0), row.Text(1), tools.Files.Absolute(row.Text(3)), row.Text(7))
            {
                Note = row.Text(2),
                Standing = tools.Files.Absolute(Json.Object(row.Text(8)).Get("apose", "")),
                Since = row.Number(5),
                IsBest = row.Number(4) == 1,
                IsBlocked = row.Number(6) == 1,
            }.Write()));
    }

    JToken Online(ServerRequest request) => new JArray(request.Ids("user_ids").Select(id => Seen(tools, id, request.User)));

    /// <summary>
    /// Viewers count as here to themselves, whatever Presence says. The stamp is the time of the
    /// answer, not of a last visit.
    /// </summary>
    internal static JObject Seen(ServerTools tools, string id, string viewer) => new()
    {
        ["user_id"] = id,
        ["status"] = id == viewer || Presence.IsHere(tools, id) ? 1 : 0,
        ["timestamp"] = tools.NowMs,
    };

    /// <summary>
    /// user and friend form the primary key, so a change touches at most one row, and 0 means there
    /// was none.
    /// </summary>
    static JToken Change(ServerRequest request, int rows) =>
        rows == 1 ? new JObject { ["user_id"] = request.Id("user_id") } : throw new ServerError(ServerError.NotFound, "no such friend");
}
