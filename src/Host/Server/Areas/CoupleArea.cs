/*
 * Lets two friends become a couple. Ask stores a request and rings the other, Answer uses it up,
 * and both lead to Join when the two agree. Join writes the couple and clears open requests; End
 * hands the parting to Couples. The tables couple and couple_ask are the shared state, and the
 * constructor creates them before any call can come.
 */
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Two friends who belong together: one asks, the other answers, and either may end it.</summary>
sealed class CoupleArea : IServerArea
{
    readonly ServerTools tools;
    readonly Couples couples;

    public CoupleArea(ServerTools tools, Couples couples)
    {
        (this.tools, this.couples) = (tools, couples);
        // A couple is two rows, one from each side. With the user as key, nobody can have two
        // partners.
        tools.Store.Run($"create table if not exists couple(user text primary key, partner text not null, since integer not null) without rowid");
        tools.Store.Run($"create table if not exists couple_ask(user text not null, partner text not null, at integer not null, primary key(user, partner)) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/couple", r => couples.Of(r.User) is { } partner ? couples.Write(r.User, partner) : new JObject { ["partner"] = "" });
        routes.Json("phone/couple/ask", Ask);
        routes.Json("phone/couple/answer", Answer);
        routes.Json("phone/couple/end", End);
    }

    JToken Ask(ServerRequest request)
    {
        var (me, other) = (request.User, request.Id("user_id"));
        // Friendship needs a row in both directions, and neither side may have blocked the other.
        if (me == other || tools.Store.First($"""
            select 1 from friend mine join friend theirs on theirs.user = mine.friend and theirs.friend = mine.user
            where mine.user = {me} and mine.friend = {other} and mine.blocked = 0 and theirs.blocked = 0
            """) == null) throw new ServerError(ServerError.NotFound, "couple_only_friends");
        if (couples.Of(me) != null || couples.Of(other) != null) throw new ServerError(ServerError.Malformed, "couple_taken");
        // If the other has already asked, asking back counts as a yes, and no second request is
        // stored.
        if (tools.Store.First($"select 1 from couple_ask where user = {other} and partner = {me}") != null) return Join(me, other);
        // Asking again only renews the time, but rings once more.
        tools.Store.Run($"insert into couple_ask values({me}, {other}, {tools.NowMs}) on conflict do update set at = excluded.at");
        tools.Push(other, new Push.Doorbell(me, Push.Doorbell.AsksToBelong));
        return new JObject { ["partner"] = "", ["asked"] = other };
    }

    JToken Answer(ServerRequest request)
    {
        var (me, other) = (request.User, request.Id("user_id"));
        // Deleting is also the check: no row removed means nobody asked. The request is gone
        // whatever the answer, so a second answer fails.
        if (tools.Store.Run($"delete from couple_ask where user = {other} and partner = {me}") == 0) throw new ServerError(ServerError.NotFound, "couple_not_asked");
        // A yes that comes after either has found somebody else falls through and is told to the
        // other as a no.
        if (request.Number("agree") == 1 && couples.Of(me) == null && couples.Of(other) == null) return Join(me, other);
        tools.Push(other, new Push.Doorbell(me, Push.Doorbell.SaysNo));
        return new JObject { ["partner"] = "" };
    }

    JToken Join(string me, string other)
    {
        tools.Store.Run($"insert into couple values({me}, {other}, {tools.NowMs}), ({other}, {me}, {tools.NowMs})");
        // Requests to and from third persons go too, since neither of the two is free any more.
        tools.Store.Run($"delete from couple_ask where user in ({me}, {other}) or partner in ({me}, {other})");
        couples.Tell(me, other, "QV:SigningToken", new JObject { ["status"] = "6" });
        tools.Push(other, new Push.Doorbell(me, Push.Doorbell.SaysYes));
        return couples.Write(me, other);
    }

    JToken End(ServerRequest request)
    {
        if (couples.Of(request.User) is not { } other) throw new ServerError(ServerError.NotFound, "couple_none");
        couples.End(request.User, other);
        return new JObject { ["partner"] = "" };
    }
}
