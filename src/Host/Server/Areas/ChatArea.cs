/*
 * Handles private chats between two users: sending and reading messages, telling the partner about
 * typing and presence, and choosing backgrounds. Messages go through Chats, while read marks, the
 * list of chats and the backgrounds are worked out here in SQL. Calls that name a targetId pass
 * through Partner first, which refuses unknown users and the caller. Typing and presence are only
 * pushed, not stored, and share Tell, which checks for a block.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Private chats: what was said, what is unread, who is typing, what hangs behind it.</summary>
sealed class ChatArea : IServerArea
{
    /// <summary>
    /// The field in a gesture's JSON content that says how both stand; Send carries it from one
    /// gesture to the next.
    /// </summary>
    const string Stand = "allAnimInfo";
    /// <summary>
    /// Text messages have the shorter limit, other kinds the longer one. WithAll is the conv_type
    /// that sets a background for all chats at once.
    /// </summary>
    const int LongestMessage = 50_000, LongestWords = 15_000, MostAtOnce = 200, WithAll = 4;
    readonly ServerTools tools;
    readonly Chats chats;

    public ChatArea(ServerTools tools, Chats chats)
    {
        (this.tools, this.chats) = (tools, chats);
        // One row for each user and partner; the partner 'all' holds the choice for chats without
        // a row of their own.
        tools.Store.Run($"create table if not exists chat_background(user text not null, partner text not null, id text not null, color text not null, primary key(user, partner)) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/chat/send", Send);
        // A missing, zero or negative oldestMessageId becomes the largest long, so reading starts
        // at the newest message. The count is held to 1 to 200: 0 gives 1, and 500 gives 200.
        routes.Json("phone/chat/history", r => chats.History(r.User, Partner(r), r.Ids("objectNames"),
            r.Number("oldestMessageId", -1) is > 0 and var oldest ? oldest : long.MaxValue, Math.Clamp(r.Number("count", 50), 1, MostAtOnce)));
        routes.Json("phone/chat/read", Read);
        routes.Json("phone/chat/forget", r => chats.Forget(r.User, r.Number("messageId")) ? new JObject { ["messageId"] = r.Number("messageId") } : throw new ServerError(ServerError.NotFound, "no such message"));
        routes.Json("phone/chat/input", Typing);
        routes.Json("phone/chat/here", Here);
        routes.Json("phone/chat/background", Background);
        routes.Json("phone/chats", List);
        routes.Json("api/proxy/space/v1/conversation/setbackground", SetBackground);
    }

    JToken Send(ServerRequest request)
    {
        var (partner, kind) = (Partner(request), Kind(request));
        var content = request.TextOr("content", "", kind == MessageKind.Text ? LongestWords : LongestMessage);
        // An action that doesn't say how both stand leaves them as they are: the next one takes it from here.
        if (kind == MessageKind.Gesture && Json.Object(content) is { Count: > 0 } action && action.Get(Stand, "") == ""
            && chats.History(request.User, partner, [kind], long.MaxValue, 1).FirstOrDefault() is JObject last && Json.Object(last["content"]).Get(Stand, "") is { Length: > 0 } standing)
        {
            // Only the latest gesture of this chat is looked at. That is enough because the
            // filled-in content is what gets sent on to Chats, so the next gesture finds it there.
            // If the latest has no value, the action goes out unchanged.
            action[Stand] = standing;
            content = Json.Text(action);
        }
        return chats.Send(request.User, partner, kind, content);
    }

    JToken Read(ServerRequest request)
    {
        // Pair gives the two users in the order the table keeps them, so both sides find the same
        // rows.
        var (one, other) = Chats.Pair(request.User, Partner(request));
        // Marks only what the partner sent. The count is the number of rows changed, so a second
        // call with nothing new gives 0.
        return new JObject { ["count"] = tools.Store.Run($"update message set read = 1 where one = {one} and other = {other} and sender <> {request.User} and read = 0") };
    }

    JToken Typing(ServerRequest request)
    {
        Tell(Partner(request), new Push.Typing(request.User, request.Id("actionType")), request.User);
        return new JObject();
    }

    JToken Here(ServerRequest request)
    {
        Tell(Partner(request), new Push.Here(request.User, request.Number("is_here") == 1), request.User);
        return new JObject();
    }

    void Tell(string partner, Push push, string sender)
    {
        // When there is a block the push is dropped silently, and the sender still gets the usual
        // empty answer.
        if (!chats.IsBlocked(sender, partner)) tools.Push(partner, push);
    }

    /// <summary>The last message of every chat, newest first.</summary>
    JToken List(ServerRequest request) => new JArray(tools.Store.Rows($"""
            select m.id, m.name, m.sender, case when m.one = {request.User} then m.other else m.one end as partner,
                case when m.sender = {request.User} then coalesce(m.sender_content, m.content) else m.content end, m.at,
                (select count(*) from message n where n.one = m.one and n.other = m.other and n.sender <> {request.User} and n.read = 0)
            from message m join (
                select max(id) as last from message where (one = {request.User} or other = {request.User})
                and not exists (select 1 from message_gone g where g.message = id and g.user = {request.User}) group by one, other) on m.id = last
            order by m.id desc
            """)
        .Select(row => (Chats.Message(row) with { Unread = (int)row.Number(6) }).Write()));

    JToken SetBackground(ServerRequest request)
    {
        var partner = request.Number("conv_type") == WithAll ? "all" : request.Id("conv_id");
        var (id, color) = (request.TextOr("backg_id", "", 100), request.TextOr("backg_color", "", 20));
        var kind = KindOf(id);
        // The row is still written below. It then wins over the one for 'all', so one chat can
        // show the scene's own while the others keep the shared background.
        if (kind == "free") (id, color) = ("", "");
        // A user without a row fails this check too, since null isn't 1.
        if (kind == "vip" && tools.Store.First($"select vip from user where id = {request.User}")?.Number(0) != 1) throw new ServerError(ServerError.Malformed, "for members only");
        // Choices for single chats go first, or they would keep hiding the new shared one. It must
        // run before the insert, which would otherwise be wiped as well.
        if (partner == "all") tools.Store.Run($"delete from chat_background where user = {request.User}");
        tools.Store.Run($"insert into chat_background values({request.User}, {partner}, {id}, {color}) on conflict do update set id = excluded.id, color = excluded.color");
        return new JObject { ["backg_id"] = id };
    }

    /// <summary>The free one is the scene's own.</summary>
    string KindOf(string background) => Goods.Menus(tools.Catalogue.Read("menus")["chat_background"] as JObject ?? []).SelectMany(Goods.AllThingsOf)
        .FirstOrDefault(thing => thing.Id == background)?.OnCard.Get("card_type", "");

    JToken Background(ServerRequest request)
    {
        var partner = Partner(request);
        // The comparison sorts as 0 for the partner's own row and 1 for 'all', so the own row
        // comes first and the shared one is used only without it.
        var found = tools.Store.First($"select id, color from chat_background where user = {request.User} and partner in ({partner}, 'all') order by partner = 'all' limit 1");
        return new JObject { ["backg_id"] = found?.Text(0) ?? "", ["backg_color"] = found?.Text(1) ?? "" };
    }

    /// <summary>
    /// Refuses kinds reserved for the server, so a client can't send a message that looks like one
    /// of the server's.
    /// </summary>
    static string Kind(ServerRequest request) =>
        request.Id("objectName") is var kind && MessageKind.IsOfTheServer(kind)
            ? throw new ServerError(ServerError.Malformed, kind + " comes from the server only")
            : kind;

    string Partner(ServerRequest request)
    {
        var partner = request.Id("targetId");
        return partner != request.User && tools.Store.First($"select 1 from user where id = {partner}") != null
            ? partner
            : throw new ServerError(ServerError.NotFound, "no user " + partner);
    }
}
