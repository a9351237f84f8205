using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Somebody's answer to a post.</summary>
/// <param name="Post">0 for somebody without one.</param>
/// <param name="To">Whose post it is.</param>
public sealed record Echo(long Id, long Post, string To, string From, long At)
{
    public const int Things = 2, Words = 3;

    /// <summary><see cref="Things"/> that were thrown, or <see cref="Words"/>, typed or spoken.</summary>
    public long Kind { get; init; }

    /// <summary>What was thrown, and how often.</summary>
    public string Asset { get; init; } = "";
    public long Times { get; init; }

    /// <summary>The words and their voice, how they are acted out, and where: as posts keep them.</summary>
    public JObject Show { get; init; } = [];
    public JObject Action { get; init; } = [];
    public JObject Place { get; init; } = [];

    /// <summary>What they wore.</summary>
    public JObject Outfit { get; init; } = [];

    /// <summary>Text key of what it is.</summary>
    public string NameKey { get; init; } = "";

    /// <summary>How long the voice is.</summary>
    public double Seconds { get; init; }

    public string Text => Show.Get<string>("final_text") is { Length: > 0 } final ? final : Show.Get("voice_to_text", "");
}

/// <summary>All answers to posts, and up to when their owners have seen them.</summary>
sealed class Echoes
{
    const long StillThere = 300_000;

    readonly ServerTools tools;

    /// <summary>Who looked at a post's answers, and when.</summary>
    readonly Dictionary<(long Post, string Viewer), long> looked = [];

    public Echoes(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"""
            create table if not exists echo(
                id integer primary key, post integer not null, owner text not null, user text not null, at integer not null, kind integer not null,
                asset text not null, times integer not null, acted text not null, name_key text not null, seconds real not null, attempt text not null)
            """);
        tools.Store.Run($"create index if not exists echo_of on echo(post, at, id)");
        tools.Store.Run($"create index if not exists echo_by on echo(user, attempt)");
        tools.Store.Run($"create table if not exists echo_read(post integer not null, user text not null, at integer not null, primary key(post, user)) without rowid");
    }

    /// <summary>The same attempt again is the same echo.</summary>
    public Echo Add(Echo echo, string attempt, out bool isNew)
    {
        var made = attempt == "" ? null : tools.Store.First($"select id from echo where user = {echo.From} and attempt = {attempt}");
        isNew = made == null;
        if (made != null) return Get(made.Value.Number(0));
        var acted = Json.Text(new JObject { ["show"] = echo.Show, ["action"] = echo.Action, ["place"] = echo.Place, ["outfit"] = echo.Outfit });
        var id = tools.Store.First($"select max(echo, coalesce((select max(id) from echo), 0)) + 1 from last_number")!.Value.Number(0);
        tools.Store.Run($"""
            insert into echo(id, post, owner, user, at, kind, asset, times, acted, name_key, seconds, attempt)
            values({id}, {echo.Post}, {echo.To}, {echo.From}, {echo.At}, {echo.Kind}, {echo.Asset}, {echo.Times}, {acted}, {echo.NameKey}, {echo.Seconds}, {attempt})
            """);
        return echo with { Id = id };
    }

    /// <summary>Null when it is gone.</summary>
    public Echo Get(long id) => Read(tools.Store.Rows($"""
        select id, post, owner, user, at, kind, asset, times, acted, name_key, seconds from echo where id = {id}
        """)).FirstOrDefault();

    /// <summary>Newest first, of those whom the viewer may know.</summary>
    /// <param name="before">Goes on behind this echo.</param>
    public List<Echo> Of(long post, string viewer, int most, long before = long.MaxValue) => [.. Read(tools.Store.Rows($"""
        select e.id, e.post, e.owner, e.user, e.at, e.kind, e.asset, e.times, e.acted, e.name_key, e.seconds from echo e
            left join friend mine on mine.user = {viewer} and mine.friend = e.user left join friend theirs on theirs.user = e.user and theirs.friend = {viewer}
        where e.post = {post} and e.id < {before} and (e.user = {viewer} or coalesce(mine.blocked, 0) = 0 and coalesce(theirs.blocked, 0) = 0)
        order by e.id desc limit {most}
        """))];

    public long Count(long post) => tools.Store.First($"select count(*) from echo where post = {post}")!.Value.Number(0);

    /// <summary>How many came since they last looked; one's own are never new.</summary>
    public long Unread(long post, string viewer) =>
        tools.Store.First($"select count(*) from echo where post = {post} and user <> {viewer} and at > {SeenAt(post, viewer)}")!.Value.Number(0);

    /// <summary>When the viewer last looked at who has answered the post. To its writer all are new at first, to others only those that come from now on.</summary>
    public long SeenAt(long post, string viewer) => tools.Store.First($"""
        select coalesce((select at from echo_read where post = p.id and user = {viewer}), case when p.user = {viewer} then 0 else {tools.NowMs} end) from post p where p.id = {post}
        """)?.Number(0) ?? 0;

    public void See(long post, string viewer) =>
        tools.Store.Run($"insert into echo_read values({post}, {viewer}, {tools.NowMs}) on conflict do update set at = excluded.at");

    public void Look(long post, string viewer) => looked[(post, viewer)] = tools.NowMs;

    /// <summary>The post's owner hears of it, and whoever looks at its answers.</summary>
    public void Tell(Echo echo)
    {
        foreach (var left in looked.Where(one => one.Value < tools.NowMs - StillThere).Select(one => one.Key).ToList()) looked.Remove(left);
        foreach (var viewer in looked.Keys.Where(one => one.Post == echo.Post).Select(one => one.Viewer).Append(echo.To).Where(viewer => viewer != echo.From).Distinct().ToList())
        {
            var (post, unread) = (echo.Post.ToString(), Unread(echo.Post, viewer));
            tools.Push(viewer, new Push.Call("UnityIM", "AllType", new JObject
            {
                ["objectName"] = "QV:BoopMatchNotify",
                ["content"] = new JObject { ["show_off_id"] = post, ["unread_num"] = unread, ["showOffId"] = post, ["unreadNum"] = unread },
            }));
        }
    }

    /// <summary>Who gave it may take it back, and so may the post's owner.</summary>
    public bool Remove(long id, string user) => tools.Store.Run($"delete from echo where id = {id} and {user} in (user, owner)") == 1;

    static IEnumerable<Echo> Read(IEnumerable<Row> rows) => rows.Select(row =>
    {
        var acted = Json.Object(row.Text(8));
        return new Echo(row.Number(0), row.Number(1), row.Text(2), row.Text(3), row.Number(4))
        {
            Kind = row.Number(5), Asset = row.Text(6), Times = row.Number(7), NameKey = row.Text(9), Seconds = row.Fraction(10),
            Show = Json.Object(acted["show"]), Action = Json.Object(acted["action"]), Place = Json.Object(acted["place"]), Outfit = Json.Object(acted["outfit"]),
        };
    });
}
