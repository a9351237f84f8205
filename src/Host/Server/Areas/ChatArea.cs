using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Private chats: what was said, what is unread, who is typing.</summary>
sealed class ChatArea : IServerArea
{
    const int LongestMessage = 50_000, MostAtOnce = 200;
    readonly ServerTools tools;

    public ChatArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"""
            create table if not exists message(
                id integer primary key, one text not null, other text not null, sender text not null, name text not null,
                content text not null, at integer not null, read integer not null default 0)
            """);
        tools.Store.Run($"create index if not exists message_of on message(one, other, id)");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/chat/send", Send);
        routes.Json("phone/chat/history", History);
        routes.Json("phone/chat/read", Read);
        routes.Json("phone/chat/input", Typing);
        routes.Json("phone/chats", Chats);
    }

    JToken Send(ServerRequest request)
    {
        var target = Partner(request);
        var name = request.Id("objectName");
        var content = request.TextOr("content", "", LongestMessage);
        var (one, other) = Pair(request.User, target);
        var now = tools.NowMs;
        long id = 0;
        if (!name.StartsWith("QV:NotStored"))
            id = tools.Store.First($"insert into message(one, other, sender, name, content, at) values({one}, {other}, {request.User}, {name}, {content}, {now}) returning id")!.Value.Number(0);
        foreach (var (user, partner) in new[] { (target, request.User), (request.User, target) })
            tools.Push(user, new Push.Message(new JObject
            {
                ["objectName"] = name,
                ["conversationType"] = "private",
                ["targetId"] = partner,
                ["senderUserId"] = request.User,
                ["sentStatus"] = "SENT",
                ["messageId"] = id,
                ["sentTime"] = now,
                ["content"] = content,
            }));
        return new JObject { ["messageId"] = id, ["sentTime"] = now };
    }

    /// <summary>Newest first; "objectNames" chooses kinds, "oldestMessageId" continues further back.</summary>
    JToken History(ServerRequest request)
    {
        var (one, other) = Pair(request.User, Partner(request));
        var before = request.Number("oldestMessageId", -1) is > 0 and var oldest ? oldest : long.MaxValue;
        var count = System.Math.Clamp(request.Number("count", 50), 1, MostAtOnce);
        var names = Json.Text(new JArray(request.Ids("objectNames")));
        return new JArray(tools.Store.Rows($"""
                select id, sender, name, content, at, read from message where one = {one} and other = {other} and id < {before}
                and ({names} = '[]' or name in (select value from json_each({names}))) order by id desc limit {count}
                """)
            .Select(row => new JObject
            {
                ["messageId"] = row.Number(0),
                ["objectName"] = row.Text(2),
                ["senderUserId"] = row.Text(1),
                ["receivedTime"] = row.Number(4),
                ["read"] = row.Number(5) == 1,
                ["content"] = Json.Object(row.Text(3)),
            }));
    }

    JToken Read(ServerRequest request)
    {
        var (one, other) = Pair(request.User, Partner(request));
        return new JObject { ["count"] = tools.Store.Run($"update message set read = 1 where one = {one} and other = {other} and sender <> {request.User} and read = 0") };
    }

    JToken Typing(ServerRequest request)
    {
        tools.Push(Partner(request), new Push.Typing(request.User, request.Id("actionType")));
        return new JObject();
    }

    /// <summary>The last message of every chat, newest first.</summary>
    JToken Chats(ServerRequest request) => new JArray(tools.Store.Rows($"""
            select case when m.one = {request.User} then m.other else m.one end as partner, m.name, m.content, m.at, m.sender,
                (select count(*) from message n where n.one = m.one and n.other = m.other and n.sender <> {request.User} and n.read = 0)
            from message m join (select max(id) as last from message where one = {request.User} or other = {request.User} group by one, other) on m.id = last
            order by m.id desc
            """)
        .Select(row => new JObject
        {
            ["user_id"] = row.Text(0),
            ["objectName"] = row.Text(1),
            ["content"] = Json.Object(row.Text(2)),
            ["time"] = row.Number(3),
            ["senderUserId"] = row.Text(4),
            ["unread"] = row.Number(5),
        }));

    string Partner(ServerRequest request)
    {
        var partner = request.Id("targetId");
        return partner != request.User && tools.Store.First($"select 1 from user where id = {partner}") != null
            ? partner
            : throw new ServerError(ServerError.NotFound, "no user " + partner);
    }

    static (string, string) Pair(string a, string b) => string.CompareOrdinal(a, b) < 0 ? (a, b) : (b, a);
}
