using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people tell their friends: texts and pictures.</summary>
sealed class PostArea : IServerArea
{
    const int TextPost = 4, PicturePost = 0, MostAtOnce = 50;
    readonly ServerTools tools;

    public PostArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists post(id integer primary key, user text not null, text text not null, picture text not null, at integer not null)");
        tools.Store.Run($"create index if not exists post_of on post(user, id)");
        tools.Store.Run($"create table if not exists post_like(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/post", Publish);
        routes.Json("phone/posts", List);
        routes.Json("phone/post/like", Like);
        routes.Json("phone/post/delete", r =>
            tools.Store.Run($"delete from post where id = {r.Number("content_id")} and user = {r.User}") == 1 ? new JObject { ["content_id"] = r.Number("content_id").ToString() } : throw NoPost());
    }

    JToken Publish(ServerRequest request)
    {
        var (text, picture) = (request.TextOr("content_text", ""), request.TextOr("image_url", ""));
        if (text == "" && picture == "") throw new ServerError(ServerError.Malformed, "an empty post");
        var id = tools.Store.First($"insert into post(user, text, picture, at) values({request.User}, {text}, {picture}, {tools.NowMs}) returning id")!.Value.Number(0);
        return new JObject { ["content_id"] = id.ToString() };
    }

    /// <summary>Own and friends' posts, or one user's; "last_id" continues further back.</summary>
    JToken List(ServerRequest request)
    {
        var of = request.TextOr("user_id", "");
        var before = request.Number("last_id") is > 0 and var last ? last : long.MaxValue;
        return new JArray(tools.Store.Rows($"""
                select p.id, p.user, p.text, p.picture, p.at, (select count(*) from post_like l where l.post = p.id),
                    exists(select 1 from post_like l where l.post = p.id and l.user = {request.User})
                from post p where p.id < {before} and ({of} = '' and (p.user = {request.User} or p.user in (select friend from friend where user = {request.User} and blocked = 0)) or p.user = {of})
                    and (p.privacy = 0 or p.user = {request.User}
                        or exists(select 1 from friend f where f.user = p.user and f.friend = {request.User} and f.blocked = 0))
                order by p.id desc limit {MostAtOnce}
                """)
            .Select(row => new JObject
            {
                ["userid"] = row.Text(1),
                ["content_id"] = row.Number(0).ToString(),
                ["content_type"] = row.Text(3) == "" ? TextPost : PicturePost,
                ["create_time"] = row.Number(4).ToString(),
                ["content_data"] = Json.Text(new JObject
                {
                    ["content_text"] = row.Text(2),
                    ["url_list"] = row.Text(3) == "" ? new JArray() : new JArray(new JObject { ["type"] = 0, ["image_url"] = tools.Files.Absolute(row.Text(3)) }),
                }),
                ["likes"] = row.Number(5),
                ["liked"] = row.Number(6) == 1,
            }));
    }

    JToken Like(ServerRequest request)
    {
        var id = request.Number("content_id");
        if (tools.Store.First($"select 1 from post where id = {id}") == null) throw NoPost();
        if (request.Number("like", 1) == 1) tools.Store.Run($"insert into post_like values({id}, {request.User}) on conflict do nothing");
        else tools.Store.Run($"delete from post_like where post = {id} and user = {request.User}");
        return new JObject { ["likes"] = tools.Store.First($"select count(*) from post_like where post = {id}")!.Value.Number(0) };
    }

    static ServerError NoPost() => new(ServerError.NotFound, "no such post");
}
