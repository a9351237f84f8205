/*
 * Keeps private messages in one table and pushes them to both people as they are sent. A
 * conversation is found by its ordered pair, so Send and History both go through Pair before they
 * touch the table. Forget only notes that a message is gone for one user, and History leaves such
 * messages out for that user alone.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Private messages between two people: keeps them and brings them to both.</summary>
public sealed class Chats
{
    readonly ServerTools tools;

    public Chats(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"""
            create table if not exists message(
                id integer primary key, one text not null, other text not null, sender text not null, name text not null,
                content text not null, at integer not null, read integer not null default 0)
            """);
        // The key allows one note per message and user, so a second Forget changes no row and
        // returns false.
        tools.Store.Run($"create table if not exists message_gone(message integer not null references message on delete cascade, user text not null, primary key(message, user)) without rowid");
        tools.Store.Run($"create index if not exists message_of on message(one, other, id)");
    }

    /// <summary>Who two people are in the table: the pair has one order.</summary>
    public static (string One, string Other) Pair(string a, string b) => string.CompareOrdinal(a, b) < 0 ? (a, b) : (b, a);

    /// <summary>Whether the target wants to hear nothing from the sender.</summary>
    public bool IsBlocked(string sender, string target) => tools.Store.First($"select 1 from friend where user = {target} and friend = {sender} and blocked = 1") != null;

    /// <param name="forSender">What the sender reads, when it differs.</param>
    public JObject Send(string sender, string target, string name, string content, string forSender = null)
    {
        // Comes before storing and pushing, so a refused message leaves no trace with either
        // person. Only the target's block counts here, not one set by the sender.
        if (IsBlocked(sender, target)) throw new ServerError(ServerError.NotFound, target + " takes no messages from you");
        var (one, other) = Pair(sender, target);
        var now = tools.NowMs;
        long id = 0;
        // Kinds that aren't kept are still pushed, but with id 0 and without a row, so History
        // can't bring them back.
        if (MessageKind.IsKept(name))
            id = tools.Store.First($"""
                insert into message(one, other, sender, name, content, sender_content, at)
                values({one}, {other}, {sender}, {name}, {content}, {forSender}, {now}) returning id
                """)!.Value.Number(0);
        // Each copy names the other person as partner. The sender's own copy carries forSender
        // when there is one, the same choice that History makes from sender_content.
        foreach (var (user, partner) in new[] { (target, sender), (sender, target) })
            tools.Push(user, new Push.Message(new ChatMessage(id, name, sender, partner, Json.Object(user == sender ? forSender ?? content : content), now)));
        return new JObject { ["messageId"] = id, ["sentTime"] = now };
    }

    /// <summary>
    /// Newest first, with ids strictly below before: after a page that ends with id 41, passing 41
    /// goes on with the next older message.
    /// </summary>
    public JArray History(string user, string partner, string[] names, long before, long count)
    {
        var (one, other) = Pair(user, partner);
        // As JSON the names fit into one statement, however many there are; an empty list becomes
        // '[]', which lets every name through.
        var wanted = Json.Text(new JArray(names));
        // The first six columns must keep the order that Message reads them in; read follows as
        // number 6.
        return new JArray(tools.Store.Rows($"""
                select id, name, sender, {partner}, case when sender = {user} then coalesce(sender_content, content) else content end, at, read
                from message where one = {one} and other = {other} and id < {before} and not exists (select 1 from message_gone g where g.message = id and g.user = {user})
                and ({wanted} = '[]' or name in (select value from json_each({wanted}))) order by id desc limit {count}
                """)
            .Select(row => (Message(row) with { IsRead = row.Number(6) == 1 }).Write()));
    }

    /// <summary>Takes a message out of one's own chat; the other one keeps it.</summary>
    public bool Forget(string user, long id) =>
        tools.Store.Run($"insert into message_gone select id, {user} from message where id = {id} and {user} in (one, other) on conflict do nothing") == 1;

    /// <summary>Out of the columns id, name, sender, partner, content, at.</summary>
    internal static ChatMessage Message(Row row) => new(row.Number(0), row.Text(1), row.Text(2), row.Text(3), Json.Object(row.Text(4)), row.Number(5));
}
